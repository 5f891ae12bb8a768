/*
 * Holds the working copy of the player's teams, the selected index and two flags for unsaved
 * changes. Load fills the copy from the server's record, the edit methods change it and raise
 * static events, and SaveUnits hands it to PlayerTeamSubManager once a flag is set. Changes to a
 * single place end in OnUnitChanged, which sets the flags before it tells listeners. The selection
 * goes its own way, through Preferences and SaveTeamSelection.
 */
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona;

/// <summary>
/// The player's teams as screens edit them, and which one fights next. Changes stay on the device until
/// <see cref="SaveUnits"/>. A negative team index means the selected team.
/// </summary>
public sealed partial class BattleUnitsManager : ITeamPresets
{
    public const int DEFAULT_MAX_UNIT_COUNT = 5;

    const string SelectionKey = "BATTLE_UNITS_MANAGER";

    static BattleUnitsManager? current;

    int selectedTeamIndex;
    /// <summary>
    /// Either flag is enough for SaveUnits to send both the teams and the defense index.
    /// </summary>
    bool m_isUnitsDirty;
    bool m_isDefenseTeamDirty;

    /// <summary>
    /// Static fields and events would outlive a restart. Clearing them lets go of the old listeners
    /// and makes the next use of the instance build a new manager, so listeners must subscribe
    /// again.
    /// </summary>
    static BattleUnitsManager() => RestartHelper.AtEveryRestart(static () =>
        (current, onUnitChanged, onUnitsCommited, onUnitFilterChanged, onTeamChanged, onSelectedTeamChanged) = (null, null, null, null, null, null));

    /// <summary>Gets the team, the place and who stands there now.</summary>
    public static event Action<int, int, string?>? onUnitChanged;

    /// <summary>The teams or the selection were loaded or saved.</summary>
    public static event Action? onUnitsCommited;

    public static event Action? onUnitFilterChanged;

    /// <summary>A whole team was replaced.</summary>
    public static event Action<int>? onTeamChanged;

    public static event Action<int>? onSelectedTeamChanged;

    public static BattleUnitsManager instance => current ??= new();

    /// <summary>
    /// Load puts a new object here, so a reference kept from before a load no longer sees the
    /// current teams.
    /// </summary>
    public BattleUnits battleUnits { get; private set; } = new();

    /// <summary>None for an index that no team can have.</summary>
    public BattleUnits.Team? CreateTeam(int teamIndex) => IsTeamIndex(Resolve(teamIndex)) ? battleUnits.CreateTeam(Resolve(teamIndex)) : null;

    public void SetTeam(int teamIndex, BattleUnits.Team? team)
    {
        // Resolved first, so that the flags and the event carry a real index: with team 2
        // selected, -1 reaches listeners as 2.
        teamIndex = Resolve(teamIndex);
        if (!IsTeamIndex(teamIndex))
        {
            OrvDebug.LogWarning("[BattleUnitsManager] Invalid team index: " + teamIndex);
            return;
        }
        battleUnits.SetTeam(teamIndex, team);
        MarkDirty(teamIndex);
        onTeamChanged?.Invoke(teamIndex);
    }

    /// <summary>
    /// Changes memory only and checks no range; SaveTeamSelection makes the choice last.
    /// </summary>
    public void SetSelectedTeamIndex(int teamIndex)
    {
        selectedTeamIndex = teamIndex;
        onSelectedTeamChanged?.Invoke(teamIndex);
    }

    /// <summary>
    /// Counts as a change even when the index is the same, and raises no event.
    /// </summary>
    public void SetDefenseTeamIndex(int index) => (battleUnits.defenseTeam, m_isDefenseTeamDirty) = (index, true);

    public void SetUnit(PlayerUnitData? playerUnit, int teamIndex, int slot, bool isSwapExisting) => SetUnit(playerUnit?.id, teamIndex, slot, isSwapExisting);

    /// <param name="isSwapExisting">A hero who is in the team already changes places with whoever stands there; else nothing happens.</param>
    public void SetUnit(string? id, int teamIndex, int slot, bool isSwapExisting)
    {
        if (slot < 0 || slot >= GetMaxBattleUnitCount())
        {
            Log.Error("Invalid index");
            return;
        }
        if (string.IsNullOrEmpty(id))
        {
            RemoveUnit(teamIndex, slot);
            return;
        }
        if (CreateTeam(teamIndex) is not { } team)
            return;
        // CreateTeam resolves the index for itself; the events and flags below need the resolved
        // one too.
        teamIndex = Resolve(teamIndex);
        int oldSlot = team.GetUnitIndex(id);
        if (oldSlot >= 0)
        {
            // Leaving here without a swap keeps one hero from standing in two places.
            if (oldSlot == slot || !isSwapExisting)
                return;
            // In a team of A, B, moving A to slot 1 first writes B to slot 0 and then A to slot 1,
            // giving B, A and two events. If the target is empty, the old slot becomes empty
            // instead. During the first event the target slot has not been written yet.
            string? other = team.GetUnitId(slot);
            team.SetUnit(oldSlot, other);
            OnUnitChanged(teamIndex, oldSlot, other);
        }
        team.SetUnit(slot, id);
        OnUnitChanged(teamIndex, slot, id);
    }

    /// <summary>Listeners hear of the changes only when the whole team stands.</summary>
    public void SetUnits(IReadOnlyList<string?>? ids, int teamIndex)
    {
        if (ids == null)
        {
            Log.Error("Invalid ids");
            return;
        }
        if (CreateTeam(teamIndex) is { } team)
            foreach (int slot in Enumerable.Range(0, ids.Count).Where(slot => team.SetUnit(slot, ids[slot])).ToArray())
                OnUnitChanged(Resolve(teamIndex), slot, ids[slot]);
    }

    public void RemoveUnit(int teamIndex, int slot)
    {
        // A place where nothing was removed raises no event and sets no flag.
        if (GetTeam(teamIndex)?.RemoveUnitByIndex(slot) != null)
            OnUnitChanged(teamIndex, slot, null);
    }

    public void RemoveUnitFromAllTeams(string? id)
    {
        // The inner loop asks again after each removal, so a hero listed twice in one team is
        // removed from both places. It ends only because each pass clears the slot it found.
        for (int teamIndex = 0; teamIndex < battleUnits.teams.Count; teamIndex++)
            while (battleUnits.teams[teamIndex].GetUnitIndex(id) is >= 0 and var slot)
                RemoveUnit(teamIndex, slot);
    }

    /// <summary>
    /// The setters on BattleUnits say whether anything changed, and only then do listeners hear of
    /// it. A null filter is how the Remove methods take one away.
    /// </summary>
    public void SetUnitFilter(Func<StarUnitData, bool>? filter) => TellOfFilter(battleUnits.SetUnitFilter(filter));
    public void RemoveUnitFilter() => SetUnitFilter(null);
    public void SetPlayerUnitFilter(Func<PlayerUnitData, bool>? filter) => TellOfFilter(battleUnits.SetPlayerUnitFilter(filter));
    public void RemovePlayerUnitFilter() => SetPlayerUnitFilter(null);
    public void SetDungeonEnemyElements(TileElement[]? elements) => TellOfFilter(battleUnits.SetDungeonEnemyElements(elements));
    public void RemoveDungeonEnemyElements() => SetDungeonEnemyElements(null);

    /// <summary>Takes the teams as the server has them; without any, those of a new player.</summary>
    public void Load(Teams? teams)
    {
        battleUnits = new() { defenseTeam = teams?.defTeamIndex ?? 0 };
        // A single null team makes the whole record unusable and leads to a reset, while an empty
        // list is accepted and simply gives no teams.
        if (teams?.teams is { } listed && !listed.Contains(null))
        {
            for (int teamIndex = 0; teamIndex < listed.Count; teamIndex++)
            {
                // The ids are copied into a new collection, so later edits do not write into the
                // server's record, which PlayerTeamSubManager keeps as well.
                battleUnits.SetTeam(teamIndex, new() { unitIds = [.. listed[teamIndex]!] });
                // Goes over every place the settings allow, however many ids were listed, so that
                // listeners also hear of the empty ones.
                for (int slot = 0; slot < GetMaxBattleUnitCount(); slot++)
                    OnUnitChanged(teamIndex, slot, GetPlayerUnitId(slot, teamIndex));
            }
            // Must follow the loop: OnUnitChanged has just set the flags, and a load would
            // otherwise be saved back as if it were an edit.
            m_isUnitsDirty = m_isDefenseTeamDirty = false;
        }
        else
        {
            OrvDebug.LogWarning($"Exception while loading data {SelectionKey}, units being reset");
            Reset();
        }
        // Read after Reset, which sets the selection to 0, so the device's choice also holds when
        // the teams could not be used.
        selectedTeamIndex = Preferences.Shared.GetInt(SelectionKey);
        onUnitsCommited?.Invoke();
    }

    /// <param name="onDone">Runs when the server has the teams; at once when nothing has changed.</param>
    public void SaveUnits(Action? onDone = null)
    {
        // With no service to save through, the callback still runs but the flags stay set, so a
        // later call can send the changes.
        if (!m_isUnitsDirty && !m_isDefenseTeamDirty || MetaManager.instance?.GetSubManager<PlayerTeamSubManager>() is not { } service)
        {
            onDone?.Invoke();
            return;
        }
        // Cleared before sending, so an edit made while the call is under way sets them again and
        // is not lost. Resending after a passing error is left to the service.
        m_isUnitsDirty = m_isDefenseTeamDirty = false;
        service.Save(battleUnits.teams, battleUnits.defenseTeam, onDone);
        // Raised once the teams are handed over, not when the server has answered; onDone is for
        // that.
        onUnitsCommited?.Invoke();
    }

    /// <summary>The selection belongs to the device, not to the player.</summary>
    public void SaveTeamSelection()
    {
        Preferences.Shared.SetInt(SelectionKey, selectedTeamIndex);
        Preferences.Shared.Save();
        onUnitsCommited?.Invoke();
    }

    public void Reset()
    {
        battleUnits.Reset();
        selectedTeamIndex = 0;
        // Without listeners the loop does not run, and then OnUnitChanged does not set the flags
        // either.
        for (int teamIndex = 0; onUnitChanged != null && teamIndex < battleUnits.teams.Count; teamIndex++)
            for (int slot = 0; slot < GetMaxBattleUnitCount(); slot++)
                OnUnitChanged(teamIndex, slot, null);
    }

    static void TellOfFilter(bool isChanged)
    {
        if (isChanged)
            onUnitFilterChanged?.Invoke();
    }

    void OnUnitChanged(int teamIndex, int slot, string? id)
    {
        // Comes before the event, so a listener that calls SaveUnits at once finds the change
        // marked.
        MarkDirty(teamIndex);
        onUnitChanged?.Invoke(teamIndex, slot, id);
    }

    void MarkDirty(int teamIndex)
    {
        m_isUnitsDirty = true;
        // Only ever adds the mark: a later edit to another team does not take it away.
        m_isDefenseTeamDirty |= teamIndex == battleUnits.defenseTeam;
    }
}
