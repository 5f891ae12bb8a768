using Orvane.Engine;

namespace Orvane.Social;

/// <summary>Signs in to the system's game platform, if there is one, and has the server turn its one-time code into a token.</summary>
public sealed class PlatformSocialGooglePlaySubManager : PlatformSocialSubManager
{
    const string Tag = "[PlatformSocialSubManager]";

    string? gpgsAccessToken;

    static GamePlatform Platform => GamePlatform.Current;

    public override void InitiateSignIn()
    {
        OrvDebug.Log(Tag + ".OnInit");
        Platform.Activate("/auth/games");
        OrvDebug.Log(Tag + ".Authenticating");
        Platform.Authenticate(SignInPrompt.Once, OnGooglePlaySignIn);
    }

    /// <summary>Signs out first, so that the player can choose another of their accounts there.</summary>
    public void OnButtonClickGooglePlay()
    {
        Platform.SignOut();
        if (Platform.IsSignedIn)
        {
            OrvDebug.Log(Tag + ".OnButtonClickSignInGooglePlay Signed In, so we should sign out");
            Platform.SignOut();
            return;
        }
        OrvDebug.Log(Tag + ".OnButtonClickSignInGooglePlay Sign In");
        Platform.Authenticate(SignInPrompt.Always, OnGooglePlaySignIn);
    }

    public void OnGooglePlaySignIn(SignInStatus status)
    {
        if (status != SignInStatus.Success)
        {
            OrvDebug.Log($"{Tag}.OnGooglePlatSignIn Failed: {status}");
            return;
        }
        string code = Platform.ServerAuthCode ?? "";
        OrvDebug.Log($"{Tag}.OnGooglePlaySignIn id {Platform.UserId} {(code.Length == 0 ? "No Auth Code" : "authCode obtained")}");
        OrvDebug.Log(Tag + " Exchanging Token");
        ServerGooglePlayTokenExchange(code, OnAuthTokenReady);
    }

    /// <param name="next">Not called after an error.</param>
    public void ServerGooglePlayTokenExchange(string authCode, Action next) =>
        Send(new() { ["action"] = "googleToken", ["authCode"] = authCode }, nameof(ServerGooglePlayTokenExchange), (error, reply) =>
        {
            if (error != null)
                return;
            gpgsAccessToken = Reply.Text(reply, "token") ?? gpgsAccessToken;
            next();
        });

    protected override void UpdateRestAPIParamsWithAuthToken(Dictionary<string, object?> parameters) =>
        (parameters["token"], parameters["platform"]) = (gpgsAccessToken, "google");
}
