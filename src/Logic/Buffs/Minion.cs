using Orvane;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

/// <summary>
/// A small companion who stands between the blow and the hero. The kinds differ only in their looks.
/// A new one relieves the old of its kind: piled up, they would keep the last two heroes standing for ever.
/// </summary>
public abstract class Minion : BuffMinion
{
    protected Minion(string icon)
    {
        minionType = icon;
        iconPrefab = new OrvAssetPrefab(IconBundle, icon);
        stackingBehavior = StackingBehavior.ReplaceSelf;
    }

    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        this.TakeRank(context);
        context.GetGame().StatsTrack(GameStatsType.Minion, this.GetCaster(context));
        return base.OnBuffActivate(context);
    }
}

public sealed class MinionBee() : Minion("bee");

public sealed class MinionDuck() : Minion("plastic-duck");

public sealed class MinionMoth() : Minion("butterfly");

public sealed class MinionSoldier() : Minion("guards");
