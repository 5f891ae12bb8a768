using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

/// <summary>The world is a quilt, so menus are cloth: a quilted ground, large plates sewn on, seams for dividers.</summary>
public static partial class Build
{
    const float PageTitleWidth = 860;

    public const float ClothTilt = 5;

    const float ClothWidth = 2600;

    /// <summary>The ground of every menu. Pointers do not get through it.</summary>
    public static Shade Ground(Component parent, Quilting? colors = null)
    {
        var (top, bottom) = colors ?? Quilting.Usual;
        var ground = Fade(parent, top, bottom).Fill().Named("Ground");
        ground.RaycastTarget = true;
        Group(ground, "Quilt").Fill().GameObject.AddComponent<Quilt>();
        Group(ground, "Seams").Fill().GameObject.AddComponent<QuiltSeams>().Color = Color.White.WithAlpha(0.09f);
        return ground;
    }

    /// <summary>
    /// The ground of two sides that meet, from the search to the start of the battle: their cloth is red and above,
    /// the player's blue and below, as on the board. Each half is as large as the parent, and can be moved alone.
    /// </summary>
    public static (RectTransform Theirs, RectTransform Ours) Cloths(Component parent)
    {
        var (ours, theirs) = (Group(parent, "Ours").Fill(), Group(parent, "Theirs").Fill());
        Half(ours, Quilting.Of(0x4A7CC8, 0x161260), pivot: 1);
        var hem = Row(Half(theirs, Quilting.Of(0x2A0A38, 0xD03A48), pivot: 0), Tone.Gold, 56, ClothWidth).FromBottom(0);
        SeamLine(hem, ClothWidth).Tinted(Color.Hex(0x7A3406, 0.8f));
        Light(theirs, Color.Hex(0xFFB080, 0.45f), 1700, 900).Place(0, 560);
        return (theirs, ours);

        static RectTransform Half(Component half, Quilting colors, float pivot)
        {
            var cloth = Group(half, "Cloth").SetSize(ClothWidth, 1920);
            cloth.Pivot = new(0.5f, pivot);
            Ground(cloth.Place(0, 0).Scaled(1, ClothTilt), colors);
            return cloth;
        }
    }

    public static Shade Fade(Component parent, Color top, Color bottom) =>
        Group(parent, "Fade").GameObject.AddComponent<Shade>(shade => (shade.Top, shade.Bottom, shade.RaycastTarget) = (top, bottom, false));

    /// <summary>A panel that is sewn on. For the large plates of a screen; rows and cells have no seam.</summary>
    public static Plate Patch(Component parent, Tone tone, float width, float height) => Panel(parent, tone, width, height).Sewn(tone);

    public static T Sewn<T>(this T plate, Tone tone, float inset = 26) where T : Component
    {
        var seam = Group(plate, "Seam").Fill(inset, inset, inset, inset).GameObject.AddComponent<Seam>();
        seam.Color = tone switch
        {
            Tone.Light => Color.Hex(0x5434BA, 0.3f),
            Tone.Cream => Color.Hex(0x9A6430, 0.4f),
            Tone.Dark => Color.White.WithAlpha(0.2f),
            _ => Color.White.WithAlpha(0.45f),
        };
        seam.GameObject.AddComponent<LayoutElement>().IgnoreLayout = true;
        seam.Transform.SetAsFirstSibling();
        return plate;
    }

    public static Seam SeamLine(Component parent, float length, float alpha = 0.35f) =>
        Group(parent, "Seam").SetSize(length, 0).GameObject.AddComponent<Seam>().Tinted(Color.White.WithAlpha(alpha));

    public static Image Row(Component parent, Tone tone, float height = Sizes.RowHeight, float width = Sizes.Column) =>
        Picture(parent, Look.Piece($"Row_{tone}"), width, height).Named("Row");

    /// <summary>A sunken place that is empty, or done with.</summary>
    public static Image Hollow(Component parent, float width, float height) => Inset(parent, width, height).Tinted(Color.White.WithAlpha(0.62f));

    /// <summary>A window in a plate that cuts its pictures off at the plate's round corners.</summary>
    public static RectTransform Window(Component plate, float inset = 9)
    {
        var window = Group(plate, "Window").Fill(inset, inset, inset, inset);
        window.GameObject.AddComponent<Mask>().CornerRadius = 48 - inset;
        return window;
    }

    /// <summary>The deep red plate of what is sold for money, with light behind its picture.</summary>
    public static Plate Poster(Component parent, float height, float lightAt)
    {
        var plate = Panel(parent, Tone.Gold, Sizes.Column, height);
        var cloth = Window(plate, 14);
        Fade(cloth, Color.Hex(0xD02E52), Color.Hex(0x6E1246)).Fill();
        Rays(cloth, Color.Hex(0xFFB040, 0.6f), 1200).FromLeft(lightAt);
        Group(cloth, "Hem").Fill().Sewn(Tone.Red, 20);
        return plate;
    }

    /// <summary>Stands where a list has nothing: one picture, the fact, what to do, and a button when there is something to do.</summary>
    public static Image EmptyState(Component parent, Sprite? picture, StringParamLoc fact, StringParamLoc advice, float height = 520,
        StringParamLoc? deed = null, Action? pressed = null, float width = Sizes.Column)
    {
        var room = Hollow(parent, width, height).Sewn(Tone.Dark).Named("Empty");
        float lift = deed == null ? 0 : 72, inner = width - Sizes.PlatePadding * 2;
        Icon(room, picture, 184).Place(0, lift + 80);
        Title(room, fact, Letters.Heading, inner).Place(0, lift - 68);
        Note(room, advice, Letters.Body, maxWidth: inner).Place(0, lift - 142);
        if (deed is { } words)
            Button(room, Tone.Blue, words, pressed, Sizes.Third, Sizes.Small).Place(0, lift - 268);
        return room;
    }

    /// <summary>A scrolling column between two bars; returns the room that things are hung into.</summary>
    public static RectTransform Scroller(Component parent, float top, float bottom = 0, float spacing = Sizes.Gap, float padding = Sizes.BelowBand)
    {
        var list = List(parent, top, spacing);
        list.Parent!.Fill(0, bottom, 0, top);
        list.GetComponent<VerticalGroup>()!.Padding = new(0, 0, padding, Sizes.Margin);
        return list;
    }

    /// <summary>A dark band across the screen, however wide it is; returns the column on it.</summary>
    public static RectTransform Band(Component parent, float height, bool isTop)
    {
        Color shadow = Look.Ink.WithAlpha(0.5f), none = Look.Ink.WithAlpha(0);
        float outer = isTop ? 1 : 0, inner = 1 - outer;
        var band = Fade(parent, Color.Hex(0x4B3A92), Color.Hex(0x2C2060)).Wide(outer, height).Named("Band");
        band.RaycastTarget = true;
        Fade(band, isTop ? shadow : none, isTop ? none : shadow).Wide(inner, 40).Place(0, isTop ? -40 : 40);
        Picture(band, null).Wide(inner, 10).Tinted(Color.Hex(0x7A62C8));
        Picture(band, null).Wide(inner, 6).Tinted(Color.Hex(0x120B28));
        return Group(band, "Column").SetSize(Sizes.Column, height);
    }

    /// <summary>The head of a screen that covers the lobby. What is hung into its column at the right, a purse or a clock, has a third of the width.</summary>
    public static PageHead PageHead(Component parent, StringParamLoc title, Action? back = null, float titleWidth = PageTitleWidth)
    {
        var column = Band(parent, Sizes.StatusHeight, isTop: true);
        return new(column, SignButton(column, Tone.Blue, "Arrow_Left", back).Left(0), Headline(column, title, Letters.Title, titleWidth).Left(152, 2));
    }
}

/// <summary>The band at the top of a page: the way back and the page's name in its column.</summary>
public sealed record PageHead(RectTransform Column, UIButton Back, LocalizedLabel Title);
