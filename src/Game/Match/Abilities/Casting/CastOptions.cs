using Orvane.Zarkona.MatchCombat;

/// <summary>Who casts on whom, and how well.</summary>
public record struct CastOptions(Unit caster, Unit target, Team casterTeam, Team casterEnemyTeam, int abilityLevel);
