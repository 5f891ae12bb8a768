/*
 * Checks when pools make copies, which copy they hand out next and how copies come back: released
 * by hand, after a time, or reclaimed by a full pool. Pool creates each pool below root, so that
 * destroying root takes the pool along. The template carries an Ear, which writes the calls it
 * receives into the shared list heard. Time passes only through FrameLoop.Run.
 */
using Orvane.Engine;

namespace Orvane.Game.Tests.Foundation;

[Collection(SharedState.Name)]
public sealed class GameObjectPoolTests : IDisposable
{
    /// <summary>
    /// Static because the copies, not the test, write to it; the constructor clears it before each
    /// test.
    /// </summary>
    static readonly List<string> heard = [];

    sealed class Ear : Component, IObjectPoolHandler, IUnloadable
    {
        public void OnSpawn() => heard.Add("spawn");
        public void OnRelease() => heard.Add("release");
        public void Unload() => heard.Add("unload");
    }

    readonly GameObject root = new("root");

    readonly GameObject template = Templates.Build(static () =>
    {
        var thing = new GameObject("thing");
        thing.Transform.LocalPosition = new(1, 2, 3);
        thing.AddComponent<Ear>();
        return thing;
    });

    public GameObjectPoolTests() => heard.Clear();

    public void Dispose()
    {
        root.DestroyNow();
        template.DestroyNow();
        // Static too, so a test that held back the filling must not leave it that way.
        GameObjectPool.IsReadyToFill = static () => true;
    }

    GameObjectPool Pool(int maxCount = -1, int initCount = 0) => new GameObject("pool", root.Transform).AddComponent<GameObjectPool>(p =>
        (p.maxCount, p.initCount, p.prefab) = (maxCount, initCount, new() { prefab = template }));

    static GameObject[] Take(GameObjectPool pool, int count) => [.. Enumerable.Range(0, count).Select(_ => pool.Get()!)];

    static GameObjectPoolChild ChildOf(GameObject copy) => copy.GetComponent<GameObjectPoolChild>()!;

    [Fact]
    public void Copies_are_made_ahead_once_the_game_is_ready()
    {
        bool isReady = false;
        GameObjectPool.IsReadyToFill = () => isReady;
        var pool = Pool(initCount: 3);
        FrameLoop.Run(0.1);
        Assert.Equal(0, pool.poolCount);
        // Get works before the game is ready, and this copy counts towards the three: one in use
        // and two available.
        var early = pool.Get()!;
        isReady = true;
        FrameLoop.Run(0.1);
        Assert.Equal((1, 2), (pool.inUseCount, pool.availableCount));
        // Only the copy handed out hears of it; those made ahead are inactive and get no call.
        Assert.Equal(["spawn"], heard);
        Assert.Equal([early.Transform], pool.Transform.Children.Where(c => c.GameObject.IsActive));
    }

    [Fact]
    public void Copies_come_back_in_the_order_in_which_they_were_given_and_at_their_template_s_place()
    {
        var pool = Pool();
        var copies = Take(pool, 3);
        copies[1].Transform.LocalPosition = default;
        // Copy 1 goes back before copy 0, so it also comes out first. Releasing copy 0 twice, or
        // an object that is not from the pool, changes nothing.
        pool.Release(copies[1]);
        pool.Release(copies[0]);
        pool.Release(copies[0]);
        pool.Release(root);
        Assert.Equal((1, 2, false), (pool.inUseCount, pool.availableCount, copies[0].IsActive));
        Assert.Equal([copies[1], copies[0]], Take(pool, 2));
        Assert.Equal(new(1, 2, 3), copies[1].Transform.LocalPosition);

        pool.Release(copies[2]);
        // A waiting copy destroyed from outside is skipped, and Get makes a new one: three in use,
        // none available.
        copies[2].DestroyNow();
        Assert.NotSame(copies[2], pool.Get());
        Assert.Equal((3, 0), (pool.inUseCount, pool.availableCount));
    }

    [Fact]
    public void A_full_pool_takes_the_oldest_back()
    {
        var pool = Pool(maxCount: 2);
        var copies = Take(pool, 2);
        // Drops the two spawn calls from Take, so that the list shows only what reclaiming does.
        heard.Clear();
        Assert.Same(copies[0], pool.Get());
        Assert.Equal(["unload", "release", "spawn"], heard);
        // The reclaimed copy counts as the newest now and stands last.
        Assert.Equal([copies[1], copies[0]], pool.GetActiveObjects());
        Assert.Equal(0, pool.availableCount);
    }

    /// <summary>
    /// Expected are positions among the copies taken before, with -1 for a new one. Of five in use
    /// and two wanted, copies 1 and 0 are shown and the other three go back. A negative number
    /// wanted releases them all.
    /// </summary>
    [Theory]
    [InlineData(5, 2, new[] { 1, 0 })]
    [InlineData(1, 2, new[] { 0, -1 })]
    [InlineData(0, 1, new[] { -1 })]
    [InlineData(3, -1, new int[0])]
    public void A_list_shown_anew_uses_what_is_there(int inUse, int wanted, int[] expected)
    {
        var pool = Pool();
        var copies = Take(pool, inUse);
        var shown = pool.GetAndReleaseRemaining(wanted).ToArray();
        Assert.Equal(expected, shown.Select(c => Array.IndexOf(copies, c)));
        Assert.Equal(shown.Length, pool.inUseCount);
        // The order below the pool has to match the list as well, since it decides how the entries
        // are laid out.
        Assert.Equal(shown, pool.Transform.Children.Where(c => c.GameObject.IsActive).Select(c => c.GameObject));
    }

    [Fact]
    public void A_copy_goes_back_by_itself_but_never_from_its_next_user()
    {
        var pool = Pool();
        var child = ChildOf(pool.Get()!);
        child.autoReleaseTime = 1.5f;
        child.autoRelease = true;
        FrameLoop.Run(1.4);
        Assert.True(child.isActivated);
        // Released by hand 0.1 seconds before its time is up. The next user gets the same copy
        // with a full 1.5 seconds: still there after 1.4, gone after 1.6.
        child.Release();
        Assert.Same(child.GameObject, pool.Get());
        FrameLoop.Run(1.4);
        Assert.True(child.isActivated);
        FrameLoop.Run(0.2);
        Assert.False(child.isActivated);

        pool.Get();
        child.autoRelease = false;
        // The delay belongs to this use. The copy is released and taken again at once, so it must
        // still be active when the second is over.
        child.ReleaseWithDelay(1);
        pool.Release(child.GameObject);
        pool.Get();
        FrameLoop.Run(1.1);
        Assert.True(child.isActivated);
    }

    [Fact]
    public void Copies_that_went_unseen_are_not_missed()
    {
        var pool = Pool(maxCount: 2);
        // Below an inactive pool the copies do not become active in the scene, even when handed
        // out.
        pool.GameObject.SetActive(false);
        foreach (var copy in Take(pool, 2))
            copy.DestroyNow();
        // Both places are taken by destroyed copies, yet the limit of two must not keep Get from
        // giving a live one.
        Assert.NotNull(pool.Get());
        pool.GetActiveObjects().Single().DestroyNow();
        pool.ReleaseAll();
        Assert.Equal(0, pool.poolCount);
    }

    [Fact]
    public void Copies_outlive_their_pool_without_it()
    {
        var pool = Pool();
        var copy = pool.Get()!;
        // Moved out of the pool, so that it is not destroyed along with it.
        copy.Transform.SetParent(root.Transform);
        ChildOf(copy).ReleaseWithDelay(0.1f);
        pool.GameObject.DestroyNow();
        FrameLoop.Run(0.2);
        // The release still pending has no effect, and the copy has lost its tie to the pool.
        Assert.Equal((true, null), (copy.IsActive, copy.GetComponent<GameObjectPoolChild>()));
    }

    [Fact]
    public void Templates_are_drawn_by_weight_and_copies_keep_their_own_place()
    {
        GameObjectRandomPool.PrefabData Entry(string name, float weight) => new()
        {
            weight = weight,
            prefab = Templates.Build(() =>
            {
                var template = new GameObject(name);
                // The weight serves as the position too, so each copy shows which template its
                // place came from.
                template.Transform.LocalPosition = new(weight, 0, 0);
                return template;
            }),
        };
        var pool = new GameObject("pool", root.Transform).AddComponent<GameObjectRandomPool>(p =>
            (p.initCount, p.prefabs) = (0, [Entry("rare", 1), Entry("frequent", 3)]));
        var copies = Take(pool, 2000);
        // With weights 1 and 3, three quarters of 2000 draws, or 1500, are expected. The spread is
        // about 19, so 150 to either side is far beyond chance.
        Assert.InRange(copies.Count(c => c.Name == "frequent"), 1350, 1650);
        Assert.All(copies, c => Assert.Equal(c.Name == "rare" ? 1 : 3, c.Transform.LocalPosition.X));
    }
}
