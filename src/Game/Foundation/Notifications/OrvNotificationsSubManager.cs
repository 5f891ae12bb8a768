/*
 * Works out which reminders the player's chests call for and swaps those that stand when they
 * differ. Changes of the player only set isPlayerDataUpdated; OnUpdateFourFPS then builds the
 * lists anew and passes them to Replace, which cancels, schedules and records. Replace in turn
 * sets isUnsaved, which has a tick write the records down. OnStart reads them back.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Loot;
using static Orvane.OrvNotificationData;

namespace Orvane;

/// <summary>Keeps the device's reminders in step with the player's chests: of locks that have opened, and of chests that nobody works on.</summary>
public sealed class OrvNotificationsSubManager : MetaSubManager
{
    static readonly TimeSpan unlockedAgain = TimeSpan.FromHours(8), forgottenAgain = TimeSpan.FromHours(6);
    static readonly TimeSpan leastNotice = TimeSpan.FromMinutes(5), markEvery = TimeSpan.FromMinutes(10);

    readonly OrvNotificationRecords records = new();
    bool isPlayerDataUpdated, isUnsaved;

    static IEnumerable<ChestUnlockManager.ChestUnlock> Chests =>
        (CurrentPlayer.data?.chestUnlocks?.slots ?? []).OfType<ChestUnlockManager.ChestUnlock>().Where(static slot => !slot.IsEmpty());

    IEnumerable<OrvNotificationData> Standing => records.scheduledNotifications.Values.SelectMany(static list => list);

    public static void CancelPrevNotifications(List<OrvNotificationData>? list) => list?.ForEach(static reminder => reminder.CancelNotification());

    /// <summary>
    /// Two reminders for each chest being unlocked: a lock that opens at 10:00:00 gives 10:00:00
    /// and 18:00:00, before rounding. IsUnlocking must imply that unlockAt is set.
    /// </summary>
    public static List<OrvNotificationData> GetChestUnlocksNotifications()
    {
        List<OrvNotificationData> wanted = [];
        foreach (var chest in Chests.Where(static slot => slot.IsUnlocking()))
        {
            // Rounds up, so 10:00:00.3 and 10:00:00.4 both become 10:00:01, and Replace sees no
            // change.
            var at = ToWholeSecond(ServerTimeSubManager.ServerToLocalTime(chest.unlockAt!.Value));
            string name = LocalizeUtil.ChestTypeToLocalizedString(chest.GetZarkonaChestClient()?.chestType ?? ChestTypes.None);
            string words = new StringParamLoc("Notifications/ChestUnlocked", new object?[] { name }).ToString();
            wanted.AddRange(new(at, NotificationType.ChestUnlock, words), new(at + unlockedAgain, NotificationType.ChestUnlock, words));
        }
        return wanted;
    }

    /// <summary>At a round time, so that it does not move with every change of the player.</summary>
    public static List<OrvNotificationData> GetChestForgotNotifications()
    {
        // An empty list is an answer too: through Replace it cancels the reminders of this kind
        // that stand.
        if (!Chests.Any() || Chests.Any(static slot => slot.IsUnlocking()))
            return [];
        var now = Device.Clock.GetLocalNow();
        // Back to the full hour, then on in steps of ten minutes until five are left. At 14:52
        // this passes 14:50 and stops at 15:00, with the second reminder at 21:00; at 14:56 it
        // goes on to 15:10.
        var at = now.AddTicks(-(now.Ticks % TimeSpan.TicksPerHour));
        while (at - now < leastNotice)
            at += markEvery;
        return
        [
            new(at, NotificationType.ChestForgot, ScriptLocalization.Get("Notifications/ChestForgot1")),
            new(at + forgottenAgain, NotificationType.ChestForgot, ScriptLocalization.Get("Notifications/ChestForgot2")),
        ];
    }

    public void SetTestNotifications()
    {
        Replace(NotificationType.Test, [new(Device.Clock.GetLocalNow().AddMinutes(2), NotificationType.Test, "This is a test")]);
        OrvDebug.Log("[OrvNotifications].SetTestNotifications Success");
    }

    /// <summary>The schedule ends with the program, so what the last run left is handed in again.</summary>
    public override void OnStart()
    {
        records.Load();
        foreach (var reminder in Standing)
            reminder.ScheduleNotification();
    }

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        // Without player data the mark stays, and a later tick does the work.
        if (isPlayerDataUpdated && CurrentPlayer.data != null)
        {
            isPlayerDataUpdated = false;
            Replace(NotificationType.ChestUnlock, GetChestUnlocksNotifications());
            Replace(NotificationType.ChestForgot, GetChestForgotNotifications());
        }
        // While a save runs, isUnsaved stays set, so the newer state is written by a later tick.
        if (!isUnsaved || records.IsSaving())
            return;
        // Cleared before the save starts, so that a change during it counts as unsaved again.
        isUnsaved = false;
        metaManager.StartTask(records.Save());
    }

    /// <summary>No tick comes while the window is minimised, and now is when reminders matter.</summary>
    public override void OnApplicationPause()
    {
        // Set even when no data changed, because the time for forgotten chests depends on the
        // present moment.
        isPlayerDataUpdated = true;
        if (IsInit())
            OnUpdateFourFPS(MetaManager.instance!);
    }

    /// <summary>
    /// Cancels with the device only. The records keep their entries, from which the next OnStart
    /// can schedule again.
    /// </summary>
    public override void OnDestroy()
    {
        base.OnDestroy();
        CancelPrevNotifications([.. Standing]);
    }

    /// <summary>
    /// A missing tutorialState counts as done. The base check comes first and has to refuse null
    /// player data, which is read right after it.
    /// </summary>
    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) =>
        base.IsReadyToInit(metaManager, playerData) && playerData!.tutorialState?.IsBasicTutorialDone() != false;

    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        base.OnInit(metaManager, playerData);
        isPlayerDataUpdated = true;
    }

    /// <summary>
    /// Only marks, so several changes between two ticks cost one rebuild.
    /// </summary>
    protected override void OnPlayerDataChanged(PlayerData? playerData)
    {
        base.OnPlayerDataChanged(playerData);
        isPlayerDataUpdated = true;
    }

    /// <summary>The two clocks are read a moment apart, and the same lock would never come out at the same time twice.</summary>
    static DateTimeOffset ToWholeSecond(DateTimeOffset time) => time.AddTicks(TimeSpan.TicksPerSecond - time.Ticks % TimeSpan.TicksPerSecond);

    /// <summary>
    /// Equal lists end it early, which spares the device and the disk.
    /// </summary>
    void Replace(NotificationType type, List<OrvNotificationData> wanted)
    {
        if (records.IsListTheSame(type, wanted))
            return;
        // The old reminders must be cancelled before the list is cleared, as it holds their uuids.
        // It must be cleared before the insert, which adds to what is there.
        CancelPrevNotifications(records.GetSortedNotificationsByType(type));
        records.ClearSortedNotificationsByType(type);
        // These same objects go into the records, so a later cancel finds the uuids used here.
        wanted.ForEach(static reminder => reminder.ScheduleNotification());
        records.InsertNotifications(wanted);
        isUnsaved = true;
    }
}
