/*
 * Tests the search for an arena opponent: the view that shows him, the forfeit question, the press
 * on the battle page and the music. Search is the common start; it scripts a server answer with an
 * opponent, opens the view and runs the frames until he can be fought. The tests that need no
 * opponent view script the server themselves. Dialogs and the audio mixer are shared, so what one
 * screen leaves on them can show on the next.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;

namespace Orvane.Game.Tests.Screens.Arena;

public sealed class MatchmakingTests : ServedScreenTest
{
    const string Found = """{"dungeonAccessData":{"token":"ticket","json":{"targetDesc":{"playerName":"Sven"}}}}""";

    readonly ShippedHeroes heroes = new();

    public override void Dispose()
    {
        base.Dispose();
        heroes.Dispose();
    }

    [Fact]
    public void TheOpponentIsStillThereAfterAnotherScreen()
    {
        var view = Search();
        var profile = Screens.OpenPlayerProfile(7u)!;
        AwaitAnswers();
        // The profile has to hide the view first, or the check after closing it would prove
        // nothing.
        Assert.False(view.GameObject.IsActive);
        profile.Close();
        Settle();
        Assert.True(view.enterButton.GameObject.IsActive);
    }

    [Fact]
    public void OnlyTheForfeitIsAskedInRed()
    {
        Finger.Tap(Search().forfeitButton);
        Settle();
        var question = Assert.IsType<UIDialogGeneric>(Overlays.GetFrontOverlay());
        Assert.Equal("Button_Red", question.dialog.acceptButton!.buttonImage!.Sprite!.Name);
        Finger.Tap(question.dialog.rejectButton!);
        Settle();
        // The dialog object is used again for the next message, which is what the check for
        // sameness establishes. Its red button must therefore be set back, or an ordinary question
        // would inherit it.
        Assert.Same(question, PopupMessageManager.GetDialog(PopupMessageManager.PopupMessage("Word/Revenge", "Word/Revenge", "Word/Ok")));
        Assert.Equal("Button_Gold", question.dialog.acceptButton.buttonImage.Sprite!.Name);
    }

    [Fact]
    public void TwoPressesDuringTheFirstLessonsSearchOnce()
    {
        int searches = 0;
        Server = call =>
        {
            // Other actions reach the server as well, so only StartFindGame is counted.
            searches += call.GetValueOrDefault("action")?.ToString() == "StartFindGame" ? 1 : 0;
            return "{}";
        };
        CurrentPlayer.data!.tutorialState = new() { chain = "Basic" };
        var page = new OrvAssetPrefab(UIMainView.Bundle, "Page_Battle").Instantiate()!.GetComponent<UIMainPageBattle>()!;
        page.StartMatchmaking();
        // No answer has been taken in yet, so this press comes while the first search is still
        // running.
        page.StartMatchmaking();
        AwaitAnswers();
        Assert.Equal(1, searches);
        // Once the answers are in, the page must let a new search through; a lock that was never
        // released would leave the count at 1.
        page.StartMatchmaking();
        AwaitAnswers();
        Assert.Equal(2, searches);
    }

    [Fact]
    public void TheWayUpTheStepsHasItsTune()
    {
        // The mixer gets its bundle before the manager that plays from it is created.
        AudioMixer.Shared.Load(Bundles.Get("audio/main")!);
        var desk = AudioManagerMeta.Create();
        var view = Search();
        Assert.Equal(nameof(Music.DungeonEnter), AudioMixer.Shared.SwitchOf(AudioManagerMeta.MainMusic));
        view.Close();
        Settle();
        // Closing the view has to bring back the town's music without another screen asking for
        // it.
        Assert.Equal(nameof(Music.Town), AudioMixer.Shared.SwitchOf(AudioManagerMeta.MainMusic));
        // The manager goes first and then the sound on the shared mixer, so that no music plays on
        // into another test.
        desk.GameObject.DestroyNow();
        AudioMixer.Shared.StopAll();
    }

    UIMatchmakingView Search()
    {
        Server = static _ => Found;
        var view = UIOverlayManager.Open<UIMatchmakingView>(UIMatchmakingView.Prefab)!;
        view.StartMatchmaking();
        AwaitAnswers();
        // The view holds a found opponent back for at least minFindGameTime, so the frames run one
        // second beyond it before the button is expected.
        FrameLoop.Run(view.minFindGameTime + 1);
        Assert.True(view.enterButton.GameObject.IsActive);
        return view;
    }
}
