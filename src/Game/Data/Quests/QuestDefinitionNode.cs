using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Quest;

/// <summary>A quest, or a group of them.</summary>
public class QuestDefinitionNode
{
    public string uid = null!;
}

public sealed class QuestDefinitionBranchNode : QuestDefinitionNode
{
    public QuestDefinitionNode[]? children;

    public static QuestDefinitionBranchNode Create(string uid, QuestDefinitionNode[] children) => new() { uid = uid, children = children };
}

/// <summary>A quest: do something so many times.</summary>
public class QuestDefinitionLeafNode : QuestDefinitionNode
{
    public string title = null!;
    /// <summary>The term of the description; {0} is how many times.</summary>
    public string term = null!;
    public int[]? progressNeeded;

    public static QuestDefinitionLeafNode Create(string uid, string title, string term, int[] progressNeeded) =>
        new() { uid = uid, title = title, term = term, progressNeeded = progressNeeded };

    public virtual StringParamLoc GetDescription(int progressNeeded) => new(term, [progressNeeded]);
}

/// <summary>A quest about one element, which is {1} in its description; {2} is its special value.</summary>
public sealed class QuestDefinitionSpecialLeafNode : QuestDefinitionLeafNode
{
    public string specialType = null!;
    public int specialValue;

    public static QuestDefinitionSpecialLeafNode Create(string uid, int[] progressNeeded, string specialType, int specialValue, string title, string term) =>
        new() { uid = uid, progressNeeded = progressNeeded, specialType = specialType, specialValue = specialValue, title = title, term = term };

    public override StringParamLoc GetDescription(int progressNeeded)
    {
        StringParamLoc element = "TileElement/" + Enum.Parse<TileElement>(specialType, ignoreCase: true);
        return new(term, [progressNeeded, element, specialValue]);
    }
}
