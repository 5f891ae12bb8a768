using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Social;
using Orvane.SocketIO.Chat;
using Orvane.Zarkona;
using static Orvane.SocketIO.Chat.ChatSubWorker;

namespace Orvane.UI.MetaUI;

/// <summary>One room of the chat: its lines, a field to write in, and word of the connection. It follows new lines while the reader is at the end.</summary>
public sealed partial class UIChatView : UILoadable, IUnloadable
{
    public delegate void InputStateDelegate(bool isKeyboardDisplayed);
    public delegate void ConnectionChangedDelegate(bool isConnected);

    /// <summary>What a host has its view show: the room, and a template for each kind of line.</summary>
    public sealed class ViewSettings
    {
        public Color roomColor = Color.White;
        public ChatRoomType roomType;
        public UIChatMessage? uiSysMsgPrefab, uiMyMsgPrefab, uiPlayerMsgPrefab, uiGuildMailPrefab, uiDonationRequestPrefab;

        /// <summary>Unseen copies, which measure the lines.</summary>
        [NotCopied] public UIChatMessage? uiSysMsgInstance, uiMyMsgInstance, uiPlayerMsgInstance, uiGuildMailInstance, uiDonationRequestInstance;
    }

    public ChatRoomType roomType;
    public Label? roomTypeText;

    /// <summary>In the guild's room, its mails and requests for cards stand among the lines.</summary>
    public bool showGuildMail = true;

    public GameObject connectionPanel = null!, connectSpinner = null!;
    public LocalizedLabel connectText = null!;
    public Button? reconnectButton;
    public GameObject[] deactivatePanelsWhenDisconnected = [];

    [NotCopied] ViewSettings? m_settings;
    bool m_isLoaded;

    public event InputStateDelegate? onInputStateChanged;
    public event ConnectionChangedDelegate? onConnectionChanged;

    public static OrvAssetPrefab Prefab => new(UIMainPageSocial.Bundle, ChatTemplates.View);

    static ChatSubWorker? Chat => GetInstance();

    static GuildsSubManager? Guilds => GuildsSubManager.instance;

    bool HasGuildLines => roomType == ChatRoomType.GUILD && showGuildMail;

    public bool IsPreloaded() => chatScroller.dataSource != null;

    public bool IsLoaded() => m_isLoaded && IsPreloaded() && (!HasGuildLines || m_mailMessages != null && m_donationMessages != null);

    public int GetAttentionCount() => Chat?.GetUnreadMessages(roomType) ?? 0;

    public void Preload(ViewSettings settings)
    {
        if (msgInputField?.placeholder is LocalizedLabel hint)
            hint.Term = new("Chat/TypeHere", (object?[])[msgInputField.characterLimit]);
        (m_settings, roomType) = (settings, settings.roomType);
        roomTypeText?.Text = new StringParamLoc("Chat/RoomType", (object?[])[GetRoomTypeName(roomType)]);
        roomTypeText?.Color = settings.roomColor;
        PrepareCells(settings);
    }

    public void Load()
    {
        if (m_settings == null)
        {
            Log.Error("[UIChatView] Not preloaded yet", this);
            return;
        }
        if (!m_isLoaded)
        {
            m_isLoaded = true;
            ForgetWordsForAnotherGuild();
            AddListeners();
            OnConnectionChanged();
            Reload();
            UpdateInputFieldSizeByKeyboard(isShown: false, isInstant: true, isForced: true);
        }
        chatScroller.scrollPositionFactor = 1;
        MarkRead();
    }

    public void Reload() => OnMessageHistoryUpdateHelper(roomType, keepPosition: false);

    public void SwitchSettings(ViewSettings? settings)
    {
        if (settings == null || settings.roomType == roomType)
            return;
        Preload(settings);
        Reload();
    }

    public void Unload()
    {
        if (!m_isLoaded)
            return;
        RemoveListeners();
        m_isLoaded = m_reloadData = m_reloadKeepPosition = false;
        m_chatButton = null;
        if (chatScroller != null)
            chatScroller.Unload();
    }

    /// <summary>A drag sideways turns the lobby's pages.</summary>
    public void PassSwipesTo(UIMainPageBase? page) => page?.TakeSwipesOf(chatScroller);

    /// <summary>The connection's service does that by itself.</summary>
    public void OnReconnectButtonClick() { }

    protected override void OnCreated()
    {
        reconnectButton?.Clicked.Add(OnReconnectButtonClick);
        scrollToBotButton?.Clicked.Add(ScrollToBottom);
        chatScroller.onScrolled.Add(OnScrolled);
        inputFieldKeyboard?.onKeyboardVisibilityChanged.Add(OnKeyboardVisibilityChanged);
        msgInputField?.onEndEdit.Add(OnMessageInputEnded);
        // The next line usually follows.
        msgInputField?.onEnterKey.Add(msgInputField.ActivateInputField);
    }

    protected override void OnEnabled() => MarkRead();

    protected override void OnDestroyed() => RemoveListeners();

    // Whatever the room: it may be switched, and each handler minds which it is.
    void AddListeners()
    {
        Chat?.onNewMessage += OnNewMessage;
        Chat?.onMessageHistoryUpdated += OnMessageHistoryUpdated;
        Chat?.onConnectionStatusChanged += OnConnectionChanged;
        Guilds?.onGuildMailChanged += OnGuildMailChanged;
        GuildDonationSubWorker.GetInstance()?.onGuildDonationsChanged += OnDonationChanged;
        GuildDonationSubWorker.GetInstance()?.onDonationUpdated += OnDonationUpdated;
    }

    void RemoveListeners()
    {
        Chat?.onNewMessage -= OnNewMessage;
        Chat?.onMessageHistoryUpdated -= OnMessageHistoryUpdated;
        Chat?.onConnectionStatusChanged -= OnConnectionChanged;
        Guilds?.onGuildMailChanged -= OnGuildMailChanged;
        GuildDonationSubWorker.GetInstance()?.onGuildDonationsChanged -= OnDonationChanged;
        GuildDonationSubWorker.GetInstance()?.onDonationUpdated -= OnDonationUpdated;
        m_chatButton?.Clicked.Remove(OnChatButtonClick);
    }

    /// <summary>What comes while another tab is in front has not been read.</summary>
    void MarkRead()
    {
        if (m_isLoaded && IsActiveAndEnabled)
            Chat?.UpdateLastReadTime(roomType);
    }

    void OnNewMessage(ChatMessage message)
    {
        if (message.roomType != roomType)
            return;
        OrvDebug.LogFormat("[UIChatView] New Msg ({0}) [{1}] {2}: {3}", TimeUtil.ToLocalTimeString(message.time), roomType, message.playerId, message.msg);
        arriving = IsActiveAndEnabled ? message : null;
        ShowNews();
        OnMessageHistoryUpdateHelper(roomType, keepPosition: true);
    }

    void OnMessageHistoryUpdated(ChatRoomType room) => OnMessageHistoryUpdateHelper(room, keepPosition: false);

    void OnMessageHistoryUpdateHelper(ChatRoomType room, bool keepPosition)
    {
        if (room != roomType || !m_isLoaded)
            return;
        UpdateGuildMail(keepPosition);
        UpdateDonationMessages(keepPosition);
        ReloadData(keepPosition);
        MarkRead();
    }

    void OnConnectionChanged()
    {
        bool isConnected = Chat?.IsConnected() == true;
        connectionPanel.SetActive(!isConnected);
        connectSpinner.SetActive(!isConnected);
        connectText.Term = "Chat/Reconnecting";
        reconnectButton?.GameObject.SetActive(false);
        foreach (var panel in deactivatePanelsWhenDisconnected)
            panel.SetActive(isConnected);
        m_chatButton?.GameObject.SetActive(isConnected);
        onConnectionChanged?.Invoke(isConnected);
    }
}
