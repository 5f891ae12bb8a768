/*
 * Checks the collection of heroes: its sort order, the grid on the heroes page and the editing of
 * teams. The order lives in a model that is shared between screens and is also stored in the
 * preferences, so both are wiped before and after each test. Tests of the order compare the list
 * with ranks worked out here from the heroes themselves. The page tests open the main view, tap
 * through to the tab and then change the player's data or the team underneath it.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Ui.Lobby;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using HeroSort = Orvane.Zarkona.HeroCollectionModel.HeroSort;

namespace Orvane.Game.Tests.Screens.Heroes;

public sealed class CollectionTests : PlayerStageTest
{
    const string SortKey = "playerUnitsSort";

    public CollectionTests() => Forget();

    static BattleUnitsManager Store => BattleUnitsManager.instance;

    public override void Dispose()
    {
        Forget();
        base.Dispose();
    }

    /// <summary>
    /// Setting an order also stores it, so the key is deleted last; done earlier, the stored
    /// default would be left behind for the next test.
    /// </summary>
    static void Forget()
    {
        HeroCollectionManager.GetUnitModel(reload: false).SetHeroSort(default);
        HeroCollectionManager.GetUnitModel(reload: false).Reset();
        Preferences.Shared.Delete(SortKey);
    }

    static int Power(PlayerUnitData hero) => hero.GetStat(StarUnitData.StatType.combatPower);

    static PlayerUnitData[] Listed(HeroCollectionModel model) => [.. Enumerable.Range(0, model.GetUnitsCount()).Select(index => model.GetUnit(index)!)];

    /// <summary>
    /// Replaces the player's dictionary by a shorter one, so a hero needed later must be fetched
    /// before this call.
    /// </summary>
    static void KeepOnly(int count) => Player.playerUnits = Player.playerUnits!.Take(count).ToDictionary();

    static UIMainPageHeroes OpenPage()
    {
        UIOverlayManager.instance!.OpenMainView(true);
        Settle();
        Finger.Tap("TabHeroes");
        Settle();
        return (UIMainPageHeroes)UIMainView.instance!.GetPage(UIMainView.Page.Heroes)!;
    }

    [Theory]
    [InlineData(HeroSort.Sort.Power, false)]
    [InlineData(HeroSort.Sort.Element, false)]
    [InlineData(HeroSort.Sort.Rarity, false)]
    [InlineData(HeroSort.Sort.Element, true)]
    public void TheChosenOrderHoldsAndIsRemembered(HeroSort.Sort key, bool isAscending)
    {
        // The first model only stores the choice and is then dropped. The second can know the
        // order solely from the preferences.
        new HeroCollectionModel().SetHeroSort(new(key, isAscending));
        var model = new HeroCollectionModel();
        model.ReloadData();

        (int, int)[] ranks = [.. Listed(model).Select(hero =>
            (key == HeroSort.Sort.Element ? (int)hero.GetElement() : key == HeroSort.Sort.Rarity ? -hero.GetStarLevel() : 0, -Power(hero)))];
        Assert.Equal(Player.GetPlayerUnitCount(), ranks.Length);
        // Ranks are pairs, with power negated as the second part so that the stronger hero comes
        // first among equals. Ascending turns the whole pair round, so ties then run from weak to
        // strong.
        Assert.Equal(isAscending ? ranks.OrderDescending() : ranks.Order(), ranks);
    }

    [Theory]
    [InlineData("soup")]
    [InlineData("[1]")]
    [InlineData("""{"sort":7,"ascending":true}""")]
    public void AStoredOrderThatMakesNoSenseIsDropped(string stored)
    {
        // The three values fail at different depths: no JSON at all, JSON of the wrong shape, and
        // the right shape with a sort number that is not known. Each must give the default and
        // remove the key, so that it is not read again.
        Preferences.Shared.SetString(SortKey, stored);
        Assert.Equal(default, new HeroCollectionModel().GetSort());
        Assert.False(Preferences.Shared.Has(SortKey));
    }

    [Fact]
    public void ANewLevelChangesTheOrderButNewGoldDoesNot()
    {
        var model = HeroCollectionManager.GetUnitModel(reload: true);
        // A newer time stamp alone, with no hero changed, must not make the model sort again.
        Player.updatedAt = DateTimeOffset.UnixEpoch;
        Assert.False(model.IsOutOfDate());

        var weakest = Listed(model)[^1];
        weakest.lvl = weakest.GetMaxLevel();
        // The hero was last, at count - 1, so any smaller index proves that the raised level was
        // noticed.
        Assert.True(HeroCollectionManager.GetUnitModel(reload: true).GetUnitIndex(weakest.id) < model.GetUnitsCount() - 1);
    }

    [Theory]
    [InlineData(UnitComparison.SortMethod.Level)]
    [InlineData(UnitComparison.SortMethod.Element)]
    public void AComparisonPutsThePickedFirstAndThenGoesByItsMethod(UnitComparison.SortMethod method)
    {
        // The weakest hero is picked because the method alone would hardly put it first; the
        // filter has to do so. The others are compared from index 1 on.
        var picked = Player.GetPlayerUnits().MinBy(Power)!;
        PlayerUnitData[] sorted = [.. Player.GetPlayerUnits().Order(new UnitComparison(method) { isFilteredFunc = hero => hero == picked })];

        (int, int)[] ranks = [.. sorted[1..].Select(hero => (method == UnitComparison.SortMethod.Level ? -hero.lvl : (int)hero.GetElement(), -Power(hero)))];
        Assert.Same(picked, sorted[0]);
        Assert.Equal(ranks.Order(), ranks);
    }

    [Fact]
    public void ANewHeroMovesAboveTheDividerWhenThePageIsLookedAtAgain()
    {
        // Taken before the cut to eight heroes, since it is put back later as the new one.
        var ninth = Player.GetPlayerUnits()[8];
        KeepOnly(8);
        var grid = OpenPage().uiHeroCollection;
        var model = HeroCollectionManager.GetUnitModel(reload: false);
        // Heroes not yet owned are listed by the arena that unlocks them, and one without a tier
        // counts as arena 1.
        int[] arenas = [.. Enumerable.Range(0, model.GetFragmentHeroesCount())
            .Select(index => CurrentPlayer.season!.GetUnitUnlockTier(model.GetFragmentHero(index)!.unitID)?.tier ?? 1)];
        Assert.Equal(arenas.Order(), arenas);
        // Eight heroes fill two rows, the third place is the divider and has no row view, and the
        // heroes still to be found begin after it.
        Assert.Equal([true, true, false, true], grid.GetAllActiveRowViews().Take(4).Select(static row => row != null));

        // The dialog covers the page while the hero is added. The grid must leave the change aside
        // until the dialog closes and the page is looked at again.
        var dialog = UIOverlayManager.instance!.OpenLevelUpScreen(1)!;
        Settle();
        Player.playerUnits![ninth.id] = ninth;
        DataManager.instance!.UpdatePlayerData("{}", createNewInstance: false);
        Assert.Null(grid.GetActiveUnitView(ninth.id));

        dialog.Close();
        Settle();
        Assert.Equal(ninth.id, grid.GetActiveUnitView(ninth.id)!.ItemId);
        // The new hero stands alone in a third row, where the divider was, so the next cell of
        // that row is empty.
        Assert.Null(grid.GetAllActiveRowViews().ElementAt(2)!.GetItem(1));
        Assert.Equal(-1, model.GetFragmentIndex(ninth.playerUnitId));
    }

    [Fact]
    public void TheLastHeroOfATeamStays()
    {
        string[] ids = [.. Player.playerUnits!.Keys];
        Store.Load(new() { teams = [[ids[0], null, ids[1], null, null]] });
        var page = OpenPage();
        // The first removal is allowed because another hero remains. The second would empty the
        // team and must be ignored, although its slot is not the first.
        page.OnBattleUnitRemoveRequested(0, 0);
        page.OnBattleUnitRemoveRequested(0, 2);
        Assert.Equal([ids[1]], Store.GetAllUnitIds(0, isIncludeEmpty: false, 5));
    }

    [Fact]
    public void AnEditThatIsNoTeamIsNeitherFinishedNorKept()
    {
        // Sorted by cost so that the team and the hero asked for are the cheapest ones.
        string[] ids = [.. Player.GetPlayerUnits().OrderBy(static hero => hero.GetUnitTeamCost()).Select(static hero => hero.id)];
        string?[] team = [ids[0], null, null, null, null];
        Store.Load(new() { teams = [team] });
        OpenPage().RequestUseUnit(ids[1]);
        Settle();
        var view = EditTeamView.instance!;

        // Taking out the only hero leaves no team, so Done must keep the view open and show the
        // message. Reset restores the hero and clears the error.
        Finger.Tap("Remove0");
        Finger.Tap("Done");
        Assert.True(view.isOpen && view.notEnoughHeroesObj.ActiveSelf);
        Finger.Tap("Reset");
        Assert.Equal(team, Store.GetAllUnitIds(0, isIncludeEmpty: true, 5));
        Assert.False(view.errorPanel.ActiveSelf);

        Finger.Tap("Remove0");
        // Closing at once with the faulty edit still in place must not write it to the store
        // either.
        view.CloseInstant();
        Assert.Equal(team, Store.GetAllUnitIds(0, isIncludeEmpty: true, 5));
    }
}
