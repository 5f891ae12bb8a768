/*
 * Runs server calls strictly one at a time, so that each can carry the sequence number from the
 * answer before it. Add sends at once when nothing is under way and otherwise leaves the call in
 * callList; Callback takes the answer, clears currentCallParams and starts the next call. A set
 * currentCallParams therefore means busy, even for a cancelled call whose answer is still out.
 */
using System.Globalization;

namespace Orvane;

public sealed partial class PlayerPrefsServer
{
    /// <summary>Sends one call after the other, each with the number that the answer before it brought.</summary>
    public sealed class RestAPIQueue
    {
        public sealed class Params
        {
            public required string functionName;
            public required Dictionary<string, object?> lambdaParams;

            /// <summary>Runs just before the call is sent.</summary>
            public Action<Params>? invokeCallback;

            public Action<string?, Dictionary<string, object?>?>? doneCallback;
        }

        readonly List<Params> callList = [];
        Params? currentCallParams;
        bool currentCallCancel;

        public int sequence { get; private set; } = -1;

        public void Add(string functionName, Dictionary<string, object?> payload, Action<Params>? invokeCallback,
            Action<string?, Dictionary<string, object?>?>? doneCallback)
        {
            callList.Add(new() { functionName = functionName, lambdaParams = payload, invokeCallback = invokeCallback, doneCallback = doneCallback });
            if (currentCallParams == null)
                InvokeNext();
        }

        /// <summary>Drops all calls. With an error they hear of it at once; without one they never hear anything.</summary>
        public void CancelAll(string? error)
        {
            // Copied and cleared before any callback runs, so that a call added by one of them is
            // not dropped with the rest.
            Params[] waiting = [.. callList];
            callList.Clear();
            // A second cancel finds the flag set and does not tell the running call again. The
            // flag stays until that call's answer arrives, which Callback then drops; calls added
            // meanwhile wait for it.
            var current = currentCallCancel ? null : currentCallParams;
            currentCallCancel = currentCallParams != null;
            if (error == null)
                return;
            foreach (var call in waiting)
                call.doneCallback?.Invoke(error, null);
            current?.doneCallback?.Invoke(error, null);
        }

        void InvokeNext()
        {
            if (callList.Count == 0)
                return;
            var call = currentCallParams = callList[0];
            callList.RemoveAt(0);
            call.invokeCallback?.Invoke(call);
            OrvRestAPI.InvokeRestAPI(call.functionName, call.lambdaParams, Callback, payload => payload["sequence"] = sequence, mode: OrvRestAPI.Mode.Queue);
        }

        void Callback(string? error, Dictionary<string, object?>? result)
        {
            var call = currentCallParams;
            bool isCancelled = currentCallCancel;
            (currentCallParams, currentCallCancel) = (null, false);
            try
            {
                if (isCancelled)
                    return;
                if (int.TryParse(Reply.Text(result, "sequence"), CultureInfo.InvariantCulture, out int next))
                    sequence = next;
                call?.doneCallback?.Invoke(error, result);
            }
            finally
            {
                // A doneCallback that added a call has already started the next one, and starting
                // another here would put two under way. Standing in finally, this also keeps the
                // queue moving when a callback throws.
                if (currentCallParams == null)
                    InvokeNext();
            }
        }
    }
}
