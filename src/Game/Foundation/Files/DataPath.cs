using Orvane.Engine;

namespace Orvane;

/// <summary>The folder for everything the game writes, and the one it came with.</summary>
public static class DataPath
{
    public static string persistentDataPath => Paths.Persistent;

    /// <summary>A computer has one such folder, and no storage card.</summary>
    public static string[] persistentDataPaths => [persistentDataPathInternal];

    public static string persistentDataPathInternal => persistentDataPath;

    public static string? persistentDataPathExternal => null;

    public static string streamingDataPath => Paths.Shipped;

    /// <summary>The folder of these names below the root, made if only its last one is missing; none when it cannot be written to.</summary>
    public static string? GetPersistentDataPath(params string[] components)
    {
        string path = Path.DirectorySeparatorChar + string.Join(Path.DirectorySeparatorChar, components);
        try
        {
            if (!Directory.Exists(Path.GetDirectoryName(path)))
                return null;
            if (!Directory.Exists(path))
            {
                OrvDebug.Log("creating directory: " + path);
                Directory.CreateDirectory(path);
            }
            if (IsDirectoryWritable(path))
                return path;
            OrvDebug.LogWarning("persistent data path not writable: " + path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            OrvDebug.LogWarning(error.Message);
        }
        return null;
    }

    public static bool IsFileExists(string path, string relativePath) => Directory.Exists(path) && File.Exists(Path.Combine(path, relativePath));

    /// <summary>Tried by writing: rights alone do not tell.</summary>
    public static bool IsDirectoryWritable(string path)
    {
        try
        {
            using var probe = File.Create(Path.Combine(path, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
