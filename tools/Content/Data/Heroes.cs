/*
 * Turns each row of heroes.csv into one hero record, in the order of the table. Make takes some
 * fields straight from cells and derives others from rarity and role, such as levels, stars and
 * selling price. Id and Fix also hold conventions that other readers need: the long form of a
 * hero's id and the fixed-point form of numbers.
 */
using Orvane.Mordrel.Constants;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Model;

namespace Orvane.Content.Data;

static class Heroes
{
    /// <summary>
    /// Each name takes its number from a tile colour, which is what makes the plain cast in
    /// ReadElement right.
    /// </summary>
    enum Element
    {
        Ember = TileElement.Red,
        Leaf = TileElement.Green,
        Tide = TileElement.Blue,
        Spark = TileElement.Yellow,
        Moon = TileElement.Purple,
    }

    /// <summary>The frame of a hero's icon, by stars.</summary>
    static readonly Rarity.Type[] frames =
    [
        Rarity.Type.Basic, Rarity.Type.Common, Rarity.Type.Uncommon, Rarity.Type.Magical, Rarity.Type.Rare, Rarity.Type.Epic, Rarity.Type.Epic,
        Rarity.Type.Epic, Rarity.Type.Legendary, Rarity.Type.Legendary, Rarity.Type.Legendary, Rarity.Type.Legendary,
    ];

    /// <summary>
    /// Checks knows heroes only in this form, so a reference from another table needs the ending
    /// too.
    /// </summary>
    internal static string Id(string name) => name + "StarUnitData";

    /// <summary>The game speaks of elements by the colour of their tiles.</summary>
    internal static TileElement ReadElement(this Row row, string column) => (TileElement)row.Name<Element>(column);

    /// <summary>
    /// Scales by 2 to the 32nd, which leaves 32 bits for the fraction: 1.5 becomes 6442450944. A
    /// value too large for a long after that throws instead of wrapping round.
    /// </summary>
    internal static Fix64 Fix(decimal value) => Fix64.FromRaw((long)Math.Round(value * 4294967296m));

    internal static List<StarUnitData> Read(string folder) => Table.Read(folder, "heroes.csv").ConvertAll(Make);

    static StarUnitData Make(Row row)
    {
        var tier = row.Name<StarUnitData.Tier>("rarity");
        // First and highest star level both come from the rarity, so they are equal.
        return new()
        {
            unitID = Id(row["id"]),
            unitName = $"Unit/{row["id"]}/Name",
            description = $"Unit/{row["id"]}/Line",
            heroTypes = [StarUnitData.HeroType.Paragon],
            heroClass = Class(row["role"]),
            tier = tier,
            element = row.ReadElement("element"),
            hpMul = Fix(row.Decimal("hp")),
            atkMul = Fix(row.Decimal("atk")),
            defMul = Fix(row.Decimal("def")),
            abilityID = row["active"],
            passiveAbilityID = row.IsEmpty("passive") ? null : row["passive"],
            assetName = row["art"],
            startingLvl = StartingLevel(tier),
            maxLvl = StarStatsByLevel.MAX_UNIT_LEVEL,
            startingStarLvl = tier.ToStarLevel(),
            maxStarLvl = tier.ToStarLevel(),
            startingPromoteLvl = 1,
            sellPriceMul = tier switch { StarUnitData.Tier.Rare => 5, StarUnitData.Tier.Epic => 8, StarUnitData.Tier.Legendary => 11, _ => 0.2f },
            iconRarityByStarLvl = frames,
        };
    }

    /// <summary>
    /// Uses the number behind the enum member: a tier numbered 3 would start at level 12.
    /// Renumbering the tiers would shift the levels.
    /// </summary>
    internal static int StartingLevel(StarUnitData.Tier tier) => tier == StarUnitData.Tier.Common ? 1 : 4 * (int)tier;

    /// <summary>
    /// Any role not listed becomes a Fighter, without an error.
    /// </summary>
    static StarUnitData.HeroClass Class(string role) => role switch
    {
        "guard" => StarUnitData.HeroClass.Knight,
        "striker" or "caster" => StarUnitData.HeroClass.DamageDealer,
        "healer" or "support" or "summoner" => StarUnitData.HeroClass.Support,
        _ => StarUnitData.HeroClass.Fighter,
    };
}
