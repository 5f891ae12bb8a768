/*
 * Checks the page of a single hero and the ceremony that follows a level up. Tests open the page
 * through the overlay manager, then tap its buttons or change the player's data and read what the
 * page makes of it. The ceremony is opened on its own with a predicted result, so the tests play
 * the part of the server's answer by calling TakeBack or SetIsReadyToClose.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Ui.Lobby;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Gallery;

namespace Orvane.Game.Tests.Screens.Heroes;

public sealed class HeroPageTests : PlayerStageTest
{
    const string Costume = "VaellaSundayBest";

    static PlayerUnitData Vaella => Player.GetPlayerUnitByTemplateID("VaellaStarUnitData")!;

    static UIHeroInfo Open(IUnit hero, bool isInteractable = true)
    {
        var page = UIOverlayManager.instance!.OpenUnitInfo(hero, isInteractable)!;
        Settle();
        return page;
    }

    /// <summary>
    /// The prediction is made on a clone, so the player's own hero keeps its level and the ceremony
    /// can be compared with it or played again.
    /// </summary>
    static UIHeroLevelUpView Celebrate()
    {
        var next = ((PlayerUnitData)Vaella.Clone()).PredictLevelUpResult();
        return UIOverlayManager.Open<UIHeroLevelUpView>(UIHeroLevelUpView.Prefab, view => view.Initialize(Vaella, next, null, isShowShardProgress: true))!;
    }

    /// <summary>
    /// The view may be closed only once its animation carries this tag; tapping earlier would test
    /// something else.
    /// </summary>
    static void AwaitEnd(UIHeroLevelUpView view)
    {
        Finger.WaitUntil(() => view.displayAnim.CurrentTag() == "IsCanClose");
        Settle();
    }

    [Fact]
    public void TheCeremonyOutlastsATapUntilTheServerHasAnsweredAndPlaysAgainAfterARefusal()
    {
        SamplePlayer.SetCards(Vaella, 500);
        var view = Celebrate();
        // A refusal can come in the middle of the animation and must close the view without
        // waiting for its end.
        Finger.WaitUntil(() => view.displayAnim.CurrentState() == "Play");
        view.TakeBack();
        Settle();
        Assert.False(view.isOpen);

        AwaitEnd(Celebrate());
        // The view shows the state after the level: one level more, and the 500 cards less what
        // the level costs.
        Assert.Equal((Vaella.lvl + 1, 500 - Vaella.GetShardsNeededToLevelUp()), (view.unitInfoLevel.levelText!.value, view.shardProgress.ShardCount));
        // The tap comes before the answer, so the view stays and the wait canvas appears. The
        // answer then finishes the closing that the tap asked for and takes the canvas away.
        Finger.Tap(view.closeButton!);
        Assert.True(view.isOpen && MetaManager.isShowPleaseWaitCanvas);
        view.SetIsReadyToClose();
        Settle();
        Assert.False(view.isOpen || MetaManager.isShowPleaseWaitCanvas);
    }

    [Theory]
    [InlineData(0, 100_000)]
    [InlineData(500, 0)]
    public void NoLevelBeginsWithoutItsCardsAndItsGold(int cards, int gold)
    {
        SamplePlayer.SetCards(Vaella, cards);
        // Grants the difference to the present amount, which may be negative, so that the total is
        // exactly the one in the case.
        Player.AddOrRemoveResourceByCount(SpecType.GOLD, gold - Player.GetResourceCount(SpecType.GOLD));
        var page = Open(Vaella);
        // Only missing cards disable the button. With cards but no gold it can be tapped, and the
        // page then loses the focus to an offer.
        Assert.Equal(cards == 0, page.levelUpButton.IsDisabled());
        Finger.Tap(page.levelUpButton);
        Settle();
        // Who lacks only gold is offered some.
        Assert.Equal(cards == 0, page.isInFocus);
        Assert.IsNotType<UIHeroLevelUpView>(UIOverlayController.instance!.GetFrontOverlay());
    }

    [Theory]
    [InlineData(SpecType.TEAM_XP)]
    [InlineData(SpecType.GOLD)]
    public void GainsFlyOnceAndToThePagesOwnCounterWhileItHidesTheStatusBar(SpecType kind)
    {
        // The status bar is displayed first, so that both counters exist and a gain could reach
        // either of them, or both.
        Meta.playerStatusOverlay!.Display();
        var page = Open(Vaella);
        var status = UIPlayerStatus.GetStatusByLootSpecType(kind);
        (int Page, int Bar) flights = default;
        page.GetPlayerStatusElement(status)!.lootGainListener!.onLootFlyByEnd.Add(() => flights.Page++);
        Meta.uiPlayerStatus!.statusElements[0].GetPlayerStatusElement(status)!.lootGainListener!.onLootFlyByEnd.Add(() => flights.Bar++);

        SamplePlayer.Grant(page, new LootData.Chest(kind, 5));
        FrameLoop.Run(3);
        Assert.Equal((1, 0), flights);

        // With the page gone, the same gain has to go to the bar, and the page's counter must stay
        // at 1.
        page.CloseInstant();
        SamplePlayer.Grant(null, new LootData.Chest(kind, 5));
        FrameLoop.Run(3);
        Assert.Equal((1, 1), flights);
    }

    [Fact]
    public void AHeroWhoLeavesThePlayersDataStaysOnShowWithoutButtons()
    {
        var page = Open(Vaella);
        Assert.True(page.levelUpButton.GameObject.ActiveSelf);
        // The page still holds the hero after it left the dictionary. The empty update only makes
        // the page look at the data again, and it must hide both buttons without closing.
        Player.playerUnits!.Remove(Vaella.id);
        DataManager.instance!.UpdatePlayerData("{}", createNewInstance: false);
        Assert.False(page.levelUpButton.GameObject.ActiveSelf || page.useButton.GameObject.ActiveSelf);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TurningToACostumeChoosesItOnlyIfItIsOwned(bool isOwned)
    {
        // The costume can be looked at in both cases, but without ownership the selection stays
        // null and the lock is shown.
        Player.skinsManager = new() { [Vaella.playerUnitId] = isOwned ? [Costume] : [] };
        var ring = Open(Vaella).skinSelection;
        int[] places = [.. ring.skinButtons.Select(static button => button.Position)];

        Finger.Tap(ring.buttonR);
        Assert.Equal((isOwned ? Costume : null, !isOwned), (ring.SelectedSkinId, ring.skinLockedPanel.ActiveSelf));
        Finger.Tap(ring.buttonL);
        Assert.False(ring.IsHaveSkinChanged());
        // One step right and one step left must bring each button back to its place, so the ring
        // does not drift.
        Assert.Equal(places, ring.skinButtons.Select(static button => button.Position));
    }
}
