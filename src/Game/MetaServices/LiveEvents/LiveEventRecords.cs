using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Leaderboard;
using Orvane.Zarkona.Quest;

namespace Orvane.Zarkona.LiveEvents;

/// <summary>Something that runs for a time.</summary>
public interface ILiveEvent
{
    DateTimeOffset GetStartAt();
    DateTimeOffset GetEndAt();
}

/// <summary>One live event as the server describes it: its rules, its rewards and its pictures.</summary>
public sealed class OrvLiveEventSeasonDataClient : ILiveEvent
{
    public StringParamLoc name;
    public OrvLeaderboardSeasonDataClient? leaderboardSeasonDataClient;
    public OrvChallengeRule?[]? challengeRules;
    /// <summary>Goes back to the server, which leaves an unchanged event out.</summary>
    public uint hash;
    public OrvAssetSprite? spriteEventPoint;
    public OrvAssetSprite? spriteMainViewButton;
    public OrvAssetSprite? spriteBannerL, spriteBannerR;
    public OrvAssetSprite? spriteAccessBar;
    /// <summary>The picture that <see cref="eventPointIconText"/> shows between words.</summary>
    public AssetData? pointTextSpriteAsset;
    public string? eventPointIconText;
    /// <summary>Each takes so many points more than the one before.</summary>
    public QuestRewardSequenceMilestoneData?[]? milestones;

    public DateTimeOffset GetStartAt() => leaderboardSeasonDataClient?.start ?? default;
    public DateTimeOffset GetEndAt() => leaderboardSeasonDataClient?.end ?? default;
    public int GetSeasonId() => leaderboardSeasonDataClient?.seasonId ?? 0;
    public bool IsActive() => GetStartAt() <= ServerTime.Now && ServerTime.Now <= GetEndAt();
    public bool IsExpired() => ServerTime.Now >= GetEndAt();
}

/// <summary>The event points of one battle.</summary>
public sealed class OrvLiveEventPointsReport
{
    public int totalPoints;
    /// <summary>By the id of the rule.</summary>
    public Dictionary<string, int>? breakdown;
}
