/*
 * Provides the two kinds of row on the reward track: one for each win, with a free and a paid
 * half, and a slim one for a relic. Both are filled by index from the service's session and keep
 * no claim state of their own, so they must be initialized again after a claim. A win's row works
 * out a state for each half, and that state decides its look, its text and whether it can be
 * pressed. A valid press goes out through onClaimRewardRequested, and the row itself claims
 * nothing.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// One win on the track: its free reward, its number on the rail, its paid reward. They are claimed in the order of the wins.
/// </summary>
public sealed class UIDraftEventRewardsCell : ScrollerCellView
{
    /// <summary>One half of the row. Its <see cref="RewardCell"/> has the glow, the lock, the tick and the dimming.</summary>
    public sealed class UIData
    {
        public GameObject panel = null!;
        public UIChest uiChest = null!;
        public UIButton claimButton = null!;
        public LocalizedLabel note = null!;

        public void InitializeReward(LootData.Chest? reward, Claim state)
        {
            // A tier may lack a reward on one track. That half is then hidden and its chest left
            // untouched.
            panel.SetActive(reward != null);
            if (reward == null)
                return;
            uiChest.Initialize(reward);
            // A press on a reward that can be had takes it, and does not explain it.
            uiChest.SetDisplayMode(state == Claim.Ready ? ~(int)ItemDisplayElement.Tooltip : UICollectible.DisplayMode_All);
            uiChest.GetComponent<RewardCell>()!.State = state;
            // The button and the note take the same room beside the chest, so exactly one of them
            // is on.
            claimButton.GameObject.SetActive(state == Claim.Ready);
            note.GameObject.SetActive(state != Claim.Ready);
            // A reward ahead or locked shows its name, and a missing name becomes an empty text.
            note.Term = state switch { Claim.Taken => "Word/Claimed", Claim.Waiting => "Common/WonAndWaiting", _ => reward.GetLootName() ?? "" };
            note.Color = state == Claim.Waiting ? Look.Good : Color.White;
        }
    }

    internal const float LaneWidth = 612;
    const float Height = 184;

    public UITextInt tierNumText = null!;
    public GameObject tierFill = null!, tierInProgress = null!;
    public UIData premiumData = null!, freeData = null!;
    [NotCopied] public Action<int, bool>? onClaimRewardRequested;

    Rail rail = null!;
    /// <summary>
    /// Counts from 0, while the number shown is one higher. It is -1 until the first successful
    /// Initialize, which blocks claims until then.
    /// </summary>
    int rewardIndex_ = -1;

    /// <summary>
    /// Compares the index with the wins. With 3 wins, indices 0 to 2 are gold with a full rail,
    /// index 3 is blue with half a rail and reads 4, and later ones stay dark with an empty rail.
    /// Without a tier or session the row is left as it was.
    /// </summary>
    public void Initialize(int index, OrvDraftModeRewardTier? reward)
    {
        if (reward == null || DraftModeSubManager.instance is not { sessionInfo: { } session } service)
        {
            OrvDebug.LogWarning("[UIDraftEventRewardsCell] Null reward tier");
            return;
        }
        (rewardIndex_, tierNumText.value, rail.Share) = (index, index + 1, index < session.wins ? 1 : index == session.wins ? 0.5f : 0);
        tierFill.SetActive(index < session.wins);
        tierInProgress.SetActive(index == session.wins);
        // The order of the tests matters. The next claim index is shared by both tracks, so Taken
        // must be tested before Ready, or a half already claimed at that win would offer itself
        // again. With 5 wins, free claimed up to index 1 and index 2 next, the free halves read
        // Taken for 0 and 1, Ready for 2, Waiting for 3 and 4, and Ahead from 5 on. Without
        // premium each paid half is Locked.
        Claim StateOf(bool isPremium) => isPremium && !session.isPremium ? Claim.Locked
            : session.GetClaimIndex(isPremium) >= index ? Claim.Taken
            : index == service.GetNextClaimIndex() ? Claim.Ready
            : index < session.wins ? Claim.Waiting : Claim.Ahead;
        freeData.InitializeReward(reward.free, StateOf(false));
        premiumData.InitializeReward(reward.premium, StateOf(true));
    }

    public void OnFreeClaimButtonClick() => RequestClaim(freeData, false);

    public void OnPremiumClaimButtonClick() => RequestClaim(premiumData, true);

    public override void Unload()
    {
        base.Unload();
        // Drops the link to the last listener, so whoever uses the row again has to set the
        // callback anew.
        onClaimRewardRequested = null;
        freeData.uiChest.Unload();
        premiumData.uiChest.Unload();
    }

    void RequestClaim(UIData half, bool isPremium)
    {
        // The chest calls the same claim action as the button and can be pressed in other states
        // too. The button's being on stands for Ready and decides for both.
        if (rewardIndex_ >= 0 && half.claimButton.GameObject.ActiveSelf)
            onClaimRewardRequested?.Invoke(rewardIndex_, isPremium);
    }

    internal static UIDraftEventRewardsCell Make()
    {
        var row = GameObject.WithRect("Win").Rect.SetSize(Sizes.Column, Height);
        var cell = row.GameObject.AddComponent<UIDraftEventRewardsCell>();
        cell.rail = Build.Rail(row, 0, fillsUpwards: false);
        // Three plates of one size lie on the same spot: the dark one stays on, and Initialize
        // switches the blue and the gold. The number is added after them so that it stays
        // readable.
        var stop = Build.Row(row, Tone.Dark, 96, 152);
        cell.tierInProgress = Build.Row(row, Tone.Blue, 96, 152).GameObject;
        cell.tierFill = Build.Row(row, Tone.Gold, 96, 152).GameObject;
        cell.tierNumText = Build.Number(row, 0).Place(0, 2);
        stop.RaycastTarget = false;
        cell.freeData = Half(Build.Row(row, Tone.Dark, Height, LaneWidth).Left(0), cell.OnFreeClaimButtonClick);
        cell.premiumData = Half(Build.Row(row, Tone.Red, Height, LaneWidth).Tinted(Color.Hex(0xB060D0)).Right(0), cell.OnPremiumClaimButtonClick);
        return cell;

        // Chest and button receive the same action, so a press on either one claims.
        static UIData Half(Image plate, Action claim) => new()
        {
            panel = plate.GameObject,
            uiChest = Build.LootCell(plate, Sizes.TightCell - Sizes.DenseGap).Left(Sizes.DenseGap).OnPress(claim),
            claimButton = Build.Button(plate, Tone.Green, "Word/Claim", claim, 376, Sizes.Small).Right(Sizes.Gap),
            note = Build.Note(plate, "", Letters.Body, Color.White, 376).Left(196),
        };
    }
}

/// <summary>Follows a win that brings a relic, and says whether that is ahead, due or taken.</summary>
public sealed class UIDraftEventRelicCell : ScrollerCellView
{
    public GameObject canClaimHighlight = null!, claimedIcon = null!, dimmer = null!;

    Rail rail = null!;

    /// <summary>
    /// The index is that of the win the relic belongs to. With 4 wins, relics claimed up to index 1
    /// and index 3 next, the row for 1 is dimmed and ticked, the one for 3 glows, and one for 6 is
    /// dimmed without a tick.
    /// </summary>
    public void Initialize(int index)
    {
        if (DraftModeSubManager.instance is not { sessionInfo: { } session } service)
            return;
        bool isWon = index < session.wins, isClaimed = session.relicClaimIndex >= index;
        canClaimHighlight.SetActive(index == service.GetNextRelicClaimIndex());
        claimedIcon.SetActive(isClaimed);
        dimmer.SetActive(isClaimed || !isWon);
        rail.Share = isWon ? 1 : 0;
    }

    internal static UIDraftEventRelicCell Make()
    {
        const float height = 72;
        var row = GameObject.WithRect("Relic").Rect.SetSize(Sizes.Column, height);
        var cell = row.GameObject.AddComponent<UIDraftEventRelicCell>();
        Build.SeamLine(row, Sizes.Column);
        cell.rail = Build.Rail(row, 0, fillsUpwards: false);
        var sign = Build.Group(row, "Sign").SetSize(Sizes.Third, height);
        cell.canClaimHighlight = Build.Glow(sign).GameObject;
        Build.Row(sign, Tone.Purple, height, Sizes.Third);
        // Covers the purple plate at the same size, while the caption and the tick are added later
        // and stay clear of it.
        cell.dimmer = Build.Row(sign, Tone.Dark, height, Sizes.Third).GameObject;
        Build.Amount(sign, Goods.Thing("Gift", "DraftEvent/Relic"), Letters.Caption, maxWidth: 360);
        cell.claimedIcon = Build.Picture(sign, Look.Piece("Sign_Tick"), 60).FromRight(8, 10).GameObject;
        return cell;
    }
}
