using System.Collections.Concurrent;
using System.IO.Compression;
using System.Security.Cryptography;

namespace Orvane.Zarkona.Server;

/// <summary>
/// What clients are told about the files that they should hold. Looked up once, when first asked for: a client that
/// sees a change while it plays starts over.
/// </summary>
sealed class FileLists
{
    /// <summary>Sums of files that have not changed since; several servers of one process read them once.</summary>
    static readonly ConcurrentDictionary<(string Path, long Length, DateTime Written), string> knownSums = new();

    readonly string shipped;
    readonly string bundleFolder;
    readonly Lazy<Dictionary<string, string>> gameData;
    readonly Lazy<BundleList> bundles;

    /// <param name="shipped">Holds the folder "AssetBundles", with the game data in it, and the logic.</param>
    public FileLists(string shipped)
    {
        this.shipped = Path.GetFullPath(shipped);
        bundleFolder = Path.Combine(this.shipped, "AssetBundles");
        gameData = new(() => ListGameData(shipped));
        bundles = new(ListBundles);
    }

    /// <summary>Data files by the names of their models, others by their own.</summary>
    public IReadOnlyDictionary<string, string> GameData => gameData.Value;

    public BundleList Bundles => bundles.Value;

    /// <summary>Where a listed data file lies; none for any other name.</summary>
    public string? FindGameData(string name) =>
        name == "LogicProject.dll" ? Existing(Path.Combine(shipped, name))
        : name.EndsWith(".json", StringComparison.Ordinal) && GameData.ContainsKey(name[..^".json".Length])
            ? Existing(Path.Combine(bundleFolder, "gamedata", name)) : null;

    /// <summary>Where a listed bundle lies; none for any other name, and for an archive, which is packed when asked for.</summary>
    public string? FindBundle(string name) => Bundles.checksums.ContainsKey(name) ? Existing(Path.Combine(bundleFolder, name)) : null;

    /// <summary>The bundles of a folder marked "_zip", which clients load together; none when there is no such archive.</summary>
    public byte[]? Pack(string archive) => Bundles.Archives.TryGetValue(archive, out var files) ? Pack(files) : null;

    byte[] Pack(SortedDictionary<string, string> files)
    {
        var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, path) in files)
            {
                // Pictures are packed already; the same files give the same archive.
                var entry = archive.CreateEntry(name, CompressionLevel.NoCompression);
                entry.LastWriteTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
                using var target = entry.Open();
                target.Write(File.ReadAllBytes(path));
            }
        return packed.ToArray();
    }

    BundleList ListBundles()
    {
        var list = new BundleList();
        string[] files = Directory.Exists(bundleFolder) ? Directory.GetFiles(bundleFolder, "*", SearchOption.AllDirectories) : [];
        Array.Sort(files, StringComparer.Ordinal);
        foreach (string path in files)
        {
            string name = Path.GetRelativePath(bundleFolder, path).Replace('\\', '/');
            // What lies beside the bundles is no bundle, and neither is what is just being written.
            if (name.StartsWith("gamedata/", StringComparison.Ordinal) || Path.GetExtension(name) is ".new" or ".json" or ".txt")
                continue;
            int end = name.IndexOf("_zip/", StringComparison.Ordinal) + "_zip".Length;
            if (end < "_zip".Length)
                list.Add(name, SumOf(path), new FileInfo(path).Length);
            else
                list.AddPacked(name[..end] + Path.GetExtension(name), name[(end + 1)..], path, SumOf(path));
        }
        foreach (var (archive, content) in list.Archives)
        {
            byte[] packed = Pack(content);
            list.Add(archive, Convert.ToHexStringLower(MD5.HashData(packed)), packed.Length);
        }
        return list;
    }

    static Dictionary<string, string> ListGameData(string shipped)
    {
        var sums = new Dictionary<string, string>();
        foreach (var model in StaticDataModels.All)
            Add(model.Name, Path.Combine(shipped, "AssetBundles", "gamedata", model.Name + ".json"));
        // A sum of damaged code would vouch for it.
        if (Path.Combine(shipped, "LogicProject.dll") is var logic && !IsDamaged(logic))
            Add("LogicProject.dll", logic);
        return sums;

        void Add(string key, string path)
        {
            if (File.Exists(path))
                sums[key] = SumOf(path);
        }
    }

    /// <summary>By the sum that the build has left beside it, if any.</summary>
    static bool IsDamaged(string path) =>
        File.Exists(path) && File.Exists(path + ".sha256")
        && !Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(path))).Equals(File.ReadAllText(path + ".sha256").Trim(), StringComparison.OrdinalIgnoreCase);

    static string? Existing(string path) => File.Exists(path) ? path : null;

    static string SumOf(string path)
    {
        var file = new FileInfo(path);
        return knownSums.GetOrAdd((path, file.Length, file.LastWriteTimeUtc), static key =>
        {
            using var stream = File.OpenRead(key.Path);
            return Convert.ToHexStringLower(MD5.HashData(stream));
        });
    }
}
