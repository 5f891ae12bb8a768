using Orvane.Mordrel.GameStateManagement;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;

namespace Orvane.Social;

/// <summary>Collects by itself what the player was given: with a dialog on arriving in the lobby, with a notice while they are there.</summary>
public sealed partial class GuildDonationSubWorker
{
    readonly GrowingPause afterVainClaim = new(3, 300);

    UIDonationReceivedDialog? shown;

    /// <summary>Cards that came just as the lobby was left; the player hears of them when they are back.</summary>
    (dbGuildDonation Request, DonationNameAndCount[] Donors)? untold;

    bool isClaiming, isClaimUseBigPopup = true;

    public void OnGameStateChanged(GameState oldState, GameState newState) => isClaimUseBigPopup |= newState == GameState.Main;

    public void ServerClaimDonation(GuildsSubManager guildsManager, dbGuildDonation donation,
        Action<string?, dbGuildDonation?, dbGuildDonation?, DonationNameAndCount[]?>? doneCallback) =>
        Send(guildsManager, "claim-donation", new() { ["donationId"] = donation.id }, (error, reply) => doneCallback?.Invoke(error,
            error == null ? donation : null, Reply.Record<dbGuildDonation>(reply, "updatedDonation"),
            Reply.Record<DonationNameAndCount[]>(reply, "donorNamesAndCount")));

    public void OnServerClaimed(string? error, dbGuildDonation? claimed, dbGuildDonation? updated, DonationNameAndCount[]? donors)
    {
        isClaiming = false;
        if (!string.IsNullOrEmpty(error))
            OrvDebug.LogWarning("[GuildDonationSubWorker].ServerClaimDonation Claim Failed: " + error);
        if (claimed == null || donors is not { Length: > 0 })
        {
            // The server sees the request otherwise; asking again at once would get the same answer.
            afterVainClaim.Begin();
            isNeedDonationList = true;
            return;
        }
        afterVainClaim.Reset();
        m_donations?.RemoveAll(request => request.id == claimed.id);
        if (updated?.IsDone() == false)
        {
            m_donations?.Add(updated);
            m_donations?.Sort(static (a, b) => a.id.CompareTo(b.id));
        }
        if (GameStateManager.instance is { } states && (states.isGameStateChanging || states.GetGameState() != GameState.Main))
            untold = (claimed, donors);
        else if (isClaimUseBigPopup)
            ShowDialog(claimed, donors);
        else
            ShowNotice(claimed, updated, donors);
    }

    static void ShowNotice(dbGuildDonation claimed, dbGuildDonation? updated, DonationNameAndCount[] donors)
    {
        if (AutoPopupManager.instance is not { } notices
            || ABTestManager.Current.donationReceivedAutoPopupPrefab?.Instantiate<UIDialog>(notices.popupParent) is not { } notice)
        {
            return;
        }
        notice.GetComponent<UIDonationAutoPopup>()?.Initialize(claimed, updated, donors);
        notices.AppendPopup(new StringParamLoc("MainView/Social/HeroCardsReceived", (object?[])[donors[0].playerName]), customDialog: notice,
            droppedCallback: () => notice.GameObject.Destroy());
    }

    /// <summary>The next claim waits until it has been closed.</summary>
    void ShowDialog(dbGuildDonation claimed, DonationNameAndCount[] donors) =>
        shown = UIOverlayManager.Open<UIDonationReceivedDialog>(ABTestManager.Current.donationReceivedDialogPrefab,
            dialog => dialog.Initialize(claimed, donors));

    void OnUpdateClaim(GuildsSubManager guildsManager)
    {
        // On the heroes' page, cards that come by themselves would change the bars under the player's finger.
        if (isClaiming || shown != null && shown.openState != UIOverlay.OpenState.Closed || m_donations == null
            || !afterVainClaim.IsOver || guildsManager.HasOngoingApi()
            || GameStateManager.instance?.GetGameState() != GameState.Main || UIMainView.instance?.GetCurrentPageType() == UIMainView.Page.Heroes)
        {
            return;
        }
        if (untold is var (missed, donors))
        {
            if (GameStateManager.instance.isGameStateChanging || UIMainView.instance is { isInFocus: false })
                return;
            untold = null;
            ShowDialog(missed, donors);
            return;
        }
        if (m_donations.Find(static request => request.pid == CurrentPlayer.uid && (request.GetUnclaimedCount() > 0 || request.IsDone())) is not { } own)
        {
            isClaimUseBigPopup = false;
            return;
        }
        // The dialog is for the lobby itself, not for on top of a loading screen or a chest that is being opened.
        if (isClaimUseBigPopup && UIMainView.instance is { isInFocus: false })
            return;
        isClaiming = true;
        ServerClaimDonation(guildsManager, own, OnServerClaimed);
    }
}
