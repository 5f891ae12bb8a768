using System.Security.Cryptography;
using System.Text;

namespace Orvane.Engine;

/// <summary>
/// Keeps tokens and the like encrypted among the preferences. The key lies in a file of its own that only this user can read,
/// so a copied preferences file gives nothing away. Nobody can give a lost secret back, so key and secrets are both kept twice.
/// </summary>
public sealed class SecretStore(Preferences preferences, string keyFile)
{
    const int KeyLength = 32, NonceLength = 12, TagLength = 16;
    static SecretStore? shared;

    readonly string[] keyFiles = [keyFile, keyFile + ".spare"];
    readonly Preferences spares = new(keyFile + ".sealed", isSpare: true);
    byte[]? key;

    public static SecretStore Shared
    {
        get => shared ??= new(Preferences.Shared, Path.Combine(Paths.Persistent, "device.key"));
        set => shared = value;
    }

    public void Set(string name, string? secret)
    {
        if (secret != null && key == null)
            Adopt(StoredKeys().FirstOrDefault() ?? RandomNumberGenerator.GetBytes(KeyLength));
        Keep(name, secret == null ? null : Seal(name, secret, key!));
    }

    /// <summary>None when there is none, or when it was not sealed on this device under this name. Mends a damaged copy from the sound one.</summary>
    public string? Get(string name)
    {
        string[] copies = [.. new[] { preferences.GetString(name)!, spares.GetString(name)! }.Where(copy => copy.Length > 0).Distinct()];
        foreach (var candidate in key == null ? StoredKeys() : [key])
            foreach (string copy in copies)
                if (Open(name, copy, candidate) is { } secret)
                {
                    Adopt(candidate);
                    Keep(name, copy);
                    return secret;
                }
        if (copies.Length > 0)
            GiveUp(name, copies);
        return null;
    }

    void Keep(string name, string? sealedText)
    {
        foreach (var place in (Preferences[])[preferences, spares])
            if (sealedText == null)
                place.Delete(name);
            else
                place.SetString(name, sealedText);
        spares.Save();
    }

    /// <summary>The right key may turn up again, in a backup of the folder.</summary>
    void GiveUp(string name, string[] copies)
    {
        Log.Warning($"The stored secret {name} is damaged, or does not belong to this device.");
        string place = DamagedFiles.PlaceFor(keyFile + ".sealed");
        File.WriteAllLines(place, [name, .. copies]);
        DamagedFiles.Report(DamagedFiles.Loss.Secret, place);
        Keep(name, null);
    }

    IEnumerable<byte[]> StoredKeys() => keyFiles.Where(File.Exists).Select(File.ReadAllBytes).Where(stored => stored.Length == KeyLength);

    /// <summary>Sees to it that both files hold this key, on the disk and not only in its cache.</summary>
    void Adopt(byte[] sound)
    {
        if (key != null)
            return;
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        // On Windows the user's own data folder is closed to others already.
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        foreach (string path in keyFiles)
        {
            if (File.Exists(path) && (File.ReadAllBytes(path).SequenceEqual(sound) || DamagedFiles.SetAside(path) == null))
                continue;
            using var file = new FileStream(path, options);
            file.Write(sound);
            file.Flush(flushToDisk: true);
        }
        key = sound;
    }

    static string Seal(string name, string secret, byte[] key)
    {
        var plain = Encoding.UTF8.GetBytes(secret);
        var bytes = new byte[NonceLength + TagLength + plain.Length];
        var nonce = bytes.AsSpan(0, NonceLength);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(key, TagLength);
        cipher.Encrypt(nonce, plain, bytes.AsSpan(NonceLength + TagLength), bytes.AsSpan(NonceLength, TagLength), Encoding.UTF8.GetBytes(name));
        return Convert.ToBase64String(bytes);
    }

    static string? Open(string name, string sealedText, byte[] key)
    {
        var room = new byte[sealedText.Length];
        if (!Convert.TryFromBase64String(sealedText, room, out int length) || length < NonceLength + TagLength)
            return null;
        var bytes = room.AsSpan(0, length);
        var plain = new byte[length - NonceLength - TagLength];
        try
        {
            using var cipher = new AesGcm(key, TagLength);
            cipher.Decrypt(bytes[..NonceLength], bytes[(NonceLength + TagLength)..], bytes.Slice(NonceLength, TagLength), plain, Encoding.UTF8.GetBytes(name));
            return Encoding.UTF8.GetString(plain);
        }
        catch (AuthenticationTagMismatchException)
        {
            return null;
        }
    }
}
