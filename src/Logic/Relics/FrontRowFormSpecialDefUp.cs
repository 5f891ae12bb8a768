/*
 * Raises the defence of front-row heroes as their side forms special tiles.
 */
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

/// <summary>Good Trowel: special tiles that are formed harden the front row.</summary>
public sealed class FrontRowFormSpecialDefUp() : GrowingRelic("trowel", Choice.Front, each: 15, mostTimes: 4)
{
    /// <summary>
    /// Adds at most 1 per call, however many tiles were matched, and nothing when the other side
    /// formed the tile.
    /// </summary>
    protected override int Count(IAbilityContext context, MatchCombatGame.TeamSide matcher, IReadOnlyList<MatchBoardTile> matches,
        MatchBoardTile? createdTile) => createdTile != null && this.IsOnSide(context, matcher) ? 1 : 0;

    protected override void Change(Unit owner, int amount) => owner.defense.additivePercentage += Share(amount);
}
