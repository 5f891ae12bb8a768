using Orvane.Engine.Text;

namespace Orvane.Engine;

/// <summary>The bundles on this device by their names, each opened when something of it is first asked for.</summary>
public static class Bundles
{
    static readonly Dictionary<string, BundleFile?> open = [];
    static readonly HashSet<string> kept = [];
    static readonly Dictionary<string, FontAsset?> fonts = [];

    /// <summary>Finds a bundle's file: among those that came with the game, unless somebody knows newer ones.</summary>
    public static Func<string, string> Locate { get; set; } = static name => Path.Combine(Paths.Shipped, "AssetBundles", name);

    /// <summary>Opens a bundle for good. None when it is not there or is damaged; the log says so once.</summary>
    public static BundleFile? Get(string name)
    {
        lock (open)
        {
            kept.Add(name);
            if (!open.TryGetValue(name, out var bundle))
                open[name] = bundle = BundleFile.Open(Locate(name));
            return bundle;
        }
    }

    public static Task<BundleFile?> GetAsync(string name) => Task.Run(() => Get(name));

    /// <summary>Opens a bundle from this file for somebody who closes it again, unless it is open already.</summary>
    public static BundleFile? Open(string name, string path)
    {
        lock (open)
            return open.GetValueOrDefault(name) ?? (open[name] = BundleFile.Open(path));
    }

    /// <summary>Closes a bundle, so that all that was taken from it counts as destroyed. One that somebody opened for good stays.</summary>
    public static void Close(string name)
    {
        lock (open)
            if (!kept.Contains(name) && open.Remove(name, out var bundle))
                bundle?.Dispose();
    }

    /// <summary>Gives the memory of decoded pictures back; those still to be seen are read again.</summary>
    public static void FreePixels()
    {
        lock (open)
            foreach (var bundle in open.Values)
                bundle?.FreePixels();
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
