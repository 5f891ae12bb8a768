using System.Collections;
using Orvane.Zarkona;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.UI.MetaUI;

/// <summary>Where an event's points fly to. It counts nothing: the points show on the event's board.</summary>
public sealed class UIEventPointsLootGainListener : UILootGainEventListener
{
    public override void SetDisplayValue(int value) { }

    public override SpecType GetLootType() => SpecType.EVENT_POINTS;

    public override int GetValueFromPlayerData(PlayerData playerData) =>
        (int)(LiveEventsSubManager.instance?.liveEventDynamicLeaderboard?.GetMyEntry()?.GetPoints() ?? 0);

    public override IEnumerator StartValueAnimation(LootGainEvent viewEvent, Action<LootGainEvent> doneCallback) => ShowAndHold(viewEvent, 0, doneCallback);
}
