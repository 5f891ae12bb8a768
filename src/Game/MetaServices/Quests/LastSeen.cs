using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona.Quest;

/// <summary>What the screen of the quests showed when the player last looked, and when that was. It is kept on the device.</summary>
sealed class LastSeen(string hashKey, string timeKey)
{
    /// <summary>It is something else now, or it is time for a reminder.</summary>
    public bool IsNews(int hash) => hash != Preferences.Shared.GetInt(hashKey)
        || Preferences.Shared.GetString(timeKey) is not { Length: > 0 } text || TimeUtil.ParseTime(text) is not { } seen
        || (ServerTime.Now - seen).TotalSeconds >= ABTestManager.Current.questAlertCdSec;

    public void Note(int hash)
    {
        Preferences.Shared.SetInt(hashKey, hash);
        Preferences.Shared.SetString(timeKey, TimeUtil.DateTimeToString(ServerTime.Now));
    }
}
