/*
 * Shops through the whole store and compares gold, gems and goods with exact sums after the
 * purchases. It begins with nothing, so that one purchase of cards leads through each kind of
 * shortage, and later steps count on from the balance left behind: 100 gems, then 80, 180 and 460.
 * From the other shelves onward a richer player takes over. In between, the line is cut, the
 * server's balance is changed behind the game's back and midnight passes under an open question,
 * and none of this may charge the player wrongly.
 */
using Orvane.Engine;
using Orvane.Mordrel.Market;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.DynamicMarket;
using Orvane.Zarkona.Inventory;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

[Tour("store", "Buys from every shelf, runs short of gold, gems and buttons, and sees midnight change the deals")]
sealed class StoreTour : Tour
{
    protected override Preparation Newcomer => new() { Gold = 0, Gems = 0, Trophies = 100 };

    int Gold => Record.GetResourceCount(SpecType.GOLD);
    int Gems => Record.GetResourceCount(SpecType.GEMS);

    /// <summary>
    /// Places count from zero, and place 0 holds the free deal. The slot must exist, so the deals
    /// have to be loaded first.
    /// </summary>
    static DynamicMarketSlot Deal(int place) => DynamicMarketManager.instance!.GetDynamicMarketSlot(place)!;

    /// <summary>
    /// Finds a slot by its uuid, which fits both a deal's id and a fixed product's name.
    /// </summary>
    static Sight Slot(string? id) => Thing<UIMarketSlot>(slot => slot.uuid == id);

    protected override void Play()
    {
        OpenGame();
        Tap(Picture("Nav_Store"));
        See(Mention("MainView/Market/DailyDealsUnlock"));
        Admire("deals");
        TheFreeDeal();
        ShortOfEverything();
        TheTill();
        PaidAndNotDelivered();
        SpentOnAnotherDevice();
        TheOtherShelves();
        DoubleTaps();
        Midnight();
        OnlyLooking();
    }

    void TheFreeDeal()
    {
        Tap(Slot(Deal(0).id));
        Tap("Ad/AsItIs");
        See("Word/Claimed");
        // This holds only because the player began with no gold.
        Check(Gold == Deal(0).buy!.dropCount);
    }

    // Cards want gold, gold wants gems, gems want buttons; then all the way back.
    void ShortOfEverything()
    {
        var (cards, price) = (Deal(1).buy!, Deal(1).cost!.dropCount);
        // What is owned is noted before the purchase, as the sum at the end is built on it.
        int gold = Gold, owned = Record.GetInventoryItemCount(ItemType.UNIT_SHARD, cards.dropType!);
        Tap(Slot(Deal(1).id));
        See(Mention("MainView/Market/BuyQuestionWithCount"));
        Admire("cards");
        Tap("Word/Buy");
        See("IAP/OptionLow");
        Admire("short of gold");
        Tap("20");
        See(Till.PriceTag(2));
        Admire("short of gems");
        // The dear offer is tried first to see the refusal, then the one for 2 goes through.
        Tap(Till.PriceTag(100));
        See("Till/Short");
        Admire("short of buttons");
        Tap("Word/Ok");
        Tap(Till.PriceTag(2));
        See("Till/PocketMoney");
        Admire("till");
        Tap(Mention("Till/Pay"));
        SeeNoMore("IAP/PurchaseAssistTitle");
        Until(() => Gems == 100);

        // The till has brought gems but no gold, so the purchase runs short once more. Now 20 gems
        // can be paid for 200 gold, and the third press on Buy gets the cards.
        Tap("Word/Buy");
        Tap("20");
        SeeNoMore("IAP/PurchaseAssistTitle");
        Tap("Word/Buy");
        Frames(30);
        Admire("cards fly", atOnce: true);
        ArriveInLobby();
        See("Word/Purchased");
        // 100 - 20 = 80 gems are left, and the gold is what there was, plus 200, less the price of
        // the cards.
        Check(Gems == 80 && Gold == gold + 200 - price && Record.GetInventoryItemCount(ItemType.UNIT_SHARD, cards.dropType!) == owned + cards.dropCount);
        Admire("bought");
    }

    void TheTill()
    {
        ScrollTo(Slot("zarkona.gems.4"));
        Admire("gems");
        Tap(Slot("zarkona.gems.1"));
        Tap("Word/Cancel");
        ArriveInLobby();
        Check(Gems == 80);

        // The second press comes before anything covers the slot.
        var place = See(Slot("zarkona.gems.1"));
        // Both presses go to the place found beforehand and take no frames, so the second cannot
        // be stopped by the till. Only one purchase may follow: 80 + 100 = 180, with no second
        // till open.
        Hold(place, frames: 0);
        Hold(place, frames: 0);
        Tap(Mention("Till/Pay"));
        ArriveInLobby();
        Check(Gems == 180 && !Sees("Till/Title"));
    }

    void PaidAndNotDelivered()
    {
        Tap(Slot("zarkona.gems.2"));
        See(Mention("Till/Pay"));
        // The line goes after the till has opened and before the payment, so the gems are paid for
        // and cannot arrive. The next start has to deliver them: 180 + 280 = 460.
        CutLine();
        Tap(Mention("Till/Pay"));
        Frames(10);
        World.StopGame();
        MendLine();
        OpenGame();
        Until(() => Gems == 460 && IsCalm, what: "the delivery");
    }

    void SpentOnAnotherDevice()
    {
        // Asks for one more gold than there is, which falls short whatever the balance.
        LootData.Chest.ChestGold(Gold + 1).CheckPlayerHasEnoughAndPopupStore();
        See("IAP/PurchaseAssistTitle");
        // Only the server learns that the gems are gone. The game still offers the exchange, and
        // the server has to refuse it.
        World.Server.Prepare(Record.uid, new() { Gems = 0 });
        Tap("20");
        See("Store/Refused");
        Admire("refused");
        Press(Key.Escape);
        ArriveInLobby();
    }

    void TheOtherShelves()
    {
        Prepare(Preparation.FarAdvanced with { Gems = 400 });
        Check(Gems == 400);
        Tap(Picture("Nav_Store"));
        ScrollTo(Slot(Deal(5).id));
        Admire("all deals");
        Buy("GEMS_TO_CHEST_GIANT", "chest");
        SkipCeremony();
        // The chest has cost something, but no more than 80 gems.
        Check(Gems is >= 320 and < 400);

        int gems = Gems, gold = Gold;
        Tap(Picture("Sign_Plus").Number(1));
        See("Store/Gold");
        Buy("GEMS_TO_GOLD_2", "gold");
        Until(() => IsCalm && Gold == gold + 1000);
        Buy("SHIELD_DAYS_1", "shield");
        See("MainView/Market/ShieldAvailableTime");
        Admire("shielded");
        // The shield is already running, so this tap must open no question and take no gems. The
        // 100 gems are the gold and the shield together.
        Tap(Slot("SHIELD_DAYS_1"));
        Frames(20);
        Check(IsInLobby && Gems == gems - 100 && PvP.PvPManager.instance!.GetShieldTimeLeft().TotalHours > 23);
    }

    // A question comes up with its yes under the finger that has asked for it.
    void DoubleTaps()
    {
        int gems = Gems;
        Tap(Slot("GEMS_TO_GOLD_1"));
        Frames(12);
        Tap(See("Word/Buy"));
        // Cancel can be tapped only while the question is open, so this also shows that the hasty
        // yes was ignored.
        Tap("Word/Cancel");
        ArriveInLobby();
        Check(Gems == gems);

        LootData.Chest.ChestGold(Gold + 1).CheckPlayerHasEnoughAndPopupStore();
        Frames(15);
        Tap(See("20"));
        Tap(Picture("Sign_Close"));
        ArriveInLobby();
        Check(Gems == gems);
    }

    void Midnight()
    {
        string? yesterday = Deal(0).id;
        // Under it no neighbour comes by in the night.
        Buy("SHIELD_DAYS_2", "longer shield");
        // Both shields now show the time left, and a day later only one of them may.
        Until(() => Count("MainView/Market/ShieldAvailableTime") == 2);
        LetPass(TimeSpan.FromDays(1));
        Until(() => Count("MainView/Market/ShieldAvailableTime") == 1);
        ((UIMainPageStore)UIMainView.instance!.GetPage(UIMainView.Page.Store)!).ScrollTo("DailyDeals");
        // The slot can be empty while the deals change, so a null is waited out like an old id.
        Until(() => DynamicMarketManager.instance!.GetDynamicMarketSlot(0) is { } gift && gift.id != yesterday, what: "new deals");
        See(Slot(Deal(0).id));

        // The day ends under a question, and the old deal is not sold.
        int gold = Gold;
        yesterday = Deal(1).id;
        Tap(Slot(yesterday));
        See("Word/Buy");
        LetPass(DynamicMarketManager.instance!.GetTimeTillRefresh());
        // More than 23 hours to the next change means that a new day's deals have begun, not that
        // the old ones are about to end.
        Until(() => DynamicMarketManager.instance.GetTimeTillRefresh() > TimeSpan.FromHours(23), what: "new deals");
        Tap("Word/Buy");
        See("Store/Refused");
        ArriveInLobby();
        See(Slot(Deal(1).id));
        Check(Gold == gold && !Sees(Slot(yesterday)));
    }

    // The dialogs that have just asked a question show an item without one.
    void OnlyLooking()
    {
        foreach (var item in (LootData.Chest[])[LootData.Chest.ChestGems(600), Deal(1).buy!, Deal(5).buy!])
        {
            UIOverlayManager.instance!.OpenGenericLootInfo(item);
            See(Picture("Sign_Close"));
            Admire($"about {item.specType}");
            Check(!Sees("Word/Buy"));
            Tap(Picture("Sign_Close"));
            ArriveInLobby();
        }
    }

    /// <summary>
    /// Scrolls to the product, opens its question and says yes. It returns right after that tap, so
    /// callers must wait for the goods themselves.
    /// </summary>
    void Buy(string product, string picture)
    {
        ScrollTo(Slot(product));
        Drag(At(0.5f, 0.5f), At(0.5f, 0.66f));
        Tap(Slot(product));
        See("Word/Buy");
        Admire(picture);
        Tap("Word/Buy");
    }

    void SkipCeremony()
    {
        // Before the ceremony begins the loop below would find nothing showing and end at once, so
        // its start is awaited first.
        Until(() => UIChestOpeningView.instance is { IsPlaying: true }, what: "the ceremony");
        while (UIChestOpeningView.instance!.IsShowing)
            Tap(At(0.5f, 0.62f));
        ArriveInLobby();
    }
}
