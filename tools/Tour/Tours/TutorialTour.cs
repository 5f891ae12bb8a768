/*
 * Plays the lessons by doing only what the game points at, from the first start to the event's
 * lesson. FollowTheHand carries each stretch until its condition holds, and the checks between
 * them look at rewards, wins and what was said. The unlucky tours inherit the same road: after a
 * guided step they call Strike, which restarts the game or cuts the line, and the lessons must
 * still reach the same ends.
 */
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Tours;

/// <summary>From the first start to the first real victory, and on to every later lesson, doing only as told.</summary>
[Tour("tutorial", "A newcomer follows the hand to a first real victory, and meets every later lesson")]
class TutorialTour : NewcomerTour
{
    protected override bool KeepsPictures => true;

    /// <summary>
    /// Counts as zero while anything on the way is missing, so it can be asked during loading.
    /// </summary>
    int Wins => DataManager.instance?.playerData?.pvpPlayerDataObject?.numWins ?? 0;

    protected override void Play()
    {
        World.StartGame();
        FollowTheHand(() => Progress.IsBasicTutorialDone(), "the end of the training");
        Check(Trophies == 45 && Record.chestUnlocks!.numOpened == 2 && Record.playerUnits!.Count >= 7, "the training has paid what it should");
        FollowTheHand(() => UIMatchmakingView.instance is { isOpen: true }, "the first free battle");
        // Checked at this point because the next stretches bring the first win and the first new
        // level.
        Check(!HasGrown && Heard.Contains(ScriptLocalization.Get("Tutorial/FirstBattle/Succubus1")), "the landlady has introduced it, before anybody grows");
        FollowTheHand(() => Wins > 0 && IsInLobby, "a first victory");
        Check(Progress.IsTutorialDone("FirstRealBattle"));
        FollowTheHand(() => HasGrown && !IsInLesson, "a hero's first level");
        FollowTheHand(() => Record.chestUnlocks!.slots!.Any(static chest => chest?.IsUnlocking() == true), "the lock of a chest that was won", seconds: 60);
        LaterLessons();
    }

    void LaterLessons()
    {
        ComeBackWith(new());
        // The level for the guilds is reached with the game open, while the one for the event
        // below is found at a restart. Both ways must set off the lesson.
        World.Server.Prepare(Record.uid, new() { TeamLevel = MetaSettingsData.Settings.guildsUnlockTeamLevel });
        LetPass(TimeSpan.FromMinutes(6));
        FollowTheHand(() => Progress.IsTutorialDone("Guilds"), "the guilds");

        ComeBackWith(new() { TeamLevel = LiveEvents.LiveEventsSubManager.GetLiveEventsUnlockLvl() });
        FollowTheHand(() => Progress.GetNumChallengeTutorialsDone() == 1, "the event");
        Check(Heard.Contains(ScriptLocalization.Get("Tutorial/TutorialChallenge/Rewards1")), "the event's prizes were shown");
        // Quiet means a lobby that comes within a second and is then not left for another.
        FollowTheHand(() => Within(1, () => IsInLobby) && !Within(1, () => !IsInLobby), "a quiet lobby");
    }

    /// <summary>
    /// Heroes may start above the first level, so each is measured against its own starting level.
    /// </summary>
    bool HasGrown => Record.GetPlayerUnits().Any(static hero => hero.GetLevel() > hero.GetStarUnitData()!.startingLvl);

    void ComeBackWith(Server.Preparation preparation)
    {
        World.Server.Prepare(Record.uid, preparation);
        CloseGame();
        World.StartGame();
        // A waiting lesson can take over before the lobby counts as reached, so either one will
        // do.
        Until(() => IsInLobby || IsInLesson, seconds: 60, what: "the lobby");
    }
}

/// <summary>The same road for somebody to whom something happens at every step that it has not happened at before.</summary>
abstract class UnluckyTour : TutorialTour
{
    /// <summary>
    /// Remembers the situations already struck. Without it a restart that leads back to the same
    /// step would be struck again and again, and the road would never go on.
    /// </summary>
    readonly HashSet<string> struckAt = [];

    protected override bool KeepsPictures => false;

    protected abstract void Strike();

    protected override void AfterStep()
    {
        // A real battle that is left is lost, which is not what this story is about.
        bool isGuided = !Progress.IsBasicTutorialDone() || IsInLesson;
        // Add is false for a known situation. The key joins the lesson's progress, the front of
        // the album and the last words heard, so a change in any of them counts as a new step.
        if (isGuided && struckAt.Add($"{Progress.chain} {Progress.chainState} {Progress.done?.Length} {Album.Front} {Heard.LastOrDefault()}"))
            Strike();
    }
}

[Tour("interrupted", "The same lessons, with the game closed and started again after each step")]
sealed class InterruptedTour : UnluckyTour
{
    protected override void Strike()
    {
        CloseGame();
        World.StartGame();
        // Waits until the loading screen is gone, so that the next step is taken in the game and
        // not in front of it.
        Until(() => IsCalm && Album.Front != "loading", seconds: 60, what: "the game to be back");
    }
}

[Tour("cut-off", "The same lessons, with the server gone after each step until the game has noticed")]
sealed class CutOffTour : UnluckyTour
{
    /// <summary>
    /// Bounds the steps taken without a server, since some of them may never need it and so bring
    /// no message.
    /// </summary>
    const int MostStepsAlone = 25;

    protected override void Strike()
    {
        CutLine();
        // Goes on playing until the first message opens. The line is mended afterwards in either
        // case, and the message is left for the steps that follow.
        for (int step = 0; step < MostStepsAlone && PopupMessageManager.Open.Count == 0; step++)
            DoAsTold();
        Frames(60);
        MendLine();
    }
}
