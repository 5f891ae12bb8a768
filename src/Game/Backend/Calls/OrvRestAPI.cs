using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;

namespace Orvane;

/// <summary>
/// Calls the backend's functions by name. Every call is completed exactly once, whatever breaks on the way; only a banned
/// player waits for ever. Calls that change something wait in line for one another, reads may go at once.
/// </summary>
public sealed partial class OrvRestAPI : Component
{
    public enum Mode
    {
        /// <summary>One after another.</summary>
        Queue = 0,

        /// <summary>The same, and nobody else may join until the line is empty.</summary>
        Lock = 1,

        Parallel = 2,

        /// <summary>Gives up where others would ask the player to try again.</summary>
        ParallelNoRetryPopUp = 3,
    }

    /// <summary>Some builds call a function of another environment: its name gets <c>env</c> behind it.</summary>
    public sealed class LambdaFunction
    {
        public string name = "";
        public string env = "";
    }

    public const int maxNumAPICalls = 50;

    readonly LinkedList<APICall> apiCallQueue = [];

    /// <summary>
    /// Calls whose task ended early: something threw, or the object slept. They are completed in the next frame,
    /// which never comes when the whole game is taken down and nobody is left to tell.
    /// </summary>
    readonly Queue<APICall> broken = [];

    public List<LambdaFunction> lambdaFunctions = [];

    public static OrvRestAPI? instance { get; private set; }

    /// <summary>The version check has passed; nobody else is let through before.</summary>
    public static bool isInit { get; private set; }

    /// <summary>What this build shows when it fetches files; a setting of the build.</summary>
    public static string? BUILD_PASS { get; private set; }

    public OrvLock orvlock { get; } = new();

    /// <summary>Queue or Lock: whether the line is open.</summary>
    public Mode callMode { get; private set; }

    /// <summary>Requests on the wire for which the player is shown a wait screen.</summary>
    public int pendingRequestCount { get; private set; }

    public bool hasPendingRequest => pendingRequestCount > 0;

    public bool isAPIQueueEmpty => apiCallQueue.Count == 0;

    public static bool IsValidErr(string? err) => !string.IsNullOrEmpty(err);

    /// <summary>Calls a server function. The callback gets an error, or none and the whole reply; always once, maybe at once.</summary>
    /// <param name="readyToProcessAddPayload">Runs before every send, for values that must be fresh.</param>
    /// <param name="reqTokenOnError">Logs in anew, once, when the login has run out.</param>
    /// <param name="isUseFullSerializer">Values tell their classes, for replies that hold records of many kinds.</param>
    public static void InvokeRestAPI(string functionName, Dictionary<string, object?>? payload,
        Action<string?, Dictionary<string, object?>?>? doneCallback, Action<Dictionary<string, object?>>? readyToProcessAddPayload = null,
        bool reqTokenOnError = true, bool isLoadingIcon = false, Mode mode = Mode.Parallel, bool isUseFullSerializer = false, int maxRetryTimes = -1)
    {
        functionName = GetName(functionName);
        if (instance is not { } client || !isInit && functionName is not ("GameNews" or "BundleVersionChecker"))
        {
            Log.Error($"[OrvRestAPI] has not been init and {functionName} was called");
            doneCallback?.Invoke(OrvRestApiUtil.NoConnection, null);
            return;
        }
        var call = new APICall(functionName, payload, doneCallback)
        {
            readyToProcessAddPayload = readyToProcessAddPayload,
            reqTokenOnError = reqTokenOnError,
            isLoadingIcon = isLoadingIcon,
            maxRetryTimes = maxRetryTimes,
            mode = mode,
            isUseFullSerializer = isUseFullSerializer,
        };
        if (mode is Mode.Parallel or Mode.ParallelNoRetryPopUp)
            client.ProcessAPICall(call);
        else
            client.Enqueue(call);
    }

    /// <summary>A read for a task to wait for. It is sent even before the version check.</summary>
    public static FrameTask? RestAPICoroutineParallel(string functionName, Dictionary<string, object?>? payload,
        Action<string?, Dictionary<string, object?>?>? doneCallback, bool reqTokenOnError = true, bool isLoadingIcon = false)
    {
        if (instance is { } client)
            return client.ProcessAPICall(
                new(GetName(functionName), payload, doneCallback) { reqTokenOnError = reqTokenOnError, isLoadingIcon = isLoadingIcon });
        doneCallback?.Invoke(OrvRestApiUtil.NoConnection, null);
        return null;
    }

    public static string GetName(string name)
    {
        if (instance?.lambdaFunctions.Find(function => function.name == name) is not { } function)
            return name;
        string mapped = name + function.env;
        OrvDebug.Log($"Mapped lambda function {name} -> {mapped}");
        return mapped;
    }

    public void InitOrvLock(uint playerId) => orvlock.Init(playerId);

    public void LogAPICallQueue()
    {
        foreach (var call in apiCallQueue)
            OrvDebug.LogWarning($"API Call: {call.functionName}{{ Payload: {call.payload.GetType()}}}");
    }

    /// <summary>Shows the wait screen until no call waits in line.</summary>
    public IEnumerator WaitTillServerIdle()
    {
        const string waitId = "OrvRestAPI.WaitTillServerIdle";
        MetaManager.ShowPleaseWaitCanvas(waitId);
        try
        {
            yield return Wait.Until(() => isAPIQueueEmpty);
        }
        finally
        {
            MetaManager.HidePleaseWaitCanvas(waitId);
        }
    }

    public void LockScreenUntilIdle()
    {
        if (!isAPIQueueEmpty)
            StartTask(WaitTillServerIdle());
    }

    protected override void OnCreated()
    {
        instance = this;
        Scenes.Keep(Transform.Root.GameObject);
        isInit = false;
        BUILD_PASS ??= BuildInfo.Find("password");
    }

    protected override void OnUpdate()
    {
        while (broken.TryDequeue(out var call))
            Complete(call, "Unknown Error", null);
    }

    protected override void OnApplicationPause(bool paused)
    {
        // The message would end a battle; the lobby asks again after it.
        if (!paused && updateURL != null && GameStateManager.instance?.nextGameState != GameState.Battle)
            ShowUpdateMsg(updateURL);
    }

    protected override void OnDestroyed()
    {
        orvlock.OnDestroy();
        foreach (var call in apiCallQueue)
            MetaManager.HidePleaseWaitCanvas(WaitId(call));
        if (instance == this)
            instance = null;
    }

    void Enqueue(APICall call)
    {
        if (callMode == Mode.Lock)
        {
            OrvDebug.LogWarning("[OrvRestAPI] Queueing Command in Lock Mode: " + call.functionName);
            call.Complete(QueueLocked, null);
            return;
        }
        apiCallQueue.AddLast(call);
        if (call.mode == Mode.Lock || apiCallQueue.Count >= maxNumAPICalls)
            callMode = Mode.Lock;
        if (call.isLoadingIcon || callMode == Mode.Lock)
            MetaManager.ShowPleaseWaitCanvas(WaitId(call));
        if (apiCallQueue.Count == 1)
            ProcessAPICall(call);
    }

    FrameTask ProcessAPICall(APICall call)
    {
        call.isProcessing = true;
        var task = StartTask(Process(call));
        // On a sleeping object no task starts.
        if (task.IsDone && !call.isOver)
            broken.Enqueue(call);
        return task;
    }

    IEnumerator Process(APICall call)
    {
        try
        {
            yield return RestAPIAutoReAuth(call, Complete);
        }
        finally
        {
            if (!call.isOver)
                broken.Enqueue(call);
        }
    }

    void Complete(APICall call, string? error, Dictionary<string, object?>? results)
    {
        if (call.isOver)
            return;
        call.isOver = true;
        ProcessAPIDone(call, error, results);
    }

    void ProcessAPIDone(APICall call, string? error, Dictionary<string, object?>? results)
    {
        if (call.mode is Mode.Parallel or Mode.ParallelNoRetryPopUp)
        {
            call.Complete(error, results);
            return;
        }
        for (var node = apiCallQueue.First; node != null; node = node.Next)
            if (node.Value.IsSame(call))
            {
                apiCallQueue.Remove(node);
                break;
            }
        if (callMode == Mode.Lock && apiCallQueue.Count == 0)
            callMode = Mode.Queue;
        MetaManager.HidePleaseWaitCanvas(WaitId(call));
        try
        {
            call.Complete(error, results);
        }
        catch (Exception failure)
        {
            Log.Error($"[OrvRestAPI] ProcessAPIDone Error on Callback: {failure.Message} FOR {call.functionName}");
        }
        ProcessNext();
    }

    void ProcessNext()
    {
        if (apiCallQueue.First?.Value is not { } head)
        {
            OrvDebug.Log("[OrvRestAPI].ProcessAPIDone apiCallQueue is empty! Nothing to process");
        }
        else if (head.isProcessing)
        {
            OrvDebug.Log("[OrvRestAPI].ProcessAPIDone next item in queue is already processing: " + head.functionName);
        }
        else
        {
            OrvDebug.Log("[OrvRestAPI] Processing next in queue, queue count: " + apiCallQueue.Count);
            ProcessAPICall(head);
        }
    }

    static string WaitId(APICall call) => "OrvRestAPI.InvokeRestAPI." + call.functionName;
}
