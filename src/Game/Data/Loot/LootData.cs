/*
 * Holds the loot and the results of one battle. SaveEnterDungeonResponse turns the counts known at
 * the start into items in chests, and SaveCompleteDungeonResponse later replaces them with the
 * final loot, if there is any, and fills in the totals and rewards. GetChests then flattens the
 * waves into one list, and Reset drops the loot of both replies. The static members supply
 * settings and delegates that loot items use for their names and pictures.
 */
using Orvane.Mordrel.EventsLeaderboard;
using Orvane.Util;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona;

/// <summary>What one battle brought in, wave by wave.</summary>
public sealed partial class LootData
{
    /// <summary>
    /// Loaded at the first use of SpecTypeSettings and then kept for the life of the program.
    /// </summary>
    static SpecTypeSettings? settings;

    /// <summary>How the things in loot are named and drawn.</summary>
    public static SpecTypeSettings SpecTypeSettings => settings ??= SpecTypeSettings.Load();

    /// <summary>True while the player need not watch ads.</summary>
    public static Func<bool> isCanSkipAds = static () => BattlePassSubManager.instance?.IsHasNoAdsPerk() == true;

    /// <summary>Set by the live event service: the picture of this season's points.</summary>
    public static Func<OrvAssetSprite?> eventPointSprite = () => null;

    /// <summary>
    /// The array goes by wave, the list by drop, and the inner array holds the items of one drop.
    /// </summary>
    public List<Chest[]>[]? chests;
    public List<Dictionary<string, int>>[]? enterDungeonResponse;
    public List<Chest[]>[]? completedDungeonResponse;

    public int goldGained { get; set; }
    public int xpGained { get; set; }
    public int unitXPGained { get; set; }
    public Chest[]? firstTimeRewards { get; set; }
    public Chest? friendReward { get; set; }
    public byte numStars { get; set; }
    public EventsLeaderboardResult? eventsBoardResult { get; set; }
    public PvPResult? pvpResult { get; set; }

    /// <summary>
    /// Gaps are skipped at each level, so a missing wave, drop or item does no harm and the result
    /// is never null.
    /// </summary>
    public List<Chest> GetChests()
    {
        var all = new List<Chest>();
        foreach (var wave in chests ?? [])
            foreach (var drop in wave ?? [])
                foreach (var item in drop ?? [])
                    if (item is not null)
                        all.Add(item);
        return all;
    }

    /// <summary>
    /// The totals and rewards stay until the next SaveCompleteDungeonResponse overwrites them.
    /// </summary>
    public void Reset()
    {
        chests = null;
        enterDungeonResponse = null;
        completedDungeonResponse = null;
    }

    public void SaveEnterDungeonResponse(string result)
    {
        enterDungeonResponse = FullSerializerUtil.Deserialize<List<Dictionary<string, int>>[]>(result) ?? [];
        chests = Array.ConvertAll(enterDungeonResponse, wave => wave.ConvertAll(ToItems));
    }

    /// <summary>Plain gold of the battle is shown in its total; only gold out of chests is loot of its own.</summary>
    public void SaveCompleteDungeonResponse(
        string? lootResult, int goldGainedBasePlusChests, int xpGained, string? firstTimeRewards, int unitXPGained,
        string? friendReward, byte numStars, PvPResult? pvpResult, EventsLeaderboardResult? eventsBoardResult)
    {
        completedDungeonResponse = Read<List<Chest[]>[]>(lootResult);
        // Without a loot result, chests keeps what the start of the battle put there. The filter
        // makes new arrays, so completedDungeonResponse still holds the plain gold.
        if (completedDungeonResponse != null)
            chests = Array.ConvertAll(completedDungeonResponse, wave => wave.ConvertAll(drop => Array.FindAll(drop, IsShown)));
        this.firstTimeRewards = Read<Chest[]>(firstTimeRewards);
        this.friendReward = Read<Chest>(friendReward);
        goldGained = goldGainedBasePlusChests;
        this.xpGained = xpGained;
        this.unitXPGained = unitXPGained;
        this.numStars = numStars;
        this.pvpResult = pvpResult;
        this.eventsBoardResult = eventsBoardResult;
    }

    static T? Read<T>(string? json) where T : class => string.IsNullOrEmpty(json) ? null : FullSerializerUtil.Deserialize<T>(json);

    /// <summary>
    /// Gold passes only if it came out of a regular or golden chest; other kinds pass whatever
    /// their source.
    /// </summary>
    static bool IsShown(Chest? item) =>
        item is not null && (item.specType != SpecType.GOLD || item.originalChest?.specType is SpecType.REGULAR_CHEST or SpecType.GOLDEN_CHEST);

    /// <summary>
    /// Gold becomes one item with its whole amount, but each chest becomes an item of its own: 50
    /// gold and 2 REGULAR_CHEST give three items. Names other than gold and these two chests are
    /// left out, and case does not matter.
    /// </summary>
    static Chest[] ToItems(Dictionary<string, int> counts)
    {
        var items = new List<Chest>();
        foreach (var (name, count) in counts)
        {
            if (name.Equals(nameof(SpecType.GOLD), StringComparison.OrdinalIgnoreCase))
                items.Add(Chest.ChestGold(count));
            foreach (var chest in (SpecType[])[SpecType.REGULAR_CHEST, SpecType.GOLDEN_CHEST])
                if (name.Equals(chest.ToString(), StringComparison.OrdinalIgnoreCase))
                    for (int i = 0; i < count; i++)
                        items.Add(new Chest(chest, 1));
        }
        return [.. items];
    }
}
