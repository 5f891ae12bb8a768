using Orvane.Engine;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

/// <summary>A hero's life, with a mark for every 250 points and the shield behind what is left of it.</summary>
public sealed class LifeBar : Component
{
    const int LifePerMark = 250;
    const int MostMarks = 8;
    const float LeastShown = 0.05f;

    int most = 1, life = 1, shield;

    public UIFillBarMulti Bar { get; set; } = null!;

    public Image Shield { get; set; } = null!;

    /// <summary>Spare marks; as many show as the life asks for.</summary>
    public Image[] Marks { get; set; } = [];

    public int Most => most;

    public int Life
    {
        get => life;
        set
        {
            life = Math.Clamp(value, 0, most);
            Bar.Show(Share);
            ShowShield();
        }
    }

    public int ShieldPoints
    {
        get => shield;
        set
        {
            shield = Math.Max(0, value);
            Bar.Show(Share);
            ShowShield();
        }
    }

    /// <summary>What the whole length stands for: more than the most life when a shield goes beyond it.</summary>
    int Whole => Math.Max(most, life + shield);

    /// <summary>Whoever still stands has something to show for it.</summary>
    float Share => life > 0 ? Math.Max((float)life / Whole, LeastShown) : 0;

    public void SetUp(int most, int life, int shield = 0)
    {
        (this.most, this.life, this.shield) = (Math.Max(1, most), life, shield);
        Bar.Show(Share, instant: true);
        ShowShield();
        int marks = Math.Min((most - 1) / LifePerMark, MostMarks);
        for (int i = 0; i < Marks.Length; i++)
        {
            Marks[i].GameObject.SetActive(i < marks);
            float share = (float)((i + 1) * LifePerMark) / Whole;
            (Marks[i].Rect.AnchorMin, Marks[i].Rect.AnchorMax) = (new(share, 0), new(share, 1));
        }
    }

    void ShowShield()
    {
        Shield.Enabled = shield > 0;
        (Shield.Rect.AnchorMin, Shield.Rect.AnchorMax) = (new((float)life / Whole, 0), new((float)(life + shield) / Whole, 1));
    }

    internal static LifeBar Make(Component parent, float width, float height)
    {
        var bar = Build.Bar(parent, "Green", width, height).Trailing().Named("Life");
        var room = bar.GameObject.Find("Room")!.Rect;
        var shield = Build.Picture(room, Look.Piece("Bar_White")).Fill().Named("Shield");
        shield.Color = Color.Hex(0xBFE3FF, 0.9f);
        shield.BorderScale = height / 56;
        var marks = new Image[MostMarks];
        for (int i = 0; i < marks.Length; i++)
        {
            marks[i] = Build.Picture(room, Look.Piece("Bar_Mark"), 5).Named("Mark");
            marks[i].Rect.SizeDelta = new(5, 0);
            marks[i].Color = Color.White.WithAlpha(0.7f);
        }
        return bar.GameObject.AddComponent<LifeBar>(life => (life.Bar, life.Shield, life.Marks) = (bar, shield, marks));
    }
}
