using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.Desktop;

static class Program
{
    const string Usage = """
        Zarkona                             plays the game; ZARKONA_DATA names another folder for what it keeps
        Zarkona --server ADDRESS            plays with others, on a server that runs alone
        Zarkona simulate [OPTIONS]          lets the computer fight itself
        """;

    static int Main(string[] args) => args switch
    {
        [] => GameHost.Play(),
        ["--server", var address] when Uri.TryCreate(address, UriKind.Absolute, out var server) && server.Scheme is "http" or "https" => Join(server),
        [SimulationCommand.Name, .. var options] => SimulationCommand.Run(options),
        _ => Explain(),
    };

    static int Join(Uri server)
    {
        Invitation.Accept(server);
        if (Environment.GetEnvironmentVariable("ZARKONA_BUILD_PASSWORD") is { } password)
            BuildInfo.Set("password", password);
        return GameHost.Play();
    }

    static int Explain()
    {
        Console.Error.WriteLine(Usage);
        return 2;
    }
}
