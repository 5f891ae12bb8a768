/*
 * Carries a Fix64 through JSON by its raw integer, so what Write puts out Read takes back bit for
 * bit.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvane.Util;

/// <summary>Data files keep a fixed-point number as {"rawValue": raw}, so that no bit is lost on the way.</summary>
public sealed class Fix64JsonConverter : JsonConverter<Fix64>
{
    public override Fix64 Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        if (reader.TokenType != JsonTokenType.StartObject)
            throw new JsonException("Expected an object with the key rawValue");
        // Stays 0 when the key is absent, so {} is accepted; of a repeated key the last one
        // counts.
        long raw = 0;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            // Compared before the next Read, which moves the reader from the name to its value.
            bool isRaw = reader.ValueTextEquals("rawValue"u8);
            reader.Read();
            if (isRaw)
                raw = reader.GetInt64();
            else
                reader.Skip();
        }
        return Fix64.FromRaw(raw);
    }

    public override void Write(Utf8JsonWriter writer, Fix64 value, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        writer.WriteNumber("rawValue"u8, value.RawValue);
        writer.WriteEndObject();
    }
}
