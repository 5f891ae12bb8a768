using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>A spider chart, filled or as a band: one axis for each value, the first pointing left.</summary>
public sealed class UIRadarGraph : Graphic
{
    /// <summary>Each wedge shows the whole texture, instead of its part of one that lies over all.</summary>
    public bool FixedToSegments { get; set { field = value; SetVerticesDirty(); } }

    public bool fill { get; set { field = value; SetVerticesDirty(); } } = true;

    /// <summary>The width of the band.</summary>
    public float thickness { get; set { field = value; SetVerticesDirty(); } } = 5;

    /// <summary>Shares of the radius.</summary>
    public float[] percents { get; set { field = value; SetVerticesDirty(); } } = [];

    public Texture? texture { get; set { field = value; SetMaterialDirty(); } }

    public int segments => percents.Length;

    public override Texture? MainTexture => texture;

    public void SetPercent(int index, float value)
    {
        if (index < 0 || index >= segments)
        {
            OrvDebug.LogWarning("[UIRadarGraph] Invalid index", this);
            return;
        }
        percents[index] = value;
        SetVerticesDirty();
    }

    /// <summary>The corners of the wedge from one axis to the next: both outer ones, then the inner ones on the way back.</summary>
    public (Vector2, Vector2, Vector2, Vector2) StepThroughPointsAndFill(int axis)
    {
        float outer = Rect.Pivot.X * Rect.Size.X, inner = fill ? 0 : outer - Math.Clamp(thickness, 0, Rect.Size.X / 2);
        Vector2 from = Tip(axis), to = Tip(axis + 1);
        return (from * outer, to * outer, to * inner, from * inner);
    }

    protected override void BuildMesh(Mesh into)
    {
        for (int axis = 0; axis < segments; axis++)
        {
            var (a, b, c, d) = StepThroughPointsAndFill(axis);
            into.AddQuad(Corner(a, new(0, 1)), Corner(b, new(1, 1)), Corner(c, new(1, 0)), Corner(d, new(0, 0)));
        }
    }

    Vector2 Tip(int axis)
    {
        var (sine, cosine) = MathF.SinCos(MathF.Tau * axis / segments);
        return new Vector2(cosine, sine) * -percents[axis % segments];
    }

    Vertex Corner(Vector2 place, Vector2 inWedge) => new(place, Color, FixedToSegments ? inWedge : place / Rect.Size + new Vector2(0.5f));
}
