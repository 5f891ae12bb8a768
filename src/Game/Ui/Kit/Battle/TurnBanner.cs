/*
 * Announces the side whose turn begins with a ribbon that crosses the screen. Make builds the
 * banner hidden, with the animated child "Body" holding a beam of light and the ribbon with its
 * label. Show dresses the ribbon for the side, sets the parameters and fires "SwitchTeam"; the
 * controller then plays one sweep and returns to "Idle".
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Kit;

/// <summary>Says whose turn begins: a ribbon that sweeps in from the side, waits until it is read, and leaves.</summary>
public sealed class TurnBanner : Component
{
    static readonly AnimatorController motion = MakeMotion();

    /// <summary>Bool "IsFirstTurn", float "TeamSide" (0 top, 1 bottom), trigger "SwitchTeam".</summary>
    public Animator Motion { get; set; } = null!;

    public Image Ribbon { get; set; } = null!;

    public Label Text { get; set; } = null!;

    /// <summary>
    /// The bottom side counts as the player's own: it gets the blue ribbon and TeamSide 1, the
    /// other side red and 0.
    /// </summary>
    public void Show(string text, MatchCombatGame.TeamSide side, bool isFirstTurn = false)
    {
        bool isOwn = side == MatchCombatGame.TeamSide.BottomSide;
        Ribbon.Sprite = Look.Piece(isOwn ? "Ribbon_Blue" : "Ribbon_Red");
        Text.Text = text;
        Motion.SetBool("IsFirstTurn", isFirstTurn);
        Motion.SetFloat("TeamSide", isOwn ? 1 : 0);
        // Fired last, so that the sweep starts with the direction, sprite and text already set.
        Motion.SetTrigger("SwitchTeam");
    }

    [Template("matchcombat/prefabs", "TeamSideView")]
    static GameObject Make()
    {
        var root = GameObject.WithRect("TeamSideView").Rect.SetSize(1200, 240);
        var body = Build.Group(root, "Body").SetSize(1200, 240);
        body.GameObject.AddComponent<CanvasGroup>().Alpha = 0;
        var light = Build.Picture(body, Look.Effect("Beam"), 2300, 420).Named("Light");
        (light.Material, light.Color) = (Material.Additive, Color.White.WithAlpha(0.35f));
        // Tone and text are only a start, since Show replaces both; the empty text still gives the
        // ribbon the label that is looked up below.
        var ribbon = Build.Ribbon(body, Tone.Blue, "", 1120);
        ribbon.Size(1120, 210);
        var text = ribbon.GameObject.GetComponentInChildren<Label>()!;
        text.FontSize = 112;
        var animator = root.GameObject.AddComponent<Animator>();
        animator.Controller = motion;
        root.GameObject.AddComponent<TurnBanner>(banner => (banner.Motion, banner.Ribbon, banner.Text) = (animator, ribbon, text));
        return root.GameObject;
    }

    static AnimatorController MakeMotion()
    {
        var controller = new AnimatorController().Bool("IsFirstTurn").Float("TeamSide").Trigger("SwitchTeam");
        var idle = controller.Base.State("Idle");
        // TeamSide blends between two mirrored clips, so only 0 and 1 give a full sweep; halfway,
        // 1500 and -1500 would cancel out.
        var sweep = controller.Base.State("Sweep", Sweep(1)).BlendTo(Sweep(-1), "TeamSide");
        controller.Base.Any.To(sweep, 0).When("SwitchTeam");
        sweep.To(idle, 0);
        return controller;

        // With from = 1 the body enters at x = 1500, overshoots to -50, settles at 0, drifts to
        // -14 and leaves at -1700. With -1 every sign flips, so it crosses the other way.
        static Clip Sweep(float from) => new Clip(1.15f)
            .Move("Body", AnimatedProperty.X, Curve.Through(0, from * 1500, 0.22f, from * -50, 0.34f, 0, 0.85f, from * -14, 1.15f, from * -1700))
            .Move("Body", Motions.Alpha, Curve.Steps(0, 0, 0.06f, 1, 0.95f, 1, 1.15f, 0))
            .Move("Body", AnimatedProperty.ScaleY, Curve.Through(0, 0.6f, 0.24f, 1.1f, 0.36f, 1));
    }
}
