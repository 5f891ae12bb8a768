using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Makes recorded battles without a player: for everything that needs some to check.</summary>
public static class BattleRecorder
{
    /// <summary>
    /// Plays the battle to its end and writes its moves and its result into the record; answers the state after each move.
    /// Computers with a stream of their own stand in for people, so that the battle's own stream stays as people leave it.
    /// </summary>
    public static StateFingerprints Record(ValidatorRequest battle)
    {
        var manager = new MatchCombatValidationManager();
        BattleValidator.Begin(manager, battle);
        var fingerprints = manager.TakeFingerprints();
        var luck = new RandomUtil.Generator(~battle.aiSeed);
        var bottom = StandIn(MatchCombatGame.TeamSide.BottomSide, battle.botTeamMmr, battle.botTeamMatchAcc);
        var top = StandIn(MatchCombatGame.TeamSide.TopSide, battle.topTeamMmr, battle.topTeamMatchAcc);

        battle.actions = [];
        while (!manager.IsGameOver())
        {
            var side = manager.Game.currentBoardTurn;
            var action = manager.IsControlledByAI(side) ? manager.GenerateAIAction(side)
                : Decide(side == MatchCombatGame.TeamSide.BottomSide ? bottom : top);
            manager.PlayAction(action ?? throw new GameError("Nobody finds a move!"));
            battle.actions.Add(action);
        }
        battle.result = manager.GetGameResult();
        return fingerprints;

        CombatAI StandIn(MatchCombatGame.TeamSide side, uint mmr, int matchAcc)
        {
            var player = new CombatAI();
            player.Init(luck, mmr, matchAcc, manager.Game, manager.Board, side);
            return player;
        }
    }

    static PlayerAction? Decide(CombatAI player)
    {
        var action = player.GetNextAction();
        player.OnCompleteAction(action);
        return action;
    }
}
