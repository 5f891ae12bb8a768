/*
 * Points the socket service at a local address where attempts are expected to fail and measures
 * the time between them by watching for a new socketManager object.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Game.Tests.MetaServices;
using Orvane.SocketIO;

namespace Orvane.Game.Tests.Push;

[Collection(SharedState.Name)]
public sealed class SocketTests : ServiceTest
{
    [Fact]
    public void Attempts_that_lead_nowhere_come_ever_more_rarely_but_never_end()
    {
        OrvRestAPI.OverrideBackendURL("http://127.0.0.1:1");
        var service = Start<SocketIOSubManager>();
        var gaps = new List<int>();
        while (gaps.Count < 7)
        {
            int quarters = 0;
            // Each frame is a quarter second. The limit of 100 frames ends the wait after 25
            // seconds if no new attempt comes.
            for (var attempt = service.socketManager; attempt == service.socketManager && quarters < 100; quarters++)
                FrameLoop.Update(0.25);
            gaps.Add(quarters / 4);
        }
        // The pause grows by 3 from 5 until it is held at 20.
        Assert.Equal([5, 8, 11, 14, 17, 20, 20], gaps);
        service.GetWorker<AnalyticsIOSubWorker>()!.SendSessionPing();
        Assert.Contains(Client.Logged, line => line.Contains("sessionPing Failed because socket is still initializing"));
    }
}
