/*
 * Shows the quest page and holds its closing back until the server's request queue is empty.
 * Opening marks the page dirty, and the first of OnFocus and OnOpened that can load it calls
 * OnInitialized, which shows the loading sign and starts DelayLoad. That task waits for the quest
 * manager, fills the daily list and shows or hides the event part; FollowEvent keeps that part in
 * step afterwards. The close button either closes at once or starts DelayClose behind the input
 * blocker. Dirty, loading and wait-screen flags tie these paths together.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.LiveEvents;
using Orvane.Zarkona.Quest;

namespace Orvane.UI.MetaUI;

/// <summary>The page of the daily quests and, while one runs, of the event's rewards. It does not close before the server has answered.</summary>
public sealed class UIQuestView : UIOverlay<UIQuestView>
{
    public const string Bundle = "meta/quests/prefabs", Asset = "Overlay_Quests";
    const string pleaseWaitId_ = "UIQuestView.Close";

    public float minLoadDelay;
    public GameObject loadingPanel = null!, inputBlocker = null!;
    public UIQuestDaily uiQuestDaily = null!;
    public UIQuestLiveEvents uiQuestLiveEvents = null!;

    bool isDirty_, isLoading_, isShowingPleaseWait_;

    public static OrvAssetPrefab Prefab => new(Bundle, Asset);

    /// <summary>
    /// A missing manager on either side counts as no event, so the event part stays hidden.
    /// </summary>
    static bool IsEventShown => LiveEventsSubManager.instance != null && QuestSubManager.instance?.IsShowChallengeQuest() == true;
    /// <summary>
    /// Without an API instance neither pattern matches, so the page counts as idle and may close at
    /// once.
    /// </summary>
    static bool IsServerBusy => OrvRestAPI.instance is { isAPIQueueEmpty: false } or { hasPendingRequest: true };

    public void Initialize() => OnInitialized(true);

    public void OnInitialized(bool isFirstTime)
    {
        // Out of focus the load is put off: the flag stays set and OnFocus takes it up. In focus
        // the flag is cleared here, so OnOpened does not load a second time.
        isDirty_ = !isInFocus;
        if (isDirty_)
            return;
        // A load that is still waiting is dropped first, or two DelayLoad tasks would fill the
        // page one after the other.
        StopTasks();
        loadingPanel.SetActive(true);
        StartTask(DelayLoad(isFirstTime ? minLoadDelay : 0));
    }

    public void SetDirty() => isDirty_ = true;

    public void OnCloseButtonClick()
    {
        if (!IsServerBusy)
        {
            Close();
            return;
        }
        SetIsLoading(true);
        StartTask(DelayClose());
    }

    /// <summary>The wait screen comes only for who asks a second time.</summary>
    public void SetIsLoading(bool isLoading)
    {
        inputBlocker.SetActive(isLoading);
        // This has to read isLoading_ before the next line changes it. A first call with true
        // finds false and shows the blocker alone; a second with true finds true and brings the
        // wait screen; a call with false takes both away.
        ShowPleaseWait(isLoading && isLoading_);
        isLoading_ = isLoading;
    }

    public void ShowPleaseWait(bool isShow)
    {
        // Unload and Detach may both ask to hide, so a request that changes nothing is dropped,
        // and each show is matched by one hide.
        if (isShow == isShowingPleaseWait_)
            return;
        isShowingPleaseWait_ = isShow;
        if (isShow)
            MetaManager.ShowPleaseWaitCanvas(pleaseWaitId_);
        else
            MetaManager.HidePleaseWaitCanvas(pleaseWaitId_);
    }

    public override void Unload()
    {
        base.Unload();
        SetIsLoading(false);
        uiQuestDaily.Unload();
        uiQuestLiveEvents.Unload();
    }

    /// <summary>Takes all presses on its parent while it is on.</summary>
    internal static GameObject Blocker(Component parent)
    {
        var blocker = Build.Group(parent, "Blocker").Fill().GameObject;
        blocker.AddComponent<InputCatcher>();
        // Left out of the layout, so that it covers its parent without taking up a place among the
        // siblings.
        blocker.AddComponent<LayoutElement>().IgnoreLayout = true;
        blocker.SetActive(false);
        return blocker;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        isDirty_ = true;
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        if (isDirty_)
            Initialize();
    }

    protected override void OnFocus()
    {
        base.OnFocus();
        uiQuestDaily.OnFocus();
        uiQuestLiveEvents.OnFocus();
        if (isDirty_ && IsActiveAndEnabled)
            OnInitialized(false);
    }

    protected override void OnUnfocus()
    {
        base.OnUnfocus();
        uiQuestDaily.OnUnfocus();
        uiQuestLiveEvents.OnUnfocus();
    }

    protected override void Detach()
    {
        // The manager's event would otherwise go on calling FollowEvent on a page that has been
        // detached.
        ShowPleaseWait(false);
        LiveEventsSubManager.instance?.onInitialized -= FollowEvent;
    }

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        var (screen, room, head) = Build.Page<UIQuestView>(Asset, "MainView/Quests/Title");
        // The back button must not call Close directly, as that would go past the wait for the
        // server.
        head.Back.Clicked.Remove(screen.Close);
        head.Back.Clicked.Add(screen.OnCloseButtonClick);
        screen.HoldPurses(head);
        var list = Build.Scroller(room, 0);
        (screen.uiQuestDaily, screen.uiQuestLiveEvents) = (UIQuestDaily.Make(list), UIQuestLiveEvents.Make(list));
        screen.loadingPanel = Build.Icon(room, Look.Thing("QuestPoints"), Sizes.ResultCell).Arriving(from: 0.4f).GameObject;
        screen.inputBlocker = Blocker(room);
        return screen.GameObject;
    }

    IEnumerator DelayLoad(float delay)
    {
        // Both conditions must be met: with a delay of 0.5 and a manager ready after 0.2 seconds
        // it ends at 0.5, with one ready after 2 seconds it ends at 2. A missing manager counts as
        // not ready.
        for (double end = Time.Real + delay; Time.Real < end || QuestSubManager.instance?.IsInit() != true;)
            yield return null;
        loadingPanel.SetActive(false);
        uiQuestDaily.Initialize();
        // Each reload comes through here. Taking the handler off before adding it leaves one
        // subscription, and taking off one that is not there does nothing.
        LiveEventsSubManager.instance?.onInitialized -= FollowEvent;
        LiveEventsSubManager.instance?.onInitialized += FollowEvent;
        ShowEvent(IsEventShown);
    }

    /// <summary>An event may begin or end while the page is open, and one that is over pays nothing here.</summary>
    void FollowEvent()
    {
        if (IsEventShown != uiQuestLiveEvents.GameObject.ActiveSelf)
            ShowEvent(IsEventShown);
    }

    void ShowEvent(bool isShown)
    {
        uiQuestLiveEvents.GameObject.SetActive(isShown);
        if (isShown)
            uiQuestLiveEvents.Initialize();
        else
            uiQuestLiveEvents.Unload();
    }

    IEnumerator DelayClose()
    {
        while (IsServerBusy)
            yield return null;
        // Clears the blocker and the wait screen before the page goes.
        SetIsLoading(false);
        Close();
    }
}
