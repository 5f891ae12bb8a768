/*
 * Decides which drops a rarity number applies to. The base class carries the number and matches
 * nothing; the subclasses override IsMatch to test the drop's level, its template's tier or its
 * type string. SummonRarityWithChildrenData joins rules, nested ones too, and matches only when
 * all of them do; the children's own numbers are not read in that case.
 */
using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>How rare a drop counts as: a rule that says which drops it is about.</summary>
public class SummonRarityData(short summonedRarity)
{
    public short summonedRarity = summonedRarity;

    public short GetSummonRarity() => summonedRarity;
    public virtual bool IsMatch(LootData.Chest summonedItem) => false;
}

public sealed class SummonRarityDropLvl(int starLvl, MathUtil.Comparator comparator, short rarity) : SummonRarityData(rarity)
{
    public int starLvl = starLvl;
    public MathUtil.Comparator comparator = comparator;

    public override bool IsMatch(LootData.Chest summonedItem) => MathUtil.IsMatchCondition(summonedItem.dropLvl, starLvl, comparator);
}

public sealed class SummonRarityTier(StarUnitData.Tier tier, MathUtil.Comparator comparator, short rarity) : SummonRarityData(rarity)
{
    public StarUnitData.Tier tier = tier;
    public MathUtil.Comparator comparator = comparator;

    /// <summary>
    /// A drop whose type string leads to no template fails here, whatever the comparator is.
    /// </summary>
    public override bool IsMatch(LootData.Chest summonedItem) =>
        StarUnitData.GetByTemplateID(summonedItem.GetDropTypeString()) is { } template
        && MathUtil.IsMatchCondition((int)template.tier, (int)tier, comparator);
}

public sealed class SummonRaritySpecificType(IEnumerable<string> specificIDs, bool isInSet, short rarity) : SummonRarityData(rarity)
{
    public HashSet<string> specificIDs = [.. specificIDs];
    public bool isInSet = isInSet;

    /// <summary>
    /// With isInSet false this matches whatever is outside the set, a drop without a type string
    /// included: false == false.
    /// </summary>
    public override bool IsMatch(LootData.Chest summonedItem) =>
        (summonedItem.GetDropTypeString() is { } key && specificIDs.Contains(key)) == isInSet;
}

public sealed class SummonRarityWithChildrenData(byte rarity, SummonRarityData[]? children) : SummonRarityData(rarity)
{
    public SummonRarityData[]? children = children;

    public override bool IsMatch(LootData.Chest summonedItem) => children != null && IsChildrenMatch(summonedItem);
    /// <summary>
    /// Null children count as a match here but not in IsMatch; an empty array matches in both.
    /// </summary>
    public bool IsChildrenMatch(LootData.Chest summonedItem) => children == null || Array.TrueForAll(children, rule => rule.IsMatch(summonedItem));
}
