using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using Orvane.AssetBundle;
using Orvane.Engine;
using Orvane.Networking;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.Server.Tests.EndToEnd;

/// <summary>
/// One run of the game without a window, from its start to its end. A device is a folder: the next run on it finds what
/// this one has left. Its clock runs faster than the wall's, so that nobody has to sit out a time-out.
/// </summary>
public sealed class HeadlessClient : IDisposable
{
    /// <summary>Seconds of the game's time in one of ours.</summary>
    readonly double speed;

    GameObject root;
    bool wantsReload;
    double nextAnswer;

    /// <param name="device">Where the game writes.</param>
    /// <param name="shipped">The files that it came with.</param>
    public HeadlessClient(string device, string shipped, string server, string buildPassword, double speed = 5)
    {
        this.speed = speed;
        Paths.Persistent = device;
        Paths.Shipped = shipped;
        Preferences.Shared = new(Path.Combine(device, "preferences.json"));
        SecretStore.Shared = new(Preferences.Shared, Path.Combine(device, "device.key"));
        BuildInfo.Set("password", buildPassword);
        OrvRestAPI.OverrideBackendURL(server);
        StaticDataService.clearAllServices();
        MetaManager.onForceReloadGame += NoteReload;
        Boot();
    }

    [MemberNotNull(nameof(root), nameof(Accounts), nameof(Bundles))]
    void Boot()
    {
        Bundles = new();
        root = new GameObject("Game");
        root.AddComponent<DataManager>();
        root.AddComponent<OrvRestAPI>();
        root.AddComponent<OrvAuthService>();
        root.AddComponent<OrvPatcher>();
        root.AddComponent<StaticDataLoader>();
        root.AddComponent<MetaManager>().AddSubManager(Bundles);
        Accounts = new();
    }

    public AccountManager Accounts { get; private set; }

    public OrvAssetBundleDownloadSubManager Bundles { get; private set; }

    public PlayerData Player => DataManager.instance!.playerData!;

    /// <summary>The game wants to start over, as it does when it cannot go on.</summary>
    public sealed class ReloadException(string message) : Exception(message);

    /// <summary>What the player was told.</summary>
    public List<string> Asked { get; } = [];

    /// <summary>Version check, login, player and data.</summary>
    public void LogIn()
    {
        bool isLoaded = false;
        AccountManager.CheckVersion((error, _) =>
        {
            if (error == null)
                Accounts.StartAccountLoad(true, () => isLoaded = true);
        });
        RunUntil(() => isLoaded, "player and data");
    }

    /// <summary>Logs in, and waits for the bundles that the lobby needs and for all others.</summary>
    public void Start()
    {
        LogIn();
        Bundles.Initialize(MetaManager.instance!, Player);
        RunUntil(() => Bundles.IsDoneDownloadingRequired(), "required bundles");
        RunUntil(() => Bundles.IsDoneDownloadingBackground(), "all bundles");
    }

    /// <summary>Starts over inside this run, as the game does when it cannot go on.</summary>
    public void RestartSoftly()
    {
        wantsReload = false;
        bool isBooted = false;
        Scenes.Register(typeof(RestartHelper).Assembly);
        Scenes.Register(RestartHelper.StartScene = "headless", () => isBooted = true);
        RestartHelper.Restart();
        RunUntil(() => isBooted, "the restart");
        RestartHelper.StartScene = "start";
        Boot();
    }

    /// <summary>Lets the game run until something has come about. Questions to the player are answered with yes.</summary>
    public void RunUntil(Func<bool> isReached, string what)
    {
        var clock = Stopwatch.StartNew();
        for (double last = 0; !isReached();)
        {
            if (clock.Elapsed.TotalSeconds > 20)
                throw new TimeoutException($"Waited in vain for {what}");
            if (wantsReload)
                throw new ReloadException($"The game started over while it waited for {what}");
            // At the wall's own speed somebody wants to know how fast it can be.
            Thread.Sleep(speed == 1 ? 0 : 1);
            double now = clock.Elapsed.TotalSeconds;
            Answer();
            FrameLoop.Update((now - last) * speed);
            FrameLoop.End();
            last = now;
        }
    }

    /// <summary>Whoever plays reads before they press a button.</summary>
    void Answer()
    {
        if (Time.Real < nextAnswer || PopupMessageManager.Open is not [var message, ..])
            return;
        nextAnswer = Time.Real + speed / 4;
        Asked.Add(message.content.term ?? "");
        message.Accept();
    }

    public void Dispose()
    {
        MetaManager.onForceReloadGame -= NoteReload;
        FrameLoop.Pause(true);
        root.DestroyNow();
        foreach (var message in PopupMessageManager.Open.ToArray())
            message.Close();
    }

    void NoteReload(Orvane.Mordrel.GameStateManagement.GameState? _) => wantsReload = true;
}
