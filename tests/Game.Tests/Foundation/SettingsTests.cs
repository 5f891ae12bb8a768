/*
 * Covers what the game keeps or reads as settings: preferences by player, preference groups with
 * an id, the server's configuration, build information and texts that depend on the player. The
 * constructor runs before each test and sets up fresh preferences and uid 4711, since player keys
 * are filed under the current uid; Dispose clears the uid. Both are statics of the process, hence
 * the SharedState collection.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;

namespace Orvane.Game.Tests.Foundation;

[Collection(SharedState.Name)]
public sealed class SettingsTests : IDisposable
{
    public SettingsTests()
    {
        Preferences.Shared = new(null);
        LocalPlayer.uid = 4711;
    }

    public void Dispose() => LocalPlayer.uid = null;

    [Fact]
    public void Values_belong_to_the_player_unless_told_otherwise()
    {
        OrvPlayerPrefsUtil.Set("K", 3);
        OrvPlayerPrefsUtil.Set("K", 4, isCurAccountOnly: false);
        OrvPlayerPrefsUtil.Set("Seen", true);
        OrvPlayerPrefsUtil.Set("At", new DateTimeOffset(2000, 1, 2, 3, 4, 5, default));
        // A player's value is stored as "K/4711" and a shared one as plain "K", so 3 and 4 stand
        // side by side.
        Assert.Equal((3, 4), (Preferences.Shared.GetInt("K/4711"), Preferences.Shared.GetInt("K")));
        Assert.True(OrvPlayerPrefsUtil.Get<bool>("Seen"));
        Assert.Equal(2000, OrvPlayerPrefsUtil.Get<DateTimeOffset>("At").Year);

        LocalPlayer.uid = 12345679;
        Assert.Equal((9, false, "", ""),
            (OrvPlayerPrefsUtil.GetInt("K", 9), OrvPlayerPrefsUtil.Get<bool>("Seen"), OrvPlayerPrefsUtil.GetString("T"), OrvPlayerPrefsUtil.Get<string>("T")));
        OrvPlayerPrefsUtil.Set("K", 5);
        // This id differs from the last one only in its eighth digit. A key made from a rounded
        // number, 1.234568E+07 for both, would mix the two players up.
        LocalPlayer.uid = 12345678;
        Assert.False(OrvPlayerPrefsUtil.HasKey("K"));

        // Without a uid the Set is dropped, and reading does not fall back on the shared "K",
        // which still holds 4. Get<string> gives null here, but an empty string while there is a
        // player.
        LocalPlayer.uid = null;
        OrvPlayerPrefsUtil.Set("K", 6);
        Assert.Equal((9, null), (OrvPlayerPrefsUtil.GetInt("K", 9), OrvPlayerPrefsUtil.Get<string>("T")));
        Assert.False(OrvPlayerPrefsUtil.HasKey("K"));
    }

    [Fact]
    public void Unreadable_values_count_as_missing()
    {
        // This is JSON that breaks off, so Get has to return the caller's default instead of
        // throwing.
        Preferences.Shared.SetString("List/4711", "{");
        Assert.Equal([7], OrvPlayerPrefsUtil.Get<int[]>("List", [7])!);
    }

    [Fact]
    public void A_group_lasts_as_long_as_its_id()
    {
        OrvPlayerPrefs.Set("Season", 7, "count", 5L);
        OrvPlayerPrefs.Set("Season", 7, "names", new List<string> { "a" });
        // While the group is in memory the id makes no difference, so 8 still finds the 5 set
        // under 7. After Reopen the id counts: 7 finds the saved values and 8, further down, finds
        // none.
        Assert.Equal(5, OrvPlayerPrefs.Get<int>("Season", 8, "count"));
        OrvPlayerPrefs.Save("Season");

        Reopen();
        // The long 5 is converted to short, the missing name gives its default 9, and a list that
        // cannot become an int gives the default 3.
        Assert.Equal((5, 9, 3),
            (OrvPlayerPrefs.Get<short>("Season", 7, "count"), OrvPlayerPrefs.Get("Season", 7, "gone", 9), OrvPlayerPrefs.Get("Season", 7, "names", 3)));
        Assert.Equal(["a"], OrvPlayerPrefs.Get<List<string>>("Season", 7, "names")!);

        Reopen();
        Assert.Equal(0, OrvPlayerPrefs.Get<int>("Season", 8, "count"));
        OrvPlayerPrefs.GetPref("Season", 8).Reset();
        OrvPlayerPrefs.Save("Season");
        Assert.False(OrvPlayerPrefsUtil.HasKey("Season"));

        static void Reopen()
        {
            // Going to another player and back makes the groups be read from the preferences
            // again.
            OrvPlayerPrefs.SyncData(0);
            OrvPlayerPrefs.SyncData(4711);
        }
    }

    [Fact]
    public void The_servers_configuration_keeps_what_it_leaves_out()
    {
        // Fields the JSON leaves out keep their defaults, such as 150 and 8. The mode numbers
        // differ in meaning from one service to the next: 2 is test mode for applovinMode but
        // neither enabled nor test for googleAdsMode.
        var config = FullSerializerUtil.Deserialize<ClientConfig>("""{"isLogCat":true,"googleAdsMode":2,"applovinMode":2,"appsFlyerMode":9,"env":"Live"}""")!;
        Assert.Equal((true, 150, 8, true, 1),
            (config.isLogCat, config.bugsnagLogCount, config.assetBundleUnloadBuffer, config.isBackgroundDownload, config.adsWeightUnity));
        Assert.Equal((false, false), (config.IsAdMobEnabled(), config.IsAdMobTest()));
        Assert.Equal((false, true), (config.IsAppLovinEnabled(), config.IsAppLovinTest()));
        Assert.Equal((true, true, false, false),
            (config.IsAppsFlyerEnabled(), config.IsAppsFlyerSandboxMode(), config.IsAppsFlyerLogEvent(), config.IsEnvironmentLive()));
        // Even after null was assigned, reading config gives an object.
        ClientConfig.config = null!;
        Assert.NotNull(ClientConfig.config);
    }

    [Fact]
    public void The_build_says_where_to_start()
    {
        Assert.Equal("Main", AppSettings.MetaManagerInitialGameState());
        Assert.True(int.Parse(BuildInfo.Get("build_version")) >= 1);
        Assert.Throws<FileNotFoundException>(() => BuildInfo.Get("nothing"));
        BuildInfo.Set("backend", "http://127.0.0.1:1");
        Assert.Equal("http://127.0.0.1:1", BuildInfo.Get("backend"));
        // A dot cannot stand in a C# name, so the key "WeeklyDeal2.2" is read into WeeklyDeal2p2.
        Assert.Equal("a", FullSerializerUtil.Deserialize<AppSettings.IAPProducts>("""{"ios":{"WeeklyDeal2.2":"a"}}""")!.ios.WeeklyDeal2p2);
    }

    [Fact]
    public void Another_bundle_variant_has_its_files_checked()
    {
        Assert.True(AdminSettings.IsAssetBundleHD());
        AdminSettings.SetAssetBundleVariant("SD");
        Assert.Equal((false, 1), (AdminSettings.IsAssetBundleHD(), Preferences.Shared.GetInt("FORCE_CHECK_MD5")));
        // The flag is cleared by hand so that the second call can be judged: setting the variant
        // that is already chosen must not ask for another check.
        Preferences.Shared.SetInt("FORCE_CHECK_MD5", 0);
        AdminSettings.SetAssetBundleVariant("SD");
        Assert.Equal(0, Preferences.Shared.GetInt("FORCE_CHECK_MD5"));
    }

    [Fact]
    public void The_cloud_answers_at_once_and_once()
    {
        var heard = new List<string>();
        var cloud = new OrvCloudSave();
        cloud.SaveCloudSaveString("x");
        cloud.ReadCloudSaveString((error, data) => heard.Add($"1{error}{data}"));
        cloud.ReadCloudSaveString((error, data) => heard.Add($"2{error}{data}"));
        // No frame runs before this, so both callbacks came during the calls themselves. Bare "1"
        // and "2" mean that error and data were null or empty; the saved "x" is not handed back.
        Assert.Equal(["1", "2"], heard);
    }

    [Fact]
    public void A_text_may_differ_by_player()
    {
        // Both ends of a range belong to it: 4711 falls into 100 and up, while 99 is still "old".
        // Without a uid the text is "old" too, and a plain JSON string serves everyone.
        StringParamLocCohortized text = new([new(0, 99, "old"), new(100, uint.MaxValue, "new")]);
        Assert.Equal("new", text.ToString());
        LocalPlayer.uid = 99;
        Assert.Equal("old", text.ToString());
        LocalPlayer.uid = null;
        Assert.Equal("old", FullSerializerUtil.Deserialize<StringParamLocCohortized>(FullSerializerUtil.Serialize(text)).ToString());
        Assert.Equal("all", FullSerializerUtil.Deserialize<StringParamLocCohortized>("\"all\"").ToString());
    }

    [Theory]
    [InlineData("Orvane.Zarkona.MatchCombat.CombatTrace+Line")]
    [InlineData("Orvane.Zarkona.MatchCombat.SlotList`1")]
    public void What_has_no_stored_form_harms_nobody(string type)
    {
        var ring = new List<object>();
        // A list that contains itself has no end when written as JSON. Set must survive that and
        // leave nothing to be read.
        ring.Add(ring);
        OrvPlayerPrefsUtil.Set("Ring", ring);
        Assert.Null(OrvPlayerPrefsUtil.Get<List<object>>("Ring"));
        OrvPlayerPrefsUtil.SetString("Odd", $$"""{ "a": { "$type": "{{type}}" } }""");
        // The $type entry names a type of the game, yet the value stays a plain JsonMap and no
        // such object is made.
        Assert.IsType<JsonMap>(OrvPlayerPrefsUtil.Get<Dictionary<string, object>>("Odd")!["a"]);
    }

    [Fact]
    public void A_group_knows_a_time_as_its_id_again_and_converts_numbers()
    {
        // 12,345 ticks are 1.2345 milliseconds, so the id is no whole number of them and must
        // still count as the same after it was stored.
        var id = DateTimeOffset.UnixEpoch.AddTicks(12_345);
        var saved = new OrvPlayerPref("Season");
        saved.Init(id);
        saved.Set("score", 2.6f);
        saved.Save();
        var read = new OrvPlayerPref("Season");
        read.Init(id);
        // 2.6 is rounded to 3, not cut to 2.
        Assert.Equal(3, read.Get<int>("score"));
    }
}
