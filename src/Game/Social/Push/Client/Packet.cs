using System.Globalization;
using System.Text.Json;
using Orvane.Util;

namespace Orvane.SocketIO;

/// <summary>What the first character of a WebSocket message says: the layer below the packets, which opens the line and keeps it alive.</summary>
public static class Frames
{
    /// <summary>The version of this layer, as the address names it.</summary>
    public const string Version = "4";

    public const char Open = '0';
    public const char Close = '1';
    public const char Ping = '2';
    public const char Pong = '3';
    public const char Message = '4';

    /// <summary>What the server says first.</summary>
    public sealed class Greeting
    {
        public string? sid;
        public string[] upgrades = [];
        /// <summary>Milliseconds from one ping of the server to the next.</summary>
        public int pingInterval;
        public int pingTimeout;
        public int maxPayload;
    }
}

public enum PacketKind
{
    Connect = 0,
    Disconnect = 1,
    Event = 2,
    Ack = 3,
    ConnectError = 4,
}

/// <summary>One Socket.IO packet, for both ends of the line. Binary attachments are not spoken.</summary>
/// <param name="Payload">JSON; of an event, the array of its name and its arguments.</param>
/// <param name="AckId">Set when the sender waits for a receipt.</param>
public sealed record Packet(PacketKind Kind, string Namespace = Packet.Root, string Payload = "", int? AckId = null)
{
    public const string Root = "/";

    public static Packet Event(string space, string name, params object?[] arguments) =>
        new(PacketKind.Event, space, JsonUtil.Plain.Write<List<object?>>([name, .. arguments]));

    /// <summary>None for a message that is no packet.</summary>
    public static Packet? Parse(string message)
    {
        if (message is not [Frames.Message, >= '0' and <= '4' and var kind, .. var rest])
            return null;
        string space = Root;
        if (rest.StartsWith('/'))
        {
            int comma = rest.IndexOf(',');
            (space, rest) = comma < 0 ? (rest, "") : (rest[..comma], rest[(comma + 1)..]);
        }
        int digits = rest.TakeWhile(char.IsAsciiDigit).Count();
        int? ackId = int.TryParse(rest.AsSpan(0, digits), CultureInfo.InvariantCulture, out int id) ? id : null;
        return new((PacketKind)(kind - '0'), space, rest[digits..], ackId);
    }

    /// <summary>The name and the arguments of an event; none when the payload is something else.</summary>
    public (string Name, object?[] Arguments)? ReadEvent(IJsonEncoder encoder)
    {
        try
        {
            return encoder.Decode(Payload) is [string name, .. var arguments] ? (name, [.. arguments]) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>As it travels.</summary>
    public override string ToString() => $"{Frames.Message}{(int)Kind}{(Namespace == Root ? "" : Namespace + ",")}{AckId}{Payload}";
}

/// <summary>Writes and reads the payload of events: the name first, then the arguments.</summary>
public interface IJsonEncoder
{
    string Encode(List<object?> values);

    /// <exception cref="JsonException">The text is no JSON array.</exception>
    List<object?>? Decode(string json);
}
