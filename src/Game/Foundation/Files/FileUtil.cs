using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Text;
using Orvane.Engine;

namespace Orvane.Util;

/// <summary>
/// Whole files and their checksums. Files that came with the game are plain files here, so the flag
/// <c>isStreamingAsset</c> of the callers makes no difference.
/// </summary>
public static partial class FileUtil
{
    public static bool FileExists(string? filename, bool isStreamingAsset = false) => File.Exists(filename);

    public static bool TryReadAllBytesFromStream(string path, [NotNullWhen(true)] out byte[]? bytes, bool isStreamingAsset = false)
    {
        try
        {
            bytes = File.Exists(path) ? File.ReadAllBytes(path) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            OrvDebug.LogWarning($"[FileUtil] {path}: {error.Message}");
            bytes = null;
        }
        return bytes != null;
    }

    /// <summary>Empty when the file cannot be read.</summary>
    public static string GetFileCheckSum(string filename, bool isStreamingAsset = false)
    {
        var job = new FileCheckSumJob(filename);
        job.Execute();
        return job.GetHexString();
    }

    /// <summary>A task that works on another thread and calls back on this one.</summary>
    public static IEnumerator GetFileCheckSumAsync(string filename, bool isStreamingAsset, Action<string>? doneCallback)
    {
        var job = new FileCheckSumJob(filename);
        job.Schedule();
        while (!job.IsDone)
            yield return null;
        doneCallback?.Invoke(job.GetHexString());
    }

    public static bool IsMatchCheckSum(string filename, string? checksum, bool isStreamingAsset, out string fileChecksum)
    {
        fileChecksum = GetFileCheckSum(filename);
        return fileChecksum.Length > 0 && fileChecksum.Equals(checksum, StringComparison.OrdinalIgnoreCase);
    }

    public static string ReadFile(string filePath, FileMode fileMode = FileMode.Open)
    {
        using var reader = new StreamReader(new FileStream(filePath, fileMode));
        return reader.ReadToEnd();
    }

    /// <summary>Replaces the file in one step, so that a broken-off write leaves the old one; <see cref="FileMode.Append"/> adds to it.</summary>
    public static void WriteFile(string filePath, string data, FileMode fileMode = FileMode.Create)
    {
        if (fileMode == FileMode.Append)
        {
            File.AppendAllText(filePath, data);
            return;
        }
        if (fileMode == FileMode.CreateNew && File.Exists(filePath))
            throw new IOException($"{filePath} is there already.");
        Paths.Replace(filePath, Encoding.UTF8.GetBytes(data));
    }

    public static void DelDir(string dirName)
    {
        try
        {
            if (Directory.Exists(dirName))
                Directory.Delete(dirName, recursive: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            OrvDebug.Log("[FileUtil].DelDir Error: " + error.Message);
            Log.Error("[FileUtil] DelDir: " + dirName);
        }
    }

    public static void SetIsReadOnly(string filepath, bool isReadOnly)
    {
        if (File.Exists(filepath))
            new FileInfo(filepath).IsReadOnly = isReadOnly;
        else
            Log.Error("[FileUtil].SetIsReadOnly: File not found: " + filepath);
    }

    public static string PathCombine(params string[] parts) => Path.Combine(parts);

    /// <summary>With forward slashes, as names inside the game's data have them.</summary>
    public static string AssetPathCombine(params string[] parts) => PathCombine(parts).Replace('\\', '/');

    /// <summary>The MD5 of one file, taken here or on a thread of its own.</summary>
    public sealed class FileCheckSumJob(string filename)
    {
        volatile bool isDone;

        public byte[]? md5Raw { get; private set; }

        /// <summary>True once a scheduled job has its result.</summary>
        public bool IsDone => isDone;

        public void Execute()
        {
            md5Raw = null;
            try
            {
                using var stream = File.OpenRead(filename);
                md5Raw = System.Security.Cryptography.MD5.HashData(stream);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
            {
                OrvDebug.Log($"[FileUtil] No checksum of {filename}: {error.Message}");
            }
        }

        public void Schedule() => new Thread(() =>
        {
            Execute();
            isDone = true;
        })
        { IsBackground = true, Name = "Checksum" }.Start();

        public string GetHexString() => md5Raw == null ? "" : Convert.ToHexStringLower(md5Raw);
    }
}

public static class MD5Util
{
    /// <summary>32 lower-case digits; empty without a buffer.</summary>
    public static string CalculateMD5(byte[]? buffer) =>
        buffer == null ? "" : Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(buffer));
}
