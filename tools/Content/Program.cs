/*
 * Entry point of the content tool: the first argument picks a command, and the command's result
 * becomes the exit code. The arguments are matched by their number as well as by the command word,
 * so a known command with too few or too many ends in Explain like an unknown one. Exceptions that
 * leave a command are caught here and become a single error report.
 */
using Orvane.Content;
using Orvane.Content.Art;
using Orvane.Content.Data;
using Orvane.Content.Sound;

// Only printed, never parsed: a new command needs a line here and an arm in the switch below.
const string Usage = """
    Usage:
      art FOLDER            bakes pictures and fonts into bundles in FOLDER; only what has changed
      data FOLDER [LOGIC]   checks the tables and writes the game's data files into FOLDER
      icon FILE.ico         draws the program's icon for Windows
      records SHIPPED       lists the bundles in SHIPPED with their sums, for a quick first start
      seeds                 finds seeds with which the scripts of the first battles work
      sheet BUNDLE FILE.png [PATTERN]
                            draws what is in a bundle, or in a folder of them, on one page
      scene ARENA FILE.png [WIDTHxHEIGHT]
                            draws an arena with a battle in it, or alone in any size
      sound FOLDER          renders music and effects into a bundle in FOLDER; only what has changed
      listen NAME FOLDER    puts a tune, or all effects of that name, into FOLDER to hear and to look at
      instruments           names everything that a score can use
      list [FOLDER]         names every bundle and what is in it
    """;

try
{
    // Optional arguments have arms of their own. A scene without a size is drawn at 1080x1920, and
    // the last argument tells Scene whether a size was given.
    return args switch
    {
        ["art", var folder] => ArtCommands.Bake(folder),
        ["data", var folder] => DataCommand.Write(folder),
        ["data", var folder, var logic] => DataCommand.Write(folder, logic),
        ["icon", var file] => IconFile.Write(file),
        ["records", var shipped] => ShippedRecords.Write(shipped),
        ["seeds"] => SeedsCommand.Search(),
        ["sheet", var bundle, var file] => ArtCommands.Sheet(bundle, file),
        ["sheet", var bundle, var file, var pattern] => ArtCommands.Sheet(bundle, file, pattern),
        ["scene", var arena, var file] => ArtCommands.Scene(arena, file, "1080x1920", false),
        ["scene", var arena, var file, var size] => ArtCommands.Scene(arena, file, size, true),
        ["sound", var folder] => SoundCommands.Bake(folder),
        ["listen", var name, var folder] => Study.Listen(name, folder),
        ["instruments"] => SoundCommands.ListInstruments(),
        ["list"] => ArtCommands.List(Repository.Bundles),
        ["list", var folder] => ArtCommands.List(folder),
        _ => Explain(),
    };
}
catch (Exception error)
{
    // In this form the build shows it, however quiet it is.
    Console.Error.WriteLine($"content : error : {(error is ContentException ? error.Message : error)}");
    // A ContentException shows just its message, while other errors print in full with their stack
    // trace; both end with code 1.
    return 1;
}

// Code 2 sets a wrong call apart from a command that failed.
static int Explain()
{
    Console.Error.WriteLine(Usage);
    return 2;
}
