using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Combat;

public class TeamTests
{
    static Team MakeTeam(params int[] deadSlots)
    {
        var team = new TeamFactory(new MatchCombatGame()).Create((MatchCombatGame.TeamSide.TopSide, Heroes.All(), true));
        foreach (int slot in deadSlots)
            team.teamFormation[slot].unit.life = 0;
        team.RemoveDeadUnitsFromBoard(null);
        return team;
    }

    static int[] Hits(Team team, int column)
    {
        var hits = new List<int>();
        foreach (var location in team.TargetUnitsToHitByTile(new MatchBoardTile { position = new VecInt2(column, 0) }))
            hits.Add(location.index);
        return [.. hits];
    }

    [Theory]
    [InlineData(new int[0], "0 1 1 1 3 3 3 4")]
    [InlineData(new[] { 1 }, "0 0 02 2 3 3 3 4")]
    [InlineData(new[] { 1, 3 }, "0 0 02 2 2 24 4 4")]
    [InlineData(new[] { 0, 1, 2, 3, 4 }, "- - - - - - - -")]
    public void A_tile_hits_who_stands_in_its_column(int[] deadSlots, string hitsByColumn)
    {
        var team = MakeTeam(deadSlots);
        var hits = Enumerable.Range(0, 8).Select(column => Hits(team, column)).Select(slots => slots.Length == 0 ? "-" : string.Concat(slots));
        Assert.Equal(hitsByColumn, string.Join(' ', hits));
    }

    sealed class Ducks(byte priority, int slot, bool? answer) : ITileTargetingBehavior
    {
        public byte GetTargetingBehaviorPriority() => priority;
        public bool? IsHitUnit(MatchBoardTile tile, Team team, Team.UnitLocation location) => location.index == slot ? answer : null;
        public int? OnHitGetHitsRemaining(MatchBoardTile tile, Team team, Team.UnitLocation hitLocation, int hitsRemaining) => null;
    }

    [Fact]
    public void Behaviours_are_asked_from_the_highest_priority_down()
    {
        var team = MakeTeam();
        var high = new Ducks(9, 1, false);
        team.AddTargetingBehavior(high);
        team.AddTargetingBehavior(new Ducks(5, 1, true));
        Assert.Equal([0], Hits(team, 1));
        Assert.Equal([3], Hits(team, 4));
        team.RemoveTargetingBehavior(high);
        Assert.Equal([1], Hits(team, 0));
    }

    [Fact]
    public void Only_living_taunts_bind()
    {
        var team = MakeTeam();
        int first = team.teamFormation[0].unit.unitCombatId, second = team.teamFormation[1].unit.unitCombatId;
        team.SetTaunt(first, true);
        Assert.True(team.CanBePrimaryTarget(first));
        Assert.False(team.CanBePrimaryTarget(second));

        team.teamFormation[0].unit.life = 0;
        Assert.True(team.CanBePrimaryTarget(second));
    }

    [Fact]
    public void Neighbours_come_after_the_unit_itself()
    {
        var team = MakeTeam(3);
        int middle = team.teamFormation[2].unit.unitCombatId;
        int[] Slots(bool excludeSelf, bool includeRemoved) =>
            team.GetNearbyUnits(middle, excludeSelf, includeRemoved).Select(location => location.index).ToArray();

        Assert.Equal([2, 0, 1, 4], Slots(false, false));
        Assert.Equal([0, 1, 3, 4], Slots(true, true));
        Assert.Empty(team.GetNearbyUnits(99, false, true));
    }

    [Fact]
    public void A_cycle_gives_everybody_once_and_starts_over()
    {
        var team = MakeTeam(0, 4);
        var generator = new RandomUtil.Generator(5);
        var cycle = team.GetRandomUnitCycleTargeter(generator, ignoreDead: true);
        for (int round = 1; round <= 2; round++)
        {
            Assert.Equal(3, Enumerable.Range(0, 3).Select(_ => cycle.GetNextUnit()).Distinct().Count());
            Assert.Equal(3 * round, generator.numRolls);
        }
        var first = team.GetAllUnits(true)[0];
        Assert.Null(team.GetRandomUnitCycleTargeter(generator, true, unit => unit != first).GetNextUnit());
    }
}
