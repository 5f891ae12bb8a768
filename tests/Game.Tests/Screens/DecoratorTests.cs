/*
 * Checks the small components that change how something looks by star level, rarity, element or
 * rank, along with the pool that hands out shared elements. Most tests build one component on the
 * test page, drive its setter through several values in a row and read the visible result after
 * each. The same instance serves every step, so a step also proves that the state left by the step
 * before is undone. Rows of stars are read back as text, one character per star, which makes order
 * and length part of the comparison.
 */
using Orvane.Engine;
using Orvane.Mordrel.Constants;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Screens;

public sealed class DecoratorTests : SamplePlayerTest
{
    [Theory]
    [InlineData(typeof(UIBattleUnits))]
    [InlineData(typeof(UIGuildMemberCellView))]
    [InlineData(typeof(UITimer))]
    [InlineData(typeof(UIGuildIcon))]
    [InlineData(typeof(UIStatsPanel))]
    public void A_shared_element_is_fetched_by_its_class_and_used_again(Type kind)
    {
        // The element goes back to its pool when its anchor drops it, so a second request for the
        // same class must return that very instance. Building a new one would pass the type check
        // but fail the identity check.
        var (pools, place) = (UIObjectPoolManager.instance, Build.Anchor(Page));
        var element = pools.Get(kind, place);
        Assert.IsType(kind, element);
        FrameLoop.Run(0.1);
        place.RemoveChild();
        Assert.Same(element, pools.Get(kind, place));
    }

    [Fact]
    public void A_rarity_panel_uses_its_stars_again_and_keeps_the_filled_ones_first()
    {
        var panel = Build.Anchor(Page, UIObjectPoolManager.ObjectType.RarityPanel).AddOrGetChild<UIRarity>()!;
        panel.showEmptyImage = true;
        // With five as the most, two stars leave three empty ones behind the filled ones. Seven
        // exceeds the five and lengthens the row instead of being cut, and zero must then shrink
        // it back to five empty stars.
        foreach (var (stars, row) in ((int, string)[])[(2, "**..."), (4, "****."), (7, "*******"), (0, ".....")])
        {
            panel.SetStarLevel(stars, 5);
            var shown = new List<Image>();
            panel.GameObject.GetComponentsInChildren(shown);
            Assert.Equal(row, string.Concat(shown.Select(star => star.Sprite!.Name == "Star" ? '*' : '.')));
            // The index runs over the whole row, empty stars included, so the last index must lead
            // to the last picture shown.
            Assert.Same(shown[^1].Rect, panel.GetStarTransform(row.Length - 1));
        }
    }

    [Theory]
    [InlineData(3, 0, "***..")]
    [InlineData(3, 4, "***. ")]
    public void Standing_stars_are_tinted_where_they_are_missing_and_hidden_beyond_the_most(int stars, int most, string row)
    {
        // Builds five separate stars and gives each its own tint group; their order in the array
        // is the order in which the row is read.
        var fill = Page.GameObject.AddComponent<UIRarityFill>(made => made.colorTints =
            [.. Enumerable.Range(0, 5).Select(_ => Build.Icon(Page, Look.Piece("Star"), 50).GameObject.AddComponent<UIColorTintGroup>())]);
        // All five are filled first, so the second call has to tint and hide stars that were in
        // full use.
        fill.SetStarLevel(5, 5);
        fill.SetStarLevel(stars, most);
        // A blank stands for a hidden star, a dot for a tinted one. With 3 of 4 the fourth is
        // tinted and the fifth hidden, giving "***. ", while a most of 0 hides none and gives
        // "***..".
        Assert.Equal(row, string.Concat(fill.colorTints.Select(tint => !tint.GameObject.ActiveSelf ? ' ' : tint.active ? '.' : '*')));
    }

    [Fact]
    public void Each_copy_of_a_template_switches_its_own_objects_and_scales_from_its_first_size()
    {
        // The components refer to objects inside the template. A copy whose references still led
        // to the template, or to the other copy, would switch the wrong objects and fail below.
        var template = Templates.Build(static () =>
        {
            var root = GameObject.WithRect("Rarity");
            var objects = root.AddComponent<UIRarityGameObject>(made =>
                (made.gameObjects.basic, made.gameObjects.epic) = (GameObject.WithRect("Basic", root.Transform), GameObject.WithRect("Epic", root.Transform)));
            var scale = root.AddComponent<UIRarityScale>(made => (made.target, made.relative, made.scales.epic) = (root.Transform, true, 0.5f));
            return root.AddComponent<UIRarityGroup>(group => group.uiRarities = [objects, scale]).GameObject;
        });
        GameObject epic = template.Copy(Page), basic = template.Copy(Page);
        // Setting Epic twice must give the same size as once. The relative 0.5 is added to the
        // first size, 1 + 0.5 = 1.5; working from the current size would grow with each call.
        for (int i = 0; i < 2; i++)
            epic.GetComponent<UIRarityGroup>()!.SetRarity(Rarity.Type.Epic);
        Assert.Equal([(false, true, 1.5f), (true, false, 1)], ((GameObject[])[epic, basic]).Select(Shown));

        static (bool, bool, float) Shown(GameObject copy)
        {
            var objects = copy.GetComponent<UIRarityGameObject>()!.gameObjects;
            return (objects.basic!.ActiveSelf, objects.epic!.ActiveSelf, copy.Transform.LocalScale.X);
        }
    }

    [Fact]
    public void A_picture_by_element_goes_for_a_mixture_and_comes_back()
    {
        var picture = Build.Picture(Page, new OrvAssetSprite(), 100, 100);
        var swap = picture.GameObject.AddComponent<UISpriteAssetByElement>(made => (made.rndr, made.elementSprites) =
            (picture.GetComponent<OrvAssetSpriteRenderer>(), new() { red = new(Look.Thing("Gold")), blue = new(Look.Thing("Gems")) }));
        // The mixture has no sprite of its own, so nothing may show for it. Red follows again to
        // prove that a picture hidden by the mixture returns, even though its sprite is the one it
        // had before.
        foreach (var (element, name) in ((TileElement, string?)[])
            [(TileElement.Red, "Gold"), (TileElement.Red | TileElement.Blue, null), (TileElement.Red, "Gold"), (TileElement.Blue, "Gems")])
        {
            swap.SetElement(element);
            Assert.Equal(name, picture.GameObject.ActiveSelf ? picture.Sprite?.Name : null);
        }
    }

    [Fact]
    public void Stars_below_one_take_the_first_entry_and_too_many_change_nothing()
    {
        var plate = Build.Icon(Page, null, 100);
        var swap = plate.GameObject.AddComponent<UIColorByStarLevel>(made => (made.graphic, made.colors) = (plate, [Look.Good, Look.Short]));
        // Two stars take the second of the two colours and zero falls back to the first. Three has
        // no entry, so the colour set by the zero step must remain; this makes the order of the
        // steps matter.
        foreach (var (stars, color) in ((int, Color)[])[(2, Look.Short), (0, Look.Good), (3, Look.Good)])
        {
            swap.SetStarLevel(stars);
            Assert.Equal(color, plate.Color);
        }
    }

    [Fact]
    public void A_place_has_the_medal_of_the_last_entry_that_it_reaches()
    {
        var picture = Build.Picture(Page, new OrvAssetSprite(), 100, 100);
        // Each entry holds from its rank up to the next entry's. Rank 7 lies between 4 and 11 and
        // gets the second medal, 11 meets its entry exactly, and 0 comes before the first entry
        // and clears the sprite.
        var medal = picture.GameObject.AddComponent<UISpriteAssetByRank>(made => (made.rndr, made.rankSprites) =
            (picture.GetComponent<OrvAssetSpriteRenderer>(), [Medal(1, "Trophy"), Medal(4, "Gold"), Medal(11, "Gems")]));
        foreach (var (rank, name) in ((int, string?)[])[(7, "Gold"), (11, "Gems"), (0, null)])
        {
            medal.rank = rank;
            Assert.Equal(name, picture.Sprite?.Name);
        }

        static RankData<OrvAssetSprite?> Medal(int from, string thing) => new(from, new(Look.Thing(thing)));
    }
}
