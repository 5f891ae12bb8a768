using System.Text;

namespace Orvane.Content;

/// <summary>Says how far a long piece of work is, at every tenth of it. A few changed files are not worth a word.</summary>
sealed class Progress(string what, int total)
{
    const int Lines = 10;

    int done;

    public void Step()
    {
        int now = Interlocked.Increment(ref done);
        if (total >= 2 * Lines && now * Lines / total != (now - 1) * Lines / total)
            Say($"{what}: {now} of {total}");
    }

    /// <summary>Straight to the terminal where there is one: "dotnet run" shows nothing of what a build prints.</summary>
    static void Say(string line)
    {
        try
        {
            using var terminal = new FileStream(OperatingSystem.IsWindows() ? "CONOUT$" : "/dev/tty", FileMode.Open, FileAccess.Write, FileShare.ReadWrite);
            terminal.Write(Encoding.ASCII.GetBytes(line + "\r\n"));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or NotSupportedException)
        {
            Console.WriteLine(line);
        }
    }
}
