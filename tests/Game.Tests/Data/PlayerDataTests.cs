/*
 * Checks how PlayerData takes in the server's JSON answers: FromJson builds a player from the
 * LogIn text or lays a later, partial answer over an existing one, and the getters then show what
 * stayed, what was replaced and what was worked out. A frozen TestClock takes the place of
 * ServerTime.Clock before a test and the system clock comes back in Dispose, so timed counters can
 * be compared to the second. The events and the donation hook on PlayerData are static, so a test
 * that touches them has to undo it in a finally block.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Zarkona;
using Orvane.Zarkona.Inventory;

namespace Orvane.Game.Tests.Data;

/// <summary>
/// Tests in one collection do not run side by side, which the static clock, events and hooks used
/// here depend on.
/// </summary>
[Collection(SharedState.Name)]
public sealed class PlayerDataTests : IDisposable
{
    readonly TestClock clock = new();

    public PlayerDataTests() => ServerTime.Clock = clock;

    public void Dispose() => ServerTime.Clock = TimeProvider.System;

    /// <summary>
    /// The heroes stand in the order b, a, c with levels 3, 5, 5, so listed order, level order and
    /// a tie can be told apart. The null team list, the null slot and the unknown last member must
    /// not upset the reading.
    /// </summary>
    const string LogIn = """
        {
          "uid": 7, "id": "seven", "playerName": "Vorger", "teamLvl": 3, "updatedAt": "2026-01-02T03:04:05.000Z",
          "resources": { "GOLD": { "count": 120, "cdTime": "2026-01-01T00:00:00.000Z" }, "GEMS": { "count": 5 } },
          "playerUnits": {
            "b": { "id": "b", "playerUnitId": "Q", "lvl": 3 }, "a": { "id": "a", "playerUnitId": "Q", "lvl": 5 },
            "c": { "id": "c", "playerUnitId": "Q", "lvl": 5 }
          },
          "inventory": { "shards": { "items": [{ "unit": "Q", "count": 5 }, { "unit": "R", "count": 2 }] } },
          "chestUnlocks": { "slots": [{ "lootbox": "Wood_1" }, null], "numOpened": 4, "luckyDraw": { "numDraws": 1 } },
          "skinsManager": { "Q": ["QBath"] },
          "battleTeams": null, "somethingNew": { "a": 1 }
        }
        """;

    [Fact]
    public void What_an_answer_leaves_out_stays()
    {
        var player = PlayerData.FromJson(LogIn, null);
        var same = PlayerData.FromJson("""
            {
              "resources": { "GEMS": { "count": 6 } }, "chestUnlocks": { "numOpened": 5 },
              "inventory": { "shards": { "items": [{ "unit": "Q", "count": 3 }] } }
            }
            """, player);

        // The object passed in is filled and handed back, so references held elsewhere see the new
        // values.
        Assert.Same(player, same);
        Assert.Equal((7u, "Vorger", 3), (player.uid, player.playerName, player.teamLvl));
        // Resources are replaced as a whole: GOLD had 120, but the second answer names only GEMS,
        // so GOLD counts as 0.
        Assert.Equal((0, 6), (player.GetResourceCount(SpecType.GOLD), player.GetResourceCount(SpecType.GEMS)));
        // The list of shards is replaced too, so R drops from 2 to 0 because the new list leaves
        // it out.
        Assert.Equal((3, 0), (player.GetInventoryItemCount(ItemType.UNIT_SHARD, "Q"), player.GetInventoryItemCount(ItemType.UNIT_SHARD, "R")));
        // Chest unlocks are merged member by member instead: numOpened goes from 4 to 5 while the
        // slots and the lucky draw stay.
        Assert.Equal((5, 1, "Wood_1"), (player.chestUnlocks!.numOpened, player.chestUnlocks.luckyDraw!.numDraws, player.chestUnlocks.GetSlot(0)!.lootbox));
        Assert.Equal(["QBath"], player.skinsManager!["Q"]);
        Assert.Equal(new DateTimeOffset(2026, 1, 2, 3, 4, 5, TimeSpan.Zero), player.updatedAt);
    }

    [Fact]
    public void Parts_that_keep_what_they_had_pass_over_nonsense()
    {
        // Each of the first three members has the wrong JSON kind. They are passed over without
        // ending the answer, which teamXp shows by being read after them.
        var player = PlayerData.FromJson("""{ "inventory": [], "chestUnlocks": 7, "arenaProgress": [], "teamXp": 5 }""", PlayerData.FromJson(LogIn, null));
        Assert.Equal((5, 4, 5), (player.GetInventoryItemCount(ItemType.UNIT_SHARD, "Q"), player.chestUnlocks!.numOpened, player.teamXp));

        // An inventory without shards leaves the old ones alone, whereas shards without items, as
        // in the next answer, empty them.
        PlayerData.FromJson("""{ "inventory": { "other": 1 } }""", player);
        Assert.Equal(5, player.GetInventoryItemCount(ItemType.UNIT_SHARD, "Q"));
        PlayerData.FromJson("""{ "inventory": { "shards": {} } }""", player);
        Assert.Equal(0, player.GetInventoryItemCount(ItemType.UNIT_SHARD, "Q"));
    }

    [Fact]
    public void Heroes_come_by_level_and_then_as_listed()
    {
        var player = PlayerData.FromJson(LogIn, null);

        Assert.Equal(["b", "a", "c"], player.GetPlayerUnits().Select(unit => unit.id));
        // Sorting is by falling level, and equal levels keep their listed order: a and c with 5,
        // then b with 3.
        Assert.Equal(["a", "c", "b"], player.GetPlayerUnitsByTemplateId("Q").Select(unit => unit.id));
        Assert.Equal("a", player.GetHighestStarLvlUnit("Q")!.id);
        // This lookup takes the first one listed, not the strongest, so it gives b where the
        // highest-level lookup gives a.
        Assert.Equal("b", player.GetPlayerUnitByTemplateID("Q")!.id);
    }

    [Fact]
    public void A_member_that_cannot_be_read_ends_the_answer_there()
    {
        int announced = 0;
        void Count(PlayerData player) => announced++;
        PlayerData.onApplied += Count;
        var errors = new List<string>();
        void Note(string text, string stack, LogKind kind) => errors.Add(text);
        Log.Written += Note;
        try
        {
            // The null is logged and skipped, but the unknown resource SHELLS stops the reading.
            // Thus teamXp before it becomes 4, teamLvl after it stays 3, and the old resources
            // survive.
            var player = PlayerData.FromJson("""{ "teamXp": 4, "tosAcceptAt": null, "resources": { "SHELLS": { "count": 1 } }, "teamLvl": 9 }""",
                PlayerData.FromJson(LogIn, null));

            Assert.Equal((4, 3, 120), (player.teamXp, player.teamLvl, player.GetResourceCount(SpecType.GOLD)));
            // One call comes from the login and one from the broken answer, so listeners are told
            // even when only part was applied.
            Assert.Equal(2, announced);
            Assert.Contains("Null value found in PlayerData key: tosAcceptAt", errors);
            Assert.Contains("[CRITICAL] Failed to parse playerData from JSON: resources", errors);
        }
        finally
        {
            PlayerData.onApplied -= Count;
            Log.Written -= Note;
        }
    }

    [Fact]
    public void A_change_in_the_number_of_heroes_is_announced()
    {
        var changes = new List<int>();
        void Note(int change) => changes.Add(change);
        PlayerData.onUnitCountChanged += Note;
        try
        {
            var player = PlayerData.FromJson(LogIn, null);
            PlayerData.FromJson("""{ "playerUnits": { "a": { "id": "a" } } }""", player);
            PlayerData.FromJson("""{ "playerUnits": { "b": { "id": "b" } } }""", player);
        }
        finally
        {
            PlayerData.onUnitCountChanged -= Note;
        }

        // The first filling is not announced. Going from three heroes to one gives -2, and
        // swapping a for b keeps the number at one and gives nothing.
        Assert.Equal([-2], changes);
    }

    /// <summary>Every hour one more, five at most.</summary>
    [Theory]
    [InlineData(3, 7300, 5, 100)]
    [InlineData(8, 10, 5, 10)]
    [InlineData(3, -10, 2, 3590)]
    public void A_counter_fills_step_by_step(int count, int secondsAgo, int expected, int secondsIntoNextStep)
    {
        // With steps of 3600 seconds, 7300 seconds make two full steps and leave 100, so 3 becomes
        // 5. A count of 8 is cut to 5 and keeps its 10 seconds. A start 10 seconds ahead rounds
        // down to minus one step: 3 becomes 2, with 3590 seconds gone.
        var player = new PlayerData();
        player.resources[SpecType.BATTLE_PASS_POINTS] = new() { count = count, cdTime = clock.Now.AddSeconds(-secondsAgo) };

        Assert.Equal(expected, player.GetManagedResourceCount(SpecType.BATTLE_PASS_POINTS, 3600, 1, 5, 5));
        Assert.Equal(secondsIntoNextStep, (clock.Now - player.GetManagedResourceCD(SpecType.BATTLE_PASS_POINTS)).TotalSeconds);
    }

    [Fact]
    public void Cards_given_away_no_longer_count()
    {
        var player = PlayerData.FromJson(LogIn, null);
        var usual = PlayerData.getPendingDonations;
        PlayerData.getPendingDonations = hero => hero == "Q" ? 4 : 9;
        try
        {
            // Pending gifts are subtracted and the result stops at zero: Q has 5 - 4 = 1, and R
            // has 2 - 9, which gives 0.
            Assert.Equal((1, 0), (player.GetInventoryItemCount(ItemType.UNIT_SHARD, "Q"), player.GetInventoryItemCount(ItemType.UNIT_SHARD, "R")));
        }
        finally
        {
            PlayerData.getPendingDonations = usual;
        }
    }
}
