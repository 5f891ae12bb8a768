using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.Util;

namespace Orvane.Zarkona.Kit;

/// <summary>How anything that can be won or paid is shown: its picture, and how much of it.</summary>
public readonly record struct Goods(Sprite? Picture, StringParamLoc Amount = default)
{
    public Goods(Sprite? picture, long count) : this(picture, StringUtil.ToString(count)) { }

    /// <summary>In place of the picture, for one that is loaded only while it is shown.</summary>
    public OrvAssetSprite? Reference { get; init; }

    public bool HasPicture => Picture != null || Reference != null;

    public static Goods Thing(string name, StringParamLoc amount = default) => new(Look.Thing(name), amount);

    public static Goods Thing(string name, long count) => new(Look.Thing(name), count);

    public static Goods Chest(string kind) => new() { Reference = Look.Chest($"Chest_{kind}") };

    public static Goods Shelf(string name, StringParamLoc amount = default) => new(null, amount) { Reference = new("ui/store/textures.hd", name) };

    /// <summary>A price without a picture.</summary>
    public static Goods Money(StringParamLoc amount) => new(null, amount);

    /// <summary>An image that gets no picture is switched off.</summary>
    public void ShowOn(Image image)
    {
        if (Reference != null || image.GetComponent<OrvAssetSpriteRenderer>() != null && Picture != null)
            image.Show(Reference ?? new OrvAssetSprite(Picture));
        else
            image.Sprite = Picture;
        image.GameObject.SetActive(HasPicture);
    }
}

/// <summary>An icon and the words or the number after it. Its rectangle, and so a plate on it, is always as wide as the two need.</summary>
public sealed class GoodsLabel : Component
{
    public Image Icon { get; set; } = null!;

    public LocalizedLabel Label { get; set; } = null!;

    /// <summary>At either end.</summary>
    public float Padding { get; set; }

    /// <summary>After the icon, beyond the little that it always keeps free.</summary>
    public float Spacing { get; set; }

    /// <summary>From its first use on, the label shows this number.</summary>
    public UITextInt Number => Label.GameObject.GetOrAddComponent<UITextInt>();

    public void Show(Goods goods)
    {
        goods.ShowOn(Icon);
        Label.Term = goods.Amount;
        Fit();
    }

    public void Fit()
    {
        float start = Padding + (Icon.GameObject.ActiveSelf ? Icon.Rect.Size.X * 1.075f + Spacing : 0);
        Icon.Left(Padding);
        Label.Left(start, Label.Rect.AnchoredPosition.Y);
        GameObject.Rect.SetWidth(start + Label.Rect.Size.X + Padding);
        if (Transform.Parent is { } parent)
            LayoutPass.Mark(parent.GameObject);
    }
}
