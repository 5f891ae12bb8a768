/*
 * Checks that a recorded battle can be played again from its record, and that a record changed
 * afterwards is refused. BattleRecorder plays a battle, leaves its moves and result in the
 * ValidatorRequest and returns fingerprints; BattleValidator replays that request and compares.
 * The tests alter the request in place between these two steps. One static validator serves them
 * all, also from several threads at once.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Game.Tests.Validator;

[Collection(SharedState.Name)]
public class ReplayTests
{
    static readonly BattleValidator validator = new();

    [Fact]
    public void Hundreds_of_battles_repeat_from_their_records()
    {
        var battles = Cast.Battles();
        // Several threads add to it at once, hence a concurrent bag. Collecting instead of
        // asserting inside the loop lets one failure name every stray battle.
        var strays = new System.Collections.Concurrent.ConcurrentBag<string>();
        Parallel.For(0, 300, number =>
        {
            var battle = battles.MakeEveryday(number);
            var fingerprints = BattleRecorder.Record(battle);
            // Without a single hash the comparison below would prove nothing.
            Assert.InRange(fingerprints.Hashes.Count, 1, ReplayCheck.MostMoves);
            // As another process would read it.
            battle = FullSerializerUtil.Deserialize<ValidatorRequest>(FullSerializerUtil.Serialize(battle))!;
            // Filled by the callback, which gets the manager of the replay itself, so both sets of
            // fingerprints come from separate runs.
            StateFingerprints? again = null;
            bool isSame = validator.Validate(battle, manager => again = manager.TakeFingerprints()).success;
            // A battle strays if the fingerprints differ or if the validator refuses it. In the
            // second case alone, the text after the number stays empty.
            if (fingerprints.FindDifference(again!) is { } difference || !isSame)
                strays.Add($"Battle {number}: {fingerprints.FindDifference(again!)}");
        });
        Assert.Empty(strays);
    }

    /// <summary>
    /// The flag says whether the refusal still carries statistics: it does for a wrong result or a
    /// missing last move, and not for the other lies.
    /// </summary>
    public static TheoryData<string, Action<ValidatorRequest>, bool> Lies => new()
    {
        { "another result", battle => battle.result = GameEventGameEnd.Result.Tie, true },
        { "the last move left out", battle => battle.actions!.RemoveAt(battle.actions.Count - 1), true },
        { "a move of the person twice", battle => battle.actions!.Insert(0, battle.actions[0]), false },
        { "a move of the computer left out", battle => battle.actions!.Remove(FindMove(battle, MatchCombatGame.TeamSide.TopSide)), false },
        // It would make the computer draw and forget, until it plays badly.
        { "a move of the computer that is none", battle => battle.actions!.Insert(1, new PlayerAction { teamSide = MatchCombatGame.TeamSide.TopSide }), false },
        { "a move after the end", battle => battle.actions!.Add(battle.actions[0]), false },
        { "stronger heroes", battle => battle.botTeam!.ForEach(hero => hero!.lvl += 5), false },
    };

    [Theory]
    [MemberData(nameof(Lies))]
    public void A_record_that_lies_is_found_out(string lie, Action<ValidatorRequest> tell, bool hasStatistics)
    {
        var (battle, _) = Cast.Record(7);
        // The untouched record must pass first, so that the refusal below can only come from the
        // lie.
        Assert.True(validator.Validate(battle).success);
        tell(battle);
        var answer = validator.Validate(battle);
        Assert.False(answer.success, lie);
        Assert.Equal(hasStatistics, answer.gameStatsTracker != null);
    }

    [Fact]
    public void Roll_counts_of_a_recorded_move_do_not_matter()
    {
        var (battle, _) = Cast.Record(3);
        battle.actions!.ForEach(action => action!.numAiRolls = action.numGameRolls = 0);
        Assert.True(validator.Validate(battle).success);
    }

    [Fact]
    public void Buffs_of_either_side_and_of_the_battle_are_part_of_the_record()
    {
        var (battle, _) = Cast.Record(4);
        battle.playerBuffs = [new("BuffAttackUpPermanent", "inc", 10)];
        battle.enemyBuffs = [new("BuffCounterAttackPermanent", "inc", 20)];
        battle.gameBuffs = [new("BuffDefenseUp", "inc", 30)];
        // Buffs change how the battle goes, so the moves recorded without them no longer fit and
        // it is recorded anew.
        BattleRecorder.Record(battle);
        Assert.True(validator.Validate(battle).success);
        battle.enemyBuffs = null;
        Assert.False(validator.Validate(battle).success);
    }

    [Fact]
    public void A_stray_battle_is_named_with_its_first_strange_move()
    {
        var (battle, fingerprints) = Cast.Record(5);
        // The hashes are spread into a new collection, so raising one of them below leaves the
        // fingerprints intact for the last comparison.
        var record = new ReplayCheck.Record { number = 5, battle = battle, fingerprints = [.. fingerprints.Hashes] };
        Assert.Null(ReplayCheck.Repeat(record));
        record.fingerprints[4]++;
        var stray = ReplayCheck.Repeat(record)!;
        Assert.Equal((5, 4), (stray.number, stray.move));
        Assert.Equal(fingerprints.Describe(4), stray.state);
    }

    /// <summary>
    /// Gives the first move of that side, or null if it has none; removing null would then leave
    /// the record as it was.
    /// </summary>
    static PlayerAction? FindMove(ValidatorRequest battle, MatchCombatGame.TeamSide side) => battle.actions!.Find(action => action!.teamSide == side);
}
