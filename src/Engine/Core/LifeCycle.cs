namespace Orvane.Engine;

/// <summary>
/// Calls the components' hooks in their order and keeps the lists of those who want a call each frame.
/// Everybody below a newly active object is created before the first of them is enabled. Hooks may do anything:
/// switch, move and destroy whatever they like, themselves included.
/// </summary>
static class LifeCycle
{
    /// <summary>
    /// Those before their first frame, and those who want a call each frame. Whoever leaves makes a gap, so that the lists can be walked meanwhile.
    /// </summary>
    static readonly List<Component?> waiting = [], running = [];
    static readonly List<EngineObject> doomed = [];

    /// <summary>Whom the switches in progress concern, an inner one after those around it.</summary>
    static readonly List<Component> concerned = [];
    static bool hasGaps;

    /// <summary>Brings the object and all below it in line with the active switches above them.</summary>
    public static void Activated(GameObject top)
    {
        int first = concerned.Count;
        if (!Mark(top))
            return;
        Tell(first);
        if (top.Transform.Parent is { } above)
            LayoutPass.Mark(above.GameObject);
    }

    /// <summary>The same for several at once, so that all of them are created before one is enabled.</summary>
    public static void Activated(IReadOnlyList<GameObject> tops)
    {
        int first = concerned.Count;
        for (int i = 0; i < tops.Count; i++)
            Mark(tops[i]);
        Tell(first);
    }

    /// <summary>Sets the state of a whole tree before any hook can look at it; false when it is right already.</summary>
    static bool Mark(GameObject top)
    {
        bool isParentActive = top.Transform.Parent is { } parent ? parent.GameObject.IsActive : top.scene is { IsLive: true };
        bool isActive = isParentActive && top.ActiveSelf && !top.isLeaving;
        if (isActive == top.IsActive)
            return false;
        Set(top, isActive);
        return true;

        static void Set(GameObject at, bool isActive)
        {
            at.IsActive = isActive;
            at.life += isActive ? 0 : 1;
            concerned.AddRange(at.components);
            foreach (var child in at.Transform.children)
                if (child.GameObject is { ActiveSelf: true, isLeaving: false } below && below.IsActive != isActive)
                    Set(below, isActive);
        }
    }

    static void Tell(int first)
    {
        int end = concerned.Count;
        for (int i = first; i < end; i++)
            Create(concerned[i]);
        for (int i = first; i < end; i++)
            Refresh(concerned[i]);
        concerned.RemoveRange(first, concerned.Count - first);
    }

    static void Create(Component component)
    {
        if (component.isCreated || component.isLeaving || !component.GameObject.IsActive)
            return;
        component.isCreated = true;
        Call(component, Component.Hook.Created);
    }

    /// <summary>Brings a component in line with its own switch and its object's state.</summary>
    public static void Refresh(Component component)
    {
        Create(component);
        if (component is { hasMissedRect: true, isLeaving: false, GameObject.IsActive: true })
        {
            component.hasMissedRect = false;
            Call(component, Component.Hook.RectChanged);
        }
        if (!component.IsActiveAndEnabled || component.isLeaving)
        {
            if (!component.GameObject.IsActive)
                TaskRunner.StopAll(component);
            Disable(component);
            if (component.isCreated && !component.GameObject.IsActive)
                Call(component, Component.Hook.ObjectOff);
            return;
        }
        if (component.isRunning)
            return;
        component.isRunning = true;
        Call(component, Component.Hook.Enabled);
        if (component.isRunning)
            Register(component);
    }

    static void Disable(Component component)
    {
        if (!component.isRunning)
            return;
        component.isRunning = false;
        Unregister(component);
        Call(component, Component.Hook.Disabled);
    }

    static void Register(Component component)
    {
        if (component.place >= 0 || component.isStarted && !component.hooks.EachFrame)
            return;
        var list = component.isStarted ? running : waiting;
        component.place = list.Count;
        list.Add(component);
    }

    static void Unregister(Component component)
    {
        if (component.place < 0)
            return;
        (component.isStarted ? running : waiting)[component.place] = null;
        component.place = -1;
        hasGaps = true;
    }

    /// <summary>First frames of everybody enabled since the last call, also of those enabled by these very hooks.</summary>
    public static void StartWaiting()
    {
        for (int i = 0; i < waiting.Count; i++)
            if (waiting[i] is { } component)
                Start(component);
        waiting.Clear();
    }

    static void Start(Component component)
    {
        Unregister(component);
        component.isStarted = true;
        Call(component, Component.Hook.Start);
        if (component.isRunning)
            Register(component);
    }

    public static void Update()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
            if (running[i] is { hooks.Update: true } component)
                Call(component, Component.Hook.Update);
    }

    public static void LateUpdate()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
            if (running[i] is { hooks.LateUpdate: true } component)
                Call(component, Component.Hook.LateUpdate);
    }

    public static void QueueDestroy(EngineObject target)
    {
        if (!target.isLeaving)
            doomed.Add(target);
    }

    public static void EndFrame()
    {
        for (int i = 0; i < doomed.Count; i++)
            if (doomed[i] is GameObject gameObject)
                Destroy(gameObject);
            else
                Destroy((Component)doomed[i]);
        doomed.Clear();
        if (hasGaps)
            CloseGaps();
        hasGaps = false;
    }

    static void CloseGaps()
    {
        int count = 0;
        for (int i = 0; i < running.Count; i++)
            if (running[i] is { } component)
            {
                component.place = count;
                running[count++] = component;
            }
        running.RemoveRange(count, running.Count - count);
    }

    public static void Destroy(GameObject target)
    {
        if (target.isLeaving)
            return;
        target.isLeaving = true;
        Activated(target);
        // Hooks may save children by hanging them elsewhere, or hang others here.
        while (Next(target.Transform.Children) is { } child)
            Destroy(child);
        // The transform, always the first, serves the others to the end.
        while (target.components is [_, var component, ..])
            Destroy(component);
        Destroy(target.components[0]);
        target.MarkDestroyed();
        target.Transform.Detach();

        static GameObject? Next(IReadOnlyList<Transform> children)
        {
            for (int i = 0; i < children.Count; i++)
                if (!children[i].GameObject.isLeaving)
                    return children[i].GameObject;
            return null;
        }
    }

    public static void Destroy(Component target)
    {
        if (target.isLeaving)
            return;
        target.isLeaving = true;
        target.GameObject.components.Remove(target);
        TaskRunner.StopAll(target);
        Disable(target);
        Call(target, target.isCreated ? Component.Hook.Destroyed : Component.Hook.DestroyedAsleep);
        target.MarkDestroyed();
    }

    public static void Call(Component component, Action<Component> hook)
    {
        try
        {
            hook(component);
        }
        catch (Exception error)
        {
            Log.Exception(error, component);
        }
    }
}
