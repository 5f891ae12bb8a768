using System.Security.Cryptography;
using System.Text;
using Orvane.Mordrel.Market;
using Orvane.Util;
using Orvane.Zarkona.Skins;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>A player's offers: a welcome, one for each new arena, and the week's. Each begins at the first look, and goes when its time is up.</summary>
[Record("Offers")]
sealed class Offers
{
    public List<OrvSpecialOfferSet> sets = [];
    public int arena, week;

    /// <summary>Several offers share a product of the till; a receipt is for the one last asked about.</summary>
    public string? lastChecked;

    public static Offers Of(Person who, Call call)
    {
        var (own, rules, week) = (who.Own<Offers>(), call.World.offers, Calendar.Week(call.Now));
        own.sets.RemoveAll(set => set.IsExpired());
        if (who.Data.teamLvl < rules.unlockLvl)
            return own;
        int arena = Math.Max(1, who.Data.arenaProgress?.lifetimeTopTier ?? 1);
        if (call.PeriodOf(own.week, Calendar.Week) < week.Number)
            own.sets.AddRange(Lay(week.Pick(rules.weekly), own.week = week.Number, SkinRow(call.Dice("skin offer", who.Uid, week.Number))));
        if (own.arena < arena)
            own.sets.InsertRange(0, Lay(own.arena == 0 ? rules.welcome : rules.newArena, own.arena = arena));
        return own;

        // Without chests that would not hold what they are named after. The others name the best arena so far, as trophies may be lost until they are bought.
        OrvSpecialOfferSet[] Lay(OfferRules.Set rule, int number, OrvSpecialOfferRow? second = null)
        {
            string id = $"{rule.name}-{number}";
            OrvSpecialOffer[] row =
            [
                .. from offer in rule.offers.Index()
                   where Array.TrueForAll(offer.Item.buy, item => call.Season.IsTrueToItsName(item, who.Data))
                   let buy = offer.Item.buy.Select(item => new LootData.Chest(item) { dropLvl = item.specType.IsArenaChest() ? arena : item.dropLvl })
                   select OrvSpecialOffer.Create_v1($"{id}-{offer.Index}", 1, offer.Item.cost, [.. buy]),
            ];
            return row.Length == 0 ? [] : [new(id, "Offer/" + rule.name, call.Now, rule.hours > 0 ? call.Now.AddHours(rule.hours) : week.End,
                new(row[0], row.ElementAtOrDefault(1), row.ElementAtOrDefault(2)), second)];
        }
    }

    /// <summary>Without those that were laid out while the clock was ahead.</summary>
    public List<OrvSpecialOfferSet> Present => sets.FindAll(static set => set.start <= ServerTime.Now);

    /// <summary>None when it is unknown or sold out, or a skin that the player has come by meanwhile.</summary>
    public OrvSpecialOffer? FindOpen(string? id) =>
        Present.Select(set => set.FindOfferById(id)).FirstOrDefault(offer => offer?.IsSoldOut() == false
            && !offer.buy.Any(item => item.specType == SpecType.SKIN && SkinsManager.IsCanBuySkin(item.dropType!) != null));

    static OrvSpecialOfferRow? SkinRow(Dice dice)
    {
        string[] skins =
        [
            .. StaticDataService.GetInstanceModel<SkinDataModel>()!.data.Keys.Where(id => SkinsManager.IsCanBuySkin(id) == null).Order(StringComparer.Ordinal),
        ];
        return skins.Length > 0 ? OrvSpecialOfferRow.CreateSkinRow(dice.Pick(skins)) : null;
    }
}

[Answers("SpecialOffers", "list")]
sealed class ListOffers : PlayerQuery
{
    protected override void Run()
    {
        var sets = Offers.Of(Me, Call).Present;
        Reply["spenderScore"] = 0;
        Reply["treasuryPassManager"] = Treasury.Of(Me);
        if (sets.Count == 0)
            return;
        string text = FullSerializerUtil.Serialize(sets);
        Reply["specialOfferSets"] = new JsonText(text);
        Reply["offersHash"] = Math.Max(1, BitConverter.ToUInt32(SHA256.HashData(Encoding.UTF8.GetBytes(text))));
    }
}

/// <summary>Whether an offer is still to be had, whatever the player can pay.</summary>
[Answers("SpecialOffers", "prepurchase-check")]
sealed class CheckOffer : PlayerFunction
{
    public string specialOfferId = "";

    protected override void Run()
    {
        var offers = Offers.Of(Me, Call);
        if (Require(offers.FindOpen(specialOfferId)).GetProductId() != null)
            offers.lastChecked = specialOfferId;
    }

    protected override void Tell() => Reply["isCanBuy"] = Offers.Of(Me, Call).FindOpen(specialOfferId) != null;
}

[Answers("SpecialOffers", "non-iap-buy")]
sealed class BuyOffer : PlayerFunction
{
    public string specialOfferId = "";

    protected override void Run()
    {
        var offer = Require(Offers.Of(Me, Call).FindOpen(specialOfferId));
        Require(offer.GetProductId() == null);
        offer.boughtCount++;
        Ledger.Charge(offer.cost);
        Ledger.Grant(offer.buy);
        Me.Did(new Bought());
    }
}

sealed class OffersForButtons : ISells
{
    public bool Sells(string productId) => OrvStoreData.GetData()!.iapSpecialOffers!.Any(product => product.GetId() == productId)
        && !TreasuryPasses.IsPass(productId);

    public void Deliver(Person who, string productId, Call call)
    {
        var offers = Offers.Of(who, call);
        var offer = offers.FindOpen(offers.lastChecked);
        Refusal.Unless(offer != null && offer.GetProductId() == productId);
        offer.boughtCount++;
        who.Ledger.Grant(offer.buy);
    }
}
