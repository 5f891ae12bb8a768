/*
 * Sends the live event requests and writes their answers into the manager's fields. Lists,
 * summaries and claims go through Call, which counts the request, updates the player, lets the
 * action's own handler take the reply and only then tells the caller. Claim puts a check before
 * that and reads the loot. The query for the next event's start goes straight to OrvRestAPI, with
 * its own counting and error handling.
 */
using Orvane.Engine;
using Orvane.Leaderboard;
using Orvane.Loot;
using Orvane.Util;
using Orvane.Zarkona.Leaderboard;
using Keys = System.Collections.Generic.Dictionary<string, object?>;

namespace Orvane.Zarkona.LiveEvents;

/// <summary>The calls. Each callback hears whether the server answered; after an error nothing has changed.</summary>
public sealed partial class LiveEventsSubManager
{
    const string Function = "LiveEvents";

    public void ServerList(Action<bool>? doneCallback) =>
        Call(nameof(ServerList), "list", new() { ["liveEventDataHash"] = liveEventSeasonsDataClient?.hash }, doneCallback, reply =>
        {
            // The group is replaced by every answer, the event only if its key is present: a
            // missing key keeps the event whose hash was sent. The expiry flag is read after that,
            // so it belongs to the event now held.
            liveEventDynamicLeaderboard = Reply.Record<DynamicLeaderboardInfo>(reply, "dynamicLeaderboardInfo");
            if (reply.ContainsKey("liveEventSeasonDataClient"))
                liveEventSeasonsDataClient = Reply.Record<OrvLiveEventSeasonDataClient>(reply, "liveEventSeasonDataClient");
            (m_isSeasonExpiredTracker, m_nextSummaryListTime) = (liveEventSeasonsDataClient?.IsExpired(), null);
            (leagueTier, m_nextListTime) = (Number(reply, "leagueIndex"), Time.Real + FreshSeconds);
            (questPts, questIndex) = (Number(reply, "questPts"), Number(reply, "questIndex"));
            TakeNextStart(reply);
            UpdatePointTextAsset();
        });

    public void ServerSummaryList(Action<bool>? doneCallback) => Call(nameof(ServerSummaryList), "summaryList", [], doneCallback, reply =>
    {
        summary = Reply.Record<LeaderboardSummary>(reply, "leaderboardSummary");
        (questPts, questIndex) = (Number(reply, "questPts"), Number(reply, "questIndex"));
    });

    /// <summary>It overtakes the calls in line, and so takes nothing of the player from its answer.</summary>
    public void ServerListNextEventAt(Action<bool>? doneCallback)
    {
        NumApiCallsInc(nameof(ServerListNextEventAt));
        OrvRestAPI.InvokeRestAPI(Function, new() { ["action"] = "listNextEventAt" }, (error, reply) =>
        {
            NumApiCallsDec(nameof(ServerListNextEventAt), 1);
            bool isAnswered = string.IsNullOrEmpty(error);
            // A start that has come meanwhile stays until it is listed, or that event would be missed.
            if (isAnswered && !HasNextBegun)
                TakeNextStart(reply);
            // The caller hears of a failure before the general error handling starts.
            doneCallback?.Invoke(isAnswered);
            if (!isAnswered)
                OrvRestAPI.HandleTypicalErrors(error);
        });
    }

    /// <summary>The rewards of the final rank. A claim that the server turns down is no success.</summary>
    public void ServerClaimRewards(Action<bool, LootReport[]?>? doneCallback) =>
        Claim(IsCanClaimRewards(), nameof(ServerClaimRewards), "claimRewards", isLoadingIcon: false, doneCallback, _ =>
        {
            // Set on any answer without an error, even one without loot, for which Claim also
            // calls SetDirty.
            liveEventDynamicLeaderboard?.isRewardsClaimed = true;
            isFireOnInitialized = true;
        });

    public void ServerClaimChallengeMilestone(Action<bool, LootReport[]?>? doneCallback) =>
        Claim(IsCanClaimChallengeMilestone(), nameof(ServerClaimChallengeMilestone), "claimChallengeMilestone", isLoadingIcon: true, doneCallback,
            reply => UpdateLiveEventQuestMilestone(Number(reply, "questPts", questPts), Number(reply, "questIndex", questIndex)));

    /// <summary>
    /// The lists leave the fallback at 0, so a missing number resets its field. The milestone claim
    /// passes the present value: questPts of 120 stays 120.
    /// </summary>
    static int Number(Keys reply, string key, int otherwise = 0) => (int)(Reply.Number(reply, key) ?? otherwise);

    /// <summary>
    /// An answer without a time clears the start; either way the next poll is due PollSeconds from
    /// now.
    /// </summary>
    void TakeNextStart(Keys? reply) =>
        (nextEventStart, m_nextListNextTime) = (Reply.Text(reply, "nextEventStartAt") is { } time ? TimeUtil.ParseTime(time) : null, Time.Real + PollSeconds);

    void Claim(bool isAllowed, string lockId, string action, bool isLoadingIcon, Action<bool, LootReport[]?>? done, Action<Keys> take)
    {
        // Shared by both handlers below. Call runs the taking one first, so the last callback sees
        // the loot; after an error it is still null and the caller gets false.
        LootReport[]? loot = null;
        if (!isAllowed)
        {
            done?.Invoke(false, null);
            return;
        }
        // isAllowed has to imply a known event, as its season id is read here without a null
        // check.
        Call(lockId, action, new() { ["seasonId"] = liveEventSeasonsDataClient!.GetSeasonId() }, _ => done?.Invoke(loot != null, loot), reply =>
        {
            loot = Reply.Loot(reply);
            take(reply);
            // The server knows better: it may have begun the next event, and sent this by mail.
            if (loot == null)
                SetDirty();
        }, isLoadingIcon);
    }

    void Call(string lockId, string action, Keys keys, Action<bool>? done, Action<Keys> take, bool isLoadingIcon = false)
    {
        NumApiCallsInc(lockId);
        ServerAction.Send(Function, action, keys, (error, reply) =>
        {
            NumApiCallsDec(lockId, 1);
            if (error == null)
            {
                Reply.UpdatePlayer(reply);
                // An empty reply stands in for null, so the handlers can look up keys without a
                // check.
                take(reply ?? []);
            }
            done?.Invoke(error == null);
        }, isLoadingIcon: isLoadingIcon);
    }
}
