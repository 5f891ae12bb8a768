using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// The sheet that graphics below it are drawn on, in the order of the tree. A topmost canvas fills the stage;
/// one further down may sort itself. Switched off, a canvas hides all below it.
/// </summary>
public sealed class Canvas : SortedComponent
{
    static readonly List<Canvas> all = [];

    /// <summary>What to draw, filled by the <see cref="DrawList"/>.</summary>
    [NotCopied] internal List<DrawStep>? steps;

    bool overrideSorting;

    /// <summary>The size delta before and after it filled the stage, on the axes where it is stretched.</summary>
    (Vector2 Own, Vector2 Filled)? stretch;

    /// <summary>A canvas below another one takes its own place in the order of all canvases.</summary>
    public bool OverrideSorting
    {
        get => overrideSorting;
        set
        {
            if (overrideSorting == value)
                return;
            overrideSorting = value;
            DrawList.Changed();
        }
    }

    /// <summary>The one camera that sees it and the canvases below; none leaves that to the object's layer.</summary>
    public Camera? WorldCamera { get; set; }

    /// <summary>The next canvas above.</summary>
    internal Canvas? above;

    internal Camera? SeenBy => WorldCamera ?? above?.SeenBy;

    /// <summary>Whether pointers can hit what is on it.</summary>
    public bool TakesInput { get; set; } = true;

    /// <summary>One that doesn't sort itself is part of the canvas above, and needs its leave too.</summary>
    internal bool LetsInputIn => TakesInput && (overrideSorting || above is not { LetsInputIn: false });

    /// <summary>Pixels of the screen for each of its units.</summary>
    public float ScaleFactor => Stage.PixelsPerUnit;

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

    /// <summary>Whether it stays as large as the stage. One in the world, like a board, has a size and place of its own.</summary>
    public bool FillsStage { get; set; } = true;

    protected override void OnCreated() => FillStage();

    protected override void OnParentChanged() => FillStage();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        all.Add(this);
        FillStage();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        all.Remove(this);
    }

    internal static void FillStages()
    {
        // Whoever hears of another size may open or close one.
        for (int i = all.Count - 1; i >= 0; i--)
            if (i < all.Count)
                all[i].FillStage();
    }

    void FillStage()
    {
        if (!FillsStage || Transform is not RectTransform rect)
            return;
        var own = stretch is { } known && known.Filled == rect.SizeDelta ? known.Own : rect.SizeDelta;
        if (!IsRoot)
        {
            // What made up for a missing parent would now come on top of the parent's size.
            (rect.SizeDelta, stretch) = (own, null);
            return;
        }
        rect.SetSize(Stage.Size.X, Stage.Size.Y);
        rect.AnchoredPosition = Vector2.Zero;
        var (span, filled) = (rect.AnchorMax - rect.AnchorMin, rect.SizeDelta);
        stretch = (new(span.X > 0 ? own.X : filled.X, span.Y > 0 ? own.Y : filled.Y), filled);
    }
}
