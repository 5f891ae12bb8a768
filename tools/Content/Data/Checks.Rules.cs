/*
 * Checks that the game's data agrees with itself and with the pictures and texts it names. Each
 * Check method takes one area, reads its models from data and passes a condition with a message to
 * Expect or one of its relatives. CheckHeroes goes on to CheckPage and CheckPictures for every
 * hero; the others do not call each other. They share the fields of the class: heroes is what the
 * arenas are compared with, and CheckStore adds the product ids it finds to products.
 */
using System.Globalization;
using Orvane.Content.Art;
using Orvane.Content.Art.Book;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.DynamicMarket;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.Quest;
using Orvane.Zarkona.Skins;

namespace Orvane.Content.Data;

sealed partial class Checks
{
    /// <summary>
    /// Without a list of abilities (null) the test whether an ability has been written is passed
    /// over; everything else is still checked.
    /// </summary>
    void CheckHeroes(HashSet<string>? abilities)
    {
        var settings = data.Model<MetaSettingsModel>().data;
        ExpectUnique(data.Model<StarUnitDataModel>().data.Select(hero => hero.unitID), "The hero");
        foreach (var hero in data.Model<StarUnitDataModel>().data)
        {
            ExpectText(hero.unitName, hero.unitID);
            ExpectText(hero.description, hero.unitID);
            CheckPage(hero);
            // A multiplier of 0 would wipe out the stat it belongs to.
            Expect(hero.hpMul > 0 && hero.atkMul > 0 && hero.defMul > 0, $"{hero.unitID}: life, attack and defence must be above 0");
            Expect((float)hero.hpMul <= settings.maxHeroHPMul && (float)hero.atkMul <= settings.maxHeroATKMul,
                $"{hero.unitID} is off the scale of the graph on its page");
            Expect(!string.IsNullOrEmpty(hero.abilityID), $"{hero.unitID} has no skill");
            // The passive skill may be missing, so null passes here. A missing active skill has
            // been caught just above.
            foreach (string? ability in (string?[])[hero.abilityID, hero.passiveAbilityID])
                Expect(ability == null || abilities == null || abilities.Contains(ability), $"{hero.unitID}: nobody has written the ability {ability}");
            CheckPictures(hero);
            foreach (string skin in hero.skinIds ?? [])
                Expect(data.Model<SkinDataModel>().data.ContainsKey(skin), $"{hero.unitID}: no skin {skin}");
        }
        foreach (var (id, skin) in data.Model<SkinDataModel>().data)
        {
            // The skins are kept by id and also carry it themselves, and the two must agree.
            Expect(skin.skinId == id, $"The skin {id} calls itself {skin.skinId}");
            // ArtNames.Skin puts the id into a folder and an asset name, so anything but ASCII
            // letters and digits is refused.
            Expect(id.All(char.IsAsciiLetterOrDigit), $"The skin {id} names files: letters and digits only");
            ExpectHero(skin.starUnitDataId, id);
        }
    }

    void CheckPictures(StarUnitData hero)
    {
        // Cuts off as many characters as "Hero_" has, without looking at them: Hero_Fox gives Fox.
        // This name links the data to the figure in Hero.All and to the signs in Icons.
        string name = hero.assetName["Hero_".Length..];
        var signs = Icons.Of(name);
        Expect(Array.Exists(Hero.All, figure => figure.Id == name), $"{hero.unitID}: no figure {name} in Art/Recipes/Cast/Roster.cs");
        Expect(signs.Active != null, $"{hero.unitID}: no sign for the skill of {name} in Art/Recipes/Icons.cs");
        // A sign for the passive skill is asked for only if the hero has such a skill.
        Expect(hero.passiveAbilityID == null || signs.Passive != null, $"{hero.unitID}: no sign for the passive skill of {name} in Art/Recipes/Icons.cs");
    }

    /// <summary>What a hero's skills are called and do; a few heroes go by other terms than most.</summary>
    void CheckPage(StarUnitData hero)
    {
        // The key of the hero's name is taken to end in "Name". What comes before is the stem of
        // the other keys: FoxName leads to FoxSkillActive, FoxSkillPassive and so on.
        string page = hero.unitName![..^"Name".Length];
        // One of the two keys is enough.
        ExpectAnyText([page + "SkillActive", page + "SkillActiveName"], hero.unitID);
        ExpectAnyText([page + "SkillActiveDes", page + "SkillDes"], hero.unitID);
        if (hero.passiveAbilityID != null)
            ExpectText(page + "SkillPassive", hero.unitID);
    }

    void CheckLevels()
    {
        var stats = data.Model<StarStatsByLevelDataModel>().data;
        var team = data.Model<TeamLevelModel>().data;
        // There is a row for each number of stars, and each must have exactly one entry per level.
        Expect(Array.TrueForAll(stats.baseStatsByStars, row => row.Length == StarStatsByLevel.MAX_UNIT_LEVEL),
            $"Heroes need {StarStatsByLevel.MAX_UNIT_LEVEL} levels");
        // The last level is left out, because nothing follows it that could be paid for. A missing
        // price in gold is null, which is not above 0 and so fails as well.
        for (int stars = 1; stars <= StarStatsByLevel.MAX_STARS; stars++)
            for (int level = 1; level < StarStatsByLevel.MAX_UNIT_LEVEL; level++)
                Expect(stats.GetShardsNeededToLevelUp(stars, level) > 0 && stats.GetCostNeededToLevelUp(stars, level)?.dropCount > 0,
                    $"Level {level} at {stars} stars cannot be left: it needs a price in cards and in gold");
        // Fails both for an unknown curve and for one with fewer than two steps.
        Expect(data.Model<GrowthCurveDataModel>().GetByID(team.teamGrowthCurveID) is { totalXpToNextLevel.Length: >= 2 },
            $"No growth curve {team.teamGrowthCurveID}");

        var starters = data.Model<MetaSettingsModel>().data.startingUnitTypes ?? [];
        starters.ForEach(id => ExpectHero(id, "startingUnitTypes"));
        // An unknown hero counts as 0 here, since ExpectHero has already looked at it in the line
        // before.
        int cost = starters.Sum(id => data.Model<StarUnitDataModel>().data.Find(hero => hero.unitID == id) is { } hero
            ? stats.GetTeamCost(hero.maxStarLvl) : 0);
        // The first entry is what a new player's team may cost; a dearer starting team would break
        // the game's own limit.
        Expect(cost <= team.totalTeamCostByLvl[0], $"The first team costs {cost}, but a new player may have {team.totalTeamCostByLvl[0]}");
    }

    void CheckArenas()
    {
        var tiers = data.Arenas.tiers!;
        var chests = data.Model<ZarkonaChestClientDataModel>().data;
        // All new heroes of all arenas in one list. The unique test finds those unlocked twice and
        // the loop after it those never unlocked, so together they ask for exactly one arena per
        // hero.
        var unlocked = tiers.SelectMany(tier => tier.newUnitsByRarity!.SelectMany(pair => pair.Value)).ToList();
        ExpectUnique(unlocked, "Among the new heroes of the arenas");
        unlocked.ForEach(id => ExpectHero(id, "arenas.csv"));
        foreach (string hero in heroes.Except(unlocked))
            Expect(false, $"{hero} can be found in no arena");
        for (int i = 0; i < tiers.Length; i++)
        {
            // Tiers count from 1 and the array from 0, so the arena at index 0 must be tier 1.
            Expect(tiers[i].tier == i + 1, $"Arena {tiers[i].tier} stands at place {i + 1}");
            // Trophies must rise strictly: 0, 100, 250 passes, 0, 100, 100 does not.
            Expect(i == 0 ? tiers[i].trophies == 0 : tiers[i].trophies > tiers[i - 1].trophies,
                $"Arena {i + 1} must ask for more trophies than the one before, and the first for none");
            foreach (var (_, id) in tiers[i].chestTypeToId!)
                Expect(chests.ContainsKey(id), $"Arena {i + 1}: no chest {id}");
        }
        // The numbers of deals are a list of their own beside the arenas, so adding an arena means
        // adding an entry there.
        Expect(data.Model<DynamicMarketClientDataModel>().data!.numSlotsByArenaTier!.Length == tiers.Length, "Every arena needs its number of deals");
        var talks = data.Model<ArenaPromotionDialogDataModel>().data!.dialogs!;
        ExpectOrder(talks.Select(talk => talk.trophies), "The talks must come in the order of their trophies");
        // Whoever speaks a line in a talk must be a hero that exists.
        foreach (var line in talks.SelectMany(talk => talk.dialog!.dialogSequence!))
            ExpectHero(line.unitTemplateId, "talks.csv");
    }

    void CheckWorld()
    {
        var world = data.World;
        // Gathers the hero ids from the pairs, the lessons and the lesson's cards, so that one
        // loop covers them.
        foreach (string hero in world.pairs.SelectMany(pair => pair).Concat(world.lessonHeroes).Concat(world.lessonCards.Select(cards => cards.dropType!)))
            ExpectHero(hero, "WorldData");
        ExpectOrder(world.rivals, "Rivals must not grow weaker from one arena to the next");
        Expect(world.chestCycle.Length > 0, "WorldData: battles must win some chests");
        // Names are pairs of a first and a last name. Repeated ones count once, and the product
        // must match exactly: 20 first and 15 last names serve 300 neighbours, no more and no
        // fewer.
        Expect(world.firstNames.Distinct().Count() * world.lastNames.Distinct().Count() == WorldData.Neighbours, "Every neighbour needs a name of their own");
    }

    void CheckChests()
    {
        foreach (var (id, chest) in data.Model<ZarkonaChestClientDataModel>().data)
        {
            // The guaranteed cards are part of the total and not extra: 3, 2 and 1 need a chest of
            // at least 6.
            Expect(chest.guaranteedRare + chest.guaranteedEpic + chest.guaranteedLegendary <= chest.totalCards, $"{id} promises more cards than it holds");
            Expect(chest.goldMin <= chest.goldMax && chest.gemsMin <= chest.gemsMax, $"{id}: the least must not be more than the most");
            // Two lists that belong together entry by entry. Both may be missing, as null equals
            // null here, but not just one.
            Expect(chest.possibleLoots?.Length == chest.possibleLootsTier?.Length, $"{id}: every possible item needs its step");
        }
        var rules = data.Model<ChestUnlockClientModel>().data!;
        // The free chest and the one for upgrades must be of types that belong to an arena.
        foreach (var type in (SpecType[])[rules.freeChestType, rules.upgradeChestType])
            Expect(type.IsArenaChest(), $"{type} is no chest of an arena");
        Expect(rules is { maxChestSlots: > 0, maxUnlocks: > 0, quickOpenSecondsPerCost: > 0 }, "There must be room for chests, and a price for hurry");
    }

    void CheckStore()
    {
        var store = data.Model<OrvStoreDataModel>().data!;
        var settings = data.Model<MetaSettingsModel>().data;
        var passes = (IapProduct[])[store.iapBattlePass!, store.iapBattlePassLow!, store.iapBattlePassHigh!, store.iapRoyalPassLow!, store.iapRoyalPassHigh!];
        // Done along the way: the ids from the store's own lists are kept in the shared set. The
        // offers inside settings are not added to it.
        products.UnionWith(store.iapProducts!.Concat(store.iapSpecialOffers!).Concat(passes).Select(product => product.idAndroid!));
        // A set, so that a product reached both through the store and through the settings counts
        // once. Two different products with the same id remain two and are caught by the next
        // line.
        var all = new HashSet<IapProduct>(store.iapSpecialOffers!.Concat(passes).Concat(settings.GetAllIapProducts()));
        ExpectUnique(all.Select(product => product.idAndroid), "The product");
        // Gold, chests and shields are tested as one list, so an id may not return in another kind
        // either.
        ExpectUnique(store.goldProducts!.Concat(store.chestProducts!).Concat(store.shieldProducts!).Select(good => good.uid), "The product");
        ExpectOrder(store.iapProducts!.Select(product => product.price), "Gems must be sold from the smallest pack to the largest");
        // Gold goes by the amount bought, while the gem packs above go by price.
        ExpectOrder(store.goldProducts!.Select(good => good.buy!.dropCount), "Gold must be sold from the smallest pack to the largest");
        // Prices are compared as floats without any tolerance, so the table must state the very
        // same number.
        foreach (float price in dailyPrices)
            Expect(settings.iapDailyDeals!.Exists(deal => deal.price == price), string.Create(CultureInfo.InvariantCulture, $"No daily deal costs {price}"));
        // More deals than needed are fine, fewer are not.
        Expect(settings.iapWeeklyDeals!.Count >= DealsOfTheWeek, $"A week needs {DealsOfTheWeek} deals");
        Expect(settings.iapMonthlyDeals!.Count >= DealsOfTheMonth, $"A month needs {DealsOfTheMonth} deals");

        var pass = data.Model<TreasuryPassDataModel>().data!;
        // Only the first item counts. A missing or empty list has none and fails too.
        foreach (var items in new[] { pass.instantUnlocksLow, pass.instantUnlocksHigh, pass.dailyRewardsLow, pass.dailyRewardsHigh })
            Expect(items?.FirstOrDefault()?.specType == SpecType.GEMS,
                "TreasuryPassDataModel: whatever a pass gives must begin with gems, which its screen shows");
    }

    void CheckSettings()
    {
        var settings = data.Model<MetaSettingsModel>().data;
        string?[] channels = [settings.chatNS, settings.dataUpdatesNS, settings.clientDebuggerNS, settings.analyticsNS];
        Expect(!channels.Any(string.IsNullOrEmpty), "MetaSettingsModel: every channel needs a name");
        // Two channels under one name would mix their messages, so the four must differ.
        ExpectUnique(channels, "The channel");
        Expect(settings.maxChatCount > 0, "MetaSettingsModel: maxChatCount must leave room for a message");
        Expect(settings.shieldAtkSecLost is { Count: > 0 }, "MetaSettingsModel: shieldAtkSecLost is empty");
        // A missing list of tutorials counts as not containing the first one.
        Expect(settings.startingTutorials?.Contains(settings.initialTutorialChain!) ?? false,
            $"The lessons begin with {settings.initialTutorialChain}, which is not among them");
        foreach (var set in data.Model<ABClientDataModel>().data!)
            Expect(set.freeChestModes.Length > 0 && set.treasuryPassModes.Length > 0, $"{set.uuid}: freeChestModes and treasuryPassModes need an entry");
    }

    void CheckQuests()
    {
        var quests = data.Model<QuestDataModel>().data!;
        // The root must be a branch, or the cast throws. Only its direct children are looked at,
        // and of those only the leaves get the tests for text and progress.
        var nodes = ((QuestDefinitionBranchNode)quests.objectives!).children!;
        ExpectUnique(nodes.Select(node => node.uid), "The quest");
        foreach (var leaf in nodes.OfType<QuestDefinitionLeafNode>())
        {
            ExpectText(leaf.title, leaf.uid);
            ExpectText(leaf.term, leaf.uid);
            Expect(leaf.progressNeeded is { Length: > 0 }, $"The quest {leaf.uid} never ends");
        }
        // These strings are read letter by letter, and each letter is the name of a reward row.
        // The test covers the first sequences and the fillers, so a new letter in any of them
        // needs its row.
        string first = quests.firstSequenceSymbol + quests.firstSequenceSymbolEven + quests.firstSequenceSymbolOdd;
        foreach (char symbol in first + quests.fillerBaselineSymbols + quests.fillerOthersSymbols)
            Expect(quests.GetRewardSequenceDataBySymbol(symbol.ToString()) is { milestones.Length: > 0 }, $"quest-rewards.csv has no row {symbol}");
    }

    void CheckGuilds()
    {
        var guilds = data.Model<GuildsDataModel>().data;
        foreach (var role in Enum.GetValues<GuildsData.GuildRoles>())
        {
            // From role to rank and back must lead to the same role. If two roles shared a rank,
            // the way back could only give one of them, and the other would fail.
            Expect(guilds.intToGuildRoles!.ContainsValue(role) && guilds.GetGuildRole(guilds.GetGuildRank(role)) == role, $"{role} has no rank of its own");
            // A role without an entry gives null instead of throwing, and ExpectText is left to
            // judge it.
            ExpectText(guilds.guildRolesToLoc!.GetValueOrDefault(role), role.ToString());
            Expect(guilds.rolesToActions!.ContainsKey(role), $"{role} may do nothing, not even leave");
        }
        // Runs over the whole enum, so a new tier fails here until it has its donation options.
        foreach (var tier in Enum.GetValues<StarUnitData.Tier>())
            Expect(guilds.donationTierOptions!.ContainsKey(tier), $"Nothing is paid for giving away {tier} cards");
        foreach (var type in Enum.GetValues<GuildsData.GuildIconType>())
        {
            // The default sign must itself be among those with a picture.
            Expect(guilds.IsHaveIconSprite(type, guilds.GetDefaultIconID(type)), $"No sign {guilds.GetDefaultIconID(type)}");
            // Underscores are allowed here, unlike in the ids of skins.
            foreach (string id in guilds.GetIconIDs(type)!)
                Expect(id.All(letter => char.IsLetterOrDigit(letter) || letter == '_'), $"The sign {id} may have letters and digits only");
        }
        Expect(guilds.maxPlayersInGuild > 1, "A guild of one is no guild");
    }
}
