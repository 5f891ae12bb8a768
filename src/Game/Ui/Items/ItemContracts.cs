using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>The parts of an item's widget that a screen can leave out. Masks of them travel as plain numbers.</summary>
[Flags]
public enum ItemDisplayElement
{
    Border = 1,
    Level = 2,
    Element = 4,
    Stars = 8,
    Power = 16,
    Tooltip = 32,
    Background = 64,
    OwnedCount = 128,
    VFX = 1024,
}

public static class ItemDisplayElements
{
    /// <summary>A part that answers to no bit is in every mask.</summary>
    public static bool IsIn(this ItemDisplayElement part, int mask) => part == 0 || ((int)part & mask) != 0;
}

/// <summary>A widget that shows one collected thing, or its kind.</summary>
public interface IUICollectible
{
    string GetCollectibleName();
    ICollectible? GetCollectible();
    ICollectibleTemplate? GetCollectibleTemplate();
    void SetCollectible(ICollectible? collectible);
    void SetCollectibleTemplate(ICollectibleTemplate? template);
    RectTransform? GetTransform();
}

/// <summary>A widget whose picture can stand for loot.</summary>
public interface IUILoot
{
    void SetDisplayMode(int displayElements);
    Image? GetImage();
}

/// <summary>A widget that shows an item of loot; lists fill it without knowing its kind.</summary>
public interface IChestHandler
{
    void SetChest(LootData.Chest? chest, Dictionary<string, object?>? options = null);
    void SetDisplayMode(int displayElements);
}
