/*
 * Puts the treasury pass on the store's shelf and decides which of its rows show. Fill places one
 * UIMonthlyOfferSet, whose Initialize clears the row pool and stacks the rows from the top down.
 * Heights are measured on the templates through the same Rows list that later makes the rows, so
 * the room reserved and the rows shown depend on the same conditions. After a purchase
 * OnServerPurchaseDone marks the shelf dirty, so that it can be filled anew.
 */
using Orvane.Engine;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The store's shelf of the treasury pass; it has no height while that is locked.</summary>
public sealed class UIMarketMonthlyOfferSubPanel : OfferShelf
{
    /// <summary>
    /// Null without a manager, monthly deals or data. Both GetSize and Fill start from this, so a
    /// shelf without a prefab is neither measured with rows nor filled.
    /// </summary>
    static OrvAssetPrefab? Dress => Offers?.IsHaveMonthlyDeals() == true ? TreasuryPassData.GetData()?.marketSetPrefab : null;

    public static UIMarketMonthlyOfferSubPanel Make() => Shelf<UIMarketMonthlyOfferSubPanel>("MonthlyOffers");

    public override float GetSize() => AnchorStack.Measure<UIMonthlyOfferSet>(Dress, static set => set.GetSize());

    public void OnPurchaseRequested(string offerId) => OnClientPurchaseConfirm(offerId, isWatchedAd: false);

    public void OnServerPurchaseDone() => SetDirty();

    protected override void Fill()
    {
        if (Dress == null || setAnchorPool.Put<UIMonthlyOfferSet>(Dress, 0, GetSize()) is not { } set)
            return;
        set.Initialize(this);
        set.onPurchaseRequested = OnPurchaseRequested;
    }
}

/// <summary>The rows of the treasury pass: its heading, the pass that is held, and the two for sale while few days are left.</summary>
public sealed class UIMonthlyOfferSet : Component, IUnloadable
{
    public delegate void ButtonClickDelegate(string offerId);

    const float Spacing = Sizes.DenseGap;

    [NotCopied] public ButtonClickDelegate? onPurchaseRequested;
    /// <summary>
    /// Starts one gap below zero because every row adds a gap after itself. Were the gap 20, rows
    /// of 100 and 720 would give -20 + 120 + 740 = 820, which is both heights and the single gap
    /// between them.
    /// </summary>
    public float baseSize = -Spacing;
    public UIObjectPool rowAnchorPool = null!;

    float top;

    [field: NotCopied] public UIMarketMonthlyOfferSubPanel? MarketPanel { get; private set; }

    public float GetSize() => baseSize + Rows().Sum(static row => HeightOf(row) + Spacing);

    public void Initialize(UIMarketMonthlyOfferSubPanel parentPanel)
    {
        (MarketPanel, top) = (parentPanel, 0);
        // Rows from an earlier filling have to go first; with the offset back at 0, new ones would
        // land on top of them.
        rowAnchorPool.Clear();
        InitializeTreasuryPass();
    }

    public void InitializeTreasuryPass()
    {
        foreach (var row in Rows())
            InstantiateRow(row);
    }

    public UIMonthlyOfferRow? InstantiateRow(OrvAssetPrefab? rowPrefab)
    {
        if (rowAnchorPool.Put<UIMonthlyOfferRow>(rowPrefab, top, HeightOf(rowPrefab)) is not { } row)
            return null;
        // Moves on only after a row was really placed, so one that could not be made takes no
        // room.
        top += row.size + Spacing;
        row.Initialize(this);
        return row;
    }

    public void OnPurchaseRequested(string offerId) => onPurchaseRequested?.Invoke(offerId);

    public void Unload()
    {
        rowAnchorPool.Clear();
        (onPurchaseRequested, MarketPanel) = (null, null);
    }

    static float HeightOf(OrvAssetPrefab? row) => AnchorStack.Measure<UIMonthlyOfferRow>(row, static template => template.size);

    static IEnumerable<OrvAssetPrefab?> Rows()
    {
        // Evaluated afresh at each enumeration, and the order of the yields is the order on the
        // shelf. The two conditions are independent: with 3 claims left and buying allowed,
        // heading, held pass and sale all show; with 0 left, the held pass drops out.
        if (OrvSpecialOfferSubManager.instance?.treasuryPassManager is not { } held || !held.IsUnlocked() || TreasuryPassData.GetData() is not { } rules)
            yield break;
        yield return rules.marketRowInfoButtonPrefab;
        if (held.GetNumClaimsLeft() > 0)
            yield return rules.marketRowPurchasedPrefab;
        if (held.IsCanBuy())
            yield return rules.marketRowPrefab;
    }

    [Template(OrvSpecialOffer.Bundle, "MonthlyOffer_Set_Default")]
    static GameObject Make(string name)
    {
        var set = GameObject.WithRect(name).AddComponent<UIMonthlyOfferSet>();
        set.rowAnchorPool = AnchorStack.Pool(set);
        return set.GameObject;
    }
}
