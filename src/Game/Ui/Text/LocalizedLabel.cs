using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Localize;

namespace Orvane.UI;

/// <summary>
/// A label that says a term in the current language, until it is given a text of its own.
/// Its box follows its words up to <see cref="MaxWidth"/>, unless somebody else gave it a size; what has no room shrinks.
/// </summary>
public sealed class LocalizedLabel : Label, ILayoutElement
{
    StringParamLoc term;
    string fontTerm = "";
    FontAsset? ownFont;
    float maxWidth;
    Vector2? snugSize;
    bool isTranslating;

    /// <summary>Its box has followed its words.</summary>
    public Signal Resized { get; } = new();

    public StringParamLoc Term
    {
        get => term;
        set
        {
            term = value;
            Translate(value.ToString());
        }
    }

    /// <summary>A second term, whose words name the font for the language. A language without it keeps the label's own.</summary>
    public string FontTerm
    {
        get => fontTerm;
        set
        {
            fontTerm = value;
            ChooseFont();
        }
    }

    /// <summary>Setting it lets the box follow the words, on one line and no wider than this.</summary>
    public float MaxWidth
    {
        get => maxWidth;
        set
        {
            (maxWidth, snugSize) = (value, Rect.SizeDelta);
            Fit();
        }
    }

    /// <summary>The most that it asks of a layout for its lines.</summary>
    public float MaxHeight { get; set; } = float.PositiveInfinity;

    bool IsSnug => snugSize == Rect.SizeDelta && Rect.AnchorMin == Rect.AnchorMax;

    LayoutSize ILayoutElement.GetLayoutSize(int axis) =>
        new(0, axis == 1 ? Math.Min(PreferredHeight, MaxHeight) : maxWidth > 0 ? Math.Min(PreferredWidth, maxWidth) : PreferredWidth, -1);

    protected override void OnTextChanged()
    {
        if (!isTranslating)
            term = default;
        Fit();
    }

    protected override void OnStyleChanged() => Fit();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        LocalizationTable.Changed += Refresh;
        Refresh();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        LocalizationTable.Changed -= Refresh;
    }

    void Refresh()
    {
        ChooseFont();
        // Made anew, since a term remembers the words of its values.
        if (!string.IsNullOrEmpty(term.term))
            Translate(new StringParamLoc(term.term, term.parameters).ToString());
    }

    void Translate(string words)
    {
        isTranslating = true;
        Text = words;
        isTranslating = false;
    }

    void ChooseFont()
    {
        if (fontTerm.Length == 0 && ownFont == null)
            return;
        ownFont ??= Font;
        Font = (LocalizationTable.Has(fontTerm) ? Bundles.GetFont(ScriptLocalization.Get(fontTerm)) : null) ?? ownFont;
    }

    void Fit()
    {
        if (snugSize == null || !IsSnug)
            return;
        var size = new Vector2(Math.Min(PreferredWidth, maxWidth), Math.Max(FontSize * 1.2f, HeightFor(float.PositiveInfinity)));
        if (size == snugSize)
            return;
        snugSize = Rect.SizeDelta = size;
        Resized.Raise();
    }
}
