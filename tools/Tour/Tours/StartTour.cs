/*
 * Follows one player from a first start through the lobby, the settings, a restart, a lost
 * connection and two changes of language. Play fixes the order, and the steps in the other halves
 * of the class rely on it, as they use the page, team and name left by earlier ones. Where the
 * loading screen itself matters, the game is started without waiting for the lobby.
 */
using System.Globalization;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona.Localize;

namespace Orvane.Zarkona.Tours;

[Tour("start", "The first start, a second one, the server gone and back, and another language")]
sealed partial class StartTour : Tour
{
    protected override void Play()
    {
        TheFirstStart();
        ThePagesTurnBySwipeAndByButton();
        AnotherTeamIsChosenAndDefends();
        AnOpponentIsFoundAndLeftStanding();
        TheSoundIsSwitchedOff();
        OneNameIsRefusedAndAnotherTaken();
        TheProfileTellsOfThePlayer();
        TheSecondStartFindsTheSamePlayer();
        TheSoundIsStillOffUntilItIsSwitchedOn();
        TheServerGoesAndComesBack();
        AnotherLanguageIsChosenAndKept();
        AndOneMoreBeforeThereIsALobby();
    }

    void TheFirstStart()
    {
        World.StartGame();
        See(Picture("Logo"));
        See(Mention("%"));
        Admire("start", atOnce: true);
        ArriveInLobby();
        // Nobody has chosen a language yet, so it must follow the system's culture.
        Check(LanguageManager.GetCurrentLanguageCode() == CultureInfo.CurrentUICulture.TwoLetterISOLanguageName);
    }

    void TheSecondStartFindsTheSamePlayer()
    {
        // The old record is held here, because Record is read anew after the restart.
        var before = Record;
        CloseGame();
        OpenGame();
        Check(Record.uid == before.uid && Record.playerName == before.playerName);
    }

    void TheServerGoesAndComesBack()
    {
        CutLine();
        LetPass(TimeSpan.FromMinutes(10));
        See("Error/ConnectionError");
        Tap("Word/Retry");
        // The line is still cut, so trying again must end in the same message.
        See("Error/ConnectionError");
        MendLine();
        while (!Within(2, () => IsInLobby))
            Tap("Word/Retry");
    }

    void AnotherLanguageIsChosenAndKept()
    {
        // Picks a language that is not the present one, or there would be no change to see:
        // Japanese gives Korean, anything else gives Japanese.
        var (name, code) = LanguageManager.GetCurrentLanguageCode() == "ja" ? ("Korean", "ko") : ("Japanese", "ja");
        // Both words are fetched before the change, since the first one depends on the language in
        // use.
        string before = ScriptLocalization.Word.Battle, after = LocalizationTable.Translate("Word/Battle", code);
        Tap(Picture("Sign_Settings"));
        Tap(Words("Settings/Change").Near(Words("Languages/Title")));
        See("Languages/" + name);
        Admire("languages");
        Tap("Languages/" + name);
        Tap("Word/Yes");
        See(Picture("Logo"));
        ArriveInLobby();
        Check(Sees(after) && !Sees(before));
        Admire("another language");
        CloseGame();
        Check(Preferences.Shared.GetString("Language") == code);
        OpenGame();
        See(after);
    }

    void AndOneMoreBeforeThereIsALobby()
    {
        CloseGame();
        World.StartGame();
        See(Picture("Logo"));
        // An open load holds the start back, so that the lobby cannot come up while the settings
        // are in use.
        GameStateManager.instance!.LoadingStart(nameof(StartTour));
        Tap(Picture("Sign_Settings"));
        Tap(Words("Settings/Change").Near(Words("Languages/Title")));
        Tap("Languages/Spanish");
        Admire("languages at the start");
        Tap("Word/Yes");
        ArriveInLobby();
        Check(LanguageManager.GetCurrentLanguageCode() == "es");
    }
}
