/*
 * Gives devices their accounts and logins, with Backend.Accounts doing the work. A new device
 * makes two calls: the first fetches a token, the second hands it in and gets an id, a password
 * and a login. Later the id and password are traded for a login alone.
 */
namespace Orvane.Zarkona.Server.Functions;

[Answers("OrvAuth", "CreateAccountToken")]
sealed class CreateAccountToken : ServerFunction
{
    internal override int Weight => 20;

    protected override void Run() => Reply["token"] = Backend.Accounts.AllowCreation(Now);
}

[Answers("OrvAuth", "Create")]
sealed class CreateAccount : ServerFunction
{
    public string token = "";
    public string language = "";

    internal override int Weight => 20;

    protected override void Run()
    {
        // Create passes the new uid and id to the callback, which makes the player through
        // Backend.Work. The reply is filled only after Create returns, so a failure hands out no
        // id or password.
        var (id, secret, login) = Backend.Accounts.Create(token, Now, (uid, id) => Backend.Work(call => NewPlayer.Make(call, uid, id, language)));
        Reply["accountId"] = id;
        Reply["password"] = secret;
        Reply["jwt"] = login;
    }
}

[Answers("OrvAuth", "Login")]
sealed class Login : ServerFunction
{
    public string accountId = "";
    public string password = "";

    internal override int Weight => 20;

    /// <summary>A device whose account is unknown here forgets it and starts with a new one.</summary>
    protected override void Run() =>
        Reply["jwt"] = Backend.Accounts.Login(accountId, password, Now) ?? throw new CallError(MetaSettingsData.ErrorCodes.ERR_BAD_ACCOUNT_MUST_RESET);
}

/// <summary>A secret for a device that knows an account by its token only.</summary>
[Answers("OrvAuth", "LinkCustomID")]
sealed class LinkCustomId : ServerFunction
{
    public string accountID = "";
    public string cognitoOpenIDToken = "";

    internal override int Weight => 20;

    protected override void Run()
    {
        // 0 means that the token does not stand for this account; the call then ends in an error
        // before a secret is added.
        uint uid = Backend.Accounts.Identify(accountID, cognitoOpenIDToken, Now);
        Reply["customID"] = uid != 0 ? Backend.Accounts.AddSecret(uid, cognitoOpenIDToken, Body.RequestId) : throw new CallError("INVALID_TOKEN");
    }
}
