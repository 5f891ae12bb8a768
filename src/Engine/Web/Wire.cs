/*
 * Sends HTTP requests through one shared client and turns network failures into fixed texts. Send
 * attaches a connect limit to the message, and Connect reads it back when the handler has to open
 * a new connection; a request that gets a pooled one never passes there. DeviceProxy decides which
 * route a connection takes. IsSafe is a check on its own that Send does not make, and Explain
 * takes whatever exception a request has ended with.
 */
using System.Net;
using System.Net.Sockets;
using System.Security.Authentication;

namespace Orvane.Engine;

/// <summary>The connections that all web requests share, and plain words for what goes wrong with them.</summary>
static class Wire
{
    static readonly HttpRequestOptionsKey<TimeSpan> connectLimit = new("ConnectLimit");

    static readonly HttpClient client = new(new SocketsHttpHandler
    {
        ConnectCallback = Connect,
        Proxy = new DeviceProxy(),
        SslOptions = new() { RemoteCertificateValidationCallback = ServerIdentity.IsProven },
        UseCookies = false,
        // A redirect would carry the body, token and all, to an address that nobody has checked.
        AllowAutoRedirect = false,
        PooledConnectionIdleTimeout = TimeSpan.FromSeconds(30),
    })
    {
        // The client's own limit of 100 seconds would also end slow but healthy requests; with it
        // off, the token given to Send sets the limit.
        Timeout = Timeout.InfiniteTimeSpan,
    };

    public static Task<HttpResponseMessage> Send(HttpRequestMessage message, TimeSpan connectTime, CancellationToken cancel)
    {
        message.Options.Set(connectLimit, connectTime);
        // The task ends once the headers are there, with the body still to be read. From then on
        // the token no longer counts, so reading needs its own, and the caller has to dispose of
        // the reply.
        return client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancel);
    }

    /// <summary>Tokens travel in requests, so nothing leaves this device unencrypted, and nothing at all where a fingerprint has to be proved.</summary>
    public static bool IsSafe(Uri address) =>
        address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback && ServerIdentity.Fingerprint == null;

    /// <summary>The library's own words change with system and language; whoever reacts to a text needs the same one everywhere.</summary>
    public static string Explain(Exception error)
    {
        // Goes from the outermost exception inwards, as the socket's code says more than its
        // wrapper: a refused connection gets its own text here, where the kind below would give
        // just "Failed to connect". A code without a text lets the search go on.
        for (var cause = error; cause != null; cause = cause.InnerException)
            if (cause is SocketException { SocketErrorCode: var code } && Explain(code) is { } known)
                return known;
        // As Linux, macOS and Windows number it.
        if (error is IOException { HResult: 28 or unchecked((int)0x80070070) })
            return WebRequest.DiskFull;
        if (error is HttpRequestException { InnerException: AuthenticationException })
            return WebRequest.Unproven;
        var kind = error switch
        {
            HttpRequestException failed => failed.HttpRequestError,
            HttpIOException broken => broken.HttpRequestError,
            _ => HttpRequestError.Unknown,
        };
        return kind switch
        {
            HttpRequestError.NameResolutionError => "The name of the host could not be resolved",
            HttpRequestError.ConnectionError => "Failed to connect",
            HttpRequestError.ResponseEnded => "The connection was aborted before the reply was complete",
            _ => error.Message,
        };
    }

    /// <summary>
    /// Null means that the code has no text here, and leaves the answer to the later checks.
    /// </summary>
    static string? Explain(SocketError code) => code switch
    {
        SocketError.HostNotFound or SocketError.TryAgain or SocketError.NoData or SocketError.NoRecovery => "The name of the host could not be resolved",
        SocketError.ConnectionRefused => "Failed to connect: the remote host is actively refusing a connection",
        SocketError.HostUnreachable => "No route to the remote host exists",
        SocketError.NetworkUnreachable => "There is no network route to the host",
        SocketError.NetworkDown => "The network is not available",
        SocketError.HostDown => "The host is down",
        SocketError.ConnectionReset or SocketError.ConnectionAborted or SocketError.Shutdown => "Connection was reset",
        _ => null,
    };

    static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken cancel)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        using var limited = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        // Zero or less sets no limit, and only the caller's token can end the attempt. The limit
        // spans name lookup and TCP, not the TLS handshake, which follows once the stream is
        // returned.
        if (context.InitialRequestMessage.Options.TryGetValue(connectLimit, out var time) && time > TimeSpan.Zero)
            limited.CancelAfter(time);
        try
        {
            await socket.ConnectAsync(context.DnsEndPoint, limited.Token).ConfigureAwait(false);
            // From here the stream owns the socket and closes it; until then each failure below
            // must do so.
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch (OperationCanceledException) when (!cancel.IsCancellationRequested)
        {
            socket.Dispose();
            throw new TimeoutException("No connection in time");
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    /// <summary>The system's proxy, but never for servers on this very device.</summary>
    sealed class DeviceProxy : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => HttpClient.DefaultProxy.Credentials = value;
        }

        /// <summary>
        /// Null means a direct connection.
        /// </summary>
        public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
