namespace Orvane.Util;

/// <summary>Options that the program was started with, each followed by its value.</summary>
public static class CommandLine
{
    public static string? GetArg(string argName)
    {
        var arguments = Environment.GetCommandLineArgs();
        int index = Array.IndexOf(arguments, argName);
        return index >= 0 && index + 1 < arguments.Length ? arguments[index + 1] : null;
    }

    public static string GetAllArgs() => string.Concat(Environment.GetCommandLineArgs().Select(argument => argument + "\n"));
}
