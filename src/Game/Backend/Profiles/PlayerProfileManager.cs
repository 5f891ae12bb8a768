using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>Fetches what everybody may know of a player.</summary>
public static class PlayerProfileManager
{
    /// <summary>The callback gets an error, or the profile; none when there is no such player.</summary>
    public static void ServerGetProfile(uint playerID, Action<string?, PlayerProfile?>? doneCallback) => Get("getByUID", playerID, doneCallback);

    public static void ServerGetProfile(string playerID, Action<string?, PlayerProfile?>? doneCallback) => Get("getByID", playerID, doneCallback);

    static void Get(string action, object playerID, Action<string?, PlayerProfile?>? doneCallback)
    {
        OrvDebug.LogFormat("Getting Player Profile for: [{0}]", playerID);
        OrvRestAPI.InvokeRestAPI("PlayerProfileEvent", new() { ["action"] = action, ["playerID"] = playerID }, (error, reply) =>
        {
            PlayerProfile? profile = null;
            if (OrvRestAPI.IsValidErr(error))
                OrvRestAPI.HandleTypicalErrors(error, isHandleAll: false);
            else
                error = Reply.TryRead(reply, "playerProfile", out profile);
            doneCallback?.Invoke(error, profile);
        });
    }
}
