/*
 * Fills one BoardList with whichever season board is asked for and keeps its clock set. Show notes
 * the tab, starts the fetch for the global and guild boards and tries at once; Refresh, called
 * each frame, tries again until the data is there. Two flags steer this: isDue says that rows are
 * still to be shown, isListed that the fetch has answered or none was needed.
 */
using Orvane.Engine;
using Orvane.Leaderboard;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using TabType = Orvane.UI.MetaUI.UIMainPageLeaderboard.TabType;

namespace Orvane.UI.MetaUI;

/// <summary>The three boards of the season with its clock: the player's group, all players, all guilds. It shows one at a time, once that is known.</summary>
public sealed class SeasonBoards : Component, IUnloadable
{
    public BoardList list = null!;
    public UITimer seasonTimer = null!;
    public GameObject emptyLeaderboarPanel = null!;

    [NotCopied] UIMainPageBase? page;
    /// <summary>
    /// Compared by reference, so another group instance makes the local board due again.
    /// </summary>
    [NotCopied] object? shownGroup;
    TabType tab;
    bool isListed, isDue;

    static DynamicLeaderboardSubManager? Groups => DynamicLeaderboardSubManager.instance;

    public void Show(TabType tabType, UIMainPageBase? inPage = null)
    {
        (tab, page, isDue, isListed) = (tabType, inPage, true, tabType == TabType.Local || LeaderboardSubManager.instance == null);
        if (!isListed)
            LeaderboardSubManager.instance!.GetLeaderboardAsync((_, _, _) => isListed = true);
        Refresh();
        // Refresh clears isDue when it could show the rows at once; the loading state is for when
        // it could not.
        if (!isDue)
            return;
        emptyLeaderboarPanel.SetActive(false);
        list.ShowLoading();
    }

    /// <summary>For each frame in which the player looks at it.</summary>
    public void Refresh()
    {
        var end = tab == TabType.Local ? Groups?.seasonsLeaderboardClientData?.end : CurrentPlayer.season?.seasonEnd;
        seasonTimer.CountDownTo(end);
        var group = Groups?.seasonsDynamicLeaderboardInfo;
        // A season may end before the player's eyes.
        isDue |= tab == TabType.Local && group != shownGroup;
        // A missing group counts as none only when no call is under way; until then the loading
        // state or the old rows stay.
        if (!isDue || !isListed || tab == TabType.Local && group == null && Groups?.HasOngoingApi() == true)
            return;
        (isDue, shownGroup) = (false, group);
        emptyLeaderboarPanel.SetActive(tab == TabType.Local && group == null);
        list.Show(Rows(), page);
    }

    public void Unload()
    {
        list.Unload();
        seasonTimer.Unload();
    }

    internal static SeasonBoards Make(Component parent, UITimer timer) => parent.GameObject.AddComponent<SeasonBoards>(boards =>
    {
        (boards.list, boards.seasonTimer) = (BoardList.Make(parent, 0), timer);
        boards.emptyLeaderboarPanel =
            Build.EmptyState(parent, Look.Thing("Trophy"), "MainView/Leaderboard/NoGroup", "MainView/Leaderboard/NoGroupAdvice").FromTop(284).GameObject;
        boards.emptyLeaderboarPanel.SetActive(false);
    });

    List<BoardRow> Rows()
    {
        var all = LeaderboardSubManager.instance;
        // The first Global case needs at least one entry of last season, so null or an empty array
        // falls to the second. Guilds are ranked by position, index 0 as 1.
        return tab switch
        {
            TabType.Local => BoardRow.InBrackets(Groups?.seasonsDynamicLeaderboardInfo?.leaderboardEntries),
            TabType.Global when all?.prevSoloLeaderboard is [_, ..] best => [BoardRow.OfLastSeason(best), .. BoardRow.InBrackets(all.soloLeaderboard)],
            TabType.Global => BoardRow.InBrackets(all?.soloLeaderboard),
            TabType.Guilds => [.. (all?.guildLeaderboard ?? []).Select(static (guild, index) => BoardRow.Of(guild, index + 1))],
            _ => [],
        };
    }
}
