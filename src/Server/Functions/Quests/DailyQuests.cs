using Orvane.Util;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.Quest;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>How many rows of rewards a player has finished.</summary>
[Record("QuestRows")]
sealed class QuestRows
{
    public int finished;
}

/// <summary>Each day fills the empty places and resets the prices; unfinished quests stay. Deeds move them on.</summary>
sealed class DailyQuests : ICatchesUp, IHears, IGrants
{
    const string WinWithHero = "WinWithHero";

    /// <summary>One that the player's heroes can do and that is in no place now. Later places ask for more, and pay more.</summary>
    public static QuestObjective Draw(Person who, int place, Call call)
    {
        var (data, heroes, dice) = (QuestData.GetData()!, who.Data.GetPlayerUnits().ToList(), call.Luck);
        var quest = dice.Pick([.. ((QuestDefinitionBranchNode)data.objectives!).children!.OfType<QuestDefinitionLeafNode>()
            .Where(leaf => Array.TrueForAll(who.Data.quest!.objectives!, held => held?.uid != leaf.uid) && HasElement(leaf, heroes))]);
        return new()
        {
            uid = quest.uid,
            maxProgress = (short)quest.progressNeeded![place],
            pts = call.World.questPoints[place],
            gold = (short)data.goldRewards![0][place],
            specialValue = quest.uid == WinWithHero ? dice.Pick(heroes).playerUnitId : null,
        };
    }

    /// <summary>The team has the element or the hero that the quest asks for, if any.</summary>
    public static bool Suits(QuestObjective quest, IEnumerable<PlayerUnitData> team) =>
        HasElement(quest.GetQuestDefinitionNode(), team) && (quest.specialValue == null || team.Any(hero => hero.playerUnitId == quest.specialValue));

    public IEnumerable<Missed> CatchUp(Person who, Call call) => [new(Calendar.Day(call.Now).Start, () => Renew(who, call))];

    public static void Renew(Person who, Call call)
    {
        var (quests, today) = (who.Data.quest!, Calendar.Day(call.Now));
        // A player who is just being made has no heroes yet.
        if (!who.IsPastLessons || who.Data.playerUnits is not { Count: > 0 })
            return;
        bool isNewDay = call.PeriodOf(quests.lastPtsTime, Calendar.Day) < today.Number;
        quests.lastPtsTime = today.Start;
        if (!isNewDay)
            return;
        (quests.numReload, quests.numForceNew) = (0, 0);
        for (int place = 0; place < quests.objectives!.Length; place++)
            quests.objectives[place] ??= Draw(who, place, call);
    }

    public void Hear(Person who, Deed deed, Call call)
    {
        foreach (var quest in who.Data.quest?.objectives ?? [])
            quest?.progress = (short)Math.Min(quest.maxProgress, quest.progress + Count(quest, deed));
    }

    public bool Owns(SpecType kind) => kind == SpecType.QUEST_POINTS;

    public void Grant(Person who, LootData.Chest item, Call call) =>
        who.Data.quest!.questPts = (short)Math.Min(short.MaxValue, (long)who.Data.quest.questPts + item.dropCount);

    static int Count(QuestObjective quest, Deed deed) => deed switch
    {
        OpenedChest => quest.uid == "OpenChest" ? 1 : 0,
        Fought { Kind: not BattleKind.Lesson } fight => quest.uid switch
        {
            "OpenChest" => 0,
            "Kill" => fight.Kills,
            "Cast" => Sum(fight, GameStatsType.Spell),
            "FormSpecial" => Sum(fight, GameStatsType.SpecialTileFormed),
            "SetOffSpecial" => Sum(fight, GameStatsType.SpecialTileMatched),
            "Chain" => Sum(fight, GameStatsType.MatchCombos),
            _ => fight.IsWon && Suits(quest, fight.Team) ? 1 : 0,
        },
        _ => 0,
    };

    static int Sum(Fought fight, GameStatsType kind) => fight.Stats.tracker.GetValueOrDefault(kind)?.Sum(static turn => turn.count) ?? 0;

    /// <summary>True also for a quest that asks for no element.</summary>
    static bool HasElement(QuestDefinitionNode? quest, IEnumerable<PlayerUnitData> heroes) => quest is not QuestDefinitionSpecialLeafNode special
        || heroes.Count(hero => hero.GetStarUnitData()?.element == Enum.Parse<TileElement>(special.specialType, ignoreCase: true)) >= special.specialValue;
}
