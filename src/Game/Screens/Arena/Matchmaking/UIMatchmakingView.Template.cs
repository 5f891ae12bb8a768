/*
 * Builds the matchmaking screen and hands its parts to the fields that the rest of the class
 * drives. The player's plate and the forfeit button stand outside the two stages, Search and
 * Match, which the animator from Stages switches. SelectTeamTrigger brings on the match, and
 * CloseTrigger parts the sides and leaves. The clips find their objects by path, so the names
 * Search, Match, Rival and Glass must agree with those given by the builders.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Two cloths sewn together: theirs is red and above, the player's blue and below, as on the board.</summary>
public sealed partial class UIMatchmakingView
{
    public const string Bundle = "meta/matchmaking/prefabs";

    const string Asset = "Overlay_Matchmaking";
    /// <summary>
    /// OwnAt and OwnHeight place the plate as well as the OwnTeam group of each stage, and CardsAt
    /// is shared by both stages, so the cards do not jump when the search gives way to the match.
    /// </summary>
    const float RivalsAt = 540, PersonHeight = 208, OwnAt = 720, OwnHeight = 800, CardsAt = -24;

    public static OrvAssetPrefab Prefab => new(Bundle, Asset);

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        var view = Build.Overlay<UIMatchmakingView>(Asset);
        (view.isFullScreen, view.blackWipeIn, view.dimBackground, view.blurPreviousLayer) = (true, true, false, false);
        view.widget.easeTime = view.widget.easeOutTime = -1;

        Build.Cloths(view);
        var head = Build.Band(view, Sizes.StatusHeight, isTop: true);
        view.MakeOwnSide();
        // What comes and goes lies last, so that all before it is kept as one picture.
        MakeSearch(Build.Group(view, "Search").Fill(), OnHead);
        view.MakeMatch(Build.Group(view, "Match").Fill(), OnHead);
        view.viewAnim = view.GameObject.AddComponent<Animator>(static animator => animator.Controller = Stages());
        return view.GameObject;

        // Repeats the band's size and place inside a stage, so that a headline lies on the band
        // and yet comes and goes with its stage. Half the height is passed because FromTop
        // measures to the middle.
        RectTransform OnHead(Component stage) => Build.Group(stage, "Head").SetSize(head.Size.X, head.Size.Y).FromTop(head.Size.Y / 2);
    }

    void MakeOwnSide()
    {
        var plate = Build.Patch(this, Tone.Dark, Sizes.Column, OwnHeight).FromBottom(OwnAt).Named("Own");
        // The middle lies 136 below the plate's top, so at a height of 208 the row runs from 32 to
        // 240.
        uiPlayer = UIPvPTarget.Make(Build.Group(plate, "Player").SetSize(Sizes.Column, PersonHeight).FromTop(136), Sizes.PlatePadding, out _);
        forfeitButton = Build.Button(this, Tone.Red, "Word/Quit").FromBottom(164, -488).Named("Forfeit");
        (closeButton, forfeitText) = (forfeitButton, (LocalizedLabel)forfeitButton.buttonText!);
    }

    static void MakeSearch(RectTransform stage, Func<Component, RectTransform> onHead)
    {
        Build.Headline(onHead(stage), "MainView/Matchmaking/Searching").Left(0, 2);
        Spyglass(stage);
        Build.Chip(stage, Goods.Money("MainView/Matchmaking/SearchingNote")).Place(0, RivalsAt - 340);
        Build.TeamRow(OwnTeam(stage), Sizes.TeamCard, out _).Place(0, CardsAt);
    }

    /// <summary>On the player's plate, which stays while the stages change.</summary>
    static RectTransform OwnTeam(Component stage) => Build.Group(stage, "Team").SetSize(Sizes.Column, OwnHeight).FromBottom(OwnAt);

    void MakeMatch(RectTransform stage, Func<Component, RectTransform> onHead)
    {
        var head = onHead(stage);
        Build.Headline(head, "MainView/Matchmaking/Found", maxWidth: 800).Left(0, 2).Arriving();
        var countdown = Build.Group(head, "Countdown").SetSize(620, Sizes.Small).Right(0).Abreast(Sizes.Gap, ChildAlignment.MiddleRight);
        titleText = Build.Note(countdown, "", Letters.Body, maxWidth: 300);
        // No holder is given, so BeginSearch can switch off the clock alone in a revenge and show
        // the chip below instead, while the caption stays.
        timer = UIMatchmakingTimer.Make(countdown);
        iconInfinityTime = Build.Chip(countdown, new(Look.Piece("Clock"), "MainView/Matchmaking/NoHurry"), maxWidth: 320).GameObject;

        var theirs = Build.Group(stage, "Rival").Fill();
        // Holds the opponent's panel and figures, which Become hides together during a reroll.
        targetPanel = theirs.GameObject.AddComponent<UIWidget>(static panel => panel.easeTime = panel.easeOutTime = 0.15f);
        var figures = Build.Group(theirs, "Figures").Place(0, RivalsAt);
        uiTargetTeam = figures.GameObject.AddComponent<UITeamPreset>(team => team.slots = Build.Formation(figures));
        // Half the height is added to reach the panel's middle, which leaves its top edge
        // BelowBand under the band.
        var rival = Build.Panel(theirs, Tone.Dark, Sizes.Column, PersonHeight).FromTop(Sizes.StatusHeight + Sizes.BelowBand + PersonHeight / 2).Arriving();
        uiPvpTarget = UIPvPTarget.Make(rival, Sizes.RowPadding + 4, out var tail);
        rerollButton = Build.IconButton(tail, Tone.Blue, Goods.Thing("Ad", "MainView/Matchmaking/Another"), null, 380, Sizes.Small).Named("Reroll");
        // Hangs on the stage and not in the Rival group, so it can be seen while that group is
        // hidden for a reroll.
        rerollTargetSpinner = Spyglass(stage).GameObject;

        uiPlayerUnits = Build.TeamSwitcher(OwnTeam(stage), CardsAt, lineY: -290);
        enterButton = Build.IconButton(stage, Tone.Gold, Goods.Thing("Nav_Battle", "Word/Battle"), null, 952, Sizes.Large)
            .FromBottom(164, 244).Arriving(8).Named("Enter");

        Build.Rays(stage, Color.Hex(0xFFE08A, 0.5f), 600).Place(0, -20).Arriving(from: 0.3f);
        var rosette = Build.Picture(stage, new OrvAssetSprite("ui/guild/textures.hd", "Cloth_Scallop"), 280, 280).Place(0, -20).Arriving(from: 2.2f);
        Build.Title(rosette, "MainView/Matchmaking/Versus", Letters.Shout, 220).Place(0, 14).Scaled(1, Build.ClothTilt);
    }

    /// <summary>A magnifying glass that goes round where the opponent will stand.</summary>
    static RectTransform Spyglass(Component stage)
    {
        const float lap = 1.4f, reach = 110;
        var circling = new AnimatorController();
        // Pivot and glass turn against each other, so the glass circles at a distance of 110
        // without tipping over. After 0.7 s, half a lap, the pivot stands at -180 and the glass at
        // 180, which cancel out.
        circling.Base.State("Circle", new Clip(lap).Loop().Move("", AnimatedProperty.Angle, Curve.Linear(0, -360, lap))
            .Move("Glass", AnimatedProperty.Angle, Curve.Linear(0, 360, lap)));
        var pivot = Build.Group(stage, "Spyglass").Place(0, RivalsAt + 60);
        Build.Icon(pivot, Look.Thing("Search"), 360).Place(reach, 0).Named("Glass");
        pivot.GameObject.AddComponent<Animator>().Controller = circling;
        return pivot;
    }

    static AnimatorController Stages()
    {
        var stages = new AnimatorController().Trigger(SelectTeamTrigger).Trigger(CloseTrigger);
        var searching = stages.Base.State("Searching", Showing(isMatch: false, 0.1f));
        var choosing = stages.Base.State("SelectTeam", Showing(isMatch: true, 0.1f));
        // The rival draws back by 40 first and then flies off the other way, 1.4 reference widths
        // far at 0.16 s. Leave is called at 0.15 s, just inside the clip.
        var closing = stages.Base.State("Close", Showing(isMatch: true, 0.16f)
            .Move("Match/Rival", AnimatedProperty.X, Curve.Through(0, 0, 0.04f, -40, 0.16f, Stage.Reference.X * 1.4f))
            .At<UIMatchmakingView>(0.15f, static view => view.Leave()));
        searching.To(choosing, 0).When(SelectTeamTrigger);
        // Taken from any state, since a match may be found, and the forfeit button freed, before
        // minFindGameTime is over. The search is then still on show when the close is asked for.
        stages.Base.Any.To(closing, 0).When(CloseTrigger);
        return stages;

        // Each state sets both stages, the hidden one too, so that none depends on what the state
        // before it left behind.
        static Clip Showing(bool isMatch, float length) => new Clip(length)
            .Move("Search", AnimatedProperty.Active, Curve.Constant(isMatch ? 0 : 1)).Move("Match", AnimatedProperty.Active, Curve.Constant(isMatch ? 1 : 0));
    }
}
