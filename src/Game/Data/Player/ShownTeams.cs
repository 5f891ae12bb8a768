namespace Orvane.Zarkona;

/// <summary>Teams that can only be looked at, mostly somebody else's: screens draw them like one's own, and none can be chosen.</summary>
public abstract class ShownTeams : ITeamPresets
{
    public virtual int GetMaxTeamCount() => MetaSettingsData.Settings.maxBattleTeamCount;
    public int GetMaxUnitCount() => MetaSettingsData.Settings.maxBattleUnitCount;
    public int GetSelectedTeamIndex() => 0;
    public void SetSelectedTeamIndex(int teamIndex) { }
    public virtual string? GetPlayerUnitId(int slotIndex, int teamIndex) => GetPlayerUnit(slotIndex, teamIndex)?.id;
    public abstract PlayerUnitData? GetPlayerUnit(int slotIndex, int teamIndex);
    public abstract int GetPlayerUnitIndex(string id, int teamIndex);
    public virtual bool IsHavePlayerUnit(string id, int teamIndex) => GetPlayerUnitIndex(id, teamIndex) is >= 0 and var place && place < GetMaxUnitCount();
    public abstract int GetMaxTeamCost();
}
