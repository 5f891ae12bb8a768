/*
 * Checks the unpacking of zip archives into folders and of gzip files in place. Pack builds an
 * archive whose entries hold their own names as text, so a file's content shows which entry it
 * came from. The folders come from DeviceFolders, which gives a test its own and deletes them
 * afterwards.
 */
using System.IO.Compression;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Networking;

namespace Orvane.Game.Tests.Delivery;

[Collection(SharedState.Name)]
public sealed class ArchiveTests : DeviceFolders
{
    static string Pack(params string[] names)
    {
        string path = Paths.Persistent + "/a_zip.hd.zip";
        // Create mode fails if the file exists, so a test can call Pack only once.
        using var zip = ZipFile.Open(path, ZipArchiveMode.Create);
        foreach (string name in names)
        {
            // A new zip allows one open entry at a time, so each writer is closed before the next
            // entry.
            using var writer = new StreamWriter(zip.CreateEntry(name).Open());
            writer.Write(name);
        }
        return path;
    }

    /// <summary>
    /// Only the ending goes: .zip and a quality mark before it. The _lowres inside a name stays.
    /// </summary>
    [Theory]
    [InlineData("a/b_zip.hd.zip", "a/b_zip/")]
    [InlineData("a/b_zip.sd.zip", "a/b_zip/")]
    [InlineData("a/b_lowres_zip.lowres.zip", "a/b_lowres_zip/")]
    [InlineData("a/b.zip", "a/b/")]
    public void Variants_share_a_folder(string archive, string folder) => Assert.Equal(folder, ArchiveFile.FolderOf(archive));

    [Fact]
    public void Files_are_replaced_whole()
    {
        string folder = Paths.Persistent + "/a_zip/";
        // The old text is longer than the new, so writing over it without cutting it off would
        // leave a tail.
        Keep("a_zip/unit.hd", "an old and much longer file");
        ArchiveFile.Unpack(Pack("unit.hd", "deep/er/unit.hd"), folder);
        Assert.Equal("unit.hd", File.ReadAllText(folder + "unit.hd"));
        Assert.Equal(["deep/er/unit.hd", "unit.hd"], Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
            .Select(file => file[folder.Length..]).Order());
    }

    [Theory]
    [InlineData("../out.hd")]
    [InlineData("deep/../../out.hd")]
    [InlineData("/out.hd")]
    [InlineData("..\\out.hd")]
    public void An_archive_that_reaches_out_of_its_folder_is_not_unpacked_at_all(string name)
    {
        // The harmless entry comes first, so names must all be checked before anything is written;
        // otherwise unit.hd would be left behind.
        string archive = Pack("unit.hd", name);
        Assert.Throws<InvalidDataException>(() => ArchiveFile.Unpack(archive, Paths.Persistent + "/a_zip/"));
        Assert.Equal([archive], Directory.GetFiles(Paths.Persistent, "*", SearchOption.AllDirectories));
    }

    [Fact]
    public void A_gzip_file_becomes_what_was_packed_and_any_other_stays()
    {
        string path = Keep("x.json", "plain");
        Assert.False(OrvPatcher.UncompressFile(path));
        Assert.Equal("plain", File.ReadAllText(path));
        // The stream must be closed before unpacking, since that writes the end of the gzip data
        // and releases the file.
        using (var packed = new GZipStream(File.Create(path), CompressionLevel.Fastest))
            packed.Write("unpacked"u8);
        Assert.True(OrvPatcher.UncompressFile(path));
        Assert.Equal("unpacked", File.ReadAllText(path));
        // No temporary file may remain beside the result.
        Assert.Single(Directory.GetFiles(Paths.Persistent));
    }
}
