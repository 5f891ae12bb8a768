/*
 * Tests what happens over a session: the refresh after a pause, the loading of scenes and the
 * announcement of a screenshot. Each test hangs its components on one root object and drives time
 * by hand, through a replaceable clock and FrameLoop, instead of waiting for it. Dispose puts the
 * system clock back and destroys the root, because the clock is static and would otherwise reach
 * later tests.
 */
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Util;

namespace Orvane.Game.Tests.Foundation;

[Collection(SharedState.Name)]
public sealed class LifecycleTests : IDisposable
{
    sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now = DateTimeOffset.UnixEpoch;

        public override DateTimeOffset GetUtcNow() => Now;
    }

    readonly GameObject root = new("root");

    /// <summary>
    /// The scene loader sits on root and is still used after another scene has become active, so
    /// root has to outlast the change.
    /// </summary>
    public LifecycleTests() => Scenes.Keep(root);

    public void Dispose()
    {
        Device.Clock = TimeProvider.System;
        root.DestroyNow();
    }

    /// <summary>
    /// The limit lies just above 300 seconds: 300 gives no refresh, 300.1 gives one. Battle
    /// suppresses it however long the pause was. Without a pause message the jump of the clock
    /// alone must be noticed, be it eight hours forward or two hours back, while 60 seconds are
    /// ignored.
    /// </summary>
    [Theory]
    [InlineData(300, GameState.Main, 0)]
    [InlineData(300.1, GameState.Main, 1)]
    [InlineData(9000, GameState.Battle, 0)]
    [InlineData(8 * 3600, GameState.Main, 1, false)]
    [InlineData(-7200, GameState.Main, 1, false)]
    [InlineData(60, GameState.Main, 0, false)]
    [InlineData(8 * 3600, GameState.Main, 1, false, true)]
    public void The_lobby_is_refreshed_after_a_long_pause_also_if_nobody_has_told_of_it(double seconds, GameState state, int expected, bool isTold = true,
        bool hasOwnClockGoneOn = false)
    {
        var clock = new Clock();
        int refreshed = 0;
        void Count() => refreshed++;
        AutoRestartWatcher.onRefreshed += Count;
        Device.Clock = clock;
        root.AddComponent<AutoRestartWatcher>();
        var states = root.AddComponent<MetaManager>().gameStateManager;
        states.AssumeGameState(state);
        if (isTold)
            FrameLoop.Pause(true);
        clock.Now = clock.Now.AddSeconds(seconds);
        if (isTold)
            FrameLoop.Pause(false);
        // Here the game's own time advances by the same eight hours as the clock, and the refresh
        // must still come exactly once.
        if (hasOwnClockGoneOn)
            FrameLoop.Update(seconds);
        FrameLoop.Run(0.1);
        AutoRestartWatcher.onRefreshed -= Count;
        Assert.Equal((expected, false), (refreshed, MetaManager.HasLock("AutoRestartWatcher_OnResume")));
    }

    [Fact]
    public void One_scene_loads_at_a_time_behind_its_screens()
    {
        Scenes.Register("guildHall", static () => { });
        Scenes.Register("stables", static () => { });
        GameObject block = new("block", root.Transform), waiting = new("waiting", root.Transform);
        block.SetActive(false);
        waiting.SetActive(false);
        var loader = root.AddComponent<SceneLoader>(l => (l.inputBlockingScreen, l.loadingScreen) = (block, waiting));
        loader.LoadScene(SceneLoader.Scene.GuildHall, isAutoActivate: false);
        // The request for the stables comes while the guild hall is loading and has no effect: the
        // guild hall is the scene that becomes active below.
        loader.LoadScene(SceneLoader.Scene.Stables);
        FrameLoop.Run(0.5);
        // With isAutoActivate off, loading is done but the scene waits for ActivateLoadingScene.
        // Input is blocked at once; the loading screen shows only later, between 0.5 and 1.1
        // seconds.
        Assert.Equal((true, true, true, false), (loader.IsLoadingScene(), loader.IsLoadingDone(), block.IsActive, waiting.IsActive));
        FrameLoop.Run(0.6);
        Assert.True(waiting.IsActive);
        loader.ActivateLoadingScene();
        FrameLoop.Run(0.1);
        Assert.Equal(("guildHall", false, false, false), (Scenes.Active.Name, loader.IsLoadingScene(), block.IsActive, waiting.IsActive));
        loader.LoadSceneAdditive(SceneLoader.Scene.Stables);
        FrameLoop.Run(0.1);
        Assert.Equal(2, Scenes.Loaded.Count);
        loader.UnloadScene(SceneLoader.Scene.Stables);
        Assert.Equal("guildHall", Assert.Single(Scenes.Loaded).Name);
    }

    [Fact]
    public void A_picture_of_the_screen_is_announced_when_it_is_there()
    {
        var camera = root.AddComponent<ScreenShotUtil>();
        string file = Path.Combine(Paths.Persistent, ScreenShotUtil.ScreenshotName);
        bool? isThere = null;
        // Three outcomes stay apart: null means the event never came, false that it came before
        // the file was there, true that the file was ready.
        camera.doneEvent += () => isThere = File.Exists(file);
        camera.ShareScreenCapture("Look");
        // Sleeping gives the writing real time besides the frames; after 500 turns the loop gives
        // up and the assertion fails on null.
        for (int i = 0; i < 500 && isThere == null; i++, Thread.Sleep(5))
            FrameLoop.Run(FrameLoop.Step);
        File.Delete(file);
        Assert.True(isThere);
    }
}
