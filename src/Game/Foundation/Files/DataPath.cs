using Orvane.Engine;

namespace Orvane;

/// <summary>The folder for everything the game writes, and the one it came with.</summary>
public static class DataPath
{
    public static string persistentDataPath => Paths.Persistent;

    public static string streamingDataPath => Paths.Shipped;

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
