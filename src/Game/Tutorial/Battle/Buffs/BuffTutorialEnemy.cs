using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

/// <summary>Lies on an enemy for one of their turns, and keeps the computer's hands off the tiles that the lesson needs next.</summary>
public class BuffTutorialEnemy : Buff
{
    /// <summary>Only a swap that matches all of these is allowed.</summary>
    public sealed class AIRestrictionSpecificMatch(params VecInt2[] matchedTiles) : ITutorialRestriction
    {
        public bool IsMoveRestricted(MatchReport matchReport) => !matchedTiles.All(matchReport.IsTileMatched);
    }

    /// <summary>No tile of the element may be matched, and none in the columns.</summary>
    public abstract class AIRestrictionSparing(TileElement element, params int[] columns) : ITutorialRestriction
    {
        public bool IsMoveRestricted(MatchReport matchReport) => matchReport.matchGroups
            .SelectMany(static group => (group.coreMatch ?? []).Concat(group.absorbedMatch ?? []))
            .Any(tile => tile.element == element || columns.Contains(tile.position.x));
    }

    ITutorialRestriction? myRestriction_;

    public virtual ITutorialRestriction? GetAIRestriction() => null;

    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        if ((myRestriction_ = GetAIRestriction()) != null)
            context.GetTutorial()?.AddAIRestriction(myRestriction_);
        return null;
    }

    public override CombatEffect? OnBuffDeactivate(IAbilityContext context, DeactivateReason reason)
    {
        if (myRestriction_ != null)
            context.GetTutorial()?.RemoveAIRestriction(myRestriction_);
        return null;
    }

    public override CombatEffect? OnBuffEndTurn(IAbilityContext context) => Fx.Buff.Remove(context, [uuid], DeactivateReason.Expired);
}
