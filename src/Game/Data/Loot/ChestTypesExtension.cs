/*
 * Finds the chest of a kind in the player's own arena tier or in a numbered tier of the current
 * season, and gives null for None or when the player's tier, the season or the numbered tier is
 * missing.
 */
namespace Orvane.Zarkona.Loot;

public static class ChestTypesExtension
{
    /// <summary>The chest as the player's own arena gives it.</summary>
    public static ZarkonaChestClient? ToZarkonaChest(this ChestTypes chestType) =>
        chestType == ChestTypes.None ? null : CurrentPlayer.arenaTier?.GetChestByType(chestType);

    public static ZarkonaChestClient? ToZarkonaChest(this ChestTypes chestType, int arenaTier) =>
        chestType == ChestTypes.None ? null : CurrentPlayer.season?.GetArenaTier(arenaTier)?.GetChestByType(chestType);
}
