/*
 * Sends WebRequest objects to scripted servers and checks what the caller sees, what a target file
 * holds and what the server heard. The tests turn the frames themselves: Ask sends a request and
 * lets WaitFor run FrameLoop until it is done, while tests that need callbacks or an abort build
 * the request and call WaitFor directly. A ScriptedServer answers through a function of the
 * request and keeps what reached it in Heard. The certificate test changes the static
 * ServerIdentity.Fingerprint and sets it back to null when it ends.
 */
using System.Diagnostics;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Orvane.Engine.Tests;

public class WebRequestTests
{
    /// <summary>Lets frames pass until it holds; real ones, since the network knows no other time.</summary>
    static void WaitFor(Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition(); Thread.Sleep(1))
        {
            // The condition is tested first, so one that already holds costs no frame. One that
            // never holds fails the test after ten seconds instead of hanging the run.
            Assert.True(watch.Elapsed.TotalSeconds < 10, "It never came");
            FrameLoop.Update();
        }
    }

    static WebRequest Ask(string url, Action<WebRequest>? prepare = null)
    {
        var request = new WebRequest(url);
        // Runs before Send, so that settings such as SaveTo and TotalSeconds are in place when the
        // request starts.
        prepare?.Invoke(request);
        request.Send();
        WaitFor(() => request.IsDone);
        return request;
    }

    [Fact]
    public void A_redirect_carries_nothing_to_another_server()
    {
        using var other = new ScriptedServer(_ => "{}");
        // A 307 keeps method and body, so following it would repeat the whole request at the other
        // server. The caller gets the 307 itself instead, and the other server hears nothing.
        using var first = new ScriptedServer(_ => new ScriptedServer.Answer { Status = 307, Headers = $"Location: {other.Url}/\r\n" });
        Assert.Equal(307, Ask(first.Url).Status);
        Assert.Empty(other.Heard);
    }

    [Fact]
    public void A_reply_comes_in_pieces_on_the_games_own_thread()
    {
        // The cast keeps the low eight bits, so the bytes run from 0 to 255 over and over, and a
        // piece out of place shows in the comparison.
        var body = Enumerable.Range(0, 100_000).Select(i => (byte)i).ToArray();
        using var server = new ScriptedServer(_ => new ScriptedServer.Answer { Status = 404, Headers = "X-Kind: odd\r\n", Body = body });
        var received = new List<byte>();
        int pieces = 0, done = 0, thread = Environment.CurrentManagedThreadId;
        (long, long) progress = default;

        // At 30,000 bytes a piece, 100,000 bytes take three full pieces and one of 10,000, which
        // gives the four calls counted below.
        var request = new WebRequest(server.Url + "/call", "POST") { Body = "hello"u8.ToArray(), FragmentSize = 30_000 };
        request.SetHeader("Content-Type", "application/json; charset=UTF-8");
        // Set in capitals here and looked up as Range at the server, so the case of a header name
        // must not matter on the way.
        request.SetHeader("RANGE", "bytes=5-");
        request.OnFragment = piece =>
        {
            // The list and the counters are changed without a lock, which holds only while
            // callbacks run on the thread that turns the frames.
            Assert.Equal(thread, Environment.CurrentManagedThreadId);
            received.AddRange(piece);
            pieces++;
        };
        request.OnProgress = (bytes, length) => progress = (bytes, length);
        request.OnDone = _ => done++;
        request.Send();
        WaitFor(() => request.IsDone);

        Assert.Equal(body, received);
        Assert.Equal((4, 1, (100_000L, 100_000L)), (pieces, done, progress));
        // A 404 still counts as Finished: HasHttpError is set, but HasNetworkError is not, because
        // an answer did arrive.
        Assert.Equal((WebState.Finished, 404, true, false, "odd"),
            (request.State, request.Status, request.HasHttpError, request.HasNetworkError, request.GetHeader("x-kind")));
        var heard = Assert.Single(server.Heard);
        Assert.Equal(("POST", "/call", "hello", "bytes=5-", "application/json; charset=UTF-8"),
            (heard.Method, heard.Path, heard.Body, heard.Headers["Range"], heard.Headers["Content-Type"]));
    }

    [Fact]
    public void A_file_goes_on_where_it_ended_only_when_the_server_says_so()
    {
        // GetTempFileName creates an empty file, so the first load starts at length zero.
        string path = Path.GetTempFileName();
        using var server = new ScriptedServer(request => request.Path switch
        {
            "/whole" => "0123456789",
            "/rest" => new ScriptedServer.Answer { Status = 206, Headers = "Content-Range: bytes 4-9/10\r\n", Body = "456789"u8.ToArray() },
            _ => new ScriptedServer.Answer { Status = 404, Body = "an error page"u8.ToArray() },
        });
        void Load(string name) => Ask(server.Url + name, request => request.SaveTo = path);

        Load("/whole");
        Assert.Equal("0123456789", File.ReadAllText(path));
        Load("/missing");
        Assert.Equal("0123456789", File.ReadAllText(path));
        // The four bytes on disk fit the range 4-9 of the next reply: 0123 and 456789 together
        // make the ten bytes its header gives as the total.
        File.WriteAllText(path, "0123");
        Load("/rest");
        Assert.Equal("0123456789", File.ReadAllText(path));
        File.Delete(path);
    }

    [Fact]
    public void An_aborted_download_leaves_exactly_what_was_reported_and_is_silent()
    {
        string path = Path.GetTempFileName();
        // 600 of the 1000 bytes go out and then the connection hangs, so neither an end nor an
        // error can come before Abort.
        using var server = new ScriptedServer(_ => new ScriptedServer.Answer { Body = new byte[1000], Cut = 600, IsStuck = true });
        var request = new WebRequest(server.Url) { SaveTo = path, OnDone = _ => Assert.Fail("Heard of an aborted request") };
        request.Send();
        WaitFor(() => request.Received > 0);
        request.Abort();

        // The file length must equal Received, or a later download that goes on from the end of
        // the file would leave a gap or repeat bytes.
        Assert.Equal(request.Received, new FileInfo(path).Length);
        Assert.Equal((WebState.Aborted, 0.6f), (request.State, request.Progress));
        // Gives a late callback twenty frames to show up; OnDone would then call Assert.Fail.
        for (int i = 0; i < 20; i++, Thread.Sleep(1))
            FrameLoop.Update();
        File.Delete(path);
    }

    [Fact]
    public void Failures_tell_what_happened()
    {
        using var server = new ScriptedServer(request => request.Path switch
        {
            "/half" => new ScriptedServer.Answer { Body = new byte[1000], Cut = 10 },
            _ => ScriptedServer.Answer.Never,
        });
        // The server never answers, so the limit of 0.05 seconds ends the request, with a state of
        // its own and not as Error.
        var slow = Ask(server.Url + "/never", request => request.TotalSeconds = 0.05);
        Assert.Equal(WebState.TimedOut, slow.State);
        var half = Ask(server.Url + "/half");
        Assert.Equal((WebState.Error, true), (half.State, half.Error!.Contains("connection was aborted")));
        // Closes the server early so that the next request finds nobody listening. The using
        // disposes it again at the end, so a second Dispose must do no harm.
        server.Dispose();
        var closed = Ask(server.Url);
        Assert.Equal((WebState.Error, true), (closed.State, closed.Error!.Contains("Failed to connect")));
    }

    [Fact]
    public void A_server_that_nobody_vouches_for_hears_only_those_who_know_its_certificate()
    {
        using var key = ECDsa.Create();
        using var certificate = new CertificateRequest("CN=127.0.0.1", key, HashAlgorithmName.SHA256)
            .CreateSelfSigned(DateTimeOffset.Now, DateTimeOffset.Now.AddDays(1));
        using var server = new ScriptedServer(_ => "{}", certificate);
        string fingerprint = ServerIdentity.FingerprintOf(certificate);
        try
        {
            // Besides none and empty, this tries a fingerprint one character short and one that
            // differs in its first character alone. The choice between 0 and 1 makes sure that
            // character really changes.
            foreach (string? other in new[] { null, "", fingerprint[..^1], (fingerprint[0] == '0' ? '1' : '0') + fingerprint[1..] })
            {
                ServerIdentity.Fingerprint = other;
                Assert.Equal(WebRequest.Unproven, Ask(server.Url).Error);
            }
            // The refusal has to come before the request is sent: after four tries the server has
            // not heard one.
            Assert.Empty(server.Heard);
            ServerIdentity.Fingerprint = fingerprint;
            Assert.Equal(200, Ask(server.Url).Status);
            Assert.Throws<InvalidOperationException>(() => new WebRequest("http://127.0.0.1/").Send());
        }
        finally
        {
            // The fingerprint is static and would otherwise stay in force for tests that run
            // later.
            ServerIdentity.Fingerprint = null;
        }
    }

    [Theory]
    [InlineData("http://example.com/")]
    [InlineData("ftp://127.0.0.1/")]
    public void Nothing_leaves_the_device_unencrypted(string address) =>
        Assert.Throws<InvalidOperationException>(() => new WebRequest(address).Send());
}
