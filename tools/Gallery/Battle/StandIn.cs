using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.Gallery;

/// <summary>Makes the player's moves, as the computer would. Its luck is its own, so the battle can still be replayed.</summary>
sealed class StandIn : Component
{
    const float Thinking = 0.4f;

    MatchCombatGameManager manager = null!;
    IPlayer? standsFor;
    CombatAI mind = null!;
    float idle;

    /// <summary>A good player for the bottom side of the battle that has just begun.</summary>
    public static CombatAI MindFor(MatchCombatGameManager manager)
    {
        var mind = new CombatAI();
        mind.Init(new(1), 5000, 300, manager.Game, manager.Board, MatchCombatGame.TeamSide.BottomSide);
        return mind;
    }

    protected override void OnCreated() => manager = GetComponent<MatchCombatGameManager>()!;

    protected override void OnUpdate()
    {
        if (manager.BottomSidePlayer is not LocalHumanPlayer player || !player.IsMyTurn() || !player.CanSubmitMoves() || (idle += Time.Delta) < Thinking)
            return;
        idle = 0;
        if (standsFor != player)
            (standsFor, mind) = (player, MindFor(manager));
        var action = mind.GetNextAction();
        mind.OnCompleteAction(action);
        if (action is PlayerActionSwapTile swap)
            player.SubmitSwapTiles!(swap.from, swap.to);
        else if (action is PlayerActionUseSkill skill)
            player.SubmitUseSkill!(skill.casterId, skill.targetId);
    }
}
