/*
 * Create gives every slot, filled or empty, the next combat id, and ResetId starts the count at 1
 * again.
 */
namespace Orvane.Zarkona.MatchCombat;

public interface ICombatOptionsProvider
{
    CombatOptions GetCombatOptions();
}

public interface IUnitFactory
{
    void ResetId();
    Unit Create(PlayerUnitData? record);
}

/// <summary>Makes the units of a match and numbers them, placeholders included.</summary>
public sealed class UnitFactory(ICombatOptionsProvider optionsProvider) : IUnitFactory
{
    int nextId = 1;

    public void ResetId() => nextId = 1;

    public Unit Create(PlayerUnitData? record)
    {
        // Taken before the null check, so an empty slot uses up a number: hero, null, hero become
        // 1, 2, 3.
        int id = nextId++;
        return record == null ? new UnitMarker(id) : new Unit(record, id, optionsProvider.GetCombatOptions());
    }
}
