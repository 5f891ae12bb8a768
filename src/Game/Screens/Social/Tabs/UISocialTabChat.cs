/*
 * Shows the global chat room below a header with the player's name, level and profile button.
 * Dress fills the widget fields that Load relies on. Load fills the header from CurrentPlayer and
 * asks the host for the chat view, which comes through OnChatViewLoadDone; until then m_chatView
 * is null, the attention count is 0 and OnDisplay has nothing to reload. Unread changes arrive
 * through AddListeners and leave as the tab's own attention event.
 */
using Orvane.Engine;
using Orvane.SocketIO.Chat;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Everybody's room, under the name that the player speaks by.</summary>
public sealed class UISocialTabChat : UISocialTab
{
    public UIPlayerInfoName playerName = null!;
    public UIPlayerInfoLevel playerLevel = null!;
    public UIPlayerProfile playerProfile = null!;
    public UIWidgetLoadDelay chatViewLoadWidget = null!;
    public UIChatView.ViewSettings chatViewSettings = null!;

    [NotCopied] UIChatView? m_chatView;

    public override bool IsLocked() => !MetaSettingsData.Settings.isGlobalChatEnabled;

    public override int GetAttentionCount() => m_chatView?.GetAttentionCount() ?? 0;

    public override void Load()
    {
        if (m_isLoaded)
            return;
        // The base sets m_isLoaded, so a second call stops above even while the chat view is still
        // on its way.
        base.Load();
        if (IsLocked())
            return;
        if (!chatViewLoadWidget.IsLoaded())
            LoadContent<UIChatView>(chatViewLoadWidget, OnChatViewLoadDone);
        Reload();
        OnAttnCountChanged();
    }

    /// <summary>The name may have been changed in the profile that it leads to.</summary>
    public override void Reload()
    {
        if (CurrentPlayer.data is not { } player)
            return;
        playerName.SetData(player.uid, player.id, player.playerName, player.cosmetics?.IsHaveNameHighlight() ?? false);
        playerLevel.SetData(player.teamLvl);
        playerProfile.SetPlayer(player.uid);
    }

    public override void OnDisplay()
    {
        base.OnDisplay();
        m_chatView?.Reload();
    }

    public override void Unload()
    {
        base.Unload();
        UnloadContent(chatViewLoadWidget);
        // Without the reference the count falls back to 0, and OnDisplay cannot reload a view that
        // its host has let go of.
        m_chatView = null;
        playerName.Unload();
    }

    /// <summary>
    /// The unread event names a room, so this overload fits it. Only the global room passes on to
    /// the overload without parameters, which raises the tab's event; a guild message must not stir
    /// this tab.
    /// </summary>
    public void OnAttnCountChanged(ChatSubWorker.ChatRoomType room)
    {
        if (room == ChatSubWorker.ChatRoomType.GLOBAL)
            OnAttnCountChanged();
    }

    public void AddListeners() => ChatSubWorker.GetInstance()?.onUnreadCountChanged += OnAttnCountChanged;

    public void RemoveListeners() => ChatSubWorker.GetInstance()?.onUnreadCountChanged -= OnAttnCountChanged;

    internal void Dress()
    {
        var head = ChatTemplates.Head(this, Sizes.RowHeight + Sizes.Gap);
        var star = Build.Icon(head, Look.Piece("Star"), 124).Left(44, 4);
        var level = Build.Number(star, 1).Place(0, -6);
        var name = Build.Title(head, "", Letters.Heading, 800).ForPlayers().Left(192, 4);
        playerLevel = head.GameObject.AddComponent<UIPlayerInfoLevel>(made => made.levelText = level);
        playerName = head.GameObject.AddComponent<UIPlayerInfoName>(made => (made.nameText, made.nameHighlight) = (name, name.Highlightable()));
        var button = Build.Button(head, Tone.Blue, "PlayerProfile/ViewProfile", null, Sizes.Quarter, Sizes.Info).Right(Sizes.Margin);
        playerProfile = head.GameObject.AddComponent<UIPlayerProfile>(made => made.button = button);
        chatViewSettings = ChatTemplates.Settings(ChatSubWorker.ChatRoomType.GLOBAL);
        chatViewLoadWidget = UIMainPageSocial.Host(ChatTemplates.Below(head), UIChatView.Prefab);
    }

    void OnChatViewLoadDone(UIChatView view)
    {
        m_chatView = view;
        view.SetChatButton(view.sendButton);
        // The view gets its room settings here, so this comes before its Load.
        view.Preload(chatViewSettings);
        view.Load();
        view.PassSwipesTo(m_parentPage);
    }
}
