namespace Orvane.Zarkona.Server;

/// <summary>All bundle files that clients can load. The fields go to them under these names.</summary>
sealed class BundleList
{
    /// <summary>Every file with its MD5.</summary>
    public readonly Dictionary<string, string> checksums = [];

    /// <summary>What is in each archive, which goes by its name without ".zip" and with a slash.</summary>
    public readonly Dictionary<string, Dictionary<string, string>> zipChecksums = [];

    public readonly Dictionary<string, int> filesizesKB = [];

    /// <summary>Where the files of each archive lie, by their names in it.</summary>
    internal readonly Dictionary<string, SortedDictionary<string, string>> Archives = [];

    internal void Add(string name, string checksum, long length)
    {
        checksums.Add(name, checksum);
        filesizesKB.Add(name, (int)((length + 1023) / 1024));
    }

    internal void AddPacked(string archive, string name, string path, string checksum)
    {
        if (!Archives.TryGetValue(archive + ".zip", out var files))
        {
            Archives.Add(archive + ".zip", files = new(StringComparer.Ordinal));
            zipChecksums.Add(archive + "/", []);
        }
        files.Add(name, path);
        zipChecksums[archive + "/"].Add(name, checksum);
    }
}
