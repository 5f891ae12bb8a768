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
        // Or the enter key would press the button that was pressed last.
        if (isSelectiveMode && EventSystem.Current is { Selected: { } selected } system && !IsTarget(selected))
            system.Selected = null;
        base.Process();
    }

    protected override RaycastHit ChooseHit(List<RaycastHit> candidates) =>
        isSelectiveMode ? candidates.Find(static hit => IsTarget(hit.Object)) : base.ChooseHit(candidates);

    static bool IsTarget(GameObject? candidate) => candidate?.GetComponent<SelectiveInputTarget>() is { Enabled: true };
}
