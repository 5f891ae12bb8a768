/*
 * Fills a line renderer with points sampled from a curve: whole segments between anchors, or a
 * piece measured by distance along it. The properties go through Change, which marks the line
 * dirty only if the current mode uses them. OnLateUpdate redraws when that flag or the curve's own
 * is set, and RenderCurve clears both.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>Draws a curve, or a piece of it, as a line. The line is laid anew only when something that shapes it has changed.</summary>
public sealed class BezierCurveRenderer : Component
{
    public enum RenderType
    {
        /// <summary>From one anchor to another.</summary>
        CurvePoints = 0,
        /// <summary>A piece of fixed length that slides along.</summary>
        Length = 1,
        /// <summary>Between two shares of the whole length.</summary>
        LengthPercent = 2,
    }

    /// <summary>
    /// Plain fields, so assigning them marks nothing dirty; call SetDirty(true) or RenderCurve
    /// afterwards.
    /// </summary>
    public BezierCurve? curve;
    public LineRenderer? lineRenderer;

    /// <summary>Points for each segment, or steps for the piece.</summary>
    public int resolution = 10;

    bool m_isDirty = true;

    public RenderType renderType { get; set => Change(ref field, value, true); }

    public int startPointIndex { get; set => Change(ref field, value, renderType == RenderType.CurvePoints); }

    /// <summary>Counted from the curve's first anchor; below 0, all.</summary>
    public int pointCount { get; set => Change(ref field, value, renderType == RenderType.CurvePoints); } = -1;

    public float startPercent { get; set => Change(ref field, value, renderType != RenderType.CurvePoints); }

    public float length { get; set => Change(ref field, value, renderType == RenderType.Length); } = 1;

    public float endPercent { get; set => Change(ref field, value, renderType == RenderType.LengthPercent); }

    public void SetDirty(bool isDirty) => m_isDirty = isDirty;

    public void RenderCurve()
    {
        // Returns with the flags untouched, so a dirty line is tried again each frame until both
        // references are there.
        if (curve == null || lineRenderer == null || resolution < 1)
            return;
        lineRenderer.Points.Clear();
        // In Length mode the start slides over what the piece leaves free: on a curve of 10 with
        // length 2, a startPercent of 0.5 draws from 4 to 6.
        if (renderType == RenderType.CurvePoints)
            AddSegments(curve);
        else if (renderType == RenderType.Length)
            AddPiece(startPercent * (curve.GetLength() - length), length);
        else
            AddPiece(startPercent * curve.GetLength(), (endPercent - startPercent) * curve.GetLength());
        m_isDirty = curve.IsDirty = false;
    }

    protected override void OnStart() => RenderCurve();

    protected override void OnAnimated() => m_isDirty = true;

    protected override void OnLateUpdate()
    {
        if (m_isDirty || curve != null && curve.IsDirty)
            RenderCurve();
    }

    void AddSegments(BezierCurve path)
    {
        // The end is exclusive and counted from the first anchor, not from the start: start 1 with
        // count 3 draws the one segment between anchors 1 and 2.
        int anchors = path.Anchors.Count, end = pointCount < 0 ? anchors : Math.Min(pointCount, anchors);
        startPointIndex = Math.Clamp(startPointIndex, 0, Math.Max(anchors - 1, 0));
        if (end - startPointIndex < 2)
            return;
        // Each segment stops short of its end, which the next one adds as its start; only the last
        // anchor needs adding by itself.
        for (int segment = startPointIndex; segment < end - 1; segment++)
            for (int i = 0; i < resolution; i++)
                Add(path.GetPoint(segment, (float)i / resolution));
        Add(path.GetAnchorPosition(end - 1));
    }

    void AddPiece(float start, float reach)
    {
        // Both ends are included, giving resolution + 1 points; a reach of 0 or less leaves the
        // line empty.
        for (int i = 0; reach > 0 && i <= resolution; i++)
            Add(BezierCurveUtil.GetPointAtDistance(curve, start + i * reach / resolution));
    }

    void Add(Vector3 inWorld) => lineRenderer!.Points.Add((lineRenderer.InWorld ? inWorld : curve!.Transform.ToLocal(inWorld)).AsVector2());

    void Change<T>(ref T setting, T value, bool isShaping)
    {
        m_isDirty |= isShaping && !EqualityComparer<T>.Default.Equals(setting, value);
        setting = value;
    }
}
