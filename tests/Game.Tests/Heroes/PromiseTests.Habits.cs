/*
 * Lists what each passive and each separately tried buff must do, as rows that
 * It_does_what_its_text_says plays and compares. A row's promise is a sentence built from n, the
 * numbers found in the tooltip in their order, and its play moves the stage. A passive has been
 * learnt, and that forgotten, before its play runs. A buff has just been given to the hero with
 * strength Inc and its arrival is still in the story, so rows that leave out "a3 has ..." begin
 * with Forget. The comparison allows an amount of two or more digits to be off by one, but a
 * single digit must match exactly.
 */
using Orvane.Util;
using Orvane.Zarkona.Model;
using static Orvane.Zarkona.MatchCombat.MatchCombatGame;

namespace Orvane.Game.Tests.HeroSkills;

/// <summary>Passives and buffs. Most rows also try something that must not set them off.</summary>
public partial class PromiseTests
{
    /// <summary>
    /// In a story "a" is the own team and "e" the enemy, and the digits are places, repeated for
    /// each hit: "a33 loses 100" is two blows of 100 to the hero at place 3. Moves that must have
    /// no effect are simply missing from the promise, such as the matches played by the top side.
    /// Limits are tried by going past them: DragonTrainerPassive casts seven times but promises
    /// only five steps, 100 + 5 * n[0]. Words after a colon in the id only tell cases of one class
    /// apart. A new passive needs a row, or Nothing_is_missing_from_the_table fails.
    /// </summary>
    static Row[] Passives =>
    [
        new("WarukPassive", n => $"e{new string('1', n[0])} loses 100; e1 loses {n[1]}", s => s.Tile(s.Hero, s.E[1], 4)),
        new("BleederPassive", n => $"a3 heals {n[0]}; e12 loses 100", s => s.Tile(s.Hero, s.E[1]).Blow(s.Hero, s.E[2])),
        new("GoemonPassive", n => $"e3 mana -{n[0]}; a3 mana +{n[0]}", s => s.Match(forms: true).Match().Match(forms: true, by: TeamSide.TopSide)),
        new("PelePassive", n => $"a33 loses 100; a3 attack +{n[0]}", s => s.Tile(s.E[0], s.Hero).Blow(s.E[0], s.Hero)),
        new("DragonTrainerPassive", n => $"e1 loses {100 + 5 * n[0]}", s => s.Learn("CoralActive").Repeat(7, () => s.Cast()).Forget().Blow(s.Hero, s.E[1])),
        new("LadyKnightPassive", n => $"a3 loses {n[0]}; a1 loses {100 - n[0]}; a0 loses 100", s => s.Tile(s.E[0], s.A[1]).Tile(s.E[0], s.A[0])),
        new("OmomoPassive", n => $"a3 loses 100; a3 heals {n[0]}; a3 mana +{n[1]}", s => s.Tile(s.E[0], s.Hero).Rounds(2)),
        new("SmarandaPassive", n => $"a4 has AbilityCastMulti 3; e{new string('?', n[0])} has Poison {n[1]} for {n[2]}; e?? healing -20",
            s => s.Learn("MissSparksActive").Cast()),
        new("KongPassive", n => $"a33 loses 100; e02 loses {n[0]}", s => s.Tile(s.E[0], s.Hero).Blow(s.E[2], s.Hero)),
        new("DoctorBellaPassive", n => $"a0 loses 1000; a0 loses 1; a0 heals {n[1]}; a0 loses 500",
            s => s.Blow(s.E[0], s.A[0], 1000).Blow(s.E[0], s.A[0], 1).Blow(s.E[0], s.A[0], 500)),
        new("DoctorBellaPassive: too late for the fallen", _ => "a0 loses 4000; a0 on the board -1", s => s.Fell(s.A[0])),
        new("DoctorBellaPassive: not from the bench", _ => "a0 loses 2000", s => s.Fell(s.Hero).Forget().Blow(s.E[0], s.A[0], 2000)),
        new("SelinaPassive", n => $"a00 heals {n[0]}", s => s.Match(setOff: 2).Match(forms: true).Match(setOff: 1, by: TeamSide.TopSide)),
        new("AskariPassive", n => $"a3 loses {100 - n[0]}; a3 loses 100", s => s.Tile(s.E[0], s.Hero).Blow(s.E[0], s.Hero)),
        new("AskariPassive: wakes with him", n => $"a3 loses {100 - n[0]}",
            s => s.Fell(s.Hero).Cast(s.A[0], s.E[0], "TaraActive").Forget().Tile(s.E[0], s.Hero)),
        new("TritonPassive", n => $"e1 mana -{n[0]}; e13 loses 100", s => s.Tile(s.Hero, s.E[1]).Blow(s.Hero, s.E[3])),
        new("ErikaPassive", n => $"{100 + n[0]} 100", s => s.Say($"{MinionLife(s)} {MinionLife(s.Fell(s.Hero))}")),
        new("EsperanzaPassive", n => $"a0 heals {n[0]}", s => s.Match(TileElement.Yellow).Match().Match(TileElement.Yellow, by: TeamSide.TopSide)),
        new("MiloAndOliverPassive", n => $"a3 heals {n[0]}", s => s.Rounds(1)),
        new("ZoirotPassive", n => $"a3 mana +{n[0]}", s => s.Set(s => Array.ForEach([.. s.A, .. s.E], unit => unit.life = unit.lifeMax))
            .Cast(s.E[0], s.A[0], "CoralActive").Cast(s.A[0], s.E[0], "CoralActive")),
        new("AleksandraPassive", n => $"{n[0]}",
            s => s.Say($"{Enumerable.Range(0, 9).Count(_ => s.Give(s.Hero, "BuffAttackDown", 50).Hero.attack.value == 100)}")),
        new("NikolaPassive", n => $"e?? loses {n[0]}", s => s.Match(setOff: 2).Match(setOff: 1, by: TeamSide.TopSide)),
        new("RuePassive", n => $"{3 * n[0]} 0 {n[1]}", s =>
        {
            // The passive only shows in the damage of a cast, so the hero needs the active skill
            // as well.
            s.Learn("RueActive");
            // The damage of a cast without any blows before it, taken away from each later result
            // to leave the bonus alone.
            int plain = Grudge(0);
            // The three calls run from left to right and depend on it. Three tiles must add 3 *
            // n[0], the cast after them must add 0 because the bonus is used up, and twenty tiles
            // must stop at n[1].
            s.Say($"{Grudge(3) - plain} {Grudge(0) - plain} {Grudge(20) - plain}");

            // Lets an enemy strike the hero with the given number of tiles, then returns what the
            // hero's next cast takes from the enemy at place 4.
            int Grudge(int tiles)
            {
                // Read before the blows, which land on the hero and not on this enemy, so the
                // difference comes from the cast.
                int before = s.E[4].life;
                return before - s.Tile(s.E[0], s.Hero, tiles).Cast(4).E[4].life;
            }
        }),
        new("AssassinPassive", n => $"e1 loses 1; a3 mana +{n[0] * 100}; a3 has Stealth for {UntilYourNextTurnEnds}; e1 on the board -1",
            s => s.Learn("AssassinActive").Set(s => s.E[1].life = 1).Cast()),
        new("ReginaPassive", n => $"a4 goes to 0; a0 goes to 4; e? loses {n[0]}", s => s.Swap(s.E[0], s.E[1]).Forget().Swap(s.A[0], s.A[4])),
    ];

    /// <summary>Those whose work no row of a hero shows. The hero has just been given it.</summary>
    static Row[] Buffs =>
    [
        new("BuffAttackDown", n => $"a3 has AttackDown 30 for 2; a3 attack -{n[0]}"),
        new("BuffAttackUpPermanent", n => $"a33 has AttackUpPermanent 30; a3 attack +{2 * n[0]}", s => s.Give(s.Hero, "BuffAttackUpPermanent", Inc).Rounds(5)),
        new("BuffDefenseUp", n => $"a3 has DefenseUp 30 for 2; a3 defence +{n[0]}"),
        new("BuffTileCritUp", n => $"a3 has TileCritUp 30 for 2; a3 crit +{n[0]}"),
        new("BuffDamageDealtUp", n => $"e12 loses {100 + n[0]}", s => s.Forget().Tile(s.Hero, s.E[1]).Blow(s.Hero, s.E[2])),
        new("BuffSpellDamageUp", n => $"e1 loses 100; e2 loses {100 + n[0]}", s => s.Forget().Tile(s.Hero, s.E[1]).Blow(s.Hero, s.E[2])),
        new("BuffDamageTakenReduction", n => $"a3 loses {100 - n[0]}; a3 loses 100", s => s.Forget().Tile(s.E[0], s.Hero).Rounds(2).Tile(s.E[0], s.Hero)),
        new("BuffLifestealTiles", n => $"a3 heals {n[0]}; e1 loses 100", s => s.Forget().Tile(s.Hero, s.E[1])),
        new("BuffShield", n => $"a3 rid of Shield; a3 loses {100 - n[0]}", s => s.Forget().Tile(s.E[0], s.Hero)),
        new("BuffPoison", n => $"a3 heals {100 - n[1]}; a33 loses {n[0]}; a3 healing +{n[1]}", s => s.Forget().Heal(s.Hero).Rounds(4)),
        new("BuffScorch", n => $"a3 loses {100 + n[1]}; a3 loses 100", s => s.Forget().Tile(s.E[0], s.Hero, 1, TileElement.Red).Tile(s.E[0], s.Hero)),
        new("BuffNotToday", _ => "a3 loses 8999", s => s.Forget().Fell(s.Hero)),
        new("BuffAbilityCastMulti", _ => "a4 has AbilityCastMulti 3; a34 rid of AbilityCastMulti; a4 has AbilityCastMulti 5",
            s => s.Learn("MissSparksActive").Forget().Cast()),
    ];

    /// <summary>
    /// The multiplier as a whole percentage, 1.3 giving 130. ErikaPassive reads it twice, before
    /// and after its bearer falls, and the second reading must be back at 100.
    /// </summary>
    static int MinionLife(Stage stage) => Fix64Util.RoundToInt(stage.A[0].minionHPMul * 100);
}
