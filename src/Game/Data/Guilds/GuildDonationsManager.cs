using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Inventory;

namespace Orvane.Zarkona;

/// <summary>When a player last asked for cards and how much they gave today, and so what they may do now. Server and screens ask the same rules.</summary>
public sealed class GuildDonationsManager
{
    public const string JustLeft = "LEAVE_GUILD_COOLDOWN", OwnRequest = "CANNOT_DONATE_TO_SELF", Expired = "Donation Expired!", ShareGiven = "MAX_DONATED",
        TooFewCards = "Insufficient Cards", HeroMissing = "CANNOT_UPGRADE", DayIsFull = "DAILY_MAX";

    /// <summary>Two resets are a day apart, give or take the clocks' rounding.</summary>
    const int SecondsToAnotherDay = 86398;

    static readonly GuildsData usualRules = new();

    public DateTimeOffset lastRequestTime;
    public DateTimeOffset lastEpicRequestTime;
    public uint dailyDonationPts;
    /// <summary>The start of the day that the points belong to.</summary>
    public DateTimeOffset lastDailyPtsResetAt;
    public uint guildDonationPts;
    public DateTimeOffset lastGuildPtsResetAt;
    public DateTimeOffset lastLeaveGuildAt;

    /// <summary>The latest moment at which the day's points began anew.</summary>
    public static DateTimeOffset LatestDailyReset =>
        TodayAt(Rules.dailyDonationPtsResetHourUTC, Rules.dailyDonationPtsResetMinuteUTC, Rules.dailyDonationPtsResetSecUTC) is var reset && reset > Now
            ? reset.AddDays(-1) : reset;

    internal static GuildsData Rules => GuildsData.GetData() ?? usualRules;

    static DateTimeOffset Now => ServerTime.Now.ToUniversalTime();

    public TimeSpan GetTimeTillNextRequest() => RestOf(Rules.donationRequestCooldownSec, lastRequestTime);

    /// <summary>Outside the weekly window it only says "not now", not how long the wait is.</summary>
    public TimeSpan GetTimeTillNextEpicRequest()
    {
        var (rules, now) = (Rules, Now);
        if (RestOf(rules.donationsRequestEpicCooldownSec, lastEpicRequestTime) is { Ticks: > 0 } rest)
            return rest;
        if ((int)now.DayOfWeek == rules.donationEpicStartDayOfWeekUTC)
            return RestOf(0, TodayAt(rules.donationEpicStartHourUTC, rules.donationEpicStartMinUTC, rules.donationEpicStartSecUTC));
        bool isStillOpen = (int)now.DayOfWeek == rules.donationEpicEndDayOfWeekUTC
            && now <= TodayAt(rules.donationEpicEndHourUTC, rules.donationEpicEndMinuteUTC, rules.donationEpicEndSecUTC);
        return TimeSpan.FromSeconds(isStillOpen ? 0 : rules.donationsRequestEpicCooldownSec);
    }

    public bool CanRequestDonationOfUnit(PlayerData playerData, StarUnitData unit) =>
        GetTimeTillNextRequest() == TimeSpan.Zero && GetMaxRequestCount(playerData, unit) != 0
        && (unit.tier < StarUnitData.Tier.Epic || GetTimeTillNextEpicRequest() == TimeSpan.Zero)
        && playerData.GetPlayerUnitByTemplateID(unit.unitID)?.IsMaxLevel() == false;

    /// <summary>How many cards of this hero a request of the player's asks for.</summary>
    public static int GetMaxRequestCount(PlayerData playerData, StarUnitData unit) => ArenaOf(playerData)?.GetGuildRequestLimit(unit.tier) ?? 0;

    /// <summary>One donor's share of one request.</summary>
    public int GetMaxDonationCount(PlayerData playerData, StarUnitData? unit) => unit == null ? 0 : ArenaOf(playerData)?.GetGuildDonationLimit(unit.tier) ?? 0;

    /// <summary>None when the player may give one more card, else why not.</summary>
    public string? CanDonate(PlayerData playerData, dbGuildDonation donation)
    {
        if (RestOf(Rules.donationCooldownOnLeaveGuildSec, lastLeaveGuildAt) > TimeSpan.Zero)
            return JustLeft;
        if (playerData.uid == donation.pid)
            return OwnRequest;
        if (!donation.isOpen || (Now - donation.createdAt).TotalSeconds > Rules.donationRequestValidSec)
            return Expired;
        var unit = StarUnitData.GetByTemplateID(donation.unitId);
        if (unit == null || donation.GetCurDonationCount(playerData.uid) >= GetMaxDonationCount(playerData, unit))
            return ShareGiven;
        int cards = playerData.GetInventoryItemCount(ItemType.UNIT_SHARD, unit.unitID);
        if (cards < 1)
            return TooFewCards;
        if (playerData.GetPlayerUnitByTemplateID(unit.unitID) is not { } hero)
            return HeroMissing;
        // One card less, and a level that is within reach would be gone.
        if (cards == hero.GetShardsNeededToLevelUp())
            return TooFewCards;
        return (long)GetDailyDonationPoints() + GetDailyDonationPointByUnit(unit) > GetMaxDailyDonationPoints(playerData) ? DayIsFull : null;
    }

    public uint GetDailyDonationPoints() => (LatestDailyReset - lastDailyPtsResetAt).TotalSeconds >= SecondsToAnotherDay ? 0 : dailyDonationPts;

    public int GetMaxDailyDonationPoints(PlayerData playerData) => ArenaOf(playerData)?.GetDailyDonationPointLimit() ?? 0;

    public int GetDailyDonationPointByUnit(StarUnitData unit) => Rules.donationTierOptions?.GetValueOrDefault(unit.tier).donationPoints ?? 0;

    public TimeSpan GetTimeTillDailyDonationPointsReset() => LatestDailyReset is var reset && reset == Now ? TimeSpan.Zero : RestOf(0, reset.AddDays(1));

    static ArenaTier? ArenaOf(PlayerData player) => CurrentPlayer.season?.GetArenaTierByTrophy(player.arenaProgress?.seasonTopMmr ?? 0);

    static DateTimeOffset TodayAt(int hour, int minute, int second) =>
        new DateTimeOffset(Now.UtcDateTime.Date, TimeSpan.Zero) + new TimeSpan(hour, minute, second);

    static TimeSpan RestOf(int seconds, DateTimeOffset start) => TimeSpan.FromTicks(Math.Max(0, (TimeSpan.FromSeconds(seconds) - (Now - start)).Ticks));
}
