using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Kit;

public static partial class Build
{
    /// <summary>The top of an event's template. It gets all the room below the banner of the Events page.</summary>
    public static T EventPanel<T>(string name) where T : UIEventSubPanel, new()
    {
        var widget = TabPanel(name);
        return widget.GameObject.AddComponent<T>(panel => panel.mainWidget = widget);
    }

    /// <summary>What stands in an event's panel below the level that opens it, and the line that names that level.</summary>
    public static (GameObject Page, UITextInt Level) LockedEvent(Component panel, string advice)
    {
        var page = EmptyPage(panel, Look.Piece("Lock"), "", advice).FromTop(484).Named("Locked").GameObject;
        return (page, page.Find("Fact")!.AddComponent<UITextInt>(static level =>
            (level.localizedFormat, level.useLocalizedFormat) = ((StringParamLoc)"MainView/Warnings/UnlocksAt", true)));
    }

    /// <summary>A clock below the name on that banner, with the words before it.</summary>
    public static (LocalizedLabel Prefix, UITimer Timer) BannerClock(Component panel)
    {
        var line = Group(panel, "Countdown").SetSize(Sizes.Half, 80).FromTop(-112).Abreast(Sizes.DenseGap);
        return (Title(line, "Prefix/EndsIn", Letters.Body, Sizes.Third), Clock(line));
    }

    internal static UIWidget TabPanel(string name)
    {
        var top = GameObject.WithRect(name).Rect.Fill().GameObject;
        top.AddComponent<UILoadable>();
        return top.AddComponent<UIWidget>(static widget => widget.easeTime = 0.18f);
    }
}
