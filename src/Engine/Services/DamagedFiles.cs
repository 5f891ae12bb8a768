namespace Orvane.Engine;

/// <summary>
/// A file that cannot be read is never written over: somebody may still get something out of it. What was lost with it waits here to be told.
/// </summary>
public static class DamagedFiles
{
    public enum Loss
    {
        Preferences,
        Secret,
    }

    static readonly Queue<(Loss What, string KeptAt)> untold = [];

    /// <summary>Each loss once.</summary>
    public static bool TryTake(out (Loss What, string KeptAt) loss)
    {
        lock (untold)
            return untold.TryDequeue(out loss);
    }

    internal static void Report(Loss what, string keptAt)
    {
        lock (untold)
        {
            // Who has lost the account must not be told that only the settings went.
            if (what == Loss.Secret)
                untold.Clear();
            untold.Enqueue((what, keptAt));
        }
    }

    /// <summary>A name beside the file that nothing has yet.</summary>
    internal static string PlaceFor(string file)
    {
        int number = 1;
        while (File.Exists($"{file}.damaged-{number}"))
            number++;
        return $"{file}.damaged-{number}";
    }

    /// <summary>Where the file lies now; none when it could not be moved.</summary>
    internal static string? SetAside(string file)
    {
        try
        {
            string place = PlaceFor(file);
            File.Move(file, place);
            Log.Warning($"{file} is damaged and was set aside as {place}.");
            return place;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file} is damaged and cannot be set aside: {error.Message}");
            return null;
        }
    }
}
