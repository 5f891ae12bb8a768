namespace Orvane.UI.MetaUI;

/// <summary>A button that leads to the hero's own screen.</summary>
public class UIUnitInfoButton : UIUnitInfo
{
    public UIButton? button;
    public bool isHeroInfoInteractable;

    protected override void OnEnabled() => button?.onClick.Add(OnButtonClick);

    protected override void OnDisabled() => button?.onClick.Remove(OnButtonClick);

    protected virtual void OnButtonClick() => UIOverlayManager.instance?.OpenUnitInfo(m_unitData, isHeroInfoInteractable);

    protected void OpenTooltip()
    {
        if (m_unitData != null)
            ItemTooltips.Open<UIUnitInfo>(UIObjectPoolManager.ObjectType.UnitTooltip, button!, info => info.SetUnit(m_unitData));
    }
}

/// <summary>The same under masks that allow tooltips; under others, presses go to whatever holds the card.</summary>
public sealed class UIUnitInfoTooltipButton : UIUnitInfoButton
{
    /// <summary>A bubble at the card is enough.</summary>
    public bool isSmallTooltip;

    protected override void OnDisplayElementsChanged(int displayElements)
    {
        base.OnDisplayElementsChanged(displayElements);
        button?.AnswerUnder(displayElements);
    }

    protected override void OnButtonClick()
    {
        if (isSmallTooltip)
            OpenTooltip();
        else
            base.OnButtonClick();
    }
}
