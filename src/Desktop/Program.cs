using Orvane.Engine;
using Orvane.Zarkona.Desktop;
using Orvane.Zarkona.MatchCombat;

const string Usage = """
    Zarkona                             opens the game; so far that is the gallery
    Zarkona gallery                     shows everything that screens are built of, and a battle
    Zarkona shot NAME FILE.png [WIDTHxHEIGHT [SECONDS]]
                                        draws a scene or template without a window, as it is after so long
    Zarkona simulate [OPTIONS]          lets the computer fight itself
    """;

return args switch
{
    [] or ["gallery"] => Game.Run("gallery"),
    ["shot", var name, var file] => Shot.Take(name, file),
    ["shot", var name, var file, var size] => Shot.Take(name, file, size),
    [SimulationCommand.Name, .. var options] => SimulationCommand.Run(options),
    ["shot", var name, var file, var size, var after] => Shot.Take(name, file, size, after),
    _ => Explain(),
};

static int Explain()
{
    Console.Error.WriteLine(Usage);
    return 2;
}
