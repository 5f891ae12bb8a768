/*
 * Breaks the start of the game in one way after another, and checks that the player gets a message
 * or the lobby, never an endless wait. A step usually announces the error it is about to cause,
 * makes the trouble, looks for the advice, mends the damage and then presses the button. Mending
 * has to come before pressing, or the next start would meet the same trouble. Each step leaves the
 * game in the lobby for the next one, and the player's uid must be the same at the end as at the
 * beginning.
 */
using System.Net;
using System.Net.Sockets;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.Util;

namespace Orvane.Zarkona.Tours;

/// <summary>Nobody is ever stuck on a loading screen: each trouble ends in a dialog, and once it is mended the button leads into the lobby.</summary>
[Tour("troubles", "Starts that go wrong: no server, damaged files, a service that throws, a load that never ends")]
sealed class TroublesTour : FightingTour
{
    /// <summary>
    /// Fails as soon as it is initialised, with a text that can be announced beforehand.
    /// </summary>
    sealed class BrokenService : MetaSubManager
    {
        public const string Complaint = "This service is broken.";

        public override void Initialize(MetaManager metaManager, PlayerData? playerData) => throw new InvalidOperationException(Complaint);
    }

    static string SavedGame => Path.Combine(Paths.Persistent, "server", "players.db");

    protected override void Play()
    {
        BuildInfo.Set(BuildInfo.Version, "7");
        // Files of the installation are damaged further down, so this tour works on a copy.
        World.CopyInstallation();
        OpenGame();
        uint player = Record.uid;
        Announce("[PopupMessageManager] Error");

        TheServerIsGoneAtTheStart();
        AFileIsDamaged("LogicProject.dll", "Error/LogicDamaged", "[HotfixLoader]");
        AFileIsDamaged("AssetBundles/gamedata/GuildsDataModel.json", "Error/DownloadError", "GuildsDataModel");
        TheServerCannotStart();
        AnotherProgramHasTakenThePort();
        AServiceThrows();
        ALoadNeverEnds();
        EachListFailsInTurn();
        EveryAnswerTakesLong();
        TheLineIsDeadAsABattleIsEntered();
        TheServerIsUpdatedDuringABattle();
        TheSavedGameIsDamaged();
        AnAccountIsToBeChosen();
        PicturesAreMissing();
        Check(Record.uid == player);
    }

    void TheServerIsGoneAtTheStart()
    {
        CloseGame();
        World.StartGame();
        // The line is cut only after the start has begun, so the game is caught on its way.
        CutLine();
        See("Error/PleaseCheckConnection");
        MendLine();
        TryAgain();
    }

    void AFileIsDamaged(string name, string advice, string error)
    {
        CloseGame();
        string file = Path.Combine(Paths.Shipped, name);
        byte[] sound = File.ReadAllBytes(file);
        // Keeps the first half and fills the second with zeros. Ten bytes become five good ones
        // and five zeros, and an odd length comes out one byte shorter.
        File.WriteAllBytes(file, [.. sound[..(sound.Length / 2)], .. new byte[sound.Length / 2]]);
        Announce(error);
        World.StartGame();
        See(advice);
        File.WriteAllBytes(file, sound);
        TryAgain();
    }

    void TheServerCannotStart()
    {
        CloseGame();
        string folder = Path.GetDirectoryName(SavedGame)!;
        Directory.Move(folder, folder + "-aside");
        // A file with the folder's name keeps the folder from being made. It has to be deleted
        // before the real one can be moved back.
        File.WriteAllText(folder, "A file lies where the server's folder belongs.");
        Announce("The host is not ready");
        World.StartGame();
        See("Error/HostFailed");
        File.Delete(folder);
        Directory.Move(folder + "-aside", folder);
        TryAgain();
    }

    void AnotherProgramHasTakenThePort()
    {
        using var squatter = new TcpListener(IPAddress.Loopback, new Uri(World.Server.Address).Port);
        // The server has to let go of the port before the listener can take it. The listener then
        // keeps it until the method ends, so the lobby is reached with the port still taken.
        CutLine();
        squatter.Start();
        MendLine();
        MetaManager.ForceReloadGame();
        // The old lobby is still there at first, and without this wait it would pass for the new
        // one.
        Until(() => !IsInLobby);
        ArriveInLobby();
    }

    void AServiceThrows()
    {
        CloseGame();
        Announce(BrokenService.Complaint);
        World.StartGame();
        // The service is added right after the start, before the managers are initialised. Its
        // failure must not keep the others from reaching the lobby.
        MetaManager.instance!.AddSubManager(new BrokenService());
        ArriveInLobby();
    }

    void ALoadNeverEnds()
    {
        MetaManager.LoadingStart("Something that never lets go");
        See(Mention("%"));
        Until(() => !Sees(Picture("Element_R")));
        Admire("tip");
        PopupMessageManager.PopupMessage("", "Word/BeforeYouPlay", "Word/Ok", mode: UIDialogGeneric.Mode.Error);
        // At 60 frames a second this is twice the longest standstill, so a clock that ran on under
        // the open message would complain right after Ok.
        Frames(120 * (int)MetaManager.LongestStandstill);
        Tap("Word/Ok");
        Frames(60);
        Check(PopupMessageManager.Open.Count == 0, "whoever has read a message is not told at once that nothing moves");
        See("Error/LoadingStuck", seconds: 2 * MetaManager.LongestStandstill + 5);
        TryAgain();
    }

    /// <summary>Nobody presses anything: it ends in the lobby, or in one message that stays, after three restarts at most.</summary>
    void EachListFailsInTurn()
    {
        Announce("OUT_OF_SOUP", "checksum is null");
        // One undisturbed start is recorded first, and its calls are the ones that fail in turn
        // below.
        World.Calls.Clear();
        StartOver();
        ArriveInLobby();
        Frames(120);
        // The names are gathered once, before the starts inside the loop add further calls.
        foreach (string call in World.Calls.Distinct().Order(StringComparer.Ordinal).ToArray())
        {
            (World.FailingCall, OrvRestAPI.autoReloadTimes) = (call, 0);
            StartOver();
            // Read after the deliberate restart, so that only those the game makes by itself are
            // counted.
            int restarts = RestartHelper.numTimesRestarted;
            Until(() => IsInLobby || FrontMessage != null, seconds: 60, $"an end of the start without {call}");
            // The first wait lets things settle and the second shows that they stay: the same
            // dialog must be in front before and after it.
            Frames(600);
            var message = FrontMessage;
            Frames(600);
            Check(RestartHelper.numTimesRestarted - restarts <= 3, $"without {call} the game starts over three times at most");
            Check(message == FrontMessage && (message != null || IsInLobby), $"without {call} there is the lobby, or one message that stays");
            World.FailingCall = null;
            if (message != null)
                Tap(Thing<Button>(button => button == message.dialog.acceptButton));
            ArriveInLobby();
        }
    }

    void EveryAnswerTakesLong()
    {
        // What the lobby has for a newcomer waits for the last answer, and the player with it.
        Announce("[MetaManager] PleaseWaitCanvas");
        World.AnswersAfter = 12;
        StartOver();
        int restarts = RestartHelper.numTimesRestarted;
        Until(() => IsInLobby || Sees("Error/PleaseCheckConnection"), seconds: 1800, "the lobby behind slow answers, or the true reason why not");
        // Slowness alone is no reason to start over, whichever of the two ends was reached.
        Check(RestartHelper.numTimesRestarted == restarts);
        World.AnswersAfter = 0;
        if (!IsInLobby)
            Tap("Word/Retry");
        ArriveInLobby();
    }

    void TheLineIsDeadAsABattleIsEntered()
    {
        int restarts = RestartHelper.numTimesRestarted;
        Tap("Word/Battle");
        See("MainView/Matchmaking/Found");
        // The line stays up but no answer comes, from just before the battle is asked for. Once
        // answers flow again, the battle must begin without a restart or a message.
        World.AnswersAfter = double.PositiveInfinity;
        Tap("Word/Battle");
        Frames(40 * 60);
        World.AnswersAfter = 0;
        AwaitBattle();
        Until(() => MayMove, what: "the first move");
        Check(RestartHelper.numTimesRestarted == restarts && PopupMessageManager.Open.Count == 0);
        CloseGame();
        OpenGame();
    }

    /// <summary>The message ends what is played, so a battle comes first.</summary>
    void TheServerIsUpdatedDuringABattle()
    {
        StepUp();
        AwaitTurn();
        CutLine();
        // The version changes while the line is cut, so the game meets the new one when it
        // connects again.
        BuildInfo.Set(BuildInfo.Version, "8");
        ComeBack();
        LetPass(TimeSpan.FromHours(2));
        Frames(120);
        // Even two hours later the news must wait, because a battle is being played.
        Check(PopupMessageManager.Open.Count == 0);
        Tap(Picture("Sign_Pause"));
        Tap("MainView/Matchmaking/ForfeitWord");
        // The button in the question bears the same word as the one that opened it, so the one
        // near Stay is meant.
        Tap(Words("MainView/Matchmaking/ForfeitWord").Near("Word/Stay"));
        See("Updater/Title");
        CutLine();
        ComeBack();
        Frames(120);
        // A second connection brings the same news, which must not put another dialog on top.
        Check(PopupMessageManager.Open.Count == 1);
        // The old version returns before the button is pressed, so that the next start finds a
        // match.
        BuildInfo.Set(BuildInfo.Version, "7");
        Tap("Updater/UpdateNow");
        ArriveInLobby();

        void ComeBack()
        {
            MendLine();
            Until(() => MetaManager.instance!.GetSubManager<SocketIO.SocketIOSubManager>()!.IsConnected(), seconds: 60);
        }
    }

    /// <summary>
    /// Null when nothing is open, and also when the front overlay is of another kind.
    /// </summary>
    static UIDialogGeneric? FrontMessage => UIOverlayController.instance?.GetFrontOverlay() as UIDialogGeneric;

    void StartOver()
    {
        int restarts = RestartHelper.numTimesRestarted;
        MetaManager.ForceReloadGame();
        // Waits for the counter and for a new manager, so that callers do not go on with the game
        // that is being torn down.
        Until(() => RestartHelper.numTimesRestarted > restarts && MetaManager.instance != null);
    }

    /// <summary>The news of it waits for a start that gets far enough.</summary>
    void TheSavedGameIsDamaged()
    {
        CloseGame();
        File.WriteAllText(SavedGame, "The goose was here.");
        Announce("players.db could not be read");
        (World.FailingCall, OrvRestAPI.autoReloadTimes) = ("DynamicMarket list", 0);
        World.StartGame();
        // This first start fails on the market list too. The news of the damage must outlast that
        // and be told after the reload.
        See("Error/Misunderstanding");
        World.FailingCall = null;
        Tap("Word/Reload");
        See("Recovery/Damaged");
        Tap("Word/Ok");
        ArriveInLobby();
    }

    void AnAccountIsToBeChosen()
    {
        MetaManager.ForceReloadGame(GameState.ChooseAccount);
        See(Picture("Sign_Tick"));
        Tap("AccountSelection/GoOn");
        SeeNoMore("AccountSelection/GoOn");
        ArriveInLobby();
    }

    /// <summary>Last, since they stay missing.</summary>
    void PicturesAreMissing()
    {
        CloseGame();
        // The request for a missing bundle is what the next start complains about.
        Check(Bundles.Get("ui/lost") == null);
        World.StartGame();
        See("Error/InstallationDamaged");
        Tap("Word/Ok");
        ArriveInLobby();
    }

    /// <summary>
    /// Expects the trouble to be mended already. The button has to vanish before the lobby is
    /// awaited, so a message that stays is noticed.
    /// </summary>
    void TryAgain()
    {
        Tap("Word/Retry");
        SeeNoMore("Word/Retry");
        ArriveInLobby();
    }
}
