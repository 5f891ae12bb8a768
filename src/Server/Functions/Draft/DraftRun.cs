using Orvane.Util;
using Orvane.Zarkona.DraftMode;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>One player's way through one draft. It stays, and can be claimed from, until the next one starts.</summary>
[Record("DraftRun")]
sealed class DraftRun
{
    public int number;
    public DraftModeSessionInfo session = new() { freeClaimIndex = -1, premiumClaimIndex = -1, relicClaimIndex = -1 };
    public DraftModeTeamInfo team = new() { team = [], units = [] };
    /// <summary>The draft that was closed last, all paid. It goes on when the clock was ahead and is set back.</summary>
    public DraftRun? before;

    /// <summary>In the present draft, with today's keys.</summary>
    public static DraftRun Of(Person who, Call call)
    {
        var (run, draft, today) = (who.Own<DraftRun>(), new DraftOfTheWeek(who, call), Calendar.Day(call.Now));
        bool isBack = run.number != draft.Week.Number && run.before?.number == draft.Week.Number;
        if (isBack || call.PeriodOf(run.number, Calendar.Draft) < draft.Week.Number)
        {
            if (run.Owed(draft.Data) is { Length: > 0 } owed)
                call.Post.Send(who, "Mail/DraftRewards", owed);
            run.session.freeClaimIndex = (short)(run.session.wins - 1);
            run.session.premiumClaimIndex = run.session.isPremium ? run.session.freeClaimIndex : (short)-1;
            var next = isBack ? run.before! : new();
            run.before = new() { number = run.number, session = run.session, team = run.team };
            (run.number, run.session, run.team) = (draft.Week.Number, next.session, next.team);
        }
        if (call.PeriodOf(run.session.lastKeysAt, Calendar.Day) < today.Number)
            run.Refill(draft.Data.maxKeys);
        run.session.lastKeysAt = today.Start;
        return run;
    }

    /// <summary>Of a record's text without its hash; never 0.</summary>
    public static T Stamped<T>(T record, ref uint hash)
    {
        hash = 0;
        hash = (uint)StringUtil.StableHash(FullSerializerUtil.Serialize(record)) | 1;
        return record;
    }

    public DraftModeSessionInfo StampedSession() => Stamped(session, ref session.hash);

    public DraftModeTeamInfo StampedTeam() => Stamped(team, ref team.hash);

    public void Refill(short keys) => (session.numKeysLeft, session.recentBattles) = (keys, []);

    /// <summary>Every draft has the same track.</summary>
    LootData.Chest[] Owed(OrvDraftModeDataClient draft) =>
    [
        .. draft.rewards.Take(session.wins).Skip(session.freeClaimIndex + 1).Select(tier => tier.free!),
        .. draft.rewards.Take(session.isPremium ? session.wins : 0).Skip(session.premiumClaimIndex + 1).Select(tier => tier.premium!),
    ];
}

/// <summary>Closes the draft of a player who has been in one, and counts their wins.</summary>
sealed class DraftKeeper : ICatchesUp, IHears
{
    public IEnumerable<Missed> CatchUp(Person who, Call call) => call.Records.Find<DraftRun>(who.Uid) is { session.wins: > 0 } run
        ? [new(Calendar.Draft(call.Now).TurnAfter(call.PeriodOf(run.number, Calendar.Draft)), () => DraftRun.Of(who, call))] : [];

    public void Hear(Person who, Deed deed, Call call)
    {
        if (deed is not Fought { Kind: BattleKind.Draft } fight)
            return;
        var (run, draft) = (DraftRun.Of(who, call), new DraftOfTheWeek(who, call));
        var session = run.session;
        // What was begun in time counts, like the claims, until the next draft.
        if (fight.IsWon && fight.EventId == draft.Week.Number)
        {
            // A battle from before midnight was not fought with one of today's keys.
            if (session.recentBattles.Length > 0)
                session.recentBattles[^1] = true;
            if (++session.wins >= draft.Data.GetMaxWinsToday())
                session.numKeysLeft = 0;
        }
        call.Reply["sessionInfo"] = run.StampedSession();
    }
}
