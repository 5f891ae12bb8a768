using Microsoft.AspNetCore.Http;
using Orvane.SocketIO;

namespace Orvane.Zarkona.Server;

/// <summary>
/// The open sockets, over which the server speaks unasked: Socket.IO, by WebSocket only. What it sends are hints, and
/// whoever has no socket misses them. Any thread may send, also in the middle of a transaction, and none waits.
/// </summary>
sealed class PushChannel(Backend backend)
{
    public const string Path = "/socket.io";

    readonly Lock turn = new();
    readonly HashSet<PushSession> sessions = [];
    readonly Dictionary<Room, List<PushSession>> rooms = [];
    bool isClosed;

    /// <summary>Those who hear the same things in one namespace.</summary>
    public readonly record struct Room(Topic Topic, string Name)
    {
        public static Room OfPlayer(uint uid) => new(Topic.Updates, "player " + uid);
        public static Room OfGuild(uint gid) => new(Topic.Updates, "guild " + gid);
    }

    /// <summary>Whether a hint for this player would arrive.</summary>
    public bool IsOnline(uint uid) => Listeners(Room.OfPlayer(uid)).Length > 0;

    /// <summary>Tells all devices of a player to ask for something again.</summary>
    public void Push(uint uid, string name) => Send(Room.OfPlayer(uid), name);

    public void PushGuild(uint gid, string name) => Send(Room.OfGuild(gid), name);

    /// <summary>Shows a line of the chat to all who sit in its room.</summary>
    public void Say(string room, object line) => Send(new(Topic.Chat, room), "message", line);

    public async Task Answer(HttpContext context)
    {
        var query = context.Request.Query;
        string? complaint = query["EIO"] != Frames.Version ? """{"code":5,"message":"Unsupported protocol version"}"""
            : query["transport"] != "websocket" || !context.WebSockets.IsWebSocketRequest ? """{"code":0,"message":"Transport unknown"}""" : null;
        if (complaint != null)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            context.Response.ContentType = "application/json";
            await context.Response.WriteAsync(complaint);
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        var session = new PushSession(backend);
        lock (turn)
        {
            if (isClosed)
                return;
            sessions.Add(session);
        }
        try
        {
            await session.Run(socket);
        }
        finally
        {
            lock (turn)
            {
                sessions.Remove(session);
                foreach (var topic in Enum.GetValues<Topic>())
                    Seat(session, topic);
            }
        }
    }

    /// <summary>Puts a session into these rooms of a topic, and takes it out of the others.</summary>
    public void Seat(PushSession session, Topic topic, params Room[] wanted)
    {
        lock (turn)
        {
            foreach (var room in session.Rooms.FindAll(room => room.Topic == topic))
            {
                session.Rooms.Remove(room);
                if (rooms[room].Remove(session) && rooms[room].Count == 0)
                    rooms.Remove(room);
            }
            foreach (var room in wanted)
            {
                session.Rooms.Add(room);
                rooms[room] = [.. rooms.GetValueOrDefault(room, []), session];
            }
        }
    }

    /// <summary>Sends everybody away: a server that stops would otherwise wait for them.</summary>
    public void Close()
    {
        lock (turn)
        {
            isClosed = true;
            foreach (var session in sessions)
                session.End();
        }
    }

    void Send(Room room, string name, params object?[] arguments)
    {
        foreach (var session in Listeners(room))
            session.Emit(room.Topic, name, arguments);
    }

    PushSession[] Listeners(Room room)
    {
        lock (turn)
            return [.. rooms.GetValueOrDefault(room, []).Where(session => session.CheckLogin())];
    }
}

/// <summary>What a namespace is for; its name is a setting of the game.</summary>
enum Topic
{
    Root,
    Chat,
    Debugger,
    Updates,
    Analytics,
}
