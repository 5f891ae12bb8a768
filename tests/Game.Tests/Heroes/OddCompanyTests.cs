/*
 * Tries combinations of skills, buffs and relics whose effects meet in one battle. Each test gets
 * a fresh stage, since xUnit creates the class anew for every test. Draft hands relics to the own
 * team, the chained calls play the moves, and the outcome is read from the units or from Tell,
 * which puts into words what has happened since the last Forget.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.HeroSkills;

/// <summary>Skills, buffs and relics that keep their promises alone must keep them together too.</summary>
[Collection(SharedState.Name)]
public class OddCompanyTests
{
    readonly Stage stage = new();

    Stage Draft(params string[] relics)
    {
        stage.Game.AddInitialBuffs([.. relics.Select(relic => new PersistBuffData(relic))], null, null);
        // Whatever the relics did on arrival is dropped, so a story starts with the test's own
        // moves.
        return stage.Forget();
    }

    /// <summary>What makes a blow smaller acts before what soaks it, whichever was drafted first.</summary>
    [Fact]
    public void The_order_of_the_draft_does_not_matter()
    {
        static int ShieldLeft(params string[] relics)
        {
            // A new instance brings its own stage, so the two drafts do not add up in one battle.
            var stage = new OddCompanyTests().Draft(relics);
            return stage.Tile(stage.E[0], stage.A[2]).A[2].shield;
        }

        Assert.Equal(ShieldLeft("FullHPReduceDmg", "ShieldMoreDamage", "DeathPrevention"),
            ShieldLeft("ShieldMoreDamage", "DeathPrevention", "FullHPReduceDmg"));
    }

    [Fact]
    public void A_late_minion_still_stands_before_temporary_life()
    {
        Draft("DeathPrevention").Learn("YutuActive").Cast().Learn("ErikaActive").Cast();
        // Life as it stands with the minion and the temporary life. It must be unchanged after the
        // blow, because the minion takes it.
        int extra = stage.A[0].GetLife();
        Assert.Equal(extra, stage.Tile(stage.E[0], stage.A[0]).A[0].GetLife());
    }

    [Fact]
    public void Whoever_comes_back_has_all_that_the_row_has_earned()
    {
        Draft("BackRowSpecialAtkUp").Match(setOff: 1).Fell(stage.A[0]).Match(setOff: 2).Learn("TaraActive").Cast();
        // Without this the comparison below would also hold if the relic had raised nobody's
        // attack. The hero at place 2 stayed throughout, while the one at 0 missed two of the
        // three matches.
        Assert.True(stage.A[2].attack.value > 100);
        Assert.Equal(stage.A[2].attack.value, stage.A[0].attack.value);
    }

    /// <summary>The first hero pours it, falls to poison, and leaves the first place to one who has yet to start its turn.</summary>
    [Fact]
    public void One_coffee_is_poured_whoever_stands_first()
    {
        Draft("RandomAllyFullMana").Rounds(3).Give(stage.A[0], "BuffPoison", 100000).Forget().Rounds(1);
        // One digit after the "a" means a single ally was filled; several would be listed as in
        // "a01".
        Assert.Matches(@"(^|; )a\d mana \+10000", stage.Tell());
    }

    [Fact]
    public void A_relics_blow_is_no_last_word()
    {
        Draft("OnSwapAttack").Learn("AssassinActive").Learn("AssassinPassive")
            .Set(s => Array.ForEach(s.E, enemy => enemy.life = 1)).Swap(stage.Hero, stage.A[4]);
        // With every enemy at 1 life, the relic's two blows fell two of the five. Stealth is what
        // the passive gives for a kill, and these kills must not earn it.
        Assert.Equal(3, stage.E.Count(enemy => !enemy.IsDead()));
        Assert.DoesNotContain("Stealth", stage.Tell());
    }

    [Fact]
    public void A_stolen_encore_waits_for_the_next_skill()
    {
        stage.Learn("GoemonActive").Give(stage.E[1], "BuffAbilityCastMulti", Stage.Level);
        // A place is written once for each hit, so "e1 loses" is one strike and "e11 loses" is
        // two. The cast that steals the buff strikes once, and the next one twice.
        Assert.Contains("e1 loses", stage.Forget().Cast().Tell());
        Assert.Contains("e11 loses", stage.Forget().Cast().Tell());
    }

    [Fact]
    public void Tiles_that_strike_harder_still_do_when_another_skill_plays_them()
    {
        List<VecInt2> column = [.. Enumerable.Range(0, 6).Select(y => new VecInt2(2, y))];
        // At 300 percent the tiles are 200 above normal, which is the number the story must end
        // with.
        Fx.Board.SetTileDamageMul(stage.Game.OnGetNewAbilityContext!(), column, Fix64Util.Percent(300));
        Assert.EndsWith(", 200 harder", stage.Learn("EarthShakerActive").Cast().Tell());
    }

    [Theory]
    [InlineData("WarukActive", "13")]
    [InlineData("VaellaActive", "1")]
    [InlineData("AntonioActive", "23")]
    [InlineData("FenriaActive", "12")]
    [InlineData("SuccubusActive", "23")]
    public void The_computer_knows_which_places_suit_a_skill(string skill, string preferred)
    {
        stage.Fell(stage.E[0]);
        var ability = PlayerAbility.GetPlayerAbility(skill)!;
        // Joins the places rated above 1 into one string, so a place too many fails as surely as
        // one missing.
        Assert.Equal(preferred, string.Concat(Enumerable.Range(1, 4)
            .Where(place => ability.GetAiTargetingMultiplier(stage.E[place], stage.Game.TopSideTeam) > 1)));
    }
}
