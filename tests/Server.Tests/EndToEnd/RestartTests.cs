/*
 * Checks that a client can start over within one process and take its data from the server again.
 * The constructor copies the shipped game data into a folder of the test's own, which Serve gives
 * to the server, while Play leaves the client with the untouched shipped files. A test then edits
 * a served file, so that the two differ, and goes through login and soft restart twice.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Localize;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests.EndToEnd;

/// <summary>The game starts over without leaving the program, against a server whose data differs from what was shipped.</summary>
[Collection(WholeGame.Name)]
public sealed class RestartTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("zarkona-restart-").FullName;

    public RestartTests()
    {
        // File.Copy creates no folders, so the subfolder must exist before the loop reaches the
        // files in it.
        Directory.CreateDirectory(Served("server"));
        foreach (string file in Directory.GetFiles(FileStore.StreamPath(""), "*", SearchOption.AllDirectories))
            File.Copy(file, Served(Path.GetRelativePath(FileStore.StreamPath(""), file)));
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Mirrors the path below the shipped folder under which the server looks for game data.
    /// </summary>
    string Served(string file) => Path.Combine(folder, "served", "AssetBundles", "gamedata", file);

    LocalServer Serve() => LocalServer.Start(new() { DataFolder = Path.Combine(folder, "players"), ShippedFolder = Path.Combine(folder, "served") });

    HeadlessClient Play(LocalServer server) => new(Path.Combine(folder, "device"), Paths.Shipped, server.Address, server.BuildPassword);

    [Fact]
    public void The_same_player_comes_back_to_the_texts_of_the_server()
    {
        // Appends a second header and one row; the key is new, so its text can have come from
        // nowhere but the server.
        File.AppendAllText(Served("LocalizationDataModel.json"), "\nKey,en\nTest/Fresh,From the server\n");
        using var server = Serve();
        using var client = Play(server);
        client.LogIn();
        var before = client.Player;
        // Twice, as a second restart could stumble over what the first one left behind.
        for (int i = 0; i < 2; i++)
        {
            client.RestartSoftly();
            Assert.Null(CurrentPlayer.data);
            client.LogIn();
            Assert.NotSame(before, client.Player);
            Assert.Equal((before.uid, "From the server"), (client.Player.uid, LocalizationTable.Translate("Test/Fresh")));
        }
    }

    /// <summary>The loading screen waits for the first file; the second is read behind it.</summary>
    [Theory]
    [InlineData(nameof(ABClientDataModel), false)]
    [InlineData(nameof(StarStatsByLevelDataModel), true)]
    public void A_file_that_cannot_be_read_is_no_better_after_a_restart(string model, bool isReadBehind)
    {
        using var server = Serve();
        using var client = Play(server);
        // Cut off in the middle of a string, so that parsing must fail. It is written before
        // LogIn, which loads the data.
        File.WriteAllText(Served(model + ".json"), "{ \"cut");
        for (int i = 0; i < 2; i++)
        {
            // Emptied in each round, so that the single expected message belongs to this attempt.
            client.Asked.Clear();
            Assert.Throws<HeadlessClient.ReloadException>(() =>
            {
                client.LogIn();
                // The condition is never met, so just the exception ends this wait. It is needed
                // for the file read behind the loading screen, where LogIn may finish before the
                // complaint comes.
                client.RunUntil(() => false, "the complaint");
            });
            Assert.Equal(["Error/DownloadError"], client.Asked);
            Assert.True(isReadBehind || !StaticDataLoader.IsDoneLoading());
            client.RestartSoftly();
        }
    }
}
