using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.Zarkona.Kit;

/// <summary>Short refusals and notes: a line on a plate that springs up where the player pressed, rises a little and goes.</summary>
public static class FloatingTextTemplates
{
    public const string Bundle = "ui/floatingtext/prefabs", Usual = "FloatingText", Small = "FloatingTextSmall";

    /// <summary>A large number without a plate, since several rise side by side.</summary>
    public const string Gain = "FloatingTextGain";

    static readonly AnimatorController arrival = MakeArrival();

    [Template(Bundle, Usual), Template(Bundle, Small), Template(Bundle, Gain)]
    static GameObject Make(string name)
    {
        float size = name switch { Small => 44, Gain => Letters.Title, _ => 56 };
        var root = GameObject.WithRect(name);
        // It stands above the finger, not under it.
        root.Rect.Pivot = new(0.5f, -0.3f);
        var plate = Build.Panel(root.Rect, Tone.Purple, 100, 100).Fill().Named("Body");
        (plate.RaycastTarget, plate.Enabled) = (false, name != Gain);
        var margin = new Vector2(size, size * 0.6f);
        var label = Build.Title(plate, "", size).Fill(margin.X, margin.Y, margin.X, margin.Y);
        label.Wrap = true;
        root.AddComponent<HugLabel>(hug => (hug.Label, hug.Margin) = (label, margin));
        root.AddComponent<CanvasGroup>(static group => group.BlocksRaycasts = group.Interactable = false);
        root.AddComponent<Animator>().Controller = arrival;
        root.AddComponent<GameObjectPoolChild>();
        root.AddComponent<EffectFloatingText>(effect =>
        {
            (effect.graphic, effect.finishAction, effect.minLifeTime) = (label, Effect.FinishAction.None, 1.5f);
            (effect.movementType, effect.moveVector, effect.moveEase) = (EffectFloatingText.MovementType.Tween, new(0, 130, 0), Ease.OutCubic);
            effect.alphaStartTimePercent = 0.8f;
        });
        return root;
    }

    static AnimatorController MakeArrival()
    {
        var controller = new AnimatorController();
        controller.Base.State("Arrive", new Clip(0.25f).Scale("Body", Motions.Pop(0.25f, from: 0.6f, over: 1.08f)));
        return controller;
    }

    /// <summary>As wide as its text up to the width of the column, then as high as the lines need.</summary>
    sealed class HugLabel : Component, ILayoutController
    {
        const float WidestText = 1240;

        public Label Label { get; set; } = null!;

        public Vector2 Margin { get; set; }

        float TextWidth => Math.Min(Label.PreferredWidth + 8, WidestText);

        public void SetLayoutHorizontal() => GameObject.Rect.SetWidth(TextWidth + Margin.X * 2);

        public void SetLayoutVertical() => GameObject.Rect.SetHeight(Label.HeightFor(TextWidth) + Margin.Y * 2);
    }
}
