using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The lobby's page of guilds, chat and mail. It opens at a team level.</summary>
public sealed class UIMainPageSocial : UIMainPageBase
{
    public enum TabType { None = -1, Guild = 0, FindGuild = 1, CreateGuild = 2 }

    public GameObject mainPanel = null!, lockedPanel = null!;
    public UITextInt lockedLvlTextInt = null!;

    /// <summary>None while there are no tabs to show.</summary>
    public UITabWidget? tabWidget;

    // Joins here: socialTabs with GetTab and Preload, each loaded by SetTab and on opening, and unloaded on closing;
    // and the guild service: loadingPanel until it has started, and the Guild or FindGuild tab when the player's guild changes.

    public void SetTab(TabType tabType)
    {
        if (tabType != TabType.None)
            tabWidget?.tabBar.SetTabDisplay((int)tabType, true);
    }

    public void Reload()
    {
        int opensAt = MetaSettingsData.Settings.guildsUnlockTeamLevel;
        bool isLocked = (CurrentPlayer.data?.teamLvl ?? 0) < opensAt;
        lockedLvlTextInt.value = opensAt;
        lockedPanel.SetActive(isLocked);
        mainPanel.SetActive(!isLocked);
    }

    public override void OnFocus()
    {
        base.OnFocus();
        Reload();
    }

    [Template(UIMainView.Bundle, "Page_Social")]
    static GameObject Make(string name)
    {
        var (page, room) = Build.LobbyPage<UIMainPageSocial>(name);
        page.mainPanel = Build.Group(room, "Tabs").Fill().GameObject;
        Build.EmptyPage(page.mainPanel.Rect, Look.Thing("Nav_Social"), "MainView/Pages/NoGuilds", "MainView/Pages/NoGuildsAdvice");

        page.lockedPanel = Build.EmptyPage(room, Look.Piece("Lock"), "", "MainView/Pages/GuildsLockedAdvice").Named("Locked").GameObject;
        page.lockedLvlTextInt = page.lockedPanel.Find("Fact")!.AddComponent<UITextInt>(static level =>
            (level.localizedFormat, level.useLocalizedFormat) = ((StringParamLoc)"MainView/Warnings/UnlocksAt", true));
        page.lockedPanel.SetActive(false);
        return page.GameObject;
    }
}
