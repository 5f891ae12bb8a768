using System.Net.WebSockets;
using System.Text.Json;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.SocketIO;

/// <summary>
/// One Socket.IO connection over a WebSocket, shared by the sockets of its namespaces. It is opened once and never
/// connects again by itself. All that it tells happens at the start of a frame, never inside one of its operations but
/// <see cref="Close"/>.
/// </summary>
public sealed class SocketManager
{
    public enum States
    {
        Initial,
        Opening,
        Open,
        Closed,
    }

    const int MaxMessageBytes = 1 << 20;

    readonly Dictionary<string, Socket> sockets = [];
    readonly TextLine line = new(MaxMessageBytes);

    /// <param name="uri">The service's address, by http or https.</param>
    public SocketManager(Uri uri, IJsonEncoder encoder)
    {
        (Uri, Encoder) = (uri, encoder);
        Socket = GetSocket(Packet.Root);
    }

    public Uri Uri { get; }
    public IJsonEncoder Encoder { get; }
    public States State { get; private set; }

    /// <summary>How long the server may take to answer at all.</summary>
    public TimeSpan Timeout { get; init; } = TimeSpan.FromSeconds(3);

    /// <summary>That of the root namespace; when it ends, all do.</summary>
    public Socket Socket { get; }

    /// <summary>The socket of a namespace, which is joined as soon as can be.</summary>
    /// <exception cref="ArgumentException">The name is empty.</exception>
    public Socket GetSocket(string? name)
    {
        ArgumentException.ThrowIfNullOrEmpty(name);
        if (!name.StartsWith('/'))
            name = "/" + name;
        if (sockets.TryGetValue(name, out var socket))
            return socket;
        if (State == States.Open)
            Send(new(PacketKind.Connect, name));
        return sockets[name] = new(this, name);
    }

    public void Open()
    {
        if (State != States.Initial)
            return;
        State = States.Opening;
        Task.Run(Run);
    }

    public void Close()
    {
        if (State == States.Closed)
            return;
        State = States.Closed;
        line.Close();
        foreach (var socket in sockets.Values.ToArray())
            socket.Hear(new(PacketKind.Disconnect, socket.Namespace));
    }

    internal void Send(Packet packet)
    {
        if (State != States.Open)
            throw new InvalidOperationException("The connection is not open.");
        line.Send(packet.ToString());
    }

    async Task Run()
    {
        try
        {
            using var socket = new ClientWebSocket();
            socket.Options.RemoteCertificateValidationCallback = ServerIdentity.IsProven;
            using var patience = new CancellationTokenSource(Timeout);
            if (Uri.IsLoopback)
                socket.Options.Proxy = null;
            var address = new UriBuilder(Uri) { Scheme = Uri.Scheme == "https" ? "wss" : "ws", Query = $"EIO={Frames.Version}&transport=websocket" };
            await socket.ConnectAsync(address.Uri, patience.Token);
            line.Patience = Timeout;
            await line.Run(socket, message =>
            {
                HearOffThread(message);
                return Task.CompletedTask;
            });
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or JsonException)
        {
            FrameLoop.Post(() => OrvDebug.Log("[SocketManager] No connection: " + error.Message));
        }
        finally
        {
            FrameLoop.Post(Close);
        }
    }

    /// <summary>Pings are answered here, so that the line outlives a game that draws no frames for a while.</summary>
    void HearOffThread(string message)
    {
        switch (message)
        {
            case [Frames.Open, .. var json] when JsonUtil.Plain.Read<Frames.Greeting>(json) is { } greeting:
                line.Patience = TimeSpan.FromMilliseconds(Math.Clamp((long)greeting.pingInterval + greeting.pingTimeout, 1, int.MaxValue));
                FrameLoop.Post(OnOpened);
                break;
            case [Frames.Ping, .. var echo]:
                line.Send(Frames.Pong + echo);
                break;
            case [Frames.Close, ..]:
                line.Close();
                break;
            case var _ when Packet.Parse(message) is { } packet:
                FrameLoop.Post(() => Hear(packet));
                break;
        }
    }

    void OnOpened()
    {
        if (State != States.Opening)
            return;
        State = States.Open;
        foreach (string name in sockets.Keys)
            Send(new(PacketKind.Connect, name));
    }

    void Hear(Packet packet)
    {
        if (State != States.Open)
            return;
        if (packet is { Kind: PacketKind.Disconnect, Namespace: Packet.Root })
            Close();
        else
            sockets.GetValueOrDefault(packet.Namespace)?.Hear(packet);
    }
}
