/*
 * Defines the concrete links that wait in the line of DeepLinkManager. Each class hands its
 * conditions, priority and game state to the base constructor and does its work in DoAction, which
 * the manager calls once the conditions hold. Ids come from the class, so a new link replaces a
 * waiting one of its kind; only DeepLinkGeneric takes its id from the caller. A revenge needs two
 * links, the first of which queues the second.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.DeepLink;

/// <summary>Any action that waits for the bare lobby, under an id of its owner's choice.</summary>
public sealed class DeepLinkGeneric : DeepLink
{
    /// <summary>
    /// Separate from onDoAction, which the constructor leaves null; if that is set later, both run,
    /// this one first.
    /// </summary>
    readonly Action? doCallback;

    /// <param name="gameStateConditionOverride">Without it, the link is dropped when the lobby is left.</param>
    public DeepLinkGeneric(string deepLinkId, bool isCanHaveDuplicates, Action? doCallback,
        DeepLinkConditionGameState? gameStateConditionOverride = null, byte priority = PRIORITY_LOW + 1)
        : base(Condition_MainOrMapView_NotLoading_NoTutorial_NoPendingAPI, null, priority, gameStateConditionOverride ?? conditionGameStateMain) =>
        (this.deepLinkId, this.isCanHaveDuplicates, this.doCallback) = (deepLinkId, isCanHaveDuplicates, doCallback);

    public override void DoAction()
    {
        doCallback?.Invoke();
        base.DoAction();
    }
}

/// <summary>
/// At 99 it goes just ahead of links at 100, and those behind may pass while it waits.
/// </summary>
public sealed class DeepLinkLoadNews() : DeepLink(Condition_MainOrMapView_NotLoading_NoTutorial_NoPendingAPI, null,
    PRIORITY_SUB_SYS_ACTION_HIGH - 1, conditionGameStateMain, isSkippable: true)
{
    public override void DoAction()
    {
        GameNewsManager.instance?.LoadNews();
        base.DoAction();
    }
}

public sealed class DeepLinkShowNews() : DeepLink(Condition_MainView_NotLoading_NoTutorial_NoPendingAPI, null,
    PRIORITY_SUB_SYS_ACTION_HIGH - 1, conditionGameStateMain, isSkippable: true)
{
    public override void DoAction()
    {
        GameNewsManager.instance?.ShowNews();
        base.DoAction();
    }
}

/// <summary>Leads from wherever the player is in the lobby to its battle page, and starts a revenge there.</summary>
public sealed class DeepLinkRevenge(ulong historyId) : DeepLink(Condition_NotLoading_NoTutorial_NoPendingAPI, null,
    PRIORITY_CORE_SYS_ACTION_HIGHEST, conditionGameStateMain, isSkippable: true)
{
    public readonly ulong historyId_ = historyId;

    public override void DoAction()
    {
        base.DoAction();
        UIOverlayController.instance?.ClearOverlays();
        UIOverlayManager.instance?.OpenMainView(false)?.SetPage(UIMainView.Page.Battle, true);
        // Queued rather than called, because the view just opened may still be in transition.
        DeepLinkManager.instance?.InsertDeepLink(new DeepLinkRevengeStart(historyId_));
    }
}

/// <summary>
/// Not skippable, so nothing behind it can run before the revenge has started.
/// </summary>
public sealed class DeepLinkRevengeStart(ulong historyId) : DeepLink(Condition_MainView_NotLoading_NoTutorial_NoPendingAPI, null,
    PRIORITY_CORE_SYS_ACTION_HIGHEST, conditionGameStateMain)
{
    public readonly ulong historyId_ = historyId;

    public override void DoAction()
    {
        base.DoAction();
        (UIMainView.instance?.GetPage(UIMainView.Page.Battle) as UIMainPageBattle)?.StartRevenge(historyId_);
    }
}

/// <summary>
/// Without conditions it is ready at its turn, but it still waits for loading and screen
/// transitions to end.
/// </summary>
public sealed class DeepLinkGotoStore() : DeepLink(null, null, PRIORITY_CORE_SYS_ACTION_HIGHEST, conditionGameStateMain)
{
    public override void DoAction()
    {
        base.DoAction();
        UIOverlayManager.instance?.OpenMarket();
    }
}

/// <summary>Shows a page in the system's browser, at once.</summary>
public sealed class DeepLinkExternalURL(string url) : DeepLink(null, null, PRIORITY_CORE_SYS_ACTION_HIGHEST, isEvalOnInsert: true)
{
    public override void DoAction()
    {
        // Runs inside InsertDeepLink without entering the line, so an exception here reaches the
        // caller.
        Device.Open(url);
        base.DoAction();
    }
}

/// <summary>
/// At 201 it lets links up to 200 go first.
/// </summary>
public sealed class DeepLinkFeedback() : DeepLink(Condition_MainOrMapView_NotLoading_NoTutorial_NoPendingAPI, null, PRIORITY_LOW + 1, conditionGameStateMain)
{
    public override void DoAction()
    {
        Orvnae.MetaPopup.MetaPopupFeedback.Execute();
        base.DoAction();
    }
}
