using System.Text.Json;
using System.Text.Json.Nodes;
using Orvane.Util;

namespace Orvane.Zarkona.Server;

/// <summary>What a client sent: the keys of the function, and those that every call carries.</summary>
sealed class CallBody
{
    static readonly JsonDocumentOptions strict = new() { AllowDuplicateProperties = false };

    readonly JsonObject json;

    CallBody(JsonObject json) => this.json = json;

    public string FunctionName => Text(json, "functionName");
    public string Action => Text(json, "action");
    /// <summary>The same for every sending of one call.</summary>
    public string RequestId => Text(json, "requestID");
    public string AccountId => Text(json["orvAuth"], "accountID");
    public string Token => Text(json["orvAuth"], "cognitoOpenIDToken");

    /// <exception cref="JsonException">The text is no JSON object.</exception>
    public static CallBody Parse(string text)
    {
        try
        {
            return new(Unwrap(JsonNode.Parse(text, null, strict)) as JsonObject ?? throw new JsonException("A call is one JSON object."));
        }
        catch (InvalidOperationException error)
        {
            throw new JsonException("A text ends in half a character.", error);
        }
    }

    /// <summary>Keys without a value count as not sent, so that functions find their own defaults in their place.</summary>
    public void ReadInto(ServerFunction function)
    {
        foreach (var (key, value) in json.ToArray())
            if (value == null)
                json.Remove(key);
        FullSerializerUtil.SerializerSimple.ReadInto(function, json.ToJsonString());
    }

    /// <summary>Some calls name the type of every value; then the value itself stands in "$content".</summary>
    static JsonNode? Unwrap(JsonNode? node)
    {
        switch (node)
        {
            case JsonObject wrapped when wrapped.TryGetPropertyValue("$content", out var content):
                return Unwrap(content?.DeepClone());
            case JsonObject map:
                foreach (var (key, value) in map.ToArray())
                    if (Unwrap(value) is var plain && plain != value)
                        map[key] = plain;
                return map;
            case JsonArray list:
                for (int i = 0; i < list.Count; i++)
                    if (Unwrap(list[i]) is var plain && plain != list[i])
                        list[i] = plain;
                return list;
            // Made now, so that a text which is none is found before anything is done.
            case JsonValue value when value.TryGetValue(out string? text):
                return text;
            default:
                return node;
        }
    }

    static string Text(JsonNode? map, string key) =>
        (map as JsonObject)?[key] is JsonValue value && value.TryGetValue(out string? text) ? text : "";
}
