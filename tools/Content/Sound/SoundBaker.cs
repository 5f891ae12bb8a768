/*
 * Brings the sound bundle up to date, rendering only what has changed. Bake hashes the tools and
 * texts and stops if the existing bundle already carries that hash. Otherwise Music and Sounds
 * describe the events and add jobs to a shared list, and each job is either copied from the old
 * bundle or rendered in parallel. The results are written in job order together with their stamps,
 * which the next run compares.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Orvane.Content.Sound;

/// <summary>Renders scores and effects into one bundle. What has not changed is taken over from the last time.</summary>
static class SoundBaker
{
    public const string Bundle = "audio/main";
    /// <summary>
    /// Names the text that holds the hash of the whole bundle first and then one stamp for each
    /// job, a line each.
    /// </summary>
    const string Stamps = ".rendered-from";

    /// <summary>One sound of the bundle: what it is made from, and how.</summary>
    sealed record Job(string Name, string Stamp, Func<byte[]> Render);

    static string Folder => Path.Combine(Repository.Content, "sound");

    /// <summary>All that a sound passes through besides its own text.</summary>
    static IEnumerable<string> Tools =>
    [
        .. Directory.GetFiles(Path.Combine(Repository.Root, "tools", "Content", "Sound"), "*.cs").Order(StringComparer.Ordinal),
        .. ((string[])["SoundClip.cs", "OpusPackets.cs"]).Select(f => Path.Combine(Repository.Root, "src", "Engine", "Audio", f)),
        Packages.LockFile,
    ];

    /// <summary>
    /// Sorted, because the file system promises no order and the hash depends on it.
    /// </summary>
    public static IEnumerable<string> Scores => Directory.GetFiles(Path.Combine(Folder, "music"), "*.txt").Order(StringComparer.Ordinal);
    public static IEnumerable<string> Effects => Directory.GetFiles(Path.Combine(Folder, "effects"), "*.txt").Order(StringComparer.Ordinal);

    public static int Bake(string folder)
    {
        var clock = Stopwatch.StartNew();
        var path = Path.Combine(folder, Bundle);
        // Part of every job's stamp, so a change in any tool renders all sounds again.
        var stamp = HashOf(Tools.Select(File.ReadAllText));
        var wanted = HashOf(Scores.Concat(Effects).Select(File.ReadAllText).Prepend(stamp));
        using var old = File.Exists(path) ? BundleFile.Open(path) : null;
        var known = old?.GetText(Stamps)?.Split('\n') ?? [];
        if (known.Contains(wanted))
            return 0;

        var jobs = new List<Job>();
        // Both calls fill the job list before anything is rendered, the music first.
        var events = Music(jobs, stamp).Concat(Sounds(jobs, stamp)).ToList();
        int fresh = 0;
        var progress = new Progress("Playing in the music and the sounds", jobs.Count(job => !known.Contains(job.Stamp)));
        var rendered = new byte[jobs.Count][];
        // The tunes come first and take longest, so they are handed out one by one; their parts play at the same time too, and take much memory.
        Parallel.ForEach(Partitioner.Create(Enumerable.Range(0, jobs.Count), EnumerablePartitionerOptions.NoBuffering),
            new() { MaxDegreeOfParallelism = 4 }, i =>
        {
            var job = jobs[i];
            // A known stamp is not enough: if the old bundle has no sound of that name, it is
            // rendered after all.
            if (known.Contains(job.Stamp) && old!.GetBytes(job.Name, AssetKind.Sound) is { } same)
                rendered[i] = same;
            else
            {
                rendered[i] = job.Render();
                // Up to four threads count here at once; the array needs no lock, as each job
                // writes only its own slot.
                Interlocked.Increment(ref fresh);
                progress.Step();
            }
        });

        var writer = new BundleWriter();
        writer.AddText(Stamps, string.Join('\n', jobs.Select(j => j.Stamp).Prepend(wanted)));
        writer.AddText("Events", JsonSerializer.Serialize(events));
        foreach (var (job, bytes) in jobs.Zip(rendered))
            writer.Add(job.Name, AssetKind.Sound, bytes);
        // Save writes to the path that the old bundle was opened from, so that one is closed
        // first.
        old?.Dispose();
        writer.Save(path);
        Console.WriteLine($"Rendered {fresh} of {jobs.Count} sounds in {clock.Elapsed.TotalSeconds:F1} s.");
        return fresh;
    }

    static List<SoundEvent> Music(List<Job> jobs, string stamp)
    {
        // All scores are read here, so mistakes in them show before the long rendering starts; the
        // jobs only play them.
        var scores = Scores.Select(path => (Path: path, Score: Score.Read(path))).ToList();
        foreach (var (path, score) in scores)
            jobs.Add(new(Path.GetFileNameWithoutExtension(path), HashOf(File.ReadAllText(path), stamp), () =>
            {
                var recording = Band.Play(score);
                return SoundClip.Pack(recording.Tape.ToSamples(out int channels), channels, score.LoopStart == null ? null : recording.LoopStart);
            }));
        // Scores for the same event become its switch values, the default one first. Two with the
        // same switch make ToDictionary throw, and the event loops only if all its scores do.
        return [.. scores.GroupBy(s => s.Score.Event).Select(e => new SoundEvent
        {
            Name = e.Key,
            Group = e.Key == "Music/Main" ? "Group-Music/Music-Main" : "Group-Music",
            Sounds = e.OrderByDescending(s => s.Score.IsDefault).ToDictionary(s => s.Score.Switch, s => new[] { Path.GetFileNameWithoutExtension(s.Path) }),
            IsLooping = e.All(s => s.Score.LoopStart != null),
            MostAtOnce = 1,
            FadeIn = e.All(s => s.Score.LoopStart != null) ? 0.4f : 0,
            FadeOut = 1.2f,
        })];
    }

    static List<SoundEvent> Sounds(List<Job> jobs, string stamp)
    {
        var effects = Effects.SelectMany(Effect.Read).ToList();
        foreach (var effect in effects)
            for (int take = 0; take < effect.Takes.Length; take++)
            {
                // A copy for the closure, which runs after the loop has ended and would otherwise
                // see the final value of take.
                int number = take;
                // The take number goes into the stamp, so takes made from the same text can be
                // told apart.
                jobs.Add(new(NameOf(effect, take), HashOf(effect.Text, $"{take}", stamp),
                    () => SoundClip.Pack(effect.Play(number).ToSamples(out int channels), channels)));
            }
        // Spread, pitch and the limit on simultaneous sounds are taken from the first effect of an
        // event and hold for all its switches.
        return [.. effects.GroupBy(e => e.Event).Select(e => new SoundEvent
        {
            Name = e.Key,
            Group = e.Key.StartsWith("SFX/Gameplay/") || e.Key.StartsWith("SFX/Battle/") ? "Group-SFX/Group-SFX-VolumeMeter/Group-SFX-Gameplay" : "Group-SFX",
            Sounds = e.ToDictionary(s => s.Switch, s => Enumerable.Range(0, s.Takes.Length).Select(t => NameOf(s, t)).ToArray()),
            PitchSpread = (float)e.First().Spread / 100,
            PitchBy = e.First().PitchBy,
            MostAtOnce = e.First().Most,
        })];
    }

    /// <summary>
    /// Jobs and events both get their names here, which is how an event finds its sounds. Takes
    /// count from 1 in the name.
    /// </summary>
    static string NameOf(Effect effect, int take) => $"{effect.Event}{effect.Switch}{take + 1}";

    /// <summary>
    /// The zero character between texts keeps "ab" and "c" from giving the same hash as "a" and
    /// "bc".
    /// </summary>
    static string HashOf(params IEnumerable<string> texts) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\0', texts))));
}
