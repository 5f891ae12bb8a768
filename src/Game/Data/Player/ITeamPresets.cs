namespace Orvane.Zarkona;

/// <summary>Anybody's battle teams, as screens draw them.</summary>
public interface ITeamPresets
{
    int GetMaxTeamCount();
    int GetMaxUnitCount();
    int GetSelectedTeamIndex();
    void SetSelectedTeamIndex(int teamIndex);
    string? GetPlayerUnitId(int slotIndex, int teamIndex);
    PlayerUnitData? GetPlayerUnit(int slotIndex, int teamIndex);
    /// <summary>The hero's place, or -1.</summary>
    int GetPlayerUnitIndex(string id, int teamIndex);
    bool IsHavePlayerUnit(string id, int teamIndex);
    /// <summary>What the heroes of a team may cost together.</summary>
    int GetMaxTeamCost();
}
