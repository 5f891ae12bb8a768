/*
 * Entry points of the sound tool: both return 0 when done, and an exception from the baker passes
 * straight through to the caller.
 */
namespace Orvane.Content.Sound;

/// <summary>What the tool does with sound.</summary>
static class SoundCommands
{
    public static int Bake(string folder)
    {
        SoundBaker.Bake(Path.GetFullPath(folder));
        return 0;
    }

    public static int ListInstruments()
    {
        foreach (var preset in Instruments.All)
            Console.WriteLine(preset.BankNumber == 128 ? $"{preset.Name} (drums)" : preset.Name);
        return 0;
    }
}
