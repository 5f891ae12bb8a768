using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Loot;

namespace Orvane.UI.MetaUI;

/// <summary>An arena's chest, wherever it is shown. Each of its components draws one fact of it.</summary>
public sealed class UIZarkonaChest : Component, IUnloadable, IUILoot, IChestHandler
{
    /// <summary>The names are the keys of the options.</summary>
    public enum Options { IsInstant = 0 }

    public UIZKChestComponent?[] components = [];

    [field: NotCopied] public ZarkonaChestClient? Chest { get; private set; }

    /// <summary>By its id, else by its kind in the item's arena or the player's own.</summary>
    public static ZarkonaChestClient? ChestOf(LootData.Chest item) => !string.IsNullOrEmpty(item.dropType) ? ZarkonaChestClient.GetById(item.dropType)
        : item.dropLvl >= 1 ? item.specType.GetZarkonaChest(item.dropLvl) : item.specType.GetZarkonaChest();

    /// <summary>The chest that it shows already is left alone, whatever the options.</summary>
    public void Initialize(ZarkonaChestClient? chest, Dictionary<string, object?>? options = null)
    {
        Chest = chest;
        foreach (var part in components)
            part?.SetChest(chest, options);
    }

    public void SetChest(LootData.Chest? chest, Dictionary<string, object?>? options = null)
    {
        if (chest != null && ChestOf(chest) is { } found)
            Initialize(found, options);
    }

    public void Unload() => Initialize(null);

    public void SetIsUsePivot(bool isUsePivot) => Array.ForEach(components, part => part?.SetIsUsePivot(isUsePivot));

    public void SetDisplayMode(int displayElements) { }

    public Image? GetImage() => null;
}

/// <summary>Draws one fact of a chest.</summary>
public abstract class UIZKChestComponent : Component, IUnloadable
{
    [field: NotCopied] public ZarkonaChestClient? chest_ { get; private set; }

    [field: NotCopied] public Dictionary<string, object?>? options_ { get; private set; }

    public void SetChest(ZarkonaChestClient? chest, Dictionary<string, object?>? options)
    {
        if (chest == chest_)
            return;
        (chest_, options_) = (chest, options);
        if (chest != null)
            OnChestChanged(chest);
        else
            OnUnload();
    }

    public void Unload() => SetChest(null, null);

    public virtual void SetIsUsePivot(bool usePivot) { }

    protected abstract void OnChestChanged(ZarkonaChestClient chest);

    protected virtual void OnUnload() { }
}

public sealed class UIZKChestComponentList : UIZKChestComponent
{
    public UIZKChestComponent?[] list = [];

    protected override void OnChestChanged(ZarkonaChestClient chest) => Array.ForEach(list, part => part?.SetChest(chest, options_));

    protected override void OnUnload() => Array.ForEach(list, static part => part?.Unload());
}
