using System.Security.Cryptography;
using System.Text;

namespace Orvane.Zarkona.Server;

/// <summary>Secrets that the server hands out, and what it keeps of them: enough to know them again, not to tell them.</summary>
static class Secrets
{
    /// <summary>
    /// All secrets here are 256 random bits, which more rounds make no safer, and each guess would cost the server their time.
    /// One that somebody thinks up would need them. Older hashes name a higher number and still hold.
    /// </summary>
    const int Rounds = 1;

    public static string Make() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));

    /// <summary>Always the same one from the same other secret, for peers that missed the answer.</summary>
    public static string MakeFrom(string secret, string purpose) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(purpose)));

    /// <summary>For secrets that are looked up by every call and soon forgotten.</summary>
    public static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));

    /// <summary>For secrets that hold for good: different each time.</summary>
    public static string HashForGood(string secret)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(16);
        return $"{Rounds}.{Convert.ToHexStringLower(salt)}.{Convert.ToHexStringLower(Derive(secret, salt, Rounds))}";
    }

    public static bool IsHashOf(string secret, string hash)
    {
        string[] parts = hash.Split('.');
        byte[] expected = Convert.FromHexString(parts[2]);
        return CryptographicOperations.FixedTimeEquals(Derive(secret, Convert.FromHexString(parts[1]), int.Parse(parts[0])), expected);
    }

    public static bool IsOutdated(string hash) => !hash.StartsWith($"{Rounds}.", StringComparison.Ordinal);

    static byte[] Derive(string secret, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(secret, salt, rounds, HashAlgorithmName.SHA256, 32);
}
