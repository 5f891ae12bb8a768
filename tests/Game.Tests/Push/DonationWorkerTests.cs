/*
 * Checks how guild donations behave when the server refuses or brings nothing. StartWith scripts
 * the guild's answer with one request and starts the guild service; each test then scripts the
 * answer to its own action and lets time pass with Settle.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Game.Tests.MetaServices;
using Orvane.Social;
using Orvane.Zarkona;
using Orvane.Zarkona.Inventory;

namespace Orvane.Game.Tests.Push;

[Collection(SharedState.Name)]
public sealed class DonationWorkerTests : ServiceTest
{
    GuildsSubManager StartWith(string request)
    {
        // The fragment follows a comma inside the request object, so it has to hold at least one
        // field.
        Answers("listAll", $$"""{ "donationRequests": [{ "id": 5, "unitId": "Cheap", "maxCount": 10, "createdAt": "2026-06-01T11:00:00Z", {{request}} }] }""");
        return Start<GuildsSubManager>();
    }

    [Fact]
    public void A_gift_counts_while_it_is_on_its_way_and_no_longer_when_it_is_refused()
    {
        var guilds = StartWith(""" "pid": 7, "isOpen": true """);
        CurrentPlayer.data!.inventory = new();
        CurrentPlayer.data.inventory.shards.items = [new() { unit = "Cheap", Count = 6 }];
        (int, int) Shown() => (guilds.donations![0].GetTotalCardsReceived(), CurrentPlayer.data!.GetInventoryItemCount(ItemType.UNIT_SHARD, "Cheap"));
        Answers("donate-unit", Refused);

        for (int tap = 0; tap < 2; tap++)
            GuildDonationSubWorker.GetInstance()!.ServerDonateToRequest(guilds, 5, 1, null);
        // Both gifts show before any answer: 0 + 2 cards received, and 6 - 2 = 4 shards left.
        Assert.Equal((2, 4), Shown());
        Settle();
        // Once the refusals are in, both sides return to where they began.
        Assert.Equal((0, 6), Shown());
    }

    [Theory]
    [InlineData("{}"), InlineData(Refused)]
    public void A_claim_that_brings_nothing_is_tried_again_but_ever_more_rarely(string answer)
    {
        Answers("claim-donation", answer);
        StartWith(""" "pid": 42, "isOpen": false """);
        for (int tick = 0; tick < 60; tick++)
            Settle(0.5);
        // Sixty ticks of 0.5 would allow far more claims if each tick sent one. The lower bound of
        // 3 shows that trying goes on, the upper bound of 5 that the pauses grow.
        Assert.InRange(Asked().Split(' ').Count(action => action == "claim-donation"), 3, 5);
    }
}
