using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.Zarkona.Kit;

/// <summary>The colours that panels and buttons come in.</summary>
public enum Tone
{
    Gold,
    Green,
    Blue,
    Red,
    Purple,
    Grey,

    /// <summary>From here on for panels only.</summary>
    Dark,
    Light,
    Cream,
}

/// <summary>The faces and text styles that give all screens one voice.</summary>
public static class Look
{
    public const string KitBundle = "ui/kit/textures.hd";

    const string TileBundle = "matchboard/tiles/textures.hd", EffectBundle = "ui/effects/textures.hd",
        BuffBundle = "matchcombat/buffs/textures.hd", ThingBundle = "ui/things/textures.hd";

    public static readonly Color Ink = Color.Hex(0x1A1230);
    public static readonly Color Gold = Color.Hex(0xFFD34A);
    public static readonly Color Pale = Color.Hex(0xC9D4F2);

    /// <summary>Quiet words on paper.</summary>
    public static readonly Color SoftInk = Color.Hex(0x544C7C);

    /// <summary>A gain on dark plates and on paper, a price that is too dear, and what is free.</summary>
    public static readonly Color Good = Color.Hex(0x8DF56B), GoodOnPaper = Color.Hex(0x0E7724), Short = Color.Hex(0xFF5C5C), Free = Color.Hex(0x0EF2E8);

    /// <summary>What lies between a dialog and the blurred page.</summary>
    public static readonly Color Veil = Color.Hex(0x1C1258, 0.62f);

    static readonly TextMaterial rim = new() { OutlineWidth = 0.11f, OutlineDrop = 0.06f };
    static readonly TextGradient shine = new(Color.Hex(0xFFFFFF), Color.Hex(0xDDE4FF));
    static readonly TextGradient golden = new(Color.Hex(0xFFF3B0), Color.Hex(0xFFB52E));

    /// <summary>White letters with a dark rim: names, buttons, numbers.</summary>
    public static TextStyle Title { get; } = new(Bundles.GetFont("Title")) { Material = rim, Gradient = shine, LetterSpacing = 0.03f };

    /// <summary>The same in gold, for what is worth a look.</summary>
    public static TextStyle Headline { get; } = Title with { Gradient = golden };

    /// <summary>The same without its rim, for paper.</summary>
    public static TextStyle InkTitle { get; } = Title with { Material = TextMaterial.Plain, Gradient = null, Color = Color.Hex(0x2A1D5E) };

    /// <summary>Sentences on a calm plate.</summary>
    public static TextStyle Body { get; } = new(Bundles.GetFont("Body"));

    public static Sprite? Piece(string name) => Bundles.GetSprite(KitBundle, name);

    public static Sprite? Tile(string name) => Bundles.GetSprite(TileBundle, name);

    public static Sprite? Effect(string name) => Bundles.GetSprite(EffectBundle, name);

    public static Sprite? Buff(string name) => Bundles.GetSprite(BuffBundle, name);

    /// <summary>Goods, medals and the signs of the lobby's pages.</summary>
    public static Sprite? Thing(string name) => Bundles.GetSprite(ThingBundle, name);

    /// <summary>A hero's "Card", "Icon", "Figure", or "1" for the figure on its stand.</summary>
    /// <remarks>Heroes, arenas and chests come and go and may still be on their way, so they are named, not handed out.</remarks>
    public static OrvAssetSprite Hero(string art, string view) => new($"units/{art.ToLowerInvariant()}_zip/unit_1.hd", $"{art}_{view}");

    /// <summary>An arena's "Preview", or one of its layers.</summary>
    public static OrvAssetSprite Arena(string place, string view) => new($"arenas/{place}/textures.hd", view);

    /// <param name="kind">As in "Chest_Silver".</param>
    public static OrvAssetSprite Chest(string kind, bool isOpen = false) => new("ui/chests/textures.hd", isOpen ? kind + "_Open" : kind);
}
