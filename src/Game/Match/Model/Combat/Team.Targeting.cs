using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Whom skills may aim at, and whom tiles hit.</summary>
public sealed partial class Team
{
    public readonly HashSet<int> tauntUnits = [];

    /// <summary>In ascending order of priority: the last one is asked first.</summary>
    public readonly List<ITileTargetingBehavior> targetingBehaviors = [new DefaultTargetingBehavior()];

    public void SetTaunt(int combatId, bool on)
    {
        if (on)
            tauntUnits.Add(combatId);
        else
            tauntUnits.Remove(combatId);
    }

    /// <summary>While somebody taunts, only taunting units may be aimed at.</summary>
    public bool CanBePrimaryTarget(int combatId) => !IsHaveTaunt() || tauntUnits.Contains(combatId);

    /// <summary>The dead taunt nobody: otherwise a fallen one would leave its team without any target.</summary>
    public bool IsHaveTaunt()
    {
        if (tauntUnits.Count == 0)
            return false;
        foreach (var location in teamFormation)
        {
            if (!location.unit.IsDead() && tauntUnits.Contains(location.unit.unitCombatId))
                return true;
        }
        return false;
    }

    public void AddTargetingBehavior(ITileTargetingBehavior behavior)
    {
        int priority = behavior.GetTargetingBehaviorPriority();
        int index = targetingBehaviors.Count;
        while (index > 0 && targetingBehaviors[index - 1].GetTargetingBehaviorPriority() > priority)
            index--;
        targetingBehaviors.Insert(index, behavior);
    }

    public void RemoveTargetingBehavior(ITileTargetingBehavior behavior) => targetingBehaviors.Remove(behavior);

    /// <summary>The locations that a matched tile hits.</summary>
    public SlotList<UnitLocation> TargetUnitsToHitByTile(MatchBoardTile tile)
    {
        var hits = new SlotList<UnitLocation>();
        int hitsRemaining = 1;
        int maxRow = GetMaxRow();
        for (int row = 0; row <= maxRow && hitsRemaining > 0; row++)
        {
            // The whole row is asked, even when one of it has taken the hit.
            foreach (var location in teamFormation)
            {
                if (location.row != row || location.removedFromBoard)
                    continue;
                (bool isHit, hitsRemaining) = ResolveTileTargetingBehavior(tile, location, hitsRemaining);
                if (isHit)
                    hits.Add(location);
            }
        }
        return hits;
    }

    public (bool isHit, int hitsRemaining) ResolveTileTargetingBehavior(MatchBoardTile tile, UnitLocation location, int hitsRemaining)
    {
        bool isHit = false;
        for (int i = targetingBehaviors.Count - 1; i >= 0; i--)
        {
            if (targetingBehaviors[i].IsHitUnit(tile, this, location) is { } answer)
            {
                isHit = answer;
                break;
            }
        }
        if (!isHit)
            return (false, hitsRemaining);

        for (int i = targetingBehaviors.Count - 1; i >= 0; i--)
        {
            if (targetingBehaviors[i].OnHitGetHitsRemaining(tile, this, location, hitsRemaining) is { } answer)
                return (true, answer);
        }
        return (true, hitsRemaining);
    }
}
