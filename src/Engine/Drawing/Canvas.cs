using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// The sheet that graphics below it are drawn on, in the order of the tree. A topmost canvas fills the stage;
/// one further down only matters when it sorts itself.
/// </summary>
public sealed class Canvas : Component
{
    SortingLayer sortingLayer;
    int sortingOrder;
    bool overrideSorting;

    public SortingLayer SortingLayer
    {
        get => sortingLayer;
        set
        {
            sortingLayer = value;
            DrawList.Changed();
        }
    }

    public int SortingOrder
    {
        get => sortingOrder;
        set
        {
            sortingOrder = value;
            DrawList.Changed();
        }
    }

    /// <summary>A canvas below another one takes its own place in the order of all canvases.</summary>
    public bool OverrideSorting
    {
        get => overrideSorting;
        set
        {
            overrideSorting = value;
            DrawList.Changed();
        }
    }

    /// <summary>Whether pointers can hit what is on it.</summary>
    public bool TakesInput { get; set; } = true;

    /// <summary>The canvas above all others that this one hangs below.</summary>
    public Canvas RootCanvas
    {
        get
        {
            var top = this;
            for (var at = Transform.Parent; at is not null; at = at.Parent)
                if (at.GameObject.GetComponent<Canvas>() is { } above)
                    top = above;
            return top;
        }
    }

    public bool IsRoot => RootCanvas == this;

    protected override void OnCreated()
    {
        if (IsRoot)
            FillStage();
    }

    protected override void OnEnabled() => DrawList.Changed();

    protected override void OnDisabled() => DrawList.Changed();

    internal void FillStage()
    {
        if (Transform is not RectTransform rect)
            return;
        rect.SetSize(Stage.Size.X, Stage.Size.Y);
        rect.AnchoredPosition = Vector2.Zero;
    }
}
