using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>From a resolved match group to damage and mana.</summary>
public sealed partial class MatchCombatGame
{
    /// <summary>What effects have put on a single tile; gone when the tile strikes.</summary>
    public sealed class CombatTileData(int tileId)
    {
        public readonly int tileId = tileId;
        public Fix64 tileDamageMultiplier = Fix64.One;
        public Fix64 tileAttackerManaMul = Fix64.One;
        public Fix64 tileDefenderManaMul = Fix64.One;
    }

    readonly Dictionary<int, CombatTileData> combatTileData = [];

    public void OnMatchAttack(IModelEvent modelEvent) => throw new NotImplementedException();
    public void OnMoveResolveEnd() => comboCount = 0;

    public CombatTileData? GetTileCombatData(int tileId, bool createWhenMissing) => throw new NotImplementedException();
    public void SetTileDamageMultiplier(int tileId, Fix64 value) => GetTileCombatData(tileId, true)!.tileDamageMultiplier = value;
    public void SetTileAttackerManaMul(int tileId, Fix64 value) => GetTileCombatData(tileId, true)!.tileAttackerManaMul = value;
    public void SetTileDefenderManaMul(int tileId, Fix64 value) => GetTileCombatData(tileId, true)!.tileDefenderManaMul = value;
    public Fix64 GetTileDamageMultiplier(int tileId) => GetTileCombatData(tileId, false)?.tileDamageMultiplier ?? Fix64.One;
    public Fix64 GetTileAttackerManaMul(int tileId) => GetTileCombatData(tileId, false)?.tileAttackerManaMul ?? Fix64.One;
    public Fix64 GetTileDefenderManaMul(int tileId) => GetTileCombatData(tileId, false)?.tileDefenderManaMul ?? Fix64.One;
    public int GetManaSpeed(TileType tileType) => CombatOptions.manaSpeedMatched.GetValueOrDefault(tileType, CombatOptions.manaSpeedAttacked);

    public CombatEffect? PreResolveTileAttackByGroup(IAbilityContext context, TeamSide matcher, IReadOnlyList<MatchBoardTile> tiles) =>
        throw new NotImplementedException();
    public CombatEffect? PostResolveTileAttackByGroup(IAbilityContext context, TeamSide matcher, IReadOnlyList<MatchBoardTile> tiles, MatchBoardTile? createdTile) =>
        throw new NotImplementedException();
    public void ResolveTileAttacks(IAbilityContext context, int resolveIndex, TeamSide targetSide, int comboCount, int highestMatchCount, IReadOnlyList<MatchBoardTile> tiles) =>
        throw new NotImplementedException();
    public GameEventTileAttack.AttackData ResolveTileAttack(IAbilityContext context, Team targetTeam, Team attackTeam, MatchBoardTile tile) =>
        throw new NotImplementedException();
}
