using System.Runtime.CompilerServices;
using Orvane.Util;

namespace Orvane;

/// <summary>One call of a server function, from its start to its one completion.</summary>
public sealed class APICall
{
    internal APICall(string functionName, Dictionary<string, object?>? payload, Action<string?, Dictionary<string, object?>?>? doneCallback)
    {
        this.functionName = functionName;
        this.payload = payload ?? [];
        this.doneCallback = doneCallback;
        try
        {
            originalPayloadHash = StringUtil.StableHash(FullSerializerUtil.Serialize(this.payload));
        }
        catch (Exception)
        {
            originalPayloadHash = RuntimeHelpers.GetHashCode(this.payload);
        }
    }

    /// <summary>The base address of the latest send.</summary>
    public string? backendUrl;

    public readonly string functionName;

    /// <summary>The caller's own map; the client writes its keys into it at each send.</summary>
    public readonly Dictionary<string, object?> payload;

    /// <summary>The map as it was last sent.</summary>
    public Dictionary<string, object?>? finalPayload;

    public readonly int originalPayloadHash;

    /// <summary>The same for every send, so that the server knows a call that it has already carried out.</summary>
    public readonly string requestID = ShortGuid.NewGuid();

    /// <summary>Adds what must be fresh at the moment of sending.</summary>
    public Action<Dictionary<string, object?>>? readyToProcessAddPayload { get; init; }

    public bool reqTokenOnError { get; init; } = true;
    public bool isLoadingIcon { get; init; }

    /// <summary>Tries until the call gives up; below 1 the player decides.</summary>
    public int maxRetryTimes { get; init; } = -1;

    public OrvRestAPI.Mode mode { get; init; } = OrvRestAPI.Mode.Parallel;
    public bool isUseFullSerializer { get; init; }
    public bool isProcessing { get; internal set; }

    /// <summary>It has been completed, or a banned player will never hear of it.</summary>
    internal bool isOver;

    readonly Action<string?, Dictionary<string, object?>?>? doneCallback;

    public bool IsSame(APICall other) => functionName == other.functionName && originalPayloadHash == other.originalPayloadHash;

    internal void Complete(string? error, Dictionary<string, object?>? result) => doneCallback?.Invoke(error, result);
}
