/*
 * Puts the friend widgets to work on made-up records held in memory. Show lays out three sections:
 * a line for each friendship state, a player's card beside a friend from elsewhere, and the
 * buttons for adding and inviting. Line and Card assemble a widget and wire its fields before any
 * data is loaded into it. The buttons on a line change what that line shows and leave the records
 * alone.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona.Kit;
using static Orvane.Zarkona.Friends;

namespace Orvane.Zarkona.Gallery;

/// <summary>The pieces for friends, which no screen of the game has a place for, at work on a record of their own.</summary>
static class FriendsPage
{
    /// <summary>
    /// One row and the gap under it; section heights and row places are both counted in this, so
    /// they stay in agreement.
    /// </summary>
    const float Step = Sizes.RowHeight + Sizes.DenseGap;

    [Scene("gallery/friends"), Exhibit("Friends", "Requests, a player's card and sharing", "Handshake", Tone.Blue)]
    static void Show()
    {
        var page = new Page("Friends");
        Friend[] people =
        [
            new() { them = "Ada Apron", status = STATUS_FRIEND }, new() { them = "Bram Bucket", origin = ORIGIN_THEM }, new() { them = "Cleo Crumb" },
            new() { them = "Dov Damson", status = STATUS_DECLINED }, new() { them = "Edda Ferry", status = STATUS_DECLINED, origin = ORIGIN_THEM },
        ];
        var list = page.Section("How things stand", people.Length * Step);
        // The spread is negated because the rows run down the vertical axis. The index also goes
        // to Line, where it staggers the loading.
        foreach (var (i, friend) in people.Index())
            Line(list, friend, i).Place(0, -Placing.Spread(i, people.Length, Step)).Scaled(0.94f);

        var cards = page.Section("A player, and somebody from elsewhere", 2 * Step);
        // The two rows stand half a step above and below the middle, one full step apart.
        Card(Build.Row(cards, Tone.Dark, width: 1350).Place(0, Step / 2))
            .Load(new() { uid = 7, playerName = "Fen Gander", isNameHighlight = true, teamLvl = 9, updatedAt = ServerTime.Now.AddHours(-3) });
        var row = Build.Row(cards, Tone.Dark, width: 1350).Place(0, -Step / 2);
        row.GameObject.AddComponent<FacebookFriendUI>(known => (known.picture, known.friendName) =
            (Build.Icon(row, Look.Piece("Sign_World"), 88).Left(40), Build.Title(row, "", Letters.Label).ForPlayers().Left(160))).SetFriend("1", "Gus Gravy");

        var deeds = page.Section("Find more", Step);
        Build.Button(deeds, Tone.Blue, "FriendsList/Add", AskForCode, 560).Place(-300, 0);
        // The button has no action of its own; the share component added to the same object takes
        // that part.
        Build.Button(deeds, Tone.Blue, "FriendsList/Invite Friends", null, 560).Place(300, 0).GameObject.AddComponent<UIShareButton>();
    }

    static UIFriendsListCell Line(Component list, Friend friend, int order)
    {
        var root = Build.Group(list).SetSize(Sizes.Column, Sizes.RowHeight).GameObject;
        // The host needs its anchor and prefab, and the cell needs the host, before Load is called
        // below.
        var host = root.AddComponent<UIWidgetLoadDelay>(made => (made.anchorWidget, made.widgetPrefab) = (root.AddComponent<UIAnchor>(), FriendUI.Prefab));
        var cell = root.AddComponent<UIFriendsListCell>(made => made.cellViewLoadWidget = host);
        cell.Load(loaded =>
        {
            var line = (FriendUI)loaded!;
            line.SetFriend(friend);
            // A press swaps in a new record with the same name and the chosen status. Origin is
            // not carried over, so accepting Bram Bucket leaves a friend whose origin is back at
            // its default.
            foreach (var (button, status) in new[] { (line.accept, STATUS_FRIEND), (line.decline, STATUS_DECLINED), (line.remove, STATUS_DECLINED) })
                button.GetComponent<UIButton>()!.onClick.Add(() => line.SetFriend(new() { them = friend.them, status = status }));
        }, order * 0.05f);
        return cell;
    }

    static UIPlayerDataSimple Card(Component row) => row.GameObject.AddComponent<UIPlayerDataSimple>(card =>
    {
        card.teamLvlText = Build.Number(Build.Picture(row, Look.Piece("Star"), 120).Left(Sizes.Gap), 1).Size(76, 64).Place(0, -5);
        // The name has to exist before the next statement can make it highlightable.
        card.nameText = Build.Title(row, "", Letters.Label).ForPlayers().Left(160);
        (card.playerNameHighlight, card.lastOnlineText) = (card.nameText.Highlightable(), Build.Note(row, "").Right(Sizes.RowPadding));
    });

    static void AskForCode()
    {
        var asked = UIOverlayManager.Open<UIOverlayDialog>(UIAddFriendDialog.Prefab)!.GetComponent<UIAddFriendDialog>()!.onAddFriendRequested;
        // Taking Confirm off first keeps it from being added twice, and answering twice, when the
        // dialog is opened again.
        asked.Remove(Confirm);
        asked.Add(Confirm);
    }

    static void Confirm(string code) => UIUtil.AddFloatingText("Common/Success");
}
