using System.Collections;
using Orvane.AssetBundle;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>
/// The one place where the game loads assets out of bundles. Each loaded asset has a count of users; a bundle none of
/// whose assets has a user is closed some frames later, and whatever was taken from it then counts as destroyed.
/// </summary>
public static partial class OrvAssetBundle
{
    public delegate void LoadingDelegate();

    const float SweepPauseBeforeSettings = 1;

    static readonly Dictionary<string, BundleCache> m_bundleCache = [];
    static readonly List<string> unloadThisFrame = [];
    static bool hasOpened;

    static OrvAssetBundle()
    {
        // Whoever opens a bundle for good shall find downloaded ones, too.
        Bundles.Locate = static name => GetBundleLoadPath(name) ?? BundleRootPathStream + name;
        Bundles.Damaged += static name => FrameLoop.Post(() => Fail("[OrvAssetBundle] Failed to load asset: damage in " + name, name));
        FrameLoop.Input += NextFrame;
        RestartHelper.AtEveryRestart(UnloadAll);
    }

    /// <summary>A bundle has been opened. Texts wait for it while their font's bundle is missing.</summary>
    public static event LoadingDelegate? onLoadingDone;

    /// <summary>Who brings bundles to this device.</summary>
    public static IBundleDelivery bundleDownloader { get; set; } = new ShippedBundles();

    /// <summary>Game time of the last load.</summary>
    public static float lastBundleLoadAt { get; private set; } = -1;

    public static bool isResourceUnloadRequested { get; private set; }

    /// <summary>The open bundles by the names of their variants.</summary>
    public static IReadOnlyDictionary<string, BundleCache> LoadedBundles => m_bundleCache;

    /// <summary>Another number after each <see cref="UnloadAll"/>: what was taken before needn't be given back.</summary>
    internal static int Era { get; private set; }

    static int UnloadBuffer => ClientConfig.config.assetBundleUnloadBuffer is >= 0 and var frames ? frames : 8;

    /// <summary>Wakes the layer, so that downloaded files go before shipped ones from now on. Any other call does so too.</summary>
    public static void Init() { }

    /// <summary>Asks for everything that nobody uses to be let go, as soon as no load has come for a while.</summary>
    public static void RequestUnloadResources() => isResourceUnloadRequested = true;

    /// <summary>Opens the bundle if need be, so that its assets can be had at once.</summary>
    public static bool IsLoadingDoneForBundle(string? bundleName) =>
        LoadAssetBundle(GetVariantAssetBundleName(bundleName), isIgnoreError: true)?.assetBundle.IsWhole() == true;

    public static bool IsAssetBundleLoaded(string? bundleName) => GetVariantAssetBundleName(bundleName) is { } variant && m_bundleCache.ContainsKey(variant);

    /// <summary>The bundle is here or can be fetched.</summary>
    public static bool HasBundle(string? variantBundleName) =>
        variantBundleName != null && (m_bundleCache.ContainsKey(variantBundleName) || bundleDownloader.IsHasAssetBundle(variantBundleName));

    public static void PrioritizeDownloadBundle(string variantBundleName, int newPriority) =>
        bundleDownloader.PrioritizeDownloadBundle(variantBundleName, newPriority);

    public static void AddDownloadListener(string variantBundleName, Action doneCallback) =>
        bundleDownloader.AddDownloadListener(variantBundleName, doneCallback);

    public static void RemoveDownloadListener(string variantBundleName, Action doneCallback) =>
        bundleDownloader.RemoveDownloadListener(variantBundleName, doneCallback);

    /// <summary>The open bundle; it closes by itself when nothing of it is taken.</summary>
    public static BundleCache? LoadAssetBundle(string? variantBundleName, bool isIgnoreError = false)
    {
        if (string.IsNullOrEmpty(variantBundleName))
            return null;
        if (!m_bundleCache.TryGetValue(variantBundleName, out var cache))
        {
            bool isInCode = Templates.HasBundle(variantBundleName);
            string? path = GetBundleLoadPath(variantBundleName, !isIgnoreError && !isInCode);
            if (BundleContent.Open(variantBundleName, path) is not { } content)
            {
                if (path != null && !isIgnoreError)
                    Fail("[OrvAssetBundle] AssetBundle Loading Failed, while File Exist: " + path, variantBundleName);
                return null;
            }
            m_bundleCache[variantBundleName] = cache = new(content);
            hasOpened = true;
        }
        cache.Stay(UnloadBuffer);
        return cache;
    }

    /// <summary>The same as a task. Opening reads only an index, so the callback comes in its first step.</summary>
    public static IEnumerator LoadAssetBundleAsync(string? variantBundleName, Action<BundleCache?>? doneCallback, bool isIgnoreError = false)
    {
        var cache = LoadAssetBundle(variantBundleName, isIgnoreError);
        doneCallback?.Invoke(cache);
        yield break;
    }

    /// <summary>Starts the countdown to a bundle's end anew. It only runs while nothing of the bundle is in use.</summary>
    public static void UnloadAssetBundle(string variantBundleName)
    {
        if (m_bundleCache.TryGetValue(variantBundleName, out var cache))
            cache.Stay(UnloadBuffer);
        else
            Log.Error("Asset Bundle not loaded: " + variantBundleName);
    }

    /// <summary>Closes all bundles at once, whoever still uses them, for a game that starts over.</summary>
    public static void UnloadAll()
    {
        OrvDebug.Log("Unloading all asset bundles");
        foreach (var cache in m_bundleCache.Values)
            cache.assetBundle.Close();
        m_bundleCache.Clear();
        Era++;
    }

    static void NextFrame()
    {
        SweepResources();
        int buffer = UnloadBuffer;
        foreach (var (name, cache) in m_bundleCache)
            if (cache.IsOver(buffer))
                unloadThisFrame.Add(name);
        foreach (string name in unloadThisFrame)
        {
            m_bundleCache.Remove(name, out var cache);
            cache!.assetBundle.Close();
            OrvDebug.Log("[OrvAssetBundle].Update Unloaded " + name);
        }
        unloadThisFrame.Clear();
        if (!hasOpened)
            return;
        hasOpened = false;
        onLoadingDone?.Invoke();
    }

    static void SweepResources()
    {
        if (!isResourceUnloadRequested
            || Time.Now - lastBundleLoadAt < (AssetSettings.Current?.assetBundleResourceUnloadMinThreshold ?? SweepPauseBeforeSettings))
            return;
        OrvDebug.Log("[OrvAssetBundle].OnUpdateResourceUnload UnloadingUnUsedAssets");
        isResourceUnloadRequested = false;
        Resources.Sweep();
    }

    /// <summary>Reports a file that is here but of no use, and has it fetched again.</summary>
    static void Fail(string message, string variantBundleName)
    {
        Log.Error(message);
        bundleDownloader.TriggerFileChecksOnLoad(variantBundleName);
    }
}
