using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>Puts a buff on a unit in one line, for skills that have many.</summary>
public static class Give
{
    /// <param name="inc">The buff's main number.</param>
    /// <param name="turns">None for as long as the buff usually lasts.</param>
    public static CombatEffect To<T>(IAbilityContext context, Unit owner, Unit caster, int inc, int? turns = null) where T : SkillBuff
    {
        uint uuid = 0;
        var parameters = new Dictionary<string, object?> { ["inc"] = inc };
        if (turns != null)
            parameters["maxTurns"] = turns;
        return Fx.Buff.Add<T>(context, ref uuid, owner, caster, parameters);
    }
}
