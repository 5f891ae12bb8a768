using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>A hero's card, for a hero that somebody owns or for a template. What it looks like is up to its <see cref="uiInfo"/>.</summary>
public class UIUnit : UICollectible<PlayerUnitData>, IChestHandler
{
    public UIUnitInfo? uiInfo;
    public int displayElements = DisplayMode_All;

    /// <summary>On for a hero who has not been found yet.</summary>
    public UIGrayscale? grayscale;

    /// <summary>Only the cards of the pools that keep pictures have one.</summary>
    public UIUnitInfoCacheImage? cachedImage;

    int m_starLevel;

    public PlayerUnitData? playerUnitData { get => collectible; set => collectible = value; }

    public StarUnitData? unitData => template as StarUnitData;

    public int starLevel => collectible?.GetStarLevel() ?? m_starLevel;

    /// <summary>Draws also a hero that it shows already: cards or skin may have changed.</summary>
    public virtual UIUnit SetPlayerUnit(PlayerUnitData? playerUnit)
    {
        bool isDrawnBySetting = Enabled && collectible?.IsSameAs(playerUnit) != true;
        collectible = playerUnit;
        if (!isDrawnBySetting)
            uiInfo?.SetUnit(playerUnit, -1, true);
        return this;
    }

    public virtual UIUnit SetPlayerUnit(PlayerUnitData? playerUnit, PlayerUnitData compareUnit)
    {
        collectible = playerUnit;
        uiInfo?.SetUnit(playerUnit, compareUnit);
        return this;
    }

    /// <param name="starLevel">Below 1 for the stars that the hero starts with.</param>
    public UIUnit SetUnitData(StarUnitData? unitData, int starLevel = -1)
    {
        collectible = null;
        m_starLevel = starLevel < 1 ? unitData?.startingStarLvl ?? 1 : starLevel;
        template = unitData;
        return this;
    }

    public UIUnit SetIUnitData(IUnit? unit, int starLevel = -1) =>
        unit is PlayerUnitData owned ? SetPlayerUnit(owned) : SetUnitData(unit?.GetStarUnitData(), starLevel);

    public void DisableRawImage() => cachedImage?.DisableCacheImage();

    public void SetIsPlayerOwned(bool isPlayerOwned) => uiInfo?.SetIsPlayerOwned(isPlayerOwned);

    public virtual UIUnit SetUnitDisplayElements(int displayElements)
    {
        uiInfo?.SetDisplayElements(displayElements);
        return this;
    }

    public override void SetDisplayMode(int displayElements)
    {
        base.SetDisplayMode(displayElements);
        SetUnitDisplayElements(displayElements);
    }

    public virtual void SetChest(LootData.Chest? chest, Dictionary<string, object?>? options = null)
    {
        if (chest?.GetLootTemplate() is { } hero)
            SetUnitData(hero, hero.GetStarLevel());
    }

    public void RefreshUI()
    {
        if (collectible != null)
            collectible = CurrentPlayer.data?.GetPlayerUnitById(collectible.id);
        else if (unitData != null)
            SetUnitData(unitData, m_starLevel);
    }

    /// <summary>Whoever takes it from its pool next gets the whole card, in colour.</summary>
    public override void Unload()
    {
        base.Unload();
        if (uiInfo != null)
        {
            uiInfo.Unload();
            SetDisplayMode(DisplayMode_All);
        }
        if (grayscale != null)
            grayscale.Unload();
    }

    protected override void UpdateUI()
    {
        if (!Enabled || collectible is not { } hero)
            return;
        uiInfo?.SetIsPlayerOwned(hero.IsPlayerOwned());
        uiInfo?.SetUnit(hero, -1, true);
    }

    protected override void UpdateTemplateUI()
    {
        base.UpdateTemplateUI();
        if (Enabled && collectible == null)
            uiInfo?.SetUnit(unitData, m_starLevel, true);
    }
}

/// <summary>The card of a hero in one of a battle's two teams, which darkens when the hero has fallen.</summary>
public sealed class UIUnitPvP : UIUnit
{
    public UIAnchor? anchorUnitIcon;
    public UIColorTintGroup? tintGroup;
    public Label? nameText, valueText;
    public Color normalColor = Color.White, bonusColor = Color.Hex(0x00FF00);

    public override UIUnit SetUnitDisplayElements(int displayElements)
    {
        anchorUnitIcon?.GetChild<UIUnit>()?.SetUnitDisplayElements(displayElements);
        nameText?.Color = normalColor;
        valueText?.Color = normalColor;
        return base.SetUnitDisplayElements(displayElements);
    }

    public override void Unload()
    {
        base.Unload();
        if (anchorUnitIcon != null)
            anchorUnitIcon.RemoveChild();
        if (tintGroup != null)
            tintGroup.active = false;
    }

    protected override void UpdateUI()
    {
        base.UpdateUI();
        anchorUnitIcon?.AddOrGetChild<UIUnit>()?.collectible = collectible;
        SetUnitDisplayElements(displayElements);
    }
}
