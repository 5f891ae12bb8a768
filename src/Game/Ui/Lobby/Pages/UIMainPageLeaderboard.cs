using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The last page of the lobby, for events and leaderboards.</summary>
public sealed class UIMainPageLeaderboard : UIMainPageBase
{
    // Joins here: the tabs of the event and of the boards, with TabType and SetTab, in place of the notice.
    [Template(UIMainView.Bundle, "Page_Events")]
    static GameObject Make(string name)
    {
        var (page, room) = Build.LobbyPage<UIMainPageLeaderboard>(name);
        Build.EmptyPage(room, Look.Thing("Nav_Events"), "MainView/Pages/NoEvents", "MainView/Pages/NoEventsAdvice");
        return page.GameObject;
    }
}
