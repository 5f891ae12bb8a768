using Orvane.Audio.Zarkona;

namespace Orvane.Zarkona.View;

/// <summary>What the board sounds like.</summary>
static class BoardSounds
{
    public const string PickUp = "SFX/Battle/PickUp", Swap = "SFX/Battle/Swap", InvalidMove = "SFX/Battle/InvalidMove", ExtraMove = "SFX/Battle/ExtraMove",
        Landing = "SFX/Gameplay/Bubble/Bounce", Match = "SFX/Gameplay/Tiles/Match", Crest = "SFX/Gameplay/Tiles/SpecialCrest",
        LineBomb = "SFX/Gameplay/Tiles/SpecialLineBomb", SpecialForm = "SFX/Gameplay/Tiles/SpecialForm";

    /// <summary>The parameter of <see cref="Match"/> that is its pitch.</summary>
    public const string ComboPercent = "ComboPercent";

    public static void Play(string sound) => AudioManagerMeta.Play(sound);
}
