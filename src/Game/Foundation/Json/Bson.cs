/*
 * Turns a JsonObject into bytes and back, by two mirrored sets of recursive methods. A document is
 * its size, then its elements, then a zero byte; an element is a kind byte, a zero-ended name and
 * the value. Whatever one side writes the other must read in the same order, so change both
 * together.
 */
using System.Text;
using System.Text.Json.Nodes;

namespace Orvane.Util;

/// <summary>JSON in its binary form: the kinds of values that JSON knows, each with its length or size in front.</summary>
static class Bson
{
    /// <summary>
    /// Zero is not free for a kind, because it marks the end of a document.
    /// </summary>
    const byte Double = 1, Text = 2, Document = 3, Array = 4, Bool = 8, Null = 10, Int32 = 16, Int64 = 18;

    internal static byte[] Write(JsonObject document)
    {
        var stream = new MemoryStream();
        // Disposing the writer flushes it before the bytes are taken; ToArray still works on the
        // closed stream.
        using (var writer = new BinaryWriter(stream))
            WriteDocument(writer, document);
        return stream.ToArray();
    }

    /// <exception cref="FormatException">The bytes are something else.</exception>
    internal static JsonObject Read(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        try
        {
            return ReadDocument(reader);
        }
        catch (Exception error) when (error is IOException or ArgumentException)
        {
            // Input that breaks off too early arrives here as EndOfStreamException, which is an
            // IOException.
            throw new FormatException("This is no binary JSON.", error);
        }
    }

    static void WriteDocument(BinaryWriter writer, JsonNode document)
    {
        long start = writer.BaseStream.Position;
        // Holds the place of the size, known only once the elements are written. It counts itself
        // and the closing zero, so an empty document has size 5.
        writer.Write(0);
        if (document is JsonArray list)
            for (int i = 0; i < list.Count; i++)
                WriteElement(writer, i.ToString(), list[i]);
        else
            foreach (var (name, value) in document.AsObject())
                WriteElement(writer, name, value);
        writer.Write((byte)0);
        long end = writer.BaseStream.Position;
        writer.BaseStream.Position = start;
        writer.Write((int)(end - start));
        // Back to the end, or the next element would overwrite this document.
        writer.BaseStream.Position = end;
    }

    static void WriteElement(BinaryWriter writer, string name, JsonNode? value)
    {
        void Begin(byte kind)
        {
            writer.Write(kind);
            writer.Write(Encoding.UTF8.GetBytes(name));
            writer.Write((byte)0);
        }

        switch (value)
        {
            case null:
                Begin(Null);
                break;
            case JsonValue plain when plain.TryGetValue(out string? text):
                Begin(Text);
                var bytes = Encoding.UTF8.GetBytes(text);
                writer.Write(bytes.Length + 1);
                writer.Write(bytes);
                writer.Write((byte)0);
                break;
            case JsonValue plain when plain.TryGetValue(out bool truth):
                Begin(Bool);
                writer.Write(truth);
                break;
            // The narrowest kind is tried first: parsed from text, 5 becomes Int32, 3000000000
            // Int64 and 1.5 Double.
            case JsonValue plain when plain.TryGetValue(out int small):
                Begin(Int32);
                writer.Write(small);
                break;
            case JsonValue plain when plain.TryGetValue(out long large):
                Begin(Int64);
                writer.Write(large);
                break;
            case JsonValue plain:
                Begin(Double);
                writer.Write(plain.GetValue<double>());
                break;
            default:
                Begin(value is JsonArray ? Array : Document);
                WriteDocument(writer, value);
                break;
        }
    }

    static JsonObject ReadDocument(BinaryReader reader)
    {
        // Only skipped, since the zero kind byte ends the loop. Of two elements with the same
        // name, the later one wins.
        reader.ReadInt32();
        var document = new JsonObject();
        for (byte kind = reader.ReadByte(); kind != 0; kind = reader.ReadByte())
        {
            string name = ReadName(reader);
            document[name] = kind switch
            {
                Double => reader.ReadDouble(),
                Text => ReadText(reader),
                Document => ReadDocument(reader),
                Array => new JsonArray([.. ReadDocument(reader).Select(item => item.Value?.DeepClone())]),
                Bool => reader.ReadBoolean(),
                Null => null,
                Int32 => reader.ReadInt32(),
                Int64 => reader.ReadInt64(),
                _ => throw new FormatException($"Binary JSON of a kind that we never write: {kind}"),
            };
        }
        // An array comes back through here too, as an object named "0", "1" and so on; its caller
        // keeps the order, drops the names and clones the values, as a node can have only one
        // parent.
        return document;
    }

    static string ReadText(BinaryReader reader)
    {
        // Counts UTF-8 bytes and the closing zero, so "é" has length 3; the zero is cut off after
        // reading.
        int length = reader.ReadInt32();
        if (length < 1 || length > reader.BaseStream.Length - reader.BaseStream.Position)
            throw new FormatException("A text in binary JSON is longer than the rest.");
        return Encoding.UTF8.GetString(reader.ReadBytes(length)[..^1]);
    }

    static string ReadName(BinaryReader reader)
    {
        // Gathered whole before decoding, because one character may span several bytes.
        var bytes = new List<byte>();
        for (byte next = reader.ReadByte(); next != 0; next = reader.ReadByte())
            bytes.Add(next);
        return Encoding.UTF8.GetString(bytes.ToArray());
    }
}
