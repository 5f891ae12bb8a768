using System.Numerics;
using Orvane.Engine;

namespace Orvane.Util;

/// <summary>A point that a curve runs through, with the points that pull it there and on; all in the object's own space.</summary>
public record struct BezierAnchor(Vector3 position, Vector3 handleIn, Vector3 handleOut)
{
    /// <summary>A corner.</summary>
    public BezierAnchor(Vector3 position) : this(position, position, position) { }
}

/// <summary>A path through space for things to fly along or lines to follow.</summary>
public sealed class BezierCurve : Component
{
    List<BezierAnchor> anchors = [];
    bool isClosed;

    /// <summary>Raised by every change; whoever reads it clears it.</summary>
    public bool IsDirty { get; set; } = true;

    public IReadOnlyList<BezierAnchor> Anchors => anchors;

    /// <summary>Runs on from the last anchor to the first.</summary>
    public bool IsClosed
    {
        get => isClosed;
        set => (isClosed, IsDirty) = (value, true);
    }

    public int SegmentCount => anchors.Count < 2 ? 0 : isClosed ? anchors.Count : anchors.Count - 1;

    public void SetAnchors(IEnumerable<BezierAnchor> points) => (anchors, IsDirty) = ([.. points], true);

    public Vector3 GetAnchorPosition(int index) => Transform.ToWorld(anchors[index].position);

    /// <summary>A point of one segment in the world, at 0 to 1 of its way.</summary>
    public Vector3 GetPoint(int segment, float t)
    {
        BezierAnchor from = anchors[segment], to = anchors[(segment + 1) % anchors.Count];
        float rest = 1 - t;
        return Transform.ToWorld(rest * rest * rest * from.position + 3 * rest * rest * t * from.handleOut
            + 3 * rest * t * t * to.handleIn + t * t * t * to.position);
    }

    /// <summary>The length of one segment, measured in so many straight steps.</summary>
    public float GetSegmentLength(int segment, int resolution = 10)
    {
        float length = 0;
        var last = GetPoint(segment, 0);
        for (int i = 1; i <= resolution; i++)
        {
            var next = GetPoint(segment, i / (float)resolution);
            length += Vector3.Distance(last, next);
            last = next;
        }
        return length;
    }

    public float GetLength(int resolution = 10)
    {
        float length = 0;
        for (int i = 0; i < SegmentCount; i++)
            length += GetSegmentLength(i, resolution);
        return length;
    }

    /// <summary>The point of a segment after so much of its way.</summary>
    public Vector3 GetPointAtSegmentDistance(int segment, float distance, int resolution = 10)
    {
        var last = GetPoint(segment, 0);
        for (int i = 1; i <= resolution; i++)
        {
            var next = GetPoint(segment, i / (float)resolution);
            float step = Vector3.Distance(last, next);
            if (step >= distance && step > 0)
                return Vector3.Lerp(last, next, distance / step);
            distance -= step;
            last = next;
        }
        return last;
    }
}

public static class BezierCurveUtil
{
    public static Vector3 GetPointAtDistance(BezierCurve? curve, float distance, int resolution = 10) => GetPointAtDistance(curve, 0, distance, resolution);

    /// <summary>The point of the curve in the world after so much of its way; before its start the first anchor, beyond its end the last.</summary>
    public static Vector3 GetPointAtDistance(BezierCurve? curve, float startDistance, float distance, int resolution = 10)
    {
        if (curve == null || curve.Anchors.Count == 0)
            return Vector3.Zero;
        float rest = Math.Max(startDistance, 0) + distance;
        if (rest <= 0)
            return curve.GetAnchorPosition(0);
        for (int i = 0; i < curve.SegmentCount; i++)
        {
            float length = curve.GetSegmentLength(i, resolution);
            if (length > rest)
                return curve.GetPointAtSegmentDistance(i, rest, resolution);
            rest -= length;
        }
        return curve.GetAnchorPosition(curve.Anchors.Count - 1);
    }
}
