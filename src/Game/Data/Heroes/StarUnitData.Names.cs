/*
 * Turns a hero template's raw fields into what players see: localized texts, rarities, colours and
 * ascension levels. Tier is the main input; UnitTierToRarity maps it to a rarity, which also picks
 * the tier's colour. Star level joins in for the icon frame and the ascension level.
 */
using Orvane.Engine;
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona;

public partial class StarUnitData
{
    public string GetName() => GetUnitName();
    public string GetUnitName() => ((StringParamLoc)unitName).ToString();
    public string GetDescription() => ((StringParamLoc)(description ?? "")).ToString();

    public Rarity.Type GetRarity() => UnitTierToRarity(tier);
    /// <summary>
    /// The same for all heroes, whatever their tier; GetRarity is the one that follows the tier.
    /// </summary>
    public Rarity.Type GetDisplayRarity() => Rarity.Type.Uncommon;

    public static Rarity.Type UnitTierToRarity(Tier tier)
    {
        switch (tier)
        {
            case Tier.Common: return Rarity.Type.Common;
            case Tier.Rare: return Rarity.Type.Rare;
            case Tier.Epic: return Rarity.Type.Epic;
            case Tier.Legendary: return Rarity.Type.Legendary;
            // An unknown tier is logged and shown as Basic, so bad data does not stop the caller.
            default:
                OrvDebug.LogWarning("Tier not recognized: " + tier);
                return Rarity.Type.Basic;
        }
    }

    public static Color GetTierColor(Tier tier) => Rarity.GetDefaultColor(UnitTierToRarity(tier));

    /// <summary>The frame that the hero's stars earn its icon.</summary>
    public Rarity.Type GetIconRarity() => iconRarityByStarLvl is { Length: > 0 } rarities
        ? rarities[Math.Clamp(maxStarLvl - 1, 0, rarities.Length - 1)]
        : Rarity.Type.Uncommon;

    public AscensionLevel.Type GetAscensionLevel() => GetAscensionLevel(maxStarLvl, tier);
    public AscensionLevel.Type GetAscensionLevel(int starLvl) => GetAscensionLevel(starLvl, tier);

    /// <summary>
    /// Common heroes start at value 0, so 1 star gives 0 and 4 stars give 3. Higher tiers start at
    /// 4: 1 star gives 4, and the result is capped at CelestialPlus.
    /// </summary>
    public static AscensionLevel.Type GetAscensionLevel(int starLvl, Tier tier) => tier <= Tier.Common
        ? (AscensionLevel.Type)(starLvl - 1)
        : (AscensionLevel.Type)Math.Min(starLvl + 3, (int)AscensionLevel.Type.CelestialPlus);
}

public static class StarUnitDataExtension
{
    /// <summary>
    /// Relies on the enum's numbers: Common, 0, gives 1 and Legendary, 3, gives 4.
    /// </summary>
    public static int ToStarLevel(this StarUnitData.Tier tier) => (int)tier + 1;
}
