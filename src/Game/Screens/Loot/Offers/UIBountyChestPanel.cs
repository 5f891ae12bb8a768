/*
 * Runs the bounty chest: a fill bar while enemies are being counted, an open tag when it is full,
 * and a countdown while it rests. Make builds the parts and wires the press, and RefreshData sets
 * them from the player's BountyChestManager whenever the player data changes or the panel is
 * enabled. OnUpdate only moves the countdown and notices when the rest is over. OnClick shows the
 * chest first, then claims, and plays or refuses the loot when the answer comes.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The chest on the Battle page that fills with beaten enemies: it counts, can be opened, and rests.</summary>
public sealed class UIBountyChestPanel : Component
{
    public UIButton panelButton = null!;
    public Animator? panelButtonAnim;
    public Image chestImage = null!;
    public GameObject countdownPanel = null!, bountyPanel = null!, openPanel = null!;
    public UITimer countdownTimer = null!;
    public UIFillBarMulti bountyFillBar = null!;

    /// <summary>
    /// Null while there is no player data; the methods that use it then return and leave the panel
    /// as it was.
    /// </summary>
    static BountyChestManager? Bounty => CurrentPlayer.data?.bountyChest;

    public static UIBountyChestPanel Make(RectTransform place)
    {
        var stand = SideChest.Stand(place, "Chest/Bounty");
        return stand.GameObject.AddComponent<UIBountyChestPanel>(panel =>
        {
            (panel.panelButton, panel.panelButtonAnim, panel.openPanel) = (stand, SideChest.Hopper(stand), SideChest.OpenTag(stand));
            // Hangs under the hopper, so the hopper has to be assigned first and the picture hops
            // with it.
            panel.chestImage = Build.Picture(panel.panelButtonAnim, Look.Chest("Chest_Crown"), 208);
            panel.countdownTimer = Build.Clock(stand, Letters.Caption).FromBottom(40);
            panel.bountyFillBar = Build.Meter(stand, "Gold", 0, 1, 232).FromBottom(40);
            (panel.countdownPanel, panel.bountyPanel) = (panel.countdownTimer.GameObject, panel.bountyFillBar.GameObject);
            stand.onClick.Add(panel.OnClick);
        });
    }

    public void RefreshData()
    {
        if (Bounty is not { } bounty)
            return;
        bool isFull = bounty.IsCanClaim(), isResting = !bounty.IsCanGetKills();
        openPanel.SetActive(isFull);
        countdownPanel.SetActive(isResting);
        // The bar gives way to both other states, as all three stand at the same height on the
        // stand.
        bountyPanel.SetActive(!isFull && !isResting);
        chestImage.Color = isResting ? SideChest.Faint : Color.White;
        panelButton.buttonState = isFull ? ButtonState.Normal : ButtonState.Disabled;
        panelButtonAnim?.SetBool(SideChest.IsCanClaim, isFull);
        bountyFillBar.Show(bounty.GetCurrentKills(), bounty.GetKillsRequired(), instant: true);
        countdownTimer.SetTimeSpan(bounty.GetTimeTillCooldown());
    }

    public void OnClick()
    {
        if (ChestOpener.IsBusy || Bounty is not { } bounty || !bounty.IsCanClaim())
            return;
        // Both are taken before the claim, as the callback needs the same view to play the loot in
        // or to refuse.
        var (view, from) = (ChestOpener.Present(SpecType.ARENA_CHEST_CROWN.GetZarkonaChest()), panelButton.Transform.Position.AsVector2());
        bounty.Claim((before, items) =>
        {
            if (items == null)
                ChestOpener.Refuse(view);
            else
                LootGainManager.instance?.PlayLootGain(items, view, from, tryFlyup: false, originalPlayerData: before);
        });
    }

    protected override void OnEnabled()
    {
        DataManager.instance?.onPlayerDataChanged += OnDataChanged;
        // Changes made while the panel was disabled were not heard, so it catches up at once.
        RefreshData();
    }

    protected override void OnDisabled() => DataManager.instance?.onPlayerDataChanged -= OnDataChanged;

    protected override void OnUpdate()
    {
        if (!countdownPanel.ActiveSelf || Bounty is not { } bounty)
            return;
        // When the rest ends, RefreshData hides the countdown, and from the next frame the check
        // above returns early.
        if (bounty.IsCanGetKills())
            RefreshData();
        else
            countdownTimer.SetTimeSpan(bounty.GetTimeTillCooldown());
    }

    void OnDataChanged(PlayerData? playerData) => RefreshData();
}
