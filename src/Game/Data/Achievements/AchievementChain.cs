/*
 * Describes chains of goals with their rewards, and the model that holds the loaded list of them.
 * A chain's achievements are in playing order, because GameAchievement points into that list by
 * index and asks the goal there whether it is completed. The model finds chains by name or picks
 * out those on offer.
 */
using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona;

/// <summary>Goals that follow one another.</summary>
public sealed class AchievementChain
{
    public string name = "";
    public bool active;
    public string? title;
    public DateTimeOffset availableDate;
    public List<AchievementData> achievements = [];
    public bool accumulative;
    public string[]? linkedIAPPackageIDs;
    /// <summary>Not offered.</summary>
    public bool hidden;

    public AchievementChain() { }

    /// <summary>
    /// The enum value is stored as its text, which is what the model's lookup compares. The goals
    /// come afterwards, through Add.
    /// </summary>
    public AchievementChain(
        GameAchievement.ChainNames name, string title, DateTimeOffset availableDate, bool accumulative, bool active, string[]? linkedIAPPackageIDs, bool hidden)
    {
        (this.name, this.title, this.availableDate) = (name.ToString(), title, availableDate);
        (this.accumulative, this.active, this.linkedIAPPackageIDs, this.hidden) = (accumulative, active, linkedIAPPackageIDs, hidden);
    }

    public void Add(AchievementData achievement) => achievements.Add(achievement);
    /// <summary>
    /// The date itself counts as available. The active flags and dates of the single goals are not
    /// asked.
    /// </summary>
    public bool IsActive() => active && availableDate <= ServerTime.Now;
    public bool IsPackageDealAvailable() => false;
}

/// <summary>One goal and what it pays.</summary>
public sealed class AchievementData
{
    public string name = "";
    public bool active;
    public StringParamLoc title;
    public StringParamLoc description;
    public int goal;
    public string? goalData;
    public List<LootData.Chest> rewards = [];
    public DateTimeOffset availableDate;

    public AchievementData() { }

    public AchievementData(
        string name, StringParamLoc title, StringParamLoc description, int goal, List<LootData.Chest> rewards, DateTimeOffset availableDate, bool active)
    {
        (this.name, this.title, this.description, this.goal) = (name, title, description, goal);
        (this.rewards, this.availableDate, this.active) = (rewards, availableDate, active);
    }

    public AchievementData(
        string name, StringParamLoc title, StringParamLoc description, int goal, LootData.Chest reward, DateTimeOffset availableDate, bool active)
        : this(name, title, description, goal, [reward], availableDate, active) { }

    /// <summary>
    /// The uint and the int are compared as long, so nothing wraps. With a goal of 10, progress 9
    /// is not enough and 10 is; a goal of 0 is met from the start.
    /// </summary>
    public bool IsCompleted(uint progress) => progress >= goal;
    public string GetTitle() => title.ToString();
    public string GetDescription() => description.ToString();
}

public sealed class AchievementChainDataModel : StaticDataModel<List<AchievementChain>?>
{
    protected override bool MultithreadNonBlocking => true;

    public override void Reset() => data = [];
    /// <summary>
    /// A value of another type becomes null, not an empty list, so the readers below allow for
    /// null.
    /// </summary>
    public override void SetValue(object? value) => data = value as List<AchievementChain>;

    public List<AchievementChain>? GetAllAchievementChains() => data;

    /// <summary>
    /// Case matters, and the first match wins.
    /// </summary>
    public AchievementChain? GetAchievementChainByName(string? name) =>
        string.IsNullOrEmpty(name) ? null : data?.Find(chain => chain.name == name);

    /// <summary>
    /// A new list, empty when there is no data, so the caller may change it without touching the
    /// model.
    /// </summary>
    public List<AchievementChain> GetAllActiveNonHiddenChains() => data?.FindAll(chain => !chain.hidden && chain.IsActive()) ?? [];
}
