using System.Collections;
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Puts a multiplier on single tiles. It stays with the tile, wherever the tile moves, until the tile strikes.</summary>
public abstract class CombatEffectBoardTileMul : CombatEffect
{
    protected CombatEffectBoardTileMul(IAbilityContext context, IEnumerable<VecInt2> positions, Action<int> setOnTileId)
    {
        foreach (var position in positions)
        {
            var tile = context.GetGame().GetBoardTileInfo!(position);
            if (tile.IsValid)
                setOnTileId(tile.tileId);
        }
    }

    public override IEnumerator? OnPlay(IMatchCombatGameView view) => null;
}

/// <summary>How much mana the tile gives to those who match it.</summary>
public sealed class CombatEffectBoardAttackerManaMul(IAbilityContext context, IEnumerable<VecInt2> positions, Fix64 multiplier)
    : CombatEffectBoardTileMul(context, positions, id => context.GetGame().SetTileAttackerManaMul(id, multiplier));

/// <summary>How much mana the tile gives to whom it hits.</summary>
public sealed class CombatEffectBoardDefenderManaMul(IAbilityContext context, IEnumerable<VecInt2> positions, Fix64 multiplier)
    : CombatEffectBoardTileMul(context, positions, id => context.GetGame().SetTileDefenderManaMul(id, multiplier));

public sealed class CombatEffectBoardTileDamageMul(IAbilityContext context, IEnumerable<VecInt2> positions, Fix64 multiplier)
    : CombatEffectBoardTileMul(context, positions, id => context.GetGame().SetTileDamageMultiplier(id, multiplier));

/// <summary>Turns tiles into another element. Every match that follows, with its attacks, happens before this returns.</summary>
public sealed class CombatEffectBoardTileConvert(IAbilityContext context, IEnumerable<VecInt2> positions, TileElement element, TileType? tileType = null)
    : CombatEffect
{
    readonly int viewSyncId = context.GetGame().ConvertBoardTiles!(positions, element, tileType);

    public override IEnumerator? OnPlay(IMatchCombatGameView view) => view.OnPlayResolveBySyncId(viewSyncId);
}

/// <summary>Takes tiles off the board as if they had been matched. Every match that follows happens before this returns.</summary>
public sealed class CombatEffectBoardTileElimination(IAbilityContext context, IEnumerable<VecInt2> positions) : CombatEffect
{
    readonly int viewSyncId = context.GetGame().TriggerBoardTileElimination!(positions);

    public override IEnumerator? OnPlay(IMatchCombatGameView view) => view.OnPlayResolveBySyncId(viewSyncId);
}

/// <summary>Lays out the whole board for a scripted battle.</summary>
public sealed class CombatEffectForceBoardLayout : CombatEffect
{
    public CombatEffectForceBoardLayout(IAbilityContext context, TileElement[] elements) =>
        context.GetGame().TutorialSetBoardLayout?.Invoke(elements);

    public override IEnumerator? OnPlay(IMatchCombatGameView view) => null;
}
