using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Inventory;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Quest;
using Orvane.Zarkona.Skins;

namespace Orvane.Zarkona;

/// <summary>A player's record. The server sends it whole, at log-in and with every change.</summary>
public sealed partial class PlayerData : PlayerDataSimple
{
    /// <summary>One of the player's counters.</summary>
    public sealed class PlayerDataResource
    {
        public int count;
        /// <summary>The moment from which a counter that fills by itself is counted.</summary>
        public DateTimeOffset cdTime;
    }

    /// <summary>Counted within the team level.</summary>
    public int teamXp { get; set; }
    public int totalGemsSpent { get; set; }
    /// <summary>By instance id, in the order in which the server listed them; none before the first log-in.</summary>
    public Dictionary<string, PlayerUnitData>? playerUnits;
    public Dictionary<SpecType, PlayerDataResource> resources = [];
    public PvPPlayerDataObject? pvpPlayerDataObject;
    public Inventory.Inventory? inventory;
    public ChestUnlockManager? chestUnlocks;
    public ArenaProgress? arenaProgress;
    public FreeChestManager? freeChest;
    public BountyChestManager? bountyChest;
    public Mordrel.Market.StoreState? storeState;
    public TutorialState? tutorialState;
    public AdsManager? ads;
    public QuestManager? quest;
    public SkinsManager? skinsManager;
    public CosmeticsManager? cosmetics;
    public DateTimeOffset? tosAcceptAt;

    /// <summary>Cards of a hero that were given away but that the server has not yet counted.</summary>
    public static Func<string, int> getPendingDonations = static hero => Social.GuildDonationSubWorker.GetInstance()?.GetClientPredictedDonateCount(hero) ?? 0;

    public int GetInventoryItemCount(ItemType itemType, string itemId)
    {
        int count = inventory?.GetItemCount(itemType, itemId) ?? 0;
        return itemType == ItemType.UNIT_SHARD && ServerScope.Current == null ? Math.Max(0, count - getPendingDonations(itemId)) : count;
    }

    public TeamLevelData? GetTeamLevelData() => TeamLevelData.GetTeamLevelData();
    public int GetTeamLevel() => teamLvl;
    public int GetTeamXpCumulative() => Levels.GetBaseXpAtLevel(teamLvl) + teamXp;
    public int GetTeamLevelCumulative(int cumulativeXp) => Levels.GetLevelCumulative(cumulativeXp);
    public int GetCurrentLevelTotalXP() => Levels.GetBaseXpAtLevel(teamLvl);
    public int GetNextLevelTotalXP() => Levels.GetBaseXpAtLevel(teamLvl + 1);
    public int GetXPFromCurrentToNextLevel() => GetNextLevelTotalXP() - GetCurrentLevelTotalXP();
    public int GetTeamXpInterval() => Levels.Curve.GetXPForThisLevel(teamLvl);
    public int GetTotalTeamCost() => Levels.GetTeamCost(teamLvl);

    static TeamLevelData Levels => TeamLevelData.GetTeamLevelData()!;
}
