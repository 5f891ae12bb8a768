namespace Orvane.Zarkona.Server;

/// <summary>
/// The answers to each player's last few changes. A client that missed one sends its call again, maybe after a night,
/// and must not be charged twice.
/// </summary>
sealed class KeptReplies(Store store)
{
    const long PerPlayer = 32;

    public string? Find(uint uid, string request) => request == "" ? null
        : store.Ask<string>("SELECT reply FROM replies INDEXED BY replies_request WHERE place >= @0 AND place < @1 AND request = @2",
            uid * PerPlayer, (uid + 1) * PerPlayer, request);

    /// <param name="change">The number of the player's change.</param>
    public void Keep(uint uid, uint change, string request, string reply)
    {
        if (request != "")
            store.Do("INSERT INTO replies (place, request, reply) VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET request = @1, reply = @2",
                uid * PerPlayer + change % PerPlayer, request, reply);
    }
}
