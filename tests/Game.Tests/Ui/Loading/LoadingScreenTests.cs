/*
 * Follows the order in which the splash, the loading covers and the wait screen replace one
 * another, and checks the download progress text. Each Cover writes its calls into one shared
 * list: + for shown, - for hidden, and percentages. Story joins and empties that list, so each
 * assertion sees what happened since the last one.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.UI.MetaUI.LoadingScreen;

namespace Orvane.Game.Tests.Ui.Loading;

public sealed class LoadingScreenTests : StageTest
{
    sealed class Cover : LoadingScreen
    {
        public List<string> Seen = [];

        /// <summary>
        /// The start cover asks to be destroyed when done; the others are hidden and can be shown
        /// again, as a is at the end of the rotation.
        /// </summary>
        public override bool IsDestroyOnDone() => Name == "start";

        public override void Show() => Seen.Add("+" + Name);

        public override void Hide() => Seen.Add("-" + Name);

        public override void UpdateLoadingPercent(int percentValue) => Seen.Add($"{percentValue}%");
    }

    readonly List<string> seen = [];
    readonly UISplashScreen splash;
    readonly LoadingScreenManager manager;

    public LoadingScreenTests()
    {
        splash = new GameObject("splash").AddComponent<UISplashScreen>();
        manager = new GameObject("manager").AddComponent<LoadingScreenManager>(made =>
            (made.initialLoadingScreens, made.loadingScreens, made.waitScreen) = ([Make("start")], [Make("a"), Make("b")], Make("wait")));
        Settle();
    }

    /// <summary>
    /// Without a message the splash holds at 7 s and has given way by 8 s. An Alert makes it yield
    /// within a tenth of a second, a Normal message does not.
    /// </summary>
    [Theory]
    [InlineData(null, 7, "")]
    [InlineData(null, 8, "+start")]
    [InlineData(UIDialogGeneric.Mode.Normal, 0.1, "")]
    [InlineData(UIDialogGeneric.Mode.Alert, 0.1, "+start")]
    public void The_splash_gives_way_to_time_and_to_bad_news(UIDialogGeneric.Mode? message, double seconds, string expected)
    {
        if (message is { } mode)
            PopupMessageManager.PopupMessage("", "Error/Login", "Word/Ok", mode: mode);
        FrameLoop.Run(seconds);
        Assert.Equal(expected, Story());
    }

    [Fact]
    public void Later_loads_take_turns_and_the_wait_screen_never_shows_beside_one()
    {
        splash.OnInitialVersionCheckDone();
        manager.SetWaitScreenDisplay(true);
        manager.UpdateProgress(1, 3);
        manager.InitialLoadingDone();
        manager.SetLoadingScreenDisplay(false);
        manager.UpdateProgress(1, 1);
        // The wait screen requested earlier is held back until the start cover leaves. The last
        // progress call leaves no 100% because no cover is up to take it.
        Assert.Equal("+start 33% -start +wait", Story());
        manager.SetLoadingScreenDisplay(true);
        manager.SetWaitScreenDisplay(false);
        foreach (bool isShown in (bool[])[true, false, true, false, true])
            manager.SetLoadingScreenDisplay(isShown);
        // Asking for a cover that is already up adds nothing, and after b the turn goes back to a.
        Assert.Equal("+a -wait -a +b -b +a", Story());
    }

    [Fact]
    public void A_battle_keeps_the_cover_until_it_lets_go()
    {
        splash.OnInitialVersionCheckDone();
        Settle();
        manager.SetKeepLoadingScreenForBattleStart(true);
        manager.SetLoadingScreenDisplay(false);
        Settle();
        Assert.Equal("+start", Story());
        // The request to hide was remembered, so releasing the hold hides the cover without a
        // further call or frame.
        manager.SetKeepLoadingScreenForBattleStart(false);
        Assert.Equal("-start", Story());
    }

    /// <summary>
    /// Sizes are in kilobytes: 50 * 1024 - 20 * 1024 leaves 30.0 MB, at a ratio of 20/50 = 0.4.
    /// With 0 of 0 the ratio is 0 rather than a division by zero, and 900 of 600 is capped at 1.
    /// </summary>
    [Theory]
    [InlineData(20 * 1024, 50 * 1024, "ui/guild", 0.4, " 30.0 MB [ui/guild]")]
    [InlineData(0, 0, null, 0, "and counting everything twice")]
    [InlineData(900, 600, null, 1, "and counting everything twice")]
    public void A_download_tells_what_is_left(long done, long required, string? bundle, float ratio, string text) =>
        Assert.Equal((ratio, text), MetaLoadProgress.GetProgressAssetBundle(done, required, bundle));

    Cover Make(string name) => new GameObject(name).AddComponent<Cover>(cover => cover.Seen = seen);

    string Story()
    {
        string story = string.Join(' ', seen);
        seen.Clear();
        return story;
    }
}
