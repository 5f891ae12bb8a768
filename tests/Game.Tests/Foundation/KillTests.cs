/*
 * Checks that preferences stay whole when the process that writes them is killed. The test starts
 * this same assembly as a second process, whose Main saves a round number and a text derived from
 * that number over and over. It kills that process, reads the file afresh and compares the two
 * values, ten times on the same file, so each new writer goes on from what the last one left.
 */
using System.Diagnostics;
using Orvane.Engine;

namespace Orvane.Game.Tests.Foundation;

/// <summary>Whatever moment a process ends in, what it has saved is whole.</summary>
public sealed class KillTests : IDisposable
{
    const int Length = 4_000_000;

    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    static string Filling(int round) => new((char)('a' + round % 26), Length);

    /// <summary>Where the other process begins: it writes long texts without end.</summary>
    static void Main(string[] arguments)
    {
        var preferences = new Preferences(arguments[0]);
        for (int round = preferences.GetInt("round") + 1; ; round++)
        {
            preferences.SetInt("round", round);
            preferences.SetString("filling", Filling(round));
            preferences.Save();
        }
    }

    [Fact]
    public void Preferences_survive_a_kill_in_the_middle_of_a_write()
    {
        string file = Path.Combine(folder, "preferences.json");
        int last = 0;
        for (int kill = 0; kill < 10; kill++)
        {
            using var writer = Process.Start("dotnet", [typeof(KillTests).Assembly.Location, file]);
            Assert.True(SpinWait.SpinUntil(() => writer.HasExited || new Preferences(file).GetInt("round") > last, 30_000) && !writer.HasExited);
            // The wait grows from 0 to 18 ms, so that the kills fall at different points of the
            // writing.
            Thread.Sleep(kill * 2);
            writer.Kill();
            writer.WaitForExit();

            var kept = new Preferences(file);
            Assert.InRange(kept.GetInt("round"), last + 1, int.MaxValue);
            last = kept.GetInt("round");
            // The text must belong to exactly the round kept beside it; a mix of two saves would
            // differ in its letter.
            Assert.Equal(Filling(last), kept.GetString("filling"));
        }
    }
}
