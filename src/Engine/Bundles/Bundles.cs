using Orvane.Engine.Text;

namespace Orvane.Engine;

/// <summary>The bundles that came with the game, each opened when something of it is first asked for.</summary>
public static class Bundles
{
    static readonly Dictionary<string, BundleFile?> open = [];
    static readonly Dictionary<string, FontAsset?> fonts = [];

    /// <summary>None when it did not come along or is damaged; the log says so once.</summary>
    public static BundleFile? Get(string name)
    {
        if (!open.TryGetValue(name, out var bundle))
            open[name] = bundle = BundleFile.Open(Path.Combine(Paths.Shipped, "AssetBundles", name));
        return bundle;
    }

    public static Sprite? GetSprite(string bundle, string name) => Get(bundle)?.GetSprite(name);

    /// <summary>One of the families that the font bundle lists, with the fonts that stand in for it.</summary>
    public static FontAsset? GetFont(string family)
    {
        if (fonts.TryGetValue(family, out var known))
            return known;
        FontAsset? font = null;
        if (Get("text/fonts") is { } bundle && bundle.GetText("Fallbacks") is { } list)
            foreach (var line in list.Split('\n'))
            {
                if (!line.StartsWith(family + ":", StringComparison.Ordinal))
                    continue;
                foreach (var name in line[(family.Length + 1)..].Split(' ', StringSplitOptions.RemoveEmptyEntries))
                {
                    if (bundle.GetFont(name) is not { } typeface)
                        continue;
                    if (font == null)
                        font = FontAsset.Of(typeface);
                    else
                        font.AddFallback(FontAsset.Of(typeface));
                }
            }
        return fonts[family] = font;
    }
}
