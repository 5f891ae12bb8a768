/*
 * Keeps damage and mana multipliers per tile id in one dictionary, where a tile has an entry only
 * after a setter or a creating lookup has touched it. ResolveTileAttack reads all three and then
 * removes the entry, so a value must be set before its tile resolves. Initialize clears the rest
 * for a new match.
 */
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>What effects have put on single tiles. It goes with the tile wherever it falls, and is gone when the tile strikes.</summary>
public sealed partial class MatchCombatGame
{
    public sealed class CombatTileData(int tileId)
    {
        public readonly int tileId = tileId;
        public Fix64 tileDamageMultiplier = Fix64.One;
        public Fix64 tileAttackerManaMul = Fix64.One;
        public Fix64 tileDefenderManaMul = Fix64.One;
    }

    readonly Dictionary<int, CombatTileData> combatTileData = [];

    /// <summary>
    /// Returns null for an untouched tile unless asked to create, so the getters leave no entries
    /// behind.
    /// </summary>
    public CombatTileData? GetTileCombatData(int tileId, bool createWhenMissing)
    {
        if (!combatTileData.TryGetValue(tileId, out var data) && createWhenMissing)
            combatTileData.Add(tileId, data = new CombatTileData(tileId));
        return data;
    }

    /// <summary>
    /// Replaces the old value and does not stack: 2 followed by 3 leaves 3.
    /// </summary>
    public void SetTileDamageMultiplier(int tileId, Fix64 value) => GetTileCombatData(tileId, true)!.tileDamageMultiplier = value;

    public void SetTileAttackerManaMul(int tileId, Fix64 value) => GetTileCombatData(tileId, true)!.tileAttackerManaMul = value;

    public void SetTileDefenderManaMul(int tileId, Fix64 value) => GetTileCombatData(tileId, true)!.tileDefenderManaMul = value;

    /// <summary>
    /// One stands in only for a missing entry; a stored zero stays zero.
    /// </summary>
    public Fix64 GetTileDamageMultiplier(int tileId) => GetTileCombatData(tileId, false)?.tileDamageMultiplier ?? Fix64.One;

    public Fix64 GetTileAttackerManaMul(int tileId) => GetTileCombatData(tileId, false)?.tileAttackerManaMul ?? Fix64.One;

    public Fix64 GetTileDefenderManaMul(int tileId) => GetTileCombatData(tileId, false)?.tileDefenderManaMul ?? Fix64.One;

    /// <summary>Mana that one matched tile gives its attackers.</summary>
    public int GetManaSpeed(TileType tileType) => CombatOptions.manaSpeedMatched.GetValueOrDefault(tileType, CombatOptions.manaSpeedAttacked);
}
