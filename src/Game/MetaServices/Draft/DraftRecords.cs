using Orvane.Mordrel.Localize;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.Zarkona.DraftMode;

/// <summary>What a win brings to the team, beside its rewards.</summary>
public enum DraftModeRelicTypes { None = 0, LevelUp = 1, Major = 2 }

/// <summary>One draft as the server describes it: its days, its prices, its rewards and its pictures.</summary>
public sealed class OrvDraftModeDataClient : ILiveEvent
{
    public int seasonId;
    public StringParamLoc name;
    public uint hash;
    public DateTimeOffset start, end;
    /// <summary>One for each win.</summary>
    public OrvDraftModeRewardTier[] rewards = [];
    /// <summary>How many wins there may be by the end of each day.</summary>
    public int[] maxWinsByDays = [];
    public short keysRefreshHour;
    public LootData.Chest? refreshKeyCost;
    public short numRefreshKeys;
    /// <summary>What each day begins with.</summary>
    public short maxKeys;
    public LootData.Chest? premiumRewardCost;
    public short teamSize = 5;
    public short levelUpTimes = 2;
    public OrvAssetSprite? spriteAccessBar, spriteBannerR, spriteBannerL;

    public DateTimeOffset GetStartAt() => start;

    public DateTimeOffset GetEndAt() => end;

    public int GetMaxWinsToday() => maxWinsByDays[Math.Clamp((ServerTime.Now - start).Days, 0, maxWinsByDays.Length - 1)];

    /// <summary>The last win's paid reward, else its free one.</summary>
    public LootData.Chest? GetTopReward() => rewards is [.., var last] ? last.premium ?? last.free : null;
}

/// <summary>What one win gives.</summary>
public sealed class OrvDraftModeRewardTier
{
    public LootData.Chest? free, premium;
    public DraftModeRelicTypes relicType;

    public static OrvDraftModeRewardTier Create(LootData.Chest? free, LootData.Chest? premium, DraftModeRelicTypes relicType) =>
        new() { free = free, premium = premium, relicType = relicType };

    public LootData.Chest? GetReward(bool isPremium) => isPremium ? premium : free;
}

/// <summary>How far the player is in the present draft. Wins are counted from 0 where they are named.</summary>
public sealed class DraftModeSessionInfo
{
    public bool isPremium;
    /// <summary>The last win that is settled; -1 for none.</summary>
    public short freeClaimIndex, premiumClaimIndex, relicClaimIndex;
    /// <summary>Without the keys of a day that has begun since <see cref="lastKeysAt"/>.</summary>
    public short numKeysLeft;
    public short wins;
    /// <summary>The oldest first; true for a win.</summary>
    public bool[] recentBattles = [];
    public DateTimeOffset lastKeysAt;
    public string[] relics = [];
    public uint hash;

    /// <summary>What came of each of today's keys; nothing for one that is not used.</summary>
    public bool?[] GetBattleResults(int maxKeys)
    {
        var results = new bool?[maxKeys];
        int used = maxKeys - numKeysLeft, first = recentBattles.Length - used;
        for (int i = Math.Max(0, -first); i < Math.Min(used, maxKeys); i++)
            results[i] = recentBattles[first + i];
        return results;
    }

    public int GetClaimIndex(bool isPremiumTrack) => isPremiumTrack ? premiumClaimIndex : freeClaimIndex;

    /// <summary>The win after one that is settled; -1 until it is won.</summary>
    public int GetWinAfter(int claimIndex) => Math.Max(claimIndex + 1, 0) is var next && next < wins ? next : -1;

    /// <summary>What a player with this team has to do next, while the draft runs.</summary>
    public DraftModeState GetNextStep(OrvDraftModeDataClient draft, DraftModeTeamInfo team) =>
        team.GetDraftedUnitCount() < draft.teamSize ? DraftModeState.DraftUnit
        : wins >= draft.rewards.Length ? DraftModeState.AllDone
        : relicClaimIndex >= wins - 1 ? DraftModeState.ReadyToBattle
        : draft.rewards[relicClaimIndex + 1].relicType switch
        {
            DraftModeRelicTypes.LevelUp => DraftModeState.LevelUp,
            DraftModeRelicTypes.Major => DraftModeState.ChooseRelic,
            _ => DraftModeState.ReadyToBattle,
        };
}

/// <summary>The heroes who were picked. They are lent for this draft, and none of the player's own.</summary>
public sealed class DraftModeTeamInfo
{
    /// <summary>Their ids by place.</summary>
    public string[]? team;
    public PlayerUnitData[]? units;
    public uint hash;

    public int GetDraftedUnitCount() => units?.Length ?? 0;

    public int GetDraftedUnitIndex(string? unitId) => team == null || string.IsNullOrEmpty(unitId) ? -1 : Array.IndexOf(team, unitId);

    public PlayerUnitData? GetDraftedUnit(int index) => GetDraftedUnitById(team?.ElementAtOrDefault(index));

    public PlayerUnitData? GetDraftedUnitById(string? instanceId) =>
        team == null || string.IsNullOrEmpty(instanceId) ? null : Array.Find(units ?? [], hero => hero.id == instanceId);

    public PlayerUnitData?[]? GetTeam() => team == null ? null : Array.ConvertAll(team, GetDraftedUnitById);
}
