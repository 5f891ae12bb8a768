using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona;

namespace Orvane.Social;

/// <summary>
/// Ties the game account to the player's account on a game platform, so that it can be found again on another device.
/// How one signs in there is each platform's matter. Nothing that fails here stops the game.
/// </summary>
public abstract class PlatformSocialSubManager : MetaSubManager
{
    const string Function = "OrvAuthSocial";
    const string Calls = "DEFAULT";

    /// <summary>Signs in, and calls <see cref="OnAuthTokenReady"/> when that has worked.</summary>
    public abstract void InitiateSignIn();

    /// <summary>Adds what proves the player's account on the platform.</summary>
    protected abstract void UpdateRestAPIParamsWithAuthToken(Dictionary<string, object?> parameters);

    protected virtual void OnAuthTokenReady() => ServerSocialAccountLookup(OnServerAccountLookUp);

    protected virtual void OnServerAccountLookUp(string? error, string? accountID, DateTimeOffset? accountUpdatedAt)
    {
        if (OrvRestAPI.IsValidErr(error))
            return;
        OrvDebug.Log("[PlatformSocialSubManager].OnServerAccountLookUp AccountId: " + accountID);
        bool isMissing = OrvAuthService.instance?.GetAccount(accountID) == null;
        if (string.IsNullOrEmpty(accountID))
            ServerSocialLinkAccount(failure => OrvDebug.Log("[PlatformSocialSubManager] Link Account " + (failure == null ? "Success" : "Failed: " + failure)));
        else if (isMissing && accountUpdatedAt is { } updatedAt)
            ServerRecoverAccount(updatedAt, OnRecovered);
        else
            OrvDebug.Log($"[PlatformSocialSubManager] {accountID} missing here: {isMissing} has date: {accountUpdatedAt != null}");
    }

    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        InitiateSignIn();
        base.OnInit(metaManager, playerData);
    }

    /// <summary>Which game account belongs to the platform's account, and when it was last played.</summary>
    public void ServerSocialAccountLookup(Action<string?, string?, DateTimeOffset?> doneCallback) =>
        Call(new() { ["action"] = "accountLookUp" }, "ServerGooglePlaySignIn", (error, reply) =>
            doneCallback(error, Reply.Text(reply, "accountID"), Reply.Text(reply, "accountUpdatedAt") is { } date ? TimeUtil.ParseTime(date) : null));

    public void ServerSocialLinkAccount(Action<string?> doneCallback) =>
        Call(new() { ["action"] = "link", ["jwtToken"] = OrvAuthService.instance?.GetAllAccounts(false).GetCur()?.GetCognitoOpenIDToken() },
            "ServerLinkAccount", (error, _) => doneCallback(error));

    /// <summary>Fetches an account onto this device and makes it the one that plays.</summary>
    public void ServerRecoverAccount(DateTimeOffset accountUpdatedAt, Action<string?, OrvAuthService.OrvAuth?> doneCallback) =>
        Call(new() { ["action"] = "recover", ["accountUpdatedAt"] = accountUpdatedAt, ["deviceId"] = Device.Id }, "ServerRecoverAccount", (error, reply) =>
        {
            if (error != null || Reply.Text(reply, "accountStringId") is not { Length: > 0 } id || OrvAuthService.instance is not { } accounts)
            {
                doneCallback(error, null);
                return;
            }
            var account = new OrvAuthService.OrvAuth { accountID = id, customID = Reply.Text(reply, "password") };
            var all = accounts.GetAllAccounts(false);
            all.Add(account);
            all.SetCur(account.accountID);
            accounts.Save(all, true);
            doneCallback(null, account);
        });

    void Call(Dictionary<string, object?> payload, string name, Action<string?, Dictionary<string, object?>?> doneCallback)
    {
        UpdateRestAPIParamsWithAuthToken(payload);
        Send(payload, name, doneCallback);
    }

    /// <summary>Without the platform's proof, for the call that fetches it.</summary>
    protected void Send(Dictionary<string, object?> payload, string name, Action<string?, Dictionary<string, object?>?> doneCallback)
    {
        NumApiCallsInc(Calls);
        OrvRestAPI.InvokeRestAPI(Function, payload, (error, reply) =>
        {
            NumApiCallsDec(Calls, 1);
            if (OrvRestAPI.IsValidErr(error))
                OrvDebug.Log($"[PlatformSocialSubManager].{name} Error: {error}");
            else
                error = null;
            doneCallback(error, reply);
        }, mode: OrvRestAPI.Mode.Queue);
    }

    static void OnRecovered(string? error, OrvAuthService.OrvAuth? account)
    {
        if (account == null)
        {
            OrvDebug.Log("[PlatformSocialSubManager] Recover Acc Failed " + error);
            return;
        }
        PopupMessageManager.PopupMessage("AccountSelection/LinkedAccountTitle", "AccountSelection/LinkedAccount", "Word/Ok",
            acceptedCallback: static () => MetaManager.ForceReloadGame(GameState.ChooseAccount), isBinding: true);
    }
}
