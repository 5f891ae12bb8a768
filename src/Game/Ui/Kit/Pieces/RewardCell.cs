/*
 * Builds a square reward cell and repaints it for each state. Build.RewardCell has Make assemble
 * the child graphics and then calls Show, which fills icon and amount, sets State and sizes the
 * icon. The State setter alone decides plate, glow, light, padlock, well and tick, so it needs
 * Make's parts in place first.
 */
using Orvane.Engine;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

/// <summary>Where a reward stands with the player. One that waits has been won, but others are taken before it.</summary>
public enum Claim { Ahead, Locked, Ready, Taken, Waiting }

/// <summary>A reward in its square, which says by colour, light and sign whether it can be had.</summary>
public sealed class RewardCell : Component
{
    Image glow = null!, plate = null!, well = null!, padlock = null!, tick = null!;
    SoftLight light = null!;
    /// <summary>
    /// Null until HoldAnchor runs; State then fades the hosted widget through it along with the
    /// icon.
    /// </summary>
    CanvasGroup? held;
    float size;

    public Image Icon { get; private set; } = null!;

    public LocalizedLabel Amount { get; private set; } = null!;

    public Claim State
    {
        get;
        set
        {
            field = value;
            bool isTaken = value == Claim.Taken;
            plate.Sprite = Look.Piece(value switch
            {
                Claim.Ready or Claim.Waiting => "Row_Green",
                Claim.Locked => "Row_Dark",
                Claim.Taken => "Inset_Dark",
                _ => "Row_Purple",
            });
            // Ready and Waiting share the green plate; only Ready glows, and Waiting has no light
            // either.
            glow.GameObject.SetActive(value == Claim.Ready);
            (light.Enabled, padlock.Enabled, well.Enabled, tick.Enabled) = (value is Claim.Ready or Claim.Ahead, value == Claim.Locked, isTaken, isTaken);
            Icon.Color = Amount.Color = Color.White.WithAlpha(isTaken ? 0.4f : 1);
            held?.Alpha = Icon.Color.a;
        }
    }

    public void Show(Goods goods, Claim state = Claim.Ahead)
    {
        goods.ShowOn(Icon);
        (Amount.Term, State) = (goods.Amount, state);
        // Runs after the term is set, because the label's resulting text decides the layout.
        MakeRoom(forAmount: Amount.Text.Length > 0);
    }

    internal void MakeRoom(bool forAmount)
    {
        // At size 216 an amount leaves an icon of about 147, raised by about 19; without one it is
        // about 181, raised by 2.
        float side = size * (forAmount ? 0.68f : 0.84f);
        Icon.Size(side, side).Place(0, forAmount ? size * 0.09f : 2);
    }

    /// <summary>Puts a place for any widget where the picture would be.</summary>
    internal UI.MetaUI.UIAnchor HoldAnchor()
    {
        Icon.Enabled = false;
        // Goods without a picture switch this object off, which would hide the anchor inside it,
        // so only the image stays disabled.
        Icon.GameObject.SetActive(true);
        var anchor = Build.Anchor(Icon).Fill();
        held = anchor.GameObject.AddComponent<CanvasGroup>();
        return anchor;
    }

    internal static RewardCell Make(Component parent, float size)
    {
        var root = Build.Group(parent, "Reward").SetSize(size, size);
        return root.GameObject.AddComponent<RewardCell>(cell =>
        {
            (cell.size, cell.glow) = (size, Build.Glow(root));
            (cell.plate, cell.well) = (Build.Row(root, Tone.Purple, size, size), Build.Inset(root, size, size));
            cell.light = Build.Light(root, Color.White.WithAlpha(0.4f), size, size);
            cell.Icon = Build.Icon(root, null, size);
            cell.Amount = Build.Title(root, "", size < 200 ? Letters.Body : Letters.Label, size - 20).FromBottom(size * 0.18f);
            cell.padlock = Build.Picture(root, Look.Piece("Lock"), size * 0.3f).Pin(1, 1, -14, -16);
            cell.tick = Build.Picture(root, Look.Piece("Sign_Tick"), size * 0.42f).Pin(1, 1, -22, -22);
        });
    }
}

public static partial class Build
{
    public static RewardCell RewardCell(Component parent, Goods goods = default, Claim state = Claim.Ahead, float size = Sizes.Cell)
    {
        var cell = Kit.RewardCell.Make(parent, size);
        cell.Show(goods, state);
        return cell;
    }
}
