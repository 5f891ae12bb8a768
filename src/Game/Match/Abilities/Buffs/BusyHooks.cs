using System.Runtime.CompilerServices;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>The hooks that every match or tile calls, named as their methods. Most buffs care for one or none, and are spared the rest.</summary>
[Flags]
enum BusyHooks
{
    OnBuffPreModifyMana = 1 << 0,
    OnBuffModifyMana = 1 << 1,
    OnBuffPreDealDamage = 1 << 2,
    OnBuffDealDamage = 1 << 3,
    OnBuffPreTakeDamage = 1 << 4,
    OnBuffTakeDamage = 1 << 5,
    OnBuffPreMatchTiles = 1 << 6,
    OnBuffMatchTiles = 1 << 7,
    OnBuffEndOfAbilityContext = 1 << 8,
}

static class BusyHooksOfClass
{
    // Weak, so that a logic assembly that was replaced can be unloaded.
    static readonly ConditionalWeakTable<Type, object> known = [];

    /// <summary>Those that the buff's class overrides.</summary>
    public static BusyHooks Find(Buff buff) => (BusyHooks)known.GetValue(buff.GetType(), static type => Enum.GetValues<BusyHooks>()
        .Where(hook => type.GetMethod(hook.ToString())!.DeclaringType != typeof(Buff)).Aggregate(default(BusyHooks), (all, hook) => all | hook));
}
