using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The profile's page: the player before their arena, then their guild, their numbers and their teams.</summary>
static class ProfileTemplates
{
    public const string Bundle = "meta/playerprofile/prefabs", Page = "Overlay_PlayerProfile", Infos = "PlayerInfoList";

    const float Inner = Sizes.Column - Sizes.PlatePadding * 2, ArenaHeight = 1020;

    [Template(Bundle, Page)]
    static GameObject MakePage()
    {
        var frame = Build.Page<UIPlayerProfileView>(Page, "PlayerProfile/ViewProfile");
        var screen = frame.Screen;
        var list = Build.Scroller(frame.Room, 0);
        list.GetComponent<VerticalGroup>()!.ControlChildHeight = true;
        screen.profileScrollRect = list.Parent!.GetComponent<ScrollRect>();
        screen.profileWidget = list.Parent.GameObject.AddComponent<UIWidget>(static widget => widget.displayOnAwake = false);
        screen.anchorPlayerInfo = Column(Build.Anchor(list, width: Sizes.Column));
        screen.anchorPlayerInfo.GetComponent<VerticalGroup>()!.ControlChildHeight = true;
        screen.anchorPlayerInfo.prefab = new(Bundle, Infos);

        var waiting = Build.Title(frame.Room, "Common/Loading").Arriving(8, from: 0).Named("Loading");
        screen.loadingPanel = waiting.GameObject;
        screen.notFoundPanel = Build.EmptyState(frame.Room, Look.Piece("Sign_Search"), "PlayerProfile/NotFound", "PlayerProfile/NotFoundAdvice").GameObject;
        return screen.GameObject;
    }

    [Template(Bundle, Infos)]
    static GameObject MakeInfos()
    {
        var column = Column(GameObject.WithRect(Infos).Rect.SetSize(Sizes.Column, 0));
        var head = Build.Patch(column, Tone.Purple, Sizes.Column, 296);
        UIPlayerInfo[] infos = [Name(head), Level(head), Standing(column, out var lineUp), lineUp, Guild(column), Stats(column), Teams(column)];
        for (int i = 0; i < column.Children.Count; i++)
            column.Children[i].Arriving(i);
        return column.GameObject.AddComponent<UIPlayerInfoList>(list => list.infos = infos).GameObject;
    }

    static T Column<T>(T room) where T : Component
    {
        return room.Stacked(Sizes.Gap, ChildAlignment.UpperCenter);
    }

    static UIPlayerInfoLevel Level(Component head)
    {
        var cell = Build.Group(head, "Level").SetSize(200, 200).Left(Sizes.Margin, 24);
        Build.Note(cell, "Common/Level", Letters.Caption, Color.White, 176).FromBottom(-8);
        return head.GameObject.AddComponent<UIPlayerInfoLevel>(info => info.levelText = Build.LevelStar(cell, Sizes.TightCell));
    }

    static UIPlayerInfoName Name(Component head) => head.GameObject.AddComponent<UIPlayerInfoName>(info =>
    {
        const float start = 280;
        info.nameText = Build.Title(head, "", Letters.Title, 940).ForPlayers().Left(start, 48);
        info.nameHighlight = info.nameText.Highlightable();
        var id = Build.Chip(head, new(Look.Piece("Sign_Copy")), Letters.Caption, Look.Pale, 940).Left(start, -60);
        (info.idText, info.copyIdButton) = (id.Label.ForPlayers(), id.Pressable());
        info.changeNameButton = Build.SignButton(head, Tone.Blue, "Edit").FromRight(Sizes.PlatePadding + Sizes.Small / 2);
    });

    static UIPlayerInfoPvP Standing(Component column, out UIPlayerInfoLineUp lineUp)
    {
        var plate = Build.Panel(column, Tone.Dark, Sizes.Column, ArenaHeight);
        plate.GameObject.AddComponent<TallerOnTallScreens>();
        var window = Build.Window(plate);
        var info = plate.GameObject.AddComponent<UIPlayerInfoPvP>();
        info.anchorArenaBg = Build.Anchor(Build.Group(window, "Scenery").Scaled(0.9f).FromTop(1230));
        Build.Fade(window, Look.Ink.WithAlpha(0), Look.Ink.WithAlpha(0.75f)).Wide(0, 420);
        lineUp = UIPlayerInfoLineUp.Make(Build.Group(plate, "Floor").Fill(0, 268, 0, 320));
        info.arenaNameText = Build.Ribbon(plate, Tone.Purple, "").FromTop(108)
            .GameObject.GetComponentInChildren<LocalizedLabel>(includeInactive: true)!;
        info.curMmrText = Build.Chip(plate, Goods.Thing("Trophy", 0), Letters.Title).FromTop(252).Number;

        var advice = Build.Inset(plate, Inner, Sizes.Small).FromBottom(Sizes.Margin + Sizes.Small / 2);
        (info.nonChallengerPanel, info.nonChallengerText) = (advice.GameObject, Build.Note(advice, "", Letters.Body, maxWidth: Inner - Sizes.Margin));

        var leagues = Build.Group(plate, "Leagues").Wide(0, 280);
        info.seasonTimer = Build.Clock(plate).At(1, 1).Place(-Sizes.PlatePadding, -216);
        info.challengerPanels = [leagues.GameObject, info.seasonTimer.GameObject];
        (info.curLeagueNumText, info.curHighestMmrText) = League(0, "Common/SeasonCurrent");
        (info.prevLeagueNumText, info.prevMmrText) = League(1, "Common/SeasonPrevious");
        (info.highestLeagueNumText, info.highestMmrText) = League(2, "PlayerProfile/BestEver");
        return info;

        (UITextInt, UITextInt) League(int index, string when)
        {
            var cell = Build.Inset(leagues, 432, Sizes.Cell).Place(Placing.Spread(index, 3, 456), 16);
            Build.Note(cell, when, maxWidth: 400).Place(0, 68);
            var league = Build.Number(cell, 0, Letters.Label, "Arena/LeagueNum").Size(400, 64).Place(0, 8);
            return (league, Build.Amount(cell, Goods.Thing("Trophy", 0), Letters.Body).Place(0, -58).Number);
        }
    }

    static UIPlayerInfoGuild Guild(Component column)
    {
        var row = Build.Row(column, Tone.Dark);
        var buttons = Build.Group(column, "Manage").SetSize(Sizes.Column, Sizes.Regular).Abreast(Sizes.Gap);
        return row.GameObject.AddComponent<UIPlayerInfoGuild>(info =>
        {
            (info.guildButton, info.managePanel) = (Build.InfoButton(row).Right(Sizes.RowPadding), buttons.GameObject);
            info.inviteToGuildButton = Build.Button(buttons, Tone.Green, "Guild/Invite", null, Sizes.Half);
            info.promoteButton = Build.Button(buttons, Tone.Green, "Guild/Promote");
            info.demoteButton = Build.Button(buttons, Tone.Blue, "Guild/Demote");
            info.kickButton = Build.Button(buttons, Tone.Red, "Guild/Kick");
            info.anchorIcon = Build.Anchor(row, UIObjectPoolManager.ObjectType.GuildIcon, 116, 116).Left(Sizes.RowPadding);
            info.guildNameText = Build.Title(row, "", Letters.Label, 700).ForPlayers().Left(172);
            info.guildRoleText = Build.Note(row, "", Letters.Body, maxWidth: 390).Right(160);
        });
    }

    static UIPlayerInfoTeams Teams(Component column)
    {
        var plate = Build.Patch(column, Tone.Dark, Sizes.Column, 600);
        return plate.GameObject.AddComponent<UIPlayerInfoTeams>(info => info.uiTeamPresets = Build.TeamSwitcher(plate, cardsY: -72, lineY: 188));
    }

    static UIPlayerInfoStats Stats(Component column)
    {
        var plate = Build.Patch(column, Tone.Dark, Sizes.Column, 200 + Sizes.PlatePadding * 2);
        return plate.GameObject.AddComponent<UIPlayerInfoStats>(info =>
        {
            info.gamesWonText = Cell(0, "Sword", "PlayerProfile/Wins");
            info.enemiesKilledText = Cell(1, "Power", "PlayerProfile/Defeated");
            info.donationsText = Cell(2, "Heart", "PlayerProfile/CardsGiven");
            info.heroesOwnedText = Cell(3, "Friends", "PlayerProfile/HeroesFound");
            info.heroesOwnedText.SetValueCount(2);
            info.heroesOwnedText.format = "{0}/{1}";
        });

        UITextInt Cell(int index, string sign, string name)
        {
            var cell = Build.Inset(plate, 316, 200).Place(Placing.Spread(index, 4, 338), 0);
            Build.Note(cell, name, maxWidth: 290).Place(0, 52);
            return Build.Amount(cell, new(Look.Piece($"Sign_{sign}"), 0), Letters.Heading, maxWidth: 296).Place(0, -30).Number;
        }
    }

    /// <summary>The arena takes the room that a tall screen has to spare.</summary>
    sealed class TallerOnTallScreens : Component
    {
        protected override void OnEnabled()
        {
            Stage.Resized += Fit;
            Fit();
        }

        protected override void OnDisabled() => Stage.Resized -= Fit;

        void Fit()
        {
            GameObject.Rect.SetHeight(ArenaHeight + Math.Max(0, Stage.Size.Y - Stage.Reference.Y));
            LayoutPass.Mark(Transform.Parent!.GameObject);
        }
    }
}
