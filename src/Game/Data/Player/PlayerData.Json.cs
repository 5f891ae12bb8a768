/*
 * Turns the server's answer, a map from member name to value, into changes on a PlayerData.
 * FromJson and FromWholeJson both run Apply, which renders each value as text and passes it to the
 * handler of that name. FromJson updates a given or new record, logs a failure and raises the
 * events; FromWholeJson fills a blank record, throws on failure and raises none. A name without a
 * handler is passed over, except playerUnits, which Apply treats itself because it must report a
 * count.
 */
using System.Globalization;
using System.Text.Json;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona;

public sealed partial class PlayerData
{
    public delegate void UnitCountEvent(int countDiff);

    /// <summary>Raised after every answer of the server that told about a player, also one that broke off half-way.</summary>
    public static event Action<PlayerData>? onApplied;

    /// <summary>Raised when the player has more or fewer heroes than before.</summary>
    public static event UnitCountEvent? onUnitCountChanged;

    static readonly JsonMapper serializer = FullSerializerUtil.SerializerSimple;

    /// <summary>
    /// Null under these names is skipped quietly; under any other name, even one without a handler,
    /// it is logged as an error.
    /// </summary>
    static readonly HashSet<string> mayBeNull = ["createdAt", "updatedAt", "battleTeams"];

    /// <summary>
    /// Bad text has different effects: uid, teamLvl and teamXp throw and so end Apply,
    /// totalGemsSpent keeps its old value, and the times fall back to the year 1. Members that go
    /// through Read are replaced by a new object, while inventory, chestUnlocks and arenaProgress
    /// keep their object, created if missing, and let it take in the text.
    /// </summary>
    static readonly Dictionary<string, Action<string, PlayerData>> handlers = new()
    {
        ["uid"] = (text, player) => player.uid = uint.Parse(text, CultureInfo.InvariantCulture),
        ["id"] = (text, player) => player.id = text,
        ["playerName"] = (text, player) => player.playerName = text,
        ["teamLvl"] = (text, player) => player.teamLvl = int.Parse(text, CultureInfo.InvariantCulture),
        ["teamXp"] = (text, player) => player.teamXp = int.Parse(text, CultureInfo.InvariantCulture),
        ["totalGemsSpent"] = (text, player) => player.totalGemsSpent =
            int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int spent) ? spent : player.totalGemsSpent,
        ["createdAt"] = (text, player) => player.createdAt = TimeConversion(text),
        ["updatedAt"] = (text, player) => player.updatedAt = TimeConversion(text),
        ["tosAcceptAt"] = (text, player) => player.tosAcceptAt = TimeConversion(text),
        ["resources"] = (text, player) => player.resources = Read<Dictionary<SpecType, PlayerDataResource>>(text),
        ["pvpPlayerDataObject"] = (text, player) => player.pvpPlayerDataObject = Read<PvP.PvPPlayerDataObject>(text),
        ["freeChest"] = (text, player) => player.freeChest = Read<FreeChestManager>(text),
        ["bountyChest"] = (text, player) => player.bountyChest = Read<BountyChestManager>(text),
        ["tutorialState"] = (text, player) => player.tutorialState = Read<TutorialState>(text),
        ["storeState"] = (text, player) => player.storeState = Read<Mordrel.Market.StoreState>(text),
        ["skinsManager"] = (text, player) => player.skinsManager = Read<Skins.SkinsManager>(text),
        ["cosmetics"] = (text, player) => player.cosmetics = Read<CosmeticsManager>(text),
        ["ads"] = (text, player) => player.ads = Read<AdsManager>(text),
        ["quest"] = (text, player) => player.quest = Read<Quest.QuestManager>(text),
        ["inventory"] = (text, player) => (player.inventory ??= new()).Deserialize(text, serializer),
        ["chestUnlocks"] = (text, player) => (player.chestUnlocks ??= new()).Deserialize(text, serializer),
        ["arenaProgress"] = (text, player) => (player.arenaProgress ??= new()).Deserialize(text, serializer),
    };

    /// <summary>
    /// The text "null" becomes an empty map, which changes nothing but still raises onApplied. Text
    /// that is no JSON throws before Apply runs, so no event follows.
    /// </summary>
    public static PlayerData FromJson(string json, PlayerData? toUpdate) =>
        FromJson(FullSerializerUtil.Deserialize<Dictionary<string, object?>>(json) ?? [], toUpdate);

    /// <summary>
    /// Takes over what the server told, member by member. A member that cannot be read ends it there;
    /// what came before it stays.
    /// </summary>
    public static PlayerData FromJson(IDictionary<string, object?> parsedJson, PlayerData? toUpdate)
    {
        var player = toUpdate ?? new PlayerData();
        int countDiff = 0;
        // The pattern matches only when Apply returns a failure. The value under key is not null
        // then, because Apply passes over nulls before it reads anything.
        if (player.Apply(parsedJson, ref countDiff) is var (key, error))
        {
            OrvDebug.LogWarning(error.Message);
            CrashReporter.AddToTab("Player Data", "Converting Data", JsonUtil.ToText(parsedJson[key]!));
            CrashReporter.AddToTab("Player Data", "Converting Key", key);
            Log.Error("[CRITICAL] Failed to parse playerData from JSON: " + key);
        }
        onApplied?.Invoke(player);
        // countDiff survives a failure in a later member, so a changed hero count is still
        // announced after a partial update.
        if (countDiff != 0)
            onUnitCountChanged?.Invoke(countDiff);
        return player;
    }

    /// <summary>A fresh record that nobody has heard of, or none at all.</summary>
    /// <exception cref="JsonException">The text is no JSON, or a member cannot be read.</exception>
    public static PlayerData FromWholeJson(string json)
    {
        // Nobody else holds this record until it is returned, so a half-filled one is lost with
        // the exception. The count is needed only for the call.
        var player = new PlayerData();
        int countDiff = 0;
        if (player.Apply(FullSerializerUtil.Deserialize<Dictionary<string, object?>>(json) ?? [], ref countDiff) is var (key, error))
            throw new JsonException("Failed to parse playerData from JSON: " + key, error);
        return player;
    }

    /// <summary>
    /// The key plays no part: the first value enumerated is returned, or "" for an empty map.
    /// </summary>
    public static string FromJsonGetValue(IDictionary<string, string> values) => values.Values.FirstOrDefault("");

    /// <summary>The year 1 for a text that is no time.</summary>
    public static DateTimeOffset TimeConversion(string text) => TimeUtil.ParseTime(text) ?? default;

    /// <summary>The member that could not be read, if any, and why.</summary>
    (string Member, Exception Error)? Apply(IDictionary<string, object?> parsedJson, ref int countDiff)
    {
        foreach (var (name, value) in parsedJson)
        {
            if (value == null)
            {
                if (!mayBeNull.Contains(name))
                    Log.Error("Null value found in PlayerData key: " + name);
                // Null does not clear a member; the record keeps the value it had.
                continue;
            }
            try
            {
                if (handlers.TryGetValue(name, out var apply))
                    apply(JsonUtil.ToText(value), this);
                else if (name == "playerUnits")
                    countDiff = OverridePlayerUnits(Read<Dictionary<string, PlayerUnitData>>(JsonUtil.ToText(value)));
            }
            catch (Exception error)
            {
                return (name, error);
            }
        }
        return null;
    }

    int OverridePlayerUnits(Dictionary<string, PlayerUnitData> units)
    {
        // The first list counts as no change, so loading heroes into a record that had none set
        // raises no event. Going from 12 to 14 gives 2, and swapping one hero for another gives 0.
        int difference = playerUnits == null ? 0 : units.Count - playerUnits.Count;
        // The new map replaces the old one whole, so a hero that the answer leaves out is gone
        // from the record.
        playerUnits = units;
        return difference;
    }

    static T Read<T>(string text) => FullSerializerUtil.Deserialize<T>(text)!;
}
