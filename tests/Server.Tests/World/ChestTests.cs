/*
 * Plays through what can happen to a chest by sending the server's Inventory calls: a chest is
 * started, hurried, opened, claimed free, earned by kills or drawn on the wheel. Most tests join a
 * player with a prepared stock, move the shared Clock by hand and read the reply, where a
 * lootReports key is the sign that something was paid out. Refused calls are wrapped in
 * AssertChangesNothing. The tests of a chest's contents send no call: inside InWorld they grant a
 * chest to the player's Ledger and check what Flat returns.
 */
using Orvane.Loot;
using Orvane.Zarkona;
using Orvane.Zarkona.Inventory;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public sealed class ChestTests : WorldTest
{
    static readonly object first = new { slot = 0 };

    [Fact]
    public async Task A_chest_opens_once_when_its_time_has_come_and_only_for_its_owner()
    {
        var (ann, bob) = (await Join(new() { Chests = [ChestTypes.Golden] }), await Join(new() { Chests = [] }));
        await AssertChangesNothing(() => ann.Call("Inventory", "OpenUnlockedChest", first));
        await ann.Call("Inventory", "StartUnlockLockedChest", first);
        // With this advert watched, the golden chest is still shut after 119 minutes and opens at
        // 120, so the two clock steps below pin the limit to the minute.
        await ann.Call("Inventory", "WatchAdSpeedUpChest", first);
        Clock.Now += TimeSpan.FromMinutes(119);
        // Reads ann once at the new time, so that what time alone changes in her record is not
        // blamed on the refused calls that follow.
        await ann.Player();
        await AssertChangesNothing(() => ann.Call("Inventory", "StartUnlockLockedChest", first));
        await AssertChangesNothing(() => ann.Call("Inventory", "OpenUnlockedChest", first));
        Clock.Now += TimeSpan.FromMinutes(1);
        await bob.Player();
        // The body names ann, but bob is the one who calls, and he has no chest. The refusal shows
        // that the caller, and not these keys, decides whose slot is opened.
        await AssertChangesNothing(() => bob.Call("Inventory", "OpenUnlockedChest", new { slot = 0, playerID = ann.Client.Id, uid = ann.Uid }));

        var reply = await ann.Call("Inventory", "OpenUnlockedChest", first);
        var (before, after) = (reply.Read<PlayerData>("originalPlayerData"), reply.Read<PlayerData>("updatedPlayerData"));
        var loot = Assert.Single(reply.Read<LootReport[]>("lootReports")).lootsGranted!;
        Assert.InRange(after.GetResourceCount(SpecType.GOLD) - before.GetResourceCount(SpecType.GOLD), 70, 100);
        var cards = loot.Where(item => item.specType == SpecType.INVENTORY_UNIT_SHARD).ToList();
        Assert.Equal(30, cards.Sum(item => item.dropCount));
        // Each hero may fill only one entry of the loot: with two entries of 3 and 4 cards the
        // stock would grow by 7 and match neither.
        Assert.All(cards, item =>
        {
            int Count(PlayerData player) => player.inventory!.GetItemCount(ItemType.UNIT_SHARD, item.dropType!);
            Assert.Equal(item.dropCount, Count(after) - Count(before));
            Assert.NotNull(after.GetPlayerUnitByTemplateID(item.dropType));
        });
        await AssertChangesNothing(() => ann.Call("Inventory", "OpenUnlockedChest", first));
    }

    /// <summary>
    /// The price is 18 gems or one opener, and the flag alone picks which. 17 gems fail although an
    /// opener lies ready, and 99 gems do not stand in for a missing opener.
    /// </summary>
    [Theory]
    [InlineData(18, 0, false, true)]
    [InlineData(17, 1, false, false)]
    [InlineData(0, 1, true, true)]
    [InlineData(99, 0, true, false)]
    public async Task Hurry_has_its_price(int gems, int openers, bool isUseChestOpener, bool isEnough)
    {
        var ann = await Join(new() { Gems = gems, ChestOpeners = openers, Chests = [ChestTypes.Golden] });
        var hurry = () => ann.Call("Inventory", "QuickUnlockChest", new { slot = 0, isUseChestOpener });
        var player = (isEnough ? await hurry() : await AssertChangesNothing(hurry)).Read<PlayerData>("updatedPlayerData");
        // The paid rows hold exactly the price, so nothing is left of either kind. A refusal
        // leaves the full sum, as 17 + 1 = 18 in the second row.
        Assert.Equal(isEnough ? 0 : gems + openers, player.GetResourceCount(SpecType.GEMS) + player.GetResourceCount(SpecType.CHEST_OPENER));
        Assert.Equal(isEnough, (await ann.Call("Inventory", "OpenUnlockedChest", first)).ContainsKey("lootReports"));
    }

    [Fact]
    public async Task Free_chests_come_back_one_by_one()
    {
        var ann = await Join();
        async Task<int> ClaimAllAfter(double hours)
        {
            Clock.Now += TimeSpan.FromHours(hours);
            int count = 0;
            // Claims until the server refuses. The limit of 9 ends the loop, and fails the test,
            // should the refusal never come.
            while (count < 9 && (await ann.Call("Inventory", "ClaimFreeChest")).ContainsKey("lootReports"))
                count++;
            return count;
        }
        // The hours add up from row to row. The rows fit a store of two that regains one chest
        // every four hours: after both are taken, none is there at 3 hours, one at 7 and the next
        // at 8. 100 hours still bring only two, and a clock turned back brings none.
        foreach (var (hours, chests) in new[] { (30, 2), (3, 0), (4, 1), (1, 1), (100, 2), (-50, 0) })
            Assert.Equal(chests, await ClaimAllAfter(hours));
    }

    [Fact]
    public async Task The_bounty_needs_its_kills_and_then_rests()
    {
        var ann = await Join(Mighty);
        await ann.Fight();
        await ann.Fight();
        await AssertChangesNothing(() => ann.Call("Inventory", "ClaimBountyChest"));
        await ann.Fight();
        Assert.NotEmpty((await ann.Call("Inventory", "ClaimBountyChest")).Read<LootData.Chest[]>("lootGranted"));
        await AssertChangesNothing(() => ann.Call("Inventory", "ClaimBountyChest"));
        // During the rest after a claim, a won fight starts no new count. Twelve hours later the
        // count begins afresh, with 5 from that one fight.
        Assert.Null((await ann.Fight()).Read<PlayerData>("updatedPlayerData").bountyChest!.currentKills);
        Clock.Now += TimeSpan.FromHours(12);
        Assert.Equal(5, (await ann.Fight()).Read<PlayerData>("updatedPlayerData").bountyChest!.currentKills);
    }

    [Fact]
    public async Task Every_fifth_chest_brings_one_lucky_draw()
    {
        var ann = await Join();
        for (int opened = 0; opened < 5; opened++)
        {
            // Runs with 0 to 4 chests opened, so the draw is refused right up to the fifth.
            await AssertChangesNothing(() => ann.Call("Inventory", "WatchAdUnlockLuckyDraw"));
            // Opening empties the slot, so each round needs a new chest in it.
            Server.Prepare(ann.Uid, new() { Chests = [ChestTypes.SilverStart] });
            await ann.Call("Inventory", "QuickUnlockChest", first);
            await ann.Call("Inventory", "OpenUnlockedChest", first);
        }
        var draw = Assert.Single((await ann.Call("Inventory", "WatchAdUnlockLuckyDraw")).Read<LootReport[]>("lootReports"));
        Assert.Equal(("LuckyDraw", true), (draw.originalChest!.dropType, draw.IsLootsTransformed()));
        await AssertChangesNothing(() => ann.Call("Inventory", "WatchAdUnlockLuckyDraw"));
    }

    [Fact]
    public async Task A_lucky_draw_gives_what_is_on_the_wheel_and_no_lesser_cards()
    {
        var ann = await Join(new() { Trophies = 50 });
        Assert.All(InWorld(call =>
        {
            var me = call.Visit(ann.Uid);
            me.Ledger.Grant(new LootData.Chest(SpecType.ARENA_CHEST_LUCKYDRAW, 200, nameof(ChestTypes.LuckyDraw)));
            // Loot that is no hero card has no tier here and drops out, which leaves the rare
            // cards, each in a stack of two.
            return me.Ledger.Flat().Where(item => StarUnitData.GetByTemplateID(item.dropType)?.tier == StarUnitData.Tier.Rare).ToList();
        }), cards => Assert.Equal(2, cards.dropCount));
    }

    // The first epic hero is found in the second arena, the first legendary one in the fifth.
    [Theory, InlineData(50, 1), InlineData(500, 4), InlineData(700, 5)]
    public async Task Every_chest_keeps_its_promise_with_heroes_of_the_arenas_reached(int trophies, int arena)
    {
        var ann = await Join(new() { Trophies = trophies });
        InWorld(call =>
        {
            var me = call.Visit(ann.Uid);
            foreach (var chest in me.Arena.GetClientChests())
            {
                me.Ledger.Grant(LootData.Chest.ChestArenaChest(chest.chestType, 0, 1));
                var cards = me.Ledger.Flat().Select(item => (Hero: StarUnitData.GetByTemplateID(item.dropType)!, item.dropCount))
                    .Where(item => item.Hero != null).ToList();
                // Counts cards of this tier or a better one. It relies on the order of the Tier
                // values, from Common up to Legendary.
                int AtLeast(StarUnitData.Tier tier) => cards.Where(item => item.Hero.tier >= tier).Sum(item => item.dropCount);
                // An exact match, though one ledger takes all the grants of this loop: Flat must
                // report only the latest chest, or the second one would already have too many
                // cards.
                Assert.Equal(chest.totalCards, AtLeast(StarUnitData.Tier.Common));
                // Guarantees add up downwards, because a better card does not use up the promise
                // of a lesser one. With 4 rare and 1 epic promised, at least 5 cards must be rare
                // or better and at least 1 epic or better.
                Assert.True(AtLeast(StarUnitData.Tier.Rare) >= chest.guaranteedRare + chest.guaranteedEpic + chest.guaranteedLegendary);
                Assert.True(AtLeast(StarUnitData.Tier.Epic) >= chest.guaranteedEpic + chest.guaranteedLegendary);
                Assert.True(AtLeast(StarUnitData.Tier.Legendary) >= chest.guaranteedLegendary);
                Assert.All(cards, item => Assert.True(call.Season.IsUnitUnlockedAtTier(item.Hero, arena)));
            }
            return true;
        });
    }

    /// <summary>
    /// Both rows grant three legendary cards. With the arena's heroes at level 1 they turn into
    /// three cards of one hero; at level 20 no card is left to give, and they end as 15 gold, five
    /// for each.
    /// </summary>
    [Theory]
    [InlineData(1, SpecType.INVENTORY_UNIT_SHARD, 3, "VanHelsingStarUnitData")]
    [InlineData(20, SpecType.GOLD, 15, null)]
    public async Task Cards_that_nobody_can_use_become_lesser_ones_and_at_last_gold(int level, SpecType kind, int count, string? hero)
    {
        var ann = await Join(new() { ArenaHeroesAtLevel = level });
        Assert.Equal([new(kind, count, hero)], InWorld(call =>
        {
            var ledger = call.Visit(ann.Uid).Ledger;
            ledger.Grant(LootData.Chest.ChestUnitLegendary(3));
            return ledger.Flat();
        }));
    }
}
