namespace Orvane.Engine;

/// <summary>The two places that files live in: what came with the game, and what it keeps.</summary>
public static class Paths
{
    const int RoomForAPlayer = 64 << 10;

    static string? persistent;
    static string? shipped;

    /// <summary>Writable and kept between runs. Made on first use; when that fails, a folder for this run alone takes its place.</summary>
    public static string Persistent
    {
        get => persistent ??= Prepare(Environment.GetEnvironmentVariable("ZARKONA_DATA")
            ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Zarkona"));
        set => persistent = Prepare(value);
    }

    /// <summary>The folder that could not be written to, when another has taken its place; whoever tells the player takes it away.</summary>
    public static string? Unwritable { get; set; }

    /// <summary>Read-only, beside the program, or in the build's output while it runs from there.</summary>
    public static string Shipped
    {
        get => shipped ??= FindShipped();
        set => shipped = value;
    }

    /// <summary>Writes a file that is always whole, the old one or the new one, wherever the program ends.</summary>
    /// <param name="isSecret">Only this user may read it. On Windows the folder decides that, and the user's own is closed to others.</param>
    public static void Replace(string file, ReadOnlySpan<byte> content, bool isSecret = false)
    {
        string fresh = file + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        if (isSecret && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var stream = new FileStream(fresh, options))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        File.Move(fresh, file, overwrite: true);
    }

    /// <summary>Puts a file where another may lie that is still being read, such as a bundle. Its readers keep what they have open.</summary>
    public static void MoveOver(string fresh, string file)
    {
        try
        {
            File.Move(fresh, file, overwrite: true);
        }
        catch (Exception error) when (OperatingSystem.IsWindows() && error is IOException or UnauthorizedAccessException && File.Exists(file))
        {
            // Windows replaces no file that is open, but lets it go aside, and deletes it once the last reader has closed it.
            string aside = $"{file}.{Guid.NewGuid():N}";
            File.Move(file, aside);
            try
            {
                File.Move(fresh, file);
            }
            catch
            {
                // A virus scanner may still hold the new one.
                File.Move(aside, file);
                throw;
            }
            File.Delete(aside);
        }
    }

    static string Prepare(string folder)
    {
        // What lies in a makeshift folder goes with it.
        if (persistent == null || !folder.StartsWith(persistent, StringComparison.Ordinal))
            Unwritable = null;
        try
        {
            Directory.CreateDirectory(folder);
            var probe = Path.Combine(folder, $".write-{Guid.NewGuid():N}");
            // A full disk still takes an empty file, but no new player. One who is kept there already can play on.
            bool isNew = !Directory.EnumerateFileSystemEntries(folder).Any();
            try
            {
                File.WriteAllBytes(probe, new byte[isNew ? RoomForAPlayer : 0]);
            }
            finally
            {
                File.Delete(probe);
            }
            return folder;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Unwritable ??= folder;
            var stand = FindMakeshift();
            Log.Warning($"Cannot write to {folder}{(stand == null ? ", nor anywhere else." : $": this run's progress is kept in {stand} only.")}");
            return stand ?? folder;
        }
    }

    static string? FindMakeshift()
    {
        try
        {
            return Directory.CreateTempSubdirectory("zarkona-").FullName;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    static string FindShipped()
    {
        var beside = Path.Combine(AppContext.BaseDirectory, "shipped");
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var candidate = Path.Combine(folder.FullName, "shipped");
            if (Directory.Exists(candidate))
                return candidate;
        }
        return beside;
    }
}
