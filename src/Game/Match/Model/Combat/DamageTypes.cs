using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

public enum DamageTypes
{
    None = 0,
    System = 1,
    Tile = 2,
    Ability = 3,
    AbilityIgnoreShield = 4,
    AbilityIgnoreMinion = 5,
    AbilityIgnoreShieldAndMinion = 6,
    AbilityTrueNotMitigatable = 7,
    DamageShare = 8,
    Counterattack = 9,
    Bleed = 10,
    Poison = 11,
    Doom = 12,
    Holy = 13,
}

[Flags]
public enum DamageFlags
{
    None = 0,
    Critical = 1,
    Miss = 2,
    NoUnit = 4,
    Dodge = 8,
}

/// <summary>What a hit is: its element, its type and, for a tile attack, the tile behind it.</summary>
public sealed class DamageProperty
{
    public TileElement damageSource;
    public DamageTypes dmgType;
    public bool isMultiTarget;
    public MatchBoardTile? tile;

    public DamageProperty Clone() => (DamageProperty)MemberwiseClone();
}
