namespace Orvane.Zarkona;

/// <summary>A building that gains room with each level, and what each level is built from.</summary>
public sealed class TownUpgradeData
{
    public string id = "";
    public int[] extraSlotsByLevel = [];
    public List<KeyValuePair<string, int>[]> upgradeIngredients = [];
    public int maxLevel;

    public int MaxLevel() => extraSlotsByLevel.Length;
    public int ExtraSpaceByLevel(int level) => extraSlotsByLevel[level];

    /// <summary>What it takes to reach a level, or none when that level cannot be built.</summary>
    public KeyValuePair<string, int>[]? IngredientsToLevel(int level) =>
        level >= 1 && level <= upgradeIngredients.Count ? upgradeIngredients[level - 1] : null;
}
