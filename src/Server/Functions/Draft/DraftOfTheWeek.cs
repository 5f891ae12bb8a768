/*
 * Works out what the weekly draft offers one player: its description and rewards, the heroes and
 * relics to choose from, the heroes to level up and the opponents. The rules come from the world
 * data and the week from the clock. Offers are drawn with dice that repeat for the same player,
 * week and step, so DraftMode can roll an offer again to check a choice. Only Arrange uses the
 * call's own luck.
 */
using Orvane.Zarkona.DraftMode;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>
/// The present draft as one player meets it. All that it offers is dice of the player, the week and the step, so an
/// offer stays the same until it is taken without being kept.
/// </summary>
sealed class DraftOfTheWeek(Person who, Call call)
{
    const string Pictures = "meta/draft/textures.hd";

    readonly DraftRules rules = call.World.draft;
    readonly Period week = Calendar.Draft(call.Now);

    public Period Week => week;
    /// <summary>
    /// After the end, Week and Data still describe the finished draft until the next one starts,
    /// and rewards can be claimed meanwhile.
    /// </summary>
    public bool IsRunning => call.Now < week.End;

    /// <summary>
    /// Built on first use and then kept, which DraftRun.Stamped relies on when it writes the hash
    /// into it. Rewards count wins from 0, while relicWins counts from 1: a 3 there marks the
    /// reward at index 2.
    /// </summary>
    public OrvDraftModeDataClient Data => field ??= new()
    {
        seasonId = week.Number,
        name = week.Pick(rules.themes).name,
        start = week.Start,
        end = week.End,
        rewards = [.. rules.rewards.Select((prize, win) => OrvDraftModeRewardTier.Create(Prize(prize, 1), Prize(prize, rules.paidFactor), RelicOf(win)))],
        maxWinsByDays = rules.maxWinsByDays,
        refreshKeyCost = Item.ChestGems(rules.gemsForKeys),
        numRefreshKeys = rules.keys,
        maxKeys = rules.keys,
        premiumRewardCost = Item.ChestGems(rules.gemsForPaidTrack),
        teamSize = (short)rules.picks.Length,
        levelUpTimes = rules.liftedHeroes,
        spriteAccessBar = new(Pictures, "AccessBar"),
        spriteBannerL = new(Pictures, "BannerL"),
        spriteBannerR = new(Pictures, "BannerR"),
    };

    /// <summary>For the team's next place.</summary>
    public PlayerUnitData[] OfferHeroes(PlayerUnitData[] picked) =>
    [
        .. Draw(Pool(rules.picks[picked.Length]).ExceptBy(picked.Select(hero => hero.playerUnitId), hero => hero.unitID), rules.offered,
            Dice("draft picks", picked.Length)).Select(template =>
        {
            var hero = PlayerUnitData.Create(template.unitID, rules.heroLevel, "")!;
            // Made of week, place and unit alone, so the hero has the same id when the offer is
            // rolled again. The third pick of week 12 begins with draft-12-2.
            hero.id = $"draft-{week.Number}-{picked.Length}-{template.unitID}";
            return hero;
        }),
    ];

    public string[] OfferRelics(string[] held) => [.. Draw(rules.relics.Except(held), rules.offered, Dice("draft relics", held.Length))];

    /// <summary>
    /// Heroes at their highest level are left out, so fewer than liftedHeroes may come back, or
    /// none.
    /// </summary>
    public List<PlayerUnitData> ChooseToLift(PlayerUnitData[] team, int win) =>
        Draw(team.Where(hero => !hero.IsMaxLevel()), rules.liftedHeroes, Dice("draft levels", win));

    /// <summary>Against a neighbour's name and a team that could have been picked here, which grows with every win.</summary>
    public Ticket Arrange(int wins)
    {
        var dice = call.Luck;
        var rival = call.People.Find(Neighbour.FirstUid + (uint)dice.Below(WorldData.Neighbours))!;
        List<StarUnitData> heroes;
        do
            heroes = [.. rules.picks.CountBy(rarity => rarity).SelectMany(kind => Draw(Pool(kind.Key), kind.Value, dice))];
        while (heroes.Count(NeighbourTeam.IsHelper) > NeighbourTeam.MostHelpers);
        // Strength grows by a power of the wins: with a growth of 1.1, two wins give 1.21 times
        // the starting strength. The rating stays the same.
        return new()
        {
            kind = BattleKind.Draft,
            eventId = week.Number,
            opponent = new() { name = rival.Data.playerName, teamLevel = rival.Data.teamLvl, guild = rival.Guild?.Guild },
            battle = Ticket.Battle([.. NeighbourTeam.Field(heroes, rules.opponentStrength * Math.Pow(rules.opponentGrowth, wins))], rules.opponentRating, dice),
        };
    }

    /// <summary>
    /// Sorts by a random key and takes the first ones, so nothing is drawn twice from a list
    /// without repeats, and a short list is returned whole. The keys fall in source order:
    /// reordering the heroes or relics in the data changes offers that are still open.
    /// </summary>
    static List<T> Draw<T>(IEnumerable<T> choice, int count, Dice dice) => [.. choice.OrderBy(_ => dice.Seed()).Take(count)];

    Dice Dice(string purpose, int step) => call.Dice(purpose, who.Uid, week.Number, step);

    IEnumerable<StarUnitData> Pool(StarUnitData.Tier rarity) =>
        StarUnitData.GetAllStarUnitData()!.Where(hero => hero.tier == rarity && week.Pick(rules.themes).elements.Contains(hero.element));

    /// <summary>
    /// Works on a copy, so the shared rules stay as they are. A prize of 5 with a paidFactor of 3
    /// becomes 15, and arena chests take the player's present tier.
    /// </summary>
    Item Prize(Item prize, int times) => new(prize) { dropCount = prize.dropCount * times, dropLvl = prize.specType.IsArenaChest() ? who.Arena.tier : 0 };

    /// <summary>After the last win there is no battle to get stronger for.</summary>
    DraftModeRelicTypes RelicOf(int win) => rules.relicWins.Contains(win + 1) ? DraftModeRelicTypes.Major
        : win < rules.rewards.Length - 1 ? DraftModeRelicTypes.LevelUp : DraftModeRelicTypes.None;
}
