using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>For developers: draws four lines around the rectangle by which something is hit. A release build draws nothing.</summary>
public sealed class DebugColliderRect : Component
{
    /// <summary>Nothing collides in this engine; what can be hit is a rectangle.</summary>
    public RectTransform? coll;

    public Color lineColor = new(1, 0, 0, 1);
    public float lineWidth = 1;

    readonly LineRenderer?[] lineRenderers = new LineRenderer?[4];

    protected override void OnUpdate()
    {
        if (!OrvDebug.isDebugBuild || coll == null)
            return;
        var around = coll.WorldRect.Grown(lineWidth / 2);
        ReadOnlySpan<Vector2> corners = [around.Min, new(around.Right, around.Y), around.Max, new(around.X, around.Top)];
        for (int i = 0; i < corners.Length; i++)
        {
            if (lineRenderers[i] == null)
                lineRenderers[i] = new GameObject($"DebugColliderRect {i}", Transform) { Layer = GameObject.Layer }.AddComponent<LineRenderer>();
            var line = lineRenderers[i]!;
            (line.InWorld, line.Color, line.Thickness, line.SortingLayer) = (true, lineColor, lineWidth, SortingLayer.OrvDebug);
            line.Points.Clear();
            line.Points.Add(corners[i]);
            line.Points.Add(corners[(i + 1) % corners.Length]);
        }
    }
}
