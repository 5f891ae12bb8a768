/*
 * Fills the given QuestData with objectives from quests.csv, all under one branch named "All", and
 * with reward sequences from quest-rewards.csv.
 */
using System.Globalization;
using Orvane.Zarkona.Quest;

namespace Orvane.Content.Data;

static class Quests
{
    internal static QuestData Read(string folder, QuestData quests)
    {
        quests.objectives = QuestDefinitionBranchNode.Create("All", [.. Table.Read(folder, "quests.csv").Select(Make)]);
        // Reward rows with the same "row" cell form one sequence, with milestones in table order;
        // the first character of that cell identifies it.
        quests.rewardSequences = [.. Table.Read(folder, "quest-rewards.csv").GroupBy(row => row["row"]).Select(rewards =>
            QuestRewardSequenceData.Create(rewards.Key[0], 1, [.. rewards.Select(row =>
                QuestRewardSequenceMilestoneData.Create(row.Item("reward"), (short)row.Int("points")))], 0, null))];
        return quests;
    }

    static QuestDefinitionNode Make(Row row)
    {
        string title = $"Quest/{row["words"]}/Title", text = $"Quest/{row["words"]}/Text";
        int[] times = Array.ConvertAll(row.Words("times"), word => int.Parse(word, CultureInfo.InvariantCulture));
        // An empty element makes a plain quest; otherwise the element and the number of heroes are
        // passed along as well.
        return row.IsEmpty("element")
            ? QuestDefinitionLeafNode.Create(row["quest"], title, text, times)
            : QuestDefinitionSpecialLeafNode.Create(row["quest"], times, row.ReadElement("element").ToString(), row.Int("heroes"), title, text);
    }
}
