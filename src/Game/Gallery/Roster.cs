using System.Text.RegularExpressions;
using Orvane.Util;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Gallery;

/// <summary>A hero as the gallery shows one, from the game's own data.</summary>
sealed partial record Roster(string Art, string Name, TileElement Element, StarUnitData.Tier Tier)
{
    static List<Roster>? all;

    /// <summary>Everybody, the rarest first; nobody when the data is not there.</summary>
    public static IReadOnlyList<Roster> All => all ??= Load();

    public void Show(HeroCard card) => card.Show(Art, Name, Element, Tier, 1 + Art.Length % 15);

    // A model of its own: the gallery may run beside a game that has loaded other data.
    static List<Roster> Load()
    {
        var model = new StarUnitDataModel();
        var file = FileStore.StreamPath($"{nameof(StarUnitDataModel)}.json");
        if (!File.Exists(file))
            return [];
        model.Load_Deserialize(File.ReadAllBytes(file), FullSerializerUtil.SerializerSimple);
        return [.. model.data.OrderByDescending(h => h.tier).ThenBy(h => h.element)
            .Select(h => new Roster(h.assetName, NameOf(h.assetName), h.element, h.tier))];
    }

    static string NameOf(string art) => BeforeCapital.Replace(art["Hero_".Length..], " ");

    [GeneratedRegex("(?<=[a-z])(?=[A-Z])")]
    private static partial Regex BeforeCapital { get; }
}
