using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.View;

/// <summary>The entrances that the battle's ceremonies are composed of. Each is a track of a clip.</summary>
static class Staging
{
    const string NotYet = "NotYet";

    /// <summary>An empty screen: the room for the borrowed view, and over it a sheet that takes every press.</summary>
    public static T Ceremony<T>(string name, AnimatorController motion, SortingLayer layer, int order, out Canvas sheet) where T : BattleCeremony, new()
    {
        var root = GameObject.WithRect(name).Rect.Fill();
        var container = Build.Group(root, "Battle").Fill();
        sheet = Build.Group(root, "Sheet").Fill().GameObject.AddComponent<Canvas>();
        (sheet.OverrideSorting, sheet.SortingLayer, sheet.SortingOrder) = (true, layer, order);
        sheet.GameObject.AddComponent<InputCatcher>();
        var animator = root.GameObject.AddComponent<Animator>(made => made.Controller = motion);
        return root.GameObject.AddComponent<T>(screen => (screen.anim, screen.gameViewContainer) = (animator, container));
    }

    public static AnimatorController Motion() => new AnimatorController().Float(NotYet);

    /// <summary>A clip that stands at its first picture until a trigger lets it go.</summary>
    public static AnimatorController Cue(this AnimatorController motion, string trigger, Clip clip)
    {
        var layer = motion.Trigger(trigger).Layer(trigger);
        layer.State("Waiting", clip).TimeBy(NotYet).To(layer.State("Playing", clip), 0).When(trigger);
        return motion;
    }

    /// <summary>Unseen until then; grows past its size and settles.</summary>
    public static Clip Pops(this Clip clip, string path, float at, float over = 1.14f) =>
        clip.Move(path, AnimatedProperty.Scale, Curve.Through(at, 0, at + 0.16f, over, at + 0.26f, 0.98f, at + 0.34f, 1));

    /// <summary>Comes from so far away, a little past its place, and back.</summary>
    public static Clip Slides(this Clip clip, string path, AnimatedProperty axis, float from, float at, float over = 30) =>
        clip.Move(path, axis, Curve.Through(at, from, at + 0.2f, -Math.Sign(from) * over, at + 0.32f, 0));

    public static Clip Appears(this Clip clip, string path, float at, float seconds = 0.2f) =>
        clip.Move(path, Motions.Alpha, Curve.Steps(at, 0, at + seconds, 1));

    public static Clip SwitchesOn(this Clip clip, string path, float at) => clip.Move(path, AnimatedProperty.Active, Curve.Steps(at, 0, at + 0.001f, 1));

    /// <summary>Lets a clip fade it as a whole.</summary>
    public static T Fading<T>(this T part) where T : Component
    {
        part.GameObject.AddComponent<CanvasGroup>();
        return part;
    }
}
