using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// Writes the animator of a page as a list of entrances. The cast are children of the page; in each clip those that it
/// names come in at their second, or are there already at 0, and the others are not seen.
/// One that is given a scale of its own must be named, as two curves on one part add up.
/// </summary>
sealed class Reveal(params string[] cast)
{
    public const string Speed = "AnimSpeed", Display = "Display";

    public AnimatorController Controller { get; } = new AnimatorController().Float(Speed, 1).Trigger(Display);

    public Clip Clip(float seconds, params (string Part, float At)[] entrances)
    {
        var clip = new Clip(seconds);
        foreach (var (part, at) in entrances.Where(static entrance => entrance.At > 0))
            clip.Scale(part, Curve.Through(0, 0, at, 0, at + 0.16f, 1.12f, at + 0.3f, 1));
        foreach (string absent in cast.Except(entrances.Select(static entrance => entrance.Part)))
            clip.Scale(absent, Curve.Constant(0));
        return clip;
    }

    /// <summary>A state that a press can hurry. The first is where the page begins.</summary>
    public AnimatorState State(string name, Clip clip) => Controller.Base.State(name, clip).SpeedBy(Speed);

    /// <summary>A state from which the view may go on.</summary>
    public AnimatorState Rest(string name, params string[] seen) =>
        Controller.Base.State(name, Clip(0, [.. seen.Select(static part => (part, 0f))]), UIChestOpeningPage.NEXT_ANIM_TAG);

    /// <summary>The whole of a page that plays one clip as soon as it is shown.</summary>
    public void AtOnce(Clip clip) => State("Reveal", clip).To(Rest("Shown", cast), 0);

    /// <summary>The whole of a page that shows nothing until it is told to.</summary>
    public void OnDisplay(Clip clip, params string[] seen)
    {
        var (waiting, revealing) = (State("Wait", Clip(0)), State("Reveal", clip));
        waiting.To(revealing, 0).When(Display);
        revealing.To(Rest("Shown", seen), 0);
    }

    /// <summary>Makes a page of what has been built, with the light and the particles of its flash on top.</summary>
    public T Staging<T>(RectTransform root, ParticleSettings burst, float burstAt) where T : UIChestOpeningPage, new()
    {
        Build.Light(root, Color.Hex(0xFFF3D0, 0), 2400, 2400).Place(0, burstAt).Named("Flash");
        var particles = Build.Particles(root, burst).Place(0, burstAt).Scaled(1.6f);
        particles.GameObject.SetActive(false);
        var animator = root.GameObject.AddComponent<Animator>(made => made.Controller = Controller);
        return root.GameObject.AddComponent<T>(page => (page.anim, page.burst) = (animator, particles));
    }
}

static class RevealClips
{
    /// <summary>A blaze of light and a burst of particles.</summary>
    public static Clip Flash(this Clip clip, float at, float strength = 0.9f) => clip
        .Move("Flash", AnimatedProperty.Alpha, Curve.Steps(0, 0, at, 0, at + 0.04f, strength, at + 0.3f, 0))
        .At<UIChestOpeningPage>(at, static page => page.burst?.GameObject.SetActive(true));

    /// <summary>Lets a part spring out of the chest to its place.</summary>
    public static Clip Rising(this Clip clip, string part) => clip.Move(part, AnimatedProperty.Y, Curve.Eased(Ease.OutCubic, -1050, 0, 0.3f));
}
