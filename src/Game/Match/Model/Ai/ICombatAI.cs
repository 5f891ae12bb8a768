using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Chooses the moves of one side. The battle scene plays them, the validator compares them with the recorded ones.</summary>
public interface ICombatAI
{
    void Init(RandomUtil.Generator rng, uint mmr, int matchAcc, MatchCombatGame combatGame, MatchBoardManager matchBoardManager,
        MatchCombatGame.TeamSide PlayerSide);

    /// <summary>The next action of the current turn, or none when there is nothing to do.</summary>
    PlayerAction? GetNextAction();

    /// <summary>To be told of every action that was carried out.</summary>
    void OnCompleteAction(PlayerAction? action);
}

/// <summary>Keeps the computer player from moves that would spoil a scripted battle.</summary>
public interface ITutorialRestriction
{
    /// <summary>Whether the swap is forbidden that would match this.</summary>
    bool IsMoveRestricted(MatchReport matchReport);
}
