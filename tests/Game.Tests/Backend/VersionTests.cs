/*
 * Runs AccountManager.CheckVersion against a test client whose reply each test writes itself, then
 * reads what the reply left in static state: the gate OrvRestAPI.isInit, the backend paths, the
 * client config and the policy links. The clients are made with isVersionChecked: false, so that
 * the check under test is the one the test starts through Check. Because that state is static, the
 * class belongs to the shared collection.
 */
using Orvane.AccountManagement;
using Orvane.Game.Tests.Foundation;
using Orvane.Zarkona;
using static Orvane.Game.Tests.Backend.TestClient;

namespace Orvane.Game.Tests.Backend;

/// <summary>Whether this build may play, and where the backend is.</summary>
[Collection(SharedState.Name)]
public class VersionTests
{
    /// <summary>
    /// Turns the callback into a return value by waiting for it. The outer null means "not answered
    /// yet", while (null, null) is an answer without an error, so the two must not be confused.
    /// </summary>
    static (string? Error, string? Url) Check()
    {
        (string?, string?)? outcome = null;
        AccountManager.CheckVersion((error, url) => outcome = (error, url));
        Wait(() => outcome != null);
        return outcome!.Value;
    }

    /// <summary>
    /// In the second row isMaintain is false and still closes the gate as MAINTAIN. It also goes
    /// before updateURL, whose address is then not handed on.
    /// </summary>
    [Theory]
    [InlineData("{}", null, null, true)]
    [InlineData("""{ "isMaintain": false, "updateURL": "https://a" }""", "MAINTAIN", null, false)]
    [InlineData("""{ "updateURL": "https://a", "supportedURL": "https://elsewhere" }""", "NEEDS_UPDATE", "https://a", false)]
    [InlineData("""{ "errorMessage": "odd" }""", "odd", null, false)]
    [InlineData("""{ "errorMessage": null }""", null, null, true)]
    [InlineData("""{ "clientConfig": [7] }""", null, null, true)]
    public void The_reply_opens_the_gate_or_says_why_not(string reply, string? error, string? url, bool isOpen)
    {
        using var client = new TestClient((_, _) => reply, isVersionChecked: false);
        // Has to come before Check: until the version is checked, a call is refused with
        // NO_CONNECTION.
        Assert.Equal("NO_CONNECTION", Call("Anything").Error);
        Assert.Equal((error, url), Check());
        Assert.Equal(isOpen, OrvRestAPI.isInit);
        // Holds for each row, also for the one whose supportedURL names another address.
        Assert.Equal(client.Server.Url, OrvRestAPI.backendWeightedPaths.GetBackendUrl(true, null, false));
        Assert.Equal(AccountManager.bundleVersion, client.Heard()[0]["clientBundle"]);
    }

    [Fact]
    public void Everything_the_server_tells_is_taken_over()
    {
        using var client = new TestClient((_, _) => """
            { "clientConfig": { "env": "staging", "bugsnagLogCount": 7 }, "mtLoad": "false", "lowMemoryForSD": 900,
              "termsOfServiceURL": "https://terms", "privacyPolicyURL": "https://privacy", "supportedURL": "https://a;;https://b;" }
            """, isVersionChecked: false);
        // Kept before the check overwrites them, and put back in the last line.
        var (config, threshold) = (ClientConfig.config, OrvAssetBundle.lowSystemMemorySizeThreshold);
        Assert.Equal((null, null), Check());
        Assert.Equal(("staging", 7, false, 900),
            (ClientConfig.config.env, ClientConfig.config.bugsnagLogCount, StaticDataService.isUseThreadedLoad, OrvAssetBundle.lowSystemMemorySizeThreshold));
        Assert.Equal($"v{AccountManager.bundleVersion}SH", OrvRestAPI.GetVersionString());
        Assert.Equal(["https://a", "https://b"], OrvRestAPI.backendWeightedPaths.weightedBackends.Select(backend => backend.url));
        // Links that came from the server stay, even when Init is called later with others.
        PolicyManager.instance!.Init("https://later", "https://later");
        Assert.Equal("https://terms", PolicyManager.instance.termsOfServiceURL);
        (ClientConfig.config, OrvAssetBundle.lowSystemMemorySizeThreshold, StaticDataService.isUseThreadedLoad) = (config, threshold, true);
    }

    [Fact]
    public void Servers_that_send_us_round_in_circles_are_left()
    {
        // The reply reads this variable when it is asked, so it can be filled in once the server
        // exists and has an address.
        string here = "";
        using var client = new TestClient((_, _) => $$"""{ "redirectURL": "{{here}}" }""", isVersionChecked: false);
        here = client.Server.Url;
        Assert.NotNull(Check().Error);
        // The first request and five redirects, then the check gives up with an error.
        Assert.Equal(6, client.Heard().Count);
    }

    [Fact]
    public void A_demanded_update_is_asked_for_again_on_return()
    {
        using var client = new TestClient((_, _) => """{ "updateURL": "odd:address" }""", isVersionChecked: false);
        Check();
        // Leaving the app and coming back is what brings up the popup that is accepted next.
        Engine.FrameLoop.Pause(true);
        Engine.FrameLoop.Pause(false);
        Popup().Accept();
        // There is no page to see, and what is said of that has to be read first.
        Assert.Empty(client.Reloads);
        Pass(5);
        Assert.Single(client.Reloads);
    }
}
