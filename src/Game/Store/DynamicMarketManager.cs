using Orvane.Loot;
using Orvane.Util;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.DynamicMarket;

/// <summary>The daily deals. It lists them again when the day is over, and when a new arena has opened more of them.</summary>
public sealed class DynamicMarketManager : MetaSubManager
{
    const string Function = "DynamicMarket";

    readonly GrowingPause pause = new(1, 30);
    DynamicMarket? dynamicMarket;

    public static DynamicMarketManager? instance => MetaManager.instance?.GetSubManager<DynamicMarketManager>();

    public DynamicMarketSlot? GetDynamicMarketSlot(int index) => IsInit() ? dynamicMarket?.GetSlotByIndex(index) : null;

    public DynamicMarketSlot? GetDynamicMarketSlotById(string? uuid) => IsInit() ? dynamicMarket?.GetSlotById(uuid) : null;

    public TimeSpan GetTimeTillRefresh() => IsInit() && dynamicMarket != null ? dynamicMarket.end - ServerTime.Now : TimeSpan.Zero;

    /// <summary>The same for the same deals in every run.</summary>
    public int GetStoreHash()
    {
        int hash = 11;
        foreach (var slot in dynamicMarket?.slots ?? [])
            hash = unchecked(hash * 7 + StringUtil.StableHash(slot.id ?? ""));
        return hash;
    }

    /// <param name="isWatchedAd">The player has earned the upgrade.</param>
    public void Buy(string slotId, bool isWatchedAd, Action<string?, LootReport[]?>? callback) => SendBuy(slotId, isWatchedAd, (error, reply) =>
    {
        Reply.UpdatePlayer(reply);
        callback?.Invoke(error, Reply.Loot(reply));
    });

    /// <summary>Leaves it to the caller to take the changed player over.</summary>
    public void ServerBuy(string slotId, bool isWatchAd, Action<string?, PlayerData?, LootReport[]?>? done) => SendBuy(slotId, isWatchAd, (error, reply) =>
    {
        Reply.TryRead(reply, "updatedPlayerData", out var player, PlayerData.FromWholeJson);
        done?.Invoke(error, player, Reply.Loot(reply));
    });

    public void ServerList(Action<bool>? done) => Send(nameof(ServerList), "list", [], (error, _) => done?.Invoke(error == null));

    public void OnPvPDataUpdated()
    {
        if (dynamicMarket != null && PvPManager.instance?.GetArenaTier() is { } arena
            && (dynamicMarket.slots?.Length ?? 0) < DynamicMarketPlaceClientData.GetData()?.GetNumSlots(arena.tier))
            SetDirty();
    }

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        if (GetTimeTillRefresh() > TimeSpan.Zero)
        {
            pause.Reset();
        }
        else if (IsInit() && pause.IsOver)
        {
            pause.Begin();
            SetDirty();
        }
    }

    protected override void OnInit(MetaManager metaManager, PlayerData playerData) => ServerList(_ =>
    {
        base.OnInit(metaManager, playerData);
        PvPManager.instance?.onPvPDataUpdated -= OnPvPDataUpdated;
        PvPManager.instance?.onPvPDataUpdated += OnPvPDataUpdated;
    });

    void SendBuy(string slotId, bool isWatchAd, Action<string?, Dictionary<string, object?>?> done) =>
        Send(nameof(ServerBuy), "buy", new() { ["slotUUID"] = slotId, ["isWatchAd"] = isWatchAd }, done);

    void Send(string lockId, string action, Dictionary<string, object?> keys, Action<string?, Dictionary<string, object?>?> done)
    {
        NumApiCallsInc(lockId);
        ServerAction.Send(Function, action, keys, (error, reply) =>
        {
            NumApiCallsDec(lockId, 1);
            dynamicMarket = Reply.Record<DynamicMarket>(reply, "dynamicMarket") ?? dynamicMarket;
            done(error, reply);
        });
    }
}
