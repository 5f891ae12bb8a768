/*
 * Describes one timed battle offer as plain data and compares its start and end with the server's
 * clock to tell whether it runs.
 */
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona;

/// <summary>A kind of battle that is on offer for a time, with its price, loot and buffs.</summary>
public sealed class InGameEvent
{
    public string? startYearMonthWeek;
    public string? eventID;
    public string? eventName;
    public Type? dungeonType;
    public DateTimeOffset startTime;
    public DateTimeOffset endTime;
    public DungeonType eventType;
    public Dictionary<DungeonDifficulty, string>? s3EventDataKey;
    /// <summary>
    /// Starts empty, while the other tables by difficulty are null until set.
    /// </summary>
    public Dictionary<DungeonDifficulty, int> energyCost = [];
    public Dictionary<DungeonDifficulty, string[]>? lootTableID;
    public Type[]? possibleLootDrops;
    public TileElement[]? elements;
    public string? description;
    public string? dungeonStringConcat;
    public BuffData[]? enemiesBuff;
    public BuffData[]? alliesBuff;
    public BuffData[]? buffUnitBuff;

    /// <summary>
    /// Both ends are exclusive: an event yet to start is neither expired nor active, and nor is one
    /// whose end equals the current time.
    /// </summary>
    public bool IsExpiredEvent() => startTime < ServerTime.Now && endTime < ServerTime.Now;
    public bool IsActiveEvent() => startTime < ServerTime.Now && endTime > ServerTime.Now;

    /// <summary>None unless it runs.</summary>
    public TimeSpan? GetTimeRemaining() => IsActiveEvent() ? endTime - ServerTime.Now : null;
}
