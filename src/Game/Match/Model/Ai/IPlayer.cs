using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

public delegate void PlayerInputActivateTile(VecInt2 position);

public delegate void PlayerInputSwapTiles(VecInt2 from, VecInt2 to);

/// <summary>Answers whether the cast is done with; one that is not will be asked for again.</summary>
public delegate bool PlayerInputUseSkill(int casterId, int targetId);

public delegate void PlayerInputPickUpTile(VecInt2 position);

public delegate void PlayerInputPutDownTile(VecInt2 position);

/// <summary>One side's player, human or computer: hears of its turns and submits its moves.</summary>
public interface IPlayer
{
    IMatchCombatGameManager GameManager { get; set; }
    MatchCombatGame.TeamSide PlayerSide { get; set; }
    PlayerInputActivateTile? SubmitActivateTile { get; set; }
    PlayerInputSwapTiles? SubmitSwapTiles { get; set; }
    PlayerInputUseSkill? SubmitUseSkill { get; set; }

    /// <summary>A hand moves toward the tile.</summary>
    PlayerInputPickUpTile? SubmitAboutToPickUpTile { get; set; }
    PlayerInputPickUpTile? SubmitPickUpTile { get; set; }
    PlayerInputPutDownTile? SubmitPutDownTile { get; set; }

    void OnUnitTargetabilityChanged(MatchCombatGame.TeamSide teamSide);
    void SetTurnStart();
    void SetTurnEnd();
    void OnDestroy();
}

/// <summary>What a player needs of the battle scene that runs the match.</summary>
public interface IMatchCombatGameManager
{
    MatchCombatGame Game { get; }
    MatchBoardManager Board { get; }

    /// <summary>The player looks at the battle's menu, and would miss a move.</summary>
    bool IsPaused { get; }

    /// <summary>The board view still plays earlier changes.</summary>
    bool IsResolvingBoardChange();

    /// <summary>The combat view still plays effects.</summary>
    bool IsPlayingCombatView();

    /// <summary>The player's set of tuning values, or none while none is chosen.</summary>
    ClientData? GetClientData();

    FrameTask StartTask(IEnumerator steps);
}
