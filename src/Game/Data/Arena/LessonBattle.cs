using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona;

/// <summary>One of a newcomer's first battles. It is the same for everybody, since its script names tiles that the seeds have to bring.</summary>
public sealed class LessonBattle
{
    /// <summary>A term.</summary>
    public string opponent = "";
    public uint rating;
    public bool showsStart = true;

    /// <summary>For the board, the rules and the computer alike. The content tool's "seeds" finds those that work.</summary>
    public int seed;

    /// <summary>By place; an empty name leaves one free.</summary>
    public string[] heroes = [], enemies = [];

    /// <summary>Of all of them; 0 for the one that each begins with.</summary>
    public int level;

    /// <summary>Those of the battle, the script first; and those that every hero of both sides has.</summary>
    public string[] buffs = [], heroBuffs = [];

    public ValidatorRequest ToBattle() => new()
    {
        boardSeed = seed, gameSeed = seed, aiSeed = seed,
        botTeam = TeamOf(heroes), topTeam = TeamOf(enemies), topTeamIsAI = true, topTeamMmr = rating, topTeamMatchAcc = 100,
        gameBuffs = BuffsOf(buffs), playerBuffs = BuffsOf(heroBuffs), enemyBuffs = BuffsOf(heroBuffs),
    };

    static List<PersistBuffData> BuffsOf(string[] names) => [.. names.Select(static name => new PersistBuffData(name))];

    List<PlayerUnitData?> TeamOf(string[] names) => [.. names.Select(name => name == "" ? null : PlayerUnitData.Create(name + "StarUnitData", level, null))];
}
