/*
 * Entry point of the command line: it registers this assembly with the host, then picks the action
 * by the count and first word of the arguments. The chosen call's result becomes the exit code.
 */
using Orvane.Zarkona.Desktop;

namespace Orvane.Zarkona.Gallery;

static class Program
{
    const string Usage = """
        gallery [SCENE]                     shows everything that screens are built of
        shot NAME FILE.png [WIDTHxHEIGHT [SECONDS]]
                                            draws a screen, scene or template without a window, as it is after so long
        watch NAME [FILE.png [WIDTHxHEIGHT [SECONDS]]]
                                            shows it in the window, or draws it, anew after each change to its code
        """;

    static int Main(string[] args)
    {
        GameHost.Register(typeof(Program).Assembly);
        // Each pattern fits one exact count of arguments, and left-out ones are not passed, so the
        // defaults of Shot and Watch apply. A scene after "gallery" goes to the host as it is,
        // while "shot" and "watch" look names up in Showcase and so also find templates.
        return args switch
        {
            ["gallery"] => GameHost.Run("gallery"),
            ["gallery", var scene] => GameHost.Run(scene),
            ["shot", var name, var file] => Shot.Take(name, file),
            ["shot", var name, var file, var size] => Shot.Take(name, file, size),
            ["shot", var name, var file, var size, var after] => Shot.Take(name, file, size, after),
            ["watch", var name] => Watch.InWindow(name),
            ["watch", var name, var file] => Watch.InFile(name, file),
            ["watch", var name, var file, var size] => Watch.InFile(name, file, size),
            ["watch", var name, var file, var size, var after] => Watch.InFile(name, file, size, after),
            _ => Explain(),
        };
    }

    /// <summary>
    /// Returns 2 for a command line that fits no pattern, which keeps it apart from the 1 that Shot
    /// returns for a refused request.
    /// </summary>
    static int Explain()
    {
        Console.Error.WriteLine(Usage);
        return 2;
    }
}
