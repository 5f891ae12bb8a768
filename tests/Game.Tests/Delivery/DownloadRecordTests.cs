/*
 * Checks the records that OrvPatcher keeps about downloads and what it decides from them and from
 * the files on disk. Restart destroys the host object and adds a new patcher, so whatever the new
 * one knows must come from files, as after a real restart. DeviceFolders supplies the kept and
 * shipped folders, and FrameLoop.Run lets time pass for the delayed writing of the table.
 */
using System.Text.Json.Nodes;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Networking;

namespace Orvane.Game.Tests.Delivery;

[Collection(SharedState.Name)]
public sealed class DownloadRecordTests : DeviceFolders
{
    const string Server = "http://127.0.0.1:1";
    GameObject host = new("Downloads");

    /// <summary>
    /// Two addresses are set so that a record made under one can be looked up under the other.
    /// </summary>
    public DownloadRecordTests() => OrvRestAPI.OverrideBackendURL(Server + ";http://127.0.0.1:2");

    public override void Dispose()
    {
        // The patcher goes first, while the folders it works with still exist.
        host.DestroyNow();
        base.Dispose();
    }

    /// <summary>The downloader of a new run.</summary>
    OrvPatcher Restart()
    {
        host.DestroyNow();
        host = new("Downloads");
        return host.AddComponent<OrvPatcher>();
    }

    [Fact]
    public void Records_live_on_and_changes_are_written_together()
    {
        var patcher = Restart();
        string table = Paths.Persistent + "/down_info.json";
        var info = new DownloadInfo(Server + "/gamedata/A.json", Paths.Persistent + "/gamedata/A.json", "shipped", Md5("A"), DownloadState.Downloading);
        patcher.SaveDownloadInfo(info);
        // The record changes after it was handed over, and the table still gets the new state, so
        // the patcher writes what the record holds at writing time.
        info.UpdateInfo(state: DownloadState.DoneDL, downloadedBytes: 7);
        FrameLoop.Run(0.7);
        // Writing is delayed: nothing is there after 0.7 seconds, and the table exists after 0.7 +
        // 0.6 = 1.3.
        Assert.False(File.Exists(table));
        FrameLoop.Run(0.6);

        var json = JsonNode.Parse(File.ReadAllText(table))!;
        // The key is the address without its server part.
        Assert.Equal("gamedata/A.json", (string)json["_Keys"]![0]!);
        // Names and order of the members are fixed here, and the state is stored as a number with
        // 1 for DoneDL. Changing either alters the form of tables already on devices.
        Assert.Equal(["relativeUrl", "localFile", "streamFile", "downloadedBytes", "downloadLength", "numTries", "checkSum", "statusCode", "state", "hasError"],
            json["_Values"]![0]!.AsObject().Select(member => member.Key));
        Assert.Equal(1, (int)json["_Values"]![0]!["state"]!);

        // Whatever address a file came from, its record is the same.
        var read = Restart().GetDownloadInfo("http://127.0.0.1:2/gamedata/A.json")!;
        Assert.Equal((DownloadState.DoneDL, 7, Md5("A")), (read.State, read.DownloadedBytes, read.CheckSum));
    }

    [Theory]
    [InlineData("null")]
    [InlineData("{ \"_Count\": 1, \"_Keys\": [\"a\"], \"_Values\": [{ \"localFile\": null }] }")]
    [InlineData("{ broken")]
    public void An_unreadable_table_is_an_empty_one(string text)
    {
        // Neither a bare null, a record without a local file nor broken JSON may stop the start;
        // the patcher begins with no records.
        Keep("down_info.json", text);
        Assert.Empty(Restart().GetAllDownloadInfo());
    }

    [Fact]
    public void What_came_with_the_game_is_known_from_its_list()
    {
        Ship("AssetBundles/down_info.json", new OrvPatcher.DownloadInfoDict { ["x"] = DownloadInfo.CreatePreGenerated("x", Md5("x")) }.ToJson());
        var patcher = Restart();
        // The shipped list is not taken over at the start. Asking for x finds it there and adds
        // its record, though the file x itself is not present.
        Assert.Empty(patcher.GetAllDownloadInfo());
        Assert.True(patcher.IsDownloadComplete(Server + "/x"));
        Assert.Single(patcher.GetAllDownloadInfo());
    }

    [Theory]
    [InlineData("good", "good", DownloadState.DoneStream)]
    [InlineData("good", null, DownloadState.DoneStream)]
    [InlineData("old", "good", DownloadState.DoneDL)]
    [InlineData("old", "bad", DownloadState.Downloading)]
    [InlineData(null, null, DownloadState.Downloading)]
    public void The_copy_that_came_with_the_game_goes_first(string? shipped, string? kept, DownloadState expected)
    {
        string stream = Paths.Shipped + "/f", local = Paths.Persistent + "/f";
        if (shipped != null)
            Ship("f", shipped);
        if (kept != null)
            Keep("f", kept);
        // Checksums may be written in either case.
        var info = Restart().CheckFileOnly(Server + "/f", local, stream, Md5("good").ToUpperInvariant())!;
        Assert.Equal(expected, info.State);
        // A kept copy survives only when it is the one in use. It is deleted when the shipped file
        // is good or when its own checksum is wrong.
        Assert.Equal(expected == DownloadState.DoneDL, File.Exists(local));
    }

    [Fact]
    public void Only_the_beginning_of_the_wanted_file_is_kept()
    {
        string local = Paths.Persistent + "/f", part = local + DownloadInfo.PartSuffix;
        var patcher = Restart();
        var info = patcher.CheckFileOnly(Server + "/f", local, "none", Md5("good"))!;
        // The part file holds 2 bytes. It is kept only if the record says 2 and the wanted
        // checksum is unchanged. A record of 1 byte or a newer checksum removes it and sets the
        // count back to 0, so the download starts over.
        foreach (var (bytes, checksum, isKept) in new[] { (2, "good", true), (1, "good", false), (2, "newer", false) })
        {
            Keep("f" + DownloadInfo.PartSuffix, "go");
            info.UpdateInfo(downloadedBytes: bytes, checkSum: Md5("good"));
            patcher.CheckFileOnly(Server + "/f", local, "none", Md5(checksum));
            Assert.Equal((isKept, isKept ? bytes : 0), (File.Exists(part), info.DownloadedBytes));
        }
    }
}
