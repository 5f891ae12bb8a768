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

    /// <summary>Ten times what most calls take.</summary>
    const int UsualLength = 16 << 10;

    static readonly (int, string) tooMany = (StatusCodes.Status429TooManyRequests, "{}");

    public async Task Answer(HttpContext context)
    {
        // No more room than is announced, and that only as it is filled: what is still being sent is counted by nobody.
        using var body = new MemoryStream((int)Math.Min(context.Request.ContentLength ?? 0, LocalServer.MaxBody));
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
            uint uid = backend.Accounts.Recognise(body.Token);
            if (!backend.Allowance.Take(uid, from, function?.Weight ?? 1, text.Length))
                return tooMany;
            if (function == null)
                throw new CallError("UNKNOWN_FUNCTION");
            if (text.Length > UsualLength && !function.TakesLongTexts)
                throw new JsonException("The text is too long for this function.");
            // A server that has just started has seen nobody's token yet.
            if (uid == 0 && body.Token != "")
                uid = await backend.WorkInTurn(call => backend.Accounts.Identify(body.AccountId, body.Token, call.Now));
            // To make something of a long text takes long, so only players may send one.
            if (uid == 0 && text.Length > UsualLength)
                throw new CallError("COGNITO_TOKEN_ERROR");
            if (backend.Settings.Mishaps is { } mishaps && await mishaps($"{body.FunctionName} {body.Action}") is { } mishap)
                throw new CallError(mishap);
            using var turn = uid == 0 ? null : await backend.Allowance.WaitForTurn(uid, function.RunsAlone);
            body.ReadInto(function);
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
    }

    static string NameOf(CallBody? body) => body == null ? "" : $"{CallBody.Tame(body.FunctionName)} {CallBody.Tame(body.Action)}";
}
