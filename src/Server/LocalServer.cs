using System.Security.Cryptography;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using System.Net;

namespace Orvane.Zarkona.Server;

/// <summary>
/// The game's backend on this machine: server functions by POST, files by GET. The game starts one inside its own
/// process and speaks to it over HTTP like to any other.
/// </summary>
public sealed class LocalServer : IDisposable
{
    readonly WebApplication app;

    LocalServer(WebApplication app, string buildPassword)
    {
        this.app = app;
        BuildPassword = buildPassword;
        Address = app.Urls.First();
    }

    /// <summary>The base URL for clients, without a slash at its end.</summary>
    public string Address { get; }

    public string BuildPassword { get; }

    public static LocalServer Start(ServerSettings? settings = null)
    {
        settings ??= new();
        string buildPassword = settings.BuildPassword ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

        var builder = WebApplication.CreateEmptyBuilder(new() { ApplicationName = "Zarkona.Server" });
        builder.Services.AddSingleton<IHostLifetime, OwnersLifetime>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = 4 << 20;
            kestrel.Listen(IPAddress.Loopback, settings.Port);
        });
        var app = builder.Build();

        var lists = new FileLists(settings.ShippedFolder);
        var functions = new FunctionCalls(settings, lists, () => app.Urls.First());
        var files = new ServedFiles(settings.ShippedFolder, lists, buildPassword);
        app.Run(context => context.Request.Method == "POST" ? functions.Answer(context) : files.Answer(context));
        app.Start();
        return new(app, buildPassword);
    }

    /// <summary>Lets the calls under way finish.</summary>
    public void Dispose()
    {
        app.StopAsync(TimeSpan.FromSeconds(2)).GetAwaiter().GetResult();
        ((IDisposable)app).Dispose();
    }

    /// <summary>The process belongs to whoever started the server, and so do its signals.</summary>
    sealed class OwnersLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
