using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using Orvane.Util;

namespace Orvane.Zarkona.Server;

/// <summary>
/// The keys of an answer; their values are plain, or records that the client knows. To clients a missing key and one
/// without a value are different things, so only what is set is told.
/// </summary>
sealed class ReplyKeys : Dictionary<string, object?>
{
    static readonly JsonWriterOptions options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public string Write()
    {
        var buffer = new ArrayBufferWriter<byte>(1024);
        using (var writer = new Utf8JsonWriter(buffer, options))
        {
            writer.WriteStartObject();
            foreach (var (key, value) in this)
            {
                writer.WritePropertyName(key);
                writer.WriteRawValue(
                    value is JsonText text ? text.Json : FullSerializerUtil.Serialize(value?.GetType() ?? typeof(object), value),
                    skipInputValidation: true);
            }
            writer.WriteEndObject();
        }
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }
}
