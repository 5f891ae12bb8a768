/*
 * Turns one player's current state into the server calls worth making next. Next runs the claiming
 * iterators to their end and returns all they yield, steps of the draft included. Only when they
 * yield nothing does it pull a single errand, from the guild first and then from the purchases, so
 * there the order of the yields is the order of preference. The team picked by ChooseFive steers
 * the quest swap, the guild requests and gifts, the level-ups and what gold is held back.
 */
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Server;
using Orvane.Zarkona.Server.Functions;

namespace Orvane.Server.Tests;

/// <summary>
/// Keys becomes the content of the call and is null where the action needs none; Action is empty
/// for a function without one.
/// </summary>
sealed record Errand(string Function, string Action, object? Keys = null);

/// <summary>
/// What a careful player would do next, seen at one moment: claim everything, buy both passes with buttons, field the strongest
/// five and level those first, and spend the gems above a hundred. It only looks; whatever changes, changes through a call.
/// </summary>
sealed class Errands(Person me, Call call)
{
    /// <summary>
    /// A purchase must leave at least this many, so with 150 gems nothing above 50 is bought.
    /// </summary>
    const int GemsKept = 100;

    readonly PlayerData player = me.Data;

    /// <summary>
    /// Chosen at first use and then kept, so all errands of one look agree on the team. After a
    /// level-up or a new hero it takes a new instance to choose again.
    /// </summary>
    public List<PlayerUnitData> Five => field ??= ChooseFive();

    /// <summary>Those with the most life stand in front.</summary>
    public static string?[] Place(IReadOnlyList<PlayerUnitData> team) =>
    [
        .. team.OrderByDescending(hero => hero.GetStat(StarUnitData.StatType.hp))
            .Zip(Enumerable.Range(0, team.Count).OrderBy(place => Team.DefaultFormation[place].row))
            .OrderBy(seat => seat.Second).Select(seat => seat.First.id),
    ];

    /// <summary>Some that don't get in each other's way; none when all is done. Nothing is spent while something can be claimed.</summary>
    public List<Errand> Next() =>
        Chests().Concat(Quests()).Concat(ThePass()).Concat(Others()).Concat(InTheDraft()).ToList() is { Count: > 0 } claims
            ? claims : [.. InTheGuild().Concat(Spending()).Take(1)];

    /// <summary>
    /// True only if the draft is open to the player, its next step is a battle, a key is left and
    /// today's wins are below the limit.
    /// </summary>
    public bool IsDraftBattleDue() => Draft() is var (run, draft) && run.session.GetNextStep(draft.Data, run.team) == DraftModeState.ReadyToBattle
        && run.session.numKeysLeft > 0 && run.session.wins < draft.Data.GetMaxWinsToday();

    /// <summary>
    /// The transaction id is new for each errand, so two purchases of the same product stay
    /// distinct.
    /// </summary>
    static Errand ForButtons(string product) => new("PlayMoney", "buy", new { productId = "zarkona." + product, transactionId = Guid.NewGuid().ToString() });

    IEnumerable<Errand> Chests()
    {
        var slots = player.chestUnlocks!;
        // A filled slot is opened if it is ready, or started if it is not yet counting down; one
        // still counting down is left alone.
        foreach (var (slot, chest) in slots.slots!.Index())
            if (!chest!.IsEmpty() && (chest.CanOpen() || !chest.IsUnlocking()))
                yield return new("Inventory", chest.CanOpen() ? "OpenUnlockedChest" : "StartUnlockLockedChest", new { slot });
        // An opener is used only when all slots are counting down and none is ready. It goes to
        // the chest with the latest unlock time, where it saves the most waiting.
        if (slots.slots!.All(chest => chest!.IsUnlocking() && !chest.CanOpen()) && player.GetResourceCount(SpecType.CHEST_OPENER) > 0)
            yield return new("Inventory", "QuickUnlockChest",
                new { slot = slots.slots!.Index().MaxBy(each => each.Item!.unlockAt).Index, isUseChestOpener = true });
        if (slots.IsHaveLuckyDraw())
            yield return new("Inventory", "WatchAdUnlockLuckyDraw");
        if (player.freeChest!.GetRefreshedCurrentStock(out _) > 0)
            yield return new("Inventory", "ClaimFreeChest");
        if (player.bountyChest!.IsCanClaim())
            yield return new("Inventory", "ClaimBountyChest");
    }

    IEnumerable<Errand> Quests()
    {
        var quests = player.quest!;
        // A missing quest makes both sides null, and that comparison is false, so empty places are
        // skipped.
        foreach (var (objectiveIndex, quest) in quests.objectives!.Index())
            if (quest?.progress >= quest?.maxProgress)
                yield return new("Quest", "ClaimObjective", new { objectiveIndex });
        if (quests.IsCanClaimNextMilestone())
            yield return new("Quest", "ClaimMilestone", new { milestoneIndex = quests.claimIndex });
        // The day's free swap goes to a quest that the five cannot do.
        if (quests.numReload == 0
            && Array.FindIndex(quests.objectives!, quest => quest is { progress: 0 } && !DailyQuests.Suits(quest, Five)) is >= 0 and var odd)
            yield return new("Quest", "ObjectiveReload", new { objectiveIndex = odd });
    }

    IEnumerable<Errand> ThePass()
    {
        if (!Pass.IsOpenTo(me))
            yield break;
        var (pass, rules) = (me.Own<Pass>(), me.Own<Pass>().Rules(call));
        // The paid row is looked at only after purchase. Each row yields at most its next reward,
        // and the one after it shows up at the next look. With 250 points a reward that requires
        // 200 is claimed, one that requires 300 waits.
        foreach (bool isPremium in pass.record.isPurchased ? [false, true] : new[] { false })
            if (rules.GetNextItemIndex(pass.record.GetClaimIndex(isPremium), isPremium) is >= 0 and var claimIndex
                && rules.GetRewardTier(claimIndex).req <= pass.record.battlePassPoints)
                yield return new("BattlePass", "claim", new { claimIndex, isPremium });
        if (rules.IsCanClaimCompletionReward(pass.record))
            yield return new("BattlePass", "claim-completion-reward");
        if (pass.waitingGold > 0)
            yield return new("BattlePass", "claimBank");
    }

    IEnumerable<Errand> Others()
    {
        // Walks all steps of the season's arenas, so rewards left behind in earlier arenas are
        // claimed too.
        foreach (var arena in call.Season.tiers!)
            foreach (var step in arena.subNodes!)
                if (player.arenaProgress!.IsRewardsUnlocked(arena.tier, step.subTier) && !player.arenaProgress.IsRewardsClaimed(arena.tier, step.subTier))
                    yield return new("Inventory", "ClaimArenaRewards", new { arena.seasonId, arena.tier, step.subTier });
        if (player.pvpPlayerDataObject!.lastPromoteMMR < me.Arena.trophies)
            yield return new("ArenaPromotion", "", new { me.Standing.trophies });
        // Takes deals not yet bought today that cost nothing or only an advert; both kinds are
        // sent as watched.
        foreach (var deal in DealsOfToday.Of(me, call).slots!)
            if (deal.buyCount == 0 && (deal.cost!.dropCount == 0 || deal.cost.specType == SpecType.WATCH_AD))
                yield return new("DynamicMarket", "buy", new { slotUUID = deal.id, isWatchAd = true });
        if (Treasury.Of(me).IsCanClaim())
            yield return new("TreasuryPass", "claim");
        // One call claims all letters with chests; an empty list makes no call.
        if (call.Post.List(me).Where(mail => mail.IsHaveChests()).Select(mail => mail.id).ToArray() is { Length: > 0 } toClaim)
            yield return new("Mailbox", "claim", new { toClaim });

        var challenge = me.Own<Challenge>();
        // Past the last milestone there is no element, the right side is null and the comparison
        // is false.
        if (challenge.questPts >= Group.Rules(call).milestones.ElementAtOrDefault(challenge.questIndex)?.points)
            yield return new("LiveEvents", "claimChallengeMilestone", new { seasonId = challenge.number });
        // Without a group the end is null, which also compares as false, so nothing is claimed
        // before a group exists and has ended.
        if (!challenge.isClaimed && challenge.GroupOf(me, call)?.End <= call.Now)
            yield return new("LiveEvents", "claimRewards", new { seasonId = challenge.number });
    }

    /// <summary>Asks for the weakest of the five, and gives of the others.</summary>
    IEnumerable<Errand> InTheGuild()
    {
        if (me.Guild == null)
        {
            if (player.teamLvl >= MetaSettingsData.Settings.guildsUnlockTeamLevel && new Guilds(call).Near(me.Standing.trophies).FirstOrDefault(guild =>
                !guild.IsFull && guild.Profile.GetInvMode() == GuildsData.GuildInvMode.MOD_O
                && guild.Profile.GetMinTrophyInt() <= me.Standing.trophies) is { } open)
                yield return new("GuildsEvent", "join-request-open", new { gid = open.Gid });
            // The rest needs a guild, so without one joining is the only errand here.
            yield break;
        }
        var (giving, requests) = (me.Own<Giving>().state, new CardRequests(call).SeenBy(me));
        // Cards that others have already given are collected before anything is asked for or
        // given.
        foreach (var own in requests.Where(request => request.pid == me.Uid && request.GetUnclaimedCount() > 0))
            yield return new("GuildsEvent", "claim-donation", new { donationId = own.id });
        // Of the five that may be asked for now, the one weakest at its present level comes first.
        if (Five.Where(hero => giving.CanRequestDonationOfUnit(player, hero.GetStarUnitData()!)).MinBy(hero => StrengthOf(hero, 0)) is { } needy)
            yield return new("GuildsEvent", "request-unit", new { unitId = needy.playerUnitId });
        // A null from CanDonate means that nothing stands against the gift. Heroes of the five are
        // left out, because their cards are needed for their own levels.
        if (requests.Find(request => giving.CanDonate(player, request) == null && !Five.Exists(hero => hero.playerUnitId == request.unitId)) is { } wish)
            yield return new("GuildsEvent", "donate-unit", new { donateId = wish.id, donateCount = 1 });
    }

    /// <summary>Takes the first of every offer.</summary>
    IEnumerable<Errand> InTheDraft()
    {
        if (Draft() is not var (run, draft))
            yield break;
        // Both relic steps must name the one after the last that was claimed.
        int relicIndex = run.session.relicClaimIndex + 1;
        var step = run.session.GetNextStep(draft.Data, run.team);
        // At most one step comes out of this chain. The formation is sent only if it differs from
        // the present one; otherwise the same errand would return at every look and keep Next from
        // ever spending.
        if (step == DraftModeState.DraftUnit)
            yield return new("DraftMode", "setUnitDraftChoice", new { playerUnitUUID = draft.OfferHeroes(run.team.units!)[0].id });
        else if (step == DraftModeState.ChooseRelic)
            yield return new("DraftMode", "setRelicDraftChoice", new { relicIndex, choiceId = draft.OfferRelics(run.session.relics)[0] });
        else if (step == DraftModeState.LevelUp)
            yield return new("DraftMode", "claimLevelUpRelic", new { relicIndex });
        else if (Place(run.team.units!) is var unitIds && !unitIds.SequenceEqual(run.team.team!))
            yield return new("DraftMode", "setTeamFormation", new { unitIds });
        // Independent of the step above, so a reward can be claimed alongside it. A negative
        // result means that none is due.
        if (run.session.GetWinAfter(run.session.freeClaimIndex) is >= 0 and var rewardIndex)
            yield return new("DraftMode", "claimReward", new { rewardIndex });
    }

    (DraftRun Run, DraftOfTheWeek Draft)? Draft() =>
        new DraftOfTheWeek(me, call) is { IsRunning: true } draft && player.teamLvl >= MetaSettingsData.Settings.draftModeUnlockLvl
            ? (DraftRun.Of(me, call), draft) : null;

    /// <summary>The most wanted first.</summary>
    IEnumerable<Errand> Spending()
    {
        var store = OrvStoreData.GetData()!;
        // Compares the player's buttons with the product's price in buttons, so a pass that is out
        // of reach is passed over.
        bool HasButtons(string product) => me.Own<Purse>().buttons >= store.FindMoneyProduct("zarkona." + product)!.GetButtons();
        if (PassSale.IsOfferedTo(me) && HasButtons("battlepass.low"))
            yield return ForButtons("battlepass.low");
        if (Treasury.Of(me).IsCanBuy() && HasButtons("treasury.high"))
            yield return ForButtons("treasury.high");

        // The others get gold only while none of the five waits for it.
        bool isSaving = Five.Exists(HasCards);
        // The cheapest level among those who have the cards. If one of the five waits at 1000
        // gold, another hero's level for 50 is not considered, since it would delay the five.
        var next = (isSaving ? Five : player.GetPlayerUnits()).Where(HasCards).MinBy(hero => hero.GetCostNeededToLevelUp()!.dropCount);
        if (next != null && HasGold(next))
            yield return new("PlayerUnit", "LevelUpConsumeShard", new { targetUnitID = next.id });
        // Reached only if no level can be paid for now. If a hero has the cards but lacks the
        // gold, gems turn into gold; if none has the cards, they buy a chest.
        var wanted = next != null ? store.GetGoldProductById("GEMS_TO_GOLD_2")!
            : Array.Find(store.chestProducts!, chest => chest.uid == "GEMS_TO_CHEST_MAGICAL")!;
        if (player.GetResourceCount(SpecType.GEMS) - wanted.cost!.dropCount >= GemsKept)
            yield return new("OrvStore", "buy", new { wanted.uid });

        // With nobody to raise, what one level for each of the five leaves over buys the day's cards.
        int spare = player.GetResourceCount(SpecType.GOLD) - Five.Where(hero => !hero.IsMaxLevel()).Sum(hero => hero.GetCostNeededToLevelUp()!.dropCount);
        // With 5000 gold and 4200 needed for the five, 800 is spare: a deal for 800 is bought, one
        // for 900 is not. If the five need more than there is, the spare is negative and no priced
        // deal fits.
        if (next == null && Array.Find(DealsOfToday.Of(me, call).slots!, deal =>
            deal.buyCount == 0 && deal.cost!.specType == SpecType.GOLD && deal.cost.dropCount <= spare) is { } cards)
            yield return new("DynamicMarket", "buy", new { slotUUID = cards.id, isWatchAd = false });
    }

    /// <summary>
    /// The extra levels let a hero be rated as it would be after a level-up.
    /// </summary>
    static double StrengthOf(PlayerUnitData hero, int moreLevels) => Lineups.StrengthOf(hero.GetStarLevel(), hero.lvl + moreLevels);

    /// <summary>
    /// A hero without an entry among the shards gives null, which compares as false. The top level
    /// is ruled out first, before the need for a next one is asked.
    /// </summary>
    public static bool HasCards(PlayerData player, PlayerUnitData hero) =>
        !hero.IsMaxLevel() && player.inventory!.shards.GetItemById(hero.playerUnitId)?.Count >= hero.GetShardsNeededToLevelUp();

    bool HasCards(PlayerUnitData hero) => HasCards(player, hero);

    bool HasGold(PlayerUnitData hero) => player.GetResourceCount(SpecType.GOLD) >= hero.GetCostNeededToLevelUp()!.dropCount;

    List<PlayerUnitData> ChooseFive()
    {
        var team = new List<PlayerUnitData>();
        // The least that any place can cost, used below to keep room for the places still empty.
        int cheapest = player.GetPlayerUnits().Min(hero => hero.GetUnitTeamCost());
        // One pass from the strongest down, with a payable next level already counted in. A hero
        // joins only if the places left after it can still be filled at the cheapest cost. With a
        // limit of 20 and a cheapest cost of 3, the first may cost 8, since 8 + 4 * 3 = 20, but
        // not 9.
        foreach (var hero in player.GetPlayerUnits().OrderByDescending(hero => StrengthOf(hero, HasCards(hero) && HasGold(hero) ? 1 : 0)))
            if (team.Count < 5 && team.Append(hero).Sum(each => each.GetUnitTeamCost()) + (4 - team.Count) * cheapest <= player.GetTotalTeamCost())
                team.Add(hero);
        return team;
    }
}
