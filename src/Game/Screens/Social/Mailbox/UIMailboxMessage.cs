using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

public delegate void MessageDelegate(Mail mail);

/// <summary>A mail's place in the list. Its content is made a moment later, so that the rows arrive one by one.</summary>
public sealed class UIMailboxMessageCell : ScrollerCellView
{
    public UIWidgetLoadDelay mailboxMessageWidget = null!;
    [NotCopied] public MessageDelegate? onOpen;

    [NotCopied] internal UIMailboxMessagesView? list;

    [NotCopied] UIMailboxMessage? m_uiMailboxMessage;
    [NotCopied] Mail? m_mail;

    public void SetMessage(Mail mail, float delayTime)
    {
        m_mail = mail;
        mailboxMessageWidget.LoadWithDelayTime(delayTime, OnMessageLoadDone);
    }

    /// <summary>A late press on a row that shows another mail by now is ignored.</summary>
    public void OnOpen(Mail mail)
    {
        if (mail == m_mail)
            onOpen?.Invoke(mail);
    }

    public override void RefreshCellView() => m_uiMailboxMessage?.RefreshCellView();

    public override void OnVisibilityChanged() => m_uiMailboxMessage?.OnVisibilityChanged(active);

    public override void Unload()
    {
        m_uiMailboxMessage?.Unload();
        mailboxMessageWidget.Unload();
        m_uiMailboxMessage = null;
    }

    internal static UIMailboxMessageCell Make()
    {
        var root = GameObject.WithRect("Mail").Rect.SetSize(Sizes.Column, Sizes.TallRow).GameObject;
        var host = root.AddComponent<UIWidgetLoadDelay>(made =>
            (made.anchorWidget, made.widgetPrefab) = (root.AddComponent<UIAnchor>(), UIMailboxMessage.Prefab));
        return root.AddComponent<UIMailboxMessageCell>(cell => cell.mailboxMessageWidget = host);
    }

    void OnMessageLoadDone(UIWaitToLoadWidget host, GameObject content, Dictionary<string, object?>? args)
    {
        if ((m_uiMailboxMessage = content.GetComponent<UIMailboxMessage>()) is not { } message)
            return;
        (message.list, message.onOpen) = (list, OnOpen);
        message.SetMessage(m_mail!);
        message.OnVisibilityChanged(active);
    }
}

/// <summary>One mail in a row: its picture, who wrote it and when, and how it begins.</summary>
public sealed class UIMailboxMessage : UILoadable, IUnloadable
{
    const string Asset = "MailboxMessage";

    public UIMailIcon mailIcon = null!;
    public UIAnchor newAnchor = null!;
    public LocalizedLabel messageText = null!, senderText = null!, timeText = null!, openText = null!;
    public UIButton openButton = null!;
    [NotCopied] public MessageDelegate? onOpen;

    [NotCopied] internal UIMailboxMessagesView? list;

    [NotCopied] Mail? m_mail;
    bool m_isVisible;
    DateTimeOffset ageIsGoodUntil;

    public static OrvAssetPrefab Prefab => new(UIMailboxView.Bundle, Asset);

    /// <summary>Plain text all three, since players' names are in them.</summary>
    public static void Write(Mail mail, LocalizedLabel message, LocalizedLabel sender, LocalizedLabel age) =>
        (message.Text, sender.Text, age.Term) = (mail.msg.ToString(), mail.GetSenderText().ToString(), AgeOf(mail));

    public void SetMessage(Mail mail)
    {
        (m_mail, ageIsGoodUntil, openText.Term) = (mail, default, "Word/OpenMail");
        Write(mail, messageText, senderText, timeText);
        openButton.Toned(mail.IsHaveChests() ? Tone.Green : Tone.Blue);
        RefreshCellView();
    }

    public void UpdateTimeUI()
    {
        if (m_mail == null)
            return;
        timeText.Term = AgeOf(m_mail);
        ageIsGoodUntil = ServerTime.Now + TimeSpan.FromSeconds(ServerTime.Now - m_mail.createdAt < TimeSpan.FromMinutes(1) ? 1 : 20);
    }

    public void RefreshCellView()
    {
        if (m_mail == null)
            return;
        UIAttention.ShowOn(newAnchor, (list == null ? m_mail.IsNew() : list.IsNew(m_mail)) ? 1 : 0);
        mailIcon.Load(m_mail);
    }

    public void OnVisibilityChanged(bool isVisible) => m_isVisible = isVisible;

    public void Unload()
    {
        mailIcon.Unload();
        newAnchor.Unload();
    }

    protected override void OnLateUpdate()
    {
        if (m_isVisible && ServerTime.Now >= ageIsGoodUntil)
            UpdateTimeUI();
    }

    static StringParamLoc AgeOf(Mail mail) =>
        new("Chat/TimeAgo", [TimeUtil.GetTimeSpanString(ServerTime.Now - mail.createdAt, TimeUtil.TimeSpanFormat.SingleLetterClosest)]);

    void Open()
    {
        if (m_mail != null)
            onOpen?.Invoke(m_mail);
    }

    [Template(UIMailboxView.Bundle, Asset)]
    static GameObject Make()
    {
        const float side = 200, wordsAt = Sizes.RowPadding * 2 + side, width = Sizes.Column - wordsAt - Sizes.Quarter - Sizes.RowPadding * 2;
        var message = GameObject.WithRect(Asset).Rect.SetSize(Sizes.Column, Sizes.TallRow).GameObject.AddComponent<UIMailboxMessage>();
        var row = Build.Row(message, Tone.Dark, Sizes.TallRow).Arriving();
        message.mailIcon = UIMailIconMarked.Make(row, side).Left(Sizes.RowPadding);
        message.newAnchor = Build.Anchor(message.mailIcon, UIObjectPoolManager.ObjectType.AttentionStaticRound, 76, 76).At(0, 1).Place(-20, 20);
        message.senderText = Build.Title(row, "", Letters.Label, width).ForPlayers().Left(wordsAt, 68);
        message.messageText = Build.Paragraph(row, "", width, Look.Pale).ForPlayers().Size(width, 128).Left(wordsAt, -40);
        message.timeText = Build.Note(row, "", maxWidth: Sizes.Quarter).Right(Sizes.Margin, 72);
        message.openButton = Build.Button(row, Tone.Blue, "Word/OpenMail", message.Open, Sizes.Quarter, Sizes.Small).Right(Sizes.RowPadding, -36);
        message.openText = (LocalizedLabel)message.openButton.buttonText!;
        return message.GameObject;
    }
}
