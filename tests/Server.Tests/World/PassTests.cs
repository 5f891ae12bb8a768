/*
 * Checks the battle pass from its first claim to the parcel that follows a season. Players come
 * from Seat, which joins them and lists the pass once before anything is asked of it. Points are
 * then earned by battles and quests or bought with gems, and spent on tiers and encores. Refusals
 * go through AssertChangesNothing, so a refused claim may not cost or give anything. The longest
 * test moves Clock past the end of the season to see what is handed over and what starts anew.
 */
using System.Text.Json.Nodes;
using Orvane.Zarkona;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public sealed class PassTests : WorldTest
{
    /// <summary>
    /// 150 points lie between tier 1 and tier 2, and the 20 gems pay for a single skip; the tests
    /// below count on both.
    /// </summary>
    static readonly Preparation seated = Mighty with { TeamLevel = 4, PassPoints = 150, Gems = 20 };

    /// <summary>
    /// Tier 0 has been claimed when each row is tried. The rows ask for the same tier again, for
    /// one out of turn, for one below the range, for the premium side without having bought it, and
    /// for the right next tier with too low a team level.
    /// </summary>
    [Theory]
    [InlineData(4, 0, false)]
    [InlineData(4, 2, false)]
    [InlineData(4, -1, false)]
    [InlineData(4, 0, true)]
    [InlineData(3, 1, false)]
    public async Task ATierIsClaimedOnceInItsTurnByThoseWhoMay(int teamLevel, int tier, bool isPremium)
    {
        var gamer = await Seat(seated);
        Assert.True((await Claim(gamer, 0)).ContainsKey("lootReports"));
        // The level is lowered only now, because the claim of tier 0 above has to succeed first.
        Server.Prepare(gamer.Uid, new() { TeamLevel = teamLevel });
        await AssertChangesNothing(() => Claim(gamer, tier, isPremium));
    }

    [Fact]
    public async Task OnlyTheNextTierIsSoldAndOnlyForItsPrice()
    {
        var gamer = await Seat(seated);
        // Tier 5 is not the next one. Tier 2 is, and skipping to it lifts the points from 150 to
        // 200; tier 3 would then be next, but the gems are spent.
        await AssertChangesNothing(() => Skip(5));
        Assert.Equal(200, (await Skip(2)).Read<dbBattlePass>("dbBattlePass").battlePassPoints);
        await AssertChangesNothing(() => Skip(3));

        Task<JsonObject> Skip(int nextTier) => gamer.Call("BattlePass", "unlockNextTier", new { nextTier });
    }

    [Fact]
    public async Task AnEncoreWaitsForAllTiersAndCostsItsPoints()
    {
        var gamer = await Seat(seated with { PassPoints = 3150 });
        // There are points enough already, so what is missing is the thirty tiers, 0 to 29,
        // claimed in turn below.
        await AssertChangesNothing(Encore);
        for (int tier = 0; tier < 30; tier++)
            await Claim(gamer, tier);
        // The encore takes 200 of the 3150 points, and with 2950 left another one is refused.
        Assert.Equal(2950, (await Encore()).Read<dbBattlePass>("dbBattlePass").battlePassPoints);
        await AssertChangesNothing(Encore);

        Task<JsonObject> Encore() => gamer.Call("BattlePass", "claim-completion-reward");
    }

    [Fact]
    public async Task KillsArePaidFromADailyPool()
    {
        var gamer = await Seat(seated);
        // Only 3 points are left in today's pool, fewer than the kills of this battle are worth.
        // The report therefore gives 3 and says that the pool is empty; a day later it is filled
        // again.
        InWorld(call => call.Visit(gamer.Uid).Data.resources[SpecType.BATTLE_PASS_POINTS].count = 3);
        Assert.Equal((3, true), await Kills());
        Clock.Now += TimeSpan.FromDays(1);
        Assert.True(await Kills() is ( > 3, false));

        async Task<(int, bool)> Kills()
        {
            var report = (await gamer.Fight()).Read<OrvBattlePassPointsReport>("battlePassPointsReport");
            return (report.breakdown!["kills"], report.isOutOfPoints);
        }
    }

    [Fact]
    public async Task ADefeatWithoutAKillReportsNoPoints()
    {
        // A fresh team at 5000 trophies meets rivals far too strong for it, which is how a battle
        // without a single kill is brought about.
        var gamer = await Seat(new() { TeamLevel = 4, PassPoints = 0, Trophies = 5000 });
        var reply = await gamer.Fight();
        Assert.Equal((false, 0), (reply.Read<PvPResult>("pvpResult").isVictory, reply.Read<PvPResult>("pvpResult").defenderUnitsLost));
        // The report is left out altogether and not sent with zeros.
        Assert.False(reply.ContainsKey("battlePassPointsReport"));
    }

    [Fact]
    public async Task AQuestAndAWinWithEventPointsPayToo()
    {
        var gamer = await Seat(seated with { TeamLevel = 5, PassPoints = 0, QuestsDone = [2] });
        await gamer.Call("Quest", "ClaimObjective", new { objectiveIndex = 2 });
        var report = (await gamer.Fight()).Read<OrvBattlePassPointsReport>("battlePassPointsReport");
        Assert.Equal(5, report.breakdown!["event"]);
        // The quest gives 5 * 3 = 15 points outside the battle. The rest must be exactly the
        // report's total, in which the 5 for the event are already counted.
        Assert.Equal(5 * 3 + report.GetTotalPoints(), (await gamer.Call("BattlePass", "list")).Read<dbBattlePass>("dbBattlePass").battlePassPoints);
    }

    [Fact]
    public async Task TheEndOfASeasonDeliversWhatWasEarnedOnce()
    {
        var gamer = await Seat(seated with { PassPoints = 0 });
        Assert.True((await Buy(gamer, "zarkona.battlepass.high")).Read<bool>("isBought"));
        Assert.False((await gamer.Call("BattlePass", "prepurchase-check")).Read<bool>("isCanPurchase"));
        for (int tier = 0; tier < 3; tier++)
            await Claim(gamer, tier, isPremium: true);
        // The kills are kept because the bank is worked out from them after the season, at 5 gold
        // each.
        int kills = (await gamer.Fight()).Read<PvPResult>("pvpResult").defenderUnitsLost;
        // The bank stays shut while the season runs, even with something in it.
        await AssertChangesNothing(Bank);
        var first = (await gamer.Call("BattlePass", "list")).Read<BattlePassData>("battlePassData");
        Assert.Equal(first.end, (await gamer.Player()).cosmetics!.nameHighlightExpireAt);
        // A client that sends the hash of the season it already knows is spared the data. After 70
        // days the same hash is out of date, so the data comes again.
        Assert.False((await gamer.Call("BattlePass", "list", new { battlePassHash = first.hash })).ContainsKey("battlePassData"));

        Clock.Now += TimeSpan.FromDays(70);
        var list = await gamer.Call("BattlePass", "list", new { battlePassHash = first.hash });
        Assert.True(list.Read<BattlePassData>("battlePassData").end > Clock.Now);
        // The new season starts from nothing: the purchase does not carry over, and -1 means that
        // no premium tier has been claimed.
        Assert.True(list.Read<dbBattlePass>("dbBattlePass") is { isPurchased: false, battlePassPoints: 0, premiumClaimIndex: -1 });
        Assert.Equal(5 * kills, list.Read<int>("claimableGoldBank"));
        Assert.Equal("true", (await gamer.Call("BattlePass", "summaryList", new { battlePassId = first.id })).Read<string>("isNeedFullList"));
        Assert.True((await Bank()).ContainsKey("lootReports"));
        await AssertChangesNothing(Bank);

        // The parcel still waits 28 days later, and Single makes sure that there is just one,
        // although the pass was listed again after the season.
        Clock.Now += TimeSpan.FromDays(28);
        var parcel = Assert.Single(InWorld(call => call.Post.List(call.Visit(gamer.Uid))), mail => mail.msg.term == "Mail/PassRewards").grantChests!;
        // The gold of the unclaimed rewards comes in several items, 450 in all.
        Assert.Equal(100 + 100 + 250, parcel.Where(item => item.specType == SpecType.GOLD).Sum(item => item.dropCount));
        Assert.Contains(parcel, item => item is { specType: SpecType.ARENA_CHEST_CROWN, dropLvl: >= 1 });

        Task<JsonObject> Bank() => gamer.Call("BattlePass", "claimBank");
    }

    [Fact]
    public async Task SilverChestsAreWonUnlockedWhileThePerkLasts()
    {
        var gamer = await Join();
        InWorld(call =>
        {
            // Two perks are granted at once and their times add up: they still hold after 30 hours
            // and are over after 60.
            call.Visit(gamer.Uid).Ledger.Grant(LootData.Chest.ChestPerkInstantSilverChest(1), LootData.Chest.ChestPerkInstantSilverChest(1));
            return 0;
        });
        foreach (bool isUnlocked in (bool[])[true, false])
        {
            Clock.Now += TimeSpan.FromHours(30);
            Assert.Equal(isUnlocked, InWorld(call =>
            {
                var slot = new ChestUnlockManager.ChestUnlock { lootbox = ChestSlots.IdOf(Zarkona.Loot.ChestTypes.Silver, 1, call) };
                // The slot is built after the clock has moved and then reported as won, so CanOpen
                // shows whether the perk was running at the time of the victory.
                call.Visit(gamer.Uid).Did(new WonChest(slot));
                return slot.CanOpen();
            }));
        }
    }

    /// <summary>The first call brings what else comes with the team level.</summary>
    async Task<Gamer> Seat(Preparation preparation)
    {
        var gamer = await Join(preparation);
        await gamer.Call("BattlePass", "list");
        return gamer;
    }

    static Task<JsonObject> Claim(Gamer gamer, int claimIndex, bool isPremium = false) => gamer.Call("BattlePass", "claim", new { claimIndex, isPremium });

    /// <summary>
    /// The receipt is always the same, so this serves for one purchase per gamer; a second would be
    /// taken for a repeat of the first.
    /// </summary>
    static Task<JsonObject> Buy(Gamer gamer, string productId) => gamer.Call("PlayMoney", "buy", new { productId, transactionId = "receipt" });
}
