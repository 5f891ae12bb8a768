/*
 * Drives the lobby as a player would: pages, focus, dialogs, themes, panels, store, badges, the
 * level-up screen and tips. PlayerStageTest supplies the player and LobbyTests opens the main view
 * on the battle page before each test. Most page and dialog changes take effect over frames, so
 * tests call Settle or run the frame loop before they look. CountingPanel stands in for a page
 * panel whose service may not be ready yet.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Gallery;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.PvP;
using Page = Orvane.UI.MetaUI.UIMainView.Page;

namespace Orvane.Game.Tests.Ui.Lobby;

/// <summary>A player who owns every hero, without a server.</summary>
public abstract class PlayerStageTest : StageTest
{
    /// <summary>
    /// Field initialisers run before the base constructor, so the heroes are in place before the
    /// stage is built. Dispose goes the opposite way and takes the stage down first.
    /// </summary>
    readonly ShippedHeroes heroes = new();

    protected PlayerStageTest() => SamplePlayer.Join();

    protected static PlayerData Player => CurrentPlayer.data!;

    public override void Dispose()
    {
        base.Dispose();
        heroes.Dispose();
    }
}

public sealed class LobbyTests : PlayerStageTest
{
    readonly UIMainView lobby;

    public LobbyTests()
    {
        lobby = Screens.OpenMainView(true)!;
        Settle();
    }

    static UIOverlayManager Screens => UIOverlayManager.instance!;

    UIMainPageBattle BattlePage => (UIMainPageBattle)lobby.GetPage(Page.Battle)!;

    /// <summary>
    /// Joins the names of all pages in focus, so two at once would show up as a longer string and
    /// none as an empty one.
    /// </summary>
    string InFocus => string.Join(' ', Enum.GetValues<Page>().Where(UIMainView.IsPageInFocus));

    [Fact]
    public void OnlyThePageInSightIsMadeAndHasTheFocus()
    {
        Assert.Equal("Battle", InFocus);
        // Pages are made on their first visit, so one that was never opened is still null.
        Assert.Null(lobby.GetPage(Page.Heroes));

        Finger.Tap("TabSocial");
        Settle();
        Assert.Equal("Social", InFocus);
        Assert.False(BattlePage.IsOpen);

        var dialog = Screens.OpenWebView()!;
        Settle();
        Assert.Equal("", InFocus);
        dialog.Close();
        Settle();
        Assert.Equal("Social", InFocus);
    }

    [Fact]
    public void TheLobbyWearsTheThemeOfTheDay()
    {
        var theme = Scenes.Find<Mordrel.TownThemeManager>()!;
        ABTestManager.instance!.UpdateABSettings(Player.uid);
        var settings = ABTestManager.instance.GetData();
        var (before, now) = (settings.townThemes, Device.Clock.GetLocalNow().DateTime);
        settings.townThemes =
        [
            new() { start = now.AddDays(1), end = now.AddDays(2) },
            new() { start = now.AddDays(-1), end = now.AddDays(1), prefabAsset = new(UIObjectPoolManager.Bundle, "ArrowUp") },
        ];
        // The view was opened before the settings changed, so it has to be closed and opened again
        // to pick up the theme.
        lobby.CloseInstant();
        lobby.OpenInstant();
        Settle();
        // Put back before the assertions, so that a failure does not leave the changed list in the
        // shared settings.
        settings.townThemes = before;
        Assert.True(theme.anchorTheme.hasChild);
        lobby.CloseInstant();
        Assert.False(theme.anchorTheme.hasChild);
    }

    [Fact]
    public void APageChosenBehindADialogGetsTheFocusOnlyWithTheLobby()
    {
        var dialog = Screens.OpenWebView()!;
        Settle();
        Screens.OpenEvents(instant: true);
        Settle();
        // The page has already changed behind the dialog, as the closed battle page shows, but
        // focus is withheld until the dialog is gone.
        Assert.Equal("", InFocus);
        Assert.False(BattlePage.IsOpen);

        dialog.Close();
        Settle();
        Assert.Equal("Events", InFocus);
    }

    [Fact]
    public void APanelIsRebuiltOnceForAllThatChangedWhileItsPageWasAway()
    {
        var panel = Build.Group(BattlePage).GameObject.AddComponent<CountingPanel>();
        panel.SetDirty();
        Settle();
        // Marking a panel dirty before Initialize has tied it to a page builds nothing.
        Assert.Equal(0, panel.Builds);

        panel.Initialize(BattlePage);
        lobby.SetPage(Page.Store, instant: true);
        Settle();
        panel.SetDirty();
        panel.SetDirty();
        Settle();
        // This one build comes from Initialize. The two SetDirty calls made while the store is in
        // front stay pending and together cost one more build on return.
        Assert.Equal(1, panel.Builds);

        lobby.SetPage(Page.Battle, instant: true);
        Settle();
        Assert.Equal(2, panel.Builds);
    }

    [Fact]
    public void ThePlayerWaitsForAPanelUntilItsServiceIsReadyOrItIsSwitchedOff()
    {
        var panel = Build.Group(BattlePage).GameObject.AddComponent<CountingPanel>(static made => made.IsReady = false);
        panel.Initialize(BattlePage);
        Settle();
        Assert.True(MetaManager.IsPleaseWaiting(nameof(CountingPanel)));

        panel.GameObject.SetActive(false);
        // The wait is dropped inside SetActive, without a frame passing; otherwise a hidden panel
        // could keep the player waiting.
        Assert.False(MetaManager.IsPleaseWaiting(nameof(CountingPanel)));
        panel.IsReady = true;
        panel.GameObject.SetActive(true);
        Settle();
        Assert.Equal(1, panel.Builds);
    }

    /// <summary>
    /// Both orders matter: a dialog that opens over a waiting panel must lift the wait, and a panel
    /// initialised behind a dialog must not start one. Closing the dialog brings the wait up in
    /// either case.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void NobodyWaitsForAPanelBehindADialog(bool isDialogFirst)
    {
        var panel = Build.Group(BattlePage).GameObject.AddComponent<CountingPanel>(static made => made.IsReady = false);
        if (!isDialogFirst)
            panel.Initialize(BattlePage);
        var dialog = Screens.OpenWebView()!;
        Settle();
        if (isDialogFirst)
            panel.Initialize(BattlePage);
        Assert.False(MetaManager.IsPleaseWaiting(nameof(CountingPanel)));
        dialog.Close();
        Settle();
        Assert.True(MetaManager.IsPleaseWaiting(nameof(CountingPanel)));
        panel.IsReady = true;
        Settle();
        Assert.False(MetaManager.IsPleaseWaiting(nameof(CountingPanel)));
    }

    [Fact]
    public void TheWayToAShelfClosesDialogsAndOnlyTheLastRequestScrolls()
    {
        // Visiting the market first makes the store page exist, so the later requests act on a
        // page that is already built but out of sight.
        Screens.OpenMarket();
        Settle();
        var store = (UIMainPageStore)lobby.GetPage(Page.Store)!;
        lobby.SetPage(Page.Battle, instant: true);
        var dialog = Screens.OpenWebView()!;
        Settle();

        // Both requests are made before any frame runs, so the second replaces the first and the
        // scroller stops at Gems.
        Screens.OpenMarketShield();
        Screens.OpenMarketGems();
        FrameLoop.Run(1);

        Assert.False(dialog.isOpen);
        Assert.Equal("Store", InFocus);
        Assert.Equal("Gems", store.scroller.GetCellViewAtDataIndex(store.scroller.closestDataIndex)!.cellIdentifier);
    }

    [Fact]
    public void TheStoreOpensAtItsTopAndOffersThatAreListedAnewLeaveItInPlace()
    {
        Screens.OpenMarketGems();
        FrameLoop.Run(1);
        var store = (UIMainPageStore)lobby.GetPage(Page.Store)!;
        float place = store.scroller.scrollPosition;
        store.OnSpecialOfferManagerInitialized();
        // The exact comparison is intended: relisting the offers must not shift the scroller at
        // all. Leaving the page and coming back does reset it to 0.
        Assert.True(place > 0 && store.scroller.scrollPosition == place);

        foreach (var page in (Page[])[Page.Social, Page.Store])
        {
            lobby.SetPage(page, instant: true);
            Settle();
        }
        Assert.Equal(0, store.scroller.scrollPosition);
    }

    [Fact]
    public void TheBattleLogCountsOnlyLossesThatCanBeAvengedNow()
    {
        var anchor = BattlePage.anchorBattleLogAlert = Build.AttentionAnchor(BattlePage);
        PvPHistory Attack(Action<PvPHistory>? change = null)
        {
            // The plain attack counts: someone else beat this player. Every entry in closed
            // changes one field of it, and that alone is enough to rule it out.
            var attack = new PvPHistory { attackerId = 7, defenderId = Player.uid, jsonData = { isAttackVictory = true } };
            change?.Invoke(attack);
            return attack;
        }
        List<PvPHistory> closed =
        [
            Attack(a => a.isOnline = true), Attack(a => a.isShielded = true), Attack(a => a.jsonData.isRevenged = true),
            Attack(a => a.jsonData.isRevengeAttack = true), Attack(a => a.jsonData.isAttackVictory = false), Attack(a => a.attackerId = Player.uid),
        ];

        BattlePage.OnBattleLogList(null, [Attack(), .. closed, Attack()]);
        // A failed request arrives with a null list and must leave the earlier count standing, so
        // the badge still shows the 2 plain attacks out of 8 entries.
        BattlePage.OnBattleLogList("the line is down", null);
        Assert.Equal(2, anchor.GetChild<UIAttention>()!.countText!.value);

        BattlePage.OnBattleLogList(null, closed);
        Assert.False(anchor.hasChild);
    }

    [Fact]
    public void TheHeroesBadgeGoesWithALookAndComesBackWithNews()
    {
        var watcher = NewAlertWatcher.On<UnitCollectionNewAlertWatcher>(Finger.Find<RectTransform>("TabHeroes"));
        // A hero still short of shards is picked so that filling up its cards later is real news.
        var hero = Player.GetPlayerUnits().First(static hero => !hero.IsHaveEnoughShardsToLevelUp());
        Player.updatedAt = DateTimeOffset.UnixEpoch;
        Settle();
        Assert.True(watcher.anchorAlert!.hasChild);

        // Visiting the heroes page clears the badge, and returning to battle must not bring it
        // back while nothing has changed.
        foreach (var page in (Page[])[Page.Heroes, Page.Battle])
        {
            lobby.SetPage(page, instant: true);
            Settle();
            Assert.False(watcher.anchorAlert.hasChild);
        }

        SamplePlayer.SetCards(hero, hero.GetShardsNeededToLevelUp());
        // The watcher reacts to a changed updatedAt, so the new cards go in first and the time is
        // then moved to a different value.
        Player.updatedAt = DateTimeOffset.UnixEpoch.AddDays(1);
        Settle();
        Assert.True(watcher.anchorAlert.hasChild);
    }

    [Fact]
    public void ALevelUpSpeaksOfTheCostOnlyWhenThatRises()
    {
        var levels = TeamLevelData.GetTeamLevelData()!;
        // Guards the test data: if the cost did not rise between level 1 and the player's level,
        // the panel check below would prove nothing.
        Assert.True(levels.GetTeamCost(Player.teamLvl) > levels.GetTeamCost(1));
        var screen = Screens.OpenLevelUpScreen(1)!;
        Settle();
        Assert.True(screen.teamCostPanel.ActiveSelf);
        Assert.Equal((Player.teamLvl, levels.GetTeamCost(1)), (screen.levelText.value, screen.teamCostPreText.value));
        Finger.Tap("Accept");
        Settle();
        Assert.Equal("Battle", InFocus);

        // Starting from the level the player already has, the cost is the same before and after,
        // so the panel stays hidden.
        Assert.False(Screens.OpenLevelUpScreen(Player.teamLvl)!.teamCostPanel.ActiveSelf);
    }

    /// <summary>
    /// A stored 3 shows tip 3 and saves 4. 400 lies past the end, so the last tip is shown, written
    /// here as -1, and the next index wraps to 0. -5 is raised to 0 and saves 1.
    /// </summary>
    [Theory]
    [InlineData(3, 3, 4)]
    [InlineData(400, -1, 0)]
    [InlineData(-5, 0, 1)]
    public void TipsFollowEachOtherAndSurviveAShorterList(int stored, int shown, int next)
    {
        var all = ABTestManager.Current.gameTips;
        var tips = UIGameTips.Make(lobby);
        Preferences.Shared.SetInt("GameTipsIndexNext", stored);
        tips.Load();
        Assert.Equal(all[shown < 0 ? ^1 : shown].Key.ToString(), tips.tipsText!.Text);
        Assert.Equal(next, Preferences.Shared.GetInt("GameTipsIndexNext"));
    }

    [Fact]
    public void ATipAboutElementsBringsItsPictureAndTheNextOneTakesItAway()
    {
        var result = Templates.Get("matchcombat/screens/prefabs", "EndGameView")!;
        // Works on a copy under the lobby, because the template is shared and must not be altered.
        var tips = result.GetComponentInChildren<UIGameTips>(includeInactive: true)!.GameObject.Copy(lobby.Transform).GetComponent<UIGameTips>()!;
        Preferences.Shared.SetInt("GameTipsIndexNext", 0);
        foreach (bool hasPicture in (bool[])[true, false])
        {
            // Load also advances the stored index, so the second round shows tip 1, which has no
            // picture, without setting the preference again.
            tips.Load();
            Settle();
            Assert.Equal((hasPicture, !hasPicture), (tips.anchorImage!.GameObject.GetComponentInChildren<Image>() != null, tips.usualPicture!.IsActive));
            tips.Unload();
        }
    }

    sealed class CountingPanel : UIMainPageSubPanel
    {
        public bool IsReady { get; set; } = true;
        public int Builds { get; private set; }

        protected override void OnInitialize()
        {
            // Returning before the base call leaves the panel uninitialised, so it is tried again
            // later and the wait goes on. Builds therefore counts completed attempts.
            if (!IsReady)
                return;
            base.OnInitialize();
            Builds++;
        }
    }
}
