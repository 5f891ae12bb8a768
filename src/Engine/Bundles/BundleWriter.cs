using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Puts a bundle file together. Assets keep the order they were added in.</summary>
public sealed class BundleWriter
{
    readonly List<TextureEntry> textures = [];
    readonly List<AssetEntry> assets = [];
    readonly MemoryStream bytes = new();

    /// <summary>Takes an encoded picture and gives its number, for the sprites that lie on it.</summary>
    public int AddTexture(string name, int width, int height, ReadOnlySpan<byte> encoded)
    {
        textures.Add(new(name, width, height, Append(encoded)));
        return textures.Count - 1;
    }

    public void AddSprite(string name, int texture, SKRectI rect, Vector2? pivot = null, SpriteBorder border = default, float pixelsPerUnit = 100) =>
        AddSheet(name, [(name, texture, rect, pivot ?? new(.5f, .5f), border, pixelsPerUnit)]);

    public void AddSheet(string name, IEnumerable<(string Name, int Texture, SKRectI Rect, Vector2 Pivot, SpriteBorder Border, float PixelsPerUnit)> sprites) =>
        assets.Add(new(name, AssetKind.Sprite, default,
            [.. sprites.Select(s => new SpriteEntry(s.Name, s.Texture, s.Rect, s.Pivot, s.Border, s.PixelsPerUnit))]));

    public void Add(string name, AssetKind kind, ReadOnlySpan<byte> content) =>
        assets.Add(new(name, kind, Append(content), []));

    public void AddText(string name, string text) => Add(name, AssetKind.Text, System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>Writes beside the target first, so that a reader never meets half a bundle.</summary>
    public void Save(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var fresh = path + ".new";
        using (var file = File.Create(fresh))
        {
            file.Write(new BundleIndex([.. textures], [.. assets]).Write(bytes.Length));
            bytes.WriteTo(file);
        }
        Paths.MoveOver(fresh, path);
    }

    Stretch Append(ReadOnlySpan<byte> content)
    {
        Stretch stretch = new(bytes.Length, content.Length);
        bytes.Write(content);
        return stretch;
    }
}
