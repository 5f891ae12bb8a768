using System.Diagnostics;
using System.Globalization;
using Orvane.Engine;
using Orvane.Zarkona.Gallery;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Bench;

/// <summary>Milliseconds that 99 of 100 frames stay under while the battle is at its busiest: two skills, then a long cascade.</summary>
sealed class BusyFrames() : Benchmark("battle_frame_p99_ms")
{
    const int LongCascade = 4, Rounds = 4;

    public override double Measure()
    {
        var screen = Screen.Open();
        Scenes.Load("gallery/battle");
        screen.WarmUp(seconds: 1);
        var manager = Scenes.Find<MatchCombatGameManager>()!;
        var battles = FindBattles().Take(Rounds).ToList();
        // The best of three: whatever else the machine does can only make it slower, and the first also compiles and decodes.
        return Enumerable.Range(0, 3).Min(_ =>
        {
            double[] frames = [.. battles.SelectMany(found => Play(screen, manager, found.Battle, found.Swap)).Order()];
            return frames[frames.Length * 99 / 100];
        });
    }

    static List<double> Play(Screen screen, MatchCombatGameManager manager, ValidatorRequest battle, (VecInt2 From, VecInt2 To) swap)
    {
        SampleBattle.Begin(manager, battle);
        for (int frame = 0; frame < 90; frame++)
            screen.Frame();
        var player = (LocalHumanPlayer)manager.BottomSidePlayer!;
        var frames = new List<double>();
        foreach (int caster in Charge(manager.Game))
        {
            player.SubmitUseSkill!(caster, manager.Game.TopSideTeam.GetHeroes(true)[0].unitCombatId);
            PlayOut();
        }
        player.SubmitSwapTiles!(swap.From, swap.To);
        PlayOut();
        return frames;

        void PlayOut()
        {
            while (!player.CanSubmitMoves())
            {
                long start = Stopwatch.GetTimestamp();
                screen.Frame();
                frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }
    }

    /// <summary>Tried out without a view: battles in which a swap after the two skills goes on for many passes.</summary>
    static IEnumerable<(ValidatorRequest Battle, (VecInt2, VecInt2) Swap)> FindBattles()
    {
        var battles = new RandomBattles(1, RandomBattles.FindHeroes(), []);
        for (int number = 0; ; number++)
        {
            var battle = SampleBattle.Make(battles, number);
            var trial = new MatchCombatValidationManager();
            BattleValidator.Begin(trial, battle);
            const MatchCombatGame.TeamSide side = MatchCombatGame.TeamSide.BottomSide;
            int target = trial.Game.TopSideTeam.GetHeroes(true)[0].unitCombatId, passes = 0;
            if (!Charge(trial.Game).All(caster => trial.Game.OnPlayerSubmitUseSkill(side, caster, target, target)) || trial.IsGameOver())
                continue;
            trial.Board.OnMatchGroupsResolved += _ => passes++;
            var (from, to) = trial.Board.GetAllPossibleMoves()[0];
            trial.Game.OnPlayerSubmitSwapTile(side, from, to);
            if (passes >= LongCascade)
                yield return (battle, (from, to));
        }
    }

    /// <summary>Fills the mana of the player's first two heroes, and names them.</summary>
    static int[] Charge(MatchCombatGame game)
    {
        var casters = game.BottomSideTeam.GetAllUnits(true)[..2];
        foreach (var caster in casters)
            game.OnGetNewAbilityContext!().RunCombatEffect(null, new CombatEffectModifyMana(caster, caster.manaMax, ManaModReason.Ability));
        return Array.ConvertAll(casters, caster => caster.unitCombatId);
    }
}

/// <summary>Bytes that a frame allocates while the board waits for the player, its hint beckoning.</summary>
sealed class WaitingBoard() : Benchmark("frame_alloc_bytes")
{
    const int Count = 300;

    public override double Measure()
    {
        var screen = Screen.Open();
        Scenes.Load("gallery/battle");
        for (int frame = 0; frame < 2 * Count; frame++)
            screen.Frame();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int frame = 0; frame < Count; frame++)
            screen.Frame();
        return (double)(GC.GetAllocatedBytesForCurrentThread() - before) / Count;
    }
}

/// <summary>Megabytes that the process holds more after its twentieth battle than after its third, each with other heroes in another arena.</summary>
sealed class BattleGrowth() : Benchmark("battle_growth_mb")
{
    public const string Command = "battle-growth";

    /// <summary>Compiled code counts too, so it is taken in a process that compiles as the game's does.</summary>
    public override double Measure()
    {
        using var process = FreshStart.Begin([Command]);
        return double.Parse(process.StandardOutput.ReadToEnd(), CultureInfo.InvariantCulture);
    }

    public static double Run()
    {
        BattleData.Load(BattleData.ShippedFolder);
        var screen = Screen.Open();
        Scenes.Load("gallery/battle/auto");
        screen.Frame();
        var (sample, standIn) = (Scenes.Find<SampleBattle>()!, Scenes.Find<StandIn>()!);
        double third = HeldAfter(3);
        return HeldAfter(20) - third;

        // Counted in frames, so that a busy machine comes to the same moment as a quiet one.
        static void Repeat(int frames, int pauseMilliseconds, Action frame)
        {
            for (; frames > 0; frames--, Thread.Sleep(pauseMilliseconds))
                frame();
        }

        void PlaySecond()
        {
            screen.WarmUp(seconds: 1);
            screen.Frame();
        }

        double HeldAfter(int battles)
        {
            standIn.Enabled = true;
            while (sample.Number <= battles)
                PlaySecond();
            // Both times the board waits for the player. In the midst of a move, it would be luck which large sheets are in use.
            standIn.Enabled = false;
            do
                PlaySecond();
            while (!((LocalHumanPlayer)sample.Manager.BottomSidePlayer!).CanSubmitMoves());
            // The battles have outrun the clock on the wall, by which first the game and then the card let go of pictures.
            Repeat(200, 115, screen.Frame);
            // Weighed at rest, once the picture lies still and the card has let go of the rest: a frame in motion brings megabytes of commands.
            Repeat(40, 0, screen.Draw);
            Repeat(36, 500, screen.Draw);
            GC.Collect();
            GC.WaitForPendingFinalizers();
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            NativeHeap.Trim();
            return Environment.WorkingSet / 1e6;
        }
    }
}
