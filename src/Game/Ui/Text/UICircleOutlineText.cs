using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.UI;

/// <summary>What shadow effects share: their settings, and laying copies of a graphic's triangles behind it. By itself it changes nothing.</summary>
public class UIModifiedShadowText : Component, IMeshModifier
{
    const float UsualFontSize = 20;

    public Color effectColor = Color.Black.WithAlpha(0.5f);
    public bool useGraphicAlpha = true, scaleWithFontSize = true;

    /// <summary>From the graphic's opacity to the share of it that the shadow keeps.</summary>
    public Curve graphicAlphaMultiplier = Curve.Linear();

    public Vector2 effectOffset;

    public Vector2 effectDistance
    {
        get => scaleWithFontSize && GetComponent<Label>() is { } label ? field / UsualFontSize * label.FittedFontSize : field;
        set;
    } = new(1, -1);

    /// <summary>Turns a stretch of vertices into a shadow, and adds them as they were at the end, so that they are drawn over it.</summary>
    public void ApplyShadow(List<Vertex> verts, Color32 color, int start, int end, float x, float y)
    {
        for (int i = start; i < end; i++)
        {
            var vertex = verts[i];
            float own = vertex.Color.a / 255f;
            verts.Add(vertex);
            verts[i] = new(vertex.Position + effectOffset + new Vector2(x, y),
                useGraphicAlpha ? color with { a = (byte)(graphicAlphaMultiplier.At(own) * color.a * own) } : color, vertex.UV);
        }
    }

    public virtual void ModifyVertices(List<Vertex> verts) { }

    /// <summary>A label has no triangles for its letters; it is shadowed through its material.</summary>
    public void ModifyMesh(Mesh mesh)
    {
        if (GetComponent<Label>() != null)
            return;
        List<Vertex> verts = [.. mesh.Vertices];
        ModifyVertices(verts);
        mesh.Clear();
        verts.ForEach(mesh.Add);
    }
}

/// <summary>A soft outline: rings of shadows around a picture, and a rim as wide as those around letters.</summary>
public class UICircleOutlineText : UIModifiedShadowText
{
    [NotCopied] TextMaterial? ownMaterial;

    public int circleCount { get; set => field = Redrawn(Math.Max(value, 1)); } = 2;

    /// <summary>Shadows on the innermost ring.</summary>
    public int firstSample { get; set => field = Redrawn(Math.Max(value, 2)); } = 4;

    /// <summary>How many more each further ring has.</summary>
    public int sampleIncrement { get; set => field = Redrawn(Math.Max(value, 1)); } = 2;

    public override void ModifyVertices(List<Vertex> verts)
    {
        int count = verts.Count, start = 0;
        for (int ring = 1, samples = firstSample; ring <= circleCount; ring++, samples += sampleIncrement)
            for (int i = 0; i < samples; i++, start += count)
            {
                var (sin, cos) = MathF.SinCos((ring % 2 + i * 2) * MathF.PI / samples);
                var reach = effectDistance / circleCount * ring;
                ApplyShadow(verts, effectColor, start, start + count, reach.X * cos, reach.Y * sin);
            }
    }

    protected override void OnEnabled()
    {
        Redrawn(0);
        if (GetComponent<Label>() is not { } label)
            return;
        float size = label.FittedFontSize, width = Math.Max(Math.Abs(effectDistance.X), Math.Abs(effectDistance.Y));
        ownMaterial = label.FontMaterial;
        label.FontMaterial = ownMaterial with { OutlineColor = effectColor, OutlineWidth = width / size, OutlineDrop = Math.Max(-effectOffset.Y, 0) / size };
    }

    protected override void OnDisabled()
    {
        Redrawn(0);
        if (ownMaterial != null)
            GetComponent<Label>()?.FontMaterial = ownMaterial;
    }

    int Redrawn(int value)
    {
        GetComponent<Graphic>()?.SetVerticesDirty();
        return value;
    }
}
