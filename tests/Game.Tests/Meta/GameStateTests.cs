/*
 * Drives the game-state manager, the object switcher that follows it and the chooser of A/B sets
 * through frames that the tests run themselves. The constructor puts the manager on a root object
 * that outlives scene loads and registers a scene with one object for each state. A test then asks
 * for a change, lets FrameLoop run and reads state, locks and loaded scenes. Preferences, Scenes
 * and static data are shared by the whole process, so the class sits in the SharedState collection
 * and puts back what it replaced.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona;

namespace Orvane.Game.Tests.Meta;

[Collection(SharedState.Name)]
public sealed class GameStateTests : IDisposable
{
    static readonly string[] sceneNames = ["main", "BattleScene", "chooseAccount"];

    readonly GameObject root = new("MetaManager");
    readonly GameStateManager states;
    readonly List<string> heard = [];

    /// <summary>
    /// The order counts. The root is marked as kept before a scene is loaded, so that the manager
    /// survives the loads. The assembly's scenes are registered before the three names, which are
    /// then left with a single object called "In " plus the name.
    /// </summary>
    public GameStateTests()
    {
        Preferences.Shared = new(null);
        Scenes.Keep(root);
        states = root.AddComponent<MetaManager>().gameStateManager;
        Scenes.Register(typeof(GameStateManager).Assembly);
        foreach (string name in sceneNames)
            Scenes.Register(name, () => _ = new GameObject("In " + name));
        Scenes.Register("first", () => { });
        Scenes.Load("first");
    }

    /// <summary>
    /// A scene load does not remove the kept root, so it is destroyed by hand. Registering the
    /// assembly again replaces the small scenes for the tests that follow.
    /// </summary>
    public void Dispose()
    {
        root.DestroyNow();
        Scenes.Load("first");
        Scenes.Register(typeof(GameStateManager).Assembly);
    }

    /// <summary>
    /// Names the loaded scenes in sorted order and marks with "!" those that have an active root. A
    /// visible chooseAccount beside a scene without active roots reads "chooseAccount! empty".
    /// </summary>
    static string Loaded => string.Join(" ", Scenes.Loaded.Select(scene => scene.Roots.Any(top => top.IsActive) ? scene.Name + "!" : scene.Name).Order());

    void Enter(GameState state)
    {
        states.SetGameState(state, false);
        FrameLoop.Run(0.5);
        Assert.Equal((state, false), (states.GetGameState(), states.isLoading));
    }

    [Fact]
    public void Each_state_shows_its_scene_and_the_lobby_and_the_battle_keep_each_other()
    {
        // The rows build on each other. Main first stands alone, but after the battle it reads
        // "BattleScene empty main!", since the battle stays loaded and is only switched off. Going
        // to ChooseAccount unloads both.
        foreach (var (state, scenes) in new[]
        {
            (GameState.ChooseAccount, "chooseAccount! empty"), (GameState.Main, "empty main!"), (GameState.Battle, "BattleScene! empty main"),
            (GameState.Main, "BattleScene empty main!"), (GameState.ChooseAccount, "chooseAccount! empty"),
        })
        {
            Enter(state);
            Assert.Equal(scenes, Loaded);
            // Single also fails if a scene's object was built twice or left outside the scene's
            // root object.
            Assert.Equal("In " + Scenes.Active.Name, GameStateManager.GetSceneRootObject()!.Transform.Children.Single().Name);
        }
    }

    [Fact]
    public void A_change_waits_for_other_locks_drops_a_second_change_and_ends_after_quiet_frames()
    {
        Enter(GameState.Main);
        states.onGameStateBeginChange += (from, to) => heard.Add($"begin {from} {to}");
        // This listener stands between two others, so "changed" in the list below proves that its
        // exception does not stop the next listener.
        states.onGameStateChanged += (_, _) => throw new InvalidOperationException("A listener that fails on purpose");
        states.onGameStateChanged += (from, to) => heard.Add($"changed {from} {to} {states.isGameStateChanging}");
        states.onGameStateEndChange += (from, to) => heard.Add($"end {from} {to}");
        // The lock is taken before the change is asked for. A whole second then passes without a
        // change, and "begin" is not heard until the lock is gone.
        states.LoadingStart("server");
        states.SetGameState(GameState.Battle, false);
        states.SetGameState(GameState.ChooseAccount, true);
        FrameLoop.Run(1);
        Assert.Equal((GameState.Main, "empty main!"), (states.GetGameState(), Loaded));

        states.LoadingEnd("server");
        for (int frame = 0; frame < 10 && states.isGameStateChanging; frame++)
            FrameLoop.Run(FrameLoop.Step);
        Assert.Equal(["begin Main Battle", "changed Main Battle False", "end Main Battle"], heard);
        // The change has ended but the scene lock outlasts it: it is still held after twelve more
        // frames and is gone after the thirteenth.
        FrameLoop.Run(12 * FrameLoop.Step);
        Assert.True(states.isAsyncSceneLoadingLock);
        FrameLoop.Run(FrameLoop.Step);
        Assert.False(states.isLoading);
    }

    [Fact]
    public void Locks_are_counted_and_only_the_first_and_the_last_are_news()
    {
        states.onLoadingChanged += isLoading => heard.Add($"{isLoading}");
        foreach (string token in new[] { "a", "a", "MetaManager_2" })
            MetaManager.LoadingStart(token);
        // MetaManager_2 is held already, so the token offered has to be another one.
        Assert.Equal("MetaManager_3", states.GetUniqueLoadingLockToken(states));
        Assert.Contains("never", Assert.Throws<InvalidOperationException>(() => MetaManager.LoadingEnd("never")).Message);
        states.ClearLock("MetaManager_2");
        // "a" was taken twice, so the first end leaves one lock and the canvas stays. The second
        // end brings the count to zero and is heard as "False".
        MetaManager.LoadingEnd("a");
        Assert.True(MetaManager.isShowPleaseWaitCanvas);
        MetaManager.LoadingEnd("a");
        Assert.Equal(["True", "False"], heard);
    }

    [Fact]
    public void Slow_loads_teach_the_bar_to_go_slower()
    {
        states.OnMetaManagerInitComplete();
        // The learned time changes when a load ends, so the progress is compared with the time
        // learned before: 3 / 11.4 gives 0.26, and 30 / 11.4 is held at 0.9. Twelve seconds teach
        // 11.4, three leave that as it is, and thirty teach no more than 20.
        foreach (var (seconds, expected) in new[] { (12, 11.4f), (3, 11.4f), (30, 20) })
        {
            states.LoadingStart("work");
            FrameLoop.Run(seconds);
            Assert.Equal(Math.Min(0.9f, seconds / states.minLevelLoadTime), states.loadingProgress, 0.01f);
            states.LoadingEnd("work");
            Assert.Equal(expected, states.minLevelLoadTime, 0.05f);
        }
    }

    [Theory]
    [InlineData("ChooseAccount", GameState.ChooseAccount)]
    [InlineData("Battle", GameState.Main)]
    [InlineData("Invalid", GameState.Main)]
    [InlineData("nonsense", GameState.Main)]
    public void The_game_starts_once_in_the_state_asked_for_when_one_can_start_there(string asked, GameState expected)
    {
        Preferences.Shared.SetString("GameStateManagerInitGameStateOverride", asked);
        states.InitGameState();
        FrameLoop.Run(0.5);
        // ChooseAccount is honoured by the start, yet asking again gives Main, so the override
        // counts for one start.
        Assert.Equal((expected, GameState.Main), (states.GetGameState(), states.GetInitGameState(false)));
    }

    [Fact]
    public void An_object_follows_the_changes_that_it_names_also_while_it_is_off()
    {
        Enter(GameState.Main);
        var thing = new GameObject("Thing", root.Transform);
        thing.AddComponent<GameStateGameObjectControl>(control => control.transitions =
        [
            new(GameState.Main | GameState.Battle, GameState.Main, GameStateGameObjectControl.Action.Deactivate),
            new(GameState.Main, GameState.Battle, GameStateGameObjectControl.Action.Activate),
        ]);
        // The object goes off as soon as the control is added, because the game is already in
        // Main. Its return in battle shows that an inactive object still hears changes.
        Assert.False(thing.IsActive);
        Enter(GameState.Battle);
        Assert.True(thing.IsActive);
        Enter(GameState.Main);
        Assert.False(thing.IsActive);
    }

    [Fact]
    public void A_player_gets_one_of_the_sets_that_are_on_as_soon_as_there_are_any()
    {
        var model = StaticDataService.GetInstanceModel<ABClientDataModel>()!;
        var before = model.data;
        model.Reset();
        var holder = root.AddComponent<DataManager>();
        var sets = root.AddComponent<ABTestManager>();
        holder.UpdatePlayerData(new PlayerData { uid = 1 });
        FrameLoop.Run(0.1);
        Assert.Equal((false, "ClientData_Default"), (sets.IsInit(), sets.GetData().uuid));

        // Set "a" is off and cannot be drawn. Of the two that are on, player 1 gets "c" and player
        // 2 gets "b", without a frame in between, so the choice depends on the uid.
        model.SetValue(new List<ClientData> { new(false) { uuid = "a" }, new(true) { uuid = "c" }, new(true) { uuid = "b" } });
        FrameLoop.Run(0.1);
        Assert.Equal((true, "c", "c"), (sets.IsInit(), sets.GetData().uuid, ABTestManager.Current.uuid));
        holder.LoadPlayerData("""{ "uid": 2 }""");
        Assert.Equal("b", sets.GetData().uuid);
        holder.Logout();
        // The model is shared with other tests, so its data goes back after the logout.
        model.data = before;
    }
}
