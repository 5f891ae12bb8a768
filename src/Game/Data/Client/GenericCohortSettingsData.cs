/*
 * Chooses settings by the player's uid: GetValue takes the first settings whose range fits and
 * looks a name up in them, while ABClientDataHelper does the same choice for any type that exposes
 * its bounds.
 */
namespace Orvane.Zarkona;

/// <summary>Values by name for the players whose numbers lie between two bounds.</summary>
public sealed class GenericCohortSettingsData(uint minUid, uint maxUid, KeyValuePair<string, object?>[]? parameters) : CohortSettingsData(minUid, maxUid)
{
    public KeyValuePair<string, object?>[]? parameters = parameters;

    /// <summary>Asks only the first settings that are for this player.</summary>
    public static T? GetValue<T>(GenericCohortSettingsData[]? data, string key) =>
        Array.Find(data ?? [], settings => settings.IsSupported(CurrentPlayer.uid)) is { } settings ? settings.GetSettingValue<T>(key) : default;

    public T? GetSettingValue<T>(string key)
    {
        // A name counts only if its value has exactly the type asked for or one that fits it: a
        // boxed long 5 asked for as int is passed over, and the search goes on. Null parameters
        // act as an empty list.
        foreach (var (name, value) in parameters ?? [])
            if (name == key && value is T found)
                return found;
        return default;
    }
}

public static class ABClientDataHelper
{
    public interface ICohortTestable
    {
        uint minUid { get; }
        uint maxUid { get; }
    }

    /// <summary>
    /// Both bounds are inclusive. Where ranges overlap the earlier entry wins, and where none fits
    /// the result is the type's default, null for a class.
    /// </summary>
    public static T? GetDataForPlayer<T>(IEnumerable<T> dataSet, uint playerUid) where T : ICohortTestable =>
        dataSet.FirstOrDefault(entry => entry.minUid <= playerUid && playerUid <= entry.maxUid);

    public static T? GetDataForCurrentPlayer<T>(IEnumerable<T> dataSet) where T : ICohortTestable => GetDataForPlayer(dataSet, CurrentPlayer.uid);
}
