using Orvane.Engine;

namespace Orvane.UI;

/// <summary>One row or column of a <see cref="RecyclingScroller"/>. It shows other data each time it comes into sight.</summary>
public class ScrollerCellView : Component, IUnloadable
{
    /// <summary>Views of one identifier can stand in for each other; without one, those of one template.</summary>
    public string cellIdentifier = "";

    /// <summary>Set by the scroller. Whoever gives the content another length calls it, and the list makes room.</summary>
    [NotCopied] public Action<ScrollerCellView, float>? onSizeChanged;

    [NotCopied] internal ScrollerCellView? template;

    /// <summary>The source that created it and wants it back.</summary>
    [NotCopied] internal IScrollerDataSource? lender;

    float? size;

    public int dataIndex { get; internal set; } = -1;

    public int cellIndex { get; internal set; } = -1;

    /// <summary>It stands in the list, and does not wait to be used again.</summary>
    public bool active { get; internal set; }

    /// <summary>Its length along the list. Until one is set, the height of its rectangle.</summary>
    public float cellSize { get => size ?? GameObject.Rect.Size.Y; set => size = value; }

    /// <summary>The data that it shows may have changed.</summary>
    public virtual void RefreshCellView() { }

    /// <summary>It has come into the list or is about to leave; <see cref="active"/> says which.</summary>
    public virtual void OnVisibilityChanged() { }

    public virtual void Unload() { }
}
