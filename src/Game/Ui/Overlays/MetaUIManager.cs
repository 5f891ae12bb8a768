using System.Globalization;
using System.Numerics;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI.LoadingScreen;
using Orvane.Zarkona;
using Orvane.Zarkona.DeepLink;

namespace Orvane.UI.MetaUI;

/// <summary>
/// Holds what all screens share: cameras, the foreground canvas, input and the wipe. On a return to the lobby it also
/// makes sure, every five minutes at most, that the game's data is still the server's.
/// </summary>
public sealed class MetaUIManager : Component
{
    const string CheckTimeKey = "CHECK_DATA_TIME";

    static readonly TimeSpan checkInterval = TimeSpan.FromMinutes(5);

    /// <summary>Over all screens.</summary>
    public Canvas foregroundCanvas = null!;

    public EventSystem eventSystem = null!;

    /// <summary>Draws the screens, unless they lie behind a blur.</summary>
    public Camera metaCamera = null!;

    /// <summary>Draws what is on the layer "Overlays", over the screens.</summary>
    public Camera overlayCamera = null!;

    public ScreenWipe screenWipe = null!;

    /// <summary>Has the news offered once.</summary>
    public bool m_showNews;

    bool isInitChecked, m_isSharing;
    Action? m_shareDoneCallback;

    public static MetaUIManager? instance => MetaManager.instance?.metaUiManager;

    /// <summary>Says in a few floating words why something was refused.</summary>
    public static void DisplayErrorFloatingText(string text, Vector3? position = null)
    {
        UIUtil.AddFloatingText(text, 1.5f, 1, position);
        AudioManagerMeta.PlaySFX(SFX.ButtonInvalid);
    }

    public void BlurMainCamera(bool toBlur) => Camera.Main?.Blur = toBlur;

    public bool IsCameraBlurred() => Camera.Main is { Blur: true };

    public void OnStartLoadingLevel() => LoadingScreenManager.instance?.SetLoadingScreenDisplay(true);

    /// <summary>Each time the lobby has been entered.</summary>
    public void PerformUpdates(bool isData, bool isFBChecks, bool isRatingCheck, bool isNewsCheck, bool isWaitForOverlay)
    {
        if (isData)
            DataUpdates();
        ShowUISequenceCallback(false);
    }

    /// <summary>Data that has changed on the server cannot be swapped in place: the game starts anew.</summary>
    public void DataUpdates()
    {
        if (!IsCheckDataFiles() || OrvRestAPI.instance == null)
            return;
        StaticDataLoader.GetGameDataChecksums(checksums =>
        {
            if (checksums == null)
                return;
            if (StaticDataService.IsMatchCheckSums(checksums))
                SetDataChecked();
            else
                MetaManager.AskToRestart("Updater/ServerDataText", title: "Updater/ServerDataTitle", mode: UIDialogGeneric.Mode.Alert);
        });
    }

    public bool IsCheckDataFiles() =>
        !isInitChecked || !DateTimeOffset.TryParse(Preferences.Shared.GetString(CheckTimeKey), CultureInfo.InvariantCulture, out var last)
        || (Device.Clock.GetUtcNow() - last).Duration() > checkInterval;

    public void SetDataChecked() => Preferences.Shared.SetString(CheckTimeKey, Device.Clock.GetUtcNow().ToString("o", CultureInfo.InvariantCulture));

    public void ShowUISequenceCallback(bool isFirstOverlay)
    {
        if (!m_showNews)
            return;
        m_showNews = false;
        DeepLinkManager.instance?.InsertDeepLink(new DeepLinkLoadNews());
    }

    public void Share(Action? doneCallback) => Share(null, null, null, null, null, doneCallback);

    /// <summary>A desktop shares through its clipboard.</summary>
    public void Share(string? shareText, string? imagePath, string? url, string? alternativeText, string? subject, Action? doneCallback)
    {
        if (m_isSharing)
        {
            Log.Error("[MetaUIManager] Already sharing");
            return;
        }
        (m_isSharing, m_shareDoneCallback) = (true, doneCallback);
        if ($"{shareText ?? alternativeText} {url}".Trim() is { Length: > 0 } text)
            Clipboard.Text = text;
        OnDoneSharing();
    }

    public void OnDoneSharing()
    {
        var done = m_shareDoneCallback;
        (m_isSharing, m_shareDoneCallback) = (false, null);
        done?.Invoke();
    }

    protected override void OnCreated()
    {
        OnStartLoadingLevel();
        GameStateManager.instance?.onGameStateChanged += OnGameStateChanged;
    }

    protected override void OnDestroyed() => GameStateManager.instance?.onGameStateChanged -= OnGameStateChanged;

    protected override void OnApplicationPause(bool paused)
    {
        if (!paused && GameStateManager.instance?.GetGameState() == GameState.Main)
            PerformUpdates(true, false, false, true, false);
    }

    void OnGameStateChanged(GameState oldGameState, GameState newGameState) => isInitChecked |= newGameState == GameState.Main;
}
