/*
 * Checks what the shop offers and when a purchase goes through. Offers are read with Sets and
 * bought either for gems through SpecialOffers or at the till through Pay. The till needs a
 * prepurchase check first, which settles the one offer it will deliver. Sets change with time, so
 * the tests move Clock to end a set, to walk through the weeks or to let the days of a pass add
 * up.
 */
using System.Text.Json.Nodes;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Tier = Orvane.Zarkona.StarUnitData.Tier;

namespace Orvane.Server.Tests;

public sealed class OfferTests : WorldTest
{
    [Fact]
    public async Task AnOfferForGemsIsSoldOnceInItsTimeToWhoCanPay()
    {
        var (rich, late, poor) = (await Shopper(1000), await Shopper(1000), await Shopper(0));
        var weekly = (await Sets(rich))[1];
        // The first offer of the row costs gems; the second is refused on this path even to a
        // shopper with 1000 gems.
        var (forGems, forButtons) = (weekly.offerRows[0]!.offers[0], weekly.offerRows[0]!.offers[1]);
        await AssertChangesNothing(() => Buy(poor, forGems));
        await AssertChangesNothing(() => Buy(rich, forButtons));
        Assert.True((await Buy(rich, forGems)).ContainsKey("lootReports"));
        await AssertChangesNothing(() => Buy(rich, forGems));

        // The end itself no longer belongs to the set. Late had the offer listed before and has
        // the gems, so only the time can be the reason for the refusal.
        Clock.Now = weekly.end;
        Assert.DoesNotContain(await Sets(late), set => set.id == weekly.id);
        await AssertChangesNothing(() => Buy(late, forGems));

        async Task<Gamer> Shopper(int gems)
        {
            var gamer = await Join(new() { TeamLevel = 3, Gems = gems, Trophies = 700 });
            await Sets(gamer);
            return gamer;
        }

        static Task<JsonObject> Buy(Gamer who, OrvSpecialOffer offer) => who.Call("SpecialOffers", "non-iap-buy", new { specialOfferId = offer.id });
    }

    /// <summary>The first epic hero is found in the second arena, the first legendary one in the fifth.</summary>
    [Theory, InlineData(0, Tier.Rare), InlineData(150, Tier.Epic), InlineData(700, Tier.Legendary)]
    public async Task ChestsThatAreNamedAfterARarityHoldItAlsoWhenTrophiesAreLost(int trophies, Tier best)
    {
        var gamer = await Join(new() { TeamLevel = 3, Trophies = trophies });
        var sold = new List<Tier>();
        // Eight weeks are walked through, because the sets on sale change. Chests whose type does
        // not share its name with a tier are passed over.
        for (int week = 0; week < 8; week++, Clock.Now += TimeSpan.FromDays(7))
            foreach (var chest in (await Sets(gamer)).SelectMany(set => set.GetOffers()).SelectMany(offer => offer.buy))
                if (Enum.TryParse(chest.specType.ToChestTypes().ToString(), out Tier rarity))
                {
                    sold.Add(rarity);
                    // The trophies are taken away before the chest is granted, so the content must
                    // follow the chest's name and not the arena the player has fallen to. A drop
                    // that is no hero gives null here and fails as well.
                    Assert.All(InWorld(call =>
                    {
                        var me = call.Visit(gamer.Uid);
                        me.AddTrophies(-trophies);
                        me.Ledger.Grant(chest);
                        return me.Ledger.Flat().Select(cards => StarUnitData.GetByTemplateID(cards.dropType)?.tier).ToList();
                    }), tier => Assert.Equal(rarity, tier));
                }
        Assert.Equal(best, sold.Max());
    }

    [Fact]
    public async Task TheTillDeliversOnlyTheOfferThatWasCheckedAndAtItsOwnPrice()
    {
        var gamer = await Join(new() { TeamLevel = 3 });
        string specialOfferId = (await Sets(gamer))[0].GetOffers().Single().id;
        // The same product is refused before the check, sold after it, and refused again once
        // delivered. In between, another price is tried for the checked offer and must fail
        // without using up the check.
        Assert.False(await Pay(gamer, "offer.2"));
        await gamer.Call("SpecialOffers", "prepurchase-check", new { specialOfferId });
        Assert.False(await Pay(gamer, "offer.5"));
        Assert.True(await Pay(gamer, "offer.2"));
        Assert.False(await Pay(gamer, "offer.2"));
        Assert.False((await gamer.Call("SpecialOffers", "prepurchase-check", new { specialOfferId })).Read<bool>("isCanBuy"));
    }

    [Fact]
    public async Task ThePassPaysEachDayOnceAndMissedDaysWait()
    {
        // Team level 6 is one too low for the pass; 7 is enough.
        Assert.False(await Pay(await Join(new() { TeamLevel = 6 }), "treasury.low"));
        var gamer = await Join(new() { TeamLevel = 7, Gems = 0 });
        Assert.True(await Pay(gamer, "treasury.low"));
        Assert.False(await Pay(gamer, "treasury.low"));
        await AssertChangesNothing(() => gamer.Call("TreasuryPass", "claim"));
        // Hours to wait, then the gems owned after claiming. The totals fit 300 at the purchase
        // and 30 for each full day since: 60 hours give 300 + 2 * 30 = 360, 71 hours still 360,
        // and 72 hours 390. Forty days more are paid only up to 30 days in all, 300 + 30 * 30 =
        // 1200, and another day adds nothing.
        foreach (var (hours, gems) in new[] { (60, 360), (11, 360), (1, 390), (24 * 40, 1200), (24, 1200) })
        {
            Clock.Now += TimeSpan.FromHours(hours);
            await gamer.Call("TreasuryPass", "claim");
            Assert.Equal(gems, (await gamer.Player()).GetResourceCount(SpecType.GEMS));
        }
    }

    static async Task<OrvSpecialOfferSet[]> Sets(Gamer who) => (await who.Call("SpecialOffers", "list")).Read<OrvSpecialOfferSet[]>("specialOfferSets");

    /// <summary>
    /// Each payment carries a new receipt, so a refusal cannot come from a receipt that was seen
    /// before.
    /// </summary>
    static async Task<bool> Pay(Gamer who, string product) =>
        (await who.Call("PlayMoney", "buy", new { productId = "zarkona." + product, transactionId = Guid.NewGuid().ToString() })).Read<bool>("isBought");
}
