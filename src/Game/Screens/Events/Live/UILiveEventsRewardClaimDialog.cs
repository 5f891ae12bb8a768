/*
 * Two dialogs of the live event that share one dressing: the claim at its end and the announcement
 * at its start. The claim dialog must be given rank and rewards through Initialize; a press then
 * checks the claim once more, starts the chest's opening and asks the server, whose answer ends in
 * closing or in an error text. While open it also listens to the manager, and closes when the
 * listed season is no longer the one it was made for. The announcement only shows the rewards of
 * rank 1.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.UI.MetaUI;

/// <summary>An event is over: the player's final rank, what it has won, and the button that takes it.</summary>
public sealed class UILiveEventsRewardClaimDialog : UIOverlay<UILiveEventsRewardClaimDialog>
{
    public static OrvAssetPrefab Prefab => new(UIMainPageLeaderboard.Bundle, "Overlay_EventRewards");

    public UITextInt rankText = null!;
    public UIButton claimButton = null!;
    public UIObjectPool rewardsPool = null!;

    [NotCopied] List<LootData.Chest>? rewards_;
    /// <summary>
    /// The season listed when Initialize ran; LeaveWithTheEvent compares against it.
    /// </summary>
    int? season_;

    static int? ListedSeason => LiveEventsSubManager.instance?.liveEventSeasonsDataClient?.GetSeasonId();

    /// <summary>
    /// Also makes the button pressable again, since a press switches it off. With null rewards the
    /// button looks alive but a press does nothing.
    /// </summary>
    public void Initialize(uint rank, List<LootData.Chest>? rewards)
    {
        (rewards_, season_, rankText.value, claimButton.Interactable) = (rewards, ListedSeason, (int)rank, true);
        RewardRow.Fill(rewardsPool, rewards, 0.15f);
    }

    public void OnClaimButtonClick()
    {
        if (rewards_ is not { } rewards)
            return;
        // Switched off before the request goes out, so that a second press can't send a second
        // claim while the answer is awaited.
        claimButton.Interactable = false;
        // Read now because the callback may run when the dialog and its button are gone, and the
        // loot and the error text still need a place.
        var place = claimButton.Transform.Position;
        var (service, loot) = (LiveEventsSubManager.instance, LootGainManager.instance);
        // Asked again at the press, since the state may have changed while the dialog stood open.
        // A missing manager fails as well.
        if (service?.IsCanClaimRewards() != true)
        {
            Fail();
            return;
        }
        // The view is made before the server answers, so the opening needn't wait; the callback
        // hands the same view on with the real reports.
        var view = loot?.PredictChestOpening(rewards);
        service.ServerClaimRewards((isClaimed, reports) =>
        {
            // Without loot this only closes the chest that waits for its content.
            loot?.PlayLootGain(reports, view, place.AsVector2());
            if (!isClaimed)
                Fail();
            else if (this != null)
                Close();
        });

        // The text appears even if the dialog is already destroyed; only the closing depends on
        // it.
        void Fail()
        {
            UIUtil.AddFloatingText("Word/Error", 1.5f, 1, place);
            if (this != null)
                Close();
        }
    }

    public override void Unload()
    {
        base.Unload();
        // A press that comes after unloading finds null and returns.
        rewards_ = null;
        rewardsPool.ReleaseAll();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        // Paired with Detach, which takes the handler off again; the manager would otherwise hold
        // on to a closed dialog.
        LiveEventsSubManager.instance?.onInitialized += LeaveWithTheEvent;
    }

    protected override void Detach() => LiveEventsSubManager.instance?.onInitialized -= LeaveWithTheEvent;

    /// <summary>When the next one begins, the rewards come by mail, and the banner would bear its name.</summary>
    void LeaveWithTheEvent()
    {
        // Another update of the same season leaves the dialog open. A known season that is no
        // longer listed compares as different from null and closes it.
        if (ListedSeason != season_)
            Close();
    }

    /// <summary>The event's banner with its name, and below it a stage for rewards with the words that head it.</summary>
    internal static (Plate Stage, UIObjectPool Rewards) Dress(RectTransform room)
    {
        var banner = UILiveEventInfoBanner.Make(room, Sizes.DialogRoom);
        UILiveEventInfoName.On(Build.Headline(banner, "", Letters.Title, 540));
        var stage = Build.Panel(room, Tone.Blue, Sizes.DialogRoom, 540);
        Build.Rays(Build.Window(stage), Color.White.WithAlpha(0.35f), 1400).Place(0, -60);
        return (stage, RewardRow.Make(stage, Sizes.ResultCell, Sizes.DialogRoom).Place(0, -70));
    }

    [Template(UIMainPageLeaderboard.Bundle, "Overlay_EventRewards")]
    static GameObject Make(string name)
    {
        var frame = Build.Dialog<UILiveEventsRewardClaimDialog>(name, "MainView/LiveEvents/Over");
        var screen = frame.Screen;
        (var stage, screen.rewardsPool) = Dress(frame.Room);
        screen.rankText = Build.Number(stage, 0, Letters.Title, "MainView/LiveEvents/FinalRank").FromTop(100);
        screen.claimButton = Build.Button(frame.Room, Tone.Green, "Word/Claim", screen.OnClaimButtonClick, Sizes.Half, Sizes.Large);
        return screen.GameObject;
    }
}

/// <summary>An event has begun: what its first place wins.</summary>
public sealed class UINewEventDialog : UIOverlay<UINewEventDialog>
{
    public static OrvAssetPrefab Prefab => new(UIMainPageLeaderboard.Bundle, "Overlay_NewEvent");

    public UIObjectPool rewardsPool = null!;

    protected override void OnOpen()
    {
        base.OnOpen();
        // Reads the rewards of rank 1 from the manager by itself, so this dialog opens without an
        // Initialize.
        RewardRow.Fill(rewardsPool, LiveEventsSubManager.instance?.GetRewardsByRank(1), 0.15f);
    }

    [Template(UIMainPageLeaderboard.Bundle, "Overlay_NewEvent")]
    static GameObject Make(string name)
    {
        var frame = Build.Dialog<UINewEventDialog>(name, "MainView/LiveEvents/New");
        (var stage, frame.Screen.rewardsPool) = UILiveEventsRewardClaimDialog.Dress(frame.Room);
        Build.Title(stage, "MainView/LiveEvents/FirstPrize", Letters.Heading, Sizes.DialogRoom - Sizes.Margin * 2).FromTop(100);
        // The button only closes the dialog.
        Build.Button(frame.Room, Tone.Gold, "MainView/LiveEvents/Join", frame.Screen.Close, Sizes.Half, Sizes.Large);
        return frame.Screen.GameObject;
    }
}
