using System.Diagnostics;
using Orvane.AccountManagement;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Desktop;

namespace Orvane.Bench;

/// <summary>The real lobby with its server, while its pages are turned from end to end and back. It needs a process of its own.</summary>
static class LobbyFrames
{
    const int Count = 720, FramesOfTurn = 30, TurnsOfRound = 8;

    /// <summary>The milliseconds that 99 in 100 frames stay under.</summary>
    public static double Measure()
    {
        var screen = Screen.Open();
        using var server = new OwnServer(new() { SkipTutorial = true });
        MetaManager.host = server;
        GameHost.Begin("start");
        for (int calm = 0; calm < 120; calm = IsInLobby() ? calm + 1 : 0)
        {
            // A new player is asked to accept the terms, and shown around by a hand that most players no longer see.
            ABTestManager.Current.numSoftGuideBattles = ABTestManager.Current.numSoftGuideChests = 0;
            (UIOverlayController.instance?.GetFrontOverlay() as UIPolicyAcceptDialog)?.acceptButton?.OnClick();
            screen.Frame();
            Thread.Sleep(10);
        }

        var times = new List<double>();
        // Each page has been seen before it counts.
        for (int frame = -TurnsOfRound * FramesOfTurn; frame < Count; frame++)
        {
            long start = Stopwatch.GetTimestamp();
            if (frame % FramesOfTurn == 0)
                UIMainView.instance!.SetPage((UIMainView.Page)Math.Abs((frame / FramesOfTurn + TurnsOfRound) % TurnsOfRound - TurnsOfRound / 2),
                    instant: false);
            screen.Frame();
            if (frame >= 0)
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        times.Sort();
        return times[Count * 99 / 100];
    }

    static bool IsInLobby() => GameStateManager.instance is { isLoading: false } && UIMainView.IsPageInFocus(UIMainView.Page.Battle);
}
