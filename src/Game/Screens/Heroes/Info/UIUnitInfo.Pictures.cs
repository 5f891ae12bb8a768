/*
 * Shows what is seen of a hero rather than read: picture, particles, element, stars and whole
 * cards in anchors. The picture and the particles depend on the skin and are filled in
 * OnSkinChanged; the rest follow OnUnitChanged. Those that hold sprites or pooled children
 * override Unload to give them back after the base has forgotten the hero.
 */
using Orvane.Zarkona;
using Orvane.Zarkona.Skins;

namespace Orvane.UI.MetaUI;

/// <summary>The hero's picture in its skin: on an image of its own, or as the skin's figure in an anchor.</summary>
public sealed class UIUnitInfoImage : UIUnitInfo
{
    public UIUnitImage? unitImage;
    public UIAnchor? anchorUnitImage;

    /// <summary>
    /// The image of its own comes first. One in the anchor is only there once OnSkinChanged has put
    /// it in.
    /// </summary>
    public UIUnitImage? GetUnitImage() => unitImage ?? anchorUnitImage?.GetChild<UIUnitImage>();

    public override void Unload()
    {
        base.Unload();
        anchorUnitImage?.Unload();
        unitImage?.UnloadSprite();
    }

    protected override void OnSkinChanged()
    {
        if (Hero is not { } hero)
            return;
        var skin = SkinData.GetSkinDataById(m_skinId);
        unitImage?.SetUnitData(hero, m_starLevel, false, skin?.GetSpriteAsset());
        // The prefab has to be chosen before the child is asked for below, or the child would be
        // that of the previous skin. A skin without a figure of its own uses the default one.
        anchorUnitImage?.SetPrefab(skin?.skinPrefab?.IsSet() == true ? skin.skinPrefab : StarUnitData.GetDefaultUnitPrefab());
        anchorUnitImage?.AddOrGetChild<UIUnitImage>()?.SetUnitData(hero, m_starLevel, false, skin?.GetSpriteAsset());
    }
}

/// <summary>Particles in the hero's shape.</summary>
public sealed class UIUnitInfoParticleImage : UIUnitInfo
{
    public UIParticleSystem? particleSys;

    protected override void OnSkinChanged()
    {
        // The skin's sprite comes first; an unknown skin, or one without a sprite, falls back to
        // the hero's own.
        if (Hero is { } hero)
            particleSys?.SetSprite(new(SkinData.GetSkinDataById(m_skinId)?.GetSpriteAsset() ?? hero.GetSpriteAsset()));
    }
}

/// <summary>Tells decorators the hero's element.</summary>
public sealed class UIUnitInfoElement : UIUnitInfo
{
    public UIByElement? uiElement;

    public override void Unload()
    {
        base.Unload();
        uiElement?.Unload();
    }

    protected override void OnUnitChanged()
    {
        if (Hero is { } hero)
            uiElement?.SetElement(hero.element);
    }
}

/// <summary>Tells decorators the hero's stars.</summary>
public sealed class UIUnitInfoRarity : UIUnitInfo
{
    public UIByStarLevel? uiStarLevel;

    public override void Unload()
    {
        base.Unload();
        uiStarLevel?.Unload();
    }

    protected override void OnUnitChanged() => uiStarLevel?.SetStarLevel(GetStarLevel());
}

/// <summary>The row of stars; the first that is new swells.</summary>
public sealed class UIUnitInfoStars : UIUnitInfo
{
    public UIStars uiStars = null!;

    public override void Unload()
    {
        base.Unload();
        uiStars.Unload();
    }

    protected override void OnUnitChanged()
    {
        ResetChangedAnims();
        // The -1 means no limit: UIStars cuts the count down only for a most above 0.
        uiStars.SetStarLevel(GetStarLevel(), -1, true);
        // Has to follow the star count, since the element is only passed to the stars that are in
        // the row by then.
        uiStars.SetElement(Hero?.element ?? default);
        // Places count from 0, so the old number of stars is the index of the first new one: from
        // 3 stars to 5, index 3 is the fourth star.
        if (m_compareUnit?.GetStarUnitData() is { } before && uiStars.GetStarTransform(before.GetStarLevel()) is { } gained)
            AddChangedAnim(gained.GameObject);
    }
}

/// <summary>Shows the hero again in what its anchors hold. Cards in them take no presses of their own.</summary>
public sealed class UIUnitInfoAnchors : UIUnitInfo
{
    public UIAnchor?[] anchorUnits = [];

    public override void Unload()
    {
        base.Unload();
        foreach (var anchor in anchorUnits)
            anchor?.Unload();
    }

    protected override void OnDisplayElementsChanged(int displayElements)
    {
        base.OnDisplayElementsChanged(displayElements);
        OnUnitChanged();
    }

    protected override void OnUnitChanged()
    {
        foreach (var anchor in anchorUnits)
        {
            // Without a hero, or under a mask that does not match, the children are removed and
            // not merely hidden.
            if (m_unitData == null || !IsDisplayElementMatch())
            {
                anchor?.RemoveChild();
            }
            else if (anchor?.AddOrGetChild<UIUnit>() is { } card)
            {
                // The tooltip bit is taken out of the mask, which leaves presses to whatever holds
                // the card.
                card.SetIUnitData(m_unitData, GetStarLevel()).SetUnitDisplayElements(m_displayElements & ~(int)ItemDisplayElement.Tooltip);
            }
            else if (anchor?.GetChild<UIUnitInfo>() is { } info)
            {
                // Reached when the child is not a UIUnit. The condition before has already asked
                // the anchor to add it, so here it is only looked up.
                info.SetUnit(m_unitData, GetStarLevel());
                info.SetDisplayElements(m_displayElements);
            }
        }
    }
}
