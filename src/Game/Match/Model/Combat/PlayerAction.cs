/*
 * Records the moves of a battle: a swap of two tiles, the activation of one tile, or a skill aimed
 * at a unit. The base holds side, draw counts and id, and each subclass adds its own operands.
 * Each subclass also decides equality over side and operands, and takes its hash from those same
 * values. Public fields and parameterless constructors let a record be filled in after it is
 * created.
 */
namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// A move as it was made, with the draws that the match's three streams had made by then.
/// Seeds, teams and these records replay a battle, so their names and members are a stored form.
/// </summary>
public class PlayerAction
{
    /// <summary>
    /// Shared by the whole process, so ids run on from one battle to the next. An id passed in does
    /// not move it.
    /// </summary>
    static uint nextActionId = 1;

    public MatchCombatGame.TeamSide teamSide;
    public int numAiRolls;
    public int numBoardRolls;
    public int numGameRolls;
    public uint uuid;

    /// <summary>
    /// Takes no number from the counter: uuid stays 0 until it is set, while counted ids begin at
    /// 1.
    /// </summary>
    public PlayerAction() { }

    protected PlayerAction(MatchCombatGame.TeamSide teamSide, int numAiRolls, int numBoardRolls, int numGameRolls, uint? id)
    {
        this.teamSide = teamSide;
        this.numAiRolls = numAiRolls;
        this.numBoardRolls = numBoardRolls;
        this.numGameRolls = numGameRolls;
        // Only null takes the next number; an id from the caller is kept as it is, even 0.
        uuid = id ?? nextActionId++;
    }

    /// <summary>Same side and same move; draws and ids take no part.</summary>
    public override bool Equals(object? other) => other is PlayerAction action && action.teamSide == teamSide;

    public override int GetHashCode() => (int)teamSide;
}

public sealed class PlayerActionSwapTile : PlayerAction
{
    public VecInt2 from;
    public VecInt2 to;

    public PlayerActionSwapTile() { }

    public PlayerActionSwapTile(MatchCombatGame.TeamSide teamSide, VecInt2 from, VecInt2 to,
        int numAiRolls, int numBoardRolls, int numGameRolls, uint? id = null)
        : base(teamSide, numAiRolls, numBoardRolls, numGameRolls, id) => (this.from, this.to) = (from, to);

    public override bool Equals(object? other) =>
        other is PlayerActionSwapTile swap && swap.teamSide == teamSide && swap.from == from && swap.to == to;

    /// <summary>
    /// Changing one of these fields while the action is a key in a hash set or dictionary would
    /// keep it from being found.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(teamSide, from, to);

    public override string ToString() => $"[PlayerActionSwapTile] From: ({from.x}, {from.y}) To: ({to.x}, {to.y})";
}

public sealed class PlayerActionActivateTile : PlayerAction
{
    public VecInt2 position;

    public PlayerActionActivateTile() { }

    /// <summary>
    /// Passes null as the id, so an activation built here always takes a new number.
    /// </summary>
    public PlayerActionActivateTile(MatchCombatGame.TeamSide teamSide, VecInt2 position,
        int numAiRolls, int numBoardRolls, int numGameRolls)
        : base(teamSide, numAiRolls, numBoardRolls, numGameRolls, null) => this.position = position;

    public override bool Equals(object? other) =>
        other is PlayerActionActivateTile activation && activation.teamSide == teamSide && activation.position == position;

    public override int GetHashCode() => HashCode.Combine(teamSide, position);
}

public sealed class PlayerActionUseSkill : PlayerAction
{
    public int casterId;
    public int targetId;
    /// <summary>The unit that the player tapped, when another one had to take its place.</summary>
    public int originalTargetId;

    public PlayerActionUseSkill() { }

    public PlayerActionUseSkill(MatchCombatGame.TeamSide teamSide, int casterId, int targetId, int originalTargetId,
        int numAiRolls, int numBoardRolls, int numGameRolls, uint? id = null)
        : base(teamSide, numAiRolls, numBoardRolls, numGameRolls, id) =>
        (this.casterId, this.targetId, this.originalTargetId) = (casterId, targetId, originalTargetId);

    public override bool Equals(object? other) =>
        other is PlayerActionUseSkill skill && skill.teamSide == teamSide && skill.casterId == casterId
        && skill.targetId == targetId && skill.originalTargetId == originalTargetId;

    /// <summary>
    /// Actions that differ in originalTargetId alone share a hash, which is allowed; Equals then
    /// tells them apart.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(teamSide, casterId, targetId);

    public override string ToString() => $"[PlayerActionUseSkill] Caster: {casterId} Target: {targetId}";
}
