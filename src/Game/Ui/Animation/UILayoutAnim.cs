using Orvane.Engine;
using Orvane.Util;

namespace Orvane.UI;

/// <summary>Lets a clip choose where the layout group beside it puts its children: 0 to 2 from left to right and from top to bottom.</summary>
public sealed class UILayoutAnim : Component
{
    public static readonly AnimatedProperty Horizontal =
        new AnimatedProperty<UILayoutAnim>(static a => a.horizontalAlign, static (a, v) => a.horizontalAlign = MathUtil.RoundToInt(v));
    public static readonly AnimatedProperty Vertical =
        new AnimatedProperty<UILayoutAnim>(static a => a.verticalAlign, static (a, v) => a.verticalAlign = MathUtil.RoundToInt(v));

    public int horizontalAlign { get; set { field = value; UpdateAlignment(); } }

    public int verticalAlign { get; set { field = value; UpdateAlignment(); } }

    public LayoutGroup? layoutGroup => GameObject?.GetComponent<LayoutGroup>();

    public void SetDirty() => UpdateAlignment();

    public void UpdateAlignment()
    {
        if (horizontalAlign is >= 0 and <= 2 && verticalAlign is >= 0 and <= 2)
            layoutGroup?.ChildAlignment = (ChildAlignment)(verticalAlign * 3 + horizontalAlign);
    }

    protected override void OnEnabled() => UpdateAlignment();
}
