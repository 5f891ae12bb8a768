/*
 * Loads, replaces and keeps scenes and checks which objects wake, survive or go, and in what
 * order. The constructor registers two builders by name: "plain" makes one object, "start" makes a
 * kept one and an ordinary one, and their spies write to a static list. Scenes is static too, so
 * Dispose destroys the survivors and loads an empty scene, lest one test leave objects to the
 * next.
 */
namespace Orvane.Engine.Tests;

public sealed class SceneTests : IDisposable
{
    static readonly List<string> calls = [];

    sealed class Spy : Component
    {
        public Action? Updating;

        protected override void OnCreated() => calls.Add($"{Name} created");
        protected override void OnEnabled() => calls.Add($"{Name} enabled");
        protected override void OnUpdate() => Updating?.Invoke();
        protected override void OnDestroyed() => calls.Add($"{Name} destroyed");
        protected override void OnApplicationPause(bool paused) => calls.Add($"{Name} paused {paused}");
    }

    public SceneTests()
    {
        calls.Clear();
        Preferences.Shared = new(null);
        Scenes.Register("plain", () => new GameObject("plain").AddComponent<Spy>());
        Scenes.Register("start", () =>
        {
            var services = new GameObject("services");
            Scenes.Keep(services);
            services.AddComponent<Spy>();
            new GameObject("menu").AddComponent<Spy>();
        });
    }

    public void Dispose()
    {
        // Walks a copy, so the loop does not depend on what destroying a root does to Survivors.
        foreach (var root in Scenes.Survivors.ToArray())
            root.DestroyNow();
        Scenes.Register("void", () => { });
        Scenes.Load("void");
    }

    [Fact]
    public void What_is_kept_wakes_with_its_scene_and_outlives_it()
    {
        Scenes.Load("start");
        Assert.Equal(["services created", "services enabled", "menu created", "menu enabled"], calls);
        calls.Clear();
        Scenes.Load("plain");
        FrameLoop.Pause(true);
        // No "services destroyed" and no second "services created": the kept object passes over
        // untouched, and it hears of the pause after the active scene does.
        Assert.Equal(["menu destroyed", "plain created", "plain enabled", "plain paused True", "services paused True"], calls);
    }

    [Fact]
    public void A_scene_may_be_replaced_from_within()
    {
        Scenes.Load("start");
        Scenes.Find<Spy>()!.Updating = () => { };
        // The kept services object is not among the scene's roots, so index 0 is the menu.
        var menu = Scenes.Active.Roots[0].GetComponent<Spy>()!;
        menu.Updating = () =>
        {
            Scenes.Load("plain");
            calls.Add("went on");
        };
        calls.Clear();
        FrameLoop.Run(FrameLoop.Step);
        // The whole exchange happens inside Load, while the destroyed menu's update is still
        // running, and control then returns to that update.
        Assert.Equal(["menu destroyed", "plain created", "plain enabled", "went on"], calls);
        Assert.Equal("plain", Assert.Single(Scenes.Loaded).Name);
    }

    [Fact]
    public void A_load_waits_for_leave_and_needs_nobody_to_ask_after_it()
    {
        var load = Scenes.LoadAsync("plain")!;
        load.AllowActivation = false;
        FrameLoop.Run(FrameLoop.Step * 3);
        // Without leave the load stops at 0.9 and the builder has not run. Once leave is given,
        // one frame finishes it without anybody reading the load.
        Assert.Equal((false, 0.9f), (load.IsDone, load.Progress));
        load.AllowActivation = true;
        FrameLoop.Run(FrameLoop.Step);
        Assert.Equal(["plain created", "plain enabled"], calls);
    }

    [Fact]
    public void A_load_that_replaces_all_scenes_ends_those_that_waited()
    {
        var overtaken = Scenes.LoadAsync("start")!;
        Scenes.Load("plain");
        FrameLoop.Run(0.1);
        // The overtaken load counts as done, so nobody waits for it forever, but it has no scene
        // to show.
        Assert.Equal(("plain", true, null), (Scenes.Active.Name, overtaken.IsDone, overtaken.Scene));
    }
}
