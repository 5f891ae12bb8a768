namespace Orvane.Zarkona;

/// <summary>One team, shown as it is.</summary>
public sealed class PlayerTeamView(PlayerUnitData?[]? teamUnits) : ITeamPresets
{
    public PlayerUnitData?[]? teamUnits = teamUnits;

    public int GetMaxTeamCount() => 1;
    public int GetMaxUnitCount() => MetaSettingsData.Settings.maxBattleUnitCount;
    public int GetSelectedTeamIndex() => 0;
    public void SetSelectedTeamIndex(int teamIndex) { }
    public string? GetPlayerUnitId(int slotIndex, int teamIndex) => GetPlayerUnit(slotIndex, teamIndex)?.id;
    public PlayerUnitData? GetPlayerUnit(int slotIndex, int teamIndex) => teamUnits?.ElementAtOrDefault(Math.Max(0, slotIndex));
    public int GetPlayerUnitIndex(string id, int teamIndex) => Array.FindIndex(teamUnits ?? [], unit => unit != null && unit.id == id);

    public bool IsHavePlayerUnit(string id, int teamIndex)
    {
        int index = GetPlayerUnitIndex(id, teamIndex);
        return index >= 0 && index < GetMaxUnitCount();
    }

    public int GetMaxTeamCost() => TeamLevelData.GetTeamLevelData()!.GetTeamCost(CurrentPlayer.data?.teamLvl ?? 1);
}
