/*
 * Changes one hero of the player: a level more for shards and a further cost, or another skin.
 * Both functions find the hero by its instance id and refuse an unknown one.
 */
using Orvane.Zarkona.Skins;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Zarkona.Server.Functions;

[Answers("PlayerUnit", "LevelUpConsumeShard")]
sealed class LevelUpHero : PlayerFunction
{
    public string targetUnitID = "";

    protected override void Run()
    {
        var hero = Require(Player.GetPlayerUnitById(targetUnitID));
        // Must come before the costs and the experience are looked up for the present level.
        Require(!hero.IsMaxLevel());
        Ledger.Charge(Item.ChestUnitShard(hero.playerUnitId, hero.GetShardsNeededToLevelUp()));
        Ledger.Charge(hero.GetCostNeededToLevelUp());
        // Star levels count from 1 and the table from 0, hence the minus one. Like both charges,
        // this reads the old level, so lvl++ has to follow them.
        Ledger.Grant(Item.ChestTeamXp(StarStatsByLevel.GetStaticData()!.teamXpGainLevelUp![hero.GetStarLevel() - 1][hero.lvl]));
        hero.lvl++;
        Reply["xpGranted"] = Ledger.Flat().Single();
    }
}

[Answers("PlayerUnit", "ChooseSkin")]
sealed class ChooseSkin : PlayerFunction
{
    /// <summary>The hero's instance id.</summary>
    public string playerUnitId = "";
    /// <summary>Empty for the usual look.</summary>
    public string skinId = "";

    protected override void Run()
    {
        var hero = Require(Player.GetPlayerUnitById(playerUnitId));
        // The skin must belong to this kind of hero and be owned by the player.
        Require(skinId == "" || (SkinData.GetSkinDataById(skinId)?.starUnitDataId == hero.playerUnitId && Player.skinsManager!.IsHaveSkin(skinId)));
        hero.skinId = skinId;
    }
}
