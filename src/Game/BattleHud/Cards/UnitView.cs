using System.Collections;
using System.Numerics;
using Orvane.Audio;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View;

/// <summary>
/// A hero in battle and all that hangs on one: figure, life, mana, buffs, and the places where numbers and effects appear.
/// It shows what it is told, when it is told, and decides nothing. Its own place is where effects aim.
/// </summary>
public sealed partial class UnitView : Component, IUnitView, IUnloadable
{
    const string ReadyEffect = "AbilityReady";

    /// <summary>The figure. Teams hang these into a layer of their own, so that neighbours overlap rightly.</summary>
    public RectTransform unitImageContainer = null!;

    public UIUnitInfoImage unitImage = null!;
    public CanvasGroup targetReticle = null!;
    public UIByElement elementUi = null!;
    public UITextInt? levelText;
    public GameObject?[] skillReadyObjs = [];

    /// <summary>Takes the place of the ready marks while the hero may not use its skill.</summary>
    public GameObject silencedMark = null!;

    public BuffIconsView buffView = null!;
    public UnitViewLifeBar lifeBar = null!;
    public UIFillBarMulti manaBar = null!;
    public float deathDuration, reviveDuration;

    /// <summary>Shown only while the hero stands, and only while it is down.</summary>
    public UIWidget[] deathDeactivateWidgets = [], deathActivateWidgets = [];

    public OrvAssetPrefab? deathVfxPrefab;
    public Transform damageTextLoc = null!, damageTypeTextLoc = null!, effectFront = null!, effectBack = null!;

    [NotCopied] Unit? unit_;
    [NotCopied] GameObject? abilityReadyVfx_;
    [NotCopied] bool isReady, isSilenced;

    public Action<int>? EventUnitClicked { get; set; }

    /// <summary>Hears the unit's combat id and whether it is dead, when the card begins to show that.</summary>
    public Action<int, bool>? EventUnitDeathAndRevive { get; set; }

    public TeamView? TeamView { get; private set; }

    public Unit? Unit => unit_;

    /// <summary>Changes when a fall or a rise has been shown to its end.</summary>
    public bool isVisuallyDead { get; private set; }

    internal MatchCombatGame.TeamSide Side => TeamView?.Team?.teamSide ?? MatchCombatGame.TeamSide.BottomSide;

    public void Initialize(TeamView? teamView, Unit? unit)
    {
        isVisuallyDead = unit is null or UnitMarker;
        if (unit == null)
            return;
        (TeamView, unit_) = (teamView, unit);

        // A place that nobody fills has a card too, but nothing to show on it.
        GameObject.SetActive(unit is not UnitMarker);
        if (unit is UnitMarker)
            return;
        OnFocus(false);
        isSilenced = false;
        elementUi.SetElement(unit.element);
        levelText?.value = unit.lvl;
        unitImage.SetUnit(unit);
        manaBar.Show(unit.mana, unit.manaMax, instant: true);
        lifeBar.Initialize(this, Side, unit);
        buffView.Initialize(this);
        HandleDeathVisibility();
        TakeFirstPose();
    }

    public void SetUnit(Unit? unit) => Initialize(TeamView, unit);

    public void Unload()
    {
        PutReadyEffectBack();
        (TeamView, unit_) = (null, null);
        unitImage.Unload();
        buffView.Unload();
        lifeBar.Unload();
        unitImageContainer.SetParent(Transform, keepWorldPlace: true);
        unitImageContainer.SetAsFirstSibling();
        unitImageContainer.Fill().Pivot = new(0.5f);
        (unitImageContainer.LocalPosition, unitImageContainer.LocalScale) = (default, Vector3.One);
    }

    /// <param name="element">That of the attack.</param>
    public void TakeHit(IDamageContext damageContext, TileElement element, DamageFlags damageFlags)
    {
        if (unit_ == null)
            return;
        bool wasNearlyDown = lifeBar.IsNearlyDown;
        lifeBar.TakeHit(damageContext.GetDmg());
        if (Side == MatchCombatGame.TeamSide.BottomSide && lifeBar.IsNearlyDown && !wasNearlyDown)
            AudioTrigger.Play("SFX/Battle/NearlyDown");
        TeamView?.GameView?.damageTextSpawn.SpawnDamageText(Flat(damageTextLoc), Flat(damageTypeTextLoc), damageContext, damageFlags, element, unit_.element);
    }

    public void TakeHeal(int healAmt, int lifeGained)
    {
        if (unit_ == null)
            return;
        lifeBar.TakeHeal(lifeGained);
        TeamView?.GameView?.damageTextSpawn.SpawnHealText(Flat(damageTextLoc), healAmt);
    }

    public void ModifyMana(int manaDelta) => ManaSync((int)manaBar.GetValue(0) + manaDelta);

    public void ManaSync(int curMana)
    {
        if (unit_ == null)
            return;
        int mana = Math.Clamp(curMana, 0, unit_.manaMax);
        if (mana != manaBar.GetValue(0))
            manaBar.UpdateValue(0, mana);
        SetIsSkillReady(mana >= unit_.manaMax && !unit_.IsDead());
    }

    public void SetIsSkillReady(bool isSkillReady)
    {
        isReady = isSkillReady;
        ShowReadiness();
    }

    public void SetSilenced(bool isSilenced)
    {
        this.isSilenced = isSilenced;
        ShowReadiness();
    }

    public void ModifyMaxHP(int newMaxHP, int curHP) => lifeBar.ModifyMaxHP(newMaxHP, curHP);

    public void ModifyShield(int shieldDelta)
    {
        lifeBar.ModifyShield(shieldDelta);
        if (shieldDelta < 0)
            AudioTrigger.Play("SFX/Battle/ShieldHit");
    }

    public void OnFocus(bool isFocus)
    {
        if (isFocus && targetReticle.Alpha == 0)
            targetReticle.GetComponent<Animator>()?.SetTrigger("Focus");
        targetReticle.Alpha = isFocus ? 1 : 0;
    }

    public void OnClick()
    {
        if (unit_ == null)
            return;
        OrvDebug.Log("[UnitView].OnClick " + unit_.unitTemplateId);
        EventUnitClicked?.Invoke(unit_.unitCombatId);
    }

    public void OnHold()
    {
        if (unit_ != null)
            TeamView?.ShowAbilityTooltip(unit_);
    }

    public void OnHoldRelease() => TeamView?.HideAbilityTooltip();

    public Vector3 GetTargetPosition() => Transform.Position;

    public BuffIconsView GetBuffView() => buffView;

    IBuffIconsView IUnitView.GetBuffView() => buffView;

    public Transform GetEffectAnchor(bool isFront) => isFront ? effectFront : effectBack;

    public void HandleDeathVisibility()
    {
        if (unit_ == null)
            return;
        bool isDead = unit_.IsDead();
        foreach (var widget in deathDeactivateWidgets)
            widget.SetDisplay(!isDead);
        foreach (var widget in deathActivateWidgets)
            widget.SetDisplay(isDead);
        SetIsSkillReady(!isDead && unit_.IsSkillReady());
    }

    /// <summary>Shows the hero's fall or its rise, whichever is due.</summary>
    public IEnumerator HandleDeathAndRevive()
    {
        if (unit_ is null or UnitMarker)
            yield break;
        bool isDead = unit_.IsDead();
        OrvDebug.Log($"[UnitView].HandleDeathAndRevive {unit_.unitTemplateId} isDead: {isDead}");
        EventUnitDeathAndRevive?.Invoke(unit_.unitCombatId, isDead);
        HandleDeathVisibility();
        FallOrRise(isDead);
        yield return Wait.Seconds(isDead ? deathDuration : reviveDuration);
        isVisuallyDead = isDead;
    }

    /// <summary>Every ready hero shines; only the player's own also beg to be tapped.</summary>
    void ShowReadiness()
    {
        foreach (var mark in skillReadyObjs)
            mark?.SetActive(isReady && !isSilenced);
        silencedMark.SetActive(isReady && isSilenced);
        if (!isReady || isSilenced)
            PutReadyEffectBack();
        else if (abilityReadyVfx_ == null && Side == MatchCombatGame.TeamSide.BottomSide && unit_ != null && TeamView?.GameView is { } view)
        {
            abilityReadyVfx_ = new VfxSource(ReadyEffect, null, [new VfxDataUnitUI(unit_.unitTemplateId, unit_.unitSkinId)]).Make(view);
            abilityReadyVfx_?.GetComponent<FollowObject>()?.SetTarget(Transform);
            AudioTrigger.Play("SFX/Battle/ManaFull");
        }
    }

    void PutReadyEffectBack()
    {
        if (abilityReadyVfx_ != null)
        {
            abilityReadyVfx_.GetComponent<FollowObject>()?.SetTarget(null);
            TeamView?.GameView?.GetVfxFactory()?.Release(ReadyEffect, abilityReadyVfx_);
        }
        abilityReadyVfx_ = null;
    }

    static Vector2 Flat(Transform place) => new(place.Position.X, place.Position.Y);
}
