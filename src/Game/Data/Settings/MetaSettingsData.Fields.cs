using Orvane.Mordrel.Market;

namespace Orvane.Zarkona;

public sealed partial class MetaSettingsData
{
    /// <summary>Players before this number are not offered the first lesson in a real battle.</summary>
    public uint minUIDForRealBattleTutorial;
    /// <summary>What each further attack takes off the player's own shield.</summary>
    public List<int>? shieldAtkSecLost;

    public int startingGold;
    public int startingGems;
    public byte starsToQuickLoot;
    public int startingUnitMinLevel;
    /// <summary>The hero templates of a new player, the first team in front.</summary>
    public List<string>? startingUnitTypes;
    public List<KeyValuePair<string, List<LootData.Chest>>>? startingHeroTypes;

    public ErrorCodes? errorCodes;
    public int gameTimeoutSeconds;
    /// <summary>How long before a battle runs out of time the players are warned.</summary>
    public int gameTimeoutClientNoticeSeconds;
    public List<string>? elements;
    public bool isCanGemsBuyPotion;
    public Dictionary<PurchaseCatalog, MarketCatalogItem>? purchaseCatalog;
    public List<PurchaseCatalog> goldCat = [PurchaseCatalog.GEMS_TO_GOLD_1, PurchaseCatalog.GEMS_TO_GOLD_2, PurchaseCatalog.GEMS_TO_GOLD_3];

    public int adsCDSec = 86400;
    public int adsPerRefresh = 6;
    public int adsMaxNum = 6;
    /// <summary>What one ad takes off a chest's lock.</summary>
    public int adsChestOpenSpeedUpSec = 3600;

    public short maxFriends;
    public int guildsUnlockTeamLevel = 3;
    public bool canInvitePlayersInGuild;
    public int maxInvPerGuild = 10;
    public bool isAppsFlyerLogPurchaseOnServer = true;

    public List<IapProduct>? iapProducts;
    public List<IapProduct>? iapPackageProducts;
    /// <summary>Picked by price.</summary>
    public List<IapProduct>? iapDailyDeals;
    /// <summary>Picked by place, like the monthly ones.</summary>
    public List<IapProduct>? iapWeeklyDeals;
    public List<IapProduct>? iapMonthlyDeals;
    public IapProduct? iapBattlePass;
    public List<string>? iapProductIdsToIgnore;

    public int loyaltyPackStartHr = 48;
    public int loyaltyPackEndHr = 12;
    public int achievementDealExpireHr = 2;
    /// <summary>Players who stand at a battle of these lessons go straight into it.</summary>
    public string? initialTutorialChain;
    /// <summary>The lessons that the progress bar of a new player counts.</summary>
    public List<string>? startingTutorials;
    public int achievementGuildMemberSize = 1;

    // Full scale of the graph on the hero page.
    public float maxHeroHPMul;
    public float maxHeroATKMul;
    public float maxHeroHealMul;

    // Channels of the push connection.
    public string? chatNS;
    public string? dataUpdatesNS;
    public string? clientDebuggerNS;
    public string? analyticsNS;

    public int maxChatCount;
    public bool isGlobalChatEnabled;
    public int maxMailCount = 50;

    public int playerUnitsCapacityDefault;
    public int playerUnitsCapacityPurchaseCostGems;
    public int playerUnitsCapacityPurchaseAmount;
    public int playerMascotsCapacityDefault;
    public int playerMascotsCapacityPurchaseCostGems;
    public int playerMascotsCapacityPurchaseAmount;

    public int maxBattleTeamCount = 3;
    public int maxBattleUnitCount = 5;
    public short staticOffersUnlockLvl = 3;

    // Players numbered above the bound are divided among the entries; all others have the first.
    public List<short> liveEventsUnlockLvls = [5, 5];
    public uint liveEventsUnlockMinUid = 1068725;
    public short draftModeUnlockLvl = 5;
    public List<short> battlePassUnlockLvls = [5, 5];
    public uint battlePassUnlockMinUid = 1068725;
    public List<short> maxRerolls = [0, 1];
    public uint minUidRerolls = 1099821;
}
