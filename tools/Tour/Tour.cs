using System.Diagnostics;
using System.Runtime.CompilerServices;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

/// <summary>A tour cannot go on.</summary>
sealed class TourFailure(string message) : Exception(message);

/// <summary>
/// A story of somebody who plays the real game: it presses, drags and types, finds things by what they show, and waits for
/// conditions, never for times. Whatever goes wrong on the way fails it, but only a wait that runs out ends it early.
/// </summary>
abstract partial class Tour
{
    /// <summary>Seconds of the game's time that a wait may take unless it says otherwise.</summary>
    const double Patience = 30;

    /// <summary>A decibel over full scale, which the mixer still bends without anybody noticing.</summary>
    const float LoudestSound = 1.122f;

    /// <summary>No error to the game, since the bundle may still come; but the screen stands without its picture.</summary>
    const string MissingBundle = "OrvAssetBundle not done loading";

    readonly List<string> faults = [], announced = [];
    Album album = null!;

    protected Options Options { get; private set; } = null!;

    protected World World { get; private set; } = null!;

    /// <summary>How the server makes the tour's player; none for an ordinary newcomer.</summary>
    protected virtual Preparation? Newcomer => null;

    /// <summary>Else the player begins after them, with what they would have brought.</summary>
    protected virtual bool TakesLessons => false;

    /// <summary>Something has come to the front that has yet to be proofread.</summary>
    protected bool IsLooking => album.IsLooking;

    /// <summary>Whether a special offer may come up by itself in the lobby, where it would be in the way of most stories.</summary>
    protected bool WelcomesOffers { get; set; }

    /// <summary>Begins with <see cref="OpenGame"/>, as a rule.</summary>
    protected abstract void Play();

    /// <summary>Whether it has passed. The last line printed says so.</summary>
    public bool Run(string name, Options options)
    {
        var watch = Stopwatch.StartNew();
        Log.PrintUpTo = (LogKind)(-1);
        Log.Written += Hear;
        TaskScheduler.UnobservedTaskException += (_, lost) => Complain($"Nobody saw a task fail: {lost.Exception.InnerException}");
        Options = options;
        using (World = new(options, Newcomer, TakesLessons))
        {
            album = new(name, options.Shots, Complain);
            try
            {
                if (World.HasNoWindow)
                    throw new TourFailure("The window does not open.");
                Play();
                CompareWithServer();
            }
            catch (Exception error)
            {
                Complain(error is TourFailure ? $"{error.Message}{PlaceInStory(error)}\n  In view: {DescribeView()}" : error.ToString());
                album.Take("the end");
            }
            album.Close();
            if (options.Stays)
            {
                // What the person does is no part of the story.
                Log.Written -= Hear;
                Log.PrintUpTo = LogKind.Warning;
                World.Stay();
            }
        }
        if (World.LoudestSound > LoudestSound)
            Complain($"The sound goes {20 * MathF.Log10(World.LoudestSound):0.0} dB over full scale.");
        // A task that failed unseen tells so only when it is collected.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Log.Written -= Hear;
        faults.ForEach(static fault => Console.WriteLine("- " + fault));
        Console.WriteLine($"{name}: {(faults.Count == 0 ? "passed" : $"failed with {faults.Count} fault{(faults.Count == 1 ? "" : "s")}")} "
            + $"({album.Count} screens, {Time.Real:0} s of play in {watch.Elapsed.TotalSeconds:0} s)");
        return faults.Count == 0;
    }

    /// <summary>Lets the game run until something has come about.</summary>
    protected void Until(Func<bool> isReached, double seconds = Patience, [CallerArgumentExpression(nameof(isReached))] string what = "")
    {
        if (!Within(seconds, isReached))
            throw new TourFailure($"Waited in vain for {what.Replace("() => ", "")}.");
    }

    /// <summary>A fault unless it holds right now.</summary>
    protected void Check(bool holds, [CallerArgumentExpression(nameof(holds))] string what = "")
    {
        if (!holds)
            Complain($"It is not true that {what}.");
    }

    /// <summary>Errors that contain one of these are of the tour's own making from now on.</summary>
    protected void Announce(params string[] errors)
    {
        lock (faults)
            announced.AddRange(errors);
    }

    /// <summary>Proofreads what is in front and takes its picture. New screens and dialogs get that by themselves; pages and moments do not.</summary>
    /// <param name="atOnce">For the middle of a motion, which is not proofread.</param>
    protected void Admire(string title, bool atOnce = false)
    {
        if (!atOnce)
        {
            Frames(30);
            if (!Within(2.5, () => album.Proofread(isLastChance: false)))
                album.Proofread(isLastChance: true);
        }
        album.Take(title);
    }

    /// <summary>For the length of a gesture. A story waits for conditions.</summary>
    protected void Frames(int count)
    {
        // A window that is slow runs several of them before it shows a picture.
        for (long end = Time.Frame + count; Time.Frame < end;)
        {
            ABTestManager.Current.specialOfferPopupLvl = WelcomesOffers ? 1 : int.MaxValue;
            World.Step();
            album.Watch();
            if (AudioMixer.Shared.IsPlaying(AudioManagerMeta.MainMusic) && AudioMixer.Shared.IsPlaying(AudioManagerMeta.ChestMusic))
                Complain("Two tunes play at once.");
        }
    }

    protected bool Within(double seconds, Func<bool> isReached)
    {
        for (double end = Time.Real + seconds; !isReached(); Frames(1))
            if (Time.Real > end)
                return false;
        return true;
    }

    /// <summary>Counters may still be counting, and news may be on its way.</summary>
    void CompareWithServer()
    {
        if (World.IsLineCut || DataManager.instance?.playerData == null)
            throw new TourFailure("The tour ends where it cannot be compared with the server.");
        List<string> differences = [];
        Until(() => !album.IsLooking, what: "a screen that stays");
        Within(10, () => Time.Frame % 20 == 0 && (differences = Audit.Differences(Record, Trophies)).Count == 0);
        differences.ForEach(Complain);
    }

    void Hear(string text, string stack, LogKind kind)
    {
        bool isError = kind is LogKind.Error or LogKind.Exception or LogKind.Assert || text.StartsWith(MissingBundle, StringComparison.Ordinal);
        lock (faults)
            if (WrongName.Is(text) || isError && !announced.Exists(text.Contains))
                Complain(string.Join("\n",
                    stack.Split('\n').Where(static line => line.Contains("Orvane") && !line.Contains("Engine.Log.")).Take(5).Prepend(text)));
    }

    void Complain(string fault)
    {
        lock (faults)
            if (!faults.Contains(fault))
                faults.Add(fault);
    }

    string PlaceInStory(Exception error) =>
        new StackTrace(error, fNeedFileInfo: true).GetFrames().FirstOrDefault(frame => frame.GetMethod()?.DeclaringType == GetType()) is { } at
            ? $" ({Path.GetFileName(at.GetFileName())}, line {at.GetFileLineNumber()})" : "";

    static string DescribeView() => string.Join(" | ", Eye.View().Select(static seen => seen.Graphic).OfType<Label>().Select(Sight.Read).Distinct());
}
