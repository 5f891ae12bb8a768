/*
 * Gives a test real bundle files in a temporary folder and plays the downloader itself, so that
 * the test decides when a bundle counts as present. The constructor points the static state of
 * OrvAssetBundle at the folder and at this object, and Dispose takes that back, so two shelves
 * must not be in use at once. A test writes bundles, names the late ones in OnTheirWay, lets loads
 * register listeners and then calls Arrive to release them.
 */
using Orvane.Engine;
using SkiaSharp;

namespace Orvane.Game.Tests.Assets;

/// <summary>A folder of small bundles, and somebody who delivers them, to load from.</summary>
sealed class BundleShelf : IBundleDelivery, IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("shelf-").FullName;
    readonly IBundleDelivery oldDelivery = OrvAssetBundle.bundleDownloader;
    readonly Dictionary<string, List<Action>> listeners = [];

    /// <summary>Bundles that are known but not here yet.</summary>
    public readonly HashSet<string> OnTheirWay = [];
    public readonly List<string> Urgent = [], Checked = [], Errors = [];

    public BundleShelf()
    {
        OrvAssetBundle.BundleRootPath = folder + "/";
        OrvAssetBundle.bundleDownloader = this;
        Root = new("Test");
        OrvAssetBundle.UnloadAll();
        // Subscribed last, so nothing logged during the set-up above lands in Errors.
        Log.Written += Hear;
    }

    public GameObject Root { get; }

    public IEnumerable<string> Open => OrvAssetBundle.LoadedBundles.Keys.Order();

    /// <summary>Writes a bundle with a sheet of its own for each asset; "Sheet:One,Two" has two sprites.</summary>
    public void Write(string name, params string[] assets)
    {
        using var surface = SKSurface.Create(new SKImageInfo(2, 2));
        using var pixels = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100);
        var writer = new BundleWriter();
        foreach (var asset in assets)
        {
            // "S:S,T" becomes sheet S with sprites S and T, while plain "Cat" becomes sheet Cat
            // with one sprite Cat.
            var (sheet, sprites) = asset.Split(':') is [var left, var right] ? (left, right.Split(',')) : (asset, [asset]);
            int texture = writer.AddTexture(sheet, 2, 2, pixels.Span);
            writer.AddSheet(sheet,
                sprites.Select(sprite => (sprite, texture, SKRectI.Create(2, 2), default(System.Numerics.Vector2), default(SpriteBorder), 100f)));
        }
        writer.Save(folder + "/" + name);
    }

    public void Write(string name, Action<BundleWriter> fill)
    {
        var writer = new BundleWriter();
        fill(writer);
        writer.Save(folder + "/" + name);
    }

    public void Damage(string name) => File.WriteAllText(folder + "/" + name, "no bundle");

    public void Arrive(string name)
    {
        // The bundle must count as here before the callbacks run, since they may ask for it at
        // once. Taking the list out of the dictionary first lets a callback add or remove
        // listeners without changing the list being walked.
        OnTheirWay.Remove(name);
        if (listeners.Remove(name, out var waiting))
            waiting.ForEach(callback => callback());
    }

    public int Listeners => listeners.Values.Sum(waiting => waiting.Count);

    public static void Frames(int count)
    {
        for (int i = 0; i < count; i++)
            FrameLoop.Run(FrameLoop.Step);
    }

    public void Dispose()
    {
        Log.Written -= Hear;
        // Objects go before the bundles they draw from, and the folder goes last.
        Root.DestroyNow();
        OrvAssetBundle.UnloadAll();
        OrvAssetBundle.bundleDownloader = oldDelivery;
        OrvAssetBundle.BundleRootPath = null;
        OrvAssetBundle.Variant = OrvAssetBundle.VariantType.HD;
        Directory.Delete(folder, recursive: true);
    }

    void Hear(string text, string stack, LogKind kind)
    {
        if (kind is LogKind.Error or LogKind.Exception)
            Errors.Add(text);
    }

    bool IsHere(string name) => !OnTheirWay.Contains(name) && File.Exists(folder + "/" + name);

    public bool IsDoneDownloadingRequired() => OnTheirWay.Count == 0;
    /// <summary>
    /// True as soon as the file is written, even while the name is in OnTheirWay; only IsHere tells
    /// late bundles apart.
    /// </summary>
    public bool IsHasAssetBundle(string bundleName) => File.Exists(folder + "/" + bundleName);
    public bool IsAssetBundleReady(string bundleName) => IsHere(bundleName);
    public bool IsDownloaded(string bundleName) => IsHere(bundleName);
    public void PrioritizeDownloadBundle(string bundleName, int newPriority) => Urgent.Add(bundleName);
    public void TriggerFileChecksOnLoad(string bundleName) => Checked.Add(bundleName);

    public void AddDownloadListener(string bundleName, Action doneCallback)
    {
        // Removing first makes a callback that is registered twice run and count once.
        RemoveDownloadListener(bundleName, doneCallback);
        if (!listeners.TryGetValue(bundleName, out var waiting))
            listeners[bundleName] = waiting = [];
        waiting.Add(doneCallback);
    }

    public void RemoveDownloadListener(string bundleName, Action doneCallback)
    {
        if (listeners.TryGetValue(bundleName, out var waiting))
            waiting.Remove(doneCallback);
    }
}
