using Orvane.Util;
using Orvane.Zarkona.Quest;

namespace Orvane.Zarkona.Server;

/// <summary>What a player begins with. Every part is there: clients count on all of them.</summary>
static class NewPlayer
{
    public static PlayerData Make(uint uid, string id, DateTimeOffset now, bool skipTutorial)
    {
        var settings = MetaSettingsData.Settings;
        var chests = ChestUnlockClientData.GetData()!;
        return new()
        {
            uid = uid,
            id = id,
            playerName = $"Player {uid}",
            teamLvl = 1,
            createdAt = now,
            updatedAt = now,
            resources = new()
            {
                [SpecType.GOLD] = new() { count = settings.startingGold, cdTime = now },
                [SpecType.GEMS] = new() { count = settings.startingGems, cdTime = now },
            },
            playerUnits = MakeHeroes(settings.startingUnitTypes!),
            inventory = new(),
            chestUnlocks = new() { slots = [.. Enumerable.Range(0, chests.maxChestSlots).Select(_ => new ChestUnlockManager.ChestUnlock())], luckyDraw = new() },
            freeChest = new() { currentStock = chests.maxFreeChests, lastRestock = now },
            bountyChest = new() { currentKills = 0, lastChestTime = now },
            arenaProgress = new() { rewardsClaimed = [] },
            pvpPlayerDataObject = new(),
            // The first quests come with the first look at them.
            quest = new() { objectives = [null, null, null], rewardChar = QuestData.GetData()!.firstSequenceSymbol },
            tutorialState = skipTutorial ? AfterTutorial(settings) : new() { chain = settings.initialTutorialChain, chainState = "Game", challenge = [], done = [] },
            ads = new() { numAds = settings.adsPerRefresh, lastRefreshAt = now },
            storeState = new() { itemStates = [] },
            skinsManager = [],
            cosmetics = new(),
        };
    }

    static Dictionary<string, PlayerUnitData> MakeHeroes(List<string> templates)
    {
        var heroes = new Dictionary<string, PlayerUnitData>();
        foreach (string template in templates)
        {
            var hero = PlayerUnitData.Create(template, 0, "") ?? throw new InvalidDataException($"There is no hero {template} to begin with.");
            hero.id = ShortGuid.NewGuid();
            heroes.Add(hero.id, hero);
        }
        return heroes;
    }

    /// <summary>The lesson on events comes with the first two seasons; the numbers stand for those.</summary>
    static TutorialState AfterTutorial(MetaSettingsData settings) => new()
    {
        challenge = [-2, -1],
        done = [.. settings.startingTutorials ?? [], "FirstRealBattle", "LevelUp", "Guilds"],
    };
}
