using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The bubbles that tell more about a hero, a chest or goods.</summary>
static class ItemTooltips
{
    public static UITooltipManager? Manager => UIOverlayManager.instance?.OpenTooltipManager();

    /// <summary>Has the one bubble of its kind filled, and points it at the target.</summary>
    public static void Open<T>(UIObjectPoolManager.ObjectType type, Component target, Action<T> fill) where T : class
    {
        var pool = UIObjectPoolManager.instance.GetPool(type);
        if ((pool?.GetActiveObjects().FirstOrDefault(static used => used != null) ?? pool?.Get()) is not { } bubble)
            return;
        fill(bubble.GetComponent<T>()!);
        Manager?.OpenTooltip(bubble.GetComponent<UITooltip>(), target.Transform);
    }

    /// <summary>A line of a bubble that is as high as this, whatever it holds.</summary>
    public static RectTransform Line(UITooltip tooltip, string name, float height)
    {
        var line = Build.Group(tooltip.bubble!, name).SetSize(tooltip.bubble!.Size.X - Sizes.Margin * 2, height);
        line.GameObject.AddComponent<LayoutElement>().PreferredHeight = height;
        return line;
    }

    /// <summary>Under a mask without tooltips a button neither answers nor sinks.</summary>
    public static void AnswerUnder(this UIButton button, int mask)
    {
        button.Enabled = ItemDisplayElement.Tooltip.IsIn(mask);
        button.GetComponent<PressMotion>()?.Enabled = button.Enabled;
    }
}
