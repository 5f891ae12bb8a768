using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

/// <summary>Pocket Rocket: special tiles that go off strengthen the back row.</summary>
public sealed class BackRowSpecialAtkUp() : GrowingRelic("firework-rocket", Choice.Back, each: 12, mostTimes: 5)
{
    protected override int Count(IAbilityContext context, MatchCombatGame.TeamSide matcher, IReadOnlyList<MatchBoardTile> matches,
        MatchBoardTile? createdTile) => this.CountSetOff(context, matcher, matches);

    protected override void Change(Unit owner, int amount) => owner.attack.additivePercentage += Share(amount);
}
