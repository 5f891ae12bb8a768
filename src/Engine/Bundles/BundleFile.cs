using System.Text;
using Microsoft.Win32.SafeHandles;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// A bundle opened for reading. Only its index is in memory at first; pictures and other assets are read when they are
/// asked for and live until the bundle is disposed. Asset names are matched without regard to case.
/// </summary>
[Shared]
public sealed class BundleFile : IDisposable
{
    readonly SafeFileHandle file;
    readonly long bytesStart;
    readonly DateTime written;
    readonly Texture[] textures;
    readonly Dictionary<string, AssetEntry>[] byKind;
    readonly Dictionary<AssetEntry, Sprite[]> sprites = [];
    readonly Dictionary<AssetEntry, SKTypeface?> fonts = [];
    readonly Lock gate = new();

    BundleFile(string path, SafeFileHandle file, long bytesStart, BundleIndex index)
    {
        FilePath = path;
        this.file = file;
        this.bytesStart = bytesStart;
        written = File.GetLastWriteTimeUtc(file);
        var large = index.Assets.SelectMany(a => a.Sprites).Where(s => SpriteCover.IsWorthIt(s.Rect) && s.Border.IsNone).ToLookup(s => s.Texture, s => s.Rect);
        textures = [.. index.Textures.Select((t, i) => new Texture(t.Name, t.Width, t.Height, () => ReadImage(t)) { LargeSprites = [.. large[i]] })];
        byKind = [.. Enum.GetValues<AssetKind>().Select(_ => new Dictionary<string, AssetEntry>(StringComparer.OrdinalIgnoreCase))];
        foreach (var asset in index.Assets)
            if ((int)asset.Kind < byKind.Length)
                byKind[(int)asset.Kind].TryAdd(asset.Name, asset);
        Assets = [.. index.Assets.Select(a => (a.Name, a.Kind))];
    }

    /// <summary>Whether pictures are decoded as soon as somebody asks for a sprite of theirs: on with a window, where they will soon be seen.</summary>
    public static bool DecodesAhead { get; set; }

    public string FilePath { get; }
    public bool IsDisposed { get; private set; }

    /// <summary>Everything in the bundle, in the order it was written.</summary>
    public IReadOnlyList<(string Name, AssetKind Kind)> Assets { get; }

    public IReadOnlyList<Texture> Textures => textures;

    /// <summary>Called, on the reading thread, for each asset that turns out to be unreadable.</summary>
    internal Action? Damaged { get; set; }

    /// <summary>Whether it was opened from this path, and no other file has been put there since.</summary>
    internal bool IsReadFrom(string path) => Path.GetFullPath(path) == Path.GetFullPath(FilePath) && File.GetLastWriteTimeUtc(path) == written;

    /// <summary>None when the file is missing or damaged; the log says why.</summary>
    public static BundleFile? Open(string path)
    {
        SafeFileHandle? file = null;
        try
        {
            file = File.OpenHandle(path, share: FileShare.Read | FileShare.Delete);
            long length = RandomAccess.GetLength(file);
            var head = new byte[BundleIndex.HeadLength];
            Fill(file, head, 0);
            var index = new byte[BundleIndex.ReadHead(head, length)];
            Fill(file, index, head.Length);
            return new(path, file, head.Length + index.Length, BundleIndex.Read(head, index));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException or FormatException)
        {
            file?.Dispose();
            Log.Warning($"Bundle {path} cannot be used: {error.Message}");
            return null;
        }
    }

    public bool Contains(string name) => byKind.Any(kind => kind.ContainsKey(name));

    /// <summary>The sprite of this name, or the first one of a sheet of this name.</summary>
    public Sprite? GetSprite(string name) => GetSprites(name) is [var first, ..] ? first : null;

    /// <summary>All sprites of a sheet in their order; empty when there is none of this name.</summary>
    public IReadOnlyList<Sprite> GetSprites(string name)
    {
        if (Find(name, AssetKind.Sprite) is not { } asset)
            return [];
        lock (gate)
        {
            if (sprites.TryGetValue(asset, out var made))
                return made;
            if (DecodesAhead)
                foreach (var sprite in asset.Sprites)
                    if (!textures[sprite.Texture].IsReady)
                        textures[sprite.Texture].DecodeAhead();
            return sprites[asset] = [.. asset.Sprites.Select(s => new Sprite(textures[s.Texture], s.Name, s.Rect, s.Pivot, s.Border, s.PixelsPerUnit))];
        }
    }

    /// <summary>The same with their pictures decoded on another thread, so that no frame has to wait.</summary>
    public Task<IReadOnlyList<Sprite>> GetSpritesAsync(string name) => Task.Run(() =>
    {
        var found = GetSprites(name);
        foreach (var sprite in found)
            sprite.Texture.Decode();
        return found;
    });

    public SKTypeface? GetFont(string name)
    {
        if (Find(name, AssetKind.Font) is not { } asset)
            return null;
        lock (gate)
        {
            if (fonts.TryGetValue(asset, out var known))
                return known;
            using var data = Read(asset.Name, asset.Bytes) is { } bytes ? SKData.CreateCopy(bytes) : null;
            var font = data == null ? null : SKTypeface.FromData(data);
            if (data != null && font == null)
                Complain($"Font {name} in bundle {FilePath} is damaged.");
            return fonts[asset] = font;
        }
    }

    public string? GetText(string name) => GetBytes(name, AssetKind.Text) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    public byte[]? GetBytes(string name, AssetKind kind = AssetKind.Data) =>
        Find(name, kind) is { } asset ? Read(asset.Name, asset.Bytes) : null;

    /// <summary>Reads a part of an asset's bytes, for what is too long to be kept whole; false when it does not reach that far.</summary>
    public bool ReadInto(string name, AssetKind kind, long from, Span<byte> target)
    {
        if (Find(name, kind) is not { } asset || from < 0 || from + target.Length > asset.Bytes.Length)
            return false;
        try
        {
            Fill(file, target, bytesStart + asset.Bytes.Offset + from);
            return true;
        }
        catch (Exception error) when (error is IOException or ObjectDisposedException)
        {
            Log.Warning($"{name} in bundle {FilePath} cannot be read: {error.Message}");
            return false;
        }
    }

    /// <summary>Gives the memory of decoded pictures back; those still to be seen are read again.</summary>
    public void ForgetPixels()
    {
        foreach (var texture in textures)
            texture.ForgetPixels();
    }

    /// <summary>Ends the bundle and everything that was taken from it: sprites and textures count as destroyed.</summary>
    public void Dispose()
    {
        lock (gate)
        {
            if (IsDisposed)
                return;
            IsDisposed = true;
            foreach (var made in sprites.Values)
                foreach (var sprite in made)
                    sprite.Destroy();
            foreach (var texture in textures)
                texture.Dispose();
            foreach (var font in fonts.Values)
                font?.Dispose();
            file.Dispose();
        }
    }

    AssetEntry? Find(string name, AssetKind kind) => IsDisposed ? null : byKind[(int)kind].GetValueOrDefault(name);

    SKImage? ReadImage(TextureEntry entry)
    {
        if (Read(entry.Name, entry.Bytes) is not { } bytes)
            return null;
        var image = Texture.Read(bytes);
        if (image == null || image.Width != entry.Width || image.Height != entry.Height)
        {
            Complain($"Picture {entry.Name} in bundle {FilePath} is damaged.");
            return null;
        }
        return image;
    }

    byte[]? Read(string name, Stretch stretch)
    {
        try
        {
            var bytes = new byte[stretch.Length];
            Fill(file, bytes, bytesStart + stretch.Offset);
            return bytes;
        }
        catch (Exception error) when (error is IOException or ObjectDisposedException)
        {
            Complain($"{name} in bundle {FilePath} cannot be read: {error.Message}");
            return null;
        }
    }

    internal void Complain(string message)
    {
        Log.Warning(message);
        if (!IsDisposed)
            Damaged?.Invoke();
    }

    static void Fill(SafeFileHandle file, Span<byte> target, long from)
    {
        while (target.Length > 0)
        {
            int read = RandomAccess.Read(file, target, from);
            if (read == 0)
                throw new EndOfStreamException("it ends too early");
            target = target[read..];
            from += read;
        }
    }
}
