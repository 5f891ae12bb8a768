/*
 * Checks the markets, the gifts and the shop shelf against a server whose answers are scripted. A
 * test lays down answers by the name of the call, starts or refreshes a manager, and lets time
 * pass with Settle so that requests and callbacks can complete. What went out is then read back
 * through Asked and Sent. The player and the meta manager are static, so the tests share them and
 * belong to one xUnit collection, whose tests do not run in parallel.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Game.Tests.MetaServices;
using Orvane.Mordrel.Gifts;
using Orvane.Mordrel.Market;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.DynamicMarket;

namespace Orvane.Game.Tests.Store;

[Collection(SharedState.Name)]
public sealed class MarketTests : ServiceTest
{
    [Fact]
    public void WithoutDealsTheServerIsAskedAgainButNotFlooded()
    {
        var market = Start<DynamicMarketManager>();
        for (int i = 0; i < 20; i++)
            Settle(0.5);
        // Splitting an empty string still gives one piece, so the lower bound of 3 also proves
        // that the server was asked more than once in these ten seconds.
        Assert.InRange(Asked().Split(' ').Length, 3, 6);
        Assert.Equal(11, market.GetStoreHash());

        Answers("list", """{ "dynamicMarket": { "end": "2999-01-01T00:00:00.000Z", "slots": [{ "id": "a" }] } }""");
        // Thirty seconds are enough for the next try to fall due. That "list" then stands alone
        // shows that the asking stops once deals have come.
        Settle(30);
        Settle(1);
        Assert.Equal(("list", "a"), (Asked(), market.GetDynamicMarketSlot(0)?.id));
    }

    [Fact]
    public void ADealChangesOnlyWhatTheAnswerTellsOfThePlayer()
    {
        Answers("list", """{ "dynamicMarket": { "end": "2999-01-01T00:00:00.000Z", "slots": [{ "id": "a" }] } }""");
        Answers("buy", """{ "updatedPlayerData": { "teamLvl": 2 } }""");
        var market = Start<DynamicMarketManager>();
        market.Buy("a", false, null);
        Settle();

        // The answer names only teamLvl, so the four units must still be there; putting the answer
        // in place of the whole player would lose them.
        Assert.Equal((2, 4), (CurrentPlayer.data!.teamLvl, CurrentPlayer.data.playerUnits!.Count));
        Assert.NotNull(market.GetDynamicMarketSlotById("a"));
    }

    [Fact]
    public void RefreshesOfALimitedMarketShareOneCall()
    {
        Answers("ListLimitedTimeDeals", """
            { "currentData": { "id": "d", "end": "2999-01-01T00:00:00.000Z", "items": [{ "itemId": "x", "purchaseLimit": 2, "cost":
              { "$type": "Orvane.Mordrel.Market.LimitedPurchaseMarketPlaceInGameCost", "cost": { "specType": "GEMS", "dropCount": 7 } } }] } }
            """);
        var market = new LimitedPurchaseDataManager.MarketPlaceData(LimitedPurchaseDataManager.MarketPlaceData.Type.Weekly);
        int answered = 0;
        // All three requests are made before any time passes, so they wait for the same call, yet
        // each callback has to be run.
        for (int i = 0; i < 3; i++)
            market.RequestRefresh(() => answered++);
        Settle();
        Assert.Equal((3, "weekly"), (answered, Sent("dealType")));

        // With upToDate the data is null and what is already held must stay: the cost of 7 and the
        // limit of 2 come from the first answer.
        Answers("ListLimitedTimeDeals", """{ "upToDate": true, "currentData": null }""");
        market.RequestRefresh(() => answered++);
        Settle();
        Assert.Equal((4, true, 7, 2), (answered, market.IsCurrent, market.GetMarketItemCost(0)?.dropCount, market.GetPurchaseLeft(0)));
    }

    [Fact]
    public void FixedMarketsKeepTheirStoresAndMayGrowInNumber()
    {
        var markets = MetaManager.instance!.GameObject.AddComponent<AllFixedMarketManager>();
        Refresh("""[{ "id": "a" }]""");
        var first = markets.GetStore(FixedMarketPlaceType.PvP);
        Refresh("""[{ "id": "b" }, { "id": "c" }]""");

        // The place at index 0 changes its id from "a" to "b", but its store must remain the same
        // object, because others may hold on to it.
        Assert.Same(first, markets.GetStoreByMarketPlaceId("b"));
        Assert.Equal("c", markets.GetStore(FixedMarketPlaceType.Event)?.FixedMarketPlace?.id);

        void Refresh(string places)
        {
            Answers("GetMarketDataAndUpdateStatus", $$"""{ "fixedMarketPlaceArray": {{places}} }""");
            markets.Refresh(null);
            Settle();
        }
    }

    /// <summary>
    /// Index 7 lies beyond the two items, so the last one counts and its limit is the first
    /// argument. Reset takes off this reset's sales, 5 - 2 = 3; None takes off the total, 5 - 9,
    /// which stops at 0; a limit of -1 is handed back as -1.
    /// </summary>
    [Theory]
    [InlineData(5, ResetMode.Reset, 3)]
    [InlineData(5, ResetMode.None, 0)]
    [InlineData(-1, ResetMode.Rotate, -1)]
    public void AFixedSlotStaysAtItsLastItemAndCountsItsStock(int most, ResetMode mode, int left)
    {
        var market = new FixedMarketManager
        {
            FixedMarketStatus = new() { listFixedMarketSlotStatus = [new() { id = "s", currentItemIndex = 7, numSellThisReset = 2, numSellTotal = 9 }] },
        };
        market.Refresh(new() { slots = [new() { id = "s", resetMode = mode, items = [new() { maxSellPerReset = 99 }, new() { maxSellPerReset = most }] }] });
        Assert.Equal(left, new FixedMarketManager.Slot(market, "s").GetRemainingStockCount());
    }

    [Fact]
    public void GiftsAreToldOfOnceAndSentUnderTheirKeys()
    {
        var gifts = MetaManager.instance!.GameObject.AddComponent<GiftManager>();
        int changes = 0;
        gifts.onGiftsChanged += () => changes++;
        Settle();
        Change("""{ "teamLvl": 2 }""");
        gifts.SendGifts([new() { toPID = 7, giftID = "hat", count = 2 }], null);
        Settle();

        // The new team level in between has nothing to do with gifts, so the count must still be
        // one.
        Assert.Equal((1, """[{"toPID":7,"giftID":"hat","count":2}]"""), (changes, Sent("gifts")));
    }

    /// <summary>
    /// The height is 100 plus 600 for each begun line: 4 slots at 3 per line make 2 lines and 1300.
    /// With 0 per line there are no lines, which leaves 100 and must not divide by zero.
    /// </summary>
    [Theory]
    [InlineData(3, 2, 700)]
    [InlineData(3, 4, 1300)]
    [InlineData(3, 7, 1900)]
    [InlineData(0, 2, 100)]
    public void AShelfIsAsHighAsItsLinesOfSlots(int perLine, int slots, float height)
    {
        var root = GameObject.WithRect("Shelf").Rect.SetSize(1440, 700).GameObject;
        root.AddComponent<ScrollerCellView>();
        var shelf = root.AddComponent<UIMarketGoldSubPanel>(made =>
            (made.slotSize, made.slotCountPerLine, made.slotAnchors) = (600, perLine, new UIAnchor[slots]));
        Assert.Equal(height, shelf.GetSize());
    }
}
