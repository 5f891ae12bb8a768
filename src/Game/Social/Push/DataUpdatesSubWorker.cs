/*
 * Turns named socket messages into C# events, so that other code can listen without knowing the
 * socket. OnSocketAuthenticated gets a socket after each recognised login, hangs a handler on it
 * for each hint and then lets the base class store it; that stored socket also tells a first login
 * from a later one. The hints drop their packet, except for raids, where it is handed on. In the
 * other direction OnGuildIdChanged sends one message back over the same socket.
 */
using Orvane.Zarkona;

namespace Orvane.SocketIO.DataUpdates;

/// <summary>Passes on the server's hints that something has changed. They carry nothing: whoever cares asks for the news.</summary>
public sealed class DataUpdatesSubWorker : SocketIOSubWorker
{
    public delegate void DataUpdateDelegate();
    public delegate void DataUpdateDelegatePacket(Packet packet);

    public const string EVT_MAILBOX = "mailbox";
    public const string EVT_FRIENDS = "friends";
    public const string EVT_PVP = "pvp";
    public const string EVT_RAID = "raid";
    public const string EVT_GUILD_MAILBOX = "gMailbox";
    public const string EVT_GUILD_INFO = "gInfo";
    public const string EVT_GUILD_DONATION = "gDonation";
    public const string EVT_REJOIN = "rejoinDataUpdates";

    public event DataUpdateDelegate? onMailboxUpdated;
    public event DataUpdateDelegate? onFriendsListUpdated;
    public event DataUpdateDelegate? onPvPUpdated;
    public event DataUpdateDelegatePacket? onRaidUpdated;
    public event DataUpdateDelegate? onGuildMailboxUpdated;
    public event DataUpdateDelegate? onGuildInfoUpdated;
    public event DataUpdateDelegate? onGuildDonationUpdated;

    public static DataUpdatesSubWorker? GetInstance() => Service?.GetWorker<DataUpdatesSubWorker>();

    public override string? GetNamespace() => MetaSettingsData.Settings.dataUpdatesNS;

    public override void OnSocketAuthenticated(Socket socket)
    {
        void PassOn(string eventName, string what, Action<Packet> raise)
        {
            // Off without a handler clears the event's old handlers, so a socket that comes back
            // after a new login does not raise each hint twice.
            socket.Off(eventName);
            socket.On(eventName, (_, packet, _) =>
            {
                OrvDebug.Log($"[DataUpdatesManager] {what} Updated");
                raise(packet);
            });
        }

        PassOn(EVT_MAILBOX, "Mailbox", _ => onMailboxUpdated?.Invoke());
        PassOn(EVT_FRIENDS, "Friends List", _ => onFriendsListUpdated?.Invoke());
        PassOn(EVT_PVP, "PvP", _ => onPvPUpdated?.Invoke());
        PassOn(EVT_RAID, "Raid", packet => onRaidUpdated?.Invoke(packet));
        PassOn(EVT_GUILD_MAILBOX, "Guild Mailbox", _ => onGuildMailboxUpdated?.Invoke());
        PassOn(EVT_GUILD_INFO, "Guild Info", _ => onGuildInfoUpdated?.Invoke());
        PassOn(EVT_GUILD_DONATION, "Guild Donation", _ => onGuildDonationUpdated?.Invoke());
        socket.Off(Socket.Connect, OnBack);
        // Still looks at the socket of the login before: on the first login m_socket is null and
        // nothing was missed, from the second on OnBack is hung up.
        if (IsInitialized())
            socket.On(Socket.Connect, OnBack);
        // Has to stay last, since it sets m_socket and would make IsInitialized true on the first
        // login too.
        base.OnSocketAuthenticated(socket);
    }

    /// <summary>Has the server move the connection into the room of the player's new guild.</summary>
    public void OnGuildIdChanged(uint oldID, uint newID, GuildInfo? oldGuildInfo, GuildInfo? newGuildInfo)
    {
        if (oldID != newID && IsConnected())
            EmitSocketMessage(EVT_REJOIN, null);
    }

    /// <summary>Hints that came while the line was down are lost, so mail and guild are asked for again.</summary>
    void OnBack(Socket socket, Packet packet, object?[] args)
    {
        onMailboxUpdated?.Invoke();
        onGuildInfoUpdated?.Invoke();
    }
}
