using Orvane.UI.MetaUI;

namespace Orvane.Mordrel.GameStateManagement;

/// <summary>Opens or closes the overlay on its object at certain changes of the game's state.</summary>
public sealed class GameStateOverlayControl : GameStateControl
{
    /// <summary>Either state may be several.</summary>
    public readonly record struct TransitionCondition(GameState fromState, GameState toState, bool isOpen);

    public TransitionCondition[] transitions = [];

    public UIOverlay? overlay => GetComponent<UIOverlay>();

    protected override bool HasTransitions => transitions.Length > 0;

    public override void OnGameStateChanged(GameState oldGameState, GameState newGameState)
    {
        foreach (var (from, to, isOpen) in transitions)
        {
            if ((from & oldGameState) == 0 || (to & newGameState) == 0 || overlay is not { } screen || screen.isOpen == isOpen)
                continue;
            if (isOpen)
                screen.OpenInstant();
            else
                screen.CloseInstant();
        }
    }
}
