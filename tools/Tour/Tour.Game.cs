using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.UI.MetaUI.LoadingScreen;
using Orvane.Zarkona.DeepLink;
using Orvane.Zarkona.Desktop;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

/// <summary>What a tour does with the game as a whole, its server and its clock.</summary>
abstract partial class Tour
{
    /// <summary>The player as the server has them on record now.</summary>
    protected PlayerData Record => PlayerData.FromWholeJson(World.Server.ReadPlayer(DataManager.instance!.playerData!.uid).Json);

    protected int Trophies => World.Server.ReadPlayer(DataManager.instance!.playerData!.uid).Trophies;

    /// <summary>With nothing in front of it.</summary>
    protected static bool IsInLobby =>
        IsCalm && GameStateManager.instance!.GetGameState() == GameState.Main && LoadingScreenManager.instance is { isLoadingScreenUp: false }
        && new DeepLinkConditionMainViewOverlay().IsReady();

    /// <summary>Starts the game and waits for the lobby.</summary>
    protected void OpenGame()
    {
        World.StartGame();
        ArriveInLobby();
    }

    /// <summary>A newcomer is asked to accept the terms first, and does.</summary>
    protected void ArriveInLobby()
    {
        Until(() => IsInLobby || Sees("Policy/Title"), seconds: 60, what: "the lobby");
        if (Record.tosAcceptAt == null)
        {
            Tap("Policy/Accept");
            Until(() => Record.tosAcceptAt != null);
        }
        Until(() => IsInLobby && !album.IsLooking, what: "the lobby");
    }

    /// <summary>As the window's cross does.</summary>
    protected void CloseGame()
    {
        FrameLoop.Quit();
        Until(() => !GameHost.HasUnsentChanges(), what: "the last changes to be sent");
        World.StopGame();
    }

    /// <summary>Changes the player on the server, and starts the game anew so that it knows.</summary>
    protected void Prepare(Preparation preparation)
    {
        World.Server.Prepare(Record.uid, preparation);
        CloseGame();
        OpenGame();
    }

    /// <summary>For game and server alike, with the window minimised meanwhile.</summary>
    protected void LetPass(TimeSpan span)
    {
        World.Jump(span);
        Frames(2);
    }

    /// <summary>From the lobby, long enough for neighbours to attack. The news of that is put aside.</summary>
    protected void StayAway(TimeSpan span)
    {
        LetPass(span);
        var arena = PvPManager.instance!;
        arena.SetDirty();
        Until(arena.IsInit, what: "the news of the arena");
        if (arena.GetDefendHistory()?.defenderHistory is { Count: > 0 } || UIPvPDefendHistory.instance is { isOpen: true })
        {
            See(Thing<UIPvPHistoryEntry>());
            Tap(Picture("Arrow_Left"));
        }
        ArriveInLobby();
    }

    /// <summary>The server goes away. That the game cannot reach it is no fault from now on.</summary>
    protected void CutLine()
    {
        Announce(ScriptLocalization.Error.ConnectionError, ScriptLocalization.Error.NoInternet, "NO_CONNECTION", "CONNECTION_TIME_OUT");
        World.CutLine();
    }

    protected void MendLine() => World.MendLine();
}
