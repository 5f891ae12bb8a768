/*
 * Picks the caster of a skill and then its target, each by a weighted draw. GetNextAction asks for
 * the caster first and passes it on, because the caster's ability influences how enemies are
 * weighed. Both steps refill the shared candidates and weights lists, where the same index must
 * mean the same unit.
 */
using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Whose skill, and on whom.</summary>
public sealed partial class CombatAI
{
    /// <summary>
    /// Static fields initialize in written order, so quarter must stay before threeQuarters.
    /// </summary>
    static readonly Fix64 quarter = Fix64Util.Ratio(1, 4), threeQuarters = 3 * quarter;
    static readonly Fix64 oneTenth = Fix64Util.Ratio(1, 10), nineTenths = Fix64Util.Ratio(9, 10);
    static readonly Ramp manaFactor = new(75, 100, 100, 150);

    readonly List<Unit> candidates = [];

    /// <summary>Prefers healthy heroes.</summary>
    Unit? GetUnitSpellToCast()
    {
        candidates.Clear();
        weights.Clear();
        foreach (var unit in combatGame.GetTeam(mySide).GetHeroes(ignoreDead: true))
        {
            // A skipped hero enters neither list, which keeps the indexes matched.
            if (!unit.IsSkillReady())
                continue;
            // Life above the maximum counts as full health.
            var health = Share(Math.Min(unit.life, unit.lifeMax), unit.lifeMax);
            candidates.Add(unit);
            // Full health gives 1, capped to 0.75; half health gives 0.75 * 0.25 + 0.25 = 0.4375;
            // near death it approaches 0.25, so a weak hero can still be drawn.
            weights.Add(Fix64Util.Clamp(threeQuarters * Fix64.Pow(health, 2) + quarter, quarter, threeQuarters));
        }
        int index = ChooseByWeight(out _, out _);
        return index < 0 ? null : candidates[index];
    }

    Unit? GetUnitSpellTarget(Unit caster)
    {
        var enemies = combatGame.GetOtherTeam(mySide);
        candidates.Clear();
        weights.Clear();
        foreach (var target in enemies.GetHeroes(ignoreDead: true))
        {
            var weight = GetEnemyTargetWeight(target, enemies, caster);
            // Blurred before the check below, so an enemy that can't be targeted uses up chance as
            // well and the sequence of draws stays the same.
            var blurred = Blur(weight, out var randomWeight);
            candidates.Add(target);
            // The 0 keeps the entry in step with candidates while ruling the unit out.
            weights.Add(enemies.CanBePrimaryTarget(target.unitCombatId) ? blurred : 0);
            CombatTrace.Write(
                $"[CombatAI].GetUnitSpellTarget Target ({target.unitTemplateId}) finalWeight: {weights[^1]} randomWeight: " +
                $"{randomWeight} weight: {weight} percentRandomness: {percentRandomness}");
        }
        int index = ChooseByWeight(out var draw, out _);
        // With no target the result is null, and GetNextAction still casts, with target id 0.
        var chosen = index < 0 ? null : candidates[index];
        CombatTrace.Write($"[CombatAI].GetUnitSpellTarget ChooserRNG {draw}");
        CombatTrace.Write($"[CombatAI].GetUnitSpellTarget ChoosenIndex {index} ({chosen?.unitTemplateId})");
        return chosen;
    }

    /// <summary>Prefers the wounded, those about to cast, and whomever buffs and the skill itself single out.</summary>
    static Fix64 GetEnemyTargetWeight(Unit target, Team enemies, Unit caster)
    {
        int life = Math.Min(target.life, target.lifeMax);
        var missing = Share(target.lifeMax - life, target.lifeMax);
        // An unhurt enemy scores 0.1, one missing half its life 0.9 * 0.25 + 0.1 = 0.325, and one
        // missing 90 percent reaches 0.829, capped to 0.75.
        var score = Fix64Util.Clamp(nineTenths * Fix64.Pow(missing, 2) + oneTenth, oneTenth, Fix64Util.Percent(75));
        var result = score;
        // Units without mana skip this factor, which also avoids dividing by zero.
        if (target.manaMax != 0)
            result *= manaFactor.At(Fix64Util.Ratio(target.mana, target.manaMax));
        result *= target.buffManager.GetAiTargetPriority();
        result *= GetSkillMultiplier(target, enemies, caster);
        CombatTrace.Write(
            $"[CombatAI].GetEnemyTargetWeight ({target.unitTemplateId}) maxHP: {target.lifeMax} curHP: {life} " +
            $"percentMissingHP: {missing} oneTenth: {oneTenth} score: {score} finalResult: {result}");
        return result;
    }

    /// <summary>
    /// A missing ability or template gives the neutral factor 1. So does an exception, which is
    /// logged, so that one failing ability doesn't stop the whole choice.
    /// </summary>
    static Fix64 GetSkillMultiplier(Unit target, Team enemies, Unit caster)
    {
        try
        {
            return caster.activeAbility?.AbilityTemplate?.GetAiTargetingMultiplier(target, enemies) ?? Fix64.One;
        }
        catch (Exception error)
        {
            OrvDebug.LogWarning("[CombatAI].GetEnemyTargetWeight failed to get aiTargetPriorityFromSpell: " + error);
            return Fix64.One;
        }
    }
}
