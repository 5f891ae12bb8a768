/*
 * The lobby's button for the live event, built in code by Make and redrawn as a whole by
 * OnLiveEventsManagerInitialized. That method reads the lock, the rank and the first reward from
 * the manager and derives from them which parts are visible. Between redraws only the countdown
 * moves, driven by OnPanelUpdate. A press opens the events, and event points that the player gains
 * fly to the button's picture.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The running event on the Battle page: its picture, the time left, and the player's rank with what that would win. It is grey while locked.
/// </summary>
public sealed class UILiveEventsMainViewButton : UIMainPageSubPanel, IUnloadable
{
    public static OrvAssetPrefab Prefab => new(UIMainPageLeaderboard.Bundle, "LiveEventButton");

    public OrvAssetSpriteRenderer bgRenderer = null!;
    public UIChest uiNextReward = null!;
    public UILiveEventInfoTimer timer = null!;
    public GameObject unrankedPanel = null!, rankPanel = null!, lockIcon = null!;
    public UITextInt rankValueText = null!;
    public UIGrayscale lockedGrayscale = null!;

    /// <summary>
    /// Remembered from the last redraw, so that the frame update needn't ask the manager and leaves
    /// the hidden clock alone.
    /// </summary>
    bool isEventUnlocked_;

    /// <summary>
    /// Without a manager it returns at once, and the button keeps the look it had.
    /// </summary>
    public void OnLiveEventsManagerInitialized()
    {
        if (LiveEventsSubManager.instance is not { } service)
            return;
        isEventUnlocked_ = service.IsLiveEventsUnlocked();
        // A locked event counts as rank 0, which hides the rank panel. The tag for unranked
        // players asks for the unlocked state too, so a locked button shows neither of them.
        // Unlocked, rank 0 shows the tag and rank 12 the panel with "#12".
        uint rank = isEventUnlocked_ ? service.GetLeaderboardRank() : 0;
        // Only the first chest of the rank's rewards is shown. Null rewards and an empty list both
        // give null here, and the icon is hidden.
        var reward = service.GetRewardsByRank(rank)?.FirstOrDefault();
        bgRenderer.ShowCopyOf(service.liveEventSeasonsDataClient?.spriteMainViewButton);
        lockedGrayscale.active = !isEventUnlocked_;
        lockIcon.SetActive(!isEventUnlocked_);
        timer.GameObject.SetActive(isEventUnlocked_);
        unrankedPanel.SetActive(isEventUnlocked_ && rank == 0);
        rankPanel.SetActive(rank != 0);
        rankValueText.value = (int)rank;
        uiNextReward.GameObject.SetActive(reward != null);
        uiNextReward.Initialize(reward);
    }

    public void Unload()
    {
        lockedGrayscale.Unload();
        bgRenderer.Unload();
    }

    // Its page initializes it anew with every change of the event.
    protected override void OnInitialize()
    {
        base.OnInitialize();
        OnLiveEventsManagerInitialized();
    }

    /// <summary>
    /// A locked event has its countdown switched off, so its clock isn't advanced either.
    /// </summary>
    protected override void OnPanelUpdate()
    {
        if (isEventUnlocked_)
            timer.OnInfoUpdate();
    }

    [Template(UIMainPageLeaderboard.Bundle, "LiveEventButton")]
    static GameObject Make(string name)
    {
        const float size = 232;
        var root = GameObject.WithRect(name).Rect.SetSize(size, size).Arriving(from: 0.4f);
        var panel = root.GameObject.AddComponent<UILiveEventsMainViewButton>();
        var button = Build.Group(root, "Button").Fill().OnPress(root.GameObject.AddComponent<UIOverlayButtonHelper>().OpenEvents);
        var picture = Build.Picture(button, (OrvAssetSprite?)null, size, size);
        panel.bgRenderer = picture.GetComponent<OrvAssetSpriteRenderer>()!;
        panel.lockedGrayscale = picture.GameObject.AddComponent<UIGrayscale>();
        panel.lockIcon = Build.Picture(button, Look.Piece("Lock"), 84).Pin(1, 1, -30, -36).GameObject;

        var countdown = Build.Group(button, "Countdown").Fill();
        var prefix = Build.Title(countdown, "Prefix/EndsIn", Letters.Caption, size + Sizes.Margin).FromBottom(6);
        // The timer part sits on the countdown group itself, so switching off its object hides the
        // prefix and the clock together.
        panel.timer = UILiveEventInfoTimer.On(countdown, prefix, Build.Clock(countdown, Letters.Caption).FromBottom(-52));
        panel.unrankedPanel = Build.Tag(button, Tone.Green, "MainView/LiveEvents/Unranked", Letters.Caption, size).FromTop(28).GameObject;
        var rank = Build.Row(button, Tone.Cream, 72, 116).Pin(0, 1, 50, -32);
        panel.rankPanel = rank.GameObject;
        panel.rankValueText = Build.InkTitle(rank, "", Letters.Body, 96).GameObject.AddComponent<UITextInt>(static number => number.format = "#{0}");
        panel.uiNextReward = Build.LootIcon(button, 84).Pin(1, 1, -32, -36);
        // The listener names event points as its loot and catches them at the picture. It shows no
        // number of its own, so the rank changes only with the next redraw.
        root.GameObject.AddComponent<UIEventPointsLootGainListener>().Catching(picture, Audio.Zarkona.SFX.LootCollect);
        return root.GameObject;
    }
}
