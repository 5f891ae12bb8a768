/*
 * Throws coins from a pool and shows how many copies are out and how many wait. Show sets up the
 * pool with BuildCoin as its template; a touch on the well and twelve timed calls all go through
 * Throw. Nothing here hands a coin back: each one carries a timer that returns it to the pool. A
 * last section restarts the game and shows the count of restarts.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>Coins that a pool hands out and takes back, and the way to start everything anew.</summary>
static class PoolsPage
{
    /// <summary>
    /// The pool's upper limit, so also the most coins in the air at once.
    /// </summary>
    const int Most = 40;

    [Scene("gallery/pools"), Exhibit("Pools and restarts", "Throw coins, or the whole game away", "ChestOpener", Tone.Gold)]
    static void Show()
    {
        var page = new Page("Pools and restarts");
        var well = page.Section("Touch to throw a coin", 900, Tone.Blue);
        well.GameObject.AddComponent<InputCatcher>();
        well.GameObject.AddComponent<Mask>();
        var pool = Build.Group(well, "Pool").GameObject.AddComponent<GameObjectPool>(p =>
            (p.initCount, p.maxCount, p.prefab) = (10, Most, new() { prefab = Templates.Build(BuildCoin) }));
        well.GameObject.AddComponent<Button>().Clicked.Add(() => Throw(pool));

        var counts = page.Section("Copies", 150);
        var text = Build.Title(counts, "", 60).Fill();
        // Reads the counts anew each frame, so the text follows coins that return by their own
        // timer.
        text.GameObject.AddComponent<Teller>(teller =>
            (teller.Label, teller.Text) = (text, () => $"{pool.inUseCount} in the air, {pool.availableCount} waiting"));
        // The throws run from 0.3 to 0.85 seconds. As a coin stays out for 1.8, all twelve are up
        // together, two more than the pool starts with.
        for (int i = 0; i < 12; i++)
            page.Canvas.Delay(0.3 + i * 0.05, () => Throw(pool));

        var restart = page.Section("F5 does the same, wherever you are", 220, Tone.Purple);
        Build.Button(restart, Tone.Red, "Start anew", RestartHelper.Restart, 620).Place(-340, 0);
        Build.Title(restart, $"{RestartHelper.numTimesRestarted} restarts so far", 56).Place(340, 0);
    }

    static GameObject BuildCoin()
    {
        var coin = GameObject.WithRect("Coin");
        Build.Picture(coin.Transform, Look.Thing("Gold"), 130);
        coin.AddComponent<Body>();
        // Sends the coin home 1.8 seconds after it is handed out. Without it the pool would run
        // dry after forty throws.
        coin.AddComponent<GameObjectPoolChild>(child => (child.autoRelease, child.autoReleaseTime) = (true, 1.8f));
        return coin;
    }

    static void Throw(GameObjectPool pool)
    {
        // The pool may have no coin to give; the touch then does nothing.
        if (pool.Get<Body>() is not { } coin)
            return;
        // A coin from the pool still has the place and speeds of its last flight, so all of them
        // are set on each throw.
        coin.Transform.LocalPosition = new(0, -380, 0);
        coin.Velocity = new Vector2(RandomSource.Shared.Range(-500f, 500), RandomSource.Shared.Range(1500f, 2100));
        coin.AngularVelocity = RandomSource.Shared.Range(-400f, 400);
    }

    sealed class Teller : Component
    {
        public Label Label { get; set; } = null!;

        public Func<string> Text { get; set; } = null!;

        protected override void OnUpdate() => Label.Text = Text();
    }
}
