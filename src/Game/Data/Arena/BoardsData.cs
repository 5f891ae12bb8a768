using Orvane.Zarkona.Leaderboard;
using Orvane.Zarkona.LiveEvents;
using Orvane.Zarkona.Quest;

namespace Orvane.Zarkona;

/// <summary>What only the server knows of events and boards: the events that come round in turn, and what places win.</summary>
public sealed class BoardsData
{
    public sealed class Event
    {
        /// <summary>A term.</summary>
        public string name = "";
        /// <summary>The bundle of its pictures.</summary>
        public string art = "";
        public OrvChallengeRule[] rules = [];
    }

    public Event[] events = [];
    public QuestRewardSequenceMilestoneData[] milestones = [];
    /// <summary>A group has as many seats as its brackets cover.</summary>
    public OrvLeaderboardRank[] eventBrackets = [], seasonBrackets = [];
    /// <summary>How hard the neighbours play in each league of the events.</summary>
    public double[] leaguePaces = [0.6, 0.8, 1, 1.25, 1.5];
    /// <summary>So many rise from the top of an event's group, and fall from its foot.</summary>
    public int movingPlaces = 5;
    /// <summary>What the twentieth of its neighbours, counted from the weakest, earns in a day.</summary>
    public int dailyPoints = 900;
}
