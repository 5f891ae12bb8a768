/*
 * Passes each press on to whatever does the work: screens go through UIOverlayManager.instance,
 * policy and help pages through Device.Open, the mute switches through AudioManagerMeta. It holds
 * no state, so a template may carry several copies. With no overlay manager alive, the screen
 * buttons do nothing. The gem and gold stores ask IsStoreOpen first; the other screens are passed
 * on without a check here.
 */
using Orvane.AccountManagement;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>What buttons in many templates do. A template adds it anywhere and hands its operations to its buttons and switches.</summary>
public sealed class UIOverlayButtonHelper : Component
{
    public void OpenSettings() => UIOverlayManager.instance?.OpenSettings();

    public void OpenMailbox() => UIOverlayManager.instance?.OpenMailbox();

    public void OpenBattleLog() => UIOverlayManager.instance?.OpenBattleLog();

    public void OpenLeaderboard() => UIOverlayManager.instance?.OpenLeaderboard(UIMainPageLeaderboard.TabType.Local, false);

    public void OpenBattlePass() => UIOverlayManager.instance?.OpenBattlePassView();

    public void OpenEvents() => UIOverlayManager.instance?.OpenEvents(false);

    public void OpenHeroCollection() => UIOverlayManager.instance?.OpenHeroCollection(false);

    public void OpenMarket() => UIOverlayManager.instance?.OpenMarket();

    public void OpenGemsStore()
    {
        if (IsStoreOpen())
            UIOverlayManager.instance?.OpenMarketGems();
    }

    public void OpenGoldStore()
    {
        if (IsStoreOpen())
            UIOverlayManager.instance?.OpenMarketGold();
    }

    public void OpenTermsOfService() => OpenPolicy(static policies => policies.termsOfServiceURL);

    public void OpenPrivacyPolicy() => OpenPolicy(static policies => policies.privacyPolicyURL);

    public void OpenHelpAndSupport() => Device.Open(ServerPages.Help);

    /// <summary>
    /// The switch says whether sound is on, the audio manager whether it is muted, hence the
    /// negation: true arrives as false.
    /// </summary>
    public void ToggleMusicMute(bool isUnmute) => AudioManagerMeta.SetMusicMute(!isUnmute, true);

    public void ToggleSfxMute(bool isUnmute) => AudioManagerMeta.SetSfxMute(!isUnmute, true);

    /// <summary>Says why, when it is not.</summary>
    static bool IsStoreOpen()
    {
        // Missing player data or tutorial state counts as done, so only a tutorial known to be
        // unfinished closes the store.
        bool isOpen = CurrentPlayer.data?.tutorialState?.IsBasicTutorialDone() ?? true;
        if (!isOpen)
            MetaUIManager.DisplayErrorFloatingText((StringParamLoc)"MainView/Market/CompleteTraining");
        return isOpen;
    }

    /// <summary>
    /// Takes a selector instead of a string, so the address is read only once the manager exists
    /// and is initialized; before that a press does nothing.
    /// </summary>
    static void OpenPolicy(Func<PolicyManager, string?> address)
    {
        if (PolicyManager.instance is { } policies && policies.IsInitialized())
            Device.Open(address(policies)!);
    }
}
