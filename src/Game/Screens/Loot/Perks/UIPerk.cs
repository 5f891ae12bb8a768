/*
 * Shows a perk as a piece of loot, with the drawing split from the item itself. `UIPerk` takes the
 * loot and passes it to its `UIPerkInfo`, which draws one aspect or, as a `UIPerkInfoList`, hands
 * it on to several. In both, `SetChest` is the one way in: null means unload, anything else a
 * change, and subclasses override the hooks behind it.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>An item of loot that is a lasting favour, such as no adverts. How it is drawn is up to its <see cref="perkInfo"/>.</summary>
public class UIPerk : Component, IChestHandler, IUnloadable
{
    public UIPerkInfo? perkInfo;

    public LootData.Chest? Chest { get; private set; }

    public void SetChest(LootData.Chest? chest, Dictionary<string, object?>? options = null)
    {
        Chest = chest;
        // The drawing part is told first, so it is up to date when the hooks below run. Null
        // unloads it too.
        perkInfo?.SetChest(chest);
        if (chest == null)
            OnUnload();
        else
            OnChestChanged();
    }

    public void Unload() => SetChest(null);

    public virtual void SetDisplayMode(int displayElements) { }

    protected virtual void OnChestChanged() { }

    protected virtual void OnUnload() { }

    [Template(UIObjectPoolManager.Bundle, "Perk")]
    static GameObject Make(string name)
    {
        var root = GameObject.WithRect(name).Rect.Fill();
        var picture = Build.Picture(root, new OrvAssetSprite(), 100, 100).Fill();
        picture.PreserveAspect = true;
        // The icon draws through the renderer on its own object, so it is added to the picture and
        // not to the root.
        var icon = picture.GameObject.AddComponent<UIPerkInfoIcon>(info => info.rndr = picture.GetComponent<OrvAssetSpriteRenderer>());
        return root.GameObject.AddComponent<UIPerk>(perk => perk.perkInfo = icon).GameObject;
    }
}

/// <summary>Shows one thing about a perk.</summary>
public abstract class UIPerkInfo : Component, IUnloadable
{
    /// <summary>It is seen under masks with one of these; with none, always.</summary>
    public ItemDisplayElement displayElement;

    /// <summary>
    /// The mask last given, which `IsDisplayElementMatch` tests against.
    /// </summary>
    int displayElements_;

    public LootData.Chest? Chest { get; private set; }

    public bool IsDisplayElementMatch() => displayElement.IsIn(displayElements_);

    public void SetChest(LootData.Chest? chest)
    {
        // Null goes to `OnUnload`, so `OnChestChanged` can count on a perk.
        if (chest == null)
            OnUnload();
        else
            OnChestChanged(Chest = chest);
    }

    /// <summary>
    /// The mask is stored before the hook runs, because the hook's test reads the field.
    /// </summary>
    public void SetDisplayElements(int displayElements) => OnDisplayElementsChanged(displayElements_ = displayElements);

    public void Unload() => SetChest(null);

    protected virtual void OnDisplayElementsChanged(int displayElements) => GameObject.SetActive(IsDisplayElementMatch());

    protected virtual void OnChestChanged(LootData.Chest perk) { }

    protected virtual void OnUnload() { }
}

/// <summary>Passes everything on to several parts.</summary>
public sealed class UIPerkInfoList : UIPerkInfo
{
    /// <summary>
    /// Entries may be null and are passed over.
    /// </summary>
    public UIPerkInfo?[] infos = [];

    protected override void OnChestChanged(LootData.Chest perk) => Array.ForEach(infos, part => part?.SetChest(perk));

    protected override void OnUnload() => Array.ForEach(infos, static part => part?.Unload());

    protected override void OnDisplayElementsChanged(int displayElements)
    {
        // Each part tests the mask against its own `displayElement`; the base call then does the
        // same for the list's own object.
        Array.ForEach(infos, part => part?.SetDisplayElements(displayElements));
        base.OnDisplayElementsChanged(displayElements);
    }
}
