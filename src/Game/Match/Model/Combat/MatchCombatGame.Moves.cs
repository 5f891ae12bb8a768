using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>The three moves of a player. Each answers whether it was accepted; a refused one changes nothing.</summary>
public sealed partial class MatchCombatGame
{
    /// <summary>Set while the current board move will use up a move.</summary>
    public bool isConsumeMove { get; private set; } = true;

    /// <summary>Notes the state after every accepted move, when a host asks for it.</summary>
    public StateFingerprints? Fingerprints { get; set; }

    public bool OnPlayerSubmitSwapTile(TeamSide side, VecInt2 from, VecInt2 to)
    {
        if (side != currentBoardTurn)
            return false;
        isConsumeMove = true;
        // Taken before the board resolves the swap, and given back when it refuses or grants another move.
        playerMovesRemaining--;
        bool isAccepted = SubmitSwapMove!(from, to);
        if (isAccepted != isConsumeMove)
            playerMovesRemaining++;
        if (isAccepted)
            FinishMove();
        return isAccepted;
    }

    public bool OnPlayerSubmitActivateTile(TeamSide side, VecInt2 position)
    {
        if (side != currentBoardTurn)
            return false;
        isConsumeMove = true;
        if (!SubmitActivateSpecialTileMove!(position))
            return false;
        if (isConsumeMove)
            playerMovesRemaining--;
        FinishMove();
        return true;
    }

    /// <summary>A skill uses no move. <paramref name="originalTargetId"/> is the unit that the player tapped.</summary>
    public bool OnPlayerSubmitUseSkill(TeamSide side, int casterId, int targetId, int originalTargetId)
    {
        if (side != currentBoardTurn)
            return false;
        var team = GetTeam(side);
        var otherTeam = GetOtherTeam(side);
        if (team.FindUnit(casterId)?.unit is not { } caster || caster.IsDead() || !caster.IsSkillReady())
            return false;
        if (otherTeam.FindUnit(targetId)?.unit is not { } target || target.IsDead() || !otherTeam.CanBePrimaryTarget(targetId))
            return false;

        var context = NewContext();
        context.SetOriginalTargetCombatId(originalTargetId);
        caster.CastAbility(target, team, otherTeam, context);
        if (side == TeamSide.BottomSide)
            gameStatsTracker.TrackAction(GameStatsType.Spell, roundTurnNum, 1);
        EnsurePossibleMove?.Invoke();
        FinishMove();
        return true;
    }

    void FinishMove()
    {
        // Before the turn passes: hosts with a view wait for it there, others go on at once.
        Fingerprints?.Add(this);
        HandleEndOfPlayerMove();
    }
}
