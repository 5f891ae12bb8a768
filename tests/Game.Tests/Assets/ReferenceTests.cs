/*
 * Checks the references to sprites, materials, fonts and prefabs by themselves, together with the
 * databases that map ids to sprites. The rule behind most tests is that a reference counts its own
 * loans and gives back no more than those. Uses reads the count from the bundle's cache, and the
 * tests compare it after loading, giving back, renaming and destroying. As in the loader tests,
 * each test has a fresh shelf and the collection keeps the tests from running side by side.
 */
using Orvane.Engine;
using Orvane.Engine.Tests.Text;
using Orvane.Engine.Text;
using Orvane.Game.Tests.Foundation;

namespace Orvane.Game.Tests.Assets;

[Collection(SharedState.Name)]
public sealed class ReferenceTests : IDisposable
{
    readonly BundleShelf shelf = new();

    public void Dispose() => shelf.Dispose();

    /// <summary>
    /// Zero means either that the asset has no uses or that the bundle is not loaded at all;
    /// shelf.Open tells the two apart.
    /// </summary>
    int Uses(string bundle, string asset) => OrvAssetBundle.LoadedBundles.TryGetValue(bundle, out var cache) ? cache.GetAssetCount(asset) : 0;

    [Fact]
    public void A_reference_gives_back_what_it_lent_and_no_more()
    {
        shelf.Write("heroes.hd", "One", "Two");
        OrvAssetSprite mine = new("heroes.hd", "One"), theirs = new("heroes.hd", "One");
        var sprite = mine.GetSprite();
        mine.GetSprite();
        theirs.GetSprite();
        Assert.Equal(3, Uses("heroes.hd", "One"));
        // Three uses are counted, two of them lent by mine. Five returns may take away only those
        // two, which leaves 3 - 2 = 1 for theirs.
        for (int i = 0; i < 5; i++)
            mine.UnloadSprite(sprite);
        Assert.Equal(1, Uses("heroes.hd", "One"));
        // It is the same sprite object, but mine has nothing lent any more, so this must not use
        // up the loan of theirs.
        mine.UnloadSprite(theirs.GetCacheSprite());
        Assert.Equal(1, Uses("heroes.hd", "One"));
        Assert.Null(mine.GetCacheSprite());

        // The next GetSprite notices the new names, gives One back and borrows Two, which turns
        // the counts into 0 and 1.
        theirs.spriteAssetName = theirs.spriteSubassetName = "Two";
        Assert.Equal("Two", theirs.GetSprite()!.Name);
        Assert.Equal((0, 1), (Uses("heroes.hd", "One"), Uses("heroes.hd", "Two")));
        // theirs now holds Two, so returning the old sprite is ignored.
        theirs.UnloadSprite(sprite);
        Assert.Equal(1, Uses("heroes.hd", "Two"));
        Assert.Empty(shelf.Errors);
    }

    [Fact]
    public void Nothing_stays_loaded_for_somebody_who_is_gone()
    {
        shelf.Write("heroes.hd", "One");
        var host = new GameObject("Host").AddComponent<Canvas>();
        var reference = new OrvAssetSprite("heroes.hd", "One");
        bool isCalled = false;
        reference.GetSpriteAsync(host, _ => isCalled = true);
        host.GameObject.DestroyNow();
        // Waits until the bundle has closed again, so that the load is over before the callback is
        // checked.
        BundleLayerTests.Wait(() => !shelf.Open.Any());
        Assert.False(isCalled);
    }

    [Fact]
    public void Records_that_outlive_a_restart_load_their_assets_anew()
    {
        shelf.Write("heroes.hd", "One");
        var data = new AssetData("heroes.hd", "One", null);
        var texture = new OrvAssetObject<Texture> { assetType = AssetLoadType.AssetBundle, assetBundleName = "heroes.hd", assetName = "One" };
        for (int start = 0; start < 2; start++)
        {
            Assert.False(data.Load<Sprite>()!.IsDestroyed);
            Assert.False(texture.GetAsset()!.IsDestroyed);
            Assert.Equal(2, Uses("heroes.hd", "One"));
            // Plays the restart: the bundles are gone while both records still remember their old
            // assets. In the second round they must load afresh, again with one use each, and not
            // hand out destroyed objects.
            OrvAssetBundle.UnloadAll();
        }
        // This only looks and does not load, so after the last unloading there must be nothing to
        // find.
        Assert.Null(data.GetLoadedAsset<Sprite>());
        Assert.Empty(shelf.Errors);
    }

    [Fact]
    public void An_object_holds_its_template_while_it_lives()
    {
        Templates.Register("battle/prefabs", "Flame", () => new("Flame"));
        var reference = new OrvAssetPrefab("battle/prefabs", "Flame");
        var first = reference.Instantiate()!;
        var second = reference.Instantiate()!;
        // A copied object counts as a further use of the template. Three objects less the two
        // destroyed below leaves 1.
        var copy = second.Copy();
        Assert.Equal(reference, copy.GetComponent<OrvAssetPrefabInstance>()!.prefabAsset);
        copy.DestroyNow();
        first.DestroyNow();
        Assert.Equal(1, Uses("battle/prefabs", "Flame"));
        // Flame has no Canvas, so the answer is null, and the failed try must not leave a use
        // behind.
        Assert.Null(reference.Instantiate<Canvas>());
        Assert.Equal(1, Uses("battle/prefabs", "Flame"));
        second.DestroyNow();
        Assert.Equal(0, Uses("battle/prefabs", "Flame"));
    }

    [Fact]
    public void References_are_equal_when_they_mean_the_same()
    {
        // A sub-asset name that is left out means the same as the asset name.
        Assert.Equal(new OrvAssetSprite("b", "a"), new OrvAssetSprite("b", "a", "a"));
        Assert.NotEqual(new OrvAssetSprite("b", "a"), new OrvAssetSprite(OrvAssetSprite.AssetLoadType.AssetBundle, "b", "a"));
        Assert.NotEqual(new OrvAssetPrefab(), new OrvAssetPrefab(AssetLoadType.Resources));
        Assert.Equal(new OrvAssetPrefab(AssetLoadType.Resources, "p").GetHashCode(), new OrvAssetPrefab(AssetLoadType.Resources, "p").GetHashCode());
        Assert.False(new OrvAssetPrefab(AssetLoadType.Database, "path").IsSet());
        Assert.Equal("OrvAssetPrefab(AssetBundle: Null -- Null", new OrvAssetPrefab(AssetLoadType.AssetBundle).ToString());
    }

    [Fact]
    public void A_databases_entry_is_loaded_and_given_back_like_any_other()
    {
        shelf.Write("ui/kit/textures.hd", "Frame_RareShard");
        shelf.Write("data", bundle => bundle.AddText("Icons", """
                    { "presets": [ { "id": "Star", "data": { "assetType": "AssetBundle",
                      "spriteBundleName": "ui/kit/textures.hd", "spriteAssetName": "Frame_RareShard" } } ] }
                    """));
        // The load goes in two steps: the id RareShard is looked up in the database, and its entry
        // leads to Frame_RareShard in the bundle written above.
        var frame = new OrvAssetSprite(OrvAssetSprite.AssetLoadType.SpriteDatabase, Mordrel.SpriteDatabase.PATH_ASCENSION, "RareShard");
        var sprite = frame.GetSprite();
        Assert.Equal("Frame_RareShard", sprite!.Name);
        frame.UnloadSprite(sprite);

        var star = Mordrel.SpriteDatabase.GetAsset(new AssetData("data", "Icons", null), "Star")!;
        // No frame has run since the sprite was given back, so it is still loaded and the other
        // database's entry gets the very same object.
        Assert.Same(sprite, star.GetSprite());
        star.UnloadSprite(sprite);
        BundleShelf.Frames(8);
        Assert.Empty(shelf.Open);
        Assert.Empty(shelf.Errors);
    }

    [Fact]
    public void New_entries_of_a_database_get_a_free_id()
    {
        var database = new Mordrel.SpriteDatabase();
        // An id that is taken gets the next free number, so the order of the three calls matters.
        // An empty id is refused with null.
        Assert.Equal(["c", "c (1)", "c (2)"], Enumerable.Range(0, 3).Select(_ => database.AddAsset("c", new("b", "a"))));
        Assert.Null(database.AddAsset("", new("b", "a")));
    }

    [Fact]
    public void A_scenes_sprites_are_known_by_their_ids_while_it_lasts()
    {
        shelf.Write("kit", "Star", "Moon");
        Sprite star = OrvAssetBundle.LoadSpriteAsset("kit", "Star")!, moon = OrvAssetBundle.LoadSpriteAsset("kit", "Moon")!;
        SpriteDatabase Open(params SpriteDatabase.SpriteData[] sprites) =>
            new GameObject("Icons", shelf.Root.Transform).AddComponent<SpriteDatabase>(d => d.sprites = sprites);
        // The second visit shows that the ids are free again once the first database is destroyed.
        for (int visit = 0; visit < 2; visit++)
        {
            // The second entry has no id and is therefore known by the name of its sprite, Star.
            var first = Open(new() { id = "night", sprite = moon }, new() { sprite = star });
            Assert.Equal((moon, star), (SpriteDatabase.GetSprite("night"), SpriteDatabase.GetSprite("Star")));
            Assert.Empty(shelf.Errors);
            // The id night is taken, so this logs one error and the first database keeps it.
            // Destroying the newcomer must not remove an entry that it never owned.
            Open(new SpriteDatabase.SpriteData { id = "night", sprite = star }).DestroyNow();
            Assert.Same(moon, SpriteDatabase.GetSprite("night"));
            Assert.Single(shelf.Errors);
            shelf.Errors.Clear();
            first.DestroyNow();
            Assert.Null(SpriteDatabase.GetSprite("night"));
        }
    }

    [Fact]
    public void A_font_is_put_on_when_its_bundle_comes_and_taken_off_at_the_end()
    {
        shelf.Write("fonts", bundle =>
        {
            bundle.Add("Fancy", AssetKind.Font, TestFont.File("abc", 500));
            // The material lies under the font's name, a slash and its own name; the reference
            // below gives the two parts as asset and sub-asset.
            bundle.AddText("Fancy/Rim", """{ "OutlineWidth": 0.25 }""");
        });
        shelf.OnTheirWay.Add("fonts");
        var heard = new List<(FontAsset, TextMaterial?)>();
        void Hear(FontAsset loaded, TextMaterial? material) => heard.Add((loaded, material));
        OrvAssetFontTextTMPro.onFontLoaded += Hear;
        var text = GameObject.WithRect("Text", shelf.Root.Transform).AddComponent<Label>();
        var own = text.Font;
        var loader = text.GameObject.AddComponent<OrvAssetFontTextTMPro>(l =>
        {
            l.fontAsset = new("fonts", "Fancy");
            l.fontMaterial = new() { assetType = AssetLoadType.AssetBundle, assetBundleName = "fonts", assetName = "Fancy", subAssetName = "Rim" };
        });
        Assert.False(loader.isLoaded);
        shelf.Arrive("fonts");
        // Assert.Single also checks that the event was raised exactly once.
        Assert.Same(Assert.Single(heard).Item1, text.Font);
        Assert.Equal(0.25f, text.FontMaterial.OutlineWidth);
        // Disabling puts the label's own font back and gives up the loaded one, so the bundle
        // closes.
        loader.Enabled = false;
        Assert.Same(own, text.Font);
        BundleShelf.Frames(8);
        Assert.Empty(shelf.Open);
        // The event is static and would go on calling this handler in later tests.
        OrvAssetFontTextTMPro.onFontLoaded -= Hear;
    }

    [Fact]
    public void Only_the_latest_request_is_answered_and_what_is_held_comes_at_once()
    {
        shelf.Write("heroes.hd", "One");
        var reference = new OrvAssetSprite("heroes.hd", "One");
        var answers = new List<string>();
        reference.GetSpriteAsync(shelf.Root.Transform, _ => answers.Add("first"));
        // A second request before the first is done takes its place, so the final answer must come
        // from this one.
        reference.GetSpriteAsync(shelf.Root.Transform, _ => answers.Add("second"));
        BundleLayerTests.Wait(() => !reference.WaitForAsyncDone().MoveNext());
        Assert.Equal("second", answers[^1]);
        answers.Clear();
        // The sprite is held already, so the callback runs inside the call and the answer is there
        // on the next line. All three requests together count as one use.
        reference.GetSpriteAsync(shelf.Root.Transform, sprite => answers.Add(sprite!.Name));
        Assert.Equal(["One"], answers);
        Assert.Equal(1, Uses("heroes.hd", "One"));
    }

    [Fact]
    public void Another_name_for_the_same_asset_keeps_it()
    {
        shelf.Write("heroes.hd", "One");
        // Only heroes.hd exists, and the name ending in ".sd" leads to it as well. Changing to the
        // other name must therefore neither lose the asset nor count it twice.
        var reference = new OrvAssetObject<Sprite> { assetType = AssetLoadType.AssetBundle, assetBundleName = "heroes.sd", assetName = "One" };
        reference.GetAsset();
        reference.assetBundleName = "heroes.hd";
        reference.GetAsset();
        Assert.Equal(1, Uses("heroes.hd", "One"));
    }

    [Fact]
    public void An_object_that_never_wakes_holds_its_template_and_gives_it_back()
    {
        Templates.Register("battle/prefabs", "Sleeper", () =>
        {
            var sleeper = new GameObject("Sleeper");
            // The template is inactive, so an object made from it never wakes. Its use must be
            // counted and given back all the same.
            sleeper.SetActive(false);
            return sleeper;
        });
        var made = new OrvAssetPrefab("battle/prefabs", "Sleeper").Instantiate()!;
        Assert.Equal(1, Uses("battle/prefabs", "Sleeper"));
        made.DestroyNow();
        Assert.Equal(0, Uses("battle/prefabs", "Sleeper"));
    }

    [Fact]
    public void Entries_may_lead_to_other_entries_but_not_in_a_ring()
    {
        const string path = Mordrel.SpriteDatabase.PATH_UI;
        static OrvAssetSprite Entry(string database, string id) => new(OrvAssetSprite.AssetLoadType.SpriteDatabase, database, id);
        var database = Resources.Load<Mordrel.SpriteDatabase>(path)!;
        database.AddAsset("Class", Entry(Mordrel.SpriteDatabase.PATH_HERO_TYPES, "SlingerR"));
        // This entry leads to itself. Following it has to end with null and not go round for ever,
        // while Class passes through the other database to a real sprite.
        database.AddAsset("Ring", Entry(path, "Ring"));
        Assert.Equal("HeroType_Slinger_R", Entry(path, "Class").GetSprite()!.Name);
        Assert.Null(Entry(path, "Ring").GetSprite());
        Resources.Release(database);
    }

    [Theory]
    [InlineData(Mordrel.SpriteDatabase.PATH_ASCENSION)]
    [InlineData(Mordrel.SpriteDatabase.PATH_HERO_TYPES)]
    public void Every_shipped_entry_has_its_picture(string path) =>
        Assert.All(Resources.Load<Mordrel.SpriteDatabase>(path)!.presets, entry => Assert.NotNull(new OrvAssetSprite(entry.data!).GetSprite()));

    [Fact]
    public void A_plain_font_goes_back_when_its_names_change_and_no_database_has_fonts()
    {
        shelf.Write("fonts", bundle => bundle.Add("Fancy", AssetKind.Font, TestFont.File("abc", 500)));
        var reference = new OrvAssetFont(AssetLoadType.AssetBundle, "fonts", "Fancy");
        var font = reference.GetFont();
        Assert.Equal(1, Uses("fonts", "Fancy"));
        // Setting a font directly replaces the names, so the loan made under the old ones has to
        // go back.
        reference.Set(font);
        Assert.Equal(0, Uses("fonts", "Fancy"));
        reference.assetType = AssetLoadType.Database;
        Assert.Null(reference.GetFont());
        Assert.False(reference == new OrvAssetFont(AssetLoadType.Database));
    }

    [Fact]
    public void A_text_bound_to_a_term_is_left_to_choose_its_font()
    {
        var text = GameObject.WithRect("Text", shelf.Root.Transform).AddComponent<Orvane.UI.LocalizedLabel>();
        // No bundle named fonts is written. With a term given, the loader only passes it on to the
        // label and counts as loaded at once, and the empty Checked list shows that the bundle was
        // never asked for.
        var loader = text.GameObject.AddComponent<OrvAssetFontTextTMPro>(l => (l.fontAsset, l.fontLocalizeTerm) = (new("fonts", "Fancy"), "Font/Title"));
        Assert.Equal((true, "Font/Title"), (loader.IsLoaded, text.FontTerm));
        Assert.Empty(shelf.Checked);
    }
}
