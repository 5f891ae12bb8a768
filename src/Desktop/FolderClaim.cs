using Orvane.Engine;

namespace Orvane.Zarkona.Desktop;

/// <summary>Keeps a second copy of the game out of a data folder. The system gives the claim back however the program ends.</summary>
public sealed class FolderClaim(FileStream? file) : IDisposable
{
    /// <summary>None when somebody else has the folder.</summary>
    public static FolderClaim? Take(string folder)
    {
        string path = Path.Combine(folder, "running.lock");
        try
        {
            return new(new(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException) when (Paths.Unwritable == null && File.Exists(path))
        {
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // A folder that takes no file is no reason to say that the game is open already.
            Log.Warning($"{path} cannot be made: {error.Message}");
            return new(null);
        }
    }

    public void Dispose() => file?.Dispose();
}
