/*
 * Offers packs that cover a shortfall and carries the chosen one through its purchase. SetData
 * stores the price and OnOpen then calls Load, or SetData calls it itself if the dialog is already
 * open. Load asks PurchaseAssistant for options and deals them out to the option widgets, whose
 * taps come back through OnPurchase. OnPurchaseDone either refreshes the offer after a failure or
 * plays the gain and closes.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Loot;
using Orvane.Mordrel.Localize;
using Orvane.Mordrel.Market;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;

namespace Orvane.UI.MetaUI;

/// <summary>Comes up in place of a refusal when gold or gems are short, with the pack that is just enough and the largest.</summary>
public sealed class UIPurchaseAssistant : UIOverlayDialog
{
    const string Asset = "Overlay_PurchaseAssistant";

    public Label titleText = null!, shortfallText = null!;
    public UIPurchaseOption[] uiOptions = [];

    [NotCopied] LootData.Chest? m_missingLoot;
    bool m_needConfirmation;

    public static OrvAssetPrefab Prefab => new(UIMarketSlot.Bundle, Asset);

    /// <param name="missingLoot">The whole price.</param>
    public void SetData(LootData.Chest? missingLoot, string? title, bool needConfirmation, bool isShowCornerIcon)
    {
        (m_missingLoot, m_needConfirmation) = (missingLoot, needConfirmation);
        titleText.Text = string.IsNullOrEmpty(title) ? ScriptLocalization.Get("IAP/PurchaseAssistTitle") : title;
        if (isOpen)
            Load();
    }

    /// <summary>
    /// Joins the status flags of what the options give and what they cost. A pack of gold paid in
    /// gems therefore adds the flags of both; options without a market item are dropped by OfType.
    /// Without a price the base decides.
    /// </summary>
    public override UIPlayerStatus.StatusType GetStatusDisplay() => m_missingLoot == null ? base.GetStatusDisplay()
        : (PurchaseAssistant.GetPurchaseOptions(m_missingLoot) ?? [])
            .SelectMany(static option => (LootData.Chest?[])[option.marketItem?.GetItem(), option.marketItem?.GetCost()]).OfType<LootData.Chest>()
            .Aggregate(default(UIPlayerStatus.StatusType), static (shown, item) => shown | UIPlayerStatus.GetStatusByLootSpecType(item.specType));

    public override void Unload()
    {
        foreach (var option in uiOptions)
        {
            option.Unload();
            option.onPurchase -= OnPurchase;
        }
        // With no price left, opening again does not run Load until SetData brings a new one.
        m_missingLoot = null;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        if (m_missingLoot != null)
            Load();
    }

    void Load()
    {
        // Nothing can be proposed for such a price, so the dialog closes before it touches the
        // texts or options.
        if (m_missingLoot == null || !PurchaseAssistant.IsLootTypeSupported(m_missingLoot))
        {
            OrvDebug.LogWarning("[UIPurchaseAssistant] Loot not supported: " + m_missingLoot?.specType, this);
            UIOverlayController.instance?.CloseOverlayInstant(this);
            return;
        }
        // The price less what the player owns, never below zero: a price of 500 with 380 in hand
        // is short of 120, and with 600 in hand the result is 0.
        shortfallText.Text = new StringParamLoc("Market/ShortOf",
            [StringUtil.ToString(Math.Max(0, m_missingLoot.dropCount - m_missingLoot.GetPlayerOwnCount())), m_missingLoot.GetLootName()]);
        var options = PurchaseAssistant.GetPurchaseOptions(m_missingLoot);
        foreach (var (i, widget) in uiOptions.Index())
        {
            // There may be fewer options than widgets; the ones left over get null and are hidden.
            var option = options?.ElementAtOrDefault(i);
            widget.GameObject.SetActive(option?.marketItem != null);
            // Taken off before the test below, so that a reload neither subscribes a widget twice
            // nor leaves a hidden one subscribed.
            widget.onPurchase -= OnPurchase;
            if (option?.marketItem == null)
                continue;
            widget.SetOption(option);
            widget.Load();
            widget.onPurchase += OnPurchase;
        }
    }

    // A second tap may come before the waiting screen covers the button.
    void OnPurchase(PurchaseAssistant.PurchaseOption? option)
    {
        if (isOpen && !MetaManager.isShowPleaseWaitCanvas && !MetaManager.isPlayerAtTill && !MetaManager.isPlayerAtPoster)
            PurchaseAssistant.RequestPurchase(option, OnPurchaseDone, m_needConfirmation);
    }

    void OnPurchaseDone(string? error, IMarketItem? item, PlayerData? before, LootReport[]? reports)
    {
        // An answer without reports counts as a failure too, even when it brings no error.
        if (!string.IsNullOrEmpty(error) || reports is not { Length: > 0 })
        {
            UIMarketSubPanelSlots.TellIfRefused(error, reports);
            // The answer may have shown that there is less to pay with.
            if (isOpen)
                Load();
            return;
        }
        LootGainManager.instance?.PlayLootGain(reports, originalPlayerData: before);
        // The dialog may have been destroyed while the purchase was under way.
        if (!IsDestroyed)
            Close();
    }

    [Template(UIMarketSlot.Bundle, Asset)]
    static GameObject Make()
    {
        var (screen, room, _, _, title, _) = Build.Dialog<UIPurchaseAssistant>(Asset, "");
        screen.titleText = title;
        screen.shortfallText = Build.InkTitle(room, "", Letters.Label, Sizes.DialogRoom);
        var row = Build.Group(room, "Options").SetSize(Sizes.DialogRoom, UIPurchaseOptionGeneric.Height).Abreast(Sizes.Gap);
        // The width of an option is worked out for exactly two in the row; a third would need
        // another width in UIPurchaseOptionGeneric.Make.
        screen.uiOptions = [UIPurchaseOptionGeneric.Make(row), UIPurchaseOptionGeneric.Make(row)];
        return screen.GameObject;
    }
}
