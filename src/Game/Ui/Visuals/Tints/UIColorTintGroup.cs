using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Tints its own graphic and, when <see cref="recursive"/>, all below it, by giving each a <see cref="UIColorTint"/>.</summary>
public class UIColorTintGroup : Component, IUnloadable
{
    public bool recursive;

    public Signal onDirty { get; } = new();

    /// <summary>It lets go of its tints, to gather them anew or for good.</summary>
    public Signal<UIColorTintGroup> onDestroy { get; } = new();

    public bool active { get; set { field = value; ResetColorTints(); } }

    public Color tintColor
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            SetDirty();
        }
    } = Color.White;

    public void SetActive(bool active) => this.active = active;

    public void SetEnabled(bool isEnabled) => active = isEnabled;

    public virtual void Unload() => active = false;

    public void SetDirty() => onDirty.Raise();

    public virtual Color GetColor() => tintColor;

    /// <summary>Finds the graphics anew. It notices new children by itself, but not what changes further down.</summary>
    public void ResetColorTints()
    {
        // One that sleeps gathers them when it wakes.
        if (GameObject is not { IsActive: true })
            return;
        onDestroy.Raise(this);
        var graphics = ListPool<Graphic>.Get();
        if (recursive)
            GameObject.GetComponentsInChildren(graphics, includeInactive: true);
        else
            GameObject.GetComponents(graphics);
        foreach (var graphic in graphics)
        {
            var found = graphic.GetComponent<UIColorTint>();
            (found ?? graphic.GameObject.AddComponent<UIColorTint>()).RegisterTintGroup(this, isCreatedByTintGroup: found is null);
        }
        ListPool<Graphic>.Release(graphics);
    }

    protected override void OnEnabled() => ResetColorTints();

    protected override void OnDisabled() => SetDirty();

    protected override void OnDestroyed() => onDestroy.Raise(this);

    protected override void OnChildrenChanged() => ResetColorTints();
}

/// <summary>A group whose colour is read from a ramp.</summary>
public sealed class UIColorTintByValue : UIColorTintGroup
{
    public float value { get; set { field = Math.Clamp(value, 0, 1); SetDirty(); } }

    public Gradient? colorRamp { get; set { field = value; SetDirty(); } }

    public void SetValue(float value) => this.value = value;

    public override Color GetColor() => colorRamp?.At(value) ?? Color.White;
}
