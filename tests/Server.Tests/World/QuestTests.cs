/*
 * Checks the daily quests: claiming and exchanging them, the row of milestones their points lead
 * to, and how a battle moves them. Preparation marks quests as done or gives points, Ask sends the
 * action, and the state is read back from the player.
 */
using System.Text.Json.Nodes;
using Orvane.Zarkona;
using Orvane.Zarkona.Quest;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public sealed class QuestTests : WorldTest
{
    [Fact]
    public async Task ADayFillsOnlyTheEmptyPlacesAndResetsThePrice()
    {
        var gamer = await Join(new() { QuestsDone = [1], Gems = 10 });
        int gold = (await gamer.Player()).GetResourceCount(SpecType.GOLD);
        await Ask(gamer, "ClaimObjective", 1);
        await AssertChangesNothing(() => Ask(gamer, "ClaimObjective", 1));
        // Two exchanges use up the 10 gems, so the third is refused.
        await Ask(gamer, "ObjectiveReload", 0);
        await Ask(gamer, "ObjectiveReload", 0);
        await AssertChangesNothing(() => Ask(gamer, "ObjectiveReload", 0));
        var player = await gamer.Player();
        Assert.Equal((gold + 25, 0, 3), (player.GetResourceCount(SpecType.GOLD), player.GetResourceCount(SpecType.GEMS), (int)player.quest!.questPts));
        Assert.Null(player.quest.objectives![1]);

        // However many days go by, only the place emptied by the claim gets a new quest. Place 0
        // keeps its uid, and the count of exchanges, which sets the price, is back at 0.
        Clock.Now += TimeSpan.FromDays(60);
        await gamer.Call("Quest", "List");
        var later = (await gamer.Player()).quest!;
        Assert.Equal(player.quest.objectives[0]!.uid, later.objectives![0]!.uid);
        Assert.Equal((3, 0), (later.objectives.DistinctBy(quest => quest!.uid).Count(), (int)later.numReload));
        Assert.InRange(Clock.Now - later.lastPtsTime, TimeSpan.Zero, TimeSpan.FromDays(1));
    }

    /// <summary>
    /// Quest 2 is the only one done, and places run from 0 to 2. So quest 0 is claimed too early, 3
    /// and -1 lie outside, the exchange of 2 would throw away a finished quest, and milestone 1 is
    /// asked for before milestone 0.
    /// </summary>
    [Theory]
    [InlineData("ClaimObjective", 0)]
    [InlineData("ClaimObjective", 3)]
    [InlineData("ObjectiveReload", 2)]
    [InlineData("ObjectiveReload", -1)]
    [InlineData("ObjectiveForceNew", 0)]
    [InlineData("ClaimMilestone", 1)]
    public async Task WhatIsNotDueIsRefused(string action, int index)
    {
        var gamer = await Join(new() { QuestsDone = [2], QuestPoints = 25, Gems = 100 });
        await AssertChangesNothing(() => Ask(gamer, action, index));
    }

    [Fact]
    public async Task TheNextRowKeepsThePointsThatWereOver()
    {
        // The row ends at 30 points, so 34 leave 4 for row C, too few for its first milestone.
        var gamer = await Join(new() { QuestPoints = 34 });
        for (int i = 0; i < 3; i++)
            Assert.True((await Ask(gamer, "ClaimMilestone", i)).ContainsKey("lootReports"));
        Assert.True((await gamer.Player()).quest is { rewardChar: "C", questPts: 4, claimIndex: 0 });
        await AssertChangesNothing(() => Ask(gamer, "ClaimMilestone", 0));
    }

    [Fact]
    public async Task ABattleMovesTheQuestsThatItFits()
    {
        var gamer = await Join(Mighty);
        // One victory is fought for all five. Kill reaches its 3, Win moves to 1 of 2, and the
        // quests for a chest and for a victory with a hero who is not in the team stay at 0.
        InWorld(call => call.Visit(gamer.Uid).Data.quest!.objectives =
        [
            Quest("Kill", 3), Quest("Cast", 99), Quest("Win", 2), Quest("OpenChest", 2), Quest("WinWithHero", 2, "KongStarUnitData"),
        ]);
        await gamer.Fight();
        var progress = (await gamer.Player()).quest!.objectives!.Select(quest => (int)quest!.progress).ToArray();
        Assert.True(progress is [3, > 0, 1, 0, 0], string.Join(' ', progress));

        static QuestObjective Quest(string uid, short most, string? hero = null) => new() { uid = uid, maxProgress = most, specialValue = hero };
    }

    /// <summary>
    /// The index goes out under both names, so one helper serves quests and milestones alike.
    /// </summary>
    static Task<JsonObject> Ask(Gamer gamer, string action, int index) => gamer.Call("Quest", action, new { objectiveIndex = index, milestoneIndex = index });
}
