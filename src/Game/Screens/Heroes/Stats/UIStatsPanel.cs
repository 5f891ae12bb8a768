/*
 * Shows four hero stats in a row of cells, each with a number and an anchor for a UIValueDiff
 * beneath it. A change of unit empties the cells and then adds that unit's stats, while further
 * calls to AddUnit pile more heroes on top to give a team's sum. The differences are separate from
 * the numbers: SetUnitDiff and ShowUpArrows fill them through ShowDiffs, and clearing the panel
 * takes them away as well.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;
using StatType = Orvane.Zarkona.StarUnitData.StatType;

namespace Orvane.UI.MetaUI;

/// <summary>The four stats of a hero, or the sums of several, and how they differ between two.</summary>
public sealed class UIStatsPanel : UIUnitInfo
{
    /// <summary>
    /// The cell called heal is fed from StatType.def in Stats. A text or anchor left null is
    /// skipped.
    /// </summary>
    public UITextInt? powerText, attackText, hpText, healText;
    public UIAnchor? anchorPowerDiff, anchorAttackDiff, anchorHpDiff, anchorHealDiff;

    (StatType Stat, UITextInt? Text, UIAnchor? Diff)[] Stats => [(StatType.combatPower, powerText, anchorPowerDiff),
        (StatType.atk, attackText, anchorAttackDiff), (StatType.hp, hpText, anchorHpDiff), (StatType.def, healText, anchorHealDiff)];

    /// <summary>
    /// Adds to what is already shown: heroes with 100 and 150 attack read 250. A unit without star
    /// data adds 0.
    /// </summary>
    public void AddUnit(IUnit unit)
    {
        foreach (var (stat, text, _) in Stats)
            text?.value += unit.GetStarUnitData()?.GetStats(stat, unit.GetLevel()) ?? 0;
    }

    /// <param name="oldUnit">Without one, everything is a gain.</param>
    public void SetUnitDiff(IUnit? oldUnit, IUnit newUnit) => ShowDiffs(stat => newUnit.GetStat(stat) - (oldUnit?.GetStat(stat) ?? 0), hasNumbers: true);

    /// <summary>
    /// The 1 only has to be positive, to choose the upward arrow; a 0 would hide it.
    /// </summary>
    public void ShowUpArrows() => ShowDiffs(static _ => 1, hasNumbers: false);

    public void ClearDiffs()
    {
        foreach (var (_, _, diff) in Stats)
            diff?.RemoveChild();
    }

    public override void Unload()
    {
        base.Unload();
        Clear();
    }

    protected override void OnUnitChanged()
    {
        Clear();
        AddUnit(m_unitData!);
    }

    void Clear()
    {
        foreach (var (_, text, _) in Stats)
            text?.value = 0;
        ClearDiffs();
    }

    void ShowDiffs(Func<StatType, int> difference, bool hasNumbers)
    {
        // The order matters: SetDiffValue stores the difference that the other two calls test
        // against 0, and it switches the number on, so hasNumbers has to be applied after it.
        foreach (var (stat, _, diff) in Stats)
            diff?.AddOrGetChild<UIValueDiff>()?.SetDiffValue(difference(stat)).SetValueDisplay(hasNumbers).SetArrowDisplay(true);
    }

    [Template(CardTemplates.Bundle, nameof(ObjectType.StatsPanel))]
    static GameObject Make(string name)
    {
        const float height = 184;
        var (root, body) = ScaleToFit.Make(name, Sizes.Column, height);
        return root.GameObject.AddComponent<UIStatsPanel>(panel =>
        {
            (panel.powerText, panel.anchorPowerDiff) = Cell(0, "Word/Power");
            (panel.attackText, panel.anchorAttackDiff) = Cell(1, "Word/Attack");
            (panel.hpText, panel.anchorHpDiff) = Cell(2, "Word/Health");
            (panel.healText, panel.anchorHealDiff) = Cell(3, "Common/Heal");
        }).GameObject;

        (UITextInt, UIAnchor) Cell(int index, string term)
        {
            var cell = Build.Row(body, Tone.Dark, height, Sizes.Quarter).Place(Placing.Spread(index, 4, Sizes.Quarter + Sizes.Gap), 0);
            Build.Note(cell, term, maxWidth: Sizes.Quarter - Sizes.Margin).FromTop(40);
            var diff = Build.Anchor(cell, ObjectType.None, Sizes.Quarter, Letters.Label).FromBottom(36);
            // The anchor is made with no pooled type, so this prefab is what ShowDiffs gets its
            // child from.
            diff.prefab = UIValueDiff.Prefab;
            return (Build.Number(cell, 0, Letters.Heading, Build.Grouped).Place(0, 0), diff);
        }
    }
}
