/*
 * Checks the components that put sprites, materials and prefabs from bundles onto objects: what
 * they show, how they wait for late bundles and when they give back what they hold. xUnit makes a
 * new instance for each test, so each one gets a shelf of its own, which Dispose takes down. A
 * typical test writes bundles, builds objects under shelf.Root and reads the result from the
 * Image. It then runs frames, because bundles close some frames after their last use, and compares
 * shelf.Open with what should still be loaded.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Assets;

/// <summary>
/// xUnit runs the tests of one collection one after another, which is needed here because the shelf
/// replaces static state.
/// </summary>
[Collection(SharedState.Name)]
public sealed class LoaderTests : IDisposable
{
    readonly BundleShelf shelf = new();

    public void Dispose() => shelf.Dispose();

    /// <summary>
    /// The callback sets the reference while the component is being added, so a test can look at
    /// the picture straight after this call. setUp runs after the reference is set and can add to
    /// it or override it.
    /// </summary>
    OrvAssetSpriteRenderer Picture(string bundle, string asset, Action<OrvAssetSpriteRenderer>? setUp = null)
    {
        var image = GameObject.WithRect("Picture", shelf.Root.Transform).AddComponent<Image>();
        return image.GameObject.AddComponent<OrvAssetSpriteRenderer>(picture =>
        {
            picture.sprite = new(bundle, asset);
            setUp?.Invoke(picture);
        });
    }

    static Image ImageOf(Component picture) => picture.GetComponent<Image>()!;

    [Fact]
    public void A_small_version_stands_in_until_the_bundle_arrives()
    {
        shelf.Write("units/cat_zip/unit_1.hd", "Cat");
        // The small version is found by name alone: "_lowres" goes before "_zip" in the folder,
        // after the file name and after the asset name, and the ending becomes ".lowres".
        shelf.Write("units/cat_lowres_zip/unit_1_lowres.lowres", "Cat_lowres");
        shelf.OnTheirWay.Add("units/cat_zip/unit_1.hd");
        var picture = Picture("units/cat_zip/unit_1.hd", "Cat");
        Assert.Equal("Cat_lowres", ImageOf(picture).Sprite!.Name);
        Assert.Equal(["units/cat_zip/unit_1.hd"], shelf.Urgent);

        shelf.Arrive("units/cat_zip/unit_1.hd");
        Assert.Equal("Cat", ImageOf(picture).Sprite!.Name);
        // The real sprite is shown at once on arrival, but the bundle of the small one needs these
        // frames to close.
        BundleShelf.Frames(8);
        Assert.Equal(["units/cat_zip/unit_1.hd"], shelf.Open);
        picture.Enabled = false;
        BundleShelf.Frames(8);
        Assert.Empty(shelf.Open);
        Assert.Empty(shelf.Errors);
    }

    [Fact]
    public void A_keeper_holds_hidden_pictures_until_it_sees_others_or_ends()
    {
        shelf.Write("cat.hd", "Cat");
        shelf.Write("dog.hd", "Dog");
        var picture = Picture("cat.hd", "Cat");
        var keeper = picture.GameObject.AddComponent<PictureKeeper>();
        // The first call sees Cat while it is shown. The second comes while the object is hidden
        // and must not make the keeper drop it, so the bundle is still open nine frames later.
        keeper.KeepShown();
        picture.GameObject.SetActive(false);
        keeper.KeepShown();
        BundleShelf.Frames(9);
        Assert.Equal(["cat.hd"], shelf.Open);

        picture.GameObject.SetActive(true);
        picture.SetAndUpdateSprite(new OrvAssetSprite("dog.hd", "Dog"));
        // Only now does the keeper see Dog in place of Cat, and so it lets cat.hd go.
        keeper.KeepShown();
        BundleShelf.Frames(9);
        Assert.Equal(["dog.hd"], shelf.Open);
        // The keeper sits on the same object as the picture, so this ends both and the last hold
        // goes with them.
        picture.GameObject.DestroyNow();
        BundleShelf.Frames(9);
        Assert.Empty(shelf.Open);
        Assert.Empty(shelf.Errors);
    }

    [Fact]
    public void Whoever_stops_waiting_hears_nothing_more()
    {
        shelf.Write("cat.hd", "Cat");
        shelf.Write("dog.hd", "Dog");
        shelf.OnTheirWay.Add("cat.hd");
        var picture = Picture("cat.hd", "Cat");
        // There is no small version of this bundle to stand in, so the picture is made invisible
        // through its alpha while it waits.
        Assert.Equal(0, picture.GetComponent<CanvasGroup>()!.Alpha);
        Assert.Equal(1, shelf.Listeners);
        // Switching must take the listener for cat.hd away; otherwise its arrival below would put
        // Cat over Dog.
        picture.SetAndUpdateSprite(new OrvAssetSprite("dog.hd", "Dog"));
        Assert.Equal(0, shelf.Listeners);
        Assert.Equal(1, picture.GetComponent<CanvasGroup>()!.Alpha);
        shelf.Arrive("cat.hd");
        Assert.Equal("Dog", ImageOf(picture).Sprite!.Name);

        // The bundle is here by now but has no Mouse, so the picture ends up empty and must not go
        // on waiting for it.
        picture.SetAndUpdateSprite(new OrvAssetSprite("cat.hd", "Mouse"));
        Assert.Null(ImageOf(picture).Sprite);
        Assert.Equal(0, shelf.Listeners);
    }

    [Fact]
    public void A_picture_that_somebody_else_put_there_is_not_given_back()
    {
        shelf.Write("cat.hd", "Cat");
        var foreign = OrvAssetBundle.LoadSpriteAsset("cat.hd", "Cat");
        var image = GameObject.WithRect("Picture", shelf.Root.Transform).AddComponent<Image>();
        // The image already shows the very sprite that the renderer is about to load.
        image.Sprite = foreign;
        var picture = image.GameObject.AddComponent<OrvAssetSpriteRenderer>(p => p.sprite = new("cat.hd", "Cat"));
        // One use belongs to the direct load above and one to the renderer. Destroying the picture
        // may give back only the second, so the sprite must outlive the twenty frames.
        Assert.Equal(2, OrvAssetBundle.LoadedBundles["cat.hd"].GetAssetCount("Cat"));
        picture.GameObject.DestroyNow();
        BundleShelf.Frames(20);
        Assert.False(foreign!.IsDestroyed);
    }

    [Fact]
    public void A_copy_shows_and_holds_a_picture_of_its_own()
    {
        shelf.Write("cat.hd", "Cat");
        var picture = Picture("cat.hd", "Cat");
        var copy = picture.GameObject.Copy(shelf.Root.Transform).GetComponent<OrvAssetSpriteRenderer>()!;
        // The copy counts as a use of its own, so destroying the first picture leaves one and the
        // sprite stays alive for the copy.
        Assert.Equal(2, OrvAssetBundle.LoadedBundles["cat.hd"].GetAssetCount("Cat"));
        picture.GameObject.DestroyNow();
        BundleShelf.Frames(20);
        Assert.False(ImageOf(copy).Sprite!.IsDestroyed);
        copy.GameObject.DestroyNow();
        BundleShelf.Frames(8);
        Assert.Empty(shelf.Open);
    }

    [Fact]
    public void A_mask_lies_beside_its_sprite_and_goes_with_it()
    {
        shelf.Write("cat.hd", "Cat");
        // The mask is found by adding "_mask" to both names: cat.hd becomes cat_mask.hd and Cat
        // becomes Cat_mask.
        shelf.Write("cat_mask.hd", "Cat_mask");
        var picture = Picture("cat.hd", "Cat", p => p.checkForMask = true);
        Assert.Equal("UI/AlphaMask", ImageOf(picture).Material.Shader);
        Assert.Equal("Cat_mask", ImageOf(picture).Material.GetTexture("_AlphaTexR")!.Name);
        picture.Enabled = false;
        // Disabling puts the default material back and gives up sprite and mask together, which
        // lets both bundles close.
        Assert.Same(Material.Default, ImageOf(picture).Material);
        BundleShelf.Frames(8);
        Assert.Empty(shelf.Open);
    }

    [Fact]
    public void Materials_stay_until_their_owner_lets_go_and_both_wait_for_their_own_bundle()
    {
        // A material is stored as a text asset that names its shader.
        void Paint(string bundle, string name) => shelf.Write(bundle, b => b.AddText(name, """{ "shader": "UI/Grayscale" }"""));
        Paint("fire.hd", "Fire");
        Paint("smoke.hd", "Smoke");
        shelf.OnTheirWay.UnionWith(["fire.hd", "smoke.hd"]);
        var particles = GameObject.WithRect("Fire", shelf.Root.Transform).AddComponent<ParticleSystem>();
        var trail = particles.GameObject.AddComponent<TrailRenderer>();
        var loader = particles.GameObject.AddComponent<OrvAssetParticleMaterial>(l =>
        {
            l.baseMaterial = new() { assetType = AssetLoadType.AssetBundle, assetBundleName = "fire.hd", assetName = "Fire" };
            l.trailMaterial = new() { assetType = AssetLoadType.AssetBundle, assetBundleName = "smoke.hd", assetName = "Smoke" };
        });
        Assert.Equal(2, shelf.Listeners);
        // The bundles come in the opposite order to the fields, so each material has to wait for
        // its own one.
        shelf.Arrive("smoke.hd");
        shelf.Arrive("fire.hd");
        Assert.Equal(("UI/Grayscale", "UI/Grayscale"), (particles.Material.Shader, trail.Material!.Shader));
        // Unlike a sprite renderer, this loader keeps its materials when it is merely disabled:
        // both bundles are still open after twenty frames and close only once the object is
        // destroyed.
        loader.Enabled = false;
        BundleShelf.Frames(20);
        Assert.Equal(["fire.hd", "smoke.hd"], shelf.Open);
        loader.GameObject.DestroyNow();
        BundleShelf.Frames(8);
        Assert.Empty(shelf.Open);
    }

    [Fact]
    public void Two_pictures_with_one_material_change_theirs_alone()
    {
        shelf.Write("paint", bundle => bundle.AddText("Grey", """{ "shader": "UI/OverrideColor" }"""));
        // Both renderers get this same reference object, yet each image must end up with a
        // Material of its own, so that a change to one does not show on the other.
        var reference = new OrvAssetMaterial { assetType = AssetLoadType.AssetBundle, assetBundleName = "paint", assetName = "Grey" };
        Image Painted() => GameObject.WithRect("Picture", shelf.Root.Transform).AddComponent<Image>().GameObject
            .AddComponent<OrvAssetRenderer>(r => r.material = reference).GetComponent<Image>()!;
        Image one = Painted(), other = Painted();
        Assert.NotSame(one.Material, other.Material);
        one.GameObject.DestroyNow();
        // One picture is gone and the shared reference has let go, but the second picture still
        // needs the material, so the bundle stays open.
        reference.UnloadAsset();
        BundleShelf.Frames(8);
        Assert.Equal(["paint"], shelf.Open);
    }

    /// <summary>
    /// The last number is the frame on which the object must appear: the first with no delay, the
    /// third with three delay frames.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(0.49f, 3, 31)]
    [InlineData(0, 3, 3)]
    public void Objects_are_placed_after_their_delay(float seconds, int delayFrames, int frames)
    {
        Templates.Register("props", "Lamp", () => new("Lamp"));
        var place = new GameObject("Place", shelf.Root.Transform).AddComponent<OrvAssetPrefabInstantiator>(i =>
            (i.delay, i.delayFrames, i.destroyWithThis, i.prefab) = (seconds, delayFrames, true, new("props", "Lamp")));
        // Stopping one frame short and then running one more pins the exact frame. With frames at
        // 1 this runs none, which shows that nothing is placed while the component is still being
        // added.
        BundleShelf.Frames(frames - 1);
        Assert.Null(place.GetInstantiated<Transform>());
        BundleShelf.Frames(1);
        Assert.Same(place.Transform, place.GetInstantiated<Transform>()!.Parent);
        Assert.True(place.IsDestroyed);
    }

    /// <summary>
    /// Screens come and go in any order, with pictures that are swapped, hidden, copied and torn down while bundles arrive
    /// late: nothing that is shown may ever vanish, and in the end nothing may stay.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Whatever_happens_what_is_shown_stays_and_the_rest_goes(int seed)
    {
        // The seed fixes the sequence of choices, so a step named in a failure can be looked for
        // again with the same seed.
        var random = new Random(seed);
        ClientConfig.config.assetBundleUnloadBuffer = 2;
        for (int i = 0; i < 6; i++)
        {
            // S and T lie on one sheet, so two references can hold different sprites of the same
            // asset. The small sheet is called S_lowres, but its sprites keep the names S and T.
            shelf.Write($"b{i}.hd", "A", "B", "S:S,T");
            shelf.Write($"b{i}_lowres.lowres", "A_lowres", "B_lowres", "S_lowres:S,T");
        }
        shelf.OnTheirWay.UnionWith(["b4.hd", "b5.hd"]);
        Templates.Register("parts", "Card", () =>
        {
            var card = GameObject.WithRect("Card").AddComponent<Image>();
            return card.GameObject.AddComponent<OrvAssetSpriteRenderer>(p => p.sprite = new("b0.hd", "A")).GameObject;
        });
        var card = new OrvAssetPrefab("parts", "Card");
        // Six bundles with four names each give 24 references. T is asked for as sprite T of sheet
        // S, the others under their own name.
        OrvAssetSprite[] shared =
            [.. from b in Enumerable.Range(0, 6) from n in new[] { "A", "B", "S", "T" } select new OrvAssetSprite($"b{b}.hd", n == "T" ? "S" : n, n)];
        var pictures = new List<OrvAssetSpriteRenderer>();
        var held = new List<(OrvAssetSprite Reference, Sprite Sprite)>();

        // Half of the time this returns the shared reference itself and otherwise a copy, so that
        // both loans from one reference and loans from separate ones get mixed.
        OrvAssetSprite Any() => shared[random.Next(shared.Length)] is var one && random.Next(2) == 0 ? one : (OrvAssetSprite)one.Copy();
        for (int step = 0; step < 6000; step++)
        {
            var picture = pictures.Count > 0 ? pictures[random.Next(pictures.Count)] : null;
            // With no pictures the choice is forced to 0, so picture is not null in the other
            // cases. A case whose guard fails simply does nothing in that step.
            switch (picture == null ? 0 : random.Next(12))
            {
                case 0 when pictures.Count < 60:
                    pictures.Add(card.Instantiate<OrvAssetSpriteRenderer>()!);
                    pictures[^1].Transform.SetParent(shelf.Root.Transform);
                    break;
                case 1:
                    pictures.Add(picture!.GameObject.Copy(shelf.Root.Transform).GetComponent<OrvAssetSpriteRenderer>()!);
                    break;
                case 2 or 3:
                    // Off the list first, because the check after each step is only for pictures
                    // that are still in use.
                    pictures.Remove(picture!);
                    picture!.GameObject.Destroy();
                    break;
                case 4 or 5:
                    picture!.SetAndUpdateSprite(Any());
                    break;
                case 6:
                    picture!.Enabled = !picture.Enabled;
                    break;
                case 7:
                    picture!.GameObject.SetActive(!picture.GameObject.ActiveSelf);
                    break;
                case 8:
                    picture!.Unload();
                    break;
                case 9 when Any() is var wanted && wanted.GetSprite() is { } sprite:
                    // The reference is kept with its sprite because a reference takes back only
                    // what it lent itself.
                    held.Add((wanted, sprite));
                    break;
                case 10 when held.Count > 0:
                    int at = random.Next(held.Count);
                    var (reference, old) = held[at];
                    held.RemoveAt(at);
                    reference.UnloadSprite(old);
                    break;
                // A new reference for each request, because a later request on the same reference
                // replaces the one before it and its callback might never come.
                case 11 when new OrvAssetSprite(Any()) is var later:
                    // The picture is the owner of the request. If it is destroyed before the load
                    // ends, nothing is called and nothing joins held.
                    later.GetSpriteAsync(picture!, found =>
                    {
                        if (found != null)
                            held.Add((later, found));
                    });
                    break;
            }
            // A frame runs in about one step of three, so several actions often fall within the
            // same frame.
            if (random.Next(3) == 0)
                BundleShelf.Frames(1);
            if (step is 2000 or 4000)
                shelf.Arrive(step == 2000 ? "b4.hd" : "b5.hd");
            // A picture without a sprite passes, as after Unload; what must not happen is an image
            // that still points to a destroyed sprite.
            foreach (var shown in pictures)
                Assert.False(ImageOf(shown).Sprite is { IsDestroyed: true }, $"A picture is gone in step {step}.");
            Assert.All(held, h => Assert.False(h.Sprite.IsDestroyed));
        }

        foreach (var picture in pictures)
            picture.GameObject.DestroyNow();
        BundleLayerTests.Wait(() =>
        {
            // Loads that were still under way hand over their sprites only now.
            held.ForEach(static h => h.Reference.UnloadSprite(h.Sprite));
            // Emptied on each try, so that no sprite is given back twice while the wait goes on.
            held.Clear();
            return !shelf.Open.Any();
        });
        Assert.Equal(0, shelf.Listeners);
        Assert.Empty(shelf.Errors);
        ClientConfig.config.assetBundleUnloadBuffer = 8;
    }

    [Fact]
    public void A_material_that_was_switched_unseen_is_drawn_when_it_is_seen_again()
    {
        shelf.Write("paint", bundle =>
        {
            bundle.AddText("Grey", """{ "shader": "UI/Grayscale" }""");
            bundle.AddText("Light", """{ "shader": "UI/Overlay Additive" }""");
        });
        static OrvAssetMaterial Paint(string name) => new() { assetType = AssetLoadType.AssetBundle, assetBundleName = "paint", assetName = name };
        var holder = GameObject.WithRect("Holder", shelf.Root.Transform);
        var image = GameObject.WithRect("Picture", holder.Transform).AddComponent<Image>();
        var particles = GameObject.WithRect("Fire", holder.Transform).AddComponent<ParticleSystem>();
        var forImage = image.GameObject.AddComponent<OrvAssetRenderer>(r => r.material = Paint("Grey"));
        var forParticles = particles.GameObject.AddComponent<OrvAssetParticleMaterial>(r => r.baseMaterial = Paint("Grey"));
        // Hiding the parent makes both children inactive without touching their own state. The new
        // materials are set while nobody sees them and must be in place once the parent is shown
        // again.
        holder.SetActive(false);
        forImage.SetAndUpdateMaterial(Paint("Light"));
        forParticles.SetAndUpdateMaterial(OrvAssetParticleMaterial.RendererType.Base, Paint("Light"));
        holder.SetActive(true);
        Assert.Equal(("UI/Overlay Additive", "UI/Overlay Additive"), (image.Material.Shader, particles.Material.Shader));

        // Hiding and showing without a change must keep the same Material object instead of making
        // another.
        var drawn = image.Material;
        holder.SetActive(false);
        holder.SetActive(true);
        Assert.Same(drawn, image.Material);
    }

    [Fact]
    public void A_bundle_with_templates_is_still_waited_for()
    {
        // The same name stands for templates registered in code and for a bundle file. The box can
        // be made at once, but that must not make the loader believe that the sprites of the late
        // bundle are here too.
        Templates.Register("both.hd", "Box", () => new("Box"));
        shelf.Write("both.hd", "Cat");
        shelf.OnTheirWay.Add("both.hd");
        new OrvAssetPrefab("both.hd", "Box").Instantiate()!.Transform.SetParent(shelf.Root.Transform);
        var picture = Picture("both.hd", "Cat");
        Assert.Equal(["both.hd"], shelf.Urgent);
        shelf.Arrive("both.hd");
        Assert.Equal("Cat", ImageOf(picture).Sprite!.Name);
        Assert.Empty(shelf.Errors);
    }

    [Fact]
    public void The_kit_shows_a_hero_who_comes_late_and_lets_the_bundle_go()
    {
        const string bundle = "units/hero_cat_zip/unit_1.hd";
        shelf.Write(bundle, b => b.AddSprite("Hero_Cat_Card", b.AddTexture("Card", 2, 3, [0]), new(0, 0, 2, 3)));
        shelf.OnTheirWay.Add(bundle);
        // The picture is 2 by 3 pixels and is asked for at a width of 200, so its height must come
        // out as 200 * 3 / 2 = 300 once it has arrived.
        var image = Build.Picture(shelf.Root.Transform, Look.Hero("Hero_Cat", "Card"), 200);
        shelf.Arrive(bundle);
        Assert.Equal(("Hero_Cat_Card", new(200, 300)), (image.Sprite!.Name, image.Rect.Size));
        // Showing nothing gives the sprite back, so the bundle can close although the image still
        // exists.
        image.Show(null);
        BundleShelf.Frames(8);
        Assert.Empty(shelf.Open);
    }

    [Fact]
    public void Pictures_with_one_mask_share_a_material_that_outlasts_the_first_of_them()
    {
        shelf.Write("cat.hd", "Cat");
        shelf.Write("cat_mask.hd", "Cat_mask");
        OrvAssetSpriteRenderer one = Picture("cat.hd", "Cat", p => p.checkForMask = true), other = Picture("cat.hd", "Cat", p => p.checkForMask = true);
        // Same sprite and same mask give one shared material. It must outlast the first picture,
        // or the second would lose its mask texture.
        Assert.Same(ImageOf(one).Material, ImageOf(other).Material);
        one.Enabled = false;
        BundleShelf.Frames(20);
        Assert.False(ImageOf(other).Material.GetTexture("_AlphaTexR")!.IsDestroyed);
    }

    [Fact]
    public void A_load_in_the_background_that_fails_does_not_keep_the_loading_screen()
    {
        shelf.Root.AddComponent<MetaManager>();
        // A static switch: it has to be off for the async load to run in the background, and it is
        // turned on again before the assertions, so a failing one cannot leave it changed.
        OrvAssetPrefabInstantiator.disableAllAsync = false;
        // No such prefab is registered, so the load must fail, log an error and still release the
        // lock named after this object.
        new GameObject("Place", shelf.Root.Transform).AddComponent<OrvAssetPrefabInstantiator>(i => (i.async, i.prefab) = (true, new("props", "Nothing")));
        BundleShelf.Frames(2);
        OrvAssetPrefabInstantiator.disableAllAsync = true;
        Assert.Contains(shelf.Errors, error => error.Contains("Invalid prefab"));
        Assert.False(MetaManager.HasLock("Place_0"));
    }
}
