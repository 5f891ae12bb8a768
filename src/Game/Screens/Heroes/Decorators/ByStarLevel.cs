/*
 * Gives parts of a widget the look of a star level, and one of them the look of a leaderboard
 * rank. SetStarLevel turns the level into an index into the subclass's Table and hands the entry
 * to Apply, which sets the target. Where the table is null or too short, Apply is not called and
 * the last look stays.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.UI.MetaUI.Widgets;

namespace Orvane.UI.MetaUI;

/// <summary>Swaps one thing for the entry of the star level, the first for one star. More stars than entries change nothing.</summary>
public abstract class UIByStarLevel<T> : UIByStarLevel
{
    protected abstract T[]? Table { get; }

    public override void SetStarLevel(int starLevel)
    {
        base.SetStarLevel(starLevel);
        // Level 1 gives index 0 and level 3 gives index 2; 0 and below also take the first entry.
        // With a null table the comparison that follows is false.
        int index = Math.Max(0, starLevel - 1);
        if (index < Table?.Length)
            Apply(Table[index]);
    }

    protected abstract void Apply(T entry);
}

public sealed class UISpriteAssetByStarLevel : UIByStarLevel<OrvAssetSprite?>
{
    public OrvAssetSpriteRenderer? rndr;
    public OrvAssetSprite?[]? sprites;

    protected override OrvAssetSprite?[]? Table => sprites;
    protected override void Apply(OrvAssetSprite? entry) => rndr?.ShowOrHide(entry);
    protected override void OnDisabled() => rndr?.Unload();
}

public sealed class UITrailGradientByStarLevel : UIByStarLevel<Gradient>
{
    public TrailRenderer? trailRenderer;
    public Gradient[]? gradients;

    protected override Gradient[]? Table => gradients;
    protected override void Apply(Gradient entry) => trailRenderer?.ColorAlong = entry;
}

public sealed class UIColorByStarLevel : UIByStarLevel<Color>
{
    public Graphic? graphic;
    public Color[]? colors;

    protected override Color[]? Table => colors;
    protected override void Apply(Color entry) => graphic?.Color = entry;
}

/// <summary>Changes a label's term, or the second one that names its font.</summary>
public sealed class UILocalizeTermByStarLevel : UIByStarLevel<string>
{
    public LocalizedLabel? localize;
    public string[]? terms;

    public bool isSecondaryTerm
    {
        get;
        set
        {
            field = value;
            // Applies the kept level again, so that the term reaches its new target; what was
            // written to the other one stays.
            SetStarLevel(m_starLevel);
        }
    }

    /// <summary>
    /// While the label is null or inactive there is no table, so nothing is applied. Apply relies
    /// on this when it uses localize without a check.
    /// </summary>
    protected override string[]? Table => localize != null && localize.IsActiveAndEnabled ? terms : null;

    protected override void Apply(string entry)
    {
        if (isSecondaryTerm)
            localize!.FontTerm = entry;
        else
            localize!.Term = entry;
    }
}

public sealed class UILocalizedStringByStarLevel : UIByStarLevel<StringParamLoc>
{
    public Label? text;
    public StringParamLoc[]? localizedStrings;

    protected override StringParamLoc[]? Table => localizedStrings;
    protected override void Apply(StringParamLoc entry) => text?.Text = entry.ToString();
}

/// <summary>The medal of a place on a leaderboard.</summary>
public sealed class UISpriteAssetByRank : UIByRank
{
    public OrvAssetSpriteRenderer? rndr;
    public RankData<OrvAssetSprite?>[]? rankSprites;

    /// <summary>
    /// The fallback is null, which goes to the renderer as it is; unlike ShowOrHide, this does not
    /// switch the object off.
    /// </summary>
    protected override void OnRankChanged(int rank) => rndr?.SetAndUpdateSprite(GetData(rankSprites, rank, null));
}
