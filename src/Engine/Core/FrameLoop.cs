namespace Orvane.Engine;

/// <summary>One frame of the game, step by step. The window calls it 60 times a second; a test calls it as it likes.</summary>
public static class FrameLoop
{
    public const double Step = 1.0 / 60;

    /// <summary>Before anything else: pointer and keys.</summary>
    public static event Action? Input;

    /// <summary>After all late updates: animations have moved things, now rectangles that changed find their places.</summary>
    public static event Action? Layout;

    /// <summary>The last moment to move something in this frame; layout is done.</summary>
    public static event Action? AboutToDraw;

    static readonly Queue<Action> posted = [];

    /// <summary>Has something done on the game's own thread, at the start of the next frame. Any thread may ask.</summary>
    public static void Post(Action action)
    {
        lock (posted)
            posted.Enqueue(action);
    }

    /// <summary>Everything up to drawing.</summary>
    public static void Update(double seconds = Step)
    {
        Time.Advance(seconds);
        RunPosted();
        Raise(Input);
        LifeCycle.StartWaiting();
        LifeCycle.Update();
        TaskRunner.Step();
        Tween.Step();
        Animator.StepAll();
        LifeCycle.StartWaiting();
        LifeCycle.LateUpdate();
        Raise(Layout);
        Raise(AboutToDraw);
        AudioMixer.Shared.Refresh((float)seconds);
    }

    /// <summary>After drawing: tasks that waited for it, and farewells.</summary>
    public static void End()
    {
        TaskRunner.StepFrameEnd();
        LifeCycle.EndFrame();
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

    public static void Pause(bool paused) => Tell(paused, Component.Hook.Pause);

    public static void Quit()
    {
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
        foreach (var scene in Scenes.Loaded)
            foreach (var root in scene.Roots)
                root.GetComponentsInChildren(all);
        foreach (var component in all)
            LifeCycle.Call(component, c => hook(c, value));
    }

    static void Raise(Action? phase)
    {
        if (phase == null)
            return;
        try
        {
            phase();
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}
