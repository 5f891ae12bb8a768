/*
 * Takes a player who has come far from the lobby into matchmaking, and lets the countdown run out
 * while the question about forfeiting is open. The battle must then start by itself, with the team
 * picked before.
 */
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

[Tour("matchmaking", "The lobby of one who has come far, and an opponent who is kept waiting too long")]
sealed class MatchmakingTour : Tour
{
    protected override Preparation Newcomer => Preparation.FarAdvanced with { Chests = [] };

    protected override void Play()
    {
        OpenGame();
        See(Mention($"{Trophies:n0}"));
        Swipe(1);
        See("MainView/Social/TabChat");
        Swipe(-1);
        TheTimeRunsOutUnderTheQuestion();
    }

    void TheTimeRunsOutUnderTheQuestion()
    {
        Tap("Word/Battle");
        See("MainView/Matchmaking/Found");
        // The button numbered 3 is team index 2, which the last check expects in the battle.
        Tap(Words("3").Near(Words("MainView/Heroes/Team")));
        LetPass(TimeSpan.FromSeconds(45));
        See(TimeUtil.GetTimeSpanString(TimeSpan.FromSeconds(8), TimeUtil.TimeSpanFormat.LettersFull));
        Admire("last seconds", atOnce: true);
        Tap("Word/Quit");
        See("MainView/Matchmaking/ForfeitQues");

        // Nobody answers the question, so the battle's start has to close it along with the
        // matchmaking page.
        Until(() => GameStateManager.instance!.GetGameState() == GameState.Battle && IsCalm, seconds: 30, what: "the battle");
        Check(!Sees("MainView/Matchmaking/ForfeitQues") && !UIMatchmakingView.instance!.isOpen);
        Check(BattleUnitsManager.instance.GetSelectedTeamIndex() == 2);
    }
}
