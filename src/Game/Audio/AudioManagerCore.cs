using Orvane.Mordrel.GameStateManagement;

namespace Orvane.Audio.Zarkona;

/// <summary>Keeps the sounds of a battle from being heard anywhere else.</summary>
public sealed class AudioManagerCore : SceneSingleton<AudioManagerCore>
{
    GameStateManager? states;

    public static void BackToTown() => AudioManagerMeta.SetMusic(Music.Town);

    public void OnGameStateChanged(GameState oldGameState, GameState newGameState) => SetCoreSFXMute(newGameState != GameState.Battle);

    public void SetCoreSFXMute(bool isMute) => AudioManagerMeta.SetMute(isMute, AudioManagerMeta.GameplayGroup);

    public void EndGame() => SetCoreSFXMute(true);

    public void ResetGame()
    {
        AudioManagerMeta.SetMusic(Music.Battle);
        SetCoreSFXMute(false);
    }

    // The sound is there before the game's states are, and may outlast them.
    protected override void OnUpdate() => ListenTo(GameStateManager.instance);

    protected override void OnDisabled() => ListenTo(null);

    void ListenTo(GameStateManager? manager)
    {
        if (states == manager)
            return;
        states?.onGameStateChanged -= OnGameStateChanged;
        states = manager;
        states?.onGameStateChanged += OnGameStateChanged;
    }
}
