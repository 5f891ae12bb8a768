/*
 * Runs one game twice on the same device folder, first with the lean set of files and then with
 * what that run has left. All requests go through the proxy, whose list of names tells exactly
 * which files were fetched. The client sets static paths, so the class remembers the complete
 * folder before any client starts and puts it back at the end.
 */
using Orvane.Engine;
using Orvane.Hotfix;
using Orvane.Zarkona;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests.EndToEnd;

/// <summary>A game that was shipped without some of its files, and a server that has them all.</summary>
[Collection(WholeGame.Name)]
public sealed class DownloadTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("zarkona-end-").FullName;
    readonly string complete = Paths.Shipped;
    readonly FaultyProxy proxy = new();

    /// <summary>
    /// The lean set lies beside the complete one, so /x/full gives /x/lean.
    /// </summary>
    string Lean => Path.Combine(Path.GetDirectoryName(complete)!, "lean");

    public void Dispose()
    {
        proxy.Dispose();
        Paths.Shipped = complete;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_new_player_gets_what_is_missing_and_the_next_start_fetches_nothing()
    {
        using var server = LocalServer.Start(new() { DataFolder = Path.Combine(folder, "players"), ShippedFolder = complete });
        proxy.Server = server.Address;
        string device = Path.Combine(folder, "device");
        uint uid;
        using (var client = new HeadlessClient(device, Lean, proxy.Address, server.BuildPassword))
        {
            client.Start();
            uid = client.Player.uid;
            Assert.NotEqual(0u, uid);
            Assert.NotEmpty(StaticDataService.GetInstanceModel<StarUnitDataModel>()!.data);

            var logic = new HotfixLoader();
            logic.Load(true);
            client.RunUntil(() => logic.IsLoaded, "the logic");

            // The two game data files are named in full; the five bundle names get the platform's
            // prefix, which makes seven paths.
            string[] missing =
            [
                "/gamedata/TeamLevelModel.json", "/gamedata/LogicProject.dll",
                .. new[] { "arenas/glasshouse/textures.hd", "matchcombat/abilities/pele/textures.hd", "ui/guild/textures.hd",
                    "units/hero_pele_zip.hd.zip", "units/hero_yutu_zip.hd.zip" }
                    .Select(name => $"/assetbundles/{Device.Platform}/{name}"),
            ];
            // Both sides are sorted because the order of arrival does not matter. Seen keeps
            // repeats, so a file fetched twice fails here as surely as one too many or too few.
            Assert.Equal(missing.Order(), proxy.Files.Order());
            Assert.Equal(File.ReadAllBytes(complete + "/AssetBundles/units/hero_pele_zip/unit_1.hd"),
                File.ReadAllBytes(OrvAssetBundle.GetBundleLoadPath("units/hero_pele_zip/unit_1.hd")!));
        }

        // Without this the requests of the first run would still be counted in the second.
        proxy.Seen.Clear();
        using (var client = new HeadlessClient(device, Lean, proxy.Address, server.BuildPassword))
        {
            client.Start();
            Assert.Equal(uid, client.Player.uid);
            Assert.Empty(proxy.Files);
        }
    }
}
