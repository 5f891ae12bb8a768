/*
 * Answers questions about the teams: which hero stands at a place, how many places are taken,
 * which teams hold a hero. Lookups by place go through GetTeam, where Resolve turns a negative
 * index into the selected team. Lists, counts and template checks are built on GetPlayerUnits,
 * which asks place by place and so shares one idea of what an empty place is.
 */
namespace Orvane.Zarkona;

/// <summary>Who stands where. Hidden heroes, and those no longer owned, count as empty places unless said otherwise.</summary>
public sealed partial class BattleUnitsManager
{
    public static int GetMaxBattleTeamCount() => MetaSettingsData.Settings.maxBattleTeamCount;
    public static int GetMaxBattleUnitCount() => MetaSettingsData.Settings.maxBattleUnitCount;
    public int GetMaxTeamCount() => GetMaxBattleTeamCount();
    public int GetMaxUnitCount() => GetMaxBattleUnitCount();
    /// <summary>
    /// Before the player's data has come, the limit is that of team level 1.
    /// </summary>
    public int GetMaxTeamCost() => TeamLevelData.GetTeamLevelData()!.GetTeamCost(CurrentPlayer.data?.teamLvl ?? 1);

    public BattleUnits.Team? GetTeam(int teamIndex) => battleUnits.GetTeam(Resolve(teamIndex));
    /// <summary>
    /// SetSelectedTeamIndex stores whatever it is given, so a negative selection is read here as
    /// team 0.
    /// </summary>
    public int GetSelectedTeamIndex() => Math.Max(0, selectedTeamIndex);
    public int GetDefenseTeamIndex() => battleUnits.defenseTeam;

    public string? GetPlayerUnitId(int slotIndex, int teamIndex) => GetTeam(teamIndex)?.GetUnitId(slotIndex);
    public PlayerUnitData? GetPlayerUnit(int slotIndex, int teamIndex) => GetTeam(teamIndex)?.GetUnit(slotIndex);

    /// <summary>By place; none for an empty one.</summary>
    public PlayerUnitData?[] GetPlayerUnits(int maxUnitCount, int teamIndex) =>
        [.. Enumerable.Range(0, Math.Max(0, maxUnitCount)).Select(slot => GetPlayerUnit(slot, teamIndex))];

    public int GetPlayerUnitCount(int maxUnitCount, int teamIndex) => GetPlayerUnits(maxUnitCount, teamIndex).Count(unit => unit != null);

    /// <summary>
    /// With empty places included, the position in the list is the slot. Without them the gaps
    /// close: A, none, B becomes A, B, and B's position 1 is no longer its slot 2.
    /// </summary>
    public List<PlayerUnitData?> GetAllUnits(int teamIndex, bool isIncludeEmpty) =>
        [.. GetPlayerUnits(GetMaxBattleUnitCount(), teamIndex).Where(unit => isIncludeEmpty || unit != null)];

    public List<string?> GetAllUnitIds(int teamIndex, bool isIncludeEmpty, int maxUnitCount) =>
        [.. GetPlayerUnits(maxUnitCount, teamIndex).Select(unit => unit?.id).Where(id => isIncludeEmpty || id != null)];

    public int GetPlayerUnitIndex(PlayerUnitData? playerUnit, int teamIndex) => GetPlayerUnitIndex(playerUnit?.id, teamIndex);

    /// <summary>The hero's place, hidden or not; -1 when it has none.</summary>
    public int GetPlayerUnitIndex(string? id, int teamIndex) => GetTeam(teamIndex)?.GetUnitIndex(id) ?? -1;

    public int GetFirstNonEmptyPlayerIndex(int maxUnitCount, int teamIndex) => Array.FindIndex(GetPlayerUnits(maxUnitCount, teamIndex), unit => unit != null);

    /// <summary>Whether a place is free. A negative index names no team here.</summary>
    public bool IsHaveEmptyUnitSelection(int maxUnitCount, bool isIncludeAlly, int teamIndex) =>
        IsTeamIndex(teamIndex) && GetPlayerUnitCount(maxUnitCount, teamIndex) < maxUnitCount;

    /// <summary>
    /// The id alone is not enough: a unit must also be found at its place, so a hidden hero has an
    /// index here and still counts as not selected.
    /// </summary>
    public bool IsPlayerUnitSelected(string? id, int teamIndex) => GetPlayerUnit(GetPlayerUnitIndex(id, teamIndex), teamIndex) != null;
    public bool IsHavePlayerUnit(string? id, int teamIndex) => IsPlayerUnitSelected(id, teamIndex);
    public bool IsPlayerUnitSelectedInAnyTeam(string? id) => GetPlayerUnitTeamIndices(id).Any();

    /// <summary>
    /// Evaluated lazily, so each team is checked only as the result is walked. Copy the result
    /// before changing teams inside such a loop.
    /// </summary>
    public IEnumerable<int> GetPlayerUnitTeamIndices(string? id) =>
        Enumerable.Range(0, battleUnits.teams.Count).Where(teamIndex => IsPlayerUnitSelected(id, teamIndex));

    /// <summary>A negative index names no team here.</summary>
    public bool IsUnitSelectedByTemplate(string templateId, int maxUnitCount, int teamIndex) =>
        teamIndex >= 0 && Array.Exists(GetPlayerUnits(Math.Min(maxUnitCount, GetMaxBattleUnitCount()), teamIndex), unit => unit?.playerUnitId == templateId);

    /// <summary>
    /// Measured against the settings and not against the teams that exist, so a team still to be
    /// created passes.
    /// </summary>
    static bool IsTeamIndex(int teamIndex) => teamIndex >= 0 && teamIndex < GetMaxBattleTeamCount();

    int Resolve(int teamIndex) => teamIndex < 0 ? GetSelectedTeamIndex() : teamIndex;
}
