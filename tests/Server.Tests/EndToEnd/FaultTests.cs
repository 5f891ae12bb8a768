/*
 * Puts one device through scripted faults and checks that each change is made once. The test first
 * starts the game over a line that breaks chosen requests, then logs in on the same device and
 * queues changes while the server is killed and replaced. The client only knows the proxy's
 * address, so a new server takes over as soon as the proxy is pointed to it. At the end a second
 * account, made without the proxy, shows by its uid whether retries created accounts of their own.
 */
using System.Collections.Concurrent;
using Orvane.Engine;
using Orvane.Networking;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.Server.Tests.EndToEnd;

/// <summary>Client and server with a bad line between them, a server that dies and a disk without room.</summary>
[Collection(WholeGame.Name)]
public sealed class FaultTests : IDisposable
{
    /// <summary>
    /// Integer division gives the stages below: 13 replies before the kill, 26 before the token is
    /// replaced, 40 at the end.
    /// </summary>
    const int Changes = 40;

    readonly string folder = Directory.CreateTempSubdirectory("zarkona-faults-").FullName;
    readonly string complete = Paths.Shipped;
    readonly FaultyProxy proxy = new();
    ServerProcess server;

    public FaultTests() => server = StartServer();

    public void Dispose()
    {
        server.Dispose();
        proxy.Dispose();
        Paths.Shipped = complete;
        Directory.Delete(folder, recursive: true);
    }

    string Device => Path.Combine(folder, "device");

    /// <summary>
    /// Every server gets the same players folder, so the one started after the kill goes on with
    /// what the killed one had stored.
    /// </summary>
    ServerProcess StartServer() => new(Path.Combine(folder, "players"), complete);

    HeadlessClient StartClient(string device) =>
        new(device, Path.Combine(Path.GetDirectoryName(complete)!, "lean"), proxy.Address, ServerProcess.BuildPassword);

    [Fact]
    public async Task Nothing_is_lost_and_nothing_is_done_twice()
    {
        proxy.Server = server.Address;
        StartOverABadLine();
        uint uid;
        using (var client = StartClient(Device))
        {
            client.Start();
            uid = client.Player.uid;
            Assert.False(MetaManager.isShowPleaseWaitCanvas);
            ChangeWhileTheServerDies(client);
        }
        // One device, one account, however often its creation was asked for.
        var next = await TestClient.Join(server.Address);
        Assert.Equal(uid + 1, (await next.Player()).uid);
    }

    void StartOverABadLine()
    {
        // A download is written to a file with this suffix first, so a link placed at that path
        // catches its writes.
        string bundles = $"/assetbundles/{Engine.Device.Platform}/", full = Path.Combine(Device, "AssetBundles/ui/guild/textures.hd" + DownloadInfo.PartSuffix);
        // The first request of a name meets the first fault of its list, the second the next, and
        // later ones pass. OrvAuth, for example, gets through, then loses a reply, then gets half
        // of one, and its fourth request passes.
        var faults = new Dictionary<string, Fault[]>
        {
            ["BundleVersionChecker"] = [Fault.Unavailable, Fault.NoReply],
            ["OrvAuth"] = [Fault.None, Fault.NoReply, Fault.HalfReply],
            ["GameDataChecksums"] = [Fault.TooManyRequests, Fault.NoReply],
            ["GetPlayerData"] = [Fault.HalfReply, Fault.Unavailable],
            ["AssetBundleCheckSum"] = [Fault.HalfReply],
            ["/gamedata/TeamLevelModel.json"] = [Fault.Damage, Fault.Unavailable],
            [bundles + "units/hero_pele_zip.hd.zip"] = [Fault.NoReply, Fault.Damage],
            [bundles + "arenas/glasshouse/textures.hd"] = [Fault.HalfReply, Fault.HalfReply],
        };
        // The proxy calls Break on any thread, hence the concurrent dictionary. The counts run on
        // across both clients below, so faults used up by the first do not come again for the
        // second.
        var counts = new ConcurrentDictionary<string, int>();
        proxy.Break = exchange =>
        {
            int count = counts.AddOrUpdate(exchange.Name, 1, (_, before) => before + 1);
            // Whatever is written there finds no room; only Linux has such a place.
            if (OperatingSystem.IsLinux() && exchange.Name == bundles + "ui/guild/textures.hd" && count == 1)
                File.CreateSymbolicLink(full, "/dev/full");
            return faults.GetValueOrDefault(exchange.Name) is { } list && count <= list.Length ? list[count - 1] : Fault.None;
        };
        // The full disk makes the first start give up: the player is told, and the wish to reload
        // comes out of RunUntil as an exception. Deleting the path removes the link, not what it
        // points to, so the next client can write there.
        if (OperatingSystem.IsLinux())
        {
            using var client = StartClient(Device);
            Assert.Throws<HeadlessClient.ReloadException>(client.Start);
            Assert.Contains("Error/DiskFull", client.Asked);
            File.Delete(full);
        }
        using (var client = StartClient(Device))
            client.Start();
        // More requests than faults means that the whole list was used and one more request was
        // made: four or more for the three entries of OrvAuth.
        Assert.All(faults, fault => Assert.True(counts[fault.Key] > fault.Value.Length, fault.Key));
        // An offset above zero proves that the download went on from the half that had arrived
        // instead of starting again.
        Assert.Contains(proxy.Seen, exchange => exchange.Name == bundles + "arenas/glasshouse/textures.hd" && exchange.From > 0);
        proxy.Break = _ => Fault.None;
    }

    void ChangeWhileTheServerDies(HeadlessClient client)
    {
        // Maps a request id to its place in the order of first sends. TryAdd succeeds only for an
        // id not seen before, so a repeat with the same id passes. Place 0 loses its reply, place
        // 1 passes, and place 6 begins the list of six again.
        var hit = new ConcurrentDictionary<string, int>();
        Fault[] faults = [Fault.NoReply, Fault.None, Fault.HalfReply, Fault.Unavailable, Fault.None, Fault.TooManyRequests];
        // The first send of most changes fails in some way; half of those have reached the server all the same.
        proxy.Break = exchange => exchange.Name == "PlayerPrefsEvent" && hit.TryAdd(exchange.RequestId, hit.Count)
            ? faults[hit[exchange.RequestId] % faults.Length] : Fault.None;
        var sequences = new List<int>();
        for (int i = 0; i < Changes; i++)
            OrvRestAPI.InvokeRestAPI("PlayerPrefsEvent", new() { ["dictionaryNew"] = $$"""{ "change {{i}}": "made" }""" }, (error, reply) =>
            {
                // The caller must not hear of any fault; an error here would mean that the client
                // gave up on a change.
                Assert.Null(error);
                sequences.Add(int.Parse(JsonUtil.ToText(reply!["sequence"])));
            }, mode: OrvRestAPI.Mode.Queue);

        client.RunUntil(() => sequences.Count >= Changes / 3, "the first changes");
        server.Kill();
        // Starting on another thread keeps the client's frames running, so it goes on sending
        // while the proxy still points to the dead server.
        var next = Task.Run(StartServer);
        client.RunUntil(() => next.IsCompleted, "the new server");
        // The killed process is disposed before the field is overwritten, since the test's own
        // Dispose reaches only the server held there.
        server.Dispose();
        server = next.Result;
        proxy.Server = server.Address;

        client.RunUntil(() => sequences.Count >= Changes * 2 / 3, "further changes");
        // At most 14 changes are left here, and they must succeed although the client now holds a
        // useless token.
        OrvAuthService.instance!.SetCognitoToken(OrvAuthService.instance.GetCurAccountID(), "expired");
        client.RunUntil(() => sequences.Count == Changes, "all changes");
        // Each save counts, so one that was done twice would show.
        Assert.Equal(Enumerable.Range(1, Changes), sequences);
    }
}
