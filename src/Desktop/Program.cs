using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.Desktop;

static class Program
{
    const string Usage = """
        Zarkona                             plays the game; ZARKONA_DATA names another folder for what it keeps
        Zarkona simulate [OPTIONS]          lets the computer fight itself
        """;

    static int Main(string[] args) => args switch
    {
        [] => GameHost.Play(),
        [SimulationCommand.Name, .. var options] => SimulationCommand.Run(options),
        _ => Explain(),
    };

    static int Explain()
    {
        Console.Error.WriteLine(Usage);
        return 2;
    }
}
