/*
 * Credits damage and healing to the heroes who cause them, through a buff on every unit of both
 * teams. Watch places the buffs, so it must run once the teams stand; from then on the hooks of
 * the unit that is hurt or healed add the amounts to the shared SimulationTally. Entries go by
 * unit template, so a hero who serves on both sides has one sum.
 */
using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Sits on a unit for a whole battle and writes down who hurt and who healed it. Changes nothing.</summary>
sealed class BattleWitness : Buff
{
    readonly SimulationTally tally;

    BattleWitness(SimulationTally tally)
    {
        this.tally = tally;
        uuid = uint.MaxValue;
        // Whoever comes later finds its place among the others as if nobody were here.
        buffPriority = int.MinValue;
        onDeathAction = OnDeathAction.Disable;
    }

    /// <summary>
    /// One context serves all units, so watching uses up only one of those that the manager's limit
    /// allows.
    /// </summary>
    public static void Watch(MatchCombatGame game, SimulationTally tally)
    {
        var context = game.OnGetNewAbilityContext!();
        foreach (var team in new[] { game.BottomSideTeam, game.TopSideTeam })
        {
            foreach (var unit in team.GetHeroes(ignoreDead: false))
                unit.buffManager.AddBuff(context, new BattleWitness(tally));
        }
    }

    public override CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        foreach (var attacker in damageContext.GetAttackers())
        {
            var hero = tally[attacker.unitTemplateId];
            int damage = damageContext.GetDmg(attacker);
            switch (damageProperty.dmgType)
            {
                case DamageTypes.Tile:
                    hero.tileDamage += damage;
                    break;
                case DamageTypes.System or DamageTypes.DamageShare or DamageTypes.Counterattack:
                    hero.otherDamage += damage;
                    break;
                // Any kind not named above lands here and counts as skill damage.
                default:
                    hero.skillDamage += damage;
                    break;
            }
        }
        return null;
    }

    public override CombatEffect? OnBuffTakeHeal(IAbilityContext context, Unit? caster, int finalHealAmt)
    {
        // Healing without a caster is credited to nobody.
        if (caster != null)
            tally[caster.unitTemplateId].healing += finalHealAmt;
        return null;
    }
}
