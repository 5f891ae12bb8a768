using System.Net;
using Microsoft.AspNetCore.Http;
using Orvane.SocketIO;
using Orvane.SocketIO.Chat;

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
        public static readonly Room OfEverybody = new(Topic.Chat, "everybody");

        public static Room OfPlayer(uint uid, Topic topic = Topic.Updates) => new(topic, "player " + uid);
    }

    /// <summary>Whether a hint for this player would arrive.</summary>
    public bool IsOnline(uint uid) => Listeners(Room.OfPlayer(uid)).Length > 0;

    /// <summary>Tells all devices of a player to ask for something again.</summary>
    public void Push(uint uid, string name) => Send(Room.OfPlayer(uid), name);

    public void PushGuild(uint gid, string name)
    {
        foreach (var room in RoomsOfGuild(gid, Topic.Updates))
            Send(room, name);
    }

    /// <summary>Shows a line of the chat to a guild's members, or to everybody.</summary>
    public void Say(uint gid, JsonText line)
    {
        foreach (var room in gid == ChatRoom.Everybody ? [Room.OfEverybody] : RoomsOfGuild(gid, Topic.Chat))
            Send(room, ChatSubWorker.EVT_MESSAGE, line);
    }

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
        var session = new PushSession(backend, context.Connection.RemoteIpAddress ?? IPAddress.None);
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

    /// <summary>A guild has no room of its own that somebody could stay behind in: its members are looked up for each word.</summary>
    IEnumerable<Room> RoomsOfGuild(uint gid, Topic topic) =>
        backend.Store.AskAll<uint>("SELECT uid FROM members WHERE gid = @0 AND uid < @1", gid, Neighbour.FirstUid).Select(uid => Room.OfPlayer(uid, topic));

    void Send(Room room, string name, params JsonText[] arguments)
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
