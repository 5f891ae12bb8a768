/*
 * Plays forty seeded battles, each twice, while random buffs rain on random units, and demands
 * that both runs tell the same story and that no error is logged. Before each further move three
 * buffs are run as one sequence, then the battle advances. The story sums up result, moves, random
 * rolls and the units' final values, so a hidden divergence shows as a different text.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Combat;
using Orvane.Game.Tests.Foundation;
using Orvane.Hotfix;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

namespace Orvane.Game.Tests.Buffs;

/// <summary>
/// Tests of one collection do not run side by side, which matters because the loader and the log
/// are shared.
/// </summary>
[Collection(SharedState.Name)]
public class BuffStormTests
{
    /// <summary>Whole battles in which every buff there is falls on anybody at any time, the dead included.</summary>
    [Fact]
    public void Any_mix_of_buffs_lets_a_battle_end_and_repeat()
    {
        if (!HotfixLoader.instance.IsLoaded)
            HotfixLoader.instance.Load(false);
        using var errors = LogEar.ForErrors();
        for (int seed = 0; seed < 40; seed++)
        {
            string story = Fight(seed);
            Assert.Equal(story, Fight(seed));
        }
        Assert.Empty(errors.Heard.Distinct());
    }

    static string Fight(int seed)
    {
        // Sorted by ordinal name because the generator picks by index: another order of types
        // would give the same seed other buffs.
        var names = HotfixLoader.instance.GetReflectionTypes().Where(type => type.IsSubclassOf(typeof(Buff)) && !type.IsAbstract)
            .Select(type => type.Name).Where(name => name != "BuffNotToday").Order(StringComparer.Ordinal).ToArray();
        var luck = new RandomUtil.Generator(seed);
        var battle = new Battle(seed, Heroes.All(), Heroes.All());
        battle.game.OverrideBoardElement = battle.board.OverrideAllowedElements;
        battle.game.ResetBoardElement = battle.board.ResetAllowedElements;
        var units = battle.game.TopSideTeam.GetAllUnits(false).Concat(battle.game.BottomSideTeam.GetAllUnits(false)).ToArray();
        int moves = 0;
        while (!battle.game.IsGameOver())
        {
            var context = battle.game.OnGetNewAbilityContext!();
            var effects = new CombatEffectSequence();
            for (int i = 0; i < 3; i++)
            {
                string name = names[luck.Range(0, names.Length)];
                uint uuid = 0;
                // The drought buff takes an element's name, the others a number from 1 to 59.
                var data = new BuffData(name, new() { ["inc"] = name == "BuffDrought" ? "Blue" : luck.Range(1, 60) });
                effects.Add(Fx.Buff.Add(context, ref uuid, data, units[luck.Range(0, units.Length)], units[luck.Range(0, units.Length)]));
            }
            context.RunCombatEffect(null, effects);
            moves += battle.Fight(seed + moves, 1).Count;
            // Turns a battle that drags on into a failure after 400 moves.
            Assert.InRange(moves, 0, 400);
        }
        // The number of rolls betrays an extra random draw even where the result is the same.
        return $"{battle.game.gameEndResult} after {moves} moves and {battle.game.RandomGenerator.numRolls} rolls: "
            + string.Join(" ", units.Select(unit => $"{unit.life}/{unit.mana}/{unit.attack.value}"));
    }
}
