using System.Globalization;
using System.Net;
using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.Validator;

/// <summary>Reads the command line, loads what battles need, and starts the server.</summary>
public sealed class ValidatorComponent
{
    public const int DEFAULT_PORT = 8848;

    /// <summary>Where a server of its own has the data; without it the shipped files serve.</summary>
    public const string DEFAULT_PATH = "/gamedata";

    readonly int? overridePort;
    readonly string? dataPath;

    public ValidatorComponent(string[] arguments)
    {
        Log.Info("[ValidatorComponent] Reading the command line.");
        if (int.TryParse(GetArg(arguments, "-port"), NumberStyles.None, CultureInfo.InvariantCulture, out int port))
        {
            overridePort = port;
            Log.Info($"Port = {port}");
        }
        dataPath = GetArg(arguments, "-data");
        if (dataPath != null)
            Log.Info("Data Path = " + dataPath);
        Log.Info("[ValidatorComponent] Finished.");
    }

    /// <summary>Runs until the process is ended; answers at once, with an exit code, when the server cannot start.</summary>
    public async Task<int> Run()
    {
        try
        {
            BattleData.Load(dataPath ?? (Directory.Exists(DEFAULT_PATH) ? DEFAULT_PATH : BattleData.ShippedFolder));
            await new ValidatorServer().Start(overridePort ?? DEFAULT_PORT);
            return 0;
        }
        catch (Exception error) when (error is GameError or HttpListenerException or ArgumentException)
        {
            Log.Error(error.Message);
            return 1;
        }
    }

    /// <summary>What follows the name; none when it is missing or the last.</summary>
    public static string? GetArg(string[] arguments, string argName)
    {
        int index = Array.IndexOf(arguments, argName);
        return index < 0 || index == arguments.Length - 1 ? null : arguments[index + 1];
    }
}
