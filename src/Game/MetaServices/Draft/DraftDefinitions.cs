using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona.DraftMode;

/// <summary>How a server may describe one pick. The game itself only sees the heroes who are offered.</summary>
public abstract class OrvDraftModeChoice;

/// <summary>Heroes of two rarities; without a second, both are of the first.</summary>
public sealed class OrvDraftModeChoiceRarity(int starLvl1, int unitLvl1, int starLvl2, int unitLvl2) : OrvDraftModeChoice
{
    public int starLvl1 = starLvl1, unitLvl1 = unitLvl1;
    public int starLvl2 = starLvl2 < 0 || unitLvl2 < 0 ? starLvl1 : starLvl2;
    public int unitLvl2 = starLvl2 < 0 || unitLvl2 < 0 ? unitLvl1 : unitLvl2;
}

public sealed class OrvDraftModeChoiceUnit : OrvDraftModeChoice
{
    public string? unitId1;
    public int unitLvl1;
    public string? unitId2;
    public int unitLvl2;
}

/// <summary>How a server may describe a relic that it offers. What players read of one comes from its <see cref="BuffRelic"/>.</summary>
public abstract class OrvRelicDefinition(string id, int weight, string? groupId)
{
    public string id = id;
    public string? groupId = groupId;
    public int weight = weight;

    public abstract StringParamLoc GetRelicName();
    public abstract StringParamLoc GetRelicDes();
    public abstract OrvAssetPrefab? GetRelicIcon();
}

public sealed class OrvRelicDefinitionBuff(string buffId, int weight, string? groupId) : OrvRelicDefinition(buffId, weight, groupId)
{
    public override StringParamLoc GetRelicName() => "Should read from buff instance";
    public override StringParamLoc GetRelicDes() => GetRelicName();
    public override OrvAssetPrefab? GetRelicIcon() => null;
}

public sealed class OrvRelicDefinitionLevelUp(int weight) : OrvRelicDefinition(nameof(OrvRelicDefinitionLevelUp), weight, null)
{
    public override StringParamLoc GetRelicName() => "Power Stone";
    public override StringParamLoc GetRelicDes() => "A random vorger levels up.";
    public override OrvAssetPrefab? GetRelicIcon() => null;
}
