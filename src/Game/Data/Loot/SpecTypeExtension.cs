using Orvane.Zarkona.Loot;

namespace Orvane.Zarkona;

public static class SpecTypeExtension
{
    /// <summary>True for the plain counters that the status bar shows.</summary>
    public static bool IsResource(this SpecType specType) =>
        specType is SpecType.GOLD or SpecType.GEMS or SpecType.TEAM_XP or SpecType.EVENT_POINTS;

    /// <summary>The chest that an arena gives under this name. Lucky draws belong to no arena.</summary>
    public static ChestTypes ToChestTypes(this SpecType specType) => specType switch
    {
        SpecType.ARENA_CHEST_WOOD => ChestTypes.Wood,
        SpecType.ARENA_CHEST_SILVER => ChestTypes.Silver,
        SpecType.ARENA_CHEST_SILVER_START => ChestTypes.SilverStart,
        SpecType.ARENA_CHEST_GOLDEN => ChestTypes.Golden,
        SpecType.ARENA_CHEST_CROWN => ChestTypes.Crown,
        SpecType.ARENA_CHEST_GIANT => ChestTypes.Giant,
        SpecType.ARENA_CHEST_MAGICAL => ChestTypes.Magical,
        SpecType.ARENA_CHEST_SUPERMAGICAL => ChestTypes.SuperMagical,
        SpecType.ARENA_CHEST_EPIC => ChestTypes.Epic,
        SpecType.ARENA_CHEST_LEGENDARY => ChestTypes.Legendary,
        SpecType.ARENA_CHEST_KING => ChestTypes.King,
        SpecType.ARENA_CHEST_RARE => ChestTypes.Rare,
        _ => ChestTypes.None,
    };

    public static bool IsArenaChest(this SpecType specType) => specType.ToChestTypes() != ChestTypes.None;

    /// <summary>The chest as the player's own arena gives it.</summary>
    public static ZarkonaChestClient? GetZarkonaChest(this SpecType specType) => specType.ToChestTypes().ToZarkonaChest();
    public static ZarkonaChestClient? GetZarkonaChest(this SpecType specType, int arenaTier) => specType.ToChestTypes().ToZarkonaChest(arenaTier);
}
