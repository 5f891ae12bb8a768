/*
 * Runs the server from the command line until a signal ends it. Variables and appsettings.json are
 * read first, the arguments are laid over them, and the result goes to LocalServer.Start. The
 * signal handlers only set an event on which the main thread waits, so the server is disposed here
 * and not in a handler. The status is 0 after an ordinary stop, 1 when the configuration cannot be
 * read or a start fails in a foreseen way, and 2 for a wrong argument.
 */
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Configuration;
using Orvane;
using Orvane.Engine;
using Orvane.Zarkona.Server;

// The numbers in brackets are only text: a new default for the port has to be set here and in the
// settings below.
const string Usage = """
    Runs the game's backend alone, for several players.
      --port N        where it listens, for every machine that can reach it (8847)
      --urls LIST     where instead, such as https://192.168.1.20:8847
      --data FOLDER   where it keeps the players and its certificate; on Windows take one that is closed to others
      --files FOLDER  the shipped files, for clients to load
      --calls N       how many calls a second one account may make (100)
      --strangers N   how many all at one address who have not logged in yet may make together (500)
      --lessons no    new players begin after the lessons
    It makes a certificate for itself, keeps it with the players, and prints the line with which friends join.
    With a real one they join by "./play --server https://NAME:PORT". Address and certificate are set as usual
    with ASP.NET: in appsettings.json, or by ASPNETCORE_URLS and Kestrel__Certificates__Default__Path.
    Players get the files in which their game differs, the code of its heroes among them. If not everybody may
    have those, set a word on both sides: in ZARKONA_BUILD_PASSWORD, or in the program's own file
    artifacts/shipped/BuildInfo/password. A file in the folder of --files does not count.
    """;

var hosting = new ConfigurationManager();
// Set before the file is added, because ConfigurationManager loads a source as soon as it is
// added.
hosting.SetFileLoadExceptionHandler(static broken =>
{
    Console.Error.WriteLine($"{broken.Provider.Source.Path} cannot be read: {broken.Exception.GetBaseException().Message}");
    Environment.Exit(1);
});
// Later sources win: a plain variable over appsettings.json, and that over a variable with the
// prefix.
hosting.AddEnvironmentVariables("ASPNETCORE_").AddJsonFile(Path.GetFullPath("appsettings.json"), optional: true).AddEnvironmentVariables();
var settings = new ServerSettings
{
    Port = 8847, Hosting = hosting, BuildPassword = Environment.GetEnvironmentVariable("ZARKONA_BUILD_PASSWORD") ?? BuildInfo.Find("password") ?? "",
};
// Arguments go in pairs: --port 9000 --calls 50 is read at 0 and 2. Of a repeated option the last
// counts.
for (int i = 0; i < args.Length; i += 2)
{
    // A name without a value gets an empty one, which no branch takes, so that it ends in the
    // usage text. So do 65536, too large for a ushort, and 0 as a limit on calls.
    string value = args.ElementAtOrDefault(i + 1) ?? "";
    if (args[i] == "--port" && ushort.TryParse(value, out ushort port))
        settings = settings with { Port = port };
    else if (args[i] == "--urls" && value != "")
        hosting["urls"] = value;
    else if (args[i] == "--data" && value != "")
        settings = settings with { DataFolder = Path.GetFullPath(value) };
    else if (args[i] == "--files" && value != "")
        settings = settings with { ShippedFolder = Path.GetFullPath(value) };
    else if (args[i] == "--calls" && ushort.TryParse(value, out ushort calls) && calls > 0)
        settings = settings with { CallsPerSecond = calls };
    else if (args[i] == "--strangers" && ushort.TryParse(value, out calls) && calls > 0)
        settings = settings with { StrangerCallsPerSecond = calls };
    else if (args[i] == "--lessons" && value is "yes" or "no")
        settings = settings with { SkipTutorial = value == "no" };
    else
    {
        Console.Error.WriteLine(Usage);
        return 2;
    }
}

// A server's log is all that its keeper sees of it.
Log.PrintUpTo = LogKind.Log;
// Made before the start: a signal during it stays set, and the wait below then ends at once.
using var stop = new ManualResetEventSlim();
void Stop(PosixSignalContext context)
{
    // Otherwise the runtime would end the process before the server is disposed.
    context.Cancel = true;
    stop.Set();
}
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
using var deserted = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Stop);
// Comes after the arguments, which may bring the port or an address; a named address leaves the
// port unused here.
if (!settings.NamesAddress)
    hosting["urls"] = $"https://*:{settings.Port}";
BuildInfo.TakeVersionFromCommit();
// Declared outside the try, so that failures while the server runs are not reported as failures to
// start.
LocalServer server;
try
{
    // Else only new players would notice, one by one.
    if (!Directory.Exists(Path.Combine(settings.ShippedFolder, "AssetBundles", "gamedata", "server")))
        throw new DirectoryNotFoundException($"The game's files are not in {settings.ShippedFolder}.");
    server = LocalServer.Start(settings);
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidOperationException or SqliteException
    or InvalidDataException or FormatException or CryptographicException)
{
    // Such as a port that is taken, a folder that is somebody else's, or a wrong password for the certificate: the keeper's to mend.
    Console.Error.WriteLine(error is SqliteException ? $"The players in {settings.DataFolder} cannot be opened: {error.Message}" : error.Message);
    return 1;
}
using (server)
{
    Console.WriteLine($"Listening on {server.Address}, players in {settings.DataFolder}");
    // Of three invitations the first is recommended and two land in others; an empty list prints
    // nothing.
    if (server.Invitations is [var likeliest, .. var others])
    {
        Console.WriteLine($"Friends join with this line:\n  ./play --server {likeliest}");
        if (others is not [])
            Console.WriteLine("This machine has several addresses. Should that one not lead here, these may:");
        foreach (string other in others)
            Console.WriteLine("  ./play --server " + other);
    }
    stop.Wait();
}
return 0;
