/*
 * Answers questions about the heroes in playerUnits. A lookup by instance id goes straight to the
 * dictionary, while lookups by template walk the heroes through Units, which gives an empty
 * sequence when playerUnits is null. A player without heroes therefore yields null, 0, false or an
 * empty list. The three hashes let two states be compared as numbers and differ in what they take
 * in: stars, skins, or ids alone. Nothing here changes the record.
 */
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona;

public sealed partial class PlayerData
{
    public int GetPlayerUnitCount() => playerUnits?.Count ?? 0;

    /// <summary>
    /// Null is turned away first because a dictionary lookup throws on a null key.
    /// </summary>
    public PlayerUnitData? GetPlayerUnitById(string? id) => string.IsNullOrEmpty(id) ? null : playerUnits?.GetValueOrDefault(id);

    /// <summary>
    /// The list is new and can be sorted or cut freely, but its heroes are the record's own
    /// objects.
    /// </summary>
    public List<PlayerUnitData> GetPlayerUnits() => [.. Units];

    /// <summary>The highest level first; equal ones as the server listed them.</summary>
    public List<PlayerUnitData> GetPlayerUnitsByTemplateId(string templateId) =>
        [.. Units.Where(unit => unit.playerUnitId == templateId).OrderByDescending(unit => unit.lvl)];

    /// <summary>Every star level when <paramref name="starLevel"/> is below 0.</summary>
    public IEnumerable<PlayerUnitData> GetPlayerUnitsByTemplateIdIterator(string templateId, int starLevel)
    {
        // Runs lazily: Units is read when the caller starts to loop, and adding a hero during the
        // loop makes the next step throw.
        foreach (var unit in Units)
            if (unit.playerUnitId == templateId && (starLevel < 0 || unit.GetStarLevel() == starLevel))
                yield return unit;
    }

    public PlayerUnitData? GetPlayerUnitByTemplateID(string? unitTemplateID) =>
        unitTemplateID == null ? null : Units.FirstOrDefault(unit => unit.playerUnitId == unitTemplateID);

    /// <summary>
    /// Ranks by lvl, since heroes of one template share the star level that the template gives
    /// them.
    /// </summary>
    public PlayerUnitData? GetHighestStarLvlUnit(string unitTemplateID) => GetPlayerUnitsByTemplateId(unitTemplateID).FirstOrDefault();

    /// <summary>
    /// MinBy keeps the first of equals, so among heroes of one template the one listed first is
    /// returned, and null if there is none.
    /// </summary>
    public PlayerUnitData? GetLowestStarPlayerUnitByTemplate(string? unitTemplateID) =>
        unitTemplateID == null ? null : Units.Where(unit => unit.playerUnitId == unitTemplateID).MinBy(unit => unit.GetStarLevel());

    public bool IsHaveUnit(string[]? unitTemplateIDs) =>
        unitTemplateIDs is { Length: > 0 } && Units.Any(unit => unitTemplateIDs.Contains(unit.playerUnitId));

    /// <summary>The fresh hero that a granted item has become.</summary>
    public PlayerUnitData? FindPlayerUnitByChest(LootData.Chest chest) => chest.specType != SpecType.PLAYER_UNIT ? null
        : Units.FirstOrDefault(unit => unit.playerUnitId == chest.GetDropTypeString() && unit.GetStarLevel() == chest.dropLvl && unit.lvl == 1);

    public int GetCollectibleCountByTemplate<T>(string templateId) => GetCollectibleCountByTemplate(typeof(T), templateId);

    public int GetCollectibleCountByTemplate(Type kind, string templateId)
    {
        // Owned heroes and hero templates both count by template id; another collectible kind
        // gives 0 quietly, and a type that is no collectible gives 0 with a logged error.
        if (kind.IsAssignableTo(typeof(PlayerUnitData)) || kind.IsAssignableTo(typeof(StarUnitData)))
            return Units.Count(unit => unit.playerUnitId == templateId);
        if (!kind.IsAssignableTo(typeof(ICollectible)) && !kind.IsAssignableTo(typeof(ICollectibleTemplate)))
            Log.Error("Invalid collectible type: " + kind.Name);
        return 0;
    }

    /// <summary>Changes with the heroes, their order and their stars.</summary>
    public int GetUnitsAndStarLvlHash()
    {
        int hash = 17;
        // Multiplying by 529, which is 23 * 23, makes room for two values per hero. From 17, an id
        // hash of 10 with 3 stars gives 8993 + 230 + 3 = 9226.
        foreach (var unit in Units)
            hash = unchecked(hash * 529 + StringUtil.StableHash(unit.id) * 23 + unit.GetStarLevel());
        return hash;
    }

    /// <summary>Changes with the heroes and their skins, whatever their order.</summary>
    public int GetUnitsAndFragmentsHash()
    {
        var values = Units.Select(unit => string.IsNullOrEmpty(unit.skinId) ? StringUtil.StableHash(unit.id)
            : unchecked(23 * StringUtil.StableHash(unit.skinId)));
        int hash = 17;
        // Sorting the values first is what makes the result independent of the heroes' order.
        foreach (int value in values.Order())
            hash = unchecked(hash * 23 + value);
        return hash;
    }

    /// <summary>
    /// Depends on the ids and their order, not on level, stars or skin; with no heroes it is 11.
    /// </summary>
    public int GetPlayerUnitIdHash()
    {
        int hash = 11;
        foreach (var unit in Units)
            hash = unchecked(hash * 7 + StringUtil.StableHash(unit.id));
        return hash;
    }

    IEnumerable<PlayerUnitData> Units => playerUnits?.Values ?? Enumerable.Empty<PlayerUnitData>();
}
