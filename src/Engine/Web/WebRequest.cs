using System.Net;

namespace Orvane.Engine;

/// <summary>
/// One request to a server. It works on other threads, but everything seen from outside (state, counts, callbacks)
/// changes only on the game's own thread, at the start of a frame. Nothing is heard of an aborted request any more.
/// </summary>
[Shared]
public sealed class WebRequest(string address, string method = "GET")
{
    /// <summary>The error of a request whose file has no room here.</summary>
    public const string DiskFull = "The disk is full";

    /// <summary>The error when whoever answered was not the server that was meant. Nothing of the request was sent.</summary>
    public const string Unproven = "The server could not prove who it is";

    /// <summary>How the refusal of an unsafe address ends.</summary>
    public const string Unencrypted = "is not reached by https";

    static int underWay;

    readonly List<(string Name, string Value)> headers = [];
    readonly CancellationTokenSource cancel = new();

    HttpResponseMessage? reply;
    Task work = Task.CompletedTask;
    long arrived;
    long fileStart = -1;
    int isProgressPosted;

    /// <summary>How many requests of the whole program are on the wire.</summary>
    public static int UnderWay => Volatile.Read(ref underWay);

    public string Address => address;

    /// <summary>What a POST carries.</summary>
    public byte[]? Body { get; set; }

    /// <summary>
    /// Where the reply goes as a file. A reply to a "Range" header goes on where the file ends; any other replaces it.
    /// Error pages are not kept.
    /// </summary>
    public string? SaveTo { get; set; }

    /// <summary>Seconds until a connection stands; 0 for as long as the system likes.</summary>
    public double ConnectSeconds { get; set; }

    /// <summary>Seconds until the whole reply is there; 0 for any time.</summary>
    public double TotalSeconds { get; set; }

    /// <summary>Up to this many bytes come at once.</summary>
    public int FragmentSize { get; set; } = 1 << 16;

    /// <summary>Gets the reply piece by piece, unless it goes into a file.</summary>
    public Action<byte[]>? OnFragment { get; set; }

    /// <summary>Hears of bytes received and of all bytes to come (-1 when the server does not say), at most once a frame.</summary>
    public Action<long, long>? OnProgress { get; set; }

    public Action<WebRequest>? OnDone { get; set; }

    public WebState State { get; private set; }

    public bool IsDone => State > WebState.InProgress;

    /// <summary>The reply's status code; 0 until there is a reply.</summary>
    public int Status { get; private set; }

    /// <summary>Bytes of this reply so far. A file holds exactly these behind what it held before.</summary>
    public long Received { get; private set; }

    /// <summary>Bytes that the reply will have, or -1.</summary>
    public long Length { get; private set; } = -1;

    /// <summary>From 0 to 1; 0 while the length is unknown.</summary>
    public float Progress => State == WebState.Finished ? 1 : Length > 0 ? (float)Received / Length : 0;

    public string? Error { get; private set; }

    /// <summary>No whole reply came: the connection failed or took too long.</summary>
    public bool HasNetworkError => State > WebState.Finished;

    /// <summary>The server answered, but with an error.</summary>
    public bool HasHttpError => Status >= 400;

    public void SetHeader(string name, string value) => headers.Add((name, value));

    /// <summary>A header of the reply, in either letter case; none before the reply and where it lacks it.</summary>
    public string? GetHeader(string name) =>
        Status != 0 && (reply!.Headers.TryGetValues(name, out var values) || reply.Content.Headers.TryGetValues(name, out values))
            ? string.Join(",", values) : null;

    /// <exception cref="UriFormatException">The address is none.</exception>
    /// <exception cref="InvalidOperationException">The address is no safe one, or the request was sent before.</exception>
    public void Send()
    {
        var uri = new Uri(address);
        if (!Wire.IsSafe(uri))
            throw new InvalidOperationException($"{uri.GetLeftPart(UriPartial.Authority)} {Unencrypted}");
        if (State != WebState.NotStarted)
            throw new InvalidOperationException("A request is sent once");
        var message = new HttpRequestMessage(new HttpMethod(method), uri);
        if (Body != null)
            message.Content = new ByteArrayContent(Body);
        foreach (var (name, value) in headers)
            if (!message.Headers.TryAddWithoutValidation(name, value))
                message.Content?.Headers.TryAddWithoutValidation(name, value);
        State = WebState.InProgress;
        Interlocked.Increment(ref underWay);
        work = Task.Run(() => Work(message));
    }

    /// <summary>Ends the request at once. Its file is closed and as long as last reported when this returns.</summary>
    public void Abort()
    {
        if (IsDone)
            return;
        State = WebState.Aborted;
        Error = "Aborted";
        cancel.Cancel();
        if (SaveTo == null)
            return;
        work.Wait();
        if (fileStart < 0 || arrived == Received)
            return;
        using var file = new FileStream(SaveTo, FileMode.Open, FileAccess.Write);
        file.SetLength(fileStart + Received);
    }

    async Task Work(HttpRequestMessage message)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancel.Token);
        if (TotalSeconds > 0)
            limit.CancelAfter(TimeSpan.FromSeconds(TotalSeconds));
        try
        {
            using (message)
            {
                reply = await Wire.Send(message, TimeSpan.FromSeconds(ConnectSeconds), limit.Token).ConfigureAwait(false);
                using (reply)
                    await Receive(reply, limit.Token).ConfigureAwait(false);
            }
            Finish(WebState.Finished, null);
        }
        catch (OperationCanceledException)
        {
            Finish(WebState.TimedOut, "The reply took too long");
        }
        catch (Exception error) when (error.InnerException is TimeoutException || error is TimeoutException)
        {
            Finish(WebState.ConnectTimedOut, "No connection in time");
        }
        catch (Exception error)
        {
            Finish(WebState.Error, Wire.Explain(error));
        }
        Interlocked.Decrement(ref underWay);
    }

    async Task Receive(HttpResponseMessage reply, CancellationToken stop)
    {
        int status = (int)reply.StatusCode;
        long length = reply.Content.Headers.ContentLength ?? -1;
        Tell(() => (Status, Length) = (status, length));
        var body = await reply.Content.ReadAsStreamAsync(stop).ConfigureAwait(false);
        await using var file = SaveTo != null && reply.IsSuccessStatusCode ? Open(SaveTo, reply) : null;
        var room = new byte[length < 0 ? FragmentSize : Math.Min(FragmentSize, length)];
        int filled = 0;
        while (true)
        {
            int count = await body.ReadAsync(room.AsMemory(filled), stop).ConfigureAwait(false);
            if (file != null)
            {
                // A piece that has come is kept whole, also when the request ends meanwhile.
                await file.WriteAsync(room.AsMemory(0, count), CancellationToken.None).ConfigureAwait(false);
            }
            else
            {
                filled += count;
                if (filled == room.Length || count == 0 && filled > 0)
                {
                    var fragment = room.AsSpan(0, filled).ToArray();
                    filled = 0;
                    if (SaveTo == null)
                        Tell(() => OnFragment?.Invoke(fragment));
                }
            }
            if (count == 0)
                return;
            Interlocked.Add(ref arrived, count);
            if (Interlocked.Exchange(ref isProgressPosted, 1) == 0)
                Tell(ReportProgress);
        }
    }

    FileStream Open(string path, HttpResponseMessage reply)
    {
        // Unbuffered, so that the file never lags behind what was reported.
        var file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.Read | FileShare.Delete, 0, useAsync: true);
        fileStart = reply.StatusCode == HttpStatusCode.PartialContent ? reply.Content.Headers.ContentRange?.From ?? file.Length : 0;
        if (file.Length != fileStart)
            file.SetLength(fileStart);
        file.Position = fileStart;
        return file;
    }

    void ReportProgress()
    {
        isProgressPosted = 0;
        Received = Interlocked.Read(ref arrived);
        OnProgress?.Invoke(Received, Length);
    }

    void Finish(WebState state, string? error) => Tell(() =>
    {
        Received = arrived;
        (State, Error) = (state, error);
        OnDone?.Invoke(this);
    });

    void Tell(Action news) => FrameLoop.Post(() =>
    {
        if (!IsDone)
            news();
    });
}
