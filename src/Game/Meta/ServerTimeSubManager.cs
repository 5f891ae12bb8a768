using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>
/// Keeps the game on the server's clock, so that setting the device's clock changes nothing. It asks the server now and
/// then and counts on by itself in between.
/// </summary>
public sealed class ServerTimeSubManager : MetaSubManager
{
    const string Calls = "DEFAULT";
    const string Unreadable = "Failed";

    readonly GrowingPause pause = new(1, 30);
    double nextDirtyTime;
    double lastCacheTime = -1;
    DateTimeOffset? serverInitTime;
    double serverInitRealTimeSinceStartUp;
    DateTimeOffset timestamp = new(new DateTime(2000, 1, 1));
    DateTimeOffset cachedServerTimeNow;

    public ServerTimeSubManager() => ServerTime.Clock = new Clock();

    /// <summary>The same within a frame, with the offset that the server wrote; the device's time while nobody knows better.</summary>
    public static DateTimeOffset serverTimeNow =>
        MetaManager.instance?.GetSubManager<ServerTimeSubManager>() is { serverInitTime: not null } service ? service.Now() : Device.Clock.GetLocalNow();

    public static DateTimeOffset serverTimeUtc => serverTimeNow.ToUniversalTime();

    /// <summary>When it will be that time on the server, by the device's clock.</summary>
    public static DateTimeOffset ServerToLocalTime(DateTimeOffset serverTime) => Device.Clock.GetLocalNow() + (serverTime - serverTimeNow);

    /// <summary>Takes a reply, unless it answers an older request than the last one.</summary>
    public void UpdateServerTime(DateTimeOffset clientInitTime, DateTimeOffset serverTime)
    {
        // A request from later than now was sent before the device's clock was put back: it says nothing about the order of others.
        if (clientInitTime <= timestamp && timestamp <= Device.Clock.GetUtcNow())
            return;
        serverInitTime = serverTime;
        serverInitRealTimeSinceStartUp = Time.Real;
        timestamp = clientInitTime;
        lastCacheTime = -1;
        OrvDebug.LogFormat("[ServertimeManager].UpdateServerTime ServerTime: {0} realTimeSinceStartUp: {1}", serverTime, serverInitRealTimeSinceStartUp);
    }

    /// <summary>Asks once. The callback gets an error, or none, when the question was sent, and the server's time.</summary>
    public void ServerList(Action<string?, DateTimeOffset, DateTimeOffset>? doneCallback)
    {
        NumApiCallsInc(Calls);
        OrvRestAPI.InvokeRestAPI("ServerTime", null, (error, reply) =>
        {
            NumApiCallsDec(Calls, 1);
            if (OrvRestAPI.IsValidErr(error))
                OrvDebug.Log("ServerTimeManager failed to sync time: " + error);
            else if (Read(reply, "serverTime") is { } serverTime && Read(reply, "clientTime") is { } clientTime)
            {
                doneCallback?.Invoke(null, clientTime, serverTime);
                return;
            }
            doneCallback?.Invoke(error ?? Unreadable, Device.Clock.GetUtcNow(), Device.Clock.GetUtcNow());
        }, payload => payload["clientTime"] = Device.Clock.GetUtcNow());
    }

    public override void OnApplicationResume()
    {
        pause.Reset();
        SetDirty();
    }

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        if (Time.Now >= nextDirtyTime)
            SetDirty();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        ServerTime.Clock = TimeProvider.System;
    }

    /// <summary>Once the time is known, a battle needs no server for it, and must not be stopped by a line that is down.</summary>
    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) => pause.IsOver && base.IsReadyToInit(metaManager, playerData)
        && (serverInitTime == null || GameStateManager.instance?.GetGameState() != GameState.Battle);

    protected override void OnInit(MetaManager metaManager, PlayerData playerData) => ServerList((error, clientTime, serverTime) =>
    {
        if (error != null)
        {
            Log.Error(error);
            // A server that refuses at once must not be asked in every frame.
            pause.Begin();
            return;
        }
        pause.Reset();
        UpdateServerTime(clientTime, serverTime);
        bool wasSlow = Device.Clock.GetUtcNow() - clientTime > TimeSpan.FromSeconds(10);
        nextDirtyTime = Time.Now + (wasSlow ? 20 : 300);
        base.OnInit(metaManager, playerData);
    });

    DateTimeOffset Now()
    {
        if (lastCacheTime != Time.Now)
        {
            cachedServerTimeNow = serverInitTime!.Value.AddSeconds(Time.Real - serverInitRealTimeSinceStartUp);
            lastCacheTime = Time.Now;
        }
        return cachedServerTimeNow;
    }

    static DateTimeOffset? Read(Dictionary<string, object?>? reply, string key) =>
        Reply.Text(reply, key) is { } text ? TimeUtil.ParseTime(text) : null;

    /// <summary>For records that must not know the services.</summary>
    sealed class Clock : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => serverTimeUtc;
    }
}
