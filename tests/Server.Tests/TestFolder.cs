using Microsoft.Data.Sqlite;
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

    /// <param name="name">One of SavedGames.</param>
    public void TakeSave(string name) => ChangePlayers(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "SavedGames", name)));

    /// <summary>By SQL, while no server runs.</summary>
    public void ChangePlayers(string sql, string file = "players.db")
    {
        Directory.CreateDirectory(Players);
        using var connection = new SqliteConnection($"Data Source={Path.Combine(Players, file)};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        command.ExecuteNonQuery();
    }

    public LocalServer Start() => LocalServer.Start(Settings);

    public void Dispose() => Directory.Delete(Root, recursive: true);
}
