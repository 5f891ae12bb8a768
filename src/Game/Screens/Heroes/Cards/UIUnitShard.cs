using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Skins;

namespace Orvane.UI.MetaUI;

/// <summary>An item of loot that belongs to a hero, and shows that hero.</summary>
public abstract class UIUnitItem : Component, IChestHandler, IUnloadable
{
    public UIUnitInfo? unitInfo;

    public abstract void SetChest(LootData.Chest? chest, Dictionary<string, object?>? options = null);

    public virtual void SetDisplayMode(int displayElements) => unitInfo?.SetDisplayElements(displayElements);

    /// <summary>Whoever takes it from its pool next gets all of it.</summary>
    public virtual void Unload()
    {
        unitInfo?.Unload();
        SetDisplayMode(UICollectible.DisplayMode_All);
    }
}

/// <summary>The cards that a hero is levelled up with.</summary>
public sealed class UIUnitShard : UIUnitItem
{
    public void Initialize(string? templateId, Dictionary<string, object?>? options = null) =>
        unitInfo?.SetUnit(StarUnitData.GetByTemplateID(templateId), -1, true);

    public override void SetChest(LootData.Chest? chest, Dictionary<string, object?>? options = null) => Initialize(chest?.GetDropTypeString(), options);
}

/// <summary>A costume, worn by its hero.</summary>
public sealed class UIUnitSkin : UIUnitItem
{
    public void Initialize(string? unitTemplateId, string? skinId)
    {
        if (StarUnitData.GetByTemplateID(unitTemplateId) is not { } hero)
            return;
        unitInfo?.SetUnit(hero, -1, false);
        unitInfo?.SetSkin(skinId);
    }

    public override void SetChest(LootData.Chest? chest, Dictionary<string, object?>? options = null)
    {
        if (chest?.specType == SpecType.SKIN && SkinData.GetSkinDataById(chest.GetDropTypeString()) is { } skin)
            Initialize(skin.starUnitDataId, skin.skinId);
    }
}
