/*
 * Visits the profile of a player in the leagues, changes the name there, and then opens the
 * settings in the middle of a battle. The second scene ends by taking a turn, which shows that the
 * battle goes on after the pause.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

[Tour("profile", "The profile of a player in the leagues, and the settings in a battle")]
sealed class ProfileTour : FightingTour
{
    const string WidestName = "WWWWWWWWWWMMMMMMMMMM";

    protected override Preparation Newcomer => Preparation.FarAdvanced with { Trophies = 3450, Name = "Wendeline" };

    protected override void Play()
    {
        OpenGame();
        TheProfileShowsTheLeagues();
        TheSettingsOpenInABattle();
    }

    void TheProfileShowsTheLeagues()
    {
        Tap(Words("Wendeline"));
        See("PlayerProfile/BestEver");
        See("PlayerProfile/NoLeague");
        Admire("leagues");
        Tap(Picture("Sign_Edit"));
        Until(() => Keyboard.TypingArea != null);
        // Types more than the field may hold; the record must end up with WidestName alone, the
        // surplus cut off.
        Type(WidestName + "and more");
        Admire("widest name");
        Press(Key.Enter);
        SeeNoMore("PlayerProfile/NewName");
        Until(() => IsCalm);
        Check(Record.playerName == WidestName);
        Tap(Picture("*_Card"));
        See("Word/Attack");
        // Reached from the profile, the hero's page shows its values but must offer no level-up.
        SeeNoMore("Word/LevelUp");
        Press(Key.Escape);
        See("PlayerProfile/HeroesFound");
        Tap(Picture("Arrow_Left"));
        ArriveInLobby();
    }

    void TheSettingsOpenInABattle()
    {
        StepUp();
        AwaitTurn();
        Tap(Picture("Sign_Pause"));
        Tap(Picture("Sign_Settings"));
        See("Settings/ToRead");
        Tap(Picture("Knob"));
        // One tap on the knob has to silence the music at once, with the battle still paused
        // behind the settings.
        Check(AudioManagerMeta.GetMusicMute());
        Admire("settings in a battle");
        Tap(Words("Settings/Change"));
        See("PlayerProfile/NewName");
        Admire("name in a battle");
        Tap("Word/Cancel");
        SeeNoMore("PlayerProfile/NewName");
        Tap(Picture("Sign_Close"));
        Tap("MatchCombat/Resume");
        AwaitTurn();
        TakeTurn();
    }
}
