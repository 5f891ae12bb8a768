/*
 * Follows the numbers of three built-in buffs, the minion, the temporary life and the rating
 * bonus, through blows, heals, death and removal. Each test gives a buff to the first hero of a
 * fresh duel, where life is 1000 and attack 100, and reads the hero's stats after each step.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Game.Tests.Buffs;

[Collection(SharedState.Name)]
public class BuiltInBuffTests
{
    readonly Duel duel = new();

    BuffMinion Summon(int hp) => (BuffMinion)duel.Give(duel[0], new BuffData(typeof(BuffMinion), "hp", hp, "atk", 10, "def", 5));

    [Fact]
    public void A_minion_soaks_until_it_is_used_up()
    {
        // Must be set before summoning, as it scales the minion's health: 10 × 150% = 15.
        duel[0].minionHPMul = Fix64Util.Percent(150);
        var minion = Summon(10);
        Assert.Equal((15, 110, 5), (minion.maxHealth, duel[0].attack.value, duel[0].defense.value));

        // This damage type passes the minion by: all 20 reach the hero and the minion keeps 15.
        Assert.Equal(20, duel.Strike(duel.Enemy(0), duel[0], 20, DamageTypes.AbilityIgnoreMinion));
        Assert.Equal(15, minion.currentHealth);
        // The minion absorbs 15 of 40, the hero takes 25, and the minion's attack and defence go
        // with it.
        Assert.Equal(25, duel.Strike(duel.Enemy(0), duel[0], 40));
        Assert.Empty(duel[0].buffManager.BuffList);
        Assert.Equal((100, 0), (duel[0].attack.value, duel[0].defense.value));
    }

    [Fact]
    public void A_minion_takes_its_gift_along()
    {
        var gift = new BuffData("BuffAttackUp", new() { ["inc"] = 50, ["maxTurns"] = 1 });
        duel.Give(duel[0], new BuffData(typeof(BuffMinion), "hp", 10, "atk", 0, "childBuffData", gift));
        // The gift has one turn, yet outlasts this end of turn because the minion is still there.
        duel.EndTurn(duel[0]);
        Assert.Equal(150, duel[0].attack.value);
        duel.Strike(duel.Enemy(0), duel[0], 10);
        Assert.Equal(100, duel[0].attack.value);
        Assert.Empty(duel[0].buffManager.BuffList);
    }

    [Fact]
    public void Temporary_life_goes_first_and_is_filled_by_heals()
    {
        duel.Give(duel[0], new BuffData(typeof(BuffTemporaryHP), "startingTempHP", 50));
        // The buffer takes all 30, so no damage is reported and 20 of 50 remain.
        Assert.Equal(0, duel.Strike(duel.Enemy(0), duel[0], 30));
        Assert.Equal((1020, 1050), (duel[0].GetLife(), duel[0].GetLifeMax()));
        duel.Heal(duel[0], 10);
        Assert.Equal(1030, duel[0].GetLife());
        // The remaining 30 absorb their share even of this type, 10 get through, and the raised
        // maximum ends with the buffer.
        Assert.Equal(10, duel.Strike(duel.Enemy(0), duel[0], 40, DamageTypes.AbilityTrueNotMitigatable));
        Assert.Equal(1000, duel[0].GetLifeMax());
    }

    [Fact]
    public void The_ratings_bonus_is_taken_back()
    {
        duel[0].defense.baseValue = 1010;
        var bonus = duel.Give(duel[0], new BuffData(typeof(BuffMMRSystemStatsUp), "mmr", 4000));
        Assert.Equal((1211, 115), (duel[0].defense.value, duel[0].manaChargeSpeed.value));
        // Death takes the bonus of 201 off and revival puts it back once, not twice.
        duel.Strike(duel.Enemy(0), duel[0], 5000);
        Assert.Equal(1010, duel[0].defense.value);
        duel.Heal(duel[0], 10);
        Assert.Equal(1211, duel[0].defense.value);
        duel[0].buffManager.RemoveBuff(duel.Context(), bonus, Buff.DeactivateReason.Dispelled);
        Assert.Equal((1010, 100), (duel[0].defense.value, duel[0].manaChargeSpeed.value));
    }
}
