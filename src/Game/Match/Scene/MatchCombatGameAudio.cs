using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona.Skins;
using Orvane.Zarkona.View;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Prepares the sound of a battle: its music, and the sounds that its heroes bring along.</summary>
public sealed class MatchCombatGameAudio : Component
{
    public OrvAssetPrefab?[] sharedAudioPrefabs = [];

    readonly List<GameObject> audioInstances = [];

    public void Initialize(Team topTeam, Team bottomTeam)
    {
        Unload();
        AudioManagerMeta.SetMusic(Music.Battle);
        foreach (var prefab in sharedAudioPrefabs)
            Add(prefab);
        foreach (var unit in topTeam.GetAllUnits(false).Concat(bottomTeam.GetAllUnits(false)).DistinctBy(static unit => unit.unitTemplateId))
            InstantiateAudio(unit.unitTemplateId, unit.unitSkinId);
        AudioManagerMeta.SetParam(BoardSounds.Match, BoardSounds.ComboPercent, 1);
        AudioManagerMeta.Stop(BoardSounds.Match);
    }

    /// <summary>The arena's own tune takes the place of the common one.</summary>
    public void PlayTuneOf(OrvAssetPrefab arena)
    {
        if (ArenaBackground.TuneOf(arena) is { } tune)
            AudioManagerMeta.Switch(AudioManagerMeta.MainMusic, tune);
    }

    public void InstantiateAudio(string? unitTemplateId, string? skinId) =>
        Add(SkinData.GetSkinDataById(skinId)?.sfxPrefab is { } own && own.IsSet() ? own : StarUnitData.GetByTemplateID(unitTemplateId)?.audioPrefab);

    public void Unload()
    {
        foreach (var instance in audioInstances)
            instance.Destroy();
        audioInstances.Clear();
    }

    void Add(OrvAssetPrefab? prefab)
    {
        if (prefab?.IsSet() == true && prefab.Instantiate(Transform) is { } instance)
            audioInstances.Add(instance);
    }
}
