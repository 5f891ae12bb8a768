namespace Orvane.Zarkona.Tours;

[Tour("start", "The first start, a second one, and the server gone and back")]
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
    }

    void TheFirstStart()
    {
        World.StartGame();
        See(Picture("Logo"));
        See(Mention("%"));
        Admire("start", atOnce: true);
        ArriveInLobby();
    }

    void TheSecondStartFindsTheSamePlayer()
    {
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
        See("Error/ConnectionError");
        MendLine();
        while (!Within(2, () => IsInLobby))
            Tap("Word/Retry");
    }
}
