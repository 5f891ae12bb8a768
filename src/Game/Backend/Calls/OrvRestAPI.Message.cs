using System.Globalization;
using System.Text;
using System.Text.Json;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>What goes out with a call, and what a reply means.</summary>
public sealed partial class OrvRestAPI
{
    /// <summary>Writes the client's own keys behind those of the caller, and all of them as JSON.</summary>
    static byte[] ComposeBody(APICall call)
    {
        var payload = call.payload;
        payload["functionName"] = call.functionName;
        payload["bundleVersion"] = AccountManager.bundleVersion;
        if (OrvAuthService.instance?.GetAllAccounts(false).GetCur() is { } account)
            payload["orvAuth"] = account.LambdaParams();
        if (instance is { orvlock: var counter } && counter.GetOrvLock() is { } value)
        {
            payload["orvlock"] = value;
            payload["orvlockUID"] = counter.orvlockPlayerId;
        }
        call.readyToProcessAddPayload?.Invoke(payload);
        payload["requestID"] = call.requestID;
        if (DataManager.instance?.playerData?.updatedAt is { } updatedAt)
            payload["playerDataUpdateAt"] = updatedAt.ToString(@"yyyy-MM-dd\THH:mm:ss.fffzzz", CultureInfo.InvariantCulture).Replace("+00:00", "Z");
        call.finalPayload = payload;
        return Encoding.UTF8.GetBytes(call.isUseFullSerializer ? FullSerializerUtil.Serialize(payload) : JsonUtil.Plain.Write(payload));
    }

    /// <summary>Completes a call from a reply that arrived whole. Callers read their keys at its top level.</summary>
    void ReadReply(APICall call, byte[] body, CallDone doneCallback)
    {
        Dictionary<string, object?> reply;
        try
        {
            // Elsewhere a list of pairs passes for a map.
            if (body.AsSpan().TrimStart(" \t\r\n"u8) is [(byte)'[', ..])
                throw new JsonException();
            reply = body.Length == 0 ? [] : JsonUtil.Plain.Read<Dictionary<string, object?>>(body) ?? [];
        }
        catch (JsonException)
        {
            // Never the reply itself: it may hold a password or a token.
            OrvDebug.Log($"OrvRestAPI: {call.functionName} got {body.Length} bytes that are no JSON object");
            Log.Error(OrvRestApiUtil.ParsingError + call.functionName);
            doneCallback(call, OrvRestApiUtil.ParsingError, null);
            return;
        }
        if (reply.TryGetValue("errorMessage", out var message))
        {
            Reply.TryRead<Dictionary<string, object?>>(reply, "result", out var result);
            doneCallback(call, message == null ? null : JsonUtil.ToText(message), result);
            return;
        }
        orvlock.TakeFrom(reply, call.finalPayload);
        doneCallback(call, null, reply);
    }
}
