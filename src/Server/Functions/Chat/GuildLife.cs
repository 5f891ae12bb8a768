using Orvane.Zarkona.Inventory;

namespace Orvane.Zarkona.Server;

/// <summary>What the neighbours in a guild do while a real member is there to see it: they chat, ask for cards, give, and answer.</summary>
sealed class GuildLife(uint gid, Call call)
{
    const int BeatsToALine = 18, BeatsToARequest = 24, MostRequests = 4, CommonsToARare = 3, CommonsInAGift = 3, PointsOfAnElder = 100;

    static readonly TimeSpan requestLife = TimeSpan.FromHours(8), giftPause = TimeSpan.FromMinutes(2), answerPause = TimeSpan.FromMinutes(10);

    readonly ChatRoom room = new(gid, call);
    readonly CardRequests requests = new(call);

    /// <summary>Said in the order of their times, when all that was missed has been worked out.</summary>
    readonly List<(DateTimeOffset At, Action Say)> missedLines = [];

    /// <summary>Whoever joined while the clock was ahead has long sat here.</summary>
    List<(uint Uid, DateTimeOffset Joined)> Members => field ??= call.Store.AskRows(
        static row => ((uint)row.GetInt64(0), DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(1))),
        "SELECT uid, joined * (joined <= @1) FROM members WHERE gid = @0 ORDER BY uid", gid, call.Now.ToUnixTimeSeconds());

    List<uint> Neighbours => field ??= NeighboursAt(call.Now);

    /// <param name="member">Neighbours ask for heroes that this one can spare.</param>
    public void CatchUp(Person member)
    {
        if (Neighbours.Count == 0)
            return;
        var all = requests.InGuild(gid);
        var theirs = all.FindAll(static request => Neighbour.Has(request.pid));
        long last = call.Store.Ask<long>("SELECT beat FROM guilds WHERE gid = @0", gid);
        foreach (long beat in SmallTalk.BeatsAfter(last, call.Now))
            Beat(beat, theirs, member);
        if (last != SmallTalk.BeatAt(call.Now))
            call.Store.Do("UPDATE guilds SET beat = @1 WHERE gid = @0", gid, SmallTalk.BeatAt(call.Now));
        foreach (var request in all.Where(static request => !Neighbour.Has(request.pid)))
            GiveTo(request);
        foreach (var (_, say) in missedLines.OrderBy(static line => line.At))
            say();
    }

    /// <summary>Somebody, if there is any neighbour, has a word for a member.</summary>
    public void Remark(SmallTalk.Occasion occasion, Person about, uint? speaker = null)
    {
        var dice = call.Dice(occasion.Name, about.Uid, call.Now.ToUnixTimeMilliseconds());
        if (Neighbours.Count > 0)
            room.Chat(call.People.Find(speaker ?? dice.Pick(Neighbours))!, occasion, about, call.Now, dice);
    }

    /// <summary>Nobody is left talking to a wall, but people are not interrupted.</summary>
    public void Answer(Person who)
    {
        if (!Members.Any(member => member.Uid != who.Uid && call.Backend.Push.IsOnline(member.Uid)) && !room.Last(ChatRoom.Kept).Exists(IsRecentAnswer))
            Remark(SmallTalk.Answer, who);

        bool IsRecentAnswer(SocketIO.Chat.ChatMessage line) => call.Since(line.time) < answerPause && SmallTalk.Answer.Terms.Contains(line.locMsg?.term);
    }

    /// <summary>Counts a donor's points. Where a neighbour leads, the one who reaches a hundred is made an elder.</summary>
    public void Credit(Person donor, int points)
    {
        int all = call.Store.Ask<int>("UPDATE members SET points = points + @1 WHERE uid = @0 RETURNING points", donor.Uid, points);
        uint leader = call.Store.Ask<uint>("SELECT uid FROM members WHERE gid = @0 ORDER BY rank DESC LIMIT 1", gid);
        int elder = GuildsData.GetData()!.GetGuildRank(GuildsData.GuildRoles.GuildElder);
        if (Neighbour.Has(leader) && all >= PointsOfAnElder && call.Store.Do("UPDATE members SET rank = @1 WHERE uid = @0 AND rank < @1", donor.Uid, elder) > 0)
            call.Outbox.PushGuild(gid, SocketIO.DataUpdates.DataUpdatesSubWorker.EVT_GUILD_INFO);
    }

    /// <summary>Nobody has done anything here before they sat down.</summary>
    List<uint> NeighboursAt(DateTimeOffset time) =>
        [.. Members.Where(member => Neighbour.Has(member.Uid) && member.Joined <= time).Select(static member => member.Uid)];

    void Beat(long beat, List<dbGuildDonation> open, Person member)
    {
        var (at, dice) = (SmallTalk.StartOf(beat), call.Dice("life", gid, beat));
        // By then their mates have filled them.
        foreach (var old in open.FindAll(request => (at - request.createdAt).Duration() >= requestLife))
        {
            open.Remove(old);
            requests.Drop(old);
            requests.Hint(old);
        }
        if (NeighboursAt(at) is not { Count: > 0 } present)
            return;
        uint somebody = dice.Pick(present);
        if (dice.Below(BeatsToALine) == 0)
            missedLines.Add((at, () => room.Chat(call.People.Find(somebody)!, SmallTalk.Idle, null, at, dice, new(ChatRoom.Everybody, call))));
        else if ((open.Count == 0 || open.Count < MostRequests && dice.Below(BeatsToARequest) == 0) && !open.Exists(request => request.pid == somebody)
            && Wish(member.Data, dice) is { } hero)
            open.Add(requests.Open(call.People.Find(somebody)!, gid, hero, at));
    }

    static StarUnitData? Wish(PlayerData member, Dice dice)
    {
        var tier = dice.Below(CommonsToARare + 1) == 0 ? StarUnitData.Tier.Rare : StarUnitData.Tier.Common;
        var owned = member.GetPlayerUnits().Select(static hero => hero.GetStarUnitData()).OfType<StarUnitData>()
            .Where(static hero => hero.tier <= StarUnitData.Tier.Rare).OrderBy(static hero => hero.unitID, StringComparer.Ordinal).ToList();
        // Best one of which there are cards to give.
        var choice = owned.GroupBy(hero => (HasCards: member.GetInventoryItemCount(ItemType.UNIT_SHARD, hero.unitID) > 0, IsOfTier: hero.tier == tier))
            .MaxBy(static kind => kind.Key);
        return choice == null ? null : dice.Pick([.. choice]);
    }

    /// <summary>The gifts that are due by now; those that have come are counted from the request itself.</summary>
    void GiveTo(dbGuildDonation request)
    {
        // Made while the clock was ahead, it goes on from now.
        if (request.createdAt > call.Now)
        {
            request.createdAt = call.Now;
            requests.Keep(request);
        }
        int size = StarUnitData.GetByTemplateID(request.unitId)?.tier == StarUnitData.Tier.Common ? CommonsInAGift : 1;
        long given = request.history!.Where(static donor => Neighbour.Has(CardRequests.DonorOf(donor.Key))).Sum(static donor => donor.Value.totalDonateCount);
        var first = Members.Where(static member => Neighbour.Has(member.Uid)).Min(static member => member.Joined);
        var start = first > request.createdAt ? first : request.createdAt;
        var end = request.createdAt.AddSeconds(GuildsData.GetData()!.donationRequestValidSec);
        for (long gift = given / size + 1; request.isOpen && start + gift * giftPause is var at && at <= call.Now && at < end; gift++)
        {
            var dice = call.Dice("gift", (long)request.id, gift);
            uint donor = dice.Pick(NeighboursAt(at));
            requests.Give(request, donor, (uint)Math.Min(size, request.maxCount - request.GetTotalCardsReceived()));
            if (gift == 1)
                missedLines.Add((at, () => room.Chat(call.People.Find(donor)!, SmallTalk.Giving, call.People.Find(request.pid), at, dice)));
        }
    }
}

/// <summary>Lets a guild live whenever one of its real members calls, and has it notice what they achieve.</summary>
sealed class GuildLifeGoesOn : ICatchesUp, IHears
{
    public IEnumerable<Missed> CatchUp(Person who, Call call) =>
        who.Guild is { } seat ? [new(call.Now, () => new GuildLife(seat.Guild.uid, call).CatchUp(who))] : [];

    public void Hear(Person who, Deed deed, Call call)
    {
        if (deed is ReachedArena && who.Guild is { } seat)
            new GuildLife(seat.Guild.uid, call).Remark(SmallTalk.Praise, who);
    }
}
