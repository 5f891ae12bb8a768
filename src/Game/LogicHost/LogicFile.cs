using System.Security.Cryptography;

namespace Orvane.Hotfix;

/// <summary>Reads a file of code and lets it pass only when it is the one that was meant.</summary>
static class LogicFile
{
    /// <summary>The build writes the checksum of the shipped copy beside it.</summary>
    public const string ChecksumSuffix = ".sha256";

    /// <summary>The very bytes that matched; none when the file is missing, unreadable or another one.</summary>
    public static byte[]? ReadVerified(string path, string checksum)
    {
        try
        {
            byte[] bytes = File.ReadAllBytes(path);
            return Matches(bytes, checksum) ? bytes : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>The server lists MD5 sums, the build SHA-256: the length tells them apart.</summary>
    static bool Matches(byte[] bytes, string checksum) => checksum.Length switch
    {
        32 => string.Equals(Convert.ToHexString(MD5.HashData(bytes)), checksum, StringComparison.OrdinalIgnoreCase),
        64 => string.Equals(Convert.ToHexString(SHA256.HashData(bytes)), checksum, StringComparison.OrdinalIgnoreCase),
        _ => false,
    };
}
