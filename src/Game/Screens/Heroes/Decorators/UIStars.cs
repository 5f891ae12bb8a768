using Orvane.Engine;
using Orvane.Zarkona.Model;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UI.MetaUI;

/// <summary>A row of stars: one anchor for each place, with a star from the shared pools in it.</summary>
public class UIStars : Component, IUnloadable
{
    public GameObjectPool anchorPool = null!;

    protected TileElement m_element;
    protected int m_stars, m_maxStars = -1;
    protected bool m_isHaveTiers;

    protected int FilledCount => m_isHaveTiers && m_maxStars > 0 ? Math.Min(m_stars, m_maxStars) : m_stars;

    /// <param name="isHaveTiers">No more than <paramref name="maxStars"/> are shown, if that is above 0.</param>
    public virtual void SetStarLevel(int stars, int maxStars, bool isHaveTiers) => (m_stars, m_maxStars, m_isHaveTiers) = (stars, maxStars, isHaveTiers);

    public virtual void SetElement(TileElement element)
    {
        m_element = element;
        foreach (var anchor in anchorPool.GetActiveObjects<UIAnchor>())
            anchor?.GetChild<UIByElement>()?.SetElement(element);
    }

    public virtual RectTransform? GetStarTransform(int index) => anchorPool.GetActiveObject<UIAnchor>(index)?.child as RectTransform;

    public virtual void Unload()
    {
        if (anchorPool == null)
            return;
        SetElement(TileElement.None);
        anchorPool.ReleaseAll();
    }

    protected void Show(int filled, int empty, bool isReversed)
    {
        int count = Math.Max(0, filled) + empty;
        // The pool hands out what it has in use from the back, so the places are filled afterwards.
        foreach (var _ in anchorPool.GetAndReleaseRemaining(count)) { }
        for (int i = 0; i < count; i++)
        {
            var anchor = anchorPool.GetActiveObject<UIAnchor>(i)!;
            bool isFilled = (isReversed ? count - 1 - i : i) < filled;
            anchor.Transform.SetAsLastSibling();
            anchor.SetObjectPool(UIObjectPoolManager.instance.GetPool(isFilled ? ObjectType.RarityStarFilled : ObjectType.RarityStarEmpty));
            anchor.AddChild();
        }
    }
}

/// <summary>Only the stars that a hero has.</summary>
public sealed class UIStarsMultiTiers : UIStars
{
    public override void SetStarLevel(int stars, int maxStars, bool isHaveTiers)
    {
        base.SetStarLevel(stars, maxStars, isHaveTiers);
        Show(FilledCount, 0, isReversed: false);
    }
}

/// <summary>The stars that a hero has, and empty ones up to the most.</summary>
public sealed class UIStarsSingleTier : UIStars
{
    /// <summary>Fills from the end.</summary>
    public bool reverse;

    bool m_showEmptyImage;

    public bool showEmptyImage { get => m_showEmptyImage; set => SetShowEmptyStars(value); }

    public void SetShowEmptyStars(bool isShowEmpty)
    {
        m_showEmptyImage = isShowEmpty;
        SetStarLevel(m_stars, m_maxStars, false);
    }

    public override void SetStarLevel(int stars, int maxStars, bool isHaveTiers)
    {
        base.SetStarLevel(stars, maxStars, isHaveTiers);
        Show(FilledCount, m_showEmptyImage ? Math.Max(0, maxStars - FilledCount) : 0, reverse);
        SetElement(m_element);
    }
}
