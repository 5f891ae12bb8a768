using System.IO.Compression;
using Orvane.Engine;

namespace Orvane.Networking;

/// <summary>Archives of bundles that belong together, and the folders that they are unpacked into.</summary>
public static class ArchiveFile
{
    /// <summary>HD and SD archives of one folder share it; it ends in a slash.</summary>
    public static string FolderOf(string zipPath)
    {
        foreach (string ending in (ReadOnlySpan<string>)[".hd.zip", ".sd.zip", ".lowres.zip"])
            if (zipPath.EndsWith(ending, StringComparison.Ordinal))
                return zipPath[..^ending.Length] + "/";
        return zipPath.Replace(".zip", "") + "/";
    }

    /// <summary>Writes every file beside its place first, so that a broken-off one never stands for a whole one.</summary>
    /// <exception cref="InvalidDataException">The file is no archive, or one whose entries lead out of the folder. Then nothing was written.</exception>
    public static void Unpack(string archive, string folder)
    {
        string root = Path.GetFullPath(folder);
        using var zip = ZipFile.OpenRead(archive);
        foreach (var entry in zip.Entries)
            if (!OrvAssetBundle.IsBundleFileName(entry.FullName) || !Path.GetFullPath(entry.FullName, root).StartsWith(root, StringComparison.Ordinal))
                throw new InvalidDataException($"{Path.GetFileName(archive)} holds a file outside its folder: {entry.FullName}");
        foreach (var entry in zip.Entries)
        {
            string path = Path.GetFullPath(entry.FullName, root);
            if (entry.Name.Length == 0)
            {
                Directory.CreateDirectory(path);
                continue;
            }
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            string part = path + DownloadInfo.PartSuffix;
            entry.ExtractToFile(part, overwrite: true);
            Paths.MoveOver(part, path);
        }
    }
}
