/*
 * Follows the mailbox from the first letter to a guild's invitation, comparing the screen with the
 * counts that MailboxManager keeps. The scenes share one mailbox and must run in order, since each
 * counts on what the former left in it: the first two empty it, the third leaves a parcel
 * uncollected, and the last claims that parcel beside the invitation. Send puts mails in through
 * the server, and TapThrough leads back to the list after a claim.
 */
using Orvane.Engine;
using Orvane.Social;
using Orvane.UI.MetaUI;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Zarkona.Tours;

[Tour("mail", "The mailbox: a letter is read and deleted, parcels arrive and are collected, a guild invites")]
sealed class MailTour : Tour
{
    static MailboxManager Mailbox => MailboxManager.instance!;

    static bool IsInMailbox => IsCalm && UIOverlayController.instance!.GetFrontOverlay() is UIMailboxView;

    int Gold => Record.GetResourceCount(SpecType.GOLD);

    protected override void Play()
    {
        OpenGame();
        TheWelcomeIsReadAndDeleted();
        ParcelsAreCollected();
        WhatCameOutOfSightIsStillNew();
        AnInvitationWaitsForItsAnswer();
    }

    static Mail Parcel(Mail.MailIconType icon, params Item[] gifts) =>
        new() { type = nameof(Mail.MailType.SYS), msg = "Mail/LeagueRewards", iconType = icon.ToString(), grantChests = gifts };

    void TheWelcomeIsReadAndDeleted()
    {
        Until(() => Mailbox.GetUnreadMessageCount() == 1);
        See("!");
        Admire("lobby");
        Tap(Picture("Sign_Mail"));
        Tap("Word/OpenMail");
        See("Word/Delete");
        Admire("letter");
        Press(Key.Escape);
        Until(() => IsInMailbox);
        // Reading lowers the unread count but keeps the letter, and a letter without gifts gives
        // nothing to claim.
        Check(Mailbox.GetMailCount() == 1 && Mailbox.GetUnreadMessageCount() == 0 && !Mailbox.IsCanClaimAll());
        SeeNoMore("!");
        Tap("Word/OpenMail");
        Tap("Word/Delete");
        See("Mail/Empty");
        Admire("empty");
    }

    void ParcelsAreCollected()
    {
        int gold = Gold;
        // The player's letter carries no gifts and a tag in its name. The last parcel holds 13
        // gifts of 1 to 13 gold, together 91, the sum awaited below.
        Send(new() { type = nameof(Mail.MailType.PLAYER), playerName = "<b>Gus", msg = "Mail/Welcome", iconType = "demoteleaguesilver" },
            Parcel(Mail.MailIconType.PvPLeaderboardRewardGold, Item.ChestArenaChest(Loot.ChestTypes.Silver, 1, 1)),
            Parcel(Mail.MailIconType.PromoteLeagueGold, new Item(SpecType.GEMS, 15)),
            Parcel(Mail.MailIconType.EventLeaderboardRewardBronze, [.. Enumerable.Range(1, 13).Select(count => new Item(SpecType.GOLD, count))]));
        Until(() => Count("Word/OpenMail") == 4);
        Admire("parcels");
        Tap("Word/OpenMail");
        See("Word/Claim");
        Admire("parcel");
        Tap("Word/Claim");
        Until(() => Gold == gold + 91 && Mailbox.GetMailCount() == 3);
        // Long enough for the loot to set off but not to land, so the picture is taken at once,
        // without waiting for calm.
        Frames(20);
        Admire("flight", atOnce: true);
        TapThrough();

        int gems = Record.GetResourceCount(SpecType.GEMS);
        Tap("Mail/ClaimAll");
        // Claiming all takes the two parcels left and passes over the letter without gifts, so one
        // mail of three remains.
        Until(() => Mailbox.GetMailCount() == 1);
        TapThrough();
        // At least 15 and not exactly, because the chest claimed along with the gems may add some
        // of its own.
        Check(Record.GetResourceCount(SpecType.GEMS) >= gems + 15);
        Tap("Word/OpenMail");
        Tap("Word/Delete");
        See("Mail/Empty");
        Press(Key.Escape);
        ArriveInLobby();
    }

    void WhatCameOutOfSightIsStillNew()
    {
        Send(Parcel(Mail.MailIconType.None, new Item(SpecType.GOLD, 5)));
        Until(() => Mailbox.GetMailCount() == 1);
        // A few frames in which the mail could wrongly turn to read while the mailbox is closed.
        Frames(5);
        Check(Mailbox.GetUnreadMessageCount() == 1);
        Tap(Picture("Sign_Mail"));
        See("Word/OpenMail");
        Until(() => IsInMailbox);
        Press(Key.Escape);
        ArriveInLobby();
        CloseGame();
        OpenGame();
        Until(() => Mailbox.GetMailCount() == 1);
        // Seeing the list was enough to make the parcel old news, and that holds after a restart
        // although it was never collected.
        Check(Mailbox.GetUnreadMessageCount() == 0);
    }

    void ASwipeOverTheListTurnsThePage()
    {
        Swipe(1);
        Tap("MainView/Social/TabMail");
        See("Word/OpenMail");
        Swipe(-1);
        See(Picture("Sign_Settings"));
    }

    void AnInvitationWaitsForItsAnswer()
    {
        Prepare(new() { TeamLevel = 3 });
        Until(() => Mailbox.GetMailByIndex(0)?.IsFromGuild() == true);
        ASwipeOverTheListTurnsThePage();
        Tap(Picture("Sign_Mail"));
        Tap("Mail/ClaimAll");
        // The parcel of 5 gold from the scene before is claimed; the invitation is no gift and
        // stays until it is answered.
        Until(() => Mailbox.GetMailCount() == 1);
        TapThrough();
        Tap("Word/OpenMail");
        See(Picture("Sign_Friends"));
        Admire("invitation");
        Press(Key.Escape);
        Until(() => IsInMailbox);
        Tap("Word/OpenMail");
        Tap("Word/Accept");
        Until(() => GuildsSubManager.instance!.IsPlayerInGuild() && Mailbox.GetMailCount() == 0 && !UIMailboxView.instance!.isOpen);
        Admire("welcome");
    }

    void Send(params Mail[] mails)
    {
        LetPass(TimeSpan.FromMinutes(1));
        World.Server.Prepare(Record.uid, new() { Mails = mails });
    }

    /// <summary>
    /// The first 30 frames let the showing of the loot cover the mailbox, or the loop could end
    /// before it began. After at most 80 taps the final wait decides, and fails if the list has not
    /// come back.
    /// </summary>
    void TapThrough()
    {
        Frames(30);
        for (int taps = 0; taps < 80 && !IsInMailbox; taps++)
        {
            Tap(At(0.5f, 0.07f));
            Frames(20);
        }
        Until(() => IsInMailbox);
    }
}
