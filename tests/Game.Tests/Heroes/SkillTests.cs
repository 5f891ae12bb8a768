/*
 * Casts hero skills in a small duel and checks what they do to life, mana, shields and stats. Cast
 * arms the hero, fills its mana, casts, and answers the life lost by slot, so the tests can
 * compare one loss with another instead of knowing the damage in points. Learn gives a passive and
 * casts it at once. The duel is new for each test case, because xunit makes a new instance of the
 * class for each.
 */
using Orvane.Game.Tests.Buffs;
using Orvane.Game.Tests.Foundation;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Game.Tests.HeroSkills;

/// <summary>The heroes' skills at level 1, in a fight where every blow is worth exactly what it says.</summary>
[Collection(SharedState.Name)]
public class SkillTests
{
    readonly Duel duel = new();

    /// <summary>Fills the hero's bar and lets it cast; answers the life that each enemy lost.</summary>
    int[] Cast(Unit hero, string skill, Unit target)
    {
        // The instance is replaced only when the skill differs, so a second cast of the same skill
        // goes on with whatever the first one left in it.
        if (hero.activeAbility?.abilityID != skill)
            hero.activeAbility = new AbilityInstance(skill, 1);
        var enemies = hero.GetOtherTeam(duel.Game)!;
        // Lives copies the numbers into a new array, so this one keeps the old values while the
        // call after the cast reads the new. A loss would be negative for an enemy that gained
        // life.
        int[] before = Lives();
        hero.mana = hero.manaMax;
        hero.CastAbility(target, hero.GetTeam(duel.Game)!, enemies, duel.Context());
        return [.. before.Zip(Lives(), (old, now) => old - now)];

        int[] Lives() => [.. enemies.teamFormation.Select(location => location.unit.life)];
    }

    /// <summary>
    /// Casts the passive right after giving it, with the same two teams that Cast hands over. Call
    /// it before the blows that the passive is to answer.
    /// </summary>
    void Learn(Unit hero, string habit, int level = 1)
    {
        hero.passiveAbility = new AbilityInstance(habit, level);
        hero.CastPassive(hero.GetTeam(duel.Game)!, hero.GetOtherTeam(duel.Game)!, duel.Context());
    }

    /// <summary>
    /// The last value lists the slots that lose life: AntonioActive aimed at slot 0 must hurt 0, 1
    /// and 2 and leave 3 and 4 whole.
    /// </summary>
    [Theory]
    [InlineData("AntonioActive", 0, "012")]
    [InlineData("AntonioActive", 2, "01234")]
    [InlineData("AleksandraActive", 2, "024")]
    [InlineData("AleksandraActive", 3, "13")]
    [InlineData("SuccubusActive", 4, "234")]
    [InlineData("DragonTrainerActive", 1, "01234")]
    [InlineData("PeleActive", 1, "01234")]
    [InlineData("VaellaActive", 1, "1")]
    public void A_skill_finds_everybody_it_speaks_of(string skill, int target, string hurt)
    {
        int[] losses = Cast(duel[0], skill, duel.Enemy(target));
        Assert.Equal(hurt, string.Concat(Enumerable.Range(0, 5).Where(slot => losses[slot] > 0)));
        // Nobody may lose more than the target, but others may lose as much.
        Assert.Equal(losses.Max(), losses[target]);
    }

    /// <summary>
    /// Life and mana are those of the target, and the percentage compares its loss with that of a
    /// plain enemy. The first four rows stand on both sides of a threshold: at 7000 life
    /// VanHelsingActive does the usual damage, at 7001 five times as much.
    /// </summary>
    [Theory]
    [InlineData("VanHelsingActive", 7000, 0, 100)]
    [InlineData("VanHelsingActive", 7001, 0, 500)]
    [InlineData("AssassinActive", 4000, 0, 100)]
    [InlineData("AssassinActive", 3999, 0, 500)]
    [InlineData("MedusaActive", 10000, 5000, 200)]
    [InlineData("MedusaActive", 10000, 10000, 300)]
    public void A_condition_makes_it_harder(string skill, int life, int mana, int percent)
    {
        var (plain, target) = (duel.Enemy(0), duel.Enemy(1));
        plain.lifeMax = target.lifeMax = 10000;
        duel[0].attack.baseValue = 500;
        // Half of 10000 earns no bonus from either life condition, being neither above 7000 nor
        // below 4000, so this loss can serve as the measure.
        plain.life = 5000;
        (target.life, target.mana) = (life, mana);
        int usual = Cast(duel[0], skill, plain)[0];
        Assert.Equal(percent, Cast(duel[0], skill, target)[1] * 100.0 / usual, tolerance: 1);
        // MedusaActive also halves the target's mana, 5000 to 2500 and 10000 to 5000; the other
        // skills leave it as it was.
        Assert.Equal(skill == "MedusaActive" ? mana / 2 : mana, target.mana);
    }

    [Fact]
    public void The_weakest_is_who_has_the_least_share_of_life()
    {
        (duel[1].life, duel[1].lifeMax) = (400, 500);
        // This hero has more points than duel[1], 600 against 400, but the smaller share of its
        // maximum, as 400 of 500 is 80%. A choice by points would heal the wrong one.
        duel[3].life = 600;
        Cast(duel[0], "VaellaActive", duel.Enemy(0));
        Assert.Equal(400, duel[1].life);
        Assert.InRange(duel[3].life, 601, 1000);
    }

    [Fact]
    public void Everybody_beside_him_fits_under_the_umbrella()
    {
        Cast(duel[4], "PaladinActive", duel.Enemy(0));
        // The amount is taken from the caster, so the test demands equal shields for slots 2 to 4
        // and none for the rest, whatever the amount is.
        int each = duel[4].shield;
        Assert.Equal([0, 0, each, each, each], Enumerable.Range(0, 5).Select(slot => duel[slot].shield));
        // Without this, five empty shields would pass the comparison above.
        Assert.True(each > 0);
    }

    /// <summary>Who is full drinks mana, the brewer too, but no skill fills a bar to the end.</summary>
    [Fact]
    public void A_round_is_life_or_mana()
    {
        duel[1].life = 500;
        duel[2].mana = 8000;
        duel[3].manaChargeSpeed.baseValue = 200;
        duel[4].mana = 9500;
        Cast(duel[0], "BrotherSteinActive", duel.Enemy(0));
        Assert.InRange(duel[1].life, 501, 1000);
        // One drink is 1500, as the caster shows, whose bar the cast has emptied. The hurt one
        // gets life and no mana, and a charge speed of 200 doubles the drink to 3000. 8000 plus
        // 1500 stops at 9000, and 9500, already beyond that, stays.
        Assert.Equal([1500, 0, 9000, 3000, 9500], Enumerable.Range(0, 5).Select(slot => duel[slot].mana));
        Assert.Empty(duel[0].buffManager.BuffList);
    }

    [Fact]
    public void The_neighbours_feel_the_very_hit_that_thins_the_walls()
    {
        int[] losses = Cast(duel[0], "SuccubusActive", duel.Enemy(0));
        // The neighbour's share is 30%, rounded down by the integer division.
        Assert.Equal(losses[0] * 30 / 100, losses[1]);
        duel.EndTurn(duel.Enemy(0));
        duel.Strike(duel[0], duel.Enemy(0), 100);
        // The later strike of 100 passes on another 30, on top of what the skill itself took from
        // the 1000.
        Assert.Equal(1000 - losses[1] - 30, duel.Enemy(1).life);
    }

    [Fact]
    public void A_cold_shoulder_lasts_for_one_turn_of_the_other_side()
    {
        var target = duel.Enemy(0);
        target.activeAbility = new AbilityInstance("VaellaActive", 1);
        // The bar must be full, or the skill would not be ready anyway and the check below would
        // prove nothing about the frost.
        target.mana = target.manaMax;
        Cast(duel[0], "JackFrostActive", target);
        duel.EndTurn(duel[0]);
        duel.StartTurn(target);
        Assert.False(target.IsSkillReady());
        duel.EndTurn(target);
        Assert.True(target.IsSkillReady());
    }

    [Fact]
    public void A_closed_suit_turns_away_the_first_harm_only()
    {
        var suit = duel.Enemy(0);
        suit.activeAbility = new AbilityInstance("AleksandraActive", 1);
        Learn(suit, "AleksandraPassive");
        Cast(duel[0], "JackFrostActive", suit);
        // The first silence is turned away and uses up the protection; the same cast again gets
        // through.
        Assert.False(suit.activeAbility.isSilenced);
        Cast(duel[0], "JackFrostActive", suit);
        Assert.True(suit.activeAbility.isSilenced);
    }

    [Fact]
    public void A_deadline_is_worth_what_the_hero_was_when_it_was_set()
    {
        var (early, late) = (duel.Enemy(0), duel.Enemy(1));
        early.life = early.lifeMax = late.life = late.lifeMax = 10000;
        Assert.Equal(0, Cast(duel[0], "ZionActive", early).Sum());
        duel.Give(duel[0], "BuffAttackUp", 100);
        Cast(duel[0], "ZionActive", late);
        for (int turn = 1; turn <= 2; turn++)
        {
            // Checked before each of the two turn ends, so the first of them must leave both
            // untouched and the damage falls at the second.
            Assert.Equal((10000, 10000), (early.life, late.life));
            duel.EndTurn(early);
            duel.EndTurn(late);
        }
        // The attack was raised after the first mark and before the second. Were it read only when
        // the damage falls, both would lose the same and the ratio would be 1.
        Assert.Equal(2, (10000 - late.life) / (10000.0 - early.life), tolerance: 0.01);
    }

    /// <summary>Her passive was cast at the start of the battle, which is no practice.</summary>
    [Fact]
    public void Practice_pays_from_the_second_cast_to_the_sixth()
    {
        // The loss that Cast measures cannot exceed the life left, so the target needs enough for
        // eight growing blows.
        duel.Enemy(0).life = duel.Enemy(0).lifeMax = 100000;
        Learn(duel[0], "DragonTrainerPassive");
        int[] casts = [.. Enumerable.Range(0, 8).Select(_ => Cast(duel[0], "DragonTrainerActive", duel.Enemy(0))[0])];
        // Each loss is a percentage of the first: 20 more for each cast from the second to the
        // sixth, then no more.
        Assert.Equal([100, 120, 140, 160, 180, 200, 200, 200], casts.Select(damage => (int)Math.Round(damage * 100.0 / casts[0])));
    }

    [Fact]
    public void Tiles_feed_a_temper_until_it_is_full()
    {
        var pele = duel[0];
        pele.life = pele.lifeMax = 100000;
        Learn(pele, "PelePassive");
        duel.Strike(duel.Enemy(0), pele, 10);
        Assert.Equal(100, pele.attack.value);
        duel.StrikeByTile(duel.Enemy(0), pele, 10);
        Assert.Equal(103, pele.attack.value);
        for (int i = 0; i < 20; i++)
            duel.StrikeByTile(duel.Enemy(0), pele, 10);
        // Twenty-one tiles at 3 each would make 163, so the gain must have stopped at its limit.
        Assert.InRange(pele.attack.value, 123, 124);
        // More than all the life that is left, and the gathered attack is gone with it.
        duel.Strike(duel.Enemy(0), pele, 1000000);
        Assert.Equal(100, pele.attack.value);
    }

    [Fact]
    public void Only_a_kill_by_the_last_word_is_rewarded()
    {
        var assassin = duel[0];
        Learn(assassin, "AssassinPassive");
        // Three cases that earn nothing: an ally's kill, the hero's own kill by a tile, and a
        // skill that leaves its target alive.
        duel.Strike(duel[1], duel.Enemy(0), 1000);
        duel.StrikeByTile(assassin, duel.Enemy(1), 1000);
        Cast(assassin, "AssassinActive", duel.Enemy(2));
        Assert.Equal((0, false), (assassin.mana, IsHidden()));

        duel.Enemy(2).life = 100;
        Cast(assassin, "AssassinActive", duel.Enemy(2));
        // The cast empties the bar first, so the 40% found in it is the reward alone.
        Assert.Equal((assassin.manaMax * 40 / 100, true), (assassin.mana, IsHidden()));

        bool IsHidden() => duel.Game.BottomSideTeam.targetingBehaviors.Count > 1;
    }

    [Fact]
    public void The_fewer_enemies_the_more_stamps_each()
    {
        int all = Cast(duel[0], "CatalinaActive", duel.Enemy(0)).Sum();
        for (int slot = 0; slot < 4; slot++)
            duel.Strike(duel[0], duel.Enemy(slot), 1000);
        // The one enemy left takes as much as the five took together.
        Assert.Equal([0, 0, 0, 0, all], Cast(duel[0], "CatalinaActive", duel.Enemy(4)));
    }
}
