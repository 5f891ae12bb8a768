/*
 * Checks the rules behind the calls, partly by working on the server's world directly through
 * InWorld and partly through a client's calls. The world checks cover neighbours, the calendar,
 * the post and the names of records. The store checks read SQLite's own counters to see what a
 * call prepared, wrote or kept. Where time matters a test moves Clock itself, so the order of its
 * steps is part of what it proves.
 */
using Orvane.Zarkona;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public sealed class MechanismTests : WorldTest
{
    [Fact]
    public void Every_neighbour_has_a_name_of_their_own_and_a_legal_team_of_their_arenas_strength() => InWorld(call =>
    {
        var all = call.People.NeighboursBetween(0, 10_000).ToList();
        // The star is asked for before Distinct, so a name without it, or one borne twice, does
        // not count towards the 2000.
        Assert.Equal(2000, all.Select(who => who.Data.playerName).Where(name => name!.EndsWith('*')).Distinct().Count());
        Assert.All(all, who =>
        {
            var team = who.Defence.OfType<PlayerUnitData>().ToList();
            Assert.Equal((who.Data.id, who.Data.playerName, who.Data.teamLvl), (who.Id, who.Name, who.TeamLevel));
            Assert.True(team.Count == 5 && Lineups.IsLegal(who.Data, who.Teams.defence));
            Assert.All(team, hero => Assert.True(call.Season.IsUnitUnlockedAtTier(hero.GetStarUnitData()!, who.Arena.tier)));
            // Strength is measured against what the neighbour's own trophies call for: at most 3
            // percent below it and 2 percent above.
            Assert.InRange(Lineups.StrengthOf(team) / NeighbourTeam.StrengthAt(who.Standing.trophies, call), 0.97, 1.02);
            // Low arenas need at least four elements among the five heroes; from tier 3 on, two
            // are enough.
            Assert.InRange(team.DistinctBy(hero => hero.GetElement()).Count(), who.Arena.tier <= 2 ? 4 : 2, 5);
            Assert.InRange(team.Count(hero => NeighbourTeam.IsHelper(hero.GetStarUnitData()!)), 1, 2);
        });
        // Both bounds belong to the range, and the order must be that of the full list, since
        // Assert.Equal compares sequences place by place.
        Assert.Equal(all.Where(who => who.Standing.trophies is >= 960 and <= 1080), call.People.NeighboursBetween(960, 1080));
        // OfType drops the null names of those without a guild, which leaves one head count for
        // each guild name.
        int[] tables = [.. all.Select(who => who.Guild?.Guild.name).OfType<string>().CountBy(name => name).Select(guild => guild.Value)];
        // 1600 members in 80 guilds make 20 on average, between 10 and 30.
        Assert.Equal((80, 1600, 10, 30), (tables.Length, tables.Sum(), tables.Min(), tables.Max()));
        // Sizes from 10 to 30 allow 21 different values at most; fewer than 15 would mean that the
        // guilds are too much alike.
        Assert.InRange(tables.Distinct().Count(), 15, 21);
        return true;
    });

    /// <summary>
    /// An event holds the first three days of the week and a draft the other four. At
    /// 2024-01-04T00:00Z the event is still number 1 but has ended, while draft 1 starts at that
    /// very moment; on 2024-01-08 event 2 takes over.
    /// </summary>
    [Theory]
    [InlineData("2024-01-01T00:00Z", 1, 0, "2024-01-01")]
    [InlineData("2024-01-03T23:59Z", 1, 0, "2024-01-01")]
    [InlineData("2024-01-04T00:00Z", 1, 1, "2024-01-04")]
    [InlineData("2024-01-08T00:00Z", 2, 1, "2024-01-08")]
    public void Events_and_drafts_take_turns(DateTimeOffset now, int eventNumber, int draftNumber, string runningSince)
    {
        var (liveEvent, draft) = (Calendar.Event(now), Calendar.Draft(now));
        Assert.Equal((eventNumber, draftNumber), (liveEvent.Number, draft.Number));
        // Single demands that just one of the two has not ended, so a gap or an overlap between
        // them fails here.
        Assert.Equal(runningSince, Assert.Single([liveEvent, draft], period => now < period.End).Start.ToString("yyyy-MM-dd"));
        Assert.True(liveEvent.Next > now && draft.Next > now);
    }

    /// <summary>Each stays prepared until the server ends.</summary>
    [Fact]
    public async Task The_same_calls_need_no_new_statements_at_another_time()
    {
        var ann = await Join();
        await Play();
        // Two rounds come before the count is read, so whatever a first or a repeated round needs
        // is already prepared.
        await Play();
        int before = Server.Backend.Store.Statements;
        // A statement with the time written into its text would be new after this step and raise
        // the count.
        Clock.Now += TimeSpan.FromSeconds(1);
        await Play();
        Assert.Equal(before, Server.Backend.Store.Statements);

        async Task Play()
        {
            await ann.Call("Matchmake", "ForfeitGame", new { dungeonAccessToken = (await ann.Search()).token });
            await ann.History();
            await ann.Trophies();
        }
    }

    [Fact]
    public async Task Mail_waits_while_it_holds_something_and_gives_it_once_to_its_owner()
    {
        var (ann, bob) = (await Join(), await Join());
        InWorld(call =>
        {
            call.Post.Send(call.Visit(ann.Uid), "Gift", LootData.Chest.ChestGold(7));
            Assert.Equal(["Gift", "Mail/Welcome"], call.Post.List(call.Visit(ann.Uid)).Select(mail => mail.msg.term));
            return true;
        });
        // After 31 days the welcome is gone from the list and only the gift is left, as Single
        // below demands.
        Clock.Now += TimeSpan.FromDays(31);
        Assert.Equal((false, true, false), InWorld(call =>
        {
            var me = call.Visit(ann.Uid);
            ulong id = Assert.Single(call.Post.List(me)).id;
            // Bob is refused ann's mail, ann gets it, and her second try is refused.
            return (call.Post.Take(call.People.Find(bob.Uid)!, id), call.Post.Take(me, id), call.Post.Take(me, id));
        }));
        // The gift's 7 are in the sum once; paid twice it would be 214.
        Assert.Equal(207, (await ann.Player()).GetResourceCount(SpecType.GOLD));
    }

    [Fact]
    public async Task A_sum_that_would_overflow_is_refused()
    {
        // With gold at the top of int, whatever the free chest adds would wrap around, so the
        // whole call must leave no trace.
        var ann = await Join(new() { Gold = int.MaxValue });
        await AssertChangesNothing(() => ann.Call("Inventory", "ClaimFreeChest"));
    }

    [Fact]
    public async Task Reads_write_nothing_and_do_not_tell_of_the_player()
    {
        var ann = await Join();
        // total_changes() counts the rows that SQLite has changed over this connection since it
        // was opened, so two equal readings mean that nothing was written through it in between.
        int Written() => Server.Backend.Store.Ask<int>("SELECT total_changes()");
        int before = Written();
        Clock.Now += TimeSpan.FromMinutes(1);
        foreach (var (function, action) in new[] { ("Teams", "list"), ("PvPEvent", "GetMyHistory"), ("PlayerPrefsEvent", "Get"), ("OrvLockEvent", "list") })
            Assert.False((await ann.Call(function, action)).ContainsKey("updatedPlayerData"));
        await ann.Call("PvPEvent", "List");
        Assert.Equal(before, Written());
    }

    [Fact]
    public async Task Only_the_last_few_answers_are_kept_under_short_ids()
    {
        var ann = await Join();
        for (int i = 0; i < 100; i++)
            await ann.Client.Rename($"Name {i}", $"call {i}");
        // This id was used for "Name 80". The old answer is given again and nothing is renamed,
        // which is why the name is still "Name 99" below. From call 80 to call 99 there are 20
        // answers, the least that the count at the end allows.
        await ann.Client.Rename("Eve", "call 80");
        // An id of 65 characters is refused before it can rename anyone.
        Assert.Equal("BAD_REQUEST", TestClient.Text(await ann.Client.Rename("Eve", new string('x', 65)), "errorMessage"));
        Assert.Equal("Name 99", (await ann.Player()).playerName);
        Assert.InRange(Server.Backend.Store.Ask<int>("SELECT count(*) FROM replies"), 20, 40);
    }

    [Fact]
    public void An_error_carries_its_data() =>
        Assert.Equal("""{"errorMessage":"FULL","result":{"mails":[1]}}""", new CallError("FULL", new() { ["mails"] = new[] { 1 } }).Write());

    /// <summary>
    /// Claims the name that the real Standing record bears, to bring about the clash below.
    /// </summary>
    [Record("Standing")]
    sealed class Namesake;

    [Fact]
    public void Records_need_names_of_their_own()
    {
        Assert.Throws<InvalidOperationException>(() => new RecordNames([typeof(Standing), typeof(Namesake)]));
        // A type that is no record is refused when it is asked for, not answered with an empty
        // one.
        Assert.Throws<InvalidOperationException>(() => InWorld(call => call.Records.Get<List<int>>(1)));
    }

    [Fact]
    public async Task A_full_disk_is_told_as_such_and_the_call_succeeds_when_there_is_room_again()
    {
        var client = await TestClient.Join(Server.Address);
        var store = Server.Backend.Store;
        // SQLite does not set this limit below the present size of the database, so the file stays
        // readable but can no longer grow.
        store.Ask<long>("PRAGMA max_page_count = 1");
        var status = System.Net.HttpStatusCode.OK;
        // Each round saves some 900 characters under a new key, so the free room in the pages runs
        // out after a while. The bound of 200 ends the loop if the refusal never comes, and the
        // assertion then fails.
        for (int i = 0; i < 200 && status == System.Net.HttpStatusCode.OK; i++)
            status = (await client.Send("PlayerPrefsEvent",
                new() { ["action"] = "Save", ["sequence"] = i, ["dictionaryNew"] = $$"""{"k{{i}}":"{{new string('x', 900)}}"}""" })).StatusCode;
        Assert.Equal(System.Net.HttpStatusCode.InsufficientStorage, status);
        store.Ask<long>("PRAGMA max_page_count = 1000000");
        await client.Rename("Pipkin");
        Assert.Equal("Pipkin", (await client.Player()).playerName);
    }
}
