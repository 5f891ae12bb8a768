using Orvane.Hotfix;
using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// Draws battles between random teams of different heroes at equal level. A battle depends on the seed and its number alone,
/// so any number of threads may share the work.
/// </summary>
public sealed class RandomBattles
{
    public const string HeroSuffix = "StarUnitData";

    /// <summary>From here on the computer leaves nothing to chance and casts whenever it can.</summary>
    const uint BestRating = 3000;
    const int BestAccuracy = 250;

    readonly int seed;
    readonly string[] heroes;
    readonly string[] wanted;

    /// <param name="heroes">The ids of all heroes that may take part.</param>
    /// <param name="wanted">Heroes of whom one, in turn, takes part in every battle; a short name will do.</param>
    /// <exception cref="GameError">There are too few heroes, or not the wanted ones.</exception>
    public RandomBattles(int seed, IEnumerable<string> heroes, IEnumerable<string> wanted)
    {
        this.seed = seed;
        this.heroes = heroes.ToArray();
        if (this.heroes.Length < Team.MAX_TEAM_SIZE)
            throw new GameError($"{this.heroes.Length} heroes are too few for a battle.");
        this.wanted = wanted.Select(FindHero).ToArray();
    }

    /// <summary>The heroes of the data files whose skill the logic assembly knows.</summary>
    public static IEnumerable<string> FindHeroes()
    {
        var skills = HotfixLoader.instance.GetReflectionTypes().Select(type => type.Name).ToHashSet();
        return from hero in StarUnitData.GetAllStarUnitData() ?? []
               where hero.abilityID != null && skills.Contains(hero.abilityID)
               select hero.unitID;
    }

    /// <summary>The computer leads both sides, as well as it can.</summary>
    public ValidatorRequest Make(int number)
    {
        var luck = new RandomUtil.Generator(unchecked(seed * 1_000_003 + number));
        var cast = DrawCast(luck, number);
        int level = luck.Range(1, StarStatsByLevel.MAX_UNIT_LEVEL + 1);
        return new ValidatorRequest
        {
            boardSeed = Draw(luck), gameSeed = Draw(luck), aiSeed = Draw(luck),
            botTeamMmr = BestRating, topTeamMmr = BestRating, botTeamMatchAcc = BestAccuracy, topTeamMatchAcc = BestAccuracy,
            botTeamIsAI = true, topTeamIsAI = true,
            botTeam = MakeTeam(cast, 0, level),
            topTeam = MakeTeam(cast, Team.MAX_TEAM_SIZE, level),
        };
    }

    /// <summary>A battle like those that players have: against a computer of any strength, here and there between two of them.</summary>
    public ValidatorRequest MakeEveryday(int number)
    {
        var battle = Make(number);
        var luck = new RandomUtil.Generator(battle.aiSeed);
        battle.botTeamIsAI = luck.Range(0, 4) == 0;
        battle.topTeamMmr = (uint)luck.Range(0, 5000);
        battle.topTeamMatchAcc = luck.Range(100, BestAccuracy + 1);
        return battle;
    }

    /// <summary>All heroes in random order: the first five are one team, the next five the other.</summary>
    string[] DrawCast(RandomUtil.Generator luck, int number)
    {
        var cast = ArrayUtil.Shuffle([.. heroes], luck);
        if (wanted.Length > 0)
        {
            int place = luck.Range(0, Math.Min(cast.Length, 2 * Team.MAX_TEAM_SIZE)), from = Array.IndexOf(cast, wanted[number % wanted.Length]);
            (cast[place], cast[from]) = (cast[from], cast[place]);
        }
        return cast;
    }

    string FindHero(string name) =>
        Array.Find(heroes, hero => hero == name || hero == name + HeroSuffix) ?? throw new GameError($"There is no hero {name}.");

    /// <summary>Heroes serve on both sides when there are not enough.</summary>
    static List<PlayerUnitData?> MakeTeam(string[] cast, int first, int level)
    {
        var team = new List<PlayerUnitData?>();
        for (int i = first; i < first + Team.MAX_TEAM_SIZE; i++)
            team.Add(new PlayerUnitData { id = cast[i % cast.Length], playerUnitId = cast[i % cast.Length], lvl = level });
        return team;
    }

    static int Draw(RandomUtil.Generator luck) => luck.Range(int.MinValue, int.MaxValue);
}
