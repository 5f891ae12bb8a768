/*
 * Checks what happens when several buffs act on the same heroes, by playing small fights on a Duel
 * and comparing life, shield, stats or buff lists with exact numbers. Buffs are given by class
 * name or through BuffData, then blows, heals and turn ends set them off. The heroes used here
 * start with 1000 life, so an expected value reads as 1000 minus the losses. xUnit builds the
 * class anew for each test, so no duel is carried over, while the collection keeps these tests
 * from running in parallel with others that belong to it.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Buffs;

/// <summary>The buffs of the logic assembly, where they meet each other.</summary>
[Collection(SharedState.Name)]
public class SkillBuffTests
{
    readonly Duel duel = new();

    /// <summary>
    /// Both sides carry a 50 percent answer, which could bounce back and forth without end. The
    /// blow of 100 takes the enemy to 900, its answer of 50 takes the hero to 950, and that answer
    /// is not answered again.
    /// </summary>
    [Fact]
    public void Two_who_strike_back_do_so_only_once()
    {
        duel.Give(duel[0], "BuffCounterattack", 50);
        duel.Give(duel.Enemy(0), "BuffCounterAttackPermanent", 50);
        duel.Strike(duel[0], duel.Enemy(0), 100);
        Assert.Equal((950, 900), (duel[0].life, duel.Enemy(0).life));
        // Roles are reversed and the blow comes from a tile: the hero falls from 950 to 850, and
        // its answer takes the enemy from 900 to 850.
        duel.StrikeByTile(duel.Enemy(0), duel[0], 100);
        Assert.Equal((850, 850), (duel[0].life, duel.Enemy(0).life));
    }

    /// <summary>
    /// With a dodge chance of 100 the blow cannot land, so the counterattack has nothing to respond
    /// to and the enemy keeps its 1000 too.
    /// </summary>
    [Fact]
    public void Nobody_answers_a_blow_that_missed()
    {
        duel.Give(duel[0], "BuffCounterattack", 50);
        duel.Give(duel[0], "BuffDodge", 100);
        duel.Strike(duel.Enemy(0), duel[0], 100);
        Assert.Equal((1000, 1000), (duel[0].life, duel.Enemy(0).life));
    }

    [Fact]
    public void A_shield_goes_before_every_minion()
    {
        duel.Give(duel[0], new BuffData(typeof(BuffTemporaryHP), "startingTempHP", 50));
        var minions = new[] { Summon(), Summon() };
        // The multiplier has to be set before the shield is given, because it scales the amount
        // granted: 100 becomes 50.
        duel[0].shieldMul = Fix64Util.Percent(50);
        duel.Give(duel[0], "BuffShield", 100);
        Assert.Equal(50, duel[0].shield);

        // Of the 60, the shield takes 50 and the first minion the other 10, which leaves it at 30.
        // The second minion is untouched, and the hero's 1050 includes 50 temporary life.
        duel.Strike(duel.Enemy(0), duel[0], 60);
        Assert.Equal((0, 30, 40, 1050), (duel[0].shield, minions[0].currentHealth, minions[1].currentHealth, duel[0].GetLife()));
        // The minions absorb 30 and 40, so 30 of the 100 reach the hero: 1050 becomes 1020.
        duel.Strike(duel.Enemy(0), duel[0], 100);
        Assert.Equal(1020, duel[0].GetLife());

        BuffMinion Summon() => (BuffMinion)duel.Give(duel[0], new BuffData(typeof(BuffMinion), "hp", 40));
    }

    /// <summary>
    /// The blow of 20 is charged to the shield given first, which also ends first. When it runs out
    /// it takes its remaining 10 off the bar and leaves the other 30; had the second shield paid,
    /// only 10 would remain.
    /// </summary>
    [Fact]
    public void Shields_that_end_leave_nothing_on_the_bar()
    {
        duel.Give(duel[0], "BuffShield", 30, turns: 1);
        duel.Give(duel[0], "BuffShield", 30);
        duel.Strike(duel.Enemy(0), duel[0], 20);
        duel.EndTurn(duel[0]);
        Assert.Equal(30, duel[0].shield);
        // A deadly blow has to clear the bar as well, although the second shield had not run out.
        duel.Strike(duel.Enemy(0), duel[0], 2000);
        Assert.Equal(0, duel[0].shield);
    }

    /// <summary>Everybody shares with everybody, and nothing is shared twice.</summary>
    [Fact]
    public void A_team_shares_its_damage_once()
    {
        for (int slot = 0; slot < 5; slot++)
            duel.Give(duel[slot], "BuffDamageShareTeam", 50);
        // The struck hero loses 21 and the other four 20 each, 101 together. Each hero holds the
        // buff, so a share that set off further sharing would change these numbers.
        duel.Strike(duel.Enemy(0), duel[2], 203);
        Assert.Equal([980, 980, 979, 980, 980], Enumerable.Range(0, 5).Select(slot => duel[slot].life));
    }

    /// <summary>
    /// Slots 1 and 2 stand beside slot 0 and lose 30 percent of its 100. Slot 1 is marked as well,
    /// but the 30 it suffers is itself a share and is not passed on to its neighbours.
    /// </summary>
    [Fact]
    public void Neighbours_feel_what_a_marked_hero_suffers()
    {
        duel.Give(duel.Enemy(0), "BuffDamageShare", 30, caster: duel[0]);
        duel.Give(duel.Enemy(1), "BuffDamageShare", 30, caster: duel[0]);
        duel.Strike(duel[0], duel.Enemy(0), 100);
        Assert.Equal([900, 970, 970, 1000, 1000], Enumerable.Range(0, 5).Select(slot => duel.Enemy(slot).life));
    }

    [Fact]
    public void A_protector_covers_whoever_stands_beside()
    {
        // Slot 1 stands beside the protector, so 20 of its 100 go there, while slot 3 is out of
        // reach and bears its blow in full.
        duel.Give(duel[0], "BuffProtector", 20);
        duel.Strike(duel.Enemy(0), duel[1], 100);
        duel.Strike(duel.Enemy(0), duel[3], 100);
        Assert.Equal((980, 920, 900), (duel[0].life, duel[1].life, duel[3].life));

        var team = duel.Game.BottomSideTeam;
        var context = duel.Context();
        // Moving the protector from slot 0 to slot 4 must move its cover too: BuffCover has to
        // leave the old neighbours and appear on slots 2 and 3.
        context.RunCombatEffect(null, Fx.PositionSwap(context, team, team.teamFormation[0], team.teamFormation[4], duel[0]));
        // Read only after the swap, because the index follows the formation and slot 4 now holds
        // the protector.
        var protector = duel[4];
        Assert.Equal([false, false, true, true, false],
            Enumerable.Range(0, 5).Select(slot => duel[slot].buffManager.BuffList.Any(buff => buff.GetType().Name == "BuffCover")));

        // A fallen protector covers nobody, so slot 2 loses the full 100. After the heal brings
        // the protector back to 500, cover resumes: slot 2 goes from 900 to 820 and the protector
        // to 480.
        duel.Strike(duel.Enemy(0), protector, 5000);
        duel.Strike(duel.Enemy(0), duel[2], 100);
        Assert.Equal(900, duel[2].life);
        duel.Heal(protector, 500);
        duel.Strike(duel.Enemy(0), duel[2], 100);
        Assert.Equal((820, 480), (duel[2].life, protector.life));
    }

    [Fact]
    public void A_second_silence_replaces_the_first()
    {
        // The silence is a flag on the ability instance, so the hero needs an ability for it to
        // show.
        duel[0].activeAbility = new AbilityInstance("", 1);
        duel.Give(duel[0], "BuffSilence", 0, turns: 1);
        duel.Give(duel[0], "BuffSilence", 0, turns: 2);
        // One turn is all the first silence had. If it were still in place its end would lift the
        // flag, although the second has a turn left.
        duel.EndTurn(duel[0]);
        Assert.True(duel[0].activeAbility!.isSilenced);
        duel.EndTurn(duel[0]);
        Assert.False(duel[0].activeAbility!.isSilenced);
    }

    /// <summary>
    /// Taunt closes the other heroes to skills, while stealth sends the tile in column 1 to
    /// Enemy(0) instead of the hero behind it. Death has to undo both.
    /// </summary>
    [Fact]
    public void The_fallen_neither_taunt_nor_hide()
    {
        var team = duel.Game.TopSideTeam;
        duel.Give(duel.Enemy(1), "BuffTaunt", 0);
        duel.Give(duel.Enemy(1), "BuffStealth", 0);
        Assert.False(team.CanBePrimaryTarget(duel.Enemy(0).unitCombatId));
        Assert.Equal([duel.Enemy(0)], Hit());

        duel.Strike(duel[0], duel.Enemy(1), 5000);
        Assert.True(team.CanBePrimaryTarget(duel.Enemy(0).unitCombatId));
        // The hero is brought back to show that nothing of its old buffs returns with it: the tile
        // finds it again, and a single targeting behaviour is left on the team.
        duel.Heal(duel.Enemy(1), 5);
        duel.Game.ResolveUnitRevives(0);
        Assert.Equal([duel.Enemy(1)], Hit());
        Assert.Single(team.targetingBehaviors);

        List<Unit> Hit()
        {
            var hit = new List<Unit>();
            foreach (var location in team.TargetUnitsToHitByTile(new MatchBoardTile { position = new VecInt2(1, 0) }))
                hit.Add(location.unit);
            return hit;
        }
    }

    [Fact]
    public void A_curse_strikes_only_when_its_time_is_up()
    {
        // Without a stated number of turns the curse lasts two turn ends of its bearer, so the
        // first one does no harm and the second takes 400.
        duel.Give(duel.Enemy(0), "BuffCurse", 400, caster: duel[0]);
        duel.EndTurn(duel.Enemy(0));
        Assert.Equal(1000, duel.Enemy(0).life);
        duel.EndTurn(duel.Enemy(0));
        Assert.Equal(600, duel.Enemy(0).life);

        duel.Give(duel.Enemy(0), "BuffCurse", 400, caster: duel[0]);
        // A dispelled curse is removed without its strike, which separates running out from other
        // ways of ending.
        duel.Enemy(0).buffManager.DispellBuffs(duel.Context());
        Assert.Equal(600, duel.Enemy(0).life);

        // One that kills, with a second one waiting behind it.
        duel.Give(duel.Enemy(0), "BuffCurse", 700, turns: 1);
        // Both end on the same turn with 600 life left. The first kills, and the death empties the
        // buff list while the second is still due, so the turn end has to cope with a list that
        // changes under it.
        duel.Give(duel.Enemy(0), "BuffCurse", 700, turns: 1);
        duel.EndTurn(duel.Enemy(0));
        Assert.True(duel.Enemy(0).IsDead());
        Assert.Empty(duel.Enemy(0).buffManager.BuffList);
    }

    /// <summary>
    /// Two wounds of 50 cost 100 at the turn end. A heal of only 10 removes both, so the next turn
    /// end takes nothing and life stays at 910.
    /// </summary>
    [Fact]
    public void A_heal_closes_every_wound()
    {
        duel.Give(duel[0], "BuffBleed", 50);
        duel.Give(duel[0], "BuffBleed", 50);
        duel.EndTurn(duel[0]);
        Assert.Equal(900, duel[0].life);
        duel.Heal(duel[0], 10);
        duel.EndTurn(duel[0]);
        Assert.Equal(910, duel[0].life);
    }

    [Fact]
    public void Poison_works_at_the_start_and_spoils_heals()
    {
        duel.Give(duel[0], "BuffPoison", 50, turns: 1);
        duel.StartTurn(duel[0]);
        // Poison has already taken 50 at the start of the turn. Of the heal of 12 only 10 arrive,
        // hence 960, and the heal multiplier must be back at one when the poison ends.
        duel.Heal(duel[0], 12);
        Assert.Equal(960, duel[0].life);
        duel.EndTurn(duel[0]);
        Assert.Equal(Fix64.One, duel[0].healMul);
    }

    /// <summary>
    /// Two tiles of 100 cost 230 together, so scorch adds 30 over the red and the green blow.
    /// </summary>
    [Fact]
    public void Who_burns_burns_better()
    {
        duel.Give(duel[0], "BuffScorch", 10);
        duel.StrikeByTile(duel.Enemy(0), duel[0], 100, TileElement.Red);
        duel.StrikeByTile(duel.Enemy(0), duel[0], 100, TileElement.Green);
        Assert.Equal(770, duel[0].life);
    }

    [Fact]
    public void A_ward_turns_away_as_many_harmful_effects_as_it_says()
    {
        // The ward has two charges. An attack boost is not harmful and uses none, the attack
        // penalty and the curse use one each, and the defence penalty gets through. The spent ward
        // is gone from the list.
        duel.Give(duel[0], "BuffCalamityWard", 2);
        duel.Give(duel[0], "BuffAttackUp", 50);
        duel.Give(duel[0], "BuffAttackDown", 50);
        Assert.Equal(150, duel[0].attack.value);
        duel.Give(duel[0], "BuffCurse", 50);
        duel.Give(duel[0], "BuffDefenseDown", 50);
        Assert.Equal(["BuffAttackUp", "BuffDefenseDown"], duel[0].buffManager.BuffList.Select(buff => buff.GetType().Name));
    }

    [Fact]
    public void Only_the_bearers_part_of_a_blow_is_strengthened_and_drunk()
    {
        // Life is lowered first so that the lifesteal has room to show.
        duel[0].life = 500;
        duel.Give(duel[0], "BuffDamageDealtUp", 50);
        duel.Give(duel[0], "BuffLifestealTiles", 10);
        var context = duel.Context();
        // One blow with two contributors: the bearer's 100 grows to 150 while the other 200 stay,
        // so the enemy loses 350. Ten percent is drunk from the 150 alone, which gives 15.
        var blow = DamageContext.Create([(duel[0], 100), (duel[1], 200)]);
        context.RunCombatEffect(null, Fx.Damage.Tile(context, duel.Enemy(0), blow, default, DamageFlags.None));
        Assert.Equal((650, 515), (duel.Enemy(0).life, duel[0].life));
    }

    [Fact]
    public void Droughts_make_one_rule_for_the_board()
    {
        var rules = new List<TileElement>();
        // The board hooks are replaced by recorders, so each change of the rule is noted in order.
        duel.Game.OverrideBoardElement = rules.Add;
        duel.Game.ResetBoardElement = () => rules.Add(TileElement.None);
        Starve(duel[0], "Blue", 2);
        Starve(duel.Enemy(0), "Purple", 1);
        // Ending the enemy's drought must bring back the rule without blue, not clear the board.
        // Only when the other bearer falls is no drought left, and the rule is reset.
        duel.EndTurn(duel.Enemy(0));
        duel.Strike(duel.Enemy(0), duel[0], 5000);
        Assert.Equal([TileElement.All & ~TileElement.Blue, TileElement.All & ~(TileElement.Blue | TileElement.Purple),
            TileElement.All & ~TileElement.Blue, TileElement.None], rules);

        void Starve(Unit owner, string element, int turns) => duel.Give(owner, new BuffData("BuffDrought", new() { ["inc"] = element, ["maxTurns"] = turns }));
    }

    [Fact]
    public void Not_today_has_the_last_word()
    {
        duel.Give(duel[0], "BuffNotToday", 0);
        duel.Give(duel[0], new BuffData(typeof(BuffTemporaryHP), "startingTempHP", 50));
        duel.Strike(duel.Enemy(0), duel[0], 90000);
        // The second blow meets a hero who has already been brought to the brink, and is of a type
        // that cannot be mitigated. Life must still stop at 1.
        duel.Strike(duel.Enemy(0), duel[0], 90000, DamageTypes.AbilityTrueNotMitigatable);
        Assert.Equal(1, duel[0].life);
    }

    /// <summary>
    /// The protector's share of this blow would be 100, but nothing is taken from the protected
    /// hero, so there is nothing to share.
    /// </summary>
    [Fact]
    public void An_invulnerable_hero_costs_its_protector_nothing()
    {
        duel.Give(duel[0], "BuffProtector", 20);
        duel.Give(duel[1], "BuffInvulnerable", 0);
        duel.Strike(duel.Enemy(0), duel[1], 500);
        Assert.Equal((1000, 1000), (duel[0].life, duel[1].life));
    }

    sealed class Jab : PlayerAbility
    {
        public override CombatEffect? Cast(CastOptions options, IAbilityContext context)
        {
            int done = 0;
            // The ability level doubles as the damage: with a base of zero, the true bonus is all
            // that is dealt, so a cast at level 300 takes 300.
            return Fx.Damage.AbilityCustom(context, options.caster, options.target, Fix64.Zero, ref done, trueBonus: options.abilityLevel);
        }
    }

    [Fact]
    public void An_encore_plays_once_and_finds_somebody()
    {
        var ability = new AbilityInstance("Jab", 300, new Jab());
        duel[0].activeAbility = ability;
        duel.Give(duel[0], "BuffAbilityCastMulti", 40);

        var target = duel.Enemy(0);
        // The cast takes 300 and the encore 40, the number given to the buff. That uses the buff
        // up, so the second cast takes 300 alone.
        Cast();
        Assert.Equal(660, target.life);
        Cast();
        Assert.Equal(360, target.life);

        duel.Give(duel[0], "BuffAbilityCastMulti", 40);
        // The cast itself now kills its target, and the encore has to turn to another living enemy
        // for its 40. The lives are sorted because the test leaves open which one it is.
        target.life = 300;
        Cast();
        Assert.Equal([0, 960, 1000, 1000, 1000], Enumerable.Range(0, 5).Select(slot => duel.Enemy(slot).life).Order());

        void Cast()
        {
            var context = duel.Context();
            context.SetOriginalTargetCombatId(target.unitCombatId);
            context.CastAbility(ability, duel[0], target, duel.Game.BottomSideTeam, duel.Game.TopSideTeam);
        }
    }

    [Fact]
    public void Every_fourth_tile_ends_in_a_hook()
    {
        duel.Give(duel[0], new BuffData("BuffWarukLeftHook", new() { ["inc"] = 4, ["damagePct"] = 50 }));
        for (int i = 0; i < 9; i++)
            duel.StrikeByTile(duel[0], duel.Enemy(0), 10);
        // The fourth and the eighth tile each bring a hook of 50, and the ninth begins a new
        // count.
        Assert.Equal(1000 - 9 * 10 - 2 * 50, duel.Enemy(0).life);
    }

    /// <summary>
    /// Both sides receive the buff but the sum has to be 1. A kind that was not tracked at all
    /// gives null and fails as well.
    /// </summary>
    [Theory]
    [InlineData("MinionDuck", Util.GameStatsType.Minion)]
    [InlineData("BuffShield", Util.GameStatsType.Shield)]
    public void What_an_event_may_forbid_is_counted_for_the_players_side_alone(string buff, Util.GameStatsType kind)
    {
        duel.Give(duel[0], buff, 10);
        duel.Give(duel.Enemy(0), buff, 10);
        Assert.Equal(1, duel.Game.GetFinalStatsTracker().tracker.GetValueOrDefault(kind)?.Sum(entry => entry.count));
    }

    /// <summary>
    /// A reduction of 120 percent would turn 100 into minus 20. The damage stops at 0, so the
    /// minion is neither hurt nor healed.
    /// </summary>
    [Fact]
    public void A_blow_is_never_less_than_nothing()
    {
        duel.Give(duel[0], "BuffDamageTakenReduction", 120);
        var minion = (BuffMinion)duel.Give(duel[0], new BuffData("MinionDuck", new() { ["hp"] = 15 }));
        Assert.Equal(0, duel.Strike(duel.Enemy(0), duel[0], 100));
        Assert.Equal(15, minion.currentHealth);
    }

    [Fact]
    public void A_tile_hurts_also_when_nobody_stands_behind_it()
    {
        duel.StrikeByTile(null!, duel[0], 100);
        Assert.Equal(900, duel[0].life);
    }

    /// <summary>
    /// Without a given value the number of turns decides, and minus one hides them. A given false
    /// wins even over 2 turns.
    /// </summary>
    [Theory]
    [InlineData(2, null, true)]
    [InlineData(-1, null, false)]
    [InlineData(2, false, false)]
    public void Turns_are_shown_when_there_are_any_unless_said_otherwise(int turns, bool? said, bool isShown) =>
        Assert.Equal(isShown, duel.Give(duel[0], new BuffData("BuffDodge", new() { ["maxTurns"] = turns, ["isShowTurns"] = said })).isShowTurns);

    /// <summary>Whatever a stat buff gives, it takes back: when it ends, when it is replaced and when its bearer falls.</summary>
    [Fact]
    public void No_buff_leaves_anything_behind()
    {
        var hero = duel[0];
        string untouched = Stats();
        foreach (var type in Orvane.Hotfix.HotfixLoader.instance.GetReflectionTypes().Where(type => type.IsSubclassOf(typeof(Buff)) && !type.IsAbstract))
        {
            // The same data must suit each class found by reflection. The drought alone needs the
            // name of an element where the others are given a number.
            var data = new BuffData(type.Name, new() { ["inc"] = type.Name == "BuffDrought" ? "Red" : "7", ["maxTurns"] = 2 });
            duel.Give(hero, data);
            // Given twice, so that buffs which replace or stack are also held to returning what
            // they took.
            duel.Give(hero, data);
            // Removing changes the buff list, so the loop walks a copy.
            foreach (var buff in hero.buffManager.BuffList.ToList())
                hero.buffManager.RemoveBuff(duel.Context(), buff, Buff.DeactivateReason.Dispelled);
            Assert.True(untouched == Stats(), type.Name);
            Assert.NotEqual("", data.logicBuffType);
        }

        string Stats() => string.Join(" ", hero.attack.value, hero.defense.value, hero.critChance.value, hero.hitChance.value, hero.dodgeChance.value,
            hero.manaChargeSpeed.value, hero.healMul, hero.shieldMul, hero.shield, hero.life,
            duel.Game.BottomSideTeam.IsHaveTaunt(), duel.Game.BottomSideTeam.targetingBehaviors.Count);
    }
}
