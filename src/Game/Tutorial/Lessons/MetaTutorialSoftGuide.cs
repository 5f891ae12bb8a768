/*
 * Shows a passing hand at a chest or at the battle button once the basic tutorial is done. IsReady
 * lets the lesson choice start it, and Execute is the coroutine that then runs: it counts down,
 * hands over to ExecuteChest or ExecuteBattle, and takes its next delay from their callback. Both
 * go through Hint, which limits how long the hand stays. The run ends when the lobby is no longer
 * free, when neither hint is due, or when the battle button is tapped.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using static Orvane.Zarkona.Tutorial.MetaTutorialSharedUtil;

namespace Orvane.Zarkona.Tutorial;

/// <summary>After the lessons, a hand that shows up now and then at a chest worth a tap or at the gold button. It holds nobody back.</summary>
public static class MetaTutorialSoftGuide
{
    const double PointingTime = 1, Pause = 2.25;

    public static bool isSoftGuiding => MetaTutorialManager.instance is { isSoftGuiding: true };

    public static bool IsReady() => !isSoftGuiding && (IsReadyBattle() || IsReadyChest());

    public static bool IsReadyBattle() =>
        Progress.IsBasicTutorialDone() && CurrentPlayer.data?.pvpPlayerDataObject is { } battles
        && battles.numWins + battles.numLoss < ABTestManager.Current.numSoftGuideBattles;

    public static bool IsReadyChest() =>
        Progress.IsBasicTutorialDone() && CurrentPlayer.data?.chestUnlocks?.numOpened < ABTestManager.Current.numSoftGuideChests && GetTargetChestSlot() >= 0;

    /// <summary>The last chest that is ready; else, unless a lock is running, the one with the shortest.</summary>
    public static int GetTargetChestSlot()
    {
        // Without player data the loop does not run and the result is -1, which IsReadyChest reads
        // as no target.
        var slots = CurrentPlayer.data?.chestUnlocks?.slots;
        var (ready, quickest, shortest, isAnyRunning) = (-1, -1, double.MaxValue, false);
        for (int i = 0; i < slots?.Count; i++)
        {
            if (slots[i] is not { } slot || slot.GetZarkonaChestClient() is not { } chest)
                continue;
            if (slot.CanOpen())
                ready = i;
            else if (slot.IsUnlocking())
                isAnyRunning = true;
            else if (chest.unlockSec < shortest)
                (quickest, shortest) = (i, chest.unlockSec);
        }
        // With no chest ready but a lock running this gives -1, so no hint is due. Two waiting
        // chests of 300 and 60 seconds in slots 0 and 1 give 1.
        return ready >= 0 || isAnyRunning ? ready : quickest;
    }

    public static bool IsSafeToRun() => Front is UIMainView && BattlePage is { IsInFocus: true } && !Manager.isTutorialLock;

    public static IEnumerator Execute()
    {
        // Raised before the wait below, so that IsReady is false and the guide is not chosen a
        // second time meanwhile.
        Manager.isSoftGuiding = true;
        yield return Wait.Until(IsSafeToRun);
        double timeLeft = ABTestManager.Current.softGuideWaitSec;
        bool isRunning = true;
        // A tapped chest sets the delay to 0, so the next hint may follow at once; an ignored hint
        // waits 2.25 seconds. A tapped battle button ends the loop.
        Action<bool> afterChest = isTapped => timeLeft = isTapped ? 0 : Pause, afterBattle = isTapped => (isRunning, timeLeft) = (!isTapped, Pause);
        while (isRunning && IsSafeToRun() && (IsReadyBattle() || IsReadyChest()))
        {
            timeLeft -= Time.Delta;
            yield return timeLeft > 0 ? null : IsReadyChest() ? ExecuteChest(afterChest) : ExecuteBattle(afterBattle);
        }
        Manager.isSoftGuiding = false;
    }

    public static IEnumerator ExecuteChest(Action<bool>? doneCallback)
    {
        // The slot is fixed for this hint. If another chest becomes the target, the function gives
        // null and the wait ends.
        int slot = GetTargetChestSlot();
        return Hint(() => GetTargetChestSlot() == slot ? ChestButton(slot) : null, doneCallback);
    }

    public static IEnumerator ExecuteBattle(Action<bool>? doneCallback) => Hint(static () => BattlePage?.battleButton, doneCallback);

    static IEnumerator Hint(Func<Component?> control, Action<bool>? doneCallback)
    {
        double end = Time.Now + PointingTime;
        return Manager.WaitForClickAutoRefresh(control, isInterrupt: () => Time.Now >= end || !IsSafeToRun(), doneCallback: doneCallback);
    }
}
