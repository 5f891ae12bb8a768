using Orvane.Zarkona.Loot;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Zarkona.Server;

/// <summary>
/// How a player should be, for tours and tests that begin in the middle of the game; what is not set stays as it is.
/// Heroes go by their short names, such as "Vaella".
/// </summary>
public sealed record Preparation
{
    /// <summary>Weeks of play: the ninth arena, and all of its heroes as strong as the rivals there.</summary>
    public static Preparation FarAdvanced { get; } = new()
    {
        Trophies = 2100, TeamLevel = 12, Gold = 12_400, Gems = 860, ArenaHeroesAtLevel = 14, CardsOfEach = 40,
        Team = ["Pele", "LadyKnight", "Antonio", "Paladin", "Zion"],
    };

    public string? Name { get; init; }

    /// <summary>No promotion is shown for them, unless <see cref="ShowsPromotion"/>.</summary>
    public int? Trophies { get; init; }
    public bool ShowsPromotion { get; init; }

    /// <summary>Only their count.</summary>
    public int? Wins { get; init; }
    public int? TeamLevel { get; init; }
    public int? Gold { get; init; }
    public int? Gems { get; init; }
    public int? ChestOpeners { get; init; }

    /// <summary>All heroes of the arenas reached, at least at this level.</summary>
    public int? ArenaHeroesAtLevel { get; init; }

    /// <summary>These heroes at these levels.</summary>
    public IReadOnlyDictionary<string, int>? Heroes { get; init; }

    /// <summary>So many more cards of every hero owned.</summary>
    public int CardsOfEach { get; init; }

    /// <summary>Skins to own, by their ids.</summary>
    public IReadOnlyList<string>? Skins { get; init; }

    /// <summary>By place, for all teams and the defence; heroes who are missing come along.</summary>
    public IReadOnlyList<string?>? Team { get; init; }

    /// <summary>What lies in the slots, locked; the other slots are emptied.</summary>
    public IReadOnlyList<ChestTypes>? Chests { get; init; }

    /// <summary>Enemies beaten towards the bounty chest.</summary>
    public int? BountyKills { get; init; }

    /// <summary>More of them, in an event that runs and is open to the player.</summary>
    public int EventPoints { get; init; }

    /// <summary>Sent in this order, so that the last lies on top.</summary>
    public IReadOnlyList<Mail>? Mails { get; init; }

    /// <summary>In the present draft.</summary>
    public short? DraftWins { get; init; }
    public short? DraftKeys { get; init; }

    public int? QuestPoints { get; init; }

    /// <summary>The quests in these places are finished.</summary>
    public IReadOnlyList<int>? QuestsDone { get; init; }

    public int? PassPoints { get; init; }

    internal void Apply(Person who, Call call)
    {
        if (DraftWins is { } wins)
            Functions.DraftRun.Of(who, call).session.wins = wins;
        if (DraftKeys is { } keys)
            Functions.DraftRun.Of(who, call).session.numKeysLeft = keys;
        var player = who.Data;
        player.playerName = Name ?? player.playerName;
        if (Trophies is { } trophies)
        {
            who.AddTrophies(trophies - who.Standing.trophies);
            if (!ShowsPromotion)
                player.pvpPlayerDataObject!.lastPromoteMMR = who.Standing.highest;
        }
        player.pvpPlayerDataObject!.numWins = Wins ?? player.pvpPlayerDataObject.numWins;
        if (TeamLevel is { } teamLevel)
            (player.teamLvl, player.teamXp) = (teamLevel, 0);
        foreach (var (kind, count) in new[] { (SpecType.GOLD, Gold), (SpecType.GEMS, Gems), (SpecType.CHEST_OPENER, ChestOpeners) })
            if (count != null)
                player.AddOrRemoveResourceByCount(kind, count.Value - player.GetResourceCount(kind));
        ApplyHeroes(who, call);
        if (EventPoints > 0)
            who.Ledger.Grant(new Item(SpecType.EVENT_POINTS, EventPoints));
        player.quest!.questPts = (short)(QuestPoints ?? player.quest.questPts);
        foreach (int place in QuestsDone ?? [])
            player.quest.objectives![place]!.progress = player.quest.objectives[place]!.maxProgress;
        if (PassPoints is { } points)
            who.Own<Functions.Pass>().record.battlePassPoints = points;
        foreach (var mail in Mails ?? [])
            call.Post.Send(who, mail);
        player.bountyChest!.currentKills = BountyKills ?? player.bountyChest.currentKills;
        if (Chests != null)
            player.chestUnlocks!.slots = [.. player.chestUnlocks.slots!.Select((_, place) =>
                new ChestUnlockManager.ChestUnlock { lootbox = place < Chests.Count ? ChestSlots.IdOf(Chests[place], who.Arena.tier, call) : null })];
    }

    void ApplyHeroes(Person who, Call call)
    {
        PlayerUnitData Own(string name)
        {
            var template = StarUnitData.GetByTemplateID(name) ?? StarUnitData.GetByTemplateID(name + nameof(StarUnitData))
                ?? throw new ArgumentException($"There is no hero {name}.");
            who.Ledger.Grant(Item.ChestUnit(template.unitID, template.GetStarLvl()));
            return who.Data.GetPlayerUnitByTemplateID(template.unitID)!;
        }

        if (ArenaHeroesAtLevel is { } least)
            foreach (var hero in StarUnitData.GetAllStarUnitData()!.Where(hero => call.Season.IsUnitUnlockedAtTier(hero, who.Arena.tier)))
                Own(hero.unitID).lvl = Math.Max(least, Own(hero.unitID).lvl);
        foreach (var (name, level) in Heroes ?? new Dictionary<string, int>())
            Own(name).lvl = level;
        if (Team != null)
        {
            string?[] team = [.. Team.Select(name => name == null ? null : Own(name).id)];
            who.Teams.SetAll(Lineups.CanFight(who.Data, team) ? team : throw new ArgumentException("The team is not allowed at this team level."));
        }
        who.Ledger.Grant((Skins ?? []).Select(static skin => new Item(SpecType.SKIN, 1, skin)));
        if (CardsOfEach > 0)
            who.Ledger.Grant(who.Data.GetPlayerUnits().Select(hero => Item.ChestUnitShard(hero.playerUnitId, CardsOfEach)));
    }
}
