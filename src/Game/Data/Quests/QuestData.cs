/*
 * Holds the quest tree, the reward rows and the prices that QuestManager and QuestObjective read
 * through GetData, which is null while no model is there. Quests are found by uid in an index that
 * is built from the tree at the first lookup and then kept. Reward rows are searched by symbol,
 * and their milestones store points as steps, so a total has to be summed.
 */
namespace Orvane.Zarkona.Quest;

/// <summary>All quests there are, what they cost to change, and what their points lead to.</summary>
public sealed class QuestData
{
    public const char SYMBOL_GOLDEN = 'A';
    public const char SYMBOL_CROWN = 'C';
    public const char SYMBOL_GIANT = 'G';
    public const char SYMBOL_MAGICAL = 'M';
    public const char SYMBOL_RARE = 'R';

    public QuestRewardSequenceData[]? rewardSequences;
    public string? firstSequenceSymbol;
    public string? firstSequenceSymbolEven;
    public string? firstSequenceSymbolOdd;
    public string? fillerBaselineSymbols;
    public string? fillerOthersSymbols;
    public QuestDefinitionNode? objectives;
    public List<int[]>? goldRewards;
    public int questPtsPerDay = 10;
    public int questPtsCdSec = 86400;
    /// <summary>By how many were replaced before.</summary>
    public LootData.Chest[] reloadCostByIndex = [LootData.Chest.ChestGems(0), LootData.Chest.ChestGems(10)];
    public LootData.Chest newQuestCost = LootData.Chest.ChestGems(25);
    public bool[] challengeQuestsMode = [true, true];
    public uint minUidChallengeQuestMode = uint.MaxValue;

    /// <summary>
    /// Built once from objectives; a later change to the tree is not seen by lookups on this
    /// object.
    /// </summary>
    Dictionary<string, QuestDefinitionNode>? byUid;

    public static QuestData? GetData() => StaticDataService.GetInstanceModel<QuestDataModel>()?.data;

    /// <summary>
    /// Groups are indexed along with quests, so the result may be a branch; an unknown uid gives
    /// null.
    /// </summary>
    public QuestDefinitionNode? GetDefinitionByUid(string uid) => (byUid ??= Index()).GetValueOrDefault(uid);

    /// <summary>
    /// The first row with the symbol wins, and null comes back when there is none.
    /// </summary>
    public QuestRewardSequenceData? GetRewardSequenceDataBySymbol(string? symbol) =>
        Array.Find(rewardSequences ?? [], sequence => sequence.symbol == symbol);

    /// <summary>
    /// Past the end of the list the last price goes on: with the default costs, 0 replacements give
    /// 0 gems, 1 gives 10, and 5 still gives 10. A negative number or an empty list gives null.
    /// </summary>
    public LootData.Chest? GetReloadObjectiveCost(int numTimes) =>
        numTimes < 0 || reloadCostByIndex.Length == 0 ? null : reloadCostByIndex[Math.Min(numTimes, reloadCostByIndex.Length - 1)];

    Dictionary<string, QuestDefinitionNode> Index()
    {
        var index = new Dictionary<string, QuestDefinitionNode>();
        var waiting = new Queue<QuestDefinitionNode>();
        if (objectives != null)
            waiting.Enqueue(objectives);
        // Walks the tree level by level with a queue instead of recursion; leaves and branches
        // without children add nothing to it.
        while (waiting.TryDequeue(out var node))
        {
            // Add throws on a repeated uid, so uids must be unique across the whole tree, groups
            // included.
            index.Add(node.uid, node);
            foreach (var child in (node as QuestDefinitionBranchNode)?.children ?? [])
                waiting.Enqueue(child);
        }
        return index;
    }
}

public sealed class QuestDataModel : StaticDataModel<QuestData?>
{
    protected override bool MultithreadNonBlocking => true;

    /// <summary>The old quests stay until the new ones have been read.</summary>
    public override void Reset() { }
}

/// <summary>A row of rewards, each for some more quest points.</summary>
public sealed class QuestRewardSequenceData
{
    public string symbol = "";
    public QuestRewardSequenceMilestoneData[] milestones = [];
    public short num;
    public int minMMR;
    public string? replacementSymbol;

    /// <summary>
    /// The symbol is kept as a one-letter string because the lookup by symbol compares strings.
    /// </summary>
    public static QuestRewardSequenceData Create(char symbol, short num, QuestRewardSequenceMilestoneData[] milestones,
        int minMMR, string? replacementSymbol) =>
        new() { symbol = symbol.ToString(), num = num, milestones = milestones, minMMR = minMMR, replacementSymbol = replacementSymbol };

    /// <summary>
    /// Gives the points needed to reach the last milestone: steps of 10, 20 and 30 make 60. The sum
    /// must fit a short, at most 32767.
    /// </summary>
    public short GetTotalPoints() => (short)milestones.Sum(milestone => milestone.points);
}

public sealed class QuestRewardSequenceMilestoneData
{
    /// <summary>Beyond the milestone before.</summary>
    public short points;
    public LootData.Chest? reward;

    public static QuestRewardSequenceMilestoneData Create(LootData.Chest reward, short points) => new() { reward = reward, points = points };
}
