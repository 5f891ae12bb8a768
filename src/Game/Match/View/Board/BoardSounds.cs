using Orvane.Audio.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View;

/// <summary>What the board sounds like.</summary>
static class BoardSounds
{
    public const string PickUp = "SFX/Battle/PickUp", Swap = "SFX/Battle/Swap", InvalidMove = "SFX/Battle/InvalidMove", ExtraMove = "SFX/Battle/ExtraMove",
        Landing = "SFX/Gameplay/Bubble/Bounce", Match = "SFX/Gameplay/Tiles/Match", Crest = "SFX/Gameplay/Tiles/SpecialCrest",
        LineBomb = "SFX/Gameplay/Tiles/SpecialLineBomb", SpecialForm = "SFX/Gameplay/Tiles/SpecialForm", Hit = "SFX/Gameplay/Tiles/Hit",
        Combo = "SFX/Gameplay/Bubble/Combo";

    /// <summary>The parameter of <see cref="Match"/> that is its pitch.</summary>
    public const string ComboPercent = "ComboPercent";

    /// <summary>The same for <see cref="Hit"/>.</summary>
    const string Depth = "Depth";

    public static void Play(string sound) => AudioManagerMeta.Play(sound);

    /// <summary>Lets the next hit tell whom it meets and how: the player's own heroes sound a fourth lower.</summary>
    public static void PrepareHit(bool isOnOwn, TileElement element, TileElement target, DamageFlags flags)
    {
        AudioManagerMeta.SetParam(Hit, Depth, isOnOwn ? 0.75f : 1);
        AudioManagerMeta.Switch(Hit, (flags & (DamageFlags.Miss | DamageFlags.Dodge)) != 0 ? "Missed"
            : flags != DamageFlags.None || element.IsWeakAgainst(target) ? "Weak"
            : element.IsStrongAgainst(target) ? "Strong"
            : "Plain");
    }
}
