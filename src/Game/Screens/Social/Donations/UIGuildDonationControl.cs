/*
 * Runs the button for asking the guild for cards, from the press to the server's answer.
 * UpdateCanRequest derives the whole look from the time left until the next request; it runs on
 * opening, on enabling, when the donation manager changes, around the chooser, and when the clock
 * runs out. A press opens the chooser, and its closing hands over the picked hero. Request then
 * starts the wait locally before the server has answered, and a refusal marks the guild data as
 * dirty.
 */
using Orvane.Engine;
using Orvane.Social;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The button that asks the guild for cards, with a badge while it may be used and a clock while it may not.</summary>
public sealed class UIGuildDonationControl : Component
{
    public UIButton donateButton = null!;
    public UIAnchor anchorDonateAttention = null!;
    public UITimer? timer;

    /// <summary>
    /// Set while a chooser is open; it blocks a second one and hides the badge.
    /// </summary>
    [NotCopied] UIChooseRequestUnitDialog? chooser;
    /// <summary>
    /// The state last drawn, set in UpdateCanRequest alone; the clock runs only while it is true.
    /// </summary>
    bool isWaiting;

    static GuildDonationSubWorker? Worker => GuildDonationSubWorker.GetInstance();

    public void OnOpen() => UpdateCanRequest();

    public void UpdateCanRequest()
    {
        // Without a worker the time is null, which differs from zero, so the button stays
        // disabled.
        isWaiting = Worker?.donationManager.GetTimeTillNextRequest() != TimeSpan.Zero;
        donateButton.Toned(isWaiting ? Tone.Grey : Tone.Gold).buttonState = isWaiting ? ButtonState.Disabled : ButtonState.Normal;
        UIAttention.ShowOn(anchorDonateAttention, isWaiting || chooser != null ? 0 : 1);
        timer?.GameObject.SetActive(isWaiting);
        UpdateDonationCooldownTimer();
    }

    /// <summary>
    /// At the end of the wait this calls UpdateCanRequest, which calls back here. That stops
    /// because isWaiting is false by then, which relies on the manager reporting exactly zero, and
    /// nothing below it, once the wait is over.
    /// </summary>
    public void UpdateDonationCooldownTimer()
    {
        if (!isWaiting || Worker?.donationManager.GetTimeTillNextRequest() is not { } rest)
            return;
        if (rest > TimeSpan.Zero)
            timer?.SetTimeSpan(rest);
        else
            UpdateCanRequest();
    }

    internal static UIGuildDonationControl Make(Component parent)
    {
        const float width = 560;
        var control = Build.Group(parent, "AskForCards").SetSize(width, Sizes.Small).GameObject.AddComponent<UIGuildDonationControl>();
        control.donateButton = Build.IconButton(control, Tone.Gold, Goods.Thing("Card", "Word/Request"), control.ChooseHero, width, Sizes.Small);
        control.anchorDonateAttention = Build.AttentionAnchor(control.donateButton);
        control.timer = Build.Clock(control, Letters.Caption).Place(0, -Sizes.Small / 2 - 8);
        return control;
    }

    /// <summary>
    /// Changes made while the control was disabled were not heard, so it is redrawn at once.
    /// </summary>
    protected override void OnEnabled()
    {
        Worker?.onDonationManagerChanged += UpdateCanRequest;
        UpdateCanRequest();
    }

    protected override void OnDisabled() => Worker?.onDonationManagerChanged -= UpdateCanRequest;

    protected override void OnUpdate() => UpdateDonationCooldownTimer();

    void ChooseHero()
    {
        if (chooser != null)
            return;
        chooser = UIOverlayManager.instance?.OpenChooseRequestUnitDialog();
        chooser?.onClose.Add(OnChooserClosed);
        // Takes the badge away while the chooser is open.
        UpdateCanRequest();
    }

    void OnChooserClosed(UIOverlay closed)
    {
        // Read before the field is cleared below.
        string? picked = chooser?.PickedUnit;
        closed.onClose.Remove(OnChooserClosed);
        chooser = null;
        // The control may have been destroyed while the chooser was open. The handler is off by
        // then in either case.
        if (this == null)
            return;
        // The hero is looked up anew by its id; one that is no longer among the player's is not
        // asked for.
        if (picked != null && CurrentPlayer.data?.GetPlayerUnitById(picked)?.GetStarUnitData() is { } hero)
            Request(hero);
        UpdateCanRequest();
    }

    void Request(StarUnitData hero)
    {
        if (GuildsSubManager.instance is not { } guilds || !guilds.donationManager.CanRequestDonationOfUnit(CurrentPlayer.data!, hero))
            return;
        // Taken now, since the answer comes later, when the button may have moved or gone.
        var place = donateButton.Transform.Position;
        // Begins the wait before the request is sent, so that the button need not stay usable
        // until the answer.
        Worker!.ClientPredictRequest();
        Worker.ServerRequestDonation(guilds, hero, (error, loot) =>
        {
            if (error != null)
            {
                UIUtil.AddFloatingText("GuildDonations/ErrRequestFailed", spawnPos: place);
                // Only a new listing takes back the wait that was begun too soon.
                guilds.SetDirty();
            }
            else if (loot != null)
            {
                LootGainManager.instance?.PlayLootGain(loot);
            }
        });
    }
}

/// <summary>What the screens of giving have in common.</summary>
static class DonationParts
{
    /// <summary>How far a request has come.</summary>
    public static UIFillBarMulti Bar(Component parent, float width, float height)
    {
        var bar = Build.Bar(parent, "Blue", width, height).Numbered();
        // The icon stands out above and below the bar: at a height of 50 it is 70 in size.
        Build.Icon(bar, Look.Thing("Card"), height * 1.4f).FromLeft(height * 0.3f, 2);
        return bar;
    }
}
