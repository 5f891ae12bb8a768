/*
 * Turns the heroes of one team into figures, such as total cost or the sum of a stat, and writes
 * them into text widgets. Initialize stores the team and its index and then calls OnTeamChanged,
 * where a subclass reads Heroes and redraws; binding the same team again is how a changed line-up
 * gets shown. Unload runs OnUnload while the team is still known, then forgets it. UITeamInfoList
 * forwards both calls, so one reference can drive several summaries.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.UI.MetaUI;

/// <summary>Sums something up about one team, anew each time that it is bound to one.</summary>
public class UITeamInfo : Component, IUnloadable
{
    [field: NotCopied]
    public ITeamPresets? TeamPresets { get; private set; }

    public int TeamIndex { get; private set; } = -1;

    /// <summary>
    /// Asks for each slot in turn and drops the empty ones, as OfType skips null. Without a team
    /// the count is 0, so the lookup behind the "!" is never reached. The query is lazy: each
    /// enumeration reads the presets again.
    /// </summary>
    protected IEnumerable<PlayerUnitData> Heroes =>
        Enumerable.Range(0, TeamPresets?.GetMaxUnitCount() ?? 0).Select(slot => TeamPresets!.GetPlayerUnit(slot, TeamIndex)).OfType<PlayerUnitData>();

    public void Initialize(ITeamPresets? teamPresets, int teamIndex)
    {
        (TeamPresets, TeamIndex) = (teamPresets, teamIndex);
        OnTeamChanged();
    }

    public virtual void Unload()
    {
        OnUnload();
        (TeamPresets, TeamIndex) = (null, -1);
    }

    protected virtual void OnTeamChanged() { }
    protected virtual void OnUnload() { }
}

/// <summary>Passes the team on to several summaries.</summary>
public sealed class UITeamInfoList : UITeamInfo
{
    public UITeamInfo[] infoList = [];

    protected override void OnTeamChanged() => Array.ForEach(infoList, info => info.Initialize(TeamPresets, TeamIndex));

    protected override void OnUnload() => Array.ForEach(infoList, static info => info.Unload());
}

/// <summary>What the team costs, and what it may cost.</summary>
public sealed class UITeamInfoCost : UITeamInfo
{
    public UITextInt? costText, maxCostText, costAndMaxCostText;
    public Color lessThanMaxColor = Color.White, overMaxCostColor = Look.Short;

    protected override void OnTeamChanged()
    {
        int cost = Heroes.Sum(static hero => hero.GetUnitTeamCost()), allowed = TeamPresets?.GetMaxTeamCost() ?? 0;
        // Reaching the limit exactly still counts as within it: 20 of 20 keeps lessThanMaxColor,
        // 21 of 20 does not.
        var color = cost > allowed ? overMaxCostColor : lessThanMaxColor;
        costText?.value = cost;
        costText?.color = color;
        maxCostText?.value = allowed;
        costAndMaxCostText?.SetMultiValue(0, cost);
        costAndMaxCostText?.SetMultiValue(1, allowed);
        costAndMaxCostText?.color = color;
    }
}

/// <summary>The sum of one stat, with an arrow that says which way it last moved.</summary>
public class UITeamInfoStat : UITeamInfo
{
    public StarUnitData.StatType statType;
    public UITextInt? valueText;
    public UIAnchor? anchorIncrease, anchorDecrease;

    int prevValue_ = -1;

    protected virtual bool Counts(PlayerUnitData hero) => true;

    protected override void OnTeamChanged()
    {
        int sum = Heroes.Where(Counts).Sum(hero => hero.GetStat(statType));
        valueText?.value = sum;
        // At -1 there is nothing to compare with, so the first binding only sets the baseline. A
        // later move from 300 to 340 passes true to the increase arrow and false to the other; an
        // equal sum leaves both as they are.
        if (prevValue_ >= 0 && sum != prevValue_)
        {
            anchorIncrease?.AddOrRemoveChild(sum > prevValue_);
            anchorDecrease?.AddOrRemoveChild(sum < prevValue_);
        }
        prevValue_ = sum;
    }

    protected override void OnUnload()
    {
        anchorIncrease?.RemoveChild();
        anchorDecrease?.RemoveChild();
        prevValue_ = -1;
    }
}

/// <summary>The same for the heroes of one element.</summary>
public sealed class UITeamInfoStatElement : UITeamInfoStat
{
    public TileElement element;
    public UIByElement? uiElement;

    /// <summary>
    /// A hero without star data compares as null, which equals no element, and so stays out of the
    /// sum.
    /// </summary>
    protected override bool Counts(PlayerUnitData hero) => hero.GetStarUnitData()?.element == element;

    protected override void OnEnabled() => uiElement?.SetElement(element);
}
