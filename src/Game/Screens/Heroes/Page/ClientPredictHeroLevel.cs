using Orvane.Analytics;
using Orvane.Engine;

namespace Orvane.Zarkona;

/// <summary>One hero's next level: what the hero will be, to be shown at once, and the request for it. The server has the last word.</summary>
public sealed class ClientPredictHeroLevel
{
    public delegate void DoneCallback(string? error, string unitId, bool isSuccess, LootData.Chest? xpGranted);

    public readonly string unitUUID;
    public readonly DoneCallback? doneCallback;

    readonly PlayerUnitData m_predictUnit = new();

    public ClientPredictHeroLevel(string unitUUID, DoneCallback? doneCallback)
    {
        (this.unitUUID, this.doneCallback) = (unitUUID, doneCallback);
        if (Hero == null)
            throw new ArgumentException("[ClientPredictHeroLevel] Unit not found: " + unitUUID);
    }

    PlayerUnitData? Hero => CurrentPlayer.data?.GetPlayerUnitById(unitUUID);

    /// <summary>Always the same copy, one level above the hero as it is now; none when the hero is gone.</summary>
    public PlayerUnitData? GetPredictedUnit()
    {
        Hero?.CopyTo(m_predictUnit);
        return Hero == null ? null : m_predictUnit.PredictLevelUpResult();
    }

    public void ExecuteRestAPI()
    {
        OrvDebug.Log($"Leveling Up Unit [{unitUUID}]");
        int? before = Hero?.lvl;
        ServerAction.Send("PlayerUnit", "LevelUpConsumeShard", new() { ["targetUnitID"] = unitUUID }, (error, reply) =>
        {
            if (error != null)
                Log.Error(error);
            Reply.UpdatePlayer(reply);
            // A refusal is no error: the server answers with the hero as it was.
            bool isSuccess = error == null && Hero?.lvl > before;
            if (isSuccess)
                OrvAnalytics.LogUnitLevelUp(unitUUID);
            doneCallback?.Invoke(error, unitUUID, isSuccess, isSuccess ? Reply.Record<LootData.Chest>(reply, "xpGranted") : null);
        });
    }
}
