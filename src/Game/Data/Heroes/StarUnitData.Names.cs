using Orvane.Mordrel.Constants;

namespace Orvane.Zarkona;

public partial class StarUnitData
{
    public string GetName() => GetUnitName();
    public string GetUnitName() => unitName;
    public string GetDescription() => description ?? "";

    public Rarity.Type GetRarity() => UnitTierToRarity(tier);
    public Rarity.Type GetDisplayRarity() => Rarity.Type.Uncommon;

    public static Rarity.Type UnitTierToRarity(Tier tier) => tier switch
    {
        Tier.Common => Rarity.Type.Common,
        Tier.Rare => Rarity.Type.Rare,
        Tier.Epic => Rarity.Type.Epic,
        Tier.Legendary => Rarity.Type.Legendary,
        _ => Rarity.Type.Basic,
    };

    public Rarity.Type GetIconRarity() => iconRarityByStarLvl is { Length: > 0 } rarities
        ? rarities[Math.Clamp(maxStarLvl - 1, 0, rarities.Length - 1)]
        : Rarity.Type.Uncommon;

    public AscensionLevel.Type GetAscensionLevel() => GetAscensionLevel(maxStarLvl, tier);
    public AscensionLevel.Type GetAscensionLevel(int starLvl) => GetAscensionLevel(starLvl, tier);

    public static AscensionLevel.Type GetAscensionLevel(int starLvl, Tier tier) => tier <= Tier.Common
        ? (AscensionLevel.Type)(starLvl - 1)
        : (AscensionLevel.Type)Math.Min(starLvl + 3, (int)AscensionLevel.Type.CelestialPlus);
}
