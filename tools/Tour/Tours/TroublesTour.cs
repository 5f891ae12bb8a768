using System.Net;
using System.Net.Sockets;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;

namespace Orvane.Zarkona.Tours;

/// <summary>Nobody is ever stuck on a loading screen: each trouble ends in a dialog, and once it is mended the button leads into the lobby.</summary>
[Tour("troubles", "Starts that go wrong: no server, damaged files, a service that throws, a load that never ends")]
sealed class TroublesTour : Tour
{
    sealed class BrokenService : MetaSubManager
    {
        public const string Complaint = "This service is broken.";

        public override void Initialize(MetaManager metaManager, PlayerData? playerData) => throw new InvalidOperationException(Complaint);
    }

    static string SavedGame => Path.Combine(Paths.Persistent, "server", "players.db");

    protected override void Play()
    {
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
        TheSavedGameIsDamaged();
        AnAccountIsToBeChosen();
        PicturesAreMissing();
        Check(Record.uid == player);
    }

    void TheServerIsGoneAtTheStart()
    {
        CloseGame();
        World.StartGame();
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
        CutLine();
        squatter.Start();
        MendLine();
        MetaManager.ForceReloadGame();
        Until(() => !IsInLobby);
        ArriveInLobby();
    }

    void AServiceThrows()
    {
        CloseGame();
        Announce(BrokenService.Complaint);
        World.StartGame();
        MetaManager.instance!.AddSubManager(new BrokenService());
        ArriveInLobby();
    }

    void ALoadNeverEnds()
    {
        MetaManager.LoadingStart("Something that never lets go");
        See(Mention("%"));
        Until(() => !Sees(Picture("Element_R")));
        Admire("tip");
        See("Error/LoadingStuck", seconds: MetaManager.LongestStandstill + 5);
        TryAgain();
    }

    void TheSavedGameIsDamaged()
    {
        CloseGame();
        File.WriteAllText(SavedGame, "The goose was here.");
        Announce("players.db could not be read");
        World.StartGame();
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
        Check(Bundles.Get("ui/lost") == null);
        World.StartGame();
        See("Error/InstallationDamaged");
        Tap("Word/Ok");
        ArriveInLobby();
    }

    void TryAgain()
    {
        Tap("Word/Retry");
        SeeNoMore("Word/Retry");
        ArriveInLobby();
    }
}
