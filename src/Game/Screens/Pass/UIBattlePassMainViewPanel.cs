/*
 * Drives two pieces outside the pass page: the panel that leads to the pass, and the kill-point
 * counter on the battle button. Both take their state from BattlePassSubManager and the player's
 * team level, and hide or lock themselves while the level is too low. In the first, RefreshData
 * picks the look and OnButtonClick chooses between a warning, the gold payout and the pass page.
 * In the second, RefreshData decides whether it shows at all, and OnPanelUpdate then keeps count
 * and cooldown current.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The way to the pass: locked, on the way to a tier, calling, or done. Points and gold for the pass fly to its sign.</summary>
public sealed class UIBattlePassMainViewPanel : ErrandPanel
{
    public UILootGainEventListener[] pointGainListeners = [];
    /// <summary>
    /// Given to both listeners when the page opens and closes: 0 while open, unless set otherwise,
    /// and 10 while closed.
    /// </summary>
    public int pageOpenPriority, pageClosePriority = 10;
    public GameObject lockedPanel = null!, unlockedPanel = null!, cannotClaimPanel = null!, completedPanel = null!, boughtPanel = null!;
    public UIGrayscale uiGrayscale = null!;
    public OrvAssetPrefab goldBankClaimDialogPrefab = UIBattlePassBankClaimDialog.Prefab;

    UIBattlePassPointProgress progress = null!;
    LocalizedLabel unlockText = null!;

    protected override MetaSubManager? Service => BattlePassSubManager.instance;

    /// <summary>
    /// Written as a negation so that missing player data counts as locked: comparing null with a
    /// level gives false, and the negation turns that into true. Writing it as a plain "less than"
    /// would unlock the panel in that case.
    /// </summary>
    static bool IsLocked => !(CurrentPlayer.data?.teamLvl >= BattlePassSubManager.GetBattlePassUnlockLvl());
    static StringParamLoc UnlocksAt => new("MainView/Warnings/UnlocksAt", [(int)BattlePassSubManager.GetBattlePassUnlockLvl()]);

    public static UIBattlePassMainViewPanel Make(RectTransform place)
    {
        var made = Make<UIBattlePassMainViewPanel>(place, "BattlePassPoints", "BattlePass/PremiumName");
        var sign = made.panelButtonAnim.Transform.Parent!;
        made.uiGrayscale = made.panelButtonAnim.GameObject.AddComponent<UIGrayscale>();
        made.pointGainListeners =
        [
            made.GameObject.AddComponent<UIBattlePassPointLootGainListener>().Catching(sign, SFX.LootCollect),
            made.GameObject.AddComponent<UIBattlePassGoldBankLootGainListener>().Catching(sign, SFX.LootCollect),
        ];
        var (locked, unlocked) = (Build.Group(made, "Locked").Fill(), Build.Group(made, "Unlocked").Fill());
        Build.Picture(locked, Look.Piece("Lock"), 56).FromLeft(140, -40);
        made.unlockText = Build.Note(locked, "", maxWidth: WordsWidth).Left(WordsAt, -34);
        made.progress = UIBattlePassPointProgress.Make(Build.Group(unlocked, "Progress").Fill(), WordsAt - 4, 368, -34);
        made.completedPanel = Build.Picture(unlocked, Look.Piece("Sign_Tick"), 96).FromRight(88).GameObject;
        made.boughtPanel = Build.Icon(unlocked, Look.Thing("Crown"), 68).FromLeft(44, 64).Scaled(1, 20).GameObject;
        (made.lockedPanel, made.unlockedPanel, made.cannotClaimPanel) = (locked.GameObject, unlocked.GameObject, made.progress.GameObject);
        // Both sides start hidden, so nothing wrong shows before RefreshData knows which one
        // applies.
        made.lockedPanel.SetActive(false);
        made.unlockedPanel.SetActive(false);
        return made;
    }

    public override void RefreshData()
    {
        // Comes before the manager is looked at, so the locked look needs only the player's level
        // and works before the pass has loaded.
        if (IsLocked)
        {
            SetIsLocked(true);
            // Passing true for the season gives the dark tone, not the grey of a season that is
            // over. It also switches the progress panel on, but that lies inside the unlocked
            // panel, which is hidden by now.
            SetIsCanClaim(true, false);
            (titleText.Term, unlockText.Term) = ("BattlePass/PremiumName", UnlocksAt);
            return;
        }
        // Until the manager is ready the panel keeps the look it had.
        if (BattlePassSubManager.instance is not { } pass || !pass.IsInit())
            return;
        // Completed means nothing more can be earned: a season with a completion reward never
        // counts as completed here, since points still bring something.
        bool isActive = pass.IsSeasonActive, isCompleted = isActive && pass.IsCompleted() && !pass.IsHaveCompletionReward();
        SetIsLocked(false);
        titleText.Term = isCompleted ? "Word/Completed" : "BattlePass/PremiumName";
        boughtPanel.SetActive(isActive && pass.IsPurchased);
        completedPanel.SetActive(isCompleted);
        // The && binds tighter than the ||, so gold to be claimed makes the panel call even when
        // no season is active, while tier rewards do so only in an active one.
        SetIsCanClaim(isActive, pass.claimableGoldBank > 0 || isActive && pass.IsCanClaimAnyReward());
        progress.Initialize();
    }

    public void OnBattlePassManagerInitialized() => OnNews();

    public void SetIsLocked(bool isLocked)
    {
        // One assignment serves both: the grey filter and the locked panel always switch together.
        lockedPanel.SetActive(uiGrayscale.active = isLocked);
        unlockedPanel.SetActive(!isLocked);
    }

    public void SetIsCanClaim(bool isSeasonActive, bool isCanClaim)
    {
        Call(isCanClaim, isSeasonActive ? Tone.Dark : Tone.Grey);
        // Progress gives way when there is something to claim, and is also hidden out of season.
        cannotClaimPanel.SetActive(isSeasonActive && !isCanClaim);
    }

    /// <summary>
    /// A locked panel only tells the level needed. Out of season, with the manager ready, it opens
    /// the gold payout. Otherwise, even while the manager is still loading, it opens the pass page
    /// and runs OnNews after that closes, since claims made there may change this panel.
    /// </summary>
    public override void OnButtonClick()
    {
        if (m_initState != InitState.Initialized)
            return;
        if (IsLocked)
            MetaUIManager.DisplayErrorFloatingText(UnlocksAt.ToString(), panelButton.Transform.Position);
        else if (BattlePassSubManager.instance is { IsSeasonActive: false } pass && pass.IsInit())
            RequestBankGoldClaim();
        else
            UIOverlayManager.instance?.OpenBattlePassView()?.AppendOnCloseOneTimeCallback(OnNews, isAfterClose: true);
    }

    public void RequestBankGoldClaim() => UIBattlePassBankClaimDialog.Open(goldBankClaimDialogPrefab);

    protected override void OnOpen() => Array.ForEach(pointGainListeners, listener => listener.priority = pageOpenPriority);

    protected override void OnClose() => Array.ForEach(pointGainListeners, listener => listener.priority = pageClosePriority);
}

/// <summary>On the gold button: the points that kills can still bring, and when more come.</summary>
public sealed class UIBattlePassBattleButtonPoints : ServicePanel
{
    /// <summary>
    /// The first entry, the chip, doubles as the on-off switch: OnPanelUpdate reads its active
    /// state and does nothing while it is hidden.
    /// </summary>
    public GameObject[] mainPanels = [];
    public UITextInt pointText = null!;
    public LocalizedLabel cooldownText = null!;

    /// <summary>
    /// The step last written into the cooldown label. It is -1 when none is, which no real step
    /// equals, as those are 0 or more.
    /// </summary>
    long shownSeconds = -1;

    protected override MetaSubManager? Service => BattlePassSubManager.instance;

    public static UIBattlePassBattleButtonPoints Make(RectTransform place)
    {
        var made = place.GameObject.AddComponent<UIBattlePassBattleButtonPoints>();
        var chip = Build.Inset(place, 100, place.Size.Y).Named("KillPoints");
        chip.GameObject.AddComponent<HorizontalGroup>(static row =>
            (row.Spacing, row.Padding, row.ChildAlignment, row.ControlChildWidth) = (12, new(20, 24, 0, 0), ChildAlignment.MiddleCenter, true));
        chip.GameObject.AddComponent<SizeFitter>().Horizontal = SizeFit.Preferred;
        Build.Icon(chip, Look.Thing("BattlePassPoints"), 56).GameObject.AddComponent<LayoutElement>(static room => room.MinWidth = room.PreferredWidth = 56);
        made.pointText = Build.Number(chip, 0, Letters.Body, "{0}/{1}");
        made.pointText.SetValueCount(2);
        // On a line of its own: beside the count, its first number would read as a part of that.
        made.cooldownText = Build.Title(place, "", Letters.Caption, Sizes.Half).Place(0, 62);
        made.mainPanels = [chip.GameObject, made.cooldownText.GameObject];
        Array.ForEach(made.mainPanels, static panel => panel.SetActive(false));
        return made;
    }

    public override void RefreshData()
    {
        // A missing manager, missing season data or 0 points per kill fails the pattern, and
        // missing player data fails the level test; each of these hides the counter.
        bool isShown = BattlePassSubManager.instance is { battlePassData.battlePassPointsPerKill: > 0 } pass && pass.IsShowBattlePassUI()
            && CurrentPlayer.data?.teamLvl >= BattlePassSubManager.GetBattlePassUnlockLvl();
        Array.ForEach(mainPanels, panel => panel.SetActive(isShown));
        // Forgetting the last step makes the words be written afresh, even if the time left has
        // not moved. OnPanelUpdate then fills in the values at once and hides the cooldown label
        // again if none is running.
        shownSeconds = -1;
        OnPanelUpdate();
    }

    public void OnBattlePassManagerInitialized() => OnNews();

    public void UpdateCooldown()
    {
        var pass = BattlePassSubManager.instance!;
        var left = pass.GetTimeTillNextBattlePassPointsFromKills();
        // No cooldown shows when the count is at its maximum, since there is nothing left to
        // refill, nor when the time has run out.
        bool isOnCooldown = pass.GetCurBattlePassPointsFromKills() < pass.GetMaxBattlePassPointsFromKills() && left > TimeSpan.Zero;
        cooldownText.GameObject.SetActive(isOnCooldown);
        // Words are made only when they change: in the last hour they tell seconds.
        long step = left.TotalHours < 1 ? (long)left.TotalSeconds : (long)left.TotalMinutes * 60;
        // At 1 h 30 min 40 s the step is 90 * 60 = 5400 and holds until less than 90 minutes are
        // left, so the text is built once a minute. At 45 min 10 s it is 2710 and changes every
        // second.
        if (!isOnCooldown || step == shownSeconds)
            return;
        shownSeconds = step;
        cooldownText.Term = new("BattlePass/PointCooldown",
            [pass.battlePassData?.battlePassPointsByKillRegenCount ?? 0, TimeUtil.GetTimeSpanString(left, TimeUtil.TimeSpanFormat.SingleLetter)]);
    }

    protected override void OnPanelUpdate()
    {
        if (!mainPanels[0].ActiveSelf || BattlePassSubManager.instance is not { } pass)
            return;
        pointText.SetMultiValue(0, pass.GetCurBattlePassPointsFromKills());
        pointText.SetMultiValue(1, pass.GetMaxBattlePassPointsFromKills());
        UpdateCooldown();
    }
}
