using Orvane.Engine;
using Orvane.Social;
using Orvane.SocketIO.Chat;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The guild's table: its sign and name, its chat, and the button that asks for cards.</summary>
public sealed class UIGuildChat : UIMainPageSubPanel, IUnloadable
{
    public delegate void GuildChatDelegate();

    const string Asset = "GuildChat";

    public UIGuildInfo guildInfo = null!;
    public UIGuildDonationControl? guildDonationControl;
    public UIButton[] profileButtons = [];

    /// <summary>In place of the view's own.</summary>
    public UIButton? chatSubmitButton;

    public UIAnchor anchorChatView = null!;
    public UIChatView.ViewSettings chatViewSettings = null!;

    [NotCopied] UIChatView? m_chatView;
    bool m_isLoaded;

    public event GuildChatDelegate? onAttentionCountChanged;

    public static OrvAssetPrefab Prefab => new(UIMainPageSocial.Bundle, Asset);

    static GuildsSubManager? Guilds => GuildsSubManager.instance;

    public bool IsDonePreloading() => m_chatView?.IsPreloaded() == true;

    public int GetAttentionCount() => m_chatView?.GetAttentionCount() ?? 0;

    public void Preload()
    {
        if (m_chatView != null)
            return;
        m_chatView = anchorChatView.AddOrGetChild<UIChatView>()!;
        m_chatView.SetChatButton(chatSubmitButton ?? m_chatView.sendButton);
        m_chatView.Preload(chatViewSettings);
        m_chatView.onConnectionChanged += OnChatViewConnectionChanged;
    }

    public void Reload()
    {
        m_chatView?.Reload();
        OnGuildInfoChanged();
    }

    public void OnShowGuildProfile()
    {
        if (Social.GuildsSubManager.OwnGuild is { } guild)
            UIOverlayManager.instance?.OpenGuildProfile(guild.uid);
    }

    public void Unload()
    {
        if (!m_isLoaded)
            return;
        m_chatView?.Unload();
        m_chatView?.onConnectionChanged -= OnChatViewConnectionChanged;
        guildInfo.Unload();
        RemoveListeners();
        (m_chatView, m_isLoaded) = (null, false);
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (m_isLoaded)
            return;
        m_isLoaded = true;
        Preload();
        m_chatView!.PassSwipesTo(m_parentPage);
        m_chatView.testKeyboardRect = (m_parentPage as UIMainPageSocial)?.testKeyboardRect;
        m_chatView.Load();
        OnGuildInfoChanged();
        onAttentionCountChanged?.Invoke();
        AddListeners();
    }

    protected override void OnFocus()
    {
        base.OnFocus();
        m_chatView?.Reload();
    }

    protected override void OnCreated()
    {
        foreach (var button in profileButtons)
            button.onButtonClick.Add(OnProfileButtonClick);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        RemoveListeners();
    }

    void AddListeners()
    {
        ChatSubWorker.GetInstance()?.onUnreadCountChanged += OnAttnCountChanged;
        DataManager.instance?.onPlayerDataChanged += OnPlayerDataChanged;
        Guilds?.onGuildInfoChanged += OnGuildInfoChanged;
    }

    void RemoveListeners()
    {
        ChatSubWorker.GetInstance()?.onUnreadCountChanged -= OnAttnCountChanged;
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
        Guilds?.onGuildInfoChanged -= OnGuildInfoChanged;
    }

    void OnGuildInfoChanged()
    {
        if (Guilds?.guildInfo is { } guild)
            guildInfo.Load(guild, false);
        guildDonationControl?.OnOpen();
    }

    void OnAttnCountChanged(ChatSubWorker.ChatRoomType room)
    {
        if (room == ChatSubWorker.ChatRoomType.GUILD)
            onAttentionCountChanged?.Invoke();
    }

    void OnPlayerDataChanged(PlayerData? playerData)
    {
        guildDonationControl?.OnOpen();
        // The requests say how many cards the player has.
        m_chatView?.chatScroller.RefreshActiveCellViews();
    }

    void OnProfileButtonClick(UIButton button) => OnShowGuildProfile();

    void OnChatViewConnectionChanged(bool isConnected) => guildDonationControl?.GameObject.SetActive(isConnected);

    [Template(UIMainPageSocial.Bundle, Asset)]
    static GameObject Make()
    {
        var root = GameObject.WithRect(Asset).Rect.Fill().GameObject;
        root.AddComponent<UILoadable>();
        var table = root.AddComponent<UIGuildChat>();
        var head = ChatTemplates.Head(table, 232);
        table.profileButtons = [head.Pressable()];
        head.GetComponent<PressMotion>()!.Sunk = 0.98f;
        table.guildInfo = Sign(head);
        table.guildDonationControl = UIGuildDonationControl.Make(head).Right(Sizes.PlatePadding);
        table.anchorChatView = Build.Anchor(ChatTemplates.Below(head)).Fill();
        table.anchorChatView.prefab = UIChatView.Prefab;
        table.chatViewSettings = ChatTemplates.Settings(ChatSubWorker.ChatRoomType.GUILD);
        return root;
    }

    static UIGuildInfo Sign(Component head)
    {
        var icon = Build.Anchor(head, UIObjectPoolManager.ObjectType.GuildIcon, 168, 168).Left(44);
        var name = Build.Title(head, "", Letters.Heading, 580).ForPlayers().Left(232, 42);
        var members = Build.Chip(head, new(Look.Piece("Sign_Friends")), Letters.Caption).Left(228, -38).Number;
        members.format = "{0}/{1}";
        members.SetValueCount(2);
        var trophies = Build.Chip(head, Goods.Thing("Trophy", 0), Letters.Caption).Left(464, -38).Number;
        var top = head.GameObject;
        UIGuildInfo[] parts =
        [
            top.AddComponent<UIGuildInfoIcon>(part => part.anchorIcon = icon),
            top.AddComponent<UIGuildInfoName>(part => part.nameText = name),
            top.AddComponent<UIGuildInfoStats>(part => part.memberCountText = members),
            top.AddComponent<UIGuildInfoTrophies>(part => part.trophiesText = trophies),
        ];
        return top.AddComponent<UIGuildInfoList>(list => list.infos = parts);
    }
}
