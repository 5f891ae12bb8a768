namespace Orvane.Zarkona.Server.Functions;

/// <summary>The first call of every start: whether the client may play, and how it shall behave.</summary>
[Answers("BundleVersionChecker")]
sealed class BundleVersionChecker : ServerFunction
{
    protected override void Run()
    {
        Reply["clientConfig"] = new ClientConfig { env = "live", initialGameState = "Main" };
        Reply["termsOfServiceURL"] = Body.Origin + "/terms.html";
        Reply["privacyPolicyURL"] = Body.Origin + "/privacy.html";
        Reply["mtLoad"] = "true";
    }
}
