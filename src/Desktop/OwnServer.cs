using System.Security.Cryptography;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Desktop;

/// <summary>
/// The server inside the game's own program. It starts on another thread while the window opens, and tells the game its
/// address. Whenever the game starts over it does too, at the same address if it can, so that "Try again" finds mended files.
/// </summary>
public sealed class OwnServer : IGameHost, IDisposable
{
    readonly Queue<StringParamLoc> news = [];
    ServerSettings settings;
    Task<LocalServer>? starting;
    bool wasAsked;

    public OwnServer(ServerSettings settings)
    {
        this.settings = settings with { BuildPassword = settings.BuildPassword ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16)) };
        BuildInfo.Set("password", this.settings.BuildPassword);
        Start();
    }

    /// <summary>None unless it runs.</summary>
    public LocalServer? Server => starting is { IsCompletedSuccessfully: true } ? starting.Result : null;

    public Task GetReady()
    {
        var ready = wasAsked || starting == null ? Start() : starting;
        wasAsked = true;
        return ready;
    }

    /// <summary>Stops the one before, if there is one.</summary>
    public Task Start()
    {
        var before = starting;
        return starting = Task.Run(() =>
        {
            Stop(before);
            return Launch();
        });
    }

    public StringParamLoc Explain(Exception? failure) =>
        LocalServer.IsDiskFull(failure) ? "Error/DiskFull" : new StringParamLoc("Error/HostFailed", (object?[])[failure?.Message ?? ""]);

    public StringParamLoc? TakeNews() => news.TryDequeue(out var next) ? next : default(StringParamLoc?);

    /// <summary>Lets the calls under way finish.</summary>
    public void Dispose()
    {
        Stop(starting);
        starting = null;
    }

    static void Stop(Task<LocalServer>? server)
    {
        if (server != null && Task.WaitAny(server) == 0 && server.IsCompletedSuccessfully)
            server.Result.Dispose();
    }

    LocalServer Launch()
    {
        LocalServer server;
        try
        {
            server = LocalServer.Start(settings);
        }
        catch (IOException) when (settings.Port != 0)
        {
            // Any program may have been given the port while it was free, and may keep it for good.
            server = LocalServer.Start(settings with { Port = 0 });
        }
        settings = settings with { Port = new Uri(server.Address).Port };
        OrvRestAPI.OverrideBackendURL(server.Address);
        if (server.Recovery is { } recovery)
            news.Enqueue(recovery.Message);
        return server;
    }
}
