/*
 * Keeps what the parts of a hero's card share: the hero, the one it is compared with, the skin,
 * the star level and the mask. The public setters store a value and then call an On... method,
 * which derived classes override to redraw. SetUnit goes through Take, which calls OnUnitChanged
 * and then OnSkinChanged. A part is seen only while it is both enabled and matched by the mask.
 * UIUnitInfoList repeats each setter on its parts, and Unload ends the use of a hero.
 */
using Orvane.Engine;
using Orvane.Mordrel.Anim;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>Shows one thing about a hero. Cards, tooltips and screens are trees of these, and give the hero only to the top.</summary>
public abstract class UIUnitInfo : Component, IUnloadable
{
    /// <summary>It is seen under masks with one of these; with none, always.</summary>
    public ItemDisplayElement displayElement;

    /// <summary>
    /// An empty id turns the swelling off.
    /// </summary>
    public string changedAnimId = AnimPresets.ScaleYoyo;

    [NotCopied] protected IUnit? m_unitData, m_compareUnit;
    protected string? m_skinId;
    protected int m_starLevel = -1, m_displayElements = UICollectible.DisplayMode_All;
    protected bool m_isEnabled = true, m_isPlayerOwned = true;

    /// <summary>
    /// The one animation of this part; while it is set, AddChangedAnim does nothing.
    /// </summary>
    Animator? changedAnim;

    protected StarUnitData? Hero => m_unitData?.GetStarUnitData();

    /// <summary>The hero itself, or the player's own of the shown template.</summary>
    protected PlayerUnitData? OwnedHero => m_unitData as PlayerUnitData ?? CurrentPlayer.data?.GetPlayerUnitByTemplateID(m_unitData?.GetTemplateId());

    public bool IsEnabled() => m_isEnabled;

    /// <summary>
    /// A level given from outside wins if it is above 0; otherwise the hero's own is used, and 1
    /// when there is no hero.
    /// </summary>
    public int GetStarLevel() => m_starLevel > 0 ? m_starLevel : Hero?.GetStarLevel() ?? 1;

    public bool IsDisplayElementMatch() => displayElement.IsIn(m_displayElements);

    /// <param name="starLevel">-1 for the hero's own.</param>
    public virtual void SetUnit(IUnit? unitData, int starLevel = -1, bool isSetSkin = true)
    {
        // Null is ignored and the former hero stays; Unload is the way to clear it.
        if (unitData == null)
            return;
        // Stored before Take, because the methods called from there read it through GetStarLevel.
        m_starLevel = starLevel;
        Take(unitData, null, isSetSkin);
    }

    /// <param name="compareUnit">The same hero as it was before; what differs is coloured.</param>
    public virtual void SetUnit(IUnit? playerUnit, IUnit compareUnit)
    {
        if (playerUnit == null)
            return;
        bool isSameHero = playerUnit.GetTemplateId() == compareUnit.GetTemplateId();
        if (!isSameHero)
            OrvDebug.LogWarning("[UIUnitInfo] Compare unit template mismatch", this);
        // Values of two different heroes say nothing about a gain, so on a mismatch the new one is
        // shown without a comparison.
        Take(playerUnit, isSameHero ? compareUnit : null, isSetSkin: true);
    }

    /// <summary>
    /// Lasts until the next SetUnit, which takes the skin from the unit again.
    /// </summary>
    public virtual void SetSkin(string? skinId)
    {
        m_skinId = skinId;
        OnSkinChanged();
    }

    public virtual void SetIsPlayerOwned(bool isPlayerOwned)
    {
        if (m_isPlayerOwned == isPlayerOwned)
            return;
        m_isPlayerOwned = isPlayerOwned;
        OnPlayerOwnedChanged();
    }

    public virtual void SetDisplayElements(int displayElements) => OnDisplayElementsChanged(displayElements);

    /// <summary>
    /// The field is assigned before the call, so a later change of mask still finds the part
    /// disabled and does not bring it back.
    /// </summary>
    public virtual void SetEnabled(bool isEnabled) => OnEnabledChanged(m_isEnabled = isEnabled);

    /// <summary>Mask, skin and owner stay for the next user to set.</summary>
    public virtual void Unload()
    {
        (m_unitData, m_compareUnit, m_starLevel, m_isEnabled) = (null, null, -1, true);
        ResetChangedAnims();
    }

    /// <summary>Only the first part that has changed swells.</summary>
    public void AddChangedAnim(GameObject target)
    {
        if (!IsHaveChangedAnims() && changedAnimId.Length > 0)
            changedAnim = AnimPresets.AddAnimatorPreset(target, changedAnimId, true);
    }

    public bool IsHaveChangedAnims() => changedAnim != null;

    public void ResetChangedAnims()
    {
        // Stopping the animator midway would leave the part at whatever size it had reached, so
        // the scale is put back to 1 as well.
        if (changedAnim != null)
            (changedAnim.Enabled, changedAnim.Transform.LocalScale) = (false, new(1));
        changedAnim = null;
    }

    protected virtual void OnEnabledChanged(bool isEnabled) => GameObject.SetActive(isEnabled && IsDisplayElementMatch());

    protected virtual void OnDisplayElementsChanged(int displayElements)
    {
        m_displayElements = displayElements;
        OnEnabledChanged(m_isEnabled);
    }

    protected virtual void OnPlayerOwnedChanged() { }

    protected virtual void OnUnitChanged() { }

    protected virtual void OnSkinChanged() { }

    /// <summary>
    /// Stores everything before the first call, since the overrides read these fields. The skin
    /// comes second because it may write over what the unit set: UIUnitInfoName puts the hero's
    /// name first and then the skin's. With isSetSkin false the skin's id is still taken, but
    /// nothing is redrawn for it.
    /// </summary>
    void Take(IUnit unit, IUnit? compareUnit, bool isSetSkin)
    {
        (m_unitData, m_compareUnit, m_skinId) = (unit, compareUnit, unit.GetSkinData()?.skinId);
        OnUnitChanged();
        if (isSetSkin)
            OnSkinChanged();
    }
}

/// <summary>Passes everything on to several parts.</summary>
public sealed class UIUnitInfoList : UIUnitInfo
{
    public UIUnitInfo?[] list = [];

    /// <summary>
    /// Empty places in the list are skipped, and the list is read afresh at each use.
    /// </summary>
    IEnumerable<UIUnitInfo> Parts => list.Where(static part => part != null)!;

    public override void SetUnit(IUnit? unitData, int starLevel = -1, bool isSetSkin = true)
    {
        // The list keeps the hero for itself too, so that its own getters answer like those of its
        // parts.
        base.SetUnit(unitData, starLevel, isSetSkin);
        foreach (var part in Parts)
            part.SetUnit(unitData, starLevel, isSetSkin);
    }

    public override void SetUnit(IUnit? playerUnit, IUnit compareUnit)
    {
        base.SetUnit(playerUnit, compareUnit);
        foreach (var part in Parts)
            part.SetUnit(playerUnit, compareUnit);
    }

    public override void SetSkin(string? skinId)
    {
        base.SetSkin(skinId);
        foreach (var part in Parts)
            part.SetSkin(skinId);
    }

    public override void SetDisplayElements(int displayElements)
    {
        // The list's own object follows its own displayElement here; each part then judges the
        // mask by its own.
        base.SetDisplayElements(displayElements);
        foreach (var part in Parts)
            part.SetDisplayElements(displayElements);
    }

    public override void SetIsPlayerOwned(bool isPlayerOwned)
    {
        base.SetIsPlayerOwned(isPlayerOwned);
        // Passed on even when the list's own value stays the same, as a part may differ; each part
        // drops a value it already has.
        foreach (var part in Parts)
            part.SetIsPlayerOwned(isPlayerOwned);
    }

    /// <summary>
    /// Leaves out the base, so the list's own flag and object stay as they are and only the parts
    /// are switched.
    /// </summary>
    public override void SetEnabled(bool isEnabled)
    {
        foreach (var part in Parts)
            part.SetEnabled(isEnabled);
    }

    public override void Unload()
    {
        base.Unload();
        foreach (var part in Parts)
            part.Unload();
    }
}
