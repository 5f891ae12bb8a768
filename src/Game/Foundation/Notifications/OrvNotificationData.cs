/*
 * Describes one reminder and puts it into, or takes it out of, the device's notices. Both go by
 * uuid, so only the object that was scheduled, or one with the same uuid, can cancel it.
 */
using Orvane.Engine;

namespace Orvane;

/// <summary>One reminder: when, of what kind, and its words in the player's language.</summary>
public sealed class OrvNotificationData
{
    public enum NotificationType { Test = 0, ChestUnlock = 100, ChestForgot = 200, PersonalReminder = 600, Quest = 700 }

    /// <summary>By this device's clock.</summary>
    public DateTimeOffset notifyTime;
    public NotificationType type;
    public string message = "";
    public int uuid = Guid.NewGuid().GetHashCode();

    public OrvNotificationData() { }

    public OrvNotificationData(DateTimeOffset notifyTime, NotificationType type, string message) =>
        (this.notifyTime, this.type, this.message) = (notifyTime, type, message);

    /// <summary>
    /// Leaves uuid out, since a newly built reminder draws its own and would not match an equal one
    /// that stands. Times compare as instants: 10:00 at +02:00 equals 08:00 at +00:00.
    /// </summary>
    public bool IsSame(OrvNotificationData other) => (notifyTime, type, message) == (other.notifyTime, other.type, other.message);

    public void ScheduleNotification()
    {
        OrvDebug.Log($"NotifyTime: {notifyTime} - Message: {message}");
        Notices.Schedule(uuid, notifyTime, ScriptLocalization.Word.GameTitle, message);
    }

    public void CancelNotification()
    {
        Notices.Cancel(uuid);
        OrvDebug.Log("[OrvNotificationData].CancelNotification - " + uuid);
    }
}
