/*
 * Looks four times a second, while the player is in the lobby, for an automatic popup that is due,
 * and puts it into the deep link line under an id of its own. The order of the checks is the order
 * of precedence. Loading, resuming, new player data and won battles feed the state that the checks
 * read. The popups use the same Queue and IsQueued for links of their own.
 */
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Util;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.DeepLink;
using Orvane.Zarkona.PvP;

namespace Orvane.MetaPopup;

/// <summary>
/// Decides in the lobby which popup that nobody asked for is due: terms, tracking, rating, a new team level, an offer.
/// It opens none itself; they wait in line until the player is free.
/// </summary>
public sealed class MetaPopupSubManager : MetaSubManager
{
    public const string Deeplink_Id_Tos = "MetaPopupSubManager.Tos";
    public const string Deeplink_Id_RateUs = "MetaPopupSubManager.RateUs";
    public const string Deeplink_Id_PlayerLevelUp = "MetaPopupSubManager.PlayerLevelUp";
    public const string Deeplink_Id_AppleATT = "MetaPopupSubManager.AppleATT";

    /// <summary>Seconds in the background after which coming back counts as arriving in the lobby.</summary>
    const double LongPause = 300;

    MetaPopupTOS tos = new();
    /// <summary>
    /// The team level up to which the player has been told of a rise; it moves on only in OnInit
    /// and QueueLevelUp.
    /// </summary>
    int cachedPlayerLvl;
    bool isPlayerLevelled;

    public MetaPopupSpecialOffers popupSpecialOffers => field ??= new();

    /// <summary>Popups wait until the first lessons are over.</summary>
    internal static bool IsPlayerSettled => DataManager.instance?.playerData is { } player && player.tutorialState?.IsBasicTutorialDone() != false;

    static bool IsInLobby => GameStateManager.instance?.GetGameState() == GameState.Main;

    public override void OnStart() => GameStateManager.instance?.onLoadingChanged += OnLoadingChanged;

    public override void OnApplicationResume()
    {
        if (FrameLoop.SecondsAway >= LongPause && IsInLobby)
            popupSpecialOffers.OnLoadingEndedInMain();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        GameStateManager.instance?.onLoadingChanged -= OnLoadingChanged;
    }

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        if (IsInLobby)
            CheckForPopups();
    }

    /// <summary>Puts one into the line at most.</summary>
    public void CheckForPopups()
    {
        // A popup that is ready but already in line fails its test, so the next kind gets its
        // chance. If terms and tracking are both due, the first pass queues the terms and the next
        // one tracking, while the terms still wait.
        if (tos.IsReady() && !IsQueued(Deeplink_Id_Tos))
            Queue(Deeplink_Id_Tos, tos.Execute);
        else if (MetaPopupAppleATT.IsReady() && !IsQueued(Deeplink_Id_AppleATT))
            Queue(Deeplink_Id_AppleATT, MetaPopupAppleATT.Execute);
        else if (MetaPopupRateUs.IsReady() && !IsQueued(Deeplink_Id_RateUs) && !MetaPopupRateUs.isExecuting)
            Queue(Deeplink_Id_RateUs, static () => MetaPopupRateUs.Execute(static () => DeepLinkManager.instance?.RemoveByDeepLinkId(Deeplink_Id_RateUs)));
        else if (isPlayerLevelled)
            QueueLevelUp();
        else if (popupSpecialOffers.IsCanShowSpecialOfferPopup())
            popupSpecialOffers.HandleShowSpecialOffer();
    }

    /// <summary>
    /// Without a link manager nothing counts as queued, and Queue does nothing.
    /// </summary>
    internal static bool IsQueued(string id) => DeepLinkManager.instance?.HasDeepLinkOfId(id) ?? false;

    internal static void Queue(string id, Action open, byte priority = DeepLink.PRIORITY_NORMAL) =>
        DeepLinkManager.instance?.InsertDeepLink(new DeepLinkGeneric(id, false, open, priority: priority));

    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        base.OnInit(metaManager, playerData);
        // OnInit can run more than once, and a second subscription would count each win twice. The
        // handler is static, so this also removes one that an earlier instance added.
        PvPManager.instance?.onWinGame -= OnGameWin;
        PvPManager.instance?.onWinGame += OnGameWin;
        (tos, cachedPlayerLvl, isPlayerLevelled) = (new(), playerData.GetTeamLevel(), false);
    }

    protected override void OnPlayerDataChanged(PlayerData? playerData)
    {
        base.OnPlayerDataChanged(playerData);
        // Once set, the flag stays until the popup is queued, even if later data arrives. Any
        // difference from the remembered level sets it; missing data leaves it alone.
        isPlayerLevelled |= playerData != null && playerData.GetTeamLevel() != cachedPlayerLvl;
    }

    void QueueLevelUp()
    {
        // Copied because the screen opens later, when the field has moved on. From level 4 to 6,
        // the screen gets 4, the field becomes 6, and one screen covers both steps.
        int oldLevel = cachedPlayerLvl;
        Queue(Deeplink_Id_PlayerLevelUp, () => UIOverlayManager.instance?.OpenLevelUpScreen(oldLevel));
        (isPlayerLevelled, cachedPlayerLvl) = (false, DataManager.instance?.playerData?.GetTeamLevel() ?? oldLevel);
    }

    void OnLoadingChanged(bool isLoading)
    {
        // Only the end of loading in the lobby counts as an arrival. It opens the time window for
        // offers and lets the terms be asked again.
        if (isLoading || !IsInLobby)
            return;
        popupSpecialOffers.OnLoadingEndedInMain();
        tos.OnLobbyEntered();
    }

    static void OnGameWin(PvPResult result)
    {
        if (result.isVictory)
            MetaPopupRateUs.OnWinGame();
    }
}
