namespace Orvane.Zarkona.Server;

/// <summary>What all functions share.</summary>
sealed class Backend : IDisposable
{
    public Backend(ServerSettings settings)
    {
        Settings = settings;
        Files = new(settings.ShippedFolder);
        Data = new(settings.ShippedFolder);
        Store = new(settings.DataFolder);
        Accounts = new(Store);
        Push = new(this);
    }

    public ServerSettings Settings { get; }
    public FileLists Files { get; }
    public DataFiles Data { get; }
    public Store Store { get; }
    public Accounts Accounts { get; }
    public PushChannel Push { get; }

    /// <summary>The server's own base URL, known once it listens.</summary>
    public string Address { get; set; } = "";

    public void Dispose() => Store.Dispose();
}
