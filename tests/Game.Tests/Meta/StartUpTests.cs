/*
 * Confronts the start, the request queue, the data folder and the save slots with failures. A
 * TestClient answers each request from a lambda, and the tests look at the popup that appears,
 * accept it and count requests and reloads. Each test has a temporary folder as Paths.Persistent.
 * That path belongs to the whole process, hence the shared collection and the restoring in
 * Dispose.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Backend;
using Orvane.Game.Tests.Foundation;
using Orvane.Zarkona.Desktop;
using Answer = Orvane.Engine.Tests.ScriptedServer.Answer;

namespace Orvane.Game.Tests.Meta;

/// <summary>What a server of another mind can do to a start. With the game's own server, the tours go through it.</summary>
[Collection(SharedState.Name)]
public sealed class StartUpTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so this still holds the path from
    /// before the change.
    /// </summary>
    readonly string before = Paths.Persistent;

    // A failed load leaves a report there.
    public StartUpTests() => Paths.Persistent = Directory.CreateTempSubdirectory("zarkona-start-").FullName;

    /// <summary>
    /// The folder is deleted while Paths.Persistent still names it. The other way round, the delete
    /// would hit the folder that was there before the test.
    /// </summary>
    public void Dispose()
    {
        Directory.Delete(Paths.Persistent, recursive: true);
        Paths.Persistent = before;
    }

    /// <summary>
    /// The last column lists the messages open after three minutes. Maintenance alone is joined by
    /// a timeout message. In the last row the marker stands behind other text, so it has to be
    /// found within the message.
    /// </summary>
    [Theory]
    [InlineData("""{ "isMaintain": true }""", "Error/ServerMaintenance", "Error/ServerMaintenance Error/ConnectionTimeoutVersion")]
    [InlineData("""{ "updateURL": "no page" }""", "Updater/Des", "Updater/Des")]
    [InlineData("""{ "errorMessage": "X" }""", "Error/VersionCheck", "Error/VersionCheck")]
    [InlineData($$"""{ "errorMessage": "{{WebRequest.Unproven}}" }""", "Error/ServerUnproven", "Error/ServerUnproven")]
    [InlineData($$"""{ "errorMessage": "http://home {{WebRequest.Unencrypted}}" }""", "Error/ServerUnencrypted", "Error/ServerUnencrypted")]
    public void A_version_check_that_is_refused_ends_in_a_message_that_starts_over(string reply, string atOnce, string muchLater)
    {
        using var client = new TestClient((_, _) => reply, isVersionChecked: false);
        // The client's own MetaManager makes way for one that starts the game. startsGame is set
        // in the callback of AddComponent, since the value is wanted from the start.
        MetaManager.instance!.DestroyNow();
        client.Root.AddComponent<MetaManager>(meta => meta.startsGame = true);
        var message = TestClient.Popup();
        Assert.Equal(atOnce, message.content.term);
        TestClient.Pass(181);
        Assert.Equal(muchLater, string.Join(' ', PopupMessageManager.Open.Select(open => open.content.term)));
        // One request after 181 seconds means that a refused check is not repeated behind the
        // message. It takes the player's Accept to start over.
        Assert.Single(client.Heard());
        message.Accept();
        TestClient.Pass(5);
        Assert.Single(client.Reloads);
    }

    [Fact]
    public void A_full_disk_is_named_and_the_same_call_goes_through_once_there_is_room()
    {
        bool isFull = true, isDone = false;
        // The lambda reads isFull at each request, so the answer turns from 507, the HTTP status
        // for insufficient storage, to success when the variable changes.
        using var client = new TestClient((_, _) => isFull ? 507 : (Answer)"{}");
        OrvRestAPI.InvokeRestAPI("CompleteEvent", null, (error, _) => isDone = error == null, mode: OrvRestAPI.Mode.Queue);
        Assert.True(GameHost.HasUnsentChanges());
        var message = TestClient.Popup();
        Assert.Equal("Error/DiskFull", message.content.term);
        Assert.False(GameHost.HasUnsentChanges(), "A closed window would wait for an answer that nobody can give.");
        isFull = false;
        message.Accept();
        TestClient.Wait(() => isDone);
        // However often the call was sent, it kept one requestID, so a server can tell a repeat
        // from a second event.
        Assert.Single(client.Heard().Select(call => call["requestID"]).Distinct());
    }

    /// <summary>The second is what a start with a saved game meets on a disk that is really full.</summary>
    [Theory]
    [InlineData(13, 13, true)]
    [InlineData(10, 4874, true)]
    [InlineData(10, 266, false)]
    public void A_full_disk_is_told_from_a_broken_one(int code, int extendedCode, bool isFull) =>
        Assert.Equal(isFull, Zarkona.Server.LocalServer.IsDiskFull(new Microsoft.Data.Sqlite.SqliteException("", code, extendedCode)));

    [Fact]
    public void A_data_folder_takes_one_game_at_a_time()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        using (var first = FolderClaim.Take(folder))
        {
            Assert.NotNull(first);
            // A folder that is taken yields null, not an exception. Once the first claim is
            // disposed, the same folder can be claimed again.
            Assert.Null(FolderClaim.Take(folder));
        }
        using (var next = FolderClaim.Take(folder))
            Assert.NotNull(next);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Fails in a single load step, whose name and exception text must both turn up in the error.
    /// </summary>
    sealed class BrokenSave : SaveController
    {
        public override void LoadUnits() => throw new InvalidDataException("torn");
    }

    [Fact]
    public void Saves_take_the_slots_in_turn_and_a_failed_load_names_its_step()
    {
        using var client = new TestClient((_, _) => "{}");
        var saves = client.Root.AddComponent<BrokenSave>();
        foreach (int slot in (int[])[0, 1])
        {
            saves.SaveGame(null);
            FrameLoop.Run(0.1);
            // The default of -1 tells a slot that was never stored from slot 0.
            Assert.Equal(slot, Preferences.Shared.GetInt(SaveController.SAVE_GAME_SLOT, -1));
        }
        string? error = null;
        saves.LoadGame(said => error = said);
        // LoadGame returns before the loading is done. The error arrives with the frames that
        // follow, and isLoading has to fall after a failure too.
        Assert.True(SaveController.isLoading);
        FrameLoop.Run(0.1);
        Assert.Equal(("Error LoadUnits: torn", 0, false), (error, saves.saveSlot, SaveController.isLoading));
        // A failed load leaves the save marked as up to date. Clearing it is what takes that away.
        Assert.True(saves.IsSaveGameVersionUpToDate());
        saves.ClearSaveGame();
        Assert.False(saves.IsSaveGameVersionUpToDate());
    }
}
