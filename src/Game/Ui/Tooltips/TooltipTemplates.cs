using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The dress of tooltips: a bubble of paper with a tail.</summary>
public static class TooltipTemplates
{
    internal const float TailOverlap = 6, TailInset = 96;

    const string ManagerName = "Overlay_TooltipManager", GenericName = "Tooltip_Generic";

    public static OrvAssetPrefab Manager => new(DialogTemplates.Bundle, ManagerName);

    /// <summary>An empty tooltip. What is hung into its bubble is stacked, each part as high as it wants to be.</summary>
    public static UITooltip Frame(string name, float width = 800)
    {
        var top = GameObject.WithRect(name).Rect.SetSize(0, 0);
        var words = top.GameObject.AddComponent<UIMessageBox>(box =>
            (box.displayOnAwake, box.easeTime, box.easeOutTime) = (false, 0.08f, PopMotion.LeavingTime));
        words.onDisplay.Add(static () => AudioManagerMeta.PlaySFX(SFX.BubbleBounce));
        var bubble = Build.Panel(top.Popping(words), Tone.Light, width, 0).Named("Bubble");
        bubble.Sprite = Look.Piece("Bubble");
        bubble.GameObject.AddComponent<VerticalGroup>(column => (column.Spacing, column.Padding, column.ChildAlignment, column.ControlChildHeight) =
            (Sizes.DenseGap, new(Sizes.Margin, Sizes.Margin, 40, 44), ChildAlignment.MiddleCenter, true));
        bubble.GameObject.AddComponent<SizeFitter>().Vertical = SizeFit.Preferred;
        var tail = Build.Picture(top, Look.Piece("Bubble_Tail")).Rect;
        tail.Pivot = new(0.5f, 0);
        return top.GameObject.AddComponent<UITooltip>(tooltip =>
        {
            (tooltip.widget, tooltip.bubble, tooltip.testRect, tooltip.tail) = (words, bubble.Rect, bubble.Rect, tail);
            tooltip.ensureInBounds = bubble.GameObject.AddComponent<UIEnsureInBounds>();
            tooltip.uiHover = top.GameObject.AddComponent<UIHover>(hover => hover.windowRect = bubble.Rect);
        });
    }

    [Template(DialogTemplates.Bundle, GenericName)]
    static GameObject MakeGeneric()
    {
        var tooltip = Frame(GenericName);
        var words = (UIMessageBox)tooltip.widget;
        float width = tooltip.bubble!.Size.X - Sizes.Margin * 2;
        words.title = Build.InkTitle(tooltip.bubble, "", Letters.Label).Size(width, Letters.Heading);
        words.description = Build.Body(tooltip.bubble, "", width).Tinted(Look.Ink);
        return tooltip.GameObject;
    }

    [Template(DialogTemplates.Bundle, ManagerName)]
    static GameObject MakeManager()
    {
        var manager = Build.Overlay<UITooltipManager>(ManagerName).Floating();
        (manager.widget.easeTime, manager.ignoreBackButton) = (-1, true);
        manager.tooltipParent = manager.boundsRect = Build.Group(manager, "Bounds").Fill(Sizes.Gap, Sizes.Gap, Sizes.Gap, Sizes.Gap);
        manager.genericTooltipPrefab = new(DialogTemplates.Bundle, GenericName);
        return manager.GameObject;
    }
}
