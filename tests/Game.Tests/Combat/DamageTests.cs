/*
 * Pins the arithmetic of damage and the exact number of random rolls each step uses. The battle is
 * connected but not started, so no turn has spent rolls or changed a unit before a test begins.
 * Chances and the spread are set by hand where a fixed outcome is needed. The roll counts matter
 * as much as the values, because one roll more or less shifts all that follow in a stored battle.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Combat;

public class DamageTests
{
    readonly Battle battle = new(1, Heroes.All(), Heroes.All(), isStarted: false);

    MatchCombatGame Game => battle.game;

    static DamageContext Make(params (Unit unit, Fix64 damage)[] damages) => DamageContext.Create(damages);

    [Fact]
    public void What_is_added_is_shared_by_what_each_attacker_does()
    {
        Unit first = battle.Bottom(0), second = battle.Bottom(1);
        // With no damage to measure by, the 10 are split evenly, 5 each.
        var nothing = Make((first, 0), (second, 0));
        nothing.AddDmg(10, "test");
        Assert.Equal((5, 5), (nothing.GetDmg(first), nothing.GetDmg(second)));

        // Shares of 30 and 10 divide the added 10 as 7.5 and 2.5. The log is read here because it
        // keeps fractions, which GetDmg rounds.
        var context = Make((first, 30), (second, 10));
        context.AddDmg(10, "test");
        Assert.Equal(["37.5", "12.5"], context.GetConsolidatedDamageLog().Select((entry, i) => (entry.change + (i == 0 ? 30 : 10)).ToString()));
        // Setting the whole to 20 keeps the ratio of three to one, so 15 and 5. The original 40
        // stays as it was, and 30 of 40 gives the 75 percent.
        context.SetDmg(20, "test");
        Assert.Equal((15, 5, 20, 40), (context.GetDmg(first), context.GetDmg(second), context.GetDmg(), context.GetOriginalDmg()));
        Assert.Equal(Fix64Util.Percent(75), context.GetOriginalRatio(first));

        // A copy is a blow of its own, with a new id and an empty log.
        var copy = (DamageContext)context.Clone();
        Assert.Empty(copy.GetConsolidatedDamageLog());
        Assert.NotEqual(context.GetDamageContextId(), copy.GetDamageContextId());
    }

    [Fact]
    public void A_part_is_rounded_up_and_the_whole_to_the_nearest()
    {
        Unit first = battle.Bottom(0), second = battle.Bottom(1);
        var part = Fix64Util.Ratio(72, 10);
        var context = Make((first, part), (second, part));
        // Each part of 7.2 becomes 8, but the whole is rounded from 14.4 to 14. Adding up rounded
        // parts would give 16.
        Assert.Equal((8, 14), (context.GetDmg(first), context.GetDmg()));
    }

    [Theory]
    [InlineData(1000, 100, 1000)]
    [InlineData(1000, 0, 10000)]
    [InlineData(1000, 20000, 10)]
    [InlineData(1000, 200, 500)]
    public void Defence_counts_against_that_of_a_plain_hero(int attack, int defense, int damage)
    {
        // Closing the random range at one takes the spread away, so the rows can expect fixed
        // numbers. Damage is attack times 100 / defence, with that factor held between 0.01 and
        // 10: defence 0 gives 10000, and 20000 gives 10 rather than 5.
        Game.CombatOptions.attackFormulaOptions.randomRangeMin = Game.CombatOptions.attackFormulaOptions.randomRangeMax = Fix64.One;
        Assert.Equal(damage, Game.DamageFormulaDMRScaling(attack, defense, 1), 1.0);
    }

    [Fact]
    public void Every_roll_costs_what_replays_count_on()
    {
        Unit attacker = battle.Bottom(0), target = battle.Top(0);
        int Count(Action roll)
        {
            int before = Game.RandomGenerator.numRolls;
            roll();
            return Game.RandomGenerator.numRolls - before;
        }

        Assert.Equal(2, Count(() => Game.DamageFormulaDMRScaling(100, 100, 1)));
        // Two units are passed, yet a single roll decides for both.
        Assert.Equal(1, Count(() => Assert.True(Game.RollHit([attacker, target]))));
        Assert.Equal(1, Count(() => Assert.False(Game.RollDodge(target))));

        var context = DamageContext.Create(attacker, 50);
        attacker.critChance.baseValue = 0;
        // A chance of zero is settled without a roll, while a certain hit still costs one and
        // doubles 50 to 100.
        Assert.Equal(0, Count(() => Game.RollCritical(context)));
        attacker.critChance.baseValue = 100;
        Assert.Equal(1, Count(() => Game.RollCritical(context)));
        Assert.Equal(100, context.GetDmg());

        // The first flag decides whether hit and dodge are rolled at all: none without it, two
        // with it.
        Assert.Equal(0, Count(() => Game.GetAbilityDamage(attacker, target, false, false, context)));
        Assert.Equal(2, Count(() => Game.GetAbilityDamage(attacker, target, true, false, context)));
        target.dodgeChance.baseValue = 100;
        Assert.Equal(DamageFlags.Dodge, Game.GetAbilityDamage(attacker, target, true, true, context));
        attacker.hitChance.baseValue = 0;
        // A miss is settled by the first roll, so the dodge is not rolled any more.
        Assert.Equal(1, Count(() => Assert.Equal(DamageFlags.Miss, Game.GetAbilityDamage(attacker, target, true, true, context))));
        Assert.Equal((0, "dodge"), (context.GetDmg(), context.GetConsolidatedDamageLog()[^1].reason));
    }

    /// <summary>Looks at the next roll and gives just enough chance for it, then one point less.</summary>
    [Fact]
    public void Chances_count_to_the_last_point()
    {
        Unit attacker = battle.Bottom(0), target = battle.Top(0);
        // Builds a second generator from the current state, so looking ahead does not use up the
        // real roll. It has to be asked again before each check, because the check before has
        // moved the stream on.
        int NextRoll() => new RandomUtil.Generator(Game.RandomGenerator.state).Range(0, 100);
        for (int i = 0; i < 200; i++)
        {
            int missing = i % 2;
            // A roll succeeds when it lies below the chance. For a roll of 41 a chance of 42 is
            // enough and 41 is not.
            attacker.hitChance.baseValue = NextRoll() + 1 - missing;
            Assert.Equal(missing == 0, Game.RollHit([attacker]));
            target.dodgeChance.baseValue = NextRoll() + 1 - missing;
            Assert.Equal(missing == 0, Game.RollDodge(target));

            // Critical hits ask for one point less, but never come without any.
            var blow = DamageContext.Create(attacker, 50);
            // Here a roll equal to the chance succeeds, so 41 is enough for 41. The chance is kept
            // from going below zero, and at zero even a roll of 0 brings no critical hit.
            attacker.critChance.baseValue = Math.Max(0, NextRoll() - missing);
            bool isCritical = missing == 0 && attacker.critChance.value > 0;
            Game.RollCritical(blow);
            Assert.Equal(isCritical ? 100 : 50, blow.GetDmg());
        }
    }

    /// <summary>
    /// The spread costs two rolls, and hit and dodge two more where the type can miss, which makes
    /// 4 for a plain skill. A flat bonus adds another two. The true bonus is the same in each row
    /// and so does not explain any difference.
    /// </summary>
    [Theory]
    [InlineData(DamageTypes.Ability, 0, 4)]
    [InlineData(DamageTypes.Ability, 50, 6)]
    [InlineData(DamageTypes.AbilityIgnoreShieldAndMinion, 0, 4)]
    [InlineData(DamageTypes.AbilityTrueNotMitigatable, 0, 2)]
    [InlineData(DamageTypes.Counterattack, 0, 2)]
    public void A_skills_blow_rolls_for_its_spread_and_when_it_can_miss(DamageTypes type, int flatBonus, int rolls)
    {
        int done = 0, before = Game.RandomGenerator.numRolls;
        Fx.Damage.AbilitySingleTarget(Game.OnGetNewAbilityContext!(), battle.Bottom(0), battle.Top(0), 1, ref done, flatBonus, trueBonus: 25, type);
        Assert.Equal(rolls, Game.RandomGenerator.numRolls - before);
    }
}
