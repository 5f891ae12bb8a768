using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Social;
using Orvane.Util;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.PvP;

namespace Orvane.UI.MetaUI;

/// <summary>Where a player stands: their trophies before their arena, and their leagues once they have ever reached one.</summary>
public sealed class UIPlayerInfoPvP : UIPlayerInfo
{
    public UIAnchor? anchorArenaBg;
    public GameObject? nonChallengerPanel;
    public LocalizedLabel? nonChallengerText, arenaNameText;
    public GameObject[] challengerPanels = [];
    public UITimer? seasonTimer;
    public UITextInt? curMmrText, curLeagueNumText, curHighestMmrText, prevLeagueNumText, prevMmrText, highestLeagueNumText, highestMmrText;

    bool isUpdateTimer_;

    static ArenaData? Season => PvPManager.instance?.GetCurSeasonData();

    /// <summary>Counts from 1; 0 is below the leagues.</summary>
    public static int GetLeagueNumber(ArenaData season, uint trophies) =>
        season.GetChallengerTier() is { } first && season.GetArenaTierByTrophy((int)trophies) is { } own ? Math.Max(0, own.tier - first.tier + 1) : 0;

    public override void Unload()
    {
        base.Unload();
        isUpdateTimer_ = false;
        if (anchorArenaBg != null)
            anchorArenaBg.RemoveChild();
    }

    protected override void OnPlayerChanged(PlayerProfile profile)
    {
        var season = Season;
        var first = season?.GetChallengerTier();
        var arena = season?.GetArenaTierByTrophy((int)profile.season_highest_mmr);
        curMmrText?.SetValue(profile.mmr);
        arenaNameText?.Term = arena?.name ?? "";
        if (arena != null)
        {
            anchorArenaBg?.SetPrefab(arena.arenaBgPrefab);
            anchorArenaBg?.AddChild();
        }

        isUpdateTimer_ = first != null && profile.highest_mmr >= first.trophies;
        nonChallengerPanel?.SetActive(!isUpdateTimer_);
        nonChallengerText?.Term = first == null
            ? "PlayerProfile/SeasonInactive"
            : new StringParamLoc("PlayerProfile/UnlockChallenger", [StringUtil.ToString(first.trophies)]);
        foreach (var panel in challengerPanels)
            panel.SetActive(isUpdateTimer_);
        if (!isUpdateTimer_)
            return;
        ShowLeague(curLeagueNumText, curHighestMmrText, profile.season_highest_mmr);
        ShowLeague(prevLeagueNumText, prevMmrText, profile.prev_mmr);
        ShowLeague(highestLeagueNumText, highestMmrText, profile.highest_mmr);
        OnUpdate();

        void ShowLeague(UITextInt? league, UITextInt? count, uint trophies)
        {
            int number = GetLeagueNumber(season!, trophies);
            league?.value = number;
            league?.SetOverrideFormat(number == 0 ? ScriptLocalization.PlayerProfile.NoLeague : null);
            count?.SetValue(trophies);
        }
    }

    protected override void OnUpdate()
    {
        if (!isUpdateTimer_)
            return;
        if (Season is { } season)
            seasonTimer?.SetTimeSpan(season.GetSeasonTimeLeft());
        else
            OnPlayerChanged(m_profile!);
    }
}
