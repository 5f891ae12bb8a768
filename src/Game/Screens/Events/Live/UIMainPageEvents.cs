/*
 * A thin page around one live event panel: Load ties the panel to the page, and unloading, updates
 * and claims are passed straight on to it. Make builds the banner with the event's name above the
 * panel, and both follow the event by themselves.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.UI.MetaUI;

/// <summary>A lobby page with nothing but the live event, for a lobby that has neither draft nor boards.</summary>
public sealed class UIMainPageEvents : UIMainPageBase
{
    public UILiveEventSubPanel panel = null!;

    public override void Load(UIMainView mainView)
    {
        base.Load(mainView);
        panel.Initialize(this);
    }

    public override void Unload() => panel.Unload();

    public void OnLiveEventsManagerInitialized() => panel.OnLiveEventsManagerInitialized();

    public void RequestRewardClaim() => panel.RequestRewardClaim();

    /// <summary>
    /// Without a manager the event counts as locked, and the page gives -1 instead of its own
    /// statusDisplay.
    /// </summary>
    public override UIPlayerStatus.StatusType GetStatusDisplay() =>
        LiveEventsSubManager.instance?.IsLiveEventsUnlocked() == true ? statusDisplay : (UIPlayerStatus.StatusType)(-1);

    [Template(UIMainView.Bundle, "Page_LiveEvent")]
    static GameObject Make(string name)
    {
        var (page, room) = Build.LobbyPage<UIMainPageEvents>(name);
        var banner = UILiveEventInfoBanner.Make(room, 1456).FromTop(220);
        UILiveEventInfoName.On(Build.Headline(banner, "", Letters.Title, 680).Place(0, 26));
        // The panel's template method is called directly, so the panel is there before Load
        // initializes it.
        page.panel = UILiveEventSubPanel.Make("LiveEvent").GetComponent<UILiveEventSubPanel>()!;
        page.panel.Transform.SetParent(room);
        page.panel.Fill(0, 0, 0, 408);
        return page.GameObject;
    }
}
