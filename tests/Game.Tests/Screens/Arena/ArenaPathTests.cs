/*
 * Tests the arena reward road against a small season of three arenas, with rewards at 20, 40, 120
 * and 140 trophies. Stand puts the player at a trophy count with the first few rewards already
 * collected; the tests then ask the reward cells, the main view's counter or the opened road. The
 * season and trophies sit on the static CurrentPlayer, so Dispose clears them.
 */
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;

namespace Orvane.Game.Tests.Screens.Arena;

public sealed class ArenaPathTests : ServedScreenTest
{
    readonly ShippedHeroes heroes = new();

    // The second arena has no rewards of its own.
    readonly ArenaData season = new()
    {
        tiers =
        [
            new() { tier = 1, subNodes = [Step(1, 20), Step(2, 40)] },
            new() { tier = 2, trophies = 60 },
            new() { tier = 3, trophies = 100, subNodes = [Step(1, 120), Step(2, 140)] },
        ],
    };

    public override void Dispose()
    {
        (CurrentPlayer.season, CurrentPlayer.trophies) = (null, 0);
        // The base takes down its part of the test before the heroes are released.
        base.Dispose();
        heroes.Dispose();
    }

    /// <summary>
    /// At 130 trophies the rewards at 20, 40 and 120 are reached and the one at 140 is not. With
    /// one collected, two are waiting, but only the one at 40 can be claimed; the one at 120 has to
    /// wait its turn.
    /// </summary>
    [Theory]
    [InlineData(19, 0, "", 0)]
    [InlineData(130, 0, "20", 3)]
    [InlineData(130, 1, "40", 2)]
    [InlineData(130, 2, "120", 1)]
    [InlineData(130, 3, "", 0)]
    public void OnlyTheLowestRewardThatWaitsCanBeHad(int trophies, int collected, string claimable, int waiting)
    {
        Stand(trophies, collected);
        // The second arena's subNodes are null, hence the empty fallback.
        Assert.Equal(claimable, string.Join(" ", season.tiers!.SelectMany(static arena => (arena.subNodes ?? [])
            .Where(step => UIArenaPathCellSubTierReward.IsClaimable(arena.tier, step.subTier)).Select(static step => step.trophies))));
        Assert.Equal(waiting, UIMainViewProgressPanel.CountUnclaimedRewards(season, 3, out _));
    }

    [Fact]
    public void AClaimIsSentOnceAndOfferedAgainWhenRefused()
    {
        int claims = 0;
        // The empty answer grants nothing, so it plays the part of a refusal, while the counter
        // looks at claim calls only.
        Server = call =>
        {
            claims += call.GetValueOrDefault("action")?.ToString() == "ClaimArenaRewards" ? 1 : 0;
            return "{}";
        };
        Stand(130, 0);
        var road = Screens.OpenArenaPath()!;
        Orvane.Engine.FrameLoop.Run(3f);
        var row = Assert.IsType<UIArenaPathCellSubTierReward>(road.GetCell(season.tiers![0], season.tiers[0].subNodes![0]));
        row.ClaimSubTier();
        // The second claim falls before any answer has come, and must not be sent.
        row.ClaimSubTier();
        AwaitAnswers();
        Assert.Equal(1, claims);
        // After the empty answer the reward is on offer again, this time through the real button,
        // which shows that it takes taps once more.
        Finger.Tap(row.claimButton);
        AwaitAnswers();
        Assert.Equal(2, claims);
    }

    [Fact]
    public void TheOpenRoadFollowsThePlayersTrophies()
    {
        Stand(130, 3);
        var road = Screens.OpenArenaPath()!;
        Orvane.Engine.FrameLoop.Run(3f);
        float share = road.trophyBar.Share;
        // The count falls from 130 to 70 while the road is open, so number and bar must follow
        // without reopening it; the bar's share has to shrink.
        CurrentPlayer.trophies = 70;
        Settle();
        Assert.Equal((70, true), (road.myMmrText.value, road.trophyBar.Share < share));
    }

    static ArenaTierSubNode Step(int number, int trophies) => new() { subTier = number, trophies = trophies, rewardCohortized = [new(SpecType.GOLD, 5, null)] };

    void Stand(int trophies, int collected)
    {
        ArenaRewardClaims[] claims = [new() { tier = 1, subTier = 1 }, new() { tier = 1, subTier = 2 }, new() { tier = 3, subTier = 1 }];
        (CurrentPlayer.season, CurrentPlayer.trophies) = (season, trophies);
        // The claims are listed in the order of the road, so a prefix of them is a state the
        // player can reach by claiming upwards: collected = 2 means both rewards of the first
        // arena. Values from 0 to 3 fit the array.
        CurrentPlayer.data!.arenaProgress = new() { seasonTopMmr = trophies, rewardsClaimed = claims[..collected] };
    }
}
