namespace Orvane.Engine;

/// <summary>
/// Calls the components' hooks in their order and keeps the lists of those who want a call each frame.
/// Everybody below a newly active object is created before the first of them is enabled.
/// </summary>
static class LifeCycle
{
    static readonly List<Component> waiting = [];
    static readonly List<Component?> updates = [];
    static readonly List<Component?> lateUpdates = [];
    static readonly List<EngineObject> doomed = [];
    static bool hasGaps;

    /// <summary>Brings the object and all below it in line with the active switches above them.</summary>
    public static void Activated(GameObject top)
    {
        bool parentActive = top.Transform.Parent is { } parent ? parent.GameObject.IsActive : top.scene is { IsLive: true };
        bool active = parentActive && top.ActiveSelf && !top.IsDestroyed;
        if (active == top.IsActive)
            return;
        if (active)
        {
            MarkActive(top);
            Create(top);
            Enable(top);
        }
        else
        {
            Deactivate(top);
        }
        if (top.Transform.Parent is { } above)
            LayoutPass.Mark(above.GameObject);
    }

    static void MarkActive(GameObject at)
    {
        at.IsActive = true;
        foreach (var child in at.Transform.Children)
            if (child.GameObject.ActiveSelf)
                MarkActive(child.GameObject);
    }

    // Hooks may add components and children, or switch things off again: go by index and look anew each time.
    static void Create(GameObject at)
    {
        for (int i = 0; i < at.components.Count && at.IsActive; i++)
            Create(at.components[i]);
        var children = at.Transform.Children;
        for (int i = 0; i < children.Count && at.IsActive; i++)
            if (children[i].GameObject.IsActive)
                Create(children[i].GameObject);
    }

    static void Enable(GameObject at)
    {
        for (int i = 0; i < at.components.Count && at.IsActive; i++)
            Refresh(at.components[i]);
        var children = at.Transform.Children;
        for (int i = 0; i < children.Count && at.IsActive; i++)
            if (children[i].GameObject.IsActive)
                Enable(children[i].GameObject);
    }

    static void Deactivate(GameObject at)
    {
        at.IsActive = false;
        for (int i = 0; i < at.components.Count; i++)
        {
            TaskRunner.StopAll(at.components[i]);
            Disable(at.components[i]);
        }
        var children = at.Transform.Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i].GameObject.IsActive)
                Deactivate(children[i].GameObject);
    }

    static void Create(Component component)
    {
        if (component.isCreated || component.IsDestroyed)
            return;
        component.isCreated = true;
        Call(component, Component.Hook.Created);
    }

    /// <summary>Enables or disables a component on an active object, whichever its switch says.</summary>
    public static void Refresh(Component component)
    {
        Create(component);
        if (!component.IsActiveAndEnabled)
        {
            Disable(component);
            return;
        }
        if (component.isRunning)
            return;
        component.isRunning = true;
        Call(component, Component.Hook.Enabled);
        if (!component.isRunning)
            return;
        if (component.isStarted)
            Register(component);
        else
            waiting.Add(component);
    }

    static void Disable(Component component)
    {
        if (!component.isRunning)
            return;
        component.isRunning = false;
        if (component.isStarted)
            Unregister(component);
        else
            waiting.Remove(component);
        Call(component, Component.Hook.Disabled);
    }

    static void Register(Component component)
    {
        if (component.hooks.Update)
            updates.Add(component);
        if (component.hooks.LateUpdate)
            lateUpdates.Add(component);
    }

    static void Unregister(Component component)
    {
        if (component.hooks.Update)
            updates[updates.IndexOf(component)] = null;
        if (component.hooks.LateUpdate)
            lateUpdates[lateUpdates.IndexOf(component)] = null;
        hasGaps = true;
    }

    /// <summary>First frames of everybody enabled since the last call, also of those enabled by these very hooks.</summary>
    public static void StartWaiting()
    {
        for (int i = 0; i < waiting.Count; i++)
        {
            var component = waiting[i];
            component.isStarted = true;
            Call(component, Component.Hook.Start);
            if (component.isRunning)
                Register(component);
        }
        waiting.Clear();
    }

    public static void Update()
    {
        int count = updates.Count;
        for (int i = 0; i < count; i++)
            if (updates[i] is { } component)
                Call(component, Component.Hook.Update);
    }

    public static void LateUpdate()
    {
        int count = lateUpdates.Count;
        for (int i = 0; i < count; i++)
            if (lateUpdates[i] is { } component)
                Call(component, Component.Hook.LateUpdate);
    }

    public static void UpdateNow(Component component)
    {
        if (!component.isRunning)
            return;
        if (!component.isStarted)
        {
            component.isStarted = true;
            waiting.Remove(component);
            Call(component, Component.Hook.Start);
            if (component.isRunning)
                Register(component);
        }
        Call(component, Component.Hook.Update);
        Call(component, Component.Hook.LateUpdate);
    }

    public static void QueueDestroy(EngineObject target)
    {
        if (!target.IsDestroyed && !doomed.Contains(target))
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
        if (!hasGaps)
            return;
        updates.RemoveAll(static c => c is null);
        lateUpdates.RemoveAll(static c => c is null);
        hasGaps = false;
    }

    public static void Destroy(GameObject target)
    {
        if (target.IsDestroyed)
            return;
        if (target.IsActive)
            Deactivate(target);
        Bury(target);
        target.Transform.Detach();
    }

    static void Bury(GameObject target)
    {
        foreach (var child in target.Transform.Children)
            Bury(child.GameObject);
        foreach (var component in target.components)
            Bury(component);
        target.MarkDestroyed();
    }

    public static void Destroy(Component target)
    {
        if (target.IsDestroyed)
            return;
        TaskRunner.StopAll(target);
        Disable(target);
        Bury(target);
        target.GameObject.components.Remove(target);
    }

    static void Bury(Component target)
    {
        if (target.IsDestroyed)
            return;
        if (target.isCreated)
            Call(target, Component.Hook.Destroyed);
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
            Log.Exception(error);
        }
    }
}
