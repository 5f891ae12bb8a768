using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using Orvane.Engine;
using Orvane.SocketIO;
using Orvane.SocketIO.DataUpdates;
using Orvane.Util;
using Room = Orvane.Zarkona.Server.PushChannel.Room;

namespace Orvane.Zarkona.Server;

/// <summary>
/// One client's connection. Anybody may join its namespaces, but hears and moves nothing there before a token has shown
/// whose player it is; it ends when that token does.
/// </summary>
sealed class PushSession(Backend backend)
{
    sealed record Login(uint Uid, DateTimeOffset Expires);

    const int MaxMessageBytes = 16 << 10;

    static readonly TimeSpan pingInterval = TimeSpan.FromSeconds(25), pingTimeout = TimeSpan.FromSeconds(20);

    /// <summary>A client shows a sign of life at every beat; more often than this gains nobody anything.</summary>
    static readonly TimeSpan catchUpPause = TimeSpan.FromSeconds(10);

    static readonly SocketIOSubManager.JsonEncoder encoder = new();

    readonly TextLine line = new(MaxMessageBytes) { Patience = pingInterval + pingTimeout };
    readonly ConcurrentDictionary<Topic, string> joined = [];
    volatile Login? login;
    volatile bool isEnded;
    DateTimeOffset lastCatchUp;

    /// <summary>Kept by the channel.</summary>
    public List<Room> Rooms { get; } = [];

    DateTimeOffset Now => backend.Settings.Clock.GetUtcNow();

    public async Task Run(WebSocket socket)
    {
        line.Send(Frames.Open + JsonUtil.Plain.Write(new Frames.Greeting
        {
            sid = ShortGuid.NewGuid(),
            pingInterval = (int)pingInterval.TotalMilliseconds,
            pingTimeout = (int)pingTimeout.TotalMilliseconds,
            maxPayload = MaxMessageBytes,
        }));
        await using var heart = new Timer(_ => Beat(), null, pingInterval, pingInterval);
        try
        {
            await line.Run(socket, Hear);
        }
        catch (Exception error)
        {
            Log.Error($"[Server] socket: {error}");
        }
    }

    /// <summary>Whether the client is still known; a token that has run out ends the connection.</summary>
    public bool CheckLogin()
    {
        if (!(Now <= login?.Expires))
            End();
        return !isEnded;
    }

    public void Emit(Topic topic, string name, params object?[] arguments)
    {
        if (joined.TryGetValue(topic, out string? space))
            Send(Packet.Event(space, name, arguments));
    }

    public void End()
    {
        isEnded = true;
        foreach (string space in joined.Values)
            Send(new(PacketKind.Disconnect, space));
        line.Close();
    }

    void Send(Packet packet) => line.Send(packet.ToString());

    /// <summary>Who has not logged in by the first beat goes too.</summary>
    void Beat()
    {
        if (CheckLogin())
            line.Send(Frames.Ping.ToString());
    }

    void Hear(string message)
    {
        if (isEnded)
            return;
        if (message is [Frames.Pong, ..])
        {
            NotePresence();
            return;
        }
        var packet = Packet.Parse(message);
        switch (packet?.Kind, FindTopic(packet?.Namespace))
        {
            case (PacketKind.Connect, null):
                Send(new(PacketKind.ConnectError, packet!.Namespace, """{"message":"Invalid namespace"}"""));
                break;
            case (PacketKind.Connect, { } topic):
                joined[topic] = packet!.Namespace;
                // Seated first: who is told that he is in must miss nothing from then on.
                TakeSeats(topic);
                Send(new(PacketKind.Connect, packet.Namespace, $$"""{"sid":"{{ShortGuid.NewGuid()}}"}"""));
                break;
            case (PacketKind.Disconnect, { } topic):
                joined.TryRemove(topic, out _);
                backend.Push.Seat(this, topic);
                break;
            case (PacketKind.Event, { } topic) when joined.ContainsKey(topic) && packet!.ReadEvent(encoder) is var (name, arguments):
                HearEvent(topic, name, arguments.FirstOrDefault());
                if (packet.AckId != null)
                    Send(new(PacketKind.Ack, packet.Namespace, "[]", packet.AckId));
                break;
            case (null, _):
                End();
                break;
        }
    }

    void HearEvent(Topic topic, string name, object? argument)
    {
        if (login == null)
        {
            // In any namespace, since some clients open a connection for each.
            if (name == SocketIOSubManager.EVT_AUTHENTICATION)
                Authenticate(topic, argument);
            return;
        }
        if (!CheckLogin())
            return;
        switch (topic, name)
        {
            case (Topic.Updates, DataUpdatesSubWorker.EVT_REJOIN):
                TakeSeats(topic);
                break;
            case (Topic.Analytics, AnalyticsIOSubWorker.EVT_SESSION_PING):
                NotePresence();
                break;
                // Joins here: the chat's "message" and "rejoinChat".
        }
    }

    /// <summary>Whoever answers is not away, however long they ask for nothing; and this is how the world moves while they watch.</summary>
    void NotePresence()
    {
        if (login == null || !CheckLogin() || (Now - lastCatchUp).Duration() < catchUpPause)
            return;
        lastCatchUp = Now;
        backend.Work(call => call.Visit(login.Uid));
    }

    /// <summary>One try for a connection.</summary>
    void Authenticate(Topic topic, object? argument)
    {
        using var credentials = CallBody.Parse(Encoding.UTF8.GetBytes(JsonUtil.Plain.Write(new Dictionary<string, object?>
        {
            ["orvAuth"] = (argument as Dictionary<string, object?>)?.GetValueOrDefault("orvAuth"),
        })));
        uint uid = backend.Accounts.Identify(credentials.AccountId, credentials.Token, Now);
        if (uid == 0)
        {
            Emit(topic, "unauthorized");
            End();
            return;
        }
        login = new(uid, backend.Accounts.GetExpiry(credentials.Token));
        foreach (var each in joined.Keys)
            TakeSeats(each);
        Emit(topic, SocketIOSubManager.EVT_AUTHENTICATED, uid);
    }

    /// <summary>The server chooses the rooms, never the client.</summary>
    void TakeSeats(Topic topic)
    {
        // Joins here: the room of the player's guild; for the chat its two rooms, and their histories once the client knows it is in.
        if (login != null && topic == Topic.Updates)
            backend.Push.Seat(this, topic, Room.OfPlayer(login.Uid));
    }

    Topic? FindTopic(string? space)
    {
        using var scope = new ServerScope(Now, backend.Data.Get);
        var names = MetaSettingsData.Settings;
        return space == null ? null
            : space == Packet.Root ? Topic.Root
            : space == names.chatNS ? Topic.Chat
            : space == names.clientDebuggerNS ? Topic.Debugger
            : space == names.dataUpdatesNS ? Topic.Updates
            : space == names.analyticsNS ? Topic.Analytics : null;
    }
}
