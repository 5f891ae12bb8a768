using System.Collections.Concurrent;
using System.Net;
using System.Net.WebSockets;
using System.Text;
using Orvane.Engine;
using Orvane.SocketIO;
using Orvane.SocketIO.Chat;
using Orvane.SocketIO.DataUpdates;
using Orvane.Util;
using Room = Orvane.Zarkona.Server.PushChannel.Room;

namespace Orvane.Zarkona.Server;

/// <summary>
/// One client's connection. Anybody may join its namespaces, but hears and moves nothing there before a token has shown
/// whose player it is; it ends when that token does.
/// </summary>
sealed class PushSession(Backend backend, IPAddress from)
{
    sealed record Login(uint Uid, DateTimeOffset Expires);

    const int MaxMessageBytes = 16 << 10;

    /// <summary>In calls: most words are a turn on the world, and some tell whole histories.</summary>
    const int Weight = 3;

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

    /// <param name="arguments">Written once, however many hear them.</param>
    public void Emit(Topic topic, string name, params JsonText[] arguments)
    {
        if (joined.TryGetValue(topic, out string? space))
            Send(new(PacketKind.Event, space, $"[\"{name}\"{string.Concat(arguments.Select(argument => ',' + argument.Json))}]"));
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

    async Task Hear(string message)
    {
        if (isEnded)
            return;
        if (!backend.Allowance.Take(login?.Uid ?? 0, from, Weight, message.Length))
        {
            End();
            return;
        }
        using var turn = login is { Uid: var uid } ? await backend.Allowance.WaitForTurn(uid) : null;
        if (message is [Frames.Pong, ..])
        {
            await NotePresence();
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
                if (topic == Topic.Chat)
                    await TellHistories();
                break;
            case (PacketKind.Disconnect, { } topic):
                joined.TryRemove(topic, out _);
                backend.Push.Seat(this, topic);
                break;
            case (PacketKind.Event, { } topic) when joined.ContainsKey(topic) && packet!.ReadEvent(encoder) is var (name, arguments):
                await HearEvent(topic, name, arguments.FirstOrDefault());
                if (packet.AckId != null)
                    Send(new(PacketKind.Ack, packet.Namespace, "[]", packet.AckId));
                break;
            case (null, _):
                End();
                break;
        }
    }

    async Task HearEvent(Topic topic, string name, object? argument)
    {
        if (login == null)
        {
            // In any namespace, since some clients open a connection for each.
            if (name == SocketIOSubManager.EVT_AUTHENTICATION)
                await Authenticate(topic, argument);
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
                await NotePresence();
                break;
            case (Topic.Chat, ChatSubWorker.EVT_MESSAGE) when argument is Dictionary<string, object?> said:
                await backend.WorkInTurn(call =>
                    Talk.Hear(call.Visit(login.Uid), said.GetValueOrDefault("roomType") as string, said.GetValueOrDefault("msg") as string, call));
                break;
            case (Topic.Chat, ChatSubWorker.EVT_REJOIN):
                await TellHistories(isGuildOnly: true);
                break;
        }
    }

    /// <summary>Whoever answers is not away, however long they ask for nothing; and this is how the world moves while they watch.</summary>
    async Task NotePresence()
    {
        if (login == null || !CheckLogin() || (Now - lastCatchUp).Duration() < catchUpPause)
            return;
        lastCatchUp = Now;
        await backend.WorkInTurn(Visit);
    }

    /// <summary>One try for a connection.</summary>
    async Task Authenticate(Topic topic, object? argument)
    {
        var credentials = CallBody.Parse(Encoding.UTF8.GetBytes(JsonUtil.Plain.Write(new Dictionary<string, object?>
        {
            ["orvAuth"] = (argument as Dictionary<string, object?>)?.GetValueOrDefault("orvAuth"),
        })));
        uint uid = backend.Accounts.Identify(credentials.AccountId, credentials.Token, Now);
        if (uid == 0)
        {
            Emit(topic, SocketIOSubManager.EVT_UNAUTHORIZED);
            End();
            return;
        }
        login = new(uid, backend.Accounts.GetExpiry(credentials.Token));
        foreach (var each in joined.Keys)
            TakeSeats(each);
        Emit(topic, SocketIOSubManager.EVT_AUTHENTICATED, new JsonText($"{uid}"));
        await TellHistories();
    }

    Person Visit(Call call)
    {
        var me = call.Visit(login!.Uid);
        if (joined.ContainsKey(Topic.Chat))
            SmallTalk.CatchUpEverybodysRoom(me, call);
        return me;
    }

    async Task TellHistories(bool isGuildOnly = false)
    {
        if (login == null || !joined.ContainsKey(Topic.Chat))
            return;
        await backend.WorkInTurn(Visit);
        // Sent in its turn: no line can come between reading a history and sending it, and so be lost.
        await backend.WorkInTurn(call =>
        {
            if (!isGuildOnly)
                Tell(call, new ChatRoom(ChatRoom.Everybody, call).History(), ChatSubWorker.ChatRoomType.GLOBAL);
            var guild = call.People.Find(login.Uid)!.Guild?.Guild;
            Tell(call, guild == null ? new("[]") : new ChatRoom(guild.uid, call).History(), ChatSubWorker.ChatRoomType.GUILD);
            return true;
        });

        void Tell(Call call, JsonText lines, ChatSubWorker.ChatRoomType room) =>
            call.Outbox.Answer(() => Emit(Topic.Chat, ChatSubWorker.EVT_HISTORY, lines, new($"\"{room}\"")));
    }

    /// <summary>The server chooses the rooms, never the client.</summary>
    void TakeSeats(Topic topic)
    {
        if (login != null && topic == Topic.Updates)
            backend.Push.Seat(this, topic, Room.OfPlayer(login.Uid));
        else if (login != null && topic == Topic.Chat)
            backend.Push.Seat(this, topic, Room.OfPlayer(login.Uid, topic), Room.OfEverybody);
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
