using Orvane.Engine;
using Orvane.Social;
using static Orvane.SocketIO.Chat.ChatSubWorker;

namespace Orvane.UI.MetaUI;

/// <summary>The field: sending what was written, and making room for a keyboard that would cover it.</summary>
public sealed partial class UIChatView
{
    public enum KeyboardResizeMode { MoveBottom = 0, MoveTop = 1, MoveAll = 2 }

    /// <summary>What moves for the keyboard, and where that rests.</summary>
    public RectTransform chatPanel = null!, chatRefRect = null!;

    public float panelEaseTime = 0.5f;
    public Ease panelEase = Ease.OutQuad;
    public KeyboardResizeMode keyboardResizeMode;

    /// <summary>Stands for the keyboard where none is on the screen.</summary>
    [NotCopied] public RectTransform? testKeyboardRect;

    public UIWidget? msgInputPanel;
    public UIInputField? msgInputField;
    public InputFieldKeyboardTrigger? inputFieldKeyboard;

    /// <summary>Beside the field, for a host that has no button of its own.</summary>
    public Button? sendButton;

    [NotCopied] Button? m_chatButton;
    [NotCopied] Tween? m_chatPanelTweener;
    bool m_isKeyboardDisplayed, isPanelMoved;

    /// <summary>Whom the words in the field are for.</summary>
    uint guildWrittenTo;

    public void SetChatButton(Button? button)
    {
        if (button == null)
            return;
        m_chatButton?.Clicked.Remove(OnChatButtonClick);
        (m_chatButton = button).Clicked.Add(OnChatButtonClick);
    }

    /// <summary>Its press has taken the focus from the field, and that has sent the line.</summary>
    public void OnChatButtonClick()
    {
        // Words that were left there when a dialog or a lost line ended the writing.
        if (msgInputField is { isFocused: false, text.Length: > 0 })
        {
            Send(msgInputField.text);
        }
        else if (msgInputField is { isFocused: false })
        {
            msgInputField.ActivateInputField();
            UpdateInputFieldSizeByKeyboard(isShown: true);
        }
    }

    public void OnMessageInputEnded(string text)
    {
        UpdateInputFieldSizeByKeyboard(isShown: false);
        // The escape key puts back the words that the field began with, and those are not meant to go.
        if (msgInputField?.wasCanceled != true)
            Send(text);
    }

    public void OnKeyboardVisibilityChanged(bool isVisible) => UpdateInputFieldSizeByKeyboard(isVisible);

    public void OnTouchScreenKeyboardStatusChanged(ScreenKeyboard.Status status) => UpdateInputFieldSizeByKeyboard(status == ScreenKeyboard.Status.Visible);

    /// <summary>What somebody was writing when a guild sent them away is not for the next one.</summary>
    void ForgetWordsForAnotherGuild()
    {
        if (roomType != ChatRoomType.GUILD || GuildsSubManager.OwnGuild is not { } guild || guild.uid == guildWrittenTo)
            return;
        guildWrittenTo = guild.uid;
        msgInputField?.text = "";
    }

    void Send(string text)
    {
        if (string.IsNullOrWhiteSpace(text) || m_isLoaded && Chat?.SendChatMessage(text, roomType) == true)
            msgInputField?.text = "";
    }

    void UpdateInputFieldSizeByKeyboard(bool isShown, bool isInstant = false, bool isForced = false)
    {
        if (isShown == m_isKeyboardDisplayed && !isForced)
            return;
        m_isKeyboardDisplayed = isShown;
        float keyboardTop = ScreenKeyboard.isSupported ? UIUtil.GetKeyboardHeight(true) : testKeyboardRect == null ? 0 : testKeyboardRect.GetScreenRect().Max.Y;
        if (isShown && keyboardTop > chatPanel.GetScreenRect().Min.Y)
            MovePanel(keyboardTop, isInstant);
        else if (!isShown && isPanelMoved)
            MovePanel(chatRefRect.GetScreenRect().Min.Y, isInstant);
        // A keyboard on the screen has a line of its own.
        if (ScreenKeyboard.isSupported)
            msgInputPanel?.canvasGroup.Alpha = isShown ? 0 : 1;
        onInputStateChanged?.Invoke(isShown);
    }

    void MovePanel(float bottom, bool isInstant)
    {
        m_chatPanelTweener?.Stop();
        isPanelMoved = m_isKeyboardDisplayed;
        if (isInstant)
            OnChatPanelSizeUpdate(bottom);
        else
            m_chatPanelTweener = Tween.Value(this, chatPanel.GetScreenRect().Min.Y, bottom, panelEaseTime, OnChatPanelSizeUpdate).Ease(panelEase);
    }

    void OnChatPanelSizeUpdate(float y)
    {
        var rest = chatRefRect.GetScreenRect();
        float bottom = keyboardResizeMode == KeyboardResizeMode.MoveTop ? rest.Min.Y : y;
        float top = keyboardResizeMode == KeyboardResizeMode.MoveBottom ? rest.Max.Y : y + rest.Size.Y;
        chatPanel.MatchTransform(new Rect(rest.Min.X, bottom, rest.Size.X, top - bottom));
        if (m_isLoaded)
            chatScroller.scrollPositionFactor = 1;
    }
}
