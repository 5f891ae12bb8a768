/*
 * Follows a player's first steps on a freshly started server: the version check, the time, a new
 * account, the terms, the name and the preferences. Each test speaks to it over HTTP through
 * TestClient and judges the JSON replies or the player data read from them; one also looks into
 * the server's store. Folder and server are new for each test, so nothing carries over from one to
 * the next.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public sealed class StartTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly LocalServer server;

    /// <summary>
    /// Field initializers run before the constructor, so the folder is there when the server starts
    /// in it.
    /// </summary>
    public StartTests() => server = folder.Start();

    public void Dispose()
    {
        // The server stops first, as it runs on the folder that is then removed.
        server.Dispose();
        folder.Dispose();
    }

    [Fact]
    public async Task A_client_learns_that_it_may_play()
    {
        // Asked without joining, so the reply must not depend on an account.
        var reply = await new TestClient(server.Address).Call("BundleVersionChecker", new() { ["clientBundle"] = "1", ["platform"] = null });
        Assert.Equal("live", reply["clientConfig"]!["env"]!.GetValue<string>());
        Assert.False(reply.ContainsKey("isMaintain") || reply.ContainsKey("updateURL"));
        using var browser = new HttpClient();
        // The addresses come from the reply itself. One that is missing would be empty text, and
        // the request would throw.
        Assert.Contains("</html>", await browser.GetStringAsync(TestClient.Text(reply, "termsOfServiceURL")));
        Assert.Contains("</html>", await browser.GetStringAsync(TestClient.Text(reply, "privacyPolicyURL")));
        Assert.Contains("<h1>Help</h1>", await browser.GetStringAsync(server.Address + "/help.html"));
        Assert.Contains("<td>CC BY 3.0</td>", await browser.GetStringAsync(server.Address + "/credits.html"));
    }

    [Fact]
    public async Task A_clients_time_comes_back_word_for_word()
    {
        // Seven decimals are all that .NET keeps of a second. The text has to come back as it was
        // sent, not parsed and written anew.
        const string sent = "2026-01-02T03:04:05.1234567+00:00";
        var reply = await new TestClient(server.Address).Call("ServerTime", new() { ["clientTime"] = sent });
        Assert.Equal(sent, TestClient.Text(reply, "clientTime"));
        // The upper bound is read after the reply has come, so a server time taken before it
        // cannot lie beyond.
        Assert.InRange(TimeUtil.ParseTime(TestClient.Text(reply, "serverTime"))!.Value, DateTimeOffset.UtcNow.AddMinutes(-1), DateTimeOffset.UtcNow);
    }

    [Fact]
    public async Task A_new_player_has_everything_that_clients_count_on()
    {
        var errors = new List<string>();
        // Reading the player data happens in this process and may complain only in the log.
        // Warnings and errors that mention PlayerData are collected, plain messages are not.
        void Hear(string text, string stack, LogKind kind)
        {
            if (kind != LogKind.Log && text.Contains("PlayerData", StringComparison.OrdinalIgnoreCase))
                errors.Add(text);
        }
        Log.Written += Hear;
        var client = await TestClient.Join(server.Address);
        var player = await client.Player();
        // Taken off before the first assertion, since one that fails would leave the handler on
        // the static event for later tests.
        Log.Written -= Hear;

        Assert.Empty(errors);
        Assert.InRange(player.uid, 1u, 9_999_999u);
        Assert.Equal(client.Id, player.id);
        Assert.Equal((200, 100), (player.GetResourceCount(SpecType.GOLD), player.GetResourceCount(SpecType.GEMS)));
        // Order counts here as well as level. The ids end in the name of their class, which is cut
        // off for reading.
        Assert.Equal([("Vaella", 1), ("EarthShaker", 1), ("FrostGuard", 1), ("Paladin", 1), ("Zion", 1), ("JackFrost", 1), ("VanHelsing", 4)],
            player.GetPlayerUnits().Select(hero => (hero.playerUnitId.Replace(nameof(StarUnitData), ""), hero.lvl)));
        Assert.Equal((45, 2), (player.arenaProgress!.seasonTopMmr, player.chestUnlocks!.slots!.Count(slot => slot!.CanOpen())));
        Assert.All(player.playerUnits!, pair => Assert.Equal(pair.Key, pair.Value.id));
        Assert.True(player.tutorialState!.IsBasicTutorialDone());
        // Null means that the terms are not accepted yet, which is why the loop below leaves this
        // field out.
        Assert.Null(player.tosAcceptAt);
        // Walks the fields by reflection, so one that is added later is checked, too, and named
        // when it is null.
        foreach (var part in typeof(PlayerData).GetFields().Where(field => !field.IsStatic && field.Name != nameof(PlayerData.tosAcceptAt)))
            Assert.True(part.GetValue(player) != null, part.Name);
    }

    [Fact]
    public async Task Accepted_terms_stay_accepted()
    {
        var client = await TestClient.Join(server.Address);
        var before = await client.Player();
        string first = TestClient.Text((await client.Call("PolicyEvent"))["updatedPlayerData"]!.AsObject(), "tosAcceptAt");
        string second = TestClient.Text((await client.Call("PolicyEvent"))["updatedPlayerData"]!.AsObject(), "tosAcceptAt");
        // Text gives an empty string for a missing key, and two missing times would be equal. So
        // the first must be shown to exist.
        Assert.NotEqual("", first);
        Assert.Equal(first, second);
        // The player was still written, though the time of acceptance stayed.
        Assert.True((await client.Player()).updatedAt > before.updatedAt);
    }

    /// <summary>
    /// A null stands for a refusal, after which the old name must remain. Among the refused are
    /// names that look empty though they have three characters (zero-width spaces, Hangul fillers),
    /// one that turns the direction of writing, and one with stacked accents. Zoë 山田 shows that
    /// letters of other scripts are welcome, and the first case that spaces around a name are
    /// trimmed.
    /// </summary>
    [Theory]
    [InlineData("  Ada Lovelace ", "Ada Lovelace")]
    [InlineData("ab", null)]
    [InlineData("<b>Ada</b>", null)]
    [InlineData("Ada\nLovelace", null)]
    [InlineData("Ada Apron*", null)]
    [InlineData("\0\0\0", null)]
    [InlineData("\u200B\u200B\u200B", null)]
    [InlineData("\u3164\u3164\u3164", null)]
    [InlineData("Ada\u202Eecal", null)]
    [InlineData("✻✻✻", null)]
    [InlineData("Ada☃", null)]
    [InlineData("Ada\u0301\u0301\u0301", null)]
    [InlineData("Zoë 山田", "Zoë 山田")]
    public async Task Players_choose_decent_names(string wanted, string? given)
    {
        var client = await TestClient.Join(server.Address);
        string before = (await client.Player()).playerName!;
        var reply = await client.Rename(wanted);
        Assert.Equal(given == null, reply.ContainsKey("errorMessage"));
        Assert.Equal(given ?? before, (await client.Player()).playerName);
    }

    [Fact]
    public async Task Preferences_follow_the_player()
    {
        var client = await TestClient.Join(server.Address);
        await client.Call("PlayerPrefsEvent", new() { ["action"] = "Save", ["dictionaryNew"] = """{"a":"1","b":"2"}""" });
        // Changes and deletions arrive in one call: a goes from 1 to 3 and b disappears. The two
        // saves bring the sequence to 2.
        await client.Call("PlayerPrefsEvent", new() { ["action"] = "Save", ["dictionaryModified"] = """{"a":"3"}""", ["nameArrayDeleted"] = """["b"]""" });
        var reply = await client.Call("PlayerPrefsEvent", new() { ["action"] = "Get", ["sequence"] = -1 });
        Assert.Equal("""{"a":"3"}""", reply["dictionary"]!.ToJsonString());
        Assert.Equal(2, reply["sequence"]!.GetValue<int>());

        // Each of the last answers is kept: were all of them in it, a stranger could soon fill the disk.
        string a = new('x', 15_000);
        await client.Call("PlayerPrefsEvent", new() { ["dictionaryModified"] = $$"""{"a":"{{a}}"}""" });
        // Each save touches only b, so a must survive 32 of them, and the last leaves b at 31.
        for (int i = 0; i < 32; i++)
            await client.Call("PlayerPrefsEvent", new() { ["dictionaryModified"] = $$"""{"b":"{{i}}"}""" });
        Assert.Equal($$"""{"a":"{{a}}","b":"31"}""", (await client.Call("PlayerPrefsEvent"))["dictionary"]!.ToJsonString());
        // The value of a alone has 15,000 characters, so a kept reply with the whole dictionary in
        // it would exceed the bound. That goes for the answer just read, too.
        Assert.InRange(server.Backend.Store.Ask<long>("SELECT max(length(reply)) FROM replies"), 1, 15_000);
    }
}
