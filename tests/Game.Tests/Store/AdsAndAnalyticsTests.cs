/*
 * Tests how ads are chosen and reported and which analytics events are written down. Two fake
 * networks stand behind the ads manager and hold each ad until the test ends it. Analytics write
 * to diary files in a temporary folder, which the tests read back line by line. Player changes
 * come in through Change, and ClientConfig.config has to be set before a service is started.
 */
using Orvane.Analytics;
using Orvane.Engine;
using Orvane.Game.Tests.Backend;
using Orvane.Game.Tests.Foundation;
using Orvane.Game.Tests.MetaServices;
using Orvane.Zarkona;
using Orvane.Zarkona.Ads;

namespace Orvane.Game.Tests.Store;

/// <summary>
/// Config and storage path are static, so the class joins a collection whose tests xUnit does not
/// run side by side.
/// </summary>
[Collection(SharedState.Name)]
public sealed class AdsAndAnalyticsTests : ServiceTest
{
    sealed class Network : IAdNetwork
    {
        public int shown;
        public Action<ShowResult>? end;

        public bool IsReady { get; set; } = true;

        /// <summary>
        /// The callback is kept and not called, so the ad counts as running until the test calls
        /// end.
        /// </summary>
        public void Show(Action<ShowResult> ended) => (shown, end) = (shown + 1, ended);
    }

    readonly string folder = Directory.CreateTempSubdirectory().FullName, folderBefore = Paths.Persistent;
    readonly Network direct = new(), mediated = new();

    public AdsAndAnalyticsTests() => Paths.Persistent = folder;

    public override void Dispose()
    {
        base.Dispose();
        (ClientConfig.config, Paths.Persistent) = (new(), folderBefore);
        // The path is put back first, so it does not point to a deleted folder.
        Directory.Delete(folder, recursive: true);
    }

    static void AcceptTerms() => Change("""{ "tosAcceptAt": "2027-01-01T00:00:00Z" }""");

    OrvAdsSubManager StartAds(short directWeight, short mediatedWeight)
    {
        ClientConfig.config =
            new() { unityAdsMode = 1, unityAdsIdAndroid = "x", googleAdsMode = 1, adsWeightUnity = directWeight, adsWeightGoogle = mediatedWeight };
        var ads = new OrvAdsSubManager(direct, mediated);
        AcceptTerms();
        ads.Initialize(MetaManager.instance!, CurrentPlayer.data);
        return ads;
    }

    /// <summary>
    /// No file means that nothing was written, which counts as an empty diary.
    /// </summary>
    static string[] Diary(string name) => new EventDiary(name).FilePath is var path && File.Exists(path) ? File.ReadAllLines(path) : [];

    /// <summary>
    /// The expected counts fit a share of (first + 1) in (first + second + 1): 2 of 3 gives 2000,
    /// and 1 of 6 gives 500. A network that is not ready gets nothing, whatever its weight.
    /// </summary>
    [Theory]
    [InlineData(1, 1, true, 2000)]
    [InlineData(0, 5, true, 500)]
    [InlineData(9, 0, false, 0)]
    public void Networks_are_drawn_by_weight_among_those_that_are_ready(short first, short second, bool isFirstReady, int ofThreeThousand)
    {
        var ads = StartAds(first, second);
        direct.IsReady = isFirstReady;
        for (int i = 0; i < 3000; i++)
        {
            // Both are cleared so that the one set afterwards belongs to this round's ad. It must
            // be ended, since a running ad blocks the next.
            direct.end = mediated.end = null;
            ads.ShowAd(static _ => { });
            (direct.end ?? mediated.end)!(ShowResult.Skipped);
        }
        // The count scatters by about 26 at most (one standard deviation), so a margin of 160 does
        // not fail by chance.
        Assert.InRange(direct.shown, ofThreeThousand - 160, ofThreeThousand + 160);
    }

    [Fact]
    public void One_ad_shows_at_a_time_and_an_error_ends_it_once()
    {
        var ads = StartAds(1, 0);
        List<string> heard = [];
        ads.ShowAd(isEarned => heard.Add($"first {isEarned}"));
        // Refused at once because the first is still running, which is why second comes before
        // first in the list. The error then ends the first, and its late Finished below is
        // ignored.
        ads.ShowAd(isEarned => heard.Add($"second {isEarned}"));
        ((OrvUnityAdsSubWorker)ads.GetSubWorkerByType(typeof(OrvUnityAdsSubWorker))!).OnUnityAdsDidError("gone");
        direct.end!(ShowResult.Finished);
        ads.ShowAd(isEarned => heard.Add($"third {isEarned}"));
        direct.end(ShowResult.Finished);
        Assert.Equal(["second False", "first False", "third True"], heard);
    }

    [Fact]
    public void Events_are_kept_only_with_the_terms_accepted_and_while_the_server_asks_for_them()
    {
        ClientConfig.config = new() { firebaseAnalyticsMode = 1 };
        var events = Start<OrvFirebaseAnalyticsSubManager>();
        // The server asks for events but the terms are not accepted yet, so this one is dropped
        // and not written later.
        events.LogGoldChanged(5);
        Assert.Empty(Diary("events"));

        AcceptTerms();
        Settle();
        Change("""{ "teamLvl": 2 }""");
        Assert.Collection(Diary("events"), static line => Assert.Contains("login", line), static line => Assert.Contains("Level_2", line));

        // The new config no longer asks for events, so level 3 adds no line and the diary stays at
        // 2.
        ClientConfig.config = new();
        Change("""{ "teamLvl": 3 }""");
        Assert.Equal(2, Diary("events").Length);
    }

    [Theory]
    [InlineData(3, 2)]
    [InlineData(1, 1)]
    [InlineData(6, 0)]
    public void Passing_the_chosen_level_is_one_milestone(byte mode, int lines)
    {
        ClientConfig.config = new() { appsFlyerMode = mode, logPlayerLvl = 5 };
        Start<OrvAnalytics>();
        // The step from 3 to 7 passes the chosen level 5 without landing on it, and 8 does not
        // pass it again. With mode 1 that makes one line.
        foreach (int level in (int[])[3, 7, 8])
            Change($$"""{ "teamLvl": {{level}} }""");
        Assert.Equal(lines, Diary("milestones").Length);
    }

    [Fact]
    public void A_listener_that_fails_keeps_no_ad_from_being_reported()
    {
        var analytics = Start<OrvAnalytics>();
        // The listener throws during the report, yet the call to the server must still go out.
        analytics.onAdView += static _ => throw new InvalidOperationException();
        analytics.ServerAnalyticsAdView(new("one", "p", "n", "u", "f", 0));
        TestClient.Wait(() => Client.Server.Heard.Any(static request => request.Body.Contains("logAdView")));
    }
}
