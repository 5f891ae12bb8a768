using System.Globalization;
using Orvane.AccountManagement;
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Localize;

namespace Orvane;

/// <summary>Where the backend is, and whether it still wants to hear of this build.</summary>
public sealed partial class OrvRestAPI
{
    const string ForcedBackend = "ORV_REST_API_FORCEDBACKEND", UpdateMessage = "NEEDS_UPDATE";

    /// <summary>Two servers that send us to one another would keep us busy for ever.</summary>
    const int MaxRedirects = 5;

    const double SecondsToRead = 4;

    /// <summary>Where the player gets the update that the server demands.</summary>
    public static string? updateURL { get; private set; }

    public static BackendWeightedPaths backendWeightedPaths
    {
        get => field ??= new(BuildInfo.Find("backend") ?? "");
        private set;
    }

    public static void OverrideBackendURL(string? text)
    {
        if (!string.IsNullOrEmpty(text))
            backendWeightedPaths = new(text);
    }

    /// <summary>Asks the server whether this build may play. The callback gets an error, and with "NEEDS_UPDATE" where to find the update.</summary>
    public static void InitCheckBundle(string bundleVersion, string platformName, Action<string?, string?> doneCallback) =>
        CheckBundle(bundleVersion, platformName, doneCallback, 0);

    static void CheckBundle(string bundleVersion, string platformName, Action<string?, string?> doneCallback, int redirects)
    {
        OrvDebug.Log("Checking Bundle Version: " + bundleVersion);
        InvokeRestAPI("BundleVersionChecker", new()
        {
            ["clientBundle"] = bundleVersion,
            ["platform"] = platformName,
            ["language"] = LocalizationTable.CurrentLanguageCode,
        }, (error, reply) =>
        {
            if (IsValidErr(error))
            {
                OrvDebug.LogWarning("Error Checking Version: " + error);
                doneCallback(error, null);
            }
            else if (Reply.Text(reply, "redirectURL") is { } elsewhere)
            {
                OverrideBackendURL(elsewhere);
                if (redirects < MaxRedirects)
                    CheckBundle(bundleVersion, platformName, doneCallback, redirects + 1);
                else
                    doneCallback("Too many redirects", null);
            }
            else if (reply?.ContainsKey("isMaintain") == true)
            {
                doneCallback("MAINTAIN", null);
            }
            else
            {
                Apply(reply ?? []);
                doneCallback(updateURL == null ? null : "NEEDS_UPDATE", updateURL);
            }
        });
    }

    static void Apply(Dictionary<string, object?> reply)
    {
        OrvDebug.Log("BundleVersionChecker Returned: " + JsonUtil.Plain.Write(reply));
        Reply.TryRead<ClientConfig>(reply, "clientConfig", out var config);
        if (config != null)
            ClientConfig.config = config;
        updateURL = Reply.Text(reply, "updateURL");
        if (updateURL == null)
        {
            OverrideBackendURL(Reply.Text(reply, "supportedURL"));
            isInit = true;
        }
        PolicyManager.instance?.Init(Reply.Text(reply, "termsOfServiceURL"), Reply.Text(reply, "privacyPolicyURL"));
        if (bool.TryParse(Reply.Text(reply, "mtLoad"), out bool isThreaded))
            StaticDataService.isUseThreadedLoad = isThreaded;
        OrvDebug.LogFormat("Multi-threaded loading is {0}", StaticDataService.isUseThreadedLoad ? "ON" : "OFF");
        if (int.TryParse(Reply.Text(reply, "lowMemoryForSD"), CultureInfo.InvariantCulture, out int megabytes) && megabytes > 0)
            OrvAssetBundle.lowSystemMemorySizeThreshold = megabytes;
    }

    /// <summary>Says so once, however often the line or the player comes back meanwhile.</summary>
    public static void ShowUpdateMsg(string updateURL)
    {
        if (PopupMessageManager.Open.Any(static message => message.requesterId == UpdateMessage))
            return;
        PopupMessageManager.PopupMessage("Updater/Title", "Updater/Des", "Updater/UpdateNow",
            isShowRejectButton: true, rejectButtonText: "Updater/UpdateTrouble",
            acceptedCallback: () =>
            {
                OrvDebug.Log("Update URL: " + updateURL);
                ReadAndReload(updateURL);
            },
            rejectedCallback: static () => ReadAndReload(ServerPages.UpdateHelp),
            requesterId: UpdateMessage, isBinding: true);
    }

    /// <summary>Where there is no browser the player is told so, which has to be read before it goes with everything else.</summary>
    static void ReadAndReload(string page)
    {
        if (Device.Open(page))
            MetaManager.ForceReloadGame();
        else
            instance!.Delay(SecondsToRead, MetaManager.ForceReloadGame);
    }

    /// <summary>As players see it, for example v1.2.3LH: live servers, HD pictures.</summary>
    public static string GetVersionString()
    {
        string environment = ClientConfig.config.env switch { "qa" => "Q", "staging" => "S", "live" => "L", _ => "" };
        return $"v{AccountManager.bundleVersion}{environment}{(OrvAssetBundle.IsHD() ? "H" : "S")}";
    }

    public static void DebugForceBackendURL(string address) => Preferences.Shared.SetString(ForcedBackend, address);

    public static string? GetDebugForceBackendURL() => Preferences.Shared.GetString(ForcedBackend, null);
}
