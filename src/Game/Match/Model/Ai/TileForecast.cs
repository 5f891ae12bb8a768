using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// What any matched tile would do for a side right now. That depends only on its element and column,
/// so each combination is worked out once for all the moves that are compared.
/// </summary>
public sealed class TileForecast
{
    const int Unknown = -1;

    static readonly DefaultTargetingBehavior targeting = new();
    static readonly Fix64 onePercent = Fix64Util.Percent(1), powerScale = Fix64Util.Percent(33);
    static readonly Ramp killFactor = new(10, 250, 40, 100), manaFactor = new(66, 100, 100, 66);

    readonly int[] attackByElement = new int[TileElementExtension.NUM_ELEMENTS];
    readonly int[] powerByElement = new int[TileElementExtension.NUM_ELEMENTS];
    readonly List<Target> targets = [];
    readonly Dictionary<int, Fix64> attackWeights = [], powerWeights = [];
    int[] attacks = [];
    int columns;
    CombatOptions options = null!;
    Team enemies = null!;

    /// <summary>One enemy and all factors of an attack on it that do not depend on the tile.</summary>
    readonly record struct Target(Team.UnitLocation Location, Fix64 Buffs, Fix64 Kill, Fix64 Mana, Fix64 Priority);

    /// <summary>The base attack of all heroes: the dead still lend theirs.</summary>
    public int AttackSum { get; private set; }

    /// <summary>The combat power of the living heroes.</summary>
    public int PowerSum { get; private set; }

    public void Prepare(Team team, Team enemies, CombatOptions options, int columns)
    {
        (this.enemies, this.options, this.columns) = (enemies, options, columns);
        Array.Clear(attackByElement);
        Array.Clear(powerByElement);
        AttackSum = PowerSum = 0;
        foreach (var unit in team.GetHeroes(ignoreDead: false))
        {
            int element = unit.element.ToIndex();
            attackByElement[element] += unit.attack.baseValue;
            AttackSum += unit.attack.baseValue;
            if (unit.IsDead())
                continue;
            int power = unit.GetStat(StarUnitData.StatType.combatPower);
            powerByElement[element] += power;
            PowerSum += power;
        }

        targets.Clear();
        foreach (var location in enemies.GetTeamFormation())
            if (!location.removedFromBoard)
                targets.Add(new(location, GetBuffFactor(location.unit), GetKillFactor(location.unit), GetManaFactor(location.unit),
                    location.unit.buffManager.GetAiTargetPriority()));

        if (attacks.Length != columns * TileElementExtension.NUM_ELEMENTS)
            attacks = new int[columns * TileElementExtension.NUM_ELEMENTS];
        Array.Fill(attacks, Unknown);
        attackWeights.Clear();
        powerWeights.Clear();
    }

    /// <summary>The share of the side's whole attack, raised to the power: most moves match one of a few sums.</summary>
    public Fix64 GetAttackWeight(int attack, Fix64 exponent) => GetWeight(attackWeights, attack, AttackSum, Fix64.One, exponent);

    public Fix64 GetPowerWeight(int power, Fix64 exponent) => GetWeight(powerWeights, power, PowerSum, powerScale, exponent);

    static Fix64 GetWeight(Dictionary<int, Fix64> known, int part, int whole, Fix64 scale, Fix64 exponent)
    {
        if (!known.TryGetValue(part, out var weight))
            known.Add(part, weight = Fix64.Pow((whole == 0 ? Fix64.Zero : Fix64Util.Ratio(part, whole)) * scale, exponent));
        return weight;
    }

    public int GetPower(MatchBoardTile tile) => tile.element == TileElement.None ? 0 : powerByElement[tile.element.ToIndex()];

    public int GetAttack(MatchBoardTile tile)
    {
        if (tile.element == TileElement.None)
            return 0;
        ref int attack = ref attacks[tile.element.ToIndex() * columns + tile.position.x];
        if (attack == Unknown)
            attack = PreviewTileAttack(tile);
        return attack;
    }

    /// <summary>The front row shields the back row: only the first row with a unit in the tile's column is hit.</summary>
    int PreviewTileAttack(MatchBoardTile tile)
    {
        int attack = attackByElement[tile.element.ToIndex()];
        for (int row = 0; row <= enemies.GetMaxRow(); row++)
        {
            int hits = 0;
            foreach (var target in targets)
                hits += IsHit(target, row, tile) ? 1 : 0;
            if (hits == 0)
                continue;

            var total = Fix64.Zero;
            foreach (var target in targets)
                if (IsHit(target, row, tile))
                {
                    var factor = GetElementFactor(tile.element, target.Location.unit.element) * target.Buffs * target.Kill * target.Mana;
                    total += Fix64Util.Ratio(attack, hits) * factor * target.Priority;
                }
            return Fix64Util.CeilToInt(total);
        }
        return 0;
    }

    bool IsHit(Target target, int row, MatchBoardTile tile) =>
        target.Location.row == row && targeting.IsHitUnit(tile, enemies, target.Location) == true;

    Fix64 GetElementFactor(TileElement tile, TileElement target) =>
        tile.IsStrongAgainst(target) ? options.attackFormulaOptions.elemStrongMultiplier
        : tile.IsWeakAgainst(target) ? options.attackFormulaOptions.elemWeakMultiplier
        : Fix64.One;

    static Fix64 GetBuffFactor(Unit target)
    {
        var factor = Fix64.One;
        var buffs = target.buffManager.BuffList;
        for (int i = 0; i < buffs.Count; i++)
            if (buffs[i].GetBuffGroup() is "Invulnerable" or "Ghost")
            {
                factor = onePercent;
                break;
            }
        int dodge = target.dodgeChance.value;
        return factor * (dodge > 99 ? onePercent : Fix64.One - Fix64Util.Percent(dodge));
    }

    /// <summary>Almost dead is worth finishing.</summary>
    static Fix64 GetKillFactor(Unit target) =>
        target.GetLifeMax() == 0 ? Fix64.One : killFactor.At(Fix64Util.Ratio(target.GetLife(), target.GetLifeMax()));

    /// <summary>Hits charge the target: one that is about to be ready is better left alone.</summary>
    static Fix64 GetManaFactor(Unit target)
    {
        if (target.manaMax == 0 || target.mana >= target.manaMax || target.activeAbility?.isSilenced == true)
            return Fix64.One;
        return manaFactor.At(Fix64Util.Ratio(target.mana, target.manaMax));
    }
}
