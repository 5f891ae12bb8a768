using Orvane.Engine;

namespace Orvane;

/// <summary>Has a number of its own that a <see cref="SetDrivenKey"/> can follow.</summary>
public interface ISetDrivenKeyDriver
{
    float GetDriverValue();
}

/// <summary>Takes the number that a <see cref="SetDrivenKey"/> on its object has worked out.</summary>
public interface ISetDrivenKeyDriven
{
    void SetDrivenValue(float value);
}

/// <summary>A plain number at either end of a mapping, for code that sets or hears it.</summary>
public sealed class SetDrivenKeyCustomAttr : Component, ISetDrivenKeyDriver, ISetDrivenKeyDriven
{
    public float driven;

    public float driver { get; set; }

    public Signal<float> onDrivenChanged { get; } = new();

    public void SetDriverValue(float driverValue) => driver = driverValue;

    public float GetDriverValue() => driver;

    public void SetDrivenValue(float value)
    {
        driven = value;
        onDrivenChanged.Raise(value);
    }
}

/// <summary>Lets a clip or a mapping say how far in front of its siblings the object lies. Negative places are ignored.</summary>
public sealed class SetSiblingIndex : Component, ISetDrivenKeyDriven
{
    public static readonly AnimatedProperty Index = new AnimatedProperty<SetSiblingIndex>(static s => s.siblingIndex, static (s, v) => s.Set(v));

    float m_siblingIndex = -1;

    public float siblingIndex { get => m_siblingIndex; set => Set(value); }

    public void Set(float siblingIndex)
    {
        if (siblingIndex < 0)
            return;
        m_siblingIndex = siblingIndex;
        Transform.SiblingIndex = (int)siblingIndex;
    }

    public void SetAsFirstSibling() => Set(0);

    public void SetAsLastSibling()
    {
        Transform.SetAsLastSibling();
        m_siblingIndex = Transform.SiblingIndex;
    }

    public void SetDrivenValue(float value) => Set(value);
}
