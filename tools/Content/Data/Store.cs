/*
 * Reads store.csv once, groups its rows by shelf and hands them to the models that sell them.
 * Shelves for real money become IapProduct through MakeProduct; gold, chests and shields become
 * MarketCatalogItem through MakeGood. The results go into OrvStoreDataModel and, partly the same
 * products, into MetaSettingsModel, whose data must already exist. At the end the treasury pass is
 * taken from the settings and given its totals.
 */
using System.Globalization;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;

namespace Orvane.Content.Data;

/// <summary>Everything that is sold, by the shelf it lies on.</summary>
static class Store
{
    /// <summary>Shelves on which everything goes by the name of the shelf.</summary>
    static readonly string[] deals = ["daily", "weekly", "monthly", "offer"];

    internal static void Read(string folder, GameData data)
    {
        var shelves = Table.Read(folder, "store.csv").ToLookup(row => row["shelf"]);
        // A shelf without rows gives an empty array, so a misspelt shelf name in the table raises
        // no error here.
        IapProduct[] Products(string shelf) => [.. shelves[shelf].Select(MakeProduct)];
        MarketCatalogItem[] Goods(string shelf) => [.. shelves[shelf].Select(MakeGood)];
        var passes = Products("pass");
        // Passes are required one by one: a missing row stops the build and names the id.
        IapProduct Pass(string id) => Array.Find(passes, pass => pass.idAndroid == ProductId(id)) ?? throw new ContentException($"store.csv has no {id}");

        var gems = Products("gems");
        var (gold, chests, shields) = (Goods("gold"), Goods("chest"), Goods("shield"));
        data.Model<OrvStoreDataModel>().data = new()
        {
            iapProducts = gems,
            iapSpecialOffers = Products("offer"),
            iapBattlePass = Pass("battlepass"),
            iapBattlePassLow = Pass("battlepass.low"),
            iapBattlePassHigh = Pass("battlepass.high"),
            iapRoyalPassLow = Pass("royalpass.low"),
            iapRoyalPassHigh = Pass("royalpass.high"),
            goldProducts = gold,
            chestProducts = chests,
            shieldProducts = shields,
        };

        var settings = data.Model<MetaSettingsModel>().data;
        settings.iapProducts = [.. gems];
        settings.iapPackageProducts = [];
        settings.iapDailyDeals = [.. Products("daily")];
        settings.iapWeeklyDeals = [.. Products("weekly")];
        settings.iapMonthlyDeals = [.. Products("monthly")];
        settings.iapBattlePass = Pass("battlepass");
        // The dictionary cannot hold a uid twice, so of goods with the same uid the first one
        // stays, in the order gold, chests, shields.
        settings.purchaseCatalog = gold.Concat(chests).Concat(shields).DistinctBy(good => good.uid)
            .ToDictionary(good => Enum.Parse<MetaSettingsData.PurchaseCatalog>(good.uid!));

        data.Model<TreasuryPassDataModel>().data = WithTotals(data.Settings<TreasuryPassDataModel, TreasuryPassData>(new()));
    }

    static string ProductId(string id) => "zarkona." + id;

    static IapProduct MakeProduct(Row row)
    {
        string id = ProductId(row["id"]);
        string shelf = row["shelf"];
        // On a deal shelf an id that starts with the shelf's name shares one text: "daily.gold" on
        // "daily" gets "IAP/daily". Other ids get a text of their own.
        return new(id, id, "IAP/" + (deals.Contains(shelf) && row["id"].StartsWith(shelf) ? shelf : row["id"]), "",
            row.IsEmpty("gives") ? null : row.Item("gives"), row.Parse("price", Dollars), false, ArtNames.Product(row["picture"]));
    }

    /// <summary>
    /// "4.99 USD" gives 4.99. Row.Parse turns the FormatException for another ending into a message
    /// with the table and row.
    /// </summary>
    static float Dollars(string text) =>
        text.EndsWith(" USD") ? float.Parse(text[..^4], CultureInfo.InvariantCulture) : throw new FormatException();

    /// <summary>A shield can be bought again once it has worn off.</summary>
    static MarketCatalogItem MakeGood(Row row)
    {
        var item = row.Item("gives");
        // The id has to be a name in PurchaseCatalog, because Read parses the uid back into that
        // enum. A shield's count also serves as its cooldown; other goods get -1.
        return new(row.Name<MetaSettingsData.PurchaseCatalog>("id"), "IAP/" + row["id"], row.Item("price"), item,
            cdSec: item.specType == SpecType.SHIELD ? item.dropCount : -1, spriteAsset: row.IsEmpty("picture") ? null : ArtNames.Product(row["picture"]));
    }

    static TreasuryPassData WithTotals(TreasuryPassData pass)
    {
        pass.dailyRewardsTotalLow = Times(pass.dailyRewardsLow, pass.passDaysLow);
        pass.dailyRewardsTotalHigh = Times(pass.dailyRewardsHigh, pass.passDaysHigh);
        return pass;
    }

    /// <summary>
    /// Works on new items so that the daily rewards keep their own counts: 50 a day for 30 days
    /// gives 1500. Without rewards the result is an empty array.
    /// </summary>
    static LootData.Chest[] Times(LootData.Chest[]? items, int days) =>
        Array.ConvertAll(items ?? [], item => new LootData.Chest(item) { dropCount = item.dropCount * days });
}
