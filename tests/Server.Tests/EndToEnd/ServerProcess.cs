using System.Diagnostics;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests.EndToEnd;

/// <summary>A server in a process of its own, to be killed in the middle of its work.</summary>
public sealed class ServerProcess : IDisposable
{
    public const string BuildPassword = "end to end";

    readonly Process process;

    /// <param name="urls">Where it listens.</param>
    public ServerProcess(string players, string files, string urls = "http://127.0.0.1:0", string buildPassword = BuildPassword)
    {
        process = Process.Start(new ProcessStartInfo("dotnet",
            [typeof(LocalServer).Assembly.Location, "--urls", urls, "--data", players, "--files", files, "--lessons", "no"])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["ZARKONA_BUILD_PASSWORD"] = buildPassword },
        })!;
        process.ErrorDataReceived += static (_, _) => { };
        process.BeginErrorReadLine();
        Address = process.StandardOutput.ReadLine()!.Split(' ')[2].TrimEnd(',');
    }

    public string Address { get; }

    /// <summary>The next line that its keeper reads.</summary>
    public string? ReadLine() => process.StandardOutput.ReadLine();

    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        process.Dispose();
    }
}
