/*
 * Collects every disagreement in the content that was read, as a list of lines that is empty when
 * all fits. Run goes through the checks of single areas first, then Visit walks by reflection
 * through all models but the texts, and through arenas and things, to look up heroes, texts,
 * skins, products and chests by their ids. All findings pass through Expect into one shared list,
 * so a check goes on after a failure and the caller sees all problems at once.
 */
using System.Collections;
using System.Reflection;
using Orvane.Mordrel.Localize;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.Quest;
using Orvane.Zarkona.Skins;

namespace Orvane.Content.Data;

/// <summary>What must agree with what. Each thing that does not is one line that names it.</summary>
sealed partial class Checks(GameData data)
{
    const int DealsOfTheWeek = 7;
    const int DealsOfTheMonth = 5;

    static readonly float[] dailyPrices = [2.99f, 4.99f, 9.99f, 14.99f, 19.99f, 29.99f, 49.99f, 99.99f];

    readonly List<string> problems = [];
    /// <summary>
    /// Taken from the data when the object is made, so the heroes must have been read by then. The
    /// ids are in the long form that Heroes.Id gives.
    /// </summary>
    readonly HashSet<string> heroes = [.. data.Model<StarUnitDataModel>().data.Select(hero => hero.unitID)];
    /// <summary>
    /// Empty at first. CheckItem looks products up here during the walk, so the set has to be
    /// filled before Run comes to Visit.
    /// </summary>
    readonly HashSet<string> products = [];

    internal List<string> Run(string? logic)
    {
        // Without a logic assembly the check gets null instead of a set, which is not the same as
        // an empty set that knows no ability.
        CheckHeroes(logic == null ? null : FindAbilities(logic));
        CheckLevels();
        CheckArenas();
        CheckWorld();
        CheckChests();
        CheckStore();
        CheckSettings();
        CheckQuests();
        CheckGuilds();
        CheckTexts();
        foreach (var (model, record) in data.Models)
            if (record is not LocalizationDataModel)
                Visit(record.GetData(), model.Name);
        Visit(data.Arenas, "arenas");
        Visit(data.Things, "things");
        return problems;
    }

    void Expect(bool holds, string problem)
    {
        // The walk can reach the same fault by several ways; an equal line is kept only once.
        if (!holds && !problems.Contains(problem))
            problems.Add(problem);
    }

    void ExpectHero(string? id, string where) => Expect(id != null && heroes.Contains(id), $"{where}: no hero {id}");
    void ExpectText(string? term, string where) => Expect(term != null && terms.Contains(term), $"{where}: no text {term}");
    void ExpectAnyText(string[] choice, string where) => Expect(choice.Any(terms.Contains), $"{where}: no text {string.Join(" or ", choice)}");

    /// <summary>
    /// Equal neighbours pass: 1, 1, 2 is in order, 2, 1 is not.
    /// </summary>
    void ExpectOrder<T>(IEnumerable<T> values, string problem) => Expect(values.SequenceEqual(values.Order()), problem);

    void ExpectUnique(IEnumerable<string?> ids, string what)
    {
        foreach (var same in ids.GroupBy(id => id).Where(same => same.Count() > 1))
            Expect(false, $"{what} {same.Key} is there {same.Count()} times");
    }

    /// <summary>Goes through a record and all it holds, and looks up whatever names something else.</summary>
    void Visit(object? value, string where)
    {
        // The order of cases matters. A string is also an IEnumerable and has to stop here before
        // it is taken apart into characters, and a chest item goes to CheckItem instead of having
        // its fields walked.
        switch (value)
        {
            case null or string or Enum:
                return;
            case StringParamLoc text:
                Expect(string.IsNullOrEmpty(text.term) || terms.Contains(text.term), $"{where}: no text {text.term}");
                return;
            case LootData.Chest item:
                CheckItem(item, where);
                return;
            case IEnumerable list:
                // A dictionary yields key and value pairs, whose private fields the reflection
                // below then follows, so keys and values are both visited.
                foreach (var each in list)
                    Visit(each, Name(each) is { } name ? $"{where} {name}" : where);
                return;
        }
        if (value.GetType().IsPrimitive)
            return;
        // Only instance fields are followed. Nothing remembers what was visited, so records must
        // form a tree: one that led back to its holder would never end.
        foreach (var field in value.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            Visit(field.GetValue(value), where);
    }

    static string? Name(object? value) => value switch
    {
        StarUnitData hero => hero.unitID,
        IapProduct product => product.idAndroid,
        MarketCatalogItem good => good.uid,
        QuestDefinitionNode quest => quest.uid,
        _ => null,
    };

    void CheckItem(LootData.Chest item, string where)
    {
        // The kind of the item decides which field names something else: dropType for heroes and
        // skins, prop2 for products.
        if (item.specType is SpecType.PLAYER_UNIT or SpecType.INVENTORY_UNIT_SHARD)
            ExpectHero(item.dropType, where);
        if (item.specType == SpecType.SKIN)
            Expect(item.dropType != null && data.Model<SkinDataModel>().data.ContainsKey(item.dropType), $"{where}: no skin {item.dropType}");
        if (item.specType == SpecType.IAP_PRODUCT)
            Expect(item.prop2 != null && products.Contains(item.prop2), $"{where}: the store does not know the product {item.prop2}");
        // Level 0 names no arena and is not looked up; any other level must lead to a chest that
        // Chests.Read has made.
        if (item.specType.IsArenaChest() && item.dropLvl != 0)
            Expect(data.Model<ZarkonaChestClientDataModel>().data.ContainsKey(Chests.Id(item.specType.ToChestTypes(), item.dropLvl)),
                $"{where}: no chest {item}");
        Expect(item.specType is SpecType.IAP_PRODUCT or SpecType.PERK_NAME_HIGHLIGHT || item.dropCount >= 0, $"{where}: less than nothing of {item.specType}");
    }

    /// <summary>
    /// Abilities are known by the bare class name, without its namespace, and abstract classes do
    /// not count.
    /// </summary>
    static HashSet<string> FindAbilities(string logic) =>
        [.. Assembly.LoadFrom(Path.GetFullPath(logic)).GetTypes()
            .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(PlayerAbility))).Select(type => type.Name)];
}
