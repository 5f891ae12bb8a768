namespace Orvane.Zarkona.Server;

/// <summary>
/// Something that a player does. <see cref="ServerFunction.Run"/> changes <see cref="Player"/> as the rules say; the
/// rest happens by itself: the player is known by their token, what changed is on the disk before the client hears of
/// it as "updatedPlayerData", and a call that is sent again gets its first answer again.
/// </summary>
abstract class PlayerFunction : ServerFunction
{
    /// <summary>A client sends a call again when its player has agreed to try again, which may take them a night.</summary>
    static readonly TimeSpan replyLife = TimeSpan.FromDays(1);

    uint uid;

    protected PlayerData Player { get; private set; } = null!;

    /// <summary>The player as it was before this call, for screens that show what a reward has changed.</summary>
    protected JsonText Original { get; private set; }

    /// <summary>What else the server keeps of the player, and the player's client need not know.</summary>
    protected T Own<T>() where T : class, new() => Call.Records.Get<T>(uid);

    private protected override string Answer() => Backend.Store.Transact(() =>
    {
        uid = Call.Identify();
        if (uid == 0)
            throw new CallError("COGNITO_TOKEN_ERROR");
        if (FindReply() is { } given)
            return given;

        Original = Call.Records.TextOf<PlayerData>(uid);
        CurrentPlayer.data = Player = Call.Records.Find<PlayerData>(uid) ?? throw new InvalidDataException($"Player {uid} is missing.");
        Run();
        if (Call.Records.Save())
            Backend.Store.Do("UPDATE accounts SET changes = changes + 1 WHERE uid = @0", uid);
        Reply.TryAdd("updatedPlayerData", Call.Records.TextOf<PlayerData>(uid));
        Reply["orvlock"] = Backend.Store.Ask<uint>("SELECT changes FROM accounts WHERE uid = @0", uid);
        string reply = Reply.Write();
        KeepReply(reply);
        return reply;
    });

    string? FindReply() => Backend.Store.Ask<string>("SELECT reply FROM replies WHERE uid = @0 AND request = @1", uid, Call.Body.RequestId);

    void KeepReply(string reply)
    {
        Backend.Store.Do("DELETE FROM replies WHERE at < @0", (Now - replyLife).ToUnixTimeSeconds());
        if (Call.Body.RequestId != "")
            Backend.Store.Do("INSERT INTO replies (uid, request, reply, at) VALUES (@0, @1, @2, @3)", uid, Call.Body.RequestId, reply, Now.ToUnixTimeSeconds());
    }
}
