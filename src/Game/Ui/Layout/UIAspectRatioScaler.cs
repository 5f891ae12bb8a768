/*
 * Enabling, a new mode and a resized stage only mark the object for layout; the layout pass then
 * calls SetLayoutHorizontal, which fetches the scale and applies it.
 */
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Scales its element with the shape of the screen, also when the window is pulled into another.</summary>
public sealed class UIAspectRatioScaler : Component, ILayoutController
{
    public AspectRatioScaler.ScaleMode scaleMode
    {
        get;
        set
        {
            field = value;
            SetDirty();
        }
    } = AspectRatioScaler.ScaleMode.ExpandAndShrink;

    public RectTransform rectTransform => GameObject.Rect;

    public void SetDirty()
    {
        // A mode set while switched off is not lost, since OnEnabled marks the object again.
        if (IsActiveAndEnabled)
            LayoutPass.Mark(GameObject);
    }

    public void SetLayoutHorizontal()
    {
        float scale = AspectRatioScaler.GetScale(scaleMode);
        Transform.LocalScale = Transform.LocalScale with { X = scale, Y = scale };
    }

    /// <summary>
    /// The horizontal step has already scaled both axes.
    /// </summary>
    public void SetLayoutVertical() { }

    protected override void OnEnabled()
    {
        Stage.Resized += SetDirty;
        SetDirty();
    }

    /// <summary>
    /// The event is static and would otherwise hold on to the component.
    /// </summary>
    protected override void OnDisabled() => Stage.Resized -= SetDirty;
}
