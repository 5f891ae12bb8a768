/*
 * Runs the free chests: it shows the stock or the wait for the next one, and leads a press to a
 * claim. RefreshData draws everything from the player's FreeChestManager and remembers the stock
 * it drew, so OnPanelUpdate can redraw only when that number changes. A press goes to the upgrade
 * dialog, to an ad or straight on, and these ways meet in ClaimFreeChest. That method presents the
 * chest, claims it, and plays or refuses the loot in the callback.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Ads;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Loot;

namespace Orvane.UI.MetaUI;

/// <summary>The free chests on the Battle page: those in stock, one behind the other, or the time until the next.</summary>
public sealed class UIFreeChestPanel : UIMainPageSubPanel
{
    /// <summary>How a kind of chest looks while it is in stock, and while it is waited for.</summary>
    public readonly record struct ChestSprites(ChestTypes chestType, OrvAssetSprite? availableSprite, OrvAssetSprite? unavailableSprite);

    public UIButton panelButton = null!;
    public Animator? panelButtonAnim;
    public GameObject countdownPanel = null!, openPanel = null!;
    public GameObject? adsPanel;
    public UITimer countdownTimer = null!;

    /// <summary>One for each place in the stock, the next chest first.</summary>
    public Image[] chests = [];

    public ChestSprites[] sprites = [];

    /// <summary>Without one no upgrade is offered.</summary>
    public OrvAssetPrefab? upgradeDialogPrefab;

    /// <summary>
    /// The stock as last drawn, written only by RefreshData and compared in OnPanelUpdate.
    /// </summary>
    int cachedStock_;

    static FreeChestManager? Free => CurrentPlayer.data?.freeChest;

    public static UIFreeChestPanel Make(RectTransform place)
    {
        var stand = SideChest.Stand(place, "Chest/Free");
        return stand.GameObject.AddComponent<UIFreeChestPanel>(panel =>
        {
            (panel.panelButton, panel.panelButtonAnim, panel.openPanel) = (stand, SideChest.Hopper(stand), SideChest.OpenTag(stand));
            var behind = Build.Picture(panel.panelButtonAnim, Look.Chest("Chest_Wood"), 160).Place(-56, 52).Scaled(1, 9);
            // The index is the place in the stock, so the front picture comes first here although
            // the one behind it was made before it.
            panel.chests = [Build.Picture(panel.panelButtonAnim, Look.Chest("Chest_Wood"), 208), behind];
            // Both looks use the same picture; what tells them apart is the tint given in
            // RefreshData.
            panel.sprites = [.. from type in Enum.GetValues<ChestTypes>()
                                where type != ChestTypes.None
                                let picture = Look.Chest($"Chest_{type}")
                                select new ChestSprites(type, picture, picture)];
            panel.countdownTimer = Build.Clock(stand, Letters.Caption).FromBottom(40);
            panel.countdownPanel = panel.countdownTimer.GameObject;
            panel.adsPanel = AdSign.Make(stand, 88).FromBottom(180, 96).GameObject;
            panel.upgradeDialogPrefab = UIFreeChestUpgradeDialog.Prefab;
            stand.onClick.Add(panel.OnClick);
        });
    }

    public void RefreshData()
    {
        if (Free is not { } free)
            return;
        // One call gives both the stock and the wait, so the pictures and the clock agree.
        cachedStock_ = free.GetRefreshedCurrentStock(out var wait);
        bool isThere = cachedStock_ > 0;
        openPanel.SetActive(isThere);
        countdownPanel.SetActive(!isThere);
        countdownTimer.SetTimeSpan(wait);
        // The ad sign shows only when there is a chest to open and the mode asks for an ad for
        // each one.
        adsPanel?.SetActive(isThere && free.GetMode() == FreeChestManager.Mode.WatchAdPerChest);
        panelButton.buttonState = isThere ? ButtonState.Normal : ButtonState.Disabled;
        panelButtonAnim?.SetBool(SideChest.IsCanClaim, isThere);
        foreach (var (i, picture) in chests.Index())
        {
            // With two pictures, a stock of 2 shows both in full colour and a stock of 1 shows
            // only the first. At 0 the first stays, faint, as the chest that is waited for, and
            // the second is hidden.
            var (looks, isInStock) = (GetChestSpriteSetting(free.GetChestType(i, isWatchedAd: false)), i < cachedStock_);
            picture.Show(isInStock ? looks.availableSprite : looks.unavailableSprite).Tinted(isInStock ? Color.White : SideChest.Faint)
                .GameObject.SetActive(i == 0 || isInStock);
        }
    }

    /// <summary>Without pictures for a kind that it does not know.</summary>
    public ChestSprites GetChestSpriteSetting(ChestTypes chestType) => Array.Find(sprites, entry => entry.chestType == chestType);

    public void OnDataChanged(PlayerData? playerData) => RefreshData();

    public void OnClick()
    {
        if (Free is not { } free || !free.IsCanClaim())
            return;
        // The upgrade is offered only if the next chest allows it, a prefab is set and the dialog
        // really opens. If any of these fails, the press falls through to the ad or the plain
        // claim, so it is not lost.
        if (free.IsCanUpgrade(0) && upgradeDialogPrefab != null && UIFreeChestUpgradeDialog.Open(upgradeDialogPrefab) is { } dialog)
            dialog.Initialize(Next(isWatchedAd: false), Next(isWatchedAd: true), ClaimFreeChest);
        else if (free.GetMode() == FreeChestManager.Mode.WatchAdPerChest)
            AdReward.Earn(() => ClaimFreeChest(isWatchedAd: false));
        else
            ClaimFreeChest(isWatchedAd: false);

        // Builds the next chest for the dialog, once as it is and once as it would be after an ad.
        // Place 0 is the one that a claim takes.
        LootData.Chest Next(bool isWatchedAd) => LootData.Chest.ChestArenaChest(free.GetChestType(0, isWatchedAd), -1, 1);
    }

    public void ClaimFreeChest(bool isWatchedAd)
    {
        // Checked again here, because the dialog and the ad call this some time after the press,
        // when the stock may have changed or another chest may be opening.
        if (ChestOpener.IsBusy || Free is not { } free || !free.IsCanClaim())
            return;
        // The kind is read before the claim and with the same isWatchedAd, so the chest on show is
        // the one being claimed.
        var (view, from) = (ChestOpener.Present(free.GetChestType(0, isWatchedAd).ToZarkonaChest()), panelButton.Transform.Position.AsVector2());
        free.Claim(isWatchedAd, (before, loot) =>
        {
            if (loot == null)
                ChestOpener.Refuse(view);
            else
                LootGainManager.instance?.PlayLootGain(loot, view, from, originalPlayerData: before);
        });
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        DataManager.instance?.onPlayerDataChanged += OnDataChanged;
        // Catches up with changes to the player data that came while the panel was disabled.
        RefreshData();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        DataManager.instance?.onPlayerDataChanged -= OnDataChanged;
    }

    protected override void OnPanelUpdate()
    {
        if (Free is not { } free)
            return;
        // Time alone can add a chest without any change to the player data, so the stock is asked
        // anew here. If 0 was drawn and it is now 1, everything is redrawn; if it is still 0, only
        // the clock moves.
        if (free.GetRefreshedCurrentStock(out var wait) != cachedStock_)
            RefreshData();
        else if (countdownPanel.ActiveSelf)
            countdownTimer.SetTimeSpan(wait);
    }
}
