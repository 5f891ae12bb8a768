using System.Collections;
using Orvane.Engine;
using TeamSide = Orvane.Zarkona.MatchCombat.MatchCombatGame.TeamSide;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Passes the turn on when the views have caught up with the rules, and writes down every move that the rules accept.</summary>
public sealed partial class MatchCombatGameManager
{
    List<PlayerAction> playerActions = [];

    /// <summary>The moves of this battle so far: with its seeds and teams, they play it again.</summary>
    public IReadOnlyList<PlayerAction> PlayerActions => playerActions;

    /// <summary>The rules themselves would take moves after the end, and a second swap within one turn.</summary>
    bool IsTakingMoves => IsBattleOn && !Game.IsGameOver() && Game.IsPlayerHasMovesLeft();

    public bool IsResolvingBoardChange() => boardView.IsPlayingViewEvents;

    public bool IsPlayingCombatView() => gameView.IsPlayingViewEvents();

    public void OnFirstTurnProcess(TeamSide firstTurn) => StartTask(WaitToChangeTurn(firstTurn, isFirstTurn: true));

    public void OnChangeTurnProcess(TeamSide nextTurn) => StartTask(WaitToChangeTurn(nextTurn, isFirstTurn: false));

    public void OnPlayerSubmitSwapTile(TeamSide playerSide, VecInt2 from, VecInt2 to)
    {
        if (IsTakingMoves && Game.OnPlayerSubmitSwapTile(playerSide, from, to))
        {
            Record(new PlayerActionSwapTile(playerSide, from, to, aiRng.numRolls, boardRng.numRolls, gameRng.numRolls),
                $"[OnPlayerSubmitSwapTile] {playerSide} From ({from.x}, {from.y} To ({to.x}, {to.y}))");
            return;
        }
        OrvDebug.LogWarning($"[MatchCombatGameManager].OnPlayerSubmitSwapTile Invalid Action {playerSide} - {from} to {to}");
    }

    public void OnPlayerSubmitActivateTile(TeamSide playerSide, VecInt2 position)
    {
        if (IsTakingMoves && Game.OnPlayerSubmitActivateTile(playerSide, position))
        {
            Record(new PlayerActionActivateTile(playerSide, position, aiRng.numRolls, boardRng.numRolls, gameRng.numRolls),
                $"[PlayerActionActivateTile] {playerSide} From ({position.x}, {position.y})");
            return;
        }
        OrvDebug.LogWarning($"[MatchCombatGameManager].OnPlayerSubmitActivateTile Invalid Action {playerSide} - {position}");
    }

    /// <returns>False to be asked again later; true when it is dealt with, whether the rules took it or not.</returns>
    public bool OnPlayerSubmitUseSkill(TeamSide playerSide, int casterId, int targetId)
    {
        const string me = "[MatchCombatGameManager].OnPlayerSubmitUseSkill";
        if (!IsTakingMoves)
            return true;
        if (IsResolvingBoardChange())
        {
            OrvDebug.LogWarning($"{me} Rejected Caster {casterId} on {targetId}");
            return false;
        }
        OrvDebug.Log($"{me} caster {casterId} target: {targetId}");
        var enemies = Game.GetOtherTeam(playerSide);
        if ((IsTarget(enemies, targetId) ? targetId : DrawTarget(enemies)?.unitCombatId) is not { } usedId)
            return false;
        if (!Game.OnPlayerSubmitUseSkill(playerSide, casterId, usedId, targetId))
        {
            OrvDebug.LogWarning($"{me} Invalid Action {playerSide} - Caster: {casterId} to {usedId}");
            return true;
        }
        OrvDebug.Log($"{me} Adding to playerActions caster {casterId} target: {usedId}");
        Record(new PlayerActionUseSkill(playerSide, casterId, usedId, targetId, aiRng.numRolls, boardRng.numRolls, gameRng.numRolls),
            $"[OnPlayerSubmitUseSkill] playerSide: {playerSide} CasterId: {casterId} TargetId: {usedId}");
        return true;
    }

    /// <summary>Alive, and not behind a taunt.</summary>
    internal static bool IsTarget(Team team, int unitId) => team.FindUnit(unitId)?.unit.IsDead() == false && team.CanBePrimaryTarget(unitId);

    /// <summary>Never with one of the battle's own streams: a replay knows nothing of this draw.</summary>
    internal static Unit? DrawTarget(Team team) =>
        team.GetRandomUnit(MetaManager.nonCombatRandomGenerator, ignoreDead: true, unit => team.CanBePrimaryTarget(unit.unitCombatId));

    void Record(PlayerAction action, string description)
    {
        playerActions.Add(action);
        BugsnagCombatLogs.instance.LogPlayerAction(description, action.numAiRolls, action.numGameRolls, action.numBoardRolls);
    }

    IEnumerator WaitToChangeTurn(TeamSide nextTurn, bool isFirstTurn)
    {
        var viewsAreIdle = Wait.Until(() => !IsPlayingCombatView() && !IsResolvingBoardChange());
        if (!isFirstTurn)
        {
            PlayerOf(Game.GetCurrentBoardTurn())?.SetTurnEnd();
            yield return viewsAreIdle;
            Game.EndTurn();
            yield return viewsAreIdle;
            if (Game.IsGameOver())
                yield break;
        }
        Game.SetCurrentBoardTurn(nextTurn);
        if (isFirstTurn)
        {
            Game.AddInitialBuffs(playerBuffs, enemyBuffs, gameBuffs);
            Game.CastPassivesOnGameStart();
            if (isShowStartAnim)
            {
                yield return null;
                yield return StartTask(gameView.ShowStartOfGame());
            }
        }
        gameView.OnNewTurn(nextTurn, isFirstTurn);
        yield return Wait.Until(() => !IsPlayingCombatView());
        MatchWiring.StartTurn(Game, Board);
        yield return viewsAreIdle;
        if (!Game.IsGameOver())
            PlayerOf(nextTurn)?.SetTurnStart();
    }

    IPlayer? PlayerOf(TeamSide side) => side == TeamSide.BottomSide ? BottomSidePlayer : TopSidePlayer;
}
