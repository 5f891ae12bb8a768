namespace Orvane.Zarkona.Server.Functions;

[Answers("ServerTime")]
sealed class ServerClock : ServerFunction
{
    public string? clientTime;

    protected override void Run()
    {
        Reply["serverTime"] = Now;
        // Word for word: by it the client knows which of its calls was answered.
        Reply["clientTime"] = clientTime;
    }
}
