using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.RegularExpressions;

namespace Orvane.Server.Tests.EndToEnd;

/// <summary>What a bad line does to one exchange.</summary>
public enum Fault
{
    None,

    /// <summary>The server has done its work, but nobody hears of it.</summary>
    NoReply,

    /// <summary>The connection ends in the middle of the reply.</summary>
    HalfReply,

    /// <summary>The reply is whole but not what the server sent.</summary>
    Damage,

    /// <summary>Refused on the way: the server never sees the request.</summary>
    TooManyRequests,
    Unavailable,
}

/// <summary>Stands between a client and a server, and breaks what a test wants broken.</summary>
public sealed partial class FaultyProxy : IDisposable
{
    /// <summary>One request: a file's path, or a function's name, its request id and its action.</summary>
    public sealed record Exchange(string Name, string RequestId, long From, string Action = "");

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly CancellationTokenSource stop = new();

    public FaultyProxy()
    {
        listener.Start();
        Address = "http://" + listener.LocalEndpoint;
        _ = Accept();
    }

    public string Address { get; }

    /// <summary>The server's address; it may change when the server starts again.</summary>
    public string Server { get; set; } = "";

    /// <summary>Decides what happens to a request, on any thread.</summary>
    public Func<Exchange, Fault> Break { get; set; } = _ => Fault.None;

    /// <summary>Gets the replies that a fault keeps from the client, on any thread.</summary>
    public Action<string>? Withheld { get; set; }

    public ConcurrentQueue<Exchange> Seen { get; } = [];

    public IEnumerable<string> Files => Seen.Where(exchange => exchange.Name.StartsWith('/')).Select(exchange => exchange.Name);

    public void Dispose()
    {
        stop.Cancel();
        listener.Dispose();
    }

    [GeneratedRegex(@"^Content-Length: *(\d+)", RegexOptions.IgnoreCase | RegexOptions.Multiline)]
    private static partial Regex Length { get; }

    [GeneratedRegex(@"^Range: *bytes=(\d+)", RegexOptions.IgnoreCase | RegexOptions.Multiline)]
    private static partial Regex Range { get; }

    [GeneratedRegex(@"^Connection:.*\r\n", RegexOptions.IgnoreCase | RegexOptions.Multiline)]
    private static partial Regex Connection { get; }

    async Task Accept()
    {
        while (true)
            _ = Serve(await listener.AcceptTcpClientAsync(stop.Token));
    }

    async Task Serve(TcpClient client)
    {
        using (client)
        {
            try
            {
                var stream = client.GetStream();
                if (await ReadMessage(stream) is not var (head, body))
                    return;
                var exchange = Describe(head, body);
                if (exchange.Name == "/socket.io/")
                {
                    await Tunnel(stream, head);
                    return;
                }
                Seen.Enqueue(exchange);
                await Answer(stream, head, body, Break(exchange));
            }
            catch (Exception error) when (error is IOException or SocketException or OperationCanceledException)
            {
                // Client and server see a connection that ends; that is what this is for.
            }
        }
    }

    async Task<TcpClient> ConnectToServer()
    {
        var (target, server) = (new Uri(Server), new TcpClient { NoDelay = true });
        await server.ConnectAsync(target.Host, target.Port, stop.Token);
        return server;
    }

    /// <summary>The push channel goes through untouched.</summary>
    async Task Tunnel(NetworkStream client, string head)
    {
        using var server = await ConnectToServer();
        var stream = server.GetStream();
        await stream.WriteAsync(Encoding.Latin1.GetBytes(head), stop.Token);
        await Task.WhenAny(client.CopyToAsync(stream, stop.Token), stream.CopyToAsync(client, stop.Token));
    }

    async Task Answer(NetworkStream client, string head, byte[] body, Fault fault)
    {
        if (fault is Fault.TooManyRequests or Fault.Unavailable)
        {
            int status = fault == Fault.Unavailable ? 503 : 429;
            await client.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {status} No\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"), stop.Token);
            return;
        }
        using var server = await ConnectToServer();
        var stream = server.GetStream();
        await stream.WriteAsync(Encoding.Latin1.GetBytes(Connection.Replace(head, "").TrimEnd() + "\r\nConnection: close\r\n\r\n"), stop.Token);
        await stream.WriteAsync(body, stop.Token);
        if (await ReadMessage(stream) is not var (answerHead, answer))
            return;
        if (fault != Fault.None)
            Withheld?.Invoke(Encoding.UTF8.GetString(answer));
        if (fault == Fault.NoReply)
        {
            await Task.Delay(Timeout.Infinite, stop.Token);
            return;
        }
        if (fault == Fault.Damage)
            answer[answer.Length / 2] ^= 1;
        await client.WriteAsync(Encoding.Latin1.GetBytes(answerHead), stop.Token);
        await client.WriteAsync(answer.AsMemory(0, fault == Fault.HalfReply ? answer.Length / 2 : answer.Length), stop.Token);
    }

    /// <summary>None when the connection ends before its message does.</summary>
    async Task<(string Head, byte[] Body)?> ReadMessage(NetworkStream stream)
    {
        var received = new MemoryStream();
        var room = new byte[1 << 16];
        int start = -1, length = 0;
        while (start < 0 || received.Length < start + length)
        {
            int count = await stream.ReadAsync(room, stop.Token);
            if (count == 0)
                return null;
            received.Write(room, 0, count);
            if (start >= 0 || received.GetBuffer().AsSpan(0, (int)received.Length).IndexOf("\r\n\r\n"u8) is not (>= 0 and var end))
                continue;
            start = end + 4;
            length = Length.Match(Encoding.Latin1.GetString(received.GetBuffer(), 0, start)) is { Success: true } match ? int.Parse(match.Groups[1].Value) : 0;
        }
        byte[] all = received.ToArray();
        return (Encoding.Latin1.GetString(all, 0, start), all[start..]);
    }

    static Exchange Describe(string head, byte[] body)
    {
        long from = Range.Match(head) is { Success: true } range ? long.Parse(range.Groups[1].Value) : 0;
        if (head.StartsWith("GET ", StringComparison.Ordinal))
            return new(head.Split(' ')[1].Split('?')[0], "", from);
        string text = Encoding.UTF8.GetString(body);
        return new(Member("functionName"), Member("requestID"), 0, Member("action"));

        // Some calls wrap every value together with its type.
        string Member(string name) => Regex.Match(text, $$"""{{name}}": *(?:\{"\$content": *)?"([^"]*)""").Groups[1].Value;
    }
}
