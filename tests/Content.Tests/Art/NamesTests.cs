/*
 * Holds the content tables and the code's lists against the bundles in the repository, which must
 * have been baked before. Most tests collect the sprites that the game will ask for and pass them
 * to AssertPainted, which looks each one up by bundle and name. The last one compares costumes
 * with the heroes that wear them and with the patterns by which clients fetch skins.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using Orvane.Content.Art;
using Orvane.Content.Data;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Skins;

namespace Orvane.Content.Tests.Art;

/// <summary>Data, code and pictures are made by different hands; here they must agree on names.</summary>
public sealed class NamesTests
{
    static readonly string tables = Path.Combine(Repository.Content, "data");

    /// <summary>
    /// Collects all that is missing before it fails, so that one run names every gap. Grouping
    /// opens each bundle once; when one does not open, all its sprites count as missing.
    /// </summary>
    static void AssertPainted(IEnumerable<OrvAssetSprite> sprites)
    {
        var missing = new List<string>();
        foreach (var bundle in sprites.GroupBy(s => s.spriteBundleName!))
        {
            using var open = BundleFile.Open(Path.Combine(Repository.Bundles, bundle.Key));
            missing.AddRange(bundle.Where(s => open?.GetSprite(s.spriteAssetName!) == null).Select(s => $"{s.spriteBundleName} {s.spriteAssetName}"));
        }
        Assert.Empty(missing);
    }

    /// <summary>
    /// Products without a picture of their own are left out.
    /// </summary>
    [Fact]
    public void Every_thing_and_product_has_its_picture() => AssertPainted(
        Table.Read(tables, "things.csv").Select(row => ArtNames.Thing(row["name"]))
            .Concat(Table.Read(tables, "store.csv").Where(row => !row.IsEmpty("picture")).Select(row => ArtNames.Product(row["picture"]))));

    [Fact]
    public void Every_guild_sign_has_its_pictures()
    {
        using var settings = JsonDocument.Parse(File.ReadAllText(Path.Combine(tables, "settings.json")),
            new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });
        // Searches nested objects at any depth for the key and joins the lists found under it. It
        // does not look into arrays on the way.
        IEnumerable<string> Names(JsonElement element, string key) => element.ValueKind != JsonValueKind.Object ? []
            : element.EnumerateObject().SelectMany(p => p.Name == key ? p.Value.EnumerateArray().Select(e => e.GetString()!) : Names(p.Value, key));
        var cloths = Names(settings.RootElement, "cloths").ToList();
        // A renamed key would give an empty list, and a check of nothing would pass.
        Assert.NotEmpty(cloths);
        AssertPainted(cloths.Select(ArtNames.Cloth).Concat(Names(settings.RootElement, "emblems").Select(ArtNames.Emblem)));
    }

    [Fact]
    public void Every_hero_and_every_costume_is_painted_in_all_views()
    {
        var data = GameData.Read(tables, Path.Combine(Repository.Content, "texts"));
        var onPlinths = data.Model<StarUnitDataModel>().data.Select(hero => hero.GetSpriteAsset())
            .Concat(data.Model<SkinDataModel>().data.Values.Select(skin => skin.GetSpriteAsset()!));

        // The last character of the asset name stands for the view and is swapped for each of the
        // four: a name ending in X1 gives X1, XFigure, XCard and XIcon. Names from GetSpriteAsset
        // must therefore end in a view of one character.
        AssertPainted(
            from sprite in onPlinths
            from view in (string[])["1", "Figure", "Card", "Icon"]
            select new OrvAssetSprite(sprite.spriteBundleName!, sprite.spriteAssetName![..^1] + view));
    }

    [Fact]
    public void A_costume_is_listed_by_its_hero_painted_in_its_element_and_fetched_as_a_skin()
    {
        var data = GameData.Read(tables, Path.Combine(Repository.Content, "texts"));
        var skins = data.Model<SkinDataModel>().data;
        var lists = new ServerOnlyData();

        // Both sides are sorted, so only the ids count, not their order. An id listed twice in
        // Hero.Costumes fails as well, since the keys are unique.
        Assert.Equal(Hero.Costumes.Select(costume => costume.Id).Order(), skins.Keys.Order());
        foreach (var costume in Hero.Costumes)
        {
            // Fails when no hero lists the costume and also when two do.
            var wearer = Assert.Single(data.Model<StarUnitDataModel>().data, hero => hero.skinIds!.Contains(costume.Id));
            string bundle = skins[costume.Id].GetSpriteAsset()!.spriteBundleName!;
            Assert.Equal(wearer.element.ToString(), costume.Element.Name);
            Assert.Matches(lists.skinsHD, bundle);
            // Files whose names start like a wanted skin's are fetched along with it.
            string prefix = Regex.Match(bundle, lists.skinsIdentifier).Value;
            Assert.Single(skins.Values, skin => skin.GetSpriteAsset()!.spriteBundleName!.StartsWith(prefix, StringComparison.Ordinal));
        }
    }
}
