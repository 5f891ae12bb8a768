/*
 * Hands an item of loot down from a list cell to the parts that draw it. UIChest keeps nothing of
 * the item itself and forwards to its one UIChestInfo, which may be a UIChestInfoList that
 * forwards again to several. SetChest stores the item and its options before OnChestChanged runs,
 * so a subclass can read both there. The display mask travels on its own path and stays in force
 * when the item changes or is unloaded.
 */
using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>One item of loot of any kind, in a list of rewards or prices. How it is drawn is up to its <see cref="chestInfo"/>.</summary>
public sealed class UIChest : Component, IChestHandler, IUnloadable
{
    public UIChestInfo? chestInfo;

    public void Initialize(LootData.Chest? chest, Dictionary<string, object?>? options = null) => chestInfo?.SetChest(chest, options);

    public void SetChest(LootData.Chest? chest, Dictionary<string, object?>? options = null) => Initialize(chest, options);

    public void SetDisplayMode(int displayElements) => chestInfo?.SetDisplayElement(displayElements);

    public void Unload() => chestInfo?.Unload();

    public T? GetChestInfoUI<T>() where T : UIChestInfo => chestInfo?.GetChestInfoUI<T>();

    public List<T> GetChestInfoUIs<T>() where T : UIChestInfo => chestInfo?.GetChestInfoUIs<T>() ?? [];
}

/// <summary>Shows one thing about an item of loot.</summary>
public abstract class UIChestInfo : Component, IUnloadable
{
    [NotCopied] protected LootData.Chest? chest_;
    [NotCopied] protected Dictionary<string, object?>? options_;
    protected int displayElements_ = UICollectible.DisplayMode_All;

    /// <summary>None unloads it.</summary>
    public virtual void SetChest(LootData.Chest? chest, Dictionary<string, object?>? options = null)
    {
        (chest_, options_) = (chest, options);
        // A null item is turned into an unload here, so OnChestChanged can count on a real one.
        if (chest == null)
            Unload();
        else
            OnChestChanged(chest);
    }

    public void SetDisplayElement(int displayElements) => OnDisplayElementsChanged(displayElements_ = displayElements);

    public virtual void Unload() => chest_ = null;

    public virtual T? GetChestInfoUI<T>() where T : UIChestInfo => GetChestInfoUIs<T>().FirstOrDefault();

    public virtual List<T> GetChestInfoUIs<T>() where T : UIChestInfo => this is T found ? [found] : [];

    protected virtual void OnChestChanged(LootData.Chest chest) { }

    protected virtual void OnDisplayElementsChanged(int displayElements) { }
}

/// <summary>Passes everything on to several parts.</summary>
public sealed class UIChestInfoList : UIChestInfo
{
    public UIChestInfo?[] chestInfos = [];

    public override void Unload()
    {
        Array.ForEach(chestInfos, static part => part?.Unload());
        base.Unload();
    }

    /// <summary>
    /// The list itself comes first if it is a T, then the matches in array order, so asking for
    /// plain UIChestInfo gives the list and not a part.
    /// </summary>
    public override List<T> GetChestInfoUIs<T>() => [.. base.GetChestInfoUIs<T>(), .. chestInfos.SelectMany(static part => part?.GetChestInfoUIs<T>() ?? [])];

    protected override void OnChestChanged(LootData.Chest chest) => Array.ForEach(chestInfos, part => part?.SetChest(chest, options_));

    /// <summary>
    /// Goes through SetDisplayElement so that each part stores the mask too; UIChestInfoIcon reads
    /// its copy again when the next item comes.
    /// </summary>
    protected override void OnDisplayElementsChanged(int displayElements) => Array.ForEach(chestInfos, part => part?.SetDisplayElement(displayElements));
}
