/*
 * Rebuilds a plain font from a WOFF file in memory. Unwrap writes the font's header, then goes
 * through the table directory once, filling in a record and the table's data for each entry, with
 * Inflate for the compressed ones.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Orvane.Content.Art;

/// <summary>Web fonts are plain fonts with each table compressed. Not every system reads them, so they are unwrapped here.</summary>
static class Woff
{
    const int Head = 44, Entry = 20;

    public static byte[] Unwrap(ReadOnlySpan<byte> woff)
    {
        if (!woff.StartsWith("wOFF"u8))
            throw new ContentException("A font file is not in the form it should be.");
        int tables = BinaryPrimitives.ReadUInt16BigEndian(woff[12..]);
        // The file states the size of the unpacked font, so the buffer is made once.
        var font = new byte[BinaryPrimitives.ReadInt32BigEndian(woff[16..])];
        woff.Slice(4, 4).CopyTo(font);
        int power = 1 << (int)Math.Log2(tables);
        // The header's search fields, from the largest power of two within the table count. Ten
        // tables give 10, 128, 3 and 32.
        short[] numbers = [(short)tables, (short)(power * 16), (short)Math.Log2(power), (short)((tables - power) * 16)];
        for (int i = 0; i < numbers.Length; i++)
            BinaryPrimitives.WriteInt16BigEndian(font.AsSpan(4 + i * 2), numbers[i]);
        // The data begins after the 12 bytes of header and 16 for each record.
        int at = 12 + 16 * tables;
        for (int i = 0; i < tables; i++)
        {
            var entry = woff.Slice(Head + Entry * i, Entry);
            int offset = BinaryPrimitives.ReadInt32BigEndian(entry[4..]);
            int packed = BinaryPrimitives.ReadInt32BigEndian(entry[8..]);
            int length = BinaryPrimitives.ReadInt32BigEndian(entry[12..]);
            var record = font.AsSpan(12 + 16 * i, 16);
            entry[..4].CopyTo(record);
            entry.Slice(16, 4).CopyTo(record[4..]);
            BinaryPrimitives.WriteInt32BigEndian(record[8..], at);
            BinaryPrimitives.WriteInt32BigEndian(record[12..], length);
            var target = font.AsSpan(at, length);
            // Equal lengths mean that the table was stored uncompressed.
            if (packed == length)
                woff.Slice(offset, length).CopyTo(target);
            else
                Inflate(woff.Slice(offset, packed), target);
            // Tables start at multiples of four: a length of 5 moves on by 8, and the bytes
            // between stay zero.
            at += length + 3 & ~3;
        }
        return font;
    }

    static void Inflate(ReadOnlySpan<byte> packed, Span<byte> target)
    {
        using var stream = new ZLibStream(new MemoryStream(packed.ToArray()), CompressionMode.Decompress);
        // Throws if the data ends before the table is full.
        stream.ReadExactly(target);
    }
}
