/*
 * Shows the pass's offers inside the purchase dialog. The dialog calls Initialize, which keeps a
 * reference to it and fills the skin line, the clock and the price rows from the running season.
 * The click handlers carry only the choice of offer back to the dialog, which does the buying.
 * Initialize can run again on the same object when the season's data is renewed, so it sets each
 * state afresh and empties the bonus pool before filling it. Unload drops the dialog, after which
 * a click does nothing.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The season's skin and its time, and the two prices: for the front row, and for the front row with a bonus.</summary>
public sealed class UIBattlePassPurchaseContent : Component, IUnloadable
{
    public UIUnitInfo skinUnitInfo = null!;
    public LocalizedLabel skinRewardText = null!;
    public UITimer seasonTimer = null!;
    public UIButton purchaseButton = null!, elitePurchaseButton = null!;
    public UIResource uiCost = null!, uiEliteCost = null!;
    public GameObject purchasedPanel = null!, elitePanel = null!, elitePurchasedPanel = null!;
    public UIObjectPool eliteRewardsPool = null!;

    /// <summary>
    /// Null before Initialize and after Unload; the click handlers test for that, so a late press
    /// is simply lost.
    /// </summary>
    [NotCopied] UIBattlePassPurchaseDialog? parentView_;

    public void Initialize(UIBattlePassPurchaseDialog parentView)
    {
        parentView_ = parentView;
        // The pattern proves manager, running season and data in one test and binds the last two,
        // so nothing below has to check them for null.
        if (BattlePassSubManager.instance is not { IsSeasonActive: true, battlePassData: { } season } pass)
        {
            OrvDebug.LogWarning("[UIBattlePassPurchaseContent] Battle Pass season not active", this);
            return;
        }
        // Without a featured skin the call hides the picture and returns null, and the text is
        // emptied to match.
        skinRewardText.Term = skinUnitInfo.ShowFeaturedSkin() is { } skin ? new StringParamLoc("BattlePass/SkinName", [skin.skinName]) : "";
        bool hasElite = season.elitePassBonus != null;
        // Only the season without an elite bonus uses this: its single offer is priced by a chest
        // made from the two store ids, while a season with both offers asks the pass for each
        // cost.
        var single = Mordrel.Market.OrvStoreData.GetData()?.iapBattlePass;
        Offer(purchaseButton, uiCost, purchasedPanel, hasElite ? pass.GetCost(false) : LootData.Chest.ChestIAPProduct(single?.idIos, single?.idAndroid));
        Offer(elitePurchaseButton, uiEliteCost, elitePurchasedPanel, pass.GetCost(true));
        elitePanel.SetActive(hasElite);
        // A second Initialize would otherwise add its bonus cells to those of the first. A null
        // bonus list counts as empty.
        eliteRewardsPool.ReleaseAll();
        foreach (var bonus in season.GetElitePassBonus() ?? [])
            eliteRewardsPool.Get<UIChest>()!.Initialize(bonus);
        // Sets the clock now, so it doesn't show an old time until the next update.
        OnUpdate();

        void Offer(UIButton button, UIResource cost, GameObject bought, LootData.Chest? price)
        {
            // One flag drives all three: once bought, the button is disabled, the tick shows and
            // the price is hidden; before that, the reverse. Both offers follow it, whichever was
            // bought.
            button.buttonState = pass.IsPurchased ? ButtonState.Disabled : ButtonState.Normal;
            bought.SetActive(pass.IsPurchased);
            cost.SetResource(price).GameObject.SetActive(!pass.IsPurchased);
        }
    }

    public void OnPurchaseButtonClick() => parentView_?.OnPurchaseRequested(false);

    public void OnElitePurchaseButtonClick() => parentView_?.OnPurchaseRequested(true);

    public void Unload()
    {
        parentView_ = null;
        skinUnitInfo.Unload();
        eliteRewardsPool.ReleaseAll();
    }

    protected override void OnUpdate() => seasonTimer.SetTimeSpan(BattlePassSubManager.instance?.TimeLeft ?? TimeSpan.Zero);

    [Template(UIBattlePassView.Bundle, "PassPurchaseContent")]
    static GameObject Make(string name)
    {
        const float height = 304;
        var root = GameObject.WithRect(name).Rect.Fill();
        var made = root.GameObject.AddComponent<UIBattlePassPurchaseContent>();
        var line = Build.Inset(root, Sizes.DialogRoom, Sizes.RowHeight, isLight: true).FromTop(Sizes.RowHeight / 2).Arriving();
        made.skinUnitInfo = Build.UnitImage(line, UIUnitImage.UiType.IconSquare, 128).Left(Sizes.DenseGap);
        made.skinRewardText = Build.InkTitle(line, "", Letters.Label, 660).Left(164);
        made.seasonTimer = Build.Clock(line).Right(Sizes.Gap);

        var plain = Build.Row(root, Tone.Dark, height, Sizes.DialogRoom).FromTop(Sizes.RowHeight + Sizes.Gap + height / 2).Arriving(1);
        Build.Title(plain, "IAP/battlepass.low", Letters.Heading, Sizes.DialogRoom - 80).Left(40, 92);
        Build.Picture(plain, Goods.Shelf("Pass_Battle").Reference, 220).FromLeft(150, -48);
        (made.purchaseButton, made.uiCost, made.purchasedPanel) = Price(plain, Tone.Green, made.OnPurchaseButtonClick);

        // The middle of this row lies at 1.5 × 304 = 456 plus the offsets, against 152 for the row
        // above: one full row and one gap lower, so they don't overlap.
        var elite = Build.Row(root, Tone.Purple, height, Sizes.DialogRoom).FromTop(Sizes.RowHeight + 2 * Sizes.Gap + height * 1.5f).Arriving(2);
        Build.Title(elite, "IAP/battlepass.high", Letters.Heading, Sizes.DialogRoom - 80).Left(40, 92);
        // The pool makes its cells inside this group. The panel that Initialize switches is the
        // whole elite row, so bonus, title and button go together.
        var bonus = Build.Group(elite, "Bonus").SetSize(580, Sizes.TightCell).Left(40, -44).Abreast(Sizes.Gap, ChildAlignment.MiddleLeft);
        (made.elitePanel, made.eliteRewardsPool) = (elite.GameObject, Build.Pool(bonus, () => Build.LootCell(bonus, Sizes.TightCell, isGain: true)));
        (made.elitePurchaseButton, made.uiEliteCost, made.elitePurchasedPanel) = Price(elite, Tone.Gold, made.OnElitePurchaseButtonClick);
        return root.GameObject;
    }

    /// <summary>
    /// Price and tick take the same spot on the button, which works because Offer shows just one of
    /// them.
    /// </summary>
    static (UIButton, UIResource, GameObject) Price(Component row, Tone tone, Action pressed)
    {
        var button = Build.Button(row, tone, "", pressed, Sizes.Third).Guarded().FromRight(Sizes.RowPadding + Sizes.Third / 2, -44);
        return (button, Build.Resource(button).Place(0, 6), Build.Picture(button, Look.Piece("Sign_Tick"), 96).Place(0, 6).GameObject);
    }
}
