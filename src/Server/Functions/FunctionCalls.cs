using System.Net;
using System.Text;
using System.Text.Json;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Http;
using Orvane.Engine;

namespace Orvane.Zarkona.Server;

/// <summary>Reads calls from their requests, runs their functions and sends what they answer.</summary>
sealed class FunctionCalls(Backend backend) : IDisposable
{
    readonly PartitionedRateLimiter<IPAddress> limiter = PartitionedRateLimiter.Create<IPAddress, IPAddress>(from =>
        RateLimitPartition.GetTokenBucketLimiter(from, _ => new()
        {
            TokenLimit = backend.Settings.CallsPerSecond * 10,
            TokensPerPeriod = backend.Settings.CallsPerSecond,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        }));

    public async Task Answer(HttpContext context)
    {
        using var reader = new StreamReader(context.Request.Body, Encoding.UTF8);
        string body = await reader.ReadToEndAsync();
        var (status, reply) = Run(body, context.Connection.RemoteIpAddress ?? IPAddress.None);
        byte[] bytes = Encoding.UTF8.GetBytes(reply);
        context.Response.StatusCode = status;
        context.Response.ContentType = "application/json; charset=UTF-8";
        context.Response.ContentLength = bytes.Length;
        await context.Response.Body.WriteAsync(bytes);
    }

    public void Dispose() => limiter.Dispose();

    (int Status, string Reply) Run(string text, IPAddress from)
    {
        string name = "";
        try
        {
            var body = CallBody.Parse(text);
            name = $"{body.FunctionName} {body.Action}";
            var function = FunctionTable.Make(body.FunctionName, body.Action) ?? throw new CallError("UNKNOWN_FUNCTION");
            if (!limiter.AttemptAcquire(from, function.Weight).IsAcquired)
                return (StatusCodes.Status429TooManyRequests, "{}");
            body.ReadInto(function);
            return (StatusCodes.Status200OK, function.Answer(new(backend, body)));
        }
        catch (CallError error)
        {
            Log.Info($"[Server] {name}: {error.Message}");
            return (StatusCodes.Status200OK, Error(error.Message));
        }
        catch (JsonException error)
        {
            Log.Warning($"[Server] {name}: {error.Message}");
            return (StatusCodes.Status400BadRequest, Error("BAD_REQUEST"));
        }
        catch (Exception error)
        {
            // The client sends the call again: trouble that passes is never seen.
            Log.Error($"[Server] {name}: {error}");
            return (StatusCodes.Status500InternalServerError, "{}");
        }
    }

    static string Error(string code) => new Reply { ["errorMessage"] = code }.Write();
}
