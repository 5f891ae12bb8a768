using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The dress that the two chests beside the gold button share: a stand with a name, and a hop for what can be opened.</summary>
static class SideChest
{
    public const string IsCanClaim = "IsCanClaim";
    public const float Width = 280;

    /// <summary>The tint of a chest that is not there yet.</summary>
    public static readonly Color Faint = Color.Hex(0x8A80B8, 0.85f);

    public static UIButton Stand(RectTransform place, string name)
    {
        var stand = Build.Group(place, "Stand").SetSize(Width, 340).Place(0, 10).Pressable();
        Build.Picture(stand, Look.Effect("Ground_Shadow"), 320, 100).FromBottom(148);
        Build.Title(stand, name, Letters.Body, Width).FromBottom(112);
        return stand;
    }

    /// <summary>Holds the pictures, and hops with them.</summary>
    public static Animator Hopper(UIButton stand) =>
        Build.Group(stand, "Chests").SetSize(208, 208).FromBottom(236).GameObject
            .AddComponent<Animator>(static anim => anim.Controller = Hopping(atOnce: false));

    public static GameObject OpenTag(UIButton stand) =>
        Build.Tag(stand, Tone.Green, "Chest/Open", maxWidth: Width).FromBottom(40).Arriving(from: 0.4f).GameObject;

    /// <summary>Now and then only, so that in between nothing has to be drawn anew.</summary>
    public static AnimatorController Hopping(bool atOnce)
    {
        var controller = new AnimatorController().Ornament().Bool(IsCanClaim, atOnce);
        var still = controller.Base.State("Still");
        var hop = controller.Base.State("Hop", new Clip(3.2f).Loop()
            .Move("", AnimatedProperty.Y, Curve.Through(0, 0, 1, 0, 1.18f, 26, 1.36f, 0, 1.46f, 8, 1.56f, 0, 3.2f, 0))
            .Move("", AnimatedProperty.Angle, Curve.Through(0, 0, 1, 0, 1.12f, 5, 1.28f, -4, 1.44f, 2, 1.56f, 0, 3.2f, 0)));
        still.To(hop).When(IsCanClaim);
        hop.To(still).When(IsCanClaim, isOn: false);
        return controller;
    }
}
