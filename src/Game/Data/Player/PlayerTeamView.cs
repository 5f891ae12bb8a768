/*
 * Wraps a single array of heroes as a ShownTeams, so the team index is ignored throughout.
 */
namespace Orvane.Zarkona;

/// <summary>One team, shown as it is.</summary>
public sealed class PlayerTeamView(PlayerUnitData?[]? teamUnits) : ShownTeams
{
    public PlayerUnitData?[]? teamUnits = teamUnits;

    public override int GetMaxTeamCount() => 1;
    /// <summary>
    /// A negative slot reads the first place; one past the end gives null.
    /// </summary>
    public override PlayerUnitData? GetPlayerUnit(int slotIndex, int teamIndex) => teamUnits?.ElementAtOrDefault(Math.Max(0, slotIndex));
    public override int GetPlayerUnitIndex(string id, int teamIndex) => Array.FindIndex(teamUnits ?? [], unit => unit != null && unit.id == id);
    /// <summary>
    /// Uses the current player's team level, or 1 before that player's data is there.
    /// </summary>
    public override int GetMaxTeamCost() => TeamLevelData.GetTeamLevelData()!.GetTeamCost(CurrentPlayer.data?.teamLvl ?? 1);
}
