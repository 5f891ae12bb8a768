/*
 * Drives the team panel, its stat arrows, the PvP rows, the hero list and the matchmaking view on
 * a running stage, and checks what they draw against what the team store keeps. The constructor
 * sorts the player's heroes by cost and loads three teams made of them, so a test can name a hero
 * by rank and a team by index. A test acts by taps or direct calls, lets the frames settle where a
 * change takes time, and can read the drawn heroes back through CardsIn.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.PvP;

namespace Orvane.Game.Tests.Ui.Lobby;

public sealed class TeamWidgetTests : PlayerStageTest
{
    /// <summary>The cheapest first.</summary>
    readonly string[] ids;

    public TeamWidgetTests()
    {
        ids = [.. Player.GetPlayerUnits().OrderBy(static hero => hero.GetUnitTeamCost()).Select(static hero => hero.id)];
        // Team 0 has the two cheapest heroes in slots 0 and 2 with a gap between, team 1 the five
        // dearest, team 2 a single hero. Tests rely on the gap, on team 1 costing too much and on
        // the teams differing. Fewer than five heroes would make the range throw.
        Store.Load(new() { teams = [[ids[0], null, ids[1], null, null], ids[^5..], [ids[2], null, null, null, null]] });
    }

    static BattleUnitsManager Store => BattleUnitsManager.instance;

    static Canvas Sheet => UIUtil.mainCanvas!;

    /// <summary>
    /// Reads the ids from the cards below the widget, so an empty slot adds nothing and a team of
    /// hero, gap, hero comes out as two ids.
    /// </summary>
    static string[] CardsIn(Component widget)
    {
        List<UIUnit> cards = [];
        widget.GameObject.GetComponentsInChildren(cards);
        return [.. cards.Select(static card => card.playerUnitData!.playerUnitId)];
    }

    UIBattleUnits Panel()
    {
        // Built asleep, as in a template.
        var holder = Build.Group(Sheet).GameObject;
        holder.SetActive(false);
        var panel = UIBattleUnits.Make(holder.Rect);
        holder.SetActive(true);
        panel.Initialize(isAnimated: false);
        Settle();
        return panel;
    }

    [Fact]
    public void AnotherPresetIsShownAndStoredAndMayTakeOverTheDefence()
    {
        var panel = Panel();
        var (defends, cost) = (panel.defenseTeamToggle!, panel.teamCostRect!.GetComponent<UITeamInfoCost>()!);
        Assert.Equal([ids[0], ids[1]], CardsIn(panel));
        Finger.Tap(defends);
        Assert.True(defends.isOn);

        Finger.Tap(panel.uiTeamPresets.teamToggleRect!.Children[1]);
        Settle();
        Assert.Equal(ids[^5..], CardsIn(panel));
        // Choosing team 1 leaves the defence with team 0, so the toggle goes off.
        Assert.Equal((1, 0, false), (Store.GetSelectedTeamIndex(), Store.GetDefenseTeamIndex(), defends.isOn));
        Assert.Equal(cost.overMaxCostColor, cost.costAndMaxCostText!.color);

        Finger.Tap(defends);
        // A second tap does not take the defence away again: the toggle stays on.
        Finger.Tap(defends);
        Assert.Equal((1, true), (Store.GetDefenseTeamIndex(), defends.isOn));

        Store.RemoveUnit(1, 0);
        panel.Initialize(isAnimated: true);
        Assert.Equal(ids[^4..], CardsIn(panel));
        Assert.Equal(Store.GetMaxTeamCount(), panel.uiTeamPresets.teamToggleRect.Children.Count);
    }

    [Theory]
    [InlineData(null, null, 3)]
    [InlineData("Basic", "Start", 1)]
    [InlineData("Basic", "SwapHero", 3)]
    public void AHerosMenuOffersSwappingOnlyWhenTheLessonsAllowIt(string? chain, string? step, int options)
    {
        Player.tutorialState = new() { chain = chain, chainState = step };
        var panel = Panel();
        List<(int, int)> swaps = [];
        panel.onSwapUnitRequested = (team, slot) => swaps.Add((team, slot));

        // Slot 1 is the gap in team 0, so there is no hero to offer a menu for.
        Finger.Tap("Slot1");
        Assert.Null(Overlays.GetFrontOverlay());
        Finger.Tap("Slot2");
        Settle();
        var menu = UIButtonOptionsMenu.instance!;
        Assert.Equal(options, menu.optionCount);

        // With one option there is no second button, hence the null check, and nothing may be
        // requested.
        menu.GetButton(1)?.OnClick();
        Assert.Equal(options > 1 ? [(0, 2)] : [], swaps);
    }

    [Fact]
    public void AStatsArrowFollowsItsLastChangeAndIsForgottenOnUnloading()
    {
        var stat = Build.Group(Sheet).GameObject.AddComponent<UITeamInfoStat>(made => (made.anchorIncrease, made.anchorDecrease) =
            (Build.Anchor(made, UIObjectPoolManager.ObjectType.ArrowUp), Build.Anchor(made, UIObjectPoolManager.ObjectType.ArrowDown)));
        string ArrowsAt(int team)
        {
            stat.Initialize(Store, team);
            return (stat.anchorIncrease!.hasChild ? "up" : "") + (stat.anchorDecrease!.hasChild ? "down" : "");
        }

        // The first team has nothing to be compared with. Showing team 1 twice keeps the arrow of
        // the last real change.
        Assert.Equal(["", "up", "up", "down"], [ArrowsAt(0), ArrowsAt(1), ArrowsAt(1), ArrowsAt(2)]);
        stat.Unload();
        // Team 1 after team 2 would give an up arrow if Unload had kept the last value.
        Assert.Equal("", ArrowsAt(1));
    }

    [Fact]
    public void AChangeOfThePlayerTakesLostDefendersOutButNobodyOfAnOpponent()
    {
        var (own, theirs) = (UIPvPUnits.Make(Sheet), UIPvPUnits.Make(Sheet));
        own.SetData(new PvPDefenders { ids = [ids[0], ids[1]] });
        theirs.SetData([null, new PvPUnitDesc { playerUnitId = ids[0], lvl = 3 }], isSelectable: false);

        Player.playerUnits!.Remove(ids[0]);
        DataManager.instance!.UpdatePlayerData("{}", createNewInstance: false);
        own.unitSelectWidget.Reload(false);
        theirs.unitSelectWidget.Reload(false);

        Assert.Equal([ids[1]], CardsIn(own));
        Assert.Equal([ids[0]], CardsIn(theirs));
        // The opponent's hero is drawn but has no slot index, hence -1, while the player's own
        // hero keeps slot 1 after slot 0 is emptied.
        Assert.Equal((1, -1), (own.GetSlotIndex(ids[1]), theirs.GetSlotIndex(ids[0])));
        Assert.False(own.Swap(5, ids[2]));
    }

    [Fact]
    public void TheListOfHeroesFillsAPlaceButNotWithWhomItsFilterRulesOut()
    {
        var collection = HeroCollectionManager.GetUnitModel(reload: true);
        PlayerUnitData[] all = [collection.GetUnit(0)!, collection.GetUnit(1)!];
        Store.SetUnits([null, null, null, null, null], 2);
        var list = UIOverlayManager.Open<UIUnitSelectHover>(UIUnitSelectHover.Prefab,
            screen => screen.SetData(2, UIUnitSelectHover.UnitType.Player, 3, null, default, hero => hero.unitID == all[0].playerUnitId))!;
        Settle();

        // The filter matches the first hero, and a match means being ruled out, so this tap
        // changes nothing.
        Finger.Tap(list.GetAllViewButtons()[0]);
        Assert.Null(Store.GetPlayerUnitId(3, 2));
        Finger.Tap(list.GetAllViewButtons()[1]);
        Assert.Equal(all[1].id, Store.GetPlayerUnitId(3, 2));
    }

    [Fact]
    public void WhenNoOtherOpponentComesTheOldOneCanStillBeFought()
    {
        var view = UIOverlayManager.Open<UIMatchmakingView>(UIMatchmakingView.Prefab)!;
        Settle();
        view.OnMatchFound(new() { json = { targetDesc = new() { playerName = "Ottoline" } } }, null, ServerTime.Now.AddHours(1));

        // Nobody has watched an ad.
        view.RerollTarget();
        Settle();

        // A reroll that brings nobody must give both buttons and the timer back, or the player
        // would be stuck with a match that can be neither entered nor left.
        Assert.Equal((ButtonState.Normal, ButtonState.Normal), (view.enterButton.buttonState, view.forfeitButton.buttonState));
        Assert.True(view.timer.active);
        Assert.Equal("Ottoline", view.uiPvpTarget.playerNameText.Text);
    }
}
