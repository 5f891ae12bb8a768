/*
 * Answers guild mail by its type: the accepting and rejecting methods test the mail with IsClaim
 * or CanAnswer, then call the server or refuse. The offer to take over the lead is made here
 * instead, by CheckAndInsertClaimGuildLeaderMail, which adds it to a list before that list is
 * stored and keeps it in claimMail between lists. Refusing the offer calls no server: the guild
 * and the time go into the preferences, where IsCanShowAFKLeadershipClaimByLastRejectAt looks
 * before the offer is made again.
 */
using System.Globalization;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.Social;

/// <summary>Answers to invitations and to requests to join; and the one mail that is written here, the offer to replace a leader who stays away.</summary>
public sealed partial class GuildsSubManager
{
    /// <summary>
    /// There is one pair of keys, so a refusal in a second guild overwrites that of the first.
    /// </summary>
    const string RejectedGuildKey = "GuildsSubManager.RejectAFKLeaderClaim.gid", RejectedAtKey = "GuildsSubManager.RejectAFKLeaderClaim.rejectAt";

    /// <summary>It keeps its first time, or it would count as new after every list.</summary>
    Mail? claimMail;

    public void AcceptPersonalMail(Mail? mail, Action<string?>? doneCallback = null)
    {
        if (!CanAnswer(mail, Mail.MailType.GINVITE, doneCallback))
            return;
        if (m_guildInfo == null)
        {
            ServerInviteAccept(mail!.id, Report("Word/Accept", doneCallback, OpenJoinWelcomeDialog));
            return;
        }
        HandleError(GUILDERRORS.ALREADY_IN_GUILD, default, UIDialogGeneric.Mode.Alert);
        doneCallback?.Invoke("Already in guild");
    }

    public void RejectPersonalMail(Mail? mail, Action<string?>? doneCallback = null)
    {
        if (CanAnswer(mail, Mail.MailType.GINVITE, doneCallback))
            ServerInviteReject(mail!.id, Report("Word/Reject", doneCallback));
    }

    public void AcceptGuildMail(Mail? mail, Action<string?>? doneCallback = null)
    {
        // The claim is tested first because CanAnswer lets only GJOIN through here and would turn
        // it down. A null mail is no claim, so it falls to CanAnswer, which reports it.
        if (IsClaim(mail))
            ServerAFKLeaderTransfer(Report("Word/Accept", doneCallback));
        else if (CanAnswer(mail, Mail.MailType.GJOIN, doneCallback))
            ServerAcceptJoinRequest(mail!.id, Report("Word/Accept", doneCallback));
    }

    public void RejectGuildMail(Mail? mail, Action<string?>? doneCallback = null)
    {
        if (IsClaim(mail))
            ClientRejectAFKLeaderTransfer();
        else if (CanAnswer(mail, Mail.MailType.GJOIN, doneCallback))
            ServerRejectJoinRequest(mail!.id, Report("Word/Reject", doneCallback));
    }

    public void OpenPersonalMail(Mail? mail)
    {
        if (mail == null)
            OrvDebug.LogWarning("[GuildsManager].OpenMail(): Null mail");
        else if (mail.GetMailType() != Mail.MailType.GINVITE)
            Log.Error("[GuildsManager] Unsupported mail type");
        else if (ABTestManager.Current.guildInviteDialogPrefab == null)
            OrvDebug.LogWarning("[GuildsManager] Null guild invite dialog prefab");
        else if (mail.IsFromGuild())
            UIOverlayManager.Open<UIMailGuildInviteDialog>(ABTestManager.Current.guildInviteDialogPrefab, dialog => dialog.Initialize(mail));
    }

    /// <summary>The list to keep: with the offer at its end, if the player may take the lead.</summary>
    public List<Mail>? CheckAndInsertClaimGuildLeaderMail(List<Mail>? letters)
    {
        // Without a guild, a member record or GuildsData there is no offer: comparing with true
        // turns a null answer down as well. Past this test m_guildInfo is not null.
        if (m_guildInfo?.GetGuildMember(CurrentPlayer.uid) is not { } me || !IsCanShowAFKLeadershipClaimByLastRejectAt()
            || GuildsData.GetData()?.IsCanClaimLeader(me, m_guildInfo.leaderLastOnlineAt, ServerTime.Now) != true)
        {
            // Forgotten here, so that a later offer starts with a new createdAt.
            claimMail = null;
            return letters;
        }
        // A null claimMail differs from every id, so the first offer is made here too; for the
        // same guild the old one stays, with its createdAt.
        if (claimMail?.gid != IdOf(m_guildInfo))
            claimMail = new() { gid = IdOf(m_guildInfo), type = nameof(Mail.MailType.GCLAIMLEADER), msg = "Guild/ClaimLeader", createdAt = ServerTime.Now };
        letters ??= [];
        // A list that is handed in again may already hold the offer and must not get a second.
        if (!letters.Exists(IsClaim))
            letters.Add(claimMail!);
        return letters;
    }

    /// <summary>
    /// True if another guild was refused last, if no time can be read, or if the wait is over.
    /// Refused at 1000 with a wait of 600, the offer is still hidden at 1599 (599 &gt;= 600 is
    /// false) and may return at 1600. Without GuildsData the last comparison is with null and gives
    /// false.
    /// </summary>
    public bool IsCanShowAFKLeadershipClaimByLastRejectAt() =>
        OrvPlayerPrefsUtil.GetInt(RejectedGuildKey, isCurAccountOnly: false) != (int)IdOf(m_guildInfo)
        || !long.TryParse(OrvPlayerPrefsUtil.GetString(RejectedAtKey, isCurAccountOnly: false), CultureInfo.InvariantCulture, out long rejectedAt)
        || ServerTime.Now.ToUnixTimeSeconds() - rejectedAt >= GuildsData.GetData()?.afkLeaderClaimRemindMeSec;

    public void ClientRejectAFKLeaderTransfer()
    {
        OrvDebug.LogWarning("[GuildsSubManager].ClientAFKLeaderTransferReject");
        OnRejectAFKLeadershipClaim();
    }

    /// <summary>The offer stays away from this device for some days.</summary>
    public void OnRejectAFKLeadershipClaim()
    {
        if (m_guildInfo?.profile is not { } guild)
            return;
        // Saved before the mail is removed: RemoveClaimMail raises onGuildMailChanged, and a
        // listener may ask at once whether the offer can be shown. The cast to int must stay the
        // same as in the reading.
        OrvPlayerPrefsUtil.SetInt(RejectedGuildKey, (int)guild.uid, isCurAccountOnly: false);
        OrvPlayerPrefsUtil.SetString(RejectedAtKey, ServerTime.Now.ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture), isCurAccountOnly: false);
        RemoveClaimMail();
    }

    static bool IsClaim(Mail? mail) => mail?.type == nameof(Mail.MailType.GCLAIMLEADER);

    /// <summary>
    /// True means that the mail is not null, on which mail! in the callers rests. A wrong type is
    /// told to the caller through done.
    /// </summary>
    static bool CanAnswer(Mail? mail, Mail.MailType expected, Action<string?>? done)
    {
        if (mail == null)
        {
            UIUtil.AddFloatingText("Word/Error");
            Log.Error("[GuildsManager] Null mail");
            return false;
        }
        if (mail.GetMailType() == expected)
            return true;
        done?.Invoke("Unsupported mail type");
        return false;
    }

    void RemoveClaimMail()
    {
        // With no list this compares null with 0, which is false, so listeners hear only of a real
        // removal.
        if (m_mails?.RemoveAll(IsClaim) > 0)
            OnGuildMailChanged();
    }
}
