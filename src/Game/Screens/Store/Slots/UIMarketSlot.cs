/*
 * Shows one offer and passes its taps to the shelf that has borrowed the slot. Initialize stores
 * the cost and the purchase counts first, since the sold-out state, the button's face and the
 * picture are all worked out from them. After that the shelf may call SetTimeSpan to move the
 * clock, and a change in the player's data repaints the button while the slot is enabled.
 * OnRelease clears the tap handler, the cooldown and the loaded parts before the pool lends the
 * slot out again.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Ads;
using Orvane.Zarkona.Localize;

namespace Orvane.UI.MetaUI;

/// <summary>One offer on a shelf: name, picture, amount, price. Sold out it fades, and in a cooldown it is grey; both ignore a tap.</summary>
public partial class UIMarketSlot : Component, IObjectPoolHandler
{
    public delegate void ButtonClickDelegate(string uuid);

    /// <summary>
    /// Masks made by taking elements away from the full set, each built on the one before. Cards
    /// lose Element and Power, sold cards also OwnedCount, and other loot also Background and VFX.
    /// </summary>
    const int ForCards = ~(int)(ItemDisplayElement.Element | ItemDisplayElement.Power), ForSoldCards = ForCards & ~(int)ItemDisplayElement.OwnedCount,
        ForOthers = ForSoldCards & ~(int)(ItemDisplayElement.Background | ItemDisplayElement.VFX);

    const float SoldAlpha = 0.45f;

    public UIButton slotButton = null!;
    public UIChestInfo chestInfo = null!;
    public UIChestInfoIcon dynamicChestIcon = null!;
    public UIAnchor genericChestIcon = null!;
    public UIGrayscale grayscale = null!;
    public Label itemNameText = null!, itemSubText = null!, timerPrefixText = null!, soldOutText = null!;
    public UIByStarLevel uiStarLevel = null!;
    public GameObject timerPanel = null!, soldOutPanel = null!;
    public UITimer uiTimer = null!;
    public UIResource uiCost = null!;
    public OrvAssetSpriteRenderer buttonBg = null!;
    public OrvAssetSprite? freeButtonSprite, nonFreeButtonSprite, tooDearButtonSprite;

    [NotCopied] public ButtonClickDelegate? onButtonClick;

    [NotCopied] LootData.Chest? m_cost;
    CanvasGroup goods = null!;
    LocalizedLabel adWord = null!;
    int m_purchaseCount, m_maxPurchaseCount;
    bool m_isOnCooldown;

    public string? uuid { get; set; }

    /// <summary>
    /// With the defaults, 0 bought of 1, the offer is open; 1 of 1 is sold out. A maximum of 0
    /// counts as sold out from the start.
    /// </summary>
    bool IsSoldOut => m_purchaseCount >= m_maxPurchaseCount;

    /// <param name="isDynamic">The picture is that of the loot, not the catalogue's.</param>
    /// <param name="timeSpan">A slot with a timer has no sub text.</param>
    public void Initialize(UIMainPageStore? mainPage, bool isDynamic, IMarketItem marketItem, string? uuid, string? itemName, string? subText,
        LootData.Chest? buy, LootData.Chest? cost, int purchaseCount = 0, int maxPurchaseCount = 1, int starLevel = 0, bool isOnCooldown = false,
        string? timerPrefix = null, TimeSpan? timeSpan = null)
    {
        (this.uuid, m_cost, m_purchaseCount, m_maxPurchaseCount) = (uuid, cost, purchaseCount, maxPurchaseCount);
        itemNameText.Text = itemName ?? "";
        SetSubText(timeSpan == null ? subText : null);
        uiStarLevel.SetStarLevel(starLevel);
        // An offer without a cost is shown as zero gold, while m_cost stays null and is treated as
        // free.
        uiCost.SetResource(cost ?? LootData.Chest.ChestGold(0));
        adWord.GameObject.SetActive(cost?.specType == SpecType.WATCH_AD);
        ShowWhetherTooDear(CurrentPlayer.data);
        buttonBg.GameObject.SetActive(!IsSoldOut);
        soldOutPanel.SetActive(IsSoldOut);
        chestInfo.GameObject.SetActive(!IsSoldOut);
        (goods.Alpha, slotButton.Interactable) = (IsSoldOut ? SoldAlpha : 1, !IsSoldOut);
        // A sold offer gets its closing word and no amount, as the amount has just been hidden.
        if (IsSoldOut)
            OnSoldOut();
        else
            chestInfo.SetChest(buy);
        ShowPicture(mainPage, isDynamic, marketItem);
        // Last, so that the picture turns grey too.
        SetTimeSpan(timerPrefix, timeSpan, timeSpan != null && isOnCooldown);
    }

    public void SetTimeSpan(string? timerPrefix, TimeSpan? timeSpan, bool isOnCooldown)
    {
        // A shelf may call this on every update to move the clock, so the grey filter and the
        // button's face are touched only when the cooldown begins or ends.
        if (m_isOnCooldown != isOnCooldown)
        {
            grayscale.active = m_isOnCooldown = isOnCooldown;
            ShowWhetherTooDear(CurrentPlayer.data);
        }
        timerPanel.SetActive(timeSpan != null);
        if (timeSpan is not { } span)
            return;
        timerPrefixText.Text = timerPrefix ?? "";
        uiTimer.SetTimeSpan(span);
    }

    public void SetSubText(string? subText)
    {
        itemSubText.GameObject.SetActive(!string.IsNullOrEmpty(subText));
        itemSubText.Text = subText ?? "";
    }

    /// <summary>
    /// A cost above zero reads as purchased; no cost, or a cost of zero, reads as claimed.
    /// </summary>
    public virtual void OnSoldOut() => soldOutText.Text = ScriptLocalization.Get(m_cost is { dropCount: > 0 } ? "Word/Purchased" : "Word/Claimed");

    public void OnButtonClick()
    {
        // A cooldown leaves the button itself interactable, so this check is what stops the tap.
        // An offer without a uuid can't be reported either.
        if (!IsSoldOut && !m_isOnCooldown && uuid != null)
            onButtonClick?.Invoke(uuid);
    }

    public virtual void OnSpawn() { }

    /// <summary>The next shelf that gets it must not share its taps with this one.</summary>
    public virtual void OnRelease()
    {
        onButtonClick = null;
        // Ends the cooldown and hides the timer, or the next offer in this slot would start out
        // grey.
        SetTimeSpan(null, null, false);
        foreach (var part in (ReadOnlySpan<IUnloadable>)[chestInfo, dynamicChestIcon, genericChestIcon, uiCost, uiStarLevel, uiTimer])
            part.Unload();
    }

    protected override void OnEnabled()
    {
        DataManager.instance?.onPlayerDataChanged += ShowWhetherTooDear;
        // Changes made while the slot was disabled did not reach it, so it catches up here.
        ShowWhetherTooDear(CurrentPlayer.data);
    }

    protected override void OnDisabled() => DataManager.instance?.onPlayerDataChanged -= ShowWhetherTooDear;

    void ShowWhetherTooDear(PlayerData? player)
    {
        // Free means no cost, an ad to watch, or a count below 1. An IAP product is the exception:
        // even with a count of 0 it isn't free.
        bool isFree = m_cost is null or { specType: SpecType.WATCH_AD } or { specType: not SpecType.IAP_PRODUCT, dropCount: < 1 };
        // The cooldown outranks the price. A null cost has already counted as free, so m_cost is
        // set by the time the player's means are checked: a price of 80 gems with 50 in hand gets
        // the grey face.
        buttonBg.SetAndUpdateSprite(m_isOnCooldown ? tooDearButtonSprite
            : isFree ? freeButtonSprite : m_cost!.IsPlayerHasEnough() ? nonFreeButtonSprite : tooDearButtonSprite);
        uiCost.Refresh();
        if (m_cost?.specType == SpecType.WATCH_AD)
            adWord.Term = AdReward.Term;
    }

    void ShowPicture(UIMainPageStore? page, bool isDynamic, IMarketItem marketItem)
    {
        if (!isDynamic)
        {
            // The pool has to be set before the child is asked for, since the picture is to be
            // drawn from it.
            genericChestIcon.SetObjectPool(page?.genericLootPool);
            genericChestIcon.AddOrGetChild<UIMarketItem>()?.Initialize(marketItem);
            return;
        }
        var item = marketItem.GetItem();
        dynamicChestIcon.lootPoolOverride = page?.dynamicMarketLootPool;
        // A missing item isn't a shard either and takes the mask for other loot. IsSoldOut is read
        // here, so the purchase counts must be stored before the picture is shown.
        dynamicChestIcon.SetDisplayElement(item?.specType != SpecType.INVENTORY_UNIT_SHARD ? ForOthers : IsSoldOut ? ForSoldCards : ForCards);
        dynamicChestIcon.SetChest(item);
    }
}
