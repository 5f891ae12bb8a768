using System.Text.Json;

namespace Orvane.Util;

/// <summary>A type that brings its own converter along.</summary>
sealed class OwnForm(Type type) : JsonForm
{
    internal override object? Read(JsonElement json) => json.Deserialize(type);

    internal override void Write(Utf8JsonWriter writer, object value, JsonMapper mapper) => JsonSerializer.Serialize(writer, value, type);
}
