/*
 * Builds the prefabs for the dialogs that ask before a purchase, and the smaller pieces that some
 * of them load into their anchors. Each Make method is registered under an asset name by its
 * Template attribute, and the properties give callers a prefab of the same name. Most dialogs
 * start from Question, which prepares the shared buttons and words and adds the stage; the method
 * then dresses that stage and fills the fields that the dialog reads when it is initialized.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The dress of the questions before a purchase: the thing on a lit stage, one question, no and yes.</summary>
public static class BuyDialogs
{
    /// <summary>
    /// Each name is used both in a Template attribute, which needs a constant, and in the prefab
    /// that asks for it; the two must stay the same.
    /// </summary>
    const string Bundle = UIMarketSlot.Bundle, GenericName = "Overlay_BuyProduct", ChestName = "Overlay_BuyChest", ResourceName = "Overlay_BuyResource";
    const string ShardName = "Overlay_BuyCards", SkinName = "Overlay_BuySkin", LootName = "Overlay_BuyLoot", GainName = "MarketCardGain";
    const string AmountName = "MarketAmount";
    /// <summary>
    /// BarX and BarY are shared by MakeShard and MakeGain, whose pieces are laid over each other
    /// and have to line up.
    /// </summary>
    const float StageHeight = 520, BarY = -150, BarX = 210;

    public static OrvAssetPrefab Generic => new(Bundle, GenericName);
    public static OrvAssetPrefab Chest => new(Bundle, ChestName);
    public static OrvAssetPrefab Resource => new(Bundle, ResourceName);
    public static OrvAssetPrefab UnitShard => new(Bundle, ShardName);
    public static OrvAssetPrefab UnitSkin => new(Bundle, SkinName);
    public static OrvAssetPrefab Loot => new(Bundle, LootName);

    [Template(Bundle, GenericName)]
    static GameObject MakeGeneric()
    {
        var screen = Question<UIMarketBuyConfirmDialogGeneric>(GenericName, out var stage);
        Shine(stage, 0);
        screen.anchorMarketItem = Build.Anchor(stage, width: 480, height: 432);
        // The anchor stays empty here. The dialog makes the child from this prefab when it is
        // initialized with a market item.
        screen.anchorMarketItem.prefab = new(Bundle, UIMarketItem.Asset);
        return screen.GameObject;
    }

    [Template(Bundle, ResourceName)]
    static GameObject MakeResource()
    {
        var screen = Question<UIMarketBuyConfirmDialogResource>(ResourceName, out var stage);
        Shine(stage, 0);
        screen.anchorMarketItem = Build.Anchor(stage).Fill();
        // Names the piece built by MakeAmount, in which the dialog shows the gold or gems.
        screen.anchorMarketItem.prefab = new(Bundle, AmountName);
        return screen.GameObject;
    }

    [Template(Bundle, AmountName)]
    static GameObject MakeAmount()
    {
        var root = GameObject.WithRect(AmountName).Rect.Fill();
        Build.ResourceIcon(root, 420).Place(0, 50).useCatalogSprites = true;
        var count = Build.Number(root, 0, Letters.Title, Build.Grouped).FromBottom(80);
        count.GameObject.AddComponent<UIResourceInfoCount>().countText = count;
        return Build.ResourceInfo(root).GameObject;
    }

    [Template(Bundle, ChestName)]
    static GameObject MakeChest()
    {
        var screen = Question<UIMarketBuyConfirmDialogZKChest>(ChestName, out var stage);
        UIChestUnlockDialog.Contents(stage);
        // Comes after Contents, because it works on the stage that Contents has filled.
        screen.chestInfo = ChestTemplates.Gather(stage);
        return screen.GameObject;
    }

    [Template(Bundle, SkinName)]
    static GameObject MakeSkin()
    {
        var screen = Question<UIMarketBuyConfirmDialogUnitSkin>(SkinName, out var stage);
        Shine(stage, 0);
        Build.UnitImage(stage, UIUnitImage.UiType.FullFigure, StageHeight - Sizes.Margin);
        var info = Build.UnitInfo(stage);
        screen.uiUnitSkin = stage.GameObject.AddComponent<UIUnitSkin>(skin => skin.unitInfo = info);
        return screen.GameObject;
    }

    [Template(Bundle, ShardName)]
    static GameObject MakeShard()
    {
        // The figure stands left of the middle, with the rays behind it at the same x, so that the
        // stars, the count and the bar have the right side around BarX.
        const float figureX = -330;
        var screen = Question<UIMarketBuyConfirmDialogUnitShard>(ShardName, out var stage);
        (screen.dialog.closeOnAcceptOrReject, screen.timeToCloseAfterBuying) = (false, 0.6f);
        Shine(stage, figureX);
        var hero = Build.Group(stage, "Hero").Fill();
        Build.UnitImage(hero, UIUnitImage.UiType.FullFigure, StageHeight - Sizes.Margin).Place(figureX, 0);
        Build.UnitStars(hero, 84).Place(BarX, 160);
        screen.unitInfo = Build.UnitInfo(hero);
        var count = Build.Chip(stage, Goods.Thing("Card"), Letters.Title).Place(BarX, 10);
        // Puts a plus before the amount, so that 20 shards read "+20".
        count.Number.format = "+{0}";
        screen.chestInfo = count.GameObject.AddComponent<UIChestInfoCount>(info => info.countText = count.Number);
        // At 210 - 250 = -40 across and at BarY, level with the progress bar that MakeGain places.
        screen.cardGainTargetTransform = Build.Group(stage, "Target").Place(BarX - 250, BarY);
        (screen.anchorUnitShardGain = Build.Anchor(stage).Fill()).prefab = new(Bundle, GainName);
        return screen.GameObject;
    }

    [Template(Bundle, GainName)]
    static GameObject MakeGain()
    {
        // Fills its parent, as the anchor in MakeShard fills the stage, so positions here mean the
        // same as positions there.
        var root = GameObject.WithRect(GainName).Rect.Fill();
        var gain = RevealTemplates.ShardGain(root, root);
        gain.anchorShardProgress.Place(BarX + 10, BarY).Scaled(0.78f);
        // The very place of the count chip in MakeShard, so the card of the gain starts out over
        // it.
        gain.cardGainAnim.cardTransform.GameObject.Rect.Place(BarX, 10);
        gain.cardGainAnim.localOffsetMax = new(260, 200);
        return root.GameObject;
    }

    [Template(Bundle, LootName)]
    static GameObject MakeLoot()
    {
        // Does not go through Question, which takes only kinds of UIMarketBuyConfirmDialog; this
        // screen derives directly from UIDialogGeneric and gets its item through SetBuy.
        var frame = DialogTemplates.Message<UIDialogBuyConfirm>(LootName);
        var stage = Stage(frame.Room);
        Shine(stage, 0);
        frame.Screen.uiChestBuy = Build.LootCell(stage, Sizes.GridCard);
        return frame.Screen.GameObject;
    }

    static T Question<T>(string name, out Plate stage) where T : UIMarketBuyConfirmDialog, new()
    {
        var frame = DialogTemplates.Message<T>(name);
        var (screen, room) = (frame.Screen, frame.Room);
        (screen.isBlockedByLoad, screen.statusDisplay) = (true, UIPlayerStatus.GetDefaultStatusDisplay());
        // These are the parts that ShowQuestion hides when an item has no id. They are found by
        // name, so the message template must keep both names.
        screen.question = [room.GameObject.Find("Words")!, room.GameObject.Find("Answers")!];
        ((LocalizedLabel)screen.dialog.acceptButtonText!).Term = "Word/Buy";
        stage = Stage(room);
        return screen;
    }

    static Plate Stage(RectTransform room)
    {
        var stage = Build.Panel(room, Tone.Blue, Sizes.DialogRoom, StageHeight).Named("Stage");
        // Equal minimum and preferred heights keep the layout from squeezing the stage when the
        // words need room.
        stage.GameObject.AddComponent<LayoutElement>(static size => size.MinHeight = size.PreferredHeight = StageHeight);
        // First among its siblings, so the layout sets the stage above the words and the answers.
        stage.Transform.SiblingIndex = 0;
        return stage;
    }

    /// <summary>
    /// The x moves the rays along with the figure they light; 0 keeps them in the middle.
    /// </summary>
    static void Shine(Plate stage, float x) => Build.Rays(Build.Window(stage), Color.White.WithAlpha(0.35f), 1300).Place(x, 0);
}
