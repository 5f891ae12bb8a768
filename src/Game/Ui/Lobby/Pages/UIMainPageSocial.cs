/*
 * Shows a lock, a waiting panel or the tabs, by the player's team level and the state of the guild
 * service. Reload makes that choice on opening, on focus and on news from the service; with the
 * service ready, it has ArrangeTabs enable or disable the tabs and choose one. DressTabs builds
 * the tabs in the order of TabType, and lookups by index depend on that order. Closing ends the
 * listening, and a page still active keeps its tabs loaded until the scrolling is over.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Social;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using static Orvane.UI.MetaUI.UISocialAttnCount;

namespace Orvane.UI.MetaUI;

/// <summary>The lobby's page of guilds, chat and mail. It opens at a team level, and its tabs follow the player into a guild and out of it.</summary>
public sealed class UIMainPageSocial : UIMainPageBase
{
    /// <summary>
    /// The values are indices into socialTabs, the toggles and the stacked widgets, so a new or
    /// moved value needs the same change in DressTabs. None is negative: GetTab gives null for it,
    /// and it gets no toggle.
    /// </summary>
    public enum TabType { None = -1, Guild = 0, FindGuild = 1, CreateGuild = 2, Chat = 3, Mail = 4 }

    /// <summary>Holds what the tabs show.</summary>
    public const string Bundle = "meta/social/prefabs";

    public GameObject loadingPanel = null!, mainPanel = null!, lockedPanel = null!;
    public UITextInt lockedLvlTextInt = null!;

    /// <summary>Stands for the keyboard where none is on the screen. It has no height, so nothing makes room for it.</summary>
    public RectTransform testKeyboardRect = null!;

    public UISocialTab[] socialTabs = [];
    public UITabWidget tabWidget = null!;

    /// <summary>The guild for which the tabs were last arranged; 0 is "no guild".</summary>
    uint? arrangedFor;

    /// <summary>
    /// The delayed unload begun by OnClose, kept so that OnOpen can stop it.
    /// </summary>
    [NotCopied] FrameTask? leaving;

    static GuildsSubManager? Guilds => GuildsSubManager.instance;

    public UISocialTab? GetTab(TabType tabType) => socialTabs.ElementAtOrDefault((int)tabType);

    public void SetTab(TabType tabType)
    {
        // Comparing with false also turns away an index without a tab, where the result is null.
        // While the tabs are hidden no choice is taken.
        if (GetTab(tabType)?.IsLocked() != false || !mainPanel.ActiveSelf)
            return;
        tabWidget.SetTabDisplay((int)tabType, true);
        LoadTab((int)tabType);
    }

    public void Preload()
    {
        foreach (var tab in socialTabs)
            tab.Preload(this);
    }

    public void Reload()
    {
        int opensAt = MetaSettingsData.Settings.guildsUnlockTeamLevel;
        // Missing player data counts as level 0, and a missing guild service as not ready.
        bool isLocked = (CurrentPlayer.data?.teamLvl ?? 0) < opensAt, isKnown = Guilds?.IsInit() == true;
        lockedLvlTextInt.value = opensAt;
        lockedPanel.SetActive(isLocked);
        // The service starts anew with each piece of news, and the tabs stay meanwhile.
        mainPanel.SetActive(!isLocked && (isKnown || arrangedFor != null));
        // Exactly one of the three panels is on after this. Below the level it is the lock; at the
        // level it is the tabs if they may show, or else the waiting panel.
        loadingPanel.SetActive(!isLocked && !mainPanel.ActiveSelf);
        // Taken off in every case and put back below only while the service is not ready, so
        // repeated calls never leave more than one handler.
        Guilds?.onInitialized -= OnGuildInitialized;
        if (!isLocked && isKnown)
            ArrangeTabs(Guilds!.guildInfo?.GetGuildUID() ?? 0);
        else if (!isLocked)
            Guilds?.onInitialized += OnGuildInitialized;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        // An unload still waiting from the last closing would otherwise empty the tabs that Reload
        // is about to show.
        leaving?.Stop();
        Reload();
        Guilds?.onGuildIdChanged -= OnGuildIdChanged;
        Guilds?.onGuildIdChanged += OnGuildIdChanged;
    }

    public override void OnFocus()
    {
        base.OnFocus();
        Reload();
    }

    public override void OnClose()
    {
        base.OnClose();
        StopListening();
        // It is still in sight while it glides away.
        if (IsActiveAndEnabled)
            leaving = StartTask(UnloadOutOfSight());
        else
            Unload();
    }

    public override void Unload()
    {
        foreach (var tab in socialTabs)
            if (tab != null)
                tab.Unload();
    }

    /// <summary>Fills a room with a template when it is asked to, and keeps it until the player is idle.</summary>
    internal static UIWidgetLoadDelay Host(Component room, OrvAssetPrefab? prefab)
    {
        var anchor = Build.Anchor(room).Fill();
        return anchor.GameObject.AddComponent<UIWidgetLoadDelay>(host => (host.anchorWidget, host.widgetPrefab, host.unloadOnIdle) = (anchor, prefab, true));
    }

    protected override void OnCreated()
    {
        Preload();
        tabWidget.onTabChanged.Add(LoadTab);
    }

    protected override void OnDisabled()
    {
        // A closed page may be switched off before its delayed unload has run, so it is emptied
        // here. A page that is still open keeps its tabs.
        if (!IsOpen)
            Unload();
    }

    protected override void OnDestroyed() => StopListening();

    System.Collections.IEnumerator UnloadOutOfSight()
    {
        // The scroll may begin later in the same frame as the closing; one frame on, IsScrolling
        // can tell.
        yield return null;
        yield return Wait.Until(() => MainView == null || !MainView.IsScrolling);
        Unload();
    }

    void StopListening()
    {
        Guilds?.onGuildIdChanged -= OnGuildIdChanged;
        Guilds?.onInitialized -= OnGuildInitialized;
    }

    /// <summary>
    /// An index without a tab, such as -1 when none is chosen, is passed over.
    /// </summary>
    void LoadTab(int index) => GetTab((TabType)index)?.Load();

    void OnGuildInitialized() => Reload();

    void OnGuildIdChanged(uint oldGuildID, uint newGuildID, GuildInfo? oldGuildInfo, GuildInfo? newGuildInfo) => Reload();

    void ArrangeTabs(uint guild)
    {
        // Disabling the current tab can leave no toggle on until SetTab chooses another, so the
        // bar must allow that state meanwhile.
        tabWidget.tabBar.toggleGroup.allowSwitchOff = true;
        foreach (var (index, tab) in socialTabs.Index())
        {
            // A locked tab gives up its content as well as its toggle. An unlocked one is enabled
            // only if its toggle was off.
            if (tab.IsLocked())
            {
                tab.Unload();
                tabWidget.DisableTab(index);
            }
            else if (!tabWidget.GetTabToggle(index).GameObject.ActiveSelf)
            {
                tabWidget.EnableTab(index);
            }
        }
        // The player's choice stands unless the guild has changed or no tab is chosen. Going from
        // 0 to guild 7 leads to Guild and leaving it leads to FindGuild, but a second Reload for
        // guild 7 leaves Mail open.
        if (guild != arrangedFor || tabWidget.currentIndex < 0)
            SetTab(guild != 0 ? TabType.Guild : TabType.FindGuild);
        // Stored only after the comparison above. Once it has a value, Reload keeps the tabs in
        // view even while the service is not ready.
        arrangedFor = guild;
        tabWidget.tabBar.toggleGroup.allowSwitchOff = false;
        LoadTab(tabWidget.currentIndex);
        // Runs even when the choice has not changed, so that news reaches the tab in view.
        GetTab((TabType)tabWidget.currentIndex)?.Reload();
    }

    [Template(UIMainView.Bundle, "Page_Social")]
    static GameObject Make(string name)
    {
        var (page, room) = Build.LobbyPage<UIMainPageSocial>(name);
        // This also sets mainPanel, so it must come before the loop below that switches the panels
        // off.
        page.DressTabs(Build.Group(page, "Tabs").Fill());
        page.testKeyboardRect = Build.Group(page, "Keyboard").Wide(0, 0);
        page.loadingPanel = ChatTemplates.Waiting(room, "Common/Loading", out _, out _).GameObject;
        page.lockedPanel = Build.EmptyPage(room, Look.Piece("Lock"), "", "MainView/Pages/GuildsLockedAdvice").Named("Locked").GameObject;
        // EmptyPage gives its headline the name looked up here; with another name there would be
        // no object to carry the level.
        page.lockedLvlTextInt = page.lockedPanel.Find("Fact")!.AddComponent<UITextInt>(static level =>
            (level.localizedFormat, level.useLocalizedFormat) = ((StringParamLoc)"MainView/Warnings/UnlocksAt", true));
        foreach (var panel in (GameObject[])[page.mainPanel, page.loadingPanel, page.lockedPanel])
            panel.SetActive(false);
        return page.GameObject;
    }

    void DressTabs(RectTransform main)
    {
        var pages = Build.Group(main, "Pages").Fill(0, Sizes.NavHeight, 0, Sizes.StatusHeight + Sizes.TabsHeight);
        // The text keys are made from the enum's names, as in MainView/Social/TabFindGuild, so
        // renaming a value changes its key.
        var bar = Build.TabBand(main, null, [.. Enum.GetValues<TabType>().Where(static tab => tab >= 0).Select(static tab => $"MainView/Social/Tab{tab}")]);
        socialTabs =
        [
            Tab<UISocialTabGuild>(static tab => tab.chatLoadWidget = Host(tab, UIGuildChat.Prefab)),
            Tab<UISocialTabFindGuild>(static tab => tab.searchLoadDelay = Host(tab, new(GuildTemplates.Bundle, GuildSearchTemplates.Asset))),
            Tab<UISocialTabCreateGuild>(static tab => tab.createGuildLoadWidget = Host(tab, new(GuildTemplates.Bundle, GuildFormTemplates.Panel))),
            Tab<UISocialTabChat>(static tab => tab.Dress()),
            Tab<UISocialTabMailbox>(static tab => tab.messageViewLoadWidget = Host(tab, UIMailboxMessagesView.Prefab)),
        ];
        On(bar.tabToggles[(int)TabType.Guild], AttentionType.Guild);
        On(bar.tabToggles[(int)TabType.Chat], AttentionType.GlobalChat);
        UIMailboxAttn.On(bar.tabToggles[(int)TabType.Mail]);
        // On a tab's very corner, the next tab would cover half of its badge.
        foreach (var toggle in bar.tabToggles)
            toggle.GameObject.GetComponentInChildren<UIAnchor>(includeInactive: true)?.Place(-8, 20);
        var stack = pages.GameObject.AddComponent<UIStackedWidget>(made => made.widgets = [.. socialTabs]);
        tabWidget = main.GameObject.AddComponent<UITabWidget>(made => (made.tabBar, made.contentWidget) = (bar, stack));
        mainPanel = main.GameObject;

        T Tab<T>(Action<T> dress) where T : UISocialTab, new()
        {
            var tab = Build.Group(pages, typeof(T).Name).Fill().GameObject
                .AddComponent<T>(static made => (made.displayOnAwake, made.easeTime, made.easeOutTime) = (false, 0.18f, 0.1f));
            // Called once the tab exists, because Host builds its anchor inside the tab.
            dress(tab);
            return tab;
        }
    }
}
