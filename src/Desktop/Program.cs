using Orvane.Zarkona.MatchCombat;

const string Usage = """
    Zarkona simulate [OPTIONS]          lets the computer fight itself
    """;

return args switch
{
    [SimulationCommand.Name, .. var options] => SimulationCommand.Run(options),
    _ => Explain(),
};

static int Explain()
{
    Console.Error.WriteLine(Usage);
    return 2;
}
