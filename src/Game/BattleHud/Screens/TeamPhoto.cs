using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>A team that has lined up for its picture, its rarest hero in the middle. They rise from behind the photo's lower edge.</summary>
public sealed class TeamPhoto : Component
{
    const int Places = 5;
    const float Height = 700;

    Image[] figures = [];

    /// <param name="shade">White, or a colour that puts them in the shade.</param>
    public void Show(TeamView team, Color shade)
    {
        List<UnitView> cards = [];
        team.GameObject.GetComponentsInChildren(cards);
        Unit[] heroes = [.. cards.Select(card => card.Unit).OfType<Unit>().OrderByDescending(hero => hero.GetStarUnitData()?.tier)];
        for (int i = 0; i < figures.Length; i++)
        {
            figures[i].GameObject.SetActive(i < heroes.Length);
            if (i < heroes.Length)
                figures[i].Show(FigureOf(heroes[i])).Color = shade;
        }
    }

    /// <summary>Its lower edge lies at its place: hide that behind a ribbon or a plate.</summary>
    internal static TeamPhoto Make(Component parent)
    {
        var root = Build.Group(parent, "Team").SetSize(Sizes.Column + 2 * Sizes.Margin, Height);
        root.Pivot = new(0.5f, 0);
        root.GameObject.AddComponent<Mask>();
        var photo = root.GameObject.AddComponent<TeamPhoto>(made => made.figures = new Image[Places]);
        for (int i = Places - 1; i >= 0; i--)
        {
            int off = (i + 1) / 2, side = i % 2 == 1 ? -1 : 1;
            float size = 520 - off * 70;
            photo.figures[i] = Build.Picture(root, null, size, size).Named($"Hero{i}")
                .FromBottom(size / 2 - 24, side * off * (310 - off * 30)).Scaled(1, -side * off * 5);
        }
        return photo;
    }

    /// <summary>Adds their rising to a clip, the middle first.</summary>
    internal static Clip Rise(Clip clip, string path, float at)
    {
        for (int i = 0; i < Places; i++)
            clip.Slides($"{path}/Hero{i}", AnimatedProperty.Y, -560, at + i * 0.04f, 22);
        return clip;
    }

    static OrvAssetSprite FigureOf(Unit hero) =>
        hero.GetSkinData()?.GetSpriteAsset() is { spriteBundleName: { } bundle, spriteAssetName: [.. var skin, '_', _] }
        ? new(bundle, skin + "_Figure") : Look.Hero(hero.GetStarUnitData()!.assetName, "Figure");
}
