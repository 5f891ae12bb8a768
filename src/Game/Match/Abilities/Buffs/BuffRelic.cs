using Orvane;
using Orvane.Engine;
using Orvane.Hotfix;
using Orvane.Mordrel.Localize;
using Orvane.Util;

/// <summary>The base of all relics. Each needs a group of its own, else relics replace each other.</summary>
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
    public static BuffRelic? GetBuffRelic(string? id)
    {
        var relic = HotfixLoader.instance.Invoke("LogicProject.BuffRelicCollection", "GetBuffRelic", null, [id]) as BuffRelic;
        if (relic == null && !string.IsNullOrEmpty(id))
            Log.Error("[BuffRelic].GetBuffRelic Failed to find " + id);
        return relic;
    }
}
