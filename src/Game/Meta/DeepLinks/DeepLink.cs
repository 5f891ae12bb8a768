using Orvane.Mordrel.GameStateManagement;

namespace Orvane.Zarkona.DeepLink;

/// <summary>Something that is to happen as soon as the player is free for it, and the conditions that say when that is.</summary>
public class DeepLink
{
    // The lower, the sooner.
    public const byte PRIORITY_CORE_SYS_ACTION_HIGHEST = 10;
    public const byte PRIORITY_TUTORIAL_HIGHER = 50;
    public const byte PRIORITY_SUB_SYS_ACTION_HIGH = 100;
    public const byte PRIORITY_NORMAL = 150;
    public const byte PRIORITY_LOW = 200;
    public const byte PRIORITY_VERY_LOW = 225;

    public static readonly DeepLinkCondition[] Condition_MainView_NotLoading_NoTutorial_NoPendingAPI =
        [.. Undisturbed(new DeepLinkConditionMainViewOverlay()), new DeepLinkConditionUIOverlayNotTransitioning()];

    public static readonly DeepLinkCondition[] Condition_MainOrMapView_NotLoading_NoTutorial_NoPendingAPI =
        [.. Undisturbed(new DeepLinkConditionMainOrMapViewOverlay()), new DeepLinkConditionUIOverlayNotTransitioning()];

    public static readonly DeepLinkCondition[] Condition_MainMapOrSummonView_NotLoading_NoTutorial_NoPendingAPI =
        Undisturbed(new DeepLinkConditionMetaOverlays(DeepLinkConditionMainViewOverlay.MainViews));

    public static readonly DeepLinkCondition[] Condition_NotLoading_NoTutorial_NoPendingAPI = Undisturbed();

    public static readonly DeepLinkConditionGameState conditionGameStateMain = new(GameState.Main);

    /// <summary>As a rule the same for all links of a class.</summary>
    public string deepLinkId;
    public readonly byte priority;
    public DeepLinkCondition[]? executeCondition;
    /// <summary>In other states of the game the link is dropped.</summary>
    public DeepLinkConditionGameState? gameStateCondition;
    /// <summary>The link is dropped unless these hold whenever a screen comes to the front.</summary>
    public DeepLinkCondition[]? isValidOnOverlayFocus;
    /// <summary>While it has to wait, later links may pass it.</summary>
    public bool isSkippable;
    public Action? onDoAction;
    /// <summary>It runs as it is handed in, if it can.</summary>
    public bool isEvalOnInsert;
    /// <summary>Else it takes the place of waiting links with its id.</summary>
    public bool isCanHaveDuplicates;

    public DeepLink(DeepLinkCondition[]? executeCondition, Action? onDoAction = null, byte priority = PRIORITY_NORMAL,
        DeepLinkConditionGameState? gameStateCondition = null, DeepLinkCondition[]? isValidOnOverlayFocus = null,
        bool isEvalOnInsert = false, bool isSkippable = false)
    {
        deepLinkId = GetType().FullName!;
        (this.executeCondition, this.onDoAction, this.priority) = (executeCondition, onDoAction, priority);
        (this.gameStateCondition, this.isValidOnOverlayFocus) = (gameStateCondition, isValidOnOverlayFocus);
        (this.isEvalOnInsert, this.isSkippable) = (isEvalOnInsert, isSkippable);
    }

    public bool IsValidInGameState(GameState curGameState) => gameStateCondition?.IsValid(curGameState) ?? true;

    public bool IsValidOnOverlayFocus() => AreReady(isValidOnOverlayFocus, DeepLinkManager.noSkip);

    /// <param name="toIgnore">Classes of conditions that do not count this time.</param>
    public bool IsExecute(Type[]? toIgnore = null) => AreReady(executeCondition, toIgnore ?? DeepLinkManager.noSkip);

    public bool IsSkippable() => isSkippable;

    public bool IsEvalOnInsert() => isEvalOnInsert;

    public virtual void DoAction() => onDoAction?.Invoke();

    static bool AreReady(DeepLinkCondition[]? conditions, Type[] toIgnore)
    {
        foreach (var condition in conditions ?? [])
            if (Array.IndexOf(toIgnore, condition.GetType()) < 0 && !condition.IsReady())
                return false;
        return true;
    }

    static DeepLinkCondition[] Undisturbed(params DeepLinkCondition[] inFront) =>
    [
        new DeepLinkConditionBrowserNotOpen(), .. inFront, new DeepLinkConditionNotLoading(),
        new DeepLinkConditionNotTutorialLock(), new DeepLinkConditionNoRestAPIRequests(),
    ];
}
