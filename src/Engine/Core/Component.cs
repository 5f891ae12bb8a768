using System.Collections;

namespace Orvane.Engine;

/// <summary>
/// One behaviour of a <see cref="GameObject"/>. The engine calls its hooks in this order: created, enabled, start,
/// then each frame update and, after all updates, late update; disabled and destroyed at the end.
/// An override calls its base first. An error in a hook is logged and the frame goes on.
/// </summary>
public abstract class Component : EngineObject
{
    internal readonly HookSet hooks;
    internal List<RunningTask>? tasks;
    internal bool isCreated, isRunning, isStarted;

    /// <summary>Its rectangle changed while the object was inactive.</summary>
    internal bool hasMissedRect;

    /// <summary>Where the life cycle's lists have it; -1 when they don't.</summary>
    internal int place = -1;

    bool enabled = true;

    protected Component() => hooks = HookSet.Of(GetType());

    public GameObject GameObject { get; internal set; } = null!;

    public Transform Transform => GameObject.Transform;

    public string Name => GameObject.Name;

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            if (isCreated)
                LifeCycle.Refresh(this);
        }
    }

    /// <summary>Enabled, on an object that is active with all its parents.</summary>
    public bool IsActiveAndEnabled => enabled && !IsDestroyed && GameObject is { } owner && owner.IsActive;

    /// <summary>Once, when the object is first active, before anything else of this component runs.</summary>
    protected virtual void OnCreated() { }

    protected virtual void OnEnabled() { }

    /// <summary>Once, before the first update, when everything made in that frame exists.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnUpdate() { }

    /// <summary>After all updates and tasks of the frame, before layout and drawing.</summary>
    protected virtual void OnLateUpdate() { }

    protected virtual void OnDisabled() { }

    protected virtual void OnDestroyed() { }

    /// <summary>In place of <see cref="OnDestroyed"/> when the object was never active: for what others handed to it meanwhile.</summary>
    protected virtual void OnDestroyedAsleep() { }

    /// <summary>An animation has written fields of this component.</summary>
    protected virtual void OnAnimated() { }

    protected virtual void OnParentChanged() { }

    protected virtual void OnChildrenChanged() { }

    /// <summary>The object's own rectangle has another size or pivot. An inactive object hears of it when it is active again.</summary>
    protected virtual void OnRectChanged() { }

    protected virtual void OnApplicationPause(bool paused) { }

    protected virtual void OnApplicationQuit() { }

    public T? GetComponent<T>() where T : class => GameObject.GetComponent<T>();

    /// <summary>Runs a task up to its first wait at once, then on each frame until it ends or the object is no longer active.</summary>
    public FrameTask StartTask(IEnumerator steps) => TaskRunner.Start(this, steps);

    public void StopTasks() => TaskRunner.StopAll(this);

    /// <summary>Calls back after some game time, also while the object is inactive, unless this component is gone by then or the call is stopped.</summary>
    public FrameTask Delay(double seconds, Action action) => Tween.Call(seconds, action, this);

    public sealed override void Destroy() => LifeCycle.QueueDestroy(this);

    /// <summary>Takes this component away now, without waiting for the frame's end.</summary>
    public void DestroyNow() => LifeCycle.Destroy(this);

    /// <summary>The object is no longer active, whether this component was enabled or not.</summary>
    internal virtual void OnObjectOff() { }

    internal void MarkDestroyed() => IsDestroyed = true;

    /// <summary>A copy that shares everything; <see cref="ObjectCopier"/> leads its references to the copied tree.</summary>
    internal Component ShallowCopy()
    {
        var clone = (Component)MemberwiseClone();
        clone.isCreated = clone.isRunning = clone.isStarted = clone.hasMissedRect = false;
        clone.place = -1;
        clone.isLeaving = clone.IsDestroyed = false;
        clone.tasks = null;
        clone.copy = null;
        return clone;
    }

    /// <summary>The hooks as values, for those in the engine who call them.</summary>
    internal static class Hook
    {
        public static readonly Action<Component> Created = static c => c.OnCreated();
        public static readonly Action<Component> Enabled = static c => c.OnEnabled();
        public static readonly Action<Component> Start = static c => c.OnStart();
        public static readonly Action<Component> Update = static c => c.OnUpdate();
        public static readonly Action<Component> LateUpdate = static c => c.OnLateUpdate();
        public static readonly Action<Component> Disabled = static c => c.OnDisabled();
        public static readonly Action<Component> ObjectOff = static c => c.OnObjectOff();
        public static readonly Action<Component> Destroyed = static c => c.OnDestroyed();
        public static readonly Action<Component> DestroyedAsleep = static c => c.OnDestroyedAsleep();
        public static readonly Action<Component> Animated = static c => c.OnAnimated();
        public static readonly Action<Component> ParentChanged = static c => c.OnParentChanged();
        public static readonly Action<Component> ChildrenChanged = static c => c.OnChildrenChanged();
        public static readonly Action<Component> RectChanged = static c => c.OnRectChanged();
        public static readonly Action<Component, bool> Pause = static (c, paused) => c.OnApplicationPause(paused);
        public static readonly Action<Component, bool> Quit = static (c, _) => c.OnApplicationQuit();
    }
}
