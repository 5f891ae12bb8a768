/*
 * Buys from the catalogue and from the daily deals, and checks what is refused, what is paid and
 * what is on offer. Refusals run inside AssertChangesNothing, which compares the stored state
 * before and after. Time passes only when a test moves the clock, and a player's means change
 * through Server.Prepare. A deal is bought by the id of its slot, so the tests list the deals
 * first.
 */
using System.Text.Json.Nodes;
using Orvane.Zarkona;
using Orvane.Zarkona.DynamicMarket;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public sealed class ShopTests : WorldTest
{
    /// <summary>
    /// The first three come with too few gems; the last is refused even with 1000.
    /// </summary>
    [Theory]
    [InlineData("GEMS_TO_GOLD_2", 89)]
    [InlineData("GEMS_TO_CHEST_GIANT", 79)]
    [InlineData("SHIELD_DAYS_1", 9)]
    [InlineData("zarkona.gems.1", 1000)]
    public async Task TheCatalogueRefusesWhoIsShortAndWhatItLacks(string uid, int gems)
    {
        var gamer = await Join(new() { Gems = gems });
        await AssertChangesNothing(() => gamer.Call("OrvStore", "buy", new { uid }));
    }

    [Fact]
    public async Task AShieldIsSoldAgainOnlyAfterItsCooldown()
    {
        var gamer = await Join(new() { Gems = 100 });
        await Buy("SHIELD_DAYS_1");
        await AssertChangesNothing(() => Buy("SHIELD_DAYS_1"));
        await Buy("SHIELD_DAYS_2");
        // The shields add up, 1 + 2 days. The comparison can be exact because the clock stands.
        Assert.Equal(Clock.Now.AddDays(3), InWorld(call => call.Visit(gamer.Uid).Standing.shield));

        Clock.Now += TimeSpan.FromDays(1);
        await Buy("SHIELD_DAYS_1");
        var player = await gamer.Player();
        // Three purchases took 38 of 100 gems. They leave two item states, since buying the same
        // shield again adds none.
        Assert.Equal((62, 2), (player.GetResourceCount(SpecType.GEMS), player.storeState!.itemStates!.Length));

        Task<JsonObject> Buy(string uid) => gamer.Call("OrvStore", "buy", new { uid });
    }

    [Fact]
    public async Task ADealIsSoldOnceAndOnlyOnItsDay()
    {
        var gamer = await Join(new() { Gold = 60 });
        var deals = await Deals(gamer);
        await AssertChangesNothing(() => BuyDeal(gamer, deals[1]));

        var reply = await BuyDeal(gamer, deals[0], isWatchAd: true);
        Assert.Equal(1, reply.Read<DynamicMarket>("dynamicMarket").slots![0].buyCount);
        await AssertChangesNothing(() => BuyDeal(gamer, deals[0]));
        await BuyDeal(gamer, deals[1], isWatchAd: true);
        // Comes to 110. The second deal was refused at 60 gold and could be paid only after the
        // first.
        Assert.Equal(60 + 3 * 50 - 100, (await gamer.Player()).GetResourceCount(SpecType.GOLD));

        // From noon this reaches midnight, and with it the next day's deals.
        Clock.Now += TimeSpan.FromHours(12);
        // Gold enough, so that the old deal below is not refused for want of money.
        Server.Prepare(gamer.Uid, new() { Gold = 1000 });
        Assert.All(await Deals(gamer), deal => Assert.Equal(0, deal.buyCount));
        await AssertChangesNothing(() => BuyDeal(gamer, deals[2]));
    }

    [Fact]
    public async Task ANewArenaAddsDealsAndLeavesTheOthers()
    {
        var gamer = await Join();
        var before = await Deals(gamer);
        Server.Prepare(gamer.Uid, Preparation.FarAdvanced);
        var after = await Deals(gamer);

        Assert.Equal((3, 6), (before.Length, after.Length));
        // Compares what the slots sell, in order: the new deals come after the first three.
        Assert.Equal(before.Select(deal => deal.buy), after[..3].Select(deal => deal.buy));
        Assert.Equal((SpecType.INVENTORY_UNIT_SHARD, SpecType.ARENA_CHEST_GOLDEN), (after[4].buy!.specType, after[5].buy!.specType));
    }

    [Fact]
    public async Task CardsThatNobodyCanUseAreNotOffered()
    {
        var gamer = await Join(Preparation.FarAdvanced with { ArenaHeroesAtLevel = 20 });
        Server.Prepare(gamer.Uid, new() { Heroes = new Dictionary<string, int> { ["Zion"] = 5 } });

        var cards = Assert.Single(await Deals(gamer), deal => deal.buy!.specType == SpecType.INVENTORY_UNIT_SHARD);
        // 22 cards at 10 each make 220.
        Assert.Equal(("ZionStarUnitData", 22, 220), (cards.buy!.dropType, cards.buy.dropCount, cards.cost!.dropCount));
    }

    [Fact]
    public async Task SundayHasALegendaryCard()
    {
        // The clock starts on a Tuesday, so five days later is Sunday. It moves before the player
        // joins, so her first deals are Sunday's.
        Clock.Now += TimeSpan.FromDays(5);
        var gamer = await Join(Preparation.FarAdvanced);
        Assert.Equal(2500, (await Deals(gamer))[5].cost!.dropCount);
    }

    static async Task<DynamicMarketSlot[]> Deals(Gamer gamer) => (await gamer.Call("DynamicMarket", "list")).Read<DynamicMarket>("dynamicMarket").slots!;

    static Task<JsonObject> BuyDeal(Gamer gamer, DynamicMarketSlot deal, bool isWatchAd = false) =>
        gamer.Call("DynamicMarket", "buy", new { slotUUID = deal.id, isWatchAd });
}
