namespace Orvane.Engine.Tests;

public sealed class SoundClipTests : IDisposable
{
    readonly string path = Path.GetTempFileName();

    public void Dispose() => File.Delete(path);

    /// <summary>A tone on the left and soft noise on the right, so that a sample out of place is found out.</summary>
    static short[] Recording(int length)
    {
        var random = new Random(1);
        var samples = new short[length * 2];
        for (int i = 0; i < length; i++)
            (samples[i * 2], samples[i * 2 + 1]) = ((short)(12000 * Math.Sin(i * 0.043) + 5000 * Math.Sin(i * 0.31)), (short)random.Next(-900, 900));
        return samples;
    }

    [Theory]
    [InlineData(SoundClip.Rate * 2)]
    [InlineData(SoundClip.Rate * 9 + 77)]
    public void A_clip_from_a_bundle_sounds_as_recorded_all_the_way_round_its_loop(int length)
    {
        int loopStart = length / 3 + 5;
        var recorded = Recording(length);
        var writer = new BundleWriter();
        writer.Add("Tune", AssetKind.Sound, SoundClip.Pack(recorded, 2, loopStart));
        writer.AddText("Events", """[{"Name":"Tune","IsLooping":true,"Sounds":{"":["Tune"]}}]""");
        writer.Save(path);
        using var bundle = BundleFile.Open(path)!;
        var mixer = new AudioMixer();
        mixer.Load(bundle);
        mixer.Play("Tune");

        var heard = new float[882];
        double worst = 0;
        for (int at = 0; at < length * 2; at += heard.Length / 2)
        {
            mixer.Render(heard);
            for (int i = 0; i < heard.Length; i++)
            {
                int frame = at + i / 2;
                int source = frame < length ? frame : loopStart + (frame - length) % (length - loopStart);
                worst = Math.Max(worst, Math.Abs(heard[i] * short.MaxValue - recorded[source * 2 + i % 2]));
            }
        }
        Assert.InRange(worst, 0, 17);
    }
}
