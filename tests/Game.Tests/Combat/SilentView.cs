using System.Collections;
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Combat;

/// <summary>Shows nothing, but remembers what it was given to show.</summary>
sealed class SilentView : IMatchCombatGameView
{
    public readonly List<(int castIndex, CombatEffect? precast, CombatEffect? cast)> casts = [];
    public readonly List<int> playedGroups = [];
    public IUnitView? card;

    public FrameTask StartTask(IEnumerator task) => throw new InvalidOperationException("Nothing is played here");
    public bool IsPlayingViewEvents() => false;
    public bool IsPlayingStartOfGame() => false;
    public int GetNumViewEventsPlaying() => 0;
    public void OnAbilityCastView(int abilityCastIndex, CombatEffect? precastEffects, CombatEffect? castEffects) =>
        casts.Add((abilityCastIndex, precastEffects, castEffects));
    public void OnPlayAbilityCastGroup(int abilityCastIndex, int? resolveIndex) => playedGroups.Add(abilityCastIndex);
    public IEnumerator? OnPlayResolveBySyncId(int syncId) => null;
    public IVfxFactory? GetVfxFactory() => null;
    public ITeamView? GetTeamView(MatchCombatGame.TeamSide teamSide) => null;
    public IUnitView? GetUnitView(int unitId) => card;
    public Vector3 GetTeamPosition(MatchCombatGame.TeamSide teamSide) => default;
    public Vector3 GetUnitPosition(int unitId) => default;
    public float GetRowPosition(MatchCombatGame.TeamSide teamSide, int row) => 0;
    public Vector3 GetMinionPosition(int ownerUnitId, uint minionId) => default;
    public Transform? GetEffectParent() => null;
    public Transform? GetUIParent() => null;
    public void HandleUnitModifyMaxHP(int unitId, int newMaxHP, int newCurHP) { }
    public void HandleUnitTakeHit(int unitId, IDamageContext damageContext, TileElement element, DamageFlags damageFlags) { }
    public void HandleUnitTakeHeal(int unitId, int healAmt) { }
    public void HandleUnitModifyMana(int unitId, int manaDelta) { }
    public void HandleUnitManaSync(int unitId, int curMana) { }
    public void HandleUnitModifyShield(int unitId, int shieldDelta) { }
    public IEnumerator? HandleUnitDeathAndRevive(int unitId) => null;
    public void HandlePositionSwap(Team team, Team.UnitLocation loc1, Team.UnitLocation loc2) { }
    public Func<Vector3, Vector3>? GetBoardPosition { get; set; }
    public Func<VecInt2, Vector3>? GetTilePosition { get; set; }
    public void HandleUnitTargetabilityChanged(int unitId) { }
    public bool TryPlaySound(string eventName) => true;
    public void ShakeCamera(float strength) { }
}
