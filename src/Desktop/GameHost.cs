using System.Reflection;
using System.Runtime.InteropServices;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.Util;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Desktop;

/// <summary>Opens the window and the sound, and runs the game or one scene until the player leaves.</summary>
public static class GameHost
{
    public const string Title = "Zarkona";

    /// <summary>The whole game, with a server of its own unless the build names another.</summary>
    /// <param name="watch">Runs before every frame, for whoever measures.</param>
    /// <param name="skipsLessons">A new player begins in the lobby.</param>
    public static int Play(Action<GameWindow>? watch = null, bool skipsLessons = false)
    {
        using var claim = FolderClaim.Take(Paths.Persistent);
        if (claim == null)
        {
            GameWindow.Apologize(Title, ScriptLocalization.Error.AlreadyRunning);
            return 1;
        }
        BuildInfo.TakeVersionFromCommit();
        using var server = BuildInfo.Find("backend") == null ? new OwnServer(new() { SkipTutorial = skipsLessons }) : null;
        MetaManager.host = server;
        return Run("start", watch, Task.WhenAll(Task.Run(() => Register()), Task.Run(LoadSounds), Task.Run(() => Look.Body)));
    }

    /// <param name="preparing">What other threads do while the window opens.</param>
    public static int Run(string scene, Action<GameWindow>? watch = null, Task? preparing = null)
    {
        using var reporter = new CrashReporter(Path.Combine(Paths.Persistent, "errors.txt"));
        if (Developer.IsOn)
        {
            RestartHelper.ListenTo(Key.F5);
            OrvDebug.LogCat(true);
            Log.PrintUpTo = LogKind.Log;
        }
        using var window = GameWindow.Open(Title);
        if (window == null)
            return 1;
        (preparing ?? Task.Run(LoadSounds)).Wait();
        // Without the kit and the letters the game could not even say what is wrong.
        if (Look.Piece("AppIcon")?.Texture.Image is not { } icon || Look.Body.Font == null)
        {
            GameWindow.Apologize(Title, ScriptLocalization.Error.InstallationDamaged);
            return 1;
        }
        window.SetIcon(icon);
        using var sound = AudioDevice.Open(AudioMixer.Shared);
        if (watch != null)
            FrameLoop.Input += () => watch(window);
        if (!Begin(scene))
            return 1;
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Leave);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Leave);
        using var deserted = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Leave);
        window.Run(HasUnsentChanges);
        return 0;

        // Like closing the window; whoever asks twice means at once.
        void Leave(PosixSignalContext signal)
        {
            signal.Cancel = !window.IsClosed;
            window.Close();
        }
    }

    public static void LoadSounds()
    {
        if (Bundles.Get("audio/main") is { } sounds)
            AudioMixer.Shared.Load(sounds);
    }

    /// <summary>Sets up the sound desk and loads the first scene, to which every restart returns. False when there is no such scene.</summary>
    public static bool Begin(string scene)
    {
        if (Stage.HasWindow)
            Task.Run(static () => Templates.PrepareCopying(typeof(Build).Assembly));
        RestartHelper.StartScene = scene;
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
        Device.NotShown = static address =>
        {
            Clipboard.Text = address;
            UIUtil.AddFloatingText("Common/NoBrowser", duration: 4);
        };
    }

    /// <summary>Such as a battle's result. Once the game has to ask the player whether to try again, waiting is in vain.</summary>
    public static bool HasUnsentChanges() => OrvRestAPI.instance is { isAPIQueueEmpty: false } && !PopupMessageManager.IsErrorDialogOpen();
}
