using System.Collections;
using Orvane.Engine;
using Orvane.Util;
using Schedule = System.Collections.Generic.Dictionary<Orvane.OrvNotificationData.NotificationType,
    System.Collections.Generic.List<Orvane.OrvNotificationData>>;
using static Orvane.OrvNotificationData;

namespace Orvane;

/// <summary>The reminders that stand, by kind and the earliest first, kept on this device from one run to the next.</summary>
public sealed class OrvNotificationRecords
{
    const string Key = "OrvNotificationRecords-ScheduledNotifications";

    bool isSaving;

    public Schedule scheduledNotifications { get; private set; } = [];

    public static int SortData(OrvNotificationData a, OrvNotificationData b) => a.notifyTime.CompareTo(b.notifyTime);

    /// <summary>Sorts both.</summary>
    public static bool IsListSame(List<OrvNotificationData>? newList, List<OrvNotificationData>? myList)
    {
        (newList ??= []).Sort(SortData);
        (myList ??= []).Sort(SortData);
        return newList.Count == myList.Count && newList.Zip(myList).All(static pair => pair.First.IsSame(pair.Second));
    }

    public bool IsListTheSame(NotificationType type, List<OrvNotificationData>? newList) => IsListSame(newList, GetSortedNotificationsByType(type));

    public List<OrvNotificationData>? GetSortedNotificationsByType(NotificationType type) => scheduledNotifications.GetValueOrDefault(type);

    public void ClearSortedNotificationsByType(NotificationType type) => GetSortedNotificationsByType(type)?.Clear();

    public void InsertNotifications(OrvNotificationData data) => InsertNotifications([data]);

    /// <summary>All go under the kind of the first.</summary>
    public void InsertNotifications(List<OrvNotificationData>? list)
    {
        if (list is not [{ type: var type }, ..])
            return;
        var all = scheduledNotifications[type] = [.. GetSortedNotificationsByType(type) ?? [], .. list];
        all.Sort(SortData);
    }

    public bool IsSaving() => isSaving;

    /// <summary>Does nothing while another save is under way.</summary>
    public IEnumerator Save()
    {
        if (isSaving)
            yield break;
        isSaving = true;
        var settings = ABTestManager.Current;
        // A copy, so that the schedule can change while another thread writes it down.
        var copy = scheduledNotifications.ToDictionary(static kind => kind.Key, static kind => kind.Value.ToList());
        var text = new Task<string>(() => settings.notificationSaveUseFullSerializer ? FullSerializerUtil.Serialize(copy) : JsonUtil.ToBsonString(copy));
        if (settings.notificationSaveThread)
            text.Start(TaskScheduler.Default);
        else
            text.RunSynchronously();
        while (!text.IsCompleted)
            yield return null;
        isSaving = false;
        if (text.Exception is { } error)
            Log.Error("[OrvNotifications].Save Error: " + error.Message);
        else
            Preferences.Shared.SetString(Key, text.Result);
    }

    /// <summary>The text itself tells its form: the setting that chose it is not known yet at the start.</summary>
    public void Load()
    {
        if (Preferences.Shared.GetString(Key) is not { Length: > 0 } text)
            return;
        try
        {
            var stored = text[0] is '{' or '[' ? FullSerializerUtil.Deserialize<Schedule>(text) : JsonUtil.FromBsonString<Schedule>(text);
            scheduledNotifications = stored?.Values.All(static list => list?.Contains(null!) == false) == true ? stored : [];
        }
        catch (Exception error)
        {
            OrvDebug.LogWarning("[OrvNotifications].Load Error: " + error.Message);
            scheduledNotifications = [];
        }
    }
}
