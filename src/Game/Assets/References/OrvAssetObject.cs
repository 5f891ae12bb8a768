using System.Text.Json.Serialization;
using Orvane.Engine;

namespace Orvane;

/// <summary>Names an asset of any kind. It holds one use of what it loaded last, however often it is asked.</summary>
public class OrvAssetObject<T> : AssetReference<T> where T : class
{
    public AssetLoadType assetType;
    [JsonIgnore] public T? asset;
    public string? resourcePath;
    public string? assetBundleName;
    public string? assetName;

    internal override AssetKey Key => assetType switch
    {
        AssetLoadType.AssetBundle => new(assetType, null, assetBundleName, assetName),
        AssetLoadType.Resources => new(assetType, null, resourcePath),
        _ => new(AssetLoadType.Standard, asset),
    };

    T? held;
    AssetKey heldKey;
    int heldEra;

    public virtual T? GetAsset()
    {
        DropOutdated();
        if (held == null)
            Hold(Load());
        return held;
    }

    /// <inheritdoc cref="AssetReference{T}.LoadAsync"/>
    public void GetAssetAsync(Component host, Action<T?>? doneCallback)
    {
        DropOutdated();
        LoadAsync(host, found =>
        {
            Hold(found);
            doneCallback?.Invoke(found);
        });
    }

    public virtual void UnloadAsset() => Hold(null);

    private protected override void Forget()
    {
        base.Forget();
        held = null;
    }

    /// <summary>Before the new load: other names may lead to the same object, whose new use must not go in place of the old.</summary>
    void DropOutdated()
    {
        if (heldKey != Target || heldEra != OrvAssetBundle.Era)
            Hold(null);
    }

    void Hold(T? found)
    {
        var old = held;
        (held, heldKey, heldEra) = (found, Target, OrvAssetBundle.Era);
        GiveBack(old);
    }
}

/// <summary>Names a material and hands out a copy of its own, which its owner may change.</summary>
public sealed class OrvAssetMaterial : OrvAssetObject<Material>
{
    Material? m_createdMat, original;

    public override Material? GetAsset()
    {
        if (base.GetAsset() is not { } loaded)
            return null;
        if (!ReferenceEquals(original, loaded))
            (original, m_createdMat) = (loaded, loaded.Copy());
        return m_createdMat;
    }

    public override void UnloadAsset()
    {
        base.UnloadAsset();
        original = m_createdMat = null;
    }

    private protected override void Forget()
    {
        base.Forget();
        original = m_createdMat = null;
    }
}
