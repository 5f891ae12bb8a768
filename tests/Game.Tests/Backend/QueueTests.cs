/*
 * Checks the order, refusal and completion of calls made through OrvRestAPI.InvokeRestAPI in its
 * Queue, Lock and Parallel modes. Send records each completion in done as the name followed by the
 * error, so a success leaves the bare name. Calls pile up while no frame passes; Wait then runs
 * the frames that let them finish.
 */
using Orvane.Game.Tests.Foundation;
using static Orvane.Game.Tests.Backend.TestClient;

namespace Orvane.Game.Tests.Backend;

/// <summary>Calls that wait for one another.</summary>
[Collection(SharedState.Name)]
public class QueueTests
{
    readonly List<string> done = [];

    void Send(string name, OrvRestAPI.Mode mode = OrvRestAPI.Mode.Queue) =>
        OrvRestAPI.InvokeRestAPI(name, null, (error, _) => done.Add(name + error), mode: mode);

    [Fact]
    public void A_lock_closes_the_line_until_it_is_empty()
    {
        using var client = new TestClient((_, _) => "{}");
        Send("1");
        Send("2");
        Send("3", OrvRestAPI.Mode.Lock);
        Send("4");
        Send("aside", OrvRestAPI.Mode.Parallel);
        // "4" is refused inside Send itself, before any frame, because the lock "3" is already in
        // line; the parallel call is not refused.
        Assert.Equal(["4QUEUE_IN_LOCK_MODE"], done);
        Assert.True(MetaManager.IsPleaseWaiting("OrvRestAPI.InvokeRestAPI.3"));
        Wait(() => done.Count == 5);
        // The length filter drops "aside" and the refused call, whose places among the others do
        // not matter here.
        Assert.Equal(["1", "2", "3"], done.Where(name => name.Length == 1));
        Assert.False(MetaManager.isShowPleaseWaitCanvas);
        Send("5");
        Wait(() => done.Contains("5"));
    }

    [Fact]
    public void The_fiftieth_call_closes_it_too()
    {
        using var client = new TestClient((_, _) => "{}");
        // Fifty calls are accepted and the 51st is refused at once.
        for (int i = 0; i < 51; i++)
            Send("same");
        Assert.Equal(["sameQUEUE_IN_LOCK_MODE"], done);
        Wait(() => done.Count == 51);
        // Equal names still get separate request IDs.
        Assert.Equal(50, client.Heard().Select(call => call["requestID"]).Distinct().Count());
        Send("open again");
        Wait(() => done.Count == 52);
        Assert.Equal("open again", done[^1]);
    }

    [Fact]
    public void An_error_in_one_callback_does_not_stop_the_others()
    {
        using var client = new TestClient((_, _) => "{}");
        OrvRestAPI.InvokeRestAPI("bad", null, (_, _) => throw new InvalidOperationException("oops"), mode: OrvRestAPI.Mode.Queue);
        Send("good");
        Wait(() => done.Count == 1);
        Assert.Contains("[OrvRestAPI] ProcessAPIDone Error on Callback: oops FOR bad", client.Logged);
    }

    [Fact]
    public void A_call_made_in_a_callback_is_sent_once()
    {
        using var client = new TestClient((_, _) => "{}");
        OrvRestAPI.InvokeRestAPI("first", null, (_, _) => Send("second"), mode: OrvRestAPI.Mode.Queue);
        Wait(() => done.Count == 1);
        // Gives a second sending of either call time to show up.
        Idle();
        Assert.Equal(["first", "second"], client.Heard().Select(call => call["functionName"]));
    }

    [Fact]
    public void A_client_that_slept_completes_its_calls_when_it_wakes()
    {
        // With no answer coming, the completion has to be made by the client.
        using var client = new TestClient((_, _) => Engine.Tests.ScriptedServer.Answer.Never);
        Send("under way");
        client.Root.SetActive(false);
        Send("asleep");
        client.Root.SetActive(true);
        Idle();
        Assert.Equal(["under wayUnknown Error"], done.Take(1));
    }
}
