using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>Once the first lessons are over, joins the system's push service if there is one, and tells the server how to reach this device.</summary>
public sealed class OrvRemoteNotificationsSubManager : MetaSubManager
{
    const string Tag = "[OrvRemoteNotificationsSubManager]";

    /// <summary>It is told once for each player, also when that fails.</summary>
    uint? toldFor;

    /// <param name="doneCallback">Gets an error or none.</param>
    public static void ServerSetOneSignalId(string oneSignalId, Action<string?>? doneCallback) =>
        OrvRestAPI.InvokeRestAPI("PushNotificationEvent", new() { ["action"] = "SetOneSignalId", ["oneSignalId"] = oneSignalId },
            (error, _) => doneCallback?.Invoke(OrvRestAPI.IsValidErr(error) ? error : null));

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        if (toldFor == m_initPlayerDataUID || PushService.Current.DeviceId is not { Length: > 0 } id)
            return;
        toldFor = m_initPlayerDataUID;
        ServerSetOneSignalId(id, error =>
        {
            if (error == null)
                OrvDebug.Log($"{Tag}.ServerSetOneSignalId Success: {id}");
            else
                OrvDebug.LogWarning($"{Tag}.ServerSetOneSignalId Error: {error}");
        });
    }

    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) =>
        base.IsReadyToInit(metaManager, playerData) && playerData!.tutorialState?.IsBasicTutorialDone() != false;

    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        OrvDebug.Log($"{Tag}.OnInit with OneSignalId: {ClientConfig.config.oneSignalAppId}");
        PushService.Current.Start(ClientConfig.config.oneSignalAppId);
        PushService.Current.AskPermission(static isAllowed => OrvDebug.Log($"{Tag}.PromptForPushNotificationsWithUserResponse {isAllowed}"));
        base.OnInit(metaManager, playerData);
    }
}
