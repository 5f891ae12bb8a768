/*
 * Runs an endless battle on a small board. OnStart fills the grid, ties each tile to its cell and
 * starts Play, which alternates the sides: a skill if one is due, then a swap, then rounds of
 * matches until no line is left. Tiles report touches through PickUp, PutDown and AskForSwap,
 * which only leave their wishes in fields that Play reads when it waits for a move. Flights call
 * Strike when they arrive, while OnUpdate fades the lights, ends flinches and revives the fallen.
 * The settable properties have to be filled before OnStart.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Gallery;

/// <summary>
/// A battle that plays itself, so that everything a battle shows can be seen. Whoever touches a tile takes over the
/// lower side for a while. Nothing in it is made anew while it runs.
/// </summary>
sealed partial class MockBattle : Component
{
    const int MostMana = 9;
    /// <summary>
    /// Seconds after the last touch during which the lower side still waits for a person.
    /// </summary>
    const float SwapPatience = 4;

    // Made once: waits hold no state of their own.
    static readonly Wait banner = Wait.Seconds(0.9), think = Wait.Seconds(0.55), flash = Wait.Seconds(0.16),
        flight = Wait.Seconds(0.2), breath = Wait.Seconds(0.4), charge = Wait.Seconds(0.42), blow = Wait.Seconds(0.3);

    readonly MockGrid grid = new();
    readonly int[] mana = new int[10];
    /// <summary>
    /// The time at which each hero fell, or 0 while it has not fallen.
    /// </summary>
    readonly double[] fallenAt = new double[10];
    readonly bool[] isFlinching = new bool[10];
    /// <summary>
    /// The tile in each cell, at row * Columns + column, the same order that the grid uses.
    /// </summary>
    readonly MockTile[] board = new MockTile[MockGrid.Columns * MockGrid.Rows];
    /// <summary>
    /// Made in OnStart, because a field initializer cannot reach the Tiles and Flights of its own
    /// instance.
    /// </summary>
    Wait tilesLanded = null!, flightsLanded = null!;
    MockTile? held;
    (int Column, int Row, int X, int Y)? asked;
    /// <summary>
    /// Lies so far back that the patience has run out from the start, and the battle plays itself
    /// until somebody touches it.
    /// </summary>
    double touchedAt = -100;
    /// <summary>
    /// acceptsInput is true only while Play waits for the lower side's swap; PickUp takes no tile
    /// at other times.
    /// </summary>
    bool isBottomTurn = true, isFirstTurn = true, acceptsInput;
    int combo, stepsSinceCast;

    public MockTile[] Tiles { get; set; } = [];

    public MockFlight[] Flights { get; set; } = [];

    /// <summary>Top team first, each in the order of its places: 0, 2, 4 behind, 1 and 3 in front.</summary>
    public BattleHero[] Heroes { get; set; } = [];

    public CameraShaker Shaker { get; set; } = null!;

    public ComboText Combo { get; set; } = null!;

    public TurnBanner Banner { get; set; } = null!;

    public CanvasGroup[] TurnLights { get; set; } = [];

    public BattleSparks Sparks { get; set; } = null!;

    protected override void OnEnabled() => Stage.Resized += Arrange;

    protected override void OnDisabled() => Stage.Resized -= Arrange;

    protected override void OnStart()
    {
        tilesLanded = Wait.Until(() => !Array.Exists(Tiles, static t => t.IsMoving));
        flightsLanded = Wait.Until(() => !Array.Exists(Flights, static f => f.IsFlying));
        grid.Fill();
        foreach (var tile in Tiles)
        {
            // The tiles must come with their Column and Row set, one for each cell, or a place on
            // the board stays empty.
            board[tile.Row * MockGrid.Columns + tile.Column] = tile;
            tile.Show(Elements.At(grid[tile.Column, tile.Row]), Special.None);
            // Every tile starts six rows beyond its cell, and the delays make the board fill as a
            // wave: column 7 in row 5 waits 0.21 + 0.25 = 0.46 seconds.
            tile.DropFrom(tile.Row + MockGrid.Rows, tile.Column * 0.03f + tile.Row * 0.05f);
        }
        StartTask(Play());
    }

    protected override void OnUpdate()
    {
        // Reads as (i == 1) == isBottomTurn: light 1 shines in the lower side's turn, the other
        // one in the upper side's.
        for (int i = 0; i < TurnLights.Length; i++)
            TurnLights[i].Alpha = Approach(TurnLights[i].Alpha, i == 1 == isBottomTurn);
        for (int i = 0; i < Heroes.Length; i++)
        {
            Heroes[i].Ready.Alpha = Approach(Heroes[i].Ready.Alpha, mana[i] >= MostMana && IsStanding(i));
            if (isFlinching[i])
                Heroes[i].Motion.SetTrigger("OnHitEnd");
            isFlinching[i] = false;
            if (fallenAt[i] > 0 && Time.Now - fallenAt[i] > 6)
                Revive(i);
        }
    }

    void Arrange() => BattleScene.Arrange(Heroes);

    /// <summary>
    /// Moves by 5 a second, so a full fade takes 0.2 seconds at any frame rate.
    /// </summary>
    static float Approach(float alpha, bool isOn) => Math.Clamp(alpha + (isOn ? 5 : -5) * Time.Delta, 0, 1);

    public void PickUp(MockTile tile)
    {
        // Noted even when the touch comes at the wrong time, so that a touch in the other side's
        // turn can still make the next lower turn wait for the person.
        touchedAt = Time.Now;
        if (!acceptsInput)
            return;
        held = tile;
        tile.Transform.SetAsLastSibling();
        tile.Motion.SetBool("IsPointerDown", true);
        AudioMixer.Shared.Play("SFX/Gameplay/Bubble/Bounce");
    }

    public void PutDown()
    {
        if (held is { } tile)
            tile.Motion.SetBool("IsPointerDown", false);
        held = null;
    }

    public void AskForSwap(MockTile tile, int x, int y)
    {
        // Only the held tile may ask. A drag that began while input was closed was never held and
        // is dropped, as is a swap past the board's edge.
        if (held == tile && MockGrid.IsInside(tile.Column + x, tile.Row + y))
            asked = (tile.Column, tile.Row, x, y);
        PutDown();
    }

    /// <summary>A tile has reached its hero.</summary>
    public void Strike(MockFlight flight)
    {
        var hero = flight.Target!;
        var place = flight.Transform.Position;
        Sparks.HitSplash.Next(flight.Element).PlayAt(place.X, place.Y);
        int advantage = AdvantageOf(flight.Element, hero.Element);
        // The combo adds to the roll, then the advantage scales the sum by 1.6, 1 or 0.4, and the
        // cast cuts off the fraction. A roll of 60 in combo 2 gives 76, so 121 when strong and 30
        // when weak.
        Hurt(Array.IndexOf(Heroes, hero), (int)((RandomSource.Shared.Range(48, 80) + combo * 8) * (1 + advantage * 0.6f)), advantage);
        Shaker.Shake(advantage > 0 ? 0.5f : 0.22f);
    }

    // One long task instead of tasks within tasks: those would have to be made anew for every move.
    IEnumerator Play()
    {
        // The tiles were set moving in OnStart before this task began, so the first banner waits
        // for the opening drop.
        yield return tilesLanded;
        while (true)
        {
            Banner.Show(isBottomTurn ? "Your turn" : "Ottoline's turn", isBottomTurn ? MatchCombatGame.TeamSide.BottomSide : MatchCombatGame.TeamSide.TopSide, isFirstTurn);
            isFirstTurn = false;
            yield return banner;

            // Who is ready uses the skill first.
            int caster = FindReady();
            // The count rises only in turns where somebody is ready, because && stops before it
            // otherwise. The first such turn passes and the second casts. Both sides share the
            // count.
            if (caster >= 0 && ++stepsSinceCast > 1)
            {
                stepsSinceCast = 0;
                var at = Heroes[caster].EffectFront.Position;
                Sparks.PreCast.Next().PlayAt(at.X, at.Y);
                yield return charge;
                Heroes[caster].Motion.SetTrigger("OnAbilityCast");
                SetMana(caster, 0);
                yield return blow;
                Cast(caster);
                yield return breath;
            }

            (int Column, int Row, int ToColumn, int ToRow) move;
            // Repeats until a swap makes a line; one that makes none is swapped back and the same
            // side tries again.
            while (true)
            {
                acceptsInput = isBottomTurn;
                // Waits frame by frame while a tile is held or the last touch is under four
                // seconds old. In the upper side's turn acceptsInput is false and the loop is
                // skipped.
                while (acceptsInput && asked == null && (held != null || Time.Now - touchedAt < SwapPatience))
                    yield return null;
                acceptsInput = false;
                if (asked is { } wish)
                {
                    move = (wish.Column, wish.Row, wish.Column + wish.X, wish.Row + wish.Y);
                    // Must be cleared, or the same wish would be played again at the next wait.
                    asked = null;
                }
                else
                {
                    move = FindMove();
                    Beckon(move, true);
                    yield return think;
                    Beckon(move, false);
                }
                Swap(move);
                yield return tilesLanded;
                if (grid.FindMatches() > 0)
                    break;
                // Swapping the same two cells again restores the board.
                Swap(move);
                yield return tilesLanded;
            }

            // The condition marks the matches anew for each round, since refilled tiles can form
            // new lines. combo is a field because Strike reads it when the flights land.
            for (combo = 1; grid.FindMatches() > 0; combo++)
            {
                if (combo > 1)
                {
                    Combo.Show(combo);
                    AudioMixer.Shared.SetParameter("SFX/Gameplay/Tiles/Match", "ComboPercent", 1 + combo * 0.125f);
                }
                AudioMixer.Shared.Play("SFX/Gameplay/Tiles/Match");
                SetOffSpecials();
                FlashMatches();
                yield return flash;
                LaunchMatches(move);
                yield return flight;
                Refill();
                yield return tilesLanded;
            }
            // The last flights still carry damage, so the side changes only after they have
            // struck.
            yield return flightsLanded;
            yield return breath;
            isBottomTurn = !isBottomTurn;
        }
    }
}
