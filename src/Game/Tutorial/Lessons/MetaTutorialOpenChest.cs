/*
 * Leads the player to open a chest while the tutorial chain stands at its chest step. Script looks
 * at what can be done with the slots and goes through up to three stages: start a lock, hurry it
 * if asked to, then open the chest. Teach does the pressing for these, on the slot and, for a
 * lock, in its dialog. IsOpening takes the chain's moving on as a sign that the chest is dealt
 * with, which ends the waits.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using static Orvane.Analytics.OrvAnalytics;
using static Orvane.Zarkona.Tutorial.MetaTutorialSharedUtil;

namespace Orvane.Zarkona.Tutorial;

/// <summary>Has the player open a won chest, after starting and hurrying its lock if it has one.</summary>
public static class MetaTutorialOpenChest
{
    /// <summary>So often a lock is tried; a server that refuses will go on refusing.</summary>
    const int MostTries = 3;

    static ChestUnlockManager? Chests => CurrentPlayer.data?.chestUnlocks;

    static bool IsOpening => Front is UIChestOpeningView || !IsReady();

    public static bool IsReady() => Progress.chainState == "Chest";

    public static IEnumerator Execute(bool isSpeedUp, string? customText, AnalyticsEventTypes? eventStart, AnalyticsEventTypes? eventTappedChest) =>
        Lesson.Run(nameof(MetaTutorialOpenChest), Script(isSpeedUp, customText, eventStart, eventTappedChest));

    public static int GetOpenableChest() => FindSlot(static slot => slot.CanOpen());

    public static int GetUnlockingChest() => FindSlot(static slot => slot.IsUnlocking() && !slot.CanOpen());

    /// <summary>
    /// The test does not look at CanOpen, so Script asks for this only when no chest can be opened.
    /// </summary>
    public static int GetUnlockableChest() => Chests?.CanUnlockMore() == true ? FindSlot(static slot => !slot.IsUnlocking()) : -1;

    public static IEnumerator TeachOpenChest(int slotIndex, AnalyticsEventTypes? tappedChest)
    {
        yield return Teach(nameof(TeachOpenChest), slotIndex, null);
        ReportStep(tappedChest);
    }

    // The lock may run out while the dialog is open.
    public static IEnumerator TeachSpeedUpChest(int slotIndex) =>
        Teach(nameof(TeachSpeedUpChest), slotIndex, static dialog => dialog.openNowPanel.IsActive ? dialog.openNowButton : dialog.quickUnlockButton);

    public static IEnumerator TeachUnlockChest(int slotIndex) => Teach(nameof(TeachUnlockChest), slotIndex, static dialog => dialog.unlockButton);

    static IEnumerator Script(bool isSpeedUp, string? customText, AnalyticsEventTypes? eventStart, AnalyticsEventTypes? eventTappedChest)
    {
        yield return WaitForLobby();
        ReportStep(eventStart);
        if (!string.IsNullOrEmpty(customText))
            yield return Say(customText);
        yield return OpenPage(UIMainView.Page.Battle);
        if (GetOpenableChest() < 0 && GetUnlockingChest() < 0 && GetUnlockableChest() >= 0)
            yield return TeachUnlockChest(GetUnlockableChest());
        // The slot is looked up anew for each try, and the loop ends early once no lock is running
        // or the chest opens.
        for (int tries = 0; isSpeedUp && tries < MostTries && !IsOpening && GetUnlockingChest() >= 0; tries++)
            yield return TeachSpeedUpChest(GetUnlockingChest());
        // A lock that still runs, as it may when isSpeedUp is false, gets the usual 4 seconds here
        // before the lesson is given up.
        yield return Until(static () => IsOpening || GetOpenableChest() >= 0);
        if (!IsOpening)
            yield return TeachOpenChest(GetOpenableChest(), eventTappedChest);
    }

    /// <param name="buttonOf">What to press in the chest's dialog, if one opens.</param>
    static IEnumerator Teach(string what, int slotIndex, Func<UIChestUnlockDialog, Component>? buttonOf)
    {
        OrvDebug.LogWarning($"[MetaTutorialOpenChest].{what} Start Slot {slotIndex}");
        // The slot's button counts only while the main view is in front, and a dialog or opening
        // that comes by another way ends the press.
        yield return Press(() => Front is UIMainView ? ChestButton(slotIndex) : null, isOver: static () => IsOpening || Front is UIChestUnlockDialog);
        if (buttonOf != null)
        {
            yield return Until(static () => IsOpening || Front is UIChestUnlockDialog);
            yield return Press(() => Front is UIChestUnlockDialog dialog ? buttonOf(dialog) : null, isOver: static () => Front is not UIChestUnlockDialog);
            // Script reads the slots again after this, so the server's answer to the press must be
            // in first.
            yield return WaitForNoRestAPICalls();
        }
        OrvDebug.LogWarning($"[MetaTutorialOpenChest].{what} Done Slot {slotIndex}");
    }

    /// <summary>
    /// Null and empty slots are passed over before isMeant sees them; no chest data gives -1, just
    /// like no match.
    /// </summary>
    static int FindSlot(Predicate<ChestUnlockManager.ChestUnlock> isMeant) =>
        Chests?.slots?.FindIndex(slot => slot?.IsEmpty() == false && isMeant(slot)) ?? -1;
}
