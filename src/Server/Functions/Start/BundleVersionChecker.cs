namespace Orvane.Zarkona.Server.Functions;

/// <summary>The first call of every start: whether the client may play, and how it shall behave.</summary>
[Answers("BundleVersionChecker")]
sealed class BundleVersionChecker : ServerFunction
{
    public string clientBundle = BuildInfo.UnknownVersion, language = "";

    protected override void Run()
    {
        // Two versions may know different rules, and a battle that was won by one would be lost by the other.
        string version = BuildInfo.Get(BuildInfo.Version);
        if (clientBundle != version && clientBundle != BuildInfo.UnknownVersion && version != BuildInfo.UnknownVersion)
            Reply["updateURL"] = $"{Body.Origin}/help.html?language={Pages.Known(language)}#version";
        Reply["clientConfig"] = new ClientConfig
        {
            env = "live",
            initialGameState = "Main",
            unityAdsMode = 1,
            unityAdsIdAndroid = "posters",
            googleAdsMode = 1,
            googleAdsIdAndroid = "posters",
        };
        Reply["termsOfServiceURL"] = $"{Body.Origin}/terms.html?language={Pages.Known(language)}";
        Reply["privacyPolicyURL"] = $"{Body.Origin}/privacy.html?language={Pages.Known(language)}";
        Reply["mtLoad"] = "true";
    }
}
