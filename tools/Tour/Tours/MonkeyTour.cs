using System.Numerics;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

/// <summary>Presses, drags and types at random on whatever is in front. However it ends, there must be a way back to the lobby.</summary>
[Tour("monkey", "Presses, drags and types at random while the line drops and the clock jumps; --seed N --steps N --new")]
class MonkeyTour : NewcomerTour
{
    const int MostStepsHome = 200, MostStepsOfLessons = 8000;

    /// <summary>Of the most that is held, from the first half of a long run to the second. A single look says little: a restart drops all screens.</summary>
    const int LongRun = 4000, StepsBetweenLooks = 250, MostGrowthInMegabytes = 12;

    static readonly string[] typings = ["Pip", "a", " ", "<b>x</b>", "{0}", "Wilhelmina-Ottoline von Gänseblümchen", "日本語", "🙂", "'; --"];
    static readonly Key[] keys = [Key.Escape, Key.Escape, Key.Enter, Key.Backspace, Key.Left, Key.Tab];

    /// <summary>The likeliest first.</summary>
    static Sight[] WaysOut =>
    [
        "Word/Retry", "Word/Reload", "Word/Ok", "Policy/Accept", "Word/Accept", "Word/Claim", "MatchCombat/Onward", "MainView/Matchmaking/ForfeitWord",
        "Common/Quit", Picture("Sign_Pause"),
    ];

    /// <summary>By chance alone it would never make five picks.</summary>
    static Sight[] WaysIntoDraft =>
    [
        "DraftEvent/Pick", "DraftEvent/Take", "DraftEvent/PickHeroes", "DraftEvent/ChooseRelicShort", "DraftEvent/LevelUpVorger", "Word/Completed",
        "DraftEvent/NameShort",
    ];

    Random dice = null!;

    protected virtual int Seed => Options.Seed;

    protected override Preparation? Newcomer =>
        MeetsDraft ? Preparation.FarAdvanced with { DraftWins = 2 } : Seed % 2 == 0 && !Options.IsNew ? Preparation.FarAdvanced : null;

    protected override bool TakesLessons => Options.IsNew;

    /// <summary>Every fourth seed begins on the page of a running draft, with rewards, a relic and a level-up waiting behind the picks.</summary>
    bool MeetsDraft => Seed % 4 == 0 && !Options.IsNew;

    Vector2 Anywhere => At(dice.NextSingle(), dice.NextSingle());

    protected override void Play()
    {
        dice = new(Seed);
        if (MeetsDraft)
            World.Jump(TimeSpan.FromDays(2));
        if (Options.IsNew)
            World.StartGame();
        else
            OpenGame();
        if (MeetsDraft)
            Tap(Thing<UIDraftEventMainViewButton>());
        var held = new double[2];
        for (int step = 0; step < Options.Steps; step++)
        {
            if (Options.Steps >= LongRun && step % StepsBetweenLooks == 0)
                held[step * 2 / Options.Steps] = Math.Max(held[step * 2 / Options.Steps], GC.GetTotalMemory(forceFullCollection: true) / 1e6);
            // By chance alone it would never find the one slide that a lesson allows.
            if (Options.IsNew && dice.Next(2) == 0)
                DoAsTold();
            DoSomething();
            // Sometimes faster than any screen can answer, mostly not.
            Frames(dice.Next(4) == 0 ? 0 : dice.Next(60));
        }
        if (World.IsLineCut)
            MendLine();
        if (Options.IsNew)
            FinishLessons();
        FindHome();
        if (Options.Steps < LongRun)
            return;
        Console.WriteLine($"Most objects held: {held[0]:0.0} MB in the first half, {held[1]:0.0} MB in the second");
        Check(held[1] - held[0] < MostGrowthInMegabytes);
    }

    /// <summary>From wherever it has strayed, the hand must still lead through the training. Where there is none, the escape key leads back to it.</summary>
    void FinishLessons()
    {
        for (int step = 0, idle = 0; !Progress.IsTutorialDone("FirstRealBattle"); step++)
        {
            if (step == MostStepsOfLessons)
                throw new TourFailure("The lessons cannot be finished.");
            idle = DoAsTold() ? 0 : idle + 1;
            if (idle % 30 == 29 && !FindBattle())
                TryToLeave();
        }
    }

    void DoSomething()
    {
        switch (dice.Next(100))
        {
            case < 25 when World.IsLineCut: MendLine(); break;
            case < 30 when MeetsDraft && FirstInReach(WaysIntoDraft) is { } onward: Tap(onward); break;
            case < 52: Tap(AnyControl()); break;
            case < 57: TapTwice(AnyControl()); break;
            case < 60: Hold(AnyControl(), dice.Next(20, 90)); break;
            case < 68: Tap(Anywhere); break;
            case < 76: Drag(Anywhere, Anywhere, flings: dice.Next(2) == 0, frames: dice.Next(2, 20)); break;
            case < 86: Nudge(Anywhere); break;
            case < 93: Press(Any(keys)); break;
            case < 97: Type(Any(typings)); break;
            case < 99: LetPass(TimeSpan.FromMinutes(Math.Pow(10, dice.NextDouble() * 3.7))); break;
            case var _ when !World.IsLineCut: CutLine(); break;
        }
    }

    /// <summary>As a person would: by the button that says so, by the escape key, and at last by trying everything.</summary>
    void FindHome()
    {
        for (int step = 0; !IsSettledInLobby(); step++)
        {
            if (step == MostStepsHome)
                throw new TourFailure("There is no way back to the lobby.");
            if (!IsInLesson || !DoAsTold())
                TryToLeave();
        }
    }

    void TryToLeave()
    {
        if (FirstInReach(WaysOut) is { } button)
            Tap(button);
        else if (dice.Next(3) == 0)
            Press(Key.Escape);
        else
            Tap(AnyControl());
    }

    static Vector2? FirstInReach(Sight[] buttons)
    {
        var view = Eye.View();
        return buttons.SelectMany(button => button.Among(view)).Where(static seen => seen.Control != null && IsInReach(seen)).ToList() is [var first, ..]
            ? first.Place : null;
    }

    /// <summary>A popup may still be waiting its turn.</summary>
    bool IsSettledInLobby() => Within(1, () => IsInLobby && !IsInLesson) && !Within(2, () => !IsInLobby);

    Vector2 AnyControl() =>
        Eye.View().Where(static seen => seen.Control != null).DistinctBy(static seen => seen.Control).Where(IsInReach).ToArray() is { Length: > 0 } controls
            ? Any(controls).Place : Anywhere;

    void TapTwice(Vector2 place)
    {
        Tap(place);
        Tap(place);
    }

    /// <summary>About as far as from one tile to the next.</summary>
    void Nudge(Vector2 from) => Drag(from, from + Any<Vector2>([new(1, 0), new(-1, 0), new(0, 1), new(0, -1)]) * 180 * Stage.PixelsPerUnit, frames: 5);

    T Any<T>(T[] choice) => choice[dice.Next(choice.Length)];
}

[Tour("monkey-veteran", "The monkey as a player who owns everything, in a running draft")]
sealed class VeteranMonkeyTour : MonkeyTour
{
    protected override int Seed => Options.Seed * 4;
}
