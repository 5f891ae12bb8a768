/*
 * Runs a HeadlessClient against a LocalServer with tiny bundles and checks which files are
 * fetched, in which order, and what the device holds in the end. Server, shipped files, device and
 * players all lie below one temporary folder. A test calls StartServer, then StartClient, then
 * Finish, which runs the client until all downloads are done; disposing of the client and starting
 * another plays a restart of the game on the same device. The proxy logs each request, and
 * StartClient empties that log, so Fetched tells only of the latest start.
 */
using System.Security.Cryptography;
using Orvane.AssetBundle;
using Orvane.Engine;
using Orvane.Networking;
using Orvane.Zarkona;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests.EndToEnd;

/// <summary>Which bundles come when, with a server that has few and small ones.</summary>
[Collection(WholeGame.Name)]
public sealed class BundleTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("zarkona-bundles-").FullName;
    /// <summary>
    /// Paths.Shipped is static and outlives the test, so its value is kept here and put back in
    /// Dispose.
    /// </summary>
    readonly string before = Paths.Shipped;
    readonly FaultyProxy proxy = new();

    public void Dispose()
    {
        proxy.Dispose();
        Paths.Shipped = before;
        Directory.Delete(folder, recursive: true);
    }

    string Below(string name) => Path.Combine(folder, name);

    /// <summary>
    /// Each bundle is a text file that holds its own name, so its content shows whether the right
    /// file arrived. Without names, the server offers what a test has written itself, or nothing.
    /// </summary>
    LocalServer StartServer(params string[] bundles)
    {
        foreach (string name in bundles)
            Write("server/AssetBundles/" + name, name);
        var server = LocalServer.Start(new() { DataFolder = Below("players"), ShippedFolder = Below("server"), BuildPassword = "pass" });
        proxy.Server = server.Address;
        return server;
    }

    void Write(string name, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Below(name))!);
        File.WriteAllText(Below(name), text);
    }

    /// <summary>Bundles do not depend on who plays, so nobody needs to log in.</summary>
    HeadlessClient StartClient()
    {
        // Makes Fetched start from nothing for this client.
        proxy.Seen.Clear();
        var client = new HeadlessClient(Below("device"), Below("shipped"), proxy.Address, "pass");
        bool isChecked = false;
        // The steps follow the start of the game: the version check must be answered before the
        // bundles are set up, and the manifest must be there before a test can ask for downloads.
        AccountManager.CheckVersion((_, _) => isChecked = true);
        client.RunUntil(() => isChecked, "version check");
        client.Bundles.Initialize(MetaManager.instance!, new PlayerData());
        client.RunUntil(() => client.Bundles.manifest != null, "manifest");
        return client;
    }

    static void Finish(HeadlessClient client) =>
        client.RunUntil(() => client.Bundles.IsDoneDownloadingRequired() && client.Bundles.IsDoneDownloadingBackground(), "all bundles");

    /// <summary>
    /// Cuts off the address in front, so that "/assetbundles/" with the platform and "ui/kit.hd"
    /// becomes "ui/kit.hd". It relies on each logged file lying below that address.
    /// </summary>
    string[] Fetched => [.. proxy.Files.Select(file => file[$"/assetbundles/{Device.Platform}/".Length..])];

    [Fact]
    public void What_somebody_waits_for_comes_first_and_skins_come_when_worn()
    {
        using var server = StartServer("arenas/a/textures.hd", "arenas/b/textures.hd", "arenas/c/textures.hd",
            "skins/blue/unit_1.hd", "skins/red/more.hd", "skins/red/unit_1.hd", "ui/kit.hd");
        using var client = StartClient();
        var heard = new List<string>();
        void Hear() => heard.Add("c");
        void Fail() => throw new InvalidOperationException("A listener that fails harms nobody else");
        client.Bundles.PrioritizeDownloadBundle("arenas/c/textures.hd", 100);
        // The first listener throws, and the next one is added twice.
        client.Bundles.AddDownloadListener("arenas/c/textures.hd", Fail);
        client.Bundles.AddDownloadListener("arenas/c/textures.hd", Hear);
        client.Bundles.AddDownloadListener("arenas/c/textures.hd", Hear);
        client.Bundles.AddDownloadListener("skins/red/unit_1.hd", Hear);
        Finish(client);
        // The interface comes first even before the wanted arena, which in turn overtakes the
        // other two. No skin is fetched.
        Assert.Equal(["ui/kit.hd", "arenas/c/textures.hd", "arenas/a/textures.hd", "arenas/b/textures.hd"], Fetched);
        // Heard once though added twice, in spite of the failing listener. The one for the red
        // skin stays silent, as that skin has not come.
        Assert.Equal(["c"], heard);

        client.Bundles.PrioritizeDownloadBundle("skins/red/unit_1.hd", 100);
        client.Bundles.AddDownloadListener("skins/red/unit_1.hd", () => heard.Add("red"));
        Assert.False(client.Bundles.IsAssetBundleReady("skins/red/unit_1.hd"));
        Finish(client);
        // After the four earlier files, the wanted one comes first and brings the rest of its skin
        // along; the blue skin stays away.
        Assert.Equal(["skins/red/unit_1.hd", "skins/red/more.hd"], Fetched[4..]);
        Assert.Equal(["c", "red"], heard);
        Assert.True(client.Bundles.IsAssetBundleReady("skins/red/unit_1.hd"));
    }

    [Fact]
    public void A_bundle_that_cannot_be_read_is_mended_at_the_next_start()
    {
        using var server = StartServer("ui/kit.hd", "ui/other.hd", "units/hero_a_zip/unit_1.hd");
        using (var client = StartClient())
            Finish(client);
        Assert.Equal(3, Fetched.Length);
        Write("device/AssetBundles/ui/kit.hd", "damaged");
        using (var client = StartClient())
        {
            Finish(client);
            // A normal start does not notice the damage, so nothing is fetched until the file is
            // reported as unreadable.
            Assert.Empty(Fetched);
            client.Bundles.TriggerFileChecksOnLoad("ui/kit.hd");
        }
        // The first start fetches the damaged file alone; the second must fetch nothing, which
        // shows that the check is not repeated forever.
        for (int start = 0; start < 2; start++)
            using (var client = StartClient())
            {
                Finish(client);
                // The checks can outlast the downloads, so the log is read only when they have
                // ended.
                client.RunUntil(() => !OrvAssetBundleDownloadSubManager.IsForceCheckMD5(), "the end of the checks");
                Assert.Equal(start == 0 ? ["ui/kit.hd"] : [], Fetched);
                Assert.Equal("ui/kit.hd", File.ReadAllText(OrvAssetBundle.GetBundleLoadPath("ui/kit.hd")!));
            }
    }

    [Fact]
    public void A_shipped_bundle_that_cannot_be_opened_is_fetched_though_the_shipped_list_vouches_for_it()
    {
        const string Name = "ui/lasting.hd";
        string address = $"assetbundles/{Device.Platform}/{Name}", sound = Below("server/AssetBundles/" + Name);
        // Written only to create the folder; the next line saves a real bundle over it. Plain text
        // would not do here, as Bundles.Get must be able to open it.
        Write("server/AssetBundles/" + Name, "");
        new BundleWriter().Save(sound);
        using var server = StartServer();
        Write("shipped/AssetBundles/" + Name, "damaged");
        // The checksum is that of the sound file while the shipped copy is damaged, so the list
        // alone gives the client no reason to fetch it.
        var record = DownloadInfo.CreatePreGenerated(address, Convert.ToHexStringLower(MD5.HashData(File.ReadAllBytes(sound))));
        Write("shipped/AssetBundles/down_info.json", new OrvPatcher.DownloadInfoDict { [address] = record }.ToJson());
        using (var client = StartClient())
        {
            Finish(client);
            Assert.Empty(Fetched);
        }

        // As the program does, before anybody is there to hear of the damage.
        Assert.Null(Bundles.Get(Name));
        // This step runs with no client alive, and still the next client must learn of the damage
        // and fetch the bundle.
        FrameLoop.Run(FrameLoop.Step);
        using (var client = StartClient())
        {
            Finish(client);
            Assert.Equal([Name], Fetched);
            Assert.NotNull(Bundles.Get(Name));
        }
    }

    [Fact]
    public void The_next_run_goes_on_where_the_last_one_ended()
    {
        using var server = StartServer("ui/kit.hd");
        Fault[] faults = [Fault.HalfReply, Fault.NoReply];
        int count = 0;
        // The first try gets half the file and the second gets nothing; from the third on, all is
        // served.
        proxy.Break = exchange => exchange.Name.EndsWith("ui/kit.hd", StringComparison.Ordinal) && count < faults.Length ? faults[count++] : Fault.None;
        // Ends the game right after the second fault, while the file is still incomplete.
        using (var client = StartClient())
            client.RunUntil(() => count == faults.Length, "the second try");
        using (var client = StartClient())
        {
            Finish(client);
            // The file has nine characters, of which half, rounded down, had come: the only file
            // request of this run goes on from 4.
            Assert.Equal("ui/kit.hd".Length / 2, Assert.Single(proxy.Seen, exchange => exchange.Name.StartsWith('/')).From);
            Assert.Equal("ui/kit.hd", File.ReadAllText(OrvAssetBundle.GetBundleLoadPath("ui/kit.hd")!));
        }

        // All of it had come when the game ended, but nobody had looked at it yet.
        Write("device/AssetBundles/ui/kit.hd.part", "ui/kit.HD");
        // Takes back what marks the download as finished: the file, the note of the last success
        // and the state in the list. Only the part file remains, full in length but wrong in its
        // last two letters.
        File.Delete(Below("device/AssetBundles/ui/kit.hd"));
        File.Delete(Below("device/RequiredDownloadsLastSuccessMD5.txt"));
        File.WriteAllText(Below("device/down_info.json"), File.ReadAllText(Below("device/down_info.json")).Replace("\"state\":1", "\"state\":0"));
        using (var client = StartClient())
        {
            Finish(client);
            // The first request asks from 9, the end of the part file. As the content proves
            // wrong, the second one loads it all again from 0.
            Assert.Equal([9, 0], proxy.Seen.Where(exchange => exchange.Name.StartsWith('/')).Select(exchange => exchange.From));
            Assert.Equal("ui/kit.hd", File.ReadAllText(OrvAssetBundle.GetBundleLoadPath("ui/kit.hd")!));
        }
    }

    [Fact]
    public void Copies_of_what_came_with_the_game_go()
    {
        using var server = StartServer("ui/kit.hd", "units/hero_a_zip/unit_1.hd");
        foreach (string name in new[] { "ui/kit.hd", "units/hero_a_zip/unit_1.hd" })
            Write("shipped/AssetBundles/" + name, name);
        using var client = StartClient();
        Finish(client);
        // Put there while the client is running, so it must clean up during this run and not only
        // at a start.
        Write("device/AssetBundles/ui/kit.hd", "left over");
        Write("device/AssetBundles/units/hero_a_zip/unit_1.hd", "left over");
        client.RunUntil(() => Directory.GetFiles(Below("device/AssetBundles"), "*", SearchOption.AllDirectories).Length == 0, "the clean-up");
        Assert.Empty(Fetched);
        // With the copies gone, the load path must lead to the shipped file, which holds its name
        // and not "left over".
        Assert.Equal("units/hero_a_zip/unit_1.hd", File.ReadAllText(OrvAssetBundle.GetBundleLoadPath("units/hero_a_zip/unit_1.hd")!));
    }

    [Fact]
    public void Without_any_bundle_the_gate_opens()
    {
        using var server = StartServer();
        using var client = StartClient();
        // Passes only if both kinds of download count as done when there is nothing to load;
        // otherwise the wait would not end well.
        Finish(client);
        Assert.Empty(Fetched);
    }

    [Fact]
    public void A_required_file_that_was_given_up_keeps_the_lobby_shut()
    {
        using var server = StartServer("ui/a.hd", "ui/b.hd");
        using var client = StartClient();
        // Taken out of the manifest after it arrived but before the downloads are run, so the
        // client has to give this file up.
        client.Bundles.manifest!.checksums.Remove("ui/b.hd");
        Assert.Throws<HeadlessClient.ReloadException>(() => Finish(client));
        Assert.False(client.Bundles.IsDoneDownloadingRequired());
        // The note of success must not be written for an incomplete set, or a later start could
        // take it for complete.
        Assert.False(File.Exists(Below("device/RequiredDownloadsLastSuccessMD5.txt")));
    }
}
