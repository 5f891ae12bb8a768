using System.Security.Cryptography;
using System.Text;

namespace Orvane.Engine;

/// <summary>
/// Keeps tokens and the like encrypted among the preferences. The key lies in a file of its own that only this user
/// can read, so a copied preferences file gives nothing away.
/// </summary>
public sealed class SecretStore(Preferences preferences, string keyFile)
{
    const int NonceLength = 12, TagLength = 16;
    static SecretStore? shared;

    byte[]? key;

    public static SecretStore Shared
    {
        get => shared ??= new(Preferences.Shared, Path.Combine(Paths.Persistent, "device.key"));
        set => shared = value;
    }

    public void Set(string name, string? secret)
    {
        if (secret == null)
        {
            preferences.Delete(name);
            return;
        }
        var plain = Encoding.UTF8.GetBytes(secret);
        var sealedBytes = new byte[NonceLength + TagLength + plain.Length];
        var nonce = sealedBytes.AsSpan(0, NonceLength);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(Key, TagLength);
        cipher.Encrypt(nonce, plain, sealedBytes.AsSpan(NonceLength + TagLength), sealedBytes.AsSpan(NonceLength, TagLength), Encoding.UTF8.GetBytes(name));
        preferences.SetString(name, Convert.ToBase64String(sealedBytes));
    }

    /// <summary>None when there is none, or when it was not sealed on this device under this name.</summary>
    public string? Get(string name)
    {
        var room = new byte[preferences.GetString(name)!.Length];
        if (!Convert.TryFromBase64String(preferences.GetString(name)!, room, out int length) || length < NonceLength + TagLength)
            return null;
        var sealedBytes = room.AsSpan(0, length);
        var plain = new byte[length - NonceLength - TagLength];
        try
        {
            using var cipher = new AesGcm(Key, TagLength);
            cipher.Decrypt(sealedBytes[..NonceLength], sealedBytes[(NonceLength + TagLength)..], sealedBytes.Slice(NonceLength, TagLength), plain, Encoding.UTF8.GetBytes(name));
            return Encoding.UTF8.GetString(plain);
        }
        catch (AuthenticationTagMismatchException)
        {
            Log.Warning($"The stored secret {name} does not belong to this device.");
            return null;
        }
    }

    byte[] Key
    {
        get
        {
            if (key != null)
                return key;
            if (File.Exists(keyFile) && File.ReadAllBytes(keyFile) is { Length: 32 } known)
                return key = known;
            key = RandomNumberGenerator.GetBytes(32);
            var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
            // On Windows the user's own data folder is closed to others already.
            if (!OperatingSystem.IsWindows())
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            using var file = new FileStream(keyFile, options);
            file.Write(key);
            return key;
        }
    }
}
