/*
 * Makes a complete local player from the hero data and puts it where the game looks for the
 * current one. Join loads the data, builds the player and adds this component to the stage, whose
 * destruction clears the player again. In between, pages read it through Data and Hero and change
 * it through SetCards and Grant.
 */
using Orvane.Engine;
using Orvane.Hotfix;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Skins;

namespace Orvane.Zarkona.Gallery;

/// <summary>A player without a server, who owns every hero and stays as long as the page. Pages give and take as a server would.</summary>
sealed class SamplePlayer : Component
{
    static readonly Type[] models =
        [typeof(SkinDataModel), typeof(GrowthCurveDataModel), typeof(TeamLevelModel), typeof(MetaSettingsModel), typeof(ZarkonaChestClientDataModel)];

    /// <summary>
    /// Null before Join and again once the component is destroyed, so use it only in between.
    /// </summary>
    public static PlayerData Data => CurrentPlayer.data!;

    /// <summary>Call it after the page's stage has been made.</summary>
    public static void Join()
    {
        // Battle data that is already loaded and has heroes is kept, which spares a second page
        // the loading.
        if (!HotfixLoader.instance.IsLoaded || !RandomBattles.FindHeroes().Any())
            BattleData.Load(BattleData.ShippedFolder);
        StaticDataService.LoadFromDevice(models);
        var player = new PlayerData { uid = 1, playerName = "Pipkin", teamLvl = 6, teamXp = 120, playerUnits = [], inventory = new() };
        foreach (var hero in StarUnitData.GetAllStarUnitData()!)
        {
            // The name's length spreads the levels without chance, so pictures stay the same from
            // run to run: "Hero_Pele" has 9 letters and gets 2 levels above its start. The cap
            // stays one below the highest level, so there is a next level to count shards for.
            int level = Math.Min(hero.startingLvl + hero.assetName.Length % 7, hero.GetMaxLevel() - 1);
            player.playerUnits[hero.unitID] = new() { id = hero.unitID, playerUnitId = hero.unitID, lvl = level };
            // The id's length gives one to five quarters of the shards needed, so some heroes fall
            // short, some have just enough and some have more. Of 100 needed, that is 25 to 125.
            player.inventory.shards.items!.Add(new() { unit = hero.unitID, count = hero.GetShardsNeededToLevelUp(level) * (1 + hero.unitID.Length % 5) / 4 });
        }
        player.AddOrRemoveResourceByCount(SpecType.GOLD, 1845);
        player.AddOrRemoveResourceByCount(SpecType.GEMS, 128);
        new GameObject(nameof(SamplePlayer)).AddComponent<SamplePlayer>();
        CurrentPlayer.season = FullSerializerUtil.Deserialize<ArenaData>(File.ReadAllText(FileStore.StreamPath("server/ArenaData.json")));
        CurrentPlayer.trophies = 412;
        DataManager.instance!.playerData = player;
    }

    public static PlayerUnitData Hero(string art) => Data.GetPlayerUnits().First(hero => hero.GetStarUnitData()!.assetName == art);

    public static void SetCards(PlayerUnitData hero, int count) => Data.inventory!.shards.GetItemById(hero.playerUnitId)!.Count = count;

    /// <summary>Changes the player and tells everybody; gains fly from the pointer or from a place of their own.</summary>
    public static void Grant(Component? from, params LootData.Chest[] items)
    {
        foreach (var item in items)
        {
            if (item.specType == SpecType.TEAM_XP)
                Data.teamXp += item.dropCount;
            else
                Data.AddOrRemoveResourceByCount(item.specType, item.dropCount);
        }
        // The player has been changed in place above, so the update itself carries an empty
        // object.
        DataManager.instance!.UpdatePlayerData("{}", createNewInstance: false);
        // Costs come as negative counts; they are taken from the player but do not fly.
        LootGainManager.instance!.PlayLootGain(items.Where(static item => item.dropCount > 0),
            startPos: from == null ? null : new(from.Transform.Position.X, from.Transform.Position.Y));
    }

    /// <summary>
    /// These values are static and would outlive the stage, leaving the next scene with a player it
    /// never asked for.
    /// </summary>
    protected override void OnDestroyed() => (CurrentPlayer.data, CurrentPlayer.season, CurrentPlayer.trophies) = (null, null, 0);
}
