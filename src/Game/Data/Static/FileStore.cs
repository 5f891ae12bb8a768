using System.Diagnostics;
using Orvane.Engine;

namespace Orvane.Zarkona;

/// <summary>
/// The data files on this device. A copy kept from the server goes before the one that came with the game.
/// </summary>
public sealed class FileStore
{
    public static string localStoragePath => Path.Combine(Paths.Persistent, "gamedata");

    public static string StoragePath(string key) => Path.Combine(localStoragePath, key);
    public static string StreamPath(string key) => Path.Combine(Paths.Shipped, "AssetBundles", "gamedata", key);
    public bool HasKey(string key) => File.Exists(StoragePath(key));

    public void Load(StaticDataService service)
    {
        long start = Stopwatch.GetTimestamp();
        string path = HasKey(service.Key()) ? StoragePath(service.Key()) : StreamPath(service.Key());
        byte[] bytes = File.Exists(path) ? File.ReadAllBytes(path) : [];
        OrvDebug.LogFormat("[StaticDataModel] File load for {0} took {1}", service.GetModelName(), Stopwatch.GetElapsedTime(start).TotalSeconds);
        service.OnFileLoadComplete(NotEmpty(bytes, ""));
    }

    public void Save(string key, byte[] bytes)
    {
        NotEmpty(bytes, key);
        Directory.CreateDirectory(localStoragePath);
        Paths.Replace(StoragePath(key), bytes);
    }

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
            Log.Error(error.Message);
        }
    }

    static byte[] NotEmpty(byte[] bytes, string key) =>
        bytes.Length > 0 ? bytes : throw new InvalidDataException($"Json for bucket {key} is null");
}
