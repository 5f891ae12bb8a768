using Orvane.Engine;

namespace Orvane.UI;

public enum ButtonState
{
    Normal = 0,
    Disabled = 1,

    /// <summary>Looks switched off, but answers a press, for example by saying why.</summary>
    DisabledAndInteractable = 2,
}

public enum IClickableSelectionState { Normal = 0, Highlighted = 1, Pressed = 2, Disabled = 3 }

/// <summary>What buttons and toggles have in common for those who only listen or switch them.</summary>
public interface IClickable
{
    Signal OnClickEvent();
    Signal OnPressEvent();
    Signal OnReleaseEvent();
    bool IsDisabled();
    IClickableSelectionState GetSelectionState();
    void SetEnabled(bool isEnabled);
}
