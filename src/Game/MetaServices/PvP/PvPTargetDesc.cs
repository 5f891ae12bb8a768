namespace Orvane.Zarkona.PvP;

/// <summary>One hero of a team, in the few words in which it travels.</summary>
public sealed class PvPUnitDesc
{
    /// <summary>The id of the hero's template.</summary>
    public string playerUnitId = null!;
    public int lvl;
    public string? skinId;

    PlayerUnitData? hero;

    /// <summary>Always the same record; none for a hero that this game does not know.</summary>
    public PlayerUnitData? GetPlayerUnitData() => hero ??= PlayerUnitData.Create(playerUnitId, lvl, skinId);
}

/// <summary>The opponent that a search found, and what is at stake. Screens draw it like any other team.</summary>
public sealed class PvPTargetDesc : ShownTeams
{
    public uint id;
    public int teamLvl;
    /// <summary>Trophies that a victory brings.</summary>
    public int mmrGain;
    /// <summary>Trophies that a defeat costs.</summary>
    public int mmrLoss;
    public uint mmrPlayer;
    public uint mmrTarget;
    public string? playerName;
    /// <summary>By place; none for an empty one.</summary>
    public List<PvPUnitDesc?>? units;

    public override int GetMaxTeamCount() => 1;
    public override string? GetPlayerUnitId(int slotIndex, int teamIndex) => units?.ElementAtOrDefault(slotIndex)?.playerUnitId;
    public override PlayerUnitData? GetPlayerUnit(int slotIndex, int teamIndex) => units?.ElementAtOrDefault(slotIndex)?.GetPlayerUnitData();
    public override int GetPlayerUnitIndex(string id, int teamIndex) => units?.FindIndex(unit => unit != null && unit.playerUnitId == id) ?? -1;
    public override bool IsHavePlayerUnit(string id, int teamIndex) => GetPlayerUnitIndex(id, teamIndex) >= 0;
    public override int GetMaxTeamCost() => TeamLevelData.GetTeamLevelData()!.GetTeamCost(teamLvl);
}
