/*
 * Makes one BattlePassData for each row of pass-seasons.csv, all with the reward tiers of
 * pass.csv. The skins and the store must have been read into the data before this runs: each
 * season's skin is looked up, and the low and high prices come from the store's pass products.
 */
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.BattlePass;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Content.Data;

/// <summary>The seasons of the battle pass. They share their tiers and rules; each has a skin of its own.</summary>
static class Passes
{
    internal static BattlePassData[] Read(string folder, GameData data)
    {
        var (tiers, store) = (Table.Read(folder, "pass.csv"), data.Model<OrvStoreDataModel>().data!);
        return [.. Table.Read(folder, "pass-seasons.csv").Select(Make)];

        BattlePassData Make(Row season)
        {
            // Checked here so that a mistyped skin stops the build with a message instead of
            // reaching the pass.
            if (data.Model<Zarkona.Skins.SkinDataModel>().GetSkinDataById(season["skin"]) == null)
                throw new ContentException($"pass-seasons.csv: there is no skin {season["skin"]}");
            var pass = data.Settings<BattlePassData, BattlePassData>(new());
            // The outer list holds a single list with all tiers.
            pass.rewardTiers =
                [[.. tiers.Select(row => new BattlePassRewardTier { req = row.Int("points"), freeItem = row.Item("free"), premItem = Paid(row) })]];
            pass.priceLow = Item.ChestIAPProduct(store.iapBattlePassLow!.idIos, store.iapBattlePassLow.idAndroid);
            pass.priceHigh = Item.ChestIAPProduct(store.iapBattlePassHigh!.idIos, store.iapBattlePassHigh.idAndroid);
            pass.textSpriteAsset = new("ui/things/textures.hd", "BattlePassPoints", null);
            pass.pointIconText = $"<sprite=\"{BattlePassSubManager.PointSheet}\" name=\"{pass.textSpriteAsset.assetName}\" tint=0/>";
            pass.purchaseContentPrefab = [new("meta/battlepass/prefabs", "PassPurchaseContent")];
            return pass;

            // "1 SKIN" names no skin, so the shared tier table can give each season its own.
            Item Paid(Row row) => row["paid"] == "1 SKIN" ? Item.ChestSkin(season["skin"]) : row.Item("paid");
        }
    }
}
