namespace Orvane.Zarkona;

/// <summary>A chest that fills with every enemy beaten, then rests for a while.</summary>
public sealed class BountyChestManager
{
    /// <summary>None while the chest rests.</summary>
    public int? currentKills;
    public DateTimeOffset lastChestTime;

    public int GetCurrentKills() => currentKills ?? 0;
    public int GetKillsRequired() => ChestUnlockClientData.GetData()?.bountyChestKillReq ?? 0;
    public bool IsCanGetKills() => currentKills != null || GetTimeTillCooldown() == TimeSpan.Zero;
    public bool IsCanClaim() => currentKills >= GetKillsRequired();

    public TimeSpan GetTimeTillCooldown()
    {
        if (currentKills != null)
            return TimeSpan.Zero;
        var left = lastChestTime.AddSeconds(ChestUnlockClientData.GetData()?.bountyChestCooldownSec ?? 0) - ServerTime.Now;
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    /// <summary>Fetches the full chest. The callback gets the player as before and what was in it, or neither.</summary>
    public void Claim(Action<PlayerData?, LootData.Chest[]?>? doneCallback) => ServerAction.Send("Inventory", "ClaimBountyChest", [], (_, reply) =>
    {
        Reply.UpdatePlayer(reply);
        doneCallback?.Invoke(Reply.OriginalPlayer(reply), LootData.Chest.Consolidate(Reply.Record<LootData.Chest[]>(reply, "lootGranted"))?.ToArray());
    }, ServerAction.AllErrors);
}
