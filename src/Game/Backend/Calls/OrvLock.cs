using System.Globalization;
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>
/// A counter that the server hands out per player. Every request carries it, and every successful reply may bring the next value.
/// </summary>
public sealed class OrvLock
{
    public enum Status
    {
        None = 0,
        Initializing = 1,
        Initialized = 2,
    }

    uint orvlock;

    public uint orvlockPlayerId { get; private set; }

    public Status status { get; private set; }

    /// <summary>Fetches the counter of a player; nothing to do for the same one.</summary>
    public void Init(uint playerId)
    {
        if (playerId == orvlockPlayerId)
            return;
        orvlockPlayerId = playerId;
        status = Status.Initializing;
        if (DataManager.instance is { } holder)
        {
            holder.onPlayerDataChanged -= OnPlayerDataChanged;
            holder.onPlayerDataChanged += OnPlayerDataChanged;
        }
        OrvRestAPI.InvokeRestAPI("OrvLockEvent", new() { ["action"] = "list" }, (error, result) =>
        {
            // The answer for a player who has left meanwhile says nothing about the next one.
            if (playerId != orvlockPlayerId)
                return;
            if (OrvRestAPI.IsValidErr(error))
            {
                status = Status.None;
                OrvRestAPI.HandleTypicalErrors(error);
            }
            else if (Number(result, "orvlock") is { } value)
            {
                status = Status.Initialized;
                orvlock = value;
            }
            else
            {
                orvlockPlayerId = 0;
                status = Status.None;
            }
        }, mode: OrvRestAPI.Mode.Queue);
    }

    public uint? GetOrvLock() => status == Status.Initialized ? orvlock : null;

    public void SetOrvLock(uint playerId, uint value)
    {
        if (status != Status.Initialized || playerId != orvlockPlayerId)
            return;
        OrvDebug.LogFormat("[OrvLock].SetOrvLock Old: {0} New: {1}", orvlock, value);
        orvlock = value;
    }

    /// <summary>Takes the next value from a reply, if it brings one for the player for whom the request was sent.</summary>
    internal void TakeFrom(Dictionary<string, object?> reply, Dictionary<string, object?>? sent)
    {
        if (Number(sent, "orvlockUID") is { } player && Number(reply, "orvlock") is { } value)
            SetOrvLock(player, value);
    }

    public void OnPlayerDataChanged(PlayerData? playerData)
    {
        if (playerData != null)
            Init(playerData.uid);
    }

    public void OnDestroy()
    {
        if (DataManager.instance is { } holder)
            holder.onPlayerDataChanged -= OnPlayerDataChanged;
    }

    static uint? Number(Dictionary<string, object?>? map, string key) =>
        map != null && map.TryGetValue(key, out var value)
        && uint.TryParse(JsonUtil.ToText(value), NumberStyles.None, CultureInfo.InvariantCulture, out uint number)
            ? number : null;
}
