/*
 * Gathers the warnings that apply into a queue, then shows them as popups in that order, full
 * chest slots before the shield. What applies is decided once, before the first popup, and is not
 * checked again while the player reads. Each yes leads back into AskNext, which runs the battle
 * action when the queue is empty.
 */
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.Zarkona.PvP;

/// <summary>Asks the player about everything that a battle would waste right now, one question after the other.</summary>
public static class PvPPreEnterVerifier
{
    /// <summary>
    /// The time left must be above this: at exactly 60 seconds nothing is asked, at 61 it is.
    /// </summary>
    static readonly TimeSpan shieldWorthKeeping = TimeSpan.FromSeconds(60);

    /// <param name="doAction">Runs when every question has had a yes; at once when there is none.</param>
    /// <param name="cancelAction">Runs at the first no.</param>
    public static void BattleConfirmation(Action? doAction, Action? cancelAction)
    {
        var questions = new Queue<(StringParamLoc Title, StringParamLoc Text)>();
        // Without player data or a chest record the left side is null, not false, so the question
        // is left out.
        if (CurrentPlayer.data?.chestUnlocks?.HasFreeSlot() == false)
            questions.Enqueue(("MainView/Battle/ChestSlotFull", LossOfFullSlots()));
        if (PvPManager.instance is { } arena && arena.GetShieldTimeLeft() > shieldWorthKeeping)
        {
            string loss = TimeUtil.GetTimeSpanString(TimeSpan.FromSeconds(arena.GetSecShieldReducedIfAttack()), TimeUtil.TimeSpanFormat.LettersFull);
            object?[] values = [TooltipConstants.ToColorString(loss, TooltipConstants.ColorType.Special)];
            questions.Enqueue(("MainView/Battle/ShieldLossTitle", new("MainView/Battle/ShieldLossDesc", values)));
        }

        // With two questions it runs three times, and the third calls doAction; a no leaves the
        // rest of the queue unasked.
        void AskNext()
        {
            if (questions.TryDequeue(out var question))
                PopupMessageManager.PopupMessage(question.Title, question.Text, "Word/Ok", isShowRejectButton: true, rejectButtonText: "Word/Cancel",
                acceptedCallback: AskNext, rejectedCallback: () => cancelAction?.Invoke());
            else
                doAction?.Invoke();
        }

        AskNext();
    }

    static StringParamLoc LossOfFullSlots() => LiveEventsSubManager.instance is { } events && events.IsLiveEventsUnlocked() && events.IsEventActive()
        ? new StringParamLoc("MainView/Battle/ChestSlotFullEventConfirm", new object?[] { events.liveEventSeasonsDataClient!.eventPointIconText })
        : (StringParamLoc)"MainView/Battle/ChestSlotFullConfirm";
}
