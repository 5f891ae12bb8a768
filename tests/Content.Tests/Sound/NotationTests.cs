/*
 * Checks how a written score turns into pitches and times. Read sets one or two lines of notation
 * into a small fixed song, saves it to a temporary file and lets Score parse it, so a test gives
 * only what it is about. Times count in eighths, eight to a bar.
 */
using Orvane.Content.Sound;

namespace Orvane.Content.Tests.Sound;

public sealed class NotationTests : IDisposable
{
    readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    Score Read(string body)
    {
        File.WriteAllText(file, $"""
            plays: Music/Test
            key: D
            part tune: Flute
            part guitar: Ukulele, from C4
            part bass: Acoustic Bass, from E2
            pattern strum: x.......
            pattern walk: 1.3.5.~.
            section A:
              chords: D | Em7 A7
            {body}
            form: A |: A
            """);
        return Score.Read(file);
    }

    /// <summary>
    /// The key of D makes c and f sharp unless = or _ says otherwise. A tie joins 8 and 2 into 10,
    /// and (3 fits three eighths into the time of two, 0.67 each.
    /// </summary>
    [Theory]
    [InlineData("c2 d2 e4 | z8", "73@0+2 74@2+2 76@4+4")]
    [InlineData("^c,/ =c3/2 _d6 | z8", "61@0+0.5 72@0.5+1.5 73@2+6")]
    [InlineData("f8- | f2 z6", "78@0+10")]
    [InlineData("(3efg f2 [Ad]4 | z8", "76@0+0.67 78@0.67+0.67 79@1.33+0.67 78@2+2 69@4+4 74@4+4")]
    public void Notes_are_read_in_their_key(string written, string expected)
    {
        var score = Read($"  tune: {written}");
        var notes = score.Notes.Single(p => p.Key.Name == "tune").Value.Where(n => n.Start < 16);
        Assert.Equal(expected, string.Join(" ", notes.Select(n => FormattableString.Invariant($"{n.Pitch}@{n.Start:0.##}+{n.Length:0.##}"))));
        Assert.Equal((32, 16), (score.Length, score.LoopStart));
    }

    [Fact]
    public void Figures_follow_the_chords_and_the_bass_leads_on()
    {
        // From E2, which is 40, the bass finds its D at 50, since 38 lies too low. The ~ leads to
        // the next note by a step: 42 before 40, 49 before 50.
        var notes = Read("  guitar: strum\n  bass: walk").Notes.ToDictionary(p => p.Key.Name, p => p.Value.Select(n => n.Pitch).ToArray());
        Assert.Equal([62, 66, 69, 62, 64, 67], notes["guitar"][..6]);
        // D F# A and down to E; E G, then A's fifth, and up to D again.
        Assert.Equal([50, 54, 57, 42, 40, 43, 52, 49], notes["bass"][..8]);
    }

    [Theory]
    [InlineData("  tune: c8 | d7", "bar 2 holds 7 eighths")]
    [InlineData("  tune: c8 | d8 | e8", "1 bars longer")]
    [InlineData("  tune: c4 h4 | d8", "'h' is not a note")]
    [InlineData("  flute: c8 | d8", "no such part")]
    [InlineData("  bass: wlak", "'w' is not a note")]
    public void Slips_are_named_with_their_line(string body, string message)
    {
        var error = Assert.Throws<ContentException>(() => Read(body));
        Assert.Contains(message, error.Message);
        Assert.Contains("line 10", error.Message);
    }
}
