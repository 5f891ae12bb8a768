/*
 * Follows a new player through the lessons, with the world set to give them. Finish fights a
 * lesson's battle with an outcome chosen by the test, and StepOf reads the chain, its step and the
 * trophies that follow. The chains must be played in order: a win, then the chest or arena reward
 * that opens the next. Lessons outside the chains are only noted as done through TutorialUpdate.
 */
using System.Text.Json.Nodes;
using Orvane.Zarkona;
using Orvane.Zarkona.Server;
using Orvane.Zarkona.Server.Functions;

namespace Orvane.Server.Tests;

public sealed class LessonTests() : WorldTest(takesLessons: true)
{
    [Fact]
    public async Task Each_chain_moves_on_with_its_reward_and_all_bring_what_skipping_them_would()
    {
        var ann = await Join();
        // A defeat is accepted but moves nothing on: the step is still the battle, and there are
        // no trophies.
        await Finish(ann, isVictory: false);
        Assert.Equal(("Tutorial1", "Game", 0), await StepOf(ann));

        // Each win adds 15 trophies, so the third one, after the loop, stands at 45.
        foreach (var (chain, next, hero, trophies) in new[] { ("Tutorial1", "Tutorial2", "JackFrost", 15), ("Tutorial2", "Tutorial3", "VanHelsing", 30) })
        {
            await Finish(ann, isVictory: true);
            Assert.Equal((chain, "Chest", trophies), await StepOf(ann));
            // The step cannot be skipped, nor the chest opened while it is locked.
            await AssertChangesNothing(() => ann.Call("TutorialUpdate", "TutorialNext"));
            await AssertChangesNothing(() => ann.Call("Inventory", "OpenUnlockedChest", new { slot = 0 }));
            // Read just before the unlocking, to show that it costs no gems during a lesson.
            int gems = (await ann.Player()).GetResourceCount(SpecType.GEMS);
            await ann.Call("Inventory", "QuickUnlockChest", new { slot = 0 });
            Assert.Equal(gems, (await ann.Player()).GetResourceCount(SpecType.GEMS));
            var opened = await ann.Call("Inventory", "OpenUnlockedChest", new { slot = 0 });
            Assert.Contains(hero, Assert.Single(opened["lootReports"]!.AsArray())!.ToJsonString());
            Assert.Equal((next, "PreGame", trophies), await StepOf(ann));
        }

        // The third chain has no chest; it ends when the reward of the first arena tier is
        // claimed.
        await Finish(ann, isVictory: true);
        Assert.Equal(("Tutorial3", "ArenaReward", 45), await StepOf(ann));
        var arena = InWorld(call => call.Season.GetArenaTier(1)!);
        await ann.Call("Inventory", "ClaimArenaRewards", new { arena.seasonId, tier = 1, arena.subNodes![0].subTier });
        var player = await ann.Player();
        Assert.True(player.tutorialState!.IsBasicTutorialDone());
        Assert.Equal(["Tutorial1", "Tutorial2", "Tutorial3"], player.tutorialState.done!);
        Assert.True(player.GetInventoryItemCount(Zarkona.Inventory.ItemType.UNIT_SHARD, "PaladinStarUnitData") >= 2);
        // None of these was a battle of the arena.
        Assert.Equal((0, 0), (player.pvpPlayerDataObject!.numWins, player.pvpPlayerDataObject.numLoss));
    }

    /// <summary>
    /// The second win finds the step already at the chest, so both the 15 trophies and the single
    /// filled slot must stay as they were.
    /// </summary>
    [Fact]
    public async Task A_battle_fought_again_before_its_chest_is_opened_brings_no_second_one()
    {
        var ann = await Join();
        await Finish(ann, isVictory: true);
        await Finish(ann, isVictory: true);
        Assert.Equal(("Tutorial1", "Chest", 15), await StepOf(ann));
        Assert.Single((await ann.Player()).chestUnlocks!.slots!, slot => !slot!.IsEmpty());
    }

    [Fact]
    public async Task A_later_lesson_is_noted_once_and_the_one_on_events_once_for_each_event()
    {
        var ann = await Join();
        Task<JsonObject> Done(string customEvent) => ann.Call("TutorialUpdate", "CustomTutorialDone", new { customEvent });
        await Done("Guilds");
        await Done("Challenge");
        // Two lessons already noted, the name of a chain, which cannot be ended this way, and an
        // empty name.
        foreach (string refused in (string[])["Guilds", "Challenge", "Tutorial1", ""])
            await AssertChangesNothing(() => Done(refused));
        // A week later another event is running, so the same lesson counts again. It is kept in a
        // list of its own, which is why done still holds only Guilds.
        Clock.Now += TimeSpan.FromDays(7);
        await Done("Challenge");
        var state = (await ann.Player()).tutorialState!;
        Assert.Equal(("Guilds", 2), (Assert.Single(state.done!), state.challenge!.Distinct().Count()));
    }

    /// <summary>
    /// A player without a tutorial state gives two nulls and 0.
    /// </summary>
    static async Task<(string?, string?, int)> StepOf(Gamer gamer) =>
        (await gamer.Player()).tutorialState is { } state ? (state.chain, state.chainState, await gamer.Trophies()) : default;

    /// <summary>A lesson's battle is believed.</summary>
    static async Task Finish(Gamer gamer, bool isVictory)
    {
        // The same token serves for entering and reporting. Gamer.Fight would not do here, as it
        // takes the outcome from a battle really played, while these tests need to choose it.
        string token = (await gamer.Search()).token!;
        await gamer.Call("Matchmake", "EnterGame", new { dungeonAccessToken = token, unitIds = Array.Empty<string>() });
        // Sends no actions or statistics, just the outcome.
        await gamer.Call("CompleteEvent", "", new { dungeonAccessToken = token, isVictory });
    }
}
