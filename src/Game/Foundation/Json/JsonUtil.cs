using System.Globalization;
using System.Text.Json.Nodes;
using Orvane.Util;

/// <summary>The game's plain JSON, for peers that know the shape of what they get.</summary>
public static class JsonUtil
{
    /// <summary>No type markers at all.</summary>
    public static JsonMapper Plain { get; } = new(TypeMarks.None);

    const string BsonRoot = "value";

    static readonly JsonMapper typed = new(TypeMarks.Always);

    public static JsonMapper GetTypeAllSerializer() => typed;

    public static JsonMapper GetSettingsTypeAll() => typed;

    public static JsonMapper GetSettingsGeneric() => Plain;

    public static JsonMapper GetSettingsTypeNone() => Plain;

    /// <summary>The text of a value read from JSON: a text as it is, numbers in plain digits, anything else as its JSON.</summary>
    public static string ToText(object? value) => value switch
    {
        null => "",
        IFormattable number => number.ToString(null, CultureInfo.InvariantCulture),
        _ => value.ToString() ?? "",
    };

    /// <summary>Reads a member as a record; <paramref name="name2"/> is where older peers put it.</summary>
    /// <exception cref="KeyNotFoundException">Neither member is there though two were named.</exception>
    public static T? Deserialize<T>(IDictionary<string, object?> jsonParams, string name1, string? name2 = null)
    {
        if (!jsonParams.TryGetValue(name1, out var value))
        {
            if (name2 == null)
                return default;
            value = jsonParams[name2];
        }
        return value == null ? default : Plain.Read<T>(value is string text ? text : Plain.Write(value));
    }

    /// <summary>An object as binary JSON in Base64, with the names of its classes.</summary>
    public static string ToBsonString(object o) =>
        Convert.ToBase64String(Bson.Write(new JsonObject { [BsonRoot] = JsonNode.Parse(typed.Write(o.GetType(), o)) }));

    /// <exception cref="FormatException">The text is no Base64 or no binary JSON.</exception>
    public static T? FromBsonString<T>(string s) =>
        Bson.Read(Convert.FromBase64String(s))[BsonRoot] is { } root ? typed.Read<T>(root.ToJsonString()) : default;
}
