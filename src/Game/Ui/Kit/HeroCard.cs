/*
 * Builds a hero card as a template and fills it for one hero at a time. Make lays out the parts
 * with empty pictures and placeholder values and hands them to the component. Show then sets
 * everything that depends on the hero, so the same card can be shown again for another one.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Kit;

/// <summary>A hero as a collection shows one: portrait in the frame of its tier, element, level, stars and name.</summary>
public sealed class HeroCard : Component
{
    public const float Width = 300, Height = 392;

    /// <summary>Heroes that the player doesn't have yet are grey.</summary>
    static readonly Material missing = new("UI/Grayscale");

    Image portrait = null!, frame = null!, gem = null!;
    UITextInt level = null!;
    Label title = null!;
    Image[] stars = [];

    public Button Button { get; private set; } = null!;

    public void Show(string art, string name, TileElement element, StarUnitData.Tier tier, int level, bool isOwned = true)
    {
        portrait.Show(Look.Hero(art, "Card"));
        // Null takes the grey off again when a card is reused for a hero that is owned.
        portrait.Material = isOwned ? null : missing;
        frame.Sprite = Look.Piece($"Frame_{tier}");
        gem.Sprite = Elements.Picture("Element", element);
        title.Text = name;
        this.level.value = level;
        this.level.GameObject.SetActive(isOwned);
        for (int i = 0; i < stars.Length; i++)
        {
            // Tier 0 shows one star and each step adds one; the four stars built in Make suit
            // tiers 0 to 3.
            stars[i].GameObject.SetActive(i <= (int)tier);
            // Centres the row: with tier 2 the stars stand at -44, 0 and 44, with tier 1 at -22
            // and 22.
            stars[i].Place((i - (int)tier / 2f) * 44, 0);
        }
    }

    [Template("ui/kit/prefabs", "HeroCard")]
    static GameObject Make()
    {
        var card = GameObject.WithRect("HeroCard").Rect.SetSize(Width, Height);
        var shadow = Build.Picture(card, Look.Piece("Shadow")).Fill(-36, -52, -36, -24);
        shadow.Color = Color.White.WithAlpha(0.8f);
        var portrait = Build.Picture(card, null).Fill(8, 8, 8, 8).Named("Portrait");
        // Build.Picture turns pointers off; the portrait takes them again, so that the card has a
        // surface to press.
        portrait.RaycastTarget = true;
        Build.Picture(card, Look.Piece("Shade_Card")).Wide(0, 130, 12).Place(0, 12);
        var title = Build.Title(card, "", 42).Wide(0, 56, 18).Place(0, 58);
        title.MinFontSize = 22;
        var row = Build.Group(card, "Stars").At(0.5f, 0).Place(0, 12).SetSize(10, 50);
        var stars = new Image[4];
        for (int i = 0; i < stars.Length; i++)
            stars[i] = Build.Picture(row, Look.Piece("Star"), 48);
        var frame = Build.Picture(card, null).Fill().Named("Frame");
        frame.IsHollow = true;
        var gem = Build.Gem(card, TileElement.Red, 92).At(0, 1).Place(-14, 14);
        var level = Build.Number(card, 1, 54, "{0}").At(1, 1).Place(-18, -10).Size(100, 60);
        level.text.Alignment = TextAlignment.MiddleRight;
        var button = card.Pressable();
        return card.GameObject.AddComponent<HeroCard>(c =>
            (c.portrait, c.frame, c.gem, c.level, c.title, c.stars, c.Button) = (portrait, frame, gem, level, title, stars, button)).GameObject;
    }
}
