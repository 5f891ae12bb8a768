/*
 * Sends a GetProfile request to the Social endpoint by id, uid or both, and hands the outcome to a
 * callback. The two short forms pass null or 0 for the key they lack, and the shared method leaves
 * such a key out of the payload.
 */
using Orvane.Engine;
using Orvane.Social;

namespace Orvane;

/// <summary>Fetches the profiles that screens about other players show.</summary>
public sealed class SocialSubManager : MetaSubManager
{
    const string Calls = "DEFAULT";

    public void ServerGetProfileByUid(uint playerUid, Action<string?, PlayerProfile?>? doneCallback) => ServerGetProfile(null, playerUid, doneCallback);

    public void ServerGetProfileById(string? playerId, Action<string?, PlayerProfile?>? doneCallback) => ServerGetProfile(playerId, 0, doneCallback);

    /// <summary>The callback gets an error, or the profile; none when there is no such player.</summary>
    public void ServerGetProfile(string? playerId, uint playerUid, Action<string?, PlayerProfile?>? doneCallback)
    {
        var payload = new Dictionary<string, object?> { ["action"] = "GetProfile" };
        if (!string.IsNullOrEmpty(playerId))
            payload["playerId"] = playerId;
        if (playerUid != 0)
            payload["playerUid"] = playerUid;
        NumApiCallsInc(Calls);
        OrvRestAPI.InvokeRestAPI("Social", payload, (error, reply) =>
        {
            // Lowered before the callback runs, so this call no longer counts as under way there.
            NumApiCallsDec(Calls, 1);
            PlayerProfile? profile = null;
            // When the call itself succeeded, TryRead's result becomes the error, so one variable
            // carries either failure onwards.
            if (!OrvRestAPI.IsValidErr(error))
                error = Reply.TryRead(reply, "playerProfile", out profile);
            if (error != null)
                Log.Error("[SocialSubManager].ServerGetProfile Error: " + error);
            doneCallback?.Invoke(error, profile);
        });
    }
}
