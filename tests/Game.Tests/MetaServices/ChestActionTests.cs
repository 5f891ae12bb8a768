/*
 * Tries each chest action against a player with four slots, one in each condition: locked,
 * running, ready and empty. Do turns an action's name into the matching call on
 * ChestUnlockManager, so that one theory can hold all of them to the same rule about callbacks and
 * requests. The other tests look at what a successful opening hands over and at what an ad changes
 * before the answer comes.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.Game.Tests.MetaServices;

[Collection(SharedState.Name)]
public sealed class ChestActionTests : ServiceTest
{
    /// <summary>
    /// These are slot indexes and must match the order of the slots in the constructor.
    /// </summary>
    const int Locked = 0, Running = 1, Ready = 2, Empty = 3;

    /// <summary>
    /// The locked chest has no unlockAt, the running one is two hours away, and the ready one ends
    /// exactly now, which already counts as open.
    /// </summary>
    public ChestActionTests() => Change($$"""
        { "chestUnlocks": { "luckyDraw": { "numDraws": 1 }, "slots": [{ "lootbox": "Wood_1" },
          { "lootbox": "Silver_1", "unlockAt": "{{TimeUtil.DateTimeToString(Clock.Now.AddHours(2))}}" },
          { "lootbox": "Golden_1", "unlockAt": "{{TimeUtil.DateTimeToString(Clock.Now)}}" }, {}] } }
        """);

    static ChestUnlockManager Chests => CurrentPlayer.data!.chestUnlocks!;

    public override void Dispose()
    {
        // The delegate is static, so leaving it at true would let later tests skip ads.
        LootData.isCanSkipAds = () => false;
        base.Dispose();
    }

    /// <summary>
    /// The switch picks a delegate and the closing parentheses run it. The fallback is the lucky
    /// draw, which has no slot and ignores the number.
    /// </summary>
    static void Do(string action, int slot, Action<string?> done) => (action switch
    {
        "StartUnlockLockedChest" => () => Chests.StartUnlockChest(slot, done),
        "QuickUnlockChest" => () => Chests.QuickUnlockChest(slot, true, done),
        "OpenUnlockedChest" => () => Chests.OpenChest(slot, (error, _, _, _) => done(error)),
        "WatchAdSpeedUpChest" => () => Chests.WatchAdToSpeedUpChest(slot, done),
        _ => (Action)(() => Chests.WatchAdForLuckyDrawChest((error, _) => done(error))),
    })();

    /// <summary>
    /// "REFUSED" comes from the server, so it proves that the request was sent. Other texts are
    /// found before sending. Null means a callback without an error and without a request, as when
    /// a running chest is started again.
    /// </summary>
    [Theory]
    [InlineData("StartUnlockLockedChest", Locked, "REFUSED")]
    [InlineData("StartUnlockLockedChest", Running, null)]
    [InlineData("StartUnlockLockedChest", Empty, "[ChestUnlockManager] Invalid slot: 3")]
    [InlineData("QuickUnlockChest", Running, "REFUSED")]
    [InlineData("QuickUnlockChest", -1, "[ChestUnlockManager] Invalid slot: -1")]
    [InlineData("OpenUnlockedChest", Ready, "REFUSED")]
    [InlineData("OpenUnlockedChest", Running, null)]
    [InlineData("WatchAdSpeedUpChest", Running, "REFUSED")]
    [InlineData("WatchAdSpeedUpChest", Ready, "Invalid Chest Slot")]
    [InlineData("WatchAdUnlockLuckyDraw", 0, "REFUSED")]
    public void Every_action_calls_back_once_and_only_what_can_succeed_is_sent(string action, int slot, string? outcome)
    {
        LootData.isCanSkipAds = () => true;
        Answers(action, Refused);
        var heard = new List<string?>();
        Do(action, slot, heard.Add);
        Settle();
        Assert.Equal((outcome, outcome == "REFUSED" ? action : ""), (Assert.Single(heard), Asked()));
    }

    [Fact]
    public void A_chest_is_named_when_it_has_left_its_slot_and_only_then()
    {
        // It starts as an empty string, so null can only come from the callback.
        string? refused = "";
        Chests.OpenChest(Ready, (_, chest, _, _) => refused = chest);
        Settle();
        Assert.Null(refused);
        Answers("OpenUnlockedChest", """
            { "updatedPlayerData": { "chestUnlocks": { "slots": [] } }, "originalPlayerData": { "teamLvl": 9 }, "lootReports": [{}, {}] }
            """);
        (string?, int, int, bool)? seen = null;
        // The answer empties the slots, so the chest's name must be read before the update is
        // applied. Level 9 belongs to the earlier data handed to the caller, and the player's own
        // level stays 1.
        Chests.OpenChest(Ready, (_, chest, before, loot) => seen = (chest, before!.teamLvl, loot!.Length, Chests.GetSlot(Ready) == null));
        Settle();
        Assert.Equal(("Golden_1", 9, 2, true), seen);
        Assert.Equal(1, CurrentPlayer.data!.teamLvl);
    }

    [Fact]
    public void An_ad_shortens_the_lock_before_the_server_has_answered()
    {
        LootData.isCanSkipAds = () => true;
        Chests.WatchAdToSpeedUpChest(Running, null);
        // Checked before Settle: two hours have become one while the request is still open.
        Assert.Equal(Clock.Now.AddHours(1), Chests.GetSlot(Running)!.unlockAt);
        Settle();
    }
}
