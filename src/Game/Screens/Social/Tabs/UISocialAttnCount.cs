using Orvane.Engine;
using Orvane.Mordrel.Gifts;
using Orvane.Social;
using Orvane.SocketIO.Chat;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using static Orvane.SocketIO.Chat.ChatSubWorker;

namespace Orvane.UI.MetaUI;

/// <summary>A badge with the sum of what waits in the chosen places: unread lines, the guild's mails, the player's own, and gifts.</summary>
public sealed class UISocialAttnCount : Component, IUIOverlayLoadable
{
    [Flags]
    public enum AttentionType { GlobalChat = 1, Guild = 2, Mail = 4, Gifts = 8 }

    public AttentionType attnType;
    public UIAnchor? anchorAttnCount;
    public UIAttention? uiAttn;

    /// <summary>For a badge without a number.</summary>
    public UIAnchor? anchorStaticAttn;

    static GuildsSubManager? Guilds => GuildsSubManager.instance;

    public static UISocialAttnCount On(Component button, AttentionType sources)
    {
        var anchor = Build.AttentionAnchor(button);
        return button.GameObject.AddComponent<UISocialAttnCount>(badge => (badge.attnType, badge.anchorAttnCount) = (sources, anchor));
    }

    public static int Count(AttentionType sources)
    {
        int count = 0;
        var chat = GetInstance();
        if (sources.HasFlag(AttentionType.GlobalChat) && chat?.IsConnected() == true && MetaSettingsData.Settings.isGlobalChatEnabled)
            count += chat.GetUnreadMessages(ChatRoomType.GLOBAL);
        if (sources.HasFlag(AttentionType.Guild) && chat != null && Guilds is { guildInfo: not null } guilds)
            count += chat.GetUnreadMessages(ChatRoomType.GUILD) + guilds.GetMailCountAfterTime(chat.GetLastReadTime(ChatRoomType.GUILD));
        if (sources.HasFlag(AttentionType.Mail))
            count += MailboxManager.instance?.GetMailCount() ?? 0;
        if (sources.HasFlag(AttentionType.Gifts))
            count += GiftManager.instance?.GetAllGiftCount() ?? 0;
        return count;
    }

    public void Load()
    {
        int count = Count(attnType);
        if (anchorAttnCount != null)
            UIAttention.ShowOn(anchorAttnCount, count);
        uiAttn?.SetCount(count);
        anchorStaticAttn?.AddOrRemoveChild(count > 0);
    }

    public void Unload()
    {
        anchorAttnCount?.RemoveChild();
        anchorStaticAttn?.RemoveChild();
    }

    /// <summary>To all sources alike: counting again is cheap, and they seldom speak.</summary>
    public void AddListeners()
    {
        GetInstance()?.onUnreadCountChanged += OnChatCountChanged;
        GetInstance()?.onConnectionStatusChanged += Load;
        Guilds?.onGuildMailChanged += Load;
        MailboxManager.instance?.onUnreadCountChanged += Load;
        GiftManager.instance?.onGiftsChanged += Load;
    }

    public void RemoveListeners()
    {
        GetInstance()?.onUnreadCountChanged -= OnChatCountChanged;
        GetInstance()?.onConnectionStatusChanged -= Load;
        Guilds?.onGuildMailChanged -= Load;
        MailboxManager.instance?.onUnreadCountChanged -= Load;
        GiftManager.instance?.onGiftsChanged -= Load;
    }

    public void OnChatCountChanged(ChatRoomType room) => Load();
    public void OnFriendsUpdated() => Load();
    public void OnFriendLinkUpdated(string? friendId) => Load();

    public void OnOverlayLoad()
    {
        RemoveListeners();
        Load();
        AddListeners();
    }

    public void OnOverlayUnload()
    {
        RemoveListeners();
        Unload();
    }

    // A page of the lobby is made long after the lobby has opened.
    protected override void OnEnabled() => OnOverlayLoad();

    protected override void OnDisabled() => RemoveListeners();
}
