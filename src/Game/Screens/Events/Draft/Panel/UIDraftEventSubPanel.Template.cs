/*
 * Builds the draft panel's object tree in code and hands its pieces to the fields that the other
 * half of the class drives. The panel has a locked and an unlocked side, and the unlocked side
 * stacks the team plate, the reward tracks and the foot with the buttons. Pieces that fade are
 * wrapped as widgets that start hidden, so nothing appears until the load reveals it. Pieces that
 * merely switch with the draft's state are plain objects, several of them sharing one place.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The team on top, the keys and the button at the foot, and the track in all the room between.</summary>
public sealed partial class UIDraftEventSubPanel
{
    public const string Bundle = "meta/draft/prefabs";

    /// <summary>The team's plate, and the middle of its lowest line above its foot.</summary>
    internal const float TeamHeight = 472, TeamLine = 80;

    /// <summary>
    /// Centres of two half-width columns with one gap between them lie at minus and plus this
    /// offset. With a half of 600 and a gap of 20 it is 310, so the inner edges stand 10 from the
    /// middle.
    /// </summary>
    const float FootHeight = 200, Side = (Sizes.Half + Sizes.Gap) / 2;

    public static OrvAssetPrefab Prefab => new(Bundle, "DraftPanel");

    [Template(Bundle, "DraftPanel")]
    static GameObject Make(string name)
    {
        var panel = Build.EventPanel<UIDraftEventSubPanel>(name);
        (panel.lockedPanel, panel.lockedLvlTextInt) = Build.LockedEvent(panel, "DraftEvent/LockedAdvice");

        var open = Build.Group(panel, "Unlocked").Fill();
        panel.unlockedPanel = open.GameObject;
        var content = Part(Build.Group(open, "Content").Fill());
        (panel.hideOnLoading, panel.showOnLoading) = ([content], [Part(Build.Note(open, "Common/Loading", Letters.Label), 0.6f)]);
        var (prefix, timer) = Build.BannerClock(content);
        panel.uiDraftInfo = content.GameObject.AddComponent<UIDraftEventInfoTimer>(clock => (clock.timerPrefixText, clock.uiTimer) = (prefix, timer));

        var plate = Build.Patch(content, Tone.Dark, Sizes.Column, TeamHeight).FromTop(Sizes.DenseGap + TeamHeight / 2);
        (panel.draftAndRelicPanel, panel.draftTeam, panel.uiRelics) = (Part(plate), UIDraftEventTeam.MakeRow(plate), UIDraftEventRelics.Make(plate));
        // Subtracting half the button's height puts its middle on the team line, level with the
        // plate's lowest row.
        panel.swapPosButton = Build.Button(plate, Tone.Blue, "DraftEvent/Formation", panel.OnSwapPositionButtonClick, Sizes.Quarter, Sizes.Info)
            .At(1, 0).Place(-Sizes.Margin, TeamLine - Sizes.Info / 2);
        // The tracks get what the foot and the team plate leave, with a gap at each end, so a
        // change to either height moves them too.
        panel.rewardsPanel = UIDraftEventRewardsPanel.Make(Part(Build.Group(content, "Rewards").Fill(0, FootHeight + Sizes.Gap, 0, TeamHeight + Sizes.Gap)));

        var foot = Build.Group(content, "Foot").SetSize(Sizes.Column, FootHeight).FromBottom(FootHeight / 2 + 6 + Sizes.Gap);
        panel.buttonsPanel = Part(foot);
        panel.inactiveSeasonPanel = Notice(foot, "Sleep", "DraftEvent/Over");
        // The field is assigned inside the argument, and the buttons are then built into that same
        // widget.
        panel.MakeButtons(panel.activeSeasonPanel = Part(Build.Group(foot, "Running").Fill()));

        // Both sides start switched off, and OnInitialize turns on the one that fits once it can
        // ask the service.
        panel.lockedPanel.SetActive(false);
        panel.unlockedPanel.SetActive(false);
        return panel.GameObject;
    }

    static UIWidget Part(Component part, float fade = 0.18f) =>
        part.GameObject.AddComponent<UIWidget>(widget => (widget.easeTime, widget.displayOnAwake) = (fade, false));

    static UIWidget Notice(Component foot, string thing, string term)
    {
        var hollow = Build.Hollow(foot, Sizes.Column, Sizes.Regular).Sewn(Tone.Dark, 18);
        Build.Amount(hollow, Goods.Thing(thing, term), Letters.Label, maxWidth: Sizes.DialogWidth);
        return Part(hollow);
    }

    /// <summary>
    /// The draft, battle and continue buttons and the cooldown box all stand at the same spot on
    /// the right. InitializeDraftModeState shows at most one of them, and a new piece placed there
    /// needs a condition that excludes the others.
    /// </summary>
    void MakeButtons(Component foot)
    {
        var call = Build.Group(foot, "Draft").Fill();
        draftPanel = call.GameObject;
        Build.Body(call, "DraftEvent/DraftAdvice", Sizes.Half - Sizes.Margin).Place(-Side, 0);
        draftButton = Main(call, Tone.Gold, "DraftEvent/PickHeroes", OnDraftButtonClick);

        playSlots = UIDraftEventPlaySlots.Make(foot).Place(-Side, -30);
        playsOfTheDayPanel = Build.Title(foot, "DraftEvent/KeysToday", Letters.Caption, Sizes.Half).Place(-Side, 54).GameObject;
        nextBattleTimer = Countdown(foot, -Side, 58, Letters.Caption);
        battleButton = Main(foot, Tone.Gold, "Word/Battle", OnBattleButtonClick);
        continueButton = Main(foot, Tone.Green, "DraftEvent/ContinueToBattle", OnContinueButtonClick);
        uiCostContinue = Build.CostOn(continueButton);

        var rest = Build.Hollow(foot, Sizes.Half, Sizes.Regular).Place(Side, 0);
        cooldownPanel = rest.GameObject;
        Build.Title(rest, "DraftEvent/EnoughForToday", Letters.Body, 620).Place(0, 36);
        cooldownTimer = Countdown(rest, 0, -30, Letters.Caption);

        static UIButton Main(Component parent, Tone tone, string term, Action pressed) =>
            Build.Button(parent, tone, term, pressed, Sizes.Half, Sizes.Regular).Place(Side, 0);

        // Returns the clock and not its line, so whoever wants to hide the caption along with it
        // must switch the clock's parent.
        static UITimer Countdown(Component parent, float x, float y, float size)
        {
            var line = Build.Group(parent, "Countdown").SetSize(640, 80).Place(x, y).Abreast(Sizes.DenseGap);
            Build.Note(line, "DraftEvent/NewKeysIn", size, maxWidth: Sizes.Quarter);
            return Build.Clock(line, size);
        }
    }
}
