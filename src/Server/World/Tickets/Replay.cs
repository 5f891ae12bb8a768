using Orvane.Engine;
using Orvane.Hotfix;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Result = Orvane.Zarkona.MatchCombat.GameEventGameEnd.Result;

namespace Orvane.Zarkona.Server;

/// <summary>The server believes moves and nothing else: it plays a ticket's battle again, within the validator's budget of work.</summary>
static class Replay
{
    /// <summary>What happened in the battle; none when the moves do not lead to the claimed end. Changes the ticket.</summary>
    public static GameStatsTracker? Judge(Ticket ticket, List<PlayerAction?> moves, bool isVictory, Backend backend)
    {
        HotfixLoader.instance.LoadUnlessThere(backend.Settings.ShippedFolder);
        ticket.battle.actions = moves;
        MatchCombatValidationManager? played = null;
        GameStatsTracker? Try(Result result)
        {
            ticket.battle.result = result;
            var verdict = new BattleValidator().Validate(ticket.battle, manager => played = manager);
            return verdict.success ? verdict.gameStatsTracker : null;
        }

        try
        {
            // Clients report a tie as a victory.
            return Try(isVictory ? Result.BottomSideWin : Result.TopSideWin)
                ?? (isVictory && played != null && played.IsGameOver() && played.GetGameResult() == Result.Tie ? Try(Result.Tie) : null);
        }
        catch (Exception error)
        {
            // The same moves would trip it again, however often the client sent them.
            Log.Error($"[Server] A replay broke: {error}");
            return null;
        }
    }
}
