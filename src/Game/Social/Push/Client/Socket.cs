using Orvane.Engine;

namespace Orvane.SocketIO;

public delegate void SocketIOCallback(Socket socket, Packet packet, object?[] args);

/// <summary>One namespace of a connection: events by name, out and in. Handlers run on the game's own thread.</summary>
public sealed class Socket
{
    /// <summary>The server has let this socket in.</summary>
    public const string Connect = "connect";

    /// <summary>An open socket has ended.</summary>
    public const string Disconnect = "disconnect";

    readonly Dictionary<string, SocketIOCallback?> handlers = [];

    internal Socket(SocketManager manager, string name) => (Manager, Namespace) = (manager, name);

    public SocketManager Manager { get; }
    public string Namespace { get; }
    public bool IsOpen { get; private set; }

    public void On(string eventName, SocketIOCallback handler) => handlers[eventName] = handlers.GetValueOrDefault(eventName) + handler;

    public void Off(string eventName, SocketIOCallback handler) => handlers[eventName] = handlers.GetValueOrDefault(eventName) - handler;

    public void Off(string eventName) => handlers.Remove(eventName);

    /// <summary>It may be sent as soon as the socket was asked for: the server takes things in their order.</summary>
    /// <exception cref="InvalidOperationException">The connection is not open.</exception>
    public void Emit(string eventName, object? argument) =>
        Manager.Send(new(PacketKind.Event, Namespace, Manager.Encoder.Encode([eventName, argument])));

    internal void Hear(Packet packet)
    {
        switch (packet.Kind)
        {
            case PacketKind.Connect:
                IsOpen = true;
                Raise(Connect, packet, []);
                break;
            case PacketKind.Disconnect when IsOpen:
                IsOpen = false;
                Raise(Disconnect, packet, []);
                break;
            case PacketKind.ConnectError:
                OrvDebug.LogWarning($"[Socket] {Namespace} was refused: {packet.Payload}");
                break;
            case PacketKind.Event when packet.ReadEvent(Manager.Encoder) is var (name, arguments) && name is not (Connect or Disconnect):
                Raise(name, packet, arguments);
                break;
        }
    }

    /// <summary>A handler that fails must not keep the others from the news.</summary>
    void Raise(string eventName, Packet packet, object?[] arguments)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers.GetValueOrDefault(eventName)))
        {
            try
            {
                handler(this, packet, arguments);
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
    }
}
