/*
 * Fetches the address of the news page once the server and player data are ready, then takes the
 * page through the steps of BrowserState. LoadNews starts the quiet path: NewsPage reports the
 * page as loaded, OnUpdate counts down a short buffer, and a deep link is queued to show it.
 * ShowNews jumps straight to Opened, which puts the page on a web view overlay and loads it if
 * that has not been done. GotoBrowserState guards the order of steps, and a change of game state
 * closes whatever is under way.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.DeepLink;
using Orvane.Zarkona.Localize;

namespace Orvane.Zarkona;

/// <summary>
/// Asks the server where the news are, and shows them: at once on demand, or loaded ahead and then as soon as the lobby
/// is free. Each showing is counted on the device.
/// </summary>
public sealed class GameNewsManager : SceneSingleton<GameNewsManager>
{
    /// <summary>
    /// The numbers carry the order: GotoBrowserState lets a middle step in when it is exactly one
    /// above the current state, so reordering these breaks the path.
    /// </summary>
    public enum BrowserState { Closed = 0, LoadingPage = 1, LoadingPageBuffer = 2, WaitingToOpen = 3, Opened = 4 }

    const string ChecksumKey = "GAME_NEWS_MANAGER_CHECKSUM", CountKey = "GAME_NEWS_TIMES_SHOWN";

    string? newsChecksum, newsURL;
    UIOverlayWebView? webViewWidget;
    bool isHasShown;
    float transitionTime;

    public BrowserState state { get; private set; }

    /// <summary>The game draws the page itself.</summary>
    public static bool IsSupportWebView => true;

    /// <summary>
    /// The page reports here for both paths. A load finished while Opened asks for
    /// LoadingPageBuffer, which is not the next step, so the open overlay stays as it is; a failed
    /// one closes it.
    /// </summary>
    NewsPage webView => field ??= new(isLoaded => GotoBrowserState(isLoaded ? BrowserState.LoadingPageBuffer : BrowserState.Closed));

    public void Init() =>
        OrvRestAPI.InvokeRestAPI("GameNews", new() { ["language"] = LocalizationTable.CurrentLanguageCode }, GameNewsHandler, reqTokenOnError: false);

    /// <summary>
    /// An error keeps the address and checksum known before, and so does a reply that lacks one of
    /// them.
    /// </summary>
    public void GameNewsHandler(string? error, Dictionary<string, object?>? result)
    {
        if (!string.IsNullOrEmpty(error) || result == null)
            Log.Error("[GameNewsManager] News Error: " + error);
        else
            (newsChecksum, newsURL) = (Reply.Text(result, "newsChecksum") ?? newsChecksum, Reply.Text(result, "url") ?? newsURL);
    }

    public bool IsInitialized() => !string.IsNullOrEmpty(newsURL);

    public bool IsAvailable() => ABTestManager.Current.IsNewsEnabled() && IsSupportWebView && IsInitialized();

    public bool IsShowNews() => StaticDataLoader.IsDoneLoading() && ABTestManager.instance?.IsInit() == true && IsAvailable() && !isHasShown;

    public bool IsBrowserOpened() => ABTestManager.Current.IsNewsEnabled() && UIOverlayController.instance?.GetFrontOverlay() is UIOverlayWebView;

    /// <summary>
    /// The flag is set when loading is asked for, not when the page appears, so IsShowNews turns
    /// false from here on even if the page fails.
    /// </summary>
    public void LoadNews()
    {
        if (!IsAvailable())
            return;
        GotoBrowserState(BrowserState.LoadingPage);
        isHasShown = true;
    }

    public void ShowNews() => GotoBrowserState(BrowserState.Opened);

    /// <summary>
    /// Sets the state directly instead of through GotoBrowserState, because the overlay must go at
    /// once here and not by the ordinary Close.
    /// </summary>
    public void CloseBrowser()
    {
        if (Forget() is { isOpen: true } overlay)
            overlay.CloseInstant();
        state = BrowserState.Closed;
    }

    /// <summary>Open and closed can follow anything; the steps between come in their order or not at all.</summary>
    public void GotoBrowserState(BrowserState newState)
    {
        OrvDebug.Log("GameNewsManager.GotoBrowserState: " + newState);
        // From Closed (0), LoadingPage (1) passes and WaitingToOpen (3) is dropped. The state is
        // stored before the switch because Load can fail within its own call and come back here
        // with Closed, which must be the last word.
        if (newState is not (BrowserState.Closed or BrowserState.Opened) && newState != state + 1)
            return;
        (var before, state) = (state, newState);
        switch (newState)
        {
            case BrowserState.Closed:
                // A page that failed must not leave an empty dialog behind.
                if (Forget() is { isOpen: true } overlay)
                    overlay.Close();
                break;
            case BrowserState.LoadingPage:
                webView.Load(newsURL);
                break;
            case BrowserState.LoadingPageBuffer:
                transitionTime = ABTestManager.instance == null ? 0.25f : ABTestManager.Current.newsBufferSec;
                break;
            case BrowserState.WaitingToOpen:
                DeepLinkManager.instance?.InsertDeepLink(new DeepLinkShowNews());
                break;
            case BrowserState.Opened:
                // Coming from WaitingToOpen the page has already been fetched; from anywhere else
                // Open has to load it.
                Open(isLoaded: before == BrowserState.WaitingToOpen);
                break;
        }
    }

    protected override void OnStart()
    {
        GameStateManager.instance?.onGameStateChanged += OnGameStateChanged;
        StartTask(AskWhenPossible());
    }

    protected override void OnUpdate()
    {
        // The time runs down in this state alone, as the first condition stops the subtraction
        // otherwise. With 0.25 and frames of 0.1 it goes 0.15, 0.05, -0.05, so the third frame
        // moves on.
        if (state == BrowserState.LoadingPageBuffer && (transitionTime -= Time.Delta) < 0)
            GotoBrowserState(BrowserState.WaitingToOpen);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        GameStateManager.instance?.onGameStateChanged -= OnGameStateChanged;
    }

    IEnumerator AskWhenPossible()
    {
        // A server that cannot be reached is the start's to tell of.
        while (!OrvRestAPI.isInit || CurrentPlayer.data == null)
            yield return null;
        Init();
    }

    /// <summary>
    /// A page still loading may report later, but its LoadingPageBuffer is then refused, since the
    /// state is back at Closed.
    /// </summary>
    void OnGameStateChanged(GameState before, GameState now) => CloseBrowser();

    void OnOverlayClosed(UIOverlay overlay)
    {
        // It may have been asked for again while it was leaving.
        if (!overlay.isWanted)
            GotoBrowserState(BrowserState.Closed);
    }

    /// <summary>
    /// Unhooks the overlay before the caller closes it, so that its closing does not lead back into
    /// GotoBrowserState. Returns null when there was none.
    /// </summary>
    UIOverlayWebView? Forget()
    {
        (var overlay, webViewWidget) = (webViewWidget, null);
        if (overlay == null)
            return null;
        overlay.onClosed.Remove(OnOverlayClosed);
        webView.Hide();
        return overlay;
    }

    void Open(bool isLoaded)
    {
        // An overlay already on its way out is let go and a new one opened; one still wanted
        // stays, and the showing is not counted twice.
        if (webViewWidget is { isWanted: false })
            Forget();
        if (webViewWidget != null || (webViewWidget = UIOverlayManager.instance?.OpenWebView()) == null)
            return;
        webViewWidget.onClosed.Add(OnOverlayClosed);
        webView.Show(webViewWidget.webViewPanel);
        var kept = Preferences.Shared;
        // Counts showings per checksum: 3 becomes 4 while the news are the same, and new news
        // start at 1. The comparison must come before the new checksum is stored.
        kept.SetInt(CountKey, kept.GetString(ChecksumKey) == newsChecksum ? kept.GetInt(CountKey) + 1 : 1);
        kept.SetString(ChecksumKey, newsChecksum);
        kept.Save();
        if (!isLoaded)
            webView.Load(newsURL);
    }
}
