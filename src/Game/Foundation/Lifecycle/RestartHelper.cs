using System.Collections;
using System.Globalization;
using Orvane.Engine;

namespace Orvane.Util;

/// <summary>
/// Starts the game anew without leaving the program: whatever lives goes, whoever keeps something in a static place
/// hears of it and lets go, and the first scene is loaded again.
/// </summary>
/// <remarks>
/// Gone after a restart: every scene object, also those that outlast scenes, all tweens, sounds, templates and counted
/// bundles, and what static classes let go of through <see cref="AtEveryRestart"/>.
/// Still there: the data models and the texts that came with them, as long as the server names the same checksums;
/// preferences and files; the logic assembly; the bundles of the kit, the fonts and the sounds; the window.
/// </remarks>
public sealed class RestartHelper : Component
{
    public delegate void RestartDelegate();

    public const string RestartScene = "RestartScene";

    static readonly Lock gate = new();
    static readonly List<RestartDelegate> always = [], once = [];

    /// <summary>The scene that the game begins with.</summary>
    public static string StartScene { get; set; } = "start";

    /// <summary>Soft restarts in this process so far.</summary>
    public static int numTimesRestarted { get; private set; }

    /// <summary>For objects: tells of the next restart only, when all scene objects are gone, and forgets its listeners.</summary>
    public static event RestartDelegate? onRestart
    {
        add
        {
            lock (gate)
                if (value != null && !once.Contains(value))
                    once.Add(value);
        }
        remove
        {
            lock (gate)
                once.Remove(value!);
        }
    }

    /// <summary>For static state: call it once, in the static constructor, with what puts the class back to how it began.</summary>
    public static void AtEveryRestart(RestartDelegate reset)
    {
        lock (gate)
            always.Add(reset);
    }

    public static void Restart() => Scenes.Load(RestartScene);

    /// <summary>Has a key start the game anew, for those who work on it.</summary>
    public static void ListenTo(Key key) => FrameLoop.Input += () =>
    {
        if (RawInput.WentDown(key))
            Restart();
    };

    [Scene(RestartScene)]
    static void Build() => new GameObject(nameof(RestartHelper)).AddComponent<RestartHelper>();

    // Whoever has not gone yet may still ask for a scene, which would take this one's place.
    protected override void OnCreated() => Scenes.IsClosed = true;

    protected override void OnDestroyed() => Scenes.IsClosed = false;

    protected override void OnStart()
    {
        numTimesRestarted++;
        CrashReporter.AddToTab("Context", "RestartTimes (Check Static vars!)", numTimesRestarted.ToString(CultureInfo.InvariantCulture));
        StartTask(TearDownAndStart());
    }

    IEnumerator TearDownAndStart()
    {
        yield return null;
        OrvDebug.Log("[RestartHelper] Restarting...");
        // All other scenes went when this one came; what is left survives scenes. The manager of all services goes last.
        foreach (var root in Scenes.AllRoots().Where(root => root != GameObject).OrderBy(static root => root.Tag == "MetaManager").ToArray())
            root.Destroy();
        Tween.StopAll();
        AudioMixer.Shared.StopAll();
        yield return null;
        Time.Scale = 1;
        Device.MaySleep = true;
        Templates.ReleaseAll();
        yield return Resources.Sweep();
        TellListeners();
        Scenes.Load(StartScene);
    }

    /// <summary>One that fails must not keep the others, and the game, from starting anew.</summary>
    static void TellListeners()
    {
        RestartDelegate[] listeners;
        lock (gate)
        {
            listeners = [.. once, .. always];
            once.Clear();
        }
        foreach (var listener in listeners)
        {
            try
            {
                listener();
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
    }
}
