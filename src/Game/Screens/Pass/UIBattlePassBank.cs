/*
 * Shows the battle pass's gold bank on the pass page and pays out the claimable gold in a dialog.
 * The bank row reads its state from BattlePassSubManager when Initialize runs, and shows either
 * the unlock requirement or a fill bar. The dialog works apart from that row: opening it reads the
 * claimable sum, the button sends one request to the server, and the reply plays the gain or shows
 * an error before the dialog closes.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The money box, which kills fill for those in the front row. It is paid out when the season is over.</summary>
public sealed class UIBattlePassBank : Component, IUnloadable
{
    public GameObject lockedPanel = null!, unlockedPanel = null!;
    public LocalizedLabel unlockPointText = null!;
    public UIFillBarMulti progressBar = null!;
    public UIButton tooltipButton = null!;

    /// <summary>
    /// Needs a living manager: the row reads it without a null check, while the dialog below falls
    /// back to 0 when there is none.
    /// </summary>
    static BattlePassSubManager Pass => BattlePassSubManager.instance!;

    public void Initialize(UIBattlePassView view)
    {
        // A purchased pass whose season has a bank size of 0 still counts as locked, so the bar
        // never gets a maximum of 0.
        bool isOpen = Pass.IsPurchased && Pass.GetGoldBankSize() > 0;
        lockedPanel.SetActive(!isOpen);
        unlockedPanel.SetActive(isOpen);
        if (isOpen)
            progressBar.Show(Pass.dbBattlePass!.goldBank, Pass.GetGoldBankSize(), instant: true);
        else
            unlockPointText.Term = new("BattlePass/SeasonBankUnlock", [Pass.GetGoldBankUnlockPointRequirement(), Pass.battlePassData?.pointIconText ?? ""]);
    }

    public void OnTooltipButtonClick() => UIOverlayManager.instance?.OpenTooltipManager()?.OpenTooltip(tooltipButton.Transform,
        CommonUtil.LString("BattlePass/SeasonBank"), new StringParamLoc("BattlePass/SeasonBankTip", [(int)(Pass.battlePassData?.goldPerKill ?? 0)]).ToString());

    /// <summary>
    /// Ends bar movement that may still be running, so that none goes on after the row is unloaded.
    /// </summary>
    public void Unload() => progressBar.StopAllEases();

    internal static UIBattlePassBank Make(Component parent)
    {
        var row = Build.Row(parent, Tone.Dark, 184);
        var made = row.GameObject.AddComponent<UIBattlePassBank>();
        Build.Icon(row, Look.Thing("GoldBank"), 152).FromLeft(108);
        Build.Title(row, "BattlePass/SeasonBank", Letters.Label, Sizes.Half).Left(212, 40);
        made.progressBar = Build.Meter(row, "Gold", 0, 1, 1056).Left(208, -36);
        var locked = Build.Group(row, "Locked").Fill();
        Build.Picture(locked, Look.Piece("Lock"), 60).FromLeft(164, 44);
        made.unlockPointText = Build.Note(locked, "", Letters.Body, maxWidth: 1040).Left(212, -36);
        (made.lockedPanel, made.unlockedPanel) = (locked.GameObject, made.progressBar.GameObject);
        // The unlocked panel is the bar's own object, not a group around it, so this line hides
        // the bar until Initialize chooses a side.
        made.unlockedPanel.SetActive(false);
        made.tooltipButton = Build.InfoButton(row, made.OnTooltipButtonClick).FromRight(80);
        return made;
    }
}

/// <summary>Pays out what the money box holds of seasons that are over. It closes after one attempt.</summary>
public sealed class UIBattlePassBankClaimDialog : UIOverlay<UIBattlePassBankClaimDialog>
{
    /// <summary>
    /// Prefab and the Template attribute on Make both use this name with the same bundle, so they
    /// have to change together.
    /// </summary>
    const string Asset = "Overlay_MoneyBox";

    public UITextInt goldCountText = null!;
    public UIButton claimButton = null!;

    public static OrvAssetPrefab Prefab => new(UIBattlePassView.Bundle, Asset);

    /// <summary>
    /// Runs on every opening through OnOpen. It also sets the button back to Normal, since a claim
    /// leaves it Disabled.
    /// </summary>
    public void Initialize() => (goldCountText.value, claimButton.buttonState) = (BattlePassSubManager.instance?.claimableGoldBank ?? 0, ButtonState.Normal);

    public void OnClaimButtonClick()
    {
        // Disabled before the request goes out, so that a second press cannot send another claim
        // while the first awaits its answer.
        claimButton.buttonState = ButtonState.Disabled;
        BattlePassSubManager.instance?.ServerClaimGoldBank(OnServerClaimRewardsDone);
    }

    public void OnServerClaimRewardsDone(string? err, Orvane.Loot.LootReport[]? lootReports)
    {
        // The reply comes by callback, when the dialog may already be gone. The check leaves
        // before its button or Close is touched.
        if (this == null)
            return;
        // Success needs both no error and a list of reports; a reply with neither error nor
        // reports counts as failed. The claim button's position is read here, before Close, as the
        // place the gain starts from or the error appears at.
        if (err == null && lootReports != null)
            LootGainManager.instance?.PlayLootGain(lootReports, startPos: claimButton.GameObject.Rect.WorldRect.Center);
        else
            MetaUIManager.DisplayErrorFloatingText(CommonUtil.LString("Word/Error"), claimButton.Transform.Position);
        Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Initialize();
    }

    [Template(UIBattlePassView.Bundle, Asset)]
    static GameObject Make()
    {
        var frame = Build.Dialog<UIBattlePassBankClaimDialog>(Asset, "BattlePass/SeasonBank");
        var (screen, room) = (frame.Screen, frame.Room);
        screen.statusDisplay = UIPlayerStatus.StatusType.Gold;
        var stage = Build.Panel(room, Tone.Purple, Sizes.DialogRoom, 600);
        Build.Rays(Build.Window(stage), Look.Gold.WithAlpha(0.5f), 1400);
        Build.Icon(stage, Look.Thing("GoldBank"), 380).Place(0, 70);
        screen.goldCountText = Build.Number(stage, 0, Letters.Shout, "+" + Build.Grouped).Place(0, -196);
        Build.Body(room, "BattlePass/BankPayout", Sizes.DialogRoom).Tinted(Look.Ink);
        screen.claimButton = Build.Button(room, Tone.Gold, "Word/Claim", screen.OnClaimButtonClick, Sizes.Half, Sizes.Large);
        return screen.GameObject;
    }
}
