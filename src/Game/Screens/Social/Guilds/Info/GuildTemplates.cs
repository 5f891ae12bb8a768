/*
 * Builds the guild page in code: the page, the stack of guild parts shown in it, and a member's
 * row. Profile leaves an anchor naming the Infos template, so the parts are a template of their
 * own and another stack can be asked for by name. MakeInfos lays out head, figures, member list
 * and foot, and hands their components to one UIGuildInfoList, which passes a loaded guild on to
 * them. The methods here only create widgets and wire them to fields; the texts that depend on a
 * guild start empty and are filled by those components.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A guild's page: its sign before its best member's arena, what it asks for, its members, and the buttons at the foot.</summary>
static class GuildTemplates
{
    /// <summary>
    /// The same names serve in the Template attributes and in the anchor's prefab, so the two must
    /// change together.
    /// </summary>
    public const string Bundle = "meta/social/prefabs", Page = "Overlay_GuildProfile", Infos = "GuildInfoList";

    const float HeadHeight = 600, StatsHeight = 176, FootHeight = Sizes.Large + Sizes.BelowBand * 2;

    /// <summary>Fills the room with the template of that name, once the guild has come.</summary>
    public static UIGuildProfile Profile(Component room, string infos = Infos) =>
        Build.Group(room, "Profile").Fill().GameObject.AddComponent<UIGuildProfile>(panel =>
    {
        // The guild's group, the loading title and the not-found panel share one room and are
        // handed to the profile as separate fields, so that it can switch between them.
        var shown = Build.Group(panel, "Guild").Fill();
        panel.profileWidget = shown.GameObject.AddComponent<UIWidget>(static widget => widget.displayOnAwake = false);
        panel.anchorGuildInfo = Build.Anchor(shown).Fill();
        panel.anchorGuildInfo.prefab = new(Bundle, infos);
        panel.loadingPanel = Build.Title(panel, "Common/Loading").Arriving(8, from: 0).Named("Loading").GameObject;
        panel.notFoundPanel = Build.EmptyState(panel, Look.Piece("Sign_Search"), "Guild/Errors/GuildNotFound", "Guild/NotFoundAdvice", width: Sizes.DialogRoom)
            .GameObject;
    });

    /// <summary>A label that is written as "7/30".</summary>
    public static UITextInt Seats(GoodsLabel label)
    {
        // Two slots for one label: UIGuildInfoStats writes the member count to slot 0 and the
        // limit to slot 1. Without the count of 2 the format would lack its second number.
        label.Number.format = "{0}/{1}";
        label.Number.SetValueCount(2);
        return label.Number;
    }

    /// <summary>Each on an object of its own, so that the list is the only one on the root.</summary>
    public static T Part<T>(Component root, Action<T> fill) where T : UIGuildInfo, new() => Build.Group(root, typeof(T).Name).GameObject.AddComponent(fill);

    [Template(Bundle, Page)]
    static GameObject MakePage()
    {
        var frame = Build.Page<UIGuildProfileView>(Page, "Guild/Name");
        frame.Screen.uiProfile = Profile(frame.Room);
        return frame.Screen.GameObject;
    }

    [Template(Bundle, Infos)]
    static GameObject MakeInfos()
    {
        // The upper edge of the row of figures. It follows from HeadHeight, so a taller head
        // pushes both the figures and the list down.
        const float statsAt = Sizes.BelowBand + HeadHeight + Sizes.Gap;
        var root = GameObject.WithRect(Infos).Rect.Fill();
        // The list takes what is left between foot and figures. Its upper inset comes to BelowBand
        // + 600 + Gap + 176 + Gap, so a change to either height needs no change here.
        var list = Build.Group(root, "Members").Fill(0, FootHeight, 0, statsAt + StatsHeight + Sizes.Gap);
        // Positions from the top or bottom are given for the middle of a block, hence half of its
        // height: 300 for the head, 88 for the figures.
        var head = Build.Panel(root, Tone.Dark, Sizes.Column, HeadHeight).FromTop(Sizes.BelowBand + HeadHeight / 2).Arriving();
        // The list loads and unloads the parts in this order. A new part has to be added here, or
        // no guild will reach it.
        UIGuildInfo[] parts = [.. Head(head), Stats(root, statsAt + StatsHeight / 2), Members(list), Manage(root)];
        return root.GameObject.AddComponent<UIGuildInfoList>(all => all.infos = parts).GameObject;
    }

    static UIGuildInfo[] Head(Component head)
    {
        // Text begins at 380, to the right of the 300 wide sign, and may run as far as the right
        // margin.
        const float start = 380, width = Sizes.Column - start - Sizes.Margin;
        var window = Build.Window(head);
        // Stays empty until UIGuildInfoArena puts a background in it, which needs the listing with
        // the members; until then the window has only the fade.
        var arena = Build.Anchor(Build.Group(window, "Scenery").Scaled(0.9f).FromTop(1130));
        Build.Fade(window, Look.Ink.WithAlpha(0.25f), Look.Ink.WithAlpha(0.85f)).Fill();
        // Only a place for a pooled icon; UIGuildInfoIcon fetches the child and loads the guild's
        // sign into it.
        var sign = Build.Anchor(head, UIObjectPoolManager.ObjectType.GuildIcon, 300, 300).Left(Sizes.Margin, 110);
        var name = Build.Title(head, "", Letters.Title, width).ForPlayers().Left(start, 180);
        name.Alignment = TextAlignment.MiddleLeft;
        var points = Build.Chip(head, Goods.Thing("Trophy", 0), Letters.Label).Left(start, 50);
        var id = Build.Chip(head, new(Look.Piece("Sign_Copy")), Letters.Caption, Look.Pale, 400).Right(Sizes.Margin, 50);
        var words = Build.Body(Build.Inset(head, Sizes.Column - Sizes.RowPadding * 2, 200).FromBottom(132), "", 1300).ForPlayers().Size(1300, 180);
        words.Color = Color.White;
        // The widgets belong to the head itself, while each part sits on an object of its own and
        // merely holds references to them.
        return
        [
            Part<UIGuildInfoArena>(head, part => part.anchorArenaBg = arena),
            Part<UIGuildInfoIcon>(head, part => part.anchorIcon = sign),
            Part<UIGuildInfoName>(head, part => (part.nameText, part.idText, part.copyIdButton) = (name, id.Label.ForPlayers(), id.Pressable())),
            Part<UIGuildInfoTrophies>(head, part => part.trophiesText = points.Number),
            Part<UIGuildInfoDescription>(head, part => part.descriptionText = words),
        ];
    }

    static UIGuildInfoStats Stats(Component root, float down)
    {
        var row = Build.Group(root, "Stats").SetSize(Sizes.Column, StatsHeight).FromTop(down).Arriving(1);
        return row.GameObject.AddComponent<UIGuildInfoStats>(stats =>
        {
            // Caption and figure share a cell, 42 to one side of its middle and 28 to the other.
            stats.memberCountText = Seats(Build.Amount(Cell(0, "Guild/Members"), new(Look.Piece("Sign_Friends"), 0), maxWidth: 310).Place(0, -28));
            stats.invModeText = Build.Title(Cell(1, "Guild/Door"), "", Letters.Body, 310).Place(0, -28);
            stats.minTrophyText = Build.Amount(Cell(2, "Guild/LeastTrophies"), Goods.Thing("Trophy", 0), maxWidth: 310).Place(0, -28).Number;
            stats.regionText = Build.Title(Cell(3, "Guild/Where"), "", Letters.Body, 310).Place(0, -28);
        });

        Image Cell(int index, string name)
        {
            // The index runs from 0 to 3. The 4 is the number of cells and the width is a quarter,
            // so a fifth cell would need both changed.
            var cell = Build.Hollow(row, Sizes.Quarter, StatsHeight).Place(Placing.Spread(index, 4, Sizes.Quarter + Sizes.Gap), 0);
            Build.Note(cell, name, maxWidth: 310).Place(0, 42);
            return cell;
        }
    }

    static UIGuildInfoMembers Members(Component room) => room.GameObject.AddComponent<UIGuildInfoMembers>(members =>
    {
        members.scroller = Build.SunkenList(room);
        // The list's cells come from the same method that is registered for the pool, so both look
        // alike. The component is found because MakeMember returns the very object that carries
        // it.
        members.cellPrefab = Templates.Build(MakeMember).GetComponent<UIGuildMemberCellView>()!;
    });

    [Template(UIObjectPoolManager.Bundle, nameof(UIObjectPoolManager.ObjectType.GuildMemberView))]
    static GameObject MakeMember()
    {
        const float start = 250, width = 600;
        var cell = GameObject.WithRect("Member").Rect.SetSize(Sizes.Column, Sizes.RowHeight).GameObject
            .AddComponent<UIGuildMemberCellView>(static made => made.cellIdentifier = "Member");
        // The whole row can be pressed, and the player's card inside it reports taps of its own;
        // UIGuildMemberCellView brings both to the same handler.
        var row = Build.Row(cell, Tone.Dark);
        (cell.button, cell.indexText) = (row.Pressable(), Build.Number(row, 1).FromLeft(66));
        var card = Build.Group(row, "Card").SetSize(start + 400, Sizes.RowHeight).Left(0);
        var player = card.GameObject.AddComponent<UIPlayerDataSimple>(player =>
        {
            player.teamLvlText = Build.LevelStar(Build.Group(card, "Level").FromLeft(174, 4), 124);
            player.nameText = Build.Title(card, "", Letters.Label, width).ForPlayers().Left(start, 25);
            player.playerNameHighlight = player.nameText.Highlightable();
            // This note and the "you" tag are given the same spot, 270 from the right, so they
            // would overlap if both were shown.
            player.lastOnlineText = Build.Note(row, "", maxWidth: 320).Right(270);
            player.youTag = Build.Tag(row, Tone.Blue, "Word/You").Right(270).GameObject;
        });
        var role = Build.Note(card, "", maxWidth: width).Left(start, -29);
        // Relies on AddComponent having run its callback by now, since nameText is assigned in
        // there.
        player.nameText!.Alignment = role.Alignment = TextAlignment.MiddleLeft;
        var given = Build.Chip(row, new(Look.Piece("Sign_Heart"), 0), maxWidth: 220).Right(Sizes.RowPadding).Number;
        // The plate is the row, not the card, so that UIGuildMember can recolour the full width
        // for the player's own entry.
        cell.uiGuildMember = card.GameObject.AddComponent<UIGuildMember>(member =>
            (member.uiPlayerData, member.roleText, member.donationCountText, member.plate) = (player, role, given, row));
        return cell.GameObject;
    }

    static UIGuildInfoManage Manage(Component root)
    {
        var foot = Build.Group(root, "Buttons").SetSize(Sizes.Column, FootHeight).FromBottom(FootHeight / 2).Arriving(2);
        return foot.GameObject.AddComponent<UIGuildInfoManage>(manage =>
        {
            // Both buttons and both lines lie in the same place in the foot. UIGuildInfoManage has
            // to show at most one of the four at a time.
            manage.joinButton = Build.Button(foot, Tone.Gold, "Guild/Join", null, Sizes.Half, Sizes.Large);
            manage.requestJoinButton = Build.Button(foot, Tone.Gold, "Guild/RequestToJoin", null, Sizes.Half, Sizes.Large);
            var (reply, own) = (Line("Reply"), Line("Own"));
            (manage.replyInviteButtons, manage.myGuildButtons) = (reply.GameObject, own.GameObject);
            manage.rejectInviteButton = Build.Button(reply, Tone.Blue, "Word/Reject");
            manage.acceptInviteButton = Build.Button(reply, Tone.Gold, "Word/Accept", null, Sizes.Half, Sizes.Large);
            manage.editButton = Build.Button(own, Tone.Blue, "Guild/EditSettings", null, Sizes.Half);
            manage.leaveButton = Build.Button(own, Tone.Red, "Guild/Leave", null, Sizes.Quarter, Sizes.Small);
            manage.disbandButton = Build.Button(own, Tone.Red, "Guild/Disband", null, Sizes.Quarter, Sizes.Small);
        });

        // Buttons in a line get no position, because the group sets them side by side around the
        // middle with a gap between.
        RectTransform Line(string name) => Build.Group(foot, name).Fill().GameObject
            .AddComponent<HorizontalGroup>(static line => (line.Spacing, line.ChildAlignment) = (Sizes.Gap, ChildAlignment.MiddleCenter)).GameObject.Rect;
    }
}
