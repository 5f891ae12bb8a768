/*
 * Covers the settings screen and the name change dialog, with the player Wren signed in and a
 * scripted server behind them. The settings tests assume a game state before they open the screen,
 * then look at which buttons are active. The name tests open the dialog through OpenNameChange,
 * type into it and check what it shows as well as which calls the server heard.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Backend;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;

namespace Orvane.Game.Tests.Screens.Settings;

public sealed class SettingsTests : ServedScreenTest
{
    /// <summary>
    /// A link gets a button when it is an https page; empty, file and mailto links get none. The
    /// social group also needs the main state, so the same link that shows it in the lobby leaves
    /// it hidden in battle.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/us", GameState.Main, true, true)]
    [InlineData("https://example.org/us", GameState.Battle, true, false)]
    [InlineData("", GameState.Main, false, false)]
    [InlineData("file:///bin/sh", GameState.Main, false, false)]
    [InlineData("mailto:a@example.org", GameState.Main, false, false)]
    public void OnlyPagesOfTheWebGetAButton(string link, GameState state, bool hasForums, bool hasSocial)
    {
        // These tunables are shared, so both links are emptied again in the finally block even
        // when an assertion fails.
        var tunables = ABTestManager.Current;
        (tunables.forumsLink, tunables.twitterLink) = (link, link);
        try
        {
            Meta.gameStateManager.AssumeGameState(state);
            var settings = Screens.OpenSettings()!;
            Settle();
            Assert.Equal((hasForums, hasSocial), (settings.forumsButton!.GameObject.IsActive, settings.socialGroup!.IsActive));
            Assert.False(settings.youtubeButton!.GameObject.IsActive);
            Finger.Tap(settings.changeNameButton!);
            // Outside the main state the dialog has to open on the override layer.
            Assert.Equal(state != GameState.Main, Assert.IsType<UINameChangeDialog>(Overlays.GetFrontOverlay()).isOverrideLayer);
        }
        finally
        {
            (tunables.forumsLink, tunables.twitterLink) = ("", "");
        }
    }

    /// <summary>
    /// The language button is there in the main state, and in battle only while a tutorial chain is
    /// set.
    /// </summary>
    [Theory]
    [InlineData(GameState.Main, null, true), InlineData(GameState.Battle, null, false), InlineData(GameState.Battle, "Tutorial1", true)]
    public void NoBattleButALessonsIsLostToAChangeOfLanguage(GameState state, string? lesson, bool isOffered)
    {
        CurrentPlayer.data!.tutorialState = new() { chain = lesson };
        Meta.gameStateManager.AssumeGameState(state);
        var settings = Screens.OpenSettings()!;
        Settle();
        Assert.Equal(isOffered, settings.languageButton!.GameObject.IsActive);
    }

    [Fact]
    public void OnlyANewNameCanBeTaken()
    {
        var dialog = OpenNameChange();
        Assert.Equal(("Wren", true), (dialog.input.GetSelectedString(), dialog.dialog.acceptButton!.IsDisabled()));
        // The whole name is selected on opening, so one Backspace empties the field. An empty name
        // cannot be accepted either.
        Finger.Type(Key.Backspace);
        Assert.True(dialog.dialog.acceptButton.IsDisabled());
        Finger.Type("Wre");
        Assert.False(dialog.dialog.acceptButton.IsDisabled());
        // This completes Wren again, the name the player already has, so Enter must neither close
        // the dialog nor send a call.
        Finger.Type("n");
        Finger.Type(Key.Enter);
        AwaitAnswers();
        Assert.True(dialog.isOpen && dialog.dialog.acceptButton.IsDisabled());
        Assert.Empty(Client.Heard());
        // The result is Robin and not WrenRobin only if the refused Enter leaves the field in
        // focus with its text selected.
        Finger.Type("Robin");
        Assert.Equal("Robin", dialog.input.text);
    }

    /// <summary>
    /// Spaces at the ends do not count, so the first name has 2 letters, one too few. The second
    /// has 3 spaces where 2 are allowed. The field keeps the text as typed, outer spaces included.
    /// </summary>
    [Theory]
    [InlineData("  ab ", "At least 3 letters")]
    [InlineData("a b c d", "Spaces: 2 at most")]
    [InlineData("<b>Wren", "Letters, digits and spaces only")]
    [InlineData("Sh1t happens", "Not that one. Your grandmother may read this.")]
    public void ABadNameIsRefusedWithoutACall(string name, string reason)
    {
        var dialog = OpenNameChange();
        Finger.Type(name);
        Finger.Tap("Accept");
        AwaitAnswers();
        Assert.Equal((reason, name, true), (dialog.infoText.Characters.ToString(), dialog.input.text, dialog.isOpen));
        Assert.Empty(Client.Heard());
    }

    [Fact]
    public void TheDialogStaysUntilTheServerAgreesAndAsksOnlyOnceAtATime()
    {
        var dialog = OpenNameChange();
        Server = static _ => """{ "errorMessage": "INVALID_NAME_HAS_SPECIAL_CHAR" }""";
        Finger.Type(" Thimble ");
        dialog.dialog.Accept();
        // The second Accept comes while the first call is still under way and must not send
        // another. Assert.Single below proves it, and also that the name is sent without its outer
        // spaces.
        dialog.dialog.Accept();
        AwaitAnswers();
        Assert.Equal("Thimble", Assert.Single(Client.Heard())["newName"]);
        Assert.Equal(("That name did not get through. Try again, or try another.", true), (dialog.infoText.Characters.ToString(), dialog.isOpen));
        Assert.Empty(PopupMessageManager.Open);
        // The refusal is logged as an error, which would fail the test in Dispose if it stayed in
        // the list.
        Errors.RemoveAll(static error => error.Contains("INVALID_NAME"));

        Server = static _ => """{ "updatedPlayerData": { "uid": 42, "id": "p42", "playerName": "Thimble" } }""";
        dialog.dialog.Accept();
        AwaitAnswers();
        Assert.Equal(("Thimble", false), (CurrentPlayer.data!.playerName, dialog.isOpen));
    }

    [Fact]
    public void AServerAtRestIsNotTakenForABadName()
    {
        OpenNameChange();
        Server = static _ => """{ "errorMessage": "SERVER_MAINTENANCE" }""";
        Finger.Type("Thimble");
        Finger.Type(Key.Enter);
        // Maintenance is no verdict on the name, so it shows as an error popup, unlike the refusal
        // above that stays in the dialog's own text.
        Assert.Equal(UIDialogGeneric.Mode.Error, TestClient.Popup().mode);
        Errors.RemoveAll(static error => error.Contains("SERVER_MAINTENANCE") || error.StartsWith("[PopupMessageManager]"));
    }

    UINameChangeDialog OpenNameChange()
    {
        var dialog = Screens.OpenNameChangeDialog()!;
        Settle();
        return dialog;
    }
}
