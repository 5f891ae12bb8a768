/*
 * Reads a JSON array into an array or collection of the type it was made for, and writes such a
 * value back item by item. Items pass through ReadAs and JsonMapper.Write, so nulls and nested
 * types follow the common rules.
 */
using System.Text.Json;

namespace Orvane.Util;

/// <summary>Arrays, lists and sets. A text in their place may hold the list's own JSON.</summary>
sealed class ListForm<T>(Type made) : JsonForm
{
    internal override bool IsBare => false;

    internal override object? Read(JsonElement json)
    {
        // The text "[1,2]" reads like the array [1,2]. This inner parse uses the default options,
        // so a trailing comma that JsonMapper allows outside fails here.
        if (json.ValueKind == JsonValueKind.String)
        {
            using var inner = JsonDocument.Parse(json.GetString()!);
            return Read(inner.RootElement);
        }
        if (json.ValueKind != JsonValueKind.Array)
            throw new JsonException($"Expected a list of {typeof(T).Name}, found {json.ValueKind}");
        if (made.IsArray)
        {
            var array = new T?[json.GetArrayLength()];
            int next = 0;
            foreach (var item in json.EnumerateArray())
                array[next++] = (T?)ReadAs(typeof(T), item);
            return array;
        }
        var list = (ICollection<T?>)Activator.CreateInstance(made)!;
        // Add keeps the collection's own rules: [1,1] read into a HashSet leaves one item.
        foreach (var item in json.EnumerateArray())
            list.Add((T?)ReadAs(typeof(T), item));
        return list;
    }

    internal override void Write(Utf8JsonWriter writer, object value, JsonMapper mapper)
    {
        writer.WriteStartArray();
        foreach (var item in (IEnumerable<T>)value)
            mapper.Write(writer, typeof(T), item);
        writer.WriteEndArray();
    }
}
