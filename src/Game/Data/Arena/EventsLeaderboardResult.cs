namespace Orvane.Mordrel.EventsLeaderboard;

/// <summary>The points that one battle earned in an event.</summary>
public sealed class EventsLeaderboardResult
{
    public int completePts;
    public int skillPts;
    public int maxSkillPts;
    public int bonusPts;

    public int GetTotalPoints() => completePts + skillPts + bonusPts;
}
