namespace Orvane.Zarkona.View;

/// <summary>Makes what belongs to a prototype, or none when nothing does.</summary>
public interface IFactory<in TPrototype, out TProduct> where TProduct : class
{
    TProduct? Create(TPrototype? prototype);
}
