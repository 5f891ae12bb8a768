/*
 * Builds a TrueType font in memory. File writes the tables, giving each character one glyph, and
 * Assemble puts them behind a directory with their offsets; Make loads the result. Bytes collects
 * the numbers, and its U methods return the same object so that calls can be chained.
 */
using System.Buffers.Binary;
using System.Text;
using Orvane.Engine.Text;

namespace Orvane.Engine.Tests.Text;

/// <summary>
/// Makes small font files whose letters are solid boxes of known width, so that tests can count on every measure:
/// a box is 0.7 of the font size high, a line is exactly the font size, and the base line lies 0.2 above its bottom.
/// </summary>
static class TestFont
{
    const int Em = 1000;

    /// <summary>Half as wide as high: letters, digits and common signs.</summary>
    public static readonly FontAsset Latin = Make(" abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789.,:;!?-+%/()<>=\"#…");

    public static FontAsset Make(string characters, int width = 500) => FontAsset.FromBytes(File(characters, width))!;

    public static byte[] File(string characters, int width)
    {
        // The groups of the cmap table must rise by code point, hence the sorting. Glyph 0 stands
        // for missing characters, so runes[i] becomes glyph i + 1.
        var runes = characters.EnumerateRunes().Select(r => r.Value).Distinct().Order().ToArray();
        int glyphs = runes.Length + 1;
        // One contour of four points, given as steps: (0, 0), (width, 0), (width, 700), (0, 700).
        // Its 34 bytes are padded to 36.
        var outline = new Bytes().U16(1, 0, 0, width, 700, 3, 0).U8(1, 1, 1, 1).U16(0, width, 0, -width, 0, 0, 700, 0);
        while (outline.Length % 4 != 0)
            outline.U8(0);

        var shapes = new Bytes();
        var places = new Bytes();
        var widths = new Bytes();
        // Runs once past the last glyph, because loca needs an end for it. Glyph 0 and the space
        // add no outline, so their start equals the next start, which marks them as empty.
        for (int glyph = 0; glyph <= glyphs; glyph++)
        {
            places.U32(shapes.Length);
            if (glyph == glyphs)
                break;
            widths.U16(width, 0);
            if (glyph > 0 && runes[glyph - 1] != ' ')
                shapes.Add(outline);
        }
        var map = new Bytes().U16(0, 1, 3, 10).U32(12).U16(12, 0).U32(16 + 12 * runes.Length, 0, runes.Length);
        for (int i = 0; i < runes.Length; i++)
            map.U32(runes[i], runes[i], i + 1);

        return Assemble(
            ("cmap", map),
            ("glyf", shapes),
            ("head", new Bytes().U32(0x10000, 0x10000, 0, 0x5F0F3CF5).U16(0, Em).U32(0, 0, 0, 0).U16(0, 0, width, 700, 0, 8, 2, 1, 0)),
            ("hhea", new Bytes().U32(0x10000).U16(800, -200, 0, width, 0, 0, width, 1, 0, 0, 0, 0, 0, 0, 0, glyphs)),
            ("hmtx", widths),
            ("loca", places),
            ("maxp", new Bytes().U32(0x10000).U16(glyphs, 4, 1, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0)));
    }

    static byte[] Assemble(params (string Name, Bytes Content)[] tables)
    {
        var file = new Bytes().U32(0x10000).U16(tables.Length, 0, 0, 0);
        int offset = 12 + tables.Length * 16;
        foreach (var (name, content) in tables)
        {
            file.U8(Encoding.ASCII.GetBytes(name).Select(b => (int)b).ToArray()).U32(0, offset, content.Length);
            // Rounds up to a multiple of four just as the padding below does, and the two must
            // agree or later tables would be looked for in the wrong place. The head table has 54
            // bytes and takes 56.
            offset += (content.Length + 3) / 4 * 4;
        }
        foreach (var (_, content) in tables)
        {
            file.Add(content);
            while (file.Length % 4 != 0)
                file.U8(0);
        }
        return file.ToArray();
    }

    /// <summary>Big-endian numbers in a row.</summary>
    sealed class Bytes
    {
        readonly List<byte> bytes = [];

        public int Length => bytes.Count;

        public byte[] ToArray() => [.. bytes];

        public void Add(Bytes other) => bytes.AddRange(other.bytes);

        public Bytes U8(params int[] values)
        {
            foreach (int value in values)
                bytes.Add((byte)value);
            return this;
        }

        public Bytes U16(params int[] values)
        {
            // The shift keeps the sign, so -200 becomes the bytes FF 38.
            foreach (int value in values)
                U8(value >> 8, value);
            return this;
        }

        public Bytes U32(params int[] values)
        {
            Span<byte> room = stackalloc byte[4];
            foreach (int value in values)
            {
                BinaryPrimitives.WriteInt32BigEndian(room, value);
                bytes.AddRange(room);
            }
            return this;
        }
    }
}
