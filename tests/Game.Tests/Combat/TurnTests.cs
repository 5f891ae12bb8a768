using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Combat;

public class TurnTests
{
    const MatchCombatGame.TeamSide Bottom = MatchCombatGame.TeamSide.BottomSide, Top = MatchCombatGame.TeamSide.TopSide;

    readonly Battle battle = new(4, Heroes.All(), Heroes.All(), isWatched: true);

    MatchCombatGame Game => battle.game;

    bool Swap(MatchCombatGame.TeamSide side)
    {
        Assert.True(battle.board.GetValidMove(out var from, out var to));
        return Game.OnPlayerSubmitSwapTile(side, from, to);
    }

    [Fact]
    public void A_swap_ends_the_turn_and_feeds_its_side()
    {
        Assert.Equal((Bottom, 2, 1), (Game.currentBoardTurn, Game.turnNum, Game.roundTurnNum));
        Assert.False(Swap(Top));
        Assert.False(Game.OnPlayerSubmitSwapTile(Bottom, new VecInt2(0, 0), new VecInt2(5, 5)));
        Assert.True(Game.IsPlayerHasMovesLeft());

        foreach (var unit in Game.TopSideTeam.GetHeroes(true))
            unit.manaMax = 10000;
        Assert.True(Swap(Bottom));
        Assert.Equal((Top, 3, 1), (Game.currentBoardTurn, Game.turnNum, Game.roundTurnNum));

        int before = battle.Top(0).mana;
        Game.EndTurn();
        Assert.Equal(before + 750, battle.Top(0).mana);
    }

    [Fact]
    public void A_big_match_earns_one_more_move()
    {
        Game.CombatOptions.comboTilesForBonusTurn = 3;
        int grants = 0;
        Game.OnGainExtraMove = (_, tiles) => grants += tiles.Count >= 3 ? 1 : 100;
        Assert.True(Swap(Bottom));
        Assert.Equal((Bottom, 1, 1), (Game.currentBoardTurn, Game.playerMovesRemaining, grants));
    }

    [Fact]
    public void Skills_need_mana_and_a_target_that_may_be_aimed_at()
    {
        Heroes.Teach(battle.Bottom(0), new PlayerAbility { rechargeSpeed = PlayerAbility.RechargeSpeed.Fast });
        int caster = battle.Bottom(0).unitCombatId, first = battle.Top(0).unitCombatId, second = battle.Top(1).unitCombatId;
        bool Cast(int target) => Game.OnPlayerSubmitUseSkill(Bottom, caster, target, target);

        Assert.False(Cast(battle.Bottom(1).unitCombatId));
        Game.TopSideTeam.SetTaunt(first, true);
        Assert.False(Cast(second));
        Assert.True(Cast(first));
        Assert.Equal((0, 8000), (battle.Bottom(0).mana, battle.Bottom(0).manaMax));
        Assert.False(Cast(first));
        Assert.Equal(Bottom, Game.currentBoardTurn);
        Assert.Equal(1, Game.GetFinalStatsTracker().tracker[GameStatsType.Spell][0].count);
    }

    /// <summary>Leaves a board on which no two tiles of an element are near each other.</summary>
    sealed class Muddle(MatchBoardManager board) : PlayerAbility
    {
        public override CombatEffect? Cast(CastOptions options, IAbilityContext context)
        {
            var size = board.GetBoardSize();
            board.TutorialSetBoardLayout([.. from x in Enumerable.Range(0, size.x)
                                             from y in Enumerable.Range(0, size.y)
                                             select TileElementExtension.FromIndex((x + 2 * y) % 5)]);
            Assert.False(board.GetValidMove(out _, out _));
            return null;
        }
    }

    [Fact]
    public void A_skill_cannot_leave_its_side_without_a_move()
    {
        Heroes.Teach(battle.Bottom(0), new Muddle(battle.board));
        Assert.True(Game.OnPlayerSubmitUseSkill(Bottom, 1, 6, 6));
        Assert.True(Swap(Bottom));
    }

    [Fact]
    public void A_cast_is_shown_as_one_group_after_its_kills()
    {
        battle.view.casts.Clear();
        battle.view.playedGroups.Clear();
        battle.kills.Clear();
        battle.Top(2).life = 0;
        var context = Game.OnGetNewAbilityContext!();
        context.RunCombatEffect(null, null);

        Assert.Equal(context.GetAbilityCastIndex(), Assert.Single(battle.view.casts).castIndex);
        Assert.Equal([context.GetAbilityCastIndex()], battle.view.playedGroups);
        Assert.Equal(battle.Top(2), Assert.Single(Assert.Single(battle.kills).unitKilledList));
    }

    [Theory]
    [InlineData(true, false, GameEventGameEnd.Result.BottomSideWin)]
    [InlineData(false, true, GameEventGameEnd.Result.TopSideWin)]
    [InlineData(true, true, GameEventGameEnd.Result.Tie)]
    public void A_side_without_heroes_has_lost(bool isTopDead, bool isBottomDead, GameEventGameEnd.Result result)
    {
        foreach (var unit in Game.TopSideTeam.GetHeroes(true))
            unit.life = isTopDead ? 0 : 1;
        foreach (var unit in Game.BottomSideTeam.GetHeroes(true))
            unit.life = isBottomDead ? 0 : 1;
        Game.ResolveUnitKills(1);
        Game.ResolveUnitKills(1);

        Assert.Equal((result, isTopDead ? 5 : 0, isBottomDead ? 5 : 0), (battle.end!.result, battle.end.playerKills, battle.end.enemyKills));
        Assert.Equal(isTopDead ? 5 : 0, Game.GetFinalStatsTracker().topTeamUnitIdsDead.Count);
        Assert.Equal(isTopDead ? 5 : 0, Game.GetFinalStatsTracker().topTeamUnitIdsDead.Count);
    }
}
