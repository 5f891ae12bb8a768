namespace Orvane.Zarkona.Server;

/// <summary>What all functions share.</summary>
sealed class Backend(ServerSettings settings) : IDisposable
{
    public ServerSettings Settings => settings;
    public Store Store { get; } = new(settings.DataFolder);
    public Accounts Accounts => field ??= new(Store);
    public FileLists Files { get; } = new(settings.ShippedFolder);
    public DataFiles Data { get; } = new(settings.ShippedFolder);

    /// <summary>The server's own base URL, known once it listens.</summary>
    public string Address { get; set; } = "";

    public void Dispose() => Store.Dispose();
}
