using Orvane.Loot;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

public sealed partial class LootGainManager
{
    // Most callers keep no player data from before, and a hero from their chest is new all the same.
    readonly HashSet<string> knownHeroes = [], unannouncedHeroes = [];
    int heroCount;

    protected override void OnUpdate() => NoteNewHeroes();

    /// <summary>Those that the player has at first sight are not new.</summary>
    void NoteNewHeroes()
    {
        if (CurrentPlayer.data?.playerUnits is not { } heroes || heroes.Count == heroCount)
            return;
        foreach (var hero in heroes.Values)
            if (knownHeroes.Add(hero.playerUnitId) && heroCount > 0)
                unannouncedHeroes.Add(hero.playerUnitId);
        heroCount = heroes.Count;
    }

    LootInitCountHandler OpenBook(PlayerData? before)
    {
        NoteNewHeroes();
        return new(before, CurrentPlayer.data, unannouncedHeroes);
    }

    /// <summary>
    /// How much of each item the player had before it is revealed, so that reveals count up one after another.
    /// All that was won is first taken off the current data. Only cards count from the player data from before, where a caller has kept it:
    /// the money in it may have paid for the chest.
    /// </summary>
    /// <param name="unannounced">Heroes who have not been shown as new yet; each is struck off when revealed.</param>
    public sealed class LootInitCountHandler(PlayerData? originalPlayerData, PlayerData? curPlayerData, HashSet<string>? unannounced = null)
    {
        /// <summary>The count of the cards of a hero who has only just been found.</summary>
        public const int NewHero = -1;

        readonly Dictionary<string, int> lootCountData_ = [];

        public static string LootChestToId(LootData.Chest item) => $"{item.specType}{item.dropType}{item.dropLvl}";

        public int ReduceLootGained(LootData.Chest item) =>
            lootCountData_[LootChestToId(item)] = (Stored(item) ?? item.GetPlayerOwnCount(curPlayerData)) - item.dropCount;

        public void ReduceLootFromReport(LootReport report)
        {
            foreach (var item in Revealed(report))
                if (originalPlayerData == null || item.specType != SpecType.INVENTORY_UNIT_SHARD)
                    ReduceLootGained(item);
        }

        /// <summary>The count before this item, which is then added to it.</summary>
        public int AddLootGained(LootData.Chest item)
        {
            int before = Stored(item) ?? OriginalCount(item);
            if (item.dropType is { } hero && unannounced?.Remove(hero) == true && before == 0)
                before = NewHero;
            lootCountData_[LootChestToId(item)] = Math.Max(0, before) + item.dropCount;
            return before;
        }

        public int[] GrantLootFromChests(IEnumerable<LootData.Chest> items) => [.. items.Select(AddLootGained)];

        public int[] GrantLootFromReport(LootReport report) => GrantLootFromChests(Revealed(report));

        public int GetLootCount(LootData.Chest item)
        {
            if (Stored(item) is { } count)
                return count;
            OrvDebug.LogWarning("[LootGainManager.LootInitCountHandler].GetLootCount: loot data not found");
            return item.GetPlayerOwnCount(curPlayerData);
        }

        static LootData.Chest[] Revealed(LootReport report) =>
            report.IsLootsTransformed() ? report.lootsGranted! : report.originalChest is { } source ? [source] : [];

        int? Stored(LootData.Chest item) => lootCountData_.TryGetValue(LootChestToId(item), out int count) ? count : null;

        int OriginalCount(LootData.Chest item)
        {
            int count = item.GetPlayerOwnCount(originalPlayerData);
            bool isNew = count == 0 && item.specType == SpecType.INVENTORY_UNIT_SHARD && originalPlayerData is { } before
                && before.GetPlayerUnitByTemplateID(item.dropType) == null;
            return isNew ? NewHero : count;
        }
    }
}
