/*
 * Checks that what the server says about its files agrees with what it hands out. The test writes
 * a small folder of files, starts a server on it, asks for the asset manifest and the game data
 * checksums, then downloads what they list and compares MD5 sums. The server lives inside the test
 * method, so it has stopped before Dispose deletes the folder it works in.
 */
using System.IO.Compression;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public sealed class FileListTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("zarkona-").FullName;
    readonly HttpClient http = new();

    public void Dispose()
    {
        http.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task Every_listed_file_can_be_loaded_and_is_as_listed()
    {
        // Each file holds its own path as text, so no two have the same checksum and a mix-up
        // would show. The .new file has to stay out of the manifest, and the folder ending in _zip
        // has to appear as one archive.
        foreach (string name in new[] { "LogicProject.dll", "AssetBundles/gamedata/TeamLevelModel.json", "AssetBundles/ui/kit.hd", "AssetBundles/ui/kit.hd.new",
            "AssetBundles/units/hero_lilith_zip/unit_1.hd", "AssetBundles/units/hero_lilith_zip/deep/unit_2.hd" })
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, name))!);
            File.WriteAllText(Path.Combine(folder, name), name);
        }
        using var server = LocalServer.Start(new() { DataFolder = Path.Combine(folder, "players"), ShippedFolder = folder });
        http.DefaultRequestHeaders.Authorization = new("Basic", Convert.ToBase64String(Encoding.Latin1.GetBytes("buildPass:" + server.BuildPassword)));

        var manifest = (await Call("AssetBundleCheckSum"))["manifest"]!;
        Assert.Equal(["ui/kit.hd", "units/hero_lilith_zip.hd.zip"], Sums(manifest["checksums"]!).Keys);
        foreach (var (name, sum) in Sums(manifest["checksums"]!))
            Assert.Equal(sum, Md5(await http.GetByteArrayAsync($"{server.Address}/assetbundles/Any/{name}")));
        // The sums are those of the unpacked entries, keyed by their full names. The dictionaries
        // must be equal, so neither side may have an entry that the other lacks.
        using var archive = new ZipArchive(await http.GetStreamAsync(server.Address + "/assetbundles/Any/units/hero_lilith_zip.hd.zip"));
        Assert.Equal(Sums(manifest["zipChecksums"]!["units/hero_lilith_zip.hd/"]!), archive.Entries.ToDictionary(entry => entry.FullName, entry =>
        {
            using var content = entry.Open();
            return Convert.ToHexStringLower(MD5.HashData(content));
        }));
        Assert.Matches(manifest["skinPattern"]!.GetValue<string>(), "skins/lilith/red.hd");
        Assert.Contains(manifest["initialRequiredPatterns"]!.AsArray(), pattern => Regex.IsMatch("units/hero_lilith_zip.hd.zip", (string)pattern!));

        var data = Sums((await Call("GameDataChecksums"))["checksums"]!);
        // Game data is listed without .json but asked for with it, while the dll keeps its ending.
        // The dll lies at the top of the folder, yet is served under /gamedata/.
        Assert.Equal(["TeamLevelModel", "LogicProject.dll"], data.Keys);
        Assert.Equal(data["TeamLevelModel"], Md5(await http.GetByteArrayAsync(server.Address + "/gamedata/TeamLevelModel.json")));
        Assert.Equal(data["LogicProject.dll"], Md5(await http.GetByteArrayAsync(server.Address + "/gamedata/LogicProject.dll")));
        Assert.Equal(HttpStatusCode.NotFound, (await http.GetAsync(server.Address + "/assetbundles/Any/units/nobody_zip.hd.zip")).StatusCode);

        async Task<JsonNode> Call(string function)
        {
            var response = await http.PostAsync(server.Address,
                new StringContent($$"""{ "functionName": "{{function}}" }""", Encoding.UTF8, "application/json"));
            return JsonNode.Parse(await response.Content.ReadAsStringAsync())!;
        }
    }

    static Dictionary<string, string> Sums(JsonNode map) => map.AsObject().ToDictionary(member => member.Key, member => (string)member.Value!);

    static string Md5(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));
}
