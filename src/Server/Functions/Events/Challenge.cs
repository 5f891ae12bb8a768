using Orvane.Mordrel.Leaderboard;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Leaderboard;
using Orvane.Zarkona.LiveEvents;
using Orvane.Zarkona.Quest;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>A player's part in the live events. Their points are kept with their group.</summary>
[Record("Challenge")]
sealed class Challenge
{
    public const string Kind = dbLeaderboardGrp.LiveEvents;

    /// <summary>So long after an event's start, every client in the lobby has heard of it.</summary>
    public static readonly TimeSpan NewsTime = TimeSpan.FromMinutes(1);

    /// <summary>The event in which they last scored, until it has been settled; else 0.</summary>
    public int number;
    /// <summary>No event up to this one is opened again, whatever the clock says; but see <see cref="before"/>.</summary>
    public int settled;
    /// <summary>From 0.</summary>
    public int league;
    /// <summary>Beyond the milestones that have been claimed.</summary>
    public int questPts;
    public int questIndex;
    public bool isClaimed;
    public Placing last = new();
    /// <summary>The event that was settled last, as it was left. It goes on from there when the clock was ahead and is set back.</summary>
    public Challenge? before;

    public static BoardsData.Event Of(Period period, Call call) => period.Pick(Group.Rules(call).events);

    public static LeaderboardLeague.LeagueType LeagueOf(int league) => LeaderboardLeague.LeagueType.Bronze + league;

    /// <summary>Whether points can be earned now. The player must be the current one.</summary>
    public static bool IsOpen(Person who, Call call) => Calendar.Event(call.Now) is var period && call.Now < period.End && who.IsPastLessons
        && who.Data.teamLvl >= LiveEventsSubManager.GetLiveEventsUnlockLvl()
        && who.Own<Challenge>() is var own && call.PeriodOf(own.settled, Calendar.Event) < period.Number;

    public static OrvLiveEventSeasonDataClient Describe(Person who, Call call)
    {
        var (period, rules) = (Calendar.Event(call.Now), Group.Rules(call));
        var theme = Of(period, call);
        int size = rules.eventBrackets[^1].botRank, top = rules.leaguePaces.Length - 1;
        var season = new OrvLiveEventSeasonDataClient
        {
            name = theme.name,
            challengeRules = theme.rules,
            leaderboardSeasonDataClient = new()
            {
                seasonId = period.Number, leaderboardType = Kind, start = period.Start, end = period.End,
                leaderboardTiersClient = [.. Enumerable.Range(0, top + 1).Select(league => new OrvLeaderboardTierClient((uint)league, (uint)size,
                    league < top ? rules.movingPlaces : 0, league > 0 ? size - rules.movingPlaces + 1 : 0, period.Start, period.End,
                    Group.BracketsFor(who, Kind, league, call)))],
            },
            spriteEventPoint = new(theme.art, "EventPoint"),
            spriteMainViewButton = new(theme.art, "MainViewButton"),
            spriteBannerL = new(theme.art, "BannerL"),
            spriteBannerR = new(theme.art, "BannerR"),
            spriteAccessBar = new(theme.art, "AccessBar"),
            pointTextSpriteAsset = new(theme.art, "EventPoint", null),
            eventPointIconText = Mordrel.Constants.TooltipConstants.ConvertToTag(EventPointText.Sheet, "EventPoint", 0),
            milestones = [.. rules.milestones.Select(step => QuestRewardSequenceMilestoneData.Create(Group.RewardFor(who, step.reward!), step.points))],
        };
        season.hash = season.leaderboardSeasonDataClient.hash = Group.HashOf(season);
        return season;
    }

    /// <summary>Of the present event; none before the first point.</summary>
    public Group? GroupOf(Person who, Call call) => number == Calendar.Event(call.Now).Number ? Group.Of(who, Kind, number, call) : null;

    /// <summary>The first point seats the player.</summary>
    public Group Add(Person who, int points, Call call)
    {
        var group = Group.Seat(who, Kind, Calendar.Event(call.Now), league, call);
        if (number > group.Period)
            Settle(who, call);
        group.SetPoints(who, group.PointsOf(who) + points);
        (number, questPts) = (group.Period, questPts + points);
        return group;
    }

    /// <summary>Counts the next milestone as claimed and gives its reward; none while it is not reached.</summary>
    public LootData.Chest? TakeMilestone(Person who, Call call)
    {
        if (Group.Rules(call).milestones.ElementAtOrDefault(questIndex) is not { } next || questPts < next.points)
            return null;
        (questPts, questIndex) = (questPts - next.points, questIndex + 1);
        return Group.RewardFor(who, next.reward!);
    }

    /// <summary>Once the event is over, no screen shows what was reached on the way and not claimed.</summary>
    public void SendMilestones(Person who, Call call)
    {
        List<LootData.Chest> owed = [];
        while (TakeMilestone(who, call) is { } reward)
            owed.Add(reward);
        if (owed.Count > 0)
            call.Post.Send(who, "Mail/EventMilestones", [.. owed]);
    }

    /// <summary>Sends what was earned and not claimed, and moves the player to their new league.</summary>
    public void Settle(Person who, Call call)
    {
        SendMilestones(who, call);
        // One that was entered while the clock was ahead has no places yet.
        if (Group.Of(who, Kind, number, call) is { } group && group.Start <= call.Now)
            SettlePlace(who, group, call);
        before = new() { number = number, questPts = questPts, questIndex = questIndex };
        (number, questPts, questIndex, isClaimed) = (0, 0, 0, false);
    }

    /// <summary>Takes up the event before. What had been reached there was paid then.</summary>
    public void GoBack(Person who, Call call)
    {
        var back = before!;
        if (number > 0)
            Settle(who, call);
        (settled, number, questPts, questIndex) = (back.number - 1, back.number, back.questPts, back.questIndex);
    }

    void SettlePlace(Person who, Group group, Call call)
    {
        var (rules, rank) = (Group.Rules(call), group.RankOf(who));
        settled = number;
        if (!isClaimed && group.TakePrize(who, rank) is { } prize)
            Write(new("Mail/EventPlace", new object?[] { rank }), $"EventLeaderboardReward{LeagueOf(group.League)}", prize);

        last = new() { league = group.League, points = group.PointsOf(who), rank = rank, size = group.Size };
        int next = group.League + (rank <= rules.movingPlaces ? 1 : rank > group.Size - rules.movingPlaces ? -1 : 0);
        (int old, league) = (league, Math.Clamp(next, 0, rules.leaguePaces.Length - 1));
        if (league != old)
        {
            string move = league > old ? "Promote" : "Demote";
            Write(new($"Mail/Event{move}", new object?[] { league + 1 }), $"{move}League{LeagueOf(league)}", []);
        }

        void Write(StringParamLoc text, string icon, LootData.Chest[] gifts) =>
            call.Post.Send(who, new Mail { type = nameof(Mail.MailType.SYS), iconType = icon, msg = text, grantChests = gifts });
    }
}

/// <summary>A place in an event can be claimed until the next one begins, and is settled then.</summary>
sealed class EventEnd : ICatchesUp
{
    public IEnumerable<Missed> CatchUp(Person who, Call call)
    {
        var present = Calendar.Event(call.Now);
        if (call.Records.Find<Challenge>(who.Uid) is not { } own)
            yield break;
        int last = call.PeriodOf(own.number, Calendar.Event);
        if (own.number != present.Number && own.before?.number == present.Number)
            yield return new(present.Start, () => own.GoBack(who, call));
        else if (own.number > 0 && last < present.Number)
            yield return new(present.TurnAfter(last), () => own.Settle(who, call));
        else if (call.Now >= present.End)
            yield return new(present.End, () => own.SendMilestones(who, call));
    }
}
