using System.Globalization;
using System.Text.Json;
using Orvane.Loot;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>Reads what a server function answered.</summary>
public static class Reply
{
    /// <summary>A value as text: numbers in plain digits, objects as their JSON. None when it is missing or null.</summary>
    public static string? Text(Dictionary<string, object?>? reply, string key) =>
        reply?.GetValueOrDefault(key) is { } value ? JsonUtil.ToText(value) : null;

    /// <summary>Reads a record; none when the reply lacks it.</summary>
    /// <returns>An error when nobody can read it: callers must hear of that, too.</returns>
    public static string? TryRead<T>(Dictionary<string, object?>? reply, string key, out T? record, Func<string, T?>? parse = null) where T : class
    {
        record = null;
        try
        {
            if (Text(reply, key) is { } text)
                record = parse == null ? FullSerializerUtil.Deserialize<T>(text) : parse(text);
            return null;
        }
        catch (JsonException error)
        {
            CommonUtil.TraceLogError("[Reply] " + key, error);
            return $"The server's {key} cannot be read";
        }
    }

    /// <summary>A record that the caller can do without: none also when it cannot be read.</summary>
    public static T? Record<T>(Dictionary<string, object?>? reply, string key) where T : class
    {
        TryRead<T>(reply, key, out var record);
        return record;
    }

    /// <summary>A whole number, whether it came as one or as text.</summary>
    public static long? Number(Dictionary<string, object?>? reply, string key) =>
        long.TryParse(Text(reply, key), CultureInfo.InvariantCulture, out long number) ? number : null;

    /// <summary>The player as before the call, for screens that show what a reward has changed.</summary>
    public static PlayerData? OriginalPlayer(Dictionary<string, object?>? reply)
    {
        TryRead(reply, "originalPlayerData", out var before, PlayerData.FromWholeJson);
        return before;
    }

    public static LootReport[]? Loot(Dictionary<string, object?>? reply) => Record<LootReport[]>(reply, "lootReports");

    /// <summary>Takes over what has changed for the player, as most answers tell. What cannot be read is logged: the call has succeeded all the same.</summary>
    public static void UpdatePlayer(Dictionary<string, object?>? reply) =>
        TryRead<PlayerData>(reply, "updatedPlayerData", out _, data =>
        {
            DataManager.instance?.UpdatePlayerData(data, false);
            return null;
        });
}
