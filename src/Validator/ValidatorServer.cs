/*
 * Serves three paths over HTTP: one validates a battle, one simulates it, and one only answers
 * that the server is alive. Start takes a place, waits for a request and hands both to Serve,
 * which runs on its own and gives the place back when it is done. Answer reads the body, waits for
 * a free core, lets the inherited BattleValidator methods judge, and writes the result. Whatever
 * fails on the way ends in Refuse with an error status, so one bad request does not stop the loop.
 */
using System.Net;
using System.Text;
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.Validator;

/// <summary>
/// Judges battles over HTTP. Requests come from anywhere, so each may take only so much memory and time,
/// and slow or broken ones keep nobody waiting until they have taken all the places.
/// </summary>
public sealed class ValidatorServer : BattleValidator
{
    /// <summary>The longest battles take a twentieth.</summary>
    public const int LongestBody = 1 << 20;

    const int MostRequestsAtOnce = 128;

    /// <summary>For a whole request to arrive, and for its answer to leave.</summary>
    public TimeSpan Patience { get; init; } = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Counts requests from before they are accepted until they are answered. Each place taken in
    /// Start must be released exactly once: in its catch when no request came, otherwise in Serve.
    /// </summary>
    readonly SemaphoreSlim places = new(MostRequestsAtOnce);
    /// <summary>
    /// Held only while a battle is computed, so senders who are slow to deliver or to read occupy a
    /// place but no core.
    /// </summary>
    readonly SemaphoreSlim cores = new(Environment.ProcessorCount);

    /// <summary>Never ends by itself.</summary>
    /// <exception cref="HttpListenerException">The port is taken.</exception>
    public async Task Start(int port, CancellationToken stop = default)
    {
        Log.Info($"Starting server... on port {port}");
        using var listener = Listen(port);
        // Stopping the listener makes the pending GetContextAsync fail, which is how the loop
        // wakes up; the catch below then logs nothing.
        using var stopping = stop.Register(listener.Stop);
        Log.Info("Listening...");
        while (!stop.IsCancellationRequested)
        {
            await places.WaitAsync();
            try
            {
                // Not awaited, so that the next request can be accepted meanwhile. Serve catches
                // its own errors, as nobody looks at its task.
                _ = Serve(await listener.GetContextAsync());
            }
            catch (Exception error)
            {
                places.Release();
                if (!stop.IsCancellationRequested)
                    Log.Exception(error);
            }
        }
    }

    /// <summary>Some systems keep listening to the outside for privileged users.</summary>
    static HttpListener Listen(int port)
    {
        // When listening on all host names is refused, only this machine is served. If that fails
        // too, the exception leaves Start, and ValidatorComponent.Run returns 1.
        try
        {
            return Listen("*", port);
        }
        catch (HttpListenerException)
        {
            return Listen("localhost", port);
        }
    }

    static HttpListener Listen(string host, int port)
    {
        var listener = new HttpListener();
        foreach (string name in new[] { "validate", "checkValidator", "simulate" })
            listener.Prefixes.Add($"http://{host}:{port}/{name}/");
        listener.Start();
        return listener;
    }

    async Task Serve(HttpListenerContext context)
    {
        try
        {
            // The prefixes also let longer paths through, such as /validate/x; these match no
            // branch and get NotFound.
            string path = context.Request.Url?.LocalPath ?? "";
            Log.Info(path);
            if (path.EndsWith("validate/"))
                await Answer(context, "Request received:\n", req => Validate(req));
            else if (path.EndsWith("simulate/"))
                await Answer(context, "Simulate Request received:\n", SimulateGame);
            else if (path.EndsWith("checkValidator/"))
                await Answer(context.Response, new ValidatorResponse { success = true });
            else
                Refuse(context.Response, HttpStatusCode.NotFound);
        }
        catch (Exception error)
        {
            Log.Exception(error);
            Refuse(context.Response, HttpStatusCode.InternalServerError);
        }
        finally
        {
            places.Release();
        }
    }

    async Task Answer(HttpListenerContext context, string notice, Func<ValidatorRequest, ValidatorResponse> judge)
    {
        // A body that takes longer than Patience raises a TimeoutException here, which Serve
        // answers with InternalServerError.
        string body = await ReadBody(context.Request.InputStream).WaitAsync(Patience);
        Log.Info(notice + body);
        await cores.WaitAsync();
        ValidatorResponse answer;
        try
        {
            // Runs on a pool thread, because judging is plain computation. A body that yields no
            // request counts as an error, not as a lost battle.
            answer = await Task.Run(() => judge(FullSerializerUtil.Deserialize<ValidatorRequest>(body) ?? throw new InvalidDataException("No request.")));
        }
        finally
        {
            cores.Release();
        }
        await Answer(context.Response, answer);
    }

    async Task Answer(HttpListenerResponse response, ValidatorResponse answer)
    {
        Log.Info($"Validator Response: {answer.success}");
        response.StatusCode = (int)HttpStatusCode.OK;
        response.ContentType = "application/json";
        await WriteResponseBody(response, FullSerializerUtil.Serialize(answer)).WaitAsync(Patience);
        Log.Info("Response Complete");
        response.Close();
    }

    public static async Task WriteResponseBody(HttpListenerResponse response, string text)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        response.ContentEncoding = Encoding.UTF8;
        // Counted in bytes, not characters: "ß" is one character but two bytes in UTF-8.
        response.ContentLength64 = bytes.Length;
        await response.OutputStream.WriteAsync(bytes);
        response.OutputStream.Close();
    }

    /// <summary>Takes in also what is too long, without keeping it: a client that still sends would not hear the answer.</summary>
    static async Task<string> ReadBody(Stream stream)
    {
        var kept = new MemoryStream();
        var buffer = new byte[16384];
        bool isTooLong = false;
        while (await stream.ReadAsync(buffer) is > 0 and var count)
        {
            // Exactly 1048576 bytes still pass; one more sets the flag, which stays set, and from
            // then on nothing is stored.
            isTooLong |= kept.Length + count > LongestBody;
            if (!isTooLong)
                kept.Write(buffer, 0, count);
        }
        if (isTooLong)
            throw new InvalidDataException("The request is too long.");
        // GetBuffer may be longer than what was written, hence the explicit length. GetString
        // keeps a byte order mark, so it is trimmed before parsing.
        return Encoding.UTF8.GetString(kept.GetBuffer(), 0, (int)kept.Length).TrimStart('\uFEFF');
    }

    static void Refuse(HttpListenerResponse response, HttpStatusCode status)
    {
        try
        {
            response.StatusCode = (int)status;
            // The connection ends with this reply, so the rest of a half-read request is not taken
            // for the next one.
            response.KeepAlive = false;
            response.Close();
        }
        catch (Exception error) when (error is InvalidOperationException or HttpListenerException or IOException)
        {
            // The headers have left, or nobody is there any more.
            response.Abort();
        }
    }
}
