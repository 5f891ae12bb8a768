/*
 * Keeps animator controllers under names and puts them on objects at run time. The static methods
 * look names up in one default set, built once, so objects with the same preset share a
 * controller. AddAnimatorPreset puts the controller on an object, and RemoveAnimatorPreset
 * recognises it there by comparing controllers.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Mordrel.Anim;

/// <summary>Small motions by name, which any object can be given while the game runs.</summary>
public sealed class AnimPresets
{
    public sealed record Preset(string? id, AnimatorController? controller);

    /// <summary>Grows into its place on the trigger "AddChild".</summary>
    public const string Anchor = "UIAnchor";

    /// <summary>Swells and settles as soon as it is given.</summary>
    public const string ValueChanged = "ValueChanged", ScaleYoyo = "Scale_Yoyo";

    /// <summary>
    /// The two swelling presets get a controller each, so removing one by name doesn't switch off
    /// the other.
    /// </summary>
    static readonly AnimPresets defaults = new([new(Anchor, Arriving()), new(ValueChanged, Swelling()), new(ScaleYoyo, Swelling())]);

    readonly Dictionary<string, Preset> m_presets = [];

    /// <summary>A preset without a name, or with one that is taken, is told apart by its place in the list.</summary>
    public AnimPresets(IReadOnlyList<Preset> presets)
    {
        for (int i = 0; i < presets.Count; i++)
        {
            string id = presets[i].id is { Length: > 0 } given ? given : $"Anim {i}";
            // Two presets named "Pop" at places 0 and 2 become "Pop" and "Pop2"; a nameless one at
            // place 1 becomes "Anim 1".
            m_presets[m_presets.ContainsKey(id) ? id + i : id] = presets[i];
        }
    }

    public static AnimPresets GetDefaultPresets() => defaults;

    public static AnimatorController? GetAnimPreset(string animId) => defaults.GetPreset(animId);

    /// <summary>
    /// Returns null for an unknown name, and for a target that has an Animator when overwrite is
    /// false.
    /// </summary>
    public static Animator? AddAnimatorPreset(GameObject target, string animId, bool overwrite)
    {
        if (GetAnimPreset(animId) is not { } controller)
            return null;
        if (!overwrite && target.GetComponent<Animator>() is not null)
        {
            OrvDebug.LogWarning("[AnimPresets] Target already has Animator", target);
            return null;
        }
        var animator = target.GetOrAddComponent<Animator>();
        (animator.Enabled, animator.Controller) = (true, controller);
        return animator;
    }

    /// <summary>
    /// Only disables the component, and only while it still holds this preset's controller. The
    /// Animator stays on the object, so giving it a preset again takes overwrite.
    /// </summary>
    public static void RemoveAnimatorPreset(GameObject target, string animId)
    {
        if (GetAnimPreset(animId) is { } controller && target.GetComponent<Animator>() is { } animator && animator.Controller == controller)
            animator.Enabled = false;
    }

    public AnimatorController? GetPreset(string id) => m_presets.GetValueOrDefault(id)?.controller;

    static AnimatorController Arriving()
    {
        var controller = new AnimatorController().Trigger("AddChild");
        var idle = controller.Base.State("Idle");
        var arriving = controller.Base.State("Arrive", new Clip(0.3f).Scale("", Motions.Pop(0.3f, from: 0.4f, over: 1.12f)));
        controller.Base.Any.To(arriving, 0).When("AddChild");
        arriving.To(idle, 0);
        return controller;
    }

    static AnimatorController Swelling()
    {
        var controller = new AnimatorController();
        // The only state, with no trigger to wait for, unlike Arriving, which rests in Idle until
        // "AddChild".
        controller.Base.State("Swell", new Clip(0.3f).Scale("", Motions.Pop(0.3f, from: 1, over: 1.25f)));
        return controller;
    }
}
