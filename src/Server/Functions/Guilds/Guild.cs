using System.Globalization;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using static Orvane.SocketIO.DataUpdates.DataUpdatesSubWorker;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.Zarkona.Server;

/// <summary>One guild for the time of a call. It asks for nobody's rights; whoever changes it has done that. Members hear of every change.</summary>
sealed class Guild(Charter charter, Call call)
{
    public uint Gid => Profile.uid;
    public Charter Charter => charter;
    public DbGuild Profile => charter.profile;
    public JoinRequests Requests => new(this, call);
    public bool IsOfNeighbours => NeighbourGuilds.Has(Gid);
    public bool IsFull => Seats.Count >= Rules.maxPlayersInGuild;

    /// <summary>By rank, then by how long they have sat there.</summary>
    public List<Seat> Seats => !IsWritten ? FirstSeats() : call.Store.AskRows(
        static row => new Seat((uint)row.GetInt64(0), row.GetInt32(1), DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(2)), row.GetInt32(3)),
        "SELECT uid, rank, joined, points FROM members WHERE gid = @0 ORDER BY rank DESC, joined, uid", Gid);

    static GuildsData Rules => GetData()!;

    /// <summary>Without what was said while the clock was ahead.</summary>
    ILookup<uint, DateTimeOffset> TimesOfLines => field ??= Room.Last(ChatRoom.Told).Where(line => line.time <= call.Now)
        .ToLookup(static line => line.playerId, static line => line.time);

    bool IsWritten => call.Store.Ask<bool>("SELECT 1 FROM guilds WHERE gid = @0", Gid);

    ChatRoom Room => new(Gid, call);

    public Seat? SeatOf(uint uid) => Seats.Find(seat => seat.Uid == uid);

    /// <summary>The profile with the numbers of this moment.</summary>
    public DbGuild Describe()
    {
        var seats = Seats;
        Profile.id = Text(Gid);
        Profile.numPlayers = Rules.numPlayersPrefix + Text((uint)seats.Count);
        Profile.guildPoints = (uint)seats.Sum(seat => Who(seat).Standing.trophies);
        return Profile;
    }

    public GuildInfo List()
    {
        var seats = Seats;
        return new()
        {
            profile = Describe(),
            leaderLastOnlineAt = SeenAt(Who(seats[0])),
            members = seats.ConvertAll(Member),
            simplePlayerDatas = [.. seats.Select(Who).Select(who => new PlayerDataSimple
            {
                uid = who.Uid,
                id = who.Id,
                playerName = who.Name,
                isNameHighlight = who.IsNameHighlighted,
                teamLvl = who.TeamLevel,
                updatedAt = SeenAt(who),
            })],
            uidToDonationPts = seats.ToDictionary(static seat => Text(seat.Uid), static seat => (uint)seat.Points),
            uidToMMR = seats.ToDictionary(static seat => Text(seat.Uid), seat => (uint)Who(seat).Standing.trophies),
        };
    }

    public DbGuildMember Member(Seat seat) =>
        new() { pid = seat.Uid, gid = Gid, gRank = (ushort)seat.Rank, createdAt = seat.Joined, updatedAt = SeenAt(Who(seat)) };

    public void Save()
    {
        if (IsOfNeighbours && !IsWritten)
            FirstSeats().ForEach(Write);
        Profile.updatedAt = call.Now;
        call.Store.Do("INSERT INTO guilds (gid, beat, json) VALUES (@0, 0, @1) ON CONFLICT DO UPDATE SET json = excluded.json",
            Gid, FullSerializerUtil.Serialize(charter));
    }

    /// <summary>For somebody without a guild. What they have asked of other guilds is void.</summary>
    public void Admit(Person who, GuildRoles role = GuildRoles.GuildInitiate)
    {
        Save();
        Write(new(who.Uid, Rules.GetGuildRank(role), call.Now, 0));
        JoinRequests.Withdraw(who, call);
        Invitations.Drop(who, Gid, call);
        // What went on before comes first in the chat.
        var life = new GuildLife(Gid, call);
        if (!who.IsNeighbour)
            life.CatchUp(who);
        Room.Announce(new("Chat/Joined", (object?[])[who.Data.playerName]));
        if (!who.IsNeighbour)
            life.Remark(SmallTalk.Welcome, who);
        Hint();
    }

    /// <summary>A leader's place goes to the next in line, people before neighbours. A player's guild ends with its last person.</summary>
    public void Dismiss(Person who)
    {
        bool wasLeader = SeatOf(who.Uid)?.Role == GuildRoles.GuildLeader;
        Unseat(who);
        var heir = Seats.Find(static seat => !Neighbour.Has(seat.Uid));
        if (heir == null && !IsOfNeighbours)
        {
            Disband(who);
            return;
        }
        if (wasLeader)
            SetRole(Who(heir ?? Seats[0]), GuildRoles.GuildLeader);
        Room.Announce(new("Chat/Left", (object?[])[who.Data.playerName]));
        call.Outbox.PushGuild(Gid, EVT_GUILD_DONATION);
        Hint();
    }

    public void Disband(Person by)
    {
        foreach (var member in Seats.ConvertAll(Who))
        {
            Unseat(member);
            if (member != by)
                Notify(member, "Mail/GuildDisbanded");
        }
        foreach (var knock in Requests.List())
            Notify(call.People.Find(knock.fromPID)!, "Mail/GuildDisbanded");
        Requests.Clear();
        Invitations.Recall(Gid, call);
        Room.Clear();
    }

    public void SetRole(Person who, GuildRoles role)
    {
        call.Store.Do("UPDATE members SET rank = @1 WHERE uid = @0", who.Uid, Rules.GetGuildRank(role));
        if (role == GuildRoles.GuildLeader)
            Notify(who, "Mail/GuildLeader");
        Hint();
    }

    /// <summary>The old leader becomes the new one's right hand.</summary>
    public void HandOver(Person heir)
    {
        SetRole(Who(Seats[0]), GuildRoles.GuildColeader);
        SetRole(heir, GuildRoles.GuildLeader);
    }

    /// <summary>A letter about this guild, whose name goes into the term.</summary>
    public void Notify(Person who, string term) =>
        call.Post.Send(who,
            new Mail { type = nameof(Mail.MailType.GINFO), playerName = Profile.name, msg = new StringParamLoc(term, (object?[])[Profile.name]) });

    public void Hint() => call.Outbox.PushGuild(Gid, EVT_GUILD_INFO);

    static string Text(uint number) => number.ToString(CultureInfo.InvariantCulture);

    Person Who(Seat seat) => call.People.Find(seat.Uid)!;

    /// <summary>A neighbour may speak up at any time, whenever they are said to have been here last.</summary>
    DateTimeOffset SeenAt(Person who) => TimesOfLines[who.Uid].Append(who.Standing.seen).Max();

    /// <summary>In an older save, some of them are written down in another guild. They stay there.</summary>
    List<Seat> FirstSeats()
    {
        var seats = NeighbourGuilds.SeatsOf(Gid);
        var elsewhere = call.Store.AskAll<uint>("SELECT uid FROM members WHERE uid BETWEEN @0 AND @1", seats[^1].Uid, seats[0].Uid);
        return seats.FindAll(seat => !elsewhere.Contains(seat.Uid));
    }

    void Write(Seat seat) => call.Store.Do("INSERT INTO members (uid, gid, rank, joined, points) VALUES (@0, @1, @2, @3, @4)",
        seat.Uid, Gid, seat.Rank, seat.Joined.ToUnixTimeSeconds(), seat.Points);

    void Unseat(Person who)
    {
        call.Store.Do("DELETE FROM members WHERE uid = @0", who.Uid);
        // A player's request waits until its cards are collected; a neighbour never comes for them.
        if (who.IsNeighbour)
            call.Store.Do("DELETE FROM requests WHERE uid = @0", who.Uid);
        who.Own<Giving>().state.lastLeaveGuildAt = call.Now;
        call.Outbox.Push(who.Uid, EVT_GUILD_INFO);
    }
}
