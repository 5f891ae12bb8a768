/*
 * Lets guild members ask for hero cards, give them to each other and collect what they were given.
 * AskForCards opens a request, GiveCards charges the donor and books the cards into it, and
 * CollectCards turns the unclaimed ones into shards for the owner. The requests are in the store
 * behind CardRequests, while a player's own times and daily points are in their Giving record,
 * which DonationFunction puts into its replies.
 */
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Zarkona.Server;

/// <summary>When a player last asked for cards or left a guild, and what they have given today.</summary>
[Record("Giving")]
sealed class Giving
{
    public GuildDonationsManager state = new();
}

/// <summary>Asking and giving. The client has shown the outcome ahead of the answer, so a refusal must reach it as an error.</summary>
abstract class DonationFunction : PlayerFunction
{
    protected CardRequests Requests => new(Call);

    protected GuildDonationsManager State => Own<Giving>().state;

    protected uint Gid => Me.Guild?.Guild.uid ?? throw Refused;

    protected static CallError Refused => new("REFUSED");

    protected override void Tell() => Reply["donationsManager"] = State;
}

[Answers("GuildsEvent", "list-unit-requests")]
sealed class ListCardRequests : PlayerQuery
{
    protected override void Run() => Reply["donations"] = new CardRequests(Call).SeenBy(Me);
}

[Answers("GuildsEvent", "request-unit")]
sealed class AskForCards : DonationFunction
{
    public string? unitId;

    protected override void Run()
    {
        if (StarUnitData.GetByTemplateID(unitId) is not { } hero || !State.CanRequestDonationOfUnit(Player, hero))
            throw Refused;
        // Of also closes, in these copies, what was asked in a guild since left, so such a request
        // is dropped here too once nothing in it is unclaimed.
        Requests.Of(Me).FindAll(CardRequests.IsSpent).ForEach(Requests.Drop);
        Requests.Open(Me, Gid, hero, Now);
        State.lastRequestTime = Now;
        if (hero.tier >= StarUnitData.Tier.Epic)
            State.lastEpicRequestTime = Now;
        Me.Did(new AskedForCards());
    }
}

[Answers("GuildsEvent", "donate-unit")]
sealed class GiveCards : DonationFunction
{
    public ulong donateId;
    public int donateCount;

    protected override void Run()
    {
        // Searching only the requests of present members of the giver's guild refuses an id from
        // another guild in the same way as an unknown one.
        var request = Requests.InGuild(Gid).Find(open => open.id == donateId);
        if (request == null || donateCount < 1 || donateCount > request.maxCount - request.GetTotalCardsReceived())
            throw Refused;
        var hero = StarUnitData.GetByTemplateID(request.unitId)!;
        var pay = GuildsData.GetData()!.donationTierOptions![hero.tier];
        // Must be read before the loop, because Give raises this count.
        bool isFirst = request.GetCurDonationCount(Me.Uid) == 0;
        // The rules are those of one card.
        for (int card = 0; card < donateCount; card++)
        {
            // Asked again for each card, since the card before has changed both the request and
            // the daily points. A refusal at the third of five throws before the gold, experience
            // and guild credit below are given.
            if (State.CanDonate(Player, request) != null)
                throw Refused;
            Ledger.Charge(Item.ChestUnitShard(hero.unitID, 1));
            Requests.Give(request, Me.Uid, 1);
            State.dailyDonationPts = State.GetDailyDonationPoints() + (uint)pay.donationPoints;
            State.lastDailyPtsResetAt = GuildDonationsManager.LatestDailyReset;
        }
        Ledger.Grant(Item.ChestGold(pay.gold * donateCount), new Item(SpecType.TEAM_XP, pay.teamXp * donateCount));
        Me.Standing.donated += donateCount;
        var life = new GuildLife(Gid, Call);
        life.Credit(Me, pay.donationPoints * donateCount);
        if (isFirst && Neighbour.Has(request.pid))
            life.Remark(SmallTalk.Thanks, Me, request.pid);
        Me.Did(new Donated(hero, donateCount));
        Reply["dbGuildDonation"] = request;
    }
}

/// <summary>Also for whoever has left the guild since: the cards were given.</summary>
[Answers("GuildsEvent", "claim-donation")]
sealed class CollectCards : PlayerFunction
{
    public ulong donationId;

    protected override void Run()
    {
        var requests = new CardRequests(Call);
        var request = Require(requests.Of(Me).Find(own => own.id == donationId));
        // ToArray fixes the list now. A lazy query would only run after Clear below and find no
        // donors.
        Reply["donorNamesAndCount"] = request.unclaimed!.Select(gift => Describe(CardRequests.DonorOf(gift.Key), gift.Value)).ToArray();
        if (request.GetUnclaimedCount() > 0)
            Ledger.Grant(Item.ChestUnitShard(request.unitId!, request.GetUnclaimedCount()));
        request.unclaimed!.Clear();
        // Keep deletes the request if it is done, and otherwise stores it with the collected cards
        // gone, so they cannot be collected twice.
        requests.Keep(request);
        Reply["updatedDonation"] = request;
    }

    DonationNameAndCount Describe(uint donor, uint count) => new() { uid = donor, playerName = Call.People.Find(donor)?.Data.playerName, count = count };
}
