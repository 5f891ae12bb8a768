using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.UI.MetaUI;

/// <summary>One row of the collection: an anchor for each column. When it is used again it keeps the cells that it has.</summary>
public sealed class UICollectionRow : ScrollerCellView
{
    public UIAnchor[] anchors = [];

    IEnumerable<UICollectionCellView> Cells => Enumerable.Range(0, anchors.Length).Select(GetItem).OfType<UICollectionCellView>();

    public int GetColumnCount() => anchors.Length;

    public T? AddItem<T>(int index, UIObjectPool pool) where T : UICollectionCellView =>
        anchors.ElementAtOrDefault(index) is { } anchor ? pool.Get<T>(anchor) : null;

    public void RemoveItem(int index, bool showBg = false) => anchors.ElementAtOrDefault(index)?.RemoveChild();

    public UICollectionCellView? GetItem(int index) => anchors.ElementAtOrDefault(index)?.GetChild<UICollectionCellView>();

    public void SetUnitDisplayElements(int mask)
    {
        foreach (var cell in Cells.OfType<UICollectionUnitView>())
            cell.SetUnitDisplayElements(mask);
    }

    public override void RefreshCellView()
    {
        foreach (var cell in Cells)
            cell.Reload();
    }

    public override void Unload()
    {
        foreach (var cell in Cells)
            cell.Unload();
    }
}

/// <summary>The line above the collection: how many heroes the player has, and the controls of their order.</summary>
public sealed class UICollectionHeader : Component
{
    public UITextInt capacityText = null!;
    public UIButton sortButton = null!;
    public UIToggle ascendToggle = null!;
    public Label sortMethodText = null!;
}

/// <summary>What else the collection needs: the way back to its top, and the pools of its cells and their badges.</summary>
public sealed class UICollectionAux : Component
{
    public UIWidget scrollToTopPanel = null!;
    public UIButton scrollToTopButton = null!;
    public UIObjectPool unitViewPool = null!, unitShardViewPool = null!;

    /// <summary>Without its pool, a badge is not shown.</summary>
    public UIObjectPool? teamsPool, teamCostPool;
}

/// <summary>Marks the part of a page that lists heroes.</summary>
public sealed class UICollectionTabUnits : Component;
