using Orvane.Zarkona.Model;

namespace Orvane.Zarkona;

/// <summary>Which of the player's heroes can gain a star. No rule lets one do so, so no hero has a state and every answer is no.</summary>
public sealed class HeroAscensionModel
{
    public enum AscensionState { NoAscension = 0, MaxAscended = 1, NoMaterial = 2, CanAscend = 3 }

    /// <summary>The higher state first, then more stars.</summary>
    public sealed class AscensionSort : IComparer<(PlayerUnitData Hero, AscensionState State)>
    {
        public int Compare((PlayerUnitData Hero, AscensionState State) x, (PlayerUnitData Hero, AscensionState State) y) =>
            x.State == y.State ? y.Hero.GetStarLevel() - x.Hero.GetStarLevel() : y.State < x.State ? -1 : 1;
    }

    public Action? onDataChanged;

    readonly Dictionary<string, AscensionState> unitAscensionState_ = [];
    DateTimeOffset? lastReloadTime_;
    int lastReloadCount_, lastReloadHash_;

    static List<PlayerUnitData> Heroes => CurrentPlayer.data?.GetPlayerUnits() ?? [];

    public static AscensionState CheckCanAscend(PlayerUnitData playerUnitData, out bool isAscendable)
    {
        isAscendable = false;
        return AscensionState.NoAscension;
    }

    public static IEnumerable<PlayerUnitData> GetFilteredElementalUnits(TileElement element, StarUnitData.Tier minTier, int minStarLvl, int maxStarLvl) =>
        Heroes.Where(hero => hero.GetStarUnitData() is { } template && template.element == element && template.tier >= minTier
            && hero.GetStarLevel() >= minStarLvl && hero.GetStarLevel() <= maxStarLvl);

    public bool IsOutOfDate() => CurrentPlayer.data is { } player && player.updatedAt != lastReloadTime_
        && (player.GetPlayerUnitCount() != lastReloadCount_ || player.GetUnitsAndStarLvlHash() != lastReloadHash_);

    public void ReloadData()
    {
        if (CurrentPlayer.data is not { } player)
            return;
        OrvDebug.Log("[HeroAscensionModel] Reloading data");
        unitAscensionState_.Clear();
        (lastReloadTime_, lastReloadCount_, lastReloadHash_) = (player.updatedAt, player.GetPlayerUnitCount(), player.GetUnitsAndStarLvlHash());
        onDataChanged?.Invoke();
    }

    public void Reset()
    {
        unitAscensionState_.Clear();
        (lastReloadTime_, lastReloadCount_, lastReloadHash_) = (null, 0, 0);
    }

    public bool CanAnyUnitAscend() => unitAscensionState_.ContainsValue(AscensionState.CanAscend);

    public bool CanUnitAscend(string unitId) => unitAscensionState_.GetValueOrDefault(unitId) == AscensionState.CanAscend;

    public bool IsUnitMaxAscended(string unitId) => unitAscensionState_.GetValueOrDefault(unitId) == AscensionState.MaxAscended;

    public IEnumerable<PlayerUnitData> GetUnitsSortedByAscendState() =>
        Heroes.Where(hero => unitAscensionState_.ContainsKey(hero.id)).OrderBy(hero => (hero, unitAscensionState_[hero.id]), new AscensionSort());
}
