using Microsoft.Extensions.Configuration;
using Orvane.Engine;

namespace Orvane.Zarkona.Server;

/// <summary>How a server runs. What is not set suits a server inside the game's own process.</summary>
public sealed record ServerSettings
{
    /// <summary>Where players are kept.</summary>
    public string DataFolder { get; init; } = Path.Combine(Paths.Persistent, "server");

    /// <summary>Where the files that clients load come from: "AssetBundles", with the game data in it, and the logic.</summary>
    public string ShippedFolder { get; init; } = Paths.Shipped;

    /// <summary>On this machine only; 0 for any free port.</summary>
    public int Port { get; init; }

    /// <summary>The usual settings of ASP.NET for addresses and certificates. An address among them holds over <see cref="Port"/>.</summary>
    public IConfiguration? Hosting { get; init; }

    internal bool NamesAddress => Hosting is { } hosting
        && (((string[])["urls", "http_ports", "https_ports"]).Any(key => hosting[key] is { Length: > 0 }) || hosting.GetSection("Kestrel:Endpoints").Exists());

    /// <summary>What clients must know to load files: nothing when it is empty. Made up when none is given.</summary>
    public string? BuildPassword { get; init; }

    /// <summary>New players begin after the lessons, with what those would have brought.</summary>
    public bool SkipTutorial { get; init; }

    /// <summary>What one account may ask for in the long run; for a while it may be ten times as much.</summary>
    public int CallsPerSecond { get; init; } = 100;

    /// <summary>The same for all who have not logged in yet and call from one address, together.</summary>
    public int StrangerCallsPerSecond { get; init; } = 500;

    /// <summary>What every new player is given beyond the usual, for tools that want to begin in the middle of the game.</summary>
    public Preparation? Newcomers { get; init; }

    /// <summary>For tools that want a bad day. It hears of each call, may hold it up, and names the error that it is to end with, if any.</summary>
    public Func<string, Task<string?>>? Mishaps { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>With a seed and a clock that stands, the same calls meet the same opponents, boards and chests.</summary>
    public Random Random { get; init; } = Random.Shared;
}
