using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>
/// Marks heroes who have got the cards for a level, or for whom the gold has come together, since the player last saw
/// the Heroes page. It goes through the heroes only when the player's data has changed.
/// </summary>
public sealed class UnitCollectionNewAlertWatcher : NewAlertWatcher
{
    const string ShardsKey = "UnitCollectionNewAlertWatcher.shardHash", ShardsAndGoldKey = "UnitCollectionNewAlertWatcher.shardAndGoldHash";

    bool cachedIsNew_;
    DateTimeOffset? cachedIsNewUpdateAt_, lastSaveTime_;

    static bool IsLookedAt => UIMainView.IsPageInFocus(UIMainView.Page.Heroes);

    /// <summary>A fingerprint of who can level up, and whether anybody can.</summary>
    public static (int Hash, bool IsAny) CaclulateUnitIsCanLevelHash(PlayerData playerData, bool isIncludeGoldCost)
    {
        var ready = playerData.GetPlayerUnits()
            .Where(hero => !hero.IsMaxLevel(true) && hero.IsHaveEnoughShardsToLevelUp() && (!isIncludeGoldCost || CanPay(hero.GetCostNeededToLevelUp())))
            .Select(static hero => hero.id).Order(StringComparer.Ordinal).ToList();
        return (ready.Aggregate(11, static (hash, id) => unchecked(hash * 29 + StringUtil.StableHash(id))), ready.Count > 0);

        bool CanPay(LootData.Chest? cost) => cost == null || playerData.GetResourceCount(cost.specType) >= cost.dropCount;
    }

    public override int IsNew()
    {
        if (TaughtPlayer is not { } player || IsLookedAt)
            return DoesNotApply;
        if (player.updatedAt != cachedIsNewUpdateAt_)
            (cachedIsNew_, cachedIsNewUpdateAt_) = (HasNews(player, false, ShardsKey) || HasNews(player, true, ShardsAndGoldKey), player.updatedAt);
        return cachedIsNew_ ? 1 : 0;
    }

    public override void UpdateFiveFPS()
    {
        if (TaughtPlayer is not { } player)
            return;
        if (IsLookedAt && player.updatedAt != lastSaveTime_)
        {
            (lastSaveTime_, cachedIsNewUpdateAt_, cachedIsNew_) = (player.updatedAt, null, false);
            Preferences.Shared.SetInt(ShardsKey, CaclulateUnitIsCanLevelHash(player, false).Hash);
            Preferences.Shared.SetInt(ShardsAndGoldKey, CaclulateUnitIsCanLevelHash(player, true).Hash);
        }
        base.UpdateFiveFPS();
    }

    static bool HasNews(PlayerData player, bool isIncludeGoldCost, string seenKey) =>
        CaclulateUnitIsCanLevelHash(player, isIncludeGoldCost) is (var hash, true) && hash != Preferences.Shared.GetInt(seenKey);
}
