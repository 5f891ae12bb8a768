using System.Collections;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona.Localize;

namespace Orvane;

public sealed partial class OrvAuthService
{
    /// <summary>Reloads of the game that a failed login or a new account may cost.</summary>
    const int MaxReloads = 2;

    /// <summary>Logs in. Errors that the whole game knows are shown, and the callback then never runs: the game starts over.</summary>
    public void Login(string? accountID, string? customID, Action<string?> doneCallback) =>
        OrvRestAPI.InvokeRestAPI("OrvAuth", LoginParams(accountID, customID), (error, reply) =>
        {
            if (OrvRestAPI.IsValidErr(error))
                OrvRestAPI.HandleTypicalErrors(error, maxAutoRetries: MaxReloads, customErrorCallback: doneCallback);
            else
                doneCallback(TakeToken(accountID, reply));
        }, reqTokenOnError: false);

    /// <summary>The same for calls whose login ran out: every outcome comes back.</summary>
    public IEnumerator LoginCr(string? accountID, string? customID, Action<string?> doneCallback)
    {
        yield return OrvRestAPI.RestAPICoroutineParallel("OrvAuth", LoginParams(accountID, customID), (error, reply) =>
        {
            if (OrvRestAPI.IsValidErr(error))
                Log.Error("Failed to Create Account: " + error);
            else
                error = TakeToken(accountID, reply);
            doneCallback(error);
        }, reqTokenOnError: false, isLoadingIcon: true);
    }

    public FrameTask StartLoginCr(string? accountID, string? customID, Action<string?> doneCallback) =>
        StartTask(LoginCr(accountID, customID, doneCallback));

    public void RequestNewAccountToken(Action<string?> doneCallback) =>
        OrvRestAPI.InvokeRestAPI("OrvAuth", new() { ["action"] = "CreateAccountToken" }, (error, reply) =>
        {
            if (OrvRestAPI.IsValidErr(error))
                ShowCreationFailed();
            else
                doneCallback(Reply.Text(reply, "token"));
        }, reqTokenOnError: false);

    /// <summary>
    /// The callback gets none when the server's answer names no account. It waits in line like all that must not be lost when
    /// the window is closed: only the answer says how to come back to the account.
    /// </summary>
    public void RequestNewAuthAccount(string? token, Action<OrvAuth?> doneCallback) =>
        OrvRestAPI.InvokeRestAPI("OrvAuth", new()
        {
            ["action"] = "Create",
            ["token"] = token,
            ["language"] = LocalizationTable.CurrentLanguage,
            ["deviceId"] = Device.Id,
        }, (error, reply) =>
        {
            if (OrvRestAPI.IsValidErr(error))
            {
                OrvRestAPI.HandleTypicalErrors(error, maxAutoRetries: MaxReloads, customErrorCallback: _ =>
                {
                    Log.Error("!! CRITICAL !! [OrvAuthService] Failed to create account: " + error);
                    ShowCreationFailed();
                });
                return;
            }
            OrvAuth? account = null;
            if (Reply.Text(reply, "accountId") is { Length: > 0 } id)
                Keep(account = new() { accountID = id, customID = Reply.Text(reply, "password"), cognitoOpenIDToken = Reply.Text(reply, "jwt") });
            doneCallback(account);
        }, reqTokenOnError: false, mode: OrvRestAPI.Mode.Queue);

    /// <summary>Gives an account that is only known by its token a secret of its own.</summary>
    public void LinkWithCustomID(string accountID, string? cognitoOpenIDToken) =>
        OrvRestAPI.InvokeRestAPI("OrvAuth", new()
        {
            ["action"] = "LinkCustomID",
            ["accountID"] = accountID,
            ["cognitoOpenIDToken"] = cognitoOpenIDToken,
        }, (error, reply) =>
        {
            if (OrvRestAPI.IsValidErr(error) || Reply.Text(reply, "customID") is not { Length: > 0 } customID)
            {
                OrvDebug.Log("Failed to Link CustomID: " + accountID);
                return;
            }
            OrvDebug.Log("Linked new CustomID: " + accountID);
            Keep(new() { accountID = accountID, customID = customID, cognitoOpenIDToken = cognitoOpenIDToken });
            OrvDebug.Log("Saved New OrvAuth, Presenting Selection Dialog");
            LoadAccountSelection();
        }, reqTokenOnError: false);

    public void LoadAccountSelection()
    {
        if (GameStateManager.instance?.GetGameState() == GameState.Battle)
            AudioManagerCore.BackToTown();
        GameStateManager.instance?.SetGameState(GameState.ChooseAccount, true);
    }

    void Keep(OrvAuth account)
    {
        var accounts = GetAllAccounts(false);
        // The secret is new even when the account is not, and the server tells it only once.
        if (accounts.GetAccountByID(account.accountID) is { } known)
            known.customID = account.customID;
        else
            accounts.Add(account);
        Save(accounts, true);
    }

    /// <summary>The error of a login without a token, else none.</summary>
    string? TakeToken(string? accountID, Dictionary<string, object?>? reply)
    {
        if (Reply.Text(reply, "jwt") is not { Length: > 0 } token)
            return OrvRestApiUtil.TokenError;
        SetCognitoToken(accountID, token);
        return null;
    }

    static Dictionary<string, object?> LoginParams(string? accountID, string? customID) =>
        new() { ["action"] = "Login", ["accountId"] = accountID, ["password"] = customID, ["deviceId"] = Device.Id };

    static void ShowCreationFailed() => MetaManager.AskToRestart("Error/LoginCreateAccLater", "Word/Retry", "Error/ServerMaintenance");
}
