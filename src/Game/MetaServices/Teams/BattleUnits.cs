using Orvane.Zarkona.Model;

namespace Orvane.Zarkona;

/// <summary>A player's teams. Filters hide heroes from all of them for a while, without taking them out.</summary>
public sealed class BattleUnits
{
    /// <summary>One team: the heroes' instance ids by place. What it answers leaves out heroes that are hidden or no longer owned.</summary>
    public sealed class Team
    {
        public List<string?>? unitIds;

        internal Func<StarUnitData, bool>? m_unitFilterFunc;
        internal Func<PlayerUnitData, bool>? m_playerUnitFilterFunc;
        internal TileElement[]? m_enemyElements;

        public Team() { }

        public Team(IEnumerable<PlayerUnitData?> units) => unitIds = [.. units.Select(unit => unit?.id)];

        /// <summary>Whether anything changed.</summary>
        public bool SetUnit(int slot, string? id)
        {
            int places = BattleUnitsManager.GetMaxBattleUnitCount();
            if (slot < 0 || slot >= places)
                return false;
            unitIds ??= [];
            bool isChanged = unitIds.Count < places || unitIds[slot] != id;
            while (unitIds.Count < places)
                unitIds.Add(null);
            unitIds[slot] = id;
            return isChanged;
        }

        public string? GetUnitId(int slot) => GetUnit(slot)?.id;

        /// <summary>The hero's place, hidden or not; -1 when it has none.</summary>
        public int GetUnitIndex(string? id) => string.IsNullOrEmpty(id) ? -1 : unitIds?.IndexOf(id) ?? -1;

        /// <summary>Empties a place and says who stood there.</summary>
        public string? RemoveUnitByIndex(int slot)
        {
            string? id = unitIds?.ElementAtOrDefault(slot);
            if (id != null)
                unitIds![slot] = null;
            return id;
        }

        public List<PlayerUnitData> GetPlayerUnits() => [.. Enumerable.Range(0, unitIds?.Count ?? 0).Select(GetUnit).OfType<PlayerUnitData>()];

        /// <summary>Places that are taken, also by hidden heroes.</summary>
        public int GetUnitCount() => unitIds?.Count(id => !string.IsNullOrEmpty(id)) ?? 0;

        public int GetTeamCost() => GetPlayerUnits().Sum(unit => unit.GetUnitTeamCost());

        public TileElement[]? GetEnemyElements() => m_enemyElements;

        /// <summary>Takes out the heroes that the player does not own; says whether there were any.</summary>
        public bool ClearInvalidUnits()
        {
            bool isChanged = false;
            for (int slot = 0; slot < unitIds?.Count; slot++)
                if (CurrentPlayer.data is { } player && player.GetPlayerUnitById(unitIds[slot]) == null)
                    isChanged |= RemoveUnitByIndex(slot) != null;
            return isChanged;
        }

        internal PlayerUnitData? GetUnit(int slot) =>
            CurrentPlayer.data?.GetPlayerUnitById(unitIds?.ElementAtOrDefault(slot)) is var unit
            && HeroCollectionModel.HeroSort.IsUnitFiltered(unit, m_unitFilterFunc, m_playerUnitFilterFunc) ? null : unit;
    }

    public List<Team> teams = [];

    /// <summary>The team that others fight against.</summary>
    public int defenseTeam;

    Func<StarUnitData, bool>? m_unitFilterFunc;
    Func<PlayerUnitData, bool>? m_playerUnitFilterFunc;
    TileElement[]? m_enemyElements;

    /// <summary>Puts the heroes with which every player begins into a team.</summary>
    public static void FillInitialUnits(Team team)
    {
        if (CurrentPlayer.data is { } player && MetaSettingsData.Settings.startingUnitTypes is { } templates)
            team.unitIds = [.. templates.Take(BattleUnitsManager.GetMaxBattleUnitCount()).Select(template => player.GetPlayerUnitByTemplateID(template)?.id)];
    }

    public Team? GetTeam(int index) => teams.ElementAtOrDefault(index);

    /// <summary>The team at this index, made if need be.</summary>
    public Team CreateTeam(int index)
    {
        if (GetTeam(index) == null)
            SetTeam(index, null);
        return teams[index];
    }

    /// <summary>A team past the end takes over the filters; one that replaces another keeps its own.</summary>
    public void SetTeam(int index, Team? team)
    {
        team ??= new();
        if (index < teams.Count)
            teams[index] = team;
        while (teams.Count <= index)
        {
            var added = teams.Count == index ? team : new();
            (added.m_unitFilterFunc, added.m_playerUnitFilterFunc) = (m_unitFilterFunc, m_playerUnitFilterFunc);
            teams.Add(added);
        }
    }

    /// <summary>Hides the heroes whose template the filter accepts. Like the next two, it says whether anything changed.</summary>
    public bool SetUnitFilter(Func<StarUnitData, bool>? filter) => Spread(ref m_unitFilterFunc, filter, team => team.m_unitFilterFunc = filter);

    public bool SetPlayerUnitFilter(Func<PlayerUnitData, bool>? filter) =>
        Spread(ref m_playerUnitFilterFunc, filter, team => team.m_playerUnitFilterFunc = filter);

    public bool SetDungeonEnemyElements(TileElement[]? elements) => Spread(ref m_enemyElements, elements, team => team.m_enemyElements = elements);

    /// <summary>Every team as a new player has it.</summary>
    public void Reset()
    {
        teams.Clear();
        m_unitFilterFunc = null;
        for (int i = 0; i < BattleUnitsManager.GetMaxBattleTeamCount(); i++)
            FillInitialUnits(CreateTeam(i));
    }

    bool Spread<T>(ref T own, T value, Action<Team> setInTeam)
    {
        if (Equals(own, value))
            return false;
        own = value;
        teams.ForEach(setInTeam);
        return true;
    }
}
