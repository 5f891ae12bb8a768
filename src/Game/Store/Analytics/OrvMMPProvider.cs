using System.Globalization;
using Orvane.Engine;

namespace Orvane.Analytics;

/// <summary>Hears of the milestones of one installation.</summary>
public abstract class OrvMMPProvider
{
    public virtual void MMPInit() { }
    public virtual string GetMMPId() => "";
    public virtual void LogLevel() { }
    public virtual void LogTutorialComplete() { }
    public virtual void OnLogin(string? id) { }
    public virtual void OnATTPrompted() { }
}

/// <summary>Keeps the milestones on the device, when the client's configuration asks for that.</summary>
public sealed class OrvMMPProviderAppsFlyer : OrvMMPProvider
{
    readonly EventDiary diary = new("milestones");

    static ClientConfig Config => ClientConfig.config;

    public static void LogAppsFlyer(string msg)
    {
        if (Config.IsAppsFlyerVerbose())
            OrvDebug.Log("[OrvMMPProviderAppsFlyer]: " + msg);
    }

    public override void MMPInit()
    {
        diary.IsOn = Config.IsAppsFlyerEnabled();
        LogAppsFlyer("Starting Up with appID: ");
        diary.Write("start");
    }

    public override string GetMMPId() => diary.IsOn ? Device.Id : "";

    public override void LogLevel() =>
        Send("Level Achieved", "af_level_achieved", ("af_level", Config.logPlayerLvl.ToString(CultureInfo.InvariantCulture)));

    public override void LogTutorialComplete() => Send("tutorial completed", "af_tutorial_completion", ("af_success", "true"), ("af_content_id", "All"));

    public override void OnLogin(string? id)
    {
        if (Config.IsAppsFlyerLogEvent())
            diary.UserId = id;
    }

    void Send(string what, string eventName, params (string, object?)[] values)
    {
        if (!Config.IsAppsFlyerLogEvent())
            return;
        diary.Write(eventName, values);
        LogAppsFlyer("AppsFlyer sent " + what);
    }
}

/// <summary>A provider that keeps nothing.</summary>
public sealed class OrvMMPProviderKochava : OrvMMPProvider;
