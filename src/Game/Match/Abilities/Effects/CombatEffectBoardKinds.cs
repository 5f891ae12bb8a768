/*
 * Types for effects on the match board: multipliers for mana and damage on chosen tiles,
 * conversion, elimination and a forced layout. Fx.Board and Fx.Tutorial call these constructors.
 * The constructors and OnPlay throw NotImplementedException, so a builder that calls one throws
 * before it has an effect to return, and no change to the model is made here.
 */
using System.Collections;
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

public sealed class CombatEffectBoardAttackerManaMul : CombatEffect
{
    public CombatEffectBoardAttackerManaMul(IAbilityContext context, IEnumerable<VecInt2> positions, Fix64 multiplier) => throw new NotImplementedException();

    /// <summary>
    /// The body has no yield, so this throws at the call itself and not at the first step of an
    /// enumerator.
    /// </summary>
    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectBoardDefenderManaMul : CombatEffect
{
    public CombatEffectBoardDefenderManaMul(IAbilityContext context, IEnumerable<VecInt2> positions, Fix64 multiplier) => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectBoardTileDamageMul : CombatEffect
{
    public CombatEffectBoardTileDamageMul(IAbilityContext context, IEnumerable<VecInt2> positions, Fix64 damageMultiplier) => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

/// <summary>Converts tiles and resolves all that follows, tile attacks of the moving side included.</summary>
public sealed class CombatEffectBoardTileConvert : CombatEffect
{
    /// <summary>
    /// Without a tileType the argument is null; Fx.Board.ConvertTile leaves it out.
    /// </summary>
    public CombatEffectBoardTileConvert(IAbilityContext context, IEnumerable<VecInt2> positions, TileElement element, TileType? tileType = null) =>
        throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

/// <summary>Plays tiles as if they were matched and resolves all that follows.</summary>
public sealed class CombatEffectBoardTileElimination : CombatEffect
{
    public CombatEffectBoardTileElimination(IAbilityContext context, IEnumerable<VecInt2> positions) => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectForceBoardLayout : CombatEffect
{
    /// <summary>
    /// The layout comes as one flat array and without positions, unlike the other constructors
    /// here, which are given the tiles they concern.
    /// </summary>
    public CombatEffectForceBoardLayout(IAbilityContext context, TileElement[] elements) => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}
