using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

/// <summary>What buffs and relics ask about whoever carries them.</summary>
public static class Bearer
{
    /// <summary>What the bearer does about something; none while it is down.</summary>
    public static Deed? ByBearer(this Buff buff, IAbilityContext context) =>
        buff.GetOwner(context) is { } owner && !owner.IsDead() ? new(context, owner) : null;

    /// <summary>Passives are cast too, once, and must not be taken for the skill.</summary>
    public static bool IsBearersSkill(this Buff buff, IAbilityContext context, AbilityInstance used) => used == buff.GetOwner(context)?.activeAbility;

    public static bool IsOnSide(this Buff buff, IAbilityContext context, MatchCombatGame.TeamSide side) =>
        context.GetGame().GetTeam(side).FindUnitIndex(buff.ownerId) >= 0;

    /// <summary>The special tiles that the bearer's team has set off with this match.</summary>
    public static int CountSetOff(this Buff buff, IAbilityContext context, MatchCombatGame.TeamSide matcher, IReadOnlyList<MatchBoardTile> tiles)
    {
        int count = 0;
        for (int i = 0; i < tiles.Count; i++)
            if (tiles[i].tileType != TileType.BasicTile)
                count++;
        return count > 0 && buff.IsOnSide(context, matcher) ? count : 0;
    }
}
