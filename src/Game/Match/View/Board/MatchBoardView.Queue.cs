using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View;

/// <summary>The queue of what is still to be shown, and how a skill's animation lets its change of the board through.</summary>
public sealed partial class MatchBoardView
{
    readonly ViewEventFactory viewEventFactory = new();

    /// <summary>The first is being played.</summary>
    readonly List<IViewEvent> viewEvents = [];
    FrameTask? runEventTask;

    public bool IsPlayingViewEvents => viewEvents.Count > 0;

    /// <summary>Whether the tiles will still change. A refused swap and a tile that is lifted leave them as they are.</summary>
    public bool IsBehind => viewEvents.Exists(static queued => queued is not (ViewEventBoardInvalidMove or ViewEventBoardTilePickUp));

    public void ModelEventPipe(IModelEvent modelEvent)
    {
        if (viewEventFactory.Create(modelEvent) is { } viewEvent)
            viewEvents.Add(viewEvent);
    }

    /// <summary>Lets the events between the two markers of this id play, and ends when they have.</summary>
    public IEnumerator WaitForSyncId(int syncId)
    {
        ViewEventSyncId? last = null;
        foreach (var queued in viewEvents)
            if (queued is ViewEventSyncId marker && marker.GetId() == syncId)
                (last = marker).Finish();
        if (last != null && viewEvents[0] is ViewEventSyncIdStart { IsFinished: false } other)
            OrvDebug.LogWarning($"[WaitForSyncId] Waiting for match board sync ID {syncId} but found {other.GetId()} first!");
        while (last != null && viewEvents.Contains(last))
            yield return null;
    }

    public void ResetView()
    {
        StopTasks();
        viewEvents.Clear();
        RemoveAllTileViews();
        heldTile = null;
        runEventTask = StartTask(RunAllViewEvents());
    }

    protected override void OnStart()
    {
        if (runEventTask is not { IsDone: false })
            runEventTask = StartTask(RunAllViewEvents());
    }

    // Each event is a task of its own: one that fails is logged and ends, and the queue goes on.
    IEnumerator RunAllViewEvents()
    {
        while (true)
        {
            while (viewEvents.Count == 0)
                yield return null;
            yield return StartTask(viewEvents[0].Play(this));
            viewEvents.RemoveAt(0);
        }
    }
}
