namespace Orvane.Zarkona.Server;

/// <summary>One call of a client, while it is answered.</summary>
sealed class Call
{
    public Call(Backend backend, CallBody body)
    {
        Backend = backend;
        Body = body;
        Now = backend.Settings.Clock.GetUtcNow();
        Records = new(backend.Store, Now);
    }

    public Backend Backend { get; }
    public CallBody Body { get; }
    /// <summary>The same moment for the whole call.</summary>
    public DateTimeOffset Now { get; }
    public Records Records { get; }
    public Reply Reply { get; } = [];

    /// <summary>Whose player the client has proved to be; 0 without a token that holds.</summary>
    public uint Identify() => Backend.Accounts.Identify(Body.AccountId, Body.Token, Now);
}
