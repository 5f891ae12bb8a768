/*
 * Keeps a list of points together with the length of the line through them, and turns a share of
 * that length into a position. SetPoints and AppendPoints both go through AppendPoint, which adds
 * each new segment to the total; points put straight into the list from GetPoints are not counted.
 * Evaluate walks the segments until the wanted distance falls inside one.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>Straight lines through points, walked at an even pace.</summary>
public sealed class VectorPath
{
    public enum InterpType
    {
        Linear = 0,
    }

    readonly List<Vector3> points = [];

    public InterpType interpType;
    public float totalDistance;

    public VectorPath() { }

    public VectorPath(Vector3[] points) => SetPoints(points);

    public int pointCount => points.Count;

    public void SetPoints(Vector3[] points)
    {
        Clear();
        AppendPoints(points);
    }

    public void AppendPoint(Vector3 point)
    {
        // The first point has nothing before it, so it adds no length.
        if (points is [.., var last])
            totalDistance += Vector3.Distance(last, point);
        points.Add(point);
    }

    public void AppendPoints(Vector3[] points) => Array.ForEach(points, AppendPoint);

    public void Clear()
    {
        points.Clear();
        totalDistance = 0;
    }

    /// <summary>The list itself, not a copy.</summary>
    public List<Vector3> GetPoints() => points;

    public Vector3 GetPoint(int index) => index >= 0 && index < points.Count ? points[index] : throw new GameError("Invalid index");

    public Vector3 Evaluate(float t) => Evaluate(t, out _);

    /// <param name="t">A share of the whole way.</param>
    /// <param name="index">Where that is, counted in points: 1.5 lies midway between the second and the third.</param>
    public Vector3 Evaluate(float t, out float index)
    {
        index = 0;
        if (points.Count < 2 || t <= 0)
            return points[0];
        if (t >= 1)
        {
            index = points.Count - 1;
            return points[^1];
        }
        // Points at x = 0, 10 and 40 make 40 in all: t = 0.5 wants 20, passes the first 10, and
        // ends a third into the second segment, at x = 20 with index 1.33.
        float wanted = totalDistance * t, walked = 0;
        for (int i = 1; interpType == InterpType.Linear && i < points.Count; i++)
        {
            float length = Vector3.Distance(points[i - 1], points[i]);
            if (wanted <= walked + length)
            {
                // When all points coincide the segment has length 0, and the check keeps 0 / 0
                // from giving NaN.
                float share = length > 0 ? (wanted - walked) / length : 0;
                index = i - 1 + share;
                return Vector3.Lerp(points[i - 1], points[i], share);
            }
            walked += length;
        }
        Log.Warning("VectorPath Evaluate(): Should not get here. Something went wrong");
        return Vector3.Zero;
    }
}
