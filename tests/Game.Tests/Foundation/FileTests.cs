/*
 * Checks the file helpers on real files: checksums, writing and reading, quoting names for a
 * shell, and a download handler that stores blocks as they come. Most tests work in a temporary
 * folder of their own, which Dispose removes.
 */
using Orvane.Util;

namespace Orvane.Game.Tests.Foundation;

public sealed class FileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => FileUtil.DelDir(folder);

    [Fact]
    public void Checksums_ignore_case_and_never_fail()
    {
        string file = FileUtil.PathCombine(folder, "a.txt");
        FileUtil.WriteFile(file, "abc");
        Assert.True(FileUtil.IsMatchCheckSum(file, "900150983CD24FB0D6963F7D28E17F72", false, out string found));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", found);
        // There is no such file; the answer is false with an empty checksum, not an exception.
        Assert.False(FileUtil.IsMatchCheckSum(file + "x", found, false, out found));
        Assert.Equal("", found);
        // No bytes have a checksum of their own, while null has none.
        Assert.Equal(("d41d8cd98f00b204e9800998ecf8427e", ""), (MD5Util.CalculateMD5([]), MD5Util.CalculateMD5(null)));

        string? later = null;
        // The task is an enumerator stepped by hand, and its callback must have run by the time
        // MoveNext returns false.
        for (var task = FileUtil.GetFileCheckSumAsync(file, false, text => later = text); task.MoveNext();)
            Thread.Yield();
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", later);
    }

    [Fact]
    public void A_failed_write_leaves_the_old_file()
    {
        string file = FileUtil.PathCombine(folder, "a.txt");
        FileUtil.WriteFile(file, "old");
        Assert.Throws<IOException>(() => FileUtil.WriteFile(file, "new", FileMode.CreateNew));
        // The folder "none" does not exist, which gives a subclass of IOException.
        Assert.ThrowsAny<IOException>(() => FileUtil.WriteFile(FileUtil.PathCombine(folder, "none", "a.txt"), "new"));
        Assert.Equal("old", FileUtil.ReadFile(file));
        FileUtil.WriteFile(file, "er", FileMode.Append);
        Assert.True(FileUtil.TryReadAllBytesFromStream(file, out var bytes));
        // "old" and "er" make five bytes, so both failed writes left the content alone and no byte
        // order mark was added.
        Assert.Equal(5, bytes.Length);
        // Nor may a failed write leave a temporary file behind.
        Assert.Single(Directory.GetFiles(folder));
        Assert.False(FileUtil.TryReadAllBytesFromStream(folder, out _));
    }

    /// <summary>
    /// Outside Windows single quotes are the rule and double quotes serve names with an apostrophe.
    /// If such a name also holds a double quote or a dollar sign, neither will do and the result is
    /// null. Windows doubles the inner quotes.
    /// </summary>
    [Theory]
    [InlineData("a/b-1.txt", "a/b-1.txt", "'a/b-1.txt'")]
    [InlineData("", "\"\"", "''")]
    [InlineData("it's here", "\"it's here\"", "\"it's here\"")]
    [InlineData("it's \"here\"", "\"it's \"\"here\"\"\"", null)]
    [InlineData("'$(halt)", "\"'$(halt)\"", null)]
    public void Names_are_quoted_so_that_a_shell_leaves_them_alone(string name, string windows, string? others) =>
        Assert.Equal((windows, others), (FileUtil.EscapeCharsWindows(name), FileUtil.EscapeCharsQuote(name)));

    [Fact]
    public void A_download_replaces_the_old_file_block_by_block()
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, "old");
        var handler = new OrvDownloadHandler(file);
        // The second argument says how many bytes of the block count, so the 9 is left out.
        Assert.True(handler.ReceiveData([1, 2, 9], 2) && handler.ReceiveData([3], 1));
        Assert.Equal([1, 2, 3], File.ReadAllBytes(file));
        File.Delete(file);
    }
}
