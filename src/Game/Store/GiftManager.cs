using System.Collections;
using Orvane.Zarkona;

namespace Orvane.Mordrel.Gifts;

public struct GiftSendData
{
    public uint toPID;
    public string? giftID;
    public int count;
}

/// <summary>Counts the gifts that wait for the player, and sends gifts to others. The player's record has no place for gifts, so none ever waits.</summary>
public sealed class GiftManager : SceneSingleton<GiftManager>
{
    public delegate void GiftDelegate();

    const int NoGiftsHash = 17;

    readonly List<LootData.Chest> m_convertedGifts = [];
    int m_lastSentHash = -1;

    public event GiftDelegate? onGiftsChanged;

    public int GetGiftTypeCount() => m_convertedGifts.Count;
    public int GetGiftCount(string lootName) => m_convertedGifts.Find(gift => gift.GetDropTypeString() == lootName)?.dropCount ?? 0;
    public bool IsHaveGifts() => m_convertedGifts.Exists(static gift => gift.dropCount > 0);
    public int GetAllGiftCount() => m_convertedGifts.Sum(static gift => gift.dropCount);
    public LootData.Chest? GetGiftByIndex(int i) => m_convertedGifts.ElementAtOrDefault(i);

    public void SendGifts(List<GiftSendData> giftsToSend, Action<bool>? doneCallback)
    {
        var gifts = giftsToSend.ConvertAll(static gift =>
            new Dictionary<string, object?> { ["toPID"] = gift.toPID, ["giftID"] = gift.giftID, ["count"] = gift.count });
        ServerAction.Send("Social", "Gift", new() { ["gifts"] = gifts }, (error, reply) =>
        {
            Reply.TryRead(reply, "updatedPlayer", out _, static json => PlayerData.FromJson(json, CurrentPlayer.data));
            doneCallback?.Invoke(error == null);
        }, isLoadingIcon: true);
    }

    public void OnPlayerDataChanged(PlayerData? newPlayerData) => UpdateChests();

    public void UpdateChests()
    {
        if (m_lastSentHash == NoGiftsHash)
            return;
        m_convertedGifts.Clear();
        m_lastSentHash = NoGiftsHash;
        onGiftsChanged?.Invoke();
    }

    protected override void OnStart() => StartTask(WaitForPlayer());

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
    }

    IEnumerator WaitForPlayer()
    {
        while (DataManager.instance?.playerData == null)
            yield return null;
        DataManager.instance.onPlayerDataChanged += OnPlayerDataChanged;
        UpdateChests();
    }
}
