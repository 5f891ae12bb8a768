using System.Buffers;
using System.Runtime.InteropServices;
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
    const string UpdatedAt = nameof(PlayerData.updatedAt);

    static readonly JsonWriterOptions options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>
    /// The text of before for a player who is as before. Otherwise the time of the last change moves on: clients look at
    /// heroes and resources anew only when it differs.
    /// </summary>
    public static string WriteIfChanged(PlayerData player, string? before, DateTimeOffset now)
    {
        var next = player.updatedAt?.AddMilliseconds(1) ?? now;
        player.updatedAt = now > next ? now : next;
        string text = Write(player);
        return before != null && AfterFirstMember(before).SequenceEqual(AfterFirstMember(text)) ? before : text;
    }

    /// <summary>The time of the last change stands first, so that the rest can be compared without it.</summary>
    static string Write(PlayerData player)
    {
        using var members = JsonDocument.Parse(FullSerializerUtil.Serialize(player));
        var buffer = new ArrayBufferWriter<byte>(8192);
        using (var writer = new Utf8JsonWriter(buffer, options))
        {
            writer.WriteStartObject();
            writer.WritePropertyName(UpdatedAt);
            members.RootElement.GetProperty(UpdatedAt).WriteTo(writer);
            foreach (var member in members.RootElement.EnumerateObject())
                if (IsPlain(member.Value) && member.Value.ValueKind != JsonValueKind.Null && !member.NameEquals(UpdatedAt))
                    member.WriteTo(writer);
            foreach (var member in members.RootElement.EnumerateObject())
                if (!IsPlain(member.Value))
                {
                    writer.WritePropertyName(member.Name);
                    writer.WriteRawValue(JsonMarshal.GetRawUtf8Value(member.Value), skipInputValidation: true);
                }
            writer.WriteEndObject();
        }
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    static ReadOnlySpan<char> AfterFirstMember(string text) => text.AsSpan(text.IndexOf(','));

    static bool IsPlain(JsonElement value) => value.ValueKind is not (JsonValueKind.Object or JsonValueKind.Array);
}
