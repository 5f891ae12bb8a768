using Orvane.Engine;

namespace Orvane;

/// <summary>
/// What a component shows of an asset that it loads itself. While the asset's bundle is still on its way, the small
/// version from the low-resolution bundle takes its place, and the bundle is fetched before others. What was shown before
/// is only given back when the new one is there, so that a bundle that both lie in stays open.
/// </summary>
/// <param name="owner">Who speaks in the log.</param>
sealed class ShownAsset<T>(string owner, Action<T?> show) where T : class
{
    /// <summary>An asset that only this component knows of.</summary>
    sealed class Stand(AssetKey key) : AssetReference<T>
    {
        internal override AssetKey Key => key;
    }

    const int Urgent = 100;

    AssetReference<T>? wanted, source;
    string? awaited;
    Action? arrived;

    public T? Asset { get; private set; }

    /// <summary>Where the shown asset lies; another place than asked for while the small version is shown.</summary>
    public AssetKey Place => source?.Target ?? default;

    /// <summary>Shows the asset unless it is that of this very reference already.</summary>
    public void Keep(AssetReference<T>? reference)
    {
        if (Asset == null || !ReferenceEquals(wanted, reference))
            Load(reference);
    }

    public void Load(AssetReference<T>? reference)
    {
        StopWaiting();
        wanted = reference;
        var (oldSource, old) = (source, Asset);
        (source, Asset) = (reference, reference?.Load());
        if (Asset == null && reference?.Target is { IsInBundle: true } key && !OrvAssetBundle.IsLoadingDoneForBundle(key.Place))
        {
            LoadSmall(key);
            WaitFor(key.Place, () =>
            {
                OrvDebug.Log($"{owner} {awaited} has finished downloading. Swapping {typeof(T).Name.ToLowerInvariant()}.");
                Load(reference);
            });
        }
        show(Asset);
        oldSource?.GiveBack(old);
    }

    public void Unload()
    {
        StopWaiting();
        var (oldSource, old) = (source, Asset);
        (source, Asset) = (null, null);
        show(null);
        oldSource?.GiveBack(old);
    }

    void LoadSmall(AssetKey key)
    {
        var bundle = OrvAssetBundle.GetLowResBundleName(key.Place);
        if (bundle == key.Place || !OrvAssetBundle.HasBundle(bundle))
            return;
        source = new Stand(key with { Place = bundle });
        Asset = source.Load();
    }

    void WaitFor(string? bundle, Action then)
    {
        var variant = OrvAssetBundle.GetVariantAssetBundleName(bundle);
        if (variant == null || !OrvAssetBundle.HasBundle(variant))
            return;
        OrvDebug.Log($"{owner} waiting for {variant} to finish downloading");
        (awaited, arrived) = (variant, then);
        OrvAssetBundle.PrioritizeDownloadBundle(variant, Urgent);
        OrvAssetBundle.AddDownloadListener(variant, then);
    }

    public void StopWaiting()
    {
        if (awaited != null)
            OrvAssetBundle.RemoveDownloadListener(awaited, arrived!);
        awaited = null;
    }
}
