using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>Copies of one template that take turns, the longest unused one first.</summary>
sealed class Stock<T> where T : Component
{
    readonly T[] copies;
    int next;

    public Stock(string bundle, string asset, int count, Transform parent)
    {
        var template = Templates.Get(bundle, asset)!;
        copies = new T[count];
        for (int i = 0; i < count; i++)
            copies[i] = template.Copy(parent).GetComponent<T>()!;
    }

    public T Next() => copies[next++ % copies.Length];
}

/// <summary>One stock for each element, from templates whose names end with its letter.</summary>
sealed class ElementStock(string bundle, string family, int count, Transform parent)
{
    readonly Stock<Burst>[] stocks = [.. Enumerable.Range(0, Elements.Count).Select(i => new Stock<Burst>(bundle, $"{family}_{Elements.LetterOf(Elements.At(i))}", count, parent))];

    public Burst Next(Model.TileElement element) => stocks[Elements.IndexOf(element)].Next();
}
