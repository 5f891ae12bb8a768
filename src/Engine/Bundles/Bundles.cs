using Orvane.Engine.Text;

namespace Orvane.Engine;

/// <summary>The bundles on this device by their names, each opened when something of it is first asked for.</summary>
public static class Bundles
{
    static readonly Dictionary<string, BundleFile> kept = [];
    static readonly HashSet<BundleFile> lent = [];
    static readonly HashSet<string> unreadable = [], needed = [];
    static readonly Lock gate = new();
    static readonly Dictionary<string, FontAsset?> fonts = [];

    /// <summary>Finds a bundle's file: among those that came with the game, unless somebody knows newer ones.</summary>
    public static Func<string, string> Locate { get; set; } = static name => Path.Combine(Paths.Shipped, "AssetBundles", name);

    /// <summary>Names a bundle in which something could not be read, or one for good that could not be opened. Raised on any thread.</summary>
    public static event Action<string>? Damaged;

    /// <summary>Whether a bundle for good is there but cannot be opened. The first are asked for before anybody listens to <see cref="Damaged"/>.</summary>
    public static bool IsAnyUnreadable
    {
        get
        {
            lock (gate)
                return unreadable.Count > 0;
        }
    }

    /// <summary>Whether a bundle that the game has needed is missing or damaged even now, after whatever could be fetched anew.</summary>
    public static bool IsAnyLacking()
    {
        lock (gate)
            return needed.ToArray().Any(static name => Get(name) == null);
    }

    /// <summary>
    /// Opens a bundle for good: for the few that every screen needs and that always come with the game.
    /// None when it is not there or is damaged; the log says why, and the next call tries again.
    /// </summary>
    /// <param name="isOptional">A game may do without it.</param>
    public static BundleFile? Get(string name, bool isOptional = false)
    {
        lock (gate)
        {
            if (kept.TryGetValue(name, out var bundle))
                return bundle;
            if (!isOptional)
                needed.Add(name);
            string path = Locate(name);
            if ((bundle = Read(name, path)) != null)
            {
                kept[name] = bundle;
                unreadable.Remove(name);
            }
            else if (File.Exists(path) && unreadable.Add(name))
            {
                Damaged?.Invoke(name);
            }
            return bundle;
        }
    }

    /// <summary>Opens a bundle from this very file for somebody who closes it again.</summary>
    public static BundleFile? Open(string name, string path)
    {
        lock (gate)
        {
            if (kept.TryGetValue(name, out var bundle) && bundle.IsReadFrom(path))
                return bundle;
            if ((bundle = Read(name, path)) != null)
                lent.Add(bundle);
            return bundle;
        }
    }

    /// <summary>Closes a bundle, so that all that was taken from it counts as destroyed. One that somebody opened for good stays.</summary>
    public static void Close(BundleFile bundle)
    {
        lock (gate)
            if (lent.Remove(bundle))
                bundle.Dispose();
    }

    /// <summary>Bundles that were opened for good are opened anew where a newer file has come. What was taken from the old one stays usable.</summary>
    public static void ForgetOutdated()
    {
        lock (gate)
            foreach (var (name, bundle) in kept)
                if (!bundle.IsReadFrom(Locate(name)))
                    kept.Remove(name);
    }

    /// <summary>Gives the memory of decoded pictures back; those still to be seen are read again.</summary>
    public static void ForgetPixels()
    {
        lock (gate)
            foreach (var bundle in kept.Values.Concat(lent))
                bundle.ForgetPixels();
    }

    static BundleFile? Read(string name, string path)
    {
        var bundle = BundleFile.Open(path);
        bundle?.Damaged = () => Damaged?.Invoke(name);
        return bundle;
    }

    /// <summary>One that is not there is a <see cref="WrongName"/>; to look whether it is, ask the bundle itself.</summary>
    public static Sprite? GetSprite(string bundle, string name)
    {
        var sprite = Get(bundle)?.GetSprite(name);
        if (sprite is null)
            WrongName.Report($"sprite in {bundle}", name);
        return sprite;
    }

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
