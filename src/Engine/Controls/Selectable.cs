namespace Orvane.Engine;

public enum SelectionState
{
    Normal = 0,
    Highlighted = 1,
    Pressed = 2,
    Disabled = 3,
}

/// <summary>How a control looks in each state; one value a state.</summary>
public readonly record struct StateLook<T>(T Normal, T Highlighted, T Pressed, T Disabled)
{
    public T Of(SelectionState state) => state switch
    {
        SelectionState.Highlighted => Highlighted,
        SelectionState.Pressed => Pressed,
        SelectionState.Disabled => Disabled,
        _ => Normal,
    };
}

/// <summary>
/// Anything that can be pressed. It follows the pointer through its states and shows them by colour,
/// by picture, by an animator on the same object (triggers named like the states), or all of these.
/// </summary>
public class Selectable : Component, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler, ISelectHandler, IDeselectHandler
{
    bool interactable = true;
    [NotCopied] bool isInside, isPressed;
    SelectionState? shown;

    public bool Interactable
    {
        get => interactable;
        set
        {
            interactable = value;
            Refresh();
        }
    }

    /// <summary>What changes colour and picture.</summary>
    public Image? TargetGraphic { get; set; }

    public StateLook<Color>? Colors { get; set; }

    public StateLook<Sprite?>? Sprites { get; set; }

    public SelectionState State =>
        !IsInteractable() ? SelectionState.Disabled
        : isPressed && isInside ? SelectionState.Pressed
        : isInside || isPressed ? SelectionState.Highlighted
        : SelectionState.Normal;

    /// <summary>Off only through a group that pointers no longer hit. That is fading away, and its controls keep their colour meanwhile.</summary>
    public bool IsLeaving => interactable && FindBlockingGroup() is { BlocksRaycasts: false };

    /// <summary>Also while it is switched off.</summary>
    protected bool IsPointerInside => isInside;

    /// <summary>Its own switch and those of all groups around it.</summary>
    public bool IsInteractable() => interactable && FindBlockingGroup() is null;

    public virtual void OnPointerDown(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left)
            return;
        // It may have come back under a pointer that rests, and heard of no entry.
        isPressed = isInside = true;
        if (IsInteractable() && EventSystem.Current is { } system)
            system.Selected = GameObject;
        Refresh();
    }

    public virtual void OnPointerUp(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left)
            return;
        isPressed = false;
        Refresh();
    }

    public virtual void OnPointerEnter(PointerEventData eventData)
    {
        isInside = true;
        Refresh();
    }

    public virtual void OnPointerExit(PointerEventData eventData)
    {
        isInside = false;
        Refresh();
    }

    public virtual void OnSelect(PointerEventData eventData) { }

    public virtual void OnDeselect(PointerEventData eventData) { }

    /// <summary>Shows a state; called only when it has changed.</summary>
    protected virtual void OnStateChanged(SelectionState state, bool instant)
    {
        if (TargetGraphic is { } graphic && graphic != null)
        {
            if (Colors is { } colors)
                graphic.Color = colors.Of(state);
            if (Sprites is { } sprites)
                graphic.Sprite = sprites.Of(state) ?? sprites.Normal;
        }
        if (GetComponent<Animator>() is { } animator)
            animator.SetTrigger(state switch
            {
                SelectionState.Highlighted => "Highlighted",
                SelectionState.Pressed => "Pressed",
                SelectionState.Disabled => "Disabled",
                _ => "Normal",
            });
    }

    protected override void OnEnabled()
    {
        shown = null;
        Refresh(instant: true);
    }

    protected override void OnDisabled() => isInside = isPressed = false;

    // A group above may have been switched without telling anybody.
    protected override void OnLateUpdate() => Refresh();

    CanvasGroup? FindBlockingGroup()
    {
        for (Transform? at = Transform; at is not null; at = at.Parent)
            if (at.GameObject.GetComponent<CanvasGroup>() is { Enabled: true } group)
            {
                if (!group.Interactable)
                    return group;
                if (group.IgnoreParentGroups)
                    break;
            }
        return null;
    }

    void Refresh(bool instant = false)
    {
        var state = State;
        if (state == SelectionState.Disabled && IsLeaving)
            state = SelectionState.Normal;
        if (state == shown || !isRunning)
            return;
        shown = state;
        OnStateChanged(state, instant);
    }
}
