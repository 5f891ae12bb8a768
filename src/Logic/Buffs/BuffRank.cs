using Orvane.Zarkona.MatchCombat;

/// <summary>
/// Who acts first when a blow arrives. Whatever changes its strength comes before all of these, at the usual 1000;
/// minions stand at 20002 and temporary life at 30000.
/// </summary>
static class BuffRank
{
    public const int Sharing = 5000;
    public const int Shield = 10000;
    public const int LastWord = 40000;

    /// <summary>
    /// The list is no full sort: a buff that arrives late can land behind some that should act after it. Those step back,
    /// in their order, so that for example a shield acts before every minion.
    /// </summary>
    public static void TakeRank(this Buff buff, IAbilityContext context)
    {
        if (buff.GetOwner(context)?.buffManager is not { } manager)
            return;
        var before = manager.BuffList;
        bool isBehind = false;
        for (int i = 0; i < before.Count && before[i] != buff; i++)
            isBehind |= before[i].buffPriority > buff.buffPriority;
        for (int i = 0; isBehind && i < before.Count; i++)
            if (before[i].buffPriority > buff.buffPriority)
                manager.UpdateBuffPriorityPosition(before[i]);
    }
}
