using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using Orvane.Util;

namespace Orvane.Zarkona.Server;

/// <summary>
/// A player as JSON for clients. They take it over member by member and stop at the first that they cannot read, so
/// plain values come first; a member without a value is left out.
/// </summary>
static class PlayerText
{
    static readonly JsonWriterOptions options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string Write(PlayerData player)
    {
        using var members = JsonDocument.Parse(FullSerializerUtil.Serialize(player));
        var buffer = new ArrayBufferWriter<byte>(8192);
        using (var writer = new Utf8JsonWriter(buffer, options))
        {
            writer.WriteStartObject();
            foreach (var member in members.RootElement.EnumerateObject())
                if (IsPlain(member.Value) && member.Value.ValueKind != JsonValueKind.Null)
                    member.WriteTo(writer);
            foreach (var member in members.RootElement.EnumerateObject())
                if (!IsPlain(member.Value))
                    member.WriteTo(writer);
            writer.WriteEndObject();
        }
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    static bool IsPlain(JsonElement value) => value.ValueKind is not (JsonValueKind.Object or JsonValueKind.Array);
}
