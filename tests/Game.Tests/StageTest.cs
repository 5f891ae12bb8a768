using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Desktop;

namespace Orvane.Game.Tests;

/// <summary>
/// The base of tests of screens: an empty scene with all that the game's scenes share, in the lobby's state.
/// An error in the log fails the test.
/// </summary>
[Collection(SharedState.Name)]
public abstract class StageTest : IDisposable
{
    readonly LogEar log;

    protected StageTest()
    {
        GameHost.Register();
        Preferences.Shared = new(null);
        Stage.Resize(720, 1280);
        Scenes.Load("empty");
        log = LogEar.ForErrors();
        Meta = UIStage.Build();
        Meta.gameStateManager.AssumeGameState(GameState.Main);
        FrameLoop.Run(FrameLoop.Step);
    }

    protected MetaManager Meta { get; }

    protected UIOverlayController Overlays => Meta.overlayController!;

    /// <summary>A test that expects errors takes them out.</summary>
    protected List<string> Errors => log.Heard;

    public virtual void Dispose()
    {
        Scenes.Load("empty");
        if (Meta != null)
            Meta.GameObject.DestroyNow();
        log.Dispose();
        Assert.Empty(Errors);
    }

    /// <summary>Lets all fades, wipes and slides come to their end.</summary>
    protected static void Settle() => FrameLoop.Run(0.6);

    /// <summary>A closed screen, from a template that has no name.</summary>
    protected T Create<T>(Func<T> build) where T : UIOverlay => Overlays.CreateOverlay(Templates.Build(() => build().GameObject).GetComponent<T>())!;
}
