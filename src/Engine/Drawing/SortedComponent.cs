namespace Orvane.Engine;

/// <summary>Something that takes a place of its own in the order of what is drawn over what.</summary>
public abstract class SortedComponent : Component
{
    SortingLayer sortingLayer;
    int sortingOrder;

    /// <summary>Its place in the tree, which decides between equals.</summary>
    internal int number;

    public SortingLayer SortingLayer
    {
        get => sortingLayer;
        set
        {
            if (sortingLayer == value)
                return;
            sortingLayer = value;
            DrawList.Changed();
        }
    }

    public int SortingOrder
    {
        get => sortingOrder;
        set
        {
            if (sortingOrder == value)
                return;
            sortingOrder = value;
            DrawList.Changed();
        }
    }

    protected override void OnEnabled() => DrawList.Changed();

    protected override void OnDisabled() => DrawList.Changed();

    internal static int Compare(SortedComponent a, SortedComponent b)
    {
        int byLayer = a.sortingLayer - b.sortingLayer;
        int byOrder = byLayer != 0 ? byLayer : a.sortingOrder.CompareTo(b.sortingOrder);
        return byOrder != 0 ? byOrder : a.number - b.number;
    }
}
