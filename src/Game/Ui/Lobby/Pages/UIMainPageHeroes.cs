using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The lobby's page of the player's teams and heroes.</summary>
public sealed class UIMainPageHeroes : UIMainPageBase
{
    public UIBattleUnits battleUnits = null!;

    public override void OnOpen()
    {
        base.OnOpen();
        battleUnits.Initialize(isAnimated: false);
    }

    public override void Unload() => battleUnits.Unload();

    [Template(UIMainView.Bundle, "Page_Heroes")]
    static GameObject Make(string name)
    {
        var (page, room) = Build.LobbyPage<UIMainPageHeroes>(name);
        page.battleUnits = UIBattleUnits.Make(room).FromTop(Sizes.BelowBand + UIBattleUnits.Height / 2);
        // Joins here: the collection in place of the notice, and the editing of teams at the panel's two requests.
        var below = Build.Group(room, "Collection").Fill(0, 0, 0, Sizes.BelowBand + UIBattleUnits.Height);
        Build.EmptyPage(below, Look.Thing("Nav_Heroes"), "MainView/Pages/NoCollection", "MainView/Pages/NoCollectionAdvice");
        return page.GameObject;
    }
}
