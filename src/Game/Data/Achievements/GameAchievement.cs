/*
 * Tracks progress through a chain by the index of the current goal and the count reached for it.
 * The chain's own data is looked up by name in the static data when first needed, and the state
 * properties are worked out from both. CopyFrom takes over another record's state, and
 * IsNewerOrSame tells which of two is further on. The virtual methods do nothing here and are
 * there for subclasses to override.
 */
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>How far a player has come in one chain of goals.</summary>
public class GameAchievement(string? achievementName)
{
    public enum ChainNames
    {
        None = 0,
    }

    /// <summary>
    /// Only a chain that was found is kept; after a miss the next read searches again. Only
    /// CopyFrom clears it, so writing to achievement directly does not change a chain already
    /// found.
    /// </summary>
    AchievementChain? foundChain;

    public string? id;
    public uint pid;
    /// <summary>The chain's name.</summary>
    public string? achievement = achievementName;
    public uint progress;
    /// <summary>The goal that the player works on.</summary>
    public uint activeIndex;

    public GameAchievement() : this(null) { }

    public AchievementChain? chain =>
        foundChain ??= StaticDataService.GetInstanceModel<AchievementChainDataModel>()?.GetAchievementChainByName(achievement);

    /// <summary>
    /// With 3 goals the index runs from 0 to 2, and 3 means that all are done.
    /// </summary>
    public bool isChainCompleted => chain != null && activeIndex >= chain.achievements.Count;
    /// <summary>
    /// The completed check has to come before the indexing, which would otherwise run past the last
    /// goal.
    /// </summary>
    public bool isWaitingForClaim => chain != null && !isChainCompleted && chain.achievements[(int)activeIndex].IsCompleted(progress);
    public bool isHidden => chain == null || chain.hidden;
    public int CountNumChain() => chain?.achievements.Count ?? 0;

    /// <summary>
    /// The index decides first: goal 2 with progress 0 is newer than goal 1 with progress 50.
    /// </summary>
    public bool IsNewerOrSame(GameAchievement compareAgainst) =>
        activeIndex > compareAgainst.activeIndex || (activeIndex == compareAgainst.activeIndex && progress >= compareAgainst.progress);

    public void CopyFrom(GameAchievement toCopy)
    {
        // A mismatch is only logged; the copy goes on and takes the other name as well.
        if (achievement != toCopy.achievement)
            Log.Error($"[GameAchievement].CopyFrom mismatched achievement: {achievement} vs {toCopy.achievement}");
        id = toCopy.id;
        pid = toCopy.pid;
        achievement = toCopy.achievement;
        progress = toCopy.progress;
        activeIndex = toCopy.activeIndex;
        // The name may have changed, so the next read has to search anew.
        foundChain = null;
    }

    /// <summary>
    /// TryParse also accepts numbers, so "7" would pass as a value without a name; IsDefined turns
    /// it into None.
    /// </summary>
    public static ChainNames GetChainTypeFromName(string chainNameString) =>
        Enum.TryParse<ChainNames>(chainNameString, ignoreCase: true, out var name) && Enum.IsDefined(name) ? name : ChainNames.None;

    public static GameAchievement GetNewAchievementByType(ChainNames chainName)
    {
        if (chainName == ChainNames.None)
            throw new ArgumentException("None is not supported");
        Log.Error("[GameAchievement].GetNewAchievementByType unsupported type: " + chainName);
        return new(chainName.ToString());
    }

    // The server counts no achievements, so there is nothing to tell it and nothing to claim.
    public void UpdateServer(int predictedProgress, Action<string?>? doneCallback) { }
    /// <summary>
    /// Neither method calls doneCallback, so no caller may wait for it.
    /// </summary>
    public void ClaimReward(int claimIndex, Action<string?, LootData.Chest[]?>? doneCallback) { }

    // What a kind of achievement may listen to.
    public virtual void AddServerUpdateParams(Dictionary<string, object?> serverParams) { }
    public virtual bool IsHaveGoto() => false;
    public virtual void Goto() { }
    public virtual void OnAchievementLoaded() { }
    public virtual void OnFacebookLoggedIn(string fbID, string fbAccessToken) { }
    public virtual void OnFacebookGotFriends(int numFriends) { }
    public virtual void OnFriendsListUpdated(int totalConfirmedFriends) { }
    public virtual void OnPlayerDataChanged(PlayerData newPlayerData) { }
    public virtual void OnEndOfGame(string eventID, DungeonDifficulty eventDifficulty, GameStatsTracker gameStats, bool isVictory) { }
    public virtual void OnQuickLoot(string eventName, DungeonDifficulty difficulty) { }
    public virtual void OnIapPurchaseVerified(string productID, IReadOnlyList<LootData.Chest> chestsGranted) { }
    public virtual void OnGuildIdChanged() { }
}
