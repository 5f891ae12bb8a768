using System.Text.Json.Nodes;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

/// <summary>A world with fixed dice and a clock that stands.</summary>
public abstract class WorldTest : IDisposable
{
    /// <summary>Wins every battle in the first arenas.</summary>
    protected static readonly Preparation Mighty = new() { ArenaHeroesAtLevel = 20, Chests = [] };

    protected WorldTest(bool takesLessons = false) =>
        Server = LocalServer.Start(Folder.Settings with { Clock = Clock, Random = new(7), SkipTutorial = !takesLessons });

    protected TestFolder Folder { get; } = new();
    protected StandingClock Clock { get; } = new();
    protected LocalServer Server { get; }

    public void Dispose()
    {
        Server.Dispose();
        Folder.Dispose();
        GC.SuppressFinalize(this);
    }

    private protected Task<Gamer> Join(Preparation? preparation = null) => Gamer.Join(Server, preparation);

    private protected T InWorld<T>(Func<Call, T> work) => Server.Backend.Work(work);

    /// <summary>
    /// The call is answered as a success without loot, and leaves every record, battle and mail as it was. After the clock has
    /// moved, somebody has to call once before: the time of a visit is kept too.
    /// </summary>
    protected async Task<JsonObject> AssertChangesNothing(Func<Task<JsonObject>> call)
    {
        string before = Everything();
        var reply = await call();
        Assert.True(reply.ContainsKey("updatedPlayerData"), reply.ToJsonString());
        Assert.DoesNotContain(reply, key => key.Key.Contains("loot", StringComparison.OrdinalIgnoreCase) || key.Key.EndsWith("Granted"));
        Assert.Equal(before, Everything());
        return reply;
    }

    string Everything() => string.Join('\n', Server.Backend.Store.AskAll<string>(
        "SELECT json FROM records UNION ALL SELECT json FROM history UNION ALL SELECT json FROM mail UNION ALL SELECT request FROM replies"));
}
