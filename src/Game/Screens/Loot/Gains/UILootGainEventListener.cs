using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>
/// A counter that shows what the player has, except while loot of its kind is on its way to it: then it keeps the old
/// number until the first piece lands. This class decides when the number changes, those that derive from it how.
/// </summary>
public abstract class UILootGainEventListener : Component
{
    /// <summary>Time for a flight to be asked for after the player data has changed.</summary>
    public const float FINAL_SYNC_SEC = 0.02f;

    /// <summary>The priority of the status bar's counters, which stay on behind a page that has its own, but then leave all gains to that.</summary>
    public const int LastResort = int.MaxValue;

    static readonly List<UILootGainEventListener> EventListeners_ = [];

    /// <summary>Of several counters of a kind, the lowest gets the flights.</summary>
    public int priority;

    public RectTransform? flyByTarget;
    public readonly Signal onLootFlyByStart = new(), onLootFlyByTick = new(), onLootFlyByEnd = new();

    readonly List<LootGainEvent> valueUpdateEvents = [], valueUpdateEventsAnimating = [];
    readonly HashSet<int> animationsFlyBy = [];
    DateTimeOffset lastPlayerDataUpdateAt = LootGainManager.Never;
    double lastAnimationDoneAt = double.MinValue;

    public static UILootGainEventListener? GetListenerBySpecType(SpecType specType) =>
        EventListeners_.Where(listener => listener.GetLootType() == specType).MinBy(static listener => listener.priority)
        ?? UIPlayerStatus.instance?.GetPlayerStatusElementBySpecType(specType)?.lootGainListener;

    public static int SortEvents(LootGainEvent a, LootGainEvent b) => a.updatedAt.CompareTo(b.updatedAt);

    /// <summary>Has it show the player data again, once nothing is under way.</summary>
    public void SetDirty() => lastAnimationDoneAt = Time.Now;

    public abstract void SetDisplayValue(int value);

    public abstract SpecType GetLootType();

    public abstract int GetValueFromPlayerData(PlayerData playerData);

    /// <summary>Leads the counter to the event's total, and must call back with that event.</summary>
    public abstract IEnumerator StartValueAnimation(LootGainEvent viewEvent, Action<LootGainEvent> doneCallback);

    /// <summary>Ends when the first piece has landed.</summary>
    public virtual IEnumerator StartFlyByAnimation(LootGainEvent viewEvent, Action<LootGainEvent> doneCallback)
    {
        if (LootGainManager.instance is { } manager)
        {
            bool isFlying = true;
            manager.PlayFlyUpLootGain(viewEvent.specType, viewEvent.gainAmount, viewEvent.displayStart, GetListenerBySpecType(GetLootType()),
                firstReceiveCallback: () => isFlying = false);
            while (isFlying)
                yield return null;
        }
        doneCallback(viewEvent);
    }

    public virtual void OnPlayerDataChanged(PlayerData? playerData) => SetDirty();

    public virtual void OnLootGained(LootGainEvent gain)
    {
        if (gain.specType != GetLootType() || priority == LastResort && GetListenerBySpecType(gain.specType) != this)
            return;
        if (!gain.isFlyBy)
            Queue(gain);
        else if (animationsFlyBy.Add(gain.uuid))
            StartTask(StartFlyByAnimation(gain, OnFlyByDone));
    }

    /// <summary>The whole animation of a counter whose number or bar moves by itself.</summary>
    protected IEnumerator ShowAndHold(LootGainEvent gain, float seconds, Action<LootGainEvent> done)
    {
        SetDisplayValue(gain.finalTotal);
        yield return Wait.Seconds(seconds);
        done(gain);
    }

    protected override void OnEnabled()
    {
        EventListeners_.Add(this);
        DataManager.instance?.onPlayerDataChanged += OnPlayerDataChanged;
        LootGainManager.instance?.onLootGain += OnLootGained;
    }

    // What was under way would never report its end, and the counter would stand still for good.
    protected override void OnDisabled()
    {
        EventListeners_.Remove(this);
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
        LootGainManager.instance?.onLootGain -= OnLootGained;
        StopTasks();
        animationsFlyBy.Clear();
        valueUpdateEvents.Clear();
        valueUpdateEventsAnimating.Clear();
        SetDirty();
    }

    protected override void OnUpdate()
    {
        if (CurrentPlayer.data is not { } player)
            return;
        if (valueUpdateEvents.Count > 0)
        {
            ShowOldest();
        }
        else if (animationsFlyBy.Count + valueUpdateEventsAnimating.Count == 0 && Time.Now - lastAnimationDoneAt >= FINAL_SYNC_SEC)
        {
            lastAnimationDoneAt = double.MaxValue;
            SetDisplayValue(GetValueFromPlayerData(player));
        }
    }

    void ShowOldest()
    {
        var gain = valueUpdateEvents[0];
        valueUpdateEvents.RemoveAt(0);
        SetDirty();
        if (gain.updatedAt < lastPlayerDataUpdateAt || animationsFlyBy.Contains(gain.uuid)
            || valueUpdateEventsAnimating.Exists(running => running.updatedAt > gain.updatedAt || running.uuid == gain.uuid))
            return;
        valueUpdateEventsAnimating.Add(gain);
        StartTask(StartValueAnimation(gain, OnValueDone));
    }

    void Queue(LootGainEvent gain)
    {
        valueUpdateEvents.Add(gain);
        valueUpdateEvents.Sort(SortEvents);
    }

    void OnFlyByDone(LootGainEvent gain)
    {
        animationsFlyBy.Remove(gain.uuid);
        Queue(gain);
    }

    void OnValueDone(LootGainEvent gain)
    {
        valueUpdateEventsAnimating.RemoveAll(running => running.uuid == gain.uuid);
        if (gain.updatedAt > lastPlayerDataUpdateAt)
            lastPlayerDataUpdateAt = gain.updatedAt;
        SetDirty();
    }
}
