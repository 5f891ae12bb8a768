using System.Collections;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.DeepLink;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Tutorial;

namespace Orvane.Zarkona.Arena;

/// <summary>
/// Shows in the lobby that the player has reached a new arena or milestone, and then tells the server, which pays for it.
/// It is due until the server has noted it, so it is shown once however the game is left.
/// </summary>
public static class ArenaPromotionDialogDisplay
{
    public const string DialogLinkId = "ARENA_PROMOTION_DIALOG", DisplayLinkId = "ARENA_PROMOTION_DISPLAY";

    const byte Priority = 150;

    /// <summary>After a claim that did not count, or the same celebration would follow at once.</summary>
    static GrowingPause? pause;

    static ArenaPromotionDialogDisplay() => RestartHelper.AtEveryRestart(static () => pause = null);

    static PvPManager? Service => PvPManager.instance is { } service && service.IsInit() ? service : null;

    static int LastPromoted => CurrentPlayer.data?.pvpPlayerDataObject?.lastPromoteMMR ?? 0;

    public static bool IsNeedExecute()
    {
        GetPromoteFromTo(out int fromTier, out int toTier);
        return GetDialogToExecute() != null || fromTier > 0 && toTier > 0;
    }

    public static ArenaPromotionDialog? GetDialogToExecute() =>
        Service is { } service && service.GetMmr() > LastPromoted && ArenaPromotionDialogData.GetData()?.GetDialog(service.GetMmr()) is { } reached
        && reached.trophies > LastPromoted ? reached : null;

    /// <summary>Both are -1 unless a higher arena has been reached.</summary>
    public static void GetPromoteFromTo(out int fromTier, out int toTier) => (fromTier, toTier) =
        Service is { } service && service.GetMmr() > LastPromoted
        && service.GetArenaTier(LastPromoted) is { } from && service.GetArenaTier() is { } to && from.tier < to.tier ? (from.tier, to.tier) : (-1, -1);

    /// <summary>Has a promotion that is due wait its turn among the lobby's popups.</summary>
    public static void Execute()
    {
        if (MetaTutorialManager.instance is not { isTutorialLock: false } || pause is { IsOver: false } || DeepLinkManager.instance is not { } links
            || links.HasDeepLinkOfId(DialogLinkId) || links.HasDeepLinkOfId(DisplayLinkId) || !IsNeedExecute())
            return;
        links.InsertDeepLink(new DeepLinkGeneric(GetDialogToExecute() != null ? DialogLinkId : DisplayLinkId, false,
            static () => MetaManager.instance?.StartTask(Celebrate()), priority: Priority));
    }

    /// <summary>The callback gets an error, or what was granted, if anything.</summary>
    public static void ServerClaimPromotion(int trophies, Action<string?, LootData.Chest[]?>? done) =>
        ServerAction.Send("ArenaPromotion", null, new() { ["trophies"] = trophies }, (error, reply) =>
        {
            Reply.UpdatePlayer(reply);
            done?.Invoke(error, Reply.Record<LootData.Chest[]>(reply, "lootsGranted"));
        }, ServerAction.AllErrors, isLoadingIcon: true);

    static IEnumerator Celebrate()
    {
        // Trophies may have been lost while it waited.
        if (!IsNeedExecute())
            yield break;
        var milestone = GetDialogToExecute();
        yield return Lesson.Run(milestone != null ? "ArenaPromotionDialogDisplay" : "ArenaPromotionDisplay", Show(milestone), holdsInput: false);
    }

    static IEnumerator Show(ArenaPromotionDialog? milestone)
    {
        GetPromoteFromTo(out int fromTier, out int toTier);
        int trophies = Math.Max(milestone?.trophies ?? 0, CurrentPlayer.season?.GetArenaTier(toTier)?.trophies ?? 0);
        var screen = fromTier < toTier ? UIOverlayManager.instance?.OpenArenaPromotionView(fromTier, toTier) : null;
        while (screen != null && UIOverlayController.instance is { } screens && screens.GetAllOpenedOverlays().Contains(screen))
            yield return null;
        MetaTutorialSharedUtil.HoldInput(true);
        if (milestone?.dialog is { } talk)
            yield return MetaTutorialSharedUtil.Overlay.ShowDialogSequence(talk);
        bool isAnswered = false;
        ServerClaimPromotion(trophies, (_, loot) =>
        {
            isAnswered = true;
            if (LastPromoted < trophies)
                (pause ??= new(60, 3600)).Begin();
            if (loot is { Length: > 0 })
                LootGainManager.instance?.PlayLootGain(loot, tryFlyup: false);
        });
        yield return MetaTutorialSharedUtil.Until(() => isAnswered);
    }
}
