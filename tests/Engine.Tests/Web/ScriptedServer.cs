/*
 * Accepts connections on the loopback address and answers HTTP requests with what a test's script
 * returns. The constructor starts an accept loop, which hands each connection to a Serve of its
 * own, so scripts may run side by side. Serve reads a request, records it in Heard before asking
 * the script, and goes on with the same connection until an answer or the caller ends it. Dispose
 * cancels the token on which accepting, reading heads and endless waits depend.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Orvane.Engine.Tests;

/// <summary>
/// A server on a free port of this device that does what the test tells it, bad manners included.
/// The script runs on threads of the server.
/// </summary>
public sealed class ScriptedServer : IDisposable
{
    public sealed record Request(string Method, string Path, IReadOnlyDictionary<string, string> Headers, string Body);

    /// <summary>What to answer. <see cref="Never"/> leaves the caller waiting, <see cref="HungUp"/> closes the line.</summary>
    public sealed class Answer
    {
        public static readonly Answer Never = new();
        public static readonly Answer HungUp = new();

        public int Status { get; init; } = 200;
        /// <summary>
        /// Each header has to end with a carriage return and line feed, since Serve puts the
        /// closing empty line straight after this text.
        /// </summary>
        public string Headers { get; init; } = "";
        public byte[] Body { get; init; } = [];

        /// <summary>Bytes of the body that really come, before the line is closed or, with <see cref="IsStuck"/>, nothing more happens.</summary>
        public int? Cut { get; init; }
        public bool IsStuck { get; init; }

        public static implicit operator Answer(string text) => new() { Body = Encoding.UTF8.GetBytes(text) };
        public static implicit operator Answer(int status) => new() { Status = status };
    }

    readonly X509Certificate2? certificate;
    /// <summary>
    /// Port 0 lets the system choose a free one, which is known only after Start.
    /// </summary>
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly CancellationTokenSource closing = new();

    /// <param name="certificate">With one it speaks https.</param>
    public ScriptedServer(Func<Request, Answer> script, X509Certificate2? certificate = null)
    {
        this.certificate = certificate;
        listener.Start();
        Url = $"{(certificate == null ? "http" : "https")}://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}";
        _ = Task.Run(async () =>
        {
            while (!closing.IsCancellationRequested)
            {
                var client = await listener.AcceptTcpClientAsync(closing.Token);
                _ = Task.Run(() => Serve(client, script));
            }
        });
    }

    public string Url { get; }

    /// <summary>Everything that was asked, in order.</summary>
    public ConcurrentQueue<Request> Heard { get; } = [];

    public void Dispose()
    {
        closing.Cancel();
        listener.Dispose();
    }

    async Task Serve(TcpClient client, Func<Request, Answer> script)
    {
        using (client)
        {
            client.NoDelay = true;
            Stream stream = client.GetStream();
            if (certificate != null)
            {
                var secured = new SslStream(stream);
                await secured.AuthenticateAsServerAsync(certificate);
                stream = secured;
            }
            while (await Read(stream, closing.Token) is { } request)
            {
                Heard.Enqueue(request);
                var answer = script(request);
                // Answer has no equality of its own, so this compares references: a new Answer
                // with the same values is neither HungUp nor Never.
                if (answer == Answer.HungUp)
                    return;
                if (answer != Answer.Never)
                {
                    // Content-Length names the whole body even when Cut sends less, so the caller
                    // can tell that some is missing.
                    string head = $"HTTP/1.1 {answer.Status} Told\r\nContent-Length: {answer.Body.Length}\r\n{answer.Headers}\r\n";
                    await stream.WriteAsync(Encoding.ASCII.GetBytes(head));
                    await stream.WriteAsync(answer.Body.AsMemory(0, answer.Cut ?? answer.Body.Length));
                }
                // Holds the line open until Dispose cancels the wait, which then ends Serve with
                // an exception and closes the client.
                if (answer == Answer.Never || answer.IsStuck)
                    await Task.Delay(Timeout.Infinite, closing.Token);
                if (answer.Cut != null)
                    return;
            }
        }
    }

    static async Task<Request?> Read(Stream stream, CancellationToken closing)
    {
        var head = new List<byte>();
        var one = new byte[1];
        // Reads byte by byte so as not to swallow the start of the body, and stops at the empty
        // line that ends the head.
        while (!head.TakeLast(4).SequenceEqual("\r\n\r\n"u8.ToArray()))
        {
            if (await stream.ReadAsync(one, closing) == 0)
                return null;
            head.Add(one[0]);
        }
        string[] lines = Encoding.ASCII.GetString([.. head]).Split("\r\n", StringSplitOptions.RemoveEmptyEntries);
        // A header line needs a colon and a space, and a name may come only once, otherwise this
        // throws.
        var headers = lines.Skip(1).Select(line => line.Split(": ", 2)).ToDictionary(pair => pair[0], pair => pair[1], StringComparer.OrdinalIgnoreCase);
        // Without Content-Length the body is taken as empty.
        var body = new byte[headers.TryGetValue("Content-Length", out var length) ? int.Parse(length) : 0];
        await stream.ReadExactlyAsync(body);
        string[] first = lines[0].Split(' ');
        return new(first[0], first[1], headers, Encoding.UTF8.GetString(body));
    }
}
