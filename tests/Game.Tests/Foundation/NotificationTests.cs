/*
 * Follows the reminders about chests from planning to delivery. The constructor sets a clock that
 * moves only by hand and a desktop sink that notes the time and the first 14 characters of each
 * message. Start stands for a new run of the game and Pass lets minutes go by, delivering after
 * each. Dispose restores the clock, the sink and the test switches, since all of them are static.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Screens;
using Orvane.Zarkona;
using Orvane.Zarkona.Loot;

namespace Orvane.Game.Tests.Foundation;

public sealed class NotificationTests : SamplePlayerTest
{
    sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2026, 3, 2, 14, 3, 0, TimeSpan.Zero);

        /// <summary>
        /// With UTC as the local zone, the expected hours do not depend on the machine.
        /// </summary>
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

        public override DateTimeOffset GetUtcNow() => Now;
    }

    readonly Clock clock = new();
    readonly List<string> shown = [];
    readonly ChestUnlockManager.ChestUnlock slot = new();
    OrvNotificationsSubManager service = null!;

    public NotificationTests()
    {
        (Device.Clock, Notices.Desktop) = (clock, (_, text) => shown.Add($"{clock.Now:HH:mm} {text[..14]}"));
        slot.lootbox = CurrentPlayer.arenaTier!.chestTypeToId!.First(chest => chest.Key == ChestTypes.Silver).Value;
        // The slots cover a missing entry, an empty one and one with a silver chest, which is the
        // only one to remind of.
        Player.chestUnlocks = new() { slots = [null, new(), slot] };
    }

    public override void Dispose()
    {
        service?.OnDestroy();
        base.Dispose();
        (Device.Clock, Notices.Desktop) = (TimeProvider.System, null);
        (ABTestManager.Current.notificationSaveUseFullSerializer, ABTestManager.Current.notificationSaveThread) = (true, false);
    }

    void Start(bool logsIn = true)
    {
        // The old service goes first, so that two never work at once. Without a login the new one
        // knows only what was stored.
        service?.OnDestroy();
        service = new();
        service.OnStart();
        if (logsIn)
            service.Initialize(Meta, Player);
    }

    void Pass(int minutes, bool isMinimized = true)
    {
        if (isMinimized)
            service.OnApplicationPause();
        for (int i = 0; i < minutes; i++)
        {
            clock.Now += TimeSpan.FromMinutes(1);
            Notices.Deliver(isMinimized);
        }
    }

    /// <summary>
    /// The clock starts at 14:03, so the cases begin at 14:03, 14:06 and 14:55. The first reminder
    /// falls on a full ten minutes, and the second comes six hours later.
    /// </summary>
    [Theory]
    [InlineData(0, "14:10", "20:10")]
    [InlineData(3, "14:20", "20:20")]
    [InlineData(52, "15:00", "21:00")]
    public void Chests_that_nobody_works_on_are_recalled_at_a_round_time_and_once_more(int minutesLater, string first, string second)
    {
        clock.Now += TimeSpan.FromMinutes(minutesLater);
        Start();
        Pass(24 * 60);
        Assert.Equal([first + " A chest is sit", second + " A chest is sti"], shown);
    }

    [Fact]
    public void A_lock_takes_the_place_of_that_and_is_told_only_to_who_is_away()
    {
        Start();
        Pass(1);
        slot.unlockAt = ServerTimeSubManager.serverTimeNow.AddMinutes(179.5);
        Pass(60);
        // 60 and 180 minutes are more than the 179.5 of the lock, so it runs out while the window
        // is open and nothing is shown.
        Pass(180, isMinimized: false);
        Assert.Empty(shown);
        // The hourly deliveries start at 18:04; the seventh step reaches 01:04, where the only
        // message appears.
        for (int hours = 0; hours < 24; hours++, clock.Now += TimeSpan.FromHours(1))
            Notices.Deliver(isMinimized: true);
        Assert.Equal(["01:04 Silver chest: "], shown);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void The_next_run_knows_what_stands_in_whichever_form_it_was_kept(bool isJson, bool onThread)
    {
        (ABTestManager.Current.notificationSaveUseFullSerializer, ABTestManager.Current.notificationSaveThread) = (isJson, onThread);
        Start();
        Pass(0);
        // Saving may take some frames or another thread, so the loop waits for the key to appear,
        // at most 5000 turns.
        for (int frames = 0; frames < 5000 && !Preferences.Shared.Has("OrvNotificationRecords-ScheduledNotifications"); frames++, Thread.Sleep(1))
            FrameLoop.Run(FrameLoop.Step);
        // The next run has the other format switched on and must still read what was stored. It
        // does not log in, so the message can come only from there.
        ABTestManager.Current.notificationSaveUseFullSerializer = !isJson;
        Start(logsIn: false);
        Pass(10);
        Assert.Single(shown);

        // With the chest gone, the login must withdraw the planned repeat: a whole day adds
        // nothing to the one message.
        slot.lootbox = null;
        Start();
        Pass(24 * 60);
        Assert.Single(shown);
    }
}
