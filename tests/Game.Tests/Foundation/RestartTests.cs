/*
 * Restarts the running game inside the test process and checks what survives it: objects, static
 * fields, unsaved preferences and listeners. The constructor registers a small scene "beginning"
 * and makes it RestartHelper's start scene; Restart then turns the frame loop by hand until that
 * scene is active again. Dispose puts "start" back and destroys the roots that remain. All this is
 * state of the whole process, so the class belongs to the SharedState collection, which does not
 * run in parallel.
 */
using System.Text.RegularExpressions;
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Desktop;
using Orvane.Zarkona.Gallery;

namespace Orvane.Game.Tests.Foundation;

[Collection(SharedState.Name)]
public sealed partial class RestartTests : IDisposable
{
    sealed class Survivor : SceneSingleton<Survivor>;

    readonly ShippedHeroes heroes = new();

    public RestartTests()
    {
        GameHost.Register(typeof(Page).Assembly);
        // Each load makes a new Survivor, so the instance from before a restart can be told from
        // the one after it.
        Scenes.Register("beginning", static () => Scenes.Keep(new GameObject("services").AddComponent<Survivor>().GameObject));
        RestartHelper.StartScene = "beginning";
    }

    public void Dispose()
    {
        RestartHelper.StartScene = "start";
        Scenes.Register("void", static () => { });
        Scenes.Load("void");
        // The roots are copied first, so that destroying them cannot disturb the walk over them.
        foreach (var root in Scenes.AllRoots().ToArray())
            root.DestroyNow();
        heroes.Dispose();
    }

    static void Restart(Action? andThen = null)
    {
        int before = RestartHelper.numTimesRestarted;
        // Both actions are joined into one delegate and run in the same posted call, the restart
        // first; a null andThen adds nothing.
        FrameLoop.Post(RestartHelper.Restart + andThen);
        FrameLoop.Run(FrameLoop.Step);
        // The sleep gives work outside the frame loop time to finish. After 200 rounds, at least a
        // second, the loop gives up and the assert below reports the scene that is active instead.
        for (int i = 0; i < 200 && Scenes.Active.Name != RestartHelper.StartScene; i++)
        {
            FrameLoop.Run(FrameLoop.Step);
            Thread.Sleep(5);
        }
        Assert.Equal((RestartHelper.StartScene, before + 1), (Scenes.Active.Name, RestartHelper.numTimesRestarted));
        FrameLoop.Run(0.1);
        using (Stage.Snapshot(90, 160)) { }
    }

    static void VisitTheGallery()
    {
        foreach (var scene in Scenes.Known.Where(static name => name.StartsWith("gallery")).ToArray())
        {
            Scenes.Load(scene);
            FrameLoop.Run(0.3);
            using (Stage.Snapshot(90, 160)) { }
        }
    }

    /// <summary>
    /// The first time fills what is kept on purpose: types, pictures, texts. After the second nothing may have grown but clocks,
    /// counters and shaders, of which only so many are kept.
    /// </summary>
    [Fact]
    public void Nothing_of_the_old_game_is_left()
    {
        VisitTheGallery();
        Restart();
        var first = new Leftovers();
        VisitTheGallery();
        Restart();
        var second = new Leftovers();
        Assert.Empty(second.Dead);
        Assert.Equal(first.Alive, second.Alive);
        // A place that changed is printed as "key: before, then after", so a failure names the
        // culprit.
        Assert.Empty(second.Places.Where(place => first.Places[place.Key] != place.Value && !ClockOrCounter().IsMatch(place.Key))
            .Select(place => $"{place.Key}: {first.Places[place.Key]}, then {place.Value}"));
    }

    /// <summary>
    /// Only the alternatives with ^ are tied to the start of the key. The others match anywhere in
    /// it, so a new one excuses each place whose key contains it.
    /// </summary>
    [GeneratedRegex("^Time|BeganAt|Version|lastBundleLoadAt|numTimesRestarted|Era|Copier.led|painters|shownIn|loadingFrame|loadsInFrame|TextShaders.vertical|"
        + "^Ornament")]
    private static partial Regex ClockOrCounter();

    [Fact]
    public void Static_places_are_as_they_were_at_the_start()
    {
        var old = Survivor.instance;
        // Game time stands still from here on, so the restart must also go through without it.
        Time.Scale = 0;
        CurrentPlayer.trophies = 5;
        LocalPlayer.uid = 7;
        OrvPlayerPrefs.Set("Group", 1, "key", 2);
        ClientConfig.config = new() { isLogCat = true };
        MetaManager.LoadingStart("old");
        Restart();
        Assert.NotSame(old, Survivor.instance);
        Assert.Equal((1, 0, null, false, false),
            (Time.Scale, CurrentPlayer.trophies, LocalPlayer.uid, ClientConfig.config.isLogCat, MetaManager.HasLock("old")));
        // The restart cleared the uid, so the same player is set again. The 0 then shows that the
        // unsaved value itself is gone, not that it was looked up for nobody.
        LocalPlayer.uid = 7;
        Assert.Equal(0, OrvPlayerPrefs.Get<int>("Group", 1, "key"));
        LocalPlayer.uid = null;
    }

    [Fact]
    public void A_key_will_do()
    {
        // Press and release are both reported before the one frame that runs, and the key must
        // still be noticed.
        RestartHelper.ListenTo(Key.F5);
        RawInput.Report(Key.F5, true);
        RawInput.Report(Key.F5, false);
        FrameLoop.Run(FrameLoop.Step);
        Assert.Equal(RestartHelper.RestartScene, Scenes.Active.Name);
    }

    [Fact]
    public void Whoever_asks_for_a_scene_in_the_same_breath_does_not_stop_it() => Restart(static () => Scenes.LoadAsync("empty"));

    sealed class Listener : Component
    {
        public int Calls;

        protected override void OnCreated()
        {
            // The handler that throws sits beside Hear, so the test also shows that a broken
            // listener does not stop the restart.
            RestartHelper.onRestart += Hear;
            RestartHelper.onRestart += () => throw new InvalidOperationException("broken");
        }

        void Hear() => Calls++;
    }

    [Fact]
    public void Listeners_of_objects_hear_of_one_restart_and_static_ones_of_all()
    {
        int calls = 0;
        var listener = new GameObject("listener").AddComponent<Listener>();
        RestartHelper.AtEveryRestart(() => calls++);
        Restart();
        Restart();
        // The listener's object goes with the first restart and misses the second, hence 1; the
        // static one hears both, hence 2.
        Assert.Equal((1, 2), (listener.Calls, calls));
    }
}
