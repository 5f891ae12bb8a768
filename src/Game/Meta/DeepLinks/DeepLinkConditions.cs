using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.DeepLink;

/// <summary>One thing that a link waits for. It is asked in every frame.</summary>
public class DeepLinkCondition
{
    public virtual bool IsReady() => true;
}

public sealed class DeepLinkConditionBrowserNotOpen : DeepLinkCondition
{
    public override bool IsReady() => GameNewsManager.instance?.IsBrowserOpened() != true;
}

public sealed class DeepLinkConditionNotTutorialLock : DeepLinkCondition
{
    public override bool IsReady() => MetaTutorialManager.instance is not { isTutorialLock: true };
}

/// <summary>The game has no pause.</summary>
public sealed class DeepLinkConditionCoreGameNotPaused : DeepLinkCondition;

public sealed class DeepLinkConditionNotLoading : DeepLinkCondition
{
    public override bool IsReady() => GameStateManager.instance is { isLoading: false };
}

public sealed class DeepLinkConditionNoRestAPIRequests : DeepLinkCondition
{
    public override bool IsReady() => OrvRestAPI.instance is null or { hasPendingRequest: false, isAPIQueueEmpty: true };
}

public sealed class DeepLinkConditionUIOverlayNotTransitioning : DeepLinkCondition
{
    public override bool IsReady() => UIOverlayController.instance is { isTransitioning: false };
}

/// <summary>In the lobby, with a screen of one of these kinds in front.</summary>
public class DeepLinkConditionMetaOverlays(params Type[] overlayTypes) : DeepLinkCondition
{
    public override bool IsReady()
    {
        if (GameStateManager.instance?.GetGameState() != GameState.Main || UIOverlayController.instance?.GetFrontOverlay() is not { } front)
            return false;
        foreach (var type in overlayTypes)
            if (type.IsInstanceOfType(front))
                return true;
        return false;
    }
}

/// <summary>In the lobby, with nothing in front of it.</summary>
public class DeepLinkConditionMainViewOverlay() : DeepLinkConditionMetaOverlays(MainViews)
{
    internal static Type[] MainViews => [typeof(UIMainView)];
}

public sealed class DeepLinkConditionMainOrMapViewOverlay : DeepLinkConditionMainViewOverlay;

/// <summary>With no screen of exactly one of these classes in front.</summary>
public sealed class DeepLinkConditionNotOverlays(params Type[]? overlayTypes) : DeepLinkCondition
{
    public override bool IsReady() => UIOverlayController.instance is { } screens
        && (screens.GetFrontOverlay() is not { } front || Array.IndexOf(overlayTypes ?? [], front.GetType()) < 0);
}

/// <summary>In one of these states of the game.</summary>
public class DeepLinkConditionGameState(GameState gameStates) : DeepLinkCondition
{
    public readonly GameState gameStates = gameStates;

    public override bool IsReady() => GameStateManager.instance is { } states && IsValid(states.GetGameState());

    public virtual bool IsValid(GameState curGameState) => (curGameState & gameStates) != 0;
}

public sealed class DeepLinkConditionGameStateAll() : DeepLinkConditionGameState(GameState.Invalid)
{
    public override bool IsValid(GameState curGameState) => true;
}
