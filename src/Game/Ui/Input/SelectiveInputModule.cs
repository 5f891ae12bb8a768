using Orvane.Engine;
using Orvane.UI;

namespace Orvane.EventSystems;

/// <summary>
/// The game's pointer input. While a tutorial has it in selective mode, pointers reach only objects with a
/// <see cref="SelectiveInputTarget"/>, whatever lies in front of them.
/// </summary>
public sealed class SelectiveInputModule : PointerInputModule
{
    /// <summary>Off, there is no input at all.</summary>
    public bool active = true;

    public bool isSelectiveMode;

    /// <summary>Whether drags and the wheel get through in selective mode.</summary>
    public bool isProcessDrag;

    /// <summary>A tutorial holds the input.</summary>
    public static bool IsRestricted => EventSystem.Current?.GetComponent<SelectiveInputModule>() is { isSelectiveMode: true };

    protected override bool DeliversDrags => !isSelectiveMode || isProcessDrag;

    public override void Process()
    {
        if (!active)
            return;
        // Or the enter key would press the button that was pressed last, whatever has come over it since.
        if (EventSystem.Current is { Selected: { } selected } system
            && (isSelectiveMode ? !IsTarget(selected) : RawInput.WentDown(Key.Enter) && Keyboard.TypingArea == null && !IsInReach(selected)))
            system.Selected = null;
        base.Process();
    }

    /// <summary>Whether a tap on its middle would press it. A key may do no more than that.</summary>
    internal bool IsInReach(GameObject control)
    {
        List<RaycastHit> hits = [];
        Stage.Raycast(Stage.WorldToScreen(control.Rect.WorldRect.Center), hits);
        return PointerEvents.FindHandler<IPointerClickHandler>(ChooseHit(hits).Object) == control;
    }

    protected override RaycastHit ChooseHit(List<RaycastHit> candidates) =>
        isSelectiveMode ? candidates.Find(static hit => IsTarget(hit.Object)) : base.ChooseHit(candidates);

    static bool IsTarget(GameObject? candidate) => candidate?.GetComponent<SelectiveInputTarget>() is { Enabled: true };
}
