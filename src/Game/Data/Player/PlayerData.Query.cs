/*
 * Asks the server for the simple records of the accounts on this device and hands them to a
 * callback. A request error goes to the common error handling, an unreadable reply to the crash
 * report, and both still reach the callback.
 */
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona;

public sealed partial class PlayerData
{
    /// <summary>Fetches what everybody may know of the players of this device, to choose one of them; none of them when that fails.</summary>
    public static void PlayerDataQuery(Action<List<PlayerDataSimple>> doneCallback, bool isLoadingIcon, OrvRestAPI.Mode mode)
    {
        // Without an auth service the request still goes out, with an empty list of IDs.
        var accounts = OrvAuthService.instance?.GetAllAccounts(false).allAccounts ?? [];
        OrvRestAPI.InvokeRestAPI("PlayerDataQuery", new() { ["accountIDs"] = accounts.ConvertAll(account => account.accountID) }, (error, reply) =>
        {
            List<PlayerDataSimple>? players = null;
            if (OrvRestAPI.IsValidErr(error))
            {
                OrvDebug.Log("Could not get player data: " + error);
                OrvRestAPI.HandleTypicalErrors(error);
            }
            else if (Reply.TryRead(reply, "playerDataList", out players) != null)
            {
                CrashReporter.AddToTab("Player Data", "List<PlayerData>", Reply.Text(reply, "playerDataList"));
                Log.Error("[CRITICAL] Failed to deserialize playerData after query");
            }
            // players is still null after a request error, hence the empty list.
            doneCallback(players ?? []);
        }, isLoadingIcon: isLoadingIcon, mode: mode);
    }
}
