using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Mordrel.Localize;
using Orvane.SocketIO;
using Orvane.Util;
using Orvane.Zarkona.Desktop;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

/// <summary>
/// All around the game while a tour plays it: a fresh device, the real server, fixed dice, and one clock for both that goes
/// by frames. Frames come as fast as they can, but keep the wall's pace while somebody waits for the network or the disk.
/// </summary>
sealed class World : TimeProvider, IGameHost, IDisposable
{
    /// <summary>An ordinary Tuesday morning.</summary>
    static readonly DateTimeOffset beginning = new(2027, 3, 9, 10, 0, 0, TimeSpan.Zero);

    readonly ServerSettings settings;
    readonly Action frame;
    readonly float[] sound = new float[SoundClip.Rate / 60 * 2];
    GameWindow? window;
    OwnServer? own;
    long jumpedTicks;
    int callsHeldUp;
    bool hasBegun;

    public World(Options options, Preparation? player, bool takesLessons)
    {
        Paths.Persistent = Directory.CreateTempSubdirectory("zarkona-tour-").FullName;
        // The first start's language, numbers and dates follow the device, so the tour's device stands where its language is spoken.
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.GetCultureInfo(options.Language);
        RandomSource.Shared.Seed(options.Seed);
        (Device.Clock, Device.Browser) = (this, OpenedPages.Add);
        (MetaManager.host, frame) = (this, options.Frame);
        settings = new()
        {
            BuildPassword = Guid.NewGuid().ToString("N"), Clock = this, Random = new(options.Seed), Newcomers = player, SkipTutorial = !takesLessons,
            CallsPerSecond = 100_000, StrangerCallsPerSecond = 100_000, Mishaps = HoldUp,
        };
        GameHost.Register();
        GameHost.LoadSounds();
        Stage.Resize(options.Size.Width, options.Size.Height);
        // A window that is only opened for a person fits their screen, unless they name a size.
        GameWindow.WantedSize = options.HasWindow || options.Switches.Contains("--size") ? options.Size : null;
        GameWindow.IgnoresFocus = options.HasWindow;
        AudioMixer.Shared.HasDevice = !options.HasWindow;
        HasNoWindow = options.HasWindow && (window = GameWindow.Open(GameHost.Title)) == null;
    }

    public LocalServer Server => own?.Server ?? throw new TourFailure("The server does not run.");

    /// <summary>What the game has asked the browser to show.</summary>
    public List<Uri> OpenedPages { get; } = [];

    /// <summary>One was asked for, and did not open.</summary>
    public bool HasNoWindow { get; }

    /// <summary>The highest sample that the game has mixed, 1 being full scale. It is listened to without a window only.</summary>
    public float LoudestSound { get; private set; }

    public bool IsLineCut { get; private set; }

    /// <summary>Seconds of the game's time that every call waits for its answer.</summary>
    public double AnswersAfter { get; set; }

    /// <summary>This call ends with an error that nobody knows.</summary>
    public string? FailingCall { get; set; }

    /// <summary>What the game has asked of the server, oldest first.</summary>
    public ConcurrentQueue<string> Calls { get; } = [];

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    bool IsWaitingForOthers =>
        callsHeldUp == 0 && (WebRequest.UnderWay > 0
        || Scenes.Active.Name == RestartHelper.RestartScene
        || GameStateManager.instance is { isStartingUp: true } && !PopupMessageManager.IsPressDue()
        || MetaManager.instance?.GetSubManager<SocketIOSubManager>() is { socketManager.State: not SocketManager.States.Closed } push && !push.IsInit());

    public override DateTimeOffset GetUtcNow() => beginning.AddSeconds(Time.Real).AddTicks(Volatile.Read(ref jumpedTicks));

    /// <summary>As the desktop program does: the server on its way, and the first scene at once.</summary>
    public void StartGame()
    {
        own = new(settings with { ShippedFolder = Paths.Shipped });
        RestartHelper.StartScene = "start";
        if (hasBegun)
            Scenes.Load("start");
        else
            hasBegun = GameHost.Begin("start");
    }

    /// <summary>Takes game and server down; only what they have written stays.</summary>
    public void StopGame()
    {
        Preferences.Shared.Save();
        RestartHelper.StartScene = "empty";
        RestartHelper.Restart();
        do
            Step();
        while (Scenes.Active.Name != "empty");
        FrameLoop.IsQuitting = false;
        own!.Dispose();
        StaticDataService.clearAllServices();
        Preferences.Shared = new(Path.Combine(Paths.Persistent, "preferences.json"));
        SecretStore.Shared = new(Preferences.Shared, Path.Combine(Paths.Persistent, "device.key"));
    }

    /// <summary>From now on the game runs from a copy of its shipped files, which a tour may damage.</summary>
    public void CopyInstallation()
    {
        string copy = Path.Combine(Paths.Persistent, "installation");
        foreach (string file in Directory.EnumerateFiles(Paths.Shipped, "*", SearchOption.AllDirectories))
        {
            var target = new FileInfo(Path.Combine(copy, Path.GetRelativePath(Paths.Shipped, file)));
            target.Directory!.Create();
            File.Copy(file, target.FullName);
        }
        Paths.Shipped = copy;
    }

    public void Step()
    {
        if (window != null)
        {
            window.Step();
            if (window.IsClosed)
                throw new TourFailure("The window was closed.");
            return;
        }
        long start = Stopwatch.GetTimestamp();
        frame();
        AudioMixer.Shared.Mix(sound);
        LoudestSound = Math.Max(LoudestSound, sound.Max(MathF.Abs));
        while (IsWaitingForOthers && Stopwatch.GetElapsedTime(start).TotalSeconds < FrameLoop.Step)
            Thread.Sleep(1);
    }

    /// <summary>The game is in the background meanwhile, so that it asks for the time when it comes back.</summary>
    public void Jump(TimeSpan span)
    {
        FrameLoop.Pause(true);
        Sleep(span);
        FrameLoop.Pause(false);
    }

    /// <summary>The machine is asleep, or its clock is set: nobody tells the game.</summary>
    public void Sleep(TimeSpan span) => Interlocked.Add(ref jumpedTicks, span.Ticks);

    public void Resize(int width, int height)
    {
        if (window != null)
            window.Resize(width, height);
        else
            Stage.Resize(width, height);
    }

    public void CutLine()
    {
        IsLineCut = true;
        own!.Dispose();
    }

    public void MendLine()
    {
        IsLineCut = false;
        own!.Start().Wait();
    }

    /// <summary>Until the person closes the window.</summary>
    public void Stay()
    {
        (Device.Browser, window) = (null, window ?? GameWindow.Open(GameHost.Title));
        GameWindow.IgnoresFocus = false;
        using var sound = AudioDevice.Open(AudioMixer.Shared);
        while (window is { IsClosed: false })
            window.Step();
    }

    public void Dispose()
    {
        FrameLoop.Quit();
        own?.Dispose();
        window?.Dispose();
        for (int tries = 1; ; tries++)
            try
            {
                Directory.Delete(Paths.Persistent, recursive: true);
                return;
            }
            catch (IOException) when (tries < 100)
            {
                // Pictures of heroes are still on their way to the disk.
                Thread.Sleep(50);
            }
    }

    /// <summary>Nobody waits for the wall's clock meanwhile.</summary>
    async Task<string?> HoldUp(string call)
    {
        Calls.Enqueue(call);
        double since = Time.Real;
        Interlocked.Increment(ref callsHeldUp);
        while (Time.Real < since + AnswersAfter)
            await Task.Delay(1);
        Interlocked.Decrement(ref callsHeldUp);
        return call == FailingCall ? "OUT_OF_SOUP" : null;
    }

    Task IGameHost.GetReady() => IsLineCut ? Task.CompletedTask : own!.GetReady();

    StringParamLoc IGameHost.Explain(Exception? failure) => own!.Explain(failure);

    StringParamLoc? IGameHost.TakeNews() => own!.TakeNews();
}
