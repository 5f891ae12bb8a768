/*
 * Holds the data of one hero kind and answers for it both as a collectible and as a unit.
 * Templates are found by id through StarUnitDataModel, and abilities through PlayerAbility by the
 * ids stored here. Names, art, stats and ordering are worked out in the other parts of the class
 * from these same fields. As a template it has no instance id, no skin and no crafting.
 */
using Orvane.Mordrel.Constants;
using Orvane.Util;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.Skins;

namespace Orvane.Zarkona;

/// <summary>
/// One kind of hero: names, element, tier, abilities, art, and what it multiplies the shared stats table by.
/// </summary>
public partial class StarUnitData : ICollectibleTemplate, IUnit
{
    public enum CharType { Strength = 0, Wisdom = 1, Constitution = 2, Agility = 3 }

    /// <summary>
    /// Each member is its own bit, so places combine: GOLD with EVENT is 5.
    /// </summary>
    [Flags]
    public enum SoldIn { GOLD = 1, ARENA = 2, EVENT = 4 }

    /// <summary>
    /// The numbers carry meaning: comparisons treat a higher one as better, and ToStarLevel adds 1
    /// to it.
    /// </summary>
    public enum Tier
    {
        Common = 0,
        Rare = 1,
        Epic = 2,
        Legendary = 3,
    }

    public enum HeroClass
    {
        Fighter = 0,
        Knight = 1,
        DamageDealer = 2,
        Support = 3,
    }

    public enum HeroType
    {
        None = 0,
        RuneSmith = 1,
        Tactician = 2,
        Slinger = 3,
        Paragon = 4,
        Starter = 5,
        Basic = 6,
    }

    /// <summary>
    /// Values 3 and 4 are not defined; GetStats logs an error for them.
    /// </summary>
    public enum StatType
    {
        hp = 0,
        atk = 1,
        def = 2,
        combatPower = 5,
    }

    public HeroType[]? heroTypes;
    public HeroClass heroClass;
    public Tier tier;
    public bool isExclusive;
    public SpecType sellType;
    public string unitID = null!;
    public string unitName = null!;
    /// <summary>
    /// Indexed by star level - 1 and clamped to the array; null or empty makes GetIconRarity answer
    /// Uncommon.
    /// </summary>
    public Rarity.Type[]? iconRarityByStarLvl;
    public int startingLvl;
    public int maxLvl;
    public int startingStarLvl;
    /// <summary>
    /// Also what GetStarLevel reports, and the row used for stats, team cost and level-up prices.
    /// </summary>
    public int maxStarLvl;
    public int startingPromoteLvl;
    public int maxPromoteLvl = 8;
    /// <summary>
    /// Scales health in GetUnitBaseStatHP, and is also a term in the sum behind combat power, so
    /// raising it lifts both.
    /// </summary>
    public Fix64 hpMul;
    public Fix64 atkMul;
    public Fix64 defMul;
    public Fix64 pwrMul;
    public float sellPriceMul;
    public float levelUpFeedValueMul = 1;
    public float levelUpFeedCostMul = 1;
    public int maxLvlOverride = -1;
    public TileElement element;
    /// <summary>
    /// Null means no active ability.
    /// </summary>
    public string? abilityID;
    public string? passiveAbilityID;
    /// <summary>
    /// Goes into both the bundle path and the sprite name, so it must match the art.
    /// </summary>
    public string assetName = null!;
    public string? description;
    public bool isExcludeFromFlashSale;
    public bool isExcludeFromPersonalMarket;
    public bool isIncludedForSummoningPlatform = true;
    public bool isEnabledInCollection = true;
    public OrvAssetPrefab? audioPrefab;
    public string[]? skinIds;

    /// <summary>
    /// Null, empty and unknown ids give null, as does a missing model.
    /// </summary>
    public static StarUnitData? GetByTemplateID(string? templateID) =>
        string.IsNullOrEmpty(templateID) ? null : StaticDataService.GetInstanceModel<StarUnitDataModel>()?.GetByID(templateID);

    /// <summary>All templates in file order.</summary>
    public static List<StarUnitData>? GetAllStarUnitData() => StaticDataService.GetInstanceModel<StarUnitDataModel>()?.data;

    public string GetInstanceId() => "";
    public string GetTemplateId() => unitID;
    public StarUnitData GetStarUnitData() => this;
    public SkinData? GetSkinData() => null;
    public TileElement GetElement() => element;
    public bool IsExclusive() => isExclusive;
    /// <summary>
    /// Compares enum numbers: Epic, 2, passes against Rare, 1, and equal tiers pass.
    /// </summary>
    public bool IsEqualOrBetterTier(Tier other) => tier >= other;

    /// <summary>
    /// Looks only at the active ability's id, not at the passive one or at whether the ability can
    /// be found.
    /// </summary>
    public bool HasAbility() => abilityID != null;
    public PlayerAbility? GetAbility() => FindAbility(abilityID);
    public PlayerAbility? GetPassiveAbility() => FindAbility(passiveAbilityID);

    public PlayerAbility? GetAbility(int abilitySlot) => abilitySlot switch
    {
        PlayerUnitData.ABILITY_SLOT_ACTIVE => GetAbility(),
        PlayerUnitData.ABILITY_SLOT_PASSIVE => GetPassiveAbility(),
        _ => null,
    };

    static PlayerAbility? FindAbility(string? id) => id == null ? null : PlayerAbility.GetPlayerAbility(id);

    /// <summary>
    /// Implemented explicitly, so it can be called only through an ICollectibleTemplate reference.
    /// </summary>
    Type ICollectibleTemplate.GetCollectibleType() => typeof(PlayerUnitData);
    public int GetMaxStacks() => 1;
    public string GetTypeName() => "Vorger";
    /// <summary>
    /// This and the three crafting methods below must agree: no recipe, no ingredients, no cost and
    /// nothing craftable.
    /// </summary>
    public bool IsHaveCraftingRecipe() => false;
    public IEnumerable<LootData.Chest> GetCraftingRecipe() => [];
    public LootData.Chest? GetCraftingCost() => null;
    public int GetCraftableCount() => 0;
}
