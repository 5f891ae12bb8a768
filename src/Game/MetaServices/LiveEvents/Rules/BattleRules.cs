/*
 * Defines event rules that pay for single deeds in a battle, such as a kill, a heal or a combo.
 * The shared base keeps the points per deed in points and the turn limit in values, and builds the
 * text keys from each subclass's Term. A typical subclass therefore supplies two numbers, the
 * statistic in Counted and a Term. The kill rule departs from this: it has no statistic and no
 * turn limit, and its points depend on the stars of the enemy.
 */
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.Util;

namespace Orvane.Zarkona.LiveEvents;

/// <summary>Points for each time that something is done in the first turns of a battle, whoever wins it.</summary>
public abstract class OrvChallengeRuleCoreCombat : OrvChallengeRule
{
    public const string KEY_TURN_LIMIT = "turnLimit";

    protected OrvChallengeRuleCoreCombat(int pointsPerAction, int turnLimit) : base(isNeedFreeChestSlot: true, pointsPerAction)
    {
        // A limit of 0 or less is not stored, so GetInt then gives -1. A rule without a limit has
        // to override GetExplainDescription, as the kill rule does, or its text would be given -1
        // turns.
        if (turnLimit > 0)
            values[KEY_TURN_LIMIT] = Digits(turnLimit);
    }

    /// <summary>The statistic of a battle that it goes by, if it is one.</summary>
    public virtual GameStatsType? Counted => null;

    /// <summary>
    /// The middle of the text keys: "Buff" leads to LiveEvents/ChallengeRuleBuffDes and
    /// LiveEvents/ChallengeRuleBuffDesShort, so changing it changes which texts are looked up.
    /// </summary>
    protected abstract string Term { get; }

    public override StringParamLoc GetDescription() => Words($"ChallengeRule{Term}Des");
    public override StringParamLoc GetDescriptionShort() => Words($"ChallengeRule{Term}DesShort");
    public override StringParamLoc GetPointsDescription() => Digits(points[0]);
    public override StringParamLoc GetExplainDescription() => Words("ChallengeRuleCoreExplain", GetInt(KEY_TURN_LIMIT));
}

/// <summary>For each enemy who falls, by their stars.</summary>
public sealed class OrvChallengeRuleKills : OrvChallengeRuleCoreCombat
{
    /// <summary>
    /// Replaces the base's single 0 with one value per star level, lowest first, and passes -1 so
    /// that no turn limit is stored.
    /// </summary>
    public OrvChallengeRuleKills() : base(0, -1) => points = [2, 4, 8, 12];

    protected override string Term => "Kill";

    /// <summary>
    /// Star levels count from 1 and are clamped to the table: 3 gives 8, while 0 gives 2 and 5
    /// gives 12 instead of an index out of range.
    /// </summary>
    public int GetPoints(int starLvl) => points[Math.Clamp(starLvl - 1, 0, points.Length - 1)];

    public override StringParamLoc GetPointsDescription() => Range(GetPoints(1), GetPoints(4));

    public override StringParamLoc GetExplainDescription() =>
        Words("ChallengeRuleKillExplain", TooltipConstants.Star, 1, GetPoints(1), 2, GetPoints(2), 3, GetPoints(3), 4, GetPoints(4));
}

public sealed class OrvChallengeRuleBuffs() : OrvChallengeRuleCoreCombat(10, 10)
{
    public override GameStatsType? Counted => GameStatsType.AllyBuff;
    protected override string Term => "Buff";
}

public sealed class OrvChallengeRuleCombos() : OrvChallengeRuleCoreCombat(10, 10)
{
    public override GameStatsType? Counted => GameStatsType.MatchCombos;
    protected override string Term => "Combos";
}

public sealed class OrvChallengeRuleDebuffs() : OrvChallengeRuleCoreCombat(10, 10)
{
    public override GameStatsType? Counted => GameStatsType.EnemyDebuff;
    /// <summary>
    /// The capital B belongs to the text key, unlike in the class name.
    /// </summary>
    protected override string Term => "DeBuff";
}

public sealed class OrvChallengeRuleFormSpecial() : OrvChallengeRuleCoreCombat(20, 10)
{
    public override GameStatsType? Counted => GameStatsType.SpecialTileFormed;
    protected override string Term => "FormSpecial";
}

public sealed class OrvChallengeRuleHeal() : OrvChallengeRuleCoreCombat(10, 10)
{
    public override GameStatsType? Counted => GameStatsType.Heal;
    protected override string Term => "Heal";
}

public sealed class OrvChallengeRuleMatchSpecial() : OrvChallengeRuleCoreCombat(20, 10)
{
    public override GameStatsType? Counted => GameStatsType.SpecialTileMatched;
    protected override string Term => "SpecialMatched";
}

public sealed class OrvChallengeRuleMinion() : OrvChallengeRuleCoreCombat(10, 10)
{
    public override GameStatsType? Counted => GameStatsType.Minion;
    protected override string Term => "Minion";
}

public sealed class OrvChallengeRuleShield() : OrvChallengeRuleCoreCombat(10, 10)
{
    public override GameStatsType? Counted => GameStatsType.Shield;
    protected override string Term => "Shield";
}

public sealed class OrvChallengeRuleSpellKill() : OrvChallengeRuleCoreCombat(30, 10)
{
    public override GameStatsType? Counted => GameStatsType.SpellKill;
    protected override string Term => "SpellKill";
}

public sealed class OrvChallengeRuleSpells() : OrvChallengeRuleCoreCombat(20, 10)
{
    public override GameStatsType? Counted => GameStatsType.Spell;
    protected override string Term => "Spell";
}

public sealed class OrvChallengeRuleSwap() : OrvChallengeRuleCoreCombat(30, 10)
{
    public override GameStatsType? Counted => GameStatsType.Swap;
    protected override string Term => "Swap";
}
