using Orvane.Util;

namespace Orvane.Zarkona.Model;

/// <summary>Chooses the element of every new tile.</summary>
public interface ITileGenerator
{
    TileElement GetNextElement(TileElement possibleElements);
}

/// <summary>
/// Draws from the board's seeded stream, two draws for each tile. An element that was just drawn becomes less likely,
/// one that stays away more and more likely, through the whole match.
/// </summary>
public sealed class TileGeneratorPseudoRandom : ITileGenerator
{
    static readonly Fix64 pickedFactor = Fix64Util.Ratio(1975, 10000), otherFactor = Fix64Util.Percent(150);
    static readonly Fix64 minWeight = Fix64Util.Ratio(1, 1000), maxWeight = 100;

    readonly RandomUtil.Generator generator;
    readonly Fix64[] elementWeight = new Fix64[TileElementExtension.NUM_ELEMENTS];

    public TileGeneratorPseudoRandom(RandomUtil.Generator generator)
    {
        this.generator = generator;
        Array.Fill(elementWeight, Fix64.One);
    }

    /// <summary>An empty mask allows every element.</summary>
    public TileElement GetNextElement(TileElement possibleElements)
    {
        if ((possibleElements & TileElement.All) == 0)
            possibleElements = TileElement.All;

        var total = Fix64.Zero;
        for (int i = 0; i < elementWeight.Length; i++)
            if (((int)possibleElements >> i & 1) != 0)
                total += elementWeight[i];

        var rest = Fix64Util.Range(generator, 0, total);
        int picked = -1;
        for (int i = 0; picked < 0; i++)
            if (((int)possibleElements >> i & 1) != 0 && (rest -= elementWeight[i]) < 0)
                picked = i;

        for (int i = 0; i < elementWeight.Length; i++)
            elementWeight[i] = Fix64Util.Clamp(elementWeight[i] * (i == picked ? pickedFactor : otherFactor), minWeight, maxWeight);
        return TileElementExtension.FromIndex(picked);
    }
}

/// <summary>Any allowed element, from the engine's own random source: for boards that nobody replays.</summary>
public sealed class TileGeneratorBasic : ITileGenerator
{
    public TileElement GetNextElement(TileElement possibleElements) => possibleElements.RandomElement();
}
