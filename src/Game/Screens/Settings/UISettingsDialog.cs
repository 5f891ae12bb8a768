using Orvane.AccountManagement;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;

namespace Orvane.UI.MetaUI;

/// <summary>
/// Music and sound, name and language, and the pages to read. It opens in the lobby, in a battle and over the start screen;
/// what has nowhere to lead just then is not shown.
/// </summary>
public sealed partial class UISettingsDialog : UIOverlayDialog<UISettingsDialog>
{
    public GameObject? socialGroup, gameGroup, termsGroup, nameRow, languageRow;
    public Label? versionText, nameText, languageText;
    public UIToggle? musicToggle, sfxToggle;
    public Image? soundSign;
    public UIButton? accountRecoveryButton;
    public UIButton? changeNameButton, languageButton, helpButton, forumsButton, termsButton, privacyButton, creditsButton;
    public UIButton? facebookButton, instagramButton, youtubeButton, twitterButton;
    public UIButton? newsButton;

    /// <summary>Every control that opens a page, with that page's address as it is now.</summary>
    (UIButton? Button, string? Address)[] Links => ABTestManager.Current is var data ?
    [
        (facebookButton, Or(data.facebookLink, ClientData.DefaultFacebookLink)), (instagramButton, Or(data.instragramLink, ClientData.DefaultInstagramLink)),
        (youtubeButton, data.youtubeLink), (twitterButton, data.twitterLink), (forumsButton, Or(data.forumsLink, ClientData.DefaultForumLink)),
        (helpButton, ServerPages.Help), (creditsButton, ServerPages.Credits),
        (termsButton, PolicyManager.instance?.termsOfServiceURL), (privacyButton, PolicyManager.instance?.privacyPolicyURL),
    ] : [];

    /// <summary>Only pages of the web: the addresses come from outside, and the system would as gladly start a program.</summary>
    public static void OpenURL(string? url)
    {
        if (IsPage(url))
            Device.Open(url!);
        else
            Log.Error("[UISettingsDialog].OpenURL(): Invalid URL");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        musicToggle?.onValueReallyChanged.Add(static (_, isOn) => AudioManagerMeta.SetMusicMute(!isOn, true));
        sfxToggle?.onValueReallyChanged.Add((_, isOn) =>
        {
            AudioManagerMeta.SetSfxMute(!isOn, true);
            soundSign?.Sprite = Look.Piece(isOn ? "Sign_Sound" : "Sign_Sound_Off");
        });
        changeNameButton?.onClick.Add(() => OpenAbove(UINameChangeDialog.Prefab));
        languageButton?.onClick.Add(() => OpenAbove(UILanguageSelection.Prefab));
        newsButton?.onClick.Add(static () => GameNewsManager.instance?.ShowNews());
        accountRecoveryButton?.onClick.Add(static () => OrvAuthService.instance?.LoadAccountSelection());
        foreach (var (button, _) in Links)
            button?.onButtonClick.Add(pressed => OpenURL(Array.Find(Links, link => link.Button == pressed).Address));
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        musicToggle?.isOn = !AudioManagerMeta.GetMusicMute();
        sfxToggle?.isOn = !AudioManagerMeta.GetSfxMute();
        versionText?.Text = OrvRestAPI.GetVersionString();
        InitUI();
    }

    protected override void OnFocus()
    {
        base.OnFocus();
        nameText?.Text = CurrentPlayer.data?.playerName ?? "";
        languageText?.Text = LanguageManager.GetLanguageDisplayName(LanguageManager.GetCurrentLanguage()) ?? "";
    }

    static string Or(string? link, string fallback) => string.IsNullOrEmpty(link) ? fallback : link;

    static bool IsPage(string? url) => Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is "http" or "https";

    void InitUI()
    {
        var states = GameStateManager.instance!;
        bool isInLobby = states.GetGameState() == GameState.Main;
        (isOverrideLayer, overrideLayer) = (!isInLobby, Layer.Notifications);
        // Over the start screen it lies with the alerts, and so still under one that comes up.
        isOverrideSortLayer = states.isLoading;
        if (isOverrideSortLayer)
            canvas!.SortingLayer = SortingLayer.ForegroundVFX;
        nameRow?.SetActive(!states.isLoading && CurrentPlayer.data != null);
        // Another language starts the game anew, which would lose the battle. A lesson's comes again.
        languageRow?.SetActive(states.GetGameState() != GameState.Battle || CurrentPlayer.data?.tutorialState?.IsBasicTutorialDone() == false);
        // Another player starts it anew too.
        accountRecoveryButton?.Transform.Parent!.GameObject.SetActive(isInLobby && !states.isLoading);
        accountRecoveryButton?.buttonState = ABTestManager.Current.isAccountRecoveryEnabled ? ButtonState.Normal : ButtonState.Disabled;

        foreach (var (button, address) in Links)
            button?.GameObject.SetActive(IsPage(address));
        newsButton?.GameObject.SetActive(!states.isLoading && GameNewsManager.instance?.IsAvailable() == true);
        socialGroup?.SetActive(isInLobby && IsAnyShown(facebookButton, instagramButton, youtubeButton, twitterButton));
        termsGroup?.SetActive(IsAnyShown(termsButton, privacyButton));

        static bool IsAnyShown(params UIButton?[] buttons) => buttons.Any(button => button != null && button.GameObject.ActiveSelf);
    }

    void OpenAbove(OrvAssetPrefab prefab)
    {
        if (UIOverlayController.instance!.CreateOverlay<UIOverlay>(prefab, isRoot: true) is not { } next)
            return;
        (next.isOverrideLayer, next.overrideLayer, next.isBlockedByLoad) = (isOverrideLayer, overrideLayer, isBlockedByLoad);
        if (next.isOverrideSortLayer = isOverrideSortLayer)
            next.canvas!.SortingLayer = canvas!.SortingLayer;
        next.Open();
    }
}
