namespace Orvane.Zarkona.Server.Functions;

/// <summary>
/// Every start of the game asks this while it still logs in, maybe with a token that no longer holds. Then it gets no
/// player, and asks again after the login.
/// </summary>
[Answers("GetPlayerData")]
sealed class GetPlayerData : ServerFunction
{
    /// <summary>The account's id.</summary>
    public string? playerID;

    /// <summary>A battle that is still being reported was not left.</summary>
    internal override bool RunsAlone => true;

    protected override void Run()
    {
        uint uid = Identify();
        if (uid == 0 || playerID != Body.AccountId)
            return;
        // No start leads back into a battle. Settled only by the next search, it would cost its trophies days later.
        // But a start that the line held up may arrive in the next battle.
        if (Call.Records.Find<Tickets>(uid)?.open?.entered != null && !Backend.Replies.IsAnswered(uid, Body.RequestId))
            Backend.Work(call =>
            {
                Tickets.SettleLeft(call.Visit(uid));
                return true;
            });
        Backend.Replies.NoteAnswered(uid, Body.RequestId);
        Reply["playerData"] = Call.Records.TextOf<PlayerData>(uid);
    }
}

/// <summary>The player anew, after a long pause.</summary>
[Answers("ReadOnlyPlayerData")]
sealed class ReadOnlyPlayerData : PlayerQuery
{
    protected override void Run() => Reply["playerData"] = Original;
}

/// <summary>What everybody may know of some accounts, to choose one of them.</summary>
[Answers("PlayerDataQuery")]
sealed class PlayerDataQuery : ServerFunction
{
    /// <summary>Those of one device, which seldom has two.</summary>
    const int MaxAccounts = 10;

    public string[] accountIDs = [];

    protected override void Run()
    {
        var found = new List<PlayerDataSimple>();
        foreach (string id in accountIDs.Distinct().Take(MaxAccounts))
            if (Call.Records.Find<PlayerData>(Backend.Accounts.Find(id)) is { } player)
                found.Add(new()
                {
                    uid = player.uid,
                    id = player.id,
                    playerName = player.playerName,
                    isNameHighlight = player.cosmetics?.IsHaveNameHighlight() ?? false,
                    createdAt = player.createdAt,
                    updatedAt = player.updatedAt,
                    teamLvl = player.teamLvl,
                });
        Reply["playerDataList"] = found;
    }
}
