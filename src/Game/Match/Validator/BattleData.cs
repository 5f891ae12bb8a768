using Orvane.Hotfix;
using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>The few data files that battles need, and the logic assembly: for programs that fight without the rest of the game.</summary>
public static class BattleData
{
    public static readonly IReadOnlyList<Type> RequiredDataTypes = [typeof(StarStatsByLevelDataModel), typeof(StarUnitDataModel)];

    /// <summary>Where the files are that come with the game.</summary>
    public static string ShippedFolder => FileStore.StreamPath("");

    /// <summary>Loads everything before it returns.</summary>
    /// <exception cref="GameError">A file is missing or damaged.</exception>
    public static void Load(string dataPath)
    {
        StaticDataService.isUseThreadedLoad = false;
        LoadAllData(dataPath);
        HotfixLoader.instance.Load(false);
        if (!HotfixLoader.instance.IsLoaded)
            throw new GameError(HotfixLoader.instance.Failure ?? "The logic assembly could not be loaded.");
    }

    /// <exception cref="GameError">A file is missing or damaged.</exception>
    public static void LoadAllData(string dataPath)
    {
        foreach (var type in RequiredDataTypes)
            LoadFile(type, dataPath);
        // Devices play with the served settings of the computer player: a folder that has them must be judged by them.
        if (File.Exists(PathOf(typeof(CombatAISettingsDataModel), dataPath)))
            LoadFile(typeof(CombatAISettingsDataModel), dataPath);
    }

    static void LoadFile(Type type, string dataPath)
    {
        string path = PathOf(type, dataPath);
        if (!File.Exists(path))
            throw new GameError($"Unable to locate {type.Name} data file at {path}!");
        var service = StaticDataService.GetInstance(type);
        service.ResetLoadState(null);
        service.OnFileLoadComplete(File.ReadAllBytes(path));
        try
        {
            service.RunModelSetup();
        }
        catch (InvalidDataException error)
        {
            throw new GameError(error.Message);
        }
        Engine.Log.Info($"{type.Name} data loaded.");
    }

    static string PathOf(Type type, string dataPath) => Path.Combine(dataPath, type.Name + ".json");
}
