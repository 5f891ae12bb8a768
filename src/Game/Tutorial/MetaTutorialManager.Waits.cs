using System.Collections;
using System.Numerics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orientation = Orvane.Mordrel.TutorialPointer.PointOrientation;

namespace Orvane.Zarkona;

/// <summary>How a lesson has the player press one control: the hand taps at it, and while the input is held all else is dimmed.</summary>
public sealed partial class MetaTutorialManager
{
    /// <param name="delayArrow">Seconds until the hand comes; none for no hand.</param>
    /// <param name="speechBubble">Stays up until the wait is over.</param>
    /// <param name="doneCallback">Hears whether one of them was pressed.</param>
    public IEnumerator WaitToClickMultiple(Component[] objsToClick, float? delayArrow = null, Vector2 arrowOffset = default, IFloatMessage? speechBubble = null,
        Transform? parent = null, Orientation orient = default, Func<bool>? isInterrupt = null, Action<bool>? doneCallback = null)
    {
        bool isClicked = false, wasInterruptable = speechBubble?.GetIsInterruptable() ?? true;
        speechBubble?.SetIsInterruptable(false);
        OrvDebug.Log("[MetaTutorialManager] Setting Input Target");
        List<(SelectiveInputTarget Target, IHoldable? Holdable, float HoldTime)> borrowed = [];
        foreach (var control in objsToClick)
        {
            var (target, holdable) = (control.GameObject.AddComponent<SelectiveInputTarget>(), control.GetComponent<IHoldable>());
            borrowed.Add((target, holdable, holdable?.GetHoldTime() ?? 0));
            target.SetOnClick(() => isClicked = true);
            holdable?.SetHoldTime(-1);
        }
        if (delayArrow is { } delay && objsToClick is [.., var last])
        {
            if (objsToClick.Length > 1 && delay >= 0)
                OrvDebug.LogWarning("[MetaTutorialManager] WaitToClickMultiple will only point to last object");
            // What was made in this frame has no place yet.
            yield return null;
            if (last != null)
                PointAt(last.Transform, arrowOffset, delay, parent, orient);
        }
        while (!isClicked && isInterrupt?.Invoke() != true)
            yield return null;

        OrvDebug.Log("[MetaTutorialManager] Destroying Input Target");
        foreach (var (target, holdable, holdTime) in borrowed.Where(static loan => loan.Target != null))
        {
            target.DestroyNow();
            holdable?.SetHoldTime(holdTime);
        }
        inlineTutorialManager.StopTapping();
        inlineTutorialManager.spotlight.ShineOn(null);
        speechBubble?.Hide();
        speechBubble?.SetIsInterruptable(wasInterruptable);
        doneCallback?.Invoke(isClicked);
    }

    public IEnumerator WaitForClick(Component objectToClick, float delayArrow = 0, Vector2 arrowOffset = default, IFloatMessage? speechBubble = null,
        Transform? parent = null, Orientation orient = default, Func<bool>? isInterrupt = null, Action<bool>? doneCallback = null) =>
        WaitToClickMultiple([objectToClick], delayArrow, arrowOffset, speechBubble, parent, orient, isInterrupt, doneCallback);

    /// <summary>For a control that may be made anew while the player looks at it. Without one the wait is over.</summary>
    public IEnumerator WaitForClickAutoRefresh(Func<Component?> objToClickFunc, float delayArrow = 0, Vector2 arrowOffset = default,
        IFloatMessage? speechBubble = null, Transform? parent = null, Orientation orient = default, Func<bool>? isInterrupt = null,
        Action<bool>? doneCallback = null)
    {
        bool isClicked = false, isInterrupted = false;
        while (!isClicked && !isInterrupted && objToClickFunc() is { IsDestroyed: false } control)
        {
            yield return WaitForClick(control, delayArrow, arrowOffset, speechBubble, parent, orient,
                () => (isInterrupted = isInterrupt?.Invoke() == true) || control == null || objToClickFunc() != control, clicked => isClicked = clicked);
        }
        doneCallback?.Invoke(isClicked);
    }

    void PointAt(Transform control, Vector2 offset, float delay, Transform? parent, Orientation orient)
    {
        // The finger stops short of the middle, so that the control's words can be read.
        if (offset == default && control is RectTransform { WorldRect: var place })
            offset.Y = place.Height * (orient is Orientation.BotLeft or Orientation.BotRight || orient == default && place.Center.Y < 0 ? 0.3f : -0.3f);
        inlineTutorialManager.TapPos(control, offset, delay, parent, orient);
        if (inputModule.isSelectiveMode)
            inlineTutorialManager.spotlight.ShineOn(control as RectTransform);
    }
}
