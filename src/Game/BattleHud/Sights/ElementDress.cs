using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View;

/// <summary>Gives any number of graphics an element's colour or one of its pictures.</summary>
public sealed class ElementDress : UIByElement
{
    readonly List<(Image Image, string Kind)> pictures = [];
    readonly List<(Graphic Graphic, float Pale)> tinted = [];

    /// <param name="kind">Such as "BasicTile", "Element" or "Glyph".</param>
    public Image Picture(Image image, string kind)
    {
        pictures.Add((image, kind));
        return image;
    }

    /// <param name="pale">How much white is mixed in. The graphic keeps its opacity.</param>
    public T Tint<T>(T graphic, float pale = 0) where T : Graphic
    {
        tinted.Add((graphic, pale));
        return graphic;
    }

    public override void SetElement(TileElement element)
    {
        base.SetElement(element);
        foreach (var (image, kind) in pictures)
            image.Sprite = Elements.Picture(kind, element);
        foreach (var (graphic, pale) in tinted)
            graphic.Color = Color.Lerp(Elements.ColorOf(element), Color.White, pale).WithAlpha(graphic.Color.a);
    }
}
