/*
 * Mutes the gameplay sound group when the game state changes to anything but Battle, and unmutes
 * it on Battle. While enabled, it learns of changes from GameStateManager's event. EndGame and
 * ResetGame set the same mute directly.
 */
using Orvane.Mordrel.GameStateManagement;

namespace Orvane.Audio.Zarkona;

/// <summary>Keeps the sounds of a battle from being heard anywhere else.</summary>
public sealed class AudioManagerCore : SceneSingleton<AudioManagerCore>
{
    public static void BackToTown() => AudioManagerMeta.SetMusic(Music.Town);

    public void OnGameStateChanged(GameState oldGameState, GameState newGameState) => SetCoreSFXMute(newGameState != GameState.Battle);

    public void SetCoreSFXMute(bool isMute) => AudioManagerMeta.SetMute(isMute, AudioManagerMeta.GameplayGroup);

    public void EndGame() => SetCoreSFXMute(true);

    public void ResetGame()
    {
        AudioManagerMeta.SetMusic(Music.Battle);
        SetCoreSFXMute(false);
    }

    protected override void OnEnabled() => GameStateManager.onGameStateChanged += OnGameStateChanged;

    /// <summary>
    /// Must mirror OnEnabled, or the handler would go on changing the mute while this is switched
    /// off.
    /// </summary>
    protected override void OnDisabled() => GameStateManager.onGameStateChanged -= OnGameStateChanged;
}
