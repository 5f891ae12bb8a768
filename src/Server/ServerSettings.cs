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

    /// <summary>What clients must know to load files; made up when none is given.</summary>
    public string? BuildPassword { get; init; }

    /// <summary>New players begin after the first lessons.</summary>
    public bool SkipTutorial { get; init; } = true;

    /// <summary>What one client may ask for in the long run; for a while it may be ten times as much.</summary>
    public int CallsPerSecond { get; init; } = 100;

    public TimeProvider Clock { get; init; } = TimeProvider.System;
    public Random Random { get; init; } = Random.Shared;
}
