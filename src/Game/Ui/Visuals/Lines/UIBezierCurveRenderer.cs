using System.Numerics;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.UI;

/// <summary>
/// Has a line follow a curve. The line counts in shares of this object's rectangle;
/// a dotted one gets the curve's anchors as its keys.
/// </summary>
public sealed class UIBezierCurveRenderer : Component
{
    public BezierCurve? curve;
    public LineGraphic? lineRenderer;

    /// <summary>Points from one anchor to the next.</summary>
    public int resolution = 10;

    bool m_isDirty = true;

    public int startPointIndex { get; set { m_isDirty |= field != value; field = value; } }

    /// <summary>Anchors from this one on are left out; -1 takes all.</summary>
    public int pointCount
    {
        get => curve == null ? field : Math.Clamp(field, -1, curve.Anchors.Count);
        set { m_isDirty |= field != value; field = value; }
    } = -1;

    public void SetDirty(bool isDirty)
    {
        m_isDirty = isDirty;
        if (!isDirty)
            curve?.IsDirty = false;
    }

    public void RenderCurve()
    {
        // Shrunk to nothing, as before it pops up, no point of the world can be found in its rectangle.
        if (lineRenderer == null || Transform.WorldScale.X * Transform.WorldScale.Y == 0)
            return;
        if (curve != null)
            Sample(curve, lineRenderer);
        SetDirty(false);
    }

    protected override void OnRectChanged() => m_isDirty = true;

    protected override void OnLateUpdate()
    {
        if (m_isDirty || curve?.IsDirty == true)
            RenderCurve();
    }

    void Sample(BezierCurve source, LineGraphic line)
    {
        int first = Math.Clamp(startPointIndex, 0, Math.Max(source.Anchors.Count - 1, 0));
        int segments = (pointCount < 0 ? source.Anchors.Count : pointCount) - first - 1;
        if (segments < 1)
        {
            line.Points = [];
            return;
        }
        var points = new Vector2[segments * resolution + 1];
        for (int i = 0; i < points.Length - 1; i++)
            points[i] = ShareOf(source.GetPoint(first + i / resolution, (float)(i % resolution) / resolution));
        points[^1] = ShareOf(source.GetAnchorPosition(first + segments));
        line.Points = points;
        (line as UIDottedLineRenderer)?.SetKeyIndices([.. Enumerable.Range(0, segments + 1).Select(key => key * resolution)]);
    }

    Vector2 ShareOf(Vector3 worldPoint)
    {
        var (local, rect) = (Transform.ToLocal(worldPoint), GameObject.Rect.Rect);
        return Vector2.Clamp((new Vector2(local.X, local.Y) - rect.Min) / Vector2.Max(rect.Size, Vector2.One), Vector2.Zero, Vector2.One);
    }
}
