/*
 * Lets a battle run without showing anything: handlers do nothing, and questions about the scene
 * are answered with null, zero or a default. StartTask returns a task that is already done, so
 * whoever waits for it goes on at once. GetVfxFactory does return a factory, but one that makes no
 * objects, so VfxSource.Make ends early for effects that come from a pool.
 */
using System.Collections;
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>The view of a battle that nobody watches: it plays nothing, and nothing is ever under way.</summary>
public class ValidationEmptyView : IMatchCombatGameView
{
    /// <summary>
    /// Keeps no record of what is registered: a lookup gives null even right after
    /// RegisterGameObject with the same id.
    /// </summary>
    sealed class EmptyFactory : IVfxFactory
    {
        public GameObject? Create(string poolId, string? vfxId = null) => null;
        public GameObject? GetOrCreate(string poolId, string vfxId) => null;
        public IEnumerable<GameObject>? GetAllCreatedObjects(string poolId) => null;
        public void Release(string poolId, GameObject vfxObj) { }
        public void RegisterGameObject(string id, GameObject? gameObject) { }
        public void UnregisterGameObject(string? id) { }
        public GameObject? GetRegisteredGameObject(string id) => null;
    }

    /// <summary>
    /// Done from the start and without state, so one instance can serve all callers of StartTask.
    /// </summary>
    sealed class Nothing : FrameTask
    {
        public override bool IsDone => true;
        public override void Stop() { }
    }

    readonly EmptyFactory factory = new();
    readonly Nothing nothing = new();

    /// <summary>
    /// Board positions come back unchanged, while the default for tiles puts every cell at the zero
    /// vector.
    /// </summary>
    public Func<Vector3, Vector3>? GetBoardPosition { get; set; } = position => position;
    public Func<VecInt2, Vector3>? GetTilePosition { get; set; } = _ => default;

    public virtual bool IsWatched => false;

    /// <summary>
    /// The enumerator is dropped without being advanced, so nothing inside it runs. Battle state
    /// must not depend on code in such a task.
    /// </summary>
    public virtual FrameTask StartTask(IEnumerator task) => nothing;
    public bool IsPlayingViewEvents() => false;
    public bool IsPlayingStartOfGame() => false;
    /// <summary>
    /// Agrees with IsPlayingViewEvents: a loop that waits for the view to finish ends on its first
    /// check.
    /// </summary>
    public int GetNumViewEventsPlaying() => 0;
    public virtual void OnAbilityCastView(int abilityCastIndex, CombatEffect? precastEffects, CombatEffect? castEffects) { }
    public virtual void OnPlayAbilityCastGroup(int abilityCastIndex, int? resolveIndex) { }
    /// <summary>
    /// Null means that there is no sequence to step through.
    /// </summary>
    public IEnumerator? OnPlayResolveBySyncId(int syncId) => null;
    public IVfxFactory GetVfxFactory() => factory;
    public ITeamView? GetTeamView(MatchCombatGame.TeamSide teamSide) => null;
    public virtual IUnitView? GetUnitView(int unitId) => null;
    public Vector3 GetTeamPosition(MatchCombatGame.TeamSide teamSide) => default;
    public Vector3 GetUnitPosition(int unitId) => default;
    public float GetRowPosition(MatchCombatGame.TeamSide teamSide, int row) => 0;
    public Vector3 GetMinionPosition(int ownerUnitId, uint minionId) => default;
    public Transform? GetEffectParent() => null;
    public Transform? GetUIParent() => null;
    public void HandleUnitModifyMaxHP(int unitId, int newMaxHP, int newCurHP) { }
    public void HandleUnitTakeHit(int unitId, IDamageContext damageContext, TileElement element, DamageFlags damageFlags) { }
    public void HandleUnitTakeHeal(int unitId, int healAmt, int lifeGained) { }
    public void HandleUnitModifyMana(int unitId, int manaDelta) { }
    public void HandleUnitManaSync(int unitId, int curMana) { }
    public void HandleUnitModifyShield(int unitId, int shieldDelta) { }
    public IEnumerator? HandleUnitDeathAndRevive(int unitId) => null;
    public void HandlePositionSwap(Team team, Team.UnitLocation loc1, Team.UnitLocation loc2) { }
    public void HandleUnitTargetabilityChanged(int unitId) { }
    /// <summary>
    /// Reports success although no sound is played, so a caller does not take the silence for a
    /// failure.
    /// </summary>
    public bool TryPlaySound(string eventName) => true;
    public void ShakeCamera(float strength) { }
}
