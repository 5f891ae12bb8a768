namespace Orvane;

public interface IOutput<T>
{
    T? Value { get; }

    void Set(T newValue);
}

/// <summary>A box in which a frame-stepped task leaves its result.</summary>
public sealed class Output<T> : IOutput<T>
{
    public T? Value { get; private set; }

    public void Set(T newValue) => Value = newValue;
}
