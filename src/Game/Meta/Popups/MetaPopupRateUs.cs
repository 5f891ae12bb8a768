/*
 * Counts wins and refusals in the preferences, decides from them when a rating is due, and runs
 * the question. Execute shows the dialog or, after enough questions, goes straight to the review.
 * Accepting also leads to the review, a task that waits for its turn in the deep link line before
 * it opens the page. A run ends in Finish, which notes the outcome, clears the shared static state
 * and calls back. Only one run is kept at a time.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.DeepLink;
using Orvane.Zarkona.Kit;

namespace Orvane.MetaPopup;

/// <summary>
/// Asks for a rating after so many wins: three times at first, and once in each later version. A desktop has no store that takes one inside
/// the game, so the review is the page that the tunables name. Every run ends, whatever is missing.
/// </summary>
public static class MetaPopupRateUs
{
    const string RatedKey = "ZARKONA_RATE_US", VersionKey = "ZARKONA_RATE_US_VER", AskedKey = "ZARKONA_RATE_US_ASKED", WinsKey = "ZARKONA_RATE_US_WINS";
    const string ReviewLink = "AndroidNativeReview";

    static Action? onDone;
    static FrameTask? review;

    /// <summary>
    /// A restart drops the run under way without calling its callback.
    /// </summary>
    static MetaPopupRateUs() => RestartHelper.AtEveryRestart(static () => (onDone, review, isExecuting) = (null, null, false));

    public static bool isExecuting { get; private set; }

    static Preferences Kept => Preferences.Shared;

    /// <summary>
    /// The stored count holds only for the version stored beside it. In another version it reads as
    /// 0, so the threshold for the first question applies again.
    /// </summary>
    public static int GetNumTimesAsked() => Kept.GetString(VersionKey) == AccountManager.bundleVersion ? Kept.GetInt(AskedKey) : 0;

    /// <summary>Below 0 for never.</summary>
    public static int GetNumWinsToAsk(int numTimesAsked) => numTimesAsked switch
    {
        0 => ABTestManager.Current.numWinsForFirstAsk,
        1 => ABTestManager.Current.numWinsForSecondAsk,
        2 => ABTestManager.Current.numWinsForThirdAsk,
        _ => -1,
    };

    public static int GetNumWinsFromLastAsk() => Kept.GetInt(WinsKey);

    /// <summary>
    /// The pattern must shut out -1, the answer for "never": any number of wins would be at least
    /// -1. A threshold of 0 is met without a win.
    /// </summary>
    public static bool IsReady() =>
        Kept.GetInt(RatedKey) < 1 && MetaPopupSubManager.IsPlayerSettled
        && GetNumWinsToAsk(GetNumTimesAsked()) is >= 0 and var wins && GetNumWinsFromLastAsk() >= wins;

    public static void OnWinGame() => Kept.SetInt(WinsKey, GetNumWinsFromLastAsk() + 1);

    public static void OnRated()
    {
        Kept.SetInt(RatedKey, 1);
        Kept.SetString(VersionKey, AccountManager.bundleVersion);
    }

    public static void OnAsked()
    {
        // The version has to be written before the count is read. After three questions in an old
        // version, GetNumTimesAsked gives 0 until this line and 3 after it, so 4 is stored and
        // this version asks no more. Written last, the count would start again at 1 and allow two
        // further questions.
        Kept.SetString(VersionKey, AccountManager.bundleVersion);
        Kept.SetInt(WinsKey, 0);
        Kept.SetInt(AskedKey, GetNumTimesAsked() + 1);
    }

    public static void Execute(Action? onDone)
    {
        var tunables = ABTestManager.Current;
        // With a limit of 2, the first two runs show the dialog and the next goes directly to the
        // review; with 0 there is no dialog.
        if (GetNumTimesAsked() >= tunables.msgBeforeRateUsTimes)
        {
            OrvDebug.Log($"[MetaPopupRateUs].Execute {GetNumTimesAsked()} Executing Android Native Review");
            ExecuteAndroidNativeReview(onDone);
            return;
        }
        (isExecuting, MetaPopupRateUs.onDone) = (true, onDone);
        if (UIOverlayController.instance?.CreateOrOpenOverlay<UIOverlayDialog>(tunables.rateUsDialogPrefab, isRoot: true) is not { dialog: var dialog })
        {
            // Without a dialog nobody can answer, so the run ends here. It counts as asked, which
            // sets the wins back and keeps it from being due again at once.
            Finish(OnAsked);
            return;
        }
        // Taken off before being added, so that a dialog handed out a second time does not call
        // the handler twice.
        dialog.onDialogAccepted.Remove(OnAccepted);
        dialog.onDialogAccepted.Add(OnAccepted);
        dialog.onDialogRejected.Remove(OnRejected);
        dialog.onDialogRejected.Add(OnRejected);
    }

    public static void OnAccepted(UIDialog dialog)
    {
        // Noted before the page is opened, so the player is not asked again even if the review
        // then fails.
        OnRated();
        ExecuteAndroidNativeReview(onDone);
    }

    public static void OnRejected(UIDialog dialog) => Finish(OnAsked);

    public static void ExecuteAndroidNativeReview(Action? onDone)
    {
        OrvDebug.Log("[MetaPopupRateUs].ExecuteAndroidNativeReview Begin");
        // A callback left from another run is called before it is replaced, so its owner does not
        // wait forever. After an accepted dialog both are the same, and it is kept for Finish.
        if (MetaPopupRateUs.onDone != onDone)
            MetaPopupRateUs.onDone?.Invoke();
        (isExecuting, MetaPopupRateUs.onDone) = (true, onDone);
        review?.Stop();
        if (ABTestManager.Current.isUseAndroidNativeRateUs && MetaManager.instance is { } meta)
            review = meta.StartTask(Review());
        else
            Finish(OnAsked);
    }

    public static void LogRateUsStatus()
    {
        OrvDebug.Log($"[MetaPopupRateUs] isRated {Kept.GetInt(RatedKey) > 0}");
        OrvDebug.Log($"[MetaPopupRateUs] NumTimesAsked {GetNumTimesAsked()}");
        OrvDebug.Log($"[MetaPopupRateUs] GetNumWinsFromLastAsk {GetNumWinsFromLastAsk()}");
    }

    /// <summary>One that fails counts as neither rated nor asked, but the wins start over: it would be tried four times a second.</summary>
    static IEnumerator Review()
    {
        var tunables = ABTestManager.Current;
        bool isReleased = false;
        if (tunables.rateLinkAndroid is not { Length: > 0 } page)
        {
            OrvDebug.Log("[MetaPopupRateUs].AndroidNativeReview requestReviewFlowOperationError: there is no page to rate on");
        }
        else
        {
            // The link leaves the line either because its turn came or because it was swept out,
            // and the wait ends in both cases. Only isReleased tells them apart, and the page
            // opens only in the first.
            MetaPopupSubManager.Queue(ReviewLink, () => isReleased = true, DeepLink.PRIORITY_LOW + 1);
            yield return Wait.Until(() => !MetaPopupSubManager.IsQueued(ReviewLink));
            if (isReleased && Device.Open(page))
            {
                Finish(tunables.onAndroidNativeRateUsIsRated ? OnRated : OnAsked);
                yield break;
            }
            OrvDebug.Log("[MetaPopupRateUs].AndroidNativeActualReview Error: the page was not shown");
        }
        Finish(static () => Kept.SetInt(WinsKey, 0));
    }

    /// <summary>
    /// The state is cleared before the callback runs, so a callback that starts a new run does not
    /// have its state wiped afterwards.
    /// </summary>
    static void Finish(Action note)
    {
        note();
        var done = onDone;
        (onDone, review, isExecuting) = (null, null, false);
        done?.Invoke();
    }

    [Template("meta/rateus/prefabs", "Overlay_RateUsDialog")]
    static GameObject Make()
    {
        var frame = Build.Dialog<UIOverlayDialog>("Overlay_RateUsDialog", "Rating/Title");
        var stage = Build.Panel(frame.Room, Tone.Blue, Sizes.DialogRoom, 320);
        Build.Rays(Build.Window(stage), Color.White.WithAlpha(0.35f), 1300);
        Build.Stars(stage, 5, 184);
        Build.Body(frame.Room, "Rating/Ask", Sizes.DialogRoom).Tinted(Look.Ink);
        frame.Answers("Rating/Rate", "Common/RemindLater");
        return frame.Screen.GameObject;
    }
}
