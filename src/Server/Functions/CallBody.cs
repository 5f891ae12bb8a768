using System.Buffers;
using System.Text;
using System.Text.Json;
using Orvane.Util;

namespace Orvane.Zarkona.Server;

/// <summary>What a client sent: the keys of the function, and those that every call carries. Nothing is made of the rest until it is asked for.</summary>
sealed class CallBody
{
    const int LongestName = 64, LongestLogin = 4 << 10;

    static readonly JsonDocumentOptions strict = new() { AllowDuplicateProperties = false };

    readonly ReadOnlyMemory<byte> text;

    CallBody(ReadOnlyMemory<byte> utf8)
    {
        text = utf8;
        var reader = new Utf8JsonReader(utf8.Span);
        JsonElement login = default;
        if (!reader.Read() || reader.TokenType != JsonTokenType.StartObject)
            throw new JsonException("A call is one JSON object.");
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
            if (reader.ValueTextEquals("functionName"u8))
                FunctionName = Text(Value(ref reader));
            else if (reader.ValueTextEquals("action"u8))
                Action = Text(Value(ref reader));
            else if (reader.ValueTextEquals("requestID"u8))
                RequestId = Text(Value(ref reader)) is { Length: <= LongestName } id ? id : throw new JsonException("The request's id is too long.");
            else if (reader.ValueTextEquals("orvAuth"u8))
                login = Value(ref reader);
            else
                reader.Skip();
        (AccountId, Token) = (Text(Member(login, "accountID")), Text(Member(login, "cognitoOpenIDToken")));
    }

    public string FunctionName { get; } = "";
    public string Action { get; } = "";
    /// <summary>The same for every sending of one call.</summary>
    public string RequestId { get; } = "";
    public string AccountId { get; }
    public string Token { get; }

    /// <summary>The server's address as this client knows it, which is what links in the answer must begin with.</summary>
    public string Origin { get; set; } = "";

    /// <exception cref="JsonException">The text is no JSON object.</exception>
    public static CallBody Parse(ReadOnlyMemory<byte> utf8) => WithWholeCharacters(() => new CallBody(utf8));

    /// <summary>Something that a client wrote, fit for the log: short, and on one line.</summary>
    public static string Tame(string text, int longest = LongestName) =>
        string.Concat(text.Take(longest).Select(sign => sign is >= ' ' and <= '~' ? sign : '?'));

    /// <summary>Keys without a value count as not sent, so that functions find their own defaults in their place.</summary>
    public void ReadInto(ServerFunction function) => FullSerializerUtil.SerializerSimple.ReadInto(function, WithWholeCharacters(() =>
    {
        using var document = JsonDocument.Parse(text, strict);
        var buffer = new ArrayBufferWriter<byte>(512);
        using (var writer = new Utf8JsonWriter(buffer))
            WritePlain(writer, document.RootElement, keepsNull: false);
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }));

    static void WritePlain(Utf8JsonWriter writer, JsonElement value, bool keepsNull = true)
    {
        value = Unwrap(value);
        if (value.ValueKind == JsonValueKind.Object)
        {
            writer.WriteStartObject();
            foreach (var member in value.EnumerateObject())
                if (keepsNull || Unwrap(member.Value).ValueKind != JsonValueKind.Null)
                {
                    writer.WritePropertyName(member.Name);
                    WritePlain(writer, member.Value);
                }
            writer.WriteEndObject();
        }
        else if (value.ValueKind == JsonValueKind.Array)
        {
            writer.WriteStartArray();
            foreach (var item in value.EnumerateArray())
                WritePlain(writer, item);
            writer.WriteEndArray();
        }
        else
        {
            value.WriteTo(writer);
        }
    }

    /// <summary>Some calls name the type of every value; then the value itself stands in "$content".</summary>
    static JsonElement Unwrap(JsonElement value) =>
        value.ValueKind == JsonValueKind.Object && value.TryGetProperty("$content"u8, out var content) ? Unwrap(content) : value;

    /// <summary>Only what is short is taken apart: a stranger may have sent half a megabyte in its place.</summary>
    static JsonElement Value(ref Utf8JsonReader reader)
    {
        var start = reader;
        reader.Skip();
        if (reader.TokenType != JsonTokenType.String && reader.BytesConsumed - start.BytesConsumed > LongestLogin)
            throw new JsonException("The caller's name is too long.");
        return Unwrap(JsonElement.ParseValue(ref start));
    }

    static JsonElement Member(JsonElement map, string key) =>
        map.ValueKind == JsonValueKind.Object && map.TryGetProperty(key, out var value) ? Unwrap(value) : default;

    static string Text(JsonElement value) => value.ValueKind == JsonValueKind.String ? value.GetString()! : "";

    static T WithWholeCharacters<T>(Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception error) when (error is InvalidOperationException or ArgumentException)
        {
            throw new JsonException("A text ends in half a character.", error);
        }
    }
}
