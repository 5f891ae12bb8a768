/*
 * Follows purchases from the tap to the delivery, for real money through the store manager and for
 * gold through the PurchaseAssistant. The constructor puts a small catalogue in place of the
 * shipped one and scripts the "list" and "buy" answers; Dispose puts the shipped one back. A test
 * starts a manager, purchases, answers the question that pops up, and compares the outcomes with
 * the calls the server got. Asked empties its record, so each call of it tells only what came
 * since the last.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Game.Tests.MetaServices;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Market;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Game.Tests.Store;

[Collection(SharedState.Name)]
public sealed class PurchaseTests : ServiceTest
{
    const string Delivered = """{ "isBought": true, "lootReports": [{ "originalChest": { "specType": "GEMS", "dropCount": 100 } }] }""";

    /// <summary>
    /// The price of 1.99 lies between the purses used below: 10 is enough for it and 1 is not.
    /// </summary>
    static readonly IapProduct gems = new("gems", "gems", "", "", Item.ChestGems(100), 1.99f);

    readonly OrvStoreDataModel catalogue = StaticDataService.GetInstanceModel<OrvStoreDataModel>()!;
    readonly OrvStoreData? shipped;
    readonly List<string> outcomes = [];

    public PurchaseTests()
    {
        // The catalogue is one instance shared with other tests, so its data has to be remembered
        // before it is replaced.
        shipped = catalogue.data;
        catalogue.data = new() { iapProducts = [gems], goldProducts = [Gold(100), Gold(500), Gold(2000)] };
        Answers("list", """{ "purse": 10 }""");
        Answers("buy", Delivered);
    }

    public override void Dispose()
    {
        catalogue.data = shipped;
        // A receipt that a test left undelivered would otherwise be taken up by the next test that
        // starts a store.
        Preferences.Shared.Delete("Till.Receipts.42");
        base.Dispose();
    }

    /// <summary>
    /// A "no" or too small a purse ends the purchase before "buy" is sent. In the last row the
    /// server is asked but does not deliver, which is told as a declined payment.
    /// </summary>
    [Theory]
    [InlineData(10, true, Delivered, "1 reports", "list buy")]
    [InlineData(10, false, Delivered, "UserCancelled", "list")]
    [InlineData(1, true, Delivered, "PaymentDeclined", "list")]
    [InlineData(10, true, """{ "isBought": false }""", "PaymentDeclined", "list buy")]
    public void TwoTapsAreOnePurchaseAndBothHearHowItEnds(int purse, bool isYes, string delivery, string outcome, string asked)
    {
        Answers("list", $$"""{ "purse": {{purse}} }""");
        Answers("buy", delivery);
        var store = Start<OrvStoreSubManager>();
        Purchase(store);
        // The second tap comes while the question of the first is still open. It must open no
        // second question, but its callback has to be told the same outcome.
        Purchase(store);
        Assert.False(MetaManager.isShowPleaseWaitCanvas);
        Answer(isYes);

        Assert.Equal([outcome, outcome], outcomes);
        Assert.Equal(asked, Asked());
        Assert.False(MetaManager.isShowPleaseWaitCanvas);
        // A new start sends "buy" again only for a receipt still open, so silence here shows that
        // none was left behind, however the purchase ended.
        Start<OrvStoreSubManager>();
        Assert.Equal("", Asked());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatWasPaidAndNotDeliveredComesOnceAtTheNextStartOrTry(bool isRestarted)
    {
        Answers("buy", Refused);
        var store = Start<OrvStoreSubManager>();
        Purchase(store);
        Answer(isYes: true);
        // This marks the payment. Meeting the same id again below proves that the goods come for
        // the first payment and that no second one was made.
        var receipt = Client.Heard().Last()["transactionId"];
        Assert.Equal(["REFUSED"], outcomes);

        Answers("buy", Delivered);
        if (isRestarted)
            Start<OrvStoreSubManager>();
        else
            Purchase(store);
        Assert.Equal(receipt, Sent("transactionId"));
        Start<OrvStoreSubManager>();
        Assert.Equal("", Asked());
    }

    [Fact]
    public void WhatComesOnlyAtTheNextStartIsNoLongerShownAsForSale()
    {
        Answers("buy", Refused);
        Purchase(Start<OrvStoreSubManager>());
        Answer(isYes: true);
        CurrentPlayer.data!.tutorialState = new();
        Assert.True(Start<OrvSpecialOfferSubManager>().IsInit());
        // Throws away what was asked so far, so that the last line sees only what the restart
        // brings about.
        Asked();

        Answers("buy", Delivered);
        Start<OrvStoreSubManager>();
        Settle();
        // The delivery goes first and the list is asked for after it; a list fetched earlier could
        // still offer what has just been bought.
        Assert.Equal("buy list", Asked());
    }

    [Fact]
    public void ATillThatDoesNotOpenIsTriedAgainAfterLongerAndLongerWaits()
    {
        var till = new ShutTill();
        var store = new OrvStoreSubManager(till);
        MetaManager.instance!.AddSubManager(store);
        store.Initialize(MetaManager.instance, CurrentPlayer.data);
        // A hundred steps of 0.1 make ten seconds. The tries fall at 0, 1 and 5 seconds, and the
        // one at 14 lies outside.
        for (int i = 0; i < 100; i++)
            FrameLoop.Update(0.1);

        // At once, and after one and four seconds; the next is due after nine more.
        Assert.Equal(3, till.Tries);
        PurchaseAssistant.RequestPurchase(gems, true, (error, _, _, _) => outcomes.Add(error!), null);
        Assert.Equal(["ProductUnavailable"], outcomes);
        Assert.False(MetaManager.isShowPleaseWaitCanvas);
    }

    /// <summary>
    /// The player holds 50 gold, so 150 lacks 100 and the smallest pack just covers it, while 151
    /// lacks 101 and needs the 500. For 1800 the pack that is enough is also the largest and is
    /// named once. If no pack is enough, or nothing is lacking, only the largest is left.
    /// </summary>
    [Theory]
    [InlineData(150, "100 2000")]
    [InlineData(151, "500 2000")]
    [InlineData(1800, "2000")]
    [InlineData(5000, "2000")]
    [InlineData(50, "2000")]
    public void TheAssistantProposesThePackThatIsEnoughAndTheLargest(int price, string packs)
    {
        CurrentPlayer.data!.AddOrRemoveResourceByCount(SpecType.GOLD, 50);
        var options = PurchaseAssistant.GetPurchaseOptions(Item.ChestGold(price))!;
        Assert.Equal(packs, string.Join(' ', options.Select(option => option.marketItem!.GetItem()!.dropCount)));
    }

    [Theory]
    [InlineData(true, "buy", 1)]
    [InlineData(false, "", 0)]
    public void GoldIsBoughtOnlyAfterAYesAndListenersHearOfItOnce(bool isYes, string asked, int heard)
    {
        Start<OrvGeneralStoreSubManager>();
        PurchaseAssistant.onPurchaseDone = (_, item, _, _) => outcomes.Add(item!.GetId()!);
        PurchaseAssistant.RequestPurchase(Gold(100), needConfirmation: true, null, "test");
        Answer(isYes);
        // The listener is static and is taken off before the assertion, because a failed assertion
        // would skip any line after it.
        PurchaseAssistant.onPurchaseDone = null;

        Assert.Equal((asked, heard, false), (Asked(), outcomes.Count, MetaManager.isShowPleaseWaitCanvas));
    }

    static MarketCatalogItem Gold(int amount) => new() { uid = $"gold{amount}", buy = Item.ChestGold(amount), cost = Item.ChestGems(1) };

    static void Answer(bool isYes)
    {
        // Single also fails when two taps have opened two questions. The cast below gives the
        // conditional expression its delegate type.
        var question = Assert.Single(PopupMessageManager.Open);
        (isYes ? question.Accept : (Action)question.Close)();
        Settle();
    }

    void Purchase(OrvStoreSubManager store)
    {
        store.Purchase("gems", (error, reports) => outcomes.Add(error ?? $"{reports!.Length} reports"));
        Settle();
    }

    /// <summary>
    /// Fails from within Initialize, so each try is over before the call returns, and it knows no
    /// product.
    /// </summary>
    sealed class ShutTill : IPurchaseService
    {
        public int Tries { get; private set; }

        public void Initialize(IReadOnlyList<(string Id, ProductType Type)> products, IStoreListener listener)
        {
            Tries++;
            listener.OnInitializeFailed("Shut");
        }

        public StoreProduct? FindProduct(string id) => null;
        public void InitiatePurchase(StoreProduct product) { }
        public void ConfirmPendingPurchase(Receipt receipt) { }
    }
}
