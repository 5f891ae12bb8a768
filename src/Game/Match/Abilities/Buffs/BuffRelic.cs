using Orvane;
using Orvane.Mordrel.Localize;
using Orvane.Util;

/// <summary>The base of all relics.</summary>
public abstract class BuffRelic : Buff
{
    protected BuffRelic()
    {
        onDeathAction = OnDeathAction.Disable;
        stackingBehavior = StackingBehavior.ReplaceGroup;
    }

    public abstract string GetRelicId();
    public abstract StringParamLoc GetRelicName();
    public abstract StringParamLoc GetRelicDescription();
    public abstract OrvAssetPrefab GetRelicIcon();

    /// <summary>The relic of that id, or none when nobody knows it.</summary>
    public static BuffRelic? GetBuffRelic(string? id) => throw new NotImplementedException();
}
