namespace Orvane.Zarkona.Server;

/// <summary>One call of a client, while it is answered.</summary>
sealed class Call(ServerSettings settings, FileLists files, string address)
{
    public ServerSettings Settings => settings;
    public FileLists Files => files;
    /// <summary>The server's own base URL.</summary>
    public string Address => address;
    /// <summary>The same moment for the whole call.</summary>
    public DateTimeOffset Now { get; } = settings.Clock.GetUtcNow();
    public Dictionary<string, object?> Reply { get; } = [];
}
