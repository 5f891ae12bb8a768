using System.Globalization;
using Orvane.Zarkona.DeepLink;

namespace Orvane.Zarkona.PvP;

/// <summary>The battles that the player has fought, and those that others fought against the player's defence.</summary>
public sealed partial class PvPManager
{
    public const string Deeplink_Id_DefendHistory = "PvPManager.DefendHistory";

    PvPDefendHistory? m_defendHistory;

    /// <summary>The attacks that have not been shown yet.</summary>
    public PvPDefendHistory? GetDefendHistory() => m_defendHistory;

    public void ClientPredictAckPvPHistory() => m_defendHistory = null;

    /// <summary>The callback gets an error, or the latest battles of both kinds.</summary>
    public void ServerUpdateHistory(Action<string?, List<PvPHistory>?>? done)
    {
        NumApiCallsInc(Calls);
        PvPRestAPI.GetMyHistory((error, battles, statuses, guilds) =>
        {
            NumApiCallsDec(Calls, 1);
            Annotate(battles, statuses, guilds);
            done?.Invoke(error, battles);
        });
    }

    public void ServerGetDefendHistory(Action<string?, PvPDefendHistory?>? done)
    {
        NumApiCallsInc(Calls);
        PvPRestAPI.GetDefendHistory((error, attacks, statuses, guilds) =>
        {
            NumApiCallsDec(Calls, 1);
            Annotate(attacks?.defenderHistory, statuses, guilds);
            done?.Invoke(error, attacks);
        });
    }

    /// <summary>Adds both sides' guilds, and whether the attacker is open to a revenge now.</summary>
    static void Annotate(List<PvPHistory>? battles, List<PvPTargetStatus>? statuses, Dictionary<string, DbGuildSimple>? guilds)
    {
        DbGuildSimple? GuildOf(uint uid) => guilds?.GetValueOrDefault(uid.ToString(CultureInfo.InvariantCulture))
            ?? (uid == CurrentPlayer.uid ? Social.GuildsSubManager.OwnGuild : null);

        foreach (var battle in battles ?? [])
        {
            var status = statuses?.Find(status => status.playerId == battle.attackerId);
            (battle.isOnline, battle.isShielded) = (status?.isOnline ?? false, status?.IsShielded() ?? false);
            if (GuildOf(battle.attackerId) is { } attackers)
                (battle.attackerGuildName, battle.attackerGuildIconID) = (attackers.name, attackers.iconID);
            if (GuildOf(battle.defenderId) is { } defenders)
                (battle.defenderGuildName, battle.defenderGuildIconID) = (defenders.name, defenders.iconID);
        }
    }

    void OfferDefendHistory()
    {
        if (m_defendHistory?.defenderHistory is { Count: > 0 } && DeepLinkManager.instance is { } links && !links.HasDeepLinkOfId(Deeplink_Id_DefendHistory))
            links.InsertDeepLink(new DeepLinkGeneric(Deeplink_Id_DefendHistory, false, ShowDefendHistory));
    }

    void ShowDefendHistory()
    {
        // It would cover the purse to which loot still flies. The next tick offers it again.
        if (UI.MetaUI.LootGainManager.instance is { IsPlaying: true })
            return;
        if (m_defendHistory?.defenderHistory is { Count: > 0 })
            UI.MetaUI.UIOverlayManager.instance?.OpenDefendHistory();
        ClientPredictAckPvPHistory();
    }
}
