using Orvane.Engine;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

/// <summary>What fills a bar: it grows to the right and keeps both its round ends.</summary>
public sealed class BarFill : Image
{
    public BarFill() => (Fill, RaycastTarget) = (FillMode.ToRight, false);

    protected override void BuildMesh(Mesh into)
    {
        if (Sprite is { } sprite && FillAmount > 0)
            AddSliced(into, sprite, Rect.Rect with { Width = Rect.Size.X * FillAmount }, Color, BorderScale);
    }
}

/// <summary>Cards towards the next level: blue, and green with an arrow when they are enough.</summary>
public sealed class CardBar : Component
{
    public UIFillBarMulti Bar { get; set; } = null!;

    public Image Cards { get; set; } = null!;

    public Image Arrow { get; set; } = null!;

    public void Show(int has, int needs, bool instant = true)
    {
        bool isEnough = has >= needs;
        Bar.Show(has, needs, instant).SetFillSprite(0, Look.Piece(isEnough ? "Bar_Green" : "Bar_Blue"));
        Cards.Enabled = !isEnough;
        Arrow.GameObject.SetActive(isEnough);
    }
}

/// <summary>A bar with its rewards and the notes below them.</summary>
public sealed record RewardTrack(RectTransform Root, UIFillBarMulti Bar, RewardCell[] Cells, LocalizedLabel[] Notes);
