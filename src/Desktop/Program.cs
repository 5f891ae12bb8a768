/*
 * Picks what to run from the shape of the command line, and returns the exit code of that choice.
 * Joining a server sets up the invitation and the password first, then takes the same way into the
 * game as a plain start. Whatever fits no pattern prints the usage to standard error and gives 2.
 */
using System.Runtime.InteropServices;
using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.Desktop;

static partial class Program
{
    const string Usage = """
        Zarkona                             plays the game; ZARKONA_DATA names another folder for what it keeps
        Zarkona --server ADDRESS            plays with others, on a server that runs alone
        Zarkona simulate [OPTIONS]          lets the computer fight itself
        """;

    const int OfWhoeverStartedIt = -1;

    static int Main(string[] args)
    {
        // Windows gives a program with a window no console, but one may have been started from there.
        if (OperatingSystem.IsWindows())
            AttachConsole(OfWhoeverStartedIt);
        // An address that is not absolute, or has a scheme such as ftp, fails the guard and falls
        // through to Explain.
        return args switch
        {
            [] => GameHost.Play(),
            ["--server", var address] when Uri.TryCreate(address, UriKind.Absolute, out var server) && server.Scheme is "http" or "https" => Join(server),
            [SimulationCommand.Name, .. var options] => SimulationCommand.Run(options),
            _ => Explain(),
        };
    }

    static int Join(Uri server)
    {
        Invitation.Accept(server);
        // Without the variable, the password setting stays as it is.
        if (Environment.GetEnvironmentVariable("ZARKONA_BUILD_PASSWORD") is { } password)
            BuildInfo.Set("password", password);
        return GameHost.Play();
    }

    static int Explain()
    {
        Console.Error.WriteLine(Usage);
        return 2;
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);
}
