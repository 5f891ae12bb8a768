/*
 * Keeps a shelf of daily deals for each player and sells from it. Listing and buying both get the
 * shelf from DealsOfToday.Of, which empties it when the day has changed and has Lay fill the
 * missing places. The shelf lives in the player's Deals record, so purchase counts last until the
 * next day.
 */
using Orvane.Zarkona.DynamicMarket;
using Item = Orvane.Zarkona.LootData.Chest;
using Shelf = Orvane.Zarkona.DynamicMarket.DynamicMarket;

namespace Orvane.Zarkona.Server.Functions;

[Record("Deals")]
sealed class Deals
{
    public int day;
    public Shelf market = new() { slots = [] };
}

/// <summary>Lays out each day's deals at the first look. A new arena adds to them, and leaves those that lie there as they are.</summary>
static class DealsOfToday
{
    public static Shelf Of(Person who, Call call)
    {
        var (deals, today) = (who.Own<Deals>(), Calendar.Day(call.Now));
        // Day and end must be set before any slot is laid, since Lay reads both.
        if (call.PeriodOf(deals.day, Calendar.Day) < today.Number)
            deals.market = new() { version = 1, slots = [] };
        (deals.day, deals.market.end) = (today.Number, today.End);
        // The first limit keeps rules[place] in range, the second follows the arena tier.
        int places = Math.Min(call.World.deals.Length, DynamicMarketPlaceClientData.GetData()!.GetNumSlots(who.Arena.tier));
        while (deals.market.slots!.Length < places)
            deals.market.slots = [.. deals.market.slots, Lay(who, deals, call)];
        return deals.market;
    }

    static DynamicMarketSlot Lay(Person who, Deals deals, Call call)
    {
        int place = deals.market.slots!.Length;
        var rules = call.World.deals;
        // The market ends when the next day begins, so an end on Monday means today is Sunday.
        bool isSunday = deals.market.end.DayOfWeek == DayOfWeek.Monday;
        var rule = (isSunday ? rules[place].onSundays : null) ?? rules[place];
        string? hero = null;
        // Cards that nobody can use give way to the deal of the next lower rarity, and at last to the last deal.
        while (RarityOf(rule) is { } rarity && (hero = ChooseHero(who, rarity, deals, call.Dice("deals", who.Uid, deals.day, place))) == null)
            rule = Array.Find(rules, lower => RarityOf(lower) == rarity - 1) ?? rules[^1];

        // Grows with each tier above the first: 10 at growth 0.5 in tier 3 gives 10 * (1 + 0.5 *
        // 2) = 20.
        int count = (int)MathF.Round(rule.buy.dropCount * (1 + rule.growth * (who.Arena.tier - 1)));
        var item = hero == null ? new Item(rule.buy) { dropCount = count } : Item.ChestUnitShard(hero, count);
        // A hero card's cost is per card, so 20 cards at 5 cost 100; other costs are for the whole
        // deal, and no cost means zero gold.
        return new()
        {
            id = $"{deals.day}-{place}",
            buy = item,
            cost = rule.cost == null ? Item.ChestGold(0) : new(rule.cost) { dropCount = rule.cost.dropCount * (hero == null ? 1 : count) },
            upgrade = rule.upgradeFactor > 1 ? new(item) { dropCount = count * rule.upgradeFactor } : null,
            maxBuyCount = 1,
        };
    }

    /// <summary>
    /// Null for anything but unit cards, which ends the search in Lay.
    /// </summary>
    static StarUnitData.Tier? RarityOf(DealRule rule) =>
        rule.buy.specType is >= SpecType.UNIT_COMMON and <= SpecType.UNIT_LEGENDARY ? (StarUnitData.Tier)(rule.buy.specType - SpecType.UNIT_COMMON) : null;

    /// <summary>One of the player's own who can still rise, and is not on the shelf yet.</summary>
    static string? ChooseHero(Person who, StarUnitData.Tier rarity, Deals deals, Dice dice)
    {
        // Sorted so that the pick does not hang on the order in which the heroes are kept.
        string[] choice =
        [
            .. who.Data.GetPlayerUnits().Where(hero => !hero.IsMaxLevel() && StarUnitData.GetByTemplateID(hero.playerUnitId)?.tier == rarity)
                .Select(hero => hero.playerUnitId).Except(deals.market.slots!.Select(slot => slot.buy!.dropType ?? "")).Order(StringComparer.Ordinal),
        ];
        return choice.Length > 0 ? dice.Pick(choice) : null;
    }
}

[Answers("DynamicMarket", "list")]
sealed class ListDeals : PlayerQuery
{
    protected override void Run() => Reply["dynamicMarket"] = DealsOfToday.Of(Me, Call);
}

[Answers("DynamicMarket", "buy")]
sealed class BuyDeal : PlayerFunction
{
    public string slotUUID = "";

    /// <summary>The player has earned the upgrade.</summary>
    public bool isWatchAd;

    protected override void Run()
    {
        var slot = Require(DealsOfToday.Of(Me, Call).GetSlotById(slotUUID));
        // Counts before the purchase is paid; a refusal here or later undoes the count too.
        Require(slot.buyCount++ < slot.maxBuyCount);
        Ledger.Charge(slot.cost);
        Ledger.Grant(isWatchAd ? slot.upgrade ?? slot.buy : slot.buy);
        Me.Did(new Bought());
    }

    /// <summary>
    /// Fetches the shelf again, because after a refusal the one Run used holds changes that were
    /// undone.
    /// </summary>
    protected override void Tell() => Reply["dynamicMarket"] = DealsOfToday.Of(Me, Call);
}
