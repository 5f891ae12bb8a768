using Orvane.Zarkona;
using Orvane.Zarkona.Quest;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

/// <summary>A folder for a server, with the little data that one needs, deleted after the test.</summary>
public sealed class TestFolder : IDisposable
{
    public const string Password = "pass";

    public TestFolder()
    {
        Directory.CreateDirectory(GameData);
        Write(new StarUnitDataModel { data = [new() { unitID = "Ann", startingLvl = 1 }, new() { unitID = "Bob", startingLvl = 4 }] });
        Write(new MetaSettingsModel { data = new() { startingGold = 200, startingGems = 100, startingUnitTypes = ["Bob", "Ann"], initialTutorialChain = "T1", startingTutorials = ["T1"] } });
        Write(new ChestUnlockClientModel { data = new() { maxChestSlots = 4, maxFreeChests = 2 } });
        Write(new QuestDataModel { data = new() { firstSequenceSymbol = "A" } });
    }

    public string Root { get; } = Directory.CreateTempSubdirectory("zarkona-").FullName;
    public string Players => Path.Combine(Root, "players");
    public string GameData => Path.Combine(Root, "AssetBundles", "gamedata");
    public ServerSettings Settings => new() { DataFolder = Players, ShippedFolder = Root, BuildPassword = Password, CallsPerSecond = 10_000 };

    public LocalServer Start() => LocalServer.Start(Settings);

    public void Dispose() => Directory.Delete(Root, recursive: true);

    void Write(IStaticDataModel model) => File.WriteAllBytes(Path.Combine(GameData, model.GetType().Name + ".json"), model.ToExportFormat());
}
