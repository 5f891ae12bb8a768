namespace Orvane.Zarkona.Server.Functions;

/// <summary>The first call of every start: whether the client may play, and how it shall behave.</summary>
[Answers("BundleVersionChecker")]
sealed class BundleVersionChecker : ServerFunction
{
    protected override void Run()
    {
        Reply["clientConfig"] = new ClientConfig { env = "live", initialGameState = "Main" };
        Reply["termsOfServiceURL"] = Backend.Address + "/terms.html";
        Reply["privacyPolicyURL"] = Backend.Address + "/privacy.html";
        Reply["mtLoad"] = "true";
    }
}
