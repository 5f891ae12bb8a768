using System.Diagnostics;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests.EndToEnd;

/// <summary>A server in a process of its own, to be killed in the middle of its work.</summary>
public sealed class ServerProcess : IDisposable
{
    public const string BuildPassword = "end to end";

    readonly Process process;

    public ServerProcess(string players, string files)
    {
        process = Process.Start(new ProcessStartInfo("dotnet",
            [typeof(LocalServer).Assembly.Location, "--port", "0", "--data", players, "--files", files, "--lessons", "no"])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["ZARKONA_BUILD_PASSWORD"] = BuildPassword },
        })!;
        process.ErrorDataReceived += static (_, _) => { };
        process.BeginErrorReadLine();
        Address = process.StandardOutput.ReadLine()!.Split(' ')[2].TrimEnd(',');
    }

    public string Address { get; }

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
