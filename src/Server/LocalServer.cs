using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Configuration;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Orvane.Engine;

namespace Orvane.Zarkona.Server;

/// <summary>
/// The game's backend on this machine: server functions by POST, files by GET, hints over a socket. The game starts one
/// inside its own process and speaks to it over HTTP like to any other.
/// </summary>
public sealed class LocalServer : IDisposable
{
    /// <summary>The report of a very long battle takes a fifth.</summary>
    internal const int MaxBody = 512 << 10;

    readonly Backend backend;
    readonly FunctionCalls calls;
    readonly WebApplication app;
    X509Certificate2? certificate;

    LocalServer(ServerSettings settings)
    {
        BuildPassword = settings.BuildPassword ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        backend = new(settings);
        calls = new(backend);
        var files = new ServedFiles(backend.Files, BuildPassword, language => backend.Work(call => Functions.GameNews.Write(call, language)));

        var builder = WebApplication.CreateEmptyBuilder(new() { ApplicationName = "Zarkona.Server" });
        builder.Services.AddSingleton<IHostLifetime, OwnersLifetime>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = MaxBody;
            // What somebody has sent stays in memory until the rest comes: half a minute is enough for the longest.
            kestrel.Limits.MinRequestBodyDataRate = new(bytesPerSecond: MaxBody / 30, gracePeriod: TimeSpan.FromSeconds(20));
            kestrel.ConfigureEndpointDefaults(endpoint =>
            {
                // Later versions take a hundred requests at once over one connection.
                endpoint.Protocols = HttpProtocols.Http1;
                endpoint.Use(next => async connection =>
                {
                    using var place = backend.Allowance.Connect((connection.RemoteEndPoint as IPEndPoint)?.Address ?? IPAddress.None);
                    if (place.IsAcquired)
                        await next(connection);
                });
            });
            if (settings.Hosting is { } hosting)
            {
                var section = hosting.GetSection("Kestrel");
                if (!section.AsEnumerable().Any(static setting => setting.Key.Contains(":Certificate", StringComparison.OrdinalIgnoreCase)))
                    kestrel.ConfigureHttpsDefaults(https => https.ServerCertificate = certificate ??= OwnCertificate.FindOrMake(settings.DataFolder));
                kestrel.Configure(section);
            }
            if (!settings.NamesAddress)
                kestrel.Listen(IPAddress.Loopback, settings.Port);
        });
        if (settings.Hosting != null)
            builder.WebHost.UseKestrelHttpsConfiguration().UseConfiguration(settings.Hosting);
        app = builder.Build();
        app.UseWebSockets();
        app.Run(context => context.Request.Path.StartsWithSegments(PushChannel.Path) ? backend.Push.Answer(context)
            : context.Request.Method == "POST" ? calls.Answer(context) : files.Answer(context));
    }

    /// <summary>The base URL for clients, without a slash at its end.</summary>
    public string Address { get; private set; } = "";

    /// <summary>
    /// What friends join with, the address that most likely leads here first. None when the server was given a certificate,
    /// whose name its keeper knows, or speaks plain http.
    /// </summary>
    public string[] Invitations => certificate is not { } own ? []
        : [.. HomeAddresses.Of(app.Urls.First(static url => url.StartsWith("https:", StringComparison.Ordinal)))
            .Select(address => Invitation.Write(address, ServerIdentity.FingerprintOf(own)))];

    public string BuildPassword { get; }

    internal PushChannel Push => backend.Push;
    internal Backend Backend => backend;

    /// <summary>Something to tell the player when the saved game could not be read at the start; none when all was well.</summary>
    public Recovery? Recovery => backend.Store.Recovery;

    /// <summary>Changes a player as no function would, for tools and tests. A client that runs learns of it with its next list.</summary>
    /// <exception cref="ArgumentException">There is no such player or hero.</exception>
    public void Prepare(uint uid, Preparation preparation) => backend.Work(call =>
    {
        preparation.Apply(call.Visit(uid), call);
        return true;
    });

    /// <summary>A player's record as clients get it, and their trophies, for tools that check what a client shows.</summary>
    public (string Json, int Trophies) ReadPlayer(uint uid) =>
        backend.Work(call => (call.Records.TextOf<PlayerData>(uid).Json, call.Records.Find<Standing>(uid)?.trophies ?? 0));

    /// <summary>As SQLite says it (of its file, and of the index beside it that every start makes), as Linux and macOS do, and Windows.</summary>
    public static bool IsDiskFull(Exception? error) =>
        error is SqliteException { SqliteErrorCode: 13 } or SqliteException { SqliteExtendedErrorCode: 4874 }
            or IOException { HResult: 28 or unchecked((int)0x80070070) };

    /// <exception cref="IOException">The port is taken or forbidden.</exception>
    public static LocalServer Start(ServerSettings? settings = null)
    {
        var server = new LocalServer(settings ?? new());
        try
        {
            server.app.Start();
            server.Address = server.app.Urls.First();
            _ = server.WarmUp();
            return server;
        }
        catch (Exception error)
        {
            server.Dispose();
            if (error is SocketException)
                throw new IOException($"This port cannot be had: {error.Message}", error);
            throw;
        }
    }

    /// <summary>The first call of a process takes a quarter of a second, so it is made before anybody waits for it.</summary>
    async Task WarmUp()
    {
        // Summing all bundles takes as long; should it fail, the call that needs the list says so.
        _ = Task.Run(() => backend.Files.Bundles);
        try
        {
            using var http = new HttpClient(new SocketsHttpHandler
            {
                UseProxy = false,
                // It speaks to itself, and says nothing that anybody may not hear.
                SslOptions = new() { RemoteCertificateValidationCallback = static (_, _, _, _) => true },
            });
            using var answer = await http.PostAsync(Address, new StringContent("""{"functionName":"BundleVersionChecker"}"""));
        }
        catch (Exception error) when (error is HttpRequestException or SocketException)
        {
            // Stopped at once, or not to be reached under this name from here.
        }
    }

    /// <summary>Lets the calls under way finish.</summary>
    public void Dispose()
    {
        backend.Push.Close();
        app.StopAsync(TimeSpan.FromSeconds(2)).GetAwaiter().GetResult();
        ((IDisposable)app).Dispose();
        backend.Dispose();
        certificate?.Dispose();
    }

    /// <summary>The process belongs to whoever started the server, and so do its signals.</summary>
    sealed class OwnersLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
