/*
 * Puts the global chat and the guild tab inside one tab, and also holds the button that opens the
 * Social page. The outer tab passes preloading, reloading and unloading on to its inner tabs, but
 * loads only the one that is chosen, and only while displayed. Choosing runs through tabWidget,
 * whose onTabChanged calls LoadTab while the component is enabled. The button listens to gifts and
 * mail from its start until it is destroyed, and redraws its count when displayed.
 */
using Orvane.Engine;
using Orvane.Mordrel.Gifts;
using Orvane.Social;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>A tab with tabs of its own, for a page that has no room for both chats side by side.</summary>
public sealed class UISocialTabSocial : UISocialTab
{
    /// <summary>
    /// The values are indexes into tabs and into the toggles of tabWidget. None is -1, which
    /// ElementAtOrDefault turns into null.
    /// </summary>
    public enum Tab { None = -1, GlobalChat = 0, Guild = 1 }

    public UITabWidget tabWidget = null!;
    public UISocialTab[] tabs = [];
    public GameObject? globalChatTab;

    /// <summary>
    /// Evaluated afresh at each use, so a tab that opens or locks meanwhile is counted rightly.
    /// </summary>
    IEnumerable<UISocialTab> Unlocked => tabs.Where(static tab => !tab.IsLocked());

    public Tab GetCurrentTabType() => tabWidget == null ? Tab.None : (Tab)Math.Max(-1, tabWidget.currentIndex);

    public UISocialTab? GetCurrentTab() => tabs.ElementAtOrDefault((int)GetCurrentTabType());

    public override bool IsDonePreloading() => Unlocked.All(static tab => tab.IsDonePreloading());

    public override int GetAttentionCount() => Unlocked.Sum(static tab => tab.GetAttentionCount());

    public override void Preload(UIMainPageSocial parentPage)
    {
        base.Preload(parentPage);
        // Also the locked ones: they need their page when they open.
        foreach (var tab in tabs)
            tab.Preload(parentPage);
    }

    public override void Load()
    {
        if (m_isLoaded)
            return;
        bool hasGlobalChat = MetaSettingsData.Settings.isGlobalChatEnabled;
        globalChatTab?.SetActive(hasGlobalChat);
        // The guild tab comes first unless the global chat is on and guilds are still closed to
        // the player. With chat on and guilds open, for example, the choice is Guild; if that tab
        // is locked, SetTab leaves the current one.
        SetTab(hasGlobalChat && !GuildsSubManager.IsGuildUnlocked() ? Tab.GlobalChat : Tab.Guild);
        // Does nothing while the tab is hidden; OnDisplay then makes the same call.
        LoadTab(tabWidget.currentIndex);
        base.Load();
    }

    public void LoadTab(int tabIndex)
    {
        if (IsDisplayed())
            tabs.ElementAtOrDefault(tabIndex)?.Load();
    }

    public void SetTab(Tab tabType)
    {
        // Comparing with false also refuses an index outside tabs, where the result is null.
        if (tabs.ElementAtOrDefault((int)tabType)?.IsLocked() == false)
            tabWidget.SetTabDisplay((int)tabType, true);
    }

    public override void Reload()
    {
        UpdateTabToggles();
        foreach (var tab in Unlocked)
            tab.Reload();
    }

    public void UpdateTabToggles()
    {
        foreach (var (index, tab) in tabs.Index())
        {
            // Tabs and toggles are matched by index, so both must stand in the same order.
            var toggle = tabWidget.GetTabToggle(index);
            toggle.buttonState = tab.IsLocked() ? ButtonState.DisabledAndInteractable : ButtonState.Normal;
            toggle.disabledText = tab.GetLockedText() ?? "";
        }
    }

    public override void OnDisplay()
    {
        base.OnDisplay();
        LoadTab(tabWidget.currentIndex);
    }

    public override void Unload()
    {
        base.Unload();
        foreach (var tab in tabs)
            tab.Unload();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        tabWidget.onTabChanged.Add(LoadTab);
    }

    protected override void OnDisabled() => tabWidget.onTabChanged.Remove(LoadTab);
}

/// <summary>A button that leads to the Social page, with the number of mails and gifts on it.</summary>
public sealed class UISocialButton : UIWidget
{
    public Button button = null!;
    public UIAnchor friendsAttn = null!;

    public void Load() => UpdateAll();

    public void OnDirty() => UpdateAll();

    public void UpdateAll()
    {
        // A change that arrives while the button is hidden is skipped here, and OnDisplay or
        // OnEnabled catches up by counting anew.
        if (IsDisplayed())
            UIAttention.ShowOn(friendsAttn, UISocialAttnCount.Count(UISocialAttnCount.AttentionType.Mail | UISocialAttnCount.AttentionType.Gifts));
    }

    public void OpenSocialView() => UIOverlayManager.instance?.OpenSocialPage(UIMainPageSocial.TabType.None);

    public void AddListeners()
    {
        // Removing first keeps a repeated call from subscribing twice, which would open the page
        // twice for one tap.
        RemoveListeners();
        GiftManager.instance?.onGiftsChanged += OnDirty;
        MailboxManager.instance?.onUnreadCountChanged += OnDirty;
        button.Clicked.Add(OpenSocialView);
    }

    public void RemoveListeners()
    {
        GiftManager.instance?.onGiftsChanged -= OnDirty;
        MailboxManager.instance?.onUnreadCountChanged -= OnDirty;
        button.Clicked.Remove(OpenSocialView);
    }

    public override void OnDisplay()
    {
        base.OnDisplay();
        UpdateAll();
    }

    protected override void OnStart()
    {
        base.OnStart();
        AddListeners();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        UpdateAll();
    }

    protected override void OnDestroyed() => RemoveListeners();
}
