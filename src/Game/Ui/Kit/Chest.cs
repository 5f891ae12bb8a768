/*
 * Builds the chest prefabs by name and drives them through an animator. IsOpen and Shake only set
 * animator parameters; the state machine from MakeMotion moves the parts and calls back into
 * ShowLid, which swaps the picture and, for an open lid, fires burst and sound. The clips find the
 * parts by the names "Stand" and "Light", so those must agree with the names given in Make.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>A chest that rattles when it is touched, and opens with light and sparks.</summary>
public sealed class Chest : Component
{
    const string Bundle = "ui/chests/prefabs";

    /// <summary>
    /// One controller serves all chests, so its callbacks are static and get their chest from the
    /// object handed to them.
    /// </summary>
    static readonly AnimatorController motion = MakeMotion();

    Image picture = null!;
    Burst burst = null!;
    string kind = "";

    /// <summary>Bool "IsOpen", trigger "Shake".</summary>
    public Animator Motion { get; private set; } = null!;

    public bool IsOpen
    {
        get => Motion.GetBool("IsOpen");
        set => Motion.SetBool("IsOpen", value);
    }

    public void Shake() => Motion.SetTrigger("Shake");

    void ShowLid(bool isOpen)
    {
        picture.Show(Look.Chest(kind, isOpen));
        if (!isOpen)
            return;
        burst.Play();
        AudioManagerMeta.PlaySFX(SFX.ChestImpactCommon);
    }

    [Template(Bundle, "Chest_Wood"), Template(Bundle, "Chest_Silver"), Template(Bundle, "Chest_SilverStart"), Template(Bundle, "Chest_Golden"), Template(Bundle, "Chest_Crown")]
    [Template(Bundle, "Chest_Giant"), Template(Bundle, "Chest_Magical"), Template(Bundle, "Chest_SuperMagical"), Template(Bundle, "Chest_Rare"), Template(Bundle, "Chest_Epic")]
    [Template(Bundle, "Chest_Legendary"), Template(Bundle, "Chest_King"), Template(Bundle, "Chest_LuckyDraw")]
    static GameObject Make(string asset)
    {
        var root = GameObject.WithRect(asset).Rect.SetSize(384, 384);
        var light = Build.Picture(root, Look.Effect("Rays"), 900).Place(0, 40).Named("Light");
        (light.Material, light.Color) = (Material.Additive, Color.Hex(0xFFD98A, 0.8f));
        // Hidden until the Opening clip brings it up to 1 by 0.28 seconds.
        light.GameObject.AddComponent<CanvasGroup>().Alpha = 0;
        Build.Picture(root, Look.Effect("Ground_Shadow"), 440, 120).Place(0, -176);
        var stand = Build.Group(root, "Stand").SetSize(10, 10).Place(0, -180);
        var picture = Build.Picture(stand, new OrvAssetSprite()).Named("Picture");
        var burst = Burst.Make("Burst", false, (Festive.Fountain(Color.Hex(0xFFE08A)), true), (Festive.Confetti(24), false));
        burst.Transform.SetParent(root);
        var animator = root.GameObject.AddComponent<Animator>();
        animator.Controller = motion;
        var chest = root.GameObject.AddComponent<Chest>();
        (chest.picture, chest.burst, chest.Motion) = (picture, burst, animator);
        // Chest_SilverStart borrows the silver pictures, so its lid shows "Chest_Silver" and
        // "Chest_Silver_Open".
        chest.kind = asset == "Chest_SilverStart" ? "Chest_Silver" : asset;
        // Needs picture and kind, so it comes after both are set; a closed lid leaves burst and
        // sound alone.
        chest.ShowLid(false);
        picture.Place(0, 0);
        return root.GameObject;
    }

    static AnimatorController MakeMotion()
    {
        var controller = new AnimatorController().Bool("IsOpen").Trigger("Shake");
        const string stand = "Stand";
        var closed = controller.Base.State("Closed", new Clip(2.4f)
            .Move(stand, AnimatedProperty.ScaleY, Curve.Through(0, 1, 1.2f, 1.015f, 2.4f, 1)).Loop());
        var shake = controller.Base.State("Shake", new Clip(0.4f)
            .Move(stand, AnimatedProperty.Angle, Curve.Through(0, 0, 0.06f, 7, 0.14f, -6, 0.22f, 4, 0.3f, -2, 0.4f, 0))
            .Move(stand, AnimatedProperty.Y, Curve.Through(0, 0, 0.1f, 24, 0.22f, 0, 0.3f, 8, 0.4f, 0)));
        // The lid changes at 0.2 seconds, between the squash to 0.74 at 0.16 and the stretch to
        // 1.2 at 0.28, so the swap falls within the upward spring.
        var opening = controller.Base.State("Opening", new Clip(0.55f)
            .Move(stand, AnimatedProperty.ScaleY, Curve.Through(0, 1, 0.16f, 0.74f, 0.28f, 1.2f, 0.4f, 0.95f, 0.55f, 1))
            .Move(stand, AnimatedProperty.ScaleX, Curve.Through(0, 1, 0.16f, 1.14f, 0.28f, 0.92f, 0.4f, 1.03f, 0.55f, 1))
            .Move("Light", Motions.Alpha, Curve.Steps(0, 0, 0.18f, 0, 0.28f, 1, 0.55f, 1))
            .At(0.2f, static chest => chest.GetComponent<Chest>()!.ShowLid(true)));
        // A full turn in 9 seconds, 40 degrees in each, ends where it began, so the loop has no
        // jump.
        var open = controller.Base.State("Open", new Clip(9)
            .Move("Light", Motions.Alpha, Curve.Constant(1))
            .Move("Light", AnimatedProperty.Angle, Curve.Linear(0, 360, 9)).Loop());
        closed.To(shake, 0).When("Shake");
        shake.To(closed, 0.05f);
        closed.To(opening, 0).When("IsOpen");
        shake.To(opening, 0).When("IsOpen");
        // Opening leads only to Open, so setting IsOpen back to false during it takes effect once
        // Open is reached.
        opening.To(open, 0);
        open.To(closed, 0.15f).When("IsOpen", isOn: false);
        closed.Entered += static chest => chest.GetComponent<Chest>()?.ShowLid(false);
        return controller;
    }
}
