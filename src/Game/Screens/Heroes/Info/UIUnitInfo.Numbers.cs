/*
 * Writes a hero's numbers as texts, a bar and a graph, filled anew in OnUnitChanged. The level and
 * the stat subtract the compared hero's value and pass the difference to Mark, which gives the
 * colour and also starts the swelling. They call ResetChangedAnims first, because the base lets
 * only one part swell at a time. ShareOfBest serves both the stat's bar and the radar.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Localize;
using ColorType = Orvane.Mordrel.Constants.TooltipConstants.ColorType;
using StatType = Orvane.Zarkona.StarUnitData.StatType;

namespace Orvane.UI.MetaUI;

/// <summary>A number about the hero, which is coloured and swells where it differs from the compared hero's.</summary>
public abstract class UIUnitInfoNumber : UIUnitInfo
{
    /// <summary>How a hero's stat stands to the best of any hero, from 0 to 1.</summary>
    internal static float? ShareOfBest(StarUnitData hero, StatType statType) => statType switch
    {
        StatType.hp => (float)hero.hpMul / MetaSettingsData.Settings.maxHeroHPMul,
        StatType.atk => (float)hero.atkMul / MetaSettingsData.Settings.maxHeroATKMul,
        StatType.def => (float)hero.defMul / MetaSettingsData.Settings.maxHeroHealMul,
        _ => null,
    };

    /// <summary>
    /// Besides choosing the colour it starts the swelling for a change other than 0. Only the first
    /// such call after a reset takes effect, so the order of the calls decides which text swells.
    /// </summary>
    protected ColorType Mark(Component text, int change)
    {
        if (change != 0)
            AddChangedAnim(text.GameObject);
        return change > 0 ? ColorType.Good : change < 0 ? ColorType.Bad : ColorType.Neutral;
    }
}

/// <summary>The level; for a template, that of the player's own hero of it.</summary>
public sealed class UIUnitInfoLevel : UIUnitInfoNumber
{
    public UITextInt? levelText, maxLevelText;
    public Label? fullLevelText;
    public Color nonMaxLevelColor = Color.White, maxLevelColor = Color.White;

    protected override void OnUnitChanged()
    {
        ResetChangedAnims();
        if (Hero is not { } hero)
            return;
        // An owned hero answers with its own level, and a template with that of the player's hero
        // of it. If the player has none, the shown unit's level is used.
        int level = OwnedHero?.lvl ?? m_unitData!.GetLevel(), max = hero.GetMaxLevel();
        // Without a compared hero each value is compared with itself, which gives 0 and so no
        // colour and no swelling. Level 12 against 10 gives 2.
        int risen = level - (m_compareUnit?.GetLevel() ?? level), maxRisen = max - (m_compareUnit?.GetStarUnitData()?.GetMaxLevel() ?? max);
        if (levelText != null)
        {
            var change = Mark(levelText, risen);
            // The colour for the highest level comes before that of a change, but only where a
            // text for the maximum stands beside it.
            levelText.color = level >= max && maxLevelText != null ? maxLevelColor : risen != 0 ? TooltipConstants.GetColor(change) : nonMaxLevelColor;
            levelText.value = level;
        }
        if (maxLevelText != null)
        {
            // Starts from the original format each time, or the colours would be wrapped around
            // each other with every update. Only the placeholder is wrapped, so the words around
            // the number keep their colour.
            maxLevelText.SetOverrideFormat(maxLevelText.originalFormat.Replace("{0}", TooltipConstants.ToColorString("{0}", Mark(maxLevelText, maxRisen))));
            maxLevelText.value = max;
        }
        if (fullLevelText != null)
        {
            // At the highest level the word for it replaces the number: 29 of 30 gives 29 and 30,
            // but 30 of 30 gives that word and 30.
            var words = new StringParamLoc("Common/LevelNumFull", [level < max ? $"{level}" : ScriptLocalization.Common.Max, $"{max}"]);
            // A rise in either number counts as good, even if the other fell. Otherwise neither is
            // above 0, so their sum is negative if one fell and 0 if both stayed.
            fullLevelText.Text = TooltipConstants.ToColorString(words.ToString(), Mark(fullLevelText, risen > 0 || maxRisen > 0 ? 1 : risen + maxRisen));
        }
    }
}

/// <summary>One stat: its name, its value, what was gained, and a bar against the best of all heroes.</summary>
public sealed class UIUnitInfoStat : UIUnitInfoNumber
{
    public StatType statType;
    public bool useShortName;
    public Label? nameText;
    public UITextInt? valueText, diffText;
    public UIFillBarMulti? percentBar;

    string StatName => statType switch
    {
        StatType.hp => ScriptLocalization.Word.Health,
        StatType.atk => useShortName ? ScriptLocalization.Common.AttackShort : ScriptLocalization.Word.Attack,
        StatType.def => ScriptLocalization.Common.Heal,
        _ => useShortName ? ScriptLocalization.Common.PowerShort : ScriptLocalization.Word.Power,
    };

    protected override void OnDisplayElementsChanged(int displayElements)
    {
        base.OnDisplayElementsChanged(displayElements);
        // A new mask fills the stat again, which also starts its swelling afresh.
        OnUnitChanged();
    }

    protected override void OnUnitChanged()
    {
        ResetChangedAnims();
        if (Hero is not { } hero)
            return;
        // Hero is reached through m_unitData, so that cannot be null here.
        int value = m_unitData!.GetStat(statType), change = value - (m_compareUnit?.GetStat(statType) ?? value);
        nameText?.Text = StatName;
        valueText?.value = value;
        valueText?.SetOverrideFormat(TooltipConstants.ToColorString(valueText.originalFormat, Mark(valueText, change)));
        diffText?.GameObject.SetActive(change != 0);
        diffText?.value = change;
        percentBar?.UpdateMaxValue(0, 100);
        // The share is turned into the bar's 0 to 100, so 0.75 becomes 75. A stat without a known
        // best gives null, and the bar gets no new value.
        if (ShareOfBest(hero, statType) is { } share)
            percentBar?.UpdateValue(0, share * 100);
    }
}

/// <summary>Attack, life and healing as a triangle.</summary>
public sealed class UIUnitInfoStatRadar : UIUnitInfo
{
    /// <summary>
    /// The order is that of the graph's corners: attack is 0, life 1 and healing 2.
    /// </summary>
    static readonly StatType[] axes = [StatType.atk, StatType.hp, StatType.def];

    public UIRadarGraph? statsGraph;

    protected override void OnUnitChanged()
    {
        // The hero is tested in the loop's condition, so without one no corner is touched.
        for (int i = 0; i < axes.Length && Hero is { } hero; i++)
            statsGraph?.SetPercent(i, UIUnitInfoNumber.ShareOfBest(hero, axes[i]) ?? 0);
    }
}

/// <summary>How much of a team's allowance the hero takes.</summary>
public sealed class UIUnitInfoTeamCost : UIUnitInfo
{
    public UITextInt? teamCostText;

    protected override void OnUnitChanged() => teamCostText?.value = Hero?.GetUnitTeamCost() ?? 0;
}
