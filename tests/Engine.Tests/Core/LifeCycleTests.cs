/*
 * Drives component hooks, frame tasks and delayed calls by hand and checks the order in which they
 * run. Spies write lines such as "a start" into one static list, FrameLoop.Run plays frames of a
 * chosen length, and the tests then compare the list. xUnit makes a new instance for a test, so
 * the constructor empties the list and makes a fresh root, and Dispose destroys that root with
 * what hangs below it. A test that cares only for later frames clears the list again after its
 * set-up.
 */
using System.Collections;

namespace Orvane.Engine.Tests;

public sealed class LifeCycleTests : IDisposable
{
    /// <summary>
    /// Static because the nested spies write to it without holding the test instance. xUnit runs
    /// the tests of one class one after another, so they can share it once the constructor has
    /// cleared it.
    /// </summary>
    static readonly List<string> calls = [];
    readonly GameObject root;

    public LifeCycleTests()
    {
        calls.Clear();
        root = new GameObject("root");
    }

    public void Dispose() => root.DestroyNow();

    /// <summary>
    /// Gives the created hook two levels, so the list shows that an override which calls its base
    /// logs "a base created" before "a created".
    /// </summary>
    abstract class Base : Component
    {
        protected override void OnCreated() => calls.Add($"{Name} base created");
    }

    sealed class Spy : Base
    {
        public Action? Updating;
        /// <summary>
        /// Runs after the hook's own line is written, so whatever the deed sets off appears later
        /// in the list than the hook that caused it.
        /// </summary>
        public Action<Spy, string>? InHook;

        protected override void OnCreated()
        {
            base.OnCreated();
            Note("created");
        }

        protected override void OnEnabled() => Note("enabled");
        protected override void OnStart() => Note("start");

        protected override void OnUpdate()
        {
            // Noted before Updating runs, so an update that throws still leaves its line.
            Note("update");
            Updating?.Invoke();
        }

        protected override void OnLateUpdate() => Note("late");
        protected override void OnDisabled() => Note("disabled");
        protected override void OnDestroyed() => Note("destroyed");

        void Note(string hook)
        {
            calls.Add($"{Name} {hook}");
            InHook?.Invoke(this, hook);
        }
    }

    /// <summary>
    /// Below an active parent the created and enabled hooks run inside this call. Below an inactive
    /// one nothing runs until the parent is switched on, so a caller can still set up the spy's
    /// fields.
    /// </summary>
    Spy Add(string name, Transform? parent = null) => new GameObject(name, parent ?? root.Transform).AddComponent<Spy>();

    [Fact]
    public void Hooks_come_in_order_and_all_are_created_before_one_is_enabled()
    {
        root.SetActive(false);
        var a = Add("a");
        Add("b", a.Transform);
        Assert.Empty(calls);

        root.SetActive(true);
        FrameLoop.Run(FrameLoop.Step);
        // Destroy only marks the tree: a does not equal null until FrameLoop.End carries it out.
        // In the expected list parents are disabled before children but destroyed after them.
        root.Destroy();
        Assert.False(a == null);
        FrameLoop.End();

        Assert.Equal(
        [
            "a base created", "a created", "b base created", "b created", "a enabled", "b enabled", "a start", "b start",
            "a update", "b update", "a late", "b late", "a disabled", "b disabled", "b destroyed", "a destroyed",
        ], calls);
    }

    [Fact]
    public void The_switch_of_a_component_only_stops_its_own_hooks()
    {
        var a = Add("a");
        FrameLoop.Run(FrameLoop.Step);
        calls.Clear();
        a.Enabled = false;
        FrameLoop.Run(FrameLoop.Step);
        a.Enabled = true;
        FrameLoop.Run(FrameLoop.Step);
        // The frame with the switch off leaves no line, and switching on again brings neither a
        // second "created" nor a second "start".
        Assert.Equal(["a disabled", "a enabled", "a update", "a late"], calls);
    }

    [Fact]
    public void An_error_in_a_hook_is_logged_and_the_frame_goes_on()
    {
        var errors = new List<string>();
        // Throws on purpose after noting the text. The frame has to survive a failing listener as
        // well as a failing hook, and the listener's own error must not come back as a second
        // entry.
        void Hear(string text, string stack, LogKind kind)
        {
            errors.Add(text);
            throw new InvalidOperationException("Nor does a listener stop it.");
        }
        Add("a").Updating = () => throw new InvalidOperationException("broken");
        Add("b");
        Log.Written += Hear;
        FrameLoop.Run(FrameLoop.Step);
        // Log.Written is reached through the type, so a listener left on it would go on throwing
        // in later tests.
        Log.Written -= Hear;
        Assert.Equal("InvalidOperationException: broken", Assert.Single(errors));
        Assert.Contains("b update", calls);
        Assert.Contains("a late", calls);
    }

    [Fact]
    public void What_is_destroyed_equals_none_everywhere()
    {
        var a = Add("a");
        var held = a.GameObject;
        Spy? none = null;
        held.Destroy();
        // Until the frame ends the object still counts as present. Afterwards the object and its
        // component both equal null, and the parent no longer lists the child.
        Assert.True(held != null);
        FrameLoop.End();
        Assert.True(held == null && a == null && a == none);
        Assert.Null(root.GetComponentInChildren<Spy>());
        Assert.Empty(root.Transform.Children);
    }

    [Fact]
    public void Somebody_made_in_an_update_starts_in_that_frame_and_updates_in_the_next()
    {
        var a = Add("a");
        a.Updating = () =>
        {
            // Cleared first, so just one newcomer is made although a updates again in the second
            // frame.
            a.Updating = null;
            Add("new");
        };
        FrameLoop.Run(FrameLoop.Step);
        // The last six lines leave out a's own creation, start and update. The newcomer misses the
        // update round that is under way but still gets its start and late update in the same
        // frame.
        Assert.Equal(["new base created", "new created", "new enabled", "new start", "a late", "new late"], calls[^6..]);
        calls.Clear();
        FrameLoop.Run(FrameLoop.Step);
        Assert.Equal(["a update", "new update", "a late", "new late"], calls);
    }

    /// <summary>
    /// These must match the words that Note is given. BeRude compares them as text, and a word that
    /// no hook writes would mean that the deed never runs.
    /// </summary>
    public static TheoryData<string> Hooks => ["created", "enabled", "start", "update", "late", "disabled", "destroyed"];

    /// <summary>Three brothers wake; in one hook the middle one does something rude. The others must not notice.</summary>
    void BeRude(string hook, Action<Spy> deed)
    {
        root.SetActive(false);
        Add("a");
        // Can be set after Add because root is off and b's created hook has not run yet.
        Add("b").InHook = (spy, now) =>
        {
            if (now != hook)
                return;
            // Taken away before the deed, since switching off and on can raise the same hook again
            // and would otherwise repeat the deed without end.
            spy.InHook = null;
            deed(spy);
        };
        Add("c");
        root.SetActive(true);
        // Two frames, hence "update" and "late" twice in the list below. The frame after
        // DestroyNow would show calls to components that are already gone.
        FrameLoop.Run(FrameLoop.Step * 2);
        root.DestroyNow();
        FrameLoop.Run(FrameLoop.Step);
        string[] whole = ["base created", "created", "enabled", "start", "update", "late", "update", "late", "disabled", "destroyed"];
        // Only the neighbours have to show the full sequence. What b goes through depends on the
        // deed, so of b just the single "destroyed" is required.
        foreach (var name in new[] { "a", "c" })
            Assert.Equal(whole.Select(h => $"{name} {h}"), calls.Where(c => c.StartsWith(name)));
        Assert.Single(calls, "b destroyed");
    }

    [Theory, MemberData(nameof(Hooks))]
    public void Whoever_is_destroyed_in_a_hook_goes_once_and_alone(string hook) => BeRude(hook, static b => b.GameObject.DestroyNow());

    /// <summary>
    /// Moving b to the end during its own hook turns a, b, c into a, c, b. A walk that simply
    /// stepped to the next index would then pass over c.
    /// </summary>
    [Theory, MemberData(nameof(Hooks))]
    public void Whoever_takes_another_place_in_a_hook_leaves_nobody_out(string hook) => BeRude(hook, static b => b.Transform.SetAsLastSibling());

    [Theory, MemberData(nameof(Hooks))]
    public void Whoever_switches_itself_off_and_on_in_a_hook_is_called_once_a_frame(string hook)
    {
        BeRude(hook, static b =>
        {
            b.Enabled = false;
            b.GameObject.SetActive(false);
            b.GameObject.SetActive(true);
            b.Enabled = true;
        });
        Assert.Single(calls, "b start");
        // Two frames allow two late updates at most. One is enough, because the frame in which b
        // switches itself off may cost it its turn.
        Assert.InRange(calls.Count(c => c == "b late"), 1, 2);
    }

    [Fact]
    public void A_task_runs_to_its_first_wait_at_once_and_an_inner_one_that_ends_at_once_costs_no_frame()
    {
        IEnumerator Outer()
        {
            calls.Add("one");
            yield return Empty();
            yield return Wait.Seconds(0);
            calls.Add("two");
            yield return null;
            calls.Add("three");
        }
        static IEnumerator Empty()
        {
            yield break;
        }
        var host = Add("host");
        // Drops the host's creation lines, so the list holds just what the task wrote inside
        // StartTask.
        calls.Clear();
        var task = host.StartTask(Outer());
        Assert.Equal(["one", "two"], calls);
        Assert.False(task.IsDone);
        FrameLoop.Run(FrameLoop.Step);
        // The host's own update and late lines stand in the list too and are passed over.
        Assert.Equal("three", calls.Last(c => !c.StartsWith("host")));
        Assert.True(task.IsDone);
    }

    [Fact]
    public void A_task_ends_with_its_objects_activity_and_frees_whoever_waits_for_it()
    {
        IEnumerator Endless()
        {
            try
            {
                while (true)
                    yield return null;
            }
            finally
            {
                // An iterator that is merely dropped never reaches its finally block. This line
                // therefore shows that the task disposes its iterator when it is ended from
                // outside.
                calls.Add("cleaned up");
            }
        }
        IEnumerator Waits(FrameTask other)
        {
            yield return other;
            calls.Add("free");
        }
        var host = Add("host");
        var waiter = Add("waiter");
        var endless = host.StartTask(Endless());
        waiter.StartTask(Waits(endless));
        // Switching off the component leaves its task running. Only the inactive object ends it,
        // and the clean-up has happened by the time SetActive returns.
        host.Enabled = false;
        FrameLoop.Run(FrameLoop.Step);
        Assert.False(endless.IsDone);
        host.GameObject.SetActive(false);
        Assert.Contains("cleaned up", calls);
        FrameLoop.Run(FrameLoop.Step);
        Assert.Contains("free", calls);
    }

    [Fact]
    public void Who_waits_for_a_task_goes_on_in_the_frame_in_which_it_ends()
    {
        IEnumerator Inner()
        {
            yield return null;
            yield return null;
            calls.Add($"ended in {Time.Frame}");
        }
        IEnumerator Outer(Component host)
        {
            yield return host.StartTask(Inner());
            calls.Add($"went on in {Time.Frame}");
        }
        var host = Add("host");
        host.StartTask(Outer(host));
        FrameLoop.Run(FrameLoop.Step * 3);
        // Inner runs to its first wait at once, to its second in frame one and to its end in frame
        // two. After three frames that is Time.Frame - 1, and the waiting task has to go on in the
        // same frame.
        Assert.Contains($"ended in {Time.Frame - 1}", calls);
        Assert.Contains($"went on in {Time.Frame - 1}", calls);
    }

    [Fact]
    public void A_condition_that_fails_ends_its_task_alone()
    {
        IEnumerator Steps(Func<bool> condition)
        {
            yield return Wait.Until(condition);
            calls.Add("went on");
        }
        var host = Add("host");
        int asked = 0;
        // Throws when asked for the second time. The other task waits for the count to be 2, so it
        // can go on only after this failure and only if the failure did not stop the round.
        var broken = host.StartTask(Steps(() => ++asked == 2 ? throw new InvalidOperationException("broken") : false));
        host.StartTask(Steps(() => asked == 2));
        FrameLoop.Run(FrameLoop.Step * 3);
        Assert.True(broken.IsDone);
        Assert.Single(calls, "went on");
    }

    [Fact]
    public void A_delayed_call_reaches_sleepers_but_not_the_dead()
    {
        var sleeper = Add("sleeper");
        var dead = Add("dead");
        sleeper.Delay(0.1, () => calls.Add("called"));
        dead.Delay(0.1, () => calls.Add("called"));
        sleeper.GameObject.SetActive(false);
        dead.GameObject.DestroyNow();
        FrameLoop.Run(0.2);
        Assert.Single(calls, "called");
    }

    [Fact]
    public void Waits_follow_their_own_clock()
    {
        IEnumerator Steps()
        {
            yield return Wait.Seconds(0.5);
            calls.Add("game");
        }
        IEnumerator Real()
        {
            yield return Wait.RealSeconds(0.5);
            calls.Add("real");
        }
        var host = Add("host");
        host.StartTask(Steps());
        host.StartTask(Real());
        Time.Scale = 0;
        // With a scale of 0 frames still pass, but game time stands still: 0.6 seconds complete
        // the real wait of 0.5 and not the other. Time.Scale is static, so setting it back to 1
        // also serves the tests that follow.
        FrameLoop.Run(0.6);
        Assert.DoesNotContain("game", calls);
        Assert.Contains("real", calls);
        Time.Scale = 1;
        FrameLoop.Run(0.6);
        Assert.Contains("game", calls);
    }
}
