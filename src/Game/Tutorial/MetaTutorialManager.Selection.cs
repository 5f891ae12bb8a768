/*
 * Chooses the next lobby lesson from the player's tutorial chain and state, or else from which
 * later lesson is ready, and inserts it as a deep link. Overlay focus, live events becoming ready,
 * a new page and changed player data all end in OnOverlayFocus, which checks the conditions before
 * TutorialSelectionMain asks ChooseLesson. Page and data changes get there through OnUpdate, which
 * compares the page with lastMainViewPage. StartChoosing and StopChoosing attach and detach the
 * handlers and belong together.
 */
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.DeepLink;
using Orvane.Zarkona.LiveEvents;
using Orvane.Zarkona.Tutorial;
using static Orvane.Analytics.OrvAnalytics.AnalyticsEventTypes;

namespace Orvane.Zarkona;

/// <summary>Which lesson comes next. It is chosen whenever the lobby comes to the front, turns a page or has news, and then waits its turn.</summary>
public sealed partial class MetaTutorialManager
{
    /// <summary>
    /// Null makes the next usable page count as news, even if it is the page seen before.
    /// </summary>
    UIMainView.Page? lastMainViewPage;
    double restsUntil;

    /// <summary>The lesson that holds the player now; the soft guide is none.</summary>
    internal Lesson? lesson;
    internal bool isSoftGuiding;

    public void TutorialSelectionMain() => DeepLinkManager.instance?.InsertDeepLink(ChooseLesson());

    public void OnOverlayFocus(UIOverlay? overlay)
    {
        // The count of 1 means that the lobby is the only overlay, so nothing is chosen beneath a
        // popup.
        if (overlay is UIMainView && UIOverlayController.instance is { overlayCount: 1 } && Time.Real >= restsUntil
            && GameStateManager.instance?.GetGameState() == GameState.Main && CurrentPlayer.data?.tutorialState != null)
            TutorialSelectionMain();
    }

    public void ForceCheckTutorial() => OnOverlayFocus(UIOverlayController.instance?.GetFrontOverlay());

    public void OnLiveEventInitialized()
    {
        // Removed first, so that one subscription leads to one check.
        LiveEventsSubManager.instance?.onInitialized -= OnLiveEventInitialized;
        ForceCheckTutorial();
    }

    /// <summary>Leaves the player alone for a while, and then chooses again.</summary>
    internal void Rest(double seconds) => restsUntil = Time.Real + seconds;

    protected override void OnUpdate()
    {
        // The page reads as null during a rest, under a lock or when the lobby is out of focus.
        // That null is remembered, so the first frame after it ends sees a new page and chooses
        // again. This is how Rest(5) leads to a choice after five seconds.
        var page = Time.Real >= restsUntil && !isTutorialLock && UIMainView.instance is { isInFocus: true } lobby ? lobby.GetCurrentPageType() : null;
        bool isNews = page != null && page != lastMainViewPage;
        // Stored before the call below, so that a reset to null made during the choice is not
        // overwritten.
        lastMainViewPage = page;
        if (isNews)
            OnOverlayFocus(UIMainView.instance);
    }

    void StartChoosing()
    {
        UIOverlayController.instance?.onFocus.Add(OnOverlayFocus);
        LiveEventsSubManager.instance?.onInitialized += OnLiveEventInitialized;
        DataManager.instance?.onPlayerDataChanged += OnPlayerDataChanged;
    }

    void StopChoosing()
    {
        UIOverlayController.instance?.onFocus.Remove(OnOverlayFocus);
        LiveEventsSubManager.instance?.onInitialized -= OnLiveEventInitialized;
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
    }

    // An answer that moves the chain on may come after the lobby is back.
    void OnPlayerDataChanged(PlayerData? player) => lastMainViewPage = null;

    static DeepLink.DeepLink? ChooseLesson()
    {
        // The order of the arms is the priority. The arm for the three starting chains with any
        // other state gives null, so a player at Tutorial1 with an unlisted state gets nothing,
        // not a later lesson. Only outside those chains are the readiness checks asked, with the
        // soft guide last.
        GetTutorialNameAndState(out string? chain, out string? chainState);
        return (chain, chainState) switch
        {
            ("Tutorial1", "Chest") => new DeepLinkTutorialOpenChest(Say("TutorialMeta1"), true, T1_ChestOpen_Start, T1_ChestOpen_Tapped),
            ("Tutorial1", "LevelUp") => new DeepLinkTutorialLevelUpUnit(),
            ("Tutorial2", "PreGame" or "Game") => new DeepLinkTutorialStartGame(null, T2_PreBattle_Start, T2_PreBattle_Tapped),
            ("Tutorial2", "Chest") => new DeepLinkTutorialOpenChest(Say("TutorialMeta2"), true, T2_ChestOpen_Start, T2_ChestOpen_Tapped),
            ("Tutorial3", "PreGame" or "Game") => new DeepLinkTutorialStartGame(null, T3_PreBattle_Start, T3_PreBattle_Tapped),
            ("Tutorial3", "ArenaReward") => new DeepLinkTutorialShowArena(),
            ("Tutorial1" or "Tutorial2" or "Tutorial3", _) => null,
            _ when MetaTutorialFirstRealBattle.IsReady() => new DeepLinkTutorialFirstBattle(),
            _ when MetaTutorialLevelUpUnit.IsReady() => new DeepLinkTutorialLevelUpUnit(),
            _ when MetaTutorialGuilds.IsReady() => new DeepLinkTutorialGuilds(),
            _ when MetaTutorialChallengeEvent.IsReady() => new DeepLinkTutorialChallengeEvents(),
            _ when MetaTutorialSoftGuide.IsReady() => new DeepLinkTutorialSoftGuide(),
            _ => null,
        };

        static string Say(string lesson) => ScriptLocalization.Get($"Tutorial/{lesson}/OpenChest");
    }
}
