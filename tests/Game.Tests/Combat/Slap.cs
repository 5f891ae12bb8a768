using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

namespace Orvane.Game.Tests.Combat;

/// <summary>The plainest skill there is: one blow at one enemy.</summary>
sealed class Slap : PlayerAbility
{
    public override CombatEffect? Cast(CastOptions options, IAbilityContext context)
    {
        int done = 0;
        return Fx.Damage.AbilitySingleTarget(context, options.caster, options.target, 2, ref done);
    }
}
