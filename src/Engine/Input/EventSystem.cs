namespace Orvane.Engine;

/// <summary>Keeps the selected object and lets the input module on the same object work once a frame, before all updates.</summary>
public sealed class EventSystem : Component
{
    static readonly List<EventSystem> all = [];

    readonly PointerEventData plain = new(-100, PointerButton.Left);
    PointerInputModule? module;
    GameObject? selected;

    static EventSystem() => FrameLoop.Input += static () =>
    {
        if (Current is { } current && current.IsActiveAndEnabled)
            current.Process();
    };

    /// <summary>Of those that are on, the one that was enabled last.</summary>
    public static EventSystem? Current => all.Count > 0 ? all[^1] : null;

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

    protected override void OnEnabled() => all.Add(this);

    protected override void OnDisabled() => all.Remove(this);

    void Process()
    {
        if (module == null || !module.IsActiveAndEnabled)
            module = GetComponent<PointerInputModule>();
        module?.Process();
    }
}
