using Orvane.Engine;

namespace Orvane.UI;

/// <summary>A row that can begin with its last child, which then lies over its neighbours to the right.</summary>
public sealed class UIHorizontalLayoutGroup : HorizontalGroup
{
    public bool reverse { get; set => SetProperty(ref field, value); }

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        if (reverse)
            RectChildren.Reverse();
    }
}

/// <summary>A column that can begin with its last child.</summary>
public sealed class UIVerticalLayoutGroup : VerticalGroup
{
    public bool reverse { get; set => SetProperty(ref field, value); }

    public override void CalculateLayoutInputVertical()
    {
        base.CalculateLayoutInputVertical();
        if (reverse)
            RectChildren.Reverse();
    }
}
