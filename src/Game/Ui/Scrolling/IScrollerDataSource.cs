namespace Orvane.UI;

/// <summary>What a <see cref="RecyclingScroller"/> shows: how many cells, how long each is, and the view of one that comes into sight.</summary>
public interface IScrollerDataSource
{
    int GetNumberOfCells();

    /// <summary>Along the scroller's axis; 0 is allowed.</summary>
    float GetCellViewSize(int dataIndex);

    /// <summary>Takes a view with <see cref="RecyclingScroller.GetCellView{T}"/> and fills it; none leaves the place empty.</summary>
    /// <param name="cellIndex">Differs from the data index only in a list that loops.</param>
    ScrollerCellView? GetCellView(int dataIndex, int cellIndex);

    /// <summary>Whether views come from a pool of the source's own, in place of copies of the template.</summary>
    bool IsCanCreateCellView() => false;

    ScrollerCellView? CreateCellView() => null;

    /// <summary>Gets back what it created, when the scroller unloads.</summary>
    void ReleaseCellView(ScrollerCellView cellView) { }

    /// <summary>Until it is, the scroller asks it nothing unless told to reload.</summary>
    bool IsLoaded() => true;
}
