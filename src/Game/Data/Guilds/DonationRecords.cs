using System.Globalization;

namespace Orvane.Zarkona;

/// <summary>A member's request for the cards of one hero, and who has given how many so far.</summary>
public sealed class dbGuildDonation
{
    public ulong id;
    /// <summary>Who asks.</summary>
    public uint pid;
    public uint gid;
    public bool isOpen;
    public string? unitId;
    public uint maxCount;
    public DateTimeOffset createdAt;
    public DateTimeOffset updatedAt;
    /// <summary>Cards that were given and not yet collected; by <see cref="GetJsonKey"/>, like the history.</summary>
    public Dictionary<string, uint>? unclaimed;
    public Dictionary<string, dbGuildDonationHistory>? history;

    /// <summary>Cards that this device has given and the server has not yet counted.</summary>
    int Predicted => ServerScope.Current == null ? Social.GuildDonationSubWorker.GetInstance()?.GetClientPredictedDonateCount(id) ?? 0 : 0;

    public static string GetJsonKey(uint playerUid) => string.Create(CultureInfo.InvariantCulture, $"p{playerUid}");

    public int GetUnclaimedCount() => unclaimed?.Values.Sum(static count => (int)count) ?? 0;

    public int GetTotalCardsReceived() => (history?.Values.Sum(static donor => (int)donor.totalDonateCount) ?? 0) + Predicted;

    /// <summary>Whether so much time has passed that this donor may give their share again.</summary>
    public bool IsHistoryExpired(uint playerUid) => history?.GetValueOrDefault(GetJsonKey(playerUid)) is not { } donor
        || (ServerTime.Now - donor.cycleStart).TotalSeconds >= GuildDonationsManager.Rules.donationRequestCooldownSec;

    public int GetCurDonationCount(uint playerUid) => (IsHistoryExpired(playerUid) ? 0 : (int)history![GetJsonKey(playerUid)].curDonateCount) + Predicted;

    public bool IsDone() => !isOpen || GetTotalCardsReceived() >= maxCount
        || (ServerTime.Now - createdAt).TotalSeconds >= GuildDonationsManager.Rules.donationRequestValidSec;
}

/// <summary>What one donor has given to one request: in all, and since their share was last renewed.</summary>
public sealed class dbGuildDonationHistory
{
    public uint totalDonateCount;
    public uint curDonateCount;
    public DateTimeOffset cycleStart;
}

/// <summary>One of those whose cards have just been collected.</summary>
public sealed class DonationNameAndCount
{
    public string? playerName;
    public uint uid;
    public uint count;
}
