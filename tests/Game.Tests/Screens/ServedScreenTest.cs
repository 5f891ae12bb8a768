/*
 * Puts a player and a scripted server on the empty stage, for tests of screens that make calls.
 * Requests go to the Server delegate, which a test sets before it acts. AwaitAnswers then waits
 * for the call queue to empty and for the screens to come to rest.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Backend;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Answer = Orvane.Engine.Tests.ScriptedServer.Answer;

namespace Orvane.Game.Tests.Screens;

/// <summary>The stage with the player Wren, number 42, and a server that answers as the test says.</summary>
public abstract class ServedScreenTest : StageTest
{
    private protected ServedScreenTest()
    {
        // The lambda reads Server at each call, so a test can swap the answers after the client is
        // built.
        Client = new((_, call) => Server(call), isOnStage: true);
        // The scripted version check names no policies.
        Errors.RemoveAll(static error => error.StartsWith("[PolicyManager]"));
        Client.HavePlayer();
        Meta.accountManager = new();
        Meta.AddSubManager(new SocialSubManager());
        Screens = Meta.GameObject.GetOrAddComponent<UIOverlayManager>();
    }

    private protected TestClient Client { get; }

    private protected Func<Dictionary<string, object?>, Answer> Server { get; set; } = static _ => "{}";

    protected UIOverlayManager Screens { get; }

    public override void Dispose()
    {
        // Client and player go first, because base.Dispose throws when errors were logged.
        Client.Dispose();
        CurrentPlayer.data = null;
        base.Dispose();
    }

    protected static void AwaitAnswers()
    {
        TestClient.Idle();
        TestClient.Wait(static () => OrvRestAPI.instance!.isAPIQueueEmpty);
        Settle();
    }
}
