/*
 * Has a far advanced player attacked during three days away, then takes one revenge out of the
 * battle log and fights it to the end. The log must be empty before the absence, or its entries
 * would prove nothing. The attacks come up by themselves once, so the restart has to lead straight
 * into the lobby, and from there the log is opened by hand.
 */
using Orvane.Engine;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

[Tour("revenge", "Attacks while the player was away, the battle log, and a revenge")]
sealed class RevengeTour : FightingTour
{
    protected override Preparation Newcomer => Preparation.FarAdvanced with { Chests = [], ArenaHeroesAtLevel = 10 };

    protected override void Play()
    {
        OpenGame();
        Tap(Picture("Sign_Log"));
        See("MainView/Battle/LogEmpty");
        Press(Key.Escape);
        ArriveInLobby();

        LetPass(TimeSpan.FromDays(3));
        See("MainView/Battle/LogAway", seconds: 60);
        See(Thing<UIPvPHistoryEntry>());
        Press(Key.Escape);
        ArriveInLobby();

        // They have been seen, and are not shown again.
        CloseGame();
        OpenGame();
        Frames(60);
        Check(IsInLobby);
        Admire("badge");
        Tap(Picture("Sign_Log"));
        Tap("Word/Revenge");
        TakeOnWhoWasFound();
        FightToTheEnd();
        Until(() => Sees("Word/Claim") || Sees("MatchCombat/Onward"));
        // Either button can end the battle, so the one on the screen is pressed.
        Tap(Sees("Word/Claim") ? "Word/Claim" : "MatchCombat/Onward");
        ArriveInLobby();
        Tap(Picture("Sign_Log"));
        See("MainView/Battle/LogPlayerRevenge");
        See("Word/Revenged");
        Admire("settled");
        Tap(Thing<UIPvPPlayerInfo>());
        Tap("PlayerProfile/ViewProfile");
        See(Thing<UI.MetaUI.UIPlayerProfileView>());
    }
}
