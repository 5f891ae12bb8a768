using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The lobby's page of the player's teams and heroes.</summary>
public sealed class UIMainPageHeroes : UIMainPageBase
{
    [Template(UIMainView.Bundle, "Page_Heroes")]
    static GameObject Make(string name)
    {
        var (page, room) = Build.LobbyPage<UIMainPageHeroes>(name);
        Build.EmptyPage(room, Look.Thing("Nav_Heroes"), "MainView/Pages/NoCollection", "MainView/Pages/NoCollectionAdvice");
        return page.GameObject;
    }
}
