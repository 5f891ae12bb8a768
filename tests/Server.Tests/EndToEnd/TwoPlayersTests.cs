/*
 * Lets two game processes meet through a server process and compares the one line that each prints
 * at its end. The test first creates both accounts with an in-process server, then starts the
 * separate server on the same players folder and runs GuildMate.Main once as host and once as
 * guest. The two sides keep in step by waiting for what the server shows them: the guild's id in
 * global chat, the second member, two lines of guild chat, and the other's request for cards.
 */
using System.Diagnostics;
using Orvane.Social;
using Orvane.SocketIO.Chat;
using Orvane.Zarkona;
using Orvane.Zarkona.Inventory;
using Orvane.Zarkona.Server;
using static Orvane.SocketIO.Chat.ChatSubWorker;

namespace Orvane.Server.Tests.EndToEnd;

/// <summary>Two games and a server, each in a process of its own. All that one game learns of the other, it learns from the server.</summary>
[Collection(WholeGame.Name)]
public sealed class TwoPlayersTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("zarkona-two-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task They_chat_share_a_guild_and_give_each_other_cards()
    {
        // Used by both servers in turn. The first is disposed at the end of its block, before the
        // second opens the folder.
        string players = Path.Combine(folder, "players");
        // Nobody can be set up on a server that runs alone, so both have played here before.
        using (var earlier = LocalServer.Start(new()
        {
            DataFolder = players, Newcomers = new() { TeamLevel = 5, Gold = 1000, CardsOfEach = 30 }, SkipTutorial = true,
        }))
            foreach (string device in (string[])["host", "guest"])
                new Gamer(Path.Combine(folder, device), earlier.Address, earlier.BuildPassword).Dispose();

        using var server = new ServerProcess(players, Engine.Paths.Shipped);
        string[] stories = await Task.WhenAll(Play("host", server), Play("guest", server));
        // The host receives two cards and gives one, which makes +1; the guest receives one and
        // gives two, which makes -1.
        Assert.Equal(["heard 'At your table.', cards +1", "heard 'Sit down.', cards -1"], stories);
    }

    async Task<string> Play(string role, ServerProcess server)
    {
        // Starts this very test assembly as a program, with the role, the device folder and the
        // server's address as its arguments.
        using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(GuildMate).Assembly.Location, role, Path.Combine(folder, role), server.Address])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        // Both streams are read from the start, because a child that fills an unread pipe would
        // block and never exit.
        var (story, complaints) = (game.StandardOutput.ReadToEndAsync(), game.StandardError.ReadToEndAsync());
        await game.WaitForExitAsync();
        Assert.True(game.ExitCode == 0, $"{role}: {await complaints}{await story}");
        // The game may print other lines before it, so just the last one counts as the story.
        return (await story).TrimEnd().Split('\n')[^1];
    }
}

/// <summary>These tests as a program: one of the two games. The host founds a guild and gives one card, the guest joins it and gives two.</summary>
static class GuildMate
{
    static void Main(string[] args)
    {
        bool isHost = args[0] == "host";
        using var gamer = new Gamer(args[1], args[2], ServerProcess.BuildPassword);
        var (guilds, chat) = (gamer.Start<GuildsSubManager>(), GetInstance()!);
        var giving = guilds.GetSubWorker<GuildDonationSubWorker>()!;
        // Waits for both services, since the calls below need the guild state and an open chat.
        gamer.Until(() => guilds.IsInit() && chat.IsConnected(), "guilds and chat");

        // Waits until the room holds exactly the given number of lines from others, then joins
        // them with spaces. "Sit" and "down." become "Sit down.", so a wrong order would show in
        // the story.
        string Hear(ChatRoomType room, int lines = 1)
        {
            List<ChatMessage> Others() => chat.GetChatHistory(room)?.FindAll(line => line.msg != null && !line.IsThisPlayer()) ?? [];
            gamer.Until(() => Others().Count == lines, $"{lines} lines in {room}");
            return string.Join(' ', Others().Select(line => line.msg));
        }

        // Sends one guild call and expects a null error from the server.
        void Do(string action, Dictionary<string, object?> keys) =>
            Assert.Null(gamer.Await<string?>(done => guilds.ServerGuildsCall(action, keys, (error, _) => done(error), false, true, true)));

        if (isHost)
        {
            Do("create", new() { ["guildCreationProfile"] = new GuildCreationProfile { name = "Soup First" } });
            // The guest has no other way to learn which guild to join, so the host says its
            // number, and nothing else, in global chat.
            chat.SendChatMessage($"{guilds.guildInfo!.GetGuildUID()}", ChatRoomType.GLOBAL);
        }
        else
        {
            // Hear blocks until the number is there, which makes the guest wait for the founding
            // of the guild.
            Do("join-request-open", new() { ["gid"] = uint.Parse(Hear(ChatRoomType.GLOBAL), System.Globalization.CultureInfo.InvariantCulture) });
        }
        // Holds both sides back until the guest is a member, so that guild chat reaches both.
        gamer.Until(() => guilds.guildInfo?.GetMemberCount() == 2, "the other");
        // In one breath, which is faster than the server takes them.
        chat.SendChatMessage(isHost ? "Sit" : "At your", ChatRoomType.GUILD);
        chat.SendChatMessage(isHost ? "down." : "table.", ChatRoomType.GUILD);
        string heard = Hear(ChatRoomType.GUILD, lines: 2);

        // The lowest unit id among the common heroes gives a fixed choice.
        var hero = gamer.Player.GetPlayerUnits().Select(own => own.GetStarUnitData()!)
            .Where(own => own.tier == StarUnitData.Tier.Common).MinBy(own => own.unitID)!;
        int Cards() => gamer.Player.GetInventoryItemCount(ItemType.UNIT_SHARD, hero.unitID);
        // The first comparison tells whether the request is the player's own, the second whether
        // that is what was asked for. Null means that no such request is known yet.
        dbGuildDonation? Request(bool isOwn) => guilds.donations?.Find(request => request.pid == gamer.Player.uid == isOwn);
        // Counted before the request, so that the difference at the end holds both the gift
        // received and the cards given.
        int had = Cards();
        Assert.Null(gamer.Await<string?>(done => giving.ServerRequestDonation(guilds, hero, (error, _) => done(error))));
        gamer.Until(() => Request(isOwn: false) != null, "the other's request");
        Assert.Null(gamer.Await<string?>(done => giving.ServerDonateToRequest(guilds, Request(isOwn: false)!.id, isHost ? 1 : 2, (error, _) => done(error))));
        // Cards that were received but not yet claimed are not in the inventory, so the count must
        // wait for both conditions.
        gamer.Until(() => Request(isOwn: true) is { } own && own.GetTotalCardsReceived() > 0 && own.GetUnclaimedCount() == 0, "the gift");
        Console.WriteLine($"heard '{heard}', cards {Cards() - had:+0;-0}");
    }
}
