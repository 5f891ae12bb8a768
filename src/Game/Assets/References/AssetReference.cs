using System.Collections;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>
/// What a reference means: an object itself, a path in the shipped resources, or an asset of a bundle and maybe a part
/// of that. Two references are equal when this is.
/// </summary>
readonly record struct AssetKey(AssetLoadType Type, object? Direct = null, string? Place = null, string? Asset = null, string? Part = null)
{
    public bool IsInBundle => Type == AssetLoadType.AssetBundle && !string.IsNullOrEmpty(Place) && !string.IsNullOrEmpty(Asset);
}

/// <summary>
/// Names an asset and loads it on demand. Whoever gets the asset from here gives it back here, once for each time;
/// more than was had is never given back, so that nobody can take an asset away from others.
/// </summary>
public abstract class AssetReference<T> : ICopied where T : class
{
    List<AssetLoan>? loans;
    AssetKey cachedKey;
    T? cached;
    int numLoading;

    internal abstract AssetKey Key { get; }

    /// <summary>What is really loaded, where the reference leads to another one.</summary>
    internal virtual AssetKey Target => Key;

    private protected virtual bool IsComparable => true;

    private protected T? Cached => cached is EngineObject { IsDestroyed: true } ? null : cached;

    /// <summary>What was loaded last, if the reference still means it.</summary>
    private protected T? Current => cachedKey == Target ? Cached : null;

    /// <summary>A reference of its own that has loaded nothing yet.</summary>
    public object Copy()
    {
        var copy = (AssetReference<T>)MemberwiseClone();
        copy.Forget();
        return copy;
    }

    public override bool Equals(object? obj) =>
        ReferenceEquals(this, obj) || obj is AssetReference<T> other && other.GetType() == GetType() && IsComparable && other.Key == Key;
    public override int GetHashCode() => Key.GetHashCode();

    public static bool operator ==(AssetReference<T>? a, AssetReference<T>? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(AssetReference<T>? a, AssetReference<T>? b) => !(a == b);

    /// <summary>One more use of the asset. When the reference has come to mean another one, the last use of the old is given back.</summary>
    internal T? Load()
    {
        var key = Begin();
        if (key.Type == AssetLoadType.Standard)
            return key.Direct as T;
        cached = null;
        if (key.Type == AssetLoadType.Resources && !string.IsNullOrEmpty(key.Place))
            cached = Resources.Load<T>(key.Place) ?? Miss(key.Place);
        else if (key.IsInBundle)
            Keep(key, OrvAssetBundle.LoadAsset<T>(key.Place, key.Asset, key.Part));
        return cached;
    }

    /// <summary>
    /// The same with pictures decoded on another thread. Calls back once, at once or later; when the component has gone
    /// by then, nobody is called and nothing stays loaded.
    /// </summary>
    private protected void LoadAsync(Component host, Action<T?>? doneCallback)
    {
        var key = Begin();
        if (key.IsInBundle)
        {
            numLoading++;
            OrvAssetBundle.LoadAssetAsync<T>(key.Place, key.Asset, found =>
            {
                numLoading--;
                Keep(key, found);
                if (host == null)
                    GiveBack(found);
                else
                    doneCallback?.Invoke(found);
            }, key.Part);
        }
        else if (key.Type == AssetLoadType.Resources && !string.IsNullOrEmpty(key.Place))
        {
            numLoading++;
            host.StartTask(CommonUtil.LoadResourceAsync<T>(key.Place, found =>
            {
                numLoading--;
                doneCallback?.Invoke(cached = found);
            }));
        }
        else
        {
            doneCallback?.Invoke(key.Direct as T);
        }
    }

    /// <summary>Ends when no asynchronous load is under way.</summary>
    public IEnumerator WaitForAsyncDone()
    {
        while (numLoading > 0)
            yield return null;
    }

    /// <summary>Gives one use back, if this object was loaded here and is still held.</summary>
    internal void GiveBack(T? asset)
    {
        int at = asset == null || loans == null ? -1 : loans.FindLastIndex(loan => ReferenceEquals(loan.Asset, asset));
        if (at >= 0)
        {
            var loan = loans![at];
            loans.RemoveAt(at);
            loan.GiveBack();
        }
        cached = loans?.Count > 0 ? (T)loans[^1].Asset : null;
    }

    /// <summary>Follows the entries of databases to the asset at their end; nothing when there is none, or when they lead in a ring.</summary>
    private protected static AssetKey Follow(AssetKey key, Func<string?, string?, AssetReference<T>?> lookUp)
    {
        const int longestChain = 8;
        for (int i = 0; i < longestChain && key.Type == AssetLoadType.Database; i++)
            key = lookUp(key.Place, key.Asset)?.Key ?? default;
        return key.Type == AssetLoadType.Database ? default : key;
    }

    private protected void SetCached(T? asset) => cached = asset;

    static T? Miss(string path)
    {
        WrongName.Report($"{typeof(T).Name} among the resources", path);
        return null;
    }

    AssetKey Begin()
    {
        var key = Target;
        if (key != cachedKey)
            GiveBack(cached);
        return cachedKey = key;
    }

    void Keep(AssetKey key, T? found)
    {
        cached = found;
        if (found != null)
            (loans ??= []).Add(new(found, key.Place, key.Asset));
    }

    private protected virtual void Forget() => (loans, cachedKey, cached, numLoading) = (null, default, null, 0);
}
