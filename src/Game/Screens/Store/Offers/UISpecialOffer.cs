/*
 * Builds and fills the cards on which offers are sold, and the rows that hold them. OfferCard.Make
 * lays out a card once and Show refills it from an offer; while enabled, the card recolours its
 * button whenever the player's data changes. UISpecialOffer adds the offer itself and the count
 * left. A tap travels by offer id from the card to its row and on to the row's set, so these
 * classes buy nothing themselves. The Template methods at the end build rows for one, two or three
 * offers, and for a skin.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;

namespace Orvane.UI.MetaUI;

/// <summary>What special offers and passes show alike: their things, their worth, and the price on a button.</summary>
public abstract class OfferCard : Component, IUnloadable
{
    public UIButton purchaseButton = null!;
    public GameObject valueGroup = null!;
    public UITextInt valueText = null!;
    public UIChest[] uiItems = [];
    public UIResource uiCost = null!;
    public GameObject[] purchasedObjs = [], notPurchasedObjs = [];

    /// <summary>
    /// The price by which the button is coloured, kept because the player's data can change long
    /// after Show. Null means bought or not yet filled.
    /// </summary>
    [NotCopied] LootData.Chest? openPrice;

    public abstract void OnButtonClick();

    public virtual void Unload()
    {
        uiCost.Unload();
        Array.ForEach(uiItems, static item => item.Unload());
    }

    /// <summary>A dark plate with so many cells in a row, and the button at its foot.</summary>
    internal static T Make<T>(Component parent, float width, float height, int cells, float cellsAt) where T : OfferCard, new()
    {
        var card = Build.Panel(parent, Tone.Dark, width, height).GameObject.AddComponent<T>();
        // Solves cells * size + (cells - 1) * gap = width - margin for size, capped at 200. With
        // 620 to fill, a gap of 20 and 3 cells it is 640 / 3 - 20, about 193; with 2 cells it
        // would be 300 and is cut to 200.
        float size = Math.Min(200, (width - Sizes.Margin + Sizes.DenseGap) / cells - Sizes.DenseGap);
        var row = Build.Group(card, "Things").SetSize(width, size).FromTop(cellsAt).Abreast(Sizes.DenseGap);
        card.uiItems = [.. Enumerable.Range(0, cells).Select(_ => Build.LootCell(row, size))];
        card.purchaseButton = Build.Button(card, Tone.Gold, "", card.OnButtonClick, Math.Min(Sizes.Third, width - Sizes.Margin), Sizes.Small)
            .Guarded().FromBottom(88);
        card.uiCost = Build.Resource(card.purchaseButton).Place(0, 5);
        card.uiCost.GetComponent<UIResourceInfoCount>()!.colorChangeMode = UIResourceInfoCount.ColorChangeMode.NotEnough;
        var bought = Build.Title(card.purchaseButton, "Word/Purchased", Letters.Label, width - 2 * Sizes.Margin).Place(0, 5);
        (card.purchasedObjs, card.notPurchasedObjs) = ([bought.GameObject], [card.uiCost.GameObject]);
        var worth = Build.Tag(card, Tone.Purple, "Offer/Value").Pin(0, 1, 130, -20).Scaled(1, 8);
        (card.valueGroup, card.valueText) = (worth.GameObject, worth.Number);
        (card.valueText.localizedFormat, card.valueText.useLocalizedFormat) = ("Offer/Value", true);
        return card;
    }

    protected void Show(bool isPurchased, int valueMultiplier, LootData.Chest? cost, IReadOnlyList<LootData.Chest> items)
    {
        purchaseButton.buttonState = isPurchased ? ButtonState.DisabledAndInteractable : ButtonState.Normal;
        purchaseButton.disabledText = ScriptLocalization.Get("Word/Purchased");
        // A multiplier of 1 or less promises nothing extra, so the badge is hidden.
        valueGroup.SetActive(valueMultiplier > 1);
        valueText.value = valueMultiplier;
        // Runs over the cells and not the items: with 2 items in 4 cells, the last two are hidden
        // and given null, which drops what they showed for an earlier offer.
        foreach (var (i, cell) in uiItems.Index())
        {
            cell.GameObject.SetActive(i < items.Count);
            cell.Initialize(items.ElementAtOrDefault(i));
        }
        uiCost.SetResource(cost);
        Array.ForEach(purchasedObjs, part => part.SetActive(isPurchased));
        Array.ForEach(notPurchasedObjs, part => part.SetActive(!isPurchased));
        // An offer without a cost is priced at 0 gold, which keeps it apart from a bought one,
        // whose null price turns the button grey.
        openPrice = isPurchased ? null : cost ?? LootData.Chest.ChestGold(0);
        ShowWhetherTooDear(CurrentPlayer.data);
    }

    protected override void OnEnabled()
    {
        // The event is heard only while enabled, so the colour is worked out again at once to
        // catch up with changes missed in between.
        DataManager.instance?.onPlayerDataChanged += ShowWhetherTooDear;
        ShowWhetherTooDear(CurrentPlayer.data);
    }

    protected override void OnDisabled() => DataManager.instance?.onPlayerDataChanged -= ShowWhetherTooDear;

    void ShowWhetherTooDear(PlayerData? player)
    {
        // A price in real money can't be checked against the player's goods, so it is green at all
        // times. A null price compares as not enough and gives grey.
        purchaseButton.Toned(openPrice?.specType == SpecType.IAP_PRODUCT || openPrice?.IsPlayerHasEnough() == true ? Tone.Green : Tone.Grey);
        uiCost.Refresh();
    }
}

/// <summary>One special offer, and how often it is still to be had.</summary>
public sealed class UISpecialOffer : OfferCard
{
    public Label availableCountText = null!;

    [NotCopied] OrvSpecialOffer? offer_;

    [field: NotCopied] public UISpecialOfferRow? ParentRow { get; private set; }

    public string? OfferId => offer_?.id;

    public void Initialize(UISpecialOfferRow parentRow, OrvSpecialOffer? offer)
    {
        // Unload forgets the offer and the row, so a tap on an emptied card goes nowhere.
        if (offer == null)
        {
            Unload();
            return;
        }
        (ParentRow, offer_) = (parentRow, offer);
        Show(offer.IsSoldOut(), offer.GetValueMultiplier(), offer.cost, offer.buy);
        // The count is shown when more than one may be bought and some are left. With a maximum of
        // 5 and 2 bought, the text gets 3 and 5.
        availableCountText.GameObject.SetActive(offer.maxPurchaseCount > 1 && !offer.IsSoldOut());
        availableCountText.Text = new StringParamLoc("Offer/Left", [offer.maxPurchaseCount - offer.boughtCount, offer.maxPurchaseCount]);
    }

    public override void OnButtonClick()
    {
        if (offer_ != null)
            ParentRow?.OnPurchaseRequested(offer_.id);
    }

    public override void Unload()
    {
        base.Unload();
        (ParentRow, offer_) = (null, null);
    }
}

/// <summary>Offers side by side.</summary>
public class UISpecialOfferRow : Component, IUnloadable
{
    public const float Width = Sizes.Column - 2 * Sizes.Margin, Height = 396;

    const string Asset = "SpecialOffer_Row_Count";

    public UISpecialOffer[] uiOffers = [];

    [field: NotCopied] public UISpecialOfferSet? ParentSet { get; private set; }

    public void Initialize(UISpecialOfferSet parentSet, OrvSpecialOfferRow? row)
    {
        // Without a row there is no parent, and the request of a tap ends here.
        ParentSet = row == null ? null : parentSet;
        foreach (var (i, card) in uiOffers.Index())
        {
            // For a null row the comparison with a null length is false, so all its cards are
            // hidden. A row of 2 offers in a template of 3 cards hides the third and passes it
            // null.
            card.GameObject.SetActive(i < row?.offers.Length);
            card.Initialize(this, row?.offers.ElementAtOrDefault(i));
        }
    }

    public void OnPurchaseRequested(string offerId) => ParentSet?.OnPurchaseRequested(offerId);

    public virtual void Unload() => ParentSet = null;

    [Template(OrvSpecialOffer.Bundle, Asset + "1")]
    static GameObject MakeSingle(string name)
    {
        var row = Empty(name);
        Build.Picture(row, Look.Hero("Hero_Vaella", "1"), 400, 400).FromLeft(250).PreserveAspect = true;
        row.uiOffers = [Card(row, 912, 4).Right(Sizes.Margin)];
        return row.GameObject;
    }

    [Template(OrvSpecialOffer.Bundle, Asset + "2"), Template(OrvSpecialOffer.Bundle, Asset + "3")]
    static GameObject MakeSeveral(string name)
    {
        // The number of cards is the last digit of the template's name: '3' - '0' is 3. A new
        // template for this method must therefore end in a single digit.
        var (row, count) = (Empty(name), name[^1] - '0');
        // Adding one gap before dividing makes the cards and the gaps between them fill Width
        // exactly. If Width were 980 and the gap 20, two cards would have a step of 500 and a
        // width of 480, and 480 + 20 + 480 is 980.
        float step = (Width + Sizes.Gap) / count;
        row.uiOffers = [.. Enumerable.Range(0, count).Select(i => Card(row, step - Sizes.Gap, 3).Place(Placing.Spread(i, count, step), 0))];
        return row.GameObject;
    }

    [Template(OrvSpecialOffer.Bundle, Asset + "1_Skin")]
    static GameObject MakeSkin(string name)
    {
        const float wordsAt = 190;
        var row = Empty(name);
        var card = Card(row, Width, 1);
        var cell = card.uiItems[0];
        // Moves and enlarges the cell's parent, not the cell.
        cell.Transform.Parent!.FromLeft(250).Scaled(1.6f);
        Build.Note(card, "Offer/Costume", Letters.Body, maxWidth: Sizes.Half).FromTop(70, wordsAt);
        var title = Build.Title(card, "", Letters.Heading, 840).FromTop(152, wordsAt);
        // The heading joins the parts that the cell's own info fills, so it gets the item's name
        // whenever the cell is initialised, with no code of its own in the card. The cast relies
        // on the cell being built with a list of infos.
        var parts = (UIChestInfoList)cell.chestInfo!;
        parts.chestInfos = [.. parts.chestInfos, title.GameObject.AddComponent<UIChestInfoName>(info => info.nameText = title)];
        card.purchaseButton.FromBottom(96, wordsAt);
        row.uiOffers = [card];
        return row.GameObject;
    }

    static UISpecialOfferRow Empty(string name) => GameObject.WithRect(name).Rect.SetSize(Sizes.Column, Height).GameObject.AddComponent<UISpecialOfferRow>();

    static UISpecialOffer Card(Component row, float width, int cells)
    {
        var card = OfferCard.Make<UISpecialOffer>(row, width, Height, cells, cellsAt: 128);
        card.availableCountText = Build.Title(card, "", Letters.Caption, Sizes.Quarter).At(1, 1).Place(-Sizes.Gap, 20);
        return card;
    }
}
