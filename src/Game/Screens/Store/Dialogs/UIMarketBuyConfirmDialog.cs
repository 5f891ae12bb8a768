using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Mordrel.Market;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>Shows an item and asks whether to buy it; its opener then sets the price. Without an id it only shows the item.</summary>
public abstract class UIMarketBuyConfirmDialog : UIDialogGeneric
{
    /// <summary>The words and the buttons.</summary>
    public GameObject[] question = [];

    [NotCopied] protected IMarketItem? marketItem_;
    [NotCopied] protected LootData.Chest? chest_;
    protected string? uuid_;
    bool isWatchedAd_;

    public void Initialize(IMarketItem marketItem) => Show(marketItem, marketItem.GetId(), marketItem.GetItem(), marketItem.GetName());

    public void Initialize(string? uuid, LootData.Chest? chest) => Show(null, uuid, chest, chest?.GetLootName());

    public string? GetItemId() => uuid_;

    public bool IsWatchedAd() => isWatchedAd_;

    public void SetIsWatchedAd(bool isWatched) => isWatchedAd_ = isWatched;

    /// <summary>Without the question only the item is left, and the way out.</summary>
    public void ShowQuestion(bool isShown) => Array.ForEach(question, part => part.SetActive(isShown));

    public override void Unload() => OnUnload();

    protected virtual void OnInitialize() { }

    protected virtual void OnUnload() { }

    protected override void OnAccepted(UIDialog dialog)
    {
        base.OnAccepted(dialog);
        dialog.acceptButton?.buttonState = ButtonState.Disabled;
    }

    void Show(IMarketItem? marketItem, string? uuid, LootData.Chest? chest, string? title)
    {
        (marketItem_, uuid_, chest_, isWatchedAd_) = (marketItem, uuid, chest, false);
        SetTitle(title);
        ShowQuestion(uuid != null);
        dialog.SetDescription(chest?.specType switch
        {
            SpecType.GOLD or SpecType.GEMS or SpecType.INVENTORY_UNIT_SHARD =>
                new StringParamLoc("MainView/Market/BuyQuestionWithCount", [StringUtil.ToString(chest.dropCount), chest.GetLootName()]),
            _ => (StringParamLoc)"IAP/BuyNow",
        });
        SetFootnote(chest?.specType == SpecType.SHIELD ? chest.GetLootDescription() : null);
        dialog.acceptButton?.buttonState = ButtonState.Normal;
        OnInitialize();
    }
}

/// <summary>For the catalogue's products that bring a picture of their own.</summary>
public sealed class UIMarketBuyConfirmDialogGeneric : UIMarketBuyConfirmDialog
{
    public UIAnchor anchorMarketItem = null!;

    protected override void OnInitialize()
    {
        if (marketItem_ != null)
            anchorMarketItem.AddOrGetChild<UIMarketItem>()?.Initialize(marketItem_);
    }

    protected override void OnUnload() => anchorMarketItem.Unload();
}

/// <summary>For an arena's chest, with what lies in it.</summary>
public sealed class UIMarketBuyConfirmDialogZKChest : UIMarketBuyConfirmDialog
{
    public UIZarkonaChest chestInfo = null!;

    protected override void OnInitialize()
    {
        if (chest_?.specType.IsArenaChest() == true)
            chestInfo.Initialize(chest_.specType.GetZarkonaChest());
        else
            Close();
    }

    protected override void OnUnload() => chestInfo.Unload();
}

/// <summary>For gold and gems.</summary>
public sealed class UIMarketBuyConfirmDialogResource : UIMarketBuyConfirmDialog
{
    public UIAnchor anchorMarketItem = null!;

    protected override void OnInitialize()
    {
        if (chest_ != null)
            anchorMarketItem.AddOrGetChild<UIResource>()?.SetResource(chest_);
        else
            Close();
    }

    protected override void OnUnload() => anchorMarketItem.Unload();
}

/// <summary>For a costume, which only the owner of its hero can buy, and only once.</summary>
public sealed class UIMarketBuyConfirmDialogUnitSkin : UIMarketBuyConfirmDialog
{
    public UIUnitSkin uiUnitSkin = null!;

    string? Objection => Zarkona.Skins.SkinsManager.IsCanBuySkin(chest_?.GetDropTypeString() ?? "");

    public override bool IsCanAccept() => base.IsCanAccept() && Objection == null;

    public override void OnAboutToAccept(bool isCanAccept)
    {
        if (Objection is { } reason)
            UIUtil.AddFloatingText(reason, 1.5f, 1, dialog.acceptButton?.Transform.Position);
        else
            base.OnAboutToAccept(isCanAccept);
    }

    protected override void OnInitialize()
    {
        if (chest_ != null)
            uiUnitSkin.SetChest(chest_);
        else
            Close();
    }

    protected override void OnUnload() => uiUnitSkin.Unload();
}

/// <summary>The plain question, with one item of loot above it.</summary>
public sealed class UIDialogBuyConfirm : UIDialogGeneric
{
    public UIChest uiChestBuy = null!;

    public void SetBuy(LootData.Chest? toBuy) => uiChestBuy.SetChest(toBuy);
}
