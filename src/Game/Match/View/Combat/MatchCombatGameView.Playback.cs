using System.Collections;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using TeamSide = Orvane.Zarkona.MatchCombat.MatchCombatGame.TeamSide;

namespace Orvane.Zarkona.View;

/// <summary>
/// Results wait in groups, one for each cast or pass of the board, until they are started; groups play side by side.
/// A new turn and the end of the battle belong to no group, and come when all groups are over.
/// </summary>
public sealed partial class MatchCombatGameView
{
    readonly GameViewEventFactory viewEventFactory = new();

    /// <summary>The groups that wait until the board has shown a pass, in the order in which they happened.</summary>
    readonly List<(int Resolve, int Cast)> resolveToCastIndex = [];

    /// <summary>The passes that the rules are working on right now: a buff may change the board in the middle of one.</summary>
    readonly Stack<int> resolving = [];
    readonly Dictionary<int, List<IGameEvent>> eventsByAbilityCastIndex = [];
    readonly Dictionary<string, int> castEffectsInProgress = [];
    List<IGameEvent> eventsUngrouped = [];
    int groupsPlaying;

    /// <summary>Gives the task that shows the change of the board with this sync id.</summary>
    public Func<int, IEnumerator>? PlayResolveBySyncId { get; set; }

    /// <summary>Gets the result, the player's kills and the enemy's.</summary>
    public Action<GameEventGameEnd.Result, int, int>? EventGameEndPlayed { get; set; }

    public bool IsPlayingViewEvents() => groupsPlaying > 0;

    public int GetNumViewEventsPlaying() => groupsPlaying;

    public bool IsPlayEffectInProgress(string? group) => !string.IsNullOrEmpty(group) && castEffectsInProgress.GetValueOrDefault(group) > 0;

    public void OnTileAttack(GameEventTileAttack attack)
    {
        resolveToCastIndex.Add((attack.resolveIndex, attack.abilityCastIndex));
        Queue(attack.abilityCastIndex, attack);
    }

    public void OnUnitKill(GameEventUnitKill kill) => Queue(kill.abilityCastIndex, kill);

    public void OnUnitRevive(GameEventUnitRevive revival) => Queue(revival.abilityCastIndex, revival);

    public void OnAbilityCastView(int abilityCastIndex, CombatEffect? precastEffects, CombatEffect? castEffects) =>
        Queue(abilityCastIndex, new GameEventAbilityCast(precastEffects, castEffects));

    public void OnGainExtraMove(int abilityCastIndex, IReadOnlyList<MatchBoardTile> tiles) => Queue(abilityCastIndex, new GameEventExtraMove(tiles));

    public void OnNewTurn(TeamSide turn, bool isFirstTurn)
    {
        if (isFirstTurn && EventType == MetaDungeonManager.OrvEventType.DRAFT)
            draftRelicsView?.Initialize(this, bottomSideTeam);
        else if (isFirstTurn)
            draftRelicsView?.Unload();
        QueueUngrouped(new GameEventNewTurn(turn, isFirstTurn));
    }

    public void OnGameEnd(GameEventGameEnd gameEnd) => QueueUngrouped(gameEnd);

    /// <summary>What buffs do about a pass waits for it like its tiles, or the answers to a whole cascade would come with its swap.</summary>
    public void BeginResolve(int resolveIndex) => resolving.Push(resolveIndex);

    public void EndResolve() => resolving.TryPop(out _);

    public void OnPlayAbilityCastGroup(int abilityCastIndex, int? resolveIndex)
    {
        if (resolveIndex == null && resolving.TryPeek(out int pass))
            resolveToCastIndex.Add((pass, abilityCastIndex));
        else if (eventsByAbilityCastIndex.Remove(abilityCastIndex, out var events))
            StartTask(PlayGameEvents(events));
    }

    public void OnPlayResolveGroup(int resolveIndex)
    {
        var due = resolveToCastIndex.FindAll(waiting => waiting.Resolve == resolveIndex);
        resolveToCastIndex.RemoveAll(due.Contains);
        foreach (var (_, castIndex) in due)
            OnPlayAbilityCastGroup(castIndex, resolveIndex);
    }

    public IEnumerator? OnPlayResolveBySyncId(int syncId) => PlayResolveBySyncId?.Invoke(syncId);

    /// <summary>For when the board has nothing more to show: a group that still waits for it would hold up the end of the battle for ever.</summary>
    public void PlayForgottenGroups()
    {
        resolveToCastIndex.Clear();
        resolving.Clear();
        while (eventsByAbilityCastIndex.Count > 0)
            OnPlayAbilityCastGroup(eventsByAbilityCastIndex.Keys.Min(), null);
    }

    void Queue(int castIndex, IGameEvent gameEvent)
    {
        if (!eventsByAbilityCastIndex.TryGetValue(castIndex, out var group))
            eventsByAbilityCastIndex[castIndex] = group = [];
        group.Add(gameEvent);
    }

    void QueueUngrouped(IGameEvent gameEvent)
    {
        eventsUngrouped.Add(gameEvent);
        CheckAndPlayUngroupedEvents();
    }

    void CheckAndPlayUngroupedEvents()
    {
        if (groupsPlaying > 0 || eventsByAbilityCastIndex.Count > 0 || eventsUngrouped.Count == 0)
            return;
        (var events, eventsUngrouped) = (eventsUngrouped, []);
        StartTask(PlayGameEvents(events));
    }

    // Each step is a task of its own: one that fails is logged and ends, and the group goes on with the next.
    IEnumerator PlayGameEvents(List<IGameEvent> events)
    {
        groupsPlaying++;
        var viewEvents = events.Select(viewEventFactory.Create).OfType<IGameViewEvent>().ToList();
        foreach (var viewEvent in viewEvents)
        {
            OrvDebug.Log("[PlayGameEvents] " + viewEvent.GetType().Name);
            yield return StartTask(viewEvent.PlayPre(this));
        }
        foreach (var viewEvent in viewEvents)
        {
            CountPlay(viewEvent.GetPlayBlockGroup(), 1);
            yield return StartTask(viewEvent.Play(this));
            CountPlay(viewEvent.GetPlayBlockGroup(), -1);
        }
        groupsPlaying--;
        CheckAndPlayUngroupedEvents();
    }

    void CountPlay(string? group, int change)
    {
        if (!string.IsNullOrEmpty(group))
            castEffectsInProgress[group] = castEffectsInProgress.GetValueOrDefault(group) + change;
    }

    void ResetAllStates()
    {
        StopTasks();
        EndStartOfGame();
        groupsPlaying = 0;
        resolveToCastIndex.Clear();
        resolving.Clear();
        eventsByAbilityCastIndex.Clear();
        eventsUngrouped.Clear();
        castEffectsInProgress.Clear();
    }
}
