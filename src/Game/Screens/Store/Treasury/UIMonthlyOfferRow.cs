/*
 * Supplies the rows of the treasury shelf: a plain heading, the pass that is held, and the two
 * passes for sale. UIMonthlyOfferSet makes each row from its template, stacks it by its size and
 * calls Initialize, which fills it from the pass manager and TreasuryPassData. A click on a card
 * goes from UIMonthlyOffer to its ParentRow, and the sale row then buys through the special-offer
 * manager. When the loot has been shown, the shelf is told to refresh. Unload cuts these links
 * again.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A row on the treasury pass's shelf. The plain one is its heading, with the button that explains it.</summary>
public class UIMonthlyOfferRow : Component, IUnloadable
{
    /// <summary>
    /// The height that UIMonthlyOfferSet reads, both from the template when it measures the shelf
    /// and from the live row when it places the next one. It has to match the real height of the
    /// rect, or rows would overlap or leave holes.
    /// </summary>
    public float size;

    [field: NotCopied] public UIMonthlyOfferSet? ParentSet { get; private set; }

    /// <summary>
    /// Asserts that the manager exists. UIMonthlyOfferSet.Rows gives no rows without one, so a row
    /// that is filled through the set can count on it.
    /// </summary>
    protected static TreasuryPassManager Held => OrvSpecialOfferSubManager.instance!.treasuryPassManager!;

    public static StringParamLoc NameOf(bool isHigh) => isHigh ? "TreasuryPass/NameHigh" : "TreasuryPass/NameLow";

    public virtual void Initialize(UIMonthlyOfferSet parentSet) => ParentSet = parentSet;

    /// <summary>
    /// The plain route passes the request up to the set, which hands it to the shelf.
    /// UIMonthlyOfferRowTreasury overrides this and buys directly.
    /// </summary>
    public virtual void OnPurchaseRequested(string offerId) => ParentSet?.OnPurchaseRequested(offerId);

    public virtual void Unload() => ParentSet = null;

    internal static Sprite? SignOf(bool isHigh) => Look.Thing(isHigh ? "Treasury" : "Purse");

    /// <summary>
    /// Gives the rect and the size field the same height, so the two can't drift apart. A new kind
    /// of row should be made through this.
    /// </summary>
    protected static T Row<T>(string name, float height) where T : UIMonthlyOfferRow, new() =>
        GameObject.WithRect(name).Rect.SetSize(Sizes.Column, height).GameObject.AddComponent<T>(row => row.size = height);

    [Template(OrvSpecialOffer.Bundle, "MonthlyOffer_InfoButton_Treasury")]
    static GameObject MakeHeading(string name)
    {
        var row = Row<UIMonthlyOfferRow>(name, Sizes.Info);
        Build.Header(row, "TreasuryPass/Title", Sizes.Info + Sizes.Gap);
        Build.InfoButton(row, static () => UITreasuryPassInfo.Open(UITreasuryPassInfo.Prefab)).Right(0);
        return row.GameObject;
    }
}

/// <summary>The pass that the player holds, and how many days of it are left.</summary>
public sealed class UIMonthlyOfferRowTreasuryPurchased : UIMonthlyOfferRow
{
    public Label titleText = null!;
    public Image passIcon = null!;
    public UITextInt claimCountText = null!;

    /// <summary>
    /// Leaves ParentSet alone, because nothing in this row asks for a purchase. The days shown are
    /// the claims left, not the length of the pass.
    /// </summary>
    public override void Initialize(UIMonthlyOfferSet parentSet) =>
        (titleText.Text, passIcon.Sprite, claimCountText.value) = (NameOf(Held.IsPurchasedHighPass()),
            SignOf(Held.IsPurchasedHighPass()), Held.GetNumClaimsLeft());

    [Template(OrvSpecialOffer.Bundle, "MonthlyOffer_Row_TreasuryPurchased")]
    static GameObject Make(string name)
    {
        var row = Row<UIMonthlyOfferRowTreasuryPurchased>(name, Sizes.TallRow);
        var plate = Build.Patch(row, Tone.Purple, Sizes.Column, Sizes.TallRow);
        row.passIcon = Build.Icon(plate, null, 184).Left(Sizes.PlatePadding);
        row.titleText = Build.Headline(plate, "", Letters.Title, 1000).Left(280, 38);
        row.claimCountText = Build.Number(plate, 0, Letters.Label, "TreasuryPass/DaysLeft").Left(284, -48);
        return row.GameObject;
    }
}

/// <summary>The two passes for sale; the large one comes first for those who like to spend.</summary>
public sealed class UIMonthlyOfferRowTreasury : UIMonthlyOfferRow
{
    const float Height = 720;

    public UIMonthlyOffer uiOfferLow = null!, uiOfferHigh = null!;
    public UITextInt lowOfferDaysText = null!, highOfferDaysText = null!;
    public Label highOfferInstantChestText = null!;

    /// <summary>
    /// Asserts that the data is loaded, which Rows in UIMonthlyOfferSet checks before it offers
    /// this row. Other callers of GetItems must check for themselves.
    /// </summary>
    static TreasuryPassData Rules => TreasuryPassData.GetData()!;

    /// <summary>The gems that come at once, and those of all days together.</summary>
    public static List<LootData.Chest> GetItems(bool isHighPass) =>
    [
        .. new[] { isHighPass ? Rules.instantUnlocksHigh : Rules.instantUnlocksLow, isHighPass ? Rules.dailyRewardsTotalHigh : Rules.dailyRewardsTotalLow }
            .Select(static items => items?.FirstOrDefault(static item => item.specType == SpecType.GEMS)).OfType<LootData.Chest>(),
    ];

    public override void Initialize(UIMonthlyOfferSet parentSet)
    {
        base.Initialize(parentSet);
        bool isHighFirst = OrvSpecialOfferSubManager.instance!.spenderScore >= UITreasuryPassInfo.Spender;
        // A card gets place 0 when its kind matches the flag. With a score of 0.7 the high card
        // compares true with true and takes 0, and the low one takes 1; with 0.2 they swap.
        // GetItems lists the gems at once before the total, which is the order of the captions
        // that Card sets from left to right.
        foreach (var (card, isHigh, price) in new[] { (uiOfferLow, false, Rules.priceLow), (uiOfferHigh, true, Rules.priceHigh) })
            card.Place(Placing.Spread(isHigh == isHighFirst ? 0 : 1, 2, Sizes.Half + Sizes.Gap), 0)
                .Initialize(this, Rules.GetProductId(isHigh), Held.IsPurchased(), Rules.GetValueMultiplier(isHigh), price, GetItems(isHigh));
        (lowOfferDaysText.value, highOfferDaysText.value) = (Rules.passDaysLow, Rules.passDaysHigh);
        // A null list compares as null with true and counts as no perk. The note is then not
        // written, and a new row keeps the empty text from Make.
        if (Rules.instantUnlocksHigh?.Any(static item => item.specType == SpecType.PERK_INSTANT_SILVERCHEST) == true)
            highOfferInstantChestText.Text = new StringParamLoc("TreasuryPass/InstantChestPerk", [(StringParamLoc)"ChestTypes/Silver"]);
    }

    /// <summary>
    /// Starts the purchase itself instead of calling the base. A click is dropped while another
    /// call to the server is under way, so a double click does not buy twice.
    /// </summary>
    public override void OnPurchaseRequested(string offerId)
    {
        if (OrvSpecialOfferSubManager.instance is not { } offers || offers.HasOngoingApi())
            return;
        OrvDebug.Log("UIMonthlyOfferRowTreasury.OnConfirmPurchase: " + offerId);
        // This row is gone by then: the shelf shows the pass as held at once.
        var (shelf, title) = (ParentSet?.MarketPanel, NameOf(Rules.IsTreasuryPassHigh(offerId)));
        offers.PurchaseTreasuryPass(offerId, (error, reports) =>
        {
            // On an error neither loot nor refresh follows, and the sale row stays as it is. On
            // success the refresh waits until the loot has been played.
            if (error == null)
                LootGainManager.instance?.PlayLootGain(reports, tryFlyup: false, chestOpenViewTitle: title, doneCallback: () => shelf?.OnServerPurchaseDone());
        });
    }

    public override void Unload()
    {
        base.Unload();
        // The cards hold a reference back to this row and an offer id, so they have to be cleared
        // along with it.
        uiOfferLow.Unload();
        uiOfferHigh.Unload();
    }

    [Template(OrvSpecialOffer.Bundle, "MonthlyOffer_Row_Treasury")]
    static GameObject Make(string name)
    {
        var row = Row<UIMonthlyOfferRowTreasury>(name, Height);
        (row.uiOfferLow, row.lowOfferDaysText) = Card(isHigh: false);
        (row.uiOfferHigh, row.highOfferDaysText) = Card(isHigh: true);
        row.highOfferInstantChestText = Build.Note(row.uiOfferHigh, "", Letters.Body, Look.Good, Sizes.Half - Sizes.Margin).FromBottom(196);
        return row.GameObject;

        (UIMonthlyOffer, UITextInt) Card(bool isHigh)
        {
            // Cells, plus sign and captions share these two numbers, so they move together when
            // one is changed.
            const float cellsAt = 290, column = 150;
            var card = OfferCard.Make<UIMonthlyOffer>(row, Sizes.Half, Height, 2, cellsAt);
            // Derived from the captions' offset, which is column to either side of the middle: 2 *
            // 150 - 200 leaves a gap of 100.
            card.uiItems[0].Transform.Parent!.GetComponent<HorizontalGroup>()!.Spacing = 2 * column - 200;
            var window = Build.Window(card);
            window.SetAsFirstSibling();
            Build.Light(window, Color.Hex(isHigh ? 0xFFB040u : 0x38A4FFu, 0.6f), 900, 700).Place(0, 80);
            Build.Headline(card, NameOf(isHigh), Letters.Heading, 520).FromTop(108, 50);
            Build.Icon(card, SignOf(isHigh), 104).Pin(0, 1, 84, -112);
            Build.Title(card, "+", Letters.Title).FromTop(cellsAt);
            Build.Title(card, "TreasuryPass/AtOnce", Letters.Caption, 280).FromTop(cellsAt + 140, -column);
            return (card, Build.Number(card, 0, Letters.Caption, "TreasuryPass/OverDays").FromTop(cellsAt + 140, column));
        }
    }
}

/// <summary>One of the two passes.</summary>
public sealed class UIMonthlyOffer : OfferCard
{
    [field: NotCopied] public UIMonthlyOfferRow? ParentRow { get; private set; }

    public string? OfferId { get; private set; }

    /// <summary>
    /// Takes a null offerId when the data names no product; the card still shows, but OnButtonClick
    /// then does nothing.
    /// </summary>
    public void Initialize(UIMonthlyOfferRow parentRow, string? offerId, bool isPurchased,
        int valueMultiplier, LootData.Chest? cost, List<LootData.Chest> items)
    {
        (ParentRow, OfferId) = (parentRow, offerId);
        Show(isPurchased, valueMultiplier, cost, items);
    }

    public override void OnButtonClick()
    {
        if (!string.IsNullOrEmpty(OfferId))
            ParentRow?.OnPurchaseRequested(OfferId);
    }

    public override void Unload()
    {
        // Without a row and an id, a late click finds nothing to buy.
        base.Unload();
        (ParentRow, OfferId) = (null, null);
    }
}
