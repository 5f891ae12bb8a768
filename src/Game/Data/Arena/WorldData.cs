using Orvane.Util;
using Orvane.Zarkona.Loot;

namespace Orvane.Zarkona;

/// <summary>The numbers and names that only the server knows: its computer-run players, and the order in which chests are won.</summary>
public sealed class WorldData
{
    public const int Neighbours = 2000;

    /// <summary>The strength of the neighbours' teams at the threshold of each arena.</summary>
    public float[] rivals = [];
    public string[] firstNames = [];
    public string[] lastNames = [];
    /// <summary>The two halves of a guild's name.</summary>
    public string[] guildMoods = [];
    public string[] guildKinds = [];
    /// <summary>All that the game's fonts can show.</summary>
    public string letters = "";
    /// <summary>Heroes who work well together.</summary>
    public string[][] pairs = [];

    /// <summary>Won once, before the cycle begins.</summary>
    public ChestTypes[] firstChests = [];
    public ChestTypes[] chestCycle = [];
    /// <summary>How likely a prize of the lucky draw is, by its step.</summary>
    public int[] luckyDrawWeights = [];
    public DraftMode.DraftRules draft = new();

    /// <summary>The places of the daily deals, as the arenas open them.</summary>
    public DynamicMarket.DealRule[] deals = [];

    /// <summary>The symbols of the quests' rows of rewards, in the order in which they come round.</summary>
    public string questRows = "";
    /// <summary>What a quest pays, by its place.</summary>
    public short[] questPoints = [];
    /// <summary>The seasons of the pass take turns; they get their dates when they are listed.</summary>
    public BattlePass.BattlePassData[] passes = [];
    public int gemsForOwnedSkin;
    public Mordrel.Market.OfferRules offers = new();

    public LessonBattle[] lessonBattles = [];
    /// <summary>What each lesson brings.</summary>
    public int lessonTrophies;
    // What they bring together.
    public int lessonChests;
    public string[] lessonHeroes = [];
    public LootData.Chest[] lessonCards = [];

    /// <summary>Whether others see what was written, and it stays within its line. Nothing else can be typed, but it can be sent.</summary>
    public bool CanBeRead(string text) => text.All(letters.Contains) && !Accents.AreHeaped(text);
}
