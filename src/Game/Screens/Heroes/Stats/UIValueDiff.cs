/*
 * Shows how a value changes, either as a signed number with an arrow or as a row of old and new
 * texts. UIValueDiff keeps the last difference, and both of its display switches test it, so
 * SetDiffValue has to come before them in a chain of calls. UIStatChange does no arithmetic: its
 * caller passes finished texts, and a null difference marks the row as unchanged.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;
using Orvane.Zarkona.Kit;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UI.MetaUI;

/// <summary>By how much something rises or falls: a signed number in its colour, and an arrow. No difference shows nothing.</summary>
public sealed class UIValueDiff : Component, IUnloadable
{
    public Label? valueDiffText;
    public UIAnchor? anchorArrow;

    /// <summary>Without them the arrows come from the shared pools.</summary>
    public UIObjectPool? arrowUpPool, arrowDownPool;

    /// <summary>
    /// Make replaces both with the colours of Look; these apply to a component that is added in
    /// another way.
    /// </summary>
    public Color colorUp = Color.Hex(0x00FF00), colorDown = Color.Hex(0xFF0000);

    int m_diff;

    /// <summary>
    /// Bundle and name have to match the Template attribute on Make.
    /// </summary>
    public static OrvAssetPrefab Prefab => new(CardTemplates.Bundle, "ValueDiff");

    public UIValueDiff SetDiffValue(int diff)
    {
        // Stored first, because SetValueDisplay at the end reads it.
        m_diff = diff;
        // The sign is written by hand, so the number goes in without its own: -5 becomes "-" and
        // 5. Widening to long keeps Math.Abs from throwing on int.MinValue, whose positive
        // counterpart does not fit an int.
        valueDiffText?.Text = (diff < 0 ? "-" : "+") + StringUtil.ToString(Math.Abs((long)diff));
        valueDiffText?.Color = diff > 0 ? colorUp : colorDown;
        anchorArrow?.SetObjectPool((diff > 0 ? arrowUpPool : arrowDownPool)
            ?? UIObjectPoolManager.instance.GetPool(diff > 0 ? ObjectType.ArrowUp : ObjectType.ArrowDown));
        return SetValueDisplay(true);
    }

    public UIValueDiff SetValueDisplay(bool isDisplay)
    {
        valueDiffText?.Enabled = isDisplay && m_diff != 0;
        return this;
    }

    public UIValueDiff SetArrowDisplay(bool isDisplay)
    {
        // A difference of 0 asks for removal, so an arrow from an earlier value does not linger.
        // The anchor may also refuse a child.
        anchorArrow?.AddOrRemoveChild(isDisplay && m_diff != 0 && anchorArrow.IsCanAutoAddChild());
        return this;
    }

    public void Unload() => anchorArrow?.Unload();

    [Template(CardTemplates.Bundle, "ValueDiff")]
    static GameObject Make(string name)
    {
        var root = GameObject.WithRect(name).Rect.Fill();
        var arrow = Build.Anchor(root, ObjectType.None, Letters.Caption, Letters.Caption).Place(-44, -2);
        var number = Build.Title(root, "", Letters.Caption, 160).Place(-18, 0);
        // With the pivot on the left edge, the number's box starts at -18 and extends to the
        // right, away from the arrow.
        number.Rect.Pivot = new(0, 0.5f);
        return root.GameObject.AddComponent<UIValueDiff>(diff =>
            (diff.valueDiffText, diff.anchorArrow, diff.colorUp, diff.colorDown) = (number, arrow, Look.Good, Look.Short)).GameObject;
    }
}

/// <summary>One row of a comparison: a stat's name, what it was and what it becomes.</summary>
public sealed class UIStatChange : Component
{
    public GameObject? panel;
    public Label statNameText = null!, oldValueText = null!, newValueText = null!;
    public Label? diffValueText;
    public Color statSameColor = Color.White, statChangedColor = Color.Hex(0x00FF00);

    /// <param name="diffValue">None when nothing changes.</param>
    public void SetData(string statName, string oldValue, string newValue, string? diffValue)
    {
        (statNameText.Text, oldValueText.Text, newValueText.Text) = (statName, oldValue, newValue);
        diffValueText?.Text = diffValue ?? "";
        // Null decides the colour, not a comparison of the old and new texts.
        newValueText.Color = diffValue != null ? statChangedColor : statSameColor;
    }
}
