using System.Collections;
using System.Globalization;
using Orvane.Engine;

namespace Orvane.Util;

/// <summary>
/// Starts the game anew without leaving the program: whatever lives goes, whoever keeps something in a static place
/// hears of it and lets go, and the first scene is loaded again.
/// </summary>
public sealed class RestartHelper : Component
{
    public delegate void RestartDelegate();

    public const string RestartScene = "RestartScene";

    static readonly List<RestartDelegate> listeners = [];

    /// <summary>The scene that the game begins with.</summary>
    public static string StartScene { get; set; } = "start";

    /// <summary>Soft restarts in this process so far.</summary>
    public static int numTimesRestarted { get; private set; }

    /// <summary>
    /// Once in each restart, when all objects are gone. Listeners that belong to an object are forgotten afterwards;
    /// static ones stay, so a static constructor is a good place to begin to listen.
    /// </summary>
    public static event RestartDelegate? onRestart
    {
        add
        {
            if (value != null && !listeners.Contains(value))
                listeners.Add(value);
        }
        remove => listeners.Remove(value!);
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

    protected override void OnStart()
    {
        numTimesRestarted++;
        CrashReporter.AddToTab("Context", "RestartTimes (Check Static vars!)", numTimesRestarted.ToString(CultureInfo.InvariantCulture));
        StartTask(TearDownAndStart());
    }

    protected override void OnDestroyed() => listeners.RemoveAll(static listener => !IsStatic(listener));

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
        foreach (var listener in listeners.ToArray())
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

    /// <summary>Functions without a name belong to an object as well, but to one that holds nothing.</summary>
    static bool IsStatic(RestartDelegate listener) =>
        listener.Target?.GetType() is not { } type || type.Name.StartsWith("<>c", StringComparison.Ordinal) && type.GetFields().All(static field => field.IsStatic);
}
