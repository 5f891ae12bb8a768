/*
 * Adds an element to the stacked bar; SetElement swaps the sprite of the lowest segment and passes
 * the element on.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Model;

namespace Orvane.UI;

/// <summary>A bar in the colour of an element.</summary>
public sealed class UIFillBarMultiElement : UIFillBarMulti
{
    public sealed class ElementFillSprites : TileElementObjects<Sprite?>;

    public ElementFillSprites elementFillSprites = new();
    public UIByElement? uiByElement;
    public TileElement element;

    public void SetElement(TileElement newElement)
    {
        if (element == newElement)
            return;
        element = newElement;
        // SetFillSprite ignores null, so an element without a sprite keeps the previous one.
        SetFillSprite(0, elementFillSprites.GetElementObject(element));
        uiByElement?.SetElement(element);
    }
}
