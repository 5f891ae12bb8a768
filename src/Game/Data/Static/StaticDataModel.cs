namespace Orvane.Zarkona;

/// <summary>One data file of the game and the record read from it.</summary>
public abstract class StaticDataModel<T>
{
    public T data = default!;
}
