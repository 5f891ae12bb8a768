using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Social;
using Orvane.SocketIO.Chat;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using static Orvane.UI.MetaUI.UIButtonOptionsMenu;

namespace Orvane.UI.MetaUI;

/// <summary>One line in a chat's list: its words and its age, on a plate as high as they need. The words are never read as markup.</summary>
public class UIChatMessage : ScrollerCellView
{
    public delegate void SelectionDelegate(int dataIndex);

    public Label? msgText;
    public LocalizedLabel? timeText;

    /// <summary>The whole line: a tap opens its menu, holding it copies it.</summary>
    public UIButton? copyButton;

    /// <summary>Grows with the words, and is so much higher than they are.</summary>
    public RectTransform plate = null!;
    public float padding;

    [NotCopied] public SelectionDelegate? onSelected;

    [NotCopied] protected ChatMessage? m_msg;

    long shownAge;

    public ChatMessage? msg => m_msg;

    protected static GuildsSubManager? Guilds => GuildsSubManager.instance;

    public virtual void SetMessage(ChatMessage? message)
    {
        if (message == null)
            return;
        (m_msg, shownAge) = (message, -1);
        UpdateText(message);
        UpdateTimeUI();
        Fit();
    }

    /// <summary>Measured once, and then kept with the line.</summary>
    public virtual float GetSize(ChatMessage? message)
    {
        if (message == null)
            return 0;
        UpdateText(message);
        if (message.GetCellSize() <= 0)
            RecalculateSize(message);
        return message.GetCellSize();
    }

    public virtual string? GetSenderString(string? senderName, uint senderId) => senderName;

    public virtual void RecalculateSize(ChatMessage message) => message.SetCellSize(cellSize = Fit());

    public void UpdateText(ChatMessage message) => SetMessageText(
        message.locMsg?.ToString() ?? message.filteredMsg ?? ChatSubWorker.GetInstance()?.FilterMessage(message),
        message.roomType, message.name, message.playerId);

    public void SetMessageText(string? text, ChatSubWorker.ChatRoomType room, string? senderName, uint senderId) => msgText?.Text = text ?? "";

    public void UpdateTimeUI()
    {
        if (timeText == null || m_msg == null)
            return;
        // Written anew only when it would read differently: ages are counted up, so that is a second after each full minute.
        var age = TimeUtil.GetServerTimeNow() - m_msg.time;
        long minutes = Math.Max(0, (long)age.TotalSeconds - 1) / 60;
        if (minutes != shownAge)
        {
            shownAge = minutes;
            timeText.Term = new("Chat/TimeAgo", (object?[])[TimeUtil.GetTimeSpanString(age, TimeUtil.TimeSpanFormat.SingleLetterClosest)]);
        }
    }

    /// <summary>For a line that has just been said.</summary>
    public void Arrive()
    {
        Tween.Value(this, 0.85f, 1, 0.3, scale => plate.Scaled(scale)).Ease(Ease.OutBack);
        AudioManagerMeta.PlaySFX(SFX.BubbleBounce);
    }

    public void OnCopyButtonClick()
    {
        if (m_msg == null)
            return;
        onSelected?.Invoke(dataIndex);
        OnButtonClick();
    }

    public virtual void OnButtonClick() => OpenMenu(null);

    public void OnCopyMessage()
    {
        // Ends the press, so that letting go is no tap.
        copyButton?.Enabled = false;
        copyButton?.Enabled = true;
        if (msgText?.Text is not { Length: > 0 } words)
            return;
        Clipboard.Text = words;
        UIUtil.AddFloatingText("Common/CopiedToClipboard");
    }

    /// <summary>Sizes the plate for the words, and says how high the cell must be.</summary>
    protected virtual float Fit()
    {
        float width = msgText!.Rect.Size.X, height = msgText.HeightFor(width);
        msgText.Size(width, height);
        plate.SetHeight(height + padding);
        return height + padding;
    }

    protected void OpenMenu(Action? showProfile)
    {
        if (UIOverlayManager.instance?.CreateOptionsMenu() is not { } menu)
            return;
        if (menu.isOpen)
            menu.CloseInstant();
        menu.ClearOptions();
        menu.SetTarget("ChatMessage_Message", copyButton?.GameObject.Rect, closeOnInputUp: false, MenuPosition.Below);
        if (showProfile != null)
            menu.AddOption(ScriptLocalization.PlayerProfile.ViewProfile, showProfile, ButtonType.Yellow);
        menu.AddOption(ScriptLocalization.Chat.CopyMessage, OnCopyMessage);
        menu.Open();
    }

    protected override void OnCreated()
    {
        copyButton?.onHold.Add(OnCopyMessage);
        copyButton?.onClick.Add(OnCopyButtonClick);
    }

    protected override void OnLateUpdate() => UpdateTimeUI();
}

/// <summary>A word from the game itself, on a tag no wider than it needs.</summary>
public sealed class UIChatMessageSystem : UIChatMessage
{
    protected override float Fit()
    {
        float height = base.Fit();
        plate.SetSize(Math.Min(msgText!.PreferredWidth, msgText.Rect.Size.X) + Sizes.PlatePadding * 2, height);
        return height;
    }
}

/// <summary>Somebody asks to join, or the guild's lead may be claimed: a line that waits for a yes or a no.</summary>
public sealed class UIChatMessageGuildMail : UIChatMessage
{
    public UIPlayerProfile uiPlayerProfile = null!;
    public UIButton acceptButton = null!, rejectButton = null!;

    public override void SetMessage(ChatMessage? message)
    {
        base.SetMessage(message);
        if (message?.mail is not { } mail)
            return;
        uiPlayerProfile.GameObject.SetActive(mail.fromPID != 0);
        uiPlayerProfile.SetPlayer(mail.fromPID);
        rejectButton.buttonText?.Text = (StringParamLoc)(mail.type == nameof(Mail.MailType.GCLAIMLEADER) ? "Common/RemindLater" : "Word/Reject");
    }

    public void OnAcceptButtonClick()
    {
        if (m_msg?.mail is { } mail)
            Guilds?.AcceptGuildMail(mail, null);
    }

    public void OnRejectButtonClick()
    {
        if (m_msg?.mail is { } mail)
            Guilds?.RejectGuildMail(mail, null);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        acceptButton.onClick.Add(OnAcceptButtonClick);
        rejectButton.onClick.Add(OnRejectButtonClick);
    }
}
