using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona.Server;

/// <summary>Reads calls from their requests, runs their functions and writes what they answer.</summary>
sealed class FunctionCalls(ServerSettings settings, FileLists files, Func<string> address)
{
    public async Task Answer(HttpContext context)
    {
        var (status, reply) = Run(await ReadBody(context.Request));
        context.Response.StatusCode = status;
        context.Response.ContentType = "application/json; charset=UTF-8";
        byte[] bytes = Encoding.UTF8.GetBytes(reply);
        context.Response.ContentLength = bytes.Length;
        await context.Response.Body.WriteAsync(bytes);
    }

    (int Status, string Reply) Run(string body)
    {
        string name = "";
        try
        {
            var request = CallBody.Parse(body);
            name = request.FunctionName;
            var function = FunctionTable.Make(request.FunctionName, request.Action) ?? throw new CallError("UNKNOWN_FUNCTION");
            request.ReadInto(function);
            var call = new Call(settings, files, address());
            function.Run(call);
            return (200, Write(call.Reply));
        }
        catch (CallError error)
        {
            return (200, Write(new() { ["errorMessage"] = error.Message }));
        }
        catch (JsonException error)
        {
            Log.Warning($"[Server] {name}: {error.Message}");
            return (400, Write(new() { ["errorMessage"] = "BAD_REQUEST" }));
        }
        catch (Exception error)
        {
            // The client sends the call again: trouble that passes is never seen.
            Log.Error($"[Server] {name}: {error}");
            return (500, "{}");
        }
    }

    static async Task<string> ReadBody(HttpRequest request)
    {
        using var reader = new StreamReader(request.Body, Encoding.UTF8);
        return await reader.ReadToEndAsync();
    }

    static string Write(Dictionary<string, object?> reply)
    {
        var json = new JsonObject();
        foreach (var (key, value) in reply)
            if (value != null)
                json[key] = value as JsonNode ?? JsonNode.Parse(FullSerializerUtil.Serialize(value.GetType(), value));
        return json.ToJsonString();
    }
}
