using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Desktop;

/// <summary>
/// The server inside the game's own program. It starts on another thread while the window opens, and tells the game its
/// address. Stopped or failed, it starts again with the game's next start, at the same address if it had one.
/// </summary>
public sealed class OwnServer : IGameHost, IDisposable
{
    const int SqliteFull = 13, LinuxFull = 28, WindowsFull = unchecked((int)0x80070070);

    readonly Queue<StringParamLoc> news = [];
    ServerSettings settings;
    Task<LocalServer>? starting;

    public OwnServer(ServerSettings settings)
    {
        this.settings = settings with { BuildPassword = settings.BuildPassword ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16)) };
        BuildInfo.Set("password", this.settings.BuildPassword);
        if (Paths.Unwritable is { } folder)
            news.Enqueue(new("Error/Makeshift", (object?[])[folder]));
        GetReady();
    }

    /// <summary>None unless it runs.</summary>
    public LocalServer? Server => starting is { IsCompletedSuccessfully: true } ? starting.Result : null;

    public Task GetReady() => starting is { IsFaulted: false } ? starting : starting = Task.Run(Start);

    public StringParamLoc Explain(Exception? failure) =>
        failure is SqliteException { SqliteErrorCode: SqliteFull } or IOException { HResult: LinuxFull or WindowsFull } ? "Error/DiskFull"
            : new StringParamLoc("Error/HostFailed", (object?[])[failure?.Message ?? ""]);

    public StringParamLoc? TakeNews() => news.TryDequeue(out var next) ? next : default(StringParamLoc?);

    /// <summary>Lets the calls under way finish.</summary>
    public void Dispose()
    {
        if (starting != null)
            Task.WaitAny(starting);
        Server?.Dispose();
        starting = null;
    }

    LocalServer Start()
    {
        var server = LocalServer.Start(settings);
        settings = settings with { Port = new Uri(server.Address).Port };
        OrvRestAPI.OverrideBackendURL(server.Address);
        if (server.Recovery is { } recovery)
            news.Enqueue(recovery.Message);
        return server;
    }
}
