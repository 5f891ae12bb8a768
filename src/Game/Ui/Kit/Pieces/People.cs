using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

/// <summary>A guild's emblem on its cloth.</summary>
public sealed class GuildSign : Component
{
    const string Bundle = "ui/guild/textures.hd";

    public Image Cloth { get; set; } = null!;

    public Image Emblem { get; set; } = null!;

    public void Show(string cloth, string emblem)
    {
        Cloth.Show(new OrvAssetSprite(Bundle, $"Cloth_{cloth}")).Enabled = true;
        Emblem.Show(new OrvAssetSprite(Bundle, $"Emblem_{emblem}")).Enabled = true;
    }
}

/// <summary>Somebody in a row: the guild's sign, the name, and the guild's name below it.</summary>
public sealed record Person(GuildSign Sign, Label Name, Label Guild);

/// <summary>What somebody said, in a bubble as large as the words need. Nothing in it is read as markup.</summary>
public sealed class Speech : Component
{
    internal const float Widest = 1040, Padding = 40;

    public Image Bubble { get; set; } = null!;

    public Label Who { get; set; } = null!;

    public LocalizedLabel Age { get; set; } = null!;

    public Label Words { get; set; } = null!;

    public void Show(string who, StringParamLoc age, string words)
    {
        (Who.Text, Age.Term, Words.Text) = (who, age, words);
        Fit();
    }

    /// <summary>Sizes the bubble for what its labels say, and tells its height.</summary>
    /// <param name="roomInHead">Kept free between the name and the age.</param>
    public float Fit(float roomInHead = 0)
    {
        float height = Words.HeightFor(Widest), head = Who.Rect.Size.X + Sizes.Gap + roomInHead + Age.Rect.Size.X;
        Words.Size(Widest, height);
        Bubble.Size(Math.Clamp(Math.Max(Words.PreferredWidth + 4, head), 480, Widest) + Padding * 2, height + 120);
        GameObject.Rect.SetHeight(height + 120);
        return height + 120;
    }
}

public static partial class Build
{
    /// <summary>Unseen until it is told what to show.</summary>
    public static GuildSign GuildSign(Component parent, float size)
    {
        var cloth = Picture(parent, null, size, size).Named("GuildSign");
        var emblem = Picture(cloth, null).Fill();
        cloth.Enabled = emblem.Enabled = false;
        return cloth.GameObject.AddComponent<GuildSign>(sign => (sign.Cloth, sign.Emblem) = (cloth, emblem));
    }

    /// <summary>From so far into a row of this tone.</summary>
    public static Person Person(Component row, float x, Tone on, float width = 560, float y = 0)
    {
        bool isPaper = on is Tone.Light or Tone.Cream, isLarge = row.GameObject.Rect.Size.Y > Sizes.RowHeight;
        float sign = isLarge ? 160 : 116, size = isLarge ? Letters.Heading : Letters.Label, start = x + sign + 20;
        var name = isPaper ? InkTitle(row, "", size, width) : Title(row, "", size, width);
        var guild = Note(row, "", isLarge ? Letters.Body : Letters.Caption, isPaper ? Look.SoftInk : on == Tone.Dark ? null : Color.White, width);
        name.Alignment = guild.Alignment = TextAlignment.MiddleLeft;
        return new(GuildSign(row, sign).Left(x, y), name.ForPlayers().Left(start, y + size * 0.48f), guild.ForPlayers().Left(start, y - size * 0.56f));
    }

    public static Component RankMedal(Component parent, int rank, bool isOnPaper = false) =>
        rank is >= 1 and <= 3 ? Icon(parent, Look.Thing($"Medal_{rank}"), 128)
        : isOnPaper ? InkTitle(parent, $"{rank}", Letters.Heading, 144)
        : Title(parent, $"{rank}", Letters.Heading, 144).Tinted(Look.Pale);

    /// <summary>Others speak on Light from the left, the player on Cream from the right.</summary>
    public static Speech Speech(Component parent, bool isOwn = false)
    {
        const float padding = Kit.Speech.Padding;
        var line = Group(parent, "Speech").SetSize(Sizes.Column, Sizes.RowHeight);
        var tone = isOwn ? Tone.Cream : Tone.Light;
        Row(line, tone, 60, 60).Pin(isOwn ? 1 : 0, 1, isOwn ? -38 : 38, -68).Scaled(1, isOwn ? -45 : 45).BorderScale = 0.4f;
        var bubble = Row(line, tone).At(isOwn ? 1 : 0, 0.5f).Place(isOwn ? -28 : 28, 0);
        return line.GameObject.AddComponent<Speech>(speech =>
        {
            speech.Bubble = bubble;
            speech.Words = Paragraph(bubble, "", Kit.Speech.Widest, Look.Ink).ForPlayers().At(0, 1).Place(padding, -88);
            speech.Who = InkTitle(bubble, "", Letters.Body, 680).ForPlayers().At(0, 1).Place(padding, -28);
            speech.Age = Note(bubble, "", color: Look.SoftInk, maxWidth: 320).At(1, 1).Place(-padding, -30);
        });
    }
}
