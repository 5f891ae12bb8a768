/*
 * Checks how guilds are founded, joined, led, searched and disbanded, both among players and with
 * the neighbours that the server seats itself. Tests get players from Grown, found a guild with
 * Found and send further actions with Do, which insists on success, or Error, which returns the
 * refusal. GuildOf looks at a player's guild, and tests call it after moving the clock to see what
 * the time has brought. Where no action shows enough, InWorld reaches into the server's own state.
 */
using System.Text.Json.Nodes;
using Orvane.Zarkona;
using Orvane.Zarkona.Server;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.Server.Tests;

public sealed class GuildTests : WorldTest
{
    /// <summary>
    /// Neighbour guilds: Open admits at once, Closed only after a request has been answered, and
    /// Choosy turns a Grown player away with LOWER_THAN_MLV.
    /// </summary>
    const uint Open = 9_000_000, Closed = 9_000_003, Choosy = 9_000_070;

    /// <summary>
    /// One flaw in each row. An asterisk is refused in its plain and its full-width form, a name of
    /// nothing but variation selectors counts as no name, and a bad description gets the same
    /// answer as a bad name. MMR_2000 is a known threshold but gets the answer of Choosy's door,
    /// while MMR_7 is refused outright.
    /// </summary>
    [Theory]
    [InlineData("x", "", null, "MMR_0", "INVALID_NAME")]
    [InlineData("The Early Geese*", "", null, "MMR_0", "INVALID_NAME")]
    [InlineData("The Early Geese＊", "", null, "MMR_0", "INVALID_NAME")]
    [InlineData("\uFE0F\uFE0F", "", null, "MMR_0", "INVALID_NAME")]
    [InlineData("Spoons", "you shit", null, "MMR_0", "INVALID_NAME")]
    [InlineData("Spoons", "", "no::such", "MMR_0", "REFUSED")]
    [InlineData("Spoons", "", null, "MMR_7", "REFUSED")]
    [InlineData("Spoons", "", null, "MMR_2000", "LOWER_THAN_MLV")]
    public async Task A_bad_profile_founds_nothing(string name, string description, string? iconID, string minTrophy, string error)
    {
        var ada = await Grown();
        var guildCreationProfile = new GuildCreationProfile { name = name, description = description, iconID = iconID, minTrophy = minTrophy };
        Assert.Equal(error, await Error(ada, "create", new { guildCreationProfile }));
        Assert.Null(await GuildOf(ada));
    }

    [Fact]
    public async Task The_blanks_of_other_keyboards_are_blanks()
    {
        var guildCreationProfile = new GuildCreationProfile { name = "山田\u3000一家", description = "À table\u00A0!\nMerci", iconID = null };
        var guild = (await Do(await Grown(), "create", new { guildCreationProfile })).Read<GuildInfo>("guildInfo").profile!;
        // The ideographic space U+3000 and the no-break space U+00A0 become plain spaces, while
        // the line break in the description is kept.
        Assert.Equal(("山田 一家", "À table !\nMerci"), (guild.name, guild.description));
    }

    /// <summary>
    /// Grown gives 600 gold, which pays for one guild but not for a second, so founding must cost
    /// more than 300.
    /// </summary>
    [Fact]
    public async Task Founding_costs_gold_and_a_disbanded_guild_never_comes_back()
    {
        var (ada, bea) = (await Grown(), await Grown());
        uint first = await Found(ada);
        await Do(bea, "join-request-open", new { gid = first });
        await Do(ada, "disband");
        // Bea never left by herself; the disbanding has to remove every member, or she could not
        // found her own guild below.
        Assert.Null(await GuildOf(bea));
        Assert.Equal("REFUSED", await Error(ada, "create", new { guildCreationProfile = new GuildCreationProfile { name = "Too Dear", iconID = null } }));
        // The number must not be used again, or the old guild's number would lead to Bea's new
        // guild.
        Assert.NotEqual(first, await Found(bea));
        Assert.Equal("INACTIVE_GUILD", await Error(ada, "join-request-open", new { gid = first }));
    }

    [Fact]
    public async Task A_disbanded_guild_answers_who_has_asked_and_takes_its_invitations_back()
    {
        var (ada, bea, cleo) = (await Grown(), await Grown(), await Grown());
        uint gid = await Found(ada, GuildInvMode.MOD_I);
        static async Task<Mail[]> MailOf(Gamer who) => (await who.Call("Mailbox", "list")).Read<Mail[]>("mails");
        await Do(bea, "join-request-inviteonly", new { gid });
        await Do(ada, "invite", new { invitedPlayerID = (await cleo.Player()).id });
        // Taken while the invitation is still in the box, so that the comparison after the
        // disbanding can tell which mail is gone.
        var before = await MailOf(cleo);
        await Do(ada, "disband");
        Assert.Single(await MailOf(bea), mail => mail.type == "GINFO" && mail.playerName == "Spare Chairs");
        // ExceptBy leaves the mails whose id was there before and is missing now; there must be
        // exactly one, and it must come from this guild.
        Assert.Equal(gid, Assert.Single(before.ExceptBy((await MailOf(cleo)).Select(mail => mail.id), mail => mail.id)).fromGID);
    }

    [Fact]
    public async Task A_neighbour_whom_an_older_save_seats_elsewhere_stays_there()
    {
        const uint other = Open + 5;
        var (ada, bea) = (await Grown(), await Grown());
        await Do(ada, "join-request-open", new { gid = other });
        uint stayer = NeighbourGuilds.SeatsOf(Open)[^1].Uid;
        // Seats the last neighbour of Open in another guild by writing the row directly, before
        // this test first looks at Open. Seating Open afterwards must then pass over him.
        InWorld(call => call.Store.Do("INSERT INTO members (uid, gid, rank, joined, points) VALUES (@0, @1, 100, 0, 0)", stayer, other));
        Assert.Null((await Do(bea, "list", new { guildID = Open })).Read<GuildInfo>("guildInfo").GetGuildMember(stayer));
        await Do(bea, "join-request-open", new { gid = Open });
        Assert.NotNull((await GuildOf(ada))!.GetGuildMember(stayer));
    }

    [Fact]
    public async Task Neighbours_take_their_requests_for_cards_with_them()
    {
        var ada = await Grown();
        await Found(ada);
        long Rows() => InWorld(call => call.Store.Ask<long>("SELECT COUNT(*) FROM requests"));
        // Looking at the guild an hour later, twice, gives neighbours time to arrive and then to
        // ask for cards.
        for (int visit = 0; visit < 2; visit++)
        {
            Clock.Now += TimeSpan.FromHours(1);
            await GuildOf(ada);
        }
        // Without this check the zero at the end would prove nothing, as there might never have
        // been a request.
        Assert.NotEqual(0, Rows());
        await Do(ada, "disband");
        Assert.Equal(0, Rows());
    }

    [Fact]
    public async Task A_door_lets_in_only_whom_it_should()
    {
        var ada = await Grown();
        // Join without a preparation gives a player for whom guilds are still locked.
        Assert.Equal("NOT_UNLOCKED", await Error(await Join(), "join-request-open", new { gid = Open }));
        Assert.Equal("REFUSED", await Error(ada, "join-request-open", new { gid = Closed }));
        Assert.Equal("LOWER_THAN_MLV", await Error(ada, "join-request-open", new { gid = Choosy }));
        await Do(ada, "join-request-inviteonly", new { gid = Closed });
        // The request went through, but nobody has answered it yet; two minutes later the
        // neighbours have let her in.
        Assert.Null(await GuildOf(ada));
        Clock.Now += TimeSpan.FromMinutes(2);
        // All of the neighbours' seats and Ada herself.
        Assert.Equal(NeighbourGuilds.SeatsOf(Closed).Count + 1, (await GuildOf(ada))!.GetMemberCount());
        Assert.Equal("ALREADY_IN_GUILD", await Error(ada, "join-request-open", new { gid = Open }));
    }

    [Fact]
    public async Task Neighbours_answer_and_give_after_the_clock_was_ahead()
    {
        var (ada, bea) = (await Grown(), await Grown());
        uint gid = await Found(ada);
        // From here on, joins, chat lines and requests are stamped almost a year ahead; the clock
        // is set back below, and the neighbours must not wait until it has caught up.
        Clock.Now += TimeSpan.FromDays(364);
        await Do(bea, "join-request-inviteonly", new { gid = Closed });
        Assert.NotEqual(1, (await GuildOf(ada))!.GetMemberCount());
        Assert.Equal(1, AnswersAfterALine());
        // The pattern always matches and only gives the visit a name inside the expression; the
        // null branch is never taken.
        InWorld(call => call.Visit(ada.Uid) is var me ? new CardRequests(call).Open(me, gid, me.Data.GetPlayerUnits()[0].GetStarUnitData()!, call.Now) : null);

        Clock.Now -= TimeSpan.FromDays(364);
        // Two in total: the answer from the time ahead is still among the kept lines, and a new
        // one has been added.
        Assert.Equal(2, AnswersAfterALine());
        Clock.Now += TimeSpan.FromMinutes(2);
        Assert.Equal(Closed, (await GuildOf(bea))!.GetGuildUID());
        // Ada's request was opened while the clock was ahead, and cards must reach it all the same
        // after the clock went back.
        Assert.NotEqual(0, InWorld(call => new CardRequests(call).Of(call.Visit(ada.Uid)).Single().GetTotalCardsReceived()));

        // Gives the neighbours the chance to answer Ada, then counts the answers among all the
        // lines the room keeps, so the number is a running total and not that of one call.
        int AnswersAfterALine() => InWorld(call =>
        {
            new GuildLife(gid, call).Answer(call.Visit(ada.Uid));
            return new ChatRoom(gid, call).Last(ChatRoom.Kept).Count(line => SmallTalk.Answer.Terms.Contains(line.locMsg?.term));
        });
    }

    [Fact]
    public async Task Of_two_who_take_the_last_seat_one_gets_it()
    {
        // Leaves one of the 30 seats free. If 20 neighbours sat there, the loop would run from 21
        // to 29 and add nine players, which makes 29.
        for (int seat = NeighbourGuilds.SeatsOf(Open).Count + 1; seat < 30; seat++)
            await Do(await Grown(), "join-request-open", new { gid = Open });
        Gamer[] rivals = [await Grown(), await Grown()];
        // Both requests are under way together, so either rival may win. Sorting puts null, the
        // success, before the error text and makes the expected order certain.
        string?[] errors = await Task.WhenAll(rivals.Select(rival => Error(rival, "join-request-open", new { gid = Open })));
        Assert.Equal([null, "AT_MAX_MEMBERS"], errors.Order());
    }

    /// <summary>
    /// Each row lists what the rank may not do. An initiate is refused all eight actions, an elder
    /// may kick and invite, and a co-leader lacks only disbanding and handing over the lead.
    /// </summary>
    [Theory]
    [InlineData(GuildRoles.GuildInitiate, "kick invite accept-join-request change-gprofile promote disband transfer-leader afk-leader-transfer")]
    [InlineData(GuildRoles.GuildElder, "accept-join-request change-gprofile promote disband transfer-leader")]
    [InlineData(GuildRoles.GuildColeader, "disband transfer-leader")]
    public async Task A_rank_cannot_do_what_the_rules_deny_it(GuildRoles role, string actions)
    {
        var (ada, bea, cleo) = (await Grown(), await Grown(), await Grown());
        uint gid = await Found(ada);
        await Do(bea, "join-request-open", new { gid });
        await Do(cleo, "join-request-open", new { gid });
        // Whoever joins starts as an initiate, so that row needs no promotion.
        if (role != GuildRoles.GuildInitiate)
            await Do(ada, "promote", new { promotedPlayerID = bea.Uid, promotedRole = role.ToString() });
        // One set of keys serves all the actions. It holds neither a mailID nor a profile, so the
        // rank must be checked before those are looked for.
        var keys = new { kickedPlayerID = cleo.Uid, promotedPlayerID = cleo.Uid, promotedRole = "GuildElder" };
        foreach (string action in actions.Split(' '))
            Assert.Equal("INSUFFICIENT_RANK", await Error(bea, action, keys));
        // Ada leads the guild, so none of the three ranks may kick or demote her.
        Assert.Equal("INSUFFICIENT_RANK", await Error(bea, "kick", new { kickedPlayerID = ada.Uid }));
        Assert.Equal("INSUFFICIENT_RANK", await Error(bea, "demote", new { demotedPlayerID = ada.Uid, demotedRole = "GuildElder" }));
    }

    [Fact]
    public async Task A_request_is_answered_once_and_only_by_its_own_guild()
    {
        var (ada, bea, cleo) = (await Grown(), await Grown(), await Grown());
        uint gid = await Found(ada, GuildInvMode.MOD_I);
        await Found(cleo);
        await Do(bea, "join-request-inviteonly", new { gid });
        // Asking again is no error, but it must not bring a second mail, as Assert.Single shows on
        // the next line.
        await Do(bea, "join-request-inviteonly", new { gid });
        ulong mailID = Assert.Single((await Do(ada, "list-gmail")).Read<Mail[]>("mails")).id;
        // Cleo leads a guild of her own, so her rank would do; she is refused because the request
        // belongs to Ada's guild.
        Assert.Equal("ALREADY_PROCESSED", await Error(cleo, "accept-join-request", new { mailID }));
        await Do(ada, "accept-join-request", new { mailID });
        Assert.Equal("ALREADY_PROCESSED", await Error(ada, "reject-join-request", new { mailID }));
        Assert.Equal(gid, (await GuildOf(bea))!.GetGuildUID());
    }

    /// <summary>
    /// A new player finds one invitation in the mailbox. Nobody else can accept it by its id, and
    /// once used it does not return, even after leaving the guild.
    /// </summary>
    [Fact]
    public async Task The_one_invitation_is_its_readers_alone()
    {
        var (ada, bea) = (await Grown(), await Grown());
        async Task<Mail[]> Invitations() => [.. (await ada.Call("Mailbox", "list")).Read<Mail[]>("mails").Where(mail => mail.type == "GINVITE")];
        var letter = Assert.Single(await Invitations());
        Assert.Equal("ALREADY_PROCESSED", await Error(bea, "invite-accept", new { mailID = letter.id }));
        Assert.Equal(letter.fromGID, (await Do(ada, "invite-accept", new { mailID = letter.id })).Read<GuildInfo>("guildInfo").GetGuildUID());
        await Do(ada, "leave");
        Assert.Empty(await Invitations());
    }

    /// <summary>
    /// Five minutes bring the first neighbour, and nine days fill the guild to twelve with Ada
    /// counted. Bea joins after them all and still becomes leader when Ada goes; when Bea leaves
    /// too, no player remains and the guild is closed.
    /// </summary>
    [Fact]
    public async Task Neighbours_come_until_there_are_twelve_and_a_person_inherits_before_them()
    {
        var (ada, bea) = (await Grown(), await Grown());
        uint gid = await Found(ada);
        Clock.Now += TimeSpan.FromMinutes(5);
        Assert.Equal(2, (await GuildOf(ada))!.GetMemberCount());
        Clock.Now += TimeSpan.FromDays(9);
        Assert.Equal(12, (await GuildOf(ada))!.GetMemberCount());
        await Do(bea, "join-request-open", new { gid });
        await Do(ada, "leave");
        Assert.Equal((int)GuildRoles.GuildLeader, (await GuildOf(bea))!.GetGuildMember(bea.Uid)!.gRank);
        await Do(bea, "leave");
        Assert.Equal("INACTIVE_GUILD", await Error(bea, "list", new { guildID = gid }));
    }

    /// <summary>
    /// Refused after 27 days and granted after 29, so the limit lies between the two.
    /// </summary>
    [Fact]
    public async Task A_leader_who_stays_away_can_be_replaced()
    {
        var (ada, bea) = (await Grown(), await Grown());
        await Do(bea, "join-request-open", new { gid = await Found(ada) });
        Clock.Now += TimeSpan.FromDays(27);
        Assert.Equal("INSUFFICIENT_RANK", await Error(bea, "afk-leader-transfer"));
        Clock.Now += TimeSpan.FromDays(2);
        var guild = (await Do(bea, "afk-leader-transfer")).Read<GuildInfo>("guildInfo");
        Assert.Equal(bea.Uid, Assert.Single(guild.members!, member => member.gRank == (int)GuildRoles.GuildLeader).pid);
    }

    [Fact]
    public async Task A_search_lists_the_players_guilds_first_and_keeps_to_its_filter()
    {
        var ada = await Grown();
        uint gid = await Found(ada);
        async Task<DbGuild[]> Search(GuildSearchFilter filter) => (await Do(ada, "search", new { filter })).Read<DbGuild[]>("searchResults");
        // The guild just founded stands before the neighbours' guilds.
        Assert.Equal(["Spare Chairs", "The Loud Kettles*"], (await Search(new())).Take(2).Select(guild => guild.name));
        // Part of a name is enough, in any case; the filter for the kind of door then narrows the
        // result, and a number as keyword finds the guild by its id.
        Assert.Equal(Closed, (await Search(new() { keywords = "BORROWED SP", invMode = "MOD_I" })).Single().uid);
        Assert.Empty(await Search(new() { keywords = "BORROWED SP", invMode = "MOD_O" }));
        Assert.Equal(Choosy, Assert.Single(await Search(new() { keywords = "9000070", minTrophy = "MMR_0" })).uid);
    }

    /// <summary>
    /// Gives null when the action succeeded, so comparing with an error also catches an action that
    /// should have been refused.
    /// </summary>
    static async Task<string?> Error(Gamer who, string action, object? keys = null) =>
        (await who.Call("GuildsEvent", action, keys))["errorMessage"]?.GetValue<string>();

    static async Task<JsonObject> Do(Gamer who, string action, object? keys = null)
    {
        var reply = await who.Call("GuildsEvent", action, keys);
        Assert.Null(reply["errorMessage"]);
        return reply;
    }

    /// <summary>
    /// The reply leaves out guildInfo for a player without a guild, and that becomes null here
    /// instead of an exception from Read.
    /// </summary>
    static async Task<GuildInfo?> GuildOf(Gamer who) =>
        await Do(who, "listAll") is var reply && reply.ContainsKey("guildInfo") ? reply.Read<GuildInfo>("guildInfo") : null;

    static async Task<uint> Found(Gamer who, GuildInvMode door = GuildInvMode.MOD_O) =>
        (await Do(who, "create", new { guildCreationProfile = new GuildCreationProfile { name = "Spare Chairs", iconID = null, invMode = door.ToString() } }))
        .Read<GuildInfo>("guildInfo").GetGuildUID();

    /// <summary>
    /// Team level 3 is enough for guilds, and the gold is enough for one founding.
    /// </summary>
    Task<Gamer> Grown() => Join(new Preparation { TeamLevel = 3, Gold = 600 });
}
