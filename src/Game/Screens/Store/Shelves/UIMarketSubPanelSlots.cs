using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;
using Orvane.Zarkona.PvP;

namespace Orvane.UI.MetaUI;

/// <summary>A shelf with a grid of slots, which it borrows from a pool while it is in sight.</summary>
public abstract class UIMarketSubPanelSlots : UIMarketSubPanel
{
    /// <summary>The height of one line of slots.</summary>
    public float slotSize;
    public int slotCountPerLine = 3;

    /// <summary>As many as the template's own height has room for.</summary>
    public int baseSlotCount = 3;
    public UIAnchor[] slotAnchors = [];

    /// <summary>Without one, the page's.</summary>
    public UIObjectPool? slotPool;

    float baseSize_;
    int shownStanding;

    [NotCopied] MetaSubManager? followed;

    protected static string OwnArena => new StringParamLoc("Arena/ArenaNum", [PvPManager.instance?.GetArenaTier()?.tier ?? 0]);

    /// <summary>A number for all that the slots show of the player; when that has changed elsewhere, they are filled anew.</summary>
    protected virtual int Standing => PvPManager.instance?.GetArenaTier()?.tier ?? 0;

    public virtual int GetSlotCount() => slotAnchors.Length;

    public override float GetSize()
    {
        int perLine = Math.Max(slotCountPerLine, 1), lines = (GetSlotCount() + perLine - 1) / perLine;
        return (baseSize_ > 0 ? baseSize_ : base.GetSize()) - slotSize * (baseSlotCount / perLine - lines);
    }

    public abstract void OnSlotButtonClick(string uuid);

    /// <summary>A heading over empty places, three across.</summary>
    /// <param name="id">What the page scrolls to it by.</param>
    /// <param name="roomAtRight">In the heading, for a clock.</param>
    protected static T Shelf<T>(string id, StringParamLoc heading, int slots, float roomAtRight = 0) where T : UIMarketSubPanelSlots, new()
    {
        const float head = Sizes.HeaderHeight + Sizes.DenseGap, line = Sizes.StoreSlot + Sizes.Gap;
        var root = GameObject.WithRect(id).Rect.SetSize(Sizes.Column, head + Sizes.StoreSlot).GameObject;
        root.AddComponent<ScrollerCellView>().cellIdentifier = id;
        var shelf = root.AddComponent<T>();
        Build.Header(shelf, heading, roomAtRight).FromTop(Sizes.HeaderHeight / 2);
        shelf.slotSize = line;
        shelf.slotAnchors = [.. Enumerable.Range(0, slots).Select(i => Build.Anchor(shelf, width: Sizes.Third, height: Sizes.StoreSlot)
            .FromTop(head + Sizes.StoreSlot / 2 + i / 3 * line, Placing.Spread(i % 3, 3, Sizes.Third + Sizes.Gap)))];
        return shelf;
    }

    protected override void OnCreated() => baseSize_ = base.GetSize();

    protected override void OnFocus()
    {
        if (shownStanding != Standing)
            SetDirty();
        base.OnFocus();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        followed?.onInitialized -= SetDirty;
    }

    protected override void OnUnload()
    {
        foreach (var anchor in slotAnchors)
            anchor.Unload();
        slotPool?.ReleaseAll();
    }

    /// <summary>Has the shelf filled anew whenever its service has started again. The answer is whether that is ready now.</summary>
    protected bool Follow(MetaSubManager? service)
    {
        followed?.onInitialized -= SetDirty;
        followed = service;
        followed?.onInitialized += SetDirty;
        return service?.IsInit() == true;
    }

    /// <summary>Gives each place a slot for its product; a place without a product stays empty.</summary>
    protected void FillSlots<T>(Func<int, T?> productAt, Action<UIMarketSlot, T> fill) where T : class
    {
        shownStanding = Standing;
        foreach (var (i, anchor) in slotAnchors.Index())
        {
            if (productAt(i) is not { } product)
            {
                anchor.Unload();
                continue;
            }
            anchor.SetObjectPool(slotPool ?? Store?.marketSlotPool);
            if (anchor.AddOrGetChild<UIMarketSlot>() is not { } slot)
                continue;
            slot.onButtonClick = OnSlotButtonClick;
            fill(slot, product);
        }
    }

    /// <summary>What costs nothing is bought without a question.</summary>
    protected void AskToBuy(IMarketItem? product, OrvAssetPrefab? dialogPrefab)
    {
        if (product?.GetId() is not { } id)
            return;
        if (product.GetCost() is not { dropCount: > 0 } cost)
        {
            OnClientPurchaseConfirm(id, isWatchedAd: false);
        }
        else if (OpenConfirmDialog(dialogPrefab) is { } question)
        {
            question.Initialize(product);
            question.SetCost(cost);
        }
    }

    /// <summary>A refusal comes as a success without loot, and must not pass in silence.</summary>
    internal static void TellIfRefused(string? error, Loot.LootReport[]? reports)
    {
        if (error == null && reports is not { Length: > 0 })
            MetaUIManager.DisplayErrorFloatingText(ScriptLocalization.Get("Store/Refused"));
    }
}
