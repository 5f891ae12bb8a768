/*
 * Checks quest milestones, quest descriptions and the price of new quests against a small set of
 * definitions. The constructor puts these, and one hero, into the shared model instances that the
 * quest code looks things up in, and Dispose takes them out again so that no other test meets
 * them.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Zarkona;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.Quest;

namespace Orvane.Game.Tests.Data;

[Collection(SharedState.Name)]
public sealed class QuestTests : IDisposable
{
    readonly QuestDataModel quests = StaticDataService.GetInstanceModel<QuestDataModel>()!;
    readonly StarUnitDataModel heroes = StaticDataService.GetInstanceModel<StarUnitDataModel>()!;

    public QuestTests()
    {
        heroes.SetValue(new StarUnitData { unitID = "Fox", unitName = "Fox", element = TileElement.Red });
        quests.data = new()
        {
            objectives = QuestDefinitionBranchNode.Create("All",
            [
                QuestDefinitionLeafNode.Create("Friend", "Bring a friend", "Wins with _X1: {0}", [1]),
                QuestDefinitionSpecialLeafNode.Create("Family", [1], "red", 2, "Family outing", "Wins with {2} of {1}: {0}"),
            ]),
            rewardSequences = [QuestRewardSequenceData.Create('A', 1,
                [.. new short[] { 10, 20, 30 }.Select(points => QuestRewardSequenceMilestoneData.Create(LootData.Chest.ChestGems(1), points))], 0, null)],
        };
    }

    public void Dispose()
    {
        quests.data = null;
        heroes.dataByDict.Remove("Fox");
    }

    /// <summary>
    /// Milestone points add up: with steps of 10, 20 and 30, the first opens at 10 and the second
    /// at 10 + 20 = 30. After three claims none is left, so even 99 points open nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 9, false)]
    [InlineData(0, 10, true)]
    [InlineData(1, 29, false)]
    [InlineData(1, 30, true)]
    [InlineData(3, 99, false)]
    public void A_milestone_opens_when_all_points_up_to_it_are_there(short claimed, short points, bool isOpen) =>
        Assert.Equal(isOpen, new QuestManager { rewardChar = "A", claimIndex = claimed, questPts = points }.IsCanClaimNextMilestone());

    [Fact]
    public void A_quest_names_its_hero_in_the_heros_colour()
    {
        string? Describe(string uid, string? hero) => new QuestObjective { uid = uid, maxProgress = 3, specialValue = hero }.GetDescription();

        // The hero's name takes the place of _X1, wrapped in a colour tag, and {0} becomes
        // maxProgress. Only the tag's form is checked, not the shade.
        Assert.Matches("^Wins with <color=#[0-9A-Fa-f]+>Fox</color>: 3$", Describe("Friend", "Fox"));
        // Without a hero the mark _X1 stays in the text as it is.
        Assert.Equal("Wins with _X1: 3", Describe("Friend", null));
        // Here {1} is the display name found for "red" and {2} is the number given to the
        // definition.
        Assert.Equal("Wins with 2 of Ember: 3", Describe("Family", null));
        // A branch only groups other quests and has no text of its own.
        Assert.Null(Describe("All", null));
    }

    /// <summary>
    /// A negative count has no cost at all, zero costs 0, and both 1 and 7 cost 10, so the price
    /// does not climb.
    /// </summary>
    [Fact]
    public void The_first_new_quest_is_free() =>
        Assert.Equal([null, 0, 10, 10], new[] { -1, 0, 1, 7 }.Select(times => quests.data!.GetReloadObjectiveCost(times)?.dropCount));
}
