using Orvane.Game.Tests.Foundation;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Loot;

namespace Orvane.Game.Tests.Data;

[Collection(SharedState.Name)]
public sealed class MetaRecordTests : IDisposable
{
    readonly TestClock clock = new();

    public MetaRecordTests() => ServerTime.Clock = clock;

    public void Dispose()
    {
        ServerTime.Clock = TimeProvider.System;
        CurrentPlayer.data = null;
        CurrentPlayer.season = null;
        StaticDataService.GetInstance<ChestUnlockClientModel>().Reset();
        StaticDataService.GetInstance<TreasuryPassDataModel>().Reset();
    }

    static readonly ArenaData season = new()
    {
        tiers =
        [
            new() { tier = 1, trophies = 0, newUnitsByRarity = [new(StarUnitData.Tier.Common, ["A"])],
                subNodes = [new() { subTier = 1, trophies = 50 }, new() { subTier = 2, trophies = 100 }] },
            new() { tier = 2, trophies = 150, newUnitsByRarity = [new(StarUnitData.Tier.Rare, ["B"])] },
            new() { tier = 3, trophies = 300, seasonId = 4, subNodes = [new() { subTier = 1, trophies = 350 }] },
        ],
    };

    [Fact]
    public void A_server_beside_the_game_has_its_own_player_clock_and_data()
    {
        CurrentPlayer.data = new() { uid = 1 };
        CurrentPlayer.season = season;
        var rules = new ChestUnlockClientModel { data = new() { bountyChestCooldownSec = 60 } };
        var chest = new BountyChestManager { lastChestTime = clock.Now };

        using (new ServerScope(clock.Now.AddSeconds(20), _ => rules))
        {
            Assert.Equal((0u, null), (CurrentPlayer.uid, CurrentPlayer.season));
            CurrentPlayer.data = new() { uid = 2 };
            Assert.Equal(2u, CurrentPlayer.uid);
            Assert.Equal(TimeSpan.FromSeconds(40), chest.GetTimeTillCooldown());
        }
        Assert.Equal((1u, season), (CurrentPlayer.uid, CurrentPlayer.season));
        Assert.Equal(TimeSpan.Zero, chest.GetTimeTillCooldown());
    }

    [Fact]
    public void Trophies_lead_up_the_arenas()
    {
        Assert.Equal([1, 1, 2, 3], new[] { -1, 149, 150, 5000 }.Select(trophies => season.GetArenaTierByTrophy(trophies)!.tier));
        Assert.True(season.IsUnitUnlockedAtTier(new() { unitID = "A" }, 2));
        Assert.False(season.IsUnitUnlockedAtTier(new() { unitID = "B" }, 1));
        Assert.Equal("Arena/ArenaNum 2, Arena/LeagueNum 1",
            $"{season.GetArenaTierNumberName(2).term} {season.GetArenaTierNumberName(2).parameters![0]}, " +
            $"{season.GetArenaTierNumberName(3).term} {season.GetArenaTierNumberName(3).parameters![0]}");
    }

    [Fact]
    public void A_reward_is_open_until_it_was_claimed()
    {
        CurrentPlayer.season = season;
        var progress = new ArenaProgress { seasonTopMmr = 60 };
        Assert.True(progress.IsHaveUnclaimedRewards());
        Assert.False(progress.IsRewardsUnlocked(1, 2));

        progress.Deserialize("""{ "rewardsClaimed": [{ "tier": 1, "subTier": 1 }] }""", Util.FullSerializerUtil.SerializerSimple);
        Assert.Equal(60, progress.seasonTopMmr);
        Assert.False(progress.IsHaveUnclaimedRewards());

        progress.Deserialize("""
            { "seasonTopMmr": 350,
              "rewardsClaimed": [{ "tier": 1, "subTier": 1 }, { "tier": 1, "subTier": 2 }, { "tier": 3, "subTier": 1, "seasonId": 3 }] }
            """, Util.FullSerializerUtil.SerializerSimple);
        Assert.True(progress.IsHaveUnclaimedRewards());
        progress.rewardsClaimed![2].seasonId = 4;
        Assert.False(progress.IsHaveUnclaimedRewards());
    }

    /// <summary>An hour for each, three at most.</summary>
    [Theory]
    [InlineData(1, 150, 3, 30)]
    [InlineData(0, 150, 2, 30)]
    [InlineData(1, 240, 3, 0)]
    [InlineData(0, 10, 0, 50)]
    public void Free_chests_come_in_until_the_shelf_is_full(int stock, int minutesAgo, int expected, int minutesToNext)
    {
        StaticDataService.GetInstance<ChestUnlockClientModel>().SetValue(new ChestUnlockClientData { maxFreeChests = 3, freeChestCooldownSec = 3600 });
        var chests = new FreeChestManager { currentStock = stock, lastRestock = clock.Now.AddMinutes(-minutesAgo) };

        Assert.Equal(expected, chests.GetRefreshedCurrentStock(out var next));
        Assert.Equal(minutesToNext, next.TotalMinutes);
    }

    [Fact]
    public void Chests_wait_in_their_places()
    {
        StaticDataService.GetInstance<ChestUnlockClientModel>().SetValue(new ChestUnlockClientData { maxChestSlots = 3, quickOpenSecondsPerCost = 60 });
        var chests = new ChestUnlockManager
        {
            slots = [new() { lootbox = "a", unlockAt = clock.Now.AddSeconds(61) }, new() { lootbox = "b", unlockAt = clock.Now }, new() { lootbox = "c" }],
        };

        Assert.False(chests.HasFreeSlot());
        Assert.Equal(1, chests.GetUnlocksInProgress());
        Assert.False(chests.CanUnlockMore());
        Assert.Equal(2, chests.slots[0]!.GetUnlockGemCost());
        Assert.True(chests.slots[1]!.CanOpen());
        Assert.Equal(TimeSpan.Zero, chests.GetFastestToUnlock(out int first));
        Assert.Equal(1, first);

        var known = StaticDataService.GetInstanceModel<ZarkonaChestClientDataModel>()!;
        known.data = new()
        {
            ["a"] = new() { quickUnlockGemCostOverride = 5 }, ["b"] = new() { quickUnlockGemCostOverride = 5 },
            ["c"] = new() { unlockSec = 600, quickUnlockGemCostOverride = 0 }
        };
        Assert.Equal([5, 0, 0], chests.slots.Select(slot => slot!.GetUnlockGemCost()));
        known.Reset();
        chests.slots.RemoveAt(2);
        Assert.True(chests.HasFreeSlot());
    }

    [Fact]
    public void A_pass_pays_for_every_day_that_was_missed()
    {
        TreasuryPassDailyRewards Pass(short days, int gems) => new() { claimsLeft = days, dailyRewards = [LootData.Chest.ChestGems(gems)] };
        var passes = new TreasuryPassManager { nextClaimAt = clock.Now.AddHours(-50), dailyRewards = [Pass(1, 10), Pass(3, 100)] };

        Assert.Equal(3, passes.GetNumClaimableDays());
        Assert.Equal(210, passes.GetConsolidatedRewardsOnClaim()!.Single().dropCount);
        passes.nextClaimAt = clock.Now.AddHours(1);
        Assert.Null(passes.GetConsolidatedRewardsOnClaim());
    }

    [Fact]
    public void Players_are_divided_among_the_sets_by_their_numbers()
    {
        Assert.Equal((3266786691u, 3910079064u), (ABTestManager.ABTestHash(1), ABTestManager.ABTestHash(2)));
        Assert.Equal((1, 0, -1), (ABTestManager.GetABTestSet(1, 2), ABTestManager.GetABTestSet(2, 2), ABTestManager.GetABTestSet(1, 0)));
        foreach (var (uid, expected) in new[] { (5u, "old"), (10u, "old"), (12u, "old"), (13u, "new"), (20u, "new") })
        {
            CurrentPlayer.data = new() { uid = uid };
            Assert.Equal(expected, ClientData.GetABTestValue(["old", "new"], minUid: 10, maxUid: 20));
        }
    }

    [Fact]
    public void Ranks_rule_over_those_below()
    {
        var guilds = new GuildsData
        {
            guildRolesToInt = Enum.GetValues<GuildsData.GuildRoles>().ToDictionary(role => role, role => (int)role),
            rolesToActions = new() { [GuildsData.GuildRoles.GuildColeader] = [GuildsData.GuildActions.Promote, GuildsData.GuildActions.Kick] },
        };
        const GuildsData.GuildRoles coleader = GuildsData.GuildRoles.GuildColeader, elder = GuildsData.GuildRoles.GuildElder,
            initiate = GuildsData.GuildRoles.GuildInitiate;

        Assert.True(guilds.IsCanPromote(coleader, initiate, elder));
        Assert.False(guilds.IsCanPromote(coleader, elder, coleader));
        Assert.True(guilds.IsCanKick(coleader, elder));
        Assert.False(guilds.IsCanKick(coleader, coleader));
        Assert.Equal((elder, initiate, GuildsData.GuildRoles.GuildLeader),
            (guilds.GetNextPromoteRole(initiate), guilds.GetNextDemoteRole(initiate), guilds.GetNextPromoteRole(GuildsData.GuildRoles.GuildLeader)));
    }

    [Theory]
    [InlineData(0, "MMR_0", false)]
    [InlineData(150, "MMR_200", true)]
    [InlineData(2500, null, false)]
    public void A_search_begins_with_guilds_within_reach(int trophies, string? step, bool orLess)
    {
        var filter = new GuildSearchFilter();
        filter.AutoSetMinTrophyFilter(trophies);

        Assert.Equal((step, orLess), (filter.minTrophy, filter.checkMinTrophyOrLess));
    }
}
