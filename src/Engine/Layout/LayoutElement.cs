namespace Orvane.Engine;

/// <summary>
/// How large something wants to be along one axis: never below the minimum, best at the preferred size, and how
/// large a part it takes of room that is left over. Below 0 means no opinion.
/// </summary>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible)
{
    public static readonly LayoutSize NoOpinion = new(-1, -1, -1);

    /// <summary>What all components of an object want together: the highest priority decides, the largest among equals.</summary>
    public static LayoutSize Of(GameObject of, int axis)
    {
        var size = NoOpinion;
        int min = int.MinValue, preferred = int.MinValue, flexible = int.MinValue;
        foreach (var component in of.components)
        {
            if (component is not ILayoutElement element || !component.IsActiveAndEnabled)
                continue;
            var wish = element.GetLayoutSize(axis);
            int priority = element.LayoutPriority;
            size = new(Pick(size.Min, wish.Min, ref min), Pick(size.Preferred, wish.Preferred, ref preferred),
                Pick(size.Flexible, wish.Flexible, ref flexible));

            float Pick(float known, float wanted, ref int decidedBy)
            {
                if (wanted < 0 || priority < decidedBy)
                    return known;
                wanted = priority == decidedBy ? Math.Max(known, wanted) : wanted;
                decidedBy = priority;
                return wanted;
            }
        }
        float least = Math.Max(0, size.Min);
        return new(least, Math.Max(least, size.Preferred), Math.Max(0, size.Flexible));
    }
}

/// <summary>A component that has an opinion about its object's size.</summary>
public interface ILayoutElement
{
    int LayoutPriority => 0;

    LayoutSize GetLayoutSize(int axis);
}

/// <summary>Says how large its object should be in a layout, over what a picture or text on it says, or keeps it out of the layout.</summary>
public sealed class LayoutElement : Component, ILayoutElement
{
    float minWidth = -1, minHeight = -1, preferredWidth = -1, preferredHeight = -1, flexibleWidth = -1, flexibleHeight = -1;
    bool ignoreLayout;

    public float MinWidth { get => minWidth; set => Set(ref minWidth, value); }

    public float MinHeight { get => minHeight; set => Set(ref minHeight, value); }

    public float PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }

    public float PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }

    public float FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }

    public float FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }

    public bool IgnoreLayout { get => ignoreLayout; set => Set(ref ignoreLayout, value); }

    public int LayoutPriority { get; set; } = 1;

    public LayoutSize GetLayoutSize(int axis) =>
        axis == 0 ? new(minWidth, preferredWidth, flexibleWidth) : new(minHeight, preferredHeight, flexibleHeight);

    protected override void OnEnabled() => LayoutPass.Mark(GameObject);

    protected override void OnDisabled() => LayoutPass.Mark(GameObject);

    protected override void OnAnimated() => LayoutPass.Mark(GameObject);

    void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        LayoutPass.Mark(GameObject);
    }
}
