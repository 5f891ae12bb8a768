using System.Net;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Orvane.Engine;

namespace Orvane.Zarkona.Server;

/// <summary>Reads calls from their requests, runs their functions and sends what they answer.</summary>
sealed class FunctionCalls(Backend backend)
{
    const int LongestComplaint = 200;

    static readonly (int, string) tooMany = (StatusCodes.Status429TooManyRequests, "{}");

    public async Task Answer(HttpContext context)
    {
        using var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body);
        var (status, reply) = await Run(body.GetBuffer().AsMemory(0, (int)body.Length), context.Connection.RemoteIpAddress ?? IPAddress.None,
            $"{context.Request.Scheme}://{context.Request.Host}");
        byte[] bytes = Encoding.UTF8.GetBytes(reply);
        context.Response.StatusCode = status;
        context.Response.ContentType = "application/json; charset=UTF-8";
        context.Response.ContentLength = bytes.Length;
        await context.Response.Body.WriteAsync(bytes);
    }

    /// <summary>Every call is counted before anything is made of its keys or written to the log, also one that makes no sense.</summary>
    async Task<(int Status, string Reply)> Run(ReadOnlyMemory<byte> text, IPAddress from, string origin)
    {
        CallBody? body = null;
        try
        {
            body = CallBody.Parse(text);
            body.Origin = origin;
            var function = FunctionTable.Make(body.FunctionName, body.Action);
            if (!backend.Allowance.Take(backend.Accounts.Recognise(body.Token), from, function?.Weight ?? 1, text.Length))
                return tooMany;
            body.ReadInto(function ?? throw new CallError("UNKNOWN_FUNCTION"));
            if (backend.Settings.Mishaps is { } mishaps && await mishaps($"{body.FunctionName} {body.Action}") is { } mishap)
                throw new CallError(mishap);
            return (StatusCodes.Status200OK, await function.Answer(backend, body));
        }
        catch (CallError error)
        {
            Log.Info($"[Server] {NameOf(body)}: {error.Message}");
            return (StatusCodes.Status200OK, error.Write());
        }
        catch (JsonException error)
        {
            if (body == null && !backend.Allowance.Take(0, from, 1, text.Length))
                return tooMany;
            Log.Warning($"[Server] {NameOf(body)}: {CallBody.Tame(error.Message, LongestComplaint)}");
            return (StatusCodes.Status400BadRequest, new CallError("BAD_REQUEST").Write());
        }
        catch (Exception error)
        {
            // The client sends the call again: trouble that passes is never seen.
            Log.Error($"[Server] {NameOf(body)}: {error}");
            return (LocalServer.IsDiskFull(error) ? StatusCodes.Status507InsufficientStorage : StatusCodes.Status500InternalServerError, "{}");
        }
        finally
        {
            body?.Dispose();
        }
    }

    static string NameOf(CallBody? body) => body == null ? "" : $"{CallBody.Tame(body.FunctionName)} {CallBody.Tame(body.Action)}";
}
