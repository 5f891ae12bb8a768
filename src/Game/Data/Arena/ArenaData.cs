using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona.Arena;

/// <summary>One season's ladder of arenas by trophies.</summary>
public sealed class ArenaData
{
    // Where the arenas begin as a rule; what counts is the season's own ladder.
    public const int ARENA_MMR_01 = 0, ARENA_MMR_02 = 150, ARENA_MMR_03 = 300, ARENA_MMR_04 = 500, ARENA_MMR_05 = 700, ARENA_MMR_06 = 1000;
    public const int ARENA_MMR_07 = 1300, ARENA_MMR_08 = 1600, ARENA_MMR_09 = 2000, ARENA_MMR_10 = 2300, ARENA_MMR_11 = 2600, ARENA_MMR_12 = 3000;

    public const int MAX_ARENA = 18;
    public const int CHALLENGER_START_TIER = 12;

    /// <summary>In ascending order of trophies.</summary>
    public ArenaTier[]? tiers;
    public int seasonId;
    public DateTimeOffset seasonStart;
    public DateTimeOffset seasonEnd;
    public int mmrCutoff;
    public float mmrCutOffDecay = 0.5f;
    public int attackCreditDeltaWin = 4;
    public int attackCreditDeltaLoss = -1;
    public int attackCreditDeltaAttacked = -4;

    public bool IsActive(DateTimeOffset time) => seasonStart <= time && time <= seasonEnd;
    public bool IsStarted(DateTimeOffset time) => time >= seasonStart;
    public bool IsEnded(DateTimeOffset time) => time >= seasonEnd;
    public TimeSpan GetSeasonTimeLeft() => seasonEnd - ServerTime.Now;

    /// <summary>The first league, where rewards belong to one season.</summary>
    public ArenaTier? GetChallengerTier() => Array.Find(tiers ?? [], tier => tier.seasonId > 0);

    public ArenaTier? GetArenaTier(int tier) => Array.FindLast(tiers ?? [], each => each.tier == tier);

    /// <summary>The highest arena that the trophies reach; fewer than the first one asks still belong there.</summary>
    public ArenaTier? GetArenaTierByTrophy(int trophies) =>
        Array.FindLast(tiers ?? [], tier => tier.trophies <= trophies) ?? tiers?.FirstOrDefault();

    public bool IsUnitUnlockedAtTier(StarUnitData template, int tier) =>
        Array.Exists(tiers ?? [], each => each.tier <= tier && each.HasNewUnit(template.unitID));

    public ArenaTier? GetUnitUnlockTier(string templateId) => Array.Find(tiers ?? [], tier => tier.HasNewUnit(templateId));

    /// <summary>The heroes of a rarity whose cards the player can use: from all arenas ever reached, and not at their highest level.</summary>
    public IEnumerable<string> GetHeroesToGrow(PlayerData player, StarUnitData.Tier rarity)
    {
        int reached = Math.Max(1, player.arenaProgress?.lifetimeTopTier ?? 0);
        return (tiers ?? []).Where(arena => arena.tier <= reached).SelectMany(static arena => arena.newUnitsByRarity ?? [])
            .Where(heroes => heroes.Key == rarity).SelectMany(static heroes => heroes.Value)
            .Where(id => player.GetPlayerUnitByTemplateID(id)?.IsMaxLevel() != true);
    }

    /// <summary>Cards of a rarity, and chests named after one, hold something else when the player has nobody for them.</summary>
    public bool IsTrueToItsName(LootData.Chest item, PlayerData player) => item.specType switch
    {
        SpecType.UNIT_COMMON => StarUnitData.Tier.Common,
        SpecType.UNIT_RARE or SpecType.ARENA_CHEST_RARE => StarUnitData.Tier.Rare,
        SpecType.UNIT_EPIC or SpecType.ARENA_CHEST_EPIC => StarUnitData.Tier.Epic,
        SpecType.UNIT_LEGENDARY or SpecType.ARENA_CHEST_LEGENDARY => StarUnitData.Tier.Legendary,
        _ => (StarUnitData.Tier?)null,
    } is not { } rarity || GetHeroesToGrow(player, rarity).Any();

    /// <summary>"Arena 3", or "League 1" from the first league on.</summary>
    public StringParamLoc GetArenaTierNumberName(int arenaTier) => GetChallengerTier() is { } first && arenaTier >= first.tier
        ? new("Arena/LeagueNum", [arenaTier - first.tier + 1])
        : new("Arena/ArenaNum", [arenaTier]);
}
