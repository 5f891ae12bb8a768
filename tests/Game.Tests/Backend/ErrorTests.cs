/*
 * Drives OrvRestAPI.HandleTypicalErrors directly, without a server call, and checks which popup it
 * opens and whether the game reloads. Both tests build a TestClient, which starts autoReloadTimes
 * at 0 and fills Reloads from MetaManager.onForceReloadGame. Popup() runs frames until a message
 * is open and insists on exactly one, so leftovers from an earlier step would fail it.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Mordrel.GameStateManagement;
using static Orvane.Game.Tests.Backend.TestClient;

namespace Orvane.Game.Tests.Backend;

/// <summary>What the game does about errors that every screen treats alike.</summary>
[Collection(SharedState.Name)]
public class ErrorTests
{
    [Theory]
    [InlineData("SERVER_MAINTENANCE", "Error/ServerMaintenance", true)]
    [InlineData("QUEUE_IN_LOCK_MODE", "Error/LockedQueue", false)]
    [InlineData("NO_CONNECTION", "Error/NoInternet", true)]
    [InlineData("No route to host", "Error/NoInternet", true)]
    [InlineData("COGNITO_TOKEN_ERROR", "Error/Login", true)]
    [InlineData("ConditionalCheckFailedException: x", "Error/ConditionalUpdateError", true)]
    [InlineData("BUILD_PASS_MISMATCH", "Build Pass Mismatch, Please Update", true)]
    public void Known_errors_are_shown_to_the_player_whoever_asks(string error, string text, bool isReload)
    {
        using var client = new TestClient((_, _) => "{}");
        Assert.True(OrvRestAPI.HandleTypicalErrors(error, isHandleAll: false, isHandleLoading: true));
        var message = Popup();
        Assert.Equal(Util.CommonUtil.LString(text), message.content.ToString());
        // A reload-type error holds this lock while its popup is open, and accepting releases it
        // and reloads once. QUEUE_IN_LOCK_MODE takes no lock, and accepting it reloads nothing.
        Assert.Equal(isReload, MetaManager.HasLock("ORV_REST_ERR_HANDLE"));
        message.Accept();
        Assert.Equal(isReload ? 1 : 0, client.Reloads.Count);
        Assert.False(MetaManager.HasLock("ORV_REST_ERR_HANDLE"));
    }

    [Fact]
    public void Unknown_errors_start_the_game_over_three_times_a_run_but_never_out_of_a_battle()
    {
        using var client = new TestClient((_, _) => "{}");
        // An empty error counts as handled without a reload, while an unknown one with isHandleAll
        // off returns false and is left to the caller.
        Assert.True(OrvRestAPI.HandleTypicalErrors(""));
        Assert.False(OrvRestAPI.HandleTypicalErrors("odd", isHandleAll: false));
        Assert.Empty(client.Reloads);
        string? heard = null;
        // Three of the four calls reload.
        for (int i = 0; i < 4; i++)
            Assert.True(OrvRestAPI.HandleTypicalErrors("odd", customErrorCallback: error => heard = error));
        Assert.Equal((3, "odd"), (client.Reloads.Count, heard));
        OrvRestAPI.HandleTypicalErrors("odd");
        Assert.Equal("Error/Misunderstanding", Popup().content.term);
        Popup().Accept();

        client.Reloads.Clear();
        OrvRestAPI.autoReloadTimes = 0;
        // A binding popup holds the reload back until it is accepted.
        PopupMessageManager.PopupMessage("", "Read this.", "Word/Ok", isBinding: true);
        OrvRestAPI.HandleTypicalErrors("odd");
        Assert.Empty(client.Reloads);
        PopupMessageManager.Open.ToList().ForEach(static message => message.Accept());
        Assert.Single(client.Reloads);

        client.Reloads.Clear();
        GameStateManager.instance!.AssumeGameState(GameState.Battle);
        OrvRestAPI.HandleTypicalErrors("odd");
        Assert.Empty(client.Reloads);
        Popup().Accept();
        GameStateManager.instance.AssumeGameState(GameState.Main);
        OrvRestAPI.HandleTypicalErrors("odd");
        // Two reloads: the battle error, once accepted, and the one raised in Main.
        Assert.Equal(2, client.Reloads.Count);
    }
}
