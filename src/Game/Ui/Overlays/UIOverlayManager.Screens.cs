/*
 * Pairs the templates of the shared screens with the calls that show them. Most calls go through
 * Open, whose callback hands the screen its arguments before it opens, so a screen can rely on
 * them from its first moment. The main view and the tooltip manager go through their own static
 * Open instead, and the options menu is only created. A result may be null, for instance when
 * there is no overlay controller, so callers must check it.
 */
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Leaderboard;
using Orvane.Zarkona.PvP;

namespace Orvane.UI.MetaUI;

/// <summary>The shared screens: a template and an operation for each.</summary>
public sealed partial class UIOverlayManager
{
    public OrvAssetPrefab uiMainViewPrefab = new(UIMainView.Bundle, UIMainView.Asset);
    public OrvAssetPrefab uiLevelUpScreen = new(UILevelUpScreen.Bundle, UILevelUpScreen.Asset);
    public OrvAssetPrefab settingsPrefab = UISettingsDialog.Prefab;
    public OrvAssetPrefab mailboxViewPrefab = UIMailboxView.Prefab;
    public OrvAssetPrefab nameChangeDialogPrefab = UINameChangeDialog.Prefab;
    public OrvAssetPrefab playerProfilePrefab = UIPlayerProfileView.Prefab;
    public OrvAssetPrefab uiUnitInfoPrefab = UIHeroInfo.Prefab;
    public OrvAssetPrefab arenaPathPrefab = new(UIArenaRewardPath.Bundle, UIArenaRewardPath.Asset);
    /// <summary>
    /// The info dialog and the promotion view share the reward path's bundle; only their asset
    /// names differ.
    /// </summary>
    public OrvAssetPrefab arenaInfoPrefab = new(UIArenaRewardPath.Bundle, UIArenaInfoDialog.Asset);
    public OrvAssetPrefab arenaPromotionPrefab = new(UIArenaRewardPath.Bundle, UIArenaPromotionView.Asset);
    public OrvAssetPrefab battlePassPrefab = new(UIBattlePassView.Bundle, UIBattlePassView.Asset);
    public OrvAssetPrefab battleLogPrefab = new(UIPvPFullHistory.Bundle, UIPvPFullHistory.Asset);
    /// <summary>
    /// Taken from the full history's bundle, not from one of its own.
    /// </summary>
    public OrvAssetPrefab defendHistoryPrefab = new(UIPvPFullHistory.Bundle, UIPvPDefendHistory.Asset);
    public OrvAssetPrefab leaderboardRankChangePrefab = UILeaderboardRankChangeView.Prefab;
    public OrvAssetPrefab uiOptionsMenuPrefab = DialogTemplates.OptionsMenu;
    public OrvAssetPrefab tooltipPrefab = TooltipTemplates.Manager;
    public OrvAssetPrefab gameNewsPrefab = new(UIOverlayWebView.Bundle, UIOverlayWebView.Asset);

    public UIMainView? OpenMainView(bool isInstant) => UIMainView.Open(uiMainViewPrefab, isInstant);

    /// <summary>
    /// The new level is read from the player's data, so that data must be up to date before the
    /// call. With oldLevel 7 and a teamLvl of 8 the screen gets 7 and 8; without data it gets 7 and
    /// 7, and shows no rise.
    /// </summary>
    public UILevelUpScreen? OpenLevelUpScreen(int oldLevel) =>
        Open<UILevelUpScreen>(uiLevelUpScreen, screen => screen.Initialize(oldLevel, CurrentPlayer.data?.teamLvl ?? oldLevel));

    /// <summary>Not opened: its caller fills it first.</summary>
    public UIButtonOptionsMenu? CreateOptionsMenu() => UIOverlayController.instance?.CreateOverlay<UIButtonOptionsMenu>(uiOptionsMenuPrefab, isRoot: true);

    public UITooltipManager? OpenTooltipManager() => UITooltipManager.Open(tooltipPrefab, isInstant: true);

    public UIOverlayWebView? OpenWebView() => Open<UIOverlayWebView>(gameNewsPrefab);

    /// <param name="isInteractable">For the player's own heroes: it can be levelled up and sent into the team.</param>
    public UIHeroInfo? OpenUnitInfo(IUnit? unit, bool isInteractable) =>
        unit == null ? null : Open<UIHeroInfo>(uiUnitInfoPrefab, screen => screen.SetPlayerUnit(unit, isInteractable));

    public UISettingsDialog? OpenSettings() => Open<UISettingsDialog>(settingsPrefab);

    public UIMailboxView? OpenMailbox() => Open<UIMailboxView>(mailboxViewPrefab);

    public UINameChangeDialog? OpenNameChangeDialog() => Open<UINameChangeDialog>(nameChangeDialogPrefab);

    /// <summary>
    /// The numeric uid and the text id each have their own overload, and SetPlayer is chosen by the
    /// same type. Both use one template.
    /// </summary>
    public UIPlayerProfileView? OpenPlayerProfile(uint playerUid) => Open<UIPlayerProfileView>(playerProfilePrefab, screen => screen.SetPlayer(playerUid));

    public UIPlayerProfileView? OpenPlayerProfile(string playerId) => Open<UIPlayerProfileView>(playerProfilePrefab, screen => screen.SetPlayer(playerId));

    public UIArenaRewardPath? OpenArenaPath() => Open<UIArenaRewardPath>(arenaPathPrefab);

    /// <summary>
    /// Only the tier is given; the two nulls leave the dialog's other arguments empty.
    /// </summary>
    public UIArenaInfoDialog? OpenArenaInfoDialog(ArenaTier arenaTier) =>
        Open<UIArenaInfoDialog>(arenaInfoPrefab, screen => screen.Initialize(arenaTier, null, null));

    public UIArenaPromotionView? OpenArenaPromotionView(int prevTier, int newTier) =>
        Open<UIArenaPromotionView>(arenaPromotionPrefab, screen => screen.Initialize(prevTier, newTier));

    public UIPvPFullHistory? OpenBattleLog() => Open<UIPvPFullHistory>(battleLogPrefab);

    public UIPvPDefendHistory? OpenDefendHistory() => Open<UIPvPDefendHistory>(defendHistoryPrefab);

    /// <summary>
    /// The player's uid is added here, read when the screen is prepared, so callers pass only the
    /// board, the two ranks and the tier, which may be null.
    /// </summary>
    public UILeaderboardRankChangeView? OpenLeaderboardRankChangeView(DynamicLeaderboardInfo leaderboardInfo, short startRank, short endRank,
        OrvLeaderboardTierClient? tierInfo) => Open<UILeaderboardRankChangeView>(leaderboardRankChangePrefab,
        screen => screen.Initialize(leaderboardInfo, startRank, endRank, CurrentPlayer.uid, tierInfo));

    public UIBattlePassView? OpenBattlePassView() => Open<UIBattlePassView>(battlePassPrefab);
}
