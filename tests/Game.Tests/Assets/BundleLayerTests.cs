/*
 * Checks OrvAssetBundle, which opens bundles on demand, counts how often each asset is in use and
 * closes a bundle some frames after the last use ended. BundleShelf writes the bundles and records
 * which are open, which were checked after a failure and which errors were reported. The countdown
 * goes by frames, so Frames(n) hits its limit exactly, while loads that work on another thread
 * need Wait. Bundles, templates and settings are static, so the tests share one collection and
 * clean up in Dispose.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Game.Tests.Foundation;

namespace Orvane.Game.Tests.Assets;

[Collection(SharedState.Name)]
public sealed class BundleLayerTests : IDisposable
{
    readonly BundleShelf shelf = new();

    public void Dispose()
    {
        // Some tests change this buffer, so it goes back to 8 before the next one.
        ClientConfig.config.assetBundleUnloadBuffer = 8;
        shelf.Dispose();
    }

    /// <summary>
    /// A negative buffer counts as 8, and zero still leaves the bundle open for one frame.
    /// </summary>
    [Theory]
    [InlineData(8, 8)]
    [InlineData(-3, 8)]
    [InlineData(2, 2)]
    [InlineData(0, 1)]
    public void A_bundle_closes_so_many_frames_after_its_last_asset_was_given_back(short buffer, int frames)
    {
        ClientConfig.config.assetBundleUnloadBuffer = buffer;
        shelf.Write("heroes.hd", "One", "Two");
        var one = OrvAssetBundle.LoadSpriteAsset("heroes.hd", "One");
        var two = OrvAssetBundle.LoadSpriteAsset("heroes.hd", "Two");
        BundleShelf.Frames(20);
        // Returns false because Two still holds the bundle; the twenty frames after it show that
        // no countdown has begun.
        Assert.False(OrvAssetBundle.UnloadSpriteAsset(one, "heroes.hd", "One"));
        BundleShelf.Frames(20);
        Assert.False(two!.IsDestroyed);
        Assert.True(OrvAssetBundle.UnloadSpriteAsset(two, "heroes.hd", "Two"));
        // Checks both sides of the limit: with a buffer of 8 the sprite is alive after 7 frames
        // and gone after the eighth.
        BundleShelf.Frames(frames - 1);
        Assert.False(two.IsDestroyed);
        BundleShelf.Frames(1);
        Assert.True(two.IsDestroyed);
        Assert.Empty(shelf.Open);
        Assert.Empty(shelf.Errors);
    }

    [Fact]
    public void Asking_again_in_time_keeps_the_bundle_and_starts_the_countdown_anew()
    {
        shelf.Write("heroes.hd", "One");
        var first = OrvAssetBundle.LoadSpriteAsset("heroes.hd", "One");
        // Five rounds of 7 frames make 35, far beyond the buffer of 8. A countdown that went on
        // from the first return would close the bundle in the second round.
        for (int i = 0; i < 5; i++)
        {
            OrvAssetBundle.UnloadSpriteAsset(first, "heroes.hd", "One");
            BundleShelf.Frames(7);
            Assert.Same(first, OrvAssetBundle.LoadSpriteAsset("heroes.hd", "One"));
        }
        Assert.False(first!.IsDestroyed);
    }

    [Fact]
    public void A_bundle_that_was_only_looked_at_closes_too()
    {
        shelf.Write("heroes.hd", "One");
        // Merely asking whether a bundle is ready opens it, and the failed load after that adds no
        // use. Without a countdown of its own such a bundle would stay open.
        Assert.True(OrvAssetBundle.IsLoadingDoneForBundle("heroes.hd"));
        Assert.Null(OrvAssetBundle.LoadSpriteAsset("heroes.hd", "Nobody"));
        Assert.Equal(["heroes.hd"], shelf.Open);
        BundleShelf.Frames(8);
        Assert.Empty(shelf.Open);
    }

    [Fact]
    public void The_sprites_of_a_sheet_go_when_the_last_of_them_is_given_back()
    {
        // Makes one sheet named Signs with two sprites that share its texture.
        shelf.Write("ui.hd", "Signs:Plus,Minus");
        var plus = OrvAssetBundle.LoadAsset<Sprite>("ui.hd", "Signs", "Plus");
        // Written in small letters on purpose: asset names are found whatever their case.
        var minus = OrvAssetBundle.LoadAsset<Sprite>("ui.hd", "signs", "Minus");
        Assert.Same(plus!.Texture, minus!.Texture);
        Assert.Same(plus.Texture, OrvAssetBundle.LoadAsset<Texture>("ui.hd", "Signs"));
        var cache = OrvAssetBundle.LoadedBundles["ui.hd"];
        // Two sprites and the texture are three uses of one asset, so the counts are 3 and 1. Each
        // return below takes one off, and only the third, which reaches zero, gives true.
        Assert.Equal((3, 1), (cache.GetAssetCount("Signs"), cache.GetAllLoadedAssetCount()));
        Assert.False(OrvAssetBundle.UnloadAsset(plus, "ui.hd", "Signs"));
        Assert.False(OrvAssetBundle.UnloadAsset(plus.Texture, "ui.hd", "Signs"));
        Assert.True(OrvAssetBundle.UnloadAsset(minus, "ui.hd", "Signs"));
        Assert.Empty(shelf.Errors);
    }

    [Fact]
    public void What_fails_once_is_checked_and_can_be_had_when_it_is_mended()
    {
        shelf.Damage("heroes.hd");
        Sprite? late = null;
        int answers = 0;
        // Counts the answers as well, because a null result alone looks the same as no answer yet.
        void Answer(Sprite? found) => (late, answers) = (found, answers + 1);

        Assert.Null(OrvAssetBundle.LoadSpriteAsset("heroes.hd", "One"));
        OrvAssetBundle.LoadAssetAsync<Sprite>("heroes.hd", "One", Answer);
        BundleShelf.Frames(3);
        Assert.Equal((null, 1), (late, answers));
        Assert.All(shelf.Checked, name => Assert.Equal("heroes.hd", name));
        // Assert.All also passes on an empty list, so this makes sure that a check took place.
        Assert.NotEmpty(shelf.Checked);

        // The failure must not be remembered: with a sound file in place, the same request
        // succeeds.
        shelf.Write("heroes.hd", "One");
        OrvAssetBundle.LoadAssetAsync<Sprite>("heroes.hd", "One", Answer);
        Wait(() => answers == 2);
        Assert.Equal("One", late!.Name);
    }

    [Fact]
    public void Loads_that_run_at_once_each_count_and_keep_the_bundle_open()
    {
        shelf.Write("heroes.hd", "One");
        // With the shortest buffer, a load that finished without being counted would let the
        // bundle close under the others.
        ClientConfig.config.assetBundleUnloadBuffer = 0;
        var found = new List<Sprite?>();
        for (int i = 0; i < 3; i++)
            OrvAssetBundle.LoadAssetAsync<Sprite>("heroes.hd", "One", found.Add);
        Wait(() => found.Count == 3);
        // Three requests for one sprite give one object but three uses, so it has to be given back
        // three times.
        Assert.Equal(3, OrvAssetBundle.LoadedBundles["heroes.hd"].GetAssetCount("One"));
        Assert.All(found, sprite => Assert.Same(found[0], sprite));
        Assert.False(found[0]!.IsDestroyed);
    }

    [Fact]
    public void A_bundle_that_is_still_to_come_is_no_error()
    {
        shelf.Write("heroes.hd", "One");
        shelf.OnTheirWay.Add("heroes.hd");
        // The bundle is still being downloaded, so the load gives null but starts no check and
        // reports no error.
        Assert.Null(OrvAssetBundle.LoadSpriteAsset("heroes.hd", "One"));
        Assert.Empty(shelf.Checked);
        Assert.Empty(shelf.Errors);
    }

    [Fact]
    public void A_sweep_waits_until_no_load_has_come_for_a_while()
    {
        shelf.Write("heroes.hd", "One");
        OrvAssetBundle.RequestUnloadResources();
        for (int i = 0; i < 5; i++)
        {
            OrvAssetBundle.LoadSpriteAsset("heroes.hd", "One");
            // The sweep is put off by each load: two seconds pass in steps of 0.4 without one.
            // Only the 0.7 seconds after the last step, with no load in between, let it run.
            FrameLoop.Run(0.4);
            Assert.True(OrvAssetBundle.isResourceUnloadRequested);
        }
        FrameLoop.Run(0.7);
        Assert.False(OrvAssetBundle.isResourceUnloadRequested);
    }

    /// <summary>
    /// Covers steps upwards at the start and in the middle, a path from the root, a backslash and
    /// an empty name. The path lookup gives null for them too, so a caller that skips the name
    /// check still gets no path.
    /// </summary>
    [Theory]
    [InlineData("../secret")]
    [InlineData("units/../../secret")]
    [InlineData("/etc/passwd")]
    [InlineData("..\\secret")]
    [InlineData("")]
    public void Names_cannot_lead_out_of_the_folder(string name)
    {
        Assert.False(OrvAssetBundle.IsBundleFileName(name));
        Assert.Null(OrvAssetBundle.GetBundleLoadPath(name));
    }

    [Fact]
    public void Every_kind_of_asset_can_be_had_by_its_name()
    {
        shelf.Write("kit", bundle =>
        {
            bundle.AddText("Words", "a b c");
            bundle.Add("Bytes", AssetKind.Data, [1, 2]);
            // Stored under one name with a slash, but asked for as asset Title and part Rim.
            bundle.AddText("Title/Rim", """{ "OutlineWidth": 0.5 }""");
            bundle.AddText("Grey", """{ "shader": "UI/OverrideColor", "colors": { "_OverrideColor": { "r": 1, "g": 0, "b": 0, "a": 1 } } }""");
            bundle.AddText("Broken", "{");
        });
        // Game objects come from registered templates and not from the bundle's contents.
        Templates.Register("kit", "Box", () => new("Box"));
        Assert.Equal("a b c", OrvAssetBundle.LoadFromPath<string>("kit|Words"));
        Assert.Equal([1, 2], OrvAssetBundle.LoadAsset<byte[]>("kit", "Bytes")!);
        Assert.Equal(0.5f, OrvAssetBundle.LoadAsset<TextMaterial>("kit", "Title", "Rim")!.OutlineWidth);
        Assert.Equal(new(1, 0, 0), OrvAssetBundle.LoadAsset<Material>("kit", "Grey")!.GetColor("_OverrideColor"));
        Assert.Equal("Box", OrvAssetBundle.LoadAsset<GameObject>("kit", "Box")!.Name);
        // Read before the broken material is loaded, so the one error counted at the end belongs
        // to that material.
        Assert.Empty(shelf.Errors);
        Assert.Null(OrvAssetBundle.LoadAsset<Material>("kit", "Broken"));
        Assert.Single(shelf.Errors);
    }

    /// <summary>
    /// A missing part takes the name of the asset, so b|a gives b, a, a, while a part that is
    /// present but empty stays empty. Anything after the third piece is dropped. Without a
    /// separator it is no path, and all three come back null.
    /// </summary>
    [Theory]
    [InlineData("b|a|s", true, "b", "a", "s")]
    [InlineData("b|a", true, "b", "a", "a")]
    [InlineData("b||", true, "b", "", "")]
    [InlineData("b|a|s|x", true, "b", "a", "s")]
    [InlineData("b", false, null, null, null)]
    [InlineData(null, false, null, null, null)]
    public void Paths_name_bundle_asset_and_part(string? path, bool isPath, string? bundle, string? asset, string? part)
    {
        Assert.Equal(isPath, OrvAssetBundle.ParseAsAssetBundlePath(path, out var b, out var a, out var s));
        Assert.Equal((bundle, asset, part), (b, a, s));
    }

    [Theory]
    [InlineData("HD", "a.sd", "a.hd", "Cat")]
    [InlineData("HD", "a.hd", "a.hd", "Cat")]
    [InlineData("HD", "a.lowres", "a.lowres", "Cat_lowres")]
    [InlineData("SD", "a.hd", "a.sd", "Cat_sd")]
    [InlineData("SD", "a.sd", "a.sd", "Cat_sd")]
    [InlineData("SD", "a.lowres", "a.lowres", "Cat_lowres")]
    [InlineData("SD", "text/fonts", "text/fonts", "Cat")]
    public void Each_device_has_its_variant(string variant, string stored, string bundle, string asset)
    {
        OrvAssetBundle.Variant = Enum.Parse<OrvAssetBundle.VariantType>(variant);
        Assert.Equal(bundle, OrvAssetBundle.GetVariantAssetBundleName(stored));
        Assert.Equal(asset, OrvAssetBundle.GetVariantAssetName(bundle, "Cat"));
        // Converting a name that is converted already must change nothing: Cat_sd stays Cat_sd and
        // gets no second ending.
        Assert.Equal(asset, OrvAssetBundle.GetVariantAssetName(bundle, asset));
        shelf.Write(bundle, asset);
        // The caller uses the stored names, and the load itself finds the bundle and the asset of
        // this variant.
        Assert.Equal(asset, OrvAssetBundle.LoadSpriteAsset(stored, "Cat")!.Name);
    }

    /// <summary>
    /// The mark goes in front of _zip and after the last name, so themes_zip becomes
    /// themes_lowres_zip while halloween stays. A name without a variant ending is returned as it
    /// is.
    /// </summary>
    [Theory]
    [InlineData("textures.hd", "textures_lowres.lowres")]
    [InlineData("town/themes_zip/halloween/textures.sd", "town/themes_lowres_zip/halloween/textures_lowres.lowres")]
    [InlineData("text/fonts", "text/fonts")]
    [InlineData("", null)]
    public void Small_bundles_are_named_after_the_large_ones(string bundle, string? small) =>
        Assert.Equal(small, OrvAssetBundle.GetLowResBundleName(bundle));

    /// <summary>Frames go on while another thread works.</summary>
    internal static void Wait(Func<bool> isDone)
    {
        // Each round runs a frame and then sleeps a millisecond, so the other thread gets time.
        // After 1000 rounds the last check fails the test instead of waiting on.
        for (int i = 0; i < 1000 && !isDone(); i++)
        {
            BundleShelf.Frames(1);
            Thread.Sleep(1);
        }
        Assert.True(isDone());
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 0)]
    public void What_cannot_be_made_is_none_and_throws_nothing(bool isIgnoreError, int numErrors)
    {
        // Valid JSON that still cannot become a material, because numbers is null.
        shelf.Write("kit", bundle => bundle.AddText("Hollow", """{ "numbers": null }"""));
        Templates.Register("faulty", "Box", () => throw new InvalidOperationException("on purpose"));
        var answers = new List<object?> { OrvAssetBundle.LoadAsset<Material>("kit", "Hollow", isIgnoreError: isIgnoreError) };
        OrvAssetBundle.LoadAssetAsync<GameObject>("faulty", "Box", answers.Add, isIgnoreError: isIgnoreError);
        // Templates are shared, so one that works replaces the one that throws. The answer is in
        // by then: no frame has to pass for this load to fail.
        Templates.Register("faulty", "Box", () => new("Box"));
        Assert.Equal([null, null], answers);
        Assert.Equal(numErrors, shelf.Errors.Count(error => error.StartsWith("[OrvAssetBundle] Failed to load asset: ")));
        // Failed loads must not count as uses, or the bundle would stay open past its eight
        // frames.
        BundleShelf.Frames(8);
        Assert.Empty(shelf.Open);
    }

    [Fact]
    public void A_damaged_picture_behind_a_sound_index_is_fetched_again()
    {
        // Forty zero bytes are no picture, but the index around them is in order. So the sprite
        // loads, only its Image is null, and the bundle is reported for a check.
        shelf.Write("heroes.hd", bundle => bundle.AddSprite("One", bundle.AddTexture("One", 2, 2, new byte[40]), new(0, 0, 2, 2)));
        Assert.Null(OrvAssetBundle.LoadSpriteAsset("heroes.hd", "One")!.Texture.Image);
        BundleShelf.Frames(1);
        Assert.Equal(["heroes.hd"], shelf.Checked);
    }

    [Fact]
    public void A_sprite_that_a_sheet_in_use_lacks_is_missing_not_of_another_type()
    {
        shelf.Write("ui.hd", "Signs:Plus");
        OrvAssetBundle.LoadSpriteAsset("ui.hd", "Signs", "Plus");
        // Plus keeps the sheet loaded, so this request meets an asset that is already in memory.
        // The error must say that the sprite is missing, and the bundle is checked.
        Assert.Null(OrvAssetBundle.LoadSpriteAsset("ui.hd", "Signs", "Times"));
        Assert.Equal(["[OrvAssetBundle] AssetBundle [ui.hd] does not contain: Signs/Times"], shelf.Errors);
        Assert.Equal(["ui.hd"], shelf.Checked);
    }

    [Fact]
    public void A_bundle_that_is_open_for_good_hides_no_download()
    {
        OrvAssetBundle.Init();
        // Asked for before the file exists; this miss must not hide the bundle once it has been
        // written.
        Assert.Null(Bundles.Get("lasting.hd"));
        shelf.Write("lasting.hd", "Old");
        var old = Bundles.GetSprite("lasting.hd", "Old")!;
        shelf.Write("lasting.hd", "New");
        // Gives the new file a time that surely differs from the old one, even if both were
        // written in the same instant. It lies in the past, so an older time has to count as a
        // change too.
        File.SetLastWriteTimeUtc(OrvAssetBundle.GetBundleLoadPath("lasting.hd")!, DateTime.UnixEpoch);
        Assert.NotNull(OrvAssetBundle.LoadSpriteAsset("lasting.hd", "New"));
        Bundles.ForgetOutdated();
        Assert.NotNull(Bundles.GetSprite("lasting.hd", "New"));
        // Forgetting the outdated bundle must not take the picture from a sprite that is still in
        // use.
        Assert.NotNull(old.Texture.Image);
        Assert.Empty(shelf.Errors);
    }

    [Fact]
    public void Nobody_waits_for_ever_for_an_asset_on_its_way()
    {
        shelf.Write("heroes.hd", "One");
        var cache = OrvAssetBundle.LoadAssetBundle("heroes.hd")!;
        // Marks the asset as loading although no load runs, so nothing will ever report it as
        // finished.
        cache.AddLoadingAsset("One", true);
        // The mark was set with true, so a wait with false has nothing to wait for and ends on its
        // first step.
        Assert.False(cache.WaitForAssetLoad("One", false).MoveNext());
        var wait = cache.WaitForAssetLoad("One", true);
        Assert.True(wait.MoveNext());
        // Just over five seconds pass, after which the wait gives up by itself. The bundle stays
        // open, since the asset still counts as loading.
        FrameLoop.Run(5.1);
        Assert.False(wait.MoveNext());
        Assert.Equal(["heroes.hd"], shelf.Open);
    }
}
