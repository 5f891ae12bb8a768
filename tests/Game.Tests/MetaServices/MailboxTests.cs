/*
 * Checks how the mailbox claims, counts and lists mail against the scripted server of the base
 * class. Claims go through a helper that blocks until the callback has run. Listing is started by
 * a notice and followed through the update event.
 */
using Orvane.Game.Tests.Backend;
using Orvane.Game.Tests.Foundation;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.Game.Tests.MetaServices;

[Collection(SharedState.Name)]
public sealed class MailboxTests : ServiceTest
{
    readonly MailboxManager mailbox;

    public MailboxTests() => mailbox = Client.Root.AddComponent<MailboxManager>();

    /// <summary>One a minute, the first from just now; every second one must be opened by itself.</summary>
    List<Mail> Mails(int count) =>
        [.. Enumerable.Range(0, count).Select(i => new Mail { id = (ulong)i + 1, createdAt = Clock.Now.AddMinutes(-i), isCanNotAutoClaim = i % 2 })];

    string? Claim(ulong id)
    {
        (bool IsDone, string? Error) outcome = default;
        // Id 0 asks for all that may be claimed together, any other id for that one mail.
        mailbox.ServerClaimMulti(id, false, (error, _) => outcome = (true, error));
        TestClient.Wait(() => outcome.IsDone);
        return outcome.Error;
    }

    [Fact]
    public void Claiming_all_takes_only_what_is_shown_and_may_be_taken_so()
    {
        Assert.Equal("No Mails to Claim", Claim(0));
        MetaSettingsData.Settings.maxMailCount = 4;
        mailbox.UpdateMailFromServer(Mails(6));
        Assert.Equal((4, 6), (mailbox.GetMailCount(), mailbox.GetUnreadMessageCount()));

        // Of six mails only ids 1 to 4 are shown, and 2 and 4 must be opened singly, which leaves
        // [1,3]. A refusal keeps all four.
        Answers("claim", Refused);
        Assert.Equal(("REFUSED", "[1,3]", 4), (Claim(0), Sent("toClaim"), mailbox.GetMailCount()));
        Answers("claim", "{}");
        Assert.Equal((null, "[2]", 0), (Claim(2), Sent("toClaim"), mailbox.GetMailCount()));
    }

    [Fact]
    public void Each_player_has_read_their_own_mail_also_when_the_clock_lags()
    {
        mailbox.UpdateMailFromServer(Mails(2));
        // The newest mail is now dated one second ahead of the clock, yet must count as read.
        Clock.Now -= TimeSpan.FromSeconds(1);
        mailbox.UpdateLastReadTime();
        Assert.Equal(0, mailbox.GetUnreadMessageCount());
        Client.HavePlayer("""{ "uid": 43, "id": "p43" }""");
        Assert.Equal(2, mailbox.GetUnreadMessageCount());
    }

    [Fact]
    public void News_in_a_battle_waits_for_the_lobby_and_news_during_a_list_is_not_lost()
    {
        Answers("list", $$"""{ "mails": {{FullSerializerUtil.Serialize(Mails(1))}} }""");
        States.AssumeGameState(GameState.Battle);
        mailbox.OnMailboxUpdated();
        TestClient.Idle();
        Assert.Equal("", Asked());

        int lists = 0;
        mailbox.onMailboxUpdate += () => lists++;
        States.AssumeGameState(GameState.Main);
        // The second notice comes while a list may still be running, so it must lead to another.
        // Idling afterwards would expose a third.
        mailbox.OnMailboxUpdated();
        mailbox.OnMailboxUpdated();
        TestClient.Wait(() => lists == 2);
        TestClient.Idle();
        Assert.Equal(("list list", 1), (Asked(), mailbox.GetMailCount()));
    }
}
