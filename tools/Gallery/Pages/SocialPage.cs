/*
 * Builds two pieces of the social screens by hand: a tab that holds two inner tabs, and a button
 * with an attention badge. Show gives each a section and passes its builder, Host or Way, to
 * Dress, which runs it under a switched-off root and then switches the root on. Load is called on
 * the host only after that.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>The pieces of the Social page that the lobby has no place for: a tab with tabs of its own, and a button that leads there.</summary>
static class SocialPage
{
    [Scene("gallery/social"), Exhibit("Social", "Tabs inside a tab, and the way to them", "Nav_Social", Tone.Blue)]
    static void Show()
    {
        var page = new Page("Social");
        Dress(page.Section("Both rooms in one tab", 760), Host).Load();
        Dress(page.Section("The way there", Sizes.Large), Way);
    }

    /// <summary>Asleep until it is whole.</summary>
    static T Dress<T>(Component room, Func<RectTransform, T> build)
    {
        var root = Build.Group(room).Fill();
        // The components that build adds refer to one another, so the root stays inactive until
        // their fields are set.
        root.GameObject.SetActive(false);
        var made = build(root);
        root.GameObject.SetActive(true);
        return made;
    }

    static UISocialTabSocial Host(RectTransform root)
    {
        var bar = Build.Tabs(root, Sizes.DialogRoom, null, "Chat/GlobalRoom", "Guild/Name").FromTop(70);
        var pages = Build.Group(root, "Pages").Fill(0, 0, 0, Sizes.TabsHeight);
        // The order must match the labels of the bar above: the first tab belongs to
        // "Chat/GlobalRoom", the second to "Guild/Name". The stack and the host receive these same
        // two tabs.
        UISocialTab[] tabs = [Tab("Nav_Social"), Tab("Soup")];
        var stack = pages.GameObject.AddComponent<UIStackedWidget>(made => made.widgets = [.. tabs]);
        var widget = Build.Group(root).GameObject.AddComponent<UITabWidget>(made => (made.tabBar, made.contentWidget) = (bar, stack));
        return root.GameObject.AddComponent<UISocialTabSocial>(host => (host.tabWidget, host.tabs) = (widget, tabs));

        UISocialTab Tab(string picture)
        {
            // With displayOnAwake off, a tab does not show itself on waking, which leaves the
            // choice to the widgets around it.
            var tab = Build.Group(pages).Fill().GameObject.AddComponent<UISocialTab>(static made => (made.displayOnAwake, made.easeTime) = (false, 0.18f));
            Build.EmptyState(tab, Look.Thing(picture), "Chat/Empty", "Chat/EmptyAdvice", width: Sizes.DialogRoom);
            return tab;
        }
    }

    static UISocialButton Way(RectTransform root)
    {
        var button = Build.IconButton(root, Tone.Blue, Goods.Thing("Nav_Social", "MainView/Pages/Social"), null, Sizes.Half);
        var badge = Build.AttentionAnchor(button);
        return root.GameObject.AddComponent<UISocialButton>(made => (made.button, made.friendsAttn) = (button, badge));
    }
}
