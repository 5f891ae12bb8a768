/*
 * Tests the giving of hero cards within a guild, and the computer-run neighbours who keep a guild
 * company. A member asks for a hero, others give through donate-unit, and the one who asked
 * collects with claim-donation; Ask, Give and Collect wrap these steps. Table seats real players
 * in a new guild, while AmongNeighbours puts one into a guild of neighbours. Cards adds up the
 * stock of several players, so tests can check that no card is made or lost on the way. What
 * neighbours say is read back from the ChatRoom by its term.
 */
using System.Text.Json.Nodes;
using Orvane.SocketIO.Chat;
using Orvane.Zarkona;
using Orvane.Zarkona.Inventory;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public sealed class DonationTests : WorldTest
{
    static readonly Preparation member = new() { TeamLevel = 5, Gold = 1000, CardsOfEach = 30 };

    /// <summary>
    /// A requestId makes it possible to send the very same request twice, as a client does that got
    /// no reply.
    /// </summary>
    static Task<JsonObject> Do(Gamer who, string action, object? keys = null, string? requestId = null) => who.Call("GuildsEvent", action, keys, requestId);

    static async Task<List<dbGuildDonation>> Requests(Gamer who) => (await Do(who, "list-unit-requests")).Read<List<dbGuildDonation>>("donations");

    /// <summary>
    /// Returns the error text, so null means that the gift was accepted.
    /// </summary>
    static async Task<string?> Give(Gamer who, dbGuildDonation request, int count = 1, string? requestId = null) =>
        (string?)(await Do(who, "donate-unit", new { donateId = request.id, donateCount = count }, requestId))["errorMessage"];

    /// <summary>
    /// Gives an empty list if the claim brought nothing, so callers can add up the cards without
    /// checking for a refusal first.
    /// </summary>
    static async Task<List<DonationNameAndCount>> Collect(Gamer who, dbGuildDonation request) =>
        await Do(who, "claim-donation", new { donationId = request.id }) is var reply && reply.ContainsKey("donorNamesAndCount")
            ? reply.Read<List<DonationNameAndCount>>("donorNamesAndCount") : [];

    string Common(Gamer who) => InWorld(call =>
        call.Visit(who.Uid).Data.GetPlayerUnits().Select(hero => hero.GetStarUnitData()!).First(hero => hero.tier == StarUnitData.Tier.Common).unitID);

    int Cards(string hero, params Gamer[] owners) =>
        InWorld(call => owners.Sum(who => call.Visit(who.Uid).Data.GetInventoryItemCount(ItemType.UNIT_SHARD, hero)));

    async Task<dbGuildDonation> Ask(Gamer who)
    {
        await Do(who, "request-unit", new { unitId = Common(who) });
        // The list also holds what other members ask for, so it is narrowed to this player. Last
        // throws if the request was not accepted.
        return (await Requests(who)).Last(request => request.pid == who.Uid);
    }

    /// <summary>Real players in a guild of their own; the first leads it.</summary>
    async Task<Gamer[]> Table(int seats, string name = "Soup First")
    {
        var mates = new Gamer[seats];
        for (int i = 0; i < seats; i++)
            mates[i] = await Join(member);
        var profile = InWorld(_ => new GuildCreationProfile { name = name });
        uint gid = (await Do(mates[0], "create", new { guildCreationProfile = profile })).Read<GuildInfo>("guildInfo").GetGuildUID();
        // With one seat there is nobody left to join, and the guild consists of its leader.
        foreach (var mate in mates[1..])
            await Do(mate, "join-request-open", new { gid });
        return mates;
    }

    async Task<Gamer> AmongNeighbours()
    {
        var ann = await Join(member with { Name = "Ann" });
        await Do(ann, "join-request-open", new { gid = NeighbourGuilds.FirstGid });
        return ann;
    }

    /// <summary>
    /// Finds the lines by their term rather than their wording, and only among those the room still
    /// keeps.
    /// </summary>
    List<ChatMessage> Said(SmallTalk.Occasion occasion) =>
        InWorld(call => new ChatRoom(NeighbourGuilds.FirstGid, call).Last(ChatRoom.Kept).FindAll(line => occasion.Terms.Contains(line.locMsg?.term)));

    [Fact]
    public async Task Neighbours_repeat_nothing_that_was_said_next_door_and_were_last_seen_when_they_spoke()
    {
        var ann = await AmongNeighbours();
        // Twelve rounds of four hours, two days in all, each with a newly opened chat.
        for (int hour = 0; hour < 48; hour += 4)
        {
            Clock.Now += TimeSpan.FromHours(4);
            using var line = await Line.OpenChat(Server, ann.Client);
            await line.Events();
            var people = (await Do(ann, "listAll")).Read<GuildInfo>("guildInfo").simplePlayerDatas!;
            // Whoever has spoken must have been seen at that time or later.
            Assert.All(Said(SmallTalk.Idle), said => Assert.True(people.Single(who => who.uid == said.playerId).updatedAt >= said.time));
        }
        var nextDoor = InWorld(call => new ChatRoom(ChatRoom.Everybody, call).Last(ChatRoom.Kept));
        Assert.NotEmpty(Said(SmallTalk.Idle));
        // The distance counts in both directions: the same term five hours before or after in the
        // room for everybody would fail, one seven hours away would not.
        Assert.All(Said(SmallTalk.Idle), said => Assert.DoesNotContain(nextDoor, line =>
            line.locMsg?.term == said.locMsg!.Value.term && (line.time - said.time).Duration() < TimeSpan.FromHours(6)));
    }

    [Fact]
    public async Task Cards_go_from_one_to_the_other_once_and_the_donor_is_paid()
    {
        var mates = await Table(2);
        var (ann, bob) = (mates[0], mates[1]);
        var request = await Ask(ann);
        var (annHad, bobHad, gold) = (Cards(request.unitId!, ann), Cards(request.unitId!, bob), (await bob.Player()).GetResourceCount(SpecType.GOLD));

        Assert.Null(await Give(bob, request, 2, "gift"));
        // The same requestId again: it is answered like the first time, but must not count again.
        // Otherwise bob would be four cards short instead of two.
        Assert.Null(await Give(bob, request, 2, "gift"));
        // Bob gave the cards but did not ask for them, so he cannot collect them.
        await AssertChangesNothing(() => Do(bob, "claim-donation", new { donationId = request.id }));
        Assert.Equal([(bob.Uid, 2u)], (await Collect(ann, request)).Select(donor => (donor.uid, donor.count)));
        Assert.Empty(await Collect(ann, request));

        // Two cards pay the donor 10 gold, five for each.
        Assert.Equal((annHad + 2, bobHad - 2, gold + 10),
            (Cards(request.unitId!, ann), Cards(request.unitId!, bob), (await bob.Player()).GetResourceCount(SpecType.GOLD)));
        Assert.Equal(2u, (await Do(ann, "listAll")).Read<GuildInfo>("guildInfo").GetDonationPoints(bob.Uid));
    }

    [Fact]
    public async Task What_the_rules_deny_is_refused_and_moves_no_card()
    {
        var mates = await Table(3);
        var (ann, bob, stranger) = (mates[0], mates[1], (await Table(1, "Other Soup"))[0]);
        var request = await Ask(ann);
        int all = Cards(request.unitId!, [.. mates, stranger]);

        (Gamer Who, int Count)[] tries = [(ann, 1), (stranger, 1), (bob, 0), (bob, -1), (bob, 5), (bob, int.MaxValue)];
        foreach (var (who, count) in tries)
            Assert.Equal("REFUSED", await Give(who, request, count));
        // Ann already has an open request, so a second one is refused.
        Assert.Equal("REFUSED", TestClient.Text(await Do(ann, "request-unit", new { request.unitId }), "errorMessage"));
        Assert.Equal("REFUSED", TestClient.Text(await Do(bob, "request-unit", new { unitId = "Nobody" }), "errorMessage"));
        await Do(mates[2], "leave");
        // Going out and coming back does not help: the member is in the guild again, yet may not
        // give to a request that was open before.
        await Do(mates[2], "join-request-open", new { request.gid });
        Assert.Equal("REFUSED", await Give(mates[2], request));
        // Bob was free to give until now. After 25 hours the request is too old to take a card.
        Clock.Now += TimeSpan.FromHours(25);
        Assert.Equal("REFUSED", await Give(bob, request));
        Assert.Equal(all, Cards(request.unitId!, [.. mates, stranger]));
    }

    [Fact]
    public async Task Of_two_who_fill_a_request_at_the_same_moment_one_keeps_the_card()
    {
        var mates = await Table(6);
        var request = await Ask(mates[0]);
        int all = Cards(request.unitId!, mates);
        // Leaves room for just one card. Seats 1 to 3 give in turn, so that the two rivals in
        // seats 4 and 5 have given nothing yet.
        for (int card = 0; card < request.maxCount - 1; card++)
            Assert.Null(await Give(mates[1 + card % 3], request));

        // Either may win. Order puts null before any text, so the expected pair fits both
        // outcomes.
        Assert.Equal([null, "REFUSED"], (await Task.WhenAll(Give(mates[4], request), Give(mates[5], request))).Order());
        Assert.Equal(request.maxCount, (await Collect(mates[0], request)).Sum(donor => donor.count));
        // The cards given are collected by now, so the sum is whole only if the loser of the race
        // has kept his card.
        Assert.Equal(all, Cards(request.unitId!, mates));
        Assert.Empty(await Requests(mates[0]));
    }

    [Fact]
    public async Task Who_is_sent_away_hears_no_more_and_still_gets_what_was_given()
    {
        var mates = await Table(3);
        var (ann, bob, outsider) = (mates[0], mates[1], (await Table(1, "Other Soup"))[0]);
        var request = await Ask(bob);
        await Give(ann, request);
        // Opened before bob is sent away, because the point is what a connection that is already
        // open still gets. The order is ann, bob, the third mate, the outsider.
        var lines = await Task.WhenAll(((Gamer[])[.. mates, outsider]).Select(who => Line.OpenChat(Server, who.Client)));
        await Do(ann, "kick", new { kickedPlayerID = bob.Uid });
        await Task.WhenAll(lines.Select(line => line.Events()));

        await lines[1].Chat("GUILD", "Let me in");
        // A raw frame in which bob asks to join the chat again. He must get no guild history by
        // it.
        await lines[1].Say("""42/chat,["rejoinChat",null]""");
        Assert.Empty((await ChatTests.Heard(lines[1])).Histories["GUILD"]);
        await lines[0].Chat("GUILD", "He is gone");
        List<string> heard = [];
        foreach (var line in lines)
            heard.Add(string.Concat((await ChatTests.Heard(line)).Said.Select(said => said.msg)));
        // Bob's own line is missing everywhere, so it reached nobody, and ann's reached only the
        // two who are still members.
        Assert.Equal(["He is gone", "", "He is gone", ""], heard);

        Assert.Equal("REFUSED", await Give(ann, request));
        // Being sent away stops further gifts but does not take back the card given before; bob
        // can still collect it once.
        Assert.Equal(1u, Assert.Single(await Collect(bob, Assert.Single(await Requests(bob)))).count);
        Assert.Empty(await Requests(bob));
        Array.ForEach(lines, line => line.Dispose());
    }

    [Fact]
    public async Task Neighbours_give_every_two_minutes_until_the_request_is_full()
    {
        var ann = await AmongNeighbours();
        var request = await Ask(ann);
        List<long> gifts = [];
        // The steps add up: 119 seconds bring nothing, 120 bring three cards, asking again at once
        // brings none, and two minutes later come three more. Three days then bring only what is
        // still missing, never more than maxCount.
        foreach (int seconds in (int[])[119, 1, 0, 120, 3 * 86400])
        {
            Clock.Now += TimeSpan.FromSeconds(seconds);
            gifts.Add((await Collect(ann, request)).Sum(donor => donor.count));
        }
        Assert.Equal([0, 3, 0, 3, request.maxCount - 6], gifts);
        // However many gifts there were, only one line speaks of giving, and its speaker bears the
        // star that ends a neighbour's name.
        Assert.EndsWith("*", Assert.Single(Said(SmallTalk.Giving)).name);
    }

    [Fact]
    public async Task A_neighbour_has_no_past_in_a_guild_that_it_has_just_joined()
    {
        var ann = (await Table(1))[0];
        // The clock stands still between the two, so ann's own request bears the same time as
        // founded and passes the check below.
        var (request, founded) = (await Ask(ann), Clock.Now);
        Clock.Now += TimeSpan.FromMinutes(6);
        // Within six minutes one neighbour has joined ann. Its requests and its chat lines must
        // not reach back before the guild existed.
        Assert.Equal(2, (await Do(ann, "listAll")).Read<GuildInfo>("guildInfo").GetMemberCount());
        Assert.All(await Requests(ann), open => Assert.True(open.createdAt >= founded && open.GetTotalCardsReceived() == 0));
        Assert.All(InWorld(call => new ChatRoom(request.gid, call).Last(ChatRoom.Kept)), line => Assert.True(line.time >= founded));
    }

    [Fact]
    public async Task Neighbours_welcome_ask_thank_answer_and_promote()
    {
        var ann = await AmongNeighbours();
        Assert.Equal("Ann", Assert.Single(Said(SmallTalk.Welcome)).locMsg?.parameters?[0]);
        Assert.Null(await Give(ann, (await Requests(ann))[0]));
        Assert.Single(Said(SmallTalk.Thanks));

        // Neighbours answer at most once in ten minutes: at once, not again after 9 minutes, and a
        // second time after the tenth.
        foreach (var (minutes, answers) in ((int, int)[])[(0, 1), (9, 1), (1, 2)])
        {
            Clock.Now += TimeSpan.FromMinutes(minutes);
            Assert.True(InWorld(call => Talk.Hear(call.Visit(ann.Uid), "GUILD", "Anybody?", call)));
            Assert.Equal(answers, Said(SmallTalk.Answer).Count);
        }

        GuildInfo guild;
        // Reads the guild anew before each round, so the value that ends the loop is the one whose
        // rank is checked after it. Until 100 points are reached, the rank must stay at 100.
        while ((guild = (await Do(ann, "listAll")).Read<GuildInfo>("guildInfo")).GetDonationPoints(ann.Uid) < 100)
        {
            Assert.Equal(100, guild.GetGuildMember(ann.Uid)!.gRank);
            Clock.Now += TimeSpan.FromDays(2);
            var open = await Requests(ann);
            Assert.InRange(open.Count, 1, 4);
            // Two days pass in each round, so requests from the round before must be gone and
            // newer ones must have taken their place.
            Assert.All(open, request => Assert.True(Clock.Now - request.createdAt < TimeSpan.FromHours(8.2)));
            // Gives card after card until one is refused. The gift comes first in the condition,
            // so a request for four or fewer still gets one.
            while (await Give(ann, open[0]) == null && open[0].maxCount > 4)
                continue;
        }
        Assert.Equal(1000, guild.GetGuildMember(ann.Uid)!.gRank);
    }
}
