/*
 * Plays the screens around a battle with a simulated finger and keyboard: the start, the pause
 * menu and the two endings. The constructor begins a battle, and End puts an end screen over its
 * view whose closing is counted in closings. Time passes only when a test runs the frame loop or
 * calls a helper that does, so the seconds given to it decide which stage of an animation is
 * looked at.
 */
using System.Numerics;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Game.Tests.InBattle;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.View;
using Result = Orvane.Zarkona.MatchCombat.GameEventGameEnd.Result;

namespace Orvane.Game.Tests.BattleHud;

public class BattleScreenTests : BattleSceneTest
{
    /// <summary>
    /// The key under which the end screen's wait is found in MetaManager.
    /// </summary>
    const string WaitId = "EndGameView.WaitForServerResponse";

    readonly ValidatorRequest battle;
    /// <summary>
    /// Counted up by the callback that End hands to the screen.
    /// </summary>
    int closings;

    public BattleScreenTests() => battle = Begin();

    MatchCombatGameView View => Manager.gameView;

    /// <summary>
    /// A tie shows the victory panel. A defeat shows "0" for both sides although the server sent
    /// -20 and -5, and so does a win for which the server sent no numbers.
    /// </summary>
    [Theory]
    [InlineData(Result.BottomSideWin, 28, true, "+28", "-5")]
    [InlineData(Result.Tie, 3, true, "+3", "-5")]
    [InlineData(Result.TopSideWin, -20, false, "0", "0")]
    [InlineData(Result.BottomSideWin, null, true, "0", "0")]
    public void The_end_shows_the_result_and_the_numbers_of_the_server(Result result, int? trophies, bool isVictory, string own, string theirs)
    {
        var screen = End(result);
        // The other side's -5 is sent along whenever there is a number at all; without one the
        // whole object is null.
        screen.UpdateWithServerResponse(null, null, -1, trophies is { } won ? new() { attackerMMRDelta = won, defenderMMRDelta = -5 } : null);
        FrameLoop.Run(5);

        Assert.Equal((isVictory, !isVictory), (screen.victoryPanel.IsActive, screen.defeatPanel.IsActive));
        Assert.Equal((own, theirs, trophies > 0), (screen.mmrChangeText.Text, screen.enemyMmrChangeText.Text, screen.playerMmrPanel.IsActive));
        // The 2 and 4 are the kills that End passes in. A sword counts as struck once it has grown
        // to nearly full size.
        Assert.Equal((2, 4), (screen.playerSwords.Count(IsStruck), screen.enemySwords.Count(IsStruck)));
        // Two taps in a row must still close the screen just once, which closings shows below.
        Finger.Tap("Continue");
        Finger.Tap("Continue");
        Settle();
        Assert.Equal(1, closings);

        static bool IsStruck(Animator socket) => socket.GameObject.Find("Sword")!.Transform.LocalScale.X > 0.9f;
    }

    [Fact]
    public void Escape_opens_the_pause_and_closes_it_and_a_double_click_does_not()
    {
        // The first Escape pauses and the second resumes, as the expected values say.
        foreach (bool isPaused in (bool[])[true, false])
        {
            Finger.Type(Key.Escape);
            Settle();
            Assert.Equal(isPaused, Manager.IsPaused);
        }
        // The place is looked up once and tapped twice with no time between, so that the second
        // tap falls where the button was and must not resume the game.
        var button = Finger.PlaceOf(Finger.Find<RectTransform>("Pause"));
        Finger.Tap(button);
        Finger.Tap(button);
        Settle();
        Assert.True(Manager.IsPaused);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Escape_lets_go_of_a_held_hero_or_tile_and_opens_the_pause(bool isHero)
    {
        var (from, to) = AnySwap();
        // Combat id 1 is a hero at the bottom. Half a second of holding is enough for the hero to
        // tell about itself, or for the tile to be marked as pressed.
        Finger.Press(isHero ? View.GetUnitPosition(1).AsVector2() : PlaceOf(from));
        FrameLoop.Run(0.5);
        Assert.Equal((isHero, !isHero), (View.bottomTeamView.IsTelling, Board.GetTileView(from)!.anim.GetBool(TileView.IsPointerDown)));
        Finger.Type(Key.Escape);
        Settle();
        Assert.Equal((true, false, false), (Manager.IsPaused, View.bottomTeamView.IsTelling, Board.GetTileView(from)!.anim.GetBool(TileView.IsPointerDown)));
        // The finger is still down, and wanders on behind the menu.
        Finger.MoveTo(PlaceOf(to));
        Finger.Release();
        // Escape has let go of the tile, so moving to a valid swap and releasing there must not
        // become a move.
        Assert.Equal((true, 0), (Manager.IsPaused, Manager.PlayerActions.Count));
    }

    [Fact]
    public void Two_battles_never_end_with_the_same_words()
    {
        // The array serves as a counter: End runs twice, and each run makes a new screen with its
        // own line.
        string[] lines = [.. new int[2].Select(_ => End(Result.BottomSideWin).resultLine.Text)];
        Assert.Equal(2, lines.Distinct().Count());
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void There_is_no_way_on_without_the_server_and_the_wait_screen_goes_with_the_wait(bool isAnswered)
    {
        var screen = End(Result.BottomSideWin);
        // At two seconds the close button does nothing and the wait screen is not up yet; at five
        // seconds it is.
        FrameLoop.Run(2);
        Finger.Tap(screen.closeButton.Transform.Position.AsVector2());
        Assert.Equal((0, false), (closings, MetaManager.IsPleaseWaiting(WaitId)));
        FrameLoop.Run(3);
        Assert.True(MetaManager.IsPleaseWaiting(WaitId));

        // The wait can end by an answer or by the screen going away, and either must take the wait
        // screen with it, or it would stay over what comes next.
        if (isAnswered)
            screen.UpdateWithServerResponse(null, null, -1, new());
        else
            screen.Dismiss();
        FrameLoop.Run(0.1);
        Assert.False(MetaManager.IsPleaseWaiting(WaitId));
    }

    [Fact]
    public void The_start_takes_its_time_and_the_view_comes_home_untouched()
    {
        var (home, place, size) = (View.Transform.Parent, View.Transform.SiblingIndex, View.GameObject.Rect.Size);
        var show = View.StartTask(View.ShowStartOfGame());
        FrameLoop.Run(0.1);
        // A tap during the show must not cut it short: at 1.1 seconds it is still running, and by
        // 3.1 it is done.
        Finger.Tap(PlaceOf(AnySwap().From));
        FrameLoop.Run(1);
        Assert.False(show.IsDone);
        FrameLoop.Run(2);

        Assert.True(show.IsDone);
        // Parent, place among the siblings and size are compared, because a view that came back
        // under the wrong parent or in another order would be drawn wrongly for the rest of the
        // battle.
        Assert.Equal((home, place, size), (View.Transform.Parent, View.Transform.SiblingIndex, View.GameObject.Rect.Size));
        Assert.Null(Scenes.Find<StartGameView>());
    }

    [Fact]
    public void The_menu_shows_and_saves_the_sound_and_lets_no_pupil_forfeit()
    {
        AudioManagerMeta.Create().Transform.SetParent(Manager.Transform);
        FrameLoop.Run(0.1);
        AudioManagerMeta.SetMusicMute(true, false);
        Finger.Tap("Pause");
        Settle();
        var menu = Assert.IsType<PauseMenu>(Overlays.GetFrontOverlay());
        // The toggles show sound that is on, the reverse of mute: muted music reads false.
        Assert.Equal((false, true), (menu.musicToggle!.isOn, menu.sfxToggle!.isOn));
        Finger.Tap("Music");
        // One tap both unmutes and writes the preference.
        Assert.Equal((false, true), (AudioManagerMeta.GetMusicMute(), Preferences.Shared.Has("MusicMute")));

        Finger.Tap("Forfeit");
        Settle();
        // The tap on Forfeit must not even bring up a question.
        Assert.Empty(PopupMessageManager.Open);
    }

    [Fact]
    public void The_other_side_waits_while_the_menu_is_open()
    {
        var (from, to) = AnySwap();
        Drag(from, to);
        Finger.Tap("Pause");
        // The drag was the first action and the other side is next, but fifteen seconds under the
        // menu add nothing. Its move comes after Resume.
        FrameLoop.Run(15);
        Assert.Single(Manager.PlayerActions);

        Finger.Tap("Resume");
        AwaitTurn();
        Assert.Equal(2, Manager.PlayerActions.Count);
    }

    [Fact]
    public void The_other_ending_marks_no_more_heroes_than_there_are_and_waits_for_the_server()
    {
        // Borrows the id of a hero that is really in the battle, skipping empty places in the
        // team.
        var hero = new PvPUnitDesc { playerUnitId = battle.topTeam!.First(static hero => hero != null)!.playerUnitId, lvl = 1 };
        var screen = UIPvPEndGame.Open(UIPvPEndGame.Prefab)!;
        // Begun anew in the middle, it forgets the first ceremony.
        screen.Init([hero, hero, hero], 3, null);
        FrameLoop.Run(0.5);
        // Four kills are reported against two heroes and an empty place, so the count must stop at
        // 2.
        screen.Init([hero, null, hero], 4, null);
        FrameLoop.Run(3);
        // Until the server answers, the loading panel stays and the way home is shut.
        Assert.Equal((2, true, false), (screen.numKillsText.value, screen.loadingPanel.IsActive, screen.homeButton.Interactable));
        screen.UpdateWithServerResponse(new() { attackerMMRDelta = 28 });
        FrameLoop.Run(2);
        Assert.Equal(("+28", false, true), (screen.scoreText.uiTextInt.text.Text, screen.loadingPanel.IsActive, screen.homeButton.Interactable));
    }

    /// <summary>
    /// Makes a new end screen on each call, with 2 kills for the player and 4 for the enemy,
    /// numbers the tests rely on.
    /// </summary>
    EndGameView End(Result result)
    {
        var screen = EndGameView.Prefab.Instantiate<EndGameView>(View.endGameViewParent)!;
        screen.Initialize(View, new() { playerName = "Ottoline" }, result, playerKills: 2, enemyKills: 4, () => closings++);
        return screen;
    }
}
