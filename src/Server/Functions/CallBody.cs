using System.Text.Json;
using System.Text.Json.Nodes;
using Orvane.Util;

namespace Orvane.Zarkona.Server;

/// <summary>What a client sent: the keys of the function, and those that every call carries.</summary>
sealed class CallBody
{
    readonly JsonObject json;

    CallBody(JsonObject json) => this.json = json;

    public string FunctionName => Text("functionName");
    public string Action => Text("action");
    public string RequestId => Text("requestID");

    /// <exception cref="JsonException">The text is no JSON object.</exception>
    public static CallBody Parse(string text) =>
        new(Unwrap(JsonNode.Parse(text)) as JsonObject ?? throw new JsonException("A call is one JSON object."));

    public void ReadInto(ServerFunction function) => FullSerializerUtil.SerializerSimple.ReadInto(function, json.ToJsonString());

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
            default:
                return node;
        }
    }

    string Text(string key) => json[key] is JsonValue value && value.TryGetValue(out string? text) ? text : "";
}
