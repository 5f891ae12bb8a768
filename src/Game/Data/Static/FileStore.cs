/*
 * Finds, reads, writes and deletes data files by key. Load takes the bytes from the kept copy or,
 * without one, from the shipped file, and hands them to the service, which has its model read
 * them. The folder chosen at construction steers only Save and EnsureStaticDataPath; loading,
 * HasKey and the deletions stay with the kept copies.
 */
using System.Diagnostics;
using Orvane.Engine;

namespace Orvane.Zarkona;

/// <summary>
/// The data files on this device. A copy kept from the server goes before the one that came with the game.
/// </summary>
public sealed class FileStore
{
    public enum Location
    {
        User = 0,
        DevNodejs = 1,
        StagingNodejs = 2,
    }

    /// <summary>Where a tool's store saves; the game's own has none, and saves among the kept copies.</summary>
    readonly string? exportPath;

    /// <summary>
    /// User leaves the path null, which later falls back to localStoragePath. The other two throw
    /// here, before anything is written, when their setting is empty.
    /// </summary>
    public FileStore(Location location = Location.User) => exportPath = location switch
    {
        Location.DevNodejs => DataFolderOf(AdminSettings.GetBackendPath()),
        Location.StagingNodejs => DataFolderOf(AdminSettings.GetStagingBackendPath()),
        _ => null,
    };

    public FileStore(string folder) => exportPath = DataFolderOf(folder);

    public static string localStoragePath => Path.Combine(Paths.Persistent, "gamedata");

    public static string StoragePath(string key) => Path.Combine(localStoragePath, key);
    public static string StreamPath(string key) => Path.Combine(Paths.Shipped, "AssetBundles", "gamedata", key);
    public string SaveToLocation(string key) => Path.Combine(exportPath ?? localStoragePath, key);
    public bool HasKey(string key) => File.Exists(StoragePath(key));

    public void Load(StaticDataService service)
    {
        long start = Stopwatch.GetTimestamp();
        string path = HasKey(service.Key()) ? StoragePath(service.Key()) : StreamPath(service.Key());
        // A missing file counts as an empty one, so both end in the InvalidDataException of
        // NotEmpty and the service is never called.
        byte[] bytes = File.Exists(path) ? File.ReadAllBytes(path) : [];
        OrvDebug.LogFormat("[StaticDataModel] File load for {0} took {1}", service.GetModelName(), Stopwatch.GetElapsedTime(start).TotalSeconds);
        service.OnFileLoadComplete(NotEmpty(bytes, ""));
    }

    public void Save(string key, byte[] bytes)
    {
        // Checked before the folder is made or the file replaced, so empty bytes throw and leave
        // the earlier file as it was.
        NotEmpty(bytes, key);
        EnsureStaticDataPath();
        Paths.Replace(SaveToLocation(key), bytes);
    }

    public void EnsureStaticDataPath() => Directory.CreateDirectory(exportPath ?? localStoragePath);

    public void Destroy(string key) => File.Delete(StoragePath(key));

    public void DestroyAll()
    {
        try
        {
            if (Directory.Exists(localStoragePath))
                Directory.Delete(localStoragePath, recursive: true);
        }
        catch (IOException error)
        {
            // An IOException, such as from a file in use, is only logged: the caller goes on, and
            // some copies may remain.
            Log.Error(error.Message);
        }
    }

    // An empty setting would mean the root of the disk.
    static string DataFolderOf(string? folder) =>
        string.IsNullOrEmpty(folder) ? throw new InvalidOperationException("No folder is set for the export.") : Path.Combine(folder, "gamedata");

    static byte[] NotEmpty(byte[] bytes, string key) =>
        bytes.Length > 0 ? bytes : throw new InvalidDataException($"Json for bucket {key} is null");
}
