using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Where an effect's scene object comes from, a pool or an asset, and how it is set up.</summary>
public sealed record VfxSource(string? vfxId, OrvAssetPrefab? prefab, IVfxData?[]? vfxData)
{
    /// <summary>None when there is no such pool or asset.</summary>
    public GameObject? Make(IMatchCombatGameView view)
    {
        var instance = prefab is not null ? prefab.Instantiate() : view.GetVfxFactory()?.Create(vfxId ?? "");
        if (instance == null)
            return null;
        if (vfxData == null || !Array.Exists(vfxData, data => data is IVfxDataTransformParentHandler))
            instance.Transform.SetParent(view.GetEffectParent());
        Vfx.Process(view, vfxData, instance);
        return instance;
    }
}
