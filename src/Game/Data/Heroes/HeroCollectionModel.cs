using System.Text.Json;
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona.Arena;

namespace Orvane.Zarkona;

/// <summary>
/// The player's heroes in the order that the player has chosen, and those who are still to be found.
/// Screens ask it instead of sorting, so that all agree.
/// </summary>
public sealed partial class HeroCollectionModel
{
    public delegate void DataChangedEvent();

    /// <summary>A hero whom the player does not have, and the arena from which on it is found.</summary>
    public readonly record struct FragDisplayState(string id, int starLvl, int unlockTier);

    const string SortKey = "playerUnitsSort";

    public DataChangedEvent? onDataChanged;

    List<string> m_playerUnitIds = [];
    List<FragDisplayState> fragmentHeroes_ = [];
    int m_lastReloadCount = -1, m_lastReloadHash;
    ArenaData? lastSeason;
    HeroSort m_sort = LoadSort();
    Func<StarUnitData, bool>? m_unitFilterFunc;
    Func<PlayerUnitData, bool>? m_playerUnitFilterFunc;

    public DateTimeOffset? lastReloadTime { get; private set; }

    public static int CompareByPower(string a, string b) => PowerOf(b) - PowerOf(a);

    public static int CompareByElement(string a, string b) =>
        Owned(a).GetElement() - Owned(b).GetElement() is not 0 and var order ? (int)order : CompareByPower(a, b);

    public static int CompareByRarity(string a, string b) =>
        Owned(b).GetStarLevel() - Owned(a).GetStarLevel() is not 0 and var order ? order : CompareByPower(a, b);

    public static int FragmentCompare(FragDisplayState a, FragDisplayState b) =>
        (a.unlockTier, a.starLvl).CompareTo((b.unlockTier, b.starLvl)) is not 0 and var order ? order : string.CompareOrdinal(a.id, b.id);

    public bool IsOutOfDate() => CurrentPlayer.data is { } player
        && (player.GetPlayerUnitCount() != m_lastReloadCount || CurrentPlayer.season != lastSeason
            || player.updatedAt != lastReloadTime && HashOf(player) != m_lastReloadHash);

    public void ReloadData()
    {
        if (CurrentPlayer.data is not { } player)
            return;
        OrvDebug.Log("[HeroCollectionModel] Reloading data");
        Comparison<string> compare = m_sort.sort switch
        {
            HeroSort.Sort.Power => CompareByPower,
            HeroSort.Sort.Element => CompareByElement,
            _ => CompareByRarity,
        };
        // Stable, so that equals do not change places at every reload.
        m_playerUnitIds = [.. player.GetPlayerUnits().Select(static hero => hero.id)
            .Order(Comparer<string>.Create(m_sort.ascending ? (a, b) => compare(b, a) : compare))];

        lastSeason = CurrentPlayer.season;
        fragmentHeroes_ = [.. (StarUnitData.GetAllStarUnitData() ?? []).Where(hero => hero.isEnabledInCollection && !player.IsHaveUnit([hero.unitID]))
            .Select(hero => new FragDisplayState(hero.unitID, hero.GetStarLevel(), lastSeason?.GetUnitUnlockTier(hero.unitID)?.tier ?? 1))];
        fragmentHeroes_.Sort(FragmentCompare);

        (lastReloadTime, m_lastReloadCount, m_lastReloadHash) = (player.updatedAt, m_playerUnitIds.Count, HashOf(player));
        onDataChanged?.Invoke();
    }

    /// <summary>The order and the listeners stay.</summary>
    public void Reset()
    {
        (m_playerUnitIds, fragmentHeroes_, m_unitFilterFunc, m_playerUnitFilterFunc) = ([], [], null, null);
        (lastReloadTime, lastSeason, m_lastReloadCount, m_lastReloadHash) = (null, null, -1, 0);
    }

    public int GetUnitsCount() => m_playerUnitIds.Count;

    public PlayerUnitData? GetUnit(int unitIndex) => CurrentPlayer.data?.GetPlayerUnitById(m_playerUnitIds.ElementAtOrDefault(unitIndex));

    public int GetUnitIndex(string? playerUnitId) => playerUnitId == null ? -1 : m_playerUnitIds.IndexOf(playerUnitId);

    public int GetFragmentHeroesCount() => fragmentHeroes_.Count;

    public StarUnitData? GetFragmentHero(int fragmentIndex) => StarUnitData.GetByTemplateID(fragmentHeroes_.ElementAtOrDefault(fragmentIndex).id);

    public int GetFragmentIndex(string? unitTemplateId) => fragmentHeroes_.FindIndex(entry => entry.id == unitTemplateId);

    public HeroSort GetSort() => m_sort;

    public string? GetSortMethodName() => m_sort.GetSortName();

    public void SetHeroSort(HeroSort sort)
    {
        m_sort = sort;
        Preferences.Shared.SetString(SortKey, $$"""{"sort":{{(int)sort.sort}},"ascending":{{(sort.ascending ? "true" : "false")}}}""");
        ReloadData();
    }

    /// <summary>Filters hide nobody from the lists; a new one only tells the listeners.</summary>
    public void SetUnitFilterFunc(Func<StarUnitData, bool>? unitFilterFunc) => Replace(ref m_unitFilterFunc, unitFilterFunc);

    public void SetPlayerUnitFilterFunc(Func<PlayerUnitData, bool>? playerUnitFilterFunc) => Replace(ref m_playerUnitFilterFunc, playerUnitFilterFunc);

    public void RemoveUnitFilterFunc() => SetUnitFilterFunc(null);

    static PlayerUnitData Owned(string id) => CurrentPlayer.data!.GetPlayerUnitById(id)!;

    static int PowerOf(string id) => Owned(id).GetStat(StarUnitData.StatType.combatPower);

    /// <summary>With the levels, as they decide the power and so the order.</summary>
    static int HashOf(PlayerData player) =>
        player.GetPlayerUnits().Aggregate(player.GetUnitsAndFragmentsHash(), static (hash, hero) => unchecked(hash * 31 + hero.lvl));

    static HeroSort LoadSort()
    {
        if (Preferences.Shared.GetString(SortKey) is not { Length: > 0 } stored)
            return default;
        try
        {
            var sort = FullSerializerUtil.Deserialize<HeroSort>(stored);
            if (Enum.IsDefined(sort.sort))
                return sort;
        }
        catch (JsonException)
        {
            OrvDebug.Log("[HeroCollectionModel] The stored order cannot be read");
        }
        Preferences.Shared.Delete(SortKey);
        return default;
    }

    void Replace<T>(ref T filter, T next)
    {
        if (Equals(filter, next))
            return;
        filter = next;
        ReloadData();
    }
}
