using System.Diagnostics;

namespace Orvane.Engine;

/// <summary>One frame of the game, step by step. The window calls it 60 times a second; a test calls it as it likes.</summary>
public static class FrameLoop
{
    public const double Step = 1.0 / 60;

    /// <summary>Seconds that the game's own clock has missed, after which the machine must have slept.</summary>
    const double LeastSleep = 5;

    /// <summary>Before anything else: what pointers and keys did is known.</summary>
    public static event Action? Input;

    /// <summary>After all late updates: animations have moved things, now rectangles that changed find their places.</summary>
    public static event Action? Layout;

    /// <summary>The last moment to move something in this frame; layout is done.</summary>
    public static event Action? AboutToDraw;

    static readonly Queue<Action> posted = [];
    static (double Own, DateTimeOffset Device) left;

    /// <summary>Has something done on the game's own thread, at the start of the next frame. Any thread may ask.</summary>
    public static void Post(Action action)
    {
        lock (posted)
            posted.Enqueue(action);
    }

    /// <summary>When the present frame began, as a stopwatch tells it.</summary>
    internal static long BeganAt { get; private set; }

    /// <summary>Everything up to drawing.</summary>
    public static void Update(double seconds = Step)
    {
        BeganAt = Stopwatch.GetTimestamp();
        Time.Advance(seconds);
        RunPosted();
        Scenes.FinishLoads();
        RawInput.NextFrame();
        Raise(Input);
        LifeCycle.StartWaiting();
        LifeCycle.Update();
        TaskRunner.Step();
        Tween.Step();
        Animator.StepAll();
        LifeCycle.StartWaiting();
        LifeCycle.LateUpdate();
        Animator.ShowNew();
        Raise(Layout);
        Animator.FollowLayout();
        ScrollRect.FollowLayout();
        Raise(AboutToDraw);
        AudioMixer.Shared.Refresh((float)seconds);
    }

    /// <summary>After drawing: tasks that waited for it, and farewells.</summary>
    public static void End()
    {
        TaskRunner.StepFrameEnd();
        LifeCycle.EndFrame();
        if (Stage.HasWindow)
            EarlyCollector.EndFrame();
    }

    /// <summary>Lets time pass without drawing.</summary>
    public static void Run(double seconds)
    {
        for (double left = seconds; left > 1e-9; left -= Step)
        {
            Update();
            End();
        }
    }

    /// <summary>How long the game was in the background before it last returned: by its own clock or the device's, as one may have stood still.</summary>
    public static double SecondsAway { get; private set; }

    /// <summary>The game goes to the background, from where it may never come back, or returns.</summary>
    /// <param name="secondsMissed">Longer than anybody has noticed, as the machine was asleep.</param>
    public static void Pause(bool paused, double secondsMissed = 0)
    {
        if (paused)
            left = (Time.Real, Device.Clock.GetUtcNow());
        else
        {
            double own = Time.Real - left.Own;
            SecondsAway = Math.Max(secondsMissed, Math.Max(own, (Device.Clock.GetUtcNow() - left.Device).Duration().TotalSeconds));
            if (SecondsAway - own > LeastSleep)
                GameWindow.WakeUp();
        }
        Tell(paused, Component.Hook.Pause);
        if (paused)
            Preferences.Shared.Save();
    }

    /// <summary>The game is closing: what others have taken down already is no surprise.</summary>
    public static bool IsQuitting { get; internal set; }

    public static void Quit()
    {
        IsQuitting = true;
        Tell(true, Component.Hook.Quit);
        Preferences.Shared.Save();
    }

    static void RunPosted()
    {
        int count;
        lock (posted)
            count = posted.Count;
        for (; count > 0; count--)
        {
            Action action;
            lock (posted)
                action = posted.Dequeue();
            Raise(action);
        }
    }

    static void Tell(bool value, Action<Component, bool> hook)
    {
        var all = new List<Component>();
        foreach (var root in Scenes.AllRoots())
            root.GetComponentsInChildren(all);
        foreach (var component in all)
            LifeCycle.Call(component, c => hook(c, value));
    }

    static void Raise(Action? phase)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(phase))
        {
            try
            {
                listener();
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
    }
}
