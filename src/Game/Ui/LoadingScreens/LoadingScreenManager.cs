/*
 * Turns two standing wishes, one for a loading screen and one for the wait screen, into the single
 * cover that is up. The setters record a wish and call Refresh, which OnUpdate also runs, so a
 * screen that reports itself done is replaced without anybody asking. Refresh settles the loading
 * screen first and then gives the wait screen what room is left. Progress, text and version go to
 * the current loading screen and are dropped while there is none.
 */
using Orvane.Util;

namespace Orvane.UI.MetaUI.LoadingScreen;

/// <summary>
/// Decides which cover is up. Callers only say what they want; there is one loading screen at most, and the wait screen
/// never beside it. The first load shows the splash and the start screen, all later ones take turns.
/// </summary>
public sealed class LoadingScreenManager : SceneSingleton<LoadingScreenManager>
{
    public List<LoadingScreen> initialLoadingScreens = [], loadingScreens = [];
    public LoadingScreen? waitScreen;

    bool isInitialLoadingDone_, isKeepLoadingScreenForBattleStart_, isShowLoadingScreen_ = true, isShowWaitScreen_;
    bool isAwake;
    int curLoadingScreenIndex_;
    LoadingScreen? curLoadingScreen_, curWaitScreen_;
    string? versionTextPrefix_, versionUserId_;

    public bool isLoadingScreenUp => curLoadingScreen_ != null;

    public bool isWaitScreenUp => curWaitScreen_ != null;

    public void SetLoadingScreenDisplay(bool isShow)
    {
        isShowLoadingScreen_ = isShow;
        OrvDebug.Log($"[LoadingScreenManager] SetLoadingScreenDisplay: ${isShow}");
        Refresh();
    }

    public void SetWaitScreenDisplay(bool isShow)
    {
        isShowWaitScreen_ = isShow;
        Refresh();
    }

    /// <summary>
    /// The share is rounded down: 3 of 8 gives 37.
    /// </summary>
    public void UpdateProgress(float value, float maxValue) => curLoadingScreen_?.UpdateLoadingPercent((int)MathF.Floor(value / maxValue * 100));

    public void UpdateText(string updateText) => curLoadingScreen_?.UpdateLoadingText(updateText);

    public void InitialLoadingDone() => isInitialLoadingDone_ = true;

    /// <summary>While this is set, a loading screen that is no longer wanted stays up.</summary>
    public void SetKeepLoadingScreenForBattleStart(bool isKeep)
    {
        isKeepLoadingScreenForBattleStart_ = isKeep;
        // Setting the flag only holds back a hide, so nothing changes yet; clearing it may let an
        // overdue one through.
        if (!isKeep)
            Refresh();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The splash becomes current without a call to Show, as it shows itself from its own
        // OnStart.
        if (UISplashScreen.Instance is { } splash)
            initialLoadingScreens.Insert(0, curLoadingScreen_ = splash);
        isAwake = true;
    }

    protected override void OnUpdate() => Refresh();

    void Refresh()
    {
        // Somebody may ask while the scene is still waking, before the splash has had its say.
        if (!isAwake)
            return;
        if (isShowLoadingScreen_)
            RefreshLoadingScreen();
        else if (curLoadingScreen_ != null && !isKeepLoadingScreenForBattleStart_)
            DoneShowingCurrentLoadingScreen("Hiding current loading screen");

        // Judged after the loading screen, so that a wait still wanted shows in the same pass in
        // which the loading screen leaves.
        var wanted = isShowWaitScreen_ && curLoadingScreen_ == null ? waitScreen : null;
        if (wanted == curWaitScreen_)
            return;
        curWaitScreen_?.Hide();
        (curWaitScreen_ = wanted)?.Show();
    }

    void RefreshLoadingScreen()
    {
        if (curLoadingScreen_ == null)
            OrvDebug.Log("[LoadingScreenManager] Update: Starting to show new loading screen");
        else if (curLoadingScreen_.IsDoneShowing())
            DoneShowingCurrentLoadingScreen("Transition to new loading screen as previous is done");
        if (curLoadingScreen_ == null)
            ShowLoadingScreen();
        UpdateVersionText();
    }

    void ShowLoadingScreen()
    {
        // The splash leaves the initial list when it is done, which makes the start screen its
        // head. Later loads walk round the other list: with two screens 0, 1, 0.
        curLoadingScreen_ = !isInitialLoadingDone_ && initialLoadingScreens.Count > 0 ? initialLoadingScreens[0]
            : loadingScreens.Count > 0 ? loadingScreens[curLoadingScreenIndex_++ % loadingScreens.Count] : null;
        curLoadingScreen_?.Show();
        // Forgetting the last text makes UpdateVersionText write it to the new screen, even if it
        // is unchanged.
        versionTextPrefix_ = versionUserId_ = null;
    }

    void DoneShowingCurrentLoadingScreen(string why)
    {
        OrvDebug.Log("[LoadingScreenManager] Update: " + why);
        var screen = curLoadingScreen_!;
        curLoadingScreen_ = null;
        screen.Hide();
        if (!screen.IsDestroyOnDone())
            return;
        initialLoadingScreens.Remove(screen);
        loadingScreens.Remove(screen);
    }

    void UpdateVersionText()
    {
        string version = OrvRestAPI.GetVersionString();
        // Without player data the id is null and the brackets stay empty; once it arrives, the
        // comparison fails and the text is written again.
        string? userId = DataManager.instance?.playerData?.id;
        if (version == versionTextPrefix_ && userId == versionUserId_)
            return;
        (versionTextPrefix_, versionUserId_) = (version, userId);
        curLoadingScreen_?.UpdateVersionText($"{version} ({userId})");
    }
}
