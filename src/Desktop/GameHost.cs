using System.Reflection;
using System.Runtime.InteropServices;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Desktop;

/// <summary>Opens the window and the sound, and runs the game or one scene until the player leaves.</summary>
public static class GameHost
{
    public const string Title = "Zarkona";

    /// <summary>The whole game, with a server of its own unless the build names another.</summary>
    /// <param name="watch">Runs before every frame, for whoever measures.</param>
    public static int Play(Action<GameWindow>? watch = null)
    {
        using var claim = FolderClaim.Take(Paths.Persistent);
        if (claim == null)
        {
            GameWindow.Apologize(Title, ScriptLocalization.Error.AlreadyRunning);
            return 1;
        }
        using var server = BuildInfo.Find("backend") == null ? new OwnServer(new()) : null;
        MetaManager.host = server;
        // Without these the game could not even say what is wrong.
        if (Look.Piece("Panel_Light") == null || Look.Body.Font == null)
        {
            GameWindow.Apologize(Title, ScriptLocalization.Error.InstallationDamaged);
            return 1;
        }
        Register();
        return Run("start", watch);
    }

    public static int Run(string scene, Action<GameWindow>? watch = null)
    {
        using var reporter = new CrashReporter(Path.Combine(Paths.Persistent, "errors.txt"));
        RestartHelper.ListenTo(Key.F5);
        using var window = GameWindow.Open(Title);
        if (window == null)
            return 1;
        if (Look.Piece("AppIcon")?.Texture.Image is { } icon)
            window.SetIcon(icon);
        using var sound = AudioDevice.Open(AudioMixer.Shared);
        if (watch != null)
            FrameLoop.Input += () => watch(window);
        if (!Begin(scene))
            return 1;
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Leave);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Leave);
        window.Run(HasUnsentChanges);
        return 0;

        // Like closing the window; whoever asks twice means at once.
        void Leave(PosixSignalContext signal)
        {
            signal.Cancel = !window.IsClosed;
            window.Close();
        }
    }

    /// <summary>Sets up the sound and loads the first scene, to which every restart returns. False when there is no such scene.</summary>
    public static bool Begin(string scene)
    {
        RestartHelper.StartScene = scene;
        if (Bundles.Get("audio/main") is { } sounds)
            AudioMixer.Shared.Load(sounds);
        AudioManagerMeta.Create();
        RestartHelper.AtEveryRestart(static () => AudioManagerMeta.Create());
        return Scenes.Load(scene) != null;
    }

    /// <summary>Makes the game's scenes and templates known by their names, and those of a tool.</summary>
    public static void Register(params Assembly[] tools)
    {
        foreach (var assembly in tools.Prepend(typeof(Build).Assembly))
        {
            Scenes.Register(assembly);
            Templates.Register(assembly);
        }
        TextSources.Add(new TextIcons());
    }

    /// <summary>Such as a battle's result. Once the game has to ask the player whether to try again, waiting is in vain.</summary>
    public static bool HasUnsentChanges() => OrvRestAPI.instance is { isAPIQueueEmpty: false } && !PopupMessageManager.IsErrorDialogOpen();
}
