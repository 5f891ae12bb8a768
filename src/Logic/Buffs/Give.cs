using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>Puts a buff on a unit in one line, without any show.</summary>
public static class Give
{
    public static CombatEffect To<T>(IAbilityContext context, Unit owner, Unit caster, int inc, int? turns = null) where T : SkillBuff
    {
        uint uuid = 0;
        return Fx.Buff.Add(context, ref uuid, Describe(typeof(T), inc, turns), owner, caster);
    }

    /// <param name="inc">The buff's main number.</param>
    /// <param name="turns">None for as long as the buff usually lasts.</param>
    public static BuffData Describe(Type kind, int inc, int? turns)
    {
        var parameters = new Dictionary<string, object?> { ["inc"] = inc };
        if (turns != null)
            parameters["maxTurns"] = turns;
        return new(kind, parameters);
    }
}
