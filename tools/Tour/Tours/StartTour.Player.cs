/*
 * Changes the player's own settings, the sound and the name, and reads the profile. The name taken
 * in one step is what the next one looks for and lengthens. The last step runs after Play has
 * restarted the game, so it shows that the mute was kept before it takes it back.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Tours;

sealed partial class StartTour
{
    void TheSoundIsSwitchedOff()
    {
        Tap(Picture("Sign_Settings"));
        Tap(Picture("Knob").Number(2));
        // The music is checked too, since a wrong knob would mute that instead.
        Check(AudioManagerMeta.GetSfxMute() && !AudioManagerMeta.GetMusicMute());
        Admire("sound-off");
    }

    void OneNameIsRefusedAndAnotherTaken()
    {
        string before = Record.playerName!;
        // Other settings have the same button, so the one beside the present name is picked.
        Tap(Words("Settings/Change").Near(Words(before)));
        Until(() => Keyboard.TypingArea != null);
        Type("Wren @ home");
        Tap("PlayerProfile/TakeName");
        See("PlayerProfile/NameInvalidChars");
        Admire("name-refused");
        Check(Record.playerName == before);

        Type("Wren Thimble");
        Press(Key.Enter);
        SeeNoMore("PlayerProfile/NewName");
        See(Words("Wren Thimble"));
        Check(Record.playerName == "Wren Thimble");
        Press(Key.Escape);
        ArriveInLobby();
    }

    void TheProfileTellsOfThePlayer()
    {
        Tap(Words("Wren Thimble"));
        See("PlayerProfile/HeroesFound");
        See(Words($"{Record.GetPlayerUnitCount()}/{StarUnitData.GetAllStarUnitData()!.Count}"));
        Admire("profile");
        Tap(Picture("Sign_Copy"));
        Check(Clipboard.Text == Record.id);

        Tap(Picture("Sign_Edit"));
        Until(() => Keyboard.TypingArea != null);
        // The cursor goes behind the old name, so the typed letters are added to it: Wren Thimble
        // becomes Wren Thimblewick.
        Press(Key.End);
        Type("wick");
        Tap("PlayerProfile/TakeName");
        SeeNoMore("PlayerProfile/NewName");
        See(Words("Wren Thimblewick"));
        Tap(Picture("Arrow_Left"));
        ArriveInLobby();
    }

    void TheSoundIsStillOffUntilItIsSwitchedOn()
    {
        Check(AudioManagerMeta.GetSfxMute());
        Tap(Picture("Sign_Settings"));
        Check(!UISettingsDialog.instance!.sfxToggle!.isOn);
        Tap(Picture("Knob").Number(2));
        Check(!AudioManagerMeta.GetSfxMute());
        Tap(Picture("Sign_Close"));
        ArriveInLobby();
    }
}
