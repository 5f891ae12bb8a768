using Orvane.Engine;

namespace Orvane.Mordrel.GameStateManagement;

/// <summary>Marks what must stay where it is, instead of being hung under its scene's root and hidden with it.</summary>
public sealed class GameStateDoNotReparent : Component;

/// <summary>Lets an object follow the game's state without code of its own, from the moment it is made.</summary>
public abstract class GameStateControl : Component
{
    protected abstract bool HasTransitions { get; }

    public abstract void OnGameStateChanged(GameState oldGameState, GameState newGameState);

    protected override void OnCreated()
    {
        if (!HasTransitions)
        {
            Destroy();
        }
        else if (GameStateManager.instance is { } states)
        {
            states.onGameStateChanged += OnGameStateChanged;
            OnGameStateChanged(states.GetGameState(), states.GetGameState());
        }
    }

    protected override void OnDestroyed() => GameStateManager.instance?.onGameStateChanged -= OnGameStateChanged;
}

/// <summary>Switches its object on or off, or destroys it, at certain changes of the game's state.</summary>
public sealed class GameStateGameObjectControl : GameStateControl
{
    public enum Action
    {
        None = 0,
        Activate = 1,
        Deactivate = 2,
        Destroy = 3,
    }

    /// <summary>Either state may be several.</summary>
    public readonly record struct TransitionCondition(GameState fromState, GameState toState, Action action);

    public TransitionCondition[] transitions = [];

    protected override bool HasTransitions => transitions.Length > 0;

    public override void OnGameStateChanged(GameState oldGameState, GameState newGameState)
    {
        foreach (var (from, to, action) in transitions)
        {
            if ((from & oldGameState) == 0 || (to & newGameState) == 0)
                continue;
            if (action == Action.Destroy)
                GameObject.Destroy();
            else if (action != Action.None)
                GameObject.SetActive(action == Action.Activate);
        }
    }
}
