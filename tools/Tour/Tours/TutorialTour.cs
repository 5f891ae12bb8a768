using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Tours;

/// <summary>From the first start to the first real victory, and on to every later lesson, doing only as told.</summary>
[Tour("tutorial", "A newcomer follows the hand to a first real victory, and meets every later lesson")]
class TutorialTour : NewcomerTour
{
    protected override bool KeepsPictures => true;

    int Wins => DataManager.instance?.playerData?.pvpPlayerDataObject?.numWins ?? 0;

    protected override void Play()
    {
        World.StartGame();
        Follow(() => Progress.IsBasicTutorialDone(), "the end of the training");
        Check(Trophies == 45 && Record.chestUnlocks!.numOpened == 2 && Record.playerUnits!.Count >= 7, "the training has paid what it should");
        Follow(() => Wins > 0 && IsInLobby, "a first victory");
        Check(Progress.IsTutorialDone("FirstRealBattle"));
        LaterLessons();
    }

    protected virtual void Follow(Func<bool> isThere, string what) => FollowTheHand(isThere, what);

    void LaterLessons()
    {
        ComeBackWith(new() { Wins = 3 });
        Follow(() => Progress.IsTutorialDone("LevelUp") || HasGrown && !IsInLesson, "a hero's first level");
        Check(HasGrown);

        ComeBackWith(new() { TeamLevel = MetaSettingsData.Settings.guildsUnlockTeamLevel });
        Follow(() => Progress.IsTutorialDone("Guilds"), "the guilds");

        ComeBackWith(new() { TeamLevel = LiveEvents.LiveEventsSubManager.GetLiveEventsUnlockLvl() });
        Follow(() => Progress.GetNumChallengeTutorialsDone() == 1, "the event");
        Check(Heard.Contains(ScriptLocalization.Get("Tutorial/TutorialChallenge/Rewards1")), "the event's prizes were shown");
        Until(() => !IsInLesson && UIMainView.IsPageInFocus(UIMainView.Page.Events));
    }

    bool HasGrown => Record.GetPlayerUnits().Any(static hero => hero.GetLevel() > hero.GetStarUnitData()!.startingLvl);

    void ComeBackWith(Server.Preparation preparation)
    {
        World.Server.Prepare(Record.uid, preparation);
        CloseGame();
        World.StartGame();
        Until(() => IsInLobby || IsInLesson, seconds: 60, what: "the lobby");
    }
}

/// <summary>The same road for somebody who closes the game at every step that they have not closed it at before.</summary>
[Tour("interrupted", "The same lessons, with the game closed and started again after each step")]
sealed class InterruptedTour : TutorialTour
{
    readonly HashSet<string> closedAt = [];

    protected override bool KeepsPictures => false;

    protected override void Follow(Func<bool> isThere, string what)
    {
        for (int step = 0; !isThere(); step++)
        {
            if (step > 10_000)
                throw new TourFailure($"The hand does not lead to {what}.");
            if (!DoAsTold() || !IsGuided || !closedAt.Add($"{Progress.chain} {Progress.chainState} {Progress.done?.Length} {Album.Front}"))
                continue;
            CloseGame();
            World.StartGame();
            Until(() => IsCalm && Album.Front != "loading", seconds: 60, what: "the game to be back");
        }
    }

    /// <summary>A real battle that is left is lost, which is not what this story is about.</summary>
    static bool IsGuided => !Progress.IsBasicTutorialDone() || IsInLesson;
}
