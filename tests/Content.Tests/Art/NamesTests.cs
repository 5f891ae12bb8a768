using System.Text.Json;
using Orvane.Content.Data;
using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.Content.Tests.Art;

/// <summary>Data, code and pictures are made by different hands; here they must agree on names.</summary>
public sealed class NamesTests
{
    static readonly string tables = Path.Combine(Repository.Content, "data");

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

    [Fact]
    public void Every_thing_and_product_has_its_picture() => AssertPainted(
        Table.Read(tables, "things.csv").Select(row => ArtNames.Thing(row["name"]))
            .Concat(Table.Read(tables, "store.csv").Where(row => !row.IsEmpty("picture")).Select(row => ArtNames.Product(row["picture"]))));

    [Fact]
    public void Every_guild_sign_has_its_pictures()
    {
        using var settings = JsonDocument.Parse(File.ReadAllText(Path.Combine(tables, "settings.json")), new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });
        IEnumerable<string> Names(JsonElement element, string key) => element.ValueKind != JsonValueKind.Object ? []
            : element.EnumerateObject().SelectMany(p => p.Name == key ? p.Value.EnumerateArray().Select(e => e.GetString()!) : Names(p.Value, key));
        var cloths = Names(settings.RootElement, "cloths").ToList();
        Assert.NotEmpty(cloths);
        AssertPainted(cloths.Select(ArtNames.Cloth).Concat(Names(settings.RootElement, "emblems").Select(ArtNames.Emblem)));
    }

    [Fact]
    public void Every_hero_is_painted()
    {
        var missing = Table.Read(tables, "heroes.csv").Select(row => row["art"])
            .Where(art =>
            {
                using var bundle = BundleFile.Open(Path.Combine(Repository.Bundles, "units", $"{art.ToLowerInvariant()}_zip", "unit_1.hd"));
                return bundle?.GetSprite(art + "_1") == null;
            });
        Assert.Empty(missing);
    }
}
