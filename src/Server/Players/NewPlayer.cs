/*
 * Builds a player's starting record, stores it and furnishes it until the player can begin. Make
 * adds the bare data from MakeData to the call's records, visits it to get a Person, and gives
 * heroes, team, quests and mail through that Person. The order matters, since the quests must fit
 * heroes who are granted only after the visit. When the tutorial is skipped, the record starts as
 * past the lessons and GrantLessons adds what they would have brought.
 */
using Orvane.Zarkona.Localize;
using Orvane.Zarkona.Quest;

namespace Orvane.Zarkona.Server;

/// <summary>What a player begins with. Every part is there: clients count on all of them.</summary>
static class NewPlayer
{
    /// <summary>The name that a player bears until they choose one.</summary>
    public static string NameOf(uint uid, string language) => string.Format(LocalizationTable.Translate("PlayerProfile/FirstName", language), uid);

    /// <param name="language">Of the player's name.</param>
    public static Person Make(Call call, uint uid, string id, string language)
    {
        var settings = call.Backend.Settings;
        // The record must be there before the visit, which gets nothing but the uid to find it by.
        call.Records.Add(uid, MakeData(uid, id, NameOf(uid, language), call.Now, settings.SkipTutorial));
        var who = call.Visit(uid);
        // MakeData leaves the list of heroes empty; they come through the ledger, before the team
        // is begun from the same data.
        who.Ledger.Grant(MetaSettingsData.Settings.startingUnitTypes!.Select(hero => LootData.Chest.ChestUnit(hero, 0)));
        who.Teams.BegunFor(who.Data);
        if (settings.SkipTutorial)
            GrantLessons(who, call);
        // Quests are chosen to fit the heroes, who were not there at the first visit.
        Functions.DailyQuests.Renew(who, call);
        call.Post.Send(who, "Mail/Welcome");
        // Stands last, so that its values prevail over the beginnings given above.
        settings.Newcomers?.Apply(who, call);
        return who;
    }

    /// <summary>Whoever skips the lessons has what they would have brought.</summary>
    static void GrantLessons(Person who, Call call)
    {
        var world = call.World;
        // Trophies come before the chests, whose tier is read from the arena below. With 10
        // trophies a lesson, five lessons would make 50.
        who.AddTrophies(world.lessonTrophies * MetaSettingsData.Settings.startingTutorials!.Count);
        who.Ledger.Grant([.. world.lessonCards, .. world.lessonHeroes.Select(hero => LootData.Chest.ChestUnitShard(hero, 1))]);
        // When Win gives no place, that round brings nothing and the loop goes on.
        for (int i = 0; i < world.lessonChests; i++)
            if (ChestSlots.Win(who, who.Arena.tier, call) is { } place)
                ChestSlots.Unlock(who.Data.chestUnlocks!.slots![place]!, call);
    }

    static PlayerData MakeData(uint uid, string id, string name, DateTimeOffset now, bool skipTutorial)
    {
        var settings = MetaSettingsData.Settings;
        var chests = ChestUnlockClientData.GetData()!;
        // Chest slots are empty objects, not nulls: with a maximum of 4, places 0 to 3 exist, and
        // GrantLessons reaches into them by place.
        return new()
        {
            uid = uid,
            id = id,
            playerName = name,
            teamLvl = 1,
            createdAt = now,
            updatedAt = now,
            resources = new()
            {
                [SpecType.GOLD] = new() { count = settings.startingGold, cdTime = now },
                [SpecType.GEMS] = new() { count = settings.startingGems, cdTime = now },
            },
            playerUnits = [],
            inventory = new(),
            chestUnlocks = new()
            {
                slots = [.. Enumerable.Range(0, chests.maxChestSlots).Select(_ => new ChestUnlockManager.ChestUnlock())],
                luckyDraw = new(),
            },
            freeChest = new() { currentStock = chests.maxFreeChests, lastRestock = now },
            bountyChest = new() { currentKills = 0, lastChestTime = now },
            arenaProgress = new() { rewardsClaimed = [] },
            pvpPlayerDataObject = new(),
            quest = new() { objectives = [null, null, null], rewardChar = QuestData.GetData()!.firstSequenceSymbol },
            tutorialState = skipTutorial ? AfterTutorial(settings)
                : new() { chain = settings.initialTutorialChain, chainState = "Game", challenge = [], done = [] },
            ads = new() { numAds = settings.adsPerRefresh, lastRefreshAt = now },
            storeState = new() { itemStates = [] },
            skinsManager = [],
            cosmetics = new(),
        };
    }

    /// <summary>The lesson on events comes with the first two seasons; the numbers stand for those.</summary>
    static TutorialState AfterTutorial(MetaSettingsData settings) => new()
    {
        challenge = [-2, -1],
        done = [.. settings.startingTutorials ?? [], "FirstRealBattle", "LevelUp", "Guilds"],
    };
}
