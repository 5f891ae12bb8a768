/*
 * Checks the content tables from three sides. The real tables are written out as model files and
 * read back, some of their numbers are compared with fixed values and rules, and copies with one
 * deliberate slip each must draw the right complaint. GameData.Read turns tables and texts into
 * models for all but the first test, and Checks looks for what does not fit together. Changing the
 * balance of the game in the tables can rightly call for new numbers or new search texts here.
 */
using Orvane.Content.Data;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Content.Tests.Data;

public sealed class DataFileTests : IDisposable
{
    /// <summary>
    /// Each test case, and so each InlineData row, gets an instance and a folder of its own; a slip
    /// made in one cannot reach another.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("zarkona-data-").FullName;

    static string Tables => Path.Combine(Repository.Content, "data");
    static string Texts => Path.Combine(Repository.Content, "texts");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Every_file_comes_back_from_its_model_with_nothing_lost()
    {
        Assert.Equal(0, DataCommand.Write(folder));

        // Fixed on purpose of the loop below, which would pass over a model that had dropped out
        // of the list. Whoever adds or removes a model changes this number too.
        Assert.Equal(19, StaticDataModels.All.Count);
        foreach (var type in StaticDataModels.All)
        {
            // The file is named after the model's type, so renaming the class renames the file.
            byte[] written = File.ReadAllBytes(Path.Combine(folder, type.Name + ".json"));
            var model = (IStaticDataModel)Activator.CreateInstance(type)!;
            model.Load_Deserialize(written, FullSerializerUtil.SerializerSimple);
            Assert.NotNull(model.GetData());
            Assert.NotEqual(StaticDataLoadState.Error, model.GetLoadState());
            // Compared byte by byte: a field that the model does not read, or writes differently,
            // shows up here even when loading raised no error.
            Assert.Equal(written, model.ToExportFormat());
        }
    }

    [Fact]
    public void Heroes_can_do_what_the_tables_promise()
    {
        var data = GameData.Read(Tables, Texts);
        var stats = data.Model<StarStatsByLevelDataModel>().data;
        // Single also fails when the hero is missing or there twice.
        var askari = data.Model<StarUnitDataModel>().data.Single(hero => hero.unitID == "AskariStarUnitData");

        // A multiplier of one leaves the table's own values for the first star and level. The
        // figures for Askari below add the top star level and the hero's own multiplier, so they
        // change with either table.
        Assert.Equal(900, stats.GetUnitBaseStatHP(1, 1, Fix64.One));
        Assert.Equal(100, stats.GetUnitBaseStatATK(1, 1, Fix64.One));
        Assert.Equal(1361, stats.GetUnitBaseStatHP(askari.maxStarLvl, 1, askari.hpMul));
        Assert.Equal(4, stats.GetTeamCost(askari.maxStarLvl));
    }

    [Fact]
    public void The_computer_never_plays_worse_for_a_better_rating()
    {
        var settings = GameData.Read(Tables, Texts).Model<CombatAISettingsDataModel>().data;
        // From 0 to 5940 in steps of 60, already in rising order.
        int[] ratings = [.. Enumerable.Range(0, 100).Select(number => 60 * number)];

        // Sorting is stable, so ratings with equal values keep their order and flat stretches
        // pass. Only a step in the wrong direction moves a rating: if 60 had more randomness than
        // 0, it would come first and the lists would differ. Randomness must fall as the rating
        // rises, while the two spell credits and the accuracy must grow.
        Assert.Equal(ratings, ratings.OrderByDescending(rating => At(settings.percentRandomness, rating)));
        Assert.Equal(ratings, ratings.OrderBy(rating => At(settings.spellCreditPerTurn, rating)));
        Assert.Equal(ratings, ratings.OrderBy(rating => At(settings.maxSpellCredit, rating)));
        // The same method gives Ticket.Battle the accuracy of the computer's side.
        Assert.Equal(ratings, ratings.OrderBy(settings.AccuracyAt));

        static Fix64 At(KeyValuePair<Fix64, Fix64>[] curve, int rating) => Fix64Util.LinearInterpolatePoints(curve, rating, clamp: true);
    }

    /// <summary>A slip of the pen in one table, and whom the complaint must name.</summary>
    [Theory]
    [InlineData("heroes.csv", "Fang, ", "Fung, ", "FangStarUnitData")]
    [InlineData("heroes.csv", "Grekka, ", "Vaella, ", "VaellaStarUnitData is there 2 times")]
    [InlineData("heroes.csv", "1.35,", "1.55,", "AskariStarUnitData is off the scale")]
    [InlineData("skins.csv", " Zion, ", " Zoin, ", "ZionAllNighter: no hero ZoinStarUnitData")]
    [InlineData("skins.csv", "KongRightFloor,", "PaladinDayOff,", "PaladinDayOff is there twice")]
    [InlineData("skins.csv", "KongRightFloor,", "KongRight-Floor,", "letters and digits only")]
    [InlineData("texts/data.csv", "Skin/PaladinDayOff,", "Skin/PaladinOff,", "no text Skin/PaladinDayOff")]
    [InlineData("arenas.csv", "Pandora Kong", "Pandora", "KongStarUnitData can be found in no arena")]
    [InlineData("arenas.csv", "2300, ", "1900, ", "Arena 10 must ask for more trophies")]
    [InlineData("talks.csv", "Antonio,", "Anton,", "no hero AntonStarUnitData")]
    [InlineData("levels.csv", "2,     7,         25,      1.05,     1,     1,       30,   3,",
        "2,     7,         25,      1.05,     1,     1,       30,   ,", "Level 2 at 1 stars")]
    [InlineData("levels.csv", "1,     6,", "1,     4,", "The first team costs 5, but a new player may have 4")]
    [InlineData("chests.csv", "Wood, ", "Rare, ", "lists Rare twice")]
    [InlineData("chests.csv", "5,     ,", "5,     9,", "Wood_1 promises more cards than it holds")]
    [InlineData("store.csv", "2.99 USD,  180 GEMS", "3.99 USD,  180 GEMS", "No daily deal costs 2.99")]
    [InlineData("store.csv", "daily.5, ", "daily.3, ", "zarkona.daily.3 is there 2 times")]
    [InlineData("quests.csv", "Win,           Win,", "Win,           Lose,", "no text Quest/Lose/Title")]
    [InlineData("chests.csv", "3 min", "3 mins", "Wood: '3 mins' is no lock")]
    [InlineData("settings.json", "\"startingGold\"", "\"startingGlod\"", "MetaSettingsModel knows no startingGlod")]
    [InlineData("settings.json", "\"startingGold\": 200", "\"startingGold\": \"much\"", "settings.json")]
    [InlineData("settings.json", "\"GM\"", "\"GX\"", "quest-rewards.csv has no row X")]
    [InlineData("settings.json", "\"prop2\": \"zarkona.treasury.low\"", "\"prop2\": \"zarkona.treasury\"", "does not know the product zarkona.treasury")]
    [InlineData("settings.json", "\"chatNS\": \"/chat\"", "\"chatNS\": \"/updates\"", "The channel /updates is there 2 times")]
    [InlineData("settings.json", "\"defaultIconId_FG\": \"Goose\"", "\"defaultIconId_FG\": \"Duck\"", "No sign Duck")]
    [InlineData("heroes.csv", "Fang, ", "Fung, ", "FungStarUnitData: no text Unit/Fung/SkillActive ")]
    [InlineData("heroes.csv", "CatalinaActive,      ,  ", "CatalinaActive, CatalinaPassive,", "CatalinaStarUnitData: no text Unit/Catalina/SkillPassive")]
    [InlineData("heroes.csv", "Hero_Fang", "Hero_Fung", "FangStarUnitData: no figure Fung in ")]
    [InlineData("heroes.csv", "Hero_Fang", "Hero_Fung", "FangStarUnitData: no sign for the skill of Fung in ")]
    [InlineData("heroes.csv", "CatalinaActive,      ,  ", "CatalinaActive, CatalinaPassive,", "no sign for the passive skill of Catalina in ")]
    [InlineData("arenas.csv", " hats,", " hut,", "no text ArenaName/hut")]
    [InlineData("texts/en.csv", "Unit/Fang/SkillActiveDes,", "Unit/Fang/SkillActivDes,", "no text Unit/Fang/SkillActiveDes ")]
    [InlineData("texts/en.csv", "ChestTypes/Giant,", "ChestTypes/Gaint,", "no text ChestTypes/Giant")]
    [InlineData("texts/de.csv", "Word/Yes,", "Word/Yeah,", "de: no text Word/Yes")]
    [InlineData("texts/fr.csv", "{0}", "{7}", "where English has")]
    [InlineData("texts/ko.csv", "Word/Yes,", "Word/Yes,\u0E01", "ko: the fonts lack")]
    public void What_does_not_fit_is_named(string file, string written, string slip, string complaint)
    {
        // All tables and texts are copied first, so the slip never touches the repository and
        // everything else stays correct. The texts go into a subfolder, which is why a row can
        // name a file like texts/de.csv.
        Directory.CreateDirectory(Path.Combine(folder, "texts"));
        foreach (string table in Directory.GetFiles(Tables))
            File.Copy(table, Path.Combine(folder, Path.GetFileName(table)));
        foreach (string table in Directory.GetFiles(Texts))
            File.Copy(table, Path.Combine(folder, "texts", Path.GetFileName(table)));
        string path = Path.Combine(folder, file), text = File.ReadAllText(path);
        // When a table has been edited and no longer holds the wanted text, the test stops here
        // and says so. Otherwise IndexOf would return -1 and the cut below would fail with a
        // message that explains nothing. Spaces count too, so realigning a column can bring this
        // about.
        Assert.Contains(written, text);
        int at = text.IndexOf(written, StringComparison.Ordinal);
        // Replaces the first occurrence only. With "Fang, " found at 100, the new text is the
        // first 100 characters, then "Fung, ", then everything from 106 on. Replacing all of them
        // could keep the tables in agreement and hide the slip.
        File.WriteAllText(path, text[..at] + slip + text[(at + written.Length)..]);

        // One slip may cause several complaints, and it is enough that one contains the wanted
        // text. That is why the same slip, such as Fang to Fung, can stand in several rows with
        // different complaints.
        Assert.Contains(FindProblems(), problem => problem.Contains(complaint));
    }

    /// <summary>
    /// Problems surface in two ways: reading stops with a ContentException, whose message becomes
    /// the only entry, or the tables can be read and Checks lists what it finds. The caller need
    /// not know which. Any other exception passes through and fails the test, so a slip must be
    /// reported as a content problem and not as a crash.
    /// </summary>
    List<string> FindProblems()
    {
        try
        {
            return new Checks(GameData.Read(folder, Path.Combine(folder, "texts"))).Run(null);
        }
        catch (ContentException error)
        {
            return [error.Message];
        }
    }
}
