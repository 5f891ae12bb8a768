using System.Reflection;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Desktop;

/// <summary>Opens the window and the sound, and runs a scene until the player leaves.</summary>
public static class GameHost
{
    public static int Run(string scene)
    {
        using var reporter = new CrashReporter(Path.Combine(Paths.Persistent, "errors.txt"));
        RestartHelper.StartScene = scene;
        RestartHelper.ListenTo(Key.F5);
        using var window = GameWindow.Open("Zarkona");
        if (window == null)
            return 1;
        if (Look.Piece("AppIcon")?.Texture.Image is { } icon)
            window.SetIcon(icon);
        using var sound = AudioDevice.Open(AudioMixer.Shared);
        if (Bundles.Get("audio/main") is { } sounds)
            AudioMixer.Shared.Load(sounds);
        AudioManagerMeta.Create();
        RestartHelper.AtEveryRestart(static () => AudioManagerMeta.Create());
        if (Scenes.Load(scene) == null)
            return 1;
        window.Run();
        return 0;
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
}
