/*
 * Casts single skills in a Battle and checks which tiles they clear and how hard they strike. The
 * constructor swaps the game's elimination callback for a recorder that fills cleared and
 * multipliers, so a test sees what a skill asked for while the tiles stay where they are. LayOut
 * sets the board first where its content matters, then Cast plays the skill and returns the life
 * its target lost.
 */
using Orvane.Game.Tests.Combat;
using Orvane.Game.Tests.Foundation;
using Orvane.Hotfix;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.HeroSkills;

/// <summary>Skills that read or change the board, at level 1.</summary>
[Collection(SharedState.Name)]
public class BoardSkillTests
{
    readonly Battle battle;
    readonly List<VecInt2> cleared = [];
    readonly HashSet<(Fix64 damage, Fix64 mana)> multipliers = [];

    public BoardSkillTests()
    {
        if (!HotfixLoader.instance.IsLoaded)
            HotfixLoader.instance.Load(false);
        battle = new(1, Combat.Heroes.All(), Combat.Heroes.All());
        // Cells go into a list, so their order and any repeats show. Multipliers go into a set, so
        // a skill that treats its cells alike leaves a single pair.
        battle.game.TriggerBoardTileElimination = cells =>
        {
            foreach (var cell in cells)
            {
                int tile = battle.board.GetBoardTileInfo(cell).tileId;
                cleared.Add(cell);
                multipliers.Add((battle.game.GetTileDamageMultiplier(tile), battle.game.GetTileAttackerManaMul(tile)));
            }
            return 0;
        };
    }

    /// <summary>
    /// Cells are numbered column by column, eight columns of six: cell 13 is x 2, y 1.
    /// </summary>
    void LayOut(Func<int, int, TileElement> element) =>
        battle.board.TutorialSetBoardLayout([.. Enumerable.Range(0, 48).Select(cell => element(cell / 6, cell % 6))]);

    int Cast(string skill, int target)
    {
        var (hero, enemy) = (battle.Bottom(0), battle.Top(target));
        // The skill under test replaces the hero's own, so any hero can play it.
        hero.activeAbility = new AbilityInstance(skill, 1);
        int before = enemy.life;
        hero.CastAbility(enemy, battle.game.BottomSideTeam, battle.game.TopSideTeam, battle.game.OnGetNewAbilityContext!());
        return before - enemy.life;
    }

    [Fact]
    public void A_clean_cut_takes_the_lowest_of_the_best_rows()
    {
        // The number of yellow tiles in each row, from the bottom. Rows 2 and 4 share the highest
        // count, 4, so the lower one, row 2, must be cleared from x 0 to 7.
        int[] sparks = [2, 1, 4, 0, 4, 3];
        LayOut((x, y) => x < sparks[y] ? TileElement.Yellow : TileElement.Red);
        Cast("ExcaliburActive", 0);
        Assert.Equal(Enumerable.Range(0, 8).Select(x => new VecInt2(x, 2)), cleared);
        var (damage, mana) = Assert.Single(multipliers);
        Assert.True(damage > 1 && mana == Fix64Util.Percent(50), $"{damage} {mana}");
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 2)]
    [InlineData(2, 4)]
    [InlineData(3, 5)]
    [InlineData(4, 7)]
    public void The_bar_drops_in_front_of_the_target(int target, int column)
    {
        Cast("EarthShakerActive", target);
        Assert.Equal(Enumerable.Range(0, 6).Select(y => new VecInt2(column, y)), cleared);

        // Nobody else could be meant: with the others gone its tiles strike the target.
        var team = battle.game.TopSideTeam;
        foreach (var unit in team.GetHeroes(true))
            unit.life = unit == battle.Top(target) ? 1 : 0;
        team.RemoveDeadUnitsFromBoard(null);
        Assert.Equal(battle.Top(target), team.TargetUnitsToHitByTile(battle.board.GetBoardTileInfo(new(column, 0)))[0].unit);
    }

    [Fact]
    public void A_live_wire_sets_off_what_was_lying_about_too()
    {
        // The element index goes up by 1 along x and by 2 along y, modulo 5, so no two neighbours
        // are alike and the layout holds no match of its own.
        LayOut((x, y) => TileElementExtension.FromIndex((x + 2 * y) % 5));
        battle.board.ConvertTile([new(0, 0)], TileElement.Red, TileType.Crest);
        Cast("NikolaActive", 0);
        // The types can still be read after the cast because the recorder removes nothing. The
        // crest was laid by hand; the line bomb was not, so it comes from the cast.
        Assert.Equal([TileType.Crest, TileType.LineBombH], cleared.Select(cell => battle.board.GetBoardTileInfo(cell).tileType));
    }

    [Fact]
    public void A_skill_that_finds_none_of_its_tiles_still_strikes()
    {
        LayOut((_, _) => TileElement.Red);
        Assert.True(Cast("NetherActive", 0) > 0);
        Assert.Empty(cleared);
    }

    [Fact]
    public void Every_moon_on_the_board_counts()
    {
        // With damage equal to attack, and more life than the three casts can use up, the hits can
        // be compared with one another.
        battle.game.AttackDamageFormula = (attack, _, _) => attack;
        battle.Top(0).life = battle.Top(0).lifeMax = 1000000;
        battle.Bottom(0).attack.baseValue = 10000;
        int[] hits = [.. new[] { 0, 1, 11 }.Select(moons =>
        {
            // Fills the first cells in column order: 11 moons are all of column 0 and five cells
            // of column 1.
            LayOut((x, y) => x * 6 + y < moons ? TileElement.Purple : TileElement.Red);
            return Cast("LilithActive", 0);
        })];
        // Taking away the hit without moons leaves what the moons add, so 11 of them must add 11
        // times as much as one. The tolerance takes up rounding.
        Assert.Equal(11, (hits[2] - hits[0]) / (double)(hits[1] - hits[0]), tolerance: 0.1);
    }
}
