/*
 * Ends a running battle by forfeit, by killing the other side or by the clock, and checks what was
 * reported and what is left on screen. The constructor loads the battle's scene and starts a
 * battle with a token good for ten minutes. A test then brings about the end, calls Settle and
 * compares what Reported returns. Until the report is answered MetaManager holds a lock, which has
 * to go again even when the answer is a refusal.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Backend;
using Orvane.Game.Tests.Foundation;
using Orvane.Game.Tests.MetaServices;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Desktop;
using Orvane.Zarkona.Gallery;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.View;
using Result = Orvane.Zarkona.MatchCombat.GameEventGameEnd.Result;

namespace Orvane.Game.Tests.InBattle;

/// <summary>What the server hears of a battle, however it ends.</summary>
[Collection(SharedState.Name)]
public sealed class BattleEndTests : ServiceTest
{
    /// <summary>
    /// Has to equal the name under which the lock is taken, or the checks that it is gone would
    /// pass for nothing.
    /// </summary>
    const string Lock = "MatchCombatGameManager.EndGameForPlayer";

    readonly ShippedHeroes heroes;
    readonly Scene scene;
    readonly MatchCombatGameManager manager;

    // The made-up heroes are made once, and must not land in the table that the base class throws away.
    static BattleEndTests() => _ = Validator.Cast.Heroes;

    public BattleEndTests()
    {
        heroes = new();
        GameHost.Register();
        Client.Root.AddComponent<MetaDungeonManager>();
        scene = Scenes.Load(BattleScene.Name, beside: true)!;
        manager = Scenes.Find<MatchCombatGameManager>()!;
        manager.endGameViewPrefab = null;
        // With 90 seconds of notice and ten minutes to play, the warning is due from 8:30 on.
        MetaSettingsData.Settings.gameTimeoutClientNoticeSeconds = 90;
        manager.SetDungeonData("token", ServerTime.Now.AddMinutes(10), 0);
        SampleBattle.Begin(manager, SampleBattle.Make(new(1, RandomBattles.FindHeroes(), []), 0));
        FrameLoop.Run(2);
    }

    public override void Dispose()
    {
        // Takes things down in the reverse order of the constructor: the scene goes while its
        // heroes and the services are still there.
        Scenes.Unload(scene);
        heroes.Dispose();
        base.Dispose();
    }

    [Fact]
    public void A_forfeit_stops_the_computer_and_is_reported_once()
    {
        var (from, to) = manager.Board.GetAllPossibleMoves()[0];
        // After this swap it would be the computer's turn. The 15 seconds below give it time to
        // move, and the swap must still be the only action.
        manager.BottomSidePlayer!.SubmitSwapTiles!(from, to);
        Forfeit();
        // The second call comes before the first has been answered and must not send another
        // report.
        Forfeit();
        Assert.True(MetaManager.HasLock(Lock));
        Settle();
        FrameLoop.Run(15);

        Assert.Equal(("false", "true"), Reported());
        Assert.Single(manager.PlayerActions);
        Assert.False(MetaManager.HasLock(Lock));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_battle_that_is_won_stays_won_when_the_player_leaves_during_its_last_blow(bool isLeft)
    {
        var debug = manager.GameObject.AddComponent<DebugMatchCombatManager>(made => made.matchCombatGameManager = manager);
        // Strikes units 6 to 10 in turn, with round 5 back at 6, until the rules call the game
        // over.
        for (int round = 0; !manager.Game.IsGameOver(); round++)
            debug.OnUnitAction("KillUnit", 6 + round % 5);
        // The rules have a winner by now but the battle is still on for the manager, so leaving
        // must not turn the win into a defeat.
        if (isLeft)
            Forfeit();
        Finger.WaitUntil(() => !manager.IsBattleOn);
        Settle();
        Assert.Equal(("true", "false"), Reported());
    }

    [Fact]
    public void A_refused_result_does_not_leave_the_wait_screen_up()
    {
        Answers("CompleteEvent", Refused);
        Forfeit();
        Settle();
        Assert.False(MetaManager.HasLock(Lock));
    }

    [Fact]
    public void Time_running_out_is_announced_and_then_ends_the_battle()
    {
        // One minute is left, which is inside the 90 seconds. Once closed, the warning must not
        // come back in the next frames.
        Clock.Now += TimeSpan.FromMinutes(9);
        TestClient.Popup().Close();
        FrameLoop.Run(0.1);
        Assert.True(manager.IsBattleOn && PopupMessageManager.Open.Count == 0);

        // Eleven minutes in all, past the token's ten. The end is reported like a forfeit: no
        // victory, and abandoned.
        Clock.Now += TimeSpan.FromMinutes(2);
        TestClient.Popup().Close();
        Settle();
        Assert.Equal(("false", "true"), Reported());
    }

    [Fact]
    public void The_end_takes_its_warning_and_its_question_along()
    {
        Clock.Now += TimeSpan.FromMinutes(9);
        // Left open on purpose, so that it and the question from OnQuit make the two popups
        // counted below.
        TestClient.Popup();
        CurrentPlayer.data!.tutorialState = new();
        PauseMenu.Prefab.Instantiate<PauseMenu>(manager.Transform)!.OnQuit();
        Assert.Equal(2, PopupMessageManager.Open.Count);
        Forfeit();
        Assert.Empty(PopupMessageManager.Open);
        Settle();
    }

    [Fact]
    public void An_end_during_the_start_show_gets_the_view_back_from_it()
    {
        var view = manager.gameView;
        // Read before the show starts, since the show takes the view away from this parent.
        var home = view.Transform.Parent;
        manager.StartTask(view.ShowStartOfGame());
        Forfeit();
        Assert.Equal((home, false), (view.Transform.Parent, view.IsPlayingStartOfGame()));
        Settle();
    }

    void Forfeit() => manager.ForceAbandonGame(Result.TopSideWin, showEndGameScreen: false, isAbandon: true);

    (string IsVictory, string IsAbandoned) Reported()
    {
        // Fails on no report as well as on two, so a test that reads the report also checks that
        // there was just one.
        var call = Assert.Single(Client.Heard());
        return (JsonUtil.ToText(call["isVictory"]), JsonUtil.ToText(call["isAbandoned"]));
    }
}
