namespace Orvane.Zarkona;

/// <summary>The rules of the chest slots, the free chests and the bounty chest.</summary>
public sealed class ChestUnlockClientData
{
    public int maxChestSlots;
    public SpecType quickOpenCostType;
    /// <summary>Seconds of waiting that one gem saves.</summary>
    public int quickOpenSecondsPerCost;
    public int maxUnlocks;
    public int maxFreeChests;
    public int freeChestCooldownSec;
    /// <summary>Every so many free chests one may be upgraded; -1 for never.</summary>
    public int upgradeChestMod;
    public SpecType freeChestType;
    public SpecType upgradeChestType;
    public SpecType luckyDrawType;
    public int bountyChestKillReq;
    public int bountyChestCooldownSec;
    public int minChestsToLuckyDraw;

    public static ChestUnlockClientData? GetData() => StaticDataService.GetInstanceModel<ChestUnlockClientModel>()?.data;
}

public sealed class ChestUnlockClientModel : StaticDataModel<ChestUnlockClientData?>
{
    public override void Reset() => data = new();
    public override void SetValue(object? value) => data = value as ChestUnlockClientData;
}
