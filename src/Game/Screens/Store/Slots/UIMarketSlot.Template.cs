/*
 * Builds in code the templates for a market slot and for two kinds of picture, cards and heaps of
 * money. Make lays out the slot and wires its fields, with AddLine and AddPrice doing the lower
 * part; the other half of UIMarketSlot relies on those fields being set and only fills, shows or
 * hides what is built here. What hangs on the plate fades when the slot is sold out, while the
 * price and the sold sign hang on the body beside it and do not.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using ColorChangeMode = Orvane.UI.MetaUI.UIResourceInfoCount.ColorChangeMode;

namespace Orvane.UI.MetaUI;

/// <summary>How much a slot sells: money in the line below the picture, cards beside it, anything else not at all.</summary>
public sealed class MarketSlotAmount : UIChestInfo
{
    internal UITextInt money = null!, cards = null!;

    /// <summary>
    /// Both numbers take the count and the kind of loot decides which is seen: 20 unit shards read
    /// "×20" beside the picture, while loot that is neither a resource nor shards shows no number.
    /// </summary>
    protected override void OnChestChanged(LootData.Chest chest)
    {
        money.GameObject.SetActive(chest.specType.IsResource());
        cards.GameObject.SetActive(chest.specType == SpecType.INVENTORY_UNIT_SHARD);
        money.value = cards.value = chest.dropCount;
    }
}

// The dress of a slot, and of the pictures that only slots use.
public partial class UIMarketSlot
{
    public const string Bundle = "meta/market/prefabs", Asset = "MarketSlot", CardsAsset = "MarketCards", HeapAsset = "MarketHeap";

    /// <summary>
    /// Inner is the width of a slot less the padding on both sides. LineY and ButtonY are measured
    /// from the bottom edge.
    /// </summary>
    const float Inner = Sizes.Third - 2 * Sizes.RowPadding, PictureHeight = 264, PictureY = 62, LineY = 190, ButtonY = 88;

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        var root = GameObject.WithRect(Asset).Rect.SetSize(Sizes.Third, Sizes.StoreSlot);
        var slot = root.GameObject.AddComponent<UIMarketSlot>();
        var body = Build.Group(root, "Body").Fill();
        (slot.slotButton, slot.grayscale) = (body.Pressable(), body.GameObject.AddComponent<UIGrayscale>(static grey => grey.recursive = true));
        // The tap goes to the slot first, which may swallow it, and from there to the shelf that
        // has borrowed the slot.
        slot.slotButton.onClick.Add(slot.OnButtonClick);

        var plate = Build.Panel(body, Tone.Dark, Sizes.Third, Sizes.StoreSlot);
        plate.GameObject.AddComponent<UIGrayscaleExclude>();
        // Initialize sets the alpha of this group to fade a sold offer. It sits on the plate, so
        // the tick and its word, which are children of the body, stay at full strength.
        slot.goods = plate.GameObject.AddComponent<CanvasGroup>();
        var light = Build.Light(plate, Color.White, 452, 452).Place(0, PictureY - 6);
        slot.uiStarLevel = light.GameObject.AddComponent<UIColorByStarLevel>(tint => (tint.graphic, tint.colors) =
            (light, [Color.Hex(0x30A8FF, 0.85f), Color.Hex(0xFFD23A, 0.7f), Color.Hex(0xFF8A30, 0.8f), Color.Hex(0xD060FF, 0.9f)]));
        slot.itemNameText = Build.Title(plate, "", Letters.Label, Inner + Sizes.Gap).FromTop(58);
        var loot = Build.Anchor(plate, width: Inner, height: PictureHeight).Place(0, PictureY);
        // The loot's own picture and the catalogue's have an anchor each, both centred on the same
        // point. ShowPicture fills one of them, by isDynamic.
        slot.dynamicChestIcon = loot.GameObject.AddComponent<UIChestInfoIcon>(icon => icon.anchorLoot = loot);
        slot.genericChestIcon = Build.Anchor(plate, width: Inner, height: PictureHeight + Sizes.Gap).Place(0, PictureY);
        slot.AddLine(plate);
        slot.AddPrice(body);
        return root.GameObject;
    }

    void AddLine(Plate plate)
    {
        var amount = Build.Group(plate, "Amount").Fill();
        chestInfo = amount.GameObject.AddComponent<MarketSlotAmount>(count => (count.money, count.cards) =
            (Build.Number(amount, 0, Letters.Heading, Build.Grouped).FromBottom(LineY + 4), Build.Number(amount, 0, Letters.Label, "×{0}").Place(156, 36)));
        // The sub text and the timer lie almost on one line, 184 and 186 from the bottom. They
        // don't collide because Initialize drops the sub text when it is given a time span.
        itemSubText = Build.Note(plate, "", Letters.Caption, Color.White, Inner).FromBottom(LineY - 6);

        var timer = Build.Group(plate, "Timer").SetSize(Inner, 56).FromBottom(LineY - 4);
        timer.GameObject.AddComponent<HorizontalGroup>(static row =>
            (row.Spacing, row.ChildAlignment, row.ControlChildWidth) = (12, ChildAlignment.MiddleCenter, true));
        (timerPanel, timerPrefixText) = (timer.GameObject, Build.Note(timer, "", Letters.Caption, maxWidth: Inner / 2));
        var time = Build.Note(timer, "", Letters.Caption, Color.White, Inner * 0.6f);
        uiTimer = time.GameObject.AddComponent<UITimer>(clock => (clock.timerText, clock.timeFormat) = (time, TimeUtil.TimeSpanFormat.SingleLetter));
    }

    /// <summary>
    /// An offer that is free and one that can be paid for get the same green face; grey serves for
    /// one that is too dear or in a cooldown. ShowWhetherTooDear picks among the three.
    /// </summary>
    void AddPrice(RectTransform body)
    {
        (freeButtonSprite, nonFreeButtonSprite, tooDearButtonSprite) = (Face(Tone.Green), Face(Tone.Green), Face(Tone.Grey));
        var face = Build.Picture(body, Look.Piece("Button_Green"), Inner, Sizes.Small).FromBottom(ButtonY).Named("Price");
        (face.BorderScale, buttonBg) = (Sizes.Small / 172, face.GameObject.AddComponent<OrvAssetSpriteRenderer>());
        // The face turns grey by a change of sprite, so it is kept out of the slot's grey filter.
        face.GameObject.AddComponent<UIGrayscaleExclude>();
        // The price is a child of the face, so hiding buttonBg for a sold offer hides the price
        // and the ad word with it.
        uiCost = Build.Resource(face).Place(0, 5);
        // Initialize turns a missing cost into zero gold, and showFreeOnZero makes that read as
        // free.
        var count = uiCost.GetComponent<UIResourceInfoCount>()!;
        (count.showFreeOnZero, count.colorChangeMode) = (true, ColorChangeMode.Free | ColorChangeMode.NotEnough);
        adWord = Build.Title(uiCost, "Store/Watch", Letters.Label, Inner - 120);

        // Takes the place of the button, 92 from the bottom against 88; Initialize shows one or
        // the other.
        var sold = Build.Amount(body, new(Look.Piece("Sign_Tick")), color: Look.Pale, maxWidth: Inner).FromBottom(ButtonY + 4).Named("SoldOut");
        (soldOutPanel, soldOutText) = (sold.GameObject, sold.Label);

        // The name of the tone is part of the name of the sprite: Tone.Grey gives "Button_Grey".
        // Renaming a tone would break the lookup.
        static OrvAssetSprite Face(Tone tone) => new(Look.Piece($"Button_{tone}"));
    }

    /// <summary>A hero's face over the bar of the cards that the player has.</summary>
    [Template(Bundle, CardsAsset)]
    static GameObject MakeCards()
    {
        const float size = 204;
        var root = GameObject.WithRect(CardsAsset).Rect.Fill();
        // The centre lies 204 / 2 - 4 = 98 below the top, so the face reaches 4 above the edge.
        var face = Build.Group(root, "Face").SetSize(size, size).FromTop(size / 2 - 4);
        Build.UnitImage(face, UIUnitImage.UiType.IconSquare, size * 0.9f);
        CardTemplates.Frame(face, "Shard");
        Build.UnitStars(face, 48).FromBottom(16);
        Build.ShardBar(root, 320, 52).FromBottom(24, 8);
        var info = Build.UnitInfo(root);
        return root.GameObject.AddComponent<UIUnitShard>(cards => cards.unitInfo = info).GameObject;
    }

    /// <summary>Gold or gems as the store's pack of about their size.</summary>
    [Template(Bundle, HeapAsset)]
    static GameObject MakeHeap()
    {
        var root = GameObject.WithRect(HeapAsset).Rect.Fill();
        Build.ResourceIcon(root, 100).Fill(0, -12, 0, -12).useCatalogSprites = true;
        return Build.ResourceInfo(root).GameObject;
    }
}
