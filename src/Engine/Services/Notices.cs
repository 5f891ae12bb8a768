using System.ComponentModel;
using System.Diagnostics;

namespace Orvane.Engine;

/// <summary>
/// Reminders for a player who has put the game aside. What falls due while the window is minimised goes to the desktop's
/// own notices; what falls due while the player is looking is dropped, and nothing comes once the program has ended.
/// </summary>
public static class Notices
{
    static readonly List<(int Id, DateTimeOffset At, string Title, string Text)> schedule = [];

    /// <summary>Gets a title and a text, in place of the desktop: for tests and tours.</summary>
    public static Action<string, string>? Desktop { get; set; }

    /// <summary>Takes the place of one with the same id. A time that has passed on <see cref="Device.Clock"/> reminds of nothing.</summary>
    public static void Schedule(int id, DateTimeOffset at, string title, string text)
    {
        Cancel(id);
        if (at > Device.Clock.GetUtcNow())
            schedule.Add((id, at, title, text));
    }

    public static void Cancel(int id) => schedule.RemoveAll(notice => notice.Id == id);

    /// <summary>The window calls it all the time. The same words are said once, however long the machine has slept.</summary>
    public static void Deliver(bool isMinimized)
    {
        var now = Device.Clock.GetUtcNow();
        HashSet<string>? said = null;
        for (int i = 0; i < schedule.Count; i++)
        {
            var (_, at, title, text) = schedule[i];
            if (at > now)
                continue;
            schedule.RemoveAt(i--);
            if (isMinimized && (said ??= []).Add(text))
                (Desktop ?? Show)(title, text);
        }
    }

    /// <summary>The words go as arguments of their own, so that nothing in them is ever read as a command.</summary>
    static void Show(string title, string text)
    {
        if (OperatingSystem.IsWindows())
            return;
        try
        {
            Process.Start(OperatingSystem.IsMacOS()
                ? new ProcessStartInfo("osascript",
                    ["-e", "on run argv", "-e", "display notification (item 2 of argv) with title (item 1 of argv)", "-e", "end run", "--", title, text])
                : new ProcessStartInfo("notify-send", ["--app-name", title, "--", title, text]))?.Dispose();
        }
        catch (Win32Exception)
        {
            Log.Info("This desktop has no program for notices.");
        }
    }
}
