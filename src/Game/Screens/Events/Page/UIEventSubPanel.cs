namespace Orvane.UI.MetaUI;

/// <summary>What the Events page shows of one kind of event, below its banner.</summary>
public abstract class UIEventSubPanel : UIMainPageSubPanel
{
    /// <summary>The page displays and hides it.</summary>
    public UIWidget mainWidget = null!;

    /// <summary>Presents an event that the player has not seen yet.</summary>
    public virtual void ShowNewEvent() { }

    public virtual void OnTabActivated(UIMainPageLeaderboard.TabType tabType) { }
}
