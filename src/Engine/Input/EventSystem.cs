namespace Orvane.Engine;

/// <summary>Keeps the selected object and lets the input module on the same object work once a frame, before all updates.</summary>
public sealed class EventSystem : Component
{
    readonly PointerEventData plain = new(-100, PointerButton.Left);
    PointerInputModule? module;
    GameObject? selected;

    static EventSystem() => FrameLoop.Input += static () =>
    {
        if (Current is { } current && current.IsActiveAndEnabled)
            current.Process();
    };

    /// <summary>The one that was enabled last.</summary>
    public static EventSystem? Current { get; private set; }

    /// <summary>Pixels that a press may wander before it is a drag.</summary>
    public float DragThreshold { get; set; } = 10;

    /// <summary>Whether arrow and enter keys reach the selected object.</summary>
    public bool SendsNavigation { get; set; } = true;

    public GameObject? Selected
    {
        get => selected == null ? null : selected;
        set
        {
            if (selected == value)
                return;
            var old = selected;
            selected = value;
            PointerEvents.Send(old, plain, PointerEvents.Deselect);
            PointerEvents.Send(value, plain, PointerEvents.Select);
        }
    }

    /// <summary>An event without a pointer, for keys.</summary>
    internal PointerEventData Plain
    {
        get
        {
            plain.IsUsed = false;
            return plain;
        }
    }

    protected override void OnEnabled() => Current = this;

    protected override void OnDisabled()
    {
        if (Current == this)
            Current = null;
    }

    void Process()
    {
        if (module == null || !module.IsActiveAndEnabled)
            module = GetComponent<PointerInputModule>();
        module?.Process();
    }
}
