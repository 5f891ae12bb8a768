/*
 * Reads the tables, texts and settings.json into memory as the records that are to be written out.
 * Read is the only way to get an instance: the constructor sets up an empty model for each listed
 * type, and Read then fills them in a fixed order, partly through readers that take the
 * half-filled object and look up what came before. Settings lays a section of settings.json over a
 * record of defaults. Arenas, world, rankings and things stand beside the models as records of
 * their own. Whether it all fits together is left to Checks.
 */
using System.Text.Json;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.DynamicMarket;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Quest;

namespace Orvane.Content.Data;

/// <summary>Everything the data files will hold, one model for each file.</summary>
sealed class GameData
{
    /// <summary>The ladder of arenas. Only the server reads it: players get it with the season's dates.</summary>
    internal const string ArenaFile = "server/ArenaData.json";

    internal const string WorldFile = "server/WorldData.json";

    static readonly JsonDocumentOptions forgiving = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>
    /// Each listed type needs a constructor without parameters and must be an IStaticDataModel, or
    /// making the object fails.
    /// </summary>
    readonly Dictionary<Type, IStaticDataModel> models = StaticDataModels.All.ToDictionary(type => type,
        type => (IStaticDataModel)Activator.CreateInstance(type)!);
    /// <summary>
    /// The element reads from the memory of its JsonDocument, so that document must not be disposed
    /// while settings are still asked for.
    /// </summary>
    readonly JsonElement settings;

    internal IReadOnlyDictionary<Type, IStaticDataModel> Models => models;
    internal ArenaData Arenas { get; private set; } = new();
    internal WorldData World { get; private set; } = new();
    internal BoardsData Rankings { get; private set; } = new();
    internal SpecTypeSettings Things { get; private set; } = new();

    GameData(JsonElement settings) => this.settings = settings;

    /// <summary>
    /// The exact type is the key; a type that is not in StaticDataModels.All throws.
    /// </summary>
    internal T Model<T>() where T : IStaticDataModel => (T)models[typeof(T)];

    internal static GameData Read(string folder, string textFolder)
    {
        var data = new GameData(Understand(() => JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "settings.json")), forgiving).RootElement));

        // Stays raw CSV text in the model; Checks takes it apart when it needs single terms.
        data.Model<LocalizationDataModel>().data = ReadTexts(textFolder);
        data.Model<StarUnitDataModel>().data = Heroes.Read(folder);
        Skins.Read(folder, data);
        Levels.Read(folder, data);
        data.Model<CombatAISettingsDataModel>().data = Computer.Read(folder);
        data.Arenas = Ladder.Read(folder, data);
        data.World = Neighbourhood.Read(folder, data.Settings<WorldData, WorldData>(new()));
        data.Rankings = Boards.Read(folder, data.Settings<BoardsData, BoardsData>(new()));
        // Has to come after the arenas: which guarantees a chest keeps depends on the heroes its
        // arenas bring.
        Chests.Read(folder, data);
        data.Things = Chests.ReadThings(folder);
        data.Model<ArenaPromotionDialogDataModel>().data = Talks.Read(folder);
        data.Model<ChestUnlockClientModel>().data = data.Settings<ChestUnlockClientModel, ChestUnlockClientData>(new());
        data.Model<ABClientDataModel>().data = [data.Settings<ABClientDataModel, ClientData>(new(isEnabled: true))];
        data.Model<QuestDataModel>().data = Quests.Read(folder, data.Settings<QuestDataModel, QuestData>(new()));
        // "signs" must be there, as GetProperty throws without it, whereas a model's section may
        // be missing.
        data.Model<GuildsDataModel>().data = Guilds.Read(data.Settings<GuildsDataModel, GuildsData>(new()), data.settings.GetProperty("signs"));
        data.Model<MetaSettingsModel>().data = data.Settings<MetaSettingsModel, MetaSettingsData>(new());
        Store.Read(folder, data);
        // Passes and letters are set on the world record made above, so they must follow it; a new
        // record assigned later would lose them.
        data.World.passes = Passes.Read(folder, data);
        data.World.letters = ReadLetters();
        return data;
    }

    /// <summary>The record with everything that the settings say about its file.</summary>
    internal TRecord Settings<TModel, TRecord>(TRecord record) where TRecord : class
    {
        // Fills the given record in place and returns it. Whatever the settings do not mention
        // keeps the caller's value, such as isEnabled: true for ABClientDataModel.
        return Understand(() =>
        {
            if (!settings.TryGetProperty(typeof(TModel).Name, out var section))
                return record;
            // A setting must match a public field by its exact spelling, upper and lower case
            // included. Only the first level of the section is checked here.
            foreach (var setting in section.EnumerateObject())
                if (typeof(TRecord).GetField(setting.Name) == null)
                    throw new ContentException($"settings.json: {typeof(TModel).Name} knows no {setting.Name}");
            FullSerializerUtil.SerializerSimple.ReadInto(record, section.GetRawText());
            return record;
        });
    }

    /// <summary>What names and lines may be written in, so both fonts must have it.</summary>
    static string ReadLetters()
    {
        var fonts = ((string[])["Title", "Body"]).Select(Bundles.GetFont).ToList();
        // Goes through single UTF-16 units from the space up to U+FFFE, so no character beyond
        // those gets in. If either font is null, no letter passes and the result is empty.
        return string.Concat(Enumerable.Range(' ', char.MaxValue - ' ').Select(static number => (char)number)
            .Where(letter => !char.IsControl(letter) && fonts.TrueForAll(font => font?.CanShow(letter) == true)));
    }

    static T Understand<T>(Func<T> read)
    {
        // Only errors of JSON get the file's name here; a ContentException thrown inside passes
        // through as it is.
        try
        {
            return read();
        }
        catch (JsonException error)
        {
            throw new ContentException("settings.json: " + error.Message);
        }
    }

    /// <summary>One table after the other; each begins with its own row of columns.</summary>
    static string ReadTexts(string folder) =>
        string.Join('\n', Directory.GetFiles(folder, "*.csv").Order(StringComparer.Ordinal).Select(file => File.ReadAllText(file).TrimEnd())) + "\n";
}
