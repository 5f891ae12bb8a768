using Orvane;
using Orvane.Engine;

/// <summary>Writes a download to a file block by block as it comes, so that none of it stays in memory.</summary>
public sealed class OrvDownloadHandler
{
    public OrvDownloadHandler(string? localfilename)
    {
        if (string.IsNullOrEmpty(localfilename))
            throw new ArgumentException("[OrvDownloadHandler] filename cannot be null");
        this.localfilename = localfilename;
        if (!localfilename.Contains(DataPath.persistentDataPath, StringComparison.Ordinal))
            OrvDebug.LogWarning($"[OrvDownloadHandler] localfilename does not contain persistent data path: {localfilename} vs {DataPath.persistentDataPath}");
        ResetFilePath(localfilename);
    }

    public string localfilename { get; }

    /// <summary>Makes room for a new file: an old one goes, a missing folder is made.</summary>
    public static void ResetFilePath(string localfilename)
    {
        if (File.Exists(localfilename))
        {
            OrvDebug.Log("[OrvDownloadHandler].ResetFilePath Deleting: " + localfilename);
            Try(() => File.Delete(localfilename), $"[OrvDownloadHandler].ResetFilePath failed to delete file: {localfilename} with ");
        }
        if (Path.GetDirectoryName(localfilename) is { Length: > 0 } folder)
            Try(() => Directory.CreateDirectory(folder), $"[OrvDownloadHandler].ResetFilePath failed to create directory: {folder} with ");
    }

    /// <summary>False when the block could not be written, and the download should stop.</summary>
    public bool ReceiveData(byte[] data, int dataLength) => Try(() => File.AppendAllBytes(localfilename, data.AsSpan(0, dataLength)),
        $"[OrvDownloadHandler].ReceiveData Failed to write for file {localfilename}: ");

    static bool Try(Action work, string complaint)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error(complaint + error.Message);
            return false;
        }
    }
}
