/*
 * Plays the hero collection, the hero page and the team editor in two halves: first with a new
 * player's record, then after Prepare has granted nearly everything. Play fixes the order, and
 * scenes lean on what earlier ones left behind: the refused level starts on the hero page that the
 * granted level left open, and the sort chosen in one scene is checked two scenes later. Taps go
 * through the screen, while the checks read the managers and the record, so both must agree.
 * Collection, Heroes and Team are computed at each use and hold no state of their own.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

[Tour("heroes", "The collection, a hero's page, level-ups, costumes and teams: as a new player, then as one who owns everything")]
sealed class HeroesTour : Tour
{
    const string Vaella = "VaellaStarUnitData";

    static BattleUnitsManager Teams => BattleUnitsManager.instance;

    static HeroCollectionModel Collection => HeroCollectionManager.GetUnitModel(reload: true);

    /// <summary>
    /// Follows the collection's current sort, so Heroes[0] and Heroes[^1] are the two ends of the
    /// list. The query runs again at each access, and with it a reload for the count and for each
    /// index.
    /// </summary>
    static PlayerUnitData[] Heroes => [.. Enumerable.Range(0, Collection.GetUnitsCount()).Select(index => Collection.GetUnit(index)!)];

    /// <summary>
    /// Empty places are asked for as well and stand as null, so an index in this array is the slot
    /// number in team 0.
    /// </summary>
    static string?[] Team => [.. Teams.GetAllUnitIds(0, isIncludeEmpty: true, Teams.GetMaxUnitCount())];

    protected override void Play()
    {
        OpenGame();
        ANewcomerSeesWhoIsStillOutThere();
        CardsBringABadgeAndALevel();
        ARefusedLevelIsTakenBack();
        ATeamIsChangedWithThreePresses();

        // One level below the maximum leaves a single level-up for the last scene, which then
        // waits for IsMaxLevel. The costume granted here is the one that scene puts on.
        Prepare(Preparation.FarAdvanced with
        {
            Heroes = StarUnitData.GetAllStarUnitData()!.Where(static hero => hero.isEnabledInCollection)
                .ToDictionary(static hero => hero.unitID, static hero => hero.GetMaxLevel() - 1),
            Gold = 900_000,
            CardsOfEach = 5000,
            Skins = ["VaellaSundayBest"],
        });
        TheWholeCollectionIsSorted();
        TheLongestSkillsAreRead();
        ATeamThatCostsTooMuchIsNeverKept();
        ACostumeIsChosenAndTheLastLevelReached();
    }

    /// <summary>
    /// Matches by id and not by object, so a cloned hero finds its cell too.
    /// </summary>
    static Sight Cell(PlayerUnitData hero) => Thing<UICollectionUnitView>(cell => cell.ItemId == hero.id);

    static Sight Named(string name) => Thing<UIButton>(button => button.Name == name);

    /// <summary>
    /// Looks the editor up at each glance. While there is none, the comparison is with null and no
    /// button matches.
    /// </summary>
    static Sight Place(int slot) => Thing<UIButton>(button => EditTeamView.instance?.uiTeamPreset.GetSlotButton(slot) == button);

    /// <summary>
    /// Whatever is checked after this has outlived a closed game, and is not just what the last
    /// screen remembered.
    /// </summary>
    void StartAnew()
    {
        ArriveInLobby();
        CloseGame();
        OpenGame();
    }

    void TurnToHeroes()
    {
        Tap(Picture("Nav_Heroes"));
        See(Thing<UICollectionUnitView>());
    }

    void Choose(PlayerUnitData hero, Sight option)
    {
        ScrollTo(Cell(hero));
        Tap(Cell(hero));
        Tap(option);
    }

    void ANewcomerSeesWhoIsStillOutThere()
    {
        TurnToHeroes();
        See(Mention($"{Record.GetPlayerUnitCount()}/"));
        Admire("newcomer");
        ScrollTo("MainView/Heroes/ShardUnlockAt");
        Admire("still out there");
        Tap(Thing<UICollectionUnitShardView>().Number(2));
        See("HeroInfo/TeamCost");
        // A hero still to be found shows its cost, but must offer neither a level-up nor a place
        // in the team.
        Check(!Sees("Word/LevelUp") && !Sees("MainView/Heroes/Use"));
        Press(Key.Escape);
        ArriveInLobby();
    }

    void CardsBringABadgeAndALevel()
    {
        Prepare(new() { CardsOfEach = 30, Gold = 2000 });
        // Only the mark that hangs under the watcher's own anchor counts, not any other on the
        // screen. The watcher is searched for at each look, and a missing one simply means no
        // badge.
        var badge = Thing<UIAttention>(static mark => mark == Scenes.Find<UnitCollectionNewAlertWatcher>()?.anchorAlert?.GetChild<UIAttention>());
        See(badge);
        Admire("badge");
        TurnToHeroes();
        SeeNoMore(badge);
        // The copy keeps the level from before the press. Without it, a level-up that changes the
        // same object would move hero.lvl too, and the expected hero.lvl + 1 and the cost below
        // would be off by a level.
        var hero = (PlayerUnitData)Heroes[^1].Clone();
        Choose(hero, "Word/LevelUp");
        Tap(Named("LevelUp"));
        See(new StringParamLoc("HeroInfo/Level", [hero.lvl + 1]));
        Admire("a new level");
        Tap("Common/Great");
        See(new StringParamLoc("Common/LevelNumFull", [hero.lvl + 1, "{0}"]));
        Check(Record.GetPlayerUnitById(hero.id)!.lvl == hero.lvl + 1);
        See(Words($"{2000 - hero.GetCostNeededToLevelUp()!.dropCount:n0}"));
    }

    void ARefusedLevelIsTakenBack()
    {
        int levels = Heroes.Sum(static hero => hero.lvl);
        // Empties the purse through World.Server directly, not through the tour's Prepare as
        // above. The press that follows must end in the refusal, with the sum of all levels as it
        // was.
        World.Server.Prepare(Record.uid, new() { Gold = 0 });
        Tap(Named("LevelUp"));
        See("HeroInfo/LevelRefused");
        // The levels are read only once the hero page is in focus again and the refusal has gone
        // from in front of it.
        Until(() => IsCalm && UIHeroInfo.instance!.isInFocus);
        Check(Heroes.Sum(static hero => hero.lvl) == levels);
        Admire("taken back");
        Press(Key.Escape);
        ArriveInLobby();
    }

    void ATeamIsChangedWithThreePresses()
    {
        // The cheapest hero outside the team is the least likely to run into the cost limit, which
        // has its own scene later.
        var hero = Heroes.Where(static hero => !Team.Contains(hero.id)).MinBy(static hero => hero.GetUnitTeamCost())!;
        Choose(hero, "MainView/Heroes/Use");
        Tap(Place(2));
        ArriveInLobby();
        Tap(Thing<UIUnit>(card => card.playerUnitData?.id == Team[0]));
        Admire("menu");
        Tap("Word/Remove");
        StartAnew();
        // Removing the first member must leave a gap and not move the others up: slot 0 is null
        // while the newcomer still stands in slot 2.
        Check(Team[0] == null && Team[2] == hero.id);
    }

    void TheWholeCollectionIsSorted()
    {
        TurnToHeroes();
        Admire("everything");
        Tap(Picture("Sign_Sort"));
        Tap("Word/Rarity");
        Admire("sorting");
        Tap("MainView/Heroes/Reversed");
        // A tap beside the menu closes it; the next line waits for that before the order is
        // judged.
        Tap(At(0.1f, 0.3f));
        SeeNoMore("MainView/Heroes/Reversed");
        // Reversed puts the lowest star level first. The comparison is strict, so the two ends
        // must differ.
        Check(Heroes[0].GetStarLevel() < Heroes[^1].GetStarLevel());
        ScrollTo(Cell(Heroes[^1]));
        Check(!Sees("MainView/Heroes/HeroesToBeFound"));
        Admire("the end of the list");
    }

    void TheLongestSkillsAreRead()
    {
        foreach (int slot in (int[])[PlayerUnitData.ABILITY_SLOT_ACTIVE, PlayerUnitData.ABILITY_SLOT_PASSIVE])
        {
            // A hero without an ability in this slot yields a null length, which MaxBy ranks below
            // any number, so the hero with the longest text wins.
            var hero = Heroes.MaxBy(hero => hero.GetAbility(slot)?.CreateDynamicTooltip().ToDynamicString(new(hero, 1, 2)).Length)!;
            Choose(hero, "Word/LevelUp");
            See("HeroInfo/Speed");
            Admire($"the longest words {slot + 1}");
            Press(Key.Escape);
            ArriveInLobby();
        }
    }

    void ATeamThatCostsTooMuchIsNeverKept()
    {
        string?[] before = Team;
        var hero = Heroes.Last(hero => !before.Contains(hero.id));
        // Takes the place of the cheapest member, so that the last hero in the list raises the
        // team's cost as far as one exchange can. Each slot must be filled here, as the cost of
        // each member is read.
        int cheapest = Array.IndexOf(before, before.MinBy(id => Record.GetPlayerUnitById(id)!.GetUnitTeamCost()));
        Choose(hero, "Word/LevelUp");
        Tap(Named("Use"));
        Tap(Place(cheapest));
        See("MainView/Heroes/TeamCostTooHigh");
        Admire("too dear");
        Tap(Named("Done"));
        Press(Key.Escape);
        ArriveInLobby();
        // Done and Escape were both pressed with the costly team on screen, yet the old team must
        // still stand, slot for slot.
        Check(Team.SequenceEqual(before));

        Choose(hero, "MainView/Heroes/Use");
        Tap(Place(cheapest));
        Tap(Named("Remove0"));
        See("EditTeam/Advice");
        Tap(Named("Done"));
        StartAnew();
        // The same exchange is kept once another member has made room. Remove0 was pressed once,
        // so exactly one slot may be empty.
        Check(Team[cheapest] == hero.id && Team.Count(static id => id == null) == 1);
        Check(Collection.GetSort() == new HeroCollectionModel.HeroSort(HeroCollectionModel.HeroSort.Sort.Rarity, ascending: true));
    }

    void ACostumeIsChosenAndTheLastLevelReached()
    {
        TurnToHeroes();
        Choose(Record.GetPlayerUnitByTemplateID(Vaella)!, "Word/LevelUp");
        Tap(Named("Next"));
        See("Skin/VaellaSundayBest");
        Admire("costume");
        Tap(Named("LevelUp"));
        Tap("Common/Great");
        Until(() => Record.GetPlayerUnitByTemplateID(Vaella) is { skinId: "VaellaSundayBest" } hero && hero.IsMaxLevel());
        // The level-up page may or may not follow the last level. Waiting for whichever comes
        // first keeps the tap on Ok from looking for a page that never opens.
        Until(() => IsInLobby || Sees("LevelUp/Title"));
        if (Sees("LevelUp/Title"))
            Tap("Word/Ok");
        Choose(Record.GetPlayerUnitByTemplateID("PaladinStarUnitData")!, "Word/LevelUp");
        Tap(Named("Previous"));
        See("HeroInfo/SkinLocked");
        Admire("locked costume");
        Press(Key.Escape);
        ArriveInLobby();
        // Turning to a locked costume and leaving the page must not dress the hero in it.
        Check(string.IsNullOrEmpty(Record.GetPlayerUnitByTemplateID("PaladinStarUnitData")!.skinId));
    }
}
