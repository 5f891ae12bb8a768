/*
 * Turns a bundle's index into bytes and back. BundleWriter hands its entries to Write and puts the
 * assets' bytes behind the result. BundleFile.Open goes the other way in two steps: ReadHead tells
 * how many bytes of index to fetch, then Read checks and parses them. Nothing in the file names
 * its fields, so writing and reading must keep the same order and widths. What does not fit
 * throws, and Open turns that into a warning and no bundle.
 */
using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// The numbers are stored in files and index BundleFile's lookup tables, so they must stay as they
/// are and run on without gaps.
/// </summary>
public enum AssetKind : byte
{
    /// <summary>Bytes that only their reader understands.</summary>
    Data,
    Text,
    /// <summary>One sprite, or the sprites of a sheet in order.</summary>
    Sprite,
    Font,
    Sound,
}

/// <summary>Where bytes lie, counted from the end of the index.</summary>
readonly record struct Stretch(long Offset, int Length);

/// <summary>
/// Width and Height are known before the picture is decoded; BundleFile refuses a picture whose
/// real size differs.
/// </summary>
sealed record TextureEntry(string Name, int Width, int Height, Stretch Bytes);

/// <summary>
/// Texture is a position in the index's Textures.
/// </summary>
sealed record SpriteEntry(string Name, int Texture, SKRectI Rect, Vector2 Pivot, SpriteBorder Border, float PixelsPerUnit);

/// <summary>
/// BundleWriter gives sheets an empty stretch, and other assets an empty Sprites. Equality compares
/// that array by reference, which matters where BundleFile uses entries as keys.
/// </summary>
sealed record AssetEntry(string Name, AssetKind Kind, Stretch Bytes, SpriteEntry[] Sprites);

/// <summary>
/// A bundle file is a head (mark, length and hash of the index, length of the rest), the index, and the assets' bytes
/// one after another. Pictures are WebP, PNG or JPEG as they stand.
/// </summary>
sealed record BundleIndex(TextureEntry[] Textures, AssetEntry[] Assets)
{
    /// <summary>
    /// 4 bytes of mark, 8 of index length, 8 of hash and 8 of the rest's length.
    /// </summary>
    public const int HeadLength = 28;
    const uint Mark = 0x31444E42; // "BND1"
    const int MostEntries = 100_000;

    /// <summary>
    /// The index is built first, because the head in front of it holds its length and hash.
    /// </summary>
    public byte[] Write(long bytesAfter)
    {
        var body = new MemoryStream();
        var writer = new BinaryWriter(body);
        writer.Write(Textures.Length);
        foreach (var texture in Textures)
        {
            writer.Write(texture.Name);
            writer.Write(texture.Width);
            writer.Write(texture.Height);
            Write(writer, texture.Bytes);
        }
        writer.Write(Assets.Length);
        foreach (var asset in Assets)
        {
            writer.Write(asset.Name);
            writer.Write((byte)asset.Kind);
            Write(writer, asset.Bytes);
            writer.Write(asset.Sprites.Length);
            foreach (var sprite in asset.Sprites)
                Write(writer, sprite);
        }
        var index = body.ToArray();
        var whole = new MemoryStream(HeadLength + index.Length);
        writer = new(whole);
        writer.Write(Mark);
        // The cast makes this eight bytes wide; the readers expect the hash at 12 and the rest at
        // 20.
        writer.Write((long)index.Length);
        writer.Write(Hash(index));
        writer.Write(bytesAfter);
        writer.Write(index);
        return whole.ToArray();
    }

    /// <summary>The index's length, once the head and the file's length agree.</summary>
    public static int ReadHead(ReadOnlySpan<byte> head, long fileLength)
    {
        if (head.Length < HeadLength || BitConverter.ToUInt32(head) != Mark)
            throw new InvalidDataException("it is no bundle");
        long index = BitConverter.ToInt64(head[4..]), rest = BitConverter.ToInt64(head[20..]);
        // The sum must match exactly: an index of 200 bytes and a rest of 1000 need a file of
        // 1228.
        if (index is < 0 or > int.MaxValue || rest < 0 || HeadLength + index + rest != fileLength)
            throw new InvalidDataException("its length is wrong");
        return (int)index;
    }

    public static BundleIndex Read(ReadOnlySpan<byte> head, byte[] index)
    {
        // Checked before parsing, so that a damaged index isn't taken for counts and names.
        if (Hash(index) != BitConverter.ToUInt64(head[12..]))
            throw new InvalidDataException("its index is damaged");
        long rest = BitConverter.ToInt64(head[20..]);
        var reader = new BinaryReader(new MemoryStream(index));
        var textures = new TextureEntry[Count(reader)];
        for (int i = 0; i < textures.Length; i++)
            textures[i] = new(reader.ReadString(), reader.ReadInt32(), reader.ReadInt32(), ReadStretch(reader, rest));
        var assets = new AssetEntry[Count(reader)];
        for (int i = 0; i < assets.Length; i++)
        {
            var name = reader.ReadString();
            // An unknown kind passes here; BundleFile lists such an asset but leaves it out of its
            // lookup.
            var kind = (AssetKind)reader.ReadByte();
            var bytes = ReadStretch(reader, rest);
            var sprites = new SpriteEntry[Count(reader)];
            for (int s = 0; s < sprites.Length; s++)
                sprites[s] = ReadSprite(reader, textures.Length);
            assets[i] = new(name, kind, bytes, sprites);
        }
        return new(textures, assets);
    }

    static void Write(BinaryWriter writer, Stretch stretch)
    {
        writer.Write(stretch.Offset);
        writer.Write(stretch.Length);
    }

    static void Write(BinaryWriter writer, SpriteEntry sprite)
    {
        writer.Write(sprite.Name);
        writer.Write(sprite.Texture);
        writer.Write(sprite.Rect.Left);
        writer.Write(sprite.Rect.Top);
        // Width and height, not right and bottom, since SKRectI.Create takes them so.
        writer.Write(sprite.Rect.Width);
        writer.Write(sprite.Rect.Height);
        writer.Write(sprite.Pivot.X);
        writer.Write(sprite.Pivot.Y);
        writer.Write(sprite.Border.Left);
        writer.Write(sprite.Border.Top);
        writer.Write(sprite.Border.Right);
        writer.Write(sprite.Border.Bottom);
        writer.Write(sprite.PixelsPerUnit);
    }

    static SpriteEntry ReadSprite(BinaryReader reader, int textures)
    {
        var name = reader.ReadString();
        int texture = reader.ReadInt32();
        // Needs the textures to be read before the assets; with 3 textures, 0 to 2 pass.
        if (texture < 0 || texture >= textures)
            throw new InvalidDataException($"{name} lies on no texture");
        var rect = SKRectI.Create(reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
        Vector2 pivot = new(reader.ReadSingle(), reader.ReadSingle());
        SpriteBorder border = new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
        return new(name, texture, rect, pivot, border, reader.ReadSingle());
    }

    static Stretch ReadStretch(BinaryReader reader, long available)
    {
        Stretch stretch = new(reader.ReadInt64(), reader.ReadInt32());
        // With 1000 bytes available, offset 900 takes a length of 100 but not 101.
        if (stretch.Offset < 0 || stretch.Length < 0 || stretch.Offset + stretch.Length > available)
            throw new InvalidDataException("an asset lies outside the file");
        return stretch;
    }

    /// <summary>
    /// Bounds each list by itself before an array is allocated for it.
    /// </summary>
    static int Count(BinaryReader reader) =>
        reader.ReadInt32() is >= 0 and <= MostEntries and var count ? count : throw new InvalidDataException("its index is damaged");

    /// <summary>
    /// 64-bit FNV-1a; the product is meant to wrap around. Another hash would make existing bundles
    /// unreadable.
    /// </summary>
    static ulong Hash(ReadOnlySpan<byte> bytes)
    {
        ulong hash = 14695981039346656037;
        foreach (byte b in bytes)
            hash = (hash ^ b) * 1099511628211;
        return hash;
    }
}
