/*
 * Fills the sheet for a held hero and keeps it within the canvas. Initialize writes the numbers
 * and only marks the sheet as dirty; CalculateTooltipPos, called before each draw, then places it
 * once. The resting place is read in OnCreated, so nothing may move the sheet before that.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.View;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>What a held hero is: its numbers as they are now, its skills, and all that lies on it.</summary>
public sealed class UIAbilityTooltip : UIWidget
{
    public Label unitNameText = null!;
    public UITextInt attackText = null!, defenseText = null!;
    public UITextInt? healthText, shieldText, maxHealthText;
    public Color healthMaxColor = Color.White, healthNonMaxColor = new(1, 0, 0);
    public UIUnitInfo? unitInfo;
    public BuffTooltipsView buffTooltipsView = null!;

    /// <summary>Goes with the shield's number.</summary>
    public GameObject? shieldPanel;

    bool m_dirty;
    Vector2 m_origPos;

    public void Initialize(Unit unit)
    {
        // Without star data the sheet is left as it was, neither filled nor switched on.
        if (unit.GetStarUnitData() is not { } hero)
            return;
        // Awake first, so that it knows its own place before it is moved.
        GameObject.SetActive(true);
        unitNameText.Text = hero.GetUnitName();
        (attackText.value, defenseText.value) = (unit.attack.value, unit.defense.value);
        healthText?.color = unit.life < unit.lifeMax ? healthNonMaxColor : healthMaxColor;
        healthText?.value = unit.life;
        maxHealthText?.value = unit.lifeMax;
        (shieldPanel ?? shieldText?.GameObject)?.SetActive(unit.shield > 0);
        shieldText?.value = unit.shield;
        unitInfo?.SetUnit(unit);
        buffTooltipsView.Initialize(unit);
        // Placing waits until just before drawing, when all texts and buff lines are in and the
        // size can be known.
        m_dirty = true;
    }

    public void CalculateTooltipPos()
    {
        if (!m_dirty)
            return;
        m_dirty = false;
        // Back to the resting place first, or the shifts of earlier fittings would add up. The
        // layout is then rebuilt because the fitting needs the new size.
        GameObject.Rect.AnchoredPosition = m_origPos;
        LayoutPass.Rebuild(GameObject);
        GameObject.Rect.FitInCanvas(GetComponent<Canvas>()?.RootCanvas);
    }

    public override void OnHidden()
    {
        base.OnHidden();
        GameObject.Rect.AnchoredPosition = m_origPos;
        buffTooltipsView.Unload();
    }

    public override void Unload()
    {
        HideInstant();
        buffTooltipsView.Unload();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_origPos = GameObject.Rect.AnchoredPosition;
        FrameLoop.AboutToDraw += CalculateTooltipPos;
    }

    /// <summary>
    /// The event belongs to FrameLoop and would go on calling a destroyed tooltip.
    /// </summary>
    protected override void OnDestroyed() => FrameLoop.AboutToDraw -= CalculateTooltipPos;
}
