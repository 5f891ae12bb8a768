using System.Collections;
using System.Numerics;
using Orvane.Audio;
using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>How the figure moves. The motions belong to the card, so that a hero moves alike in every costume.</summary>
public sealed partial class UnitView
{
    /// <summary>
    /// Float "TeamSide" (0 top, 1 bottom); bools "IsStealth", "IsEager"; triggers "OnAbilityCast", "OnHitStart", "OnHitEnd", "Attack", "Death", "Revive".
    /// </summary>
    public Animator? unitAnim_;

    /// <summary>Shown while the hero draws all skills on itself.</summary>
    public GameObject? tauntMark;

    bool isDown;

    public void SetStealth(bool isStealth) => unitAnim_?.SetBool("IsStealth", isStealth);

    public void SetTaunt(bool isTaunt)
    {
        targetReticle.GetComponent<Animator>()?.SetBool("IsTaunt", isTaunt);
        tauntMark?.SetActive(isTaunt);
    }

    public void PlayAbilityCastAnim() => Move("OnAbilityCast");

    /// <summary>Tiles of the hero's element are on their way.</summary>
    public void PlayAttackAnim() => Move("Attack");

    public IEnumerator PlayHitAnimation(float hitFrameHoldTime)
    {
        unitAnim_?.ResetTrigger("OnHitEnd");
        Move("OnHitStart");
        yield return hitFrameHoldTime > 0 ? Wait.Seconds(hitFrameHoldTime) : null;
        Move("OnHitEnd");
    }

    // The figure hangs elsewhere, but goes wherever the card goes: in a swap, and when the window takes another shape.
    protected override void OnLateUpdate()
    {
        if (Vector3.DistanceSquared(unitImageContainer.Position, Transform.Position) > 0.01f)
            unitImageContainer.Position = Transform.Position;
        unitAnim_?.SetBool("IsEager", abilityReadyVfx_ != null);
    }

    void TakeFirstPose()
    {
        isDown = false;
        unitAnim_?.Rebind();
        unitAnim_?.SetFloat("TeamSide", (float)Side);
        unitAnim_?.SetFloat("Breath", RandomSource.Shared.Value());
        SetTaunt(false);
    }

    /// <summary>The fallen neither flinch nor strike, and must not catch up on it when they rise.</summary>
    void Move(string trigger)
    {
        if (!isDown)
            unitAnim_?.SetTrigger(trigger);
    }

    /// <summary>One who is back before its fall was shown simply stays up.</summary>
    void FallOrRise(bool isDead)
    {
        if (isDown == isDead)
            return;
        isDown = isDead;
        foreach (string stale in (ReadOnlySpan<string>)["OnAbilityCast", "OnHitStart", "OnHitEnd", "Attack", "Death", "Revive"])
            unitAnim_?.ResetTrigger(stale);
        unitAnim_?.SetTrigger(isDead ? "Death" : "Revive");
        if (!isDead)
            return;
        deathVfxPrefab?.Instantiate(effectFront);
        AudioTrigger.Switch("SFX/Battle/HeroDown", Side == MatchCombatGame.TeamSide.BottomSide ? "Own" : "Theirs");
        AudioTrigger.Play("SFX/Battle/HeroDown");
    }
}
