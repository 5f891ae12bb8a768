/*
 * Reads and writes dictionaries, choosing the JSON shape by the form of the key type. Keys that
 * can be names go through that form's ReadKey and WriteKey; other maps are handed on as a list of
 * KeyValuePair, which ends up in PairForm for each entry. Values go through ReadAs and
 * JsonMapper.Write in both shapes.
 */
using System.Text.Json;

namespace Orvane.Util;

/// <summary>
/// A map is an object when its keys can be member names, else a list of pairs; both are read, in the order in which they stand.
/// </summary>
sealed class MapForm<TKey, TValue>(Type made) : JsonForm where TKey : notnull
{
    /// <summary>
    /// This rules out records and plain objects only. A list as key still counts as named, and
    /// writing then fails at the first entry because its WriteKey gives null.
    /// </summary>
    readonly bool hasNames = Of(typeof(TKey)) is not (RecordForm or AnyForm);

    internal override bool IsBare => false;

    internal override object? Read(JsonElement json)
    {
        var map = (IDictionary<TKey, TValue?>)Activator.CreateInstance(made)!;
        if (json.ValueKind == JsonValueKind.Object)
        {
            var keys = Of(typeof(TKey));
            // A repeated name overwrites the earlier one: {"a":1,"a":2} leaves 2. The marker is
            // skipped before ReadKey, which could not turn it into, say, an int.
            foreach (var member in json.EnumerateObject())
                if (!member.NameEquals(Marker))
                    map[(TKey)keys.ReadKey(member.Name)] = (TValue?)ReadAs(typeof(TValue), member.Value);
        }
        else
        {
            // Only a key that can be null is caught here; a pair without a key gives 0 for an int
            // key, as Part falls back to the default.
            foreach (var pair in (List<KeyValuePair<TKey, TValue?>>)ReadAs(typeof(List<KeyValuePair<TKey, TValue?>>), json)!)
                map[pair.Key ?? throw new JsonException("A pair without a key")] = pair.Value;
        }
        return map;
    }

    internal override void Write(Utf8JsonWriter writer, object value, JsonMapper mapper)
    {
        var map = (IEnumerable<KeyValuePair<TKey, TValue>>)value;
        if (!hasNames)
        {
            mapper.Write(writer, typeof(KeyValuePair<TKey, TValue>[]), map.ToArray());
            return;
        }
        var keys = Of(typeof(TKey));
        writer.WriteStartObject();
        foreach (var (key, item) in map)
        {
            writer.WritePropertyName(keys.WriteKey(key) ?? throw new JsonException($"{typeof(TKey)} cannot be a key"));
            mapper.Write(writer, typeof(TValue), item);
        }
        writer.WriteEndObject();
    }
}

/// <summary>
/// One entry as {"Key":1,"Value":"a"}; names must match in case, and a missing part takes its
/// type's default.
/// </summary>
sealed class PairForm<TKey, TValue> : JsonForm
{
    internal override bool IsBare => false;

    internal override object? Read(JsonElement json) => json.ValueKind != JsonValueKind.Object
        ? throw new JsonException($"Expected a pair, found {json.ValueKind}")
        : new KeyValuePair<TKey?, TValue?>(Part<TKey>(json, "Key"), Part<TValue>(json, "Value"));

    static T? Part<T>(JsonElement json, string name) => json.TryGetProperty(name, out var part) ? (T?)ReadAs(typeof(T), part) : default;

    internal override void Write(Utf8JsonWriter writer, object value, JsonMapper mapper)
    {
        var pair = (KeyValuePair<TKey, TValue>)value;
        writer.WriteStartObject();
        writer.WritePropertyName("Key");
        mapper.Write(writer, typeof(TKey), pair.Key);
        writer.WritePropertyName("Value");
        mapper.Write(writer, typeof(TValue), pair.Value);
        writer.WriteEndObject();
    }
}
