/*
 * Draws one proposed pack and reports a tap on it. The base holds the option and links the button
 * to onPurchase while the component is enabled; the generic kind builds the plate and fills it in
 * SetOption. The dialog subscribes to onPurchase and gets the stored option back with each tap.
 * Unload empties the plate and forgets the option.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona.Kit;
using PurchaseOption = Orvane.Mordrel.Market.PurchaseAssistant.PurchaseOption;

namespace Orvane.UI.MetaUI;

/// <summary>One pack that the purchase assistant proposes.</summary>
public class UIPurchaseOption : Component, IUnloadable
{
    public delegate void PurchaseDelegate(PurchaseOption? option);

    public UIButton? button;

    [NotCopied] public PurchaseDelegate? onPurchase;
    [NotCopied] protected PurchaseOption? m_option;

    public virtual void Load() { }

    public virtual void SetOption(PurchaseOption option) => m_option = option;

    public virtual void Unload() => m_option = null;

    public virtual void OnPurchase() => onPurchase?.Invoke(m_option);

    /// <summary>
    /// A null button is passed over in silence, so the button has to be in place before the
    /// component is enabled.
    /// </summary>
    protected override void OnEnabled() => button?.onClick.Add(OnPurchase);

    protected override void OnDisabled() => button?.onClick.Remove(OnPurchase);
}

/// <summary>A pack with its heading, picture, amount and price.</summary>
public sealed class UIPurchaseOptionGeneric : UIPurchaseOption
{
    public const float Height = 740;

    public Label titleText = null!, itemText = null!;
    public UIAnchor anchorCost = null!;
    public UIMarketItem uiMarketItem = null!;

    public static UIPurchaseOptionGeneric Make(Component parent)
    {
        // Two plates and the gap between them fill the dialog's room: a room of 1000 with a gap of
        // 40 would give 480 each. The inner width leaves the padding free on both sides.
        const float width = (Sizes.DialogRoom - Sizes.Gap) / 2, inner = width - 2 * Sizes.RowPadding;
        var plate = Build.Panel(parent, Tone.Blue, width, Height).Named("Option");
        Build.Rays(Build.Window(plate), Color.White.WithAlpha(0.3f), 900).Place(0, 90);
        return plate.GameObject.AddComponent<UIPurchaseOptionGeneric>(option =>
        {
            option.titleText = Build.Title(plate, "", Letters.Heading, inner).FromTop(72);
            option.uiMarketItem = UIMarketItem.On(Build.Group(plate, "Picture").SetSize(380, 342).Place(0, 90));
            option.itemText = Build.Title(plate, "", Letters.Heading, inner).FromBottom(250);
            option.button = Build.Button(plate, Tone.Green, "", null, inner).Guarded().FromBottom(116);
            // The button has no words of its own; SetOption puts the price into this anchor.
            option.anchorCost = Build.Anchor(option.button, UIObjectPoolManager.ObjectType.CostPanel).Fill(0, 12, 0, 0);
        });
    }

    public override void SetOption(PurchaseOption option)
    {
        base.SetOption(option);
        var (item, cost) = (option.marketItem?.GetItem(), option.marketItem?.GetCost());
        titleText.Text = option.title;
        itemText.Text = new StringParamLoc("Adjective/AdjectiveToNoun", [StringUtil.ToString(item?.dropCount ?? 0), item?.GetLootName()]);
        anchorCost.AddOrGetChild<UIResource>()?.SetResource(cost);
        // Grey only when the price is known and the player has too little. A missing price
        // compares as null, not false, and stays green. Only the tone changes, so a tap still goes
        // through.
        button?.Toned(cost?.IsPlayerHasEnough() == false ? Tone.Grey : Tone.Green);
        uiMarketItem.Initialize(option.marketItem);
    }

    public override void Unload()
    {
        uiMarketItem.Unload();
        anchorCost.RemoveChild();
        base.Unload();
    }

    public override void OnPurchase()
    {
        // After Unload, or before the first SetOption, there is no pack to buy and the tap ends
        // here.
        if (m_option != null)
            base.OnPurchase();
    }
}
