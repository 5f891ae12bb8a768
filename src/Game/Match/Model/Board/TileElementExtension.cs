using System.Numerics;
using Orvane.Engine;
using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona.Model;

/// <summary>Walks over a mask go Red, Green, Blue, Yellow, Purple.</summary>
public static class TileElementExtension
{
    public const int NUM_ELEMENTS = 5;

    public static List<TileElement> ToList(this TileElement mask)
    {
        var elements = new List<TileElement>(NUM_ELEMENTS);
        for (int i = 0; i < NUM_ELEMENTS; i++)
            if ((mask & FromIndex(i)) != 0)
                elements.Add(FromIndex(i));
        return elements;
    }

    public static TileElement[] ToArray(this TileElement mask) => [.. mask.ToList()];

    public static int Count(this TileElement mask) => BitOperations.PopCount((uint)(mask & TileElement.All));

    /// <summary>The place of the lowest element, 0 when there is none.</summary>
    public static int ToIndex(this TileElement element) =>
        (element & TileElement.All) == 0 ? 0 : BitOperations.TrailingZeroCount((int)element);

    public static TileElement FromIndex(int index) => (TileElement)(1 << index);

    /// <summary>Chosen with the engine's own random source: not for anything that is replayed.</summary>
    public static TileElement RandomElement(this TileElement mask)
    {
        var elements = mask.ToList();
        return elements.Count == 0 ? TileElement.None : elements[RandomSource.Shared.Range(0, elements.Count)];
    }

    /// <summary>Red beats green, green beats blue, blue beats red; yellow and purple beat each other.</summary>
    public static TileElement GetStrongAgainst(this TileElement element) => element switch
    {
        TileElement.Red => TileElement.Green,
        TileElement.Green => TileElement.Blue,
        TileElement.Blue => TileElement.Red,
        TileElement.Yellow => TileElement.Purple,
        TileElement.Purple => TileElement.Yellow,
        _ => TileElement.None,
    };

    public static bool IsStrongAgainst(this TileElement element, TileElement target) => element.GetStrongAgainst() == target;

    /// <summary>Yellow and purple are weak against themselves, not against each other.</summary>
    public static TileElement GetWeakAgainst(this TileElement element) => element switch
    {
        TileElement.Red => TileElement.Blue,
        TileElement.Green => TileElement.Red,
        TileElement.Blue => TileElement.Green,
        TileElement.Yellow => TileElement.Yellow,
        TileElement.Purple => TileElement.Purple,
        _ => TileElement.None,
    };

    public static bool IsWeakAgainst(this TileElement element, TileElement target) => element.GetWeakAgainst() == target;

    /// <summary>One letter for each element of the mask, as in the names of pictures.</summary>
    public static string GetSpriteNameSuffixFromElement(this TileElement mask) =>
        string.Concat(mask.ToList().Select(element => element.ToString()[0]));

    /// <summary>The element's name in the player's language; empty for anything but one element.</summary>
    public static StringParamLoc GetName(this TileElement element) =>
        element.Count() == 1 ? $"TileElement/{element}" : (string?)null;
}
