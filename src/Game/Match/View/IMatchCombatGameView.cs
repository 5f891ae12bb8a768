using System.Collections;
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// Where a battle's results go to be shown. The model has already changed when it hands them over;
/// a headless battle gives it a view that drops them.
/// </summary>
public interface IMatchCombatGameView
{
    /// <summary>False when nobody watches: then effects that only show something need not be made.</summary>
    bool IsWatched => true;
    /// <summary>Starts a task beside the current one; its first step runs at once.</summary>
    FrameTask StartTask(IEnumerator task);
    bool IsPlayingViewEvents();
    bool IsPlayingStartOfGame();
    int GetNumViewEventsPlaying();
    /// <summary>Queues both effects under the cast index.</summary>
    void OnAbilityCastView(int abilityCastIndex, CombatEffect? precastEffects, CombatEffect? castEffects);
    /// <summary>Starts playing what is queued under the cast index.</summary>
    void OnPlayAbilityCastGroup(int abilityCastIndex, int? resolveIndex);
    /// <summary>A task that plays the board events which that sync id frames; none without a board.</summary>
    IEnumerator? OnPlayResolveBySyncId(int syncId);
    IVfxFactory? GetVfxFactory();
    ITeamView? GetTeamView(MatchCombatGame.TeamSide teamSide);
    IUnitView? GetUnitView(int unitId);
    Vector3 GetTeamPosition(MatchCombatGame.TeamSide teamSide);
    Vector3 GetUnitPosition(int unitId);
    float GetRowPosition(MatchCombatGame.TeamSide teamSide, int row);
    Vector3 GetMinionPosition(int ownerUnitId, uint minionId);
    Transform? GetEffectParent();
    Transform? GetUIParent();
    void HandleUnitModifyMaxHP(int unitId, int newMaxHP, int newCurHP);
    void HandleUnitTakeHit(int unitId, IDamageContext damageContext, TileElement element, DamageFlags damageFlags);

    /// <param name="lifeGained">What did not go to temporary hit points.</param>
    void HandleUnitTakeHeal(int unitId, int healAmt, int lifeGained);

    void HandleUnitModifyMana(int unitId, int manaDelta);
    void HandleUnitManaSync(int unitId, int curMana);
    void HandleUnitModifyShield(int unitId, int shieldDelta);
    IEnumerator? HandleUnitDeathAndRevive(int unitId);
    void HandlePositionSwap(Team team, Team.UnitLocation loc1, Team.UnitLocation loc2);
    /// <summary>From a place in board space to one in the scene.</summary>
    Func<Vector3, Vector3>? GetBoardPosition { get; set; }
    /// <summary>From a cell to its place in the scene.</summary>
    Func<VecInt2, Vector3>? GetTilePosition { get; set; }
    void HandleUnitTargetabilityChanged(int unitId);
    /// <summary>Posts a sound event; false while the audio is not ready for it.</summary>
    bool TryPlaySound(string eventName);
    void ShakeCamera(float strength);
}
