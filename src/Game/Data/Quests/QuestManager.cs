using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona.Quest;

/// <summary>A player's daily quests, and the points they have earned toward the next milestone.</summary>
public sealed class QuestManager
{
    /// <summary>One for each place; none where a place is empty.</summary>
    public QuestObjective?[]? objectives;
    /// <summary>The symbol of the player's row of rewards.</summary>
    public string? rewardChar;
    public short questPts;
    /// <summary>How many milestones were claimed.</summary>
    public short claimIndex;
    public short questPtsToGen;
    public DateTimeOffset lastPtsTime;
    /// <summary>How many quests were replaced, which sets the price of the next.</summary>
    public short numReload;
    public short numForceNew;

    public DateTimeOffset GetNewQuestPointsTime() => lastPtsTime.AddSeconds(Data?.questPtsCdSec ?? 0);

    public TimeSpan GetTimeTillNewQuestPoints()
    {
        var left = GetNewQuestPointsTime() - ServerTime.Now;
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    public QuestRewardSequenceData? GetRewardSequence() => Data?.GetRewardSequenceDataBySymbol(rewardChar);
    public bool IsMilestoneRewardClaimed(int milestoneIndex) => milestoneIndex < claimIndex;

    public bool IsCanClaimNextMilestone()
    {
        var milestones = GetRewardSequence()?.milestones;
        return milestones != null && claimIndex < milestones.Length && questPts >= milestones.Take(claimIndex + 1).Sum(milestone => milestone.points);
    }

    public LootData.Chest? GetReloadQuestObjectiveCost() => Data?.GetReloadObjectiveCost(numReload);
    public LootData.Chest? GetForceNewQuestObjectiveCost() => Data?.newQuestCost;

    public bool IsCanClaimAnyObjective() => Array.Exists(objectives ?? [], objective => objective != null && objective.progress >= objective.maxProgress);
    public bool IsHaveEmptyObjective() => Array.Exists(objectives ?? [], objective => objective == null);
    public bool IsHaveObjective() => Array.Exists(objectives ?? [], objective => objective != null);

    static QuestData? Data => QuestData.GetData();
}

/// <summary>One quest and how far it has come.</summary>
public sealed class QuestObjective
{
    public string uid = null!;
    public short progress;
    public short maxProgress;
    public short pts;
    public short gold;
    /// <summary>The hero that the quest is about, if any.</summary>
    public string? specialValue;

    public QuestDefinitionNode? GetQuestDefinitionNode() => QuestData.GetData()?.GetDefinitionByUid(uid);
    public string? GetTitle() => GetQuestDefinitionNode() is QuestDefinitionLeafNode leaf ? ((StringParamLoc)leaf.title).ToString() : null;

    /// <summary>A text about a hero names it in the place of "_X1".</summary>
    public string? GetDescription() =>
        (GetQuestDefinitionNode() as QuestDefinitionLeafNode)?.GetDescription(maxProgress).ToString() is not { } text ? null
        : GetUnit() is { } unit ? text.Replace("_X1", TooltipConstants.ToColorString(unit.GetUnitName(), unit.element))
        : text;

    public StarUnitData? GetUnit() => StarUnitData.GetByTemplateID(specialValue);
    public LootData.Chest[] GetRewards() => [LootData.Chest.ChestQuestPoints(pts), LootData.Chest.ChestGold(gold)];
}
