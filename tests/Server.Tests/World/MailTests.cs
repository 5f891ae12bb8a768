/*
 * Checks that a mailbox pays each parcel once and only to its owner. Parcels are laid in at
 * joining, their ids are read back through Box, and claims are sent by those ids.
 */
using Orvane.Zarkona;

namespace Orvane.Server.Tests;

public sealed class MailTests : WorldTest
{
    static Mail Parcel(int gold) => new() { type = "SYS", msg = "Mail/LeagueRewards", grantChests = [new(SpecType.GOLD, gold)] };

    static async Task<List<Mail>> Box(Gamer gamer) => (await gamer.Call("Mailbox", "list")).Read<List<Mail>>("mails");

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_parcel_pays_once_whether_it_is_claimed_or_deleted(bool isForceDelete)
    {
        var ann = await Join(new() { Gold = 0, Mails = [Parcel(7), Parcel(30)] });
        // The list begins with the parcel given last, so this is the one worth 30. Its id is sent
        // twice in one claim, yet only one loot report and 30 gold may come of it; the 7 stay in
        // the box.
        ulong newest = (await Box(ann))[0].id;
        var keys = new { isForceDelete, toClaim = new[] { newest, newest } };

        var reply = await ann.Call("Mailbox", "claim", keys);
        Assert.Single(reply["lootReports"]!.AsArray());
        Assert.Equal(["Mail/LeagueRewards", "Mail/Welcome"], reply.Read<List<Mail>>("mails").Select(mail => mail.msg.term));
        Assert.Equal(30, (await ann.Player()).GetResourceCount(SpecType.GOLD));
        await AssertChangesNothing(() => ann.Call("Mailbox", "claim", keys));
    }

    [Fact]
    public async Task Ids_that_are_not_ones_own_are_skipped_and_the_box_is_still_told()
    {
        var (ann, bob) = (await Join(new() { Mails = [Parcel(7)] }), await Join());
        // One id is real but belongs to ann, and the other two are the ends of the range.
        ulong[] toClaim = [(await Box(ann))[0].id, 0, ulong.MaxValue];
        var reply = await AssertChangesNothing(() => bob.Call("Mailbox", "claim", new { toClaim }));
        Assert.Single(reply.Read<List<Mail>>("mails"));
    }
}
