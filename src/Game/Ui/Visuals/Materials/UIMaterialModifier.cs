/*
 * Keeps the list of targets and tells them when to refresh; the values are written by the targets
 * themselves, which read properties and blend from here in their GetModifiedMaterial. A change of
 * blend, or a signal from a registered property, runs SetDirty, which marks the graphic of each
 * target. Tie links a target to its modifier and switches it on or off. Enabling registers the
 * properties and ties the targets.
 */
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>
/// Drives the shaders of many graphics at once, such as a glow on all pieces of a tile: each of its properties
/// has a start and an end, and one <see cref="blend"/> says where between them they are.
/// </summary>
public sealed partial class UIMaterialModifier : Component
{
    public static readonly AnimatedProperty Blend = new AnimatedProperty<UIMaterialModifier>(static m => m.blend, static (m, v) => m.blend = v);

    List<UIMaterialModifierTarget> m_targets = [];
    float m_blend = 1;

    /// <summary>Of two with the same name the later wins.</summary>
    public List<MaterialProperty> properties { get; set; } = [];

    public int propertyCount => properties.Count;

    public List<UIMaterialModifierTarget> targets
    {
        get => m_targets;
        set
        {
            if (m_targets == value)
                return;
            // The old targets are switched off first; one that is in the new list too is switched
            // on again by Init.
            ForEachTarget(static (target, _) => target.active = false);
            m_targets = value;
            Init();
        }
    }

    public float blend
    {
        get => m_blend;
        set
        {
            if (m_blend == value)
                return;
            m_blend = value;
            SetDirty();
        }
    }

    public void Init()
    {
        ForEachTarget(Tie);
        // Tying marks a target dirty if something changed, so targets that were already tied need
        // this call.
        SetDirty();
    }

    public void SetDirty() => ForEachTarget(static (target, _) => target.SetDirty());

    public void RegisterProperty(MaterialProperty property)
    {
        // Removing first keeps a property that is registered twice from raising SetDirty twice.
        UnregisterProperty(property);
        property.onDirty.Add(SetDirty);
    }

    public void UnregisterProperty(MaterialProperty property) => property.onDirty.Remove(SetDirty);

    public MaterialProperty? GetProperty(int index) => properties.ElementAtOrDefault(index);

    /// <summary>
    /// Finds the first of that name, although the later one wins when drawn.
    /// </summary>
    public MaterialProperty? GetProperty(string name) => properties.Find(property => property.GetPropertyName() == name);

    public void AddTarget(UIMaterialModifierTarget? target)
    {
        if (target == null || m_targets.Contains(target))
            return;
        Tie(target, this);
        m_targets.Add(target);
    }

    public void RemoveTarget(UIMaterialModifierTarget? target)
    {
        if (target == null)
            return;
        Tie(target, null);
        m_targets.Remove(target);
    }

    public void RemoveAllTargets()
    {
        ForEachTarget(static (target, _) => Tie(target, null));
        m_targets.Clear();
    }

    protected override void OnEnabled()
    {
        // A property put into the list after this is not listened to until RegisterProperty is
        // called for it.
        properties.ForEach(RegisterProperty);
        Init();
    }

    protected override void OnDisabled() => properties.ForEach(UnregisterProperty);

    protected override void OnAnimated() => SetDirty();

    static void Tie(UIMaterialModifierTarget target, UIMaterialModifier? source) => (target.sourceModifier, target.active) = (source, source is not null);

    /// <summary>
    /// Skips empty and destroyed entries. The action must not add or remove targets, since changing
    /// a list during foreach throws.
    /// </summary>
    void ForEachTarget(Action<UIMaterialModifierTarget, UIMaterialModifier> act)
    {
        foreach (var target in m_targets)
            if (target != null)
                act(target, this);
    }
}
