using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>How a player last saw one kind of event. It is kept on the device and read once, since watchers ask several times a second.</summary>
sealed class EventSighting(string seasonKey, string markKey, string timeKey)
{
    static readonly TimeSpan timeStep = TimeSpan.FromSeconds(10);

    uint owner;
    (int Season, int Mark, DateTimeOffset? At) seen;

    public int SeasonId => Seen.Season;

    public int Mark
    {
        get => Seen.Mark;
        set
        {
            seen = Seen with { Mark = value };
            OrvPlayerPrefsUtil.SetInt(markKey, value);
        }
    }

    (int Season, int Mark, DateTimeOffset? At) Seen
    {
        get
        {
            if (owner != CurrentPlayer.uid)
            {
                var at = OrvPlayerPrefsUtil.GetString(timeKey) is { Length: > 0 } time ? TimeUtil.ParseTime(time) : null;
                (owner, seen) = (CurrentPlayer.uid, (OrvPlayerPrefsUtil.GetInt(seasonKey), OrvPlayerPrefsUtil.GetInt(markKey), at));
            }
            return seen;
        }
    }

    public bool IsOlderThan(int seconds) => (ServerTime.Now - Seen.At)?.TotalSeconds >= seconds;

    /// <summary>The player is looking at it.</summary>
    public void Note(in TimedEvent shown)
    {
        if (!shown.IsInit || (SeasonId, Mark) == (shown.SeasonId, shown.Mark) && ServerTime.Now - seen.At < timeStep)
            return;
        seen = (shown.SeasonId, Mark = shown.Mark, ServerTime.Now);
        OrvPlayerPrefsUtil.SetInt(seasonKey, seen.Season);
        OrvPlayerPrefsUtil.SetString(timeKey, TimeUtil.DateTimeToString(ServerTime.Now));
    }
}
