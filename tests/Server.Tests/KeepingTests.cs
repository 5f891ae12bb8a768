using System.Diagnostics;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

/// <summary>What a client was told has happened, whatever befalls the server afterwards.</summary>
public sealed class KeepingTests : IDisposable
{
    readonly TestFolder folder = new();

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
            Assert.Equal(first, (await client.Rename("Eve", "call 1")).ToJsonString());
            Assert.Equal("Bob", (await client.Player()).playerName);
        }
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
            if (round > 0)
                Assert.InRange(int.Parse((await client.Player()).playerName!["Name ".Length..]), answered, answered + 1);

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

    [Theory]
    [InlineData("xxxxxxxxxxxxxxxx", 1)]
    [InlineData("", 0)]
    [InlineData(null, 0)]
    public async Task Players_survive_a_damaged_or_lost_file(string? content, int damaged)
    {
        TestClient client;
        using (var server = folder.Start())
            client = await TestClient.Join(server.Address);
        folder.Start().Dispose();
        string file = Path.Combine(folder.Players, "players.db");
        File.Delete(file);
        if (content != null)
            File.WriteAllText(file, content);

        using (var server = folder.Start())
            Assert.Equal(client.Id, (await client.At(server.Address).Player()).id);
        Assert.Equal(damaged, Directory.GetFiles(folder.Players, "*.damaged-*").Length);
    }

    /// <summary>A server in a process of its own.</summary>
    Process StartAlone(out string address)
    {
        var server = Process.Start(new ProcessStartInfo("dotnet", [typeof(LocalServer).Assembly.Location, "--port", "0", "--data", folder.Players, "--files", folder.Root])
        {
            RedirectStandardOutput = true,
        })!;
        address = server.StandardOutput.ReadLine()!.Split(' ')[2].TrimEnd(',');
        return server;
    }
}
