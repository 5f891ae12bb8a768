/*
 * Runs the pass screen and sends its requests to the pass manager. OnOpened calls Initialize,
 * which fills the parts and registers Reload for new pass data. Reload refreshes the same season
 * in place, but builds another season anew, at once in focus or else in OnFocus; shownSeason is
 * what tells them apart. Claims and unlocks come up from the list's rows, go to the server, and
 * end in Refresh, which updates progress and rows. ShowFeaturedSkin serves the purchase dialog and
 * its content as well.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The season's pass: its skin and its time, what earns points, the money box, and the tiers. All claims go to the server from here.</summary>
public sealed partial class UIBattlePassView : UIOverlay<UIBattlePassView>
{
    public UITimer seasonTimer = null!;
    public UIUnitInfo skinUnitInfo = null!;
    /// <summary>In a season without a skin.</summary>
    public Image bannerL = null!, bannerR = null!;
    public UIButton premiumButton = null!;
    public GameObject premiumPurchasedIcon = null!;
    public UIBattlePassPointConvert pointConvert = null!;
    public UIBattlePassBank uiBank = null!;
    public UIBattlePassPointProgress pointProgress = null!;
    public UIBattlePassScroller scroller = null!;
    public OrvAssetPrefab purchaseDialogPrefab = UIBattlePassPurchaseDialog.Prefab, goldBankClaimDialogPrefab = UIBattlePassBankClaimDialog.Prefab;
    public float claimGoldBankDelay = 0.6f;

    /// <summary>
    /// Id of the season now built on the screen; null before the first build and after Unload,
    /// which also makes Refresh do nothing.
    /// </summary>
    string? shownSeason;
    /// <summary>
    /// Held from a claim until its answer, so a second press can't claim while the first is under
    /// way.
    /// </summary>
    bool isAsking;

    static BattlePassSubManager? Pass => BattlePassSubManager.instance;

    public void Initialize()
    {
        if (Pass is not { } pass)
            return;
        // Initialize runs again for each new season; removing first keeps Reload registered just
        // once.
        pass.onInitialized -= Reload;
        pass.onInitialized += Reload;
        // Reload comes back here when the data arrives, since shownSeason still differs from the
        // new id.
        if (!pass.IsInit())
            return;
        // Stores the id and tests it in one step, so that a season without data also leaves
        // shownSeason null.
        if ((shownSeason = pass.battlePassData?.id) == null)
        {
            OrvDebug.LogWarning("[UIBattlePassView] Null battle pass data", this);
            return;
        }
        InitializeBanner();
        UpdateSeasonTimer();
        pointConvert.Initialize(this);
        ShowProgress();
        scroller.Initialize(this);
        InitializeActivateButtons();
        // Last, since the dialog is to open over a screen that is already filled.
        if (pass.claimableGoldBank > 0)
            StartTask(ClaimGoldBank());
    }

    /// <summary>Another season is built anew, as soon as nothing lies over the screen.</summary>
    public void Reload()
    {
        // Two nulls are equal as well; Refresh then returns at once.
        if (shownSeason == Pass?.battlePassData?.id)
        {
            OnRewardClaimDone();
            InitializeActivateButtons();
        }
        else if (isInFocus)
        {
            // Out of focus nothing is done and shownSeason keeps the old id, and by that
            // difference OnFocus knows that it must rebuild.
            Initialize();
        }
    }

    public void UpdateSeasonTimer() => seasonTimer.SetTimeSpan(Pass?.TimeLeft ?? TimeSpan.Zero);

    public void InitializeBanner()
    {
        bool hasSkin = skinUnitInfo.ShowFeaturedSkin() != null;
        bannerL.GameObject.SetActive(!hasSkin);
        bannerR.GameObject.SetActive(!hasSkin);
    }

    public void InitializeActivateButtons()
    {
        // A missing manager counts as not bought: the button shows and the sign stays hidden.
        premiumButton.GameObject.SetActive(Pass?.IsPurchased != true);
        premiumPurchasedIcon.SetActive(Pass?.IsPurchased == true);
    }

    /// <param name="tierIndex">Below 0 for the reward beyond the last tier.</param>
    public void RequestRewardClaim(int tierIndex, bool isPremium)
    {
        OrvDebug.Log($"[UIBattlePassView].RequestRewardClaim: Tier {tierIndex}, isPremium: {isPremium}", this);
        if (isAsking || Pass is not { battlePassData: { } season } pass)
            return;
        // A negative index is the completion reward and is valid only while that can be claimed.
        if (tierIndex < 0 && !pass.IsCanClaimCompletionReward())
        {
            OrvDebug.LogWarning($"[UIBattlePassView].OnClaimRequested: Invalid tier Index [{tierIndex}]", this);
            return;
        }
        // Found before the request, because the chest's opening is prepared from it. A lane
        // without a reward at this tier ends here, before isAsking is set.
        if ((tierIndex < 0 ? season.completionReward : season.GetRewardTier(tierIndex).GetItem(isPremium)) is not { } reward)
        {
            OrvDebug.LogWarning("[UIBattlePassView].OnClaimRequested: Null reward", this);
            return;
        }
        isAsking = true;
        // Called before the server answers; the view it returns, if any, is handed to PlayLootGain
        // together with the real loot.
        var chestView = LootGainManager.instance?.PredictChestOpening(reward);
        // ServerClaim takes the lane the other way round: a claim on the front row passes false.
        // Its third argument is true when no chest view was made.
        if (tierIndex < 0)
            pass.ServerClaimCompletionReward(Show);
        else
            pass.ServerClaim(tierIndex, !isPremium, chestView == null, Show);

        void Show(string? error, Orvane.Loot.LootReport[]? loot)
        {
            // Released on an error too, or no further claim could be made from this screen.
            isAsking = false;
            // The refresh is given as the callback for the end of the show, so the list doesn't
            // jump to the next reward before that.
            LootGainManager.instance?.PlayLootGain(loot, chestView, doneCallback: OnRewardClaimDone);
        }
    }

    public void RequestTierUnlock(int tierToUnlock)
    {
        OrvDebug.Log($"[UIBattlePassView].OnTierUnlockRequested: Tier {tierToUnlock}", this);
        // Only a success refreshes, and without a jump, so the player stays at the tier just
        // unlocked.
        Pass?.ServerUnlockNextTier(tierToUnlock, error =>
        {
            if (error == null)
                OnTierUnlockDone(tierToUnlock);
        });
    }

    public void OnRewardClaimDone() => Refresh(isJumpToFocus: true);

    public void OnTierUnlockDone(int tierUnlocked) => Refresh(isJumpToFocus: false);

    public void OnActivateButtonClick() => UIBattlePassPurchaseDialog.Open(purchaseDialogPrefab);

    public IEnumerator ClaimGoldBank()
    {
        // The pause lets the screen be seen first; the wait for focus then keeps the dialog from
        // opening over another one.
        yield return Wait.Seconds(claimGoldBankDelay);
        yield return Wait.Until(() => isInFocus);
        UIBattlePassBankClaimDialog.Open(goldBankClaimDialogPrefab);
    }

    public override void Unload()
    {
        // Answers still on their way find null here and leave the unloaded parts alone.
        shownSeason = null;
        base.Unload();
        StopTasks();
        Array.ForEach<IUnloadable>([skinUnitInfo, seasonTimer, pointConvert, uiBank, pointProgress, scroller], static part => part.Unload());
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        Initialize();
    }

    protected override void OnFocus()
    {
        base.OnFocus();
        // Before the opening is finished this does nothing, since OnOpened will initialize anyway.
        // Afterwards it catches a season that changed while something lay over the screen.
        if (openState == OpenState.Opened && shownSeason != Pass?.battlePassData?.id)
            Initialize();
    }

    protected override void OnUpdate()
    {
        if (isInFocus)
            UpdateSeasonTimer();
    }

    protected override void Detach() => Pass?.onInitialized -= Reload;

    void Refresh(bool isJumpToFocus)
    {
        // Reached from server answers and loot callbacks, which can outlive the screen or its
        // season.
        if (this == null || shownSeason == null)
            return;
        ShowProgress();
        scroller.Reload(isJumpToFocus);
    }

    void ShowProgress()
    {
        // A requirement of 0 still means a money box; a negative one, or no manager, means the
        // plain progress bar.
        bool hasBank = Pass?.GetGoldBankUnlockPointRequirement() >= 0;
        uiBank.GameObject.SetActive(hasBank);
        pointProgress.GameObject.SetActive(!hasBank);
        if (hasBank)
            uiBank.Initialize(this);
        else
            pointProgress.Initialize();
    }
}

/// <summary>The skin that a season shows off.</summary>
static class FeaturedSkin
{
    /// <summary>Its hero wears it; in a season without one, nothing is shown.</summary>
    public static Zarkona.Skins.SkinData? ShowFeaturedSkin(this UIUnitInfo info)
    {
        var skin = Zarkona.Skins.SkinData.GetSkinDataById(BattlePassSubManager.instance?.GetFeaturedSkinId());
        info.GameObject.SetActive(skin != null);
        // The object is already switched off here; the unload also lets go of a skin shown
        // earlier.
        if (skin == null)
        {
            info.Unload();
            return null;
        }
        // The unit goes in without a skin of its own choosing, because the next call sets the
        // featured one.
        info.SetUnit(StarUnitData.GetByTemplateID(skin.starUnitDataId), -1, isSetSkin: false);
        info.SetSkin(skin.skinId);
        return skin;
    }
}
