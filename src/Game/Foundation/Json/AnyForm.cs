using System.Text.Json;

namespace Orvane.Util;

/// <summary>A JSON object whose shape nobody declared. Its text is its JSON, so it can be handed on and read as a record.</summary>
public sealed class JsonMap : Dictionary<string, object?>
{
    public override string ToString() => JsonUtil.Plain.Write(this);
}

/// <summary>A JSON list of whatever it held. Its text is its JSON.</summary>
public sealed class JsonList : List<object?>
{
    public override string ToString() => JsonUtil.Plain.Write(this);
}

/// <summary>
/// A value declared as any object. A type marker is believed only when it names a plain value or a struct:
/// creating one of those runs no code. Other marked objects stay maps until somebody asks for a record.
/// </summary>
sealed class AnyForm : JsonForm
{
    internal override bool IsBare => false;

    internal override object? Read(JsonElement json)
    {
        switch (json.ValueKind)
        {
            case JsonValueKind.String: return json.GetString();
            case JsonValueKind.True: return true;
            case JsonValueKind.False: return false;
            case JsonValueKind.Number: return json.TryGetInt64(out long whole) ? whole : json.TryGetUInt64(out ulong large) ? large : (object)json.GetDouble();
            case JsonValueKind.Array: return Of(typeof(JsonList)).Read(json);
        }
        string? name = json.TryGetProperty(Marker, out var marker) ? marker.ToString() : null;
        var type = name == null ? null : PlainForms.Named(name) ?? KnownTypes.Find(name, typeof(JsonForm).Assembly);
        if (type is { IsValueType: false } or { IsByRefLike: true } or { ContainsGenericParameters: true } && type != typeof(string))
            type = null;
        if (json.TryGetProperty(Content, out var content))
            return ReadAs(type ?? typeof(object), content);
        return type != null ? Of(type).Read(json) : ReadMap(json);
    }

    static JsonMap ReadMap(JsonElement json)
    {
        var map = new JsonMap();
        foreach (var member in json.EnumerateObject())
            map[member.Name] = ReadAs(typeof(object), member.Value);
        return map;
    }

    internal override void Write(Utf8JsonWriter writer, object value, JsonMapper mapper)
    {
        writer.WriteStartObject();
        writer.WriteEndObject();
    }
}
