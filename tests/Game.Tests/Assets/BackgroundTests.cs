/*
 * Checks three components that spread their work over frames: IdleUnloader, OrvFileLoadAsync and
 * OrvAssetSpriteCacher. Each test adds one to root, lets a known number of frames or seconds pass
 * and compares what has happened by then. HaveSettings fills the static ABClientDataModel for the
 * first two, and the moment it is called matters, because the unloader acts differently before it.
 * Dispose removes the objects, the folder and that service, so the next test starts without
 * settings.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona;

namespace Orvane.Game.Tests.Assets;

/// <summary>What happens a little each frame: letting go while the player rests, reading files, keeping icons ready.</summary>
[Collection(SharedState.Name)]
public sealed class BackgroundTests : IDisposable
{
    /// <summary>
    /// Writes its name down when it is let go, so the list shows both what went and in which order.
    /// </summary>
    sealed class Load(List<string> gone, string name) : IIdleUnloadable
    {
        public void IdleUnload() => gone.Add(name);
    }

    /// <summary>
    /// Is destroyed while it waits in the queue; the unloader has to pass over it without calling
    /// it.
    /// </summary>
    sealed class Gone : Component, IIdleUnloadable
    {
        public void IdleUnload() => Assert.Fail("It has nothing left to let go.");
    }

    readonly GameObject root = new("Test");
    readonly string folder = Directory.CreateTempSubdirectory("files-").FullName;

    public void Dispose()
    {
        // The components go before the folder, so that no loader is left working on files that are
        // being deleted.
        root.DestroyNow();
        Directory.Delete(folder, recursive: true);
        StaticDataService.ClearService(typeof(ABClientDataModel));
    }

    /// <summary>
    /// Takes the path of a loaded settings file without one: the bytes are handed over first, then
    /// the setup runs on them.
    /// </summary>
    internal static void HaveSettings(string json)
    {
        var service = StaticDataService.GetInstance<ABClientDataModel>();
        service.OnFileLoadComplete(System.Text.Encoding.UTF8.GetBytes(json));
        service.RunModelSetup();
    }

    [Fact]
    public void Things_are_let_go_one_at_a_time_while_nobody_touches_the_game()
    {
        var gone = new List<string>();
        var unloader = root.AddComponent<IdleUnloader>();
        // As long as there are no settings, nothing is held back and Queue lets go at once.
        unloader.Queue(new Load(gone, "early"));
        Assert.Equal(["early"], gone);

        HaveSettings("[]");
        FrameLoop.Run(0.1);
        Load first = new(gone, "first"), second = new(gone, "second"), third = new(gone, "third"), last = new(gone, "last");
        var destroyed = root.AddComponent<Gone>();
        unloader.Queue(destroyed);
        destroyed.DestroyNow();
        // Second is queued twice, but a single Remove further down must keep it from being let go
        // at all.
        foreach (var load in (Load[])[first, second, second, third, last])
            unloader.Queue(load);
        // A held button counts as touching, so these ten seconds bring the pause no nearer to its
        // end.
        RawInput.Report(PointerButton.Left, true);
        FrameLoop.Run(10);
        RawInput.Report(PointerButton.Left, false);
        // The wait is three seconds from the release: 2.9 are too few, 3.1 let the first one go.
        // The next needs about three more.
        FrameLoop.Run(2.9);
        Assert.Equal(["early"], gone);
        FrameLoop.Run(0.2);
        Assert.Equal(["early", "first"], gone);
        unloader.Remove(second);
        FrameLoop.Run(3.1);
        Assert.Equal(["early", "first", "third"], gone);
        // Destroying the unloader lets go of what is still queued, without waiting.
        unloader.DestroyNow();
        Assert.Equal(["early", "first", "third", "last"], gone);
    }

    [Fact]
    public void A_file_is_read_in_slices_once_for_all_who_ask()
    {
        HaveSettings("[]");
        var loader = root.AddComponent<OrvFileLoadAsync>();
        var bytes = new byte[300_000];
        new Random(1).NextBytes(bytes);
        string file = Path.Combine(folder, "large");
        File.WriteAllBytes(file, bytes);
        FrameLoop.Run(FrameLoop.Step);
        var answers = new List<(string? Error, byte[]? Bytes)>();
        loader.LoadFileAsync(file, (error, read) => answers.Add((error, read)));
        // Throws on purpose between two others, to show that one failing callback does not cost
        // the next its answer.
        loader.LoadFileAsync(file, (_, _) => throw new InvalidOperationException("on purpose"));
        loader.LoadFileAsync(file, (error, read) => answers.Add((error, read)));
        // The 300,000 bytes are not through after two frames and are complete after the third.
        BundleShelf.Frames(2);
        Assert.Empty(answers);
        BundleShelf.Frames(1);
        Assert.Equal(2, answers.Count);
        Assert.Equal(bytes, answers[0].Bytes);
        // Both callers get the very same array, so neither may change it.
        Assert.Same(answers[0].Bytes, answers[1].Bytes);
        Assert.False(loader.IsLoading(file));
    }

    [Fact]
    public void Only_the_oldest_files_are_read_and_one_that_fails_makes_room()
    {
        HaveSettings("[]");
        var loader = root.AddComponent<OrvFileLoadAsync>();
        FrameLoop.Run(FrameLoop.Step);
        var answers = new List<string>();
        // A negative length writes no file, which makes the load fail.
        void Ask(string name, int length)
        {
            if (length >= 0)
                File.WriteAllBytes(Path.Combine(folder, name), new byte[length]);
            loader.LoadFileAsync(Path.Combine(folder, name), (error, read) => answers.Add($"{name} {error ?? read!.Length.ToString()}"));
        }
        for (int i = 0; i < 3; i++)
            Ask("slow" + i, 30_000);
        Ask("missing", -1);
        Ask("empty", 0);
        BundleShelf.Frames(1);
        // Missing was asked for fourth and fails in the first frame, while empty, the fifth, is
        // still waiting for room. Once missing is out of the way, empty takes its place and is
        // done before the three larger files.
        Assert.Equal(["missing ERROR_FILEINFO"], answers);
        BundleShelf.Frames(2);
        Assert.Equal(["missing ERROR_FILEINFO", "empty 0", "slow0 30000", "slow1 30000", "slow2 30000"], answers);
    }

    [Fact]
    public void Icons_are_kept_in_the_lobby_on_every_visit()
    {
        using var shelf = new BundleShelf();
        string[] heroes = ["Hero_Cat", "Hero_Dog", "Hero_Fox"];
        foreach (string hero in heroes)
            shelf.Write($"units/{hero.ToLowerInvariant()}_zip/unit_1.hd", hero + "_Icon");
        var model = StaticDataService.GetInstanceModel<StarUnitDataModel>()!;
        var before = model.data;
        // The last unit has no bundle and a tier of −1. It must cause neither a load nor an error,
        // so three bundles stay open, one for each hero.
        model.data = [.. heroes.Select(hero => new StarUnitData { unitID = hero, assetName = hero }),
            new StarUnitData { unitID = "x", assetName = "Hero_Nobody", tier = (StarUnitData.Tier)(-1) }];
        var states = root.AddComponent<MetaManager>().gameStateManager;
        var cacher = root.AddComponent<OrvAssetSpriteCacher>();
        // The second visit shows that icons given up for the battle are loaded again.
        for (int visit = 0; visit < 2; visit++)
        {
            states.AssumeGameState(GameState.Main);
            BundleShelf.Frames(5);
            Assert.Equal(OrvAssetSpriteCacher.State.Loaded, cacher.curState);
            Assert.Equal(3, shelf.Open.Count());
            states.AssumeGameState(GameState.Battle);
            // Leaves time for the icons to be given back and for their bundles to close, which
            // happens some frames later.
            BundleShelf.Frames(15);
            Assert.Empty(shelf.Open);
        }
        // The model is shared with other tests, so its own data goes back in.
        model.data = before;
        Assert.Empty(shelf.Errors);
    }
}
