/*
 * Looks up chests and shields in the store data and buys a product by its id through the server.
 * ServerBuy holds a lock until the reply, updates the player from it, and then tells the caller.
 */
using Orvane.Loot;
using Orvane.Mordrel.Market;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.Market;

/// <summary>Sells the catalogue's chests, shields and gold for the game's own money.</summary>
public sealed class OrvGeneralStoreSubManager : MetaSubManager
{
    public delegate void BuyDelegate(string? error, PlayerData? originalPlayerData, LootReport[]? lootReports);

    public static OrvGeneralStoreSubManager? instance => MetaManager.instance?.GetSubManager<OrvGeneralStoreSubManager>();

    /// <summary>
    /// Without store data the lists are empty, so the lookups below return null instead of failing.
    /// </summary>
    static MarketCatalogItem[] Chests => OrvStoreData.GetData()?.chestProducts ?? [];
    static MarketCatalogItem[] Shields => OrvStoreData.GetData()?.shieldProducts ?? [];

    public MarketCatalogItem? GetChestProductByIndex(int i) => Chests.ElementAtOrDefault(i);
    public MarketCatalogItem? GetShieldProductByIndex(int i) => Shields.ElementAtOrDefault(i);
    public MarketCatalogItem? GetChestProductByUUID(string? uuid) => Array.Find(Chests, product => product.GetId() == uuid);
    public MarketCatalogItem? GetShieldProductByUUID(string? uuid) => Array.Find(Shields, product => product.GetId() == uuid);

    public void Buy(string uuid, BuyDelegate? done, bool isLoadIcon) => ServerBuy(uuid, done, isLoadIcon);

    public void ServerBuy(string uuid, BuyDelegate? done, bool isLoadIcon)
    {
        NumApiCallsInc(nameof(ServerBuy));
        ServerAction.Send("OrvStore", "buy", new() { ["uid"] = uuid }, (error, reply) =>
        {
            NumApiCallsDec(nameof(ServerBuy), 1);
            var reports = Reply.Loot(reply);
            // A bought shield changes the player's standing in PvP, so that manager has to
            // refresh.
            if (reports?.Any(static report => report.originalChest?.specType == SpecType.SHIELD) == true)
                PvPManager.instance?.SetDirty();
            Reply.UpdatePlayer(reply);
            // The caller is told after the player record is updated, and gets the earlier record
            // beside it to compare. The common error handling comes last, after the caller has
            // heard.
            done?.Invoke(error, Reply.OriginalPlayer(reply), reports);
            if (error != null)
                OrvRestAPI.HandleTypicalErrors(error);
        }, ServerAction.AllErrors, isLoadIcon);
    }
}
