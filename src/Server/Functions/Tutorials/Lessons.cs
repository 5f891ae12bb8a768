using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>
/// A newcomer's way through the first chains. Each is a battle and its reward: a chest, or after the last a step on the arena's road.
/// A chain moves on with the very deed that it asked for, so wherever the game is closed, nothing is lost or given twice.
/// </summary>
sealed class Lessons : IHears
{
    /// <summary>Outlasts whatever is said about it. The newcomer hurries it, which costs nothing.</summary>
    static readonly TimeSpan LongLock = TimeSpan.FromMinutes(30);

    static List<string> Chains => MetaSettingsData.Settings.startingTutorials!;

    /// <summary>The place of the player's chain among the first ones, counted from 0; -1 after them.</summary>
    public static int NumberOf(Person who) => Chains.IndexOf(who.Data.tutorialState?.chain ?? "");

    public static void EndChain(Person who)
    {
        var state = who.Data.tutorialState!;
        string? next = Chains.ElementAtOrDefault(NumberOf(who) + 1);
        (state.done, state.chain, state.chainState) = ([.. state.done ?? [], state.chain!], next, next == null ? null : "PreGame");
    }

    public void Hear(Person who, Deed deed, Call call)
    {
        if (who.IsPastLessons)
            return;
        var state = who.Data.tutorialState!;
        switch (deed)
        {
            case Fought { Kind: BattleKind.Lesson, IsWon: true } when state.IsBeforeBattle():
                Reward(who, call);
                break;
            case OpenedChest when state.chainState == "Chest":
                who.Ledger.Enclose(GiftsOf(NumberOf(who), call.World));
                EndChain(who);
                break;
            case ClaimedStep when state.chainState == "ArenaReward":
                EndChain(who);
                break;
        }
    }

    /// <summary>A reward that cannot be had is passed over, or the player would wait for it for ever.</summary>
    static void Reward(Person who, Call call)
    {
        var player = who.Data;
        var slot = ChestSlots.Win(who, who.Arena.tier, call) is { } place ? player.chestUnlocks!.slots![place] : null;
        if (slot != null)
            (call.Reply["zkChestGranted"], call.Reply["chestSlotGranted"]) = (slot.lootbox, player.chestUnlocks!.slots!.IndexOf(slot));
        if (slot != null && NumberOf(who) < call.World.lessonChests)
        {
            slot.unlockAt = call.Now + LongLock;
            player.tutorialState!.chainState = "Chest";
        }
        else if (NumberOf(who) == Chains.Count - 1 && who.Arena.subNodes is [var step, ..]
            && player.arenaProgress!.IsRewardsUnlocked(who.Arena.tier, step.subTier) && !player.arenaProgress.IsRewardsClaimed(who.Arena.tier, step.subTier))
        {
            player.tutorialState!.chainState = "ArenaReward";
        }
        else
        {
            EndChain(who);
        }
    }

    /// <summary>Each chest holds a new hero, and the first the cards for a first level.</summary>
    static IEnumerable<Item> GiftsOf(int chest, WorldData world) =>
        [.. chest == 0 ? world.lessonCards : [], .. world.lessonHeroes.Skip(chest).Take(1).Select(hero => Item.ChestUnitShard(hero, 1))];
}

/// <summary>Moves a chain past a step that is only words. Battles and rewards cannot be skipped so.</summary>
[Answers("TutorialUpdate", "TutorialNext")]
sealed class TutorialNext : PlayerFunction
{
    protected override void Run()
    {
        Require(!Me.IsPastLessons && Player.tutorialState!.chainState is "PreGame" or "BasicComplete");
        if (Player.tutorialState!.chainState == "PreGame")
            Player.tutorialState.chainState = "Game";
        else
            Lessons.EndChain(Me);
    }
}

/// <summary>A later lesson has been given. The one on events is noted once for each event.</summary>
[Answers("TutorialUpdate", "CustomTutorialDone")]
sealed class CustomTutorialDone : PlayerFunction
{
    public string customEvent = "";

    protected override void Run()
    {
        var state = Require(Player.tutorialState);
        if (customEvent == "Challenge")
        {
            int season = Calendar.Event(Now).Number;
            Require(!state.IsChallengeTutorialDoneForSeason(season));
            state.challenge = [.. state.challenge ?? [], season];
            return;
        }
        Require(customEvent is "FirstRealBattle" or "LevelUp" or "Guilds" && !state.IsTutorialDone(customEvent));
        state.done = [.. state.done ?? [], customEvent];
    }
}
