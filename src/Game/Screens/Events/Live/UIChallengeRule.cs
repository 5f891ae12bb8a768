/*
 * Shows the challenge rules of the current event as a column of pooled rows. UILiveEventInfoRules
 * reads the rules afresh on each Display or Reload, takes a row from the pool for each and has it
 * initialized; Display can bring them in one by one, while Reload refills them in a single pass. A
 * row keeps its rule just for the explanation behind its button, and arranges its text around the
 * heroes whom the rule names.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.UI.MetaUI;

/// <summary>One rule of the event, on paper: what it earns, what it asks, the heroes whom it names, and a button that explains it.</summary>
public sealed class UIChallengeRule : Component, IUnloadable
{
    public const float Height = 128;
    const float WordsAt = 312, ShardSize = 108, InfoRoom = 136;

    public UILiveEventInfoPointIcon pointRndr = null!;
    public LocalizedLabel pointValueText = null!, descriptionText = null!;
    public UIButton infoButton = null!;
    public GameObject unitsPanel = null!;
    public UIAnchor[] anchorUnits = [];

    [NotCopied] OrvChallengeRule? rule_;

    /// <summary>The rows of a list stand still, so their number and order are of no account.</summary>
    public void Initialize(OrvChallengeRule rule, int totalRuleCount, int ruleIndex)
    {
        rule_ = rule;
        pointRndr.OnEventUpdated();
        (pointValueText.Term, descriptionText.Term) = (new("+{0}", [rule.GetPointsDescription()]), rule.GetDescription());
        var heroes = rule.GetUnitTemplateIds() ?? [];
        unitsPanel.SetActive(heroes.Count > 0);
        // Runs over the anchors, not the heroes, so that a reused row also clears those which its
        // last rule filled. Past the end of the list the id is null, and the anchor is hidden and
        // emptied.
        foreach (var (index, anchor) in anchorUnits.Index())
        {
            string? hero = heroes.ElementAtOrDefault(index);
            anchor.GameObject.SetActive(!string.IsNullOrEmpty(hero));
            if (anchor.GameObject.ActiveSelf)
                anchor.AddOrGetChild<UIUnitShard>()?.Initialize(hero);
            else
                anchor.RemoveChild();
        }
        // The words end where the heroes begin: two of them take 136 + 2 * 116 = 368 from the
        // right edge, none leaves just the button's 136.
        descriptionText.Fill(WordsAt, 8, InfoRoom + heroes.Count * (ShardSize + 8), 8);
        infoButton.GameObject.SetActive(!string.IsNullOrEmpty(rule.GetExplainDescription().term));
    }

    public void OnInfoButtonClick()
    {
        // After Unload there is no rule, and a tap does nothing.
        if (rule_?.GetExplainDescription().ToString() is { Length: > 0 } explanation)
            UIOverlayManager.instance?.OpenTooltipManager()?.OpenTooltip(infoButton.Transform, null, explanation);
    }

    public void Unload()
    {
        rule_ = null;
        pointRndr.Unload();
        Array.ForEach(anchorUnits, static anchor => anchor.RemoveChild());
    }

    internal static UIChallengeRule Make(Component parent, float width)
    {
        var plate = Build.Inset(parent, width, Height, isLight: true).Named("Rule");
        // Stays ready for Display, which calls Arrive on it when rows come in one by one.
        plate.GameObject.AddComponent<PopMotion>(static motion => motion.From = 0.85f);
        var row = plate.GameObject.AddComponent<UIChallengeRule>();
        row.pointRndr = UILiveEventInfoPointIcon.Make(plate, 76).Left(20);
        row.pointValueText = Build.Title(plate, "", Letters.Label, 180).Left(100);
        row.descriptionText = Build.Body(plate, "", width).Tinted(Look.Ink);
        (row.descriptionText.Alignment, row.descriptionText.MinFontSize) = (TextAlignment.MiddleLeft, Letters.Caption * 0.8f);
        var heroes = Build.Group(plate, "Heroes").Fill();
        row.unitsPanel = heroes.GameObject;
        // Counted from the right, at 136, 252, 368 and 484, so the first hero stands next to the
        // button.
        row.anchorUnits = [.. Enumerable.Range(0, 4).Select(index =>
            Build.Anchor(heroes, UIObjectPoolManager.ObjectType.UnitShard, ShardSize, ShardSize).Right(InfoRoom + index * (ShardSize + 8)))];
        row.infoButton = Build.InfoButton(plate, row.OnInfoButtonClick).Right(16, -2).Named("Explain");
        return row;
    }
}

/// <summary>All rules of the present event, one below the other.</summary>
public sealed class UILiveEventInfoRules : Component, IUnloadable
{
    public float rulesGapTime = 0.08f;
    public UIObjectPool rulesPool = null!;

    /// <summary>For paper. It is as high as three rules.</summary>
    public static UILiveEventInfoRules Make(Component parent, float width)
    {
        // Three rows have two gaps of half a Gap between them, which makes the one Gap added here.
        var column = Build.Group(parent, "Rules").SetSize(width, 3 * UIChallengeRule.Height + Sizes.Gap).Stacked(Sizes.Gap / 2, ChildAlignment.UpperCenter);
        var pool = Build.Pool(column, () => UIChallengeRule.Make(column, width));
        return column.GameObject.AddComponent<UILiveEventInfoRules>(rules => rules.rulesPool = pool);
    }

    /// <summary>A task in which the rows come one after the other, unless it is instant.</summary>
    public IEnumerator Display(bool isInstant)
    {
        rulesPool.ReleaseAll();
        // An array taken once, so the rows agree with one another even if the event's data changes
        // during the pauses.
        var rules = Rules();
        foreach (var (index, rule) in rules.Index())
        {
            var row = rulesPool.Get<UIChallengeRule>()!;
            // The column stacks its children in sibling order, and a pooled row may still stand
            // where it was last used. Moving each to the end in turn gives the order of the rules.
            row.Transform.SetAsLastSibling();
            row.Initialize(rule, rules.Length, index);
            // Skips the pause too, so an instant display fills all rows without yielding.
            if (isInstant)
                continue;
            row.GetComponent<PopMotion>()!.Arrive();
            yield return Wait.Seconds(rulesGapTime);
        }
    }

    /// <summary>At once, in the rows that there are.</summary>
    public void Reload()
    {
        var rules = Rules();
        // Asks for as many rows as there are rules, so that the index of a row is also that of its
        // rule.
        foreach (var (index, row) in rulesPool.GetAndReleaseRemaining<UIChallengeRule>(rules.Length).Index())
        {
            row!.Transform.SetAsLastSibling();
            row.Initialize(rules[index], rules.Length, index);
        }
    }

    public void Unload() => rulesPool.ReleaseAll();

    /// <summary>
    /// Any missing link on the way gives an empty array, and so no rows. OfType also drops null
    /// entries.
    /// </summary>
    static OrvChallengeRule[] Rules() => [.. LiveEventsSubManager.instance?.liveEventSeasonsDataClient?.challengeRules?.OfType<OrvChallengeRule>() ?? []];
}
