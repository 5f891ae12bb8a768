using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Game.Tests.Combat;

public class PlayerActionTests
{
    const MatchCombatGame.TeamSide Top = MatchCombatGame.TeamSide.TopSide;

    [Fact]
    public void Actions_are_stored_with_their_kind_and_read_back_as_equals()
    {
        List<PlayerAction> actions =
        [
            new PlayerActionSwapTile(Top, new VecInt2(1, 2), new VecInt2(1, 3), 4, 5, 6, 7),
            new PlayerActionActivateTile(Top, new VecInt2(3, 0), 4, 5, 6),
            new PlayerActionUseSkill(Top, 6, 2, 3, 4, 5, 6, uint.MaxValue),
        ];
        string json = FullSerializerUtil.Serialize(actions);
        Assert.StartsWith("""[{"from":{"x":1,"y":2},"to":{"x":1,"y":3},"teamSide":"TopSide","numAiRolls":4,"numBoardRolls":5,"numGameRolls":6,"uuid":7""" +
            ""","$type":"Orvane.Zarkona.MatchCombat.PlayerActionSwapTile"}""", json);

        var read = FullSerializerUtil.Deserialize<List<PlayerAction>>(json)!;
        Assert.Equal(actions, read);
        Assert.Equal(uint.MaxValue, read[2].uuid);
    }

    [Fact]
    public void Equality_is_about_the_move_alone()
    {
        var skill = new PlayerActionUseSkill(Top, 6, 2, 3, 0, 0, 0);
        Assert.Equal(skill, new PlayerActionUseSkill(Top, 6, 2, 3, 9, 9, 9));
        Assert.NotEqual(skill, new PlayerActionUseSkill(Top, 6, 3, 3, 0, 0, 0));
        Assert.NotEqual<PlayerAction>(new PlayerActionActivateTile(Top, default, 0, 0, 0), new PlayerActionSwapTile(Top, default, default, 0, 0, 0));
    }
}
