/*
 * Keeps the set of effects that hold up the game and makes copies of effect templates. Effects
 * enter and leave the set through the static methods, which act on the one living instance and do
 * nothing, or answer false or 0, when there is none. The game asks HasBlockingEffectInPlay, which
 * also clears out effects that were destroyed while still blocking.
 */
using Orvane.Engine;
using Orvane.Zarkona.Model;

namespace Orvane;

/// <summary>Makes effects from templates and knows which of those in play the game has to wait for. Without one nothing blocks.</summary>
public sealed class EffectManager : Component
{
    public sealed class ElementEffects : TileElementObjects<EffectObjectPool>;

    public ElementEffects bubbleBurstPools = new();

    /// <summary>
    /// A set, so blocking twice still needs only one unblocking.
    /// </summary>
    readonly HashSet<Effect> blockingEffectsInPlay = [];

    /// <summary>The first one that lives.</summary>
    public static EffectManager? instance { get; private set; }

    public static void BlockEffect(Effect effect) => instance?.blockingEffectsInPlay.Add(effect);

    /// <summary>
    /// True only if the effect was blocking. Calling it again does no harm, which Effect relies on
    /// when it unblocks on being disabled.
    /// </summary>
    public static bool UnblockEffect(Effect effect) => instance?.blockingEffectsInPlay.Remove(effect) == true;

    public static bool IsEffectBlocking(Effect effect) => instance?.blockingEffectsInPlay.Contains(effect) == true;

    public static void ClearBlockingEffects() => instance?.blockingEffectsInPlay.Clear();

    /// <summary>
    /// Does not clear out destroyed effects, so it can be above 0 where HasBlockingEffectInPlay
    /// would answer false.
    /// </summary>
    public static int GetBlockingEffectsCount() => instance?.blockingEffectsInPlay.Count ?? 0;

    public static bool HasBlockingEffectInPlay()
    {
        if (instance is not { } manager)
            return false;
        // Counted before the removal, so the logged number includes the destroyed ones.
        int count = manager.blockingEffectsInPlay.Count;
        if (manager.blockingEffectsInPlay.RemoveWhere(static effect => effect.IsDestroyed) > 0)
            Log.Error("blockingEffectsInPlay has null effect. Someone forgot to unblock!: EffectsCount: " + count);
        return manager.blockingEffectsInPlay.Count > 0;
    }

    /// <summary>A copy that does not play yet.</summary>
    public static Effect SpawnEffect(GameObject? spawner, Effect? template, Transform? parent = null)
    {
        if (template == null)
            throw new ArgumentException("Invalid prefab");
        var effect = template.GameObject.Copy(parent, keepWorldPlace: true).GetComponent<Effect>()!;
        effect.spawner = spawner;
        return effect;
    }

    protected override void OnCreated()
    {
        if (instance is null)
            instance = this;
        else
            Destroy();
    }

    protected override void OnDestroyed()
    {
        // A surplus manager destroyed in OnCreated also comes through here and must not clear the
        // first one's place.
        if (ReferenceEquals(instance, this))
            instance = null;
    }
}
