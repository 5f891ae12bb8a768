using System.Text.RegularExpressions;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Gallery;

/// <summary>A hero as the gallery shows one, from the game's own data.</summary>
sealed partial record Roster(string Art, string Name, TileElement Element, StarUnitData.Tier Tier)
{
    static readonly Roster[] few =
    [
        new("Hero_Pele", "Pele", TileElement.Red, StarUnitData.Tier.Legendary), new("Hero_Triton", "Triton", TileElement.Blue, StarUnitData.Tier.Legendary),
        new("Hero_KingBarros", "King Barros", TileElement.Yellow, StarUnitData.Tier.Epic), new("Hero_Yutu", "Yutu", TileElement.Purple, StarUnitData.Tier.Rare),
        new("Hero_Vaella", "Vaella", TileElement.Green, StarUnitData.Tier.Common),
    ];

    static List<Roster>? all;

    /// <summary>Everybody, the rarest first; only a few when the data was not built.</summary>
    public static IReadOnlyList<Roster> All => all ??= Load();

    /// <summary>The sample player's card of it, which leaves presses to its place.</summary>
    public UIAnchor Card(Component parent)
    {
        var place = Build.CardAnchor(parent, CardTemplates.Width);
        place.AddOrGetChild<UIUnit>()!.SetPlayerUnit(SamplePlayer.Hero(Art)).SetDisplayMode(~(int)ItemDisplayElement.Tooltip);
        return place;
    }

    // A model of its own: the gallery may run beside a game that has loaded other data.
    static List<Roster> Load()
    {
        var model = new StarUnitDataModel();
        var file = FileStore.StreamPath($"{nameof(StarUnitDataModel)}.json");
        if (!File.Exists(file))
            return [.. few];
        model.Load_Deserialize(File.ReadAllBytes(file), FullSerializerUtil.SerializerSimple);
        return [.. ((List<StarUnitData>)model.GetData()!).OrderByDescending(h => h.tier).ThenBy(h => h.element)
            .Select(h => new Roster(h.assetName, NameOf(h.assetName), h.element, h.tier))];
    }

    static string NameOf(string art) => BeforeCapital.Replace(art["Hero_".Length..], " ");

    [GeneratedRegex("(?<=[a-z])(?=[A-Z])")]
    private static partial Regex BeforeCapital { get; }
}
