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
    readonly HashSet<string> lost = [];
    byte[]? key;

    public static SecretStore Shared
    {
        get => shared ??= new(Preferences.Shared, Path.Combine(Paths.Persistent, "device.key"));
        set => shared = value;
    }

    public void Set(string name, string? secret)
    {
        if (secret != null)
            Adopt(key ?? StoredKeys().FirstOrDefault() ?? RandomNumberGenerator.GetBytes(KeyLength));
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
        else if (RemainsOfAll is { } place)
            ReportLoss(name, place);
        return null;
    }

    /// <summary>Where a damaged file lies, when secrets were kept on this device and neither place has them any more.</summary>
    string? RemainsOfAll => key != null || !keyFiles.Any(File.Exists) ? null : preferences.DamagedAt ?? spares.DamagedAt;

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
        string place = DamagedFiles.PlaceFor(keyFile + ".sealed");
        bool isSetAside = TryFile(place, () => File.WriteAllLines(place, [name, .. copies]));
        ReportLoss(name, isSetAside ? place : keyFile + ".sealed");
        if (isSetAside)
            Keep(name, null);
    }

    void ReportLoss(string name, string keptAt)
    {
        if (!lost.Add(name))
            return;
        Log.Warning($"The stored secret {name} is damaged, or does not belong to this device.");
        DamagedFiles.Report(DamagedFiles.Loss.Secret, keptAt);
    }

    IEnumerable<byte[]> StoredKeys() => keyFiles.Select(ReadKey).OfType<byte[]>().Where(stored => stored.Length == KeyLength);

    /// <summary>None when the file is not there or cannot be read just now.</summary>
    static byte[]? ReadKey(string path)
    {
        byte[]? stored = null;
        if (File.Exists(path))
            TryFile(path, () => stored = File.ReadAllBytes(path));
        return stored;
    }

    /// <summary>Sees to it that both files hold this key. One that cannot be written keeps nobody out: it is tried again the next time.</summary>
    void Adopt(byte[] sound)
    {
        key = sound;
        foreach (string path in keyFiles)
            if (!File.Exists(path) || !sound.AsSpan().SequenceEqual(ReadKey(path)) && DamagedFiles.SetAside(path) != null)
                TryFile(path, () => Paths.Replace(path, sound, isSecret: true));
    }

    static bool TryFile(string path, Action use)
    {
        try
        {
            use();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} cannot be used: {error.Message}");
            return false;
        }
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
