using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Tutorial;

/// <summary>
/// One run of a lesson's script, which sees to it that nobody is locked in. However the script ends, by itself, by an error,
/// by a battle or by waiting for what does not come, the input is free again and nothing of it stays on the screen.
/// </summary>
public sealed class Lesson
{
    /// <summary>Seconds that the player is held without anything to do, and that they are left alone after a lesson was given up.</summary>
    public const double Patience = 4, RestTime = 6;

    bool isGivenUp;

    /// <summary>While it does, only what the hand points at can be pressed.</summary>
    public bool HoldsInput { get; set; }

    /// <summary>The game itself is at work or has something to say, which takes as long as it takes and has its own ways out.</summary>
    public static bool IsGameBusy => GameStateManager.instance is { isLoading: true } || UIOverlayController.instance?.GetFrontOverlay() is UIDialogGeneric
        || OrvRestAPI.instance is { isAPIQueueEmpty: false } or { hasPendingRequest: true };

    static bool IsLobbyLeft => GameStateManager.instance is { } states
        && (states.isGameStateChanging ? states.nextGameState : states.GetGameState()) != GameState.Main;

    /// <param name="name">Among the running lessons meanwhile.</param>
    /// <param name="afterwards">Also when it was given up: a later lesson that fails must not come again and again.</param>
    public static IEnumerator Run(string name, IEnumerator script, Action? afterwards = null, bool holdsInput = true)
    {
        var manager = MetaTutorialManager.instance!;
        var (input, lesson) = (manager.inputModule, manager.lesson = new() { HoldsInput = holdsInput });
        manager.SetTutorial(name, true);
        input.isSelectiveMode = holdsInput;
        var task = manager.StartTask(script);
        while (!task.IsDone && !lesson.isGivenUp && !IsLobbyLeft)
        {
            // Whatever the game has to say must be answered first.
            input.isSelectiveMode = lesson.HoldsInput && PopupMessageManager.Open.Count == 0;
            yield return null;
        }
        if (!task.IsDone)
            manager.inlineTutorialManager.ResetAll();
        task.Stop();
        if (lesson.isGivenUp)
            manager.Rest(RestTime);
        (input.isSelectiveMode, manager.lesson) = (false, null);
        manager.SetTutorial(name, false);
        afterwards?.Invoke();
    }

    /// <summary>The script goes no further than this.</summary>
    public static IEnumerator GiveUp()
    {
        OrvDebug.LogWarning("[Lesson] What it waits for does not come, and the player is let go.");
        MetaTutorialManager.instance!.lesson?.isGivenUp = true;
        while (true)
            yield return null;
    }
}
