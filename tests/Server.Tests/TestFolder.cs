using Orvane.Engine;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

/// <summary>A folder for a server, with the game's data and logic but no bundles, deleted after the test.</summary>
public sealed class TestFolder : IDisposable
{
    public const string Password = "pass";

    public TestFolder()
    {
        Directory.CreateDirectory(Path.Combine(GameData, "server"));
        foreach (string file in Directory.GetFiles(Path.Combine(Shipped, "AssetBundles", "gamedata"), "*", SearchOption.AllDirectories)
            .Concat(Directory.GetFiles(Shipped, "LogicProject.dll*")))
            File.Copy(file, Path.Combine(Root, Path.GetRelativePath(Shipped, file)));
    }

    /// <summary>Found before any test lets the game run elsewhere.</summary>
    public static string Shipped { get; } = Paths.Shipped;

    public string Root { get; } = Directory.CreateTempSubdirectory("zarkona-").FullName;
    public string Players => Path.Combine(Root, "players");
    public string GameData => Path.Combine(Root, "AssetBundles", "gamedata");
    public ServerSettings Settings =>
        new() { DataFolder = Players, ShippedFolder = Root, BuildPassword = Password, CallsPerSecond = 10_000, SkipTutorial = true };

    /// <summary>Runs before the first test.</summary>
    [System.Runtime.CompilerServices.ModuleInitializer]
    internal static void FindShipped() => _ = Shipped;

    public LocalServer Start() => LocalServer.Start(Settings);

    public void Dispose() => Directory.Delete(Root, recursive: true);
}
