/*
 * Packs a computed recording, stores it in a bundle, plays it through a mixer and compares each
 * sample with the formula it came from. Noise does that whole round trip and returns the
 * differences; the tests then judge their loudness, look for a step at the loop's join, or spoil
 * the packed bytes first. The field complaints counts the bundle's reports of damage.
 */
namespace Orvane.Engine.Tests;

public sealed class SoundClipTests : IDisposable
{
    readonly string path = Path.GetTempFileName();

    int complaints;

    public void Dispose() => File.Delete(path);

    /// <summary>Other tones left and right, so that a sample out of place is found out. It repeats every tenth of a second.</summary>
    static double Recorded(int frame, int channel)
    {
        double turn = Math.Tau * frame / SoundClip.Rate;
        return channel == 0 ? 12000 * Math.Sin(440 * turn) + 5000 * Math.Sin(1310 * turn) : 9000 * Math.Sin(650 * turn + 1);
    }

    static byte[] Packed(int length, int? loopStart) =>
        SoundClip.Pack([.. Enumerable.Range(0, length * 2).Select(i => (short)Recorded(i / 2, i % 2))], 2, loopStart);

    /// <summary>How far each sample that is heard lies from the recording.</summary>
    double[] Noise(byte[] packed, bool isLooping, int frames)
    {
        var writer = new BundleWriter();
        writer.Add("Tune", AssetKind.Sound, packed);
        writer.AddText("Events", $$$"""[{"Name":"Tune","IsLooping":{{{(isLooping ? "true" : "false")}}},"Sounds":{"":["Tune"]}}]""");
        writer.Save(path);
        using var bundle = BundleFile.Open(path)!;
        bundle.Damaged = () => complaints++;
        var mixer = new AudioMixer();
        mixer.Load(bundle);
        mixer.Play("Tune");
        var heard = new float[frames * 2];
        // Blocks of 882 floats, or 441 frames, make the mixer carry its place in the clip across
        // many calls; the last block may be shorter.
        for (int at = 0; at < heard.Length; at += 882)
            mixer.Render(heard.AsSpan(at, Math.Min(882, heard.Length - at)));
        return [.. heard.Select((sample, i) => sample * short.MaxValue - Recorded(i / 2, i % 2))];
    }

    /// <summary>
    /// The root of the mean square. The recording itself comes to about 7900, so the limit of 200
    /// allows some 2.5 percent of noise.
    /// </summary>
    static double Loudness(IEnumerable<double> samples) => Math.Sqrt(samples.Average(s => s * s));

    [Theory]
    [InlineData(SoundClip.Rate * 2)]
    [InlineData(SoundClip.Rate * 9 + 77)]
    public void A_clip_from_a_bundle_sounds_as_recorded_to_its_end(int length) =>
        Assert.InRange(Loudness(Noise(Packed(length, null), isLooping: false, length)), 0, 200);

    [Theory]
    [InlineData(5)]
    [InlineData(SoundClip.Rate / 2 + 950)]
    public void A_loop_joins_without_a_click(int loopStart)
    {
        // The repeated part is exactly one second, a whole number of turns for each tone. So the
        // formula, which simply runs on, still fits after the jump back.
        int length = loopStart + SoundClip.Rate;
        var noise = Noise(Packed(length, loopStart), isLooping: true, length * 3);
        Assert.InRange(Loudness(noise), 0, 200);

        // A click is a step in the noise, larger than any in the middle of the tune.
        double Step(int frame) => Math.Max(Math.Abs(noise[frame * 2] - noise[frame * 2 - 2]), Math.Abs(noise[frame * 2 + 1] - noise[frame * 2 - 1]));
        // Step(length) is the change from the last frame before the join to the first one after
        // it.
        Assert.InRange(Step(length), 0, Enumerable.Range(length / 2, 4800).Max(Step));
    }

    [Fact]
    public void The_tune_goes_on_behind_a_damaged_place()
    {
        var packed = Packed(SoundClip.Rate * 2, null);
        new Random(1).NextBytes(packed.AsSpan(packed.Length / 8, packed.Length / 8));
        // The first second, two samples a frame, is left out, as the spoilt second eighth of the
        // bytes is heard there.
        Assert.InRange(Loudness(Noise(packed, isLooping: false, SoundClip.Rate * 2)[(SoundClip.Rate * 2)..]), 0, 200);
    }

    [Fact]
    public void Nonsense_in_place_of_a_tune_breaks_nothing_and_is_told_of_once()
    {
        var packed = Packed(SoundClip.Rate * 2, 0);
        // The first 12 bytes stay whole. Three seconds of a two-second loop pass through the
        // nonsense again, and still only one complaint may come.
        new Random(2).NextBytes(packed.AsSpan(12));
        Assert.All(Noise(packed, isLooping: true, SoundClip.Rate * 3), sample => Assert.True(double.IsFinite(sample)));
        Assert.Equal(1, complaints);
    }
}
