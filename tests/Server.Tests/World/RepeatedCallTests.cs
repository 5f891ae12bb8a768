/*
 * Sends calls to a running server a second time under the request id they had before, and checks
 * the answer and what is left in the store. One test repeats a call after much else has happened,
 * one enters the same battle twice, and one repeats a call whose first attempt failed on the disk.
 * That last test starts a server on a folder of its own, because it breaks the disk under it.
 */
using System.Net;
using System.Text.Json.Nodes;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

/// <summary>The game sends a call again when it waits in vain, and the line may still deliver the first one long after that.</summary>
public sealed class RepeatedCallTests : WorldTest
{
    [Theory]
    [InlineData("start")]
    [InlineData("search")]
    [InlineData("purchase")]
    [InlineData("name")]
    public async Task A_call_gets_its_first_answer_again_and_changes_nothing_when_it_comes_late(string kind)
    {
        var ann = await Join(Mighty with { Gems = 0 });
        await ann.Search();
        // The names differ but the id is the same, so equal answers show that the second call was
        // answered from the first.
        Assert.Equal((await Send("Ann")).ToJsonString(), (await Send("Eve")).ToJsonString());

        // Much has changed since, and she is in a battle.
        for (int i = 0; i < 40; i++)
            await ann.Client.Rename($"Name {i}");
        // The first purchase was made with no gems. With 1000 she could pay, so a repeat that was
        // carried out anew would show in the store.
        Server.Prepare(ann.Uid, new() { Gems = 1000 });
        var entry = await ann.Enter();
        await AssertChangesNothing(async () =>
        {
            await Send("Eve");
            return await ann.Call("Quest", "List");
        });
        // The battle entered before the late repeat can still be reported and won.
        Assert.True((await ann.Report(entry, ann.Play(entry))).Read<PvPResult>("pvpResult").isVictory);

        Task<JsonObject> Send(string name) => kind switch
        {
            "start" => ann.Client.Call("GetPlayerData", new() { ["playerID"] = ann.Client.Id }, kind),
            "search" => ann.Call("Matchmake", "StartFindGame", requestId: kind),
            "purchase" => ann.Call("OrvStore", "buy", new { uid = "GEMS_TO_GOLD_2" }, kind),
            _ => ann.Client.Rename(name, kind),
        };
    }

    [Fact]
    public async Task Another_device_in_the_same_battle_gets_all_of_it_when_it_asks_again()
    {
        var ann = await Join();
        var entry = await ann.Enter();
        for (int i = 0; i < 2; i++)
        {
            // Both rounds use one id: the first is new to the server, the second a repeat.
            var reply = await ann.Call("Matchmake", "EnterGame", new { dungeonAccessToken = entry.Read<string>("token") }, "other device");
            Assert.Equal(entry["dungeonData"]!.ToJsonString(), reply["dungeonData"]?.ToJsonString());
        }
    }

    [Fact]
    public async Task A_call_that_the_disk_did_not_take_is_carried_out_when_it_is_sent_again()
    {
        string players = Folder.Players + "2";
        using var disk = new WatchedDisk(players);
        using var server = LocalServer.Start(Folder.Settings with { DataFolder = players });
        var ann = await TestClient.Join(server.Address);
        disk.Works = static () => false;
        // The failure must not be kept as the answer to this id, or the rename below would get it
        // again.
        Assert.Equal(HttpStatusCode.InternalServerError, (await ann.Send("NameChange", new() { ["newName"] = "Ann" }, "call")).StatusCode);
        disk.Works = static () => true;
        await ann.Rename("Ann", "call");
        Assert.Equal("Ann", (await ann.Player()).playerName);
    }
}
