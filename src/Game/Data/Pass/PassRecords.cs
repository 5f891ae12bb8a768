namespace Orvane.Zarkona.BattlePass;

/// <summary>How far a player has come in one season of the pass.</summary>
public sealed class dbBattlePass
{
    public uint pid;
    public string battlePassId = "";
    public bool isPurchased, isPurchasedElite;
    /// <summary>Every reward counts as claimed then.</summary>
    public bool isRewardsMailed;
    /// <summary>The highest tier claimed in each row.</summary>
    public int freeClaimIndex = -1, premiumClaimIndex = -1;
    public int goldBank;
    public int battlePassPoints;
    public DateTimeOffset updatedAt, createdAt;

    public int GetClaimIndex(bool isPremium) => isPremium ? premiumClaimIndex : freeClaimIndex;
}

/// <summary>What one battle has brought for the pass, by what earned it.</summary>
public sealed class OrvBattlePassPointsReport
{
    public const string Kills = "kills";

    public Dictionary<string, int>? breakdown;
    /// <summary>The pool for kills is empty.</summary>
    public bool isOutOfPoints;

    public bool IsHavePointsReport() => breakdown is { Count: > 0 };

    public bool IsHavePointsReportByType(string key) => breakdown?.ContainsKey(key) == true;

    public int GetTotalPoints() => breakdown?.Values.Sum() ?? 0;
}
