/*
 * Carries an APICall over HTTP through nested coroutines. RestAPIAutoReAuth runs RestAPIAutoRetry,
 * which runs RestAPIRequestWithTimeOut, and the outcome travels back up through CallDone
 * callbacks. Each send composes the body and draws a base address anew, while the requestID stays
 * the same. Calls influence one another through timeOutTime, the weights of the addresses and
 * pendingRequestCount. A ban ends a call without its callback, and isOver marks it instead.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>
/// The way of a call to the server, in three layers: one logs in anew when the login has run out, one tries again while
/// the network is to blame, and the innermost sends, waits and sends again.
/// </summary>
public sealed partial class OrvRestAPI
{
    /// <summary>
    /// Retry means that nobody has been told yet and another send must follow. Done and Failed mean
    /// that doneCallback has already run; only Done raises the weight of the address.
    /// </summary>
    public enum PostRequestStatus
    {
        Pending = 0,
        Retry = 1,
        Done = 2,
        Failed = 3,
    }

    internal delegate void CallDone(APICall call, string? error, Dictionary<string, object?>? result);

    /// <summary>
    /// Counts the sends after the first, so one round in RestAPIRequestWithTimeOut makes at most
    /// four.
    /// </summary>
    const int MAX_RETRY_COUNT = 3;
    const int MaxTries = 10000;

    /// <summary>Tries before the player is asked.</summary>
    const int SilentTries = 3;

    /// <summary>The server had no room to keep the call. Sent again once there is some, nothing is lost.</summary>
    const string ServerDiskFull = "Server response error code 507";

    const float ShortestTimeOut = 2.5f, LongestTimeOut = 15;

    static readonly string[] noNetworkMessages =
    [
        "host is down", "No such host", "no network route", "network is not available", "No route to the remote host exists",
        "The name of the host could not be resolved", "remote host is actively refusing a connection", "couldn't connect to host",
        "Failed to connect", "Connection was reset", "Argument cannot be null.\r\nParameter name: ipAddresses",
    ];

    /// <summary>Seconds without a byte after which a request is given up. It follows the network's mood, for all calls together.</summary>
    public static float timeOutTime { get; set; } = ShortestTimeOut;

    /// <summary>
    /// From 2.5 it takes nine steps to reach 15: eight lead to about 14.9, and the ninth is cut
    /// off. Within the limits one DecTimeout undoes one IncTimeout, since 1.25 * 0.8 = 1.
    /// </summary>
    public static void IncTimeout() => timeOutTime = Math.Clamp(timeOutTime * 1.25f, ShortestTimeOut, LongestTimeOut);

    public static void DecTimeout() => timeOutTime = Math.Clamp(timeOutTime * 0.8f, ShortestTimeOut, LongestTimeOut);

    public static bool IsNoConnectionError(string? message) =>
        IsValidErr(message) && Array.Exists(noNetworkMessages, text => message!.Contains(text, StringComparison.Ordinal));

    IEnumerator RestAPIAutoReAuth(APICall call, CallDone callback)
    {
        string? error = null;
        Dictionary<string, object?>? result = null;
        bool isAnswered = false;
        // The outcome is held back from callback, because a login may still cure a token error.
        // isAnswered stays false when a ban ended the call.
        yield return RestAPIAutoRetry(call, (_, firstError, firstResult) => (error, result, isAnswered) = (firstError, firstResult, true));
        if (!isAnswered)
            yield break;
        if (OrvRestApiUtil.isCognitoTokenError(error) && call.reqTokenOnError && OrvAuthService.instance is { } accounts &&
            accounts.GetAllAccounts(false).GetCur() is { } account)
        {
            OrvDebug.Log("[OrvRestAPI].RestAPIAutoReAuth RestAPIAutoRetry Error. Requesting token.");
            string? loginError = null;
            isAnswered = false;
            yield return accounts.LoginCr(account.accountID, account.customID, answer => (loginError, isAnswered) = (answer, true));
            // Only a ban leaves a login without an answer, and its dialog is the last word.
            if (!isAnswered)
            {
                call.isOver = true;
                yield break;
            }
            if (!IsValidErr(loginError))
            {
                OrvDebug.Log("[OrvRestAPI].RestAPIAutoReAuth Reauth success proceeding with API Call: " + call.functionName);
                // ComposeBody asks the current account for its LambdaParams at each send, so this
                // run does not reuse the old ones. callback goes in directly: a second token error
                // reaches the caller without another login.
                yield return RestAPIAutoRetry(call, callback);
                OrvDebug.Log("[OrvRestAPI].RestAPIAutoReAuth RestAPIAutoRetry again done.");
                yield break;
            }
            (error, result) = (loginError, null);
        }
        OrvDebug.Log($"[OrvRestAPI].RestAPIAutoReAuth {call.functionName} done. Err: {(IsValidErr(error) ? error : "None")}");
        callback(call, error, result);
    }

    IEnumerator RestAPIAutoRetry(APICall call, CallDone callback)
    {
        int waitingForInputLock = 0;
        for (int i = 0; i < MaxTries; i++)
        {
            // Holds the next round until the player has answered the message of the last one;
            // accepting and rejecting both lower the count.
            while (waitingForInputLock > 0)
                yield return null;
            bool timedOut = false, isDiskFull = false;
            yield return RestAPIRequestWithTimeOut(call, (_, error, result) =>
            {
                isDiskFull = error == ServerDiskFull;
                if (isDiskFull || OrvRestApiUtil.isInternetProblem(error))
                {
                    timedOut = true;
                    // For a 507 this comes on top of three raises within the round: 2.5 grows over
                    // 3.13, 3.91 and 4.88 to about 6.1.
                    IncTimeout();
                    OrvDebug.LogWarning($"Connection Timed Out Retrying RequestId: {call.requestID} Error: {error}");
                }
                else if (error != null && error.StartsWith("BANNED", StringComparison.Ordinal))
                {
                    // timedOut stays false, so the coroutine ends below and callback is never
                    // called.
                    call.isOver = true;
                    ShowBanned(error);
                }
                else
                {
                    // Any other outcome, even an error from the server, counts as a working
                    // network and is final for this layer.
                    DecTimeout();
                    GameStateManager.NoteProgress();
                    callback(call, error, result);
                }
            });
            if (!timedOut)
                yield break;
            // Rounds 0 to 2 repeat without a word. Only after the fourth failed round, by then up
            // to 16 sends, do the lines below decide what happens.
            if (i < SilentTries)
                continue;
            if (call.mode == Mode.ParallelNoRetryPopUp)
            {
                callback(call, OrvRestApiUtil.ConnectionTimeOut, null);
                yield break;
            }
            // Checked only from i = 3 on, so 1 and 2 both give up after the fourth round. With 5
            // the player is asked at i = 3, 4 and 5, and i = 6 ends the call.
            if (call.maxRetryTimes >= 1 && i > call.maxRetryTimes)
                break;
            waitingForInputLock++;
            // backendUrl is parsed only for a full disk, where a reply has come and Send has
            // therefore set it. A loopback address means that the full disk is on this machine.
            PopupMessageManager.PopupMessage(isDiskFull ? "Word/Error" : "Error/ConnectionError",
                !isDiskFull ? "Error/PleaseCheckConnection" : new Uri(call.backendUrl!).IsLoopback ? "Error/DiskFull" : "Error/ServerFull", "Word/Retry",
                acceptedCallback: () => waitingForInputLock--, rejectedCallback: () => waitingForInputLock--,
                isRejectOnClose: true, mode: UIDialogGeneric.Mode.Error);
        }
        callback(call, "MAX_RETRY_REACHED", null);
    }

    IEnumerator RestAPIRequestWithTimeOut(APICall call, CallDone doneCallback, int retryCount = 0)
    {
        OrvDebug.Log($"[OrvRestAPI] RestAPIRequestWithTimeout Entered with Function: {call.functionName} requestID: {call.requestID}");
        // A copy, since other calls may change timeOutTime while this one waits.
        float t = timeOutTime;
        var data = new MemoryStream();
        PostRequestStatus status;
        if (call.isLoadingIcon)
            pendingRequestCount++;
        WebRequest? request = null;
        try
        {
            request = Send(call, t, data, out string? failure);
            if (request == null)
            {
                // The failure goes up without another send in this layer; yield break still runs
                // the finally block.
                doneCallback(call, failure, null);
                yield break;
            }
            // The clock starts at the send, so connecting and waiting for the first byte count as
            // idle too. With t = 2.5, a byte seen after 2 seconds moves the limit to 4.5.
            double lastKnownDownloadUpdate = Time.Real;
            long lastKnownLoaded = 0;
            while (!request.IsDone)
            {
                yield return null;
                if (request.Received != lastKnownLoaded)
                    (lastKnownLoaded, lastKnownDownloadUpdate) = (request.Received, Time.Real);
                double idle = Time.Real - lastKnownDownloadUpdate;
                if (request.IsDone || idle <= t)
                    continue;
                OrvDebug.LogWarning($"[OrvRestAPI] ABORT: {call.requestID}\n{idle} AGAINST {t}");
                request.Abort();
            }
            status = HandlePostRequestFinished(request, data.ToArray(), retryCount, call, doneCallback);
        }
        finally
        {
            // Reached also when doneCallback throws, so the pending count comes down again. A
            // retry starts only after this and raises the count for itself.
            request?.Abort();
            if (call.isLoadingIcon)
                pendingRequestCount--;
        }
        if (status == PostRequestStatus.Retry)
        {
            IncTimeout();
            // Must come before the nested call, which draws a new address into backendUrl; the
            // blame would then fall on the wrong one.
            backendWeightedPaths.OnTimeout(call.backendUrl);
            yield return RestAPIRequestWithTimeOut(call, doneCallback, retryCount + 1);
        }
        else if (status == PostRequestStatus.Done)
        {
            backendWeightedPaths.OnSuccess(call.backendUrl);
        }
    }

    /// <summary>None when the call cannot even be put into words or its address is none.</summary>
    static WebRequest? Send(APICall call, float t, MemoryStream data, out string? failure)
    {
        try
        {
            byte[] body = ComposeBody(call);
            OrvDebug.Log($"[OrvRestAPI] RestAPIRequestWithTimeout Function: {call.functionName} requestID: {call.requestID}");
            // The first send draws freely. Later ones swap the base, and the one just used keeps a
            // weight of only 0.0001.
            call.backendUrl = backendWeightedPaths.GetNewBackendPath(call.backendUrl, true);
            OrvDebug.Log($"Requesting with: {call.backendUrl} RequestID: {call.requestID}");
            // t is at most 15, so connecting gets t itself. The total is 7.5 seconds at t = 2.5
            // and stops growing at 20, from about t = 6.67 on.
            var request = new WebRequest(call.backendUrl, "POST")
            {
                Body = body,
                ConnectSeconds = Math.Min(20, t),
                TotalSeconds = Math.Min(20, 3 * t),
                // The slower the network, the more often we want to hear that something comes.
                FragmentSize = t <= 3.6f ? 1 << 20 : t <= 7 ? 1 << 17 : t <= 14 ? 1 << 15 : 1 << 14,
                OnFragment = fragment => data.Write(fragment),
                OnProgress = (downloaded, length) => OrvDebug.Log($"[OrvRestAPI] requestID: {call.requestID} downloaded: {downloaded} length: {length}"),
            };
            request.SetHeader("Content-Type", "application/json; charset=UTF-8");
            request.SetHeader("Cache-Control", "no-cache");
            OrvDebug.Log("Requesting with Timeout: " + t);
            request.Send();
            failure = null;
            return request;
        }
        catch (Exception error)
        {
            Log.Error("Error Sending HTTP Request: " + error.Message);
            failure = "Error Sending HTTP Request: " + error.Message;
            return null;
        }
    }

    /// <summary>
    /// Each path either returns Retry and stays silent or completes the call through doneCallback
    /// once, directly or by way of ReadReply.
    /// </summary>
    PostRequestStatus HandlePostRequestFinished(WebRequest request, byte[] data, int retryCount, APICall call, CallDone doneCallback)
    {
        bool isLast = retryCount >= MAX_RETRY_COUNT;
        switch (request.State)
        {
            // Must stand before the general Finished case, which would read the body as a reply.
            // On the last send a 507 produces the very text of ServerDiskFull that
            // RestAPIAutoRetry compares with.
            case WebState.Finished when request.Status is 429 or >= 500 and <= 599:
                OrvDebug.Log($"[OrvRestAPI] StatusCode {request.Status}{(request.Status == 429 ? " Rate Limited" : "")}");
                if (!isLast)
                    return PostRequestStatus.Retry;
                doneCallback(call, "Server response error code " + request.Status, null);
                return PostRequestStatus.Done;
            case WebState.Finished when request.Status is >= 300 and <= 399:
                doneCallback(call, "Server response error code " + request.Status, null);
                return PostRequestStatus.Done;
            case WebState.Finished:
                ReadReply(call, data, doneCallback);
                return PostRequestStatus.Done;
            case WebState.Error:
                // A missing network skips the remaining sends and goes up as one fixed text; other
                // errors use up the round first and keep their own words.
                bool isNoNetwork = IsNoConnectionError(request.Error);
                if (!isNoNetwork && !isLast)
                    return PostRequestStatus.Retry;
                doneCallback(call, isNoNetwork ? OrvRestApiUtil.NoConnection : request.Error, null);
                return PostRequestStatus.Done;
            case WebState.Aborted or WebState.ConnectTimedOut or WebState.TimedOut:
                if (!isLast)
                    return PostRequestStatus.Retry;
                doneCallback(call, OrvRestApiUtil.ConnectionTimeOut, null);
                return PostRequestStatus.Failed;
            default:
                doneCallback(call, "Unknown Error", null);
                return PostRequestStatus.Failed;
        }
    }

    /// <summary>
    /// The marker is cut out of the error, so BANNED_7 puts 7 into the message.
    /// </summary>
    static void ShowBanned(string error) =>
        PopupMessageManager.PopupMessage("Word/Error", new("Error/Banned", new object?[] { error.Replace("BANNED_", "") }), "Official Download",
            isShowRejectButton: true, rejectButtonText: "Settings/HelpAndSupport",
            acceptedCallback: () => Device.Open(ABTestManager.Current.androidLink),
            rejectedCallback: () => Device.Open(ServerPages.Help),
            isRejectOnClose: true, mode: UIDialogGeneric.Mode.Error);
}
