using Orvane.Mordrel.Market;

namespace Orvane.Zarkona;

/// <summary>The settings of everything around the battles. Until its file is read, the values here hold.</summary>
public sealed partial class MetaSettingsData
{
    /// <summary>Errors of the server that mean something to the game.</summary>
    public sealed class ErrorCodes
    {
        public const string ERR_INVALID_DUNGEON_ACC_KEY = "ERR_INVALID_DUNGEON_ACC_KEY";
        public const string ERR_BAD_ACCOUNT_MUST_RESET = "ERR_BAD_ACCOUNT_MUST_RESET";
    }

    /// <summary>What the game's own money buys.</summary>
    public enum PurchaseCatalog
    {
        GEMS_TO_GOLD_1 = 0,
        GEMS_TO_GOLD_2 = 1,
        GEMS_TO_GOLD_3 = 2,
        GEMS_TO_CHEST_GIANT = 3,
        GEMS_TO_CHEST_MAGICAL = 4,
        GEMS_TO_CHEST_KING = 5,
        SHIELD_DAYS_1 = 6,
        SHIELD_DAYS_2 = 7,
        SHIELD_DAYS_7 = 8,
    }

    public static MetaSettingsData Settings => GetSettings();
    public static MetaSettingsData GetSettings() => StaticDataService.GetInstanceModel<MetaSettingsModel>()!.data;

    public List<IapProduct> GetAllIapProducts() =>
        [.. iapProducts!, .. iapPackageProducts!, .. iapDailyDeals!, .. iapWeeklyDeals!, .. iapMonthlyDeals!, iapBattlePass!];

    public IapProduct? GetIapProductById(string id) =>
        iapProducts!.Find(product => product.idAndroid == id) ?? iapPackageProducts!.Find(product => product.idAndroid == id);

    public bool IsIgnoreIAPProduct(string productId) => iapProductIdsToIgnore?.Contains(productId) ?? false;
}

public sealed class MetaSettingsModel : StaticDataModel<MetaSettingsData>
{
    public override void Reset() => data = new();
}
