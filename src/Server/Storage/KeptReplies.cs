namespace Orvane.Zarkona.Server;

/// <summary>
/// The answers to each player's last few changes. A client that missed one sends its call again, maybe after a night,
/// and must not be charged twice.
/// </summary>
sealed class KeptReplies(Store store)
{
    const long PerPlayer = 32;

    /// <summary>Of all players: more than they ask in the minutes for which the line can hold a call up.</summary>
    const int MostAnswered = 50_000;

    /// <summary>In memory only: what is still on its way when the server ends never arrives.</summary>
    readonly HashSet<(uint, string)> answered = [];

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

    /// <summary>
    /// Whether the request was answered before, also when it changed nothing or the answer is no longer kept. The line may have
    /// held it up until long after its repetition, so it must not change anything now.
    /// </summary>
    public bool IsAnswered(uint uid, string request)
    {
        lock (answered)
            return answered.Contains((uid, request));
    }

    /// <summary>Only once all that the request did is on the disk: until then it has to be carried out when it is sent again.</summary>
    public void NoteAnswered(uint uid, string request)
    {
        if (request == "")
            return;
        lock (answered)
        {
            if (answered.Count == MostAnswered)
                answered.Clear();
            answered.Add((uid, request));
        }
    }
}
