using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>A rectangle that runs from one colour above to another below. Far cheaper than a picture of the same.</summary>
public sealed class Shade : Graphic
{
    public Color Top { get; set { field = value; SetVerticesDirty(); } } = Color.White;

    public Color Bottom { get; set { field = value; SetVerticesDirty(); } } = Color.White;

    protected override void BuildMesh(Mesh into)
    {
        var place = Rect.Rect;
        Color32 top = Top * Color, bottom = Bottom * Color;
        into.AddQuad(new(place.Min, bottom, default), new(new(place.X, place.Top), top, default),
            new(place.Max, top, default), new(new(place.Right, place.Y), bottom, default));
    }
}
