using System.Buffers;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace Orvane.SocketIO;

/// <summary>
/// Whole texts over a WebSocket, for both ends of the line. Any thread may send, and none waits for it: a peer that does
/// not read, says too much at once or falls silent loses the line.
/// </summary>
public sealed class TextLine(int maxMessageBytes)
{
    const int MaxWaiting = 256;

    static readonly TimeSpan farewellTime = TimeSpan.FromSeconds(1);

    readonly Channel<string> outgoing = Channel.CreateBounded<string>(MaxWaiting);

    /// <summary>How long the peer may say nothing.</summary>
    public TimeSpan Patience { get; set; } = Timeout.InfiniteTimeSpan;

    public void Send(string text)
    {
        if (!outgoing.Writer.TryWrite(text))
            Close();
    }

    /// <summary>What was sent before still leaves.</summary>
    public void Close() => outgoing.Writer.TryComplete();

    /// <summary>Carries texts both ways until the line ends, for whatever reason.</summary>
    /// <param name="hear">Gets one text after the other, on a thread of the pool, and the next when it is done.</param>
    public async Task Run(WebSocket socket, Func<string, Task> hear)
    {
        using var end = new CancellationTokenSource();
        var writing = Quietly(Write(socket, end));
        try
        {
            await Quietly(Read(socket, hear, end.Token));
        }
        finally
        {
            Close();
            end.CancelAfter(farewellTime);
            await writing;
        }
    }

    async Task Read(WebSocket socket, Func<string, Task> hear, CancellationToken end)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(end);
        var message = new ArrayBufferWriter<byte>();
        while (true)
        {
            silence.CancelAfter(Patience);
            var part = await socket.ReceiveAsync(message.GetMemory(1024), silence.Token);
            message.Advance(part.Count);
            if (part.MessageType != WebSocketMessageType.Text || message.WrittenCount > maxMessageBytes)
                return;
            if (!part.EndOfMessage)
                continue;
            await hear(Encoding.UTF8.GetString(message.WrittenSpan));
            message.ResetWrittenCount();
        }
    }

    async Task Write(WebSocket socket, CancellationTokenSource end)
    {
        try
        {
            await foreach (string text in outgoing.Reader.ReadAllAsync(end.Token))
                await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, end.Token);
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, end.Token);
        }
        finally
        {
            end.CancelAfter(farewellTime);
        }
    }

    /// <summary>That a line breaks is no news to anybody.</summary>
    static async Task Quietly(Task work)
    {
        try
        {
            await work;
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or IOException or ObjectDisposedException)
        {
        }
    }
}
