using Orvane.Zarkona.Quest;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>Something done with the player's quests, which travel with the player.</summary>
abstract class QuestFunction : PlayerFunction
{
    protected QuestManager Quests => Player.quest!;

    protected QuestObjective At(int place) => Require(Quests.objectives!.ElementAtOrDefault(place));
}

/// <summary>No query: the day may have turned in a call that told the client nothing, so the player is always sent.</summary>
[Answers("Quest", "List")]
sealed class ListQuests : QuestFunction
{
    protected override void Run() { }
}

[Answers("Quest", "ClaimObjective")]
sealed class ClaimObjective : QuestFunction
{
    public int objectiveIndex = -1;

    protected override void Run()
    {
        var quest = At(objectiveIndex);
        Require(quest.progress >= quest.maxProgress);
        Quests.objectives![objectiveIndex] = null;
        Ledger.Grant(quest.GetRewards());
        Me.Did(new ClaimedQuest(quest.pts));
    }
}

/// <summary>With the last of a row the next row begins, and keeps the points that were over.</summary>
[Answers("Quest", "ClaimMilestone")]
sealed class ClaimMilestone : QuestFunction
{
    public int milestoneIndex = -1;

    protected override void Run()
    {
        Require(milestoneIndex == Quests.claimIndex && Quests.IsCanClaimNextMilestone());
        var row = Quests.GetRewardSequence()!;
        Ledger.Grant(row.milestones[Quests.claimIndex++].reward);
        if (Quests.claimIndex < row.milestones.Length)
            return;
        string order = Call.World.questRows;
        Quests.questPts -= row.GetTotalPoints();
        (Quests.claimIndex, Quests.rewardChar) = (0, order[++Own<QuestRows>().finished % order.Length].ToString());
    }
}

[Answers("Quest", "ObjectiveReload")]
sealed class ObjectiveReload : QuestFunction
{
    public int objectiveIndex = -1;

    protected override void Run()
    {
        var quest = At(objectiveIndex);
        Require(quest.progress < quest.maxProgress);
        Ledger.Charge(Quests.GetReloadQuestObjectiveCost());
        Quests.numReload++;
        Quests.objectives![objectiveIndex] = DailyQuests.Draw(Me, objectiveIndex, Call);
    }
}

/// <summary>Fills the first empty place.</summary>
[Answers("Quest", "ObjectiveForceNew")]
sealed class ObjectiveForceNew : QuestFunction
{
    protected override void Run()
    {
        int place = Array.IndexOf(Quests.objectives!, null);
        Require(place >= 0 && Me.IsPastLessons);
        Ledger.Charge(Quests.GetForceNewQuestObjectiveCost());
        Quests.numForceNew++;
        Quests.objectives![place] = DailyQuests.Draw(Me, place, Call);
    }
}
