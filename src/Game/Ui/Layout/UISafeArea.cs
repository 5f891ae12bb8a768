using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Beside a safe area, has the last word on its insets.</summary>
public interface ISafeAreaModifier
{
    UISafeArea.EdgeInsets ModifyEdgeInsets(UISafeArea.EdgeInsets insets);
}

/// <summary>
/// Spans its parent but keeps clear of the screen's unsafe edges. Insets count in points of a screen of
/// <see cref="deviceSize"/>, and grow with the canvas.
/// </summary>
public sealed partial class UISafeArea : Component, ILayoutController
{
    public delegate void SafeAreaDelegate();

    /// <summary>Once before the next picture, however much has changed.</summary>
    public readonly Signal onSafeAreaChanged = new();

    bool m_isDirty = true;

    public static event SafeAreaDelegate? onSafeAreaForceUpdate;

    public static Vector2 deviceSize => new(375, 667);

    /// <summary>The device's own. A window has no unsafe edges.</summary>
    public static EdgeInsets insets => default;

    /// <summary>Whether this edge is pulled in; the same for the next three.</summary>
    public bool left { get; set => field = Changed(value); } = true;

    public bool right { get; set => field = Changed(value); } = true;

    public bool top { get; set => field = Changed(value); } = true;

    public bool bottom { get; set => field = Changed(value); } = true;

    /// <summary>On top of the device's. For a living screen to set: a copy starts without.</summary>
    [field: NotCopied]
    public EdgeInsets customInsets { get; set => field = Changed(value); }

    public RectTransform rectTransform => GameObject.Rect;

    public Canvas? canvas => GameObject.GetComponentInParent<Canvas>();

    public static void ForceUpdateSafeAreas() => onSafeAreaForceUpdate?.Invoke();

    public void SetDirty()
    {
        if (!IsActiveAndEnabled)
            return;
        m_isDirty = true;
        LayoutPass.Mark(GameObject);
    }

    public void SetLayoutHorizontal()
    {
        var edges = insets + customInsets;
        if (ABTestManager.instance is { } sets && sets.IsInit())
            edges = EdgeInsets.Max(edges, sets.GetData().GetScreenEdgeInsets());
        for (int i = 0; i < GameObject.Components.Count; i++)
            if (GameObject.Components[i] is ISafeAreaModifier modifier)
                edges = modifier.ModifyEdgeInsets(edges);
        var unit = Stage.Size / deviceSize;
        rectTransform.Fill(left ? edges.left * unit.X : 0, bottom ? edges.bottom * unit.Y : 0, right ? edges.right * unit.X : 0, top ? edges.top * unit.Y : 0);
    }

    public void SetLayoutVertical() { }

    public void FireCallback()
    {
        if (!m_isDirty)
            return;
        m_isDirty = false;
        onSafeAreaChanged.Raise();
    }

    public void OnABSettingsChanged() => SetDirty();

    protected override void OnEnabled()
    {
        FrameLoop.AboutToDraw += FireCallback;
        ABTestManager.onSettingsChanged += OnABSettingsChanged;
        onSafeAreaForceUpdate += SetDirty;
        SetDirty();
    }

    protected override void OnDisabled()
    {
        FrameLoop.AboutToDraw -= FireCallback;
        ABTestManager.onSettingsChanged -= OnABSettingsChanged;
        onSafeAreaForceUpdate -= SetDirty;
    }

    protected override void OnRectChanged() => SetDirty();

    T Changed<T>(T value)
    {
        SetDirty();
        return value;
    }
}
