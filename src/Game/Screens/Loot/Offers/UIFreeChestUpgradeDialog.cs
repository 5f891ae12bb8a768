using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>Offers a better chest for an ad. Whoever says no, or only closes it, gets the plain one.</summary>
public class UIFreeChestUpgradeDialog : UIOverlayDialog<UIFreeChestUpgradeDialog>, IUnloadable
{
    public delegate void DoneDelegate(bool isWatchedAd);

    public UIChest? uiBaseChest, uiUpgradeChest;
    public UIResource? uiBaseCost, uiUpgradeCost;
    DoneDelegate? onDone_;

    public void Initialize(LootData.Chest baseItem, LootData.Chest upgradeItem, DoneDelegate? doneCallback)
    {
        uiBaseChest?.Initialize(baseItem);
        uiUpgradeChest?.Initialize(upgradeItem);
        uiBaseCost?.SetChest(LootData.Chest.ChestGold(0));
        uiUpgradeCost?.SetChest(LootData.Chest.ChestWatchAd());
        onDone_ = doneCallback;
    }

    public virtual void Unload()
    {
        foreach (var part in (IUnloadable?[])[uiBaseChest, uiUpgradeChest, uiBaseCost, uiUpgradeCost])
            part?.Unload();
    }

    protected override void OnAccepted(UIDialog dialog)
    {
        base.OnAccepted(dialog);
        // Joins here: the rewarded ad, which lets the player through too.
        if (LootData.isCanSkipAds())
            onDone_?.Invoke(isWatchedAd: true);
        else
            UIUtil.AddFloatingText("Word/Error");
    }

    protected override void OnRejected(UIDialog dialog)
    {
        base.OnRejected(dialog);
        onDone_?.Invoke(isWatchedAd: false);
    }

    protected override void OnClosed()
    {
        base.OnClosed();
        Unload();
    }
}
