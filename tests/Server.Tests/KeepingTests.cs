/*
 * Checks that what a client was told has happened outlasts restarts, kills, a failing disk and
 * damaged files. Many tests share a pattern: start a server on the folder, change something
 * through a client, stop or kill the server, tamper with its files, then start again and see what
 * the client finds and what server.Recovery reports. The state lies in players.db, its copy and
 * players.seal. A client moves to the next server with At and keeps its account. The scoped blocks
 * matter, for a server must have stopped before its files are exchanged.
 */
using System.Diagnostics;
using System.Text;
using Microsoft.Data.Sqlite;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

/// <summary>What a client was told has happened, whatever befalls the server afterwards.</summary>
public sealed class KeepingTests : IDisposable
{
    // The account in the saved games.
    const string OldId = "4shc40J7ikO7Gva83WQBcQ";
    const string OldSecret = "20b13e6ea2f568c478d8a9a31fb460314508b663167f94dfdfa97bc721b7d61b";

    readonly TestFolder folder = new();

    string Players => Path.Combine(folder.Players, "players.db");
    string Copy => Path.Combine(folder.Players, "players.copy.db");

    public void Dispose() => folder.Dispose();

    [Fact]
    public async Task A_call_that_is_sent_again_gets_its_first_answer_also_after_a_restart()
    {
        TestClient client;
        string first;
        using (var server = folder.Start())
        {
            client = await TestClient.Join(server.Address);
            first = (await client.Rename("Ann", "call 1")).ToJsonString();
            await client.Rename("Bob", "call 2");
            // The id of the call decides, not its content: Eve under the id of Ann's call gets
            // Ann's answer and changes nothing, so the name stays Bob.
            Assert.Equal(first, (await client.Rename("Eve", "call 1")).ToJsonString());
            Assert.Equal("Bob", (await client.Player()).playerName);
        }
        // The same must hold for a new server on the same folder, so the answers have to be stored
        // and not just remembered.
        using (var server = folder.Start())
        {
            client = client.At(server.Address);
            Assert.Equal(first, (await client.Rename("Eve", "call 1")).ToJsonString());
            Assert.Equal("Bob", (await client.Player()).playerName);
        }
    }

    [Fact]
    public async Task Only_changes_count_as_changes()
    {
        using var server = folder.Start();
        var client = await TestClient.Join(server.Address);
        string first = (await client.Call("OrvLockEvent", new() { ["action"] = "list" })).ToJsonString();
        Assert.Equal(first, (await client.Call("OrvLockEvent", new() { ["action"] = "list" })).ToJsonString());
        Assert.NotEqual(first, (await client.Rename("Ann")).ToJsonString());
    }

    [Fact]
    public async Task A_refused_call_may_succeed_when_it_is_sent_again()
    {
        using var server = folder.Start();
        var client = await TestClient.Join(server.Address);
        string token = client.Token;
        // The empty token gets the first try refused. That refusal must not be kept as the answer
        // to this id, or the second try would get it back.
        client.Token = "";
        Assert.True((await client.Rename("Ann", "call")).ContainsKey("errorMessage"));
        client.Token = token;
        Assert.False((await client.Rename("Ann", "call")).ContainsKey("errorMessage"));
    }

    [Fact]
    public async Task A_killed_server_has_kept_every_answered_call()
    {
        TestClient? client = null;
        int answered = 0;
        for (int round = 0; round < 3; round++)
        {
            using var server = StartAlone(out string address);
            client = client?.At(address) ?? await TestClient.Join(address);
            // The last call may have been carried out though its answer was lost in the kill. With
            // 23 answers heard, the name must be Name 23 or Name 24; Name 22 would mean that an
            // answered call was forgotten.
            if (round > 0)
                Assert.InRange(int.Parse((await client.Player()).playerName!["Name ".Length..]), answered, answered + 1);

            // Ends only by an exception, when the kill cuts a call off, and the assertion after
            // the kill waits for just that.
            var writing = Task.Run(async () =>
            {
                while (true)
                {
                    await client.Rename($"Name {answered + 1}");
                    answered++;
                }
            });
            while (answered < 20 * (round + 1) && !writing.IsCompleted)
                await Task.Delay(1);
            server.Kill();
            await Assert.ThrowsAnyAsync<HttpRequestException>(() => writing);
        }
    }

    /// <summary>Windows ends it anyway, and what was started under nohup is meant to go on.</summary>
    [Fact]
    public void A_server_whose_terminal_is_closed_stops_in_order()
    {
        if (OperatingSystem.IsWindows() || GoesOnWithoutTerminal())
            return;
        using var server = StartAlone(out _);
        // Had the signal itself ended the process, the exit code would not be 0.
        Process.Start("kill", ["-HUP", $"{server.Id}"]).WaitForExit();
        server.WaitForExit();
        Assert.Equal(0, server.ExitCode);

        static bool GoesOnWithoutTerminal()
        {
            // The shell sends itself the hang-up signal. Under nohup that signal is ignored, which
            // child processes inherit, so the shell lives on and returns 0. Otherwise the signal
            // ends it and the code is not 0.
            using var shell = Process.Start("sh", ["-c", "kill -HUP $$"]);
            shell.WaitForExit();
            return shell.ExitCode == 0;
        }
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public async Task Those_who_wait_share_one_flush_and_its_fate(bool succeeds)
    {
        using var disk = new WatchedDisk(Players);
        using var server = folder.Start();
        using ManualResetEventSlim hasBegun = new(), mayEnd = new();
        // Works runs within a flush, and its result decides whether the flush succeeds. This one
        // blocks, so the calls made meanwhile have to wait for the next flush together.
        disk.Works = () =>
        {
            hasBegun.Set();
            mayEnd.Wait();
            return true;
        };
        var told = new List<string>();
        // On another thread, because if the flush blocked this one, mayEnd could never be set.
        var first = Task.Run(() => Add("first"));
        hasBegun.Wait();
        var (flushes, works) = (disk.Flushes, succeeds);
        // Two plain calls, one that throws and one that starts over share a group. The one named
        // wrong gets its own exception whether or not the disk works, and neither it nor refused
        // may spoil the flush for the others.
        Task[] group = [Add("one"), Add("wrong"), Add("refused"), Add("other")];
        // Reads the variable at each flush, so setting works to true further down mends the disk.
        disk.Works = () => works;
        mayEnd.Set();
        await first;
        Assert.Equal(succeeds ? "" : "disk I/O error", await Fate(group[0]));
        Assert.Equal("wrong", await Fate(group[1]));
        Assert.Equal(succeeds ? "" : "disk I/O error", await Fate(group[3]));
        Assert.Equal(flushes + 1, disk.Flushes);
        string[] kept = succeeds ? ["first", "one", "other"] : ["first"];
        Assert.Equal(kept, Names());
        // The one named refused is told but not kept: StartOver undoes its insert and drops the
        // answer queued before it, so its name stands here once. When the flush fails, nobody in
        // the group is told.
        Assert.Equal(succeeds ? ["first", "one", "refused", "other"] : kept, told);

        // The disk is back, and so is whoever asks again.
        works = true;
        await Add("again");
        Assert.Equal([.. kept, "again"], Names());

        Task Add(string name) => server.Backend.WorkInTurn(call =>
        {
            call.Store.Do("INSERT INTO accounts (id) VALUES (@0)", name);
            call.Outbox.Answer(() => told.Add(name));
            if (name == "refused")
            {
                call.StartOver();
                call.Outbox.Answer(() => told.Add(name));
            }
            return name == "wrong" ? throw new InvalidOperationException(name) : true;
        });

        List<string> Names() => server.Backend.Store.AskAll<string>("SELECT id FROM accounts ORDER BY uid");

        // A message such as SQLite Error 10: 'disk I/O error'. splits at its quotes into three
        // parts, and the middle one is the reason. Other messages come back whole, and success as
        // an empty text.
        static async Task<string> Fate(Task task) =>
            await Record.ExceptionAsync(() => task) is { } error ? error.Message.Split('\'') is [_, var reason, _] ? reason : error.Message : "";
    }

    [Theory]
    [InlineData("xxxxxxxxxxxxxxxx", "Recovery/Damaged")]
    [InlineData("", "Recovery/Lost")]
    [InlineData(null, "Recovery/Lost")]
    public async Task Players_survive_a_damaged_or_lost_file_and_are_told(string? content, string message)
    {
        TestClient client;
        using (var server = folder.Start())
        {
            Assert.Null(server.Recovery);
            client = await TestClient.Join(server.Address);
            await client.Rename("Wren");
        }
        File.Delete(Players);
        if (content != null)
            File.WriteAllText(Players, content);

        using (var server = folder.Start())
        {
            Assert.Equal("Wren", (await client.At(server.Address).Player()).playerName);
            // An empty file is reported as lost, like a missing one. Where a file was set aside,
            // it must still hold what was in it.
            Assert.Equal(message, server.Recovery!.Message.term);
            Assert.Equal(content ?? "", server.Recovery.SetAside is { } aside ? File.ReadAllText(aside) : "");
        }
        using (var server = folder.Start())
            Assert.Null(server.Recovery);
    }

    /// <summary>SQLite finds nothing wrong with such a file. With no better copy, all others play on.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_bit_that_turned_in_a_players_record_shuts_nobody_out_who_can_be_saved(bool isCopyDamaged)
    {
        TestClient ann, bob;
        using (var server = folder.Start())
        {
            (ann, bob) = (await TestClient.Join(server.Address), await TestClient.Join(server.Address));
            await ann.Rename("Wren");
            await bob.Rename("Pipkin");
        }
        // Turning the colon after playerName into a semicolon leaves a sound database with a
        // record that is no longer JSON.
        foreach (string file in isCopyDamaged ? ["players.db", "players.copy.db"] : new[] { "players.db" })
            folder.ChangePlayers("""UPDATE records SET json = replace(json, '"playerName":"Wren"', '"playerName";"Wren"')""", file);
        // Even an old copy is better than none for somebody who could not play any more.
        File.SetLastWriteTimeUtc(Copy, DateTime.UtcNow.AddDays(-1));
        for (int start = 0; start < 2; start++)
        {
            using var server = folder.Start();
            Assert.Equal("Pipkin", (await bob.At(server.Address).Player()).playerName);
            // With a good copy the first start mends the record and says so, and the second finds
            // nothing left to do. With both files damaged there is nothing to mend from, so
            // neither start reports a recovery, and Pipkin still plays.
            Assert.Equal(!isCopyDamaged && start == 0, server.Recovery != null);
            if (!isCopyDamaged)
                Assert.Equal("Wren", (await ann.At(server.Address).Player()).playerName);
        }
    }

    /// <summary>SQLite keeps no sums, and finds nothing wrong with most of these. A killed server has left none either: there only the index tells.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Wherever_a_bit_turns_between_two_starts_the_copy_takes_over(bool wasKilled)
    {
        TestClient wren;
        using (var server = folder.Start())
        {
            wren = await TestClient.Join(server.Address);
            await wren.Rename("Wren");
        }
        // The id stands in the accounts, then in their index.
        string[] texts = wasKilled ? [wren.Id] : [wren.Id, "createdAt\":\"20", "1.", "Wren"];
        foreach (string text in texts)
            for (int number = 0; number < 2; number++)
            {
                byte[] file = File.ReadAllBytes(Players);
                int place = -1;
                // Finds the occurrence with this number, each search starting one byte after the
                // last hit. If there is no further one, IndexOf gives -1, which cancels the 1, and
                // the last hit is used again.
                for (int i = 0; i <= number; i++)
                    place += 1 + file.AsSpan(place + 1).IndexOf(Encoding.UTF8.GetBytes(text));
                // Flips the lowest bit of the last byte, so Wren becomes Wreo: still readable, but
                // wrong.
                file[place + text.Length - 1] ^= 1;
                File.WriteAllBytes(Players, file);
                if (wasKilled)
                    File.Delete(Path.Combine(folder.Players, "players.seal"));
                else
                    // Dates change when a folder is copied; beside a seal they say nothing.
                    File.SetLastWriteTimeUtc(Copy, DateTime.UtcNow.AddDays(-1));
                // A start that cannot have the file leaves the damage to the next one.
                Directory.CreateDirectory(Players + "-journal");
                Assert.Throws<SqliteException>(folder.Start);
                Directory.Delete(Players + "-journal");
                using var server = folder.Start();
                Assert.Equal("Recovery/Damaged", server.Recovery?.Message.term);
                // Logs in by id and secret instead of an earlier token, so the account and its
                // secret must have come through as well as the record.
                Assert.Equal("Wren", (await (await TestClient.Login(server.Address, wren.Id, wren.Secret)).Player()).playerName);
            }
    }

    [Theory]
    [InlineData("gap", true)]
    [InlineData("index", true)]
    [InlineData("table", false)]
    public async Task An_older_copy_takes_over_only_for_a_bit_that_cannot_be_spared(string place, bool isSpared)
    {
        TestClient client;
        using (var server = folder.Start())
            client = await TestClient.Join(server.Address);
        // From now on no copy can be made.
        Directory.CreateDirectory(Copy + ".new");
        File.SetLastWriteTimeUtc(Copy, DateTime.UtcNow.AddDays(-1));
        // This name reaches players.db and not the copy, so whether the player is called Wren
        // tells which file the last start used.
        using (var server = folder.Start())
            await client.At(server.Address).Rename("Wren");
        byte[] file = File.ReadAllBytes(Players), id = Encoding.UTF8.GetBytes(client.Id);
        // The added 1 makes the second search begin past the start of the first hit. With the id
        // at 5000 and 9000, inFirst is 5001, the search from there gives 3999, and inSecond is
        // 9000. Both places lie within the id.
        int inFirst = file.AsSpan().IndexOf(id) + 1, inSecond = inFirst + file.AsSpan(inFirst).IndexOf(id);
        // The gap is a run of 200 zero bytes, hit in its middle. An index repeats what its table
        // holds, so damage there can be spared too, but damage in the table cannot.
        file[place == "gap" ? file.AsSpan().IndexOf(new byte[200]) + 100 : place == "index" ? inSecond : inFirst] ^= 1;
        File.WriteAllBytes(Players, file);
        using (var server = folder.Start())
            Assert.Equal(isSpared, (await client.At(server.Address).Player()).playerName == "Wren");
    }

    /// <summary>The log of a killed server changes some pages of whatever file lies beside it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_backup_is_not_mixed_with_what_a_killed_server_left(bool isSealed)
    {
        TestClient wren;
        using (var server = folder.Start())
            wren = await TestClient.Join(server.Address);
        string[] files = [Players, Copy, Path.Combine(folder.Players, "players.seal")];
        foreach (string file in files)
        {
            File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddDays(-7));
            File.Copy(file, file + ".backup");
        }
        // Pipkin now stands in the live file and not in the backup, so if pages of the two were
        // mixed, Wren's login at the end could fail.
        folder.ChangePlayers("UPDATE accounts SET id = 'Pipkin'");
        string log = Players + "-wal";
        using (var server = folder.Start())
        {
            server.Backend.Store.Do("UPDATE accounts SET changes = 9");
            // Taken while the server runs, because SQLite deletes its log when the last connection
            // closes in order. The change before it puts something into the log.
            File.Copy(log, log + ".left");
        }
        File.Move(log + ".left", log);
        foreach (string file in files)
            File.Move(file + ".backup", file, overwrite: true);
        if (!isSealed)
            File.Delete(files[^1]);
        using (var server = folder.Start())
        {
            Assert.Equal("Recovery/Damaged", server.Recovery?.Message.term);
            await wren.At(server.Address).Login();
        }
    }

    [Fact]
    public void What_is_damaged_is_never_written_over()
    {
        // The clock stands still, so both rounds set files aside at the same moment, and their
        // names must differ all the same.
        var settings = folder.Settings with { Clock = new StandingClock() };
        Directory.CreateDirectory(folder.Players);
        string[] wrecks = ["the first file", "the first copy", "the second file", "the second copy"];
        foreach (string[] both in wrecks.Chunk(2))
        {
            File.WriteAllText(Players, both[0]);
            File.WriteAllText(Copy, both[1]);
            using var server = LocalServer.Start(settings);
            Assert.Equal("Recovery/StartedAnew", server.Recovery!.Message.term);
        }
        Assert.Equal(wrecks.Order(), Directory.GetFiles(folder.Players, "*.damaged-*").Select(File.ReadAllText).Order());
    }

    [Fact]
    public async Task The_copy_keeps_up_while_the_server_runs()
    {
        var clock = new StandingClock();
        using var server = LocalServer.Start(folder.Settings with { Clock = clock });
        var client = await TestClient.Join(server.Address);
        bool IsCopied() => File.Exists(Copy) && File.ReadAllBytes(Copy).AsSpan().IndexOf("Wren"u8) >= 0;
        // The copy is made while the server works, at a moment the test does not know. Hence up to
        // 200 tries, each three minutes on by the server's clock, with a short real pause for the
        // writing.
        for (int i = 0; i < 200 && !IsCopied(); i++)
        {
            clock.Now += TimeSpan.FromMinutes(3);
            await client.Rename($"Wren {i}");
            await Task.Delay(20);
        }
        Assert.True(IsCopied());
    }

    [Fact]
    public async Task A_copy_that_cannot_be_made_stops_nothing()
    {
        Directory.CreateDirectory(Copy + ".new");
        using var server = folder.Start();
        Assert.False((await (await TestClient.Join(server.Address)).Rename("Wren")).ContainsKey("errorMessage"));
    }

    [Fact]
    public async Task A_game_saved_by_the_first_version_opens_and_plays()
    {
        folder.TakeSave("version-1.sql");
        using var server = folder.Start();
        var wren = new Gamer(server, await TestClient.Login(server.Address, OldId, OldSecret), 1);
        var player = await wren.Player();
        Assert.Equal(("Wren", 5), (player.playerName, player.GetPlayerUnitCount()));
        Assert.Equal("""{"music":"off"}""", (await wren.Call("PlayerPrefsEvent"))["dictionary"]!.ToJsonString());
        Assert.Equal(player.playerUnits!.Keys, (await wren.Call("Teams", "list")).Read<Zarkona.Teams>("teams").teams![0]);
        await wren.Fight();
        Assert.Single(await wren.History());
    }

    [Fact]
    public async Task A_game_saved_in_the_middle_of_everything_plays_on()
    {
        folder.TakeSave("version-4.sql");
        var clock = new StandingClock { Now = new(2025, 2, 26, 12, 0, 0, TimeSpan.Zero) };
        using var server = LocalServer.Start(folder.Settings with { Clock = clock });
        var wren = new Gamer(server, await TestClient.Login(server.Address, "H5Wi5201RU21d7pyXG3k7Q",
            "790bb05de6842ac3841230eb3910b38e0b355485071f9e1854d973a9ab13798c"), 1);
        // Two neighbours have attacked since, for five trophies each.
        Assert.Equal(1629, await wren.Trophies());
        await wren.Fight();
        Assert.Contains(await wren.History(), battle => battle.attackerId == 1 && battle.timestamp == clock.Now);
        clock.Now += TimeSpan.FromDays(60);
        await wren.Fight();
    }

    /// <summary>Each guess at a secret once took as long as a hundred calls, for each device of the account.</summary>
    [Fact]
    public async Task Old_secrets_hold_and_once_used_cost_no_more_to_guess_at_than_new_ones()
    {
        folder.TakeSave("version-1.sql");
        using var server = folder.Start();
        var wren = await TestClient.Login(server.Address, OldId, OldSecret);
        // Linking gives the account a second secret, so that one from the save and a new one are
        // both looked at below.
        await wren.Call("OrvAuth", new() { ["action"] = "LinkCustomID", ["accountID"] = OldId, ["cognitoOpenIDToken"] = wren.Token });
        var hashes = server.Backend.Store.AskAll<string>("SELECT hash FROM secrets");
        Assert.Equal(2, hashes.Count);
        // The number before the first dot of a hash has to be from 1 to 10, for the secret from
        // the save, used just now, as well as for the linked one.
        Assert.All(hashes, hash => Assert.InRange(int.Parse(hash.Split('.')[0]), 1, 10));
        await wren.Login();
        Assert.Equal("Wren", (await wren.Player()).playerName);
    }

    [Fact]
    public void A_game_saved_by_a_newer_version_is_left_alone()
    {
        folder.ChangePlayers("CREATE TABLE future (x); PRAGMA user_version = 999;");
        // A newer file is not a damaged one: the start has to fail, instead of setting the file
        // aside and letting a copy or a new game take its place.
        Assert.Throws<InvalidDataException>(folder.Start);
        Assert.Empty(Directory.GetFiles(folder.Players, "*.damaged-*"));
    }

    /// <summary>A server in a process of its own.</summary>
    Process StartAlone(out string address)
    {
        var server = Process.Start(new ProcessStartInfo("dotnet",
            [typeof(LocalServer).Assembly.Location, "--urls", "http://127.0.0.1:0", "--data", folder.Players, "--files", folder.Root, "--lessons", "no"])
        {
            RedirectStandardOutput = true,
        })!;
        // ReadLine waits until the server has written its first line, whose third word is the
        // address, with a comma to cut off. Port 0 in the arguments lets the system pick a free
        // port, so the real one has to be read from here.
        address = server.StandardOutput.ReadLine()!.Split(' ')[2].TrimEnd(',');
        return server;
    }
}
