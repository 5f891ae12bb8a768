using Orvane.Mordrel.Localize;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.Server;

enum BattleKind
{
    Arena,
    Revenge,
    Draft,
    Lesson,
}

/// <summary>What a battle brings and costs in trophies.</summary>
sealed record Stakes(int Gain, int Loss)
{
    /// <summary>A stronger opponent brings more and costs less; defeats come cheaper in the first two arenas.</summary>
    public static Stakes Between(Person me, Person opponent)
    {
        int edge = Math.Clamp((opponent.Standing.trophies - me.Standing.trophies) / 25, -8, 8);
        return new(30 + edge, Math.Clamp(10 * Math.Min(3, me.Arena.tier) - edge, 0, me.Standing.trophies));
    }
}

/// <summary>The other side of a battle, as screens show it.</summary>
sealed class Opponent
{
    /// <summary>0 for somebody who is only in this battle.</summary>
    public uint uid;
    public StringParamLoc name;
    public bool isNameHighlighted;
    public int teamLevel;
    public DbGuildSimple? guild;
}

/// <summary>The right to fight one battle, with all that it takes to play it again. Found, then entered, then closed.</summary>
sealed class Ticket
{
    public string token = Secrets.Make();
    public BattleKind kind;
    public Opponent opponent = new();
    public Stakes stakes = new(0, 0);
    /// <summary>Without moves. Unless the player's side is set beforehand, it comes with the entry.</summary>
    public ValidatorRequest battle = new();
    public short rerolls;
    /// <summary>The event or draft that it belongs to, or the attack that it avenges.</summary>
    public int eventId;
    public ulong historyId;
    public bool showsStart = true;

    // Set by the entry.
    public DateTimeOffset? entered;
    public int arena;
    /// <summary>A slot was free for a chest.</summary>
    public bool hadRoom;

    /// <summary>A battle against somebody's defence, led by the computer as well as their trophies suggest.</summary>
    public static Ticket Against(Person opponent, BattleKind kind, Stakes stakes, Dice dice) => new()
    {
        kind = kind,
        stakes = stakes,
        opponent = new()
        {
            uid = opponent.Uid,
            name = opponent.Data.playerName,
            isNameHighlighted = opponent.IsNameHighlighted,
            teamLevel = opponent.Data.teamLvl,
            guild = opponent.Guild?.Guild,
        },
        battle = Battle(opponent.Defence, opponent.Standing.trophies, dice),
    };

    public static ValidatorRequest Battle(List<PlayerUnitData?> enemies, int rating, Dice dice) => new()
    {
        boardSeed = dice.Seed(),
        gameSeed = dice.Seed(),
        aiSeed = dice.Seed(),
        topTeam = enemies,
        topTeamIsAI = true,
        topTeamMmr = (uint)rating,
        topTeamMatchAcc = CombatAISettingsData.GetSettings().AccuracyAt(rating),
    };
}
