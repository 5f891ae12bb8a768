/*
 * Plays one device that holds two players and switches between them three times, checking that
 * each comes back with their own uid, name and gold. AddAccounts must run first, since
 * ChooseTheOther expects exactly one other account to choose. Each switch is ChooseTheOther, then
 * entering the game, then ArriveAgain; the steps share nothing but the account service and the
 * current Record.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

[Tour("accounts", "Two players on one device: to the other and back, each with their own things")]
sealed class AccountsTour : Tour
{
    static OrvAuthService Accounts => OrvAuthService.instance!;

    protected override Preparation Newcomer => new() { Gold = 111 };

    protected override void Play()
    {
        OpenGame();
        Prepare(Preparation.FarAdvanced with { Name = "Pipkin" });
        uint pipkin = Record.uid;
        AddAccounts();

        ChooseTheOther();
        Tap("AccountSelection/GoOn");
        ArriveAgain();
        Check(Record.uid != pipkin && Sees("111") && !Sees("Pipkin"));
        Until(() => MailboxManager.instance!.GetUnreadMessageCount() == 1);
        // The uid is kept across a restart to show that the choice outlives the game's closing,
        // not just the switch itself.
        uint other = Record.uid;
        CloseGame();
        OpenGame();
        Check(Record.uid == other);

        ChooseTheOther();
        Tap("AccountSelection/GoOn");
        ArriveAgain();
        Check(Record.uid == pipkin && Sees("Pipkin"));

        ChooseTheOther();
        // The third switch enters through the view's own method instead of tapping GoOn, so both
        // ways in are covered.
        Scenes.Find<UIAccountSelection>()!.EnterWithoutReload();
        ArriveAgain();
        See("111");
    }

    /// <summary>A second player, and before it an account that the server has never heard of, which must get no row.</summary>
    void AddAccounts()
    {
        var all = Accounts.GetAllAccounts(false);
        all.allAccounts.Insert(0, new() { accountID = "forgotten", customID = "long ago" });
        Accounts.RequestNewAccountToken(token => Accounts.RequestNewAuthAccount(token, static _ => { }));
        // Three are the invented account, the first player and the new one; the wait needs the
        // list fetched above to be the one the service adds to.
        Until(() => all.allAccounts.Count == 3);
    }

    void ChooseTheOther()
    {
        string? before = Accounts.GetCurAccountID();
        Tap(Picture("Sign_Settings"));
        See("Settings/Accounts");
        Admire("settings");
        Tap(Words("Settings/SwitchAccount").Near("Settings/Accounts"));
        See("AccountSelection/Choose");
        Until(() => IsCalm);
        // Three accounts are stored but two panels show, so the invented one has no row; the
        // current player's row offers no choice.
        Check(Count(Thing<UIAccountPanel>()) == 2 && Count("AccountSelection/Choose") == 1);
        Admire("choice");
        Tap("AccountSelection/Choose");
        Until(() => Accounts.GetCurAccountID() != before);
        Frames(120);
        Check(Count("AccountSelection/Choose") == 1);
    }

    void ArriveAgain()
    {
        SeeNoMore("AccountSelection/GoOn");
        ArriveInLobby();
    }
}
