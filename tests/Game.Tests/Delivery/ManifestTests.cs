/*
 * Checks how the asset manifest sorts bundles into download lists, refuses bad input, cleans up
 * its folder and verifies unpacked archives. Each test gets its manifest from Read, which parses
 * one fixed JSON text and lets the test add members at its end. Listed checksums are the MD5 of
 * the file's own name, and files are put on disk with Keep.
 */
using System.Text.Json;
using Orvane.AssetBundle;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;

namespace Orvane.Game.Tests.Delivery;

[Collection(SharedState.Name)]
public sealed class ManifestTests : DeviceFolders
{
    /// <summary>
    /// The changes follow the last member, so they have to begin with a comma. A member given a
    /// second time replaces the first, which is how tests swap out a list or a pattern.
    /// </summary>
    static OrvAssetBundleManifest Read(string changes = "") => OrvAssetBundleManifest.Read($$"""
        {
          "checksums": { {{string.Join(", ", names.Select(name => $"\"{name}\": \"{Md5(name)}\""))}} },
          "zipChecksums": { "units/a_zip.hd/": { "unit.hd": "{{Md5("unit")}}", "notes.manifest": "0" } },
          "initialRequiredPatterns": ["^ui/", "needed"],
          "initialBlackListPatterns": ["^later/[\\w-_/]+\\.hd$", "^skins/"],
          "ignoreBlackListPatterns": ["\\.sd$"],
          "initialPriorityPatterns": ["soon"],
          "skinPattern": "^skins/"{{changes}}
        }
        """);

    static readonly string[] names = ["ui/kit.sd", "later/one.hd", "later/soon-2.hd", "x/any.hd", "x/any.sd",
        "skins/red/a.hd", "skins/needed.hd", "later/soon/3.hd", "units/a_zip.hd.zip"];

    [Fact]
    public void Patterns_say_what_is_needed_when()
    {
        var (initial, background, ignored, skins) = Read().GetDownloadList();
        // Required patterns win over the others: ui/kit.sd also matches the ignore pattern and
        // skins/needed.hd the skin pattern, yet both are needed at once.
        Assert.Equal(["ui/kit.sd", "x/any.hd", "skins/needed.hd", "units/a_zip.hd.zip"], initial);
        // later/one.hd is listed first, but the two names with "soon" match the priority pattern
        // and move ahead of it, keeping their own order.
        Assert.Equal(["later/soon-2.hd", "later/soon/3.hd", "later/one.hd"], background);
        Assert.Equal(["x/any.sd"], ignored);
        Assert.Equal(["skins/red/a.hd"], skins);
    }

    [Fact]
    public void An_incomplete_list_is_none()
    {
        Assert.Throws<JsonException>(() => OrvAssetBundleManifest.Read("""{ "checksums": {} }"""));
        // An unclosed group is valid JSON but no regular expression, hence another kind of
        // exception than above.
        Assert.ThrowsAny<ArgumentException>(() => Read(""", "skinPattern": "(" """).GetDownloadList());
    }

    [Fact]
    public void Names_that_lead_out_of_the_folder_are_refused()
    {
        var manifest = Read("""
                , "checksums": { "../x": "1", "/etc/x": "1", "a/../../x": "1", "good": "1" },
                  "zipChecksums": { "../out_zip.hd/": {}, "in_zip.hd/": { "../../x": "1", "y": "1" } }
                """);
        // a/../../x starts inside the folder and still climbs out of it, so looking at the start
        // of a name would not be enough.
        Assert.Equal(["good"], manifest.checksums.Keys);
        // Names are checked on both levels: the archive ../out_zip.hd/ goes as a whole, while
        // in_zip.hd/ stays and loses just its bad entry.
        Assert.Equal("y", Assert.Single(Assert.Single(manifest.zipChecksums).Value).Key);
    }

    [Fact]
    public void What_is_not_listed_goes()
    {
        // The .part file stays because x/any.sd is listed, and unit.hd because the archive it
        // belongs to names it.
        string[] stay = ["x/any.hd", "x/any.sd.part", "units/a_zip.hd.zip", "units/a_zip/unit.hd"];
        string[] go = ["x/old.hd", "units/a_zip/old.hd", "units/b_zip/unit.hd", "stray"];
        foreach (string name in stay.Concat(go))
            Keep("AssetBundles/" + name, name);
        string root = Paths.Persistent + "/AssetBundles/";
        Read().DeleteUnusedFiles(root);
        Assert.Equal(stay.Order(), Directory.GetFiles(root, "*", SearchOption.AllDirectories).Select(file => file[root.Length..]).Order());
    }

    [Theory]
    [InlineData("unit", true)]
    [InlineData("damaged", false)]
    [InlineData(null, false)]
    public void An_archive_is_here_when_its_files_are(string? content, bool isHere)
    {
        if (content != null)
            Keep("AssetBundles/units/a_zip/unit.hd", content);
        var manifest = Read();
        // The archive itself is not written to disk, so the answer rests on the unpacked files in
        // units/a_zip. The listed notes.manifest is missing too and does not count.
        string archive = OrvAssetBundle.BundleRootPath + "units/a_zip.hd.zip";
        Assert.Equal(isHere, manifest.VerifyZipChecksums(archive, false));
        bool? later = null;
        new GameObject("Check").AddComponent<Idle>().StartTask(manifest.VerifyZipChecksumsAsync(archive, false, found => later = found));
        // Ends after 500 rounds at the latest; if no answer has come by then, later is still null
        // and the assertion fails instead of the test hanging.
        for (int i = 0; i < 500 && later == null; i++, Thread.Sleep(1))
            FrameLoop.Run(0.02);
        Assert.Equal(isHere, later);
        Assert.False(manifest.VerifyZipChecksums(OrvAssetBundle.BundleRootPath + "units/b_zip.hd.zip", true));
    }

    sealed class Idle : Component;
}
