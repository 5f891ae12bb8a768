using Orvane.Engine;

namespace Orvane;

/// <summary>Watches a download for progress. Whoever runs it calls <see cref="Update"/> each frame.</summary>
/// <param name="progressTimeout">Seconds without progress after which it had better be aborted; -1 gives it no time at all.</param>
public sealed class RequestUpdateData(string relativeUrl, WebRequest? request, float progressTimeout = -1)
{
    public readonly string relativeURL = relativeUrl;
    public readonly WebRequest? request = request;
    public readonly float progressTimeout = progressTimeout;

    /// <summary>Real time since the start.</summary>
    public double lastUpdateTime = Time.Real;

    public float lastProgress;

    long lastReceived;
    public bool lastDone;

    /// <summary>Gets the bytes that this request has brought so far.</summary>
    public Action<RequestUpdateData, long>? ProgressHandler { get; init; }

    public Action<RequestUpdateData>? DoneHandler { get; init; }

    public void Update()
    {
        if (lastDone || request == null)
            return;
        // Counted in bytes, since not every server says how many will come.
        if (request.Received > lastReceived)
        {
            lastReceived = request.Received;
            lastProgress = request.Progress;
            lastUpdateTime = Time.Real;
            ProgressHandler?.Invoke(this, request.Received);
        }
        if (request.IsDone)
        {
            lastDone = true;
            DoneHandler?.Invoke(this);
        }
    }

    public bool IsShouldAbort() => request == null ||
        Time.Real - lastUpdateTime > progressTimeout && !request.IsDone && !request.HasHttpError && !request.HasNetworkError;

    public bool AbortRequest()
    {
        if (request == null)
            return false;
        try
        {
            request.Abort();
            return true;
        }
        catch (Exception error)
        {
            OrvDebug.LogWarning("[RequestUpdateData] " + error.Message);
            return false;
        }
    }
}
