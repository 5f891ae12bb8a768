using Orvane.Engine;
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
