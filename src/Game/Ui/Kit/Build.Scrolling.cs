using System.Numerics;
using Orvane.Engine;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

/// <summary>What scrolls. Each fills its parent; <see cref="Placing.Fill"/> gives it margins.</summary>
public static partial class Build
{
    /// <summary>A column that scrolls, and the room in it that things are hung into. It is as wide as a phone, however wide the screen.</summary>
    public static RectTransform List(Component parent, float top, float spacing = 40, float width = 1440)
    {
        var content = ScrollView(parent, "List", isVertical: true).Fill(0, 0, 0, top).Content!.At(0.5f, 1).SetSize(width, 100);
        var column = content.GameObject.AddComponent<VerticalGroup>();
        (column.Spacing, column.Padding, column.ChildAlignment) = (spacing, new(0, 0, 60, 120), ChildAlignment.UpperCenter);
        content.GameObject.AddComponent<SizeFitter>().Vertical = SizeFit.Preferred;
        return content;
    }

    /// <summary>A long list of which only the cells in sight exist. Across the list, a cell lies as its template does: centred, or stretched.</summary>
    public static RecyclingScroller RecyclingList(Component parent, float spacing = 16, float padding = 24, bool isVertical = true) =>
        ScrollView(parent, "Scroller", isVertical).GameObject
            .AddComponent<RecyclingScroller>(s => (s.spacing, s.paddingStart, s.paddingEnd) = (spacing, padding, padding));

    /// <summary>The same in a hollow, for a list of rows that ends at no band: they sink into the dark at both ends.</summary>
    public static RecyclingScroller SunkenList(Component parent)
    {
        const float rim = 10, shadow = 56;
        var hollow = Inset(parent, Sizes.Column + Sizes.Margin, 0);
        (hollow.Rect.AnchorMin, hollow.Rect.AnchorMax, hollow.Rect.SizeDelta) = (new(0.5f, 0), new(0.5f, 1), new(Sizes.Column + Sizes.Margin, 0));
        var list = RecyclingList(hollow, Sizes.DenseGap, Sizes.Gap).Fill(0, rim, 0, rim);
        Fade(hollow, Look.Ink, Look.Ink.WithAlpha(0)).Wide(1, Sizes.Gap, Sizes.Gap).Place(0, 1 - rim);
        Fade(hollow, Look.Ink.WithAlpha(0), Look.Ink).Wide(0, shadow, Sizes.Gap).Place(0, rim - 1);
        return list;
    }

    /// <summary>Pages side by side, each as large as the view. What they show is hung into <see cref="UIScrollPage.pageWidgets"/>.</summary>
    public static UIScrollPage Pager(Component parent, int pages, int defaultPage = 0)
    {
        var view = ScrollView(parent, "Pager", isVertical: false);
        var content = view.Content!;
        (view.WheelStep, content.AnchorMax) = (0, new(pages, 1));
        var widgets = new UIWidget[pages];
        for (int i = 0; i < pages; i++)
        {
            var page = Group(content, $"Page{i}").Fill();
            (page.AnchorMin, page.AnchorMax) = (new((float)i / pages, 0), new((i + 1f) / pages, 1));
            widgets[i] = page.GameObject.AddComponent<UIWidget>();
        }
        // A slow drag turns the page from a third of the screen on, however many there are.
        return view.GameObject.AddComponent<UIScrollPage>(p =>
            (p.pageWidgets, p.defaultPage, p.scrollBackThreshold) = (widgets, defaultPage, 0.33f / Math.Max(1, pages - 1)));
    }

    static UIScrollRect ScrollView(Component parent, string name, bool isVertical)
    {
        var view = Group(parent, name).Fill().GameObject;
        view.AddComponent<InputCatcher>();
        view.AddComponent<Mask>();
        var content = Group(view.Transform, "Content").Fill();
        content.Pivot = isVertical ? new Vector2(0.5f, 1) : new Vector2(0, 0.5f);
        return view.AddComponent<UIScrollRect>(s => (s.Content, s.Vertical, s.Horizontal) = (content, isVertical, !isVertical));
    }
}
