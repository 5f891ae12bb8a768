using Orvane.Zarkona.MatchCombat;

/// <summary>
/// What a hero can do, told in the words of its page: a class named after the hero, its stat tables, and a <see cref="Cast(SkillCast)"/>
/// that reads like the description.
/// </summary>
public abstract class HeroSkill : PlayerAbility
{
    /// <param name="kind">How the class's name ends after the hero's.</param>
    /// <param name="keys">The description's keys, each with its stat table and how to write its numbers.</param>
    protected HeroSkill(string kind, string name, string description, object[] keys)
    {
        Hero = GetType().Name[..^kind.Length];
        abilityName = $"Unit/{Hero}/{name}";
        abilityDescription = $"Unit/{Hero}/{description}";
        if (keys.Length > 0)
            abilityDesKeyToName = InitAbilityDesKeyNames(keys);
    }

    public string Hero { get; }

    /// <inheritdoc cref="Deed.Manner"/>
    protected virtual Sight? Manner => null;

    protected abstract void Cast(SkillCast cast);

    public sealed override CombatEffect? Cast(CastOptions options, IAbilityContext context)
    {
        var cast = new SkillCast(options, context) { Manner = Manner };
        Cast(cast);
        return cast.Shown;
    }
}
