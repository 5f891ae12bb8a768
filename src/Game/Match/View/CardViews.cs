using System.Collections;
using System.Numerics;
using Orvane.Engine;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.MatchCombat;

// What combat effects ask of the scene when they are played.

/// <summary>A hero's card.</summary>
public interface IUnitView
{
    IBuffIconsView? GetBuffView();
    void PlayAbilityCastAnim();
    IEnumerator PlayHitAnimation(float hitFrameHoldTime);
    void SetStealth(bool isStealth);
    void SetTaunt(bool isTaunt);
    void SetSilenced(bool isSilenced);
    /// <summary>The anchors for effects before and behind the card.</summary>
    Transform? GetEffectAnchor(bool isFront);
}

/// <summary>A card's row of buff icons.</summary>
public interface IBuffIconsView
{
    void OnBuffAdd(Buff buff);
    void OnBuffRemove(Buff buff);
    /// <summary>Moves the life bar of a minion's icon; nothing when that buff is not shown as a minion.</summary>
    void ModifyMinionHealth(uint buffUUID, int delta);
}

/// <summary>One side's cards.</summary>
public interface ITeamView
{
    Transform Transform { get; }
    /// <summary>Where a formation slot lies; the team view's own place for an unknown one.</summary>
    Vector3 GetUnitLocPosition(int slotIndex);
}

/// <summary>A scene object that flies to its target. It reports the hit at once when it is there already.</summary>
public interface IProjectile
{
    void Initialize(Vector2 from, Vector2 to, Action onHit);
    /// <summary>Starts where the projectile stands.</summary>
    void Initialize(Vector2 to, Action onHit);
}

/// <summary>A view that can show the battle tutorial.</summary>
public interface IBattleTutorialSource
{
    UIBattleSceneTutorial? GetTutorial();
}
