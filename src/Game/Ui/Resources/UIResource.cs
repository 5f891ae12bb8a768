using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>An amount of goods: a price, a reward, what the player has. How it is drawn is up to its <see cref="info"/>.</summary>
public sealed class UIResource : Component, IChestHandler, IUnloadable
{
    public UIResourceInfo? info;

    SpecType m_resourceType;
    int m_value;

    public SpecType resourceType
    {
        get => m_resourceType;
        set
        {
            if (m_resourceType != value)
                SetResource(m_resourceType = value);
        }
    }

    public int value
    {
        get => m_value;
        set
        {
            if (m_value != value)
                SetAmount(value);
        }
    }

    public UIButton? button => GetComponent<UIButton>();

    public UIResource SetResource(LootData.Chest? chest)
    {
        info?.SetChest(chest);
        if (chest != null)
            (m_resourceType, m_value) = (chest.specType, chest.dropCount);
        return this;
    }

    /// <summary>Only shows the kind: <see cref="resourceType"/> stays.</summary>
    public UIResource SetResource(SpecType specType)
    {
        info?.SetSpecType(specType);
        return this;
    }

    /// <param name="playerData">Not needed: prices are held against the player at this device.</param>
    public UIResource SetResource(SpecType specType, int amount, PlayerData? playerData = null)
    {
        SetResource(specType).SetAmount(amount);
        return this;
    }

    public void SetAmount(int amount, PlayerData? playerData = null)
    {
        m_value = amount;
        Refresh();
    }

    public void SetChest(LootData.Chest? chest, Dictionary<string, object?>? options = null) => SetResource(chest);

    public void SetDisplayMode(int displayElements) => info?.SetDisplayElements(displayElements);

    public void Refresh() => info?.SetCount(m_value);

    public void Unload() => info?.SetChest(null);
}

/// <summary>Shows one thing about some goods, which it knows as an item of loot or as a kind and a count.</summary>
public abstract class UIResourceInfo : Component, IUnloadable
{
    /// <summary>It is seen under masks with one of these; with none, always.</summary>
    public ItemDisplayElement displayElement;

    SpecType specType_;
    int count_ = -1, displayElements_;

    public LootData.Chest? Chest { get; private set; }

    public SpecType ResourceType => Chest?.specType ?? specType_;

    public int Count => count_ >= 0 ? count_ : Chest?.dropCount ?? 0;

    public bool IsDisplayElementMatch() => displayElement.IsIn(displayElements_);

    /// <summary>None only unloads: the item stays.</summary>
    public void SetChest(LootData.Chest? chest)
    {
        if (chest == null)
        {
            OnUnload();
            return;
        }
        (Chest, count_) = (chest, -1);
        OnChestChanged();
    }

    public void SetSpecType(SpecType specType)
    {
        (Chest, specType_) = (null, specType);
        OnSpecTypeChanged();
    }

    public void SetCount(int count)
    {
        count_ = count;
        OnCountChanged();
    }

    public void SetDisplayElements(int displayElements) => OnDisplayElementsChanged(displayElements_ = displayElements);

    public virtual void Unload() => SetChest(null);

    protected virtual void OnDisplayElementsChanged(int displayElements) => GameObject.SetActive(IsDisplayElementMatch());

    protected virtual void OnChestChanged() => Draw();

    protected virtual void OnSpecTypeChanged() => Draw();

    protected virtual void OnCountChanged() => Draw();

    protected virtual void OnUnload() { }

    /// <summary>For those to whom every change is the same.</summary>
    protected virtual void Draw() { }
}

/// <summary>Passes everything on to several parts.</summary>
public sealed class UIResourceInfoList : UIResourceInfo
{
    public UIResourceInfo?[] infos = [];

    protected override void OnChestChanged() => Array.ForEach(infos, part => part?.SetChest(Chest));

    protected override void OnSpecTypeChanged() => Array.ForEach(infos, part => part?.SetSpecType(ResourceType));

    protected override void OnCountChanged() => Array.ForEach(infos, part => part?.SetCount(Count));

    protected override void OnUnload() => Array.ForEach(infos, static part => part?.SetChest(null));

    protected override void OnDisplayElementsChanged(int displayElements)
    {
        Array.ForEach(infos, part => part?.SetDisplayElements(displayElements));
        base.OnDisplayElementsChanged(displayElements);
    }
}
